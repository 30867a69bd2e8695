"""Draws what is flat on a car: glass, lamps, grilles and seams. The picture is clear where the card's colour shows.

A shape gives each pixel's distance to its edge in metres, below 0 inside. The shaders recognise materials by their
colour: dark grey is matt, strong red is a tail lamp, and bluish white is a headlamp.
"""
from functools import reduce

import numpy as np
from PIL import Image, ImageColor

from shell import step

SIZE = (1024, 512)
BLACK, PLASTIC, CHROME, WHITE = "#0b0b0b", "#202020", "#c4c8cc", "#dddcd6"
RED, DARK_RED, AMBER, LAMP, LENS = "#e8141c", "#5c0a10", "#f0a030", "#eef6ff", "#1a222e"


def both(*shapes, soft=0.0):
    """The area that all shapes share. `soft` rounds its corners."""
    def meet(a, b):
        return np.minimum(np.maximum(a, b) + soft, 0) + np.hypot(np.maximum(a + soft, 0), np.maximum(b + soft, 0)) - soft
    return reduce(meet, shapes)


def between(value, low, high):
    return np.maximum(low - value, value - high)


def box(a, a_range, b, b_range, soft=0.02):
    return both(between(a, *a_range), between(b, *b_range), soft=soft)


def line(value, width):
    return np.abs(value) - width / 2


def lines(value, apart, width):
    return line(value % apart - apart / 2, width)


def rgb(color):
    return np.array(ImageColor.getrgb(color)) / 255


class Sheet:
    """The rows of the picture that belong to one surface. It knows for each pixel the place on the car."""

    def __init__(self, surface, u, v):
        self.surface, self.body = surface, surface.body
        self.s, self.v = surface.at_uv(u, v)
        self.x, self.y, self.z = np.moveaxis(surface.at(self.s, self.v), -1, 0)
        self.pixels = np.zeros((*u.shape, 4))  # colours are multiplied by their alpha

    def paint(self, shape, color, opacity=1.0):
        cover = (np.clip(0.5 - shape / 0.006, 0, 1) * opacity)[..., None]
        color = np.broadcast_to(rgb(color) if isinstance(color, str) else color, (*shape.shape, 3))
        self.pixels += (np.concatenate([color, np.ones_like(cover)], -1) - self.pixels) * cover

    def framed(self, shape, color, frame=BLACK, width=0.012):
        self.paint(shape - width, frame)
        self.paint(shape, color)

    def grille(self, shape, frame=BLACK):
        self.framed(shape, BLACK, frame)
        self.paint(both(shape + 0.01, lines(self.y, 0.04, 0.01)), "#3c3c3c")

    def stripes(self, where):
        if "stripes" in self.body.has:
            self.paint(both(between(self.x, 0.035, 0.2), where), WHITE)


def paint_front(sheet):
    body, lower = sheet.body, sheet.surface
    top, low = lower.belt(body.nose - 0.12), lower.bottom(body.nose)
    back = body.nose - sheet.z
    x, y = sheet.x + 9 * (sheet.s > 1.2), sheet.y
    around = x + np.maximum(back - 0.2, 0) * 0.7  # the distance to the middle goes on round the corner
    edge = body.half_width
    sheet.paint(both(y - low - 0.035, back - 0.6), PLASTIC)
    if body.face in ("classic", "upright"):
        sheet.grille(np.hypot(x * 0.32, y - (top + low) / 2 - 0.01) - 0.115, CHROME)
        lamp_y = top + 0.045 if body.face == "classic" else top - 0.1  # on the wings, or below the bonnet
        sheet.framed(both(np.hypot(x - 0.57, y - lamp_y) - 0.095, back - 0.6), LAMP, CHROME, 0.018)
        if body.face == "upright":
            sheet.framed(box(x, (-1, 1), y, (low + 0.03, low + 0.08)), CHROME, width=0.005)
        sheet.framed(np.hypot(x - 0.56, y - low - 0.13) - 0.03, AMBER, CHROME, 0.008)
        return
    if body.face == "sport":
        sheet.grille(box(x + (y - low) * 0.5, (-1, 0.5), y, (low + 0.05, top - 0.1)))
        sheet.grille(box(x + (y - low) * 0.5, (0.6, 0.86), y, (low + 0.05, top - 0.07)))
        lamp = both(between(x - back * 0.28, 0.4, 0.68), between(y - back * 0.1, top - 0.02, top + 0.09), back - 0.62, soft=0.03)
    else:
        tall, wide = (0.27, 0.48) if body.face == "truck" else (0.16, 0.38)
        sheet.grille(box(x + (top - y) * 0.2, (-1, wide), y, (top - tall, top - 0.01), 0.04), CHROME)
        sheet.paint(line(np.hypot(x, y - top + tall / 2) - 0.04, 0.016), CHROME)
        sheet.grille(box(x + (y - low) * 0.4, (-1, 0.5), y, (low + 0.06, low + 0.19)))
        sheet.grille(box(x - (y - low) * 0.3, (0.56, 0.74), y, (low + 0.08, low + 0.21)))
        sheet.paint(np.hypot(x - 0.69, y - low - 0.145) - 0.03, CHROME)
        lamp = box(around, (wide + 0.06, edge + 0.03), y - (around - wide) * 0.09, (top - tall * 0.62 - 0.02, top - 0.015), 0.035)
    sheet.framed(lamp, LENS)
    sheet.paint(line(lamp + 0.012, 0.014), LAMP)
    sheet.paint(both(lamp + 0.03, lines(x, 0.11, 0.075)), LAMP)


def paint_rear(sheet):
    body, lower = sheet.body, sheet.surface
    top, low = lower.belt(body.tail + 0.1), lower.bottom(body.tail)
    ahead = sheet.z - body.tail
    x, y = sheet.x + 9 * (sheet.s < 1.8), sheet.y
    around = x + np.maximum(ahead - 0.2, 0) * 0.8
    edge, bumper = body.half_width, low + (top - low) * 0.5
    if body.tail_lamps == "round":
        lamps = both(np.hypot(np.abs(x - 0.52) - 0.085, y - top + 0.035) - 0.058, ahead - 0.5)
        sheet.framed(lamps, RED, CHROME)
        sheet.framed(box(around, (0.3, edge), y, (low + 0.1, low + 0.14)), CHROME, width=0.005)
    else:
        valance = box(x + (y - low) * 0.6, (-1, edge - 0.08), y, (0, low + 0.15), 0.04)
        sheet.paint(valance, PLASTIC)
        sheet.paint(both(valance + 0.02, lines(x + 0.08, 0.16, 0.016), x - 0.4), BLACK)
        sheet.paint(box(x, (edge - 0.32, edge - 0.14), y, (low + 0.18, low + 0.2), 0.008), DARK_RED)
        sheet.paint(both(line(box(x, (-1, edge - 0.3), y, (bumper + 0.03, 3), 0.06), 0.008), ahead - 0.5), BLACK, 0.6)
        lamps = {"bar": np.minimum(box(around, (0.46, edge + 0.03), y, (top - 0.115, top - 0.02), 0.04), box(x, (-1, 0.6), y, (top - 0.05, top - 0.02), 0)),
                 "split": box(around + (y - top) * 0.6, (0.33, edge + 0.04), y, (top - 0.145, top - 0.025), 0.04),
                 "upright": box(around, (edge - 0.27, edge - 0.06), y, (top - 0.3, top - 0.01), 0.03)}[body.tail_lamps]
        sheet.framed(lamps, RED)
        sheet.paint(lamps + 0.028, DARK_RED)
        sheet.paint(both(lamps + 0.03, line(y - top + 0.08, 0.018)), "#d8c8c0")
        sheet.paint(line(np.hypot(x, y - top + 0.1) - 0.026, 0.012), CHROME)
    plate = min(bumper + 0.11, top - 0.21) if body.tail_lamps != "round" else top - 0.12
    sheet.framed(box(x, (-1, 0.24), y, (plate - 0.052, plate + 0.052), 0.01), WHITE)
    letters = both(lines(x, 0.066, 0.044), x - 0.2, line(y - plate, 0.064), soft=0.01)
    sheet.paint(line(letters + 0.006, 0.012), PLASTIC)


def paint_side(sheet):
    body, lower = sheet.body, sheet.surface
    x, y, z = sheet.x, sheet.y, sheet.z
    on_side = np.maximum(0.6 - x, sheet.v - 1.25)
    belt, arch = lower.belt(z), lower.beyond_arch(y, z)
    front = min(body.cabin[3] - 0.15, body.axles[1] - lower.arch - 0.1)
    doors = [pillar for pillar in body.pillars if pillar < front - 0.5][:1]
    doors += [max(body.last_window, body.axles[0] + lower.arch * (0.6 if doors else 1.3))]
    for end in doors:
        door = both(between(z, end, front), body.sill + 0.1 - y, 0.08 - arch, soft=0.07)
        sheet.paint(both(line(door, 0.009), on_side), BLACK, 0.65)
        sheet.framed(both(box(z, (end + 0.1, end + 0.27), y - belt, (-0.125, -0.1), 0.012), on_side), CHROME, width=0.005)
    if "flash" in body.has:
        sheet.paint(both(between(y - belt + z * 0.03, -0.3, -0.18), between(z + y, -1.3, 1.8), on_side), WHITE)
    if "roundel" in body.has:
        sheet.paint(both(np.hypot(z - 0.05, y - 0.44) - 0.17, on_side), WHITE)
    if "intakes" in body.has:
        sheet.grille(both(box(z + (y - 0.4) * 0.4, (-0.76, -0.62), y, (0.3, 0.62), 0.04), on_side))
    sheet.paint(both(y - body.sill - 0.055, np.abs(z) - body.wheelbase / 2), PLASTIC)
    if "cladding" in body.has:
        sheet.paint(np.minimum(both(arch - 0.075, on_side), y - lower.bottom(z) - 0.13), PLASTIC)
    sheet.paint(both(arch - 0.012, on_side), BLACK)


def paint_lower(sheet):
    body = sheet.body
    sheet.stripes(0.75 - sheet.v)
    bonnet = box(sheet.x + (sheet.z - body.cabin[3]) * 0.12, (-1, body.half_width - 0.24), sheet.z, (0, body.nose - 0.24), 0.12)
    sheet.paint(both(line(bonnet, 0.009), 1.1 - sheet.v, body.cabin[3] - 0.3 - sheet.z), BLACK, 0.55)
    paint_side(sheet)
    paint_front(sheet)
    paint_rear(sheet)
    if body.hollow:
        inside = both(1.33 - sheet.v, between(sheet.z, body.hollow[0] - 0.02, body.hollow[1] + (0.5 if body.is_open else 0.02)),
                      sheet.z + (sheet.x / body.half_width) ** 3 * 0.35 - body.cabin[3] + 0.08)
        sheet.paint(inside, PLASTIC)
        if not body.is_open:
            sheet.paint(both(inside, 1.5 - sheet.v, lines(sheet.x, 0.14, 0.04)), "#343434")
    sheet.paint(-np.ones_like(sheet.v), BLACK, 0.4 * step(0.3, 0, sheet.v))  # it is darker towards the sill


def paint_cabin(sheet):
    body, cabin = sheet.body, sheet.surface
    s, x, z = sheet.s, sheet.x, sheet.z
    height = body.roof - cabin.belt(0)
    above = sheet.y - cabin.belt(z)
    foot = cabin.rise(1 - x / body.half_width) + 0.022 - above
    head = (sheet.v - (0.93 if body.is_open else 0.87)) * height
    glass = rgb("#080d16") + (rgb("#24364a") - rgb("#080d16")) * step(0.1, 1, sheet.v)[..., None]
    sheet.stripes(-np.ones_like(s))
    if "black roof" in body.has:
        sheet.paint(0.8 - sheet.v, "#0c0f16")
    if "sunroof" in body.has:
        sheet.framed(both(box(x, (-1, 0.4), z, (body.cabin[2] - 0.85, body.cabin[2] - 0.28), 0.06), 1 - sheet.v), "#101824")
    if body.is_open:
        sheet.paint(-np.ones_like(s), CHROME)
        sheet.framed(both(s - 0.61, foot, head, soft=0.04), glass * 1.6)
        return
    sheet.framed(both(s - 0.5, foot, head, soft=0.05), glass, width=0.018)
    rear = both(2.57 - s, foot + 0.03, head + 0.01, soft=0.06)
    if "rear doors" in body.has:
        rear = both(rear, 0.06 - x, 0.26 - above, head + 0.1, soft=0.04)
        sheet.paint(both(line(x, 0.012), 2.5 - s, head), BLACK)
    sheet.framed(rear, glass, width=0.018)
    side = both(0.62 - s, s - 2.42, 0.06 - above, head + 0.012, body.last_window + above * 0.35 - z, soft=0.05)
    sheet.framed(side, glass, CHROME if "chrome" in body.has else BLACK, 0.016)
    for pillar in body.pillars:
        sheet.paint(both(side, line(z - pillar + above * 0.12, 0.08)), BLACK)


def livery(lower, cabin):
    """Returns the car's picture, and its pixels with the lowest row first."""
    u, v = np.meshgrid(*((np.arange(count) + 0.5) / count for count in SIZE))
    split = int(SIZE[1] * 0.67)
    sheets = Sheet(lower, u[:split], v[:split]), Sheet(cabin, u[split:], v[split:])
    paint_lower(sheets[0])
    paint_cabin(sheets[1])
    pixels = np.concatenate([sheet.pixels for sheet in sheets])
    pixels[-8:] = 0  # these rows stay clear, for mounted parts in the card's colour
    straight = np.concatenate([pixels[..., :3] / np.maximum(pixels[..., 3:], 1e-6), pixels[..., 3:]], -1)
    return Image.fromarray((np.clip(straight[::-1], 0, 1) * 255).round().astype("uint8")), pixels
