"""The picture and the logo of each timed event, the packs that show the tiers of their prizes, and the signs of their
screens."""
import functools

import numpy as np

from campaign_places import DAWN, DAY, DUSK, NIGHT
from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smoothstep
from card_cars import stand_car
from festivals import FROST, GAY, NEON, beams, big_wheel, city, fireworks, garland, seaside, snowland, tent
from icons import ICONS, arc, box, draw_shapes, path, star
from items import PLAYER_ICONS, spokes
from packs import draw_pack, draw_panel
from posters import FINE, LAMP, Poster, lines, rect, tower

EMBER = ("#5A2040", "#E0703E", "#FFD890")
STORM = ("#1A2438", "#4A6080", "#A8C0D0")
GROUND = 385  # the upper edge of the ground on which the car stands


# ---- The scenery behind the car

def village():
    p = Poster(*DAY, "#12301F", 21, 400)
    p.sun(470, 590, 36)
    p.clouds("#FFFFFF")
    p.hills(0.25, 450)
    p.hills("#5E8648", 415, 9)
    for i, x in enumerate((70, 150, 440, 530)):
        p.house(("#F0DCC0", "#D8A888")[i % 2], "#7A3A34", x, 392, 56, 34)
    p.tree(0.7, 250, 395, 80)
    garland(p, 640, 60)
    return p


def beach():
    p = seaside(DUSK, 22, (330, 490, 72))
    p.water(440, "#3A3A7C")
    p.palm(1.0, 50, 360, 270)
    p.palm(1.0, 555, 360, 230, -0.15)
    return p


def downpour():
    p = Poster(*STORM, "#0E1824", 23, 400)
    p.clouds("#C8D4E4", 9)
    p.skyline(0.5, 400, 40, 130, 0.1)
    p.skyline(0.85, 380, 20, 80, 0.3)
    p.shine("#E8F0FF", p.canvas.line(lines((470, 700), (440, 610), (468, 605), (425, 510)), 3), 9, 2)
    p.line("#7C94B0", 1, *(lines((x, y), (x - 8, y - 34)) for x, y in p.chance.random((150, 2)) * (620, 400) + (0, 400)))
    return p


def midnight():
    p = Poster(*NIGHT, "#080C1C", 24, 400)
    p.stars()
    p.sun(450, 580, 46, "#F0F4FF")
    p.skyline(0.5, 400, 50, 160, 0.25)
    p.skyline(0.9, 380, 25, 100, 0.45)
    return p


def old_town(sky=DAWN, seed=25):
    p = Poster(*sky, "#281828", seed, 400)
    p.sun(140, 540, 44)
    p.clouds("#FFE4CC")
    p.solid("#F0D0A8", tower(420, 380, (22, 0), (22, 170), (27, 170), (0, 240)), axis=426)
    for i, x in enumerate(range(20, 620, 58)):
        p.house(("#F0C8A0", "#E08868", "#F4E0C0", "#88A8B8")[i % 4], "#8C4038", x, 380, 56, 60 + 18 * (i * 7 % 3))
    return p


def fields():
    p = Poster(*DAWN, "#2A2410", 26, 400)
    p.sun(300, 490, 64)
    p.clouds("#FFE4CC")
    p.firs(0.55, p.hills(0.4, 440, 14), 34, 60)
    p.hills("#D8A848", 412, 8, 0)
    p.house("#A8402E", "#4A3030", 500, 392, 84, 50)
    p.tree(0.9, 70, 385, 170)
    return p


def gantry(sky=DAY, seed=27):
    p = Poster(*sky, "#122420", seed, 400)
    p.clouds("#FFE8D8")
    p.firs(0.55, p.hills(0.35, 420, 10), 30, 90)
    p.fill(1.0, rect(40, 380, 16, 240), rect(544, 380, 16, 240), rect(40, 570, 520, 56), rect(226, 532, 148, 40))
    p.fill("#F2F5F9", *(rect(48 + 18 * i, 580 + 18 * j, 18, 18) for i in range(28) for j in range(2) if (i + j) % 2))
    p.shine("#34F08C", p.canvas.fill(*(circle(x, 551, 10) for x in range(248, 356, 26))), 10, 1.4)
    return p


def fair():
    p = Poster(*EMBER, "#301818", 28, 400)
    p.sun(160, 500, 54)
    big_wheel(p, 440, 510, 100)
    for x, colour in ((70, GAY[0]), (230, GAY[3])):
        tent(p, x, 382, 60, colour)
    return p


def desert():
    p = Poster(*EMBER, "#2E1018", 29, 400)
    p.sun(320, 500, 90, "#FFEEB0")
    for near, x, half, high in ((0.45, 480, 44, 140), (0.66, 100, 58, 190), (0.66, 185, 9, 150)):
        p.solid(near, tower(x, 380, (half + 60, 0), (half + 8, high * 0.42), (half + 3, high * 0.9), (half - 4, high)), axis=x + half * 0.5)
    return p


def neon():
    p = city(30, 230)
    for i, x in enumerate(range(40, 600, 74)):
        p.shine(NEON[i % 4], p.canvas.fill(rect(x, 420 + i * 37 % 80, 7, 58)), 9, 2)
    return p


def wind_farm():
    p = Poster("#063040", "#1C8C80", "#D0F8C0", "#06241E", 31, 400)
    p.sun(120, 520, 40)
    p.hills(0.35, 425, 14)
    for x, high in ((200, 130), (350, 200), (510, 160)):
        blades = (lines((x, 400 + high), (x + high * 0.42 * np.cos(turn), 400 + high * (1 + 0.42 * np.sin(turn)))) for turn in x + np.arange(3) * 2.094)
        p.line("#EAFFF4", high / 45, lines((x, 390), (x, 400 + high)), *blades)
    return p


def arctic():
    p = snowland(NIGHT, 32, (130, 520), (470, 550))
    for level, colour in ((570, "#3CF0A0"), (630, "#38C8C0")):
        above = p.y - level - 30 * np.sin(p.x / 90 + level)
        p.layer.glow(smoothstep(-8, 5, above) * np.exp(-above.clip(0) / 55) * 0.55, rgb(colour))
    return p


def salt_lake():
    p = Poster(*DAY, "#283048", 33, 400)
    p.sun(300, 560, 50, "#FFFFFF")
    p.hills(0.3, 425, 22)
    p.hills(0.45, 398, 10)
    return p


def gala():
    p = city(34, 120)
    beams(p, 380, (20, 200), (580, -200))
    fireworks(p, (120, 580, 62), (470, 600, 56), (300, 540, 44))
    return p


# ---- The events: scenery, ground, car, its paint, and the sign of the logo

SUN = (spokes(28, 40, range(0, 360, 45)), [circle(48, 48, 17)])
DROP = ([arc(48, 38, 24, 145, 395), path((28, 52), (48, 84), (68, 52))], [])
SIGNS = {name: look[1:] for name, look in PLAYER_ICONS.items()} | {"Sun": SUN, "Drop": DROP, "Car": ICONS["Cars"], "Star": ([], [star(48, 46, 42)])}
ASPHALT, NIGHT_ROAD = "#3C4250", "#1C2034"
EVENTS = {
    "SundayCup": (village, ASPHALT, "Pellworth_Dabchick_1961", "1F7F4A", "Flag"),
    "SeasideSprint": (beach, "#8C5C50", "Bellacosta_Albicocca_S_1996", "38C0D0", "Sun"),
    "RainDance": (downpour, "#243040", "Dunmarra_Brolga_1999", "FFC043", "Drop"),
    "NightOwls": (midnight, NIGHT_ROAD, "Saebyeok_Haetbit_1999", "F2C230", "Moon"),
    "HatchbackHavoc": (old_town, "#4C4048", "Dunmarra_Numbat_Turbo_1988", "E0301E", "Cone"),
    "HarvestRally": (fields, "#6C4C2C", "Thornby_Moorman_Diesel_1984", "2F7F9B", "Wheel"),
    "FrontRow": (gantry, ASPHALT, "Bellacosta_Limoncina_1985", "FF7A1E", "Helmet"),
    "OldTimers": (fair, "#54382C", "Beaurive_Clairvigny_1961", "F3E7C9", "Spanner"),
    "DesertStorm": (desert, "#A85C34", "Ironvale_Stockyard_1956", "2E6FB5", "Sun"),
    "NeonDrift": (neon, NIGHT_ROAD, "Hoshikawa_Akatombo_Atelier_1993", "F2F5F9", "Car"),
    "SilentThunder": (wind_farm, "#1C3C38", "Jadranik_Munja_Electric_2016", "E8F4F0", "Bolt"),
    "PolarTrophy": (arctic, "#7C98C0", "Minazuki_Kamoshika_Rally_1994", "E0301E", "Snow"),
    "GranPremio": (functools.partial(gantry, DUSK, 35), "#3C3444", "Montresa_Sciabola_2005", "D0101E", "Trophy"),
    "KingOfThePass": (functools.partial(snowland, FROST, 36, (100, 560), (510, 580), (310, 640)), ASPHALT, "Falkenrath_Eisvogel_S_1999", "FF5A36", "Mountain"),
    "SaltAndSpeed": (salt_lake, "#C8CCD4", "Stallworth_Boomtown_V8_1959", "C8281E", "Gauge"),
    "GrandFinale": (gala, NIGHT_ROAD, "Falkenrath_Lindwurm_2017", "E0B030", "Crown"),
}


def draw_event(scenery, ground, car, paint, _):
    p = scenery()
    near = smoothstep(GROUND, 60, p.y)[..., None]
    p.layer.paint(smoothstep(GROUND + 1, GROUND - 1, p.y), mix(mix(rgb(ground), p.horizon, 0.3), rgb(ground) * 0.45, near))
    p.fill(LAMP, *(polygon([(300 + side * 150, GROUND), (300 + side * 156, GROUND), (300 + side * 640, 150), (300 + side * 600, 150)]) for side in (-1, 1)), opacity=0.25)
    stand_car(p.layer, car, paint, (int(50 * FINE), int(272 * FINE)), int(500 * FINE))
    whole = p.picture()
    return whole.crop((0, whole.height * 90 // 800, whole.width, whole.height * 690 // 800)).resize((800, 800))


def draw_logo(sign):
    """The logo in white, for the game to tint in the event's colour."""
    return draw_shapes(*SIGNS[sign], 128)


def draw_ticket():
    canvas = Canvas(192, 128, 2)
    layer = Layer(canvas)
    holes = canvas.fill(circle(2, 32, 10), circle(94, 32, 10), star(56, 31, 17), *(circle(27, y, 2) for y in range(12, 56, 10)))
    layer.paint(canvas.fill(box(2, 4, 92, 56, 7)) * (1 - holes), rgb("#FFFFFF"))
    return layer.picture(2)


def draw_glow():
    """The light that falls from the top of a prize tier."""
    canvas = Canvas(64, 128)
    layer = Layer(canvas)
    layer.paint(blur((canvas.y() / 128) ** 2.5 * 0.4, 2), rgb("#FFFFFF"))
    return layer.picture()


REFRESH = ([arc(48, 48, 28, 40, 340), path((72, 84), (72, 63), (51, 63))], [])
TO_TOP = ([path((22, 78), (74, 78)), path((48, 16), (48, 62)), path((28, 44), (48, 64), (68, 44))], [])
TO_ME = ([arc(48, 10, 32, 15, 165), circle(48, 64, 15)], [])

# One pack for each tier, the best first. The last pack is also for all lower tiers.
TIER_PACKS = [("#8A5400", "#FFE680", "Falkenrath_Lindwurm_2017"), ("#3C4658", "#E4EAF4", "Almadora_Golondrina_2010"),
              ("#6B3410", "#F0B480", "Falkenrath_Eisvogel_S_1999"), ("#54381C", "#D0A878", "Pellworth_Turnstone_1983"),
              ("#483828", "#B89C7C", "Dunmarra_Brolga_1999"), ("#3C3834", "#A8A098", "Dunmarra_Numbat_Turbo_1988")]

PICTURES = {"events/Ticket.png": draw_ticket, "events/TierGlow.png": draw_glow}
PICTURES |= {f"events/Sign{name}.png": functools.partial(draw_shapes, *sign, 96) for name, sign in (("Refresh", REFRESH), ("ToTop", TO_TOP), ("ToMe", TO_ME))}
for event, look in EVENTS.items():
    PICTURES[f"events/{event}.jpg"] = functools.partial(draw_event, *look)
    PICTURES[f"events/{event}_icon.png"] = functools.partial(draw_logo, look[-1])
for tier, (deep, bright, car) in enumerate(TIER_PACKS, 1):
    PICTURES[f"EventPrizeTier{tier}.png"] = lambda look=(deep, bright, "Chequers", car, "C8281E"): draw_pack(*look).picture()
    PICTURES[f"EventPrizeTier{tier}Panel.jpg"] = functools.partial(draw_panel, deep, bright, "Chequers", car, "C8281E")
