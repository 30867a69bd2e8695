"""The pictures of the tracks, which the game itself draws: one for each scenery in which a set of races uses the track.

Needs the program gridlane-postcards: ninja -C build/release gridlane-postcards
"""
import functools
import pathlib
import subprocess
import tempfile

from PIL import Image

from card_cars import read_sheet

PROGRAM = pathlib.Path(__file__).parents[2] / "build/release/gridlane-postcards"
SIZE = (576, 408)
IMAGES = {race["Challenge GUID"]: race["Image Filename"] for race in read_sheet("Challenges")}
NAMES = sorted({IMAGES[row[f"Challenge GUID {i}"]] + row[f"Challenge Variant {i}"]
                for row in read_sheet("ChallengeSets") for i in range(1, 6) if row[f"Challenge GUID {i}"]})


@functools.cache
def postcards():
    with tempfile.TemporaryDirectory() as folder:
        subprocess.run([PROGRAM, folder], check=True)
        return {file.stem: Image.open(file).convert("RGB").resize(SIZE, Image.LANCZOS) for file in pathlib.Path(folder).iterdir()}


def postcard(name):
    picture = postcards()[name]
    picture.info["quality"] = 82
    return picture


PICTURES = {f"postcards/{name}.jpg": functools.partial(postcard, name) for name in NAMES}
