"""Each car's own picture: design.py makes figures of its row, the shaders a car of the figures, studio.py takes it."""
