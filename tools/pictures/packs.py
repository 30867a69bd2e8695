"""Card packs: sealed bags with the car that gives them their theme."""
import numpy as np

from canvas import Canvas, Layer, blur, mix, polygon, rgb, smoothstep
from cars import STYLES, compose, draw_car

# As the sheet "CarPacks" names them: colour of the bag, car and its paint.
PACKS = {
    "CityStarter": ("#3AA0FF", "Hatchback", "#F2F5F9"),
    "WeekendStarter": ("#34D17B", "Roadster", "#FFC043"),
    "CountryStarter": ("#8B5E34", "SUV", "#34D17B"),
    "FirstWin": ("#FF5A36", "Hatchback", "#C8102E"),
    "BarnFind": ("#7A6A55", "Pickup", "#5B7FA8"),
    "ClubNight": ("#4A5FC1", "Saloon", "#C9D2DF"),
    "Trackside": ("#2E8F8A", "Coupe", "#FFC043"),
    "Paddock": ("#5B6676", "Coupe", "#FF5A36"),
    "Grandstand": ("#7C41EF", "Coupe", "#F2F5F9"),
    "WinnersCircle": ("#C9A227", "Coupe", "#A8392F"),
    "GoldenAge": ("#B08D57", "Cabriolet", "#7A1F2B"),
    "SummerRoads": ("#66C7F4", "Cabriolet", "#FF5A36"),
    "MudandDust": ("#8B5E34", "Pickup", "#E07A5F"),
    "PluggedIn": ("#34D17B", "Saloon", "#3AA0FF"),
    "RisingSun": ("#D7263D", "Coupe", "#F2F5F9"),
    "DolceVita": ("#2F7D4F", "Roadster", "#C8102E"),
}
FALLBACK = ("#5B6676", "Saloon", "#9AA7B8")  # for packs without a picture of their own
WIDTH, HEIGHT, TEETH = 640, 880, 22


def bag(inset=0.0):
    """Its ends are pressed together and cut in a zigzag."""
    left, right = 40 + inset, WIDTH - 40 - inset
    step = (right - left) / TEETH
    top = [(left + i * step, HEIGHT - 30 - inset - (i % 2) * 12) for i in range(TEETH + 1)]
    bottom = [(right - i * step, 30 + inset + (i % 2) * 12) for i in range(TEETH + 1)]
    return polygon(top + bottom)


def draw_pack(tint, style, paint_color):
    canvas = Canvas(WIDTH, HEIGHT)
    x, y = canvas.x() / WIDTH, canvas.y() / HEIGHT
    shape = canvas.fill(bag())
    scene = Layer(canvas)

    # The foil swells in the middle and is flat where it is pressed together.
    sheen = np.exp(-((x - 0.30) ** 2) * 42) * 0.30 + np.exp(-((x - 0.86) ** 2) * 160) * 0.12
    shade = 0.36 + 0.30 * smoothstep(0.0, 0.9, y) - 0.55 * (x - 0.5) ** 2
    foil = rgb("#0E1116") + (rgb(tint) - rgb("#0E1116")) * shade[..., None] + sheen[..., None] * mix(rgb(tint), 1, 0.4) * 0.6
    scene.paint(shape, foil)
    seam = (smoothstep(0.886, 0.892, y) + 1 - smoothstep(0.108, 0.114, y)) * shape
    scene.paint(seam * (0.30 + 0.22 * np.sin(y * HEIGHT * 0.9)), rgb("#0E1116"))

    # A road of light behind the car.
    road = canvas.fill(polygon([(40, 250), (WIDTH - 40, 380), (WIDTH - 40, 452), (40, 322)])) * shape
    scene.glow((blur(road, 26) * 0.22 + road * 0.10) * shape, mix(rgb(tint), 1, 0.25))

    paint, details = draw_car(STYLES[style], 208)
    car = np.asarray(compose(paint, details, paint_color).picture(2), np.float32) / 255
    top, left = HEIGHT - 330 - car.shape[0], (WIDTH - car.shape[1]) // 2
    mask, colors = np.zeros(shape.shape, np.float32), np.zeros(scene.color.shape, np.float32)
    rows, columns = slice(top, top + car.shape[0]), slice(left, left + car.shape[1])
    mask[rows, columns], colors[rows, columns] = car[..., 3], car[..., :3]
    scene.paint(blur(mask, 14) * 0.5 * shape, rgb("#0E1116"))
    scene.paint(mask * shape, colors)
    return scene


def draw_panel(*look):
    """The middle of the bag, for wide places."""
    return draw_pack(*look).picture(2).crop((24, 120, WIDTH // 2 - 24, 300))


PICTURES = {"Fallback.png": lambda: draw_pack(*FALLBACK).picture(2)}
for pack, look in PACKS.items():
    PICTURES[f"packs/{pack}.png"] = lambda look=look: draw_pack(*look).picture()
    PICTURES[f"packs/{pack}Panel.jpg"] = lambda look=look: draw_panel(*look)
