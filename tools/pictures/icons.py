"""The signs of the interface: white lines without a background, drawn on a field of 96 by 96."""
import math

import numpy as np

from canvas import Canvas, Layer, circle, polygon, rgb

LINE = 7


def path(*points, close=False):
    def shape(c):
        c.move_to(*points[0])
        for point in points[1:]:
            c.line_to(*point)
        if close:
            c.close_path()
    return shape


def arc(x, y, radius, begin, end):
    """A part of a circle. The angles are in degrees, counterclockwise from the right."""
    def shape(c):
        c.new_sub_path()
        c.arc(x, y, radius, math.radians(begin), math.radians(end))
    return shape


def box(left, bottom, width, height, radius=6):
    def shape(c):
        right, top = left + width, bottom + height
        c.new_sub_path()
        for x, y, turn in ((right - radius, bottom + radius, -90), (right - radius, top - radius, 0),
                           (left + radius, top - radius, 90), (left + radius, bottom + radius, 180)):
            c.arc(x, y, radius, math.radians(turn), math.radians(turn + 90))
        c.close_path()
    return shape


def gear():
    points = []
    for tooth in range(8):
        for turn, away in ((-14, 27), (-9, 37), (9, 37), (14, 27)):
            angle = math.radians(tooth * 45 + turn)
            points.append((48 + away * math.cos(angle), 48 + away * math.sin(angle)))
    return path(*points, close=True)


def star(x, y, radius):
    return polygon([(x + r * math.sin(math.pi * i / 5), y + r * math.cos(math.pi * i / 5))
                    for i, r in enumerate([radius, radius * 0.42] * 5)])


def bolt(x, y, size):
    """The sign of gold. With size 1 it fills the whole icon."""
    return polygon([(x + size * dx, y + size * dy) for dx, dy in ((10, 42), (-28, -6), (-4, -6), (-10, -42), (28, 8), (4, 8))])


PACK = [box(34, 22, 44, 58), path((24, 70), (18, 66), (18, 22), (22, 18), (58, 18))]

# Each icon has a list of lines and a list of filled shapes.
ICONS = {
    "Back": ([path((58, 76), (30, 48), (58, 20))], []),
    "Home": ([path((14, 46), (48, 78), (82, 46)), path((24, 54), (24, 18), (72, 18), (72, 54)),
              path((40, 18), (40, 40), (56, 40), (56, 18))], []),
    "Options": ([gear(), circle(48, 48, 11)], []),
    "Help": ([arc(48, 60, 17, -75, 180), path((52, 43), (48, 38), (48, 33))], [circle(48, 18, 5.5)]),
    "Plus": ([path((48, 22), (48, 74)), path((22, 48), (74, 48))], []),
    "Cars": ([path((12, 34), (12, 46), (26, 51), (38, 66), (62, 66), (74, 51), (86, 46), (86, 34), (79, 34)),
              path((38, 34), (60, 34)), path((19, 34), (12, 34)), circle(29, 33, 9), circle(69, 33, 9)], []),
    "Gallery": ([box(14, 52, 28, 28), box(54, 52, 28, 28), box(14, 14, 28, 28), box(54, 14, 28, 28)], []),
    "Showroom": ([box(12, 20, 72, 56), path((22, 30), (40, 52), (52, 38), (60, 46), (74, 30))], [circle(66, 62, 6)]),
    "Packs": (PACK, [star(56, 51, 13)]),
    "PacksOfSpeed": (PACK, [polygon([(60, 69), (45, 48), (55, 48), (51, 33), (67, 54), (57, 54)])]),
    "PacksOfWheels": ([*PACK, circle(56, 51, 12)], [circle(56, 51, 4)]),
    "Noticeboard": ([box(14, 20, 68, 56), path((28, 58), (68, 58)), path((28, 44), (56, 44))], []),
    "Milestones": ([path((26, 14), (26, 82)), path((26, 76), (76, 76), (64, 60), (76, 44), (26, 44))], []),
    "Gift": ([box(18, 16, 60, 38), box(12, 54, 72, 14, 4), path((48, 16), (48, 68)), arc(37, 76, 10, -30, 260),
              arc(59, 76, 10, -80, 210)], []),
    "Trophy": ([path((30, 80), (66, 80), (64, 56), (56, 44), (40, 44), (32, 56), (30, 80)), path((48, 44), (48, 24)),
                path((32, 18), (64, 18)), arc(30, 66, 12, 95, 275), arc(66, 66, 12, -95, 85)], []),
    "Challenges": ([path((24, 22), (48, 40), (72, 22)), path((24, 42), (48, 60), (72, 42)),
                    path((24, 62), (48, 80), (72, 62))], []),
    "PlayGames": ([path((30, 68), (66, 68), (82, 32), (76, 22), (64, 34), (32, 34), (20, 22), (14, 32), (30, 68)),
                   path((36, 44), (36, 58)), path((29, 51), (43, 51))], [circle(62, 51, 5)]),
    "Lock": ([box(22, 16, 52, 40), arc(48, 56, 17, 0, 180)], [circle(48, 38, 6)]),
    "Sound": ([path((46, 74), (28, 60), (14, 60), (14, 36), (28, 36), (46, 22), (46, 74)), arc(50, 48, 14, -50, 50),
               arc(50, 48, 30, -50, 50)], []),
}


def draw_icon(name, size):
    return draw_shapes(*ICONS[name], size)


def draw_shapes(lines, fills, size):
    canvas = Canvas(size * 4, size * 4, size * 4 / 96)
    icon = Layer(canvas)
    if lines:
        icon.paint(canvas.mask(lambda c: [c.set_line_width(LINE), [(shape(c), c.stroke()) for shape in lines]]),
                   rgb("#FFFFFF"))
    if fills:
        icon.paint(canvas.fill(*fills), rgb("#FFFFFF"))
    icon.color[:] = 1
    return icon.picture(4)


def draw_driver(size):
    """The picture of players who have none of their own: a driver with a helmet."""
    canvas = Canvas(size * 4, size * 4, size * 4 / 96)
    face = Layer(canvas)
    face.paint(canvas.fill(box(0, 0, 96, 96, 0)), rgb("#2E3744"))
    face.paint(canvas.fill(circle(48, 50, 29), box(34, 12, 34, 30, 8)), rgb("#C9D3E0"))
    face.paint(canvas.fill(box(40, 42, 46, 17, 7)), rgb("#171C24"))
    face.paint(canvas.fill(box(52, 50, 26, 4, 2)), rgb("#3AA0FF"))
    face.paint(canvas.line(arc(48, 50, 24, 62, 118), 5), rgb("#FF5A36"))
    return face.picture(4)


def draw_busy(size):
    """The spinner: a ring that fades out towards its end. The game turns it."""
    canvas = Canvas(size * 4, size * 4, size * 4 / 96)
    ring = Layer(canvas)
    angle = np.arctan2(canvas.y() - 48, canvas.x() - 48) / (2 * np.pi) % 1
    ring.paint(canvas.line(circle(48, 48, 38), 9) * angle, rgb("#FFFFFF"))
    head = canvas.fill(circle(48 + 38 * math.cos(0), 48, 4.5))
    ring.paint(head, rgb("#FFFFFF"))
    ring.color[:] = 1
    return ring.picture(4)
