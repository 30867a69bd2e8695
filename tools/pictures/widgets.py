"""The pictures of small widgets, and of effects that are shown over the screens."""
import math

import numpy as np

from canvas import Canvas, Layer, circle, mix, rgb, smoothstep
from icons import LINE, arc, bolt, box, draw_shapes, path, star
from items import PLAYER_ICONS

WHITE = rgb("#FFFFFF")


def field(size, fine=4):
    """An empty square of 96 by 96 units, for a picture of `size` pixels."""
    canvas = Canvas(size * fine, size * fine, size * fine / 96)
    return canvas, Layer(canvas)


def white(layer, fine=4):
    layer.color[:] = 1
    return layer.picture(fine)


def draw_sign(*lines):
    canvas, sign = field(96)
    for line in lines:
        sign.paint(canvas.line(line, LINE + 1), WHITE)
    return white(sign)


def draw_dial():
    """The face of a rev counter. The game writes the levels on it."""
    canvas, dial = field(1120, 1)
    dial.paint(canvas.fill(circle(48, 48, 47.5)), rgb("#202733"))
    dial.paint(canvas.fill(circle(48, 48, 26)), rgb("#171C24"))
    dial.paint(canvas.line(circle(48, 48, 47), 1), rgb("#2E3744"))
    for tick in range(0, 360, 6):
        x, y = math.sin(math.radians(tick)), math.cos(math.radians(tick))
        inner = 43.6 if tick % 30 == 0 else 45
        dial.paint(canvas.line(path((48 + inner * x, 48 + inner * y), (48 + 46 * x, 48 + 46 * y)), 0.35), rgb("#5B6676"))
    dial.paint(canvas.line(arc(48, 48, 47, 76, 104), 1), rgb("#FF5A36"))
    dial.paint(canvas.fill(path((46.6, 54), (48, 77), (49.4, 54), close=True), circle(48, 54, 3)), rgb("#FF5A36"))
    dial.paint(canvas.fill(circle(48, 54, 1.2)), rgb("#171C24"))
    dial.alpha *= smoothstep(45, 51, canvas.y())
    return dial.picture()


def draw_banknote():
    canvas, note = field(128)
    note.paint(canvas.fill(box(4, 24, 88, 48, 6)), rgb("#34D17B"))
    note.paint(canvas.line(box(11, 31, 74, 34, 3), 2.5), rgb("#17874A"))
    note.paint(canvas.fill(circle(48, 48, 12), circle(22, 48, 3.5), circle(74, 48, 3.5)), rgb("#17874A"))
    note.paint(canvas.fill(circle(48, 48, 7)), rgb("#9DF0C1"))
    return note.picture(4)


def draw_coin():
    canvas, coin = field(128)
    light = ((canvas.y() - canvas.x()) / 160 + 0.5)[..., None]
    coin.paint(canvas.fill(circle(48, 48, 34)), mix(rgb("#E59A12"), rgb("#FFE08A"), light))
    coin.paint(canvas.line(circle(48, 48, 26), 3), rgb("#B9770A"))
    coin.paint(canvas.fill(bolt(48, 48, 0.46)), rgb("#B9770A"))
    return coin.picture(4)


def draw_star():
    canvas, sign = field(128)
    sign.paint(canvas.fill(star(48, 46, 38)), WHITE)
    return white(sign)


def draw_chevrons():
    """The sign of experience."""
    canvas, sign = field(128)
    for y in (34, 56, 78):
        sign.paint(canvas.line(path((22, y), (48, y - 18), (74, y)), 10), WHITE)
    return white(sign)


def draw_glow():
    canvas, glow = field(64, 1)
    glow.paint(smoothstep(48, 0, np.hypot(canvas.x() - 48, canvas.y() - 48)) ** 2, WHITE)
    return white(glow, 1)


def draw_gradient():
    canvas = Canvas(128, 2)
    gradient = Layer(canvas)
    gradient.paint((canvas.x() / 128) ** 2, WHITE)
    return white(gradient, 1)


def draw_ring():
    canvas, ring = field(192)
    ring.paint(canvas.line(circle(48, 48, 40), 10), WHITE)
    return white(ring)


PICTURES = {
    "widgets/Search.png": lambda: draw_sign(circle(42, 54, 24), path((60, 36), (80, 16))),
    "widgets/Clock.png": lambda: draw_sign(circle(48, 48, 38), path((48, 70), (48, 48), (64, 38))),
    "widgets/NoSignal.png": lambda: draw_sign(*(arc(48, 20, radius, 45, 135) for radius in (2, 20, 38, 56)),
                                              path((18, 84), (78, 16))),
    "widgets/Dial.png": draw_dial,
    "effects/Banknote.png": draw_banknote,
    "effects/Coin.png": draw_coin,
    "effects/Star.png": draw_star,
    "effects/Chevrons.png": draw_chevrons,
    "effects/Wheel.png": lambda: draw_shapes(*PLAYER_ICONS["Wheel"][1:], 128),
    "effects/Glow.png": draw_glow,
    "effects/SpinnerGradient.png": draw_gradient,
    "effects/SpinnerRing.png": draw_ring,
}
