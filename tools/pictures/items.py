"""The pictures of the items in the sheet "Items". Tokens are coins in the colour of their tier, blueprints are
technical drawings, and components are tiles."""
import csv
import math
import pathlib

from canvas import Canvas, Layer, circle, mix, polygon, rgb
from icons import ICONS, arc, bolt, box, gear, path, star

SHEETS = pathlib.Path(__file__).parent / "../../data/sheets"
SIZE = 256  # pixels; the items are drawn on a square of 96 by 96 units
WHITE, PAGE = rgb("#F2F5F9"), rgb("#0E1116")
TIER_COLORS = ["#8A94A3", "#60E260", "#00B9F2", "#FFE313", "#ED1C24", "#7C41EF", "#FFA300"]


def around(radius, degrees, x=48, y=48):
    return x + radius * math.cos(math.radians(degrees)), y + radius * math.sin(math.radians(degrees))


def spokes(inner, outer, angles):
    return [path(around(inner, angle), around(outer, angle)) for angle in angles]


# Signs have a list of lines and a list of filled shapes, like the icons.
UPGRADE = ([path((22, 48), (48, 72), (74, 48)), path((22, 24), (48, 48), (74, 24))], [])
FUSE = ([circle(33, 50, 25), circle(63, 50, 25)], [])
COMPONENTS = {
    "Engine": ("#FF5A36", [box(26, 52, 44, 32), path((26, 72), (70, 72)), path((48, 52), (48, 32)), circle(48, 22, 10)], []),
    "Transmission": ("#3AA0FF", [gear(), circle(48, 48, 11)], []),
    "Tyre": ("#FFC043", [circle(48, 48, 37), circle(48, 48, 24)] + spokes(0, 22, range(90, 450, 72)), []),
    "Chassis": ("#34D17B", [path((28, 84), (68, 84)), path((28, 12), (68, 12)),
                            path((48, 84), (48, 76), (68, 68), (28, 56), (68, 42), (28, 28), (48, 20), (48, 12))], []),
}
PLAYER_ICONS = {
    "Helmet": ("#D7263D", [arc(48, 46, 34, -20, 215), path((20, 26), (44, 16), (80, 20), (80, 34))], [box(44, 38, 38, 18)]),
    "Flag": ("#3B4757", [path((20, 10), (20, 84)), box(20, 38, 60, 45, 1)],
             [box(20 + 15 * x, 38 + 15 * y, 15, 15, 0) for x in range(4) for y in range(3) if (x + y) % 2 == 0]),
    "Wheel": ("#2E8F8A", [circle(48, 48, 36)] + spokes(0, 34, (5, 175, 270)), [circle(48, 48, 11)]),
    "Bolt": ("#7C41EF", [], [bolt(48, 48, 1)]),
    "Trophy": ("#B8860B", *ICONS["Trophy"]),
    "Gauge": ("#FF5A36", [arc(48, 44, 38, -35, 215), path((48, 44), (68, 62))], [circle(48, 44, 8)]),
    "Mountain": ("#2F7D4F", [path((8, 24), (36, 76), (54, 44), (66, 60), (88, 24), close=True)], []),
    "Snow": ("#3AA0FF", spokes(0, 38, range(30, 390, 60)) +
             [path(around(34, a - 20), around(22, a), around(34, a + 20)) for a in range(30, 390, 60)], []),
    "Cone": ("#E07A1F", [path((14, 20), (82, 20)), path((26, 20), (43, 82), (53, 82), (70, 20))],
             [polygon([(32, 42), (64, 42), (59, 58), (37, 58)])]),
    "Spanner": ("#5B7FA8", [path((16, 20), (48, 54), (54, 48), (22, 14), close=True), arc(63, 63, 17, 95, 355)], []),
    "Moon": ("#27306B", [arc(46, 48, 34, 90, 350), arc(70, 72, 28, 160, 285)], [star(72, 72, 12)]),
    "Crown": ("#A8396F", [path((20, 24), (12, 66), (34, 50), (48, 78), (62, 50), (84, 66), (76, 24), close=True)], []),
}


class Item:
    def __init__(self):
        self.canvas = Canvas(SIZE * 2, SIZE * 2, SIZE * 2 / 96)
        self.layer = Layer(self.canvas)

    def surface(self, shape, color, dark=0.55):
        """Fills a shape with a colour that is lit from above."""
        light = (dark + (1 - dark) * self.canvas.y() / 96)[..., None]
        self.layer.paint(self.canvas.fill(shape), PAGE + (color - PAGE) * light)

    def sign(self, lines, fills, scale, color=WHITE, width=7.0):
        def draw(c):
            c.translate(48 - 48 * scale, 48 - 48 * scale)
            c.scale(scale, scale)
            c.set_line_width(width)
            for shapes, finish in ((lines, c.stroke), (fills, c.fill)):
                for shape in shapes:
                    shape(c)
                    finish()
        self.layer.paint(self.canvas.mask(draw), color)

    def picture(self):
        return self.layer.picture(2)


def draw_token(tier, is_fuse):
    """Upgrade tokens are round, and fuse tokens have six sides. The number of studs is the tier."""
    def coin(radius):
        if is_fuse:
            return polygon([around(radius * 1.04, angle) for angle in range(30, 390, 60)])
        return circle(48, 48, radius * 0.98)
    item, color = Item(), rgb(TIER_COLORS[tier - 1])
    item.surface(coin(45), color)
    item.surface(coin(37), mix(PAGE, color, 0.2))
    item.sign(*(FUSE if is_fuse else UPGRADE), 0.46, width=11)
    item.sign([], [circle(*around(28, 270 + (stud - (tier - 1) / 2) * 14), 2.4) for stud in range(tier)], 1,
              mix(color, WHITE, 0.3))
    return item.picture()


def draw_blueprint(tier, body):
    tail = {"Hatchback": [(30, 59), (18, 58), (13, 48)], "Estate": [(14, 59), (12, 48)],
            "Saloon": [(33, 59), (25, 51), (12, 49)]}.get(body, [(40, 58), (22, 50), (12, 48)])
    item, paper = Item(), rgb("#1F62B8")
    item.surface(box(3, 14, 90, 68, 5), paper, 0.6)
    grid = [path((x, 15), (x, 81)) for x in range(12, 90, 9)] + [path((4, y), (92, y)) for y in range(21, 82, 9)]
    item.sign(grid, [], 1, mix(paper, WHITE, 0.14), 0.5)
    outline = path((19, 39), (12, 39), *reversed(tail), (54, 59), (65, 51), (82, 47), (84, 39), (77, 39))
    measure = [path((12, 24), (84, 24)), path((12, 21), (12, 27)), path((84, 21), (84, 27))]
    item.sign([outline, path((35, 39), (61, 39)), path((34, 51), (58, 51)), circle(27, 39, 6), circle(69, 39, 6)], [], 1, width=2)
    item.sign(measure, [], 1, mix(paper, WHITE, 0.6), 1)
    item.sign([], [star(82, 72, 7)], 1, rgb(TIER_COLORS[tier - 1]))
    return item.picture()


def draw_component(color, lines, fills):
    item = Item()
    item.surface(box(4, 4, 88, 88, 12), rgb(color))
    item.surface(box(8, 8, 80, 80, 9), rgb("#2E3744"))
    item.sign(lines, fills, 0.72, mix(rgb(color), WHITE, 0.55))
    return item.picture()


def draw_invitation():
    item, paper, wax = Item(), rgb("#F6EAD0"), rgb("#D7263D")
    item.surface(box(5, 18, 86, 60, 5), paper, 0.72)
    item.sign([path((9, 22), (38, 48)), path((87, 22), (58, 48)), path((9, 74), (48, 42), (87, 74))], [], 1, rgb("#B8934A"), 1.6)
    item.surface(circle(48, 44, 14), wax, 0.5)
    item.sign([], [star(48, 44, 9)], 1, rgb("#FFD68A"))
    return item.picture()


def draw_player_icon(color, lines, fills):
    item = Item()
    item.surface(box(0, 0, 96, 96, 0), rgb(color))
    item.sign(lines, fills, 0.68)
    return item.picture()


def draw_laurel():
    def leaf(x, y, degrees):
        outline = [(t * 17, side * 4.6 * math.sin(math.pi * t)) for side, steps in ((1, range(9)), (-1, range(8, 0, -1)))
                   for t in (step / 8 for step in steps)]
        turn = complex(*around(1, degrees, 0, 0))
        return polygon([((point := complex(x, y) + complex(*p) * turn).real, point.imag) for p in outline])
    item, gold = Item(), rgb("#FFC043")
    item.sign([arc(48, 48, 32, 130, 410)], [], 1, mix(gold, PAGE, 0.35), 2.5)
    for side in (1, -1):
        for step in range(6):
            angle = 270 + side * (16 + step * 24)
            for lean, color in ((-34, gold), (30, mix(gold, PAGE, 0.18))):
                item.surface(leaf(*around(32, angle), angle + side * (90 + lean)), color, 0.78)
    item.surface(star(48, 49, 15), mix(gold, WHITE, 0.55), 0.6)
    return item.picture()


def draw_pennant():
    item, blue = Item(), rgb("#3AA0FF")
    item.surface(polygon([(20, 82), (93, 56), (20, 30)]), WHITE, 0.75)
    item.surface(polygon([(20, 77.5), (81, 56), (20, 34.5)]), blue, 0.45)
    item.sign([], [star(39, 56, 11)], 1)
    item.surface(box(14, 4, 6, 82, 3), rgb("#C9D2DE"))
    item.surface(circle(17, 87, 6), rgb("#FFC043"))
    return item.picture()


def rows(sheet):
    with open(SHEETS / sheet, encoding="utf-8") as file:
        return list(csv.DictReader(file))


def draw_item(row):
    kind = row["Type"]
    if kind == "blueprint":
        car = next(car for car in rows("Cars.csv") if car["Card GUID"] == row["Made For"])
        return draw_blueprint(int(car["Tier"]), car["Primary Body Style"])
    if kind == "component":
        return draw_component(*COMPONENTS[row["Made For"]])
    if kind == "collectible":
        return {"Laurel": draw_laurel, "Pennant": draw_pennant}[row["Analytics Name"]]()
    if kind == "entry":
        return draw_invitation()
    if kind == "icon":
        return draw_player_icon(*PLAYER_ICONS[row["Analytics Name"].removeprefix("Icon")])
    return draw_token(int(row["Tier"]), kind == "fuseToken")


PICTURES = {f"items/{row['Picture']}.png": lambda row=row: draw_item(row) for row in rows("Items.csv")}
