"""The light behind a prize, and the burst of an upgrade. Both are white: the game gives them their colour."""
import numpy as np

from canvas import Canvas, Layer, rgb, smoothstep


def draw_light(size, brightness):
    """`brightness` is a function of the distance from the middle, which is 1 at the edge, and of the angle."""
    canvas = Canvas(size, size, size / 2, (1, 1))
    x, y = canvas.x(), canvas.y()
    light = Layer(canvas)
    light.paint(np.clip(brightness(np.hypot(x, y), np.arctan2(y, x)), 0, 1), rgb("#FFFFFF"))
    return light.picture()


def rays(away, angle):
    beams = smoothstep(-0.5, 0.5, np.sin(angle * 16))
    return (1 - smoothstep(0.05, 1, away)) ** 2 * (0.6 + 0.3 * beams)


def burst(away, angle):
    ring = np.exp(-((away - 0.62) / 0.035) ** 2) + 0.3 * np.exp(-((away - 0.55) / 0.14) ** 2)
    sparks = smoothstep(0.96, 0.995, np.cos(angle * 12)) * smoothstep(0.68, 0.76, away)
    return (ring + sparks) * (1 - smoothstep(0.88, 1, away))


PICTURES = {
    "effects/AwardRays.png": lambda: draw_light(640, rays),
    "effects/UpgradeBurst.png": lambda: draw_light(320, burst),
}
