"""Cars seen from the side, one for each body style, which are printed on packs. Each has two layers: the paint in
white, for the game to tint, and everything else above it."""
import math

import numpy as np

from canvas import Canvas, Layer, blur, circle, mix, polygon, rgb, smooth, smoothstep

# Points are in metres, from the car's rear end and from the road. `body` is the upper edge of the body below the
# windows, from the rear bumper to the front one. `roof` is the edge of the cabin, from the foot of the rear window to
# that of the windscreen. `doors` are the places where doors begin and end. A point with a third number is a corner.
STYLES = {
    "Coupe": dict(
        axles=(0.98, 3.62), wheel=0.345, sill=0.19, doors=(1.72, 3.0), lamps=(0.84, 0.60),
        body=[(0.10, 0.24), (0.03, 0.42), (0.0, 0.62), (0.05, 0.915, 1), (0.34, 0.955), (0.90, 0.95), (1.60, 0.925),
              (2.40, 0.905), (3.10, 0.885), (3.62, 0.82), (4.06, 0.72), (4.36, 0.60), (4.49, 0.46), (4.47, 0.30),
              (4.40, 0.22)],
        roof=[(0.34, 0.92, 1), (0.95, 1.115), (1.50, 1.225), (2.00, 1.25), (2.42, 1.185), (2.80, 1.03),
              (3.16, 0.84, 1)]),
    "Saloon": dict(
        axles=(1.02, 3.86), wheel=0.335, sill=0.20, doors=(1.42, 2.30, 3.16), lamps=(0.90, 0.70),
        body=[(0.10, 0.26), (0.02, 0.45), (0.0, 0.68), (0.04, 1.00, 1), (0.40, 1.045), (0.95, 1.03), (1.60, 0.99),
              (2.50, 0.975), (3.30, 0.96), (3.95, 0.90), (4.40, 0.81), (4.64, 0.68), (4.72, 0.50), (4.68, 0.30),
              (4.60, 0.23)],
        roof=[(0.62, 1.00, 1), (1.05, 1.22), (1.45, 1.385), (1.95, 1.435), (2.45, 1.415), (2.85, 1.27),
              (3.38, 0.92, 1)]),
    "Hatchback": dict(
        axles=(0.76, 3.36), wheel=0.325, sill=0.20, doors=(1.10, 1.95, 2.80), lamps=(0.98, 0.74),
        body=[(0.08, 0.26), (0.0, 0.45), (0.0, 0.72), (0.07, 1.04), (0.40, 1.06), (1.00, 1.03), (1.90, 1.00),
              (2.80, 0.975), (3.35, 0.93), (3.80, 0.84), (4.08, 0.72), (4.20, 0.52), (4.17, 0.32), (4.10, 0.23)],
        roof=[(0.06, 1.00, 1), (0.20, 1.28), (0.36, 1.42, 1), (0.95, 1.485), (1.60, 1.48), (2.15, 1.41), (2.52, 1.26),
              (3.02, 0.92, 1)]),
    "Estate": dict(
        axles=(1.02, 3.84), wheel=0.335, sill=0.20, doors=(1.40, 2.28, 3.14), lamps=(0.96, 0.70),
        body=[(0.08, 0.26), (0.0, 0.45), (0.0, 0.72), (0.07, 1.02), (0.45, 1.04), (1.10, 1.015), (1.90, 0.99),
              (2.60, 0.975), (3.30, 0.96), (3.95, 0.90), (4.40, 0.81), (4.64, 0.68), (4.72, 0.50), (4.68, 0.30),
              (4.60, 0.23)],
        roof=[(0.10, 1.00, 1), (0.26, 1.26), (0.46, 1.40, 1), (1.10, 1.465), (1.90, 1.47), (2.45, 1.42), (2.85, 1.27),
              (3.38, 0.92, 1)]),
    "Roadster": dict(
        axles=(0.86, 3.20), wheel=0.325, sill=0.17, doors=(1.36, 2.42), lamps=(0.74, 0.60), open=(1.02, 2.66),
        body=[(0.10, 0.22), (0.02, 0.40), (0.0, 0.58), (0.05, 0.82, 1), (0.35, 0.885), (0.85, 0.90), (1.40, 0.855),
              (2.10, 0.845), (2.75, 0.855), (3.25, 0.80), (3.65, 0.70), (3.92, 0.56), (4.02, 0.42), (4.00, 0.28),
              (3.92, 0.20)]),
    "Cabriolet": dict(
        axles=(1.00, 3.74), wheel=0.34, sill=0.19, doors=(1.66, 2.98), lamps=(0.84, 0.66), open=(0.98, 3.22),
        body=[(0.10, 0.25), (0.02, 0.44), (0.0, 0.64), (0.04, 0.94, 1), (0.45, 0.985), (1.00, 0.98), (1.70, 0.945),
              (2.50, 0.935), (3.25, 0.925), (3.82, 0.87), (4.26, 0.77), (4.52, 0.64), (4.62, 0.48), (4.58, 0.30),
              (4.50, 0.22)]),
    "SUV": dict(
        axles=(0.98, 3.76), wheel=0.385, sill=0.30, doors=(1.40, 2.26, 3.10), lamps=(1.14, 0.92),
        body=[(0.10, 0.40), (0.02, 0.58), (0.0, 0.86), (0.06, 1.18), (0.45, 1.20), (1.20, 1.185), (2.20, 1.17),
              (3.10, 1.155), (3.70, 1.12), (4.25, 1.04), (4.54, 0.90), (4.66, 0.66), (4.63, 0.46), (4.54, 0.36)],
        roof=[(0.08, 1.14, 1), (0.24, 1.44), (0.42, 1.60, 1), (1.00, 1.675), (1.80, 1.68), (2.42, 1.62), (2.82, 1.44),
              (3.28, 1.10, 1)]),
    "MPV": dict(
        axles=(0.92, 3.72), wheel=0.335, sill=0.21, doors=(1.34, 2.24, 3.12), lamps=(1.08, 0.80),
        body=[(0.08, 0.28), (0.0, 0.48), (0.0, 0.80), (0.05, 1.08), (0.50, 1.09), (1.30, 1.07), (2.30, 1.04),
              (3.20, 1.02), (3.75, 0.97), (4.20, 0.86), (4.44, 0.72), (4.52, 0.52), (4.48, 0.32), (4.40, 0.24)],
        roof=[(0.05, 1.04, 1), (0.14, 1.40), (0.30, 1.60, 1), (1.00, 1.675), (1.80, 1.67), (2.45, 1.57), (2.95, 1.34),
              (3.56, 0.95, 1)]),
    "Pickup": dict(
        axles=(1.20, 4.20), wheel=0.395, sill=0.36, doors=(2.06, 2.82, 3.58), lamps=(1.06, 0.98),
        body=[(0.10, 0.44), (0.02, 0.60), (0.0, 0.86), (0.0, 1.16, 1), (0.60, 1.17), (1.50, 1.17), (2.40, 1.17),
              (3.40, 1.165), (4.20, 1.13), (4.78, 1.07), (5.06, 0.94), (5.16, 0.70), (5.13, 0.50), (5.04, 0.40)],
        roof=[(1.66, 1.13, 1), (1.74, 1.58), (1.92, 1.74, 1), (2.40, 1.795), (2.90, 1.77), (3.26, 1.58),
              (3.72, 1.12, 1)]),
    "Van": dict(
        axles=(1.02, 4.02), wheel=0.35, sill=0.24, doors=(1.80, 2.95, 3.78), lamps=(1.12, 0.86), windows=2.95,
        body=[(0.06, 0.30), (0.0, 0.50), (0.0, 0.85), (0.02, 1.16), (0.60, 1.17), (1.60, 1.165), (2.80, 1.15),
              (3.70, 1.13), (4.20, 1.06), (4.58, 0.92), (4.78, 0.72), (4.84, 0.52), (4.80, 0.34), (4.72, 0.27)],
        roof=[(0.02, 1.12, 1), (0.05, 1.70), (0.16, 1.96, 1), (1.00, 2.02), (2.10, 2.02), (2.90, 1.95), (3.30, 1.72),
              (3.98, 1.05, 1)]),
}
MARGIN = 0.35  # metres around the car, for shadow and lights
SHINE = [(0, .08), (.10, .13), (.26, .30), (.38, .27), (.50, .36), (.62, .55), (.69, .92), (.725, 1), (.765, .62),
         (.86, .47), (.95, .56), (1, .74)]  # brightness of the paint from the sill (0) to the shoulder (1)


def bounds(style):
    xs = [p[0] for p in style["body"]]
    top = max(p[1] for p in style["body"] + style.get("roof", []))
    return min(xs), max(xs), top + (0.36 if "open" in style else 0)


def draw_car(style, scale):
    """Returns the layers of paint and details. `scale` is the number of pixels for a metre."""
    rear, front, top = bounds(style)
    canvas = Canvas((front - rear + 2 * MARGIN) * scale, (top + MARGIN) * scale, scale, (MARGIN - rear, MARGIN * 0.5))
    x, y = canvas.x(), canvas.y()
    sill, radius = style["sill"], style["wheel"]

    def body_shape(c):
        smooth(style["body"])(c)
        c.line_to(front - 0.22, sill)
        c.line_to(rear + 0.22, sill)
        c.close_path()

    def roof_shape(c):
        if "roof" in style:
            smooth(style["roof"])(c)
            c.close_path()

    arches = canvas.fill(*[circle(a, radius, radius * 1.12) for a in style["axles"]])
    lower = canvas.fill(body_shape)
    cabin = canvas.fill(roof_shape)
    glass = cabin * (1 - canvas.line(roof_shape, 0.115)) * (1 - lower) * (x > style.get("windows", rear))
    painted_lower = lower * (1 - arches)
    painted_roof = cabin * (1 - glass) * (1 - lower)

    # The paint: bands of light that follow the shoulder line.
    inside = lower > 0.5
    shoulder = np.where(inside.any(axis=0), y[np.argmax(inside, axis=0), np.arange(inside.shape[1])], sill + 0.1)
    shoulder = np.convolve(np.pad(shoulder, 40, mode="edge"), np.ones(81) / 81, "valid").astype(np.float32)
    height = np.clip((y - sill) / np.maximum(shoulder - sill, 0.05)[None, :], 0, 1)
    steps = np.array(SHINE, np.float32)
    shine = np.interp(height, steps[:, 0], steps[:, 1]).astype(np.float32)
    ends = smoothstep(0, 0.55, x - rear) * smoothstep(0, 0.75, front - x)
    shine *= mix(0.62, 1.0, ends)
    roof_shine = mix(0.30, 0.72, smoothstep(shoulder[None, :], top, y))
    union = np.clip(lower + cabin, 0, 1)
    edge = np.clip(union - np.roll(union, max(1, int(0.016 * scale)), axis=0), 0, 1)
    paint = Layer(canvas)
    light = np.where(painted_lower > painted_roof, shine, roof_shine) + 0.55 * blur(edge, 0.006 * scale)
    paint.paint(np.clip(painted_lower + painted_roof, 0, 1), np.clip(light, 0, 1)[..., None])

    details = Layer(canvas)
    if "open" in style:
        draw_open_cabin(details, canvas, style, lower)
    shadow = canvas.fill(lambda c: c.rectangle(rear + 0.15, -0.02, front - rear - 0.3, 0.07))
    details.paint(np.clip(blur(shadow, 0.05 * scale) * 1.1, 0, 0.85) * (1 - painted_lower), rgb("#04060A"))
    underside = canvas.fill(lambda c: c.rectangle(rear + 0.3, 0.13, front - rear - 0.6, 0.30))
    details.paint(underside * (1 - painted_lower), rgb("#05070B"))
    draw_glass(details, canvas, style, glass, top)
    draw_lines(details, canvas, style, painted_lower, shoulder)
    for axle in style["axles"]:
        draw_wheel(details, canvas, axle, radius)
    draw_lights(details, canvas, style, lower * (1 - arches), rear, front)
    return paint, details


def draw_open_cabin(details, canvas, style, lower):
    """The windscreen of an open car, and the seats as far as they can be seen above the doors."""
    begin, end = style["open"]
    belt = style["body"][6][1]
    outside = 1 - lower
    for seat in ((begin + 0.42, 0.0),) if end - begin < 2 else ((begin + 0.42, 0.0), (begin + 1.15, 0.02)):
        shape = smooth([(seat[0] - 0.20, belt - 0.1), (seat[0] - 0.17, belt + 0.12), (seat[0] - 0.10, belt + 0.235),
                        (seat[0] + 0.02, belt + 0.235), (seat[0] + 0.06, belt + 0.10), (seat[0] + 0.10, belt - 0.1)])
        details.paint(canvas.fill(shape) * outside, rgb("#11161E"))
        details.paint(canvas.line(shape, 0.014) * outside * 0.5, rgb("#5A6779"))
    wheel = canvas.line(lambda c: [c.move_to(end - 0.62, belt + 0.13), c.line_to(end - 0.50, belt - 0.1)], 0.03)
    details.paint(wheel * outside, rgb("#1A212B"))
    screen = [(end + 0.10, belt - 0.06), (end - 0.44, belt + 0.325), (end - 0.50, belt + 0.325), (end - 0.16, belt - 0.06)]
    details.paint(canvas.fill(polygon(screen)) * outside * 0.55, rgb("#54708F"))
    frame = canvas.line(lambda c: [c.move_to(end + 0.10, belt - 0.06), c.line_to(end - 0.45, belt + 0.33)], 0.035)
    details.paint(frame * outside, rgb("#0B0E13"))
    details.paint(canvas.line(lambda c: [c.move_to(end + 0.10, belt - 0.04), c.line_to(end - 0.44, belt + 0.342)], 0.010) * outside * 0.8,
                  rgb("#C9D6E8"))


def draw_glass(details, canvas, style, glass, top):
    x, y = canvas.x(), canvas.y()
    depth = smoothstep(0.85, top, y)[..., None]
    details.paint(glass, mix(rgb("#0A0E14"), rgb("#33445A"), depth))
    streak = smoothstep(0.10, 0.0, np.abs((x - 0.9 * y) % 1.15 - 0.42)) + 0.6 * smoothstep(0.03, 0.0, np.abs((x - 0.9 * y) % 1.15 - 0.62))
    details.paint(glass * streak * 0.16, rgb("#BFD4EE"))
    for door in style["doors"][:-1]:
        pillar = canvas.line(lambda c: [c.move_to(door - 0.02, 0.8), c.line_to(door + 0.10, top)], 0.055)
        details.paint(pillar * glass, rgb("#07090D"))


def draw_lines(details, canvas, style, paint, shoulder):
    belt = style["body"][6][1]
    foot = style["sill"] + 0.09
    for begin, end in zip(style["doors"], style["doors"][1:]):
        near = min(abs(begin - axle) for axle in style["axles"])
        cut = max(0.0, style["wheel"] * 1.25 - near) + 0.06  # leaves room for the wheel

        def door(c):
            c.move_to(begin, belt + 0.1)
            c.curve_to(begin - 0.02, belt - 0.25, begin + 0.02, foot + 0.25, begin + cut, foot)
            c.line_to(end - 0.06, foot)
            c.curve_to(end + 0.02, foot + 0.25, end + 0.02, belt - 0.25, end, belt + 0.1)
        details.paint(canvas.line(door, 0.011) * paint * 0.75, rgb("#030406"))
        handle = canvas.line(lambda c: [c.move_to(begin + 0.10, belt - 0.15), c.line_to(begin + 0.26, belt - 0.155)], 0.022)
        details.paint(handle * 0.55, rgb("#05070A"))
    for axle in style["axles"]:
        lip = canvas.line(circle(axle, style["wheel"], style["wheel"] * 1.145), 0.016)
        details.paint(lip * paint * smoothstep(0.25, 0.75, canvas.y()) * 0.35, rgb("#FFFFFF"))
    skirt = smoothstep(style["sill"] + 0.055, style["sill"] + 0.045, canvas.y())
    details.paint(paint * skirt * 0.8, rgb("#05070A"))


def draw_wheel(details, canvas, axle, radius):
    x, y = canvas.x() - axle, canvas.y() - radius
    away = np.hypot(x, y) / radius
    angle = np.arctan2(y, x)
    details.paint(canvas.fill(circle(axle, radius, radius * 1.10)), rgb("#04060A"))
    details.paint(canvas.fill(circle(axle, radius, radius)), rgb("#0C0F14"))
    wall = smoothstep(0.80, 0.84, away) * smoothstep(0.985, 0.95, away)
    details.paint(wall * 0.22 * smoothstep(-0.2, 1, np.sin(angle)), rgb("#AEBBD0"))
    rim = canvas.fill(circle(axle, radius, radius * 0.79))
    details.paint(rim, rgb("#080A0E"))
    details.paint(canvas.fill(circle(axle, radius, radius * 0.52)), rgb("#20262F"))
    details.paint(canvas.line(circle(axle, radius, radius * 0.48), 0.01) * 0.5, rgb("#5D6877"))
    spokes = 5
    turn = (angle + math.pi / 2 + math.pi / spokes) % (2 * math.pi / spokes) - math.pi / spokes
    side = np.abs(np.sin(turn)) * away
    width = mix(0.135, 0.085, np.clip(away, 0, 1))
    pair = smoothstep(0.018, 0.0, np.abs(side - width) - 0.036)
    spoke = pair * smoothstep(0.80, 0.77, away) * (np.cos(turn) > 0)
    bright = 0.45 + 0.5 * smoothstep(-1, 1, np.sin(angle + 0.7))
    details.paint(spoke, bright[..., None] * rgb("#DCE4F0"))
    lip = smoothstep(0.022, 0.010, np.abs(away - 0.775))
    details.paint(lip, bright[..., None] * rgb("#E6EDF7"))
    details.paint(canvas.fill(circle(axle, radius, radius * 0.16)), rgb("#2A313C"))
    details.paint(canvas.fill(circle(axle, radius, radius * 0.07)), rgb("#C9D3E0"))


def draw_lights(details, canvas, style, body, rear, front):
    scale = canvas.scale
    low, high = style["lamps"]
    head = [(-0.50, high + 0.075), (-0.26, high), (-0.10, high - 0.055), (-0.155, high - 0.07), (-0.36, high)]
    tail = [(0.015, low - 0.04), (0.02, low + 0.025), (0.36, low + 0.005), (0.34, low - 0.025)]
    for points, end, color, reach in ((head, front, "#FFF3DC", 1.0), (tail, rear, "#FF2A2A", 0.8)):
        lamp = canvas.fill(polygon([(end + px, py) for px, py in points]))
        details.paint(np.clip(blur(lamp, 0.035 * scale) * 0.9 * reach, 0, 1), rgb(color))
        details.paint(lamp, mix(rgb(color), rgb("#FFFFFF"), 0.45 if reach == 1 else 0.12))


def compose(paint, details, color):
    """The whole car in one colour, with the layers put together as in the game."""
    layer = Layer.__new__(Layer)
    layer.color = paint.color * rgb(color)
    layer.alpha = paint.alpha.copy()
    over = details.alpha
    alpha = over + layer.alpha * (1 - over)
    share = np.divide(over, alpha, out=np.zeros_like(over), where=alpha > 0)[..., None]
    layer.color = layer.color * (1 - share) + details.color * share
    layer.alpha = alpha
    return layer
