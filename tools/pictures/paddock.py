"""The paddock at night: the lit pits, and a car on the wet lane in front of them."""
import numpy as np
from PIL import Image

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep
from card_cars import stand_car

WIDTH, HEIGHT = 1920, 1080
GROUND = 430  # the height of the buildings' foot above the lower edge
BAY = 236     # width of one garage
FINE = 4 / 3  # the finished picture is larger by this: as the game shows it, so that the car's outline stays sharp
HERO = "Hoshikawa_Harukaze_Hybrid_2018"


def noise(rng, cells, size=(HEIGHT, WIDTH)):
    coarse = Image.fromarray(rng.random((cells[1], cells[0]), np.float32))
    return np.asarray(coarse.resize(size[::-1], Image.BICUBIC))


def car_from_the_front(left, ground):
    body = smooth([(left, ground + 4, 1), (left - 1, ground + 26), (left + 12, ground + 35), (left + 78, ground + 35),
                   (left + 91, ground + 26), (left + 90, ground + 4, 1)], closed=True)
    cabin = smooth([(left + 10, ground + 33, 1), (left + 22, ground + 55), (left + 45, ground + 58),
                    (left + 68, ground + 55), (left + 80, ground + 33, 1)], closed=True)
    return body, cabin


def draw_buildings(rng):
    canvas = Canvas(WIDTH, HEIGHT)
    x, y = canvas.x(), canvas.y()
    scene = Layer(canvas)
    high = smoothstep(GROUND, HEIGHT, y)
    scene.paint(np.ones_like(x), mix(rgb("#18202F"), rgb("#080B11"), high[..., None]))

    # The grandstand far behind, with its floodlights.
    stand = polygon([(0, GROUND), (0, 760), (420, 812), (980, 838), (1530, 806), (1920, 748), (1920, GROUND)])
    scene.paint(canvas.fill(stand), rgb("#0C1119"))
    rows = 0.5 + 0.5 * np.sin(y / 3.1)
    crowd = (noise(rng, (480, 270)) > 0.78) * rows
    scene.paint(canvas.fill(stand) * crowd * smoothstep(640, 700, y) * 0.10, rgb("#8FB2DD"))
    for mast, tall in ((250, 985), (1010, 1030), (1690, 975)):
        scene.paint(canvas.line(lambda c: [c.move_to(mast, 700), c.line_to(mast, tall)], 5), rgb("#0A0E14"))
        lamps = [circle(mast + 17 * (column - 2), tall - 13 * row, 4.6) for column in range(5) for row in range(3)]
        light = canvas.fill(*lamps)
        scene.paint(light, rgb("#F4F8FF"))
        scene.glow(blur(light, 14) * 1.8 + blur(light, 60) * 6, rgb("#9CC2FF"))
        scene.glow(blur(light, 190) * 22, rgb("#3F6EAE"))

    # The pits: garages on the ground floor, and a floor of glass above them.
    roof, floor = GROUND + 292, GROUND + 176
    scene.paint(canvas.fill(lambda c: c.rectangle(0, GROUND, WIDTH, roof - GROUND)), rgb("#0F141C"))
    glass = canvas.fill(lambda c: c.rectangle(0, floor + 26, WIDTH, roof - floor - 42))
    inside = 0.35 + 0.65 * noise(rng, (26, 2))
    scene.paint(glass, mix(rgb("#101722"), rgb("#3C5270"), (inside * smoothstep(floor, roof, y))[..., None]))
    scene.paint(glass * (np.abs((x % 59) - 29.5) > 27.5), rgb("#0B0F15"))
    for bay in range(-1, WIDTH // BAY + 2):
        left = bay * BAY + 34
        open_door = lambda c, l=left: c.rectangle(l, GROUND, BAY - 34, 138)
        door = canvas.fill(open_door)
        warm = rng.random() * 0.35 + 0.65
        shade = mix(rgb("#5B3A22"), rgb("#FFD9A8"), (smoothstep(GROUND + 10, GROUND + 160, y) * 0.85)[..., None])
        if bay % 4 == 2:
            warm, shade = 0.2, mix(rgb("#1A2432"), rgb("#2E4058"), smoothstep(GROUND, GROUND + 140, y)[..., None])
        scene.paint(door, shade * warm)
        parked = left + 34 + rng.random() * 62
        scene.paint(canvas.fill(*car_from_the_front(parked, GROUND)) * 0.88, rgb("#15110F"))
        eyes = canvas.fill(circle(parked + 13, GROUND + 25, 3), circle(parked + 77, GROUND + 25, 3))
        scene.paint(eyes * 0.5, rgb("#FFE9C8"))
        scene.paint(canvas.fill(lambda c, l=left: c.rectangle(l + 4, GROUND, 22, 62)) * 0.7, rgb("#2A1C14"))
        tube = canvas.fill(lambda c, l=left: c.rectangle(l + 22, GROUND + 122, BAY - 78, 5))
        scene.paint(tube * min(warm * 1.3, 1), rgb("#FFF4E2"))
        scene.glow(blur(tube, 10) * warm + blur(tube, 44) * 1.5 * warm, rgb("#FFB469") * 0.8)
        number = canvas.fill(lambda c, l=left: c.rectangle(l + 2, GROUND + 148, 46, 14))
        scene.paint(number, rgb("#2A3646"))
    for level, color, width in ((roof - 8, "#FF5A36", 4), (floor + 12, "#3AA0FF", 2.5)):
        strip = canvas.line(lambda c: [c.move_to(-10, level), c.line_to(WIDTH + 10, level)], width)
        scene.paint(strip, mix(rgb(color), rgb("#FFFFFF"), 0.25))
        scene.glow(blur(strip, 9) * 0.9 + blur(strip, 50) * 1.0, rgb(color) * 0.8)
    return canvas, scene


def soften(scene, radius):
    """Blurs the scene, because a photograph of a car has its background out of focus."""
    scene.color = np.dstack([blur(scene.color[..., i], radius) for i in range(3)])


def draw_ground(canvas, scene, rng):
    """Wet asphalt, which mirrors the buildings. The mirror image is stretched towards the viewer."""
    y = canvas.y()
    depth = np.clip((GROUND - y) / GROUND, 0, 1)
    source = np.clip(HEIGHT - GROUND - (GROUND - np.arange(GROUND)[::-1] - 0.5) * 0.95, 0, HEIGHT - GROUND - 1).astype(int)
    mirror = np.zeros_like(scene.color)
    mirror[HEIGHT - GROUND:] = scene.color[source]
    mirror = np.dstack([blur(blur_down(mirror[..., i]), 3) for i in range(3)])
    wet = smoothstep(0.30, 0.75, 0.55 * noise(rng, (16, 20)) + 0.45 * noise(rng, (60, 90)))
    strength = mix(0.85, 0.16, np.sqrt(depth)) * mix(0.5, 1.0, wet)
    asphalt = mix(rgb("#131924"), rgb("#090C12"), depth[..., None]) * (0.90 + 0.2 * noise(rng, (960, 540)))[..., None]
    ground = (y < GROUND).astype(np.float32)[..., None]
    scene.color = scene.color * (1 - ground) + (asphalt + mirror * strength[..., None]) * ground


def blur_down(data, reach=46):
    """Blurs only in the vertical direction."""
    from canvas import box
    for _ in range(2):
        data = box(data, reach, 0)
    return data


def draw_markings(canvas, scene):
    """The lines of the pit lane, and the corner of a grid box."""
    def paint_line(points, opacity):
        mask = blur(canvas.fill(polygon(points)), 1.2)
        scene.paint(mask * opacity * 0.8, rgb("#C3CEDD"))
    paint_line([(0, 384), (WIDTH, 384), (WIDTH, 378), (0, 378)], 0.30)
    paint_line([(0, 214), (WIDTH, 214), (WIDTH, 199), (0, 199)], 0.34)


def enlarged(scene):
    canvas = Canvas(WIDTH * FINE, HEIGHT * FINE, FINE)
    fine = Layer(canvas)
    fine.paint(np.ones_like(fine.alpha), np.dstack([
        np.asarray(Image.fromarray(scene.color[..., i]).resize(canvas.size, Image.BICUBIC)) for i in range(3)]))
    return canvas, fine


def draw_paddock(left, lit=1.0, darkness=1.0):
    rng = np.random.default_rng(7)
    canvas, scene = draw_buildings(rng)
    soften(scene, 2.2)
    draw_ground(canvas, scene, rng)
    draw_markings(canvas, scene)
    scene.color *= darkness
    canvas, scene = enlarged(scene)
    stand_car(scene, HERO, "FF4A1E", (round(left * FINE), round(282 * FINE)), round(940 * FINE), lit, is_parked=True)
    x, y = canvas.x() / WIDTH, canvas.y() / HEIGHT
    corner = smoothstep(0.25, 0.95, np.hypot((x - 0.42) * 1.15, (y - 0.48) * 1.2))
    scene.color *= mix(1.0, 0.42, corner)[..., None]
    scene.color += (rng.random(canvas.size[::-1], np.float32)[..., None] - 0.5) * 0.012  # hides colour bands
    return scene
