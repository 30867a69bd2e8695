"""The picture on each card, full and as a thumbnail. All of them take about eight minutes of one core."""
import csv
import functools
import pathlib

from PIL import Image

from portraits.design import COVERED, Car, linear

SHEETS = pathlib.Path(__file__).parent / "../../data/sheets"
QUALITY = 77  # 680 pictures add up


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
    from portraits.studio import photograph  # only who draws cars needs OpenGL
    return photograph(design(name))


def sized(name, shrink):
    picture = portrait(name)
    picture = picture.resize((picture.width // shrink, picture.height // shrink), Image.LANCZOS)
    picture.info["quality"] = QUALITY
    return picture


PICTURES = {f"portraits/{name}_{size}.jpg": functools.partial(sized, name, shrink)
            for name in ["MissingCarImage", *ROWS] for size, shrink in (("CARD", 1), ("Thumb", 2))}
