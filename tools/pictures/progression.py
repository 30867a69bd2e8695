"""The signs of leaderboards and achievements, and the wrapped gift for days with a mystery."""
import numpy as np

from canvas import Canvas, Layer, mix, polygon, rgb
from icons import arc, box, draw_shapes, path, star

PODIUM = [path((10, 14), (10, 40), (35, 40), (35, 54), (61, 54), (61, 32), (86, 32), (86, 14), close=True),
          path((35, 14), (35, 40)), path((61, 14), (61, 32))]
LICENCE = [box(8, 20, 80, 56, 8), arc(32, 55, 7, 0, 360), arc(32, 28, 13, 20, 160),
           path((56, 57), (76, 57)), path((56, 41), (70, 41))]
MEDAL = [arc(48, 58, 29, 0, 360), path((33, 32), (28, 7), (48, 17), (68, 7), (63, 32))]
NIGHT, VIOLET, GOLD, WHITE = rgb("#140E2B"), rgb("#7C41EF"), rgb("#FFC043"), rgb("#F2F5F9")


def draw_mystery_gift():
    canvas = Canvas(960, 1344, 4)  # 240 by 336 units
    card = Layer(canvas)
    x, y = canvas.x(), canvas.y()
    rays = 0.85 + 0.15 * np.sign(np.sin(12 * np.arctan2(y - 190, x - 120)))
    glow = np.exp(-((x - 120) ** 2 + (y - 190) ** 2) / 16000) * rays
    card.paint(canvas.fill(box(0, 0, 240, 336, 0)), NIGHT + (VIOLET - NIGHT) * 0.8 * glow[..., None])

    def lit(shape, color, bottom, top):
        light = np.clip(0.6 + 0.4 * (y - bottom) / (top - bottom), 0, 1)[..., None]
        card.paint(canvas.fill(shape), NIGHT + (color - NIGHT) * light)

    paper = mix(VIOLET, WHITE, 0.25)
    lit(box(58, 108, 124, 104, 8), paper, 108, 212)
    card.paint(canvas.fill(box(58, 196, 124, 10, 0)), mix(NIGHT, VIOLET, 0.55))
    lit(box(48, 204, 144, 30, 6), mix(paper, WHITE, 0.25), 190, 234)
    lit(box(108, 204, 24, 30, 0), GOLD, 190, 234)
    for side in (-1, 1):
        loop = [(120, 236), (120 + side * 26, 272), (120 + side * 46, 266), (120 + side * 46, 244)]
        lit(polygon(loop), GOLD, 220, 272)
    lit(box(109, 230, 22, 20, 7), mix(GOLD, WHITE, 0.35), 220, 250)
    card.paint(canvas.line(arc(120, 166, 16, -80, 175), 9), WHITE)
    card.paint(canvas.fill(box(115, 139, 9, 15, 4), box(114.5, 121, 10, 10, 5)), WHITE)
    card.paint(canvas.fill(star(36, 272, 9), star(206, 290, 7), star(210, 150, 8), star(28, 140, 6)), mix(GOLD, WHITE, 0.4))
    return card.picture(2)


PICTURES = {
    "progression/IconFirstWeek.png": lambda: draw_shapes(LICENCE, [], 96),
    "progression/IconAchievements.png": lambda: draw_shapes(MEDAL, [star(48, 58, 17)], 96),
    "progression/IconLeaderboards.png": lambda: draw_shapes(PODIUM, [star(48, 76, 15)], 96),
    "progression/MysteryGift.png": draw_mystery_gift,
}
