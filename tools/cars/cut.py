"""Cuts a shape into triangles, where its distance is 0."""
import ctypes
import functools
import pathlib
import subprocess
import tempfile

import numpy as np
from shape_field import AWAY, DISTANCE

STEP = 0.015  # the distance of the points at which the shape is asked, in metres
BLOCK = 4     # points on a side of a block. Blocks that lie far from the surface are asked only once.
AXES = np.eye(3, dtype=int)


def distances(ask, low, high):
    """The distances on a grid of points. The first two layers lie on both sides of the plane z = 0 if `low` does."""
    blocks = np.ceil((np.array(high) - low) / (STEP * BLOCK)).astype(int)
    corners = np.indices(blocks).reshape(3, -1).T * BLOCK
    middle = ask(DISTANCE, low + (corners + (BLOCK - 1) / 2) * STEP)[:, 0]
    near = np.abs(middle) < STEP * BLOCK * 1.3
    inner = np.indices((BLOCK,) * 3).reshape(3, -1).T
    values = np.broadcast_to(middle[:, None], (len(middle), BLOCK ** 3)).copy()
    values[near] = ask(DISTANCE, (low + (corners[near][:, None] + inner) * STEP).reshape(-1, 3))[:, 0].reshape(-1, BLOCK ** 3)
    return values.reshape(*blocks, BLOCK, BLOCK, BLOCK).transpose(0, 3, 1, 4, 2, 5).reshape(blocks * BLOCK)


def surface_nets(values):
    """One point in each cell that the surface crosses, and a quad around each edge of the grid that it crosses.
    Places are counted in cells."""
    inside = values < 0
    cells = tuple(size - 1 for size in values.shape)
    full = sum(inside[i:i + cells[0], j:j + cells[1], k:k + cells[2]].astype(np.int8) for i in (0, 1) for j in (0, 1) for k in (0, 1))
    crossed = np.argwhere((full > 0) & (full < 8))
    number = np.full(cells, -1)
    number[tuple(crossed.T)] = np.arange(len(crossed))

    places, count, faces = np.zeros(crossed.shape), np.zeros((len(crossed), 1)), []
    for axis in AXES:
        across, up = np.roll(axis, 1), np.roll(axis, 2)
        for begin in (0 * axis, across, up, across + up):
            a, b = values[tuple((crossed + begin).T)], values[tuple((crossed + begin + axis).T)]
            meets = ((a < 0) != (b < 0))[:, None]
            places += meets * (begin + axis * (a / np.where(a == b, 1, a - b))[:, None])
            count += meets
        end = tuple(slice(None, -1) if moved else slice(None) for moved in axis)
        begin = tuple(slice(1, None) if moved else slice(None) for moved in axis)
        edges = np.argwhere(inside[end] != inside[begin])
        edges = edges[((edges - across - up)[:, (across + up) > 0] >= 0).all(1) & (edges < cells).all(1)]
        quads = np.stack([number[tuple((edges - move).T)] for move in (across + up, up, 0 * up, across)], 1)
        turned = inside[tuple(edges.T)]
        faces.append(np.where(turned[:, None], quads, quads[:, ::-1]))
    faces = np.concatenate(faces)
    return crossed + places / count, np.concatenate([faces[:, [0, 1, 2]], faces[:, [0, 2, 3]]])


@functools.cache
def simplifier():
    source = pathlib.Path(__file__).parent / "simplify.cc"
    with tempfile.TemporaryDirectory() as folder:
        subprocess.run(["c++", "-std=c++20", "-O2", "-shared", "-fPIC", source, "-o", f"{folder}/simplify.so"], check=True)
        return ctypes.CDLL(f"{folder}/simplify.so")


def cut(ask, low, high, triangles):
    """Returns points and triangles. `ask` answers the questions of a ShapeField."""
    places, faces = surface_nets(distances(ask, low, high))
    places, faces = np.ascontiguousarray(places * STEP + low), np.ascontiguousarray(faces, np.int32)
    places[np.abs(places[:, 2]) < 1e-6, 2] = 0
    count = simplifier().simplify(places.ctypes, len(places), faces.ctypes, len(faces), triangles)
    used, faces = np.unique(faces[:count], return_inverse=True)
    places, faces = places[used], faces.reshape(-1, 3)
    for _ in range(2):  # back onto the surface
        pull = ask(AWAY, places)
        step = pull[:, 3:] * pull[:, :3] / np.maximum((pull[:, :3] ** 2).sum(1, keepdims=True), 0.3)
        step[places[:, 2] == 0, 2] = 0
        places = places - np.clip(step, -STEP / 2, STEP / 2)
    return places, faces
