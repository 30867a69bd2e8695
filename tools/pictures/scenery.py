"""The textures of the tracks: the grain of ground and road, the sky, and the spectators. Shaders add the colours."""
import cairo
import numpy as np
from PIL import Image

SIZE = 256


def noise(seed, finest, coarsest, size=SIZE, slope=1.0, stretch=1.0):
    """Noise that repeats without a seam. Its details are between `finest` and `coarsest` pixels large. Its mean is 0,
    and its standard deviation 1."""
    across, up = np.meshgrid(np.fft.fftfreq(size), np.fft.fftfreq(size))
    frequency = np.hypot(across, up * stretch) + 1e-6
    weights = frequency ** -slope * np.exp(-(frequency * finest) ** 2) * (1 - np.exp(-(frequency * coarsest) ** 4))
    field = np.fft.ifft2(np.fft.fft2(np.random.default_rng(seed).normal(size=(size, size))) * weights).real
    return field / field.std()


def cells(seed, count):
    """Scatters points, and returns for each pixel the distances to the two nearest, and the shade of the nearest."""
    chance = np.random.default_rng(seed)
    pixels = np.stack(np.meshgrid(np.arange(SIZE), np.arange(SIZE)), -1)
    nearest, second, shade = np.full((SIZE, SIZE), 1e9), np.full((SIZE, SIZE), 1e9), np.zeros((SIZE, SIZE))
    for point in chance.uniform(0, SIZE, (count, 2)):
        distance = np.hypot(*np.moveaxis((pixels - point + SIZE / 2) % SIZE - SIZE / 2, -1, 0))
        shade = np.where(distance < nearest, chance.normal(), shade)
        nearest, second = np.minimum(nearest, distance), np.minimum(second, np.maximum(nearest, distance))
    return nearest, second, shade


def to_image(*channels):
    return Image.fromarray((np.clip(np.stack(channels, -1), 0, 1) * 255 + 0.5).astype(np.uint8))


def grain(fine, seed):
    """A texture whose red has the fine detail, green has tufts and clods, and blue has broad patches."""
    return to_image(*(0.5 + 0.17 * (field - field.mean()) / field.std() for field in (fine, noise(seed, 7, 40), noise(seed + 1, 22, 160))))


def pebbles():
    nearest, second, shade = cells(1, 1100)
    return shade * 0.6 + np.minimum(second - nearest, 2) + noise(2, 1, 5) * 0.25


def cracks():
    nearest, second, shade = cells(3, 14)
    return np.exp(-(second - nearest + noise(4, 6, 40) * 1.2) ** 2 / 1.5) * 4 + shade * 0.35 + noise(5, 2, 60, stretch=7) * 0.4


def ripples():
    return np.sin(np.arange(SIZE)[:, None] * 2 * np.pi * 13 / SIZE + noise(6, 30, 110) * 2.2) + noise(7, 1, 4) * 0.45


def slabs():
    lines = np.arange(SIZE) % (SIZE // 2) < 2
    shades = np.kron(np.array([[0.5, -0.3], [-0.5, 0.2]]), np.ones((SIZE // 2, SIZE // 2)))
    return shades - 3 * (lines[:, None] | lines[None, :]) + noise(8, 1, 12) * 0.35


def layers():
    field = noise(9, 2, 60, stretch=0.16)
    return np.round(field * 1.2) * 0.7 - 1.3 * np.exp(-(field * 7) ** 2) + noise(10, 1.5, 14) * 0.3


def sky():
    """A texture whose red has the clouds, green has how much light they get, and blue has the stars."""
    clouds = noise(11, 3, 190, 512, 1.55)
    soft = noise(11, 9, 190, 512, 1.55)
    chance = np.random.default_rng(12)
    stars = (chance.random((512, 512)) > 0.9975) * chance.random((512, 512)) ** 2
    return to_image(0.5 + 0.15 * clouds, 0.55 + 0.3 * (soft - np.roll(soft, (5, 3), (0, 1))), stars)


def spectators():
    """Four people, one in the middle of each quarter of the picture. The upper two cheer."""
    shirt, skin, dark = (1, 0, 0), (0, 1, 0), (0, 0, 1)
    surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, SIZE, SIZE)
    pen = cairo.Context(surface)
    pen.set_line_cap(cairo.LINE_CAP_ROUND)

    def stroke(color, width, *points):
        pen.set_source_rgb(*color)
        pen.set_line_width(width)
        for point in points:
            pen.line_to(*point)
        pen.stroke()

    hanging, raised, folded = ((0.16, 0.55), (0.16, 0.43)), ((0.18, 0.77), (0.2, 0.94)), ((0.17, 0.55), (0.03, 0.58))
    for quarter, arms in enumerate(((raised, raised), (hanging, raised), (hanging, hanging), (folded, folded))):
        pen.identity_matrix()
        pen.translate(SIZE * (0.25 + quarter % 2 / 2), SIZE * (0.5 + quarter // 2 / 2))
        pen.scale(SIZE / 2, -SIZE / 2)
        for side in (-1, 1):
            stroke(dark, 0.1, (side * 0.05, 0.42), (side * 0.065, 0.05))
        stroke(shirt, 0.22, (0, 0.49), (0, 0.61))
        for side, (elbow, hand) in zip((-1, 1), arms):
            stroke(skin, 0.055, (side * elbow[0], elbow[1]), (side * hand[0], hand[1]))
            stroke((0.8, 0, 0), 0.075, (side * 0.09, 0.67), (side * elbow[0], elbow[1]))
        stroke(shirt if quarter == 1 else dark, 0.135, (0, 0.805), (0, 0.806))
        stroke(skin, 0.115, (0, 0.77), (0, 0.78))
    return Image.frombuffer("RGBA", (SIZE, SIZE), bytes(surface.get_data()), "raw", "BGRa", 0, 1)


PICTURES = {
    "scenery/GrainAsphalt.png": lambda: grain(noise(20, 1.2, 7, slope=0.3), 21),
    "scenery/GrainGrass.png": lambda: grain(noise(30, 1.8, 14, slope=0.7), 31),
    "scenery/GrainDirt.png": lambda: grain(noise(40, 1.5, 24, stretch=3) + np.maximum(noise(43, 3, 8) - 1.6, 0) * 4, 41),
    "scenery/GrainGravel.png": lambda: grain(pebbles(), 51),
    "scenery/GrainSand.png": lambda: grain(ripples(), 61),
    "scenery/GrainIce.png": lambda: grain(cracks(), 71),
    "scenery/GrainPaving.png": lambda: grain(slabs(), 81),
    "scenery/GrainRock.png": lambda: grain(layers(), 91),
    "scenery/Sky.png": sky,
    "scenery/Spectators.png": spectators,
}
