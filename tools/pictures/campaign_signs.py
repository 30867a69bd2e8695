"""The small pictures of the campaign's screens: stars, prizes, shades, and the backgrounds of the tiles."""
import math

import numpy as np

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from icons import path, star

WHITE, GOLD, DARK = "#FFFFFF", "#FFC043", "#0E1116"


def sign(*strokes):
    """Draws strokes on a field of 96 by 96. A stroke is a colour, a line's width and shapes. With width 0 the shapes
    are filled, and below 0 the lines are cut out."""
    canvas = Canvas(192, 192, 2)
    layer = Layer(canvas)
    for colour, width, *shapes in strokes:
        mask = sum(canvas.line(shape, abs(width)) if width else canvas.fill(shape) for shape in shapes)
        if width < 0:
            layer.alpha = layer.alpha * (1 - mask.clip(0, 1))
        else:
            layer.paint(mask, rgb(colour))
    return layer.picture(2)


def shade(from_top):
    canvas = Canvas(8, 256)
    layer = Layer(canvas)
    up = canvas.y() / 256
    layer.paint(0.8 * smoothstep(0, 1.1, up if from_top else 1 - up), rgb("#080B12"))
    return layer.picture()


def rain():
    canvas, chance = Canvas(384, 272), np.random.default_rng(4)
    layer = Layer(canvas)
    for strength in (0.18, 0.34):
        streaks = [path((x, y), (x - 7, y - 30)) for x, y in chance.random((45, 2)) * (400, 300)]
        layer.paint(strength * canvas.line(lambda c: [streak(c) for streak in streaks], 1.4), rgb("#DCEBFF"))
    return layer.picture()


def sparkle():
    canvas = Canvas(260, 182)
    layer = Layer(canvas)
    for x, y, size in ((36, 124, 11), (226, 118, 14), (244, 40, 8), (92, 150, 7), (24, 30, 7)):
        glint = canvas.fill(polygon([(x + r * math.sin(i * math.pi / 4), y + r * math.cos(i * math.pi / 4))
                                     for i, r in enumerate([size, size / 4.5] * 4)]))
        layer.paint(glint + blur(glint, 4), rgb("#FFF0C0"))
    return layer.picture()


def boss_stage():
    """A chequered flag in a warm spotlight."""
    canvas = Canvas(512, 736)
    x, y = canvas.x(), canvas.y()
    layer = Layer(canvas)
    light = np.exp(-((x - 256) ** 2 + (y - 430) ** 2) / 300 ** 2)
    layer.paint(np.ones_like(x), mix(rgb("#1A1626"), rgb("#E0673C"), light[..., None]))
    waves = np.sin((x + y * 0.3) / 20 + np.sin(y / 90)) * np.sin((y - x * 0.3) / 20 + np.sin(x / 70))
    layer.paint(smoothstep(-0.04, 0.04, waves) * 0.10, rgb(DARK))
    return layer.picture()


def backdrop():
    """A map at night, with contour lines and a route across them."""
    canvas, chance = Canvas(1920, 1080), np.random.default_rng(11)
    height = blur(chance.random((1080, 1920)).astype(np.float32), 70)
    height = blur((height - height.mean()) / height.std() + 9, 14) * 3
    slope = np.hypot(*np.gradient(height)) + 1e-4
    layer = Layer(canvas)
    layer.paint(np.ones_like(height), mix(rgb("#0C1018"), rgb("#172132"), (canvas.y() / 1080)[..., None]))
    layer.paint(smoothstep(1.4, 0.3, np.abs(height % 1 - 0.5) / slope) * 0.13, rgb("#5B86C0"))
    route = canvas.line(smooth([(-20, 420), (380, 330), (760, 560), (1120, 430), (1380, 680), (1640, 560), (1940, 720)]), 2.5)
    layer.glow(route * 0.25 + blur(route, 14) * 1.4, rgb("#FF5A36"))
    return layer.picture()


TICK = path((22, 48), (40, 29), (75, 68))
PICTURES = {
    "campaign/IconStar.png": lambda: sign((GOLD, 0, star(48, 45, 42)), (GOLD, 7, star(48, 45, 42))),
    "campaign/IconStarEmpty.png": lambda: sign(("#1B2230", 0, star(48, 45, 42)), ("#9AA7B8", 5, star(48, 45, 42))),
    "campaign/IconTick.png": lambda: sign((WHITE, 13, TICK)),
    "campaign/RuleMet.png": lambda: sign(("#34D17B", 12, TICK)),
    "campaign/RuleUnmet.png": lambda: sign((DARK, 0, circle(48, 48, 44)), (DARK, -12, path((48, 72), (48, 46)), path((48, 25), (48, 24)))),
    "campaign/RuleCross.png": lambda: sign(("#FF4D5E", 12, path((28, 28), (68, 68)), path((28, 68), (68, 28)))),
    "campaign/PrizeSignCar.png": lambda: sign(
        (WHITE, 0, polygon([(2, 28), (2, 46), (18, 52), (32, 72), (64, 72), (78, 52), (94, 46), (94, 28)])),
        (WHITE, -10, circle(25, 28, 11), circle(71, 28, 11), path((37, 58), (60, 58))), (WHITE, 0, circle(25, 28, 11), circle(71, 28, 11))),
    "campaign/ShadeFromTop.png": lambda: shade(True),
    "campaign/ShadeFromFoot.png": lambda: shade(False),
    "campaign/Rain.png": rain,
    "campaign/Sparkle.png": sparkle,
    "campaign/BossStage.jpg": boss_stage,
    "campaign/CampaignBackdrop.jpg": backdrop,
}
