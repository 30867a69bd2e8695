"""The pictures of the garage: the signs on its buttons, and the hall behind the cards."""
import numpy as np
from PIL import Image

from icons import box, path
from widgets import draw_sign


def draw_hall(wall, light):
    """A wall that is lit by strips in the ceiling, and a floor that mirrors them. It is a calm background for the
    cards."""
    width, height, floor = 1280, 720, 0.70
    x, y = np.meshgrid(np.linspace(-1, 1, width), np.linspace(0, 1, height))
    glow = np.exp(-(x / 0.9) ** 2 - ((y - 0.35) / 0.55) ** 2) * 0.55
    above = np.where(y < floor, y, floor - (y - floor) * 2.2)
    for lamp in (-0.75, -0.25, 0.25, 0.75):
        cone = np.exp(-((x - lamp) / (0.05 + 0.22 * np.abs(above))) ** 2) * np.exp(-2.6 * np.abs(above))
        glow += cone * np.where(y < floor, 0.7, 0.25)
    glow *= np.where(y < floor, 1, 0.75)
    glow += 0.25 * np.exp(-((y - floor) / 0.003) ** 2 - (x / 0.9) ** 2)
    picture = np.array(wall) + glow[..., None] * np.array(light)
    picture += np.random.default_rng(1).normal(0, 0.6, (height, width, 1))  # noise, which hides colour bands
    return Image.fromarray(picture.clip(0, 255).astype(np.uint8))


SIGNS = {
    "ToStart": [path((22, 22), (22, 74)), path((70, 76), (42, 48), (70, 20))],
    "Sort": [path((30, 80), (30, 16)), path((14, 32), (30, 16), (46, 32)), path((66, 16), (66, 80)),
             path((50, 64), (66, 80), (82, 64))],
    "Filter": [path((12, 80), (84, 80), (57, 48), (57, 22), (39, 14), (39, 48), close=True)],
    "Hands": [box(32, 20, 32, 56), path((20, 66), (10, 62), (10, 30), (20, 26)),
              path((76, 66), (86, 62), (86, 30), (76, 26))],
    "Picked": [path((20, 48), (40, 28), (76, 68))],
    "Slots": [path((10, 16), (10, 58), (48, 82), (86, 58), (86, 16)), path((48, 22), (48, 54)),
              path((32, 38), (64, 38))],
    "Compare": [box(10, 22, 30, 52), box(56, 22, 30, 52)],
    "Rename": [path((16, 16), (20, 36), (64, 80), (80, 64), (36, 20), close=True)],
    "Delete": [path((16, 70), (80, 70)), path((26, 70), (30, 14), (66, 14), (70, 70)),
               path((38, 70), (38, 84), (58, 84), (58, 70))],
}

PICTURES = {f"garage/{name}.png": lambda lines=lines: draw_sign(*lines) for name, lines in SIGNS.items()} | {
    "garage/MyCarsBackdrop.jpg": lambda: draw_hall((7, 11, 20), (14, 36, 72)),
    "garage/AllCarsBackdrop.jpg": lambda: draw_hall((4, 5, 7), (20, 21, 24)),
}
