#!/usr/bin/python3
"""Makes the game's pictures.

   make_pictures.py [WORD ...]     all pictures, or only those whose names contain one of the words

Each feature has a module in this folder that draws its pictures, and lists them in a PICTURES like the one below.
Needs the Debian packages python3-cairo, python3-numpy and python3-pil, and for the pictures of cars python3-opengl.
"""
import importlib
import os
import pathlib
import sys

from PIL import ImageFilter

from icons import ICONS, draw_busy, draw_driver, draw_icon
from logo import draw_logo, draw_window_icon
from paddock import draw_paddock
from tiles import draw_campaign, draw_collection, draw_sign

FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../data/pictures")

PICTURES = {
    "HomeBackdrop.jpg": lambda: draw_paddock(left=262).picture(),
    "BootSplash.jpg": lambda: draw_paddock(left=490, darkness=0.85).picture(),
    "PaddockBlurred.jpg": lambda: draw_paddock(left=490, darkness=0.85).picture().resize((320, 180)).filter(ImageFilter.GaussianBlur(6)),
    "Logo.png": lambda: draw_logo(2200, 300),
    "WindowIcon.png": lambda: draw_window_icon(128),
    "Busy.png": lambda: draw_busy(128),
    "Driver.png": lambda: draw_driver(128),
    "ModeCampaign.jpg": lambda: draw_campaign(876, 540).picture(),
    "ModeEvents.jpg": lambda: draw_sign("Trophy", 420, 300).picture(),
    "ModeEventsLocked.jpg": lambda: draw_sign("Trophy", 420, 300, "#5B6676").picture(),
    "ModeChallenges.jpg": lambda: draw_sign("Challenges", 420, 300).picture(),
    "ModeCollection.jpg": lambda: draw_collection(420, 300).picture(),
    "ModeDailyReward.jpg": lambda: draw_sign("Gift", 420, 300).picture(),
}
for icon in sorted(ICONS.keys() - {"Challenges", "Sound"}):  # these are only parts of other pictures
    PICTURES[f"Icon{icon}.png"] = lambda icon=icon: draw_icon(icon, 96)

if __name__ == "__main__":
    if "--help" in sys.argv:
        sys.exit(__doc__)
    for module in sorted(pathlib.Path(__file__).parent.glob("*.py")):
        if not module.stem.startswith("make_"):
            PICTURES.update(getattr(importlib.import_module(module.stem), "PICTURES", {}))
    for name, draw in PICTURES.items():
        if len(sys.argv) > 1 and not any(word in name for word in sys.argv[1:]):
            continue
        file = os.path.join(FOLDER, name)
        os.makedirs(os.path.dirname(file), exist_ok=True)
        if name.endswith(".jpg"):
            picture = draw()
            picture.convert("RGB").save(file, quality=picture.info.get("quality", 88), optimize=True)
        else:
            draw().save(file, optimize=True)
        print(f"{os.path.getsize(file) // 1024:5} KB  {name}")
