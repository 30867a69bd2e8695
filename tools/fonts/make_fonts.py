#!/usr/bin/python3
"""Makes the files of data/fonts again: reduces Debian's free fonts to the characters that the game uses, and draws the
icon font.

Needs the packages fonttools, fonts-inter and fonts-noto-core. The game itself only needs the files in data/fonts.
"""
import argparse
import math
import pathlib

from fontTools import subset
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen

TARGET = pathlib.Path(__file__).resolve().parents[2] / "data/fonts"
INTER = "/usr/share/fonts/opentype/inter/"
NOTO = "/usr/share/fonts/truetype/noto/"

# Latin with Vietnamese, Greek, Cyrillic, punctuation, currencies, arrows, simple signs.
EUROPEAN = [(0x20, 0x24F), (0x2B0, 0x36F), (0x370, 0x52F), (0x1E00, 0x1EFF), (0x2000, 0x206F), (0x2070, 0x20BF),
            (0x2100, 0x214F), (0x2190, 0x2199), (0x2212, 0x2265), (0x25A0, 0x25FF), (0x2713, 0x2717), (0xFFFD, 0xFFFD)]
PARTS = {
    "Inter-Regular.otf": (INTER, EUROPEAN),
    "Inter-SemiBold.otf": (INTER, EUROPEAN),
    "NotoSansArabic-Regular.ttf": (NOTO, [(0x600, 0x6FF)]),
    "NotoSansHebrew-Regular.ttf": (NOTO, [(0x590, 0x5FF)]),
    "NotoSansThai-Regular.ttf": (NOTO, [(0xE00, 0xE7F)]),
}


def cut(name, folder, ranges):
    options = subset.Options()
    options.layout_features = ["ccmp", "locl", "kern", "mark", "mkmk", "liga", "calt", "tnum", "init", "medi", "fina",
                               "rlig", "isol"]
    options.desubroutinize = False
    options.hinting = False
    font = subset.load_font(folder + name, options)
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=[code for first, last in ranges for code in range(first, last + 1)])
    cutter.subset(font)
    subset.save_font(font, TARGET / name, options)


class Icon:
    """Draws an icon from shapes on a square of 1000 units. Shapes with hole=True are cut out."""

    def __init__(self):
        self.pen = TTGlyphPen(None)

    def polygon(self, points, hole=False):
        points = [(round(x), round(y)) for x, y in points]
        area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(points, points[1:] + points[:1]))
        if (area > 0) != hole:  # outer edges must run clockwise, and holes the other way
            points.reverse()
        self.pen.moveTo(points[0])
        for point in points[1:]:
            self.pen.lineTo(point)
        self.pen.closePath()

    def arc(self, x, y, radius, start, end, steps=24):
        return [(x + radius * math.cos(math.radians(start + (end - start) * i / steps)),
                 y + radius * math.sin(math.radians(start + (end - start) * i / steps))) for i in range(steps + 1)]

    def circle(self, x, y, radius, hole=False):
        self.polygon(self.arc(x, y, radius, 0, 360, 40)[:-1], hole)

    def ring(self, x, y, outer, inner, start=0, end=360):
        self.polygon(self.arc(x, y, outer, start, end) + self.arc(x, y, inner, end, start))

    def box(self, left, bottom, right, top, radius=0, hole=False):
        corners = [(right - radius, top - radius, 0), (left + radius, top - radius, 90),
                   (left + radius, bottom + radius, 180), (right - radius, bottom + radius, 270)]
        self.polygon([p for x, y, turn in corners for p in (self.arc(x, y, radius, turn, turn + 90, 6) if radius
                                                            else [(x, y)])], hole)

    def star(self, x, y, radius, hole=False):
        self.polygon([(x + r * math.sin(math.pi * i / 5), y + r * math.cos(math.pi * i / 5))
                      for i, r in enumerate([radius, radius * 0.46] * 5)], hole)


def cash(icon):  # a banknote
    icon.box(0, 170, 1000, 830, 90)
    icon.circle(500, 500, 185, hole=True)
    icon.circle(180, 500, 60, hole=True)
    icon.circle(820, 500, 60, hole=True)


def gold(icon):  # a coin with a bolt
    icon.circle(500, 500, 460)
    icon.polygon([(560, 820), (290, 450), (470, 450), (420, 180), (710, 560), (520, 560)], hole=True)


def festival_pass(icon):  # a ticket
    notch = icon.arc(980, 500, 95, 270, 90, 12)
    icon.polygon([(20, 210), (980, 210)] + notch + [(980, 790), (20, 790)] + icon.arc(20, 500, 95, 90, -90, 12))
    for bottom in (270, 440, 610):
        icon.box(640, bottom, 700, bottom + 110, hole=True)


def rating(icon):  # a gauge
    icon.ring(500, 400, 500, 320, -25, 205)
    icon.polygon([(400, 330), (720, 690), (600, 480)])
    icon.circle(500, 400, 115)


def experience(icon):  # stripes of rank; a star would be one that a match has won
    for bottom in (60, 340, 620):
        icon.polygon([(60, bottom), (500, bottom + 200), (940, bottom), (940, bottom + 170), (500, bottom + 370), (60, bottom + 170)])


def garage_slot(icon):  # a garage with its door
    icon.polygon([(30, 60), (970, 60), (970, 640), (500, 950), (30, 640)])
    for bottom in (60, 215, 370):
        icon.box(200, bottom, 800, bottom + 95, hole=True)


def goal_points(icon):  # a steering wheel
    icon.circle(500, 500, 470)
    icon.polygon(icon.arc(500, 500, 330, 20, 160), hole=True)
    icon.polygon([(180, 400), (400, 360), (440, 175)] + icon.arc(500, 500, 330, 257, 197, 10), hole=True)
    icon.polygon([(820, 400), (600, 360), (560, 175)] + icon.arc(500, 500, 330, 283, 343, 10), hole=True)


def ascending(icon):
    icon.polygon([(100, 320), (500, 720), (900, 320), (790, 210), (500, 500), (210, 210)])


def descending(icon):
    icon.polygon([(100, 640), (500, 240), (900, 640), (790, 750), (500, 460), (210, 750)])


# The game has two kinds of points for goals, each with a character of its own. Both characters show the same sign.
ICONS = {"[": cash, "]": gold, "^": festival_pass, "{": rating, "}": experience, "÷": garage_slot, "¬": goal_points,
         "Ɨ": goal_points, "∧": ascending, "∨": descending}


def draw_icons():
    size, advance = 0.88, 980  # makes the signs a little higher than capital letters
    air = 170  # between a sign and the figure that follows it
    glyphs, widths, characters = {".notdef": TTGlyphPen(None).glyph()}, {".notdef": (500, 0)}, {}
    for character, draw in ICONS.items():
        icon = Icon()
        draw(icon)
        glyph = icon.pen.glyph()
        glyph.coordinates.scale((size, size))
        glyph.coordinates.translate(((advance - 1000 * size) / 2, 364 - 500 * size))
        glyph.coordinates.toInt()
        name = draw.__name__
        glyphs[name], widths[name], characters[ord(character)] = glyph, (advance + (0 if draw in (ascending, descending) else air), 0), name
    font = FontBuilder(1000, isTTF=True)
    font.setupGlyphOrder(list(glyphs))
    font.setupCharacterMap(characters)
    font.setupGlyf(glyphs)
    font.setupHorizontalMetrics({name: (width, glyphs[name].xMin if hasattr(glyphs[name], "xMin") else 0)
                                 for name, (width, _) in widths.items()})
    font.setupHorizontalHeader(ascent=969, descent=-242)
    font.setupNameTable({"familyName": "Gridlane Icons", "styleName": "Regular"})
    font.setupOS2(sTypoAscender=969, sTypoDescender=-242, usWinAscent=969, usWinDescent=242)
    font.setupPost()
    font.save(TARGET / "GridlaneIcons.ttf")


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    TARGET.mkdir(parents=True, exist_ok=True)
    for file, (source, characters) in PARTS.items():
        cut(file, source, characters)
    draw_icons()
