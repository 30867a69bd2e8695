"""The fastest cars are built in small numbers, and no two look alike. Here each has its outline, wing, lamps and openings."""
from collections import namedtuple

from .terms import DARK_SILLS, PINSTRIPES, PLAIN, RACING_STRIPES, SASH, SILL_STRIPE, SPINE, TAIL, linear

PYLONS, HOOP, TAIL_FINS, TWO_DECKS, NO_WING = range(5)
BLADES, LINE, FANGS, DOTS, HALO, CLAWS = range(6)
HEIGHTS = {NO_WING: 0, HOOP: 0.22, TAIL_FINS: 0.24, PYLONS: 0.27, TWO_DECKS: 0.34}  # of the wings above the boot
CLOSED, SLASH, SICKLE, STRAKES, SHOULDER, GILLS = range(6)
SMOOTH, NOSTRILS, DUCT, LOUVRES = range(4)

# What an outline changes: proportions of its kind, the fashion's figures by a factor, and the finished figures.
Outline = namedtuple("Outline", "proportions fashion figures", defaults=({}, {}, {}))
OUTLINES = {
    "classic": Outline(),
    "wedge": Outline(dict(bonnet=0.95, screen=1.28, back=1.05, boot=0.75, belt=0.80, nose=0.38),
                     dict(edge=0.4, corner=0.45, barrel=0.45, sweep=0.5, crown=0.3, cabinEdge=0.5, roofArc=0.3, scallop=0,
                          crease=2.2, wedge=1.3)),
    "haunches": Outline(dict(bonnet=1.50, screen=0.84, back=1.30, boot=0.34, belt=0.82, nose=0.60),
                        dict(edge=1.4, corner=1.2, barrel=1.3, crown=1.5, roofArc=1.4), dict(cabinInset=0.22, flare=0.07)),
    "teardrop": Outline(dict(length=4.85, bonnet=1.28, screen=1.0, back=2.3, boot=0.22, belt=0.76, nose=0.52),
                        dict(edge=1.5, corner=1.3, barrel=1.2, tailDrop=4.5, wedge=0.3, scallop=0.3),
                        dict(cabinInset=0.26, spats=0.5)),
    "prototype": Outline(dict(length=4.75, bonnet=1.36, screen=0.86, back=1.70, boot=0.40, belt=0.68, nose=0.36),
                         dict(scallop=1.3, wedge=0.5), dict(cabinInset=0.38, wings=0.085, wingFall=0.16, splitter=1)),
    "long tail": Outline(dict(length=5.05, bonnet=1.0, screen=1.05, back=1.75, boot=0.85, belt=0.76, nose=0.46),
                         dict(wedge=0.4, tailDrop=1.5), dict(cabinInset=0.24, splitter=1)),
    "bubble": Outline(dict(length=4.40, bonnet=0.74, screen=1.10, back=1.35, boot=1.00, belt=0.76, nose=0.52),
                      dict(edge=1.3, corner=1.2, roofArc=1.5, cabinEdge=1.6), dict(cabinInset=0.27, pillar=0.02)),
    "shooting brake": Outline(dict(length=4.55, bonnet=1.25, screen=0.95, back=0.42, boot=0.05, belt=0.82, nose=0.55),
                              dict(roofArc=0.5, wedge=0.7), dict(cabinInset=0.14, glassEnd=0)),
    "formula": Outline(dict(length=4.25, wheelbase=2.75, bonnet=1.80, boot=1.35, nose=0.32), {}, dict(wings=-0.01)),
    "club racer": Outline(dict(length=3.60, bonnet=1.50, nose=0.52), {}, dict(wings=0.03)),
    "barchetta": Outline(dict(length=4.30, wheelbase=2.58, overhang=0.95, bonnet=1.62, screen=0.30, boot=1.30, belt=0.68,
                              nose=0.36),
                         dict(scallop=1.3), dict(wings=0.07, wingFall=0.18, splitter=1)),
}
Rarity = namedtuple("Rarity", "outline wing lamps flank bonnet stripes colour snorkel fin", defaults=(False, False))
RARITIES = {car: Rarity(*design) for car, design in {
    "Falkenrath_Lindwurm_1991":         ("haunches", HOOP, BLADES, SHOULDER, SMOOTH, PLAIN, "16181C"),
    "Falkenrath_Lindwurm_2017":         ("haunches", PYLONS, HALO, SHOULDER, LOUVRES, SPINE, "16181C"),
    "Montresa_Vertigine_1976":          ("wedge", NO_WING, BLADES, STRAKES, NOSTRILS, PLAIN, "16181C"),
    "Montresa_Vertigine_1997":          ("bubble", HOOP, DOTS, SLASH, SMOOTH, PLAIN, "16181C"),
    "Montresa_Vertigine_Open_2015":     ("classic", NO_WING, DOTS, SICKLE, DUCT, PLAIN, "16181C"),
    "Montresa_Sciabola_2005":           ("haunches", HOOP, DOTS, GILLS, NOSTRILS, PLAIN, "16181C", True),
    "Montresa_Sciabola_Hybrid_2021":    ("long tail", TAIL_FINS, FANGS, SICKLE, DUCT, DARK_SILLS, "101114", False, True),
    "Montresa_Folgorante_Circuit_2012": ("prototype", TWO_DECKS, DOTS, SLASH, LOUVRES, TAIL, "B01010", True),
    "Montresa_Folgorante_Turbo_2022":   ("wedge", PYLONS, CLAWS, SLASH, NOSTRILS, PINSTRIPES, "D02010"),
    "Beaurive_Hautecombe_1988":         ("teardrop", NO_WING, BLADES, GILLS, SMOOTH, PLAIN, "5A2A1C"),
    "Stallworth_Highnoon_V8_2006":      ("haunches", NO_WING, HALO, SLASH, NOSTRILS, RACING_STRIPES, "EDEAE0"),
    "Stallworth_Highnoon_2020":         ("wedge", PYLONS, CLAWS, SHOULDER, LOUVRES, DARK_SILLS, "101114"),
    "Tallgrass_Wildrye_Electric_2021":  ("shooting brake", NO_WING, LINE, CLOSED, SMOOTH, PINSTRIPES, "40D0C0"),
    "Hoshikawa_Harukaze_1990":          ("wedge", HOOP, BLADES, SLASH, SMOOTH, PLAIN, "16181C"),
    "Hoshikawa_Harukaze_Hybrid_2018":   ("prototype", TWO_DECKS, CLAWS, SICKLE, LOUVRES, SPINE, "F0F0EC", False, True),
    "Alpstern_Firnlicht_Electric_2019": ("teardrop", NO_WING, LINE, SICKLE, SMOOTH, PINSTRIPES, "D8B060"),
    "Almadora_Golondrina_2010":         ("bubble", NO_WING, HALO, SICKLE, NOSTRILS, DARK_SILLS, "16181C"),
    "Fjallborg_Lomvi_2007":             ("bubble", HOOP, HALO, SHOULDER, SMOOTH, SPINE, "1B4965"),
    "Fjallborg_Lomvi_2020":             ("long tail", TAIL_FINS, BLADES, SICKLE, DUCT, TAIL, "F4D020"),
    "Jinluan_Chunlei_Electric_2018":    ("bubble", PYLONS, LINE, CLOSED, DUCT, DARK_SILLS, "101114"),
    "Jinluan_Chunlei_Electric_2022":    ("prototype", TAIL_FINS, LINE, SICKLE, DUCT, DARK_SILLS, "101114"),
    "Jadranik_Munja_Electric_2016":     ("haunches", PYLONS, DOTS, SICKLE, NOSTRILS, PLAIN, "16181C"),
    "Jadranik_Munja_Electric_2022":     ("wedge", HOOP, FANGS, SICKLE, SMOOTH, TAIL, "1B98E0"),
    "Cedarine_Qadisha_2014":            ("wedge", TWO_DECKS, CLAWS, STRAKES, LOUVRES, DARK_SILLS, "101114", True),
    "Barqan_Sarab_2017":                ("long tail", HOOP, FANGS, GILLS, DUCT, PINSTRIPES, "D8A840"),
    "Barqan_Sarab_Open_2021":           ("prototype", NO_WING, BLADES, SICKLE, NOSTRILS, SPINE, "B08830"),
    "Wairoto_Kotuku_1995":              ("teardrop", NO_WING, BLADES, SLASH, DUCT, SPINE, "16181C"),
    "Tecolote_Cenzontle_2019":          ("shooting brake", NO_WING, HALO, GILLS, LOUVRES, SPINE, "E8DCC0"),
    "Skagenholm_Havskum_Turbo_2009":    ("long tail", PYLONS, HALO, SLASH, DUCT, TAIL, "F4F4F0", True),
    "Skagenholm_Havskum_2018":          ("prototype", HOOP, FANGS, GILLS, NOSTRILS, TAIL, "C60C30", False, True),
    "Pellworth_Fieldfare_2011":         ("club racer", NO_WING, BLADES, CLOSED, SMOOTH, RACING_STRIPES, "EDEAE0"),
    "Pellworth_Fieldfare_Turbo_2021":   ("formula", PYLONS, BLADES, CLOSED, SMOOTH, SPINE, "14432A", True),
    "Montresa_Girandola_Circuit_2018":  ("barchetta", TWO_DECKS, DOTS, SLASH, LOUVRES, SPINE, "F4F4F0", False, True),
    "Stallworth_Whirligig_V8_2007":     ("formula", PYLONS, BLADES, CLOSED, SMOOTH, RACING_STRIPES, "EDEAE0", True, True),
    "Hoshikawa_Matsukaze_2019":         ("barchetta", HOOP, CLAWS, GILLS, NOSTRILS, TAIL, "E60012"),
    "Tauernwerk_Almrausch_2009":        ("club racer", PYLONS, BLADES, CLOSED, SMOOTH, SILL_STRIPE, "E87020"),
    "Tauernwerk_Almrausch_S_2020":      ("barchetta", NO_WING, HALO, SHOULDER, DUCT, DARK_SILLS, "E87020"),
    "Drakenveld_Bergwind_V8_2015":      ("barchetta", PYLONS, HALO, GILLS, LOUVRES, RACING_STRIPES, "F0C020"),
    "Zuidervaart_Grutto_Turbo_2013":    ("formula", TWO_DECKS, BLADES, CLOSED, SMOOTH, TAIL, "F06010", True),
    "Wairoto_Weka_1988":                ("formula", PYLONS, BLADES, CLOSED, SMOOTH, PINSTRIPES, "D8B060", True),
    "Wairoto_Weka_2017":                ("club racer", TWO_DECKS, BLADES, CLOSED, SMOOTH, SASH, "F4F4F0"),
    "Tecolote_Cenzontle_2012":          ("barchetta", TAIL_FINS, DOTS, SICKLE, NOSTRILS, SPINE, "006341"),
}.items()}


def proportions(car, kind):
    """The kind's proportions, as the car's own outline has them."""
    return kind._replace(**OUTLINES[RARITIES[car].outline].proportions) if car in RARITIES else kind


def has_covered_wheels(car):
    return car in RARITIES and RARITIES[car].outline == "barchetta"


def follow_outline(car, figures):
    """Changes the fashion's figures for a car that has an outline of its own."""
    if car in RARITIES:
        for name, factor in OUTLINES[RARITIES[car].outline].fashion.items():
            figures[name] *= factor


def design_rarity(car, f):
    """What only the fastest cars have. All others get the figures that leave it out."""
    made = dict(wingForm=PYLONS, lampForm=BLADES, vents=SMOOTH, spats=0, splitter=0, snorkel=(0, -9, 1, -9), backFin=(1, 0, 0, 0),
                paneTop=f["height"])
    rarity = RARITIES.get(car.row["Image Name"])
    if not rarity:
        return made
    made.update(OUTLINES[rarity.outline].figures)
    made.update(wingForm=rarity.wing, lampForm=rarity.lamps, sideIntake=rarity.flank, vents=rarity.bonnet,
                spoiler=HEIGHTS[rarity.wing], stripes=rarity.stripes, stripePaint=linear(rarity.colour))
    is_open = car.kind == "TRACKCAR"
    if is_open:
        made["paneTop"] = f["belt"] + 0.24
    if rarity.snorkel:
        made["snorkel"] = ((f["seatX"] - 0.24, f["belt"] + 0.46, 0.7, f["belt"] + 0.10) if is_open else
                           (f["header"] - 0.42, f["height"] + 0.03, f["deck"] + 0.4, f["belt"] + 0.08))
    if rarity.fin:
        made["backFin"] = ((f["seatX"] - 0.4, f["belt"] + 0.30, 0.15, f["belt"] + 0.28) if is_open else
                           (f["roofEnd"] + 0.1, f["height"] - 0.03, 0.12, f["height"] - 0.12))
    return made
