#!/usr/bin/env python3
"""Draws the profile pictures of data/pictures/people: a head and shoulders on a plain colour."""

import argparse
import pathlib
import struct
import zlib

argparse.ArgumentParser(description=__doc__).parse_args()

SIZE = 128
FINE = 4  # each pixel is the mean of 4 by 4 points, which gives smooth edges

PEOPLE = {  # the colours of the background and of the person
    "robin": ("#3AA0FF", "#0E1116"),
    "kim": ("#34D17B", "#0E1116"),
    "sam": ("#FFC043", "#0E1116"),
}


def is_person(x, y):
    """Whether the person covers a point. `x` and `y` go from 0 to 1, from the upper left corner on."""
    head = (x - 0.5) ** 2 + (y - 0.38) ** 2 < 0.19**2
    shoulders = ((x - 0.5) / 0.36) ** 2 + ((y - 1.02) / 0.38) ** 2 < 1
    return head or shoulders


def share_of_person(column, row):
    places = [(i + 0.5) / FINE for i in range(FINE)]
    hits = sum(is_person((column + x) / SIZE, (row + y) / SIZE) for x in places for y in places)
    return hits / FINE**2


def png(background, person):
    colours = [bytes.fromhex(colour[1:]) for colour in (background, person)]
    rows = bytearray()
    for row in range(SIZE):
        rows.append(0)
        for column in range(SIZE):
            share = share_of_person(column, row)
            rows += bytes(round(a + (b - a) * share) for a, b in zip(*colours))

    def chunk(kind, content):
        return struct.pack(">I", len(content)) + kind + content + struct.pack(">I", zlib.crc32(kind + content))

    header = struct.pack(">IIBBBBB", SIZE, SIZE, 8, 2, 0, 0, 0)
    return (b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", header) + chunk(b"IDAT", zlib.compress(bytes(rows), 9))
            + chunk(b"IEND", b""))


folder = pathlib.Path(__file__).parents[2] / "data/pictures/people"
folder.mkdir(parents=True, exist_ok=True)
for name, colours in PEOPLE.items():
    (folder / f"{name}.png").write_bytes(png(*colours))
