"""What screens wear for some weeks of the year."""
import numpy as np

from canvas import Canvas, Layer, blur, circle, rgb

WIDTH, HEIGHT = 1920, 120  # hangs from the roof of the pits in HomeBackdrop.jpg
COLOURS = ["#FFD9A0", "#FFD9A0", "#FF7A52", "#FFD9A0", "#FFD9A0", "#7CC0FF"]


def draw_winter_lights():
    """Strings of small lamps from post to post, as soft as the buildings that they hang on."""
    canvas = Canvas(WIDTH, HEIGHT)
    layer = Layer(canvas)
    span, sag = 240, 52
    hang = lambda x: HEIGHT - 12 - sag * (1 - (2 * (x % span) / span - 1) ** 2)
    wire = lambda c: [c.line_to(x, hang(x)) for x in range(-4, WIDTH + 8, 4)]
    layer.paint(blur(canvas.line(wire, 2), 1) * 0.8, rgb("#05070B"))
    for colour in dict.fromkeys(COLOURS):
        lamps = [(x, hang(x) - 5) for i, x in enumerate(range(15, WIDTH, 30)) if COLOURS[i % len(COLOURS)] == colour]
        shapes = canvas.fill(*(circle(x, y, 4) for x, y in lamps))
        layer.paint(blur(shapes, 7) * 1.3, rgb(colour))
        layer.paint(blur(shapes, 1), np.minimum(rgb(colour) * 1.15, 1))
    return layer.picture()


PICTURES = {"WinterLights.png": draw_winter_lights}
