"""The pictures of the store: piles of gold and cash, the layers of flexible packs, and the light when a pack is
opened."""
import functools

import numpy as np
from PIL import Image

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smoothstep
from card_care import draw_light
from packs import HEIGHT, PATTERNS, WIDTH, away, bag, between, floor, seams, show_car, wordmark

WHITE = rgb("#FFFFFF")


def white(canvas, opacity):
    layer = Layer(canvas)
    layer.paint(opacity, WHITE)
    return layer.picture()


# ---- Piles

def add_bundle(canvas, scene, x, y):
    """A bundle of notes, seen from the front and a little from above."""
    left, right, top = x - 56, x + 56, y + 38
    cover = polygon([(left, top), (right, top), (right + 34, top + 26), (left + 34, top + 26)])
    band = [(x - 12, y), (x + 12, y), (x + 12, top), (x + 46, top + 26), (x + 22, top + 26), (x - 12, top)]
    scene.paint(canvas.fill(polygon([(left, y), (right, y), (right, top), (left, top)])),
                rgb("#CFE8D2") * (0.88 + 0.12 * np.sin(canvas.y() * 1.1))[..., None])
    scene.paint(canvas.fill(cover), rgb("#34B56F"))
    scene.paint(canvas.fill(polygon([(right, y), (right + 34, y + 26), (right + 34, top + 26), (right, top)])), rgb("#8FB598"))
    scene.paint(canvas.fill(polygon(band)), rgb("#1E7A49"))
    scene.paint(canvas.line(cover, 1.5) * 0.6, WHITE)


def add_coin(canvas, scene, x, y):
    """A thick coin that lies flat, with the sign of gold on it."""
    def disc(radius, height):
        return polygon([(x + 17 + radius * np.cos(turn), y + height + 0.36 * radius * np.sin(turn)) for turn in np.linspace(0, 2 * np.pi, 60)])

    across = (canvas.x() - x + 40)[..., None] / 114
    scene.paint(np.maximum.reduce([canvas.fill(disc(57, height)) for height in range(20, 54, 3)]), mix(rgb("#F0B030"), rgb("#9A5C06"), across.clip(0, 1)))
    scene.paint(canvas.fill(disc(57, 54)), mix(rgb("#FFE9A8"), rgb("#F2B632"), across.clip(0, 1)))
    scene.paint(canvas.line(disc(45, 54), 3), rgb("#B9770A"))
    sign = [(x + 17 + dx, y + 54 + 0.36 * dy) for dx, dy in ((10, 36), (-24, -6), (-4, -6), (-10, -36), (24, 8), (4, 8))]
    scene.paint(canvas.fill(polygon(sign)), rgb("#B9770A"))


def draw_pile(size, add):
    rows = [[1], [2, 1], [3, 2], [3, 3, 2, 1], [4, 4, 3, 2], [5, 5, 4, 4, 3, 2]][size]
    scale = min(1.15, 550 / (rows[0] * 116 + 50))
    canvas = Canvas(576, 336, scale, (288 / scale - 17, 36 / scale))
    scene = Layer(canvas)
    half = rows[0] * 60
    scene.paint(blur(canvas.fill(polygon([(-half, -8), (half, -8), (half + 44, 26), (-half, 26)])), 8) * 0.6, rgb("#05070B"))
    for row, count in enumerate(rows):
        for place in range(count):
            add(canvas, scene, (place - (count - 1) / 2) * 116, row * 39)
    return scene.picture()


def draw_sign(*strokes):
    canvas = Canvas(96, 96)
    return white(canvas, sum(canvas.line(polygon(stroke), 13) for stroke in strokes))


# ---- The layers of flexible packs. They are drawn in the shape of a pack, and saved as squares.

def squared(picture, size):
    return picture.resize((size, size), Image.LANCZOS)


def draw_layer(opacity):
    """A white layer. `opacity` is a function of x and y, which go from 0 to 1."""
    canvas = Canvas(WIDTH, HEIGHT)
    return squared(white(canvas, opacity(canvas.x() / WIDTH, canvas.y() / HEIGHT)), 512).convert("LA")


def draw_mask():
    canvas = Canvas(WIDTH, HEIGHT)
    y = canvas.y() / HEIGHT
    layer = Layer(canvas)
    layer.paint(canvas.fill(bag()), WHITE * (1 - seams(y))[..., None])
    return squared(layer.picture(), 512)


def draw_logo(points, height=HEIGHT):
    canvas = Canvas(256, 256 * height / WIDTH, 1, (128, 128 * height / WIDTH))
    return squared(white(canvas, canvas.line(circle(0, 0, 112), 12) + canvas.fill(polygon(points))), 256)


def draw_pack_car(car, paint):
    scene = Layer(Canvas(WIDTH, HEIGHT))
    show_car(scene, car, paint, lift=44)
    return squared(scene.picture(), 512)


def draw_ground():
    """The ground under the car. It is dark with a bright edge, so that only the edge shows the strip's colour."""
    canvas = Canvas(WIDTH, HEIGHT)
    x, y = canvas.x() / WIDTH, canvas.y() / HEIGHT
    layer = Layer(canvas)
    level = y - 0.05  # the cars of these layers stand higher than those of whole packs
    layer.paint(floor(x, level - 0.012), WHITE)
    layer.paint(floor(x, level), WHITE * (0.07 + 0.2 * smoothstep(0.12, 0.45, y))[..., None])
    layer.paint(1 - smoothstep(0.108, 0.112, y), WHITE * 0.6)
    return squared(layer.picture(), 512).convert("LA")


def draw_reverse():
    canvas = Canvas(488, 688, 1, (244, 344))
    x, y = canvas.x(), canvas.y()
    outside = np.hypot(np.maximum(np.abs(x) - 229, 0), np.maximum(np.abs(y) - 329, 0))
    chequer = np.sign(np.sin((x + y * 0.21) * 0.07) * np.sin(y * 0.07)) * smoothstep(120, 400, np.hypot(x, y))
    layer = Layer(canvas)
    layer.paint(1 - smoothstep(14, 15.5, outside), rgb("#171C24") * (1.25 - np.hypot(x, y) / 700 + 0.25 * chequer)[..., None])
    return layer.picture()


def draw_halo():
    canvas = Canvas(205, 255, 0.25, (410, 510))
    away = np.hypot(np.maximum(np.abs(canvas.x()) - 235, 0), np.maximum(np.abs(canvas.y()) - 335, 0))
    return white(canvas, (1 - smoothstep(-40, 172, away)) ** 2.4)


def draw_vignette():
    return Image.merge("LA", (Image.new("L", (256, 256)), draw_light(256, lambda away, _: smoothstep(0.2, 1.2, away)).split()[3]))


STAR = [((84 if i % 2 == 0 else 24) * np.sin(i * np.pi / 4), (84 if i % 2 == 0 else 24) * np.cos(i * np.pi / 4)) for i in range(8)]
LOGOS = {
    "Apollo": STAR,
    "Peak": [(-76, -44), (-22, 62), (8, 6), (30, 34), (76, -44)],
    "Bolt": [(22, 84), (-46, -10), (-6, -10), (-22, -84), (46, 16), (6, 16)],
}
LAYERS = {f"PackBG{name}": lambda x, y, pattern=pattern: 0.6 + 0.4 * pattern(x, y) for name, pattern in PATTERNS.items()}
LAYERS.update({
    "PackBGSlanted": lambda x, y: 0.7 * np.exp(-(away(x, y) / 0.36) ** 2),
    "PackCategoryCeramic": lambda x, y: wordmark(44),
    "PackCollectionBar": lambda x, y: between(y, 0.655, 0.661) * between(x, 0.3, 0.7),
})
CARS = [("Stallworth_Highnoon_2020", "F2F5F9"), ("Minazuki_Yamabiko_Diesel_1983", "FFC043"),
        ("Falkenrath_Hochwald_Atelier_1986", "C9D2DF"), ("Pellworth_Whimbrel_1972", "C8102E"),
        ("Itavera_Jatoba_Ethanol_2015", "E07A3F"), ("Aurillon_Ricochet_Turbo_2018", "2E9BFF"),
        ("Harrowgate_Coldharbour_V8_2012", "1FA85B"), ("Montresa_Sciabola_2005", "FF5A36"),
        ("Falkenrath_Sturmhaube_2008", "5B7FA8"), ("Beaurive_Valdore_Hybrid_2017", "8A1F2B"),
        ("Tauernwerk_Almrausch_2009", "FFC043"), ("Bellacosta_Ciliegia_Turbo_1992", "7C41EF")]

PICTURES = {
    "effects/Spark.png": lambda: draw_light(64, lambda away, _: 1.4 * np.clip(1 - away, 0, 1) ** 2),
    "effects/ShockRing.png": lambda: draw_light(
        384, lambda away, _: (0.8 * smoothstep(0.86, 0.93, away) + 0.3 * smoothstep(0.4, 0.93, away)) * (1 - smoothstep(0.93, 0.97, away))),
    "effects/CardHalo.png": draw_halo,
    "effects/Vignette.png": draw_vignette,
    "packs/CardReverse.png": draw_reverse,
    "packs/CardEmblem.png": lambda: draw_logo(STAR, WIDTH),
    "packs/layers/PackAlphaMask.png": draw_mask,
    "packs/layers/PackTierStripe.png": draw_ground,
    "store/Done.png": lambda: draw_sign([(14, 48), (38, 24)], [(38, 24), (82, 72)]),
    "store/Notice.png": lambda: draw_sign([(48, 84), (48, 40)], [(48, 13), (48, 12)]),
}
for size in range(6):
    for kind, add in (("Gold", add_coin), ("Cash", add_bundle)):
        PICTURES[f"store/{kind}{size + 1}.png"] = functools.partial(draw_pile, size, add)
for name, opacity in LAYERS.items():
    PICTURES[f"packs/layers/{name}.png"] = lambda opacity=opacity: draw_layer(opacity)
for name, points in LOGOS.items():
    PICTURES[f"packs/layers/PackLogo{name}.png"] = lambda points=points: draw_logo(points)
for number, car in enumerate(CARS, 1):
    PICTURES[f"packs/layers/PackCar{number:03}.png"] = lambda car=car: draw_pack_car(*car)
