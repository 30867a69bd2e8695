"""Draws a picture of each car. design.py turns the car's row into figures, from which the shaders draw it in
studio.py."""
