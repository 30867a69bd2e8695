"""The picture of each card, in full size and as a thumbnail. To draw all of them takes one core about 20 minutes."""
import csv
import functools
import pathlib

import numpy as np
from PIL import Image

from portraits.design import Car
from portraits.terms import COVERED, linear

SHEETS = pathlib.Path(__file__).parent / "../../data/sheets"
QUALITY = 77  # rather low, because there are 680 pictures


def read_sheet(name):
    with open(SHEETS / f"{name}.csv", newline="") as file:
        return list(csv.DictReader(file))


MAKERS = {row["Manufacturer GUID"]: row["Manufacturer Name"] for row in read_sheet("CarManufacturers")}
ROWS = {row["Image Name"]: row for row in read_sheet("Cars")}


def design(name):
    if name in ROWS:
        return Car(ROWS[name], MAKERS[ROWS[name]["Manufacturer GUID"]])
    car = design("Falkenrath_Eisvogel_GT_2020")
    car.form = COVERED
    car.figures.update(paint=linear("687488"), sill=0.06)
    return car


@functools.lru_cache(maxsize=1)
def portrait(name):
    from portraits.studio import photograph  # imported here, because only the pictures of cars need OpenGL
    return photograph(design(name))


def sized(name, shrink):
    picture = portrait(name)
    picture = picture.resize((picture.width // shrink, picture.height // shrink), Image.LANCZOS)
    picture.info["quality"] = QUALITY
    return picture


def stand_car(scene, name, paint, corner, width, lit=1.0, is_parked=False):
    """Puts a card's car into a scene. `corner` is where the upper left corner of its picture goes, in pixels. Nobody
    sits in a parked car."""
    from portraits.studio import cut_out
    car = design(name)
    car.figures.update(paint=linear(paint))
    if is_parked:
        car.figures.update(wheelAt=9)  # places the driver far outside, where a closed car hides them
    sheet = Image.new("RGBA", scene.alpha.shape[::-1])
    sheet.paste(cut_out(car, width), corner)
    picture = np.asarray(sheet, np.float32) / 255

    # The picture fades towards its edges, because the shadow would reach further and be cut off there.
    rows, columns = np.indices(scene.alpha.shape, np.float32)
    inside = np.minimum(np.minimum(columns - corner[0], corner[0] + width - columns), corner[1] + width * 0.7 - rows)
    scene.paint(picture[..., 3] * np.clip(inside / (width * 0.05), 0, 1), picture[..., :3] * lit)


PICTURES = {f"portraits/{name}_{size}.jpg": functools.partial(sized, name, shrink)
            for name in ["MissingCarImage", *ROWS] for size, shrink in (("CARD", 1), ("Thumb", 2))}
