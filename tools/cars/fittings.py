"""The parts that are mounted on a car's sheet metal. A shape is a grid of points, and is mirrored to the car's other
side."""
import numpy as np

PAINT, DARK, STEEL, TYRE = None, "#1b1b1b", "#aeb4bc", "#1e1e1e"
LEATHER = "#a5683a"


def lump(centre, radii, square=0.6, tilt=0):
    """A rounded shape, from a ball (`square` is 1) to a box (near 0). It is tilted about x by that many degrees."""
    def wave(values):
        return np.sign(values) * np.abs(np.round(values, 6)) ** square
    along, around = np.meshgrid(np.linspace(-np.pi / 2, np.pi / 2, 7), np.linspace(0, 2 * np.pi, 13), indexing="ij")
    x, y, z = wave(np.sin(along)), wave(np.cos(along)) * wave(np.cos(around)), wave(np.cos(along)) * wave(np.sin(around))
    y, z, turn = y * radii[1], z * radii[2], np.radians(tilt)
    return np.stack([x * radii[0], y * np.cos(turn) - z * np.sin(turn), y * np.sin(turn) + z * np.cos(turn)], -1) + centre


def turned(centre, profile, axis=0, sides=20):
    """A round shape, as from a lathe. `profile` has pairs (place on the axis, radius); `axis` is 0 for x or 2 for z."""
    angles = np.linspace(0, 2 * np.pi, sides + 1)
    rings = np.array([[(along, radius * np.cos(angle), radius * np.sin(angle)) for angle in angles] for along, radius in profile])
    return (rings if axis == 0 else rings[..., ::-1] * (1, 1, -1)) + centre


def tube(points, radius):
    points = np.array(points, float)
    along = np.gradient(points, axis=0)
    along /= np.linalg.norm(along, axis=1, keepdims=True)
    first = np.cross(along, np.cross(points[1] - points[0], points[-1] - points[1]))
    first /= np.linalg.norm(first, axis=1, keepdims=True)
    angles = np.linspace(0, 2 * np.pi, 7)[None, :, None]
    return points[:, None] + radius * (first[:, None] * np.cos(angles) + np.cross(along, first)[:, None] * np.sin(angles))


def wheel(body, centre):
    radius = body.wheel
    rim = radius * (0.62 if "cladding" in body.has else 0.73)
    yield turned(centre, [(-0.27, 0), (-0.27, radius - 0.03), (-0.24, radius), (-0.04, radius), (0, radius - 0.035), (0, rim)]), TYRE
    yield turned(centre, [(-0.002, rim + 0.006), (0.008, rim - 0.004), (-0.012, rim - 0.02)]), body.rim
    yield turned(centre, [(-0.012, rim - 0.02), (-0.05, rim - 0.025), (-0.05, 0)]), "#0c0c0c"
    yield turned(centre, [(-0.04, rim * 0.74), (-0.04, 0)], sides=12), "#4a4c50"
    yield turned(centre, [(-0.02, 0.07), (0.002, 0.055), (0.004, 0)], sides=8), body.rim
    count, share = body.spokes
    for spoke in range(count):
        def edge(distance, side):
            angle = 2 * np.pi * (spoke + side * share / 2 * (rim / distance) ** 0.7) / count
            return -0.004 - 0.02 * abs(side), distance * np.cos(angle), distance * np.sin(angle)
        yield np.array([[edge(distance, side) for side in (-1, 0, 1)] for distance in (rim - 0.01, 0.05)]) + centre, body.rim


def wheels(body, lower):
    """The shapes and colours of the wheels, each with the place of its axle."""
    for axle in body.axles:
        for shape, color in wheel(body, (lower.half_width(axle) + body.flare - 0.008, body.wheel, axle)):
            yield shape, color, (axle, body.wheel)


def underside(body, lower):
    """Dark blocks under the car, so that nobody looks through the wheel arches."""
    def block(half_width, top, z):
        section = [(0, top), (half_width, top), (half_width, body.sill + 0.02), (0, body.sill + 0.02)]
        return np.array([[(x * wide, y, end) for x, y in section] for end, wide in ((z[0], 0), (z[0], 1), (z[1], 1), (z[1], 0))]), "#080808"
    top = min(body.wheel + lower.arch, lower.belt(body.axles[1]) - 0.02)
    gap = body.wheelbase / 2 - lower.arch
    yield block(body.half_width - 0.12, lower.belt(0) - 0.3, (-gap, gap))
    for axle in body.axles:
        sunk = body.hollow[2] if body.hollow and body.hollow[0] < axle + lower.arch and axle < body.hollow[1] else 0
        yield block(body.half_width - 0.3, min(top, lower.belt(axle) - sunk), (axle - lower.arch - 0.08, axle + lower.arch + 0.08))


def interior(body, lower):
    belt, z = lower.belt(0), body.cabin[2] - 0.72
    for row in [z] + ([z - 0.66] if "rear seats" in body.has else []):
        yield lump((0.33, belt - 0.04, row), (0.22, 0.24, 0.07), tilt=-14), LEATHER
        yield lump((0.33, belt + 0.25, row - 0.06), (0.11, 0.08, 0.05)), LEATHER
        yield lump((0.33, belt - 0.2, row + 0.24), (0.22, 0.06, 0.24)), LEATHER
    if "humps" in body.has:
        yield lump((0.33, belt + 0.1, z - 0.55), (0.19, 0.15, 0.4), 0.95, tilt=-9), PAINT
        yield tube([(0.33 + 0.15 * np.cos(turn), belt + 0.05 + 0.33 * np.sin(turn) ** 0.5, z - 0.19) for turn in np.linspace(0, 3.14, 9)], 0.022), STEEL
    if "folded hood" in body.has:
        yield lump((0, belt + 0.13, body.hollow[0] - 0.14), (0.7, 0.07, 0.2), 0.5), "#26221f"


def driver(body, lower):
    """The driver of an open car, with the steering wheel. These are on the left side only."""
    belt, z = lower.belt(0), body.cabin[2] - 0.54
    yield lump((-0.33, belt, z), (0.22, 0.2, 0.11), 0.75, tilt=-10), "#27344a"
    yield lump((-0.33, belt + 0.32, z + 0.02), (0.115, 0.125, 0.135), 1), "#eeeeea"
    yield lump((-0.33, belt + 0.33, z + 0.085), (0.1, 0.045, 0.085), 0.8), "#10141c"
    yield turned((-0.33, belt + 0.06, z + 0.48), [(0, 0.14), (-0.02, 0.155), (0, 0.17), (0.02, 0.155), (0, 0.14)], 2, 12), DARK


def fittings(body, lower, cabin):
    has, tail, deck = body.has, body.tail, lower.belt(body.tail + 0.2) + body.crown
    _, roof_rear, roof_front, front = body.cabin
    yield from underside(body, lower)
    z = front - 0.52
    yield lump((lower.half_width(z) + 0.06, lower.belt(z) + 0.13, z), (0.1, 0.055, 0.05), 0.7), PAINT
    yield lump((lower.half_width(z) - 0.03, lower.belt(z) + 0.08, z + 0.01), (0.08, 0.025, 0.03)), DARK
    yield lump((lower.half_width(z) + 0.06, lower.belt(z) + 0.13, z - 0.04), (0.08, 0.04, 0.014), 0.5), "#5f7184"
    for x in (0.5, 0.61) if "four pipes" in has else (0.54,) if "pipes" in has else ():
        place = (x, lower.bottom(tail) + 0.06, tail + 0.04)
        yield turned(place, [(-0.25, 0.046), (0, 0.048), (0.002, 0.036)], 2, 10), STEEL
        yield turned(place, [(0, 0.038), (0, 0)], 2, 10), "#050505"
    if "wing" in has:
        yield lump((0, deck + 0.19, tail + 0.2), (0.8, 0.018, 0.15), 0.35, tilt=8), DARK
        yield lump((0.8, deck + 0.19, tail + 0.19), (0.012, 0.06, 0.18), 0.4), PAINT
        yield lump((0.42, deck + 0.07, tail + 0.27), (0.014, 0.13, 0.05), 0.4, tilt=-18), DARK
    if "lip" in has:
        yield lump((0, deck - 0.035, tail + 0.16), (0.62, 0.018, 0.09), 0.6, tilt=16), PAINT
    if "roof spoiler" in has:
        yield lump((0, body.roof - 0.05 - body.roof_arc, roof_rear - 0.06), (body.half_width * body.roof_width * 0.9, 0.024, 0.18), 0.45), DARK if "black roof" in has else PAINT
    if "rails" in has:
        points = cabin.at(np.linspace(1, 2, 9), np.full(9, 1.17))
        points[1:-1, 1] += 0.055
        yield tube(points, 0.02), STEEL
    if "spare wheel" in has:
        place = (0, deck - 0.17, tail + 0.04)
        yield turned(place, [(0, 0.35), (0.19, 0.35), (0.23, 0.31), (0.23, 0.25)], 2), TYRE
        yield turned(place, [(0.23, 0.25), (0.25, 0.22), (0.26, 0)], 2), PAINT
    if "roll bar" in has:
        z, top = body.hollow[1] - 0.08, body.roof + 0.02
        yield tube([(0.8, deck - 0.1, z), (0.7, top - 0.14, z), (0.66, top - 0.04, z), (0.56, top, z), (0, top, z)], 0.036), STEEL
        yield tube([(0.66, top - 0.06, z), (0.7, top - 0.16, z - 0.25), (0.83, deck - 0.06, z - 0.95)], 0.032), STEEL
    if body.is_open:
        yield from interior(body, lower)
