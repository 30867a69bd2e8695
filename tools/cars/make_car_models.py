#!/usr/bin/python3
"""Makes the models of all cars for the races, from the same design as the pictures on their cards: for each car its meshes,
its livery and its template. Needs a C++ compiler, python3-numpy, python3-opengl, python3-pil and python3-scipy.

  make_car_models.py [CAR ...]     all cars, or only those with these image names

shape_field.py asks the design's shaders, cut.py turns what they say into triangles, unfold.py lays those flat in the car's
livery, and livery.py paints it.
"""
import json
import multiprocessing
import os
import pathlib
import sys

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "tools/pictures"))

import numpy as np

import card_cars
import livery
from cut import simplifier
from mesh_file import packed
from portraits.settings import card_scene
from portraits.studio import SIZE
from shape_field import ShapeField
from shapes import HALF, SCREEN, shapes_of, to_race, unit, wheel, wheel_places
from unfold import unfold

DATA = ROOT / "data"


def vertices(places, normals, pieces, light=1.0, marks=(0, 0)):
    """The values for a mesh file. Triangles turn round, because a race's coordinates are a mirror image of the design's."""
    size = places.shape[:2]
    columns = places, normals[..., ::-1], np.broadcast_to(marks, (*size, 2)), np.broadcast_to(light, size)[..., None]
    return np.concatenate([*columns, np.broadcast_to(np.reshape(pieces, (-1, 1, 1)), (*size, 1))], 2)[:, ::-1]


def wheels(f):
    """The shader turns each wheel about its axle, whose place is in the marks."""
    places, normals, is_inner = wheel(f)
    middle = 0.5 * livery.WHEEL / livery.SIZE
    scale = 0.98 * middle / f["wheel"]
    made, pieces = [], []
    for place in wheel_places(f):
        _, y, z = to_race(f, place)
        made.append(vertices(to_race(f, places + place), normals, is_inner + len(pieces), marks=(z, y)))
        pieces += [(0, *scale, *(middle - scale * (z, y))),                  # the outer face, and the tread as its edge
                   (0, 0, 0, *(middle + scale * (0, 0.9 * f["wheel"])))]     # black rubber
    return packed(np.concatenate(made), np.array(pieces))


def photographer(car):
    """The place from which the car's card shows it."""
    view = card_scene(car, SIZE[0] / SIZE[1])
    place, target = (to_race(car.figures, view[name]) for name in ("eye", "target"))
    x, y, z = unit(target - place)
    down, right, height = np.degrees([-np.arcsin(y), np.arctan2(x, z), 2 * np.arctan(SIZE[1] / SIZE[0] / 2 / view["zoom"])]).round(2).tolist()
    return {"active": False, "Transform": {"position": place.round(2).tolist(), "rotation": [down, right, 0]}, "Camera": {"fieldOfView": height}}


def template(name, car, has_screen):
    f = car.figures

    def at(*place):
        return {"Transform": {"position": [round(float(value), 2) or 0 for value in place]}}

    def pair(left, right, place):
        x, y, z = to_race(f, np.array(place))
        return {left: at(-x, y, z), right: at(x, y, z)}
    lamps = car.places()
    body = {"Shell": {"MeshRenderer": {"mesh": name}},
            "BrakeLights": {"children": pair("Left", "Right", lamps["tailLamp"])},
            "Headlights": {"children": pair("Left", "Right", lamps["headlamp"]) | pair("TailLeft", "TailRight", lamps["tailLamp"])}}
    if has_screen:
        body["Screen"] = {"MeshRenderer": {"mesh": name + "Screen", "material": "CarScreen"}}
    chassis = {"Body": {"children": body}, "Wheels": {"MeshRenderer": {"mesh": name + "Wheels"}},
               **pair("LeftTyre", "RightTyre", (f["rearAxle"], 0.03, f["halfWidth"] - f["tyreWidth"] / 2)),
               "Dust": at(0, 0.3, (f["rearAxle"] - f["frontAxle"]) / 2 - 0.7)}
    return {"template": "Car", "CarMarker": {"m_livery": name},
            "children": {"Chassis": {"children": chassis}, "Midpoint": at(0, f["height"] / 2, 0), "Photographer": photographer(car)}}


def make(name):
    car = card_cars.design(name)
    f = car.figures
    f.update(steer=0, tailLit=1)
    field = ShapeField(car)
    shape = shapes_of(field, car)
    piece, pieces = unfold(to_race(f, shape.points), shape.faces, shape.facing[:, ::-1], livery.SIZE, livery.WHEEL)

    corners = vertices(to_race(f, shape.corners), shape.normals, piece, shape.light)
    is_screen = shape.part == SCREEN
    meshes = {"": packed(corners[~is_screen], pieces, shape.kind[~is_screen] == HALF), "Wheels": wheels(f)}
    if is_screen.any():
        meshes["Screen"] = packed(corners[is_screen], pieces)
    for part, mesh in meshes.items():
        (DATA / f"meshes/cars/{name}{part}.mesh").write_bytes(mesh)
    livery.paint(field, f, shape, pieces[piece]).save(DATA / f"pictures/race_cars/{name}.png", optimize=True)
    (DATA / f"templates/cars/Car_{name}.json").write_text(json.dumps(template(name, car, is_screen.any())) + "\n")
    print(name, flush=True)


if __name__ == "__main__":
    simplifier()  # compiled here, before there are several processes
    with multiprocessing.Pool(os.cpu_count()) as workers:
        workers.map(make, sys.argv[1:] or card_cars.ROWS, chunksize=1)
