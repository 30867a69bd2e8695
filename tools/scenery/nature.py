"""Trees, bushes, rocks, and what lies in the fields. A prop whose name ends in "Far" is a simpler version of the one
without it, for places far from the road."""
import math

from model import *

BARK, PALE_BARK = "#6b5340", "#d9d5c8"
LEAF, NEEDLE, STONE, BLADE = (Coat("#ffffff", part) for part in (LEAVES, NEEDLES, ROCK, GRASS))


def trunk(m, height, width, color=BARK, sides=5):
    m.beam((0, -1.5, 0), (0, height, 0), width * 1.2, color, sides, width * 0.55, smooth=True)


@prop(Oak=(4, 1.0), Beech=(3, 1.25))
def broadleaf(m, clumps, tall):
    trunk(m, 5 * tall, 0.62)
    m.lump((0, 6.8 * tall, 0), (3.1, 2.7 * tall, 3.1), LEAF, 32)
    for i in range(clumps):
        angle = 2 * math.pi * i / clumps + m.chance.random()
        radius = m.chance.uniform(1.9, 2.5)
        centre = (2.3 * math.cos(angle), m.chance.uniform(4.3, 5.6) * tall, 2.3 * math.sin(angle))
        m.lump(centre, (radius, radius * 0.8, radius), shade(LEAF, m.chance.choice((0.9, 1))))


@prop(OakFar=(1.0,), BeechFar=(1.2,))
def broadleaf_far(m, tall):
    trunk(m, 4, 0.7, sides=3)
    m.lump((0, 5.7 * tall, 0), (4.2, 3.7 * tall, 4.2), LEAF, rough=0.2)


@prop
def birch(m):
    trunk(m, 7, 0.34, PALE_BARK, 4)
    for x, y, z, radius in ((0, 8, 0, 1.6), (0.9, 5.9, 0.3, 1.6), (-0.8, 5.2, -0.4, 1.5)):
        m.lump((x, y, z), (radius, radius * 1.3, radius), LEAF)


@prop(Poplar=(LEAF, 2.0, 16), Cypress=(NEEDLE, 1.1, 11))
def column(m, coat, radius, height):
    trunk(m, 2.5, 0.45, sides=4)
    m.turned([(0.3, 0.1 * height), (radius, 0.28 * height), (radius * 0.85, 0.6 * height), (0, height)], 6, coat, rough=0.14)


@prop(Spruce=(1.2, 12, 5, 7), Fir=(4.5, 17, 4, 6), SpruceFar=(0.2, 12, 2, 5), FirFar=(2.5, 16, 2, 5))
def conifer(m, bare, height, tiers, sides):
    if tiers > 2 or bare > 1:
        trunk(m, bare + 1.5, 0.5, sides=3 if tiers < 3 else 5)
    step = (height - bare) / (tiers + 0.7)
    for tier in range(tiers):
        y = bare + tier * step
        m.turned([(3.1 * (1 - 0.8 * tier / tiers), y), (0, y + 1.7 * step)], sides, shade(NEEDLE, 1 - 0.08 * (tier % 2)), rough=0.13, ends=(tiers > 2 and tier < 2, False))


@prop(StonePine=(3,), StonePineFar=(0,))
def stone_pine(m, clumps):
    m.beam((0, -1.5, 0), (0.6, 7.5, 0), 0.6, BARK, 4, 0.3, smooth=True)
    m.lump((0.6, 8.2, 0), (3.8, 1.7, 3.8), NEEDLE)
    for i in range(clumps):
        end = (0.6 + 2.8 * math.cos(i * 2.1), 7.2, 2.8 * math.sin(i * 2.1))
        m.beam((0.4, 4.8, 0), end, 0.2, BARK, 3)
        m.lump(end, (2.2, 1.0, 2.2), shade(NEEDLE, 0.92))


@prop(Palm=(9, 4), PalmFar=(6, 2))
def palm(m, fronds, joints):
    spine = [(1.3 * (i / joints) ** 2, 10 * i / joints - 1, 0) for i in range(joints + 1)]
    for i, (low, high) in enumerate(zip(spine, spine[1:])):
        m.beam(low, high, 0.5 - 0.2 * i / joints, shade("#a08563", 1 - 0.1 * (i % 2)), 4, 0.5 - 0.2 * (i + 1) / joints, smooth=True)
    for i in range(fronds):
        with m.at(*spine[-1], turn=360 * i / fronds + m.chance.uniform(-12, 12), roll=(22, -8, 6)[i % 3]):
            rib, tip = (2.0, 0.75, 0), (4.3, -0.9, 0)
            for side in (-0.62, 0.62):
                m.sheet([(0, 0, 0), rib, (2.0, 0.35, side)], "#5b9a3c")
                m.sheet([rib, tip, (2.0, 0.35, side)], "#6dab45")


@prop
def bare_tree(m):
    trunk(m, 7.5, 0.36, "#5a4c42", 4)
    for i in range(7):
        with m.at(y=2.6 + 0.65 * i, turn=137 * i):
            m.beam((0, 0, 0), (2.1 - 0.15 * i, 2.4, 0), 0.15, "#5a4c42", 3, 0.03)


@prop(Bush=(3,), BushFar=(1,))
def bush(m, clumps):
    for x, z, radius in ((0, 0, 1.15), (0.9, 0.5, 0.8), (-0.6, -0.8, 0.7))[:clumps]:
        m.lump((x, radius * 0.45, z), (radius, radius * 0.85, radius), shade(LEAF, 0.92))


@prop(Tuft=(BLADE, 0.5, None), Reeds=(Coat("#a9a45c"), 1.4, None), Marram=(Coat("#a5ad62"), 0.8, None),
      Flowers=(BLADE, 0.5, Coat(part=PAINT)))
def tuft(m, coat, height, blossom):
    for i in range(5):
        with m.at(m.chance.uniform(-0.3, 0.3), 0, m.chance.uniform(-0.3, 0.3), turn=72 * i):
            tip = (0.35 * height, height * m.chance.uniform(0.7, 1.1), 0)
            m.sheet([(0, -0.05, -0.08), (0, -0.05, 0.08), tip], coat)
            if blossom and i < 3:
                m.turned([(0.1, 0), (0, 0.08)], 4, blossom, tip, ends=(False, False))


@prop(Boulder=(0.9, 2), Crag=(4.2, 3))
def boulder(m, radius, count):
    for i in range(count):
        size = radius * (1 - 0.27 * i)
        m.lump((i * 0.7 * radius * math.cos(i * 2), size * 0.25, i * 0.6 * radius * math.sin(i * 2)), (size, size * 0.85, size), STONE, rough=0.22)


@prop
def heap(m):
    m.turned([(9, -1), (4.5, 3.4), (0, 6.2)], 9, shade(STONE, 1), rough=0.1)


@prop
def snow_bank(m):
    rings = [[(x, y * high - 0.1, z) for x, y in ((-0.3, 0), (0.6, 0.85), (1.4, 1), (2.8, 0))] for z, high in ((-2, 0.55), (0, 0.66), (2, 0.55))]
    m.loft(rings, "#f4f8fd", (False, False), smooth=True)


@prop
def log_pile(m):
    for layer in range(3):
        for i in range(4 - layer):
            x, y = 0.3 + 0.56 * i + 0.28 * layer, 0.25 + 0.47 * layer
            m.beam((x, y, -2.2), (x, y, 2.2), 0.5, BARK, 6)
            m.beam((x, y, -2.21), (x, y, 2.21), 0.42, "#dcb982", 6, ends=(True, True))


@prop
def hay_bale(m):
    m.beam((0, 0.62, -0.65), (0, 0.62, 0.65), 1.4, "#dcb95c", 9, ends=(True, True))


@prop
def sheep(m):
    m.lump((0, 0.68, 0), (0.42, 0.4, 0.62), "#f1ede0", rough=0.08)
    m.lump((0, 0.8, 0.72), (0.16, 0.18, 0.26), "#3a3532", 8, 0)
    for x in (-0.18, 0.18):
        for z in (-0.32, 0.32):
            m.beam((x, -0.1, z), (x, 0.45, z), 0.08, "#3a3532", 3)
