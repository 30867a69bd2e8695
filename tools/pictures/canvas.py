"""The basis of all pictures. A shape becomes a mask with a value from 0 to 1 for each pixel, and masks are used to add
colours to a picture."""
import cairo
import numpy as np
from PIL import Image


def rgb(code):
    """A colour such as "#FF5A36" as three numbers from 0 to 1."""
    return np.array([int(code[i:i + 2], 16) / 255 for i in (1, 3, 5)], np.float32)


def mix(a, b, share):
    return a + (b - a) * share


def smoothstep(low, high, x):
    t = np.clip((x - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


class Canvas:
    """Makes masks of one size. One unit is `scale` pixels, and y points upwards. `origin` is where the
    point (0, 0) lies, in units from the lower left corner."""

    def __init__(self, width, height, scale=1.0, origin=(0.0, 0.0)):
        self.size = (int(width), int(height))
        self.scale = scale
        self.origin = origin

    def mask(self, draw):
        """The mask of what `draw` paints on a cairo context."""
        surface = cairo.ImageSurface(cairo.FORMAT_A8, *self.size)
        context = cairo.Context(surface)
        context.scale(self.scale, -self.scale)
        context.translate(self.origin[0], self.origin[1] - self.size[1] / self.scale)
        context.set_line_join(cairo.LINE_JOIN_ROUND)
        context.set_line_cap(cairo.LINE_CAP_ROUND)
        draw(context)
        surface.flush()
        rows = np.frombuffer(surface.get_data(), np.uint8).reshape(self.size[1], surface.get_stride())
        return rows[:, :self.size[0]].astype(np.float32) / 255

    def fill(self, *shapes):
        def draw(c):
            for shape in shapes:
                shape(c)
                c.fill()
        return self.mask(draw)

    def line(self, shape, width):
        def draw(c):
            c.set_line_width(width)
            shape(c)
            c.stroke()
        return self.mask(draw)

    def x(self):
        return np.broadcast_to((np.arange(self.size[0], dtype=np.float32) + 0.5) / self.scale - self.origin[0],
                               self.size[::-1])

    def y(self):
        column = self.size[1] / self.scale - self.origin[1] - (np.arange(self.size[1], dtype=np.float32) + 0.5) / self.scale
        return np.broadcast_to(column[:, None], self.size[::-1])


def blur(mask, radius):
    """Blurs a mask. For a large radius it works on a smaller copy, which is faster."""
    height, width = mask.shape
    shrink = max(1, int(radius / 4))
    small = Image.fromarray(mask).resize((max(1, width // shrink), max(1, height // shrink)), Image.BILINEAR)
    small = Image.fromarray(np.asarray(small, np.float32))
    # Pillow can only blur bytes, so three box blurs stand in for a Gaussian one.
    data = np.asarray(small)
    reach = max(1, round(radius / shrink))
    for _ in range(3):
        for axis in (0, 1):
            data = box(data, reach, axis)
    return np.asarray(Image.fromarray(data).resize((width, height), Image.BICUBIC)).clip(0, None)


def box(data, reach, axis):
    padded = np.pad(data, [(reach + 1, reach) if a == axis else (0, 0) for a in (0, 1)], mode="edge")
    total = np.cumsum(padded, axis=axis, dtype=np.float64)
    count = 2 * reach + 1
    if axis == 0:
        return ((total[count:] - total[:-count]) / count).astype(np.float32)
    return ((total[:, count:] - total[:, :-count]) / count).astype(np.float32)


def smooth(points, closed=False):
    """A curve through all points. A point with a third number is a corner."""
    def shape(c):
        count = len(points)
        at = (lambda i: points[i % count]) if closed else (lambda i: points[min(max(i, 0), count - 1)])
        c.new_path()
        c.move_to(*points[0][:2])
        for i in range(count if closed else count - 1):
            before, a, b, after = (np.array(at(i + d)[:2], float) for d in (-1, 0, 1, 2))
            leave = (b - a) if len(at(i)) > 2 else (b - before) / 2
            arrive = (b - a) if len(at(i + 1)) > 2 else (after - a) / 2
            c.curve_to(*(a + leave / 3), *(b - arrive / 3), *b)
        if closed:
            c.close_path()
    return shape


def polygon(points):
    def shape(c):
        c.new_path()
        for point in points:
            c.line_to(*point)
        c.close_path()
    return shape


def circle(x, y, radius):
    def shape(c):
        c.new_path()
        c.arc(x, y, radius, 0, 2 * np.pi)
    return shape


class Layer:
    """A picture with an alpha channel, to which colours are added through masks."""

    def __init__(self, canvas):
        self.color = np.zeros((canvas.size[1], canvas.size[0], 3), np.float32)
        self.alpha = np.zeros(canvas.size[::-1], np.float32)

    def paint(self, mask, color):
        """Covers the picture with a colour where the mask is set. `color` may also have a colour for each pixel."""
        color = np.asarray(color, np.float32)
        mask = np.clip(mask, 0, 1)
        alpha = mask + self.alpha * (1 - mask)
        share = np.divide(mask, alpha, out=np.zeros_like(mask), where=alpha > 0)[..., None]
        self.color = self.color * (1 - share) + color * share
        self.alpha = alpha

    def glow(self, mask, color):
        """Adds light to the colours, and leaves the opacity as it is."""
        self.color = self.color + np.asarray(color, np.float32) * mask[..., None]

    def picture(self, shrink=1):
        data = np.dstack([np.clip(self.color, 0, 1), self.alpha])
        image = Image.fromarray((data * 255 + 0.5).astype(np.uint8), "RGBA")
        return image.resize((image.width // shrink, image.height // shrink), Image.LANCZOS) if shrink > 1 else image
