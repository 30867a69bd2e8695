"""The props that give a track its character: houses, hangars, cranes, ships and machines."""
import math

from model import *
from trackside import ACCENT, CONCRETE, DARK, PAINTED, STEEL, WHITE, WOOD

TILES, SLATE, YELLOW, RED, GLASS = "#b9583c", "#555e6b", "#f4b71e", "#d63b2f", "#5f8db3"


def gable(m, x, y, z, rise, wall, roof, eaves=0.5):
    """A roof whose ridge runs along z."""
    ridge = (x[0] + x[1]) / 2
    m.prism([(x[0], y), (ridge, y + rise), (x[1], y)], z, wall)
    drop = eaves * rise / (ridge - x[0])
    for edge in (x[0] - eaves, x[1] + eaves):
        m.prism([(edge, y - drop), (ridge, y + rise), (ridge, y + rise + 0.28), (edge, y - drop + 0.28)], (z[0] - eaves, z[1] + eaves), roof)


def window_rows(m, half, floors, first=1.1, shutters=None, every=2.6):
    count = int(2 * half / every)
    for floor in floors:
        y = first + 3 * floor
        for i in range(count):
            z = (i - (count - 1) / 2) * every
            m.panel(-0.05, (y - 0.1, y + 1.6), (z - 0.95, z + 0.95) if shutters else (z - 0.62, z + 0.62), shutters or WHITE)
            m.window(-0.1, (y, y + 1.5), (z - 0.48, z + 0.48))


@prop(TownHouse=(3, False, "#3f7a68", TILES, RED), GabledHouse=(3, True, None, "#a34a35", "#2f7f68"),
      TallHouse=(4, False, None, SLATE, "#2f6fb5"), LowHouse=(2, True, "#4a6f9c", "#c4693f", None))
def town_house(m, floors, gabled, shutters, roof, awning):
    height = 3 * floors + 0.8
    m.box((0, 10), (-2, height), (-4.5, 4.5), PAINTED)
    m.box((-0.08, 10.08), (-2, 0.7), (-4.55, 4.55), "#9b948a")
    m.box((-0.16, 0), (3.35, 3.6), (-4.5, 4.5), WHITE)
    if gabled:
        with m.at(5, turn=90):
            gable(m, (-4.5, 4.5), height, (-5, 5), 4.4, PAINTED, roof, 0.3)
        m.window(-0.1, (height + 0.7, height + 2), (-0.45, 0.45))
    else:
        gable(m, (0, 10), height, (-4.2, 4.2), 3.4, PAINTED, roof, 0.45)
    m.box((5.8, 6.7), (height + 1, height + 4.8), (2, 2.9), "#a5654c", top=DARK)
    for side, half in enumerate(m.fronts((0, 10), (-4.5, 4.5))):
        window_rows(m, half, range(1, floors), shutters=shutters if side == 0 else None, every=2.6 if side == 0 else 4.2)
    m.panel(-0.12, (0.1, 2.5), (2.2, 3.5), "#4d3527")
    m.window(-0.12, (0.8, 2.6), (-3.6, 1.2))
    for i in range(8 if awning else 0):
        z = (-3.8 + 0.65 * i, -3.15 + 0.65 * i)
        m.sheet([(0, 3.2, z[0]), (0, 3.2, z[1]), (-1.2, 2.6, z[1]), (-1.2, 2.6, z[0])], WHITE if i % 2 else awning)


@prop(House=(2.8,), HouseFar=(4.5,))
def house(m, every):
    m.box((-5, 5), (-3, 7), (-7, 7), PAINTED)
    gable(m, (-5, 5), 7, (-7, 7), 3.6, PAINTED, TILES)
    for half in m.fronts((-5, 5), (-7, 7)):
        window_rows(m, half, (0, 1) if every < 3 else (1,), every=every)


@prop
def church(m):
    m.box((7, 30), (-3, 11), (-6, 6), "#efe6d2")
    with m.at(18.5, turn=90):
        gable(m, (-6, 6), 11, (-11.5, 11.5), 6, "#efe6d2", TILES)
    for z, turn in ((-6, -90), (6, 90)):
        with m.at(18.5, 0, z, turn=turn):
            for i in range(-2, 3):
                m.window(-0.08, (4, 9), (4 * i - 0.7, 4 * i + 0.7))
    m.box((0, 7), (-3, 26), (-3.5, 3.5), "#f5edda")
    m.box((-0.3, 7.3), (19, 19.5), (-3.8, 3.8), "#c9bb9f")
    m.turned([(5.6, 26), (3, 28.5), (0, 41)], 4, "#4f9c8a", (3.5, 0, 0), ends=(True, False))
    for _ in m.fronts((0, 7), (-3.5, 3.5)):
        m.beam((-0.15, 16, 0), (0, 16, 0), 3, Coat("#fffaf0", LAMP), 12, ends=(True, False))
        m.panel(-0.22, (15.9, 17.2), (-0.1, 0.1), DARK)
        m.panel(-0.22, (15.9, 16.1), (-0.9, 0), DARK)
        for z in (-1.7, 0.5):
            m.panel(-0.06, (20.8, 24.4), (z, z + 1.2), "#3b352f")
    m.panel(-0.06, (0, 4.2), (-1.3, 1.3), "#4d3527")
    m.mark(POOL, (-2, 0, 0), 18)


@prop
def parasol(m):
    m.beam((0, 0, 0), (0, 2.4, 0), 0.06, WHITE, 3)
    m.turned([(1.4, 2.2), (0, 2.8)], 8, lambda ring, side: PAINTED if side % 2 else WHITE, ends=(True, False))
    m.turned([(0.5, 0.75), (0.5, 0.8)], 6, WHITE)


@prop
def chalet(m):
    m.box((0, 11), (-4, 2.9), (-4.5, 4.5), "#f0ebdf")
    m.box((-0.1, 11.1), (2.9, 5.6), (-4.6, 4.6), "#8a5a36")
    with m.at(5.5, turn=90):
        gable(m, (-4.6, 4.6), 5.6, (-5.6, 5.6), 2.5, "#8a5a36", "#5d4a40", 1.3)
    m.box((-1.2, 0), (2.9, 3.8), (-4.6, 4.6), "#6b4326")
    m.box((-1.35, -1.15), (3.7, 3.95), (-4.2, 4.2), RED)
    m.box((6, 6.9), (6, 9), (1.5, 2.4), "#f0ebdf")
    for half in m.fronts((-0.1, 11.1), (-4.6, 4.6)):
        window_rows(m, half, (0, 1), 0.9, "#3f7a4c", 3)


@prop(Barn=(5, 9, 5, "#a8402f"), Hut=(1.4, 1.5, 2.2, PAINTED))
def barn(m, wide, long, high, coat):
    m.box((0, 2 * long), (-2, high), (-wide, wide), coat)
    with m.at(long, turn=90):
        gable(m, (-wide, wide), high, (-long, long), wide * 0.75, coat, SLATE if wide > 2 else WHITE, 0.25)
    m.panel(-0.05, (0, high * 0.85), (-wide * 0.42, wide * 0.42), WHITE)
    m.panel(-0.1, (0, high * 0.79), (-wide * 0.35, wide * 0.35), shade(coat, 0.7))


@prop
def windmill(m):
    m.turned([(5.2, -2), (4.8, 4), (3, 16)], 8, lambda ring, side: WHITE if ring else "#9c5a44")
    m.turned([(6.4, 3.8), (6.4, 4.2)], 8, WOOD, ends=(True, True))
    m.turned([(3.5, 16), (2.7, 18.3), (0, 19.6)], 8, SLATE, ends=(True, False))
    for i in range(4):
        with m.at(-4.4, 16.6, tilt=90 * i + 28):
            m.beam((0, 0, 0), (0, 12, 0), 0.3, "#5d4a40")
            m.sheet([(0, 2.4, 0.2), (0, 12, 0.2), (0, 12, 2.5), (0, 2.4, 2.1)], "#f1e6cc")
    m.beam((-4.8, 16.6, 0), (0, 16.6, 0), 0.8, "#5d4a40", ends=(True, False))


@prop
def wind_turbine(m):
    m.turned([(2.1, -5), (1.1, 62)], 8, WHITE, smooth=True)
    m.beam((-3.2, 63, 0), (4.5, 63, 0), 2.8, WHITE, 6, ends=(True, True))
    for i in range(3):
        with m.at(-3.6, 63, tilt=120 * i + 17):
            m.beam((0, 0, 0), (0, 6, 0.5), 1.0, WHITE, 3, 1.7)
            m.beam((0, 6, 0.5), (0, 31, 0), 1.7, WHITE, 3, 0.25)


@prop(Field=(PAINTED, 0.75, 0.4), SolarPanels=("#2c4a7a", 1.9, 1.0))
def field(m, coat, height, slant):
    for x in range(0, 40, 4):
        m.prism([(x, 0.05), (x + 0.2, height * (1 - slant * 0.7)), (x + 2.9, height), (x + 3.2, 0.05)], (-8, 8), shade(coat, 1 - 0.06 * (x % 8 > 0)))


@prop
def hangar(m):
    arc = [(18 * math.cos(math.pi * i / 10), 3 + 10 * math.sin(math.pi * i / 10)) for i in range(11)]
    with m.at(17, turn=90):
        m.prism([(18, -2)] + arc + [(-18, -2)], (-17, 17), lambda ring, side: shade(PAINTED, 1 - 0.07 * (side % 2)) if side else "#d9dcde")
    m.panel(-0.08, (0, 8), (-6.5, 6.5), "#23282f")
    for z in (-13, -9.75, 6.5, 9.75):
        m.box((-0.45, 0), (0, 8), (z + 0.06, z + 3.19), shade(PAINTED, 0.9))
        m.window(-0.52, (5.4, 6.8), (z + 0.4, z + 2.85), GLASS)
    m.box((-0.6, 0), (8, 8.7), (-13.6, 13.6), ACCENT)
    m.write(-0.08, 9.6, 1.4, DARK)
    m.mark(GLOW, (-0.9, 8, 0), 6)
    m.mark(POOL, (-5, 0, 0), 22)


@prop
def control_tower(m):
    m.box((0, 12), (-2, 5), (-11, 11), WHITE, top=CONCRETE)
    for half in m.fronts((0, 12), (-11, 11)):
        window_rows(m, half, (0,), 1.6)
    m.turned([(2.8, 5), (2.7, 9), (2.6, 13), (2.5, 17), (2.4, 21)], 8, lambda ring, side: WHITE if ring % 2 else RED, (6, 0, 0))
    m.turned([(2.4, 21), (4.6, 23), (4.6, 24)], 8, WHITE, (6, 0, 0))
    m.turned([(4.2, 24), (5.1, 27)], 8, Coat(GLASS, LAMP), (6, 0, 0))
    m.turned([(5.5, 27), (5.3, 27.6), (0, 28.3)], 8, WHITE, (6, 0, 0), ends=(True, False))
    m.beam((6, 28, 0), (6, 34, 0), 0.15, RED, 3)


@prop
def radar(m):
    m.turned([(4, -2), (3.2, 9)], 8, CONCRETE)
    m.lump((0, 13, 0), (5.6, 5.6, 5.6), WHITE, 80, 0)


@prop
def windsock(m):
    m.beam((0, -0.5, 0), (0, 6, 0), 0.12, WHITE, 3)
    for i in range(5):
        m.beam((0.6 * i, 5.8 - 0.03 * i * i, 0), (0.6 * (i + 1), 5.8 - 0.03 * (i + 1) ** 2, 0), 0.85 - 0.11 * i, WHITE if i % 2 else ACCENT, 6, 0.74 - 0.11 * i)


@prop(Plane=(1, 0.6, 0), Airliner=(3.7, -0.35, 2))
def plane(m, size, wing_height, sweep):
    """An aeroplane, whose nose points to the front."""
    with m.at(size=size):
        wide = 0.52 if sweep else 0.68
        body = [(0, 0.06, 1.1), (0.5, 0.7, 1.2), (1.3, 1, 1.3), (2.0, 1, 1.3), (6.0 if sweep else 4, 1, 1.3), (9, 0.2, 1.6)]
        around = [2 * math.pi * (i + 0.5) / 8 for i in range(8)]
        rings = [[(x, y + share * wide * math.sin(a), share * wide * math.cos(a)) for a in around] for x, share, y in body]
        m.loft(rings, lambda ring, side: "#35506b" if ring == 1 and side in (1, 2, 3) else PAINTED if side > 4 else WHITE)
        for side in (-1, 1):
            for x, y, chord, span, back in ((2.4 + sweep * 0.4, 1.3 + wing_height, 1.6, 5, sweep), (7.9, 1.6, 0.9, 1.8, 0.5)):
                root = [(x, y, 0), (x + 0.3, y + 0.14, 0), (x + chord, y, 0)]
                tip = [(x + back, y + 0.3, side * span), (x + back + 0.15, y + 0.36, side * span), (x + back + chord * (0.35 if sweep else 0.75), y + 0.3, side * span)]
                m.loft([root, tip], WHITE)
            m.beam((3.6, 0, side * 0.8), (3.6, 1, side * 0.4), 0.16, DARK, 3)
            if sweep:
                m.beam((3.2, 0.68, side * 1.7), (4.3, 0.72, side * 1.7), 0.55, PAINTED, 7, 0.4, (True, True))
        m.prism([(7.2, 1.6), (8.6, 3.3), (9.2, 3.3), (8.9, 1.6)], (-0.05, 0.05), PAINTED)
        m.beam((1, 0, 0), (1, 1, 0), 0.14, DARK, 3)


BOXES = ("#d2452f", "#2f6fb5", "#e9a62a", "#3b8f6a", "#dfe2e4", "#8a3f52", "#2aa0b0", "#e5702a")


def container(m, x, y, z, ribbed):
    color = m.chance.choice(BOXES)
    m.box((x, x + 2.4), (y, y + 2.55), (z - 6, z + 6), color)
    for i in range(8 if ribbed else 0):
        m.panel(x - 0.05, (y + 0.2, y + 2.35), (z - 5.5 + 1.5 * i, z - 5 + 1.5 * i), shade(color, 0.84))
    for dx in (0.2, 1.25):
        for end, facing in ((-6.05, NEAR), (6.05, FAR)) if ribbed else ():
            m.face([(x + dx + wide, y + high, z + end) for wide, high in ((0, 0.2), (0, 2.35), (0.95, 2.35), (0.95, 0.2))], facing, shade(color, 0.84))


@prop(Containers=((2, 3, 3),), HighContainers=((3, 4, 2, 4),), LowContainers=((1, 2, 1),), MixedContainers=((2, 1, 3, 2),))
def containers(m, heights):
    for column, height in enumerate(heights):
        for level in range(height):
            container(m, 2.6 * column, 2.6 * level, m.chance.uniform(-0.15, 0.15), column == 0 or level >= heights[column - 1])


@prop
def crane(m):
    """A crane of the harbour, whose boom reaches out towards -x."""
    for z in (-8, 8):
        for x in (0, 16):
            m.beam((x, 0, z), (x, 32, z), 1.4, PAINTED)
            m.box((x - 1, x + 1), (0, 1.6), (z - 2.5, z + 2.5), DARK)
        m.beam((0, 13, z), (16, 13, z), 1.3, PAINTED)
        m.beam((0, 31, z), (16, 13, z), 0.7, PAINTED)
        m.beam((0, 32, z), (16, 32, z), 1.3, PAINTED)
        m.beam((0, 32, z), (3, 50, z / 8), 0.8, WHITE)
        m.beam((16, 32, z), (3, 50, z / 8), 0.5, WHITE)
    for x in (0, 16):
        m.beam((x, 32, -8), (x, 32, 8), 1.5, PAINTED)
        m.beam((x, 3, -8), (x, 3, 8), 1.1, PAINTED)
    for i in range(6):
        m.box((-38 + 9.5 * i, -28.5 + 9.5 * i), (32.6, 34.6), (-2, 2), WHITE if i % 2 else PAINTED)
    for x in (-34, -16, 18):
        m.beam((3, 50, 0), (x, 34.6, 0), 0.25, STEEL, 3)
    m.box((10, 19), (34.6, 39), (-3.5, 3.5), WHITE)
    for z in (-1.5, 1.5):
        m.beam((-15, 32.6, z), (-15, 22.5, z * 3), 0.12, DARK, 3)
    container(m, -16.2, 20, 0, False)
    for x in (-20, 8):
        m.mark(GLOW, (x, 31.6, 0), 12)
    m.mark(POOL, (6, 0, 0), 30)


def hull(m, half_length, half_width, height, coats):
    outline = [(-1, -1), (1, -1), (1, 0.7), (0.55, 0.9), (0, 1), (-0.55, 0.9), (-1, 0.7)]
    rings = [[(x * half_width * share, y, z * half_length * (0.9 + 0.1 * share)) for x, z in outline] for y, share in ((-1, 0.7), (height * 0.22, 0.82), (height, 1))]
    m.loft(rings, lambda ring, side: coats[ring], (False, False))
    m.face(rings[-1], UP, coats[2])


@prop
def ship(m):
    hull(m, 70, 11, 9, ("#a8352b", PAINTED, "#7a6a5c"))
    m.box((-9, 9), (9, 25), (-62, -50), WHITE)
    m.box((-11.5, 11.5), (25, 28), (-58, -49), WHITE)
    m.box((-2.5, 2.5), (25, 33), (-66, -60), ACCENT, top=DARK)
    for half in m.fronts((-9, 9), (-62, -50)):
        window_rows(m, half, range(4), 12, every=3.4)
    for z in range(-40, 48, 13):
        for column in range(7):
            for level in range(m.chance.choice((2, 3, 3, 4))):
                if column in (0, 6) or level > 0:
                    container(m, -9 + 2.6 * column, 9 + 2.6 * level, z, False)
    m.mark(GLOW, (0, 30, -50), 12)


@prop
def sailing_boat(m):
    hull(m, 5.5, 1.6, 1.0, (PAINTED, WHITE, "#c9a878"))
    m.beam((0, 1, 0.8), (0, 13, 0.8), 0.14, WHITE, 3)
    m.sheet([(0, 2, 0.7), (0, 12.8, 0.7), (0.9, 2, -4.6)], WHITE)
    m.sheet([(0, 1.4, 5.3), (0, 11.5, 0.9), (0.9, 1.6, 1.2)], PAINTED)


@prop
def lighthouse(m):
    m.turned([(3.8 - 0.28 * i, 5.2 * i - 3) for i in range(6)], 10, lambda ring, side: RED if ring % 2 else WHITE, smooth=True)
    m.turned([(2.4, 23), (3.6, 23.8), (3.6, 24.6)], 10, DARK)
    m.turned([(1.8, 24.6), (1.8, 27.2)], 8, Coat("#bfe0ee", LAMP))
    m.turned([(2.4, 27.2), (0, 29.5)], 8, RED, ends=(True, False))
    m.mark(GLOW, (0, 26, 0), 26)


@prop
def warehouse(m):
    m.box((0, 18), (-1, 7.5), (-15, 15), PAINTED)
    for z in (-10, 0, 10):
        with m.at(9, 0, z, turn=90):
            gable(m, (-5, 5), 7.5, (-9, 9), 2.8, PAINTED, SLATE, 0.15)
        m.panel(-0.06, (0, 4.6), (z - 2.6, z + 2.6), WHITE)
        m.panel(-0.12, (0, 4.3), (z - 2.3, z + 2.3), "#44607a")
        m.window(-0.08, (5.6, 7), (z - 3, z + 3), GLASS)
    for side, half in enumerate(m.fronts((0, 18), (-15, 15))):
        window_rows(m, half, (1,) if side else (), every=3.6)
    m.mark(POOL, (-2, 0, 0), 14)


@prop
def tank(m):
    m.turned([(8, -1), (8, 8), (8, 9.6), (8, 12), (0, 13.4)], 14, lambda ring, side: PAINTED if ring == 1 else "#e6e8e8")


@prop
def bollard(m):
    m.turned([(0.25, 0), (0.2, 0.5), (0.36, 0.6), (0.2, 0.78)], 6, YELLOW)


@prop(TowerBlock=(14,), OfficeBlock=(7,))
def block(m, floors):
    m.box((-10, 10), (-4, 4 * floors + 2), (-12, 12), PAINTED, top="#8b9097")
    m.box((-4, 4), (4 * floors + 2, 4 * floors + 5), (-5, 3), CONCRETE)
    for half in m.fronts((-10, 10), (-12, 12)):
        for floor in range(floors):
            for z in ((1.2 - half, -0.6), (0.6, half - 1.2)):
                m.window(-0.25, (2 + 4 * floor, 4 + 4 * floor), z, "#56799b")


@prop
def excavator(m):
    for z in (-1.7, 1.7):
        m.prism([(4, 0.5), (4.5, -0.2), (9.5, -0.2), (10, 0.5), (9.5, 1.2), (4.5, 1.2)], (z - 0.45, z + 0.45), "#2c2e32")
    m.box((5.5, 10.4), (1.3, 3.1), (-1.9, 1.9), YELLOW)
    m.box((4.6, 6.8), (1.3, 4.2), (-1.9, -0.4), "#35506b", top=YELLOW)
    m.beam((6, 2.4, 0.4), (3.6, 7.2, 0.4), 0.9, YELLOW)
    m.beam((3.8, 7, 0.4), (0.8, 7.8, 0.4), 0.8, YELLOW, ends=(True, True))
    m.beam((0.9, 8, 0.4), (0.2, 3, 0.4), 0.6, YELLOW)
    m.prism([(-0.3, 3.2), (-0.5, 1.9), (1.6, 1.2), (0.9, 3.1)], (-0.5, 1.3), "#4a4d52")


@prop
def dumper(m):
    for x in (0.5, 4.5):
        for z in (-2.3, 2.6):
            m.wheel(x, z, 1.35, 1.1)
    m.box((1, 4), (1.2, 3), (-3.6, 4.4), "#3a3d42")
    m.box((0.2, 4.8), (2.8, 3.3), (1.6, 4.6), YELLOW)
    m.box((0.4, 2.2), (3.3, 4.9), (2.2, 4.1), "#35506b", top=YELLOW)
    m.loft([[(x, y, z) for z, y in ((-5, 5.2), (-3, 2.9), (1.2, 2.9), (2, 5.4))] for x in (0, 5)], YELLOW)
    m.lump((2.5, 5.1, -1.2), (2.3, 1.3, 3), Coat(part=ROCK))


@prop
def crusher(m):
    m.box((0, 7), (5, 15), (-3.5, 3.5), "#7f98a6")
    gable(m, (0, 7), 15, (-3.5, 3.5), 1.6, "#7f98a6", "#a5563a")
    for x in (0.3, 6.7):
        for z in (-3.2, 3.2):
            m.beam((x, -2, z), (x, 5, z), 0.45, "#a5563a")
    m.beam((3.5, 13, -3), (3.5, 0, -30), 1.3, YELLOW)
    m.beam((3.5, 6, 3), (3.5, 11, 21), 1.1, YELLOW, ends=(False, True))
    for y, z in ((9, -11), (5, -20), (8, 11)):
        for x in (2, 5):
            m.beam((x, -2, z), (3.5, y, z), 0.25, "#a5563a", 3)
    m.turned([(9, -1), (4, 4.4), (0, 7.6)], 9, Coat(part=ROCK), (3.5, 0, 21), rough=0.07)
