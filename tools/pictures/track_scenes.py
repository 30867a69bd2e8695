"""Cars on the game's own tracks. The tracks come from their postcards, which race_postcards.py makes."""
import pathlib

import numpy as np
from PIL import Image, ImageFilter, ImageOps

from canvas import Canvas, Layer, rgb, smoothstep
from card_cars import ROWS, stand_car

POSTCARDS = pathlib.Path(__file__).parents[2] / "data/pictures/postcards"


def draw_track(track, width, height):
    """A track, slightly out of focus, as behind something that stands close to the camera."""
    postcard = Image.open(POSTCARDS / f"Race{track}.jpg").convert("RGB")
    return ImageOps.fit(postcard, (width, height), Image.LANCZOS).filter(ImageFilter.GaussianBlur(width / 400))


def stand_on_track(track, size, *cars):
    """Each car is a tuple: its name, the left and upper edge of its picture and its width, as shares of the picture's
    width and height, and its paint, unless it keeps its own."""
    width, height = size
    scene = Layer(Canvas(width, height))
    scene.paint(np.ones((height, width), np.float32), np.asarray(draw_track(track, width, height), np.float32) / 255)
    x, y = np.meshgrid(np.linspace(-1, 1, width), np.linspace(0, 1, height))
    scene.paint(0.45 * smoothstep(0.55, 1, y) + 0.2 * smoothstep(0.6, 1.2, np.hypot(x, 0)), rgb("#0B0E14"))
    for name, left, top, share, *paint in cars:
        stand_car(scene, name, *(paint or [ROWS[name]["Color"]]), (int(left * width), int(top * height)), int(share * width))
    return scene


def photo(scene):
    picture = scene.picture()
    picture.info["quality"] = 82  # enough, since little of it is in focus
    return picture
