"""Tall pictures like travel posters: a sky, rows of silhouettes that get darker towards the viewer, and a road.

Coordinates are in pixels of a 600 by 800 picture, and y points upwards. A tile covers the top 170 pixels with its name
and the lowest 250 with its prizes, and a locked tile only shows x from 130 to 470. So put a place's landmarks in the
middle.
"""
import numpy as np
from PIL import Image, ImageFilter, ImageOps

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep

WIDTH, HEIGHT, FINE = 600, 800, 1.25
LAMP, ASPHALT = "#FFD68A", "#20222E"


def rect(left, bottom, width, height):
    return polygon([(left, bottom), (left + width, bottom), (left + width, bottom + height), (left, bottom + height)])


def tower(x, y, *outline):
    """A symmetrical tower. `outline` has pairs (half width, height), from the ground up."""
    return polygon([(x + w, y + h) for w, h in outline] + [(x - w, y + h) for w, h in reversed(outline)])


def lines(*points):
    return lambda c: [c.new_sub_path()] + [c.line_to(*point) for point in points]


class Poster:
    def __init__(self, zenith, middle, horizon, land, seed=1, horizon_at=360):
        self.canvas = Canvas(WIDTH * FINE, HEIGHT * FINE, FINE)
        self.layer = Layer(self.canvas)
        self.x, self.y = self.canvas.x(), self.canvas.y()
        self.chance = np.random.default_rng(seed)
        self.horizon, self.middle, self.land = rgb(horizon), rgb(middle), rgb(land)
        up = ((self.y - horizon_at) / (HEIGHT - horizon_at))[..., None]
        low = mix(self.horizon, self.middle, smoothstep(0, 0.5, up))
        self.layer.paint(np.ones_like(self.x), mix(low, rgb(zenith), smoothstep(0.3, 1.05, up)))

    # ---- Paint

    def tone(self, near):
        """The colour of things at a distance. `near` goes from 0, far away in the haze, to 1."""
        return mix(mix(self.horizon, self.middle, 0.55), self.land, near)

    def colour(self, colour):
        return rgb(colour) if isinstance(colour, str) else self.tone(colour)

    def fill(self, colour, *shapes, opacity=1):
        mask = self.canvas.fill(*shapes)
        self.layer.paint(mask * opacity, self.colour(colour))
        return mask

    def solid(self, colour, *shapes, axis):
        """Fills shapes, with the side to the right of the axis in the shade."""
        mask = self.fill(colour, *shapes)
        self.layer.paint(mask * (self.x > axis) * 0.28, self.land)
        return mask

    def line(self, colour, width, *shapes):
        self.layer.paint(self.canvas.line(lambda c: [shape(c) for shape in shapes], width), self.colour(colour))

    def shine(self, colour, mask, reach=6, strength=1.0):
        self.layer.paint(mask, rgb(colour))
        self.layer.glow(blur(mask.astype(np.float32), reach * FINE) * strength, rgb(colour))

    def noise(self, wavelength, octaves=4):
        """Random heights along the width of the picture, from -1 to 1."""
        def wave(length):
            knots = np.arange(-length, WIDTH + 2 * length, length) - self.chance.random() * length
            return np.interp(self.x[0], knots, self.chance.uniform(-1, 1, len(knots)))
        return sum(wave(wavelength / 2.2 ** i) / 2.1 ** i for i in range(octaves))[None, :] / 1.3

    # ---- The sky

    def sun(self, x, y, radius, colour="#FFF0C8"):
        away = np.hypot(self.x - x, self.y - y)
        self.layer.glow(0.36 * np.exp(-np.maximum(away - radius, 0) / (radius * 1.2 + 40)), rgb(colour))
        self.layer.paint(smoothstep(radius + 0.8, radius - 0.8, away), rgb(colour))

    def stars(self):
        places = self.chance.random((130, 3)) * (WIDTH, 340, 0.9) + (0, 460, 0.4)
        self.layer.glow(self.canvas.fill(*(circle(*place) for place in places)) * smoothstep(440, 700, self.y), rgb("#DDE6FF"))

    def clouds(self, colour, count=5):
        for x, y, length in self.chance.random((count, 3)) * (WIDTH, 190, 90) + (0, 480, 50):
            for shift, rise, share in ((0, 0, 1), (0.3, 9, 0.55), (-0.5, -8, 0.7)):
                across = (self.x - x - shift * length) / (length * share)
                self.layer.paint(0.32 * smoothstep(1, 0.8, across ** 2 + ((self.y - y - rise) / 6) ** 2), rgb(colour))

    # ---- The land

    def ground(self, colour, top, mist=0.3):
        """Fills everything below the line `top`, with mist that gets denser further down."""
        mask = smoothstep(0.7, -0.7, self.y - top)
        depth = smoothstep(0, 130, np.mean(top) + 20 - self.y)[..., None]
        self.layer.paint(mask, mix(self.colour(colour), self.horizon, mist * depth))
        return mask

    def hills(self, colour, level, swell=18, mist=0.2):
        turn = self.chance.uniform(0, 6, 2)
        top = level + swell * (np.sin(self.x[:1] / 105 + turn[0]) + 0.4 * np.sin(self.x[:1] / 47 + turn[1]))
        self.ground(colour, top, mist)
        return top

    def peak(self, colour, x, top, slope, snow=0, rough=13, snow_colour="#FFF4EE"):
        outline = top - np.abs(self.x[:1] - x) * slope + rough * self.noise(48)
        mask = self.ground(colour, outline, 0)
        if snow:
            self.layer.paint(mask * smoothstep(-1, 1, self.y - top + snow - 26 * self.noise(30, 2)), rgb(snow_colour))
        crest = x + np.interp(top - self.y, np.arange(0, 800, 32), self.chance.uniform(-16, 16, 25) * (np.arange(25) > 0) + np.arange(25) * 5)
        self.layer.paint(mask * smoothstep(-0.7, 0.7, self.x - crest) * 0.34, mix(self.land, self.middle, 0.4))
        self.layer.paint(mask * smoothstep(top - 110, 300, self.y) * 0.55, self.horizon)

    def water(self, level, colour):
        """Water, which mirrors what has been drawn before it."""
        row = int((HEIGHT - level) * FINE)
        rows = np.arange(row, self.x.shape[0])
        ripples = self.chance.normal(0, 1, len(rows)).repeat(2)[:len(rows)] * (1.5 + (rows - row) / 22)
        columns = (np.arange(self.x.shape[1])[None, :] + ripples[:, None]).astype(int).clip(0, self.x.shape[1] - 1)
        mirrored = self.layer.color[(2 * row - 1 - rows).clip(0)[:, None], columns]
        self.layer.color[row:] = mix(mirrored, rgb(colour), (0.38 + 0.5 * (rows - row) / len(rows))[:, None, None])

    def firs(self, colour, top, size, count=40, span=(0, WIDTH)):
        trees = []
        for x, scale in zip(self.chance.uniform(*span, count), self.chance.uniform(0.6, 1.2, count) * size):
            y = top if np.isscalar(top) else top[0, int(np.clip(x, 0, WIDTH - 1) * FINE)]
            outline = [(0.03, -0.2), (0.03, 0.05), (0.26, 0.05), (0.11, 0.36), (0.19, 0.35), (0.06, 0.66), (0.12, 0.65), (0, 1)]
            trees.append(tower(x, y - 3, *((w * scale, h * scale) for w, h in outline)))
        self.fill(colour, *trees)

    def tree(self, colour, x, y, size):
        crown = [circle(x + dx * size, y + (0.72 + dy) * size, r * size)
                 for dx, dy, r in self.chance.uniform((-0.38, -0.2, 0.14), (0.38, 0.22, 0.24), (16, 3))]
        self.fill(colour, tower(x, y - 8, (size * 0.07, 0), (size * 0.03, size * 0.7)), *crown)

    def palm(self, colour, x, y, size, lean=0.15):
        top = np.array((x + lean * size, y + size))
        self.line(colour, size / 26, smooth([(x, y), (x + lean * size * 0.25, y + size / 2), tuple(top)]))
        for turn in np.radians((-20, 12, 45, 78, 108, 140, 170, 203)):
            out = np.array((np.cos(turn), np.sin(turn))) * size * 0.36
            self.fill(colour, smooth([(*top, 0), tuple(top + out * 0.55 + (0, size * 0.05)), (*(top + out - (0, size * 0.11)), 0),
                                      tuple(top + out * 0.5 - (0, size * 0.005))], closed=True))

    # ---- What people have built

    def windows(self, mask, share, size=(7, 9), colour=LAMP):
        lit = self.chance.random((HEIGHT, WIDTH))[(self.y / size[1]).astype(int), (self.x / size[0]).astype(int)]
        panes = (self.x / size[0] % 1 > 0.5) * (self.y / size[1] % 1 > 0.5) * (lit < share) * (0.4 + 0.6 * lit / share)
        self.shine(colour, panes * (blur(mask, 2) > 0.93), 3, 0.5)

    def skyline(self, colour, level, low, high, lit=0.3, wide=(22, 46)):
        blocks, x = [rect(0, 0, WIDTH, level)], -10
        while x < WIDTH:
            width, height = self.chance.uniform(*wide), self.chance.uniform(low, high)
            blocks += [rect(x, level - 1, width, height), rect(x + width * 0.25, level, width * 0.5, height + self.chance.uniform(0, 14))]
            x += width + self.chance.uniform(-3, 4)
        mask = self.fill(colour, *blocks)
        if lit:
            self.windows(mask * (self.y > level), lit)

    def house(self, wall, roof, x, y, width, height, pitch=0.4):
        self.solid(wall, rect(x - width / 2, y, width, height), axis=x + width * 0.2)
        self.fill(roof, tower(x, y + height, (width * 0.6, 0), (width * 0.1, width * pitch)))
        panes = [rect(x + dx * width - 2, y + up, 4, 6) for dx in (-0.28, 0, 0.28) for up in np.arange(6, height - 8, 13)]
        self.fill(LAMP, *(pane for pane in panes if self.chance.random() < 0.7))

    def road(self, *points, wide=150):
        """A road from the distance to the viewer, with the light trails of headlamps and tail lamps."""
        steps = np.linspace(0, 1, 200)
        knots = np.linspace(0, 1, len(points))
        x, y = (np.polyval(np.polyfit(knots, [point[i] for point in points], len(points) - 1), steps) for i in (0, 1))
        half = 2 + wide * ((y[0] - y) / (y[0] - y[-1])).clip(0) ** 1.25

        def band(left, right):
            return polygon([*zip(x + half * left, y), *zip((x + half * right)[::-1], y[::-1])])
        self.fill(ASPHALT, band(-1, 1))
        self.fill("#E8ECF2", band(-0.95, -0.92), band(0.92, 0.95), opacity=0.55)
        self.shine("#FFE9C0", self.canvas.fill(band(-0.58, -0.54), band(-0.32, -0.28)), 5, 1.3)
        self.shine("#FF5A36", self.canvas.fill(band(0.28, 0.32), band(0.54, 0.58)), 5, 2)

    def picture(self):
        return self.layer.picture().convert("RGB")


def locked(picture):
    """The poster of a locked place, as if in moonlight."""
    return ImageOps.colorize(ImageOps.autocontrast(picture.convert("L")), "#0E131C", "#66758C", "#2E3A4E")


def backdrop(picture):
    """A dim blur of the poster's colours, as the background of the screen with the place's matches."""
    strip = picture.crop((0, picture.height // 5, picture.width, picture.height * 2 // 3)).resize((640, 360))
    dimmed = Image.blend(strip.filter(ImageFilter.GaussianBlur(14)), Image.new("RGB", strip.size, "#0B0E14"), 0.7)
    dimmed.info["quality"] = 96
    return dimmed
