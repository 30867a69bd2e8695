"""Writes meshes in the packed form that engine/view/packed_mesh.cpp reads."""
import struct
import zlib

import numpy as np

# How finely each value of a vertex is kept: place, normal, marks, brightness. The last value is the number of its piece.
UNITS = np.repeat((500, 100, 500, 31, 1), (3, 3, 2, 1, 1))
PIECE = (1, 8192, 8192, 8192, 8192)  # and those of a piece, which unfold.py explains


def renumbered(rows, corners):
    """Numbers the vertices in the order in which the triangles use them."""
    used, first = np.unique(corners, return_index=True)
    order = used[np.argsort(first)]
    number = np.zeros(len(rows), int)
    number[order] = np.arange(len(order))
    return rows[order], number[corners]


def neighbours_first(corners, pieces):
    """Orders triangles by their piece, and so that most follow one that they have corners in common with: that packs
    better."""
    triangles = corners.reshape(-1, 3).tolist()
    around = {}
    for number, triangle in enumerate(triangles):
        for corner in triangle:
            around.setdefault(corner, []).append(number)
    left, order, recent = dict.fromkeys(range(len(triangles))), [], []
    while left:
        near = {number for corner in recent for number in around[corner] if number in left}
        number = max(near, key=lambda n: sum(12 - recent.index(c) for c in triangles[n] if c in recent)) if near else next(iter(left))
        del left[number]
        order.append(number)
        recent = [*dict.fromkeys([*triangles[number], *recent])][:12]
    order.sort(key=lambda number: pieces[triangles[number][0]])
    return corners.reshape(-1, 3)[order].reshape(-1)


def packed(values, pieces, mirrored=None):
    """`values` has those of each triangle's corners, as UNITS lists them. Triangles that are `mirrored` have a mirror
    image at -x; without it, all have."""
    mirrored = np.full(len(values), True) if mirrored is None else mirrored
    columns, corners, counts = [], [], []
    for chosen in (values[~mirrored], values[mirrored]):
        if not len(chosen):
            counts += [0, 0]
            continue
        rows, numbers = np.unique(np.round(chosen.reshape(-1, len(UNITS)) * UNITS), axis=0, return_inverse=True)
        rows, numbers = renumbered(rows, neighbours_first(numbers, rows[:, -1]))
        corners.append(numbers + sum(map(len, columns)))
        columns.append(rows)
        counts += [len(rows), len(numbers)]
    rows, corners = np.concatenate(columns), np.concatenate(corners)
    begins = np.flatnonzero(np.diff(rows[:, -1], prepend=-1))
    sizes = np.diff(begins, append=len(rows))
    used = np.concatenate([sizes[:, None], np.round(pieces[rows[begins, -1].astype(int)] * PIECE)], 1)
    next_new = np.maximum.accumulate(np.concatenate([[-1], corners]))[:-1] + 1
    numbers = np.concatenate([[*counts, len(used)], used.reshape(-1), np.diff(rows[:, :-1], axis=0, prepend=0).T.reshape(-1), next_new - corners])
    numbers = numbers.astype(int).astype(np.int16)
    numbers = (numbers << 1 ^ numbers >> 15).astype("<u2").view("u1")  # small ones below 0 pack as well as those above it
    content = numbers[0::2].tobytes() + numbers[1::2].tobytes()
    return struct.pack("<I", len(content)) + zlib.compress(content, 9)
