"""The poster of each location of the campaign, and those of the lessons and the quick matches."""
import functools

import numpy as np

from canvas import circle, polygon, rgb, smooth, smoothstep
from posters import LAMP, Poster, backdrop, lines, locked, rect, tower

DAWN = ("#27406E", "#C98A8E", "#FFD9A0")
DUSK = ("#231C4A", "#B04A72", "#FFB066")
NIGHT = ("#080E26", "#1C2C5E", "#5A66A8")
DAY = ("#1F5C9E", "#6FB4D8", "#F2EBCF")


def midlands(sky=DAWN, is_night=False):
    p = Poster(*sky, "#0B1620" if is_night else "#12301F", 3)
    if is_night:
        p.stars()
    p.sun(410, 520 if is_night else 440, 30 if is_night else 52)
    p.clouds("#8A94C8" if is_night else "#FFE4CC")
    p.hills(0.2, 405)
    p.hills(0.38, 380, 14)
    p.solid(0.68, tower(235, 350, (20, 0), (20, 92), (23, 92), (23, 99), (16, 99), (0, 215)), axis=237)
    p.fill(0.68, polygon([(250, 350), (250, 416), (322, 416), (338, 392), (338, 350)]))
    p.shine(LAMP, p.canvas.fill(circle(235, 424, 6), *(rect(x, 376, 6, 17) for x in (268, 288, 308))), 4, 0.6)
    for x, size in ((170, 62), (130, 44), (368, 48)):
        p.tree(0.62, x, 355, size)
    p.hills(0.6 if is_night else "#5E8648", 352, 9)
    for x, y in ((420, 338), (468, 330)):
        p.house("#C9A27A", "#5A3A34", x, y, 38, 22)
    p.hills(0.75 if is_night else "#3F6B38", 305, 14, 0.1)
    p.hills(0.9 if is_night else "#27502E", 215, 20, 0)
    p.road((300, 344), (350, 295), (250, 190), (330, -10))
    p.tree(1.0, 60, 240, 190)
    p.tree(0.95, 560, 220, 120)
    return p


def chamonix(sky=("#1B2E63", "#7C84C0", "#FFC8B4"), is_night=False):
    p = Poster(*sky, "#101C34", 5)
    snow = "#B8C6F0" if is_night else "#FFEAE4"
    if is_night:
        p.stars()
        p.sun(450, 610, 24, "#E8EEFF")
    p.peak(0.3, 500, 540, 1.0, 70, snow_colour=snow)
    p.peak(0.42, 300, 630, 1.15, 140, snow_colour=snow)
    p.peak(0.58, 60, 510, 0.95, 50, snow_colour=snow)
    p.firs(0.7, p.hills(0.7, 345, 14), 30, 90)
    p.line(0.95, 1.4, lines((0, 430), (600, 560)))
    p.line(0.95, 2, lines((420, 521), (420, 503)))
    p.solid("#E0402E", tower(420, 476, (13, 0), (17, 12), (14, 28)), axis=426)
    p.fill(LAMP, rect(409, 490, 9, 9), rect(421, 490, 9, 9))
    p.hills("#56669C" if is_night else "#AFB8DC", 290, 12, 0)
    p.house("#6A4232", "#EEF0FA", 180, 280, 52, 30)
    p.road((330, 292), (380, 240), (230, 150), (320, -10))
    p.firs(1.0, 170, 170, 4, (0, 70))
    p.firs(1.0, 190, 140, 4, (520, 600))
    return p


def west_coast(sky=DUSK, is_night=False):
    p = Poster(*sky, "#1C1230", 2, 330)
    if is_night:
        p.stars()
    p.sun(370, 560 if is_night else 400, 28 if is_night else 74, "#E8EEFF" if is_night else "#FFE2A0")
    p.clouds("#7C88C0" if is_night else "#FF9E86")
    p.hills(0.35, 352, 18)
    red = "#B8342A"
    for x, top, half in ((240, 610, 19), (500, 510, 11)):
        p.solid(red, *(tower(x + side * half, 320, (half * 0.36, 0), (half * 0.22, top - 320)) for side in (-1, 1)),
                *(rect(x - half, top - share * (top - 380), 2 * half, half * 0.6) for share in (0.08, 0.3, 0.53, 0.78)), axis=x)
    for (x1, y1), (x2, y2), sag in (((-80, 400), (240, 606), 45), ((240, 606), (500, 507), 150), ((500, 507), (640, 380), 25)):
        along = np.linspace(0, 1, 25)
        cable = list(zip(x1 + (x2 - x1) * along, y1 + (y2 - y1) * along - sag * 4 * along * (1 - along)))
        p.line(red, 3, lines(*cable))
        p.line(red, 0.8, *(lines((x, y), (x, 384 - x * 0.03)) for x, y in cable))
    p.fill("#7C2226", polygon([(0, 376), (600, 361), (600, 368), (0, 389)]))
    p.shine(LAMP, p.canvas.fill(*(circle(x, 392 - x * 0.035, 1.6) for x in range(8, 600, 22))), 3, 2)
    p.water(325, "#2A2050")
    p.hills(1.0, 130, 24, 0)
    p.palm(1.0, 70, 120, 330, 0.06)
    p.palm(1.0, 560, 110, 230, -0.1)
    return p


def atsugi():
    p = Poster("#34477E", "#D99AB0", "#FFE2CC", "#2A1A38", 8)
    p.sun(400, 560, 62, "#FF8A70")
    cone = np.minimum(330 + 300 * np.exp(-np.abs(p.x[:1] - 290) / 190), 585 + 3 * p.noise(14))
    mask = p.ground("#6672AE", cone, 0.75)
    p.layer.paint(mask * smoothstep(-1, 1, p.y - 505 - 24 * p.noise(17, 2)), rgb("#FFF6F4"))
    p.layer.paint(mask * (p.x > 300 + (585 - p.y) * 0.25) * 0.2, rgb("#3A3C80"))
    p.firs(0.5, p.hills(0.5, 345, 8), 18, 120)
    p.water(325, "#5A5C9C")
    p.solid("#D8402E", rect(178, 262, 10, 112), rect(252, 262, 10, 112), rect(162, 344, 116, 9), rect(216, 350, 8, 22), axis=600)
    p.fill("#3A1C2C", smooth([(146, 392, 0), (220, 383), (294, 392, 0), (286, 375, 0), (220, 370), (154, 375, 0)], closed=True))
    p.hills(0.95, 170, 20, 0)
    p.line(1.0, 7, smooth([(610, 380), (540, 440), (470, 462), (420, 455)]))
    p.line(1.0, 4, smooth([(560, 425), (535, 500), (490, 540)]))
    for colour in ("#E87CA4", "#FFB8D0", "#FFE4EE"):
        p.fill(colour, *(circle(*(p.chance.normal(middle, 17)), p.chance.uniform(3, 7))
                         for middle in ((440, 458), (490, 470), (545, 450), (500, 535), (545, 505), (585, 410)) for _ in range(11)))
    return p


def bavaria():
    p = Poster(*DAY, "#0F2E2C", 6)
    p.clouds("#FFFFFF")
    p.peak(0.25, 470, 590, 1.0, 80)
    p.peak(0.33, 110, 550, 0.9, 55)
    p.firs(0.5, p.hills(0.5, 350, 12), 22, 90)
    p.ground(0.72, 392 - (np.abs(p.x[:1] - 300) / 17) ** 2 + 5 * p.noise(30), 0.1)
    for x, half, high in ((268, 44, 88), (350, 34, 52), (322, 12, 158), (222, 9, 112), (386, 9, 82), (282, 7, 136)):
        mask = p.solid("#F6EEDC", rect(x - half, 378, 2 * half, high), axis=x + half * 0.35)
        p.windows(mask * (p.y > 398), 0.75, (13, 20), "#34465E")
        p.solid("#3A5A86", tower(x, 378 + high, (half + 3, 0), (half * 0.5 if half > 20 else 0, 34 if half > 20 else half * 4.6)), axis=x)
    p.firs(0.8, 362, 40, 34, (190, 420))
    p.firs(0.88, p.hills(0.88, 280, 16, 0), 52, 50)
    p.road((330, 270), (370, 220), (240, 130), (310, -10))
    return p


def finland():
    p = Poster("#06102A", "#0E3050", "#2E7A86", "#06121E", 9, 340)
    p.stars()
    for level, colour, turn in ((470, "#3CF0A0", 0.4), (560, "#38C8C0", 2.4), (620, "#9A6CF0", 4)):
        above = p.y - level - 44 * np.sin(p.x / 100 + turn) - 14 * np.sin(p.x / 37)
        p.layer.glow(smoothstep(-8, 5, above) * np.exp(-above.clip(0) / 62) * (0.5 + 0.2 * p.noise(16, 2)), rgb(colour))
    p.firs(0.8, p.hills(0.8, 350, 8), 46, 110)
    p.water(332, "#10384C")
    p.hills("#8FB8D0", 272, 12, 0)
    p.house("#A8302A", "#E4F0FA", 215, 268, 66, 36)
    p.road((370, 268), (390, 215), (260, 130), (320, -10))
    p.firs(1.0, 200, 230, 3, (0, 70))
    p.firs(1.0, 210, 190, 3, (510, 600))
    return p


def coralina():
    p = Poster("#12659A", "#4CC4C8", "#FFF0B8", "#083A38", 4, 340)
    p.sun(200, 520, 44, "#FFFBE0")
    p.clouds("#FFFFFF")
    p.peak("#2E8E72", 440, 540, 0.85, rough=10)
    p.hills("#1F7A58", 372, 12)
    p.solid("#F6C244", tower(310, 340, (20, 0), (20, 96), (24, 96), (24, 102), (15, 102), (15, 136), (18, 138), (12, 156), (2, 168), (0, 190)), axis=316)
    p.fill("#6A3A24", circle(310, 462, 6), rect(304, 448, 12, 14), circle(310, 414, 7))
    for i, x in enumerate(range(20, 600, 43)):
        p.house(("#F0643C", "#FFF2DA", "#38A8D8", "#F6C244", "#E8709C")[i % 5], "#A8442C", x, 334, 41, p.chance.uniform(28, 56), 0.25)
    p.water(335, "#10A8B0")
    p.fill("#FFFFFF", polygon([(400, 282), (400, 350), (366, 282)]), polygon([(405, 282), (405, 338), (428, 282)]), tower(398, 268, (24, 0), (34, 10)))
    p.hills("#F2D9A0", 170, 18, 0)
    p.palm(1.0, 40, 140, 340, 0.18)
    p.palm(1.0, 580, 140, 260, -0.16)
    return p


def nevada():
    p = Poster("#3A2258", "#E0603E", "#FFD070", "#2E1018", 12)
    p.sun(300, 420, 88, "#FFEEB0")
    p.clouds("#FFB070")
    p.hills(0.2, 372, 8)
    for near, x, half, high in ((0.45, 450, 44, 130), (0.45, 385, 7, 112), (0.66, 140, 62, 190), (0.66, 226, 9, 150)):
        p.solid(near, tower(x, 340, (half + 70, 0), (half + 8, high * 0.42), (half + 3, high * 0.9), (half - 2, high * 0.92), (half - 4, high)), axis=x + half * 0.5)
    p.hills("#A8482E", 346, 3, 0)
    p.hills("#7C3026", 270, 8, 0)
    p.hills("#54201E", 170, 12, 0)
    p.road((305, 346), (303, 200), (300, -10), wide=230)
    for x, y, size in ((500, 240, 170), (90, 280, 80)):
        p.line(1.0, size / 8, lines((x, y), (x, y + size)))
        p.line(1.0, size / 11, *(smooth([(x, y + size * up), (x + side * size * 0.2, y + size * (up + 0.05)), (x + side * size * 0.23, y + size * (up + 0.34))])
                                 for side, up in ((-1, 0.35), (1, 0.48))))
    return p


def london():
    p = Poster("#1C2848", "#66709C", "#F0C0A0", "#121626", 7, 330)
    p.clouds("#C8B8C8", 8)
    p.skyline(0.3, 320, 30, 95, 0)
    spokes = [(430 + 105 * np.cos(turn), 452 + 105 * np.sin(turn)) for turn in np.arange(20) * np.pi / 10]
    p.line(0.5, 0.9, *(lines((430, 452), end) for end in spokes))
    p.line(0.55, 4, circle(430, 452, 101), lines((400, 320), (430, 452), (460, 320)))
    p.shine("#9ADCFF", p.canvas.fill(*(circle(*end, 4) for end in spokes)), 4)
    hall = p.fill(0.8, rect(0, 310, 230, 88), *(tower(x, 395, (4, 0), (4, 12), (0, 30)) for x in range(8, 220, 23)))
    p.windows(hall * (p.y < 390), 0.7, (9, 22))
    p.solid("#8A6E52", tower(245, 310, (25, 0), (25, 182), (31, 190), (31, 246), (24, 250), (14, 280), (14, 294), (17, 296), (3, 332), (0, 356)), axis=256)
    p.line(0.85, 1.5, *(lines((x, 320), (x, 486)) for x in (231, 240, 249, 258)))
    p.shine("#FFF0C0", p.canvas.fill(circle(245, 528, 20)), 10, 0.7)
    p.line(1.0, 2.4, lines((245, 544), (245, 528), (255, 522)))
    p.water(300, "#1C2444")
    p.fill(0.95, rect(0, 296, 600, 16), *(tower(x, 262, (9, 0), (11, 18), (40, 36)) for x in range(30, 640, 110)))
    bus = p.fill("#E0302A", rect(330, 314, 76, 38))
    p.windows(bus, 1, (12, 16))
    return p


def milan():
    p = Poster("#2C4A7C", "#E0A488", "#FFE6B0", "#34201E", 10, 330)
    p.sun(430, 520, 46)
    p.clouds("#FFF0DC")
    p.skyline(0.3, 300, 40, 90, 0, (40, 70))
    p.solid("#D8BCA0", tower(300, 440, (22, 0), (16, 70), (6, 100), (0, 196)), axis=302)
    front = p.fill("#F6E4CC", tower(300, 290, (160, 0), (160, 100), (0, 205)))
    p.layer.paint(front * smoothstep(450, 280, p.y) * 0.35, rgb("#B87858"))
    for x in np.arange(-150, 151, 15):
        p.fill("#F6E4CC", tower(300 + x, 485 - abs(x) * 0.66, (3, 0), (0, 34)))
    for x in (-156, -98, -38, 38, 98, 156):
        p.solid("#FFF2DE", tower(300 + x, 290, (8, 0), (8, 205 - abs(x) * 0.62), (4, 212 - abs(x) * 0.62), (0, 272 - abs(x) * 0.62)), axis=302 + x)
    for x, y, half, high in ((0, 290, 17, 62), (0, 372, 13, 42), (0, 430, 8, 34), *((x, y, 10, 40) for x in (-127, -68, 68, 127) for y in (290, 348))):
        p.fill("#6A4034", tower(300 + x, y, (half, 0), (half, high * 0.7), (half * 0.6, high * 0.9), (0, high)))
    p.fill("#FFC043", circle(300, 638, 4))
    p.water(290, "#5A3830")
    return p


def stuttgart():
    p = Poster("#183058", "#5A8CA8", "#FFDCA0", "#0E2024", 14)
    p.sun(180, 440, 44)
    p.clouds("#FFE8C8")
    p.hills(0.25, 400, 16)
    p.firs(0.45, p.hills(0.45, 378, 10), 16, 140)
    p.solid("#DCE2E4", tower(340, 370, (9, 0), (5, 170), (17, 178), (20, 206), (5, 210), (2, 222)), axis=342)
    p.shine(LAMP, p.canvas.fill(rect(323, 555, 34, 3), rect(322, 564, 36, 3)), 4)
    p.line("#E8503A", 3, lines((340, 590), (340, 660)))
    p.skyline(0.68, 310, 18, 58, 0.4)
    slope = p.ground("#4A6E34", 290 + (np.abs(p.x[:1] - 310) / 32) ** 2, 0)
    p.layer.paint(slope * smoothstep(0, 0.3, np.sin(np.abs(p.x - 310) / (520 - p.y).clip(1) * 70)) * 0.55, p.land)
    p.road((310, 292), (335, 230), (270, 130), (300, -10), wide=220)
    return p


def dubai():
    p = Poster("#202660", "#C0709A", "#FFCC80", "#2A1630", 15, 330)
    p.sun(190, 430, 58, "#FFE8B8")
    p.skyline(0.25, 320, 50, 150, 0, (16, 30))
    steps = [(w, h) for w, low, high in ((30, 0, 70), (23, 70, 135), (17, 135, 195), (11, 195, 245), (6, 245, 290), (2.5, 290, 325)) for h in (low, high)]
    p.windows(p.solid(0.55, tower(300, 320, *steps, (0, 380)), axis=302), 0.45, (5, 7))
    p.skyline(0.6, 315, 20, 85, 0.35, (16, 30))
    p.solid("#F4E8E8", smooth([(400, 315, 0), (400, 500, 0), (446, 440), (462, 370), (452, 315, 0)], closed=True), axis=430)
    p.line(0.6, 3, lines((400, 315), (400, 528)), *(lines((400, y), (452 - (y - 340) ** 2 / 700, y)) for y in range(340, 470, 24)))
    for level, colour in ((305, "#E09858"), (250, "#C07040"), (160, "#8A4830")):
        p.hills(colour, level, 17, 0)
    p.road((290, 296), (340, 240), (250, 140), (320, -10))
    return p


def tokyo():
    p = Poster("#0C0A2A", "#40206C", "#E8508C", "#0A0A1C", 16, 320)
    p.stars()
    p.skyline(0.4, 320, 60, 170, 0.2)
    up = np.linspace(0, 1, 15)
    legs = list(zip(4 + 62 * (1 - up) ** 2.6, 310 + 290 * up))
    frame = p.canvas.line(lambda c: [lines(*((300 + side * turn ** i * w, y) for i, (w, y) in enumerate(legs)))(c)
                                     for side in (-1, 1) for turn in (1, -1)] + [lines((300, 600), (300, 660))(c)], 2.8)
    p.shine("#FF7A3C", frame, 12, 1.3)
    p.shine("#FFF0DC", p.canvas.fill(rect(276, 436, 48, 14), rect(289, 548, 22, 10)), 8, 0.8)
    p.skyline(0.85, 270, 30, 100, 0.35, (36, 60))
    for i, x in enumerate((60, 150, 205, 395, 455, 540)):
        p.shine(("#38E0FF", "#FF4CA8", "#FFD84C")[i % 3], p.canvas.line(rect(x, 276, 13, p.chance.uniform(40, 85)), 2.5), 9, 2)
    p.road((320, 272), (350, 220), (250, 130), (300, -10), wide=230)
    return p


def new_york():
    p = Poster("#101E44", "#3E6494", "#FFBE8C", "#0C1428", 17, 320)
    p.sun(440, 590, 26, "#F4F0E0")
    p.skyline(0.3, 310, 70, 190, 0)
    p.windows(p.solid(0.62, tower(200, 310, (20, 0), (20, 190), (14, 214), (8, 238), (3, 256), (0, 296)), axis=206), 0.4)
    p.windows(p.solid(0.72, tower(310, 310, (44, 0), (44, 70), (32, 70), (32, 205), (24, 205), (24, 236), (15, 236), (15, 256), (6, 262), (5, 296), (1.5, 304), (0, 350)), axis=320), 0.5)
    p.shine("#FFF0C8", p.canvas.fill(rect(297, 548, 26, 16), rect(307, 572, 6, 32)), 9, 0.9)
    p.skyline(0.9, 305, 30, 120, 0.45)
    p.water(300, "#101C3C")
    return p


def monaco():
    p = Poster("#202C68", "#B878A0", "#FFD08C", "#141838", 18, 340)
    p.sun(170, 500, 40)
    p.peak(0.4, 520, 610, 0.55, rough=16)
    for x, y, colour in ((250, 620, "#FFD870"), (370, 585, "#FF7A9C")):
        rays = [lines(*((x + away * np.cos(turn), y + away * np.sin(turn)) for away in (18, 48))) for turn in np.arange(18) * np.pi / 9]
        p.shine(colour, p.canvas.line(lambda c: [ray(c) for ray in rays], 1.4), 8, 1.2)
    for y, begin in ((440, 400), (410, 300), (380, 150), (350, 20)):
        for x in range(begin, 630, 35):
            p.house(p.chance.choice(["#E8B090", "#F0D4B0", "#D88C78", "#C8A0A0"]), "#84403C", x, y - 24, 32, p.chance.uniform(42, 60), 0.2)
    palace = p.fill("#FFF0D0", rect(215, 322, 170, 70), rect(222, 322, 30, 104), rect(348, 322, 30, 104))
    p.windows(palace, 1, (14, 24), "#B87838")
    for x, y, half in ((237, 426, 17), (363, 426, 17), (300, 392, 36)):
        p.solid("#48A898", tower(x, y, (half, 0), (half * 0.85, half * 0.6), (half * 0.45, half * 1.05), (2, half * 1.25), (0, half * 1.9)), axis=x + 4)
    p.water(322, "#182C64")
    for x, y, s in ((190, 270, 1), (430, 286, 0.7)):
        p.fill("#F8F8FF", polygon([(x + dx * s, y + dy * s) for dx, dy in ((-60, 0), (50, 0), (76, 17), (34, 16), (14, 30), (0, 30), (-8, 40), (-36, 40), (-46, 15), (-62, 14))]))
        p.fill("#203058", rect(x - 34 * s, y + 19 * s, 48 * s, 6 * s))
    return p


def circuit(sky, seed):
    """A road that leads to a starting gantry."""
    p = Poster(*sky, "#122420", seed)
    p.sun(300 + 40 * seed % 170, 500, 44)
    p.clouds("#FFE8D8")
    p.hills(0.25, 400)
    p.firs(0.55, p.hills(0.55, 365, 10), 24, 90)
    p.hills(0.8, 320, 6, 0)
    p.road((340, 322), (310, 260), (290, 140), (300, -10), wide=330)
    p.fill(1.0, rect(130, 190, 14, 270), rect(456, 190, 14, 270), rect(130, 410, 340, 54))
    p.fill("#F2F5F9", *(rect(138 + 18 * i, 419 + 18 * j, 18, 18) for i in range(18) for j in range(2) if (i + j) % 2))
    p.fill(1.0, rect(232, 378, 136, 34))
    p.shine("#34F08C", p.canvas.fill(*(circle(x, 394, 9) for x in range(252, 350, 24))), 10, 1.4)
    for x, y, size in ((110, 120, 70), (500, 130, 64)):
        p.solid("#FF6A36", tower(x, y, (size * 0.45, 0), (size * 0.45, 6), (size * 0.3, 6), (size * 0.06, size)), axis=x + 5)
    return p


PLACES = {
    "UK": midlands, "FRANCE": chamonix, "USA": west_coast, "JAPAN": atsugi, "GERMANY": bavaria, "FINLAND": finland,
    "COLOMBIA": coralina, "NEVADA": nevada, "LONDON": london, "ITALY": milan, "STUTTGART": stuttgart, "UAE": dubai,
    "TOKYO": tokyo, "NEW_YORK": new_york, "MONACO": monaco,
    "UK_NIGHT": lambda: midlands(NIGHT, True), "FRANCE_NIGHT": lambda: chamonix(NIGHT, True), "USA_NIGHT": lambda: west_coast(NIGHT, True),
}


@functools.lru_cache(maxsize=1)
def poster(place):
    return PLACES[place]().picture()


PICTURES = {f"places/Location{place}{use}.jpg": lambda place=place, make=make: make(poster(place))
            for place in PLACES for use, make in (("", lambda picture: picture), ("Locked", locked), ("Backdrop", backdrop))}
# The second campaign begins here. Its tile greys and dims this picture once more, and would make a night black.
PICTURES["places/LocationUK_NIGHTLocked.jpg"] = lambda: poster("UK_NIGHT").convert("L").point(lambda light: round((255 * light) ** 0.5))
PICTURES |= {f"places/{name}.jpg": lambda sky=sky, seed=seed: circuit(sky, seed).picture() for seed, (name, sky) in enumerate(
    {"CampaignTestTracks": DAY, "QuickMatch": DAWN, "QuickMatchEasy": DAY, "QuickMatchNormal": DUSK, "QuickMatchHard": NIGHT}.items())}
