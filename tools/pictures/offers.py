"""The pictures of offers: the side panels of the home screen, garages for the slots in the store, and a fan of
cards."""
import numpy as np

from canvas import Canvas, Layer, blur, circle, polygon, rgb, smoothstep
from icons import arc, box, path
from packs import FALLBACK, draw_panel
from tiles import COOL, draw_lamp

HEART = ([arc(34, 60, 16, 29, 215), arc(62, 60, 16, -35, 151), path((21, 51), (48, 18), (75, 51))], [])
SCREEN = ([box(12, 22, 72, 52, 10)], [polygon([(41, 36), (41, 60), (61, 48)])])
SPEECH = ([box(14, 34, 68, 46, 12), path((32, 34), (28, 16), (48, 34))], [circle(x, 57, 4) for x in (33, 48, 63)])


def draw_garages(doors, floors):
    """Open, lit garages, as in the paddock behind the home screen. All have the same size, so more of them are larger."""
    canvas = Canvas(576, 336, 1, (288, 14))
    scene, half, top, y = Layer(canvas), doors * 65 + 6, floors * 146, canvas.y()
    scene.paint(blur(canvas.fill(box(-half, -10, 2 * half, 24)), 8) * 0.6, rgb("#05070B"))
    scene.paint(canvas.fill(box(-half, 0, 2 * half, top, 4)), rgb("#3A4657") * (0.7 + 0.4 * smoothstep(0, top, y))[..., None])
    scene.paint(canvas.fill(box(-half - 6, top - 4, 2 * half + 12, 16, 4)), rgb(COOL))
    for floor, place in np.ndindex(floors, doors):
        left, foot = (place - doors / 2) * 130 + 12, floor * 146
        warmth = smoothstep(foot - 20, foot + 120, y)[..., None]
        scene.paint(canvas.fill(box(left, foot, 106, 122, 3)), rgb("#7A4A1C") + (rgb("#FFD9A0") - rgb("#7A4A1C")) * warmth)
        scene.paint(canvas.fill(*(box(left, foot + height, 106, 7, 1) for height in (97, 106, 115))), rgb("#9AA7B8"))
        scene.paint(canvas.fill(box(left + 31, foot + 44, 44, 8, 2), box(left + 49, foot + 26, 8, 44, 2)) * 0.9, rgb("#FFFFFF"))
    return scene.picture()


def draw_cards():
    canvas = Canvas(400, 280)
    scene = Layer(canvas)
    for turn, colour in ((0.42, "#34D17B"), (-0.42, "#3AA0FF"), (0, "#FFC043")):
        def card(inset):
            def shape(c):
                c.save()
                c.translate(200, -90)
                c.rotate(turn)
                box(-75 + inset, 130 + inset, 150 - 2 * inset, 210 - 2 * inset, 14 - inset)(c)
                c.restore()
            return canvas.fill(shape)
        scene.paint(blur(card(0), 8) * 0.6, rgb("#05070B"))
        scene.paint(card(0), rgb(colour))
        scene.paint(card(7), rgb(colour) * np.clip(0.1 + 0.4 * canvas.y() / 280, 0, 1)[..., None])
    scene.paint(canvas.fill(polygon([(212, 215), (166, 135), (196, 135), (188, 75), (234, 155), (204, 155)])), rgb("#FFF1C9"))
    return scene.picture()


PICTURES = {
    "store/PanelLike.jpg": lambda: draw_lamp(HEART, 420, 300).picture(),
    "store/PanelVideos.jpg": lambda: draw_lamp(SCREEN, 420, 300).picture(),
    "store/PanelForum.jpg": lambda: draw_lamp(SPEECH, 420, 300).picture(),
    # Stand-ins for wide places, if a pack has no picture for them: the first for an offer, the second for a box.
    "OfferGeneric1PackPanel.jpg": lambda: draw_panel("#5A1620", "#FF8A96", *FALLBACK[2:]),
    "OfferGeneric2PackPanel.jpg": lambda: draw_panel("#5C420C", "#FFC043", *FALLBACK[2:]),
    "store/Cards.png": draw_cards,
    "store/Slots1.png": lambda: draw_garages(2, 1),
    "store/Slots2.png": lambda: draw_garages(4, 1),
    "store/Slots3.png": lambda: draw_garages(4, 2),
}
