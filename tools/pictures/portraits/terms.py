"""The words that the design shares with the shaders, where each is a number."""
import numpy as np

FORMS = ("PONTOON", "VINTAGE", "OPEN_WHEELS", "COVERED")  # wings in the body, beside it, no wings; a car under a cover
PONTOON, VINTAGE, OPEN_WHEELS, COVERED = range(len(FORMS))
ROUND, TWIN, OBLONG, SWEPT, LAID, POP_UP, BAR = range(7)
MESH, SLATS, RIBS, CLOSED = range(4)
NO_BAR, CHROME_BAR, BLACK_BAR = range(3)
PLAIN, RACING_STRIPES, SILL_STRIPE, TWO_TONE, SASH, DARK_SILLS, SPINE, TAIL, PINSTRIPES = range(9)

NOWHERE = (9, 9, 0.1, 0.1)  # so far beside the car that nobody sees it
LUMINANCE = (0.3, 0.6, 0.1)


def linear(code):
    """A colour such as "FF5A36" as linear amounts of red, green and blue light."""
    return np.array([(int(code[i:i + 2], 16) / 255) ** 2.2 for i in (0, 2, 4)])
