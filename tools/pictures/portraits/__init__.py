"""Draws a picture of each car. design.py turns the car's row into figures, with tails.py for the rear and rarities.py for
what only the fastest have. From these the shaders draw it in studio.py, and tools/cars cuts the models for the races."""
