#!/usr/bin/env python3
"""Writes the props of the tracks into data/meshes/props, and the road materials that the races on each track need.

Run it after a change to a prop, or to the sheet of the races. The pictures are made by tools/pictures/scenery.py.
"""
import argparse
import csv
import pathlib

import landmarks  # noqa: F401 (these three modules fill PROPS)
import nature  # noqa: F401
import trackside  # noqa: F401
from model import PROPS, Model

DATA = pathlib.Path(__file__).resolve().parents[2] / "data"


def write_all(folder, texts):
    folder.mkdir(parents=True, exist_ok=True)
    for old in folder.glob("*.json"):
        old.unlink()
    for name, text in texts.items():
        (folder / f"{name}.json").write_text(text)
    print(f"{folder.relative_to(DATA)}: {len(texts)} files")


def props():
    for name, make in PROPS.items():
        model = Model(name)
        make(model)
        yield name, model.text()


def road_materials():
    """A material of its own for each surface of each track. Without it the loader warns, and takes the general one."""
    with open(DATA / "sheets/Challenges.csv") as file:
        for race in csv.DictReader(file):
            for surface in (cell for column, cell in race.items() if column.startswith("SurfaceType") and cell):
                yield f"{race['Spline Data Filename']}{surface}Mat", f'{{"material": "{surface}Mat"}}\n'


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    write_all(DATA / "meshes/props", dict(props()))
    write_all(DATA / "materials/tracks", dict(road_materials()))
