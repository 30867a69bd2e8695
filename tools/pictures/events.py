"""The picture and the logo of each timed event, the packs that show the tiers of their prizes, and the signs of their
screens."""
import functools

from canvas import Canvas, Layer, blur, circle, rgb
from icons import ICONS, arc, box, draw_shapes, path, star
from items import PLAYER_ICONS, spokes
from packs import draw_pack, draw_panel
from track_scenes import photo, stand_on_track

# The events: track, car, its paint, and the sign of the logo

SUN = (spokes(28, 40, range(0, 360, 45)), [circle(48, 48, 17)])
DROP = ([arc(48, 38, 24, 145, 395), path((28, 52), (48, 84), (68, 52))], [])
SIGNS = {name: look[1:] for name, look in PLAYER_ICONS.items()} | {"Sun": SUN, "Drop": DROP, "Car": ICONS["Cars"], "Star": ([], [star(48, 46, 42)])}
EVENTS = {
    "SundayCup": ("KilometreTemperate", "Pellworth_Dabchick_1961", "1F7F4A", "Flag"),
    "SeasideSprint": ("HarbourHot", "Bellacosta_Albicocca_S_1996", "38C0D0", "Sun"),
    "RainDance": ("SpeedwayTemperateWet", "Dunmarra_Brolga_1999", "FFC043", "Drop"),
    "NightOwls": ("AirfieldNighttime", "Saebyeok_Haetbit_1999", "F2C230", "Moon"),
    "HatchbackHavoc": ("OldTownHot", "Dunmarra_Numbat_Turbo_1988", "E0301E", "Cone"),
    "HarvestRally": ("MeadowHot", "Thornby_Moorman_Diesel_1984", "2F7F9B", "Wheel"),
    "FrontRow": ("SpeedwayTemperate", "Bellacosta_Limoncina_1985", "FF7A1E", "Helmet"),
    "OldTimers": ("OldTownAlpine", "Beaurive_Clairvigny_1961", "F3E7C9", "Spanner"),
    "DesertStorm": ("DunesHot", "Ironvale_Stockyard_1956", "2E6FB5", "Sun"),
    "NeonDrift": ("OldTownNighttime", "Hoshikawa_Akatombo_Atelier_1993", "F2F5F9", "Car"),
    "SilentThunder": ("KilometreHot", "Jadranik_Munja_Electric_2016", "E8F4F0", "Bolt"),
    "PolarTrophy": ("FrozenLakeAlpineSnow", "Minazuki_Kamoshika_Rally_1994", "E0301E", "Snow"),
    "GranPremio": ("KartTrackHot", "Montresa_Sciabola_2005", "D0101E", "Trophy"),
    "KingOfThePass": ("SnowPassAlpineSnow", "Falkenrath_Eisvogel_S_1999", "FF5A36", "Mountain"),
    "SaltAndSpeed": ("AirfieldHot", "Stallworth_Boomtown_V8_1959", "C8281E", "Gauge"),
    "GrandFinale": ("QuarterMileNighttime", "Falkenrath_Lindwurm_2017", "E0B030", "Crown"),
}


def draw_event(track, car, paint, _):
    return photo(stand_on_track(track, (640, 640), (car, 0.08, 0.3, 0.84, paint)))


def draw_logo(sign):
    """The logo in white, for the game to tint in the event's colour."""
    return draw_shapes(*SIGNS[sign], 128)


def draw_ticket():
    canvas = Canvas(192, 128, 2)
    layer = Layer(canvas)
    holes = canvas.fill(circle(2, 32, 10), circle(94, 32, 10), star(56, 31, 17), *(circle(27, y, 2) for y in range(12, 56, 10)))
    layer.paint(canvas.fill(box(2, 4, 92, 56, 7)) * (1 - holes), rgb("#FFFFFF"))
    return layer.picture(2)


def draw_glow():
    """The light that falls from the top of a prize tier."""
    canvas = Canvas(64, 128)
    layer = Layer(canvas)
    layer.paint(blur((canvas.y() / 128) ** 2.5 * 0.4, 2), rgb("#FFFFFF"))
    return layer.picture()


REFRESH = ([arc(48, 48, 28, 40, 340), path((72, 84), (72, 63), (51, 63))], [])
TO_TOP = ([path((22, 78), (74, 78)), path((48, 16), (48, 62)), path((28, 44), (48, 64), (68, 44))], [])
TO_ME = ([arc(48, 10, 32, 15, 165), circle(48, 64, 15)], [])

# One pack for each tier, the best first. The last pack is also for all lower tiers.
TIER_PACKS = [("#8A5400", "#FFE680", "Falkenrath_Lindwurm_2017"), ("#3C4658", "#E4EAF4", "Almadora_Golondrina_2010"),
              ("#6B3410", "#F0B480", "Falkenrath_Eisvogel_S_1999"), ("#54381C", "#D0A878", "Pellworth_Turnstone_1983"),
              ("#483828", "#B89C7C", "Dunmarra_Brolga_1999"), ("#3C3834", "#A8A098", "Dunmarra_Numbat_Turbo_1988")]

PICTURES = {"events/Ticket.png": draw_ticket, "events/TierGlow.png": draw_glow}
PICTURES |= {f"events/Sign{name}.png": functools.partial(draw_shapes, *sign, 96) for name, sign in (("Refresh", REFRESH), ("ToTop", TO_TOP), ("ToMe", TO_ME))}
for event, look in EVENTS.items():
    PICTURES[f"events/{event}.jpg"] = functools.partial(draw_event, *look)
    PICTURES[f"events/{event}_icon.png"] = functools.partial(draw_logo, look[-1])
for tier, (deep, bright, car) in enumerate(TIER_PACKS, 1):
    PICTURES[f"EventPrizeTier{tier}.png"] = lambda look=(deep, bright, "Chequers", car, "C8281E"): draw_pack(*look).picture()
    PICTURES[f"EventPrizeTier{tier}Panel.jpg"] = functools.partial(draw_panel, deep, bright, "Chequers", car, "C8281E")
