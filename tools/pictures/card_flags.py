"""The flags of the cars' countries, with only those details that can be seen at the size of a letter. A flag is drawn
on a field of 72 by 48."""
from canvas import Canvas, Layer, circle, polygon, rgb
from icons import arc, box, path, star

WHITE, BLACK, RED, BLUE, NAVY, GREEN, YELLOW = "#FFFFFF", "#141414", "#D81E2C", "#0A50A8", "#12286C", "#0C8C48", "#FCD116"


def area(left, bottom, width, height):
    return box(left, bottom, width, height, 0)


def rows(*colours):
    return [(colour, area(0, 0, 72, 48 - 48 * i / len(colours))) for i, colour in enumerate(colours)]


def columns(*colours):
    return [(colour, area(72 * i / len(colours), 0, 72, 48)) for i, colour in enumerate(colours)]


def nordic(field, cross):
    return rows(field) + [(cross, area(20, 0, 9, 48)), (cross, area(0, 19.5, 72, 9))]


def union(share):
    """The British flag. `share` is its size: 1 fills the field, and less leaves it in the upper left corner."""
    def line(colour, width, a, b):
        return colour, path(*[(x * share, 48 - y * share) for x, y in (a, b)]), width * share
    slanted, upright = [((0, 0), (72, 48)), ((0, 48), (72, 0))], [((36, 0), (36, 48)), ((0, 24), (72, 24))]
    strokes = [line(colour, width, *ends) for colour, width, lines in
               ((WHITE, 9, slanted), (RED, 3.5, slanted), (WHITE, 15, upright), (RED, 9, upright)) for ends in lines]
    return rows(NAVY) + strokes + [(NAVY, area(72 * share, 0, 72, 48)), (NAVY, area(0, 0, 72, 48 - 48 * share))]


SOUTHERN_CROSS = [(54, 39), (54, 9), (45, 27), (63, 29)]
FORK = [path((0, 48), (30, 24), (72, 24)), path((0, 0), (30, 24))]
# A flag is a list of strokes, from the lowest to the highest. Each has a colour and a shape, and a width if it is a
# line.
FLAGS = {
    "GB": union(1),
    "DE": rows(BLACK, RED, YELLOW),
    "IT": columns(GREEN, WHITE, RED),
    "FR": columns(BLUE, WHITE, RED),
    "US": rows(*[RED, WHITE] * 6, RED) + [(NAVY, area(0, 22, 32, 26))] + [(WHITE, circle(4 + 6 * x, 26 + 6 * y, 1.3)) for x in range(5) for y in range(4)],
    "AU": union(0.5) + [(WHITE, star(*place, 4)) for place in SOUTHERN_CROSS] + [(WHITE, star(18, 11, 7))],
    "JP": rows(WHITE) + [(RED, circle(36, 24, 14))],
    "CH": rows(RED) + [(WHITE, area(31.5, 9, 9, 30)), (WHITE, area(21, 19.5, 30, 9))],
    "CZ": rows(WHITE, RED) + [(BLUE, polygon([(0, 0), (36, 24), (0, 48)]))],
    "ES": rows(RED, YELLOW, YELLOW, RED) + [("#B04830", box(17, 17, 10, 13, 3))],
    "AT": rows(RED, WHITE, RED),
    "SE": nordic(BLUE, YELLOW),
    "ZA": rows(RED, NAVY) + [(colour, line, width) for colour, width in ((WHITE, 16), (GREEN, 10)) for line in FORK] +
          [(YELLOW, polygon([(0, 6), (23, 24), (0, 42)])), (BLACK, polygon([(0, 10), (18, 24), (0, 38)]))],
    "CN": rows(RED) + [(YELLOW, star(13, 35, 8))] + [(YELLOW, star(*place, 2.8)) for place in ((25, 43), (30, 38), (30, 31), (25, 26))],
    "BR": rows(GREEN) + [(YELLOW, polygon([(6, 24), (36, 43), (66, 24), (36, 5)])), (NAVY, circle(36, 24, 11)), (WHITE, arc(31, 4, 23, 46, 101), 2)],
    "NL": rows(RED, WHITE, BLUE),
    "HR": rows(RED, WHITE, BLUE) + [(RED if (x + y) % 2 == 0 else WHITE, area(28.5 + 5 * x, 14 + 5 * y, 5, 5)) for x in range(3) for y in range(4)],
    "LB": rows(RED, WHITE, WHITE, RED) + [(GREEN, polygon([(36, 35), (47, 17), (25, 17)])), (GREEN, area(34.5, 13, 3, 6))],
    "KR": rows(WHITE) + [(BLUE, circle(36, 24, 11)), (RED, arc(36, 24, 11, 0, 180)), (RED, circle(30.5, 24, 5.5)), (BLUE, circle(41.5, 24, 5.5))] +
          [(BLACK, arc(36, 24, radius, turn - 11, turn + 11), 1.7) for radius in (19, 22.5, 26) for turn in (34, 146, 214, 326)],
    "AE": rows(GREEN, WHITE, BLACK) + [(RED, area(0, 0, 19, 48))],
    "NZ": union(0.5) + [(colour, star(*place, size)) for colour, size in ((WHITE, 5.5), (RED, 3.5)) for place in SOUTHERN_CROSS],
    "MY": rows(*[RED, WHITE] * 7) + [(NAVY, area(0, 20.5, 36, 28)), (YELLOW, circle(15, 34, 9)), (NAVY, circle(18, 34, 7.5)), (YELLOW, star(24, 34, 6.5))],
    "MX": columns("#086844", WHITE, RED) + [("#8C5C28", circle(36, 25, 5)), (GREEN, arc(36, 24, 7.5, 190, 350), 2)],
    "AR": rows("#74ACDF", WHITE, "#74ACDF") + [("#F6B40E", circle(36, 24, 5.5))],
    "DK": nordic(RED, WHITE),
}


def draw_flag(country):
    canvas = Canvas(288, 192, 4)
    flag = Layer(canvas)
    for colour, shape, *width in FLAGS[country]:
        flag.paint(canvas.line(shape, *width) if width else canvas.fill(shape), rgb(colour))
    flag.alpha *= canvas.fill(box(0, 0, 72, 48, 5))
    return flag.picture(4)


PICTURES = {f"flags/Flag{country}.png": lambda country=country: draw_flag(country) for country in FLAGS}
