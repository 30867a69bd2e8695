"""The sheet metal of a car's right half. It consists of two smooth surfaces: the body, and the cabin on top of it.

Two coordinates give a place on each. `s` runs round the car: from 0 to 1 across the front, to 2 along the side, and to
3 across the rear. `v` runs up the side from 0 to 1, and on to 2 across the top, to the car's middle line.
"""
import numpy as np

END = 0.72  # the length of the rounded front and of the rounded rear, in metres


def step(low, high, value):
    share = np.clip((value - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def bell(value, width):
    return np.exp(-(value / width) ** 2)


def smooth(keys, at, softness):
    """The height of a curve at `at`. It runs straight from key to key, with rounded corners."""
    xs, ys = (np.array(values, float) for values in zip(*keys))
    slopes = np.diff(ys) / np.diff(xs)
    value = ys[0] + slopes[0] * (at - xs[0])
    for x, change in zip(xs[1:], np.diff(slopes)):
        value = value + change * softness * np.logaddexp(0, (at - x) / softness)
    return value


def outline(s, front, rear, front_depth, rear_depth, corners):
    """The outline of the car seen from above. Returns the distance to the middle line as a share of the half width, the
    z where the rounded end begins, and how far the outline reaches beyond that."""
    angle = np.clip(np.minimum(s, 3 - s), 0, 1) * np.pi / 2
    sine, cosine = np.sin(angle), np.abs(np.cos(angle))
    radius = (sine ** corners + cosine ** corners) ** (-1 / corners)
    begin = np.interp(s, (1, 2), (front - front_depth, rear + rear_depth))
    return sine * radius, begin, cosine * radius * np.where(s < 1.5, front_depth, -rear_depth)


class Surface:
    columns = (0, 0.27, 0.73, 1)  # where s is 0, 1, 2 and 3 in the picture, from its left to its right edge

    def __init__(self, body):
        self.body = body

    def uv(self, s, v):
        return np.stack([np.interp(s, range(4), self.columns) * 0.98 + 0.01, np.interp(v, range(3), self.rows)], -1)

    def at_uv(self, u, v):
        return np.interp((u - 0.01) / 0.98, self.columns, range(4)), np.interp(v, self.rows, range(3))

    def normal(self, s, v):
        v = np.clip(v, 0, 1.96)
        around = self.at(np.minimum(s + 0.008, 3), v) - self.at(np.maximum(s - 0.008, 0), v)
        normal = np.cross(around, self.at(s, v + 0.02) - self.at(s, v - 0.02))
        normal[..., 0] *= (s > 0) & (s < 3) & (v < 1.96)
        return normal / np.linalg.norm(normal, axis=-1, keepdims=True)

    def belt(self, z):
        return smooth(self.body.belt, z, 0.16)

    def half_width(self, z):
        body = self.body
        return body.half_width * (1 - 0.035 * (z / body.nose) ** 2) - 0.6 * body.wings * bell(z - 0.1, 0.8)

    def rise(self, inward):
        return self.body.crown * np.sqrt(1 - (1 - np.clip(inward, 0, 1)) ** 3)


class Lower(Surface):
    rows = (0.01, 0.40, 0.66)
    SIDE = [(0, 0.955), (0.12, 0.985), (0.5, 1), (0.78, 1.0), (1, 0.962)]  # the body's relative width from the sill up

    def __init__(self, body):
        super().__init__(body)
        self.arch = body.wheel + (0.085 if "cladding" in body.has else 0.04)

    def bottom(self, z):
        body = self.body
        return body.sill + 0.05 * step(body.axles[1], body.nose, z) + 0.11 * step(body.axles[0], body.tail, z)

    def beyond_arch(self, y, z):
        return np.hypot(np.abs(z) - self.body.wheelbase / 2, np.maximum(y - self.body.wheel, 0)) - self.arch

    def in_hollow(self, inward, z):
        begin, end, _ = self.body.hollow
        return step(0.13, 0.2, inward) * step(begin, begin + 0.06, z) * step(end, end - 0.06, z)

    def at(self, s, v):
        body = self.body
        across, begin, reach = outline(s, body.nose, body.tail, END, END, body.corners)
        up, inward = np.minimum(v, 1), np.clip(v - 1, 0, 1) ** 2
        lean = 0.55 if body.face == "truck" else 1
        nose = smooth([(0, 0.02), (0.2, 0.03), (0.5, -0.01), (1, 0.11)], up, 0.05)
        tail = smooth([(0, 0.14), (0.3, 0), (0.48, 0), (0.56, 0.06), (1, 0.07)], up, 0.025)
        z = begin + reach * (1 - lean * np.where(s < 1.5, nose, tail) / END) * (1 - inward)
        y = self.bottom(z) + (self.belt(z) - self.bottom(z)) * up
        x = self.half_width(z) * smooth(self.SIDE, up, 0.035)
        x = x - 0.028 * bell(up - 0.36, 0.2) * bell(z, 0.85)
        x = x + body.flare * step(0.2, 0.02, self.beyond_arch(y, z))
        y = y + self.rise(inward)
        y = y + body.wings * bell(np.abs(z) - body.wheelbase / 2 - 0.1, 0.55) * step(0, 0.16, inward) * step(0.62, 0.2, inward)
        y = y + 0.02 * step(0.45, 0.65, inward) * step(body.cabin[3] - 0.3, body.cabin[3], z) * step(body.nose, body.nose - 0.6, z)
        if body.hollow:
            y = y - body.hollow[2] * self.in_hollow(inward, z)
        return np.stack([x * across * (1 - inward), y, z], -1)

    def grid(self):
        """The points from which the mesh is made. The lowest rows follow the wheel arches."""
        body = self.body
        fine = np.linspace(0, 3, 3001)
        z_of = self.at(fine, np.full_like(fine, 0.5))[:, 2]
        places = [axle + self.arch * share for axle in body.axles for share in (-1.4, -1.12, *np.cos(np.linspace(0, np.pi, 11)), 1.12, 1.4)]
        places += [*np.linspace(-0.55, 0.55, 5), *(edge + offset for edge, sign in zip(body.hollow, (1, -1)) if edge > body.tail for offset in (0, 0.06 * sign))]
        columns = np.interp(places, z_of[::-1], fine[::-1])
        ends = np.linspace(0, 1, 13)
        columns = np.unique(np.round([*columns, *ends[ends < columns.min() - 0.03], *(3 - ends)[3 - ends > columns.max() + 0.03]], 4))
        rows = (0, 0.08, 0.18, 0.3, 0.42, 0.5, 0.58, 0.7, 0.8, 0.9, 1, 1.1, 1.22, 1.36, 1.45, 1.6, 1.72, 1.84, 2)
        s, v = np.meshgrid(columns, rows, indexing="ij")
        z = np.interp(s, fine, z_of)
        inside = self.arch ** 2 - (np.abs(z) - body.wheelbase / 2) ** 2
        edge = np.where(inside > 0.004, body.wheel + np.sqrt(np.abs(inside)), 0)
        return s, np.maximum(v, np.minimum((edge - self.bottom(z)) / (self.belt(z) - self.bottom(z)), 0.99))


class Cabin(Surface):
    rows = (0.68, 0.86, 0.98)
    ROUND = 0.2  # how wide the rounded edge of the roof is, as a part of v

    def at(self, s, v):
        body = self.body
        rear, roof_rear, roof_front, front = body.cabin
        depth = min(0.3, (roof_front - roof_rear) / 2.4)
        across, begin, reach = outline(s, front, rear, 0.6, 0.5, body.corners)
        z = begin + reach
        foot = np.stack([across * (self.half_width(z) * 0.962 - 0.035), self.belt(z), z], -1)
        across, begin, reach = outline(s, roof_front, roof_rear, depth, depth, body.corners)
        edge = np.stack([across * body.half_width * body.roof_width, np.full_like(z, body.roof - 0.03), begin + reach], -1)
        middle = np.stack([0 * z, edge[..., 1], begin], -1)
        rounding = 0.001 if body.is_open else self.ROUND
        over = np.where(v > 1 + rounding, v - 1, np.maximum(v - 1 + rounding, 0) ** 2 / (4 * rounding))
        up = v - over
        point = foot + (edge - foot) * up[..., None] + (middle - edge) * over[..., None]
        point += (foot - edge) * (0.11 * np.sin(np.pi * up))[..., None] * (1, 0, 1)
        along = (2 * point[..., 2] - roof_front - roof_rear) / (roof_front - roof_rear)
        point[..., 1] += 0.055 * (1 - (1 - over) ** 2) - body.roof_arc * np.minimum(along ** 2, 2) * up
        return point

    def grid(self):
        if self.body.is_open:
            return np.meshgrid(np.linspace(0, 0.66, 10), np.linspace(0, 0.98, 6), indexing="ij")
        columns = [*np.linspace(0, 1, 11), *np.linspace(1, 2, 7)[1:-1], *np.linspace(2, 3, 11)]
        return np.meshgrid(columns, (0, 0.2, 0.4, 0.6, 0.8, 0.9, 1, 1.1, 1.2, 1.45, 1.72, 2), indexing="ij")
