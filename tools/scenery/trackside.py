"""The props that are put up for a race: gantries, barriers, lamps, and stands with people on them.

Props that span the road are made for a road of 10 m, and leave 6.5 m free above it.
"""
import math

from emblems import MARKS, emblem
from model import *

STEEL, DARK, WHITE, CONCRETE, ACCENT, WOOD = "#b4bcc6", "#20252e", "#f3f3ee", "#c9c7c0", "#ff5a36", "#8d6b48"
PAINTED, LENS = Coat(part=PAINT), Coat("#e9edf0", LAMP)


def both_ways(m, half):
    """For a loop whose body models a front at x = 0. It runs twice: the fronts face both directions of the road."""
    for turn in (-90, 90):
        with m.at(turn=turn), m.at(-half):
            yield


def banner(m, y, half, finish):
    m.panel(-0.03, (y, y + 0.14), (-half, half), Coat(ACCENT, SIGNAL))
    if finish:
        m.chequers(-0.03, (y + 0.14, y + 1.64), (-half, half), 0.5)
    else:
        m.write(-0.04, y + 0.52, 0.72, Coat("#b8b8b8", SIGNAL))
        for z in (-half, half - 1.5):
            m.chequers(-0.03, (y + 0.14, y + 1.64), (z, z + 1.5), 0.5)


@prop(StartGantry=(False, 1), FinishGantry=(True, 1), WideStartGantry=(False, 2), WideFinishGantry=(True, 2))
def gantry(m, finish, wide):
    m.moves.append(lambda point: (point[0] / wide, point[1], point[2]))  # the game stretches it again
    leg = 5 * wide + 1.3
    for x in (-leg, leg):
        m.box((x - 0.5, x + 0.5), (-1, 1.1), (-0.7, 0.7), ACCENT)
        for dx in (-0.3, 0.3):
            for z in (-0.4, 0.4):
                m.beam((x + dx, 1, z), (x + dx, 7.1, z), 0.11, STEEL)
        for i in range(6):
            lean = 0.3 if i % 2 else -0.3
            for z in (-0.4, 0.4):
                m.beam((x - lean, 1.1 + i, z), (x + lean, 2.1 + i, z), 0.06, STEEL, 3)
    m.box((-leg - 0.5, leg + 0.5), (7.0, 8.75), (-0.5, 0.5), DARK)
    for _ in both_ways(m, 0.5):
        banner(m, 7.0, leg + 0.2, finish)
    for i in range(0 if finish else 5):
        x = (i - 2) * 0.62
        m.box((x - 0.24, x + 0.24), (6.45, 7.0), (-0.45, -0.1), DARK)
        m.beam((x, 6.72, -0.48), (x, 6.72, -0.4), 0.3, Coat("#35e06a", SIGNAL), 8, ends=(True, False))


@prop(StartArch=(False,), FinishArch=(True,))
def arch(m, finish):
    """An inflatable arch, as rallies have them."""
    spine = [(-6.6, -1), (-6.6, 4.8), (-4.7, 7.7), (4.7, 7.7), (6.6, 4.8), (6.6, -1)]
    outwards = [(-1, 0), (-1, 0.3), (-0.55, 1), (0.55, 1), (1, 0.3), (1, 0)]
    around = [2 * math.pi * (i + 0.5) / 10 for i in range(10)]
    rings = [[(x + ox * 0.85 * math.cos(a), y + oy * 0.85 * math.cos(a), 0.8 * math.sin(a)) for a in around] for (x, y), (ox, oy) in zip(spine, outwards)]
    m.loft(rings, lambda ring, side: (ACCENT, WHITE, ACCENT, WHITE, ACCENT)[ring], (False, False), smooth=True)
    m.box((-4.6, 4.6), (6.85, 8.55), (-0.84, 0.84), DARK)
    for _ in both_ways(m, 0.84):
        banner(m, 6.85, 4.5, finish)
    m.mark(POOL, (0, 0, -3), 14)


@prop
def footbridge(m):
    for x in (-8, 8):
        m.box((x - 1, x + 1), (-1, 10.4), (-1.7, 1.7), WHITE, top=DARK)
    m.box((-7, 7), (7.2, 9.3), (-1.4, 1.4), PAINTED)
    m.box((-9.2, 9.2), (10.4, 10.7), (-2, 2), DARK)
    for _ in both_ways(m, 1.4):
        m.write(-0.06, 7.75, 1.0, Coat("#c4c4c4", SIGNAL))


@prop
def bunting(m):
    line = [(x, 7.1 + 1.3 * (x / 8) ** 2, 0) for x in range(-8, 9)]
    for i, (a, b) in enumerate(zip(line, line[1:])):
        m.sheet([a, b, add(b, UP, 0.04), add(a, UP, 0.04)], DARK)
        m.sheet([add(a, BACK, 0.2), add(b, FRONT, 0.2), add(middle([a, b]), DOWN, 0.62)], ("#e8452c", WHITE, "#f6c238", "#2f7fd8")[i % 4])


@prop
def speed_bump(m):
    for i in range(10):
        outline = ((-1.1, -0.02), (-0.45, 0.15), (0.45, 0.15), (1.1, -0.02))
        m.loft([[(x, y, z) for z, y in outline] for x in (i - 5, i - 4)], "#f2c230" if i % 2 else "#2a2c30", (i == 0, i == 9))


@prop
def ledge(m):
    for i in range(11):
        m.lump((i - 5, -0.02, m.chance.uniform(-0.25, 0.25)), (0.85, 0.25, 1.2), shade("#b3a088", m.chance.choice((0.85, 0.92, 1))), 32, 0.1)


@prop
def guardrail(m):
    m.prism([(0, 0.42), (-0.07, 0.52), (-0.07, 0.68), (0, 0.78), (0.03, 0.6)], (-2, 2), "#cfd5db", (False, False))
    m.beam((0.1, -0.3, 0), (0.1, 0.74, 0), 0.12, "#7d858f", 3)


@prop
def barrier(m):
    for z, coat in (((-2, 0), PAINTED), ((0, 2), WHITE)):
        m.prism([(0, -0.2), (0.18, 0.9), (0.42, 0.9), (0.6, -0.2)], z, coat)


@prop
def wall(m):
    """A wall of concrete with a safety fence on top."""
    m.prism([(0, -0.2), (0.05, 1.0), (0.45, 1.0), (0.5, -0.2)], (-4, 4), WHITE, (False, False))
    m.face([(-0.02, 0.6, -4), (-0.01, 0.85, -4), (-0.01, 0.85, 4), (-0.02, 0.6, 4)], FRONT, PAINTED)
    m.beam((0.3, 1, 0), (0.3, 3.1, 0), 0.1, "#6f7883", 3)
    m.beam((0.3, 3.1, 0), (-0.2, 3.7, 0), 0.08, "#6f7883", 3)
    for x, y in ((0.3, 1.7), (0.3, 2.4), (0.3, 3.1), (-0.2, 3.7)):
        m.sheet([(x, y, -4), (x, y + 0.03, -4), (x, y + 0.03, 4), (x, y, 4)], STEEL)


@prop(Hoarding=(True,), Stripes=(False,))
def hoarding(m, lettered):
    # It is made of short segments, so that the game can bend it along a curve.
    m.prism([(0, -0.2), (0, 1.1), (0.25, -0.2)], (-4, -2, 0, 2, 4), PAINTED if lettered else WHITE)
    if lettered:
        m.write(-0.06, 0.3, 0.56, WHITE)
    for z in () if lettered else (-2.7, -0.7, 1.3):
        m.face([(-0.04, 0.1, z + 1.5), (-0.04, 1.0, z + 1), (-0.04, 1.0, z), (-0.04, 0.1, z + 0.5)], FRONT, PAINTED)


MAKERS = sorted(MARKS)


@prop(**{f"Makers{i // 4 + 1}": ([MAKERS[(i + j) % len(MAKERS)] for j in range(4)],) for i in range(0, len(MAKERS), 4)})
def makers(m, names):
    """A hoarding with the marks of four makers."""
    m.prism([(0, -0.2), (0, 1.1), (0.25, -0.2)], (-4, -2, 0, 2, 4), WHITE)
    for place, name in enumerate(names):
        for layer, color, outline in emblem(name):
            m.face([(-0.05 - 0.03 * layer, 0.05 + y / 96, 3 - 2 * place - (x - 48) / 96) for x, y in outline], FRONT, color)


@prop
def tyres(m):
    for z, coat in ((-0.5, PAINTED), (0.5, WHITE)):
        m.turned([(0.48, -0.1), (0.48, 0.42), (0.48, 0.7)], 7, lambda ring, side: coat if ring else DARK, (0.45, 0, z), smooth=True)
        m.turned([(0.26, 0.69), (0.26, 0.72)], 5, DARK, (0.45, 0, z))


@prop
def cone(m):
    m.turned([(0.24, 0), (0.15, 0.3), (0.1, 0.46), (0.03, 0.7)], 5, lambda ring, side: WHITE if ring == 1 else "#ff6a1f", smooth=True)


@prop(Post=(1.05, DARK), SnowPole=(2.3, "#f0452a"))
def post(m, height, band):
    m.turned([(0.08, -0.3), (0.08, height * 0.66), (0.08, height * 0.87), (0.07, height)], 4, lambda ring, side: band if ring == 1 else WHITE)


@prop
def tape(m):
    m.beam((0, -0.3, -2), (0, 1.1, -2), 0.07, "#c9a878", 3)
    for i in range(4):
        low, high = (0.98 - 0.12 * math.sin(math.pi * end / 4) for end in (i, i + 1))
        m.sheet([(0, low, i - 2), (0, high, i - 1), (0, high - 0.11, i - 1), (0, low - 0.11, i - 2)], WHITE if i % 2 else "#ee3b2b")


@prop
def fence(m):
    m.beam((0, -0.3, -2), (0, 1.2, -2), 0.14, WOOD, ends=(False, True))
    for y in (0.5, 0.95):
        m.beam((-0.07, y, -2), (-0.07, y, 2), 0.1, shade(WOOD, 1.2), 3)


@prop
def stone_wall(m):
    m.box((0, 0.5), (-1, 0.5), (-2, 2), Coat(part=ROCK))
    m.box((-0.04, 0.54), (0.3, 0.85), (-0.9, 0.9), "#d5d0c4")


@prop(Pavement=(3.4, 0.14, "#bdb6aa", 2), Apron=(24, 0.06, "#b9b8b0", 6), GravelTrap=(7, 0.07, "#d9c79b", 2), RunOff=(2.6, 0.06, PAINTED, 2))
def slab(m, width, height, coat, half):
    columns = math.ceil(width / 12)
    for i in range(columns):
        for z in (-half, 0):
            x = (width * i / columns - 0.1 * (i == 0), width * (i + 1) / columns)
            m.face([(x[0], height, z), (x[0], height, z + half), (x[1], height, z + half), (x[1], height, z)], UP, shade(coat, 1 - 0.035 * ((i + (z < 0)) % 2)))
            if i == 0 and height > 0.1:
                m.panel(x[0], (-0.1, height), (z, z + half), shade(coat, 1.1))


@prop
def flag(m):
    m.beam((0, -0.3, 0), (0, 5.2, 0), 0.07, WHITE, 3)
    m.sheet([(0, 1.3, 0), (0, 5.2, 0), (0.6, 5.1, 0.1), (1.0, 4.4, 0.2), (0.85, 1.6, 0.17)], PAINTED)


@prop
def warning_board(m):
    m.box((0, 0.08), (0.7, 1.6), (-1.2, 1.2), WHITE)
    for z in (-0.9, 0.9):
        m.beam((0.1, -0.5, z), (0.1, 1, z), 0.08, STEEL, 3)
    for z in (-1.2, -0.4, 0.4):
        m.face([(-0.03, 0.7, z), (-0.03, 1.6, z + 0.4), (-0.03, 1.6, z + 0.8), (-0.03, 0.7, z + 0.4)], FRONT, "#e2352b")


@prop
def edge_light(m):
    m.turned([(0.12, 0), (0.06, 0.3), (0.13, 0.32), (0.1, 0.5)], 4, lambda ring, side: LENS if ring == 2 else "#f2c230")
    m.mark(GLOW, (0, 0.45, 0), 1.8)
    m.mark(POOL, (0, 0, 0), 3)


@prop
def street_lamp(m):
    m.beam((0, -0.5, 0), (0, 8.4, 0), 0.2, "#7d8690", 4, 0.12)
    m.beam((0, 8.4, 0), (-2.2, 9.0, 0), 0.1, "#7d8690", 3)
    m.box((-3.1, -2.1), (8.95, 9.1), (-0.2, 0.2), "#7d8690")
    m.box((-3.05, -2.2), (8.83, 8.95), (-0.17, 0.17), LENS)
    m.mark(GLOW, (-2.6, 8.85, 0), 6)
    m.mark(POOL, (-3.6, 0, 0), 17)


@prop
def lantern(m):
    m.turned([(0.16, -0.2), (0.07, 1.1), (0.05, 3.9)], 4, "#273038")
    m.turned([(0.15, 3.9), (0.3, 4.45)], 4, LENS)
    m.turned([(0.4, 4.45), (0, 4.8)], 4, "#273038", ends=(True, False))
    m.mark(GLOW, (0, 4.2, 0), 4.2)
    m.mark(POOL, (-0.6, 0, 0), 10)


@prop
def floodlight(m):
    m.beam((0, -1, 0), (0, 17, 0), 0.55, STEEL, 5, 0.25)
    with m.at(y=17, roll=24):
        m.box((-0.2, 0.15), (-0.9, 0.9), (-1.8, 1.8), "#525b66")
        for y in (-0.75, 0.08):
            for z in (-1.65, -0.5, 0.65):
                m.panel(-0.25, (y, y + 0.67), (z, z + 1), LENS)
    m.mark(GLOW, (-0.5, 16.9, 0), 15)
    m.mark(POOL, (-10, 0, 0), 42)


@prop
def power_line(m):
    m.beam((0, -1, -16), (0, 8, -16), 0.24, "#6e5a45", 4, 0.17)
    m.beam((-1, 7.4, -16), (1, 7.4, -16), 0.12, "#6e5a45")
    for x in (-0.9, 0.9):
        wire = [(x, 6.8 + 0.7 * (z / 16) ** 2, z) for z in range(-16, 17, 8)]
        for a, b in zip(wire, wire[1:]):
            m.beam(a, b, 0.03, "#4a4f57", 3)


@prop(Grandstand=(11, True), Bleachers=(5, False))
def stand(m, rows, roofed):
    # The letters are high enough to be read over the wall before the stand.
    half, depth, front = 15, rows * 1.0, 2.3
    top = front + rows * 0.6
    m.box((-0.2, 0), (-1, front + 0.4), (-half, half), PAINTED)
    m.write(-0.26, front - 0.65, 0.85, WHITE)
    for row in range(rows):
        y = front + row * 0.6
        m.box((row, row + 1), (-1, y), (-half, half), CONCRETE, top=shade(PAINTED, 0.85))
        for z in ((-half + 0.5, -5.6), (-4.4, 4.4), (5.6, half - 0.5)):
            m.standing((row + 0.2, row + 0.85), y - 0.25, z)
    m.box((depth, depth + 0.25), (-1, top + 1.2), (-half, half), WHITE)
    with m.at(depth + 0.25, turn=180):
        m.panel(-0.06, (top - 1.9, top + 0.7), (-half, half), PAINTED)
        m.write(-0.12, top - 1.3, 1.4, WHITE)
    m.mark(POOL, (depth / 2, 0, 0), 17)
    for z in (-half, -5, 5, half) if roofed else ():
        m.beam((depth + 0.4, -1, z), (depth + 0.4, top + 6, z), 0.4, WHITE)
        m.beam((depth + 0.4, top + 6, z), (2, top + 4.7, z), 0.14, WHITE, 3)
    for i in range(6 if roofed else 0):
        m.prism([(0.5, top + 4.5), (0.5, top + 4.75), (depth + 1, top + 3.4), (depth + 1, top + 3.1)], (5 * i - half, 5 * i + 5 - half), PAINTED if i % 2 else WHITE)


@prop
def spectators(m):
    m.standing((0, 2.6), 0, (-5, 5), on_the_ground=True)


@prop
def pits(m):
    m.box((0, 12), (-1, 4.6), (-12, 12), WHITE, top=CONCRETE)
    m.box((2.5, 11), (4.6, 7.8), (-12, 12), DARK)
    m.box((0, 12), (7.8, 8.2), (-12, 12), WHITE, top="#9aa3ad")
    for z in (-8, 0, 8):
        m.box((5, 9), (8.2, 8.7), (z - 2, z + 2), WHITE, top="#5f8db3")
    m.box((-0.3, 0), (3.9, 5.5), (-12, 12), PAINTED)
    m.write(-0.36, 4.3, 0.8, WHITE)
    m.standing((0.4, 2.1), 4.6, (-11, 11))
    for z in range(-12, 12, 6):
        m.panel(-0.06, (0, 3.4), (z + 0.6, z + 5.4), "#3b424c")
        m.panel(-0.12, (2.3, 3.4), (z + 0.6, z + 5.4), STEEL)
        m.window(2.44, (5.2, 7.5), (z + 0.2, z + 5.8), "#5f8db3")
    m.mark(POOL, (-3, 0, 0), 16)


@prop
def race_tower(m):
    m.box((1, 7), (-1, 15), (-3, 3), WHITE)
    for y in (7, 11, 15):
        m.box((0, 8), (y, y + 1.1), (-4.5, 4.5), PAINTED)
        m.box((0.3, 7.7), (y + 1.1, y + 3), (-4.2, 4.2), DARK)
        m.box((-0.3, 8.3), (y + 3, y + 3.3), (-4.8, 4.8), WHITE)
        for half in m.fronts((0.3, 7.7), (-4.2, 4.2)):
            m.window(-0.06, (y + 1.2, y + 2.9), (0.2 - half, half - 0.2), "#5f8db3")
    m.beam((4, 18, 0), (4, 24, 0), 0.15, STEEL, 3)


@prop
def marquee(m):
    for x in (0, 4):
        for z in (-2, 2):
            m.beam((x, -0.5, z), (x, 2.3, z), 0.08, WHITE, 3)
    m.turned([(2.9, 2.1), (2.9, 2.45), (0, 3.8)], 4, lambda ring, side: PAINTED if ring else WHITE, (2, 0, 0), ends=(True, False))
    m.standing((0.3, 3.7), 0, (-1.7, 1.7), on_the_ground=True)


@prop(Van=(5.2, 2.2), Lorry=(11, 3.7))
def van(m, length, height):
    end = length / 2
    m.box((0, 2.2), (0.45, height), (-end, end - 1.7), PAINTED, top=WHITE)
    outline = ((end - 1.7, 0.45), (end - 1.7, height * 0.86), (end - 0.7, height * 0.86), (end, height * 0.52), (end, 0.45))
    m.loft([[(x, y, z) for z, y in outline] for x in (0.08, 2.12)], lambda ring, side: "#35506b" if side == 3 else WHITE)
    m.panel(0.03, (height * 0.55, height * 0.8), (end - 1.55, end - 0.75), "#35506b")
    with m.at(z=-0.85):
        m.write(-0.04, height * 0.55, length * 0.055, WHITE)
    for z in (1.1 - end, end - 1.1):
        for x in (0.1, 2.1):
            m.wheel(x, z, 0.2 * height ** 0.75, 0.3)


@prop
def balloon(m):
    outline = [(1.4, 62), (5.5, 67), (8.4, 72), (8.6, 76), (6.4, 80), (3, 82), (0, 82.5)]
    m.turned(outline, 12, lambda ring, side: PAINTED if side % 2 else "#fbf3dc", ends=(True, False))
    m.box((-0.8, 0.8), (58.5, 59.8), (-0.8, 0.8), WOOD)
    for x in (-0.8, 0.8):
        m.beam((x, 59.8, 0), (x * 1.6, 62, 0), 0.1, DARK, 3)
