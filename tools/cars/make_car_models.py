#!/usr/bin/python3
"""Makes the cars for the races: meshes, picture, materials and template of each body. Needs python3-numpy and
python3-pil.

  make_car_models.py [BODY ...]     all bodies, or only these
"""
import json
import pathlib
import sys

import numpy as np

import fittings
from bodies import BODIES
from livery import livery
from shell import Cabin, Lower

DATA = pathlib.Path(__file__).resolve().parents[2] / "data"
BARE_PAINT = (0.5, 0.994)  # a place in the picture that is clear


def numbers(array, digits):
    return [[round(float(value), digits) or 0 for value in row] for row in array]


def part(points, normals=None, uvs=None, chosen=None, **more):
    """A part of a mesh, made from a grid of points. `chosen` tells which cells of the grid to use; without it, all
    are."""
    cells = [((i, j), (i, j + 1), (i + 1, j + 1), (i + 1, j)) for i in range(len(points) - 1) for j in range(len(points[0]) - 1)
             if chosen is None or chosen[i, j]]
    known, corners, faces = {}, [], []
    for cell in cells:
        face = []
        for corner in cell:
            number = known.setdefault(tuple(points[corner].round(3)), len(corners))
            corners += [corner] if number == len(corners) else []
            face += [number] if number not in face else []
        faces += [face] if len(face) > 2 else []
    index = tuple(np.transpose(corners))
    made = {"mirrored": bool(points[..., 0].min() > -0.001), **more, "points": numbers(points[index], 3), "faces": faces}
    made |= {"smooth": True} if normals is None else {"normals": numbers(normals[index], 2)}
    return made if uvs is None else made | {"uvs": numbers(np.broadcast_to(uvs, (*points.shape[:2], 2))[index], 4)}


def sheet_metal(surface, lift=0.0, chosen=None, inside=False):
    s, v = (values if inside else values[::-1] for values in surface.grid())
    normals = surface.normal(s, v) * (-1 if inside else 1)
    uvs = surface.uv(s, v)
    return part(surface.at(s, v) + normals * lift, normals, uvs, chosen and chosen(uvs))


def lamps(lower, is_lamp):
    """Returns a mesh of the cells of the body on which the lamp lies, a little above it, and the middle of the lamp."""
    height, width = is_lamp.shape

    def chosen(uvs):
        x, y = (uvs[..., 0] * width).astype(int), (uvs[..., 1] * height).astype(int)
        return np.array([[is_lamp[y[i:i + 2, j:j + 2].min():y[i:i + 2, j:j + 2].max() + 1, x[i + 1, j]:x[i, j] + 1].any()
                          for j in range(x.shape[1] - 1)] for i in range(x.shape[0] - 1)])
    rows, columns = np.nonzero(is_lamp)
    places = lower.at(*lower.at_uv(columns / width, rows / height))
    return [sheet_metal(lower, 0.005, chosen)], places[places[:, 0] > 0.45].mean(axis=0)


def template(name, body, headlamp, tail_lamp):
    def at(*place):
        return {"Transform": {"position": numbers([place], 2)[0]}}

    def drawn(mesh):
        return {"MeshRenderer": {"mesh": name + mesh}}

    def lamps_of(mesh, material, place):
        return {"children": {"Lamps": {"MeshRenderer": {"mesh": name + mesh, "material": name + material}},
                             "Left": at(-place[0], *place[1:]), "Right": at(*place)}}
    track, axle = body.half_width - 0.11, body.axles[0]
    headlights = lamps_of("Headlamps", "Headlamps", headlamp)
    headlights["children"] |= {"Tail": {"MeshRenderer": {"mesh": name + "TailLamps", "material": name + "TailLamps"}},
                               "TailLeft": at(-tail_lamp[0], *tail_lamp[1:]), "TailRight": at(*tail_lamp)}
    shell = {"Shell": {"MeshRenderer": {"mesh": name + "Shell", "material": name + "Paint"}}, "Trim": drawn("Trim"),
             "BrakeLights": lamps_of("TailLamps", "BrakeLamps", tail_lamp), "Headlights": headlights}
    chassis = {"Body": {"children": shell}, "Wheels": drawn("Wheels"),
               "Shadow": {"MeshRenderer": {"material": name + "Shadow"}},
               "LeftTyre": at(-track, 0.03, axle), "RightTyre": at(track, 0.03, axle), "Dust": at(0, 0.3, axle - 0.7)}
    return {"template": "Car", "children": {"Chassis": {"children": chassis}, "Midpoint": at(0, body.roof / 2, 0)}}


def write(path, text):
    (DATA / path).parent.mkdir(exist_ok=True)
    (DATA / path).write_text(text + "\n")


def make(name, body):
    lower, cabin = Lower(body), Cabin(body)
    picture, pixels = livery(lower, cabin)
    (DATA / "pictures/race_cars").mkdir(exist_ok=True)
    picture.save(DATA / f"pictures/race_cars/{name}Livery.png", optimize=True)

    mounted = [*fittings.fittings(body, lower, cabin), *(fittings.driver(body, lower) if body.is_open else ())]
    red, green, blue = np.moveaxis(pixels[..., :3], -1, 0)
    headlamps, headlamp = lamps(lower, blue > 0.93)
    tail_lamps, tail_lamp = lamps(lower, (red > 0.7) & (green < 0.2))
    meshes = {
        "Shell": [sheet_metal(lower), sheet_metal(cabin), *([sheet_metal(cabin, inside=True)] if body.is_open else []),
                  *(part(shape, uvs=BARE_PAINT) for shape, color in mounted if color is fittings.PAINT)],
        "Trim": [part(shape, color=color) for shape, color in mounted if color is not fittings.PAINT],
        "Wheels": [part(shape, color=color, marks=axle) for shape, color, axle in fittings.wheels(body, lower)],
        "Headlamps": headlamps, "TailLamps": tail_lamps}
    for mesh, parts in meshes.items():
        lines = ",\n".join(json.dumps(one, separators=(",", ":")) for one in parts)
        write(f"meshes/cars/{name}{mesh}.json", f'{{"parts": [\n{lines}\n]}}')

    for material in ("Paint", "Headlamps", "TailLamps", "BrakeLamps"):
        write(f"materials/cars/{name}{material}.json",
              json.dumps({"material": "Car" + material, "values": {"_MainTex": {"tiled": name + "Livery"}}}))
    size = [body.half_width, body.roof, (body.nose - body.tail) / 2, (body.nose + body.tail) / 2]
    write(f"materials/cars/{name}Shadow.json", json.dumps({"material": "CarShadow", "values": {"_Size": numbers([size], 2)[0]}}))
    write(f"templates/cars/Car_{name}.json", json.dumps(template(name, body, headlamp, tail_lamp)))


if __name__ == "__main__":
    for chosen_body in sys.argv[1:] or BODIES:
        make(chosen_body, BODIES[chosen_body])
