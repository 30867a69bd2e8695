"""The pictures of a match's screens: the outline of each track, signs, stars, dials, and the back of a prize card."""
import csv
import math
import pathlib

import numpy as np
from PIL import Image, ImageDraw, ImageFont

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from card_signs import spokes
from icons import arc, box, draw_shapes, path, star

DATA = pathlib.Path(__file__).parents[2] / "data"
WHITE, DARK, GOLD = rgb("#FFFFFF"), rgb("#0E1116"), rgb("#FFC043")


def cloud(x, y):
    return [circle(x - 19, y, 15), circle(x - 1, y + 13, 20), circle(x + 21, y, 15), box(x - 19, y - 15, 40, 20, 0)]


def chequers(left, bottom, side, columns, rows):
    return [box(left + x * side, bottom + y * side, side, side, 0)
            for x in range(columns) for y in range(rows) if (x + y) % 2 == 0]


# Each sign has a list of lines and a list of filled shapes.
SIGNS = {
    "IconWeatherDry": (spokes(8, 31, 41), [circle(48, 48, 19)]),
    "IconWeatherWet": ([path((x, 30), (x - 7, 10)) for x in (32, 52, 72)], cloud(47, 56)),
    "IconWeatherChangeable": (spokes(8, 21, 27, 64, 64), [circle(64, 64, 12), *cloud(42, 28)]),
    "match/SignRollingStart": ([path((x, 76), (x + 22, 48), (x, 20)) for x in (12, 38, 64)], []),
    "match/SignSpeedBumps": ([path((6, 28), (90, 28))], [arc(28, 28, 19, 0, 180), arc(68, 28, 19, 0, 180)]),
    "match/SignRideHeight": ([path((10, 14), (86, 14)), path((10, 82), (86, 82)), path((48, 30), (48, 66)),
                              path((36, 56), (48, 68), (60, 56)), path((36, 40), (48, 28), (60, 40))], []),
    "match/SignSkid": ([path((x + 6, 88), (x - 6, 64), (x + 8, 36), (x - 6, 8)) for x in (32, 64)], []),
    "match/SignFlag": ([path((14, 8), (14, 86)), box(14, 38, 72, 48, 0)], chequers(14, 38, 18, 4, 2) + [box(14, 74, 72, 12, 0)]),
    "match/SignArrow": ([path((48, 14), (48, 80)), path((22, 56), (48, 82), (74, 56))], []),
    "match/SignTick": ([path((18, 48), (40, 26), (80, 72))], []),
}


def field(size, fine=2):
    """An empty square of 96 by 96 units, for a picture of `size` pixels."""
    canvas = Canvas(size * fine, size * fine, size * fine / 96)
    return canvas, Layer(canvas)


def white(mask, canvas, fine=1):
    layer = Layer(canvas)
    layer.color[:] = 1
    layer.alpha = np.clip(mask, 0, 1)
    return layer.picture(fine)


def draw_track(name):
    """The track seen from above, with a dot at its start. Its longest direction lies along the picture."""
    with open(DATA / "tracks" / f"{name}.csv") as sheet:
        points = np.array([[float(v) for v in row["Position"].split(",")] for row in csv.DictReader(sheet)])[:, [0, 2]]
    points -= points.mean(axis=0)
    along = np.linalg.svd(points, full_matrices=False)[2][0]
    along *= 1 if points[0] @ along <= 0 else -1
    points = points @ np.array([along, (-along[1], along[0])]).T
    low, high = points.min(axis=0), points.max(axis=0)
    points = (points - (low + high) / 2) * min(np.array([416, 176]) / np.maximum(high - low, 1)) + (240, 120)

    canvas = Canvas(960, 480, 2)
    line = canvas.line(path(*points[::2], points[-1]), 8)
    track = Layer(canvas)
    track.paint(blur(line, 14) * 0.9, rgb("#3AA0FF"))
    track.paint(line, rgb("#DCEBFF"))
    x, y = points[-1]
    track.paint(canvas.fill(box(x - 15, y - 15, 30, 30, 4)), DARK)
    track.paint(canvas.fill(*chequers(x - 12, y - 12, 8, 3, 3)), WHITE)
    if math.dist(points[0], points[-1]) > 24:
        track.paint(canvas.fill(circle(*points[0], 12)), rgb("#FF5A36"))
    return track.picture(2)


def draw_round(number):
    """A white disc from which the number of the race is cut out."""
    disc = Image.new("L", (384, 384))
    pen = ImageDraw.Draw(disc)
    pen.ellipse((4, 4, 380, 380), 255)
    pen.text((192, 192), str(number), 0, ImageFont.truetype(str(DATA / "fonts/Inter-SemiBold.otf"), 250), "mm")
    sign = Image.new("RGBA", (96, 96), "white")
    sign.putalpha(disc.resize((96, 96), Image.LANCZOS))
    return sign


def draw_star(is_won):
    """A star that is cut like a gem: each of its points has a light side and a dark one."""
    canvas, sign = field(320)
    shape = star(48, 44, 43)
    outline = np.maximum(canvas.fill(shape), canvas.line(shape, 7))
    if not is_won:
        sign.paint(outline, rgb("#66748A"))
        sign.paint(canvas.fill(shape), rgb("#171C24"))
        return sign.picture(2)
    sign.paint(outline, rgb("#C9810C"))
    sign.paint(canvas.fill(shape), mix(rgb("#FFB020"), rgb("#FFEBA8"), (canvas.y() / 96)[..., None]))
    corner = lambda i, r: (48 + r * math.sin(math.pi * i / 5), 44 + r * math.cos(math.pi * i / 5))
    shades = [polygon([(48, 44), corner(i, 43), corner(i + 1, 43 * 0.42)]) for i in range(0, 10, 2)]
    sign.paint(canvas.fill(*shades) * 0.45, rgb("#E8920E"))
    return sign.picture(2)


def draw_rays():
    canvas, _ = field(512, 1)
    x, y = canvas.x() - 48, canvas.y() - 48
    beams = smoothstep(-0.3, 0.3, np.sin(np.arctan2(y, x) * 16))
    return white(smoothstep(48, 4, np.hypot(x, y)) * (0.35 + 0.65 * beams), canvas)


def draw_halo():
    """The light around a card. The card is 500 by 700, and the picture 700 by 900."""
    canvas = Canvas(175, 225, 0.25)
    return white(blur(canvas.fill(box(86, 86, 528, 728, 30)), 7) * 1.25, canvas)


def draw_dial():
    canvas, dial = field(480, 1)
    dial.paint(canvas.fill(circle(48, 48, 47.5)) * 0.9, DARK)
    dial.paint(canvas.line(circle(48, 48, 42), 5), rgb("#2E3744"))
    for line in spokes(40, 35, 37):
        dial.paint(canvas.line(line, 0.6), rgb("#5B6676"))
    return dial.picture()


def draw_dial_ring():
    canvas, _ = field(480, 1)
    return white(canvas.line(circle(48, 48, 42), 5), canvas)


def draw_pin():
    """The arrow that points down at a car in a race. The game tints it, but its rim stays dark, so that it can be seen
    in front of snow."""
    canvas, pin = field(96)
    shape = polygon([(48, 12), (84, 76), (12, 76)])
    pin.paint(np.maximum(canvas.fill(shape), canvas.line(shape, 18)), DARK)
    pin.paint(np.maximum(canvas.fill(shape), canvas.line(shape, 4)), WHITE)
    return pin.picture(2)


def draw_prize_back():
    canvas = Canvas(480, 672, 2)
    x, y = canvas.x() - 120, canvas.y() - 168
    back = Layer(canvas)
    back.paint(np.ones_like(x), mix(rgb("#16233A"), rgb("#24406B"), (canvas.y() / 336)[..., None]))
    squares = (np.floor((x + y) / 24) + np.floor((y - x) / 24)) % 2
    back.glow(squares * 0.05 * smoothstep(30, 170, np.hypot(x, y)) + np.exp(-np.hypot(x, y) / 60) * 0.5, rgb("#3AA0FF"))
    back.paint(canvas.line(box(10, 10, 220, 316, 6), 2) * 0.7, GOLD)
    back.paint(canvas.fill(circle(120, 168, 58)), rgb("#101826"))
    back.paint(canvas.line(circle(120, 168, 58), 3), GOLD)
    back.paint(canvas.fill(star(120, 165, 38)), mix(rgb("#FFB020"), rgb("#FFEBA8"), smoothstep(-30, 40, y)[..., None]))
    back.alpha = canvas.fill(box(0, 0, 240, 336, 10))
    return back.picture()


def draw_vignette():
    canvas, shade = field(128, 1)
    shade.alpha = smoothstep(14, 68, np.hypot(canvas.x() - 48, canvas.y() - 48))
    return shade.picture()


def draw_backdrop():
    """A circuit at night, out of focus, with floodlights above and the trails of passing cars."""
    canvas = Canvas(1280, 720)
    x, y = canvas.x() / 1280, canvas.y() / 720
    scene = Layer(canvas)
    scene.paint(np.ones_like(x), mix(rgb("#080B11"), rgb("#0D1626"), y[..., None]))
    scene.glow(np.exp(-((x - 0.5) ** 2 * 3.5 + (y - 0.75) ** 2 * 4)) * 0.17, rgb("#2F7BE0"))
    chance = np.random.default_rng(4)
    for colour, count, low, high in (("#3AA0FF", 16, 380, 720), ("#FFC043", 7, 420, 700)):
        for _ in range(count):
            light = canvas.fill(circle(chance.uniform(0, 1280), chance.uniform(low, high), chance.uniform(16, 46)))
            scene.glow(blur(light, 3) * chance.uniform(0.02, 0.06), rgb(colour))
    for colour, rise in (("#FF5A36", 0), ("#FF5A36", 26), ("#3AA0FF", 84), ("#3AA0FF", 106)):
        trail = canvas.line(smooth([(-60, 20 + rise * 1.6), (520, 60 + rise), (1000, 190 + rise * 0.6), (1340, 380 + rise * 0.4)]), 4)
        scene.glow((blur(trail, 3) * 0.3 + blur(trail, 16) * 0.9) * smoothstep(1.25, 0, x), rgb(colour))
    return scene.picture()


PICTURES = {
    "match/Star.png": lambda: draw_star(True),
    "match/StarEmpty.png": lambda: draw_star(False),
    "match/Rays.png": draw_rays,
    "match/Halo.png": draw_halo,
    "match/SpeedDial.png": draw_dial,
    "match/SpeedRing.png": draw_dial_ring,
    "match/Pin.png": draw_pin,
    "match/PrizeBack.png": draw_prize_back,
    "match/MatchBackdrop.jpg": draw_backdrop,
    "match/DarkVignette.png": draw_vignette,
}
for name, sign in SIGNS.items():
    PICTURES[f"{name}.png"] = lambda sign=sign: draw_shapes(*sign, 96)
for number in range(1, 6):
    PICTURES[f"match/Round{number}.png"] = lambda number=number: draw_round(number)
for track in sorted((DATA / "tracks").glob("*.csv")):
    PICTURES[f"match/Race{track.stem}.png"] = lambda name=track.stem: draw_track(name)
