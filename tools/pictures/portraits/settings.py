"""The places where cars are photographed, and the camera."""
import math

import numpy as np

from .terms import LUMINANCE, linear

HILLS, PEAKS, TOWERS, PINES, MESAS, STANDS, SEA, RING, ARCHES, BEAMS, AURORA = range(11)

# Each place has a skyline, the colours of zenith, horizon, sun, land and ground, and how wet and how rough the ground
# is.
SETTINGS = {
    "dusk city":    (TOWERS, "232A52", "C4806E", "FFB070", "1A1C30", "4A4C58", 0.34, 0),
    "night city":   (TOWERS, "0F1C38", "4A7CA8", "70A8D8", "101A2A", "404A5A", 0.40, 0),
    "coast":        (SEA, "2A4670", "E0A878", "FFC880", "2A3446", "58565A", 0.24, 0),
    "downs":        (HILLS, "34608E", "C4CCBC", "FFE8B0", "2C4430", "56585A", 0.10, 0),
    "pass":         (PEAKS, "24487C", "A4BCD4", "FFF0D8", "26344A", "50545C", 0.16, 0),
    "alpenglow":    (PEAKS, "2C2858", "CC8C90", "FFB890", "28223C", "504C58", 0.26, 0),
    "circuit":      (STANDS, "142442", "6C8CB0", "A0C0E0", "182628", "484C56", 0.28, 0),
    "late circuit": (STANDS, "2A2448", "D08858", "FFA850", "20222A", "4C4A50", 0.28, 0),
    "highway":      (MESAS, "2C4C70", "E0A468", "FFC070", "54302A", "5A5250", 0.10, 0),
    "desert":       (MESAS, "34608C", "DCBC90", "FFE0A0", "6C402C", "8C6C4C", 0.00, 0.6),
    "forest":       (PINES, "2C4C5C", "A8BCB0", "F8E8B8", "142820", "605444", 0.00, 0.9),
    "snow":         (PINES, "284470", "B0C0D8", "FFE0C8", "283C50", "98A4B8", 0.00, 0.2),
}
# Only legends stand here.
STAGES = {
    "gold ring":    (RING, "0A0A12", "3A2A1C", "FFB040", "101014", "24242A", 0.50, 0),
    "blue ring":    (RING, "080C18", "18304C", "58B8FF", "0C1018", "20262E", 0.50, 0),
    "red arches":   (ARCHES, "100A10", "38181C", "FF5A48", "140C10", "28222A", 0.50, 0),
    "teal arches":  (ARCHES, "08101A", "143640", "38E0C8", "0C161C", "20282C", 0.50, 0),
    "gold beams":   (BEAMS, "0C0A10", "40301C", "FFC060", "12100E", "2A2826", 0.50, 0),
    "violet beams": (BEAMS, "0C0818", "30205C", "A878FF", "100C1C", "242230", 0.50, 0),
    "aurora":       (AURORA, "081028", "18404C", "50FFB0", "0C1824", "2C3844", 0.45, 0),
    "rose aurora":  (AURORA, "100C30", "4C2C5C", "FF70C0", "14102C", "302C44", 0.45, 0),
}
PIT_LANE = (STANDS, "14203A", "A08060", "FFB469", "101620", "30384A", 0.50, 0)
HAUNTS = [
    (lambda car: car.is_legend, list(STAGES)),
    (lambda car: car.version == "Winter", ["snow"]),
    (lambda car: car.row["Tyres"] == "Offroad", ["desert", "forest", "forest", "desert", "snow"]),
    (lambda car: car.row["Tyres"] == "Slicks" or car.is_racer, ["circuit", "late circuit"]),
    (lambda car: car.row["Tyres"] == "All-Surface", ["forest", "snow", "pass", "downs", "alpenglow"]),
    (lambda car: car.kind == "MUSCLE", ["highway", "dusk city", "late circuit"]),
    (lambda car: car.is_open or car.year < 1970, ["coast", "downs", "alpenglow", "pass"]),
    (lambda car: car.is_sporty, ["night city", "alpenglow", "circuit", "pass", "coast", "dusk city"]),
    (lambda car: True, ["dusk city", "night city", "downs", "coast", "highway", "pass"]),
]
ANGLE = (39, 49)  # between the car's nose and the camera, in degrees
LEGENDARY_ANGLES = (ANGLE, (58, 68), (24, 30), (134, 142))  # from the side, from the front, from behind
DISTANCE = 9.0  # from the camera to the car, in metres


def hue(light):
    return np.sqrt(light / light.sum())


def lights_of(place):
    skyline, *colours, wet, rough = place
    lights = zip(("zenith", "horizon", "sunlight", "land", "ground"), map(linear, colours))
    return dict(lights, skyline=skyline, wet=wet, rough=rough)


def setting(car):
    """Picks two places that suit the car, and takes the one against which its paint stands out more. If the car is
    dark, the ground is lit."""
    paint = car.figures["paint"]
    haunts = next(names for suits, names in HAUNTS if suits(car))
    lights = lights_of(max(
        ((SETTINGS | STAGES)[name] for name in car.chance.sample(haunts, min(2, len(haunts)))),
        key=lambda place: np.linalg.norm(hue(linear(place[2])) - hue(paint)) + car.chance.uniform(0, 0.25)))
    if lights["ground"].max() < 0.15:
        lights["ground"] *= np.interp(paint @ LUMINANCE, (0.02, 0.12), (2.1, 1))
    return dict(lights, sunAt=car.chance.uniform(-0.24, 0.24), seed=car.chance.uniform(1, 90))


def camera(car, aspect, angles=(ANGLE,)):
    """Looks at the car from one of the angles. The car fills the width, or a little less if it is small. The sky
    above it stays free for the signs of the card."""
    f = car.figures
    turn = math.radians(car.chance.uniform(*(car.chance.choice(angles) if len(angles) > 1 else angles[0])))
    middle = np.array([f["carLength"] / 2, f["height"] / 2, 0])
    eye = middle + DISTANCE * np.array([math.cos(turn), 0, math.sin(turn)])
    eye[1] = f["height"] * 0.55 + 0.62
    ahead = (middle - eye) / np.linalg.norm(middle - eye)
    right = np.cross(ahead, (0, 1, 0))
    corners = np.array([(x, 0, z) for x, width in ((0.1, 1), (f["carLength"] - f["sweep"] * 0.7, 0.9))
                        for z in (f["halfWidth"] * width, -f["halfWidth"] * width)]) - eye
    across = corners @ right / (corners @ ahead)
    left_end, right_end = across.min(), across.max()
    filled = np.interp(f["carLength"], (3, 4.5), (0.72, 0.86))
    zoom = min(filled / (right_end - left_end), 0.56 / aspect * DISTANCE / f["height"])
    target = middle + right * DISTANCE * (left_end + right_end) / 2
    target[1] = 0.235 / aspect * DISTANCE / zoom + 0.02
    return dict(eye=eye, target=target, zoom=zoom, lightSide=1 if turn < 2 else -1)


def card_scene(car, aspect):
    """Where the car stands on its card, and from where it is seen there."""
    place = setting(car)
    return dict(place, **camera(car, aspect, LEGENDARY_ANGLES if car.is_legend else (ANGLE,)))
