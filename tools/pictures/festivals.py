"""The posters of the festivals, of their areas and of their bosses. An area's tile only shows the part with y from 215
to 615."""
import functools

import numpy as np
from PIL import Image

from campaign_bosses import WHITE, Boss, Portrait
from campaign_places import DAWN, DAY, DUSK, NIGHT
from canvas import circle, polygon
from posters import LAMP, Poster, backdrop, lines, rect, tower

GAY = ("#FF5A36", "#FFC043", "#34D1B0", "#3AA0FF", "#FF7AB8")
NEON = ("#FF4CA8", "#3AE0FF", "#B48CFF", "#FFE45C")
FROST = ("#16295A", "#6C8CC4", "#FFE0D0")
VIOLET = ("#0C0826", "#3A1668", "#C0388C")


# ---- Decorations

def garland(p, height, sag, has_lamps=False):
    x = np.linspace(-10, 610, 21)
    y = height - sag * (1 - ((x - 300) / 310) ** 2)
    p.line("#1A1E2C", 1.5, lines(*zip(x, y)))
    for shift, colour in enumerate(GAY):
        places = range(shift, len(x) - 1, len(GAY))
        if has_lamps:
            p.shine(colour, p.canvas.fill(*(circle(x[i], y[i] - 6, 5) for i in places)), 7, 1.6)
        else:
            p.fill(colour, *(polygon([(x[i] + 2, y[i]), (x[i + 1] - 2, y[i + 1]), (x[i] + 15, y[i] - 32)]) for i in places))


def tent(p, x, y, size, colour):
    for i in range(8):
        left, right = (x + size * (i + side - 4) / 4 for side in (0, 1))
        p.fill(colour if i % 2 else "#FFF4E4", polygon([(left, y), (right, y), (right, y + size * 0.5), (x, y + size * 1.15), (left, y + size * 0.5)]))
    p.shine(LAMP, p.canvas.fill(tower(x, y, (size * 0.2, 0), (0, size * 0.48))), 5, 0.6)
    p.fill(colour, polygon([(x, y + size * 1.12), (x, y + size * 1.42), (x + size * 0.3, y + size * 1.31), (x + 1.5, y + size * 1.24)]))


def fireworks(p, *bursts):
    for (x, y, radius), colour in zip(bursts, NEON):
        sparks = [circle(x + radius * out * np.cos(turn), y + radius * out * np.sin(turn) - 8 * out * out, 0.6 + 1.6 * out)
                  for turn in np.linspace(0, 2 * np.pi, 18, endpoint=False) for out in (0.35, 0.55, 0.72, 0.87, 1)]
        p.shine(colour, p.canvas.fill(*sparks), 5, 1.6)


def beams(p, level, *feet):
    for (x, lean), colour in zip(feet, NEON):
        p.fill(colour, polygon([(x, level), (x + lean - 45, 800), (x + lean + 45, 800)]), opacity=0.2)


def big_wheel(p, x, y, radius):
    rim = [(x + radius * np.cos(turn), y + radius * np.sin(turn)) for turn in np.linspace(0, 2 * np.pi, 17)]
    p.line("#D8D0F0", 1.6, lines(*rim), *(lines((x, y), point) for point in rim))
    p.line("#D8D0F0", 4, lines((x - radius * 0.45, y - radius * 1.25), (x, y), (x + radius * 0.45, y - radius * 1.25)))
    for shift, colour in enumerate(NEON):
        p.shine(colour, p.canvas.fill(*(circle(*point, radius / 14) for point in rim[shift:16:4])), 7, 1.4)


# ---- By the sea

def seaside(sky, seed, sun):
    p = Poster(*sky, "#1C1838", seed, 400)
    p.sun(*sun)
    p.clouds("#FFE4CC")
    return p


def coast():
    p = seaside(DUSK, 1, (300, 440, 70))
    p.water(400, "#3A3A7C")
    p.hills("#E0A878", 300, 8, 0)
    for x, y, size, colour in ((190, 285, 56, GAY[0]), (410, 280, 62, GAY[3])):
        tent(p, x, y, size, colour)
    p.hills("#B87858", 215, 12, 0)
    p.road((300, 298), (305, 220), (280, 110), (300, -10))
    p.palm(1.0, 75, 190, 330)
    p.palm(1.0, 535, 200, 290, -0.15)
    garland(p, 640, 55)
    return p


def boardwalk():
    p = seaside(DAY, 2, (440, 540, 36))
    p.water(420, "#18A0B0")
    p.hills("#F0D8A0", 372, 6, 0)
    for i, x in enumerate(range(70, 600, 115)):
        tent(p, x, 345, 46, GAY[i])
    p.palm("#16403C", 560, 300, 240, -0.2)
    return p


def lighthouse():
    p = seaside(DAWN, 3, (170, 440, 46))
    p.hills(0.3, 400, 8)
    p.water(405, "#2A5A8C")
    p.fill(0.85, polygon([(230, 200), (300, 370), (345, 418), (600, 436), (600, 200)]))
    p.fill("#FFF0C8", polygon([(420, 566), (0, 520), (0, 620)]), opacity=0.22)
    p.solid("#FFF4E4", tower(420, 415, (25, 0), (15, 135)), axis=425)
    p.fill(GAY[0], tower(420, 445, (22.8, 0), (21, 25)), tower(420, 497, (19, 0), (17, 25)), tower(420, 578, (19, 0), (0, 20)))
    p.shine(LAMP, p.canvas.fill(rect(408, 552, 24, 26)), 12, 1.6)
    p.house("#FFF4E4", GAY[0], 490, 424, 60, 28)
    return p


def dunes():
    p = seaside(("#B04A3C", "#F0905A", "#FFE0A0"), 4, (360, 480, 62))
    for colour, level in (("#E8A060", 440), ("#D08048", 395), ("#A85C38", 345)):
        p.hills(colour, level, 22, 0.1)
    p.road((300, 400), (360, 350), (230, 290), (300, 150), wide=110)
    p.palm("#3A2028", 510, 330, 190, -0.15)
    return p


def marina():
    p = seaside(DUSK, 5, (470, 470, 40))
    p.hills(0.35, 465, 26)
    for i, x in enumerate(range(20, 600, 46)):
        p.house(("#F0C8A0", "#E89878", "#F4E0C0")[i % 3], "#8C4038", x, 400, 42, 30 + 13 * (i * 7 % 3))
    p.water(400, "#2A3068")
    for x, y, size in ((150, 352, 100), (320, 335, 135), (480, 358, 85)):
        p.solid("#FFF4E4", tower(x, y, (size * 0.26, 0), (size * 0.36, size * 0.1)), tower(x, y + size * 0.14, (size * 0.3, 0), (0, size)), axis=x)
    return p


# ---- In the snow

def snowland(sky, seed, *peaks):
    p = Poster(*sky, "#0E1C34", seed, 400)
    if sky is NIGHT:
        p.stars()
    for x, top in peaks:
        p.peak(0.45, x, top, 0.95, 85)
    p.firs(0.75, 400, 46, 90)
    return p


def winter():
    p = snowland(FROST, 6, (110, 540), (500, 555), (300, 620))
    p.hills("#DCE6F8", 385, 8, 0)
    for x, y, size, colour in ((170, 335, 50, GAY[3]), (440, 325, 56, GAY[0])):
        tent(p, x, y, size, colour)
    p.hills("#A8BCE0", 270, 14, 0)
    p.road((300, 380), (335, 310), (250, 190), (320, -10))
    p.firs(1.0, 210, 170, 3, (20, 80))
    garland(p, 330, 70, True)
    return p


def forest():
    p = snowland(DAWN, 7)
    p.sun(330, 500, 44)
    p.firs(0.55, 395, 110, 26)
    p.hills("#D0DCF0", 390, 8, 0)
    p.road((300, 390), (350, 345), (250, 290), (300, 150), wide=110)
    for span in ((0, 130), (470, 600)):
        p.firs(1.0, 320, 200, 5, span)
    return p


def lake():
    p = snowland(NIGHT, 8, (160, 530), (420, 570))
    p.sun(520, 590, 24, "#E8F0FF")
    p.house("#A8483C", "#F0F4FF", 300, 398, 62, 30)
    p.water(398, "#7C9CD0")
    return p


def village():
    p = snowland(DUSK, 9, (430, 600), (140, 540))
    p.hills("#C8C0E4", 392, 6, 0)
    p.solid("#F0DCC8", tower(300, 370, (17, 0), (17, 95), (21, 95), (0, 165)), axis=303)
    for x, y in ((90, 365), (165, 372), (235, 358), (370, 362), (445, 372), (520, 358)):
        p.house("#8C5440", "#F4F4FF", x, y, 56, 34)
    return p


def mountain_pass():
    p = snowland(DAY, 10, (90, 560), (520, 580), (310, 630))
    p.hills("#E8F0FC", 398, 12, 0)
    p.road((330, 405), (420, 365), (190, 310), (340, 150), wide=110)
    return p


# ---- By night

def city(seed, high=150):
    p = Poster(*VIOLET, "#0C081C", seed, 390)
    p.stars()
    beams(p, 400, (170, -90), (430, 110))
    p.skyline(0.5, 400, high / 3, high, 0.2)
    p.skyline(0.9, 385, high / 6, high * 0.6, 0.4)
    return p


def neon():
    p = city(11)
    fireworks(p, (160, 570, 56), (450, 600, 46))
    big_wheel(p, 300, 490, 88)
    p.road((300, 380), (300, 260), (300, 120), (300, -10), wide=230)
    return p


def docks():
    p = city(12, 90)
    for x in (150, 400):
        p.line("#F08C48", 5, lines((x - 26, 385), (x - 18, 560), (x + 18, 560), (x + 26, 385)), lines((x - 60, 530), (x + 130, 530)),
               lines((x - 60, 530), (x, 585), (x + 130, 530)))
    for i, x in enumerate(range(10, 600, 48)):
        p.solid(GAY[i * 3 % 5], *(rect(x, 385 + 19 * row, 45, 17) for row in range(1 + i * 5 % 3)), axis=x + 34)
    p.water(385, "#1C1048")
    return p


def downtown():
    p = city(13, 230)
    for i, x in enumerate(range(50, 600, 82)):
        p.shine(NEON[i % 4], p.canvas.fill(rect(x, 400 + i * 37 % 70, 7, 52)), 9, 2)
    p.road((300, 385), (300, 320), (300, 240), (300, 150), wide=260)
    return p


def funfair():
    p = city(14, 70)
    fireworks(p, (110, 540, 48))
    big_wheel(p, 330, 490, 105)
    for x, colour in ((130, NEON[0]), (500, NEON[1])):
        tent(p, x, 352, 54, colour)
    return p


def freeway():
    p = city(15)
    p.sun(470, 580, 30, "#F0E4FF")
    p.road((130, 385), (380, 355), (400, 300), (200, 150), wide=240)
    return p


def stage(sky, seed, boss):
    p = Poster(*sky, "#141028", seed, 300)
    beams(p, 200, (40, 200), (560, -200), (300, 0))
    fireworks(p, (130, 590, 64), (480, 610, 54), (500, 450, 40))
    poster, portrait = p.picture(), Portrait(boss).picture()
    portrait = portrait.resize((poster.width * 9 // 10, poster.width * 9 // 10 * portrait.height // portrait.width), Image.LANCZOS)
    poster.paste(portrait, (poster.width // 20, poster.height - portrait.height), portrait)
    return poster


FESTIVALS = {"Coast": coast, "Winter": winter, "Neon": neon}
AREAS = {"CoastBoardwalk": boardwalk, "CoastLighthouse": lighthouse, "CoastDunes": dunes, "CoastMarina": marina,
         "WinterForest": forest, "WinterLake": lake, "WinterVillage": village, "WinterPass": mountain_pass,
         "NeonDocks": docks, "NeonDowntown": downtown, "NeonFunfair": funfair, "NeonFreeway": freeway}
BOSSES = {
    "Coast": (DUSK, 16, Boss("#C88C60", "#3A2018", "long", "#FF7A48", WHITE, "jacket", lips="#C02C44", hat=("brimmed", "#F0DCA8"), smile=1.3, frown=0)),
    "Winter": (FROST, 17, Boss("#F0C0A4", "#C87838", "short", "#B8342A", WHITE, "scarf", "#5A9CC8", beard="full", hat=("woolly", "#24486C"), smile=0.7)),
    "Neon": (VIOLET, 18, Boss("#A06C4C", "#3AD0F0", "bob", "#2A2440", "#FFE45C", "jacket", lips="#B02C7C", glasses="dark", smile=0.6)),
}


def area(scene):
    whole = scene().picture()
    return whole.crop((0, whole.height * 185 // 800, whole.width, whole.height * 585 // 800))


PICTURES = {f"festivals/Festival{name}.jpg": lambda scene=scene: scene().picture() for name, scene in FESTIVALS.items()}
PICTURES |= {f"festivals/Festival{name}Backdrop.jpg": lambda scene=scene: backdrop(scene().picture()) for name, scene in FESTIVALS.items()}
PICTURES |= {f"festivals/Festival{name}.jpg": functools.partial(area, scene) for name, scene in AREAS.items()}
PICTURES |= {f"festivals/Festival{name}Finale.jpg": functools.partial(stage, *terms) for name, terms in BOSSES.items()}
