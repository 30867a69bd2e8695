"""The pictures of the game's modes. Only the campaign, which the player should play first, has a warm colour."""
import numpy as np

from canvas import Canvas, Layer, blur, mix, rgb, smooth
from card_cars import stand_car
from icons import ICONS, LINE

WARM, COOL = "#FF5A36", "#3AA0FF"

# A circuit seen from above.
CIRCUIT = [(0.10, 0.30), (0.16, 0.62), (0.30, 0.74), (0.42, 0.58), (0.50, 0.44), (0.62, 0.50), (0.66, 0.72), (0.78, 0.86),
           (0.92, 0.74), (0.90, 0.46), (0.78, 0.30), (0.60, 0.20), (0.36, 0.12), (0.18, 0.14)]


def night(canvas, tint, light=(0.5, 0.75)):
    """A dark background with a glimmer of the mode's colour."""
    x, y = canvas.x() / canvas.size[0], canvas.y() / canvas.size[1]
    scene = Layer(canvas)
    scene.paint(np.ones_like(x), mix(rgb("#141A24"), rgb("#1E2736"), y[..., None]))
    scene.glow(np.exp(-((x - light[0]) ** 2 * 5 + (y - light[1]) ** 2 * 7)) * 0.20, rgb(tint))
    return scene


def draw_campaign(width, height):
    """A track as a line of light in the hills."""
    canvas = Canvas(width, height)
    rng = np.random.default_rng(3)
    scene = night(canvas, WARM, (0.66, 0.62))
    for level, shade, rough in ((0.88, "#1B2331", 0.08), (0.80, "#161D28", 0.05)):
        heights = [(i / 9 * width, height * (level + rough * (rng.random() - 0.5) * 2)) for i in range(10)]
        hill = lambda c: [smooth(heights)(c), c.line_to(width, 0), c.line_to(0, 0), c.close_path()]
        scene.paint(canvas.fill(hill), rgb(shade))

    def place(point):
        """Where a point of the circuit lies in the picture, on the ground in front of the viewer."""
        depth = 0.62 + 0.38 * (1 - point[1])
        return (width * (0.62 + (point[0] - 0.5) * 0.86 * depth), height * (0.40 + point[1] * 0.38 * (1.25 - 0.35 * point[1])))
    track = smooth([place(p) for p in CIRCUIT], closed=True)
    scene.paint(canvas.line(track, 22) * 0.9, rgb("#0D1117"))
    line = canvas.line(track, 4.5)
    scene.glow(blur(line, 7) * 0.9 + blur(line, 26) * 1.5 + blur(line, 80) * 1.4, rgb(WARM))
    scene.paint(line, rgb("#FFE3D8"))
    (x1, y1), (x2, y2) = place((0.50, 0.115)), place((0.505, 0.225))
    scene.paint(canvas.line(lambda c: [c.move_to(x1, y1), c.line_to(x2, y2)], 5), rgb("#FFFFFF"))
    return scene


def draw_sign(name, width, height, tint=COOL):
    """A sign of the interface as a glowing lamp."""
    return draw_lamp(ICONS[name], width, height, tint)


def draw_lamp(sign, width, height, tint=COOL):
    canvas = Canvas(width, height)
    scene = night(canvas, tint, (0.76, 0.58))
    size = height * 0.62
    lines, fills = sign

    def lamp(c):
        c.translate(width * 0.76 - size / 2, height * 0.55 - size / 2)
        c.scale(size / 96, size / 96)
        c.set_line_width(LINE * 0.62)
        for shape in lines:
            shape(c)
            c.stroke()
        for shape in fills:
            shape(c)
            c.fill()
    light = canvas.mask(lamp)
    scene.glow(blur(light, 6) * 0.30 + blur(light, 30) * 0.55, rgb(tint))
    scene.paint(light * 0.85, mix(rgb(tint), rgb("#DCE8F6"), 0.45))
    return scene


def draw_collection(width, height):
    """Three cars, one behind the other."""
    canvas = Canvas(width, height)
    scene = night(canvas, COOL, (0.6, 0.7))
    for name, paint, left, top, share in (("Pellworth_Nuthatch_1964", "2F8F55", 0.50, -0.06, 0.48),
                                          ("Falkenrath_Eisvogel_1974", "D9DEE6", 0.04, -0.02, 0.52),
                                          ("Montresa_Folgorante_Turbo_2022", "F0B81C", 0.33, 0.13, 0.66)):
        stand_car(scene, name, paint, (int(left * width), int(top * height)), int(share * width))
    return scene
