"""Lays a mesh out flat in the car's picture, in pieces that are each seen from one side."""
import numpy as np
from scipy.sparse import coo_matrix
from scipy.sparse.csgraph import connected_components

GAP = 3  # pixels between two pieces
# The sides from which pieces are seen, with what is then to the right and up. engine/view/packed_mesh.cpp has the same.
SIDES = np.array([[(1, 0, 0), (0, 0, 1), (0, 1, 0)], [(-1, 0, 0), (0, 0, 1), (0, 1, 0)], [(0, 1, 0), (0, 0, 1), (1, 0, 0)],
                  [(0, -1, 0), (0, 0, 1), (1, 0, 0)], [(0, 0, 1), (1, 0, 0), (0, 1, 0)], [(0, 0, -1), (1, 0, 0), (0, 1, 0)]])
UNDERSIDE = 3


def neighbours(faces):
    """Pairs of triangles that share an edge."""
    edges = np.sort(faces[:, [[0, 1], [1, 2], [2, 0]]].reshape(-1, 2), 1)
    owner = np.repeat(np.arange(len(faces)), 3)
    order = np.lexsort(edges.T)
    edges, owner = edges[order], owner[order]
    same = (edges[1:] == edges[:-1]).all(1)
    return owner[:-1][same], owner[1:][same]


def pieces(faces, normals):
    """For each triangle the side that suits it and its neighbours, and the number of its piece."""
    a, b = neighbours(faces)
    facing = normals @ SIDES[:, 0].T * (1, 1, 0.75, 0.75, 1, 1)  # from above, a spoiler would hide the rear window
    side = facing.argmax(1)
    for _ in range(12):
        appeal = facing.copy()
        np.add.at(appeal, (a, side[b]), 0.3)
        np.add.at(appeal, (b, side[a]), 0.3)
        side = np.where(facing > 0.3, appeal, -9).argmax(1)
    joined = side[a] == side[b]
    linked = coo_matrix((np.ones(joined.sum()), (a[joined], b[joined])), (len(faces),) * 2)
    return side, connected_components(linked, False)[1]


def pack(sizes, size, taken):
    """Puts rectangles in rows, the highest first, beside and above a square that is taken. Returns their corners, or none
    if there isn't enough room."""
    corners, x, y, row = np.zeros_like(sizes), taken, 0, taken
    for i in np.argsort(-sizes[:, 1], kind="stable"):
        if x + sizes[i, 0] > size[0]:
            x, y, row = 0, y + row, 0
        if x + sizes[i, 0] > size[0] or y + sizes[i, 1] > size[1]:
            return None
        corners[i], row = (x, y), max(row, sizes[i, 1])
        x += sizes[i, 0]
    return corners


def unfold(places, faces, normals, size, taken):
    """Returns the number of each triangle's piece, and for each piece its side, how much of the picture's width and height
    a metre covers, and where the middle of the car would lie. A square in the picture's lower left corner stays free."""
    side, piece = pieces(faces, normals)
    count = piece.max() + 1
    flat = np.einsum("tcx,tsx->tcs", places[faces], SIDES[side, 1:].astype(float))
    low, high, sides = np.full((count, 2), np.inf), np.full((count, 2), -np.inf), np.zeros(count, int)
    np.minimum.at(low, piece, flat.min(1))
    np.maximum.at(high, piece, flat.max(1))
    sides[piece] = side
    share = np.where(sides == UNDERSIDE, 0.3, 1)[:, None]

    def fits(density):
        return pack(np.ceil((high - low) * share * density) + GAP, size, taken)
    least, most = 20.0, 2000.0
    while most - least > 1:
        middle = (least + most) / 2
        least, most = (middle, most) if fits(middle) is not None else (least, middle)
    corners = fits(least) + GAP / 2
    return piece, np.concatenate([sides[:, None], share * least / size, (corners - low * share * least) / size], 1)


def in_picture(corners, pieces):
    """The places in the picture of triangles, each of which belongs to a piece."""
    flat = np.einsum("tcx,tsx->tcs", corners, SIDES[pieces[:, 0].astype(int), 1:].astype(float))
    return flat * pieces[:, None, 1:3] + pieces[:, None, 3:]
