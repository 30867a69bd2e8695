"""Paints the picture that lies on a car in a race, in the colours of livery.glsl."""
import numpy as np
from PIL import Image
from scipy.ndimage import distance_transform_edt
from shape_field import COLOUR, PLATE_COLOUR, WHEEL_COLOUR
from shapes import DRIVER, HALF, PLATE, WINDOW, to_race, unit, wheel_places
from unfold import in_picture

SIZE = np.array((896, 640))
LEVELS = np.array((24, 24, 24, 13))  # of red, green, blue and cover, whose highest is for lamps
WHEEL = 200  # the size of the wheel in the lower left corner


def spread(uvs, values):
    """Fills the triangles of the picture with the values at their corners. Returns the values, and which pixels have
    any."""
    picture, painted = np.zeros((*SIZE[::-1], values.shape[2])), np.zeros(SIZE[::-1], bool)
    for corners, at_corners in zip(uvs * SIZE - 0.5, values):
        low, high = np.floor(corners.min(0)).astype(int), np.ceil(corners.max(0)).astype(int) + 1
        pixels = np.indices(high - low).reshape(2, -1).T + low
        (ax, ay), (bx, by), (cx, cy) = corners
        area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay)
        if abs(area) < 1e-9:
            continue
        x, y = pixels.T
        b = ((x - ax) * (cy - ay) - (cx - ax) * (y - ay)) / area
        c = ((bx - ax) * (y - ay) - (x - ax) * (by - ay)) / area
        shares = np.stack([1 - b - c, b, c], 1)
        inside = (shares > -0.001).all(1) & (pixels >= 0).all(1) & (pixels < SIZE).all(1)
        at = pixels[inside]
        picture[at[:, 1], at[:, 0]] = shares[inside] @ at_corners
        painted[at[:, 1], at[:, 0]] = True
    return picture, painted


def paint(field, f, shape, pieces):
    """`pieces` has the piece of each triangle."""
    values = np.concatenate([shape.corners, shape.normals, np.broadcast_to(shape.kind[:, None, None], (*shape.light.shape, 1))], 2)
    values, painted = spread(in_picture(to_race(f, shape.corners), pieces), values)
    colours = np.zeros((*painted.shape, 4))
    for kind, question in {HALF: COLOUR, WINDOW: COLOUR, DRIVER: COLOUR, PLATE: PLATE_COLOUR}.items():
        chosen = painted & (np.round(values[..., 6]) == kind)
        colours[chosen] = field.ask(question, values[chosen][:, :3], unit(values[chosen][:, 3:6]), kind == DRIVER)

    rows, columns = np.indices((WHEEL, WHEEL)) / (WHEEL / 2) - 1
    on_wheel = np.stack([columns * f["wheel"], rows * f["wheel"], 0 * rows - 0.01], 2).reshape(-1, 3) + wheel_places(f)[0]
    colours[:WHEEL, :WHEEL] = field.ask(WHEEL_COLOUR, on_wheel, np.broadcast_to((0, 0, 1), on_wheel.shape)).reshape(WHEEL, WHEEL, 4)
    painted[:WHEEL, :WHEEL] = True
    return finished(colours, painted)


def finished(colours, painted):
    """The picture with few colours. What lies between the pieces continues their edges."""
    away, nearest = distance_transform_edt(~painted, return_indices=True)
    colours = colours[tuple(nearest)] * (away < 6)[..., None]
    codes = np.round(colours[::-1].reshape(-1, 4) * LEVELS).astype(np.int32) @ (1, 32, 1024, 32768)
    palette, index = np.unique(codes, return_inverse=True)
    assert len(palette) <= 256, len(palette)
    palette = np.round((palette[:, None] // (1, 32, 1024, 32768) % 32) / LEVELS * 255).astype(np.uint8)
    picture = Image.fromarray(index.reshape(SIZE[::-1]).astype(np.uint8), "P")
    picture.putpalette(palette[:, :3].tobytes())
    picture.info["transparency"] = palette[:, 3].tobytes()
    return picture
