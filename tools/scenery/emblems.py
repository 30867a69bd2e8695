"""The makers' marks as faces for props, cut from the shapes with which their pictures are drawn."""
import math
import pathlib
import sys

import cairo

sys.path.append(str(pathlib.Path(__file__).resolve().parents[1] / "pictures"))
from card_marks import BADGES, MARKS  # noqa: E402

COARSENESS = 1.5  # how far an edge may be from the curve, where a mark is 96 wide


def outlines(shape):
    context = cairo.Context(cairo.RecordingSurface(cairo.Content.ALPHA, None))
    context.set_tolerance(COARSENESS)
    shape(context)
    lines = []
    for kind, point in context.copy_path_flat():
        if kind == cairo.PathDataType.MOVE_TO:
            lines.append([point])
        elif kind == cairo.PathDataType.LINE_TO:
            lines[-1].append(point)
        else:
            lines[-1].append(lines[-1][0])
    return [line for line in lines if len(line) > 1]


def area(a, b, c):
    return (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])


def triangles(outline):
    """Cuts one corner after the other off the shape."""
    points = [point for i, point in enumerate(outline) if math.dist(point, outline[i - 1]) > 0.3]
    if sum(area((0, 0), a, b) for a, b in zip(points, points[1:] + points[:1])) < 0:
        points.reverse()
    while len(points) > 2:
        for i, corner in enumerate(points):
            ear = points[i - 1], corner, points[(i + 1) % len(points)]
            others = (point for point in points if point not in ear)
            if area(*ear) >= 0 and not any(all(area(ear[j - 1], ear[j], point) > 0 for j in range(3)) for point in others):
                yield ear
                break
        del points[i]


def strokes(line, width=6.5):
    for a, b in zip(line, line[1:]):
        length = math.dist(a, b)
        if length > 0.3:
            along = (b[0] - a[0]) / length * width / 2, (b[1] - a[1]) / length * width / 2
            reach = 0.35  # makes up for the gap at a corner
            yield [(x + end * reach * along[0] - side * along[1], y + end * reach * along[1] + side * along[0])
                   for (x, y), end, side in ((a, -1, -1), (a, -1, 1), (b, 1, 1), (b, 1, -1))]


def emblem(maker):
    """Yields the layer (0 or 1), the colour and the points of each face, in a field of 96 by 96."""
    badge, enamel, color, lines, fills = MARKS[maker]
    for outline in outlines(BADGES[badge]):
        yield 0, enamel, outline
    for shape in fills:
        for outline in outlines(shape):
            for face in triangles(outline):
                yield 1, color, face
    for shape in lines:
        for outline in outlines(shape):
            for face in strokes(outline):
                yield 1, color, face
