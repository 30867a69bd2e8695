"""The pictures of the messages that the server sends, those of the community's links, and the splash screens of the
seasons."""
import numpy as np

from canvas import Canvas, Layer, blur, mix, rgb, smoothstep
from card_cars import stand_car
from icons import draw_icon
from packs import INK, PATTERNS, WHITE
from paddock import draw_paddock

WIDTH, HEIGHT = 1120, 630

# Each poster has a deep and a bright colour, a pattern, a sign, a car and its paint. Tiles only show the 580 pixels in
# the middle.
POSTERS = {
    "Trackside": ("#045C63", "#3FF0D8", "Chevrons", "Packs", "Pellworth_Turnstone_1983", "FFC043"),
    "Tracks": ("#66300F", "#FFB05C", "Peaks", "Help", "Vltavan_Sokolik_Rally_1976", "1F5FD0"),
    "Collections": ("#3F0F9E", "#C98CFF", "Rings", "Gallery", "Fjallborg_Lomvi_2020", "F2F5F9"),
    "Ladders": ("#0B3E9E", "#4CC3FF", "Lines", "Challenges", "Stallworth_Haymaker_1968", "FF5A36"),
    "Clubs": ("#8F0A24", "#FF8A6B", "Chequers", "Milestones", "Dunmarra_Currawong_V8_2004", "FFD23F"),
    "Gift": ("#8A5400", "#FFE680", "Rays", "Gift", "Bellacosta_Limoncina_1985", "D0101E"),
    "Garage": ("#1C2C48", "#8FB4E8", "Dots", "Options", "Hoshikawa_Yudachi_1997", "1FA85B"),
    "Makers": ("#5C1424", "#F0B878", "Rings", "Cars", "Beaurive_Belvigne_1938", "F3E7C9"),
    "Versions": ("#05524F", "#B6FF4C", "Dots", "Plus", "Jinluan_Chunlei_Electric_2018", "2E9BFF"),
    "Welcome": ("#A3260C", "#FFB36B", "Waves", "Noticeboard", "Falkenrath_Eisvogel_S_1999", "F2F5F9"),
    "Events": ("#231A8C", "#FF6BD6", "Rays", "Trophy", "Tecolote_Cenzontle_2019", "FFC043"),
    "Offers": ("#086B4B", "#9CFFB8", "Rays", "Packs", "Montresa_Vertigine_1976", "FF4A1E"),
}
OWN_POSTERS = {
    "Fallback": ("#1C2636", "#6C84A8", "Lines", "Noticeboard", "Saebyeok_Haetbit_1999", "9AA7B8"),
    "Forum": ("#0B3E9E", "#4CC3FF", "Waves", "Help", "Oberwind_Kiefer_2001", "FFD23F"),
    "Videos": ("#8F0A24", "#FF8A6B", "Rays", "Sound", "Minazuki_Kamoshika_Rally_1994", "F2F5F9"),
    "Team": ("#086B4B", "#6CF0A0", "Chequers", "Trophy", "Thornby_Packhorse_Diesel_2006", "FF5A36"),
}
# The colour of the light in each season, and how much snow falls.
SEASONS = {"Spring": ((0.92, 1.22, 1.08), 0), "Summer": ((1.5, 1.12, 0.8), 0), "Winter": ((0.95, 1.15, 1.45), 1)}


def draw_poster(deep, bright, pattern, sign, car, paint):
    canvas = Canvas(WIDTH, HEIGHT)
    x, y = 0.5 + (canvas.x() - WIDTH / 2) / 800, 0.2 + canvas.y() / 1100  # like a pack's, for its patterns
    deep, bright = rgb(deep), rgb(bright)
    light = np.exp(-((x - 0.5) ** 2 * 4 + (y - 0.5) ** 2 * 9))
    scene = Layer(canvas)
    scene.paint(np.ones_like(x), deep * 0.8)
    scene.paint(light * 0.55 + PATTERNS[pattern](x, y) * (0.08 + 0.26 * light), bright)

    horizon = canvas.y() - 190 - (x - 0.5) * 60
    scene.paint(1 - smoothstep(5, 7, horizon), mix(bright, WHITE, 0.4))
    scene.paint(1 - smoothstep(-1, 1, horizon), mix(INK, deep, 0.3) + deep * (0.5 * canvas.y() / 190)[..., None])

    lamp = np.zeros(x.shape, np.float32)
    lamp[36:196, WIDTH // 2 - 80:WIDTH // 2 + 80] = np.asarray(draw_icon(sign, 160), np.float32)[..., 3] / 255
    scene.paint(blur(lamp, 16) * 0.9, deep * 0.6)
    scene.paint(lamp, WHITE)
    stand_car(scene, car, paint, (WIDTH // 2 - 303, 164), 600, lit=1.2)
    return scene.picture()


def draw_splash(light, snow):
    scene = draw_paddock(left=490, darkness=0.85)
    scene.color *= np.float32(light)
    chance = np.random.default_rng(12)
    for share, radius, brightness in ((3.4e-4, 2, 20), (4.5e-5, 4, 66)):
        scene.glow(blur((chance.random(scene.alpha.shape) < share * snow).astype(np.float32), radius) * brightness, WHITE)
    return scene.picture()


def draw_fade():
    canvas = Canvas(8, 96)
    fade = Layer(canvas)
    fade.paint(np.maximum(1 - smoothstep(0, 96, canvas.y()), 0.002), WHITE)
    return fade.picture()


PICTURES = {f"../server/campaign_pictures/{name}.jpg": lambda look=look: draw_poster(*look) for name, look in POSTERS.items()}
PICTURES.update({f"news/News{name}.jpg": lambda look=look: draw_poster(*look) for name, look in OWN_POSTERS.items()})
PICTURES.update({f"news/Splash{name}.jpg": lambda look=look: draw_splash(*look) for name, look in SEASONS.items()})
PICTURES["news/FadeDown.png"] = draw_fade
