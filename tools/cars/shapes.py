"""Cuts the parts of a car into triangles. Its design has x to the front, y up, z to the right, and begins at the tail. In a
race x goes to the right, y up, and z ahead from the middle between the axles."""
import functools

import numpy as np
from cut import STEP, cut
from shape_field import AWAY, DISTANCE, SKY

BODY_TRIANGLES = 2500  # of one half
DRIVER_TRIANGLES = 400
CABIN, SCREEN = 1, 8  # parts in shape.glsl
HALF, WINDOW, DRIVER, PLATE = range(4)  # kinds of shapes. The half of a car gets a mirror image.


def unit(vectors):
    return vectors / np.maximum(np.linalg.norm(vectors, axis=-1, keepdims=True), 1e-9)


def to_race(f, places):
    return np.stack([places[..., 2], places[..., 1], places[..., 0] - (f["rearAxle"] + f["frontAxle"]) / 2], -1)


class Shape:
    """Triangles, with the values that belong to their corners."""

    def __init__(self, ask, points, faces, kind):
        self.points, self.faces, self.corners = points, faces, points[faces]
        self.kind = np.full(len(faces), kind)
        middle = self.corners.mean(1)
        self.facing = unit(ask(AWAY, middle)[:, :3])
        self.part = ask(DISTANCE, middle)[:, 1]
        self.find_normals(ask, middle)
        self.light = np.clip(ask(SKY, self.corners.reshape(-1, 3), self.normals.reshape(-1, 3))[:, 3], 0.05, 1).reshape(-1, 3)

    def find_normals(self, ask, middle):
        """Corners share a normal, except at sharp edges."""
        corners, faces = self.corners, self.faces
        own = unit(ask(AWAY, (corners * 0.8 + middle[:, None] * 0.2).reshape(-1, 3))[:, :3]).reshape(-1, 3, 3)
        size = np.linalg.norm(np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0]), axis=1)
        shared = np.zeros_like(self.points)
        np.add.at(shared, faces, own * size[:, None, None])
        shared = unit(shared)[faces]
        normals = np.where((shared * own).sum(2, keepdims=True) > 0.85, shared, own)
        normals[(corners[..., 2] == 0) & (np.abs(normals[..., 2]) < 0.5), 2] = 0  # no crease where the halves meet
        self.normals = unit(normals)


class OtherSide:
    """The mirror image of some triangles of a shape."""

    def __init__(self, shape, chosen):
        mirror = (1, 1, -1)
        self.points, self.faces = shape.points * mirror, shape.faces[chosen, ::-1]
        self.corners, self.normals = shape.corners[chosen, ::-1] * mirror, shape.normals[chosen, ::-1] * mirror
        self.facing, self.light = shape.facing[chosen] * mirror, shape.light[chosen, ::-1]
        self.kind, self.part = shape.kind[chosen], shape.part[chosen]


class Joined:
    """Several shapes as one."""

    def __init__(self, shapes):
        for value in ("points", "corners", "facing", "normals", "light", "kind", "part"):
            setattr(self, value, np.concatenate([getattr(shape, value) for shape in shapes]))
        first = np.cumsum([0, *(len(shape.points) for shape in shapes)])
        self.faces = np.concatenate([shape.faces + start for shape, start in zip(shapes, first)])


def half_body(field, f):
    low, high = np.array((-0.3, 0.02, -STEP / 2)), (f["carLength"] + 0.25, f["height"] + 0.45, f["halfWidth"] + 0.25)
    return Shape(field.ask, *cut(field.ask, low, high, BODY_TRIANGLES), HALF)


def closed_body(field, f):
    """Windscreen and rear window have two sides of their own, because only one shows the driver."""
    body = half_body(field, f)
    ahead, _, aside = np.abs(body.facing).T
    is_window = (body.part == CABIN) & (ahead > aside) & (ahead > 0.2)
    body.kind[is_window] = WINDOW
    return [body, OtherSide(body, is_window)]


def driver(field, f):
    ask = functools.partial(field.ask, is_driver=True)
    low, high = np.array((f["seatX"] - 0.25, f["belt"] - 0.45, -f["halfWidth"])), (f["seatX"] + 0.85, f["belt"] + 0.5, f["halfWidth"])
    return Shape(ask, *cut(ask, low, high, DRIVER_TRIANGLES), DRIVER)


def number_plate(field, f):
    """Lies on the body, or on the spare wheel before it."""
    height, width = f["plate"][0], f["plate"][1] + 0.008
    rows, columns = np.meshgrid((-1, 0, 1), np.linspace(-1, 1, 7), indexing="ij")
    points = np.stack([0 * rows - 0.4, height + 0.066 * rows, width * columns], 2).reshape(-1, 3)
    for _ in range(25):  # from behind to the body
        points[:, 0] += 0.8 * field.ask(DISTANCE, points)[:, 0]
    points[:, 0] = points[:, 0].min() - 0.02  # the simplified body stands out a little
    plate = Shape(field.ask, points[[0, 6, 14, 20]], np.array([(0, 1, 2), (1, 3, 2)]), PLATE)
    plate.facing[:] = plate.normals[:] = (-1, 0, 0)
    return plate


def shapes_of(field, car):
    f = car.figures
    shapes = [half_body(field, f), driver(field, f)] if car.is_open else closed_body(field, f)
    shapes += [number_plate(field, f)] if f["plate"][0] < f["height"] else []
    return Joined(shapes)


def wheel(f):
    """An outline that turns about the axle. Returns places and normals as seen from the middle of the wheel's outer face,
    and which triangles lie on its inner one."""
    rim, tyre, wide = f["rim"], f["wheel"], f["tyreWidth"]
    c = min(0.04, 0.45 * (tyre - rim))
    line = np.array([(0, -0.04), (rim, -0.012), (rim + c * 0.3, -c * 0.3), (rim + c, 0), (tyre - c, 0), (tyre - c * 0.3, -c * 0.3),
                     (tyre, -c), (tyre, c - wide), (tyre - c, -wide), (0, -wide)])
    along = np.roll(line, -1, 0) - np.roll(line, 1, 0)
    out = unit(np.stack([-along[:, 1], along[:, 0]], 1))
    out[0], out[1], out[-1] = (0, 1), (0, 1), (0, -1)
    angles = np.linspace(0, 2 * np.pi, 27)
    turn = np.stack([np.cos(angles), np.sin(angles)], 1)

    def turned(outline):
        rings = np.concatenate([outline[:, None, :1] * turn, np.broadcast_to(outline[:, None, 1:], (len(line), len(turn), 1))], 2)
        cells = np.stack([rings[:-1, :-1], rings[1:, :-1], rings[1:, 1:], rings[:-1, 1:]], 2).reshape(-1, 4, 3)
        return np.concatenate([cells[:, [0, 1, 2]], cells[:, [0, 2, 3]]])
    places, normals = turned(line), turned(out)
    has_area = np.linalg.norm(np.cross(places[:, 1] - places[:, 0], places[:, 2] - places[:, 0]), axis=1) > 1e-7
    places, normals = places[has_area], normals[has_area]
    return places, normals, (places[..., 2] < 0.001 - wide).all(1)


def wheel_places(f):
    """The middles of the outer faces of the right wheels."""
    return [np.array((axle, f["wheel"], f["halfWidth"] + f["flare"] * 0.7 - 0.025)) for axle in (f["rearAxle"], f["frontAxle"])]
