"""The light behind a prize. It is white: the game gives it its colour."""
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


PICTURES = {
    "effects/AwardRays.png": lambda: draw_light(640, rays),
}
