"""The test adverts, with their cars and a road, and the signs of the rewards for watching them."""
import functools

import numpy as np

from campaign_signs import WHITE, sign
from canvas import Canvas, Layer, blur, circle, polygon, rgb, smoothstep
from card_cars import stand_car
from icons import path

CARS = {
    "Montresa": ("Montresa_Folgorante_Turbo_2022", "D8231C"),
    "Fjallborg": ("Fjallborg_Vinterled_Winter_2018", "DDE6F0"),
    "Barqan": ("Barqan_Rimal_V8_2020", "D99A3A"),
    "Falkenrath": ("Falkenrath_Eisvogel_GT_2020", "17B8A6"),
}


def car(name, paint, width=1000):
    scene = Layer(Canvas(width, width * 7 // 10))
    stand_car(scene, name, paint, (0, 0), width)
    return scene.picture()


def road():
    """Streaks of light that come from the horizon. They are grey, because each advert tints them in its maker's
    colour."""
    canvas, chance = Canvas(1920, 1080), np.random.default_rng(7)
    x, y = canvas.x(), canvas.y()
    far_x, horizon = 300, 520
    light = 0.05 + 0.62 * np.exp(-((x - 850) / 900) ** 2 - (np.abs(y - horizon) / np.where(y > horizon, 330, 210)) ** 1.3)
    for strength, width in ((0.16, 2), (0.10, 5), (0.05, 14)):
        ends = [(far_x + 4000 * np.cos(turn), horizon + 4000 * np.sin(turn)) for turn in chance.uniform(-3.4, 0.4, 22)]
        streaks = canvas.line(lambda c: [path((far_x, horizon), end)(c) for end in ends], width)
        light = light + strength * blur(streaks, 2) * smoothstep(60, 600, np.hypot(x - far_x, y - horizon))
    layer = Layer(canvas)
    layer.paint(np.ones_like(light), light.clip(0, 1)[..., None] * rgb(WHITE))
    return layer.picture()


SCREEN = polygon([(12, 26), (12, 70), (84, 70), (84, 26)])
PLAY = polygon([(30, 20), (30, 76), (78, 48)])
PICTURES = {
    "ads/AdvertRoad.jpg": road,
    "ads/CountdownRing.png": lambda: sign((WHITE, 6, circle(48, 48, 44))),
    "ads/UpgradedCar.png": lambda: car("Hoshikawa_Matsukaze_2019", "2A8CFF", width=420),
    "ads/SignVideo.png": lambda: sign((WHITE, 0, SCREEN), (WHITE, 16, SCREEN), (WHITE, -14, polygon([(43, 40), (43, 56), (56, 48)]))),
    "ads/SignPlay.png": lambda: sign((WHITE, 0, PLAY), (WHITE, 12, PLAY)),
    "ads/SignUpgrade.png": lambda: sign((WHITE, 13, path((20, 50), (48, 76), (76, 50)), path((20, 20), (48, 46), (76, 20)))),
    **{f"ads/Advert{maker}.png": functools.partial(car, *CARS[maker]) for maker in CARS},
}
