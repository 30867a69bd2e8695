"""The pictures of card packs: sealed bags of bright foil, each with its own pattern and a car that stands for its
theme."""
import functools

import numpy as np

from canvas import Canvas, Layer, blur, mix, polygon, rgb, smoothstep
from card_cars import stand_car
from logo import draw_word

WIDTH, HEIGHT, TEETH = 640, 880, 22
ASPECT = HEIGHT / WIDTH
INK, WHITE = rgb("#0B0E14"), rgb("#FFFFFF")
STAGE = 0.31  # the height at which the car stands; the game writes the pack's name below it


def between(value, low, high):
    return smoothstep(low - 0.002, low + 0.002, value) * (1 - smoothstep(high - 0.002, high + 0.002, value))


def sharp(wave, softness=0.12):
    return smoothstep(-softness, softness, wave)


def away(x, y):
    """The distance from the point behind the car."""
    return np.hypot(x - 0.5, (y - 0.56) * ASPECT)


# A pattern is a function that returns the brightness at x and y, which go from 0 to 1.
PATTERNS = {
    "Rays": lambda x, y: sharp(np.sin(np.arctan2((y - 0.5) * ASPECT, x - 0.5) * 16)),
    "Lines": lambda x, y: sharp(np.sin((y - x * 0.17) * 110) - 0.2),
    "Dots": lambda x, y: sharp(np.cos(x * 88) + np.cos(y * 88 * ASPECT) - 2.3 + 2.2 * y, 0.16),
    "Rings": lambda x, y: sharp(np.sin(away(x, y) * 52), 0.08),
    "Chevrons": lambda x, y: sharp(np.sin((y + np.abs(x - 0.5) * 0.55) * 46), 0.07),
    "Chequers": lambda x, y: sharp(np.sin((x - y * 0.25) * 30) * np.sin((y + 0.025 * np.sin(x * 8)) * 41), 0.05),
    "Waves": lambda x, y: sharp(np.sin(y * 62 + 1.8 * np.sin(x * 13 + y * 6)), 0.1),
    "Peaks": lambda x, y: sum(sharp(top - 0.1 * np.abs((x * count + top * 7) % 2 - 1) - y, 0.002) for top, count in
                              ((0.8, 3), (0.73, 5), (0.66, 7))) / 3,
    "Sunset": lambda x, y: sharp(0.34 - away(x, y - 0.04), 0.002) * sharp(np.sin(y * 150) + (y - 0.56) * 9, 0.2),
}

# The packs, by their names in the sheet "CarPacks". Each has the foil's deep and bright colour, its pattern, the car
# and its paint.
PACKS = {
    "CityStarter": ("#0B3E9E", "#4CC3FF", "Dots", "Bellacosta_Limoncina_1985", "FFD23F"),
    "WeekendStarter": ("#086B4B", "#6CF0A0", "Waves", "Dunmarra_Quoll_1984", "E8402A"),
    "CountryStarter": ("#8A3D0C", "#FFC65C", "Peaks", "Thornby_Moorman_Diesel_1984", "2F8F5B"),
    "FirstWin": ("#B3200C", "#FFA24C", "Chequers", "Dunmarra_Numbat_Turbo_1988", "F2F5F9"),
    "BarnFind": ("#6B3410", "#F2B45A", "Rays", "Ironvale_Stockyard_1956", "3F8FB5"),
    "ClubNight": ("#231A8C", "#E05CFF", "Sunset", "Dunmarra_Brolga_1999", "DDE4EE"),
    "Trackside": ("#045C63", "#3FF0D8", "Chevrons", "Pellworth_Turnstone_1983", "FFC043"),
    "MotorShow": ("#7A0F4E", "#FF9AD0", "Lines", "Beaurive_Belvigne_2016", "3AA0FF"),
    "PrivateCollection": ("#1B1B22", "#E8C46A", "Chequers", "Montresa_Sciabola_2005", "FFC043"),
    "Paddock": ("#1C2C48", "#8FB4E8", "Lines", "Falkenrath_Eisvogel_S_1999", "FF5A36"),
    "Grandstand": ("#3F0F9E", "#B98CFF", "Rings", "Almadora_Golondrina_2010", "F2F5F9"),
    "WinnersCircle": ("#8A5400", "#FFE680", "Rays", "Falkenrath_Lindwurm_2017", "B3121F"),
    "GoldenAge": ("#5C1424", "#F0B878", "Rings", "Beaurive_Clairvigny_1961", "F3E7C9"),
    "SummerRoads": ("#0A66B8", "#FFE9A0", "Sunset", "Bellacosta_Albicocca_S_1996", "FF5A36"),
    "MudandDust": ("#66300F", "#FF9A4C", "Peaks", "Minazuki_Kamoshika_Rally_1994", "1F5FD0"),
    "PluggedIn": ("#05524F", "#B6FF4C", "Dots", "Jadranik_Munja_Electric_2016", "2E9BFF"),
    "RisingSun": ("#A10A24", "#FFE2D8", "Rays", "Hoshikawa_Akatombo_Atelier_1993", "F2F5F9"),
    "DolceVita": ("#0B6136", "#E6FFD8", "Waves", "Montresa_Ardimento_1963", "D0101E"),
}
FALLBACK = ("#26344C", "#9FB4D4", "Lines", "Saebyeok_Haetbit_1999", "C9D2DF")  # for packs without a picture


def bag():
    """The shape of the bag. Its ends are pressed together and cut in a zigzag."""
    left, right = 40, WIDTH - 40
    step = (right - left) / TEETH
    top = [(left + i * step, HEIGHT - 30 - (i % 2) * 12) for i in range(TEETH + 1)]
    bottom = [(right - i * step, 30 + (i % 2) * 12) for i in range(TEETH + 1)]
    return polygon(top + bottom)


def seams(y):
    """The darkness of the ribs at the pressed ends."""
    return (1 - between(y, 0.11, 0.89)) * (0.3 + 0.22 * np.sin(y * 500))


def floor(x, y):
    """The dark ground under the car, on which the pack's name can be read."""
    return 1 - smoothstep(-0.002, 0.002, y - STAGE - 0.05 - (x - 0.5) * 0.12)


def wordmark(height):
    """The game's name across the top of the bag."""
    word, _ = draw_word("GRIDLANE", height, height * 0.16)
    word = np.asarray(word.crop(word.getbbox()), np.float32) / 255
    mask = np.zeros((HEIGHT, WIDTH), np.float32)
    top, left = 124, (WIDTH - word.shape[1]) // 2
    mask[top:top + word.shape[0], left:left + word.shape[1]] = word
    return mask


def show_car(scene, car, paint, lift=0):
    """Stands a car on the ground. The longest ones, too, have some room beside them, also in a panel."""
    stand_car(scene, car, paint, (21, 264 - lift), 590, lit=1.22)


@functools.lru_cache(maxsize=1)
def draw_pack(deep, bright, pattern, car, paint):
    canvas = Canvas(WIDTH, HEIGHT)
    x, y = canvas.x() / WIDTH, canvas.y() / HEIGHT
    deep, bright = rgb(deep), rgb(bright)
    light = np.exp(-(away(x, y) / 0.46) ** 2)
    scene = Layer(canvas)
    scene.paint(np.ones_like(x), deep)
    scene.paint(light * 0.62 + PATTERNS[pattern](x, y) * (0.10 + 0.30 * light), bright)

    ground = floor(x, y)
    scene.paint(ground, mix(INK, deep, 0.25) + deep * (0.55 * smoothstep(0.12, 0.45, y))[..., None])
    scene.paint(np.clip(floor(x, y - 0.008) - ground, 0, 1), mix(bright, WHITE, 0.4))
    scene.paint(1 - smoothstep(0.108, 0.112, y), mix(deep, bright, 0.25))
    name = wordmark(58)
    scene.paint(blur(name, 8) * 0.7, deep * 0.5)
    scene.paint(name, WHITE)
    show_car(scene, car, paint)

    scene.paint(seams(y), INK)
    scene.paint(0.9 * (x - 0.5) ** 2, INK)  # the bag swells in the middle
    scene.alpha = canvas.fill(bag())
    return scene


def draw_panel(*look):
    """The middle part of a pack's picture, for wide places."""
    return draw_pack(*look).picture().crop((48, 300, WIDTH - 48, 660))


PICTURES = {"Fallback.png": lambda: draw_pack(*FALLBACK).picture(2)}
for pack, look in PACKS.items():
    PICTURES[f"packs/{pack}.png"] = lambda look=look: draw_pack(*look).picture()
    PICTURES[f"packs/{pack}Panel.jpg"] = lambda look=look: draw_panel(*look)
PICTURES["packs/ClubNightSmall.png"] = lambda: draw_pack(*PACKS["ClubNight"]).picture().resize((186, 256))
