"""The makers' marks. Each is a figure of simple shapes on an enamel badge with a metal rim, drawn on a field of 96 by
96."""
import math

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from icons import arc, box, path, star


def around(corners, radius, turn=0):
    return [(48 + radius * math.sin(2 * math.pi * (i + turn) / corners), 48 + radius * math.cos(2 * math.pi * (i + turn) / corners))
            for i in range(corners)]


def both_sides(*points):
    """A symmetrical shape. `points` are those of its right half, from top to bottom."""
    return polygon([*points, *[(96 - x, y) for x, y in reversed(points)]])


def rays(count, near, far, turn=0):
    return [path(a, b) for a, b in zip(around(count, near, turn), around(count, far, turn))]


def wave(y):
    return smooth([(24, y - 2), (36, y + 4), (48, y), (60, y - 4), (72, y + 2)])


BADGES = {
    "disc": circle(48, 48, 44),
    "shield": smooth([(48, 92, 1), (86, 84, 1), (84, 46), (70, 19), (48, 4, 1), (26, 19), (12, 46), (10, 84, 1)], closed=True),
    "hexagon": polygon(around(6, 45)),
    "octagon": polygon(around(8, 47, 0.5)),
    "tile": box(7, 7, 82, 82, 18),
    "pennant": polygon([(12, 91), (84, 91), (84, 28), (48, 5), (12, 28)]),
}
# Each mark has the shape and the colour of its badge, the colour of the figure, and the figure's lines and filled
# shapes.
MARKS = {
    "Pellworth": ("disc", "#1F5F3A", "#F2E9D0", [path((38, 26), (38, 70), (50, 70)), arc(50, 58, 12, -90, 90), path((50, 46), (28, 46))], []),
    "Harrowgate": ("shield", "#2B2D42", "#E4D29A", [path((32, 34), (32, 58)), path((64, 34), (64, 58)), arc(48, 58, 16, 0, 180), path((48, 26), (48, 72)), path((32, 48), (64, 48))], []),
    "Thornby": ("octagon", "#4F5D2F", "#E6D8A8", [path((48, 24), (48, 72)), path((30, 52), (48, 36), (66, 52)), path((36, 66), (48, 55), (60, 66))], []),
    "Falkenrath": ("hexagon", "#14213D", "#E8ECF2", [], [both_sides((48, 52), (76, 68), (70, 52), (58, 46), (66, 44), (54, 36), (48, 20))]),
    "Oberwind": ("disc", "#B22222", "#F5F5F5", [path((24, 56), (58, 56)), arc(58, 64, 8, -90, 150), path((28, 42), (64, 42)), arc(64, 35, 7, -150, 90)], []),
    "Montresa": ("pennant", "#D00000", "#F7D000", [], [both_sides((48, 76), (56, 52), (66, 64), (74, 36), (48, 36))]),
    "Bellacosta": ("disc", "#3C9C8C", "#FFF1B8", [wave(36)], [arc(48, 48, 19, 0, 180)]),
    "Aurillon": ("pennant", "#0055A4", "#FAF9F6", [arc(48, 52, 24, 200, 340)], [star(48, 68, 13), star(29, 60, 8), star(67, 60, 8)]),
    "Beaurive": ("shield", "#4B3F72", "#E0CFAC", [arc(38, 52, 11, 0, 200), arc(58, 52, 11, -20, 180), path((38, 38), (58, 38))], [both_sides((48, 80), (55, 62), (48, 22))]),
    "Stallworth": ("pennant", "#1C1C1C", "#FF6A13", [path((30, 38), (48, 26), (66, 38))], [star(48, 61, 23)]),
    "Ironvale": ("octagon", "#7B3F00", "#E0E0E0", [], [both_sides((74, 66), (68, 54), (56, 50), (56, 40), (66, 30))]),
    "Tallgrass": ("tile", "#3E7458", "#E8E4D9", [path((48, 24), (48, 74)), arc(8, 24, 32, 0, 62), arc(88, 24, 32, 118, 180)], []),
    "Dunmarra": ("disc", "#C04000", "#F0E68C", [], [smooth([(22, 34, 1), (34, 58), (48, 72), (62, 58), (74, 34, 1), (60, 44), (48, 54), (36, 44)], closed=True), circle(48, 34, 7)]),
    "Hoshikawa": ("disc", "#D40012", "#FFFFFF", [], [both_sides((48, 82), (55, 55), (82, 48), (55, 41), (48, 14))]),
    "Tanzawa": ("tile", "#5E548E", "#F2CC8F", [], [circle(x, y, 13) for x, y in around(3, 16)]),
    "Minazuki": ("hexagon", "#386641", "#E9ECEF", [], [smooth([(58, 74, 1), (34, 66), (26, 46), (38, 26), (68, 28, 1), (50, 36), (44, 54)], closed=True), circle(62, 52, 5)]),
    "Alpstern": ("shield", "#9D0208", "#F0F4F8", [path((26, 38), (40, 54), (48, 44), (56, 54), (70, 38))], [star(48, 70, 11)]),
    "Vltavan": ("disc", "#2A6F97", "#F8F9FA", [path((26, 64), (48, 24), (70, 64)), path((40, 68), (48, 52), (56, 68))], []),
    "Almadora": ("tile", "#AA151B", "#FFD400", rays(8, 21, 28), [circle(48, 48, 12)]),
    "Tauernwerk": ("octagon", "#556B2F", "#E6E6E0", [path((28, 68), (68, 68)), path((48, 68), (48, 26)), path((30, 28), (30, 50)), path((66, 28), (66, 50))], []),
    "Fjallborg": ("shield", "#005B99", "#FECC02", [], [both_sides((53, 74), (53, 64), (60, 64), (60, 74), (69, 74), (69, 56), (62, 50), (62, 28))]),
    "Drakenveld": ("pennant", "#007749", "#F0C060", [], [smooth([(50, 82, 1), (66, 54), (62, 32), (48, 24), (32, 34), (32, 60, 1), (42, 50, 1)], closed=True)]),
    "Jinluan": ("disc", "#C82410", "#FFDE00", [path((34, 30), (62, 30)), path((48, 30), (48, 46)), arc(30, 68, 20, -100, -25), arc(66, 68, 20, -155, -80)], [circle(48, 68, 6)]),
    "Itavera": ("hexagon", "#008232", "#FEDD00", [path((48, 74), (66, 48), (48, 22), (30, 48), close=True), path((48, 74), (48, 22))], []),
    "Zuidervaart": ("tile", "#E87000", "#FFFFFF", [], [polygon([(48, 48), a, b]) for a, b in zip(around(4, 32), around(4, 32, 0.45))]),
    "Jadranik": ("hexagon", "#13293D", "#4CC0FF", [], [polygon([(58, 80), (30, 44), (46, 44), (38, 16), (66, 54), (50, 54)])]),
    "Cedarine": ("disc", "#2D2D2D", "#30D080", [], [both_sides((48, 78), (62, 62), (54, 62), (70, 48), (58, 48), (76, 32), (52, 32), (52, 20))]),
    "Saebyeok": ("octagon", "#003478", "#E8ECF0", [path((22, 38), (74, 38)), arc(48, 38, 13, 0, 180), *[path((48 + 23 * x, 38 + 23 * y), (48 + 31 * x, 38 + 31 * y)) for x, y in ((-0.7, 0.7), (0, 1), (0.7, 0.7))]], []),
    "Barqan": ("pennant", "#111111", "#D4AF37", [], [both_sides((48, 80), (58, 66), (48, 52)), both_sides((48, 24), (74, 46), (74, 60), (48, 38))]),
    "Wairoto": ("disc", "#007E78", "#F5F5F5", [arc(48, 48, 25, 0, 270), arc(57, 48, 16, -180, 0), arc(49, 48, 8, 20, 180)], []),
    "Serindit": ("shield", "#141470", "#FFCC00", [], [polygon([(24, 72), (50, 58), (62, 72), (74, 64), (64, 60), (58, 42), (36, 24), (44, 44)])]),
    "Tecolote": ("tile", "#006341", "#EAD7BB", [circle(35, 52, 10), circle(61, 52, 10), path((24, 74), (48, 64), (72, 74))], [both_sides((55, 38), (48, 22))]),
    "Pamperra": ("hexagon", "#3C7CB8", "#FFFFFF", [arc(48, 50, 20, 140, 400), path((33, 63), (27, 68)), path((63, 63), (69, 68))], [circle(48, 52, 7)]),
    "Skagenholm": ("shield", "#B00C2C", "#FFFFFF", [path((32, 34), (64, 34))], [polygon([(52, 80), (52, 42), (72, 42)]), polygon([(46, 72), (46, 42), (26, 42)])]),
}


def draw_mark(maker, size=192):
    badge, enamel, colour, lines, fills = MARKS[maker]
    canvas = Canvas(size * 2, size * 2, size * 2 / 96)
    light = smoothstep(0, 96, canvas.y() * 0.8 + (96 - canvas.x()) * 0.2)[..., None]
    mark = Layer(canvas)
    mark.paint(canvas.fill(BADGES[badge]), rgb(enamel) * mix(0.6, 1.15, light) + 0.03)
    figure = canvas.fill(*fills)
    for line in lines:
        figure = figure + canvas.line(line, 6.5) * (1 - figure)
    mark.paint(blur(figure, 4) * 0.5, rgb("#000000"))
    mark.paint(figure, rgb(colour) * mix(0.86, 1.0, light))
    mark.paint(canvas.line(BADGES[badge], 4.5), mix(rgb("#7C8796"), rgb("#FFFFFF"), light))
    return mark.picture(2)


PICTURES = {f"makers/{maker}.png": lambda maker=maker: draw_mark(maker) for maker in MARKS}
PICTURES |= {f"makers/{maker}_Large.png": lambda maker=maker: draw_mark(maker, 320) for maker in MARKS}
