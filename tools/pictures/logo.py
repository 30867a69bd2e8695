"""The logo: the game's name in slanted letters, behind three lanes."""
import os

import numpy as np
from PIL import Image, ImageDraw, ImageFont

from canvas import Canvas, Layer, polygon, rgb
from icons import box

FONT = os.path.join(os.path.dirname(__file__), "../../data/fonts/Inter-SemiBold.otf")
LEAN = 0.21


def draw_word(text, size, spacing):
    font = ImageFont.truetype(FONT, size)
    width = int(sum(font.getlength(letter) + spacing for letter in text) + size)
    image = Image.new("L", (width, int(size * 1.3)))
    pen, x = ImageDraw.Draw(image), size * 0.3
    for letter in text:
        pen.text((x, 0), letter, font=font, fill=255)
        x += font.getlength(letter) + spacing
    foot = size * 0.97
    return image.transform(image.size, Image.AFFINE, (1, LEAN, -LEAN * foot, 0, 1, 0), Image.BICUBIC), foot


def paint_lanes(layer, canvas, right, low, high, length):
    """Three slanted stripes between two heights, about as long as `length`. `right` is where the lowest one ends."""
    lean = lambda y: (y - low) * LEAN
    for lane, (reach, color) in enumerate(((1.17, "#FF5A36"), (0.97, "#FF7A4F"), (0.77, "#FFA27D"))):
        bottom = low + (2 - lane) * (high - low) * 0.375
        upper = bottom + (high - low) * 0.25
        begin = right - length * reach
        stripe = canvas.fill(polygon([(begin + lean(bottom), bottom), (right + lean(bottom), bottom),
                                      (right + lean(upper), upper), (begin + lean(upper), upper)]))
        layer.paint(stripe, rgb(color))


def draw_logo(width, height):
    canvas = Canvas(width * 2, height * 2)
    logo = Layer(canvas)
    word, foot = draw_word("GRIDLANE", int(height * 1.05), height * 0.10)
    letters = np.zeros(logo.alpha.shape, np.float32)
    low, high = height * 0.52, height * 0.52 + height * 1.05 * 0.727  # the lower and upper edge of capital letters
    top = int(canvas.size[1] - low - foot)
    left = int(width * 2 - word.width + height * 0.2)
    data = np.asarray(word, np.float32) / 255
    cut = data[max(0, -top):, :canvas.size[0] - left]
    letters[max(top, 0):max(top, 0) + cut.shape[0], left:left + cut.shape[1]] = cut[:canvas.size[1] - max(top, 0)]
    logo.paint(letters, rgb("#F2F5F9"))
    paint_lanes(logo, canvas, right=left + height * 0.10, low=low, high=high, length=height * 2.1)
    picture = logo.picture(2)
    return picture.crop(picture.getbbox())


def draw_window_icon(size):
    """The lanes alone, on a dark tile, so that they stand out from light and dark task bars."""
    canvas = Canvas(size * 4, size * 4, size * 4 / 96)
    icon = Layer(canvas)
    icon.paint(canvas.fill(box(0, 0, 96, 96, 18)), rgb("#171C24"))
    paint_lanes(icon, canvas, right=74, low=19, high=77, length=62)
    return icon.picture(4)
