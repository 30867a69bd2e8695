"""The three states of the switch for all reminders, and two pictures for testing how assets are loaded."""
from canvas import circle, rgb
from icons import box, path
from widgets import field


def draw_checkbox(color, *signs, hollow=None):
    canvas, checkbox = field(80)
    checkbox.color[:] = rgb(color)
    checkbox.paint(canvas.fill(box(0, 0, 96, 96, 19)), rgb(color))
    if hollow:
        checkbox.paint(canvas.fill(box(7, 7, 82, 82, 12)), rgb(hollow))
    for sign in signs:
        checkbox.paint(canvas.line(sign, 9), rgb("#0E1116"))
    return checkbox.picture(4)


def draw_test_image(color, shape):
    canvas, image = field(96)
    image.paint(canvas.fill(shape), rgb(color))
    return image.picture(4)


PICTURES = {
    "widgets/CheckboxNone.png": lambda: draw_checkbox("#9AA7B8", hollow="#171C24"),
    "widgets/CheckboxSome.png": lambda: draw_checkbox("#3AA0FF", path((27, 48), (69, 48))),
    "widgets/CheckboxAll.png": lambda: draw_checkbox("#3AA0FF", path((26, 47), (41, 32), (70, 62))),
    "tools/TestImage.png": lambda: draw_test_image("#3AA0FF", circle(48, 48, 44)),
    "tools/TestImage2.png": lambda: draw_test_image("#FF5A36", box(4, 4, 88, 88, 12)),
}
