"""Models props from a few simple shapes with few faces, and writes them as the engine's mesh files.

A prop stands at the origin. y points up, the front faces -x, where the road is, and the length of the prop lies along
z.
"""
import contextlib
import json
import math
import random
from collections import namedtuple

# The kinds of parts that the game treats differently: see features/race_view/scenery/prop.h.
PLAIN, LEAVES, NEEDLES, ROCK, GRASS, PAINT, WINDOW, LAMP, SIGNAL, POOL, GLOW, STANDING = range(12)
Coat = namedtuple("Coat", "color part mark", defaults=("#ffffff", PLAIN, 0))

FRONT, BACK, UP, DOWN, NEAR, FAR = (-1, 0, 0), (1, 0, 0), (0, 1, 0), (0, -1, 0), (0, 0, -1), (0, 0, 1)
PROPS = {}

# Each letter as lines through points of a field that is 2 wide and 4 high: "24" is x = 2, y = 4.
LETTERS = {"G": ["24 04 00 20 22 12"], "R": ["00 04 24 22 02", "12 20"], "I": ["00 04"], "D": ["00 04 14 23 21 10 00"],
           "L": ["04 00 20"], "A": ["00 04 24 20", "02 22"], "N": ["00 04 20 24"], "E": ["24 04 00 20", "02 22"]}


def prop(function=None, **arguments):
    """Marks a function that models a prop: `def oak_far(m)` makes the prop OakFar. With arguments, the function makes
    several props: each argument has the name of one, and the values with which the function is called for it."""
    if function:
        PROPS[function.__name__.title().replace("_", "")] = function
        return function

    def register(varied):
        for name, values in arguments.items():
            PROPS[name] = lambda m, values=values: varied(m, *values)
        return varied
    return register


def add(a, b, times=1):
    return tuple(p + q * times for p, q in zip(a, b))


def dot(a, b):
    return sum(p * q for p, q in zip(a, b))


def cross(a, b):
    return a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]


def unit(a):
    return add((0, 0, 0), a, 1 / math.sqrt(dot(a, a)))


def middle(points):
    return tuple(sum(axis) / len(points) for axis in zip(*points))


def shade(coat, light):
    coat = coat if isinstance(coat, Coat) else Coat(coat)
    channels = (min(255, round(int(coat.color[i:i + 2], 16) * light)) for i in (1, 3, 5))
    return coat._replace(color="#" + "".join(f"{channel:02x}" for channel in channels))


def icosahedron():
    long = (1 + math.sqrt(5)) / 2
    points = [unit(point) for a in (-1, 1) for b in (-long, long) for point in ((0, a, b), (a, b, 0), (b, 0, a))]
    faces = [(i, j, k) for i in range(12) for j in range(i) for k in range(j)
             if min(dot(points[i], points[j]), dot(points[j], points[k]), dot(points[i], points[k])) > 0.4]
    return [[points[i] for i in face] for face in faces]


def finer(faces):
    def between(a, b):
        return unit(add(a, b))
    return [part for a, b, c in faces for ab, bc, ca in [(between(a, b), between(b, c), between(c, a))]
            for part in ([a, ab, ca], [b, bc, ab], [c, ca, bc], [ab, bc, ca])]


OCTAHEDRON = [[(x, 0, 0), (0, y, 0), (0, 0, z)] for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)]
BALLS = {8: OCTAHEDRON, 20: icosahedron(), 32: finer(OCTAHEDRON), 80: finer(icosahedron())}


class Model:
    def __init__(self, name):
        self.chance = random.Random(name)
        self.parts = {}
        self.moves = []
        self.windows = 0

    @contextlib.contextmanager
    def at(self, x=0, y=0, z=0, turn=0, roll=0, tilt=0, size=1):
        """For a `with` block: what is made in it is tilted about x, rolled about z, turned about y, and moved. Angles
        are in degrees."""
        def spun(a, b, degrees):
            cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
            return a * cos - b * sin, a * sin + b * cos

        def move(point):
            px, py, pz = (value * size for value in point)
            py, pz = spun(py, pz, tilt)
            px, py = spun(px, py, roll)
            pz, px = spun(pz, px, turn)
            return px + x, py + y, pz + z
        self.moves.append(move)
        yield
        self.moves.pop()

    def face(self, points, facing, coat, smooth=False):
        """A flat, convex face. It can only be seen from the side to which `facing` points."""
        points = [point for i, point in enumerate(points) if math.dist(point, points[i - 1]) > 1e-6]
        if len(points) < 3:
            return
        if dot(cross(add(points[1], points[0], -1), add(points[2], points[0], -1)), facing) < 0:
            points.reverse()
        for move in reversed(self.moves):
            points = [move(point) for point in points]
        known, faces = self.parts.setdefault((shade(coat, 1), smooth), ({}, []))
        faces.append([known.setdefault(tuple(round(value, 2) + 0.0 for value in point), len(known)) for point in points])

    def sheet(self, points, coat):
        """A face that can be seen from both sides."""
        normal = cross(add(points[1], points[0], -1), add(points[2], points[0], -1))
        self.face(points, normal, coat)
        self.face(points, add((0, 0, 0), normal, -1), coat)

    def loft(self, rings, coat, ends=(True, True), smooth=False):
        """Connects rings of points with faces. All rings must have the same number of points. `coat` may be a function
        that takes the number of the ring and of the side."""
        coat_of = coat if callable(coat) else lambda ring, side: coat
        for number, (low, high) in enumerate(zip(rings, rings[1:])):
            inside = middle(low + high)
            for i in range(len(low)):
                side = [low[i - 1], low[i], high[i], high[i - 1]]
                self.face(side, add(middle(side), inside, -1), coat_of(number, i), smooth)
        for end, other, number in zip((rings[0], rings[-1]), (rings[1], rings[-2]), (0, len(rings) - 2)):
            if ends[end is not rings[0]]:
                self.face(end, add(middle(end), middle(other), -1), coat_of(number, 0))

    def box(self, x, y, z, coat, top=None):
        """A box. `x`, `y` and `z` are pairs: where it begins and ends. It has a bottom only if it hangs in the air."""
        rings = [[(x[0], height, z[0]), (x[1], height, z[0]), (x[1], height, z[1]), (x[0], height, z[1])] for height in y]
        self.loft(rings, coat, (y[0] > 1.9, False))
        self.face(rings[1], UP, top or coat)

    def prism(self, outline, z, coat, ends=(True, True), smooth=False):
        """A convex outline of points (x, y) that is extruded along z."""
        self.loft([[(x, y, depth) for x, y in outline] for depth in z], coat, ends, smooth)

    def turned(self, outline, sides, coat, at=(0, 0, 0), smooth=False, rough=0, ends=(False, True)):
        """A round shape, as from a lathe. `outline` has pairs (radius, y), from the bottom up."""
        start = self.chance.random() if rough else 0.5

        def point(radius, y, side):
            angle = 2 * math.pi * (side + start) / sides
            radius *= 1 + self.chance.uniform(-rough, rough)
            return add(at, (radius * math.cos(angle), y + radius * self.chance.uniform(-rough, rough) / 2, radius * math.sin(angle)))
        self.loft([[point(radius, y, side) for side in range(sides)] for radius, y in outline], coat, ends, smooth)

    def beam(self, a, b, thickness, coat, sides=4, thickness_at_end=None, ends=(False, False), smooth=False):
        along = unit(add(b, a, -1))
        first = unit(cross(along, UP if abs(along[1]) < 0.95 else FAR))
        second = cross(along, first)
        angles = [2 * math.pi * (side + 0.5) / sides for side in range(sides)]

        def ring(centre, width):
            radius = width / 2 / math.cos(math.pi / sides)
            return [add(add(centre, first, radius * math.cos(angle)), second, radius * math.sin(angle)) for angle in angles]
        self.loft([ring(a, thickness), ring(b, thickness if thickness_at_end is None else thickness_at_end)], coat, ends, smooth)

    def lump(self, centre, radii, coat, faces=20, rough=0.15, smooth=False):
        """A ball with random dents."""
        dents = {}
        with self.at(*centre, turn=self.chance.uniform(0, 360) if radii[0] == radii[2] else 0):
            for face in BALLS[faces]:
                points = []
                for point in face:
                    dent = dents.setdefault(tuple(round(value, 3) + 0.0 for value in point), 1 + self.chance.uniform(-rough, rough))
                    points.append(tuple(value * radius * dent for value, radius in zip(point, radii)))
                if max(point[1] for point in points) + centre[1] > 0:
                    self.face(points, middle(face), coat, smooth)

    def wheel(self, x, z, radius, width):
        self.beam((x - width / 2, radius, z), (x + width / 2, radius, z), 2 * radius, "#26282c", 8, ends=(True, True))
        self.beam((x - width / 2 - 0.02, radius, z), (x + width / 2 + 0.02, radius, z), radius, "#b9bec4", 6, ends=(True, True))

    def panel(self, x, y, z, coat):
        """A rectangle that faces the front, at that x."""
        self.face([(x, y[0], z[0]), (x, y[1], z[0]), (x, y[1], z[1]), (x, y[0], z[1])], FRONT, coat)

    def window(self, x, y, z, color="#35506b"):
        self.windows += 1
        self.panel(x, y, z, Coat(color, WINDOW, self.windows % 11))

    def fronts(self, x, z):
        """Goes round a building. It turns each wall in its turn to the front at x = 0, and yields half the wall's
        length."""
        centre = (x[0] + x[1]) / 2, (z[0] + z[1]) / 2
        halves = (x[1] - x[0]) / 2, (z[1] - z[0]) / 2
        for side in range(4):
            with self.at(centre[0], 0, centre[1], turn=90 * side), self.at(-halves[side % 2]):
                yield halves[1 - side % 2]

    def write(self, x, y, height, coat, text="GRIDLANE"):
        """Slanted letters that face the front, at that x and centred on z = 0."""
        step, lefts, left = height / 4, [], 0
        for letter in text:
            lefts.append(left)
            left += 1.5 if letter == "I" else 3.6
        for letter, start in zip(text, lefts):
            for line in LETTERS[letter]:
                points = [(start + int(point[0]) - left / 2 + 0.5, int(point[1])) for point in line.split()]
                for (ax, ay), (bx, by) in zip(points, points[1:]):
                    along = unit((bx - ax, by - ay, 0))
                    reach = 0.42 if ax == bx or ay == by else 0.1
                    corners = [(px + (along[0] * reach * end - along[1] * 0.42 * side), py + (along[1] * reach * end + along[0] * 0.42 * side))
                               for px, py, end, side in ((ax, ay, -1, -1), (ax, ay, -1, 1), (bx, by, 1, 1), (bx, by, 1, -1))]
                    self.face([(x, y + py * step, -(px + 0.2 * py) * step * 1.15) for px, py in corners], FRONT, coat)

    def chequers(self, x, y, z, size):
        for row in range(round((y[1] - y[0]) / size)):
            for column in range(round((z[1] - z[0]) / size)):
                self.panel(x, (y[0] + row * size, y[0] + (row + 1) * size), (z[0] + column * size, z[0] + (column + 1) * size),
                           "#f4f4f0" if (row + column) % 2 else "#1c1e22")

    def mark(self, part, place, size):
        """Marks the place of a pool of light on the ground, or of a lamp's glow."""
        corners = [place, add(place, (0, 0, 0.1)), add(place, (0.1, 0, 0))]
        self.face(corners, UP, Coat(part=part, mark=size))

    def standing(self, x, y, z, on_the_ground=False):
        self.face([(x[0], y, z[0]), (x[0], y, z[1]), (x[1], y, z[1]), (x[1], y, z[0])], UP, Coat(part=STANDING, mark=int(on_the_ground)))

    def text(self):
        lines = []
        for (coat, smooth), (points, faces) in self.parts.items():
            part = {"color": coat.color}
            part |= {"marks": [coat.part, coat.mark]} if coat.part != PLAIN else {}
            part |= {"smooth": True} if smooth else {}
            lines.append(json.dumps(part | {"points": list(points), "faces": faces}, separators=(",", ":")))
        return '{"parts": [\n' + ",\n".join(lines) + "\n]}\n"
