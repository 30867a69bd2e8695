"""The plan of the campaigns: their places, bosses, races and requirements. make_campaign.py chooses the cars for it."""
from dataclasses import dataclass, field


@dataclass
class Match:
    opponent: str
    races: str         # the name of a set in make_races.py
    level: float       # the level that a player should have when they come to this match
    lead: int          # the points by which a typical player's best hand should then win; with None it isn't tuned. Below
                       # 50 half of all first attempts fail, at 150 one in ten, and above 200 none
    upgrades: int      # how often engine, weight and chassis of each of the opponent's cars are upgraded
    needs: tuple = ()  # how many cars the player's hand needs, and from which group of make_packs.py
    also_needs: tuple = ()
    quote: str = ""    # the end of the quote's key, if a neighbouring tile already shows the quote for these races
    hand: list = field(default_factory=list)    # the opponent's five cars, if they shouldn't be chosen by the script
    xp_shares: tuple = (0.3, 0.27, 0.23, 0.2)   # the prizes of experience, as shares of what the board should give


@dataclass
class Boss:
    name: str
    image: str
    car: str  # the prize for the first win against the boss


@dataclass
class Location:
    name: str
    country: str   # the opponents prefer cars from here
    levels: tuple  # the levels that a player should have at the start and at the end
    stars: int     # how many stars unlock it
    boss: Boss
    matches: list  # the last match is against the boss
    campaign: str = "First"
    level_to_unlock: int = 0


# The groups of cars that matches may require. The prize boards of earlier matches offer such cars, and in the first
# locations the car of the last boss is one.
GROUP_TESTS = {
    "Classics": lambda car: int(car["Year"]) < 1970,
    "Seventies and Eighties": lambda car: 1970 <= int(car["Year"]) < 1990,
    "Nineties and Noughties": lambda car: 1990 <= int(car["Year"]) < 2010,
    "Moderns": lambda car: int(car["Year"]) >= 2010,
    "Front Wheel Drive": lambda car: car["Drive Type"] == "FWD",
    "Rear Wheel Drive": lambda car: car["Drive Type"] == "RWD",
    "All Wheel Drive": lambda car: car["Drive Type"] == "4WD",
    "Town Runabouts": lambda car: car["Drive Type"] == "FWD" and car["Primary Body Style"] == "Hatchback",
    "Off the Road": lambda car: car["Tyres"] == "Offroad",
    "Rain Ready": lambda car: car["Tyres"] == "All-Surface",
    "Mid Engines": lambda car: car["Engine Position"] == "Mid",
    "Two Seats": lambda car: int(car["Seats"]) <= 2,
    "Lightweights": lambda car: int(car["Mass"]) < 1000,
    **{f"Country {country}": lambda car, country=country: car["Country"] == country
       for country in ("GreatBritain", "France", "USA", "Japan", "Germany", "Italy")},
    **{f"Body Style {style}": lambda car, style=style: car["Primary Body Style"] == style for style in ("Coupe", "Saloon", "Roadster")},
}

LEADS = (260, 200, 160, 130, 190, 120, 110, 150, 90, -10)  # the planned lead in each match of a location, the boss last
# Whoever has the game fill their hand loses nearly every close match at the first attempt. So in the first locations only
# a few are close: those in which such hands do well.
FIRST_LEADS = {"UK": (530, 550, 950, None, 670, 200, 180, 140, 680, 170),
               "FRANCE": (640, 140, 320, 720, 580, 680, 570, 250, 650, 180),
               "USA": (270, 530, 540, 560, 770, 880, 1010, 590, 570, 300)}
STARS_A_LOCATION = 18  # stars that unlock the next location: about as many as a player has after beating the boss

LOCATIONS = []


def add(name, country, last_level, boss, rivals, races, upgrades=0, **others):
    """`races` names ten sets; "Forest Rally: 2 Off the Road" also gives that match a requirement."""
    first_level = LOCATIONS[-1].levels[1] if LOCATIONS else 100
    matches = []
    for place, (rival, entry) in enumerate(zip([*rivals.split(", "), boss.name], races.split(", "), strict=True)):
        set_name, _, needs = entry.partition(": ")
        level = first_level + (last_level - first_level) * place / 10
        matches.append(Match(rival, set_name, level, FIRST_LEADS.get(name, LEADS)[place], upgrades,
                             (int(needs[0]), needs[2:]) if needs else ()))
    LOCATIONS.append(Location(name, country, (first_level, last_level), STARS_A_LOCATION * len(LOCATIONS), boss, matches, **others))
    return matches


def again(location, car):
    """The boss of an earlier location, with a new car as the prize."""
    boss = next(known.boss for known in LOCATIONS if known.name == location)
    return Boss(boss.name, boss.image, car)


uk = add("UK", "GreatBritain", 128, Boss("Harriet Vane-Cole", "FTUE_01_UK_Midlands", "Dabchick 1961"),
         "Pip Hollis, Maud Tilbury, Ravi Anand, Gwen Pryce, Colm Devlin, Isla Munro, Ned Farrow, Priya Nair, Owen Tarrant",
         "First Outing, Club Meeting, Night Shift, First Outing, Market Day: 2 Front Wheel Drive, "
         "Rainy Harbour: 2 Town Runabouts, Country Fair, Grand Prix: 1 Classics, Airfield Day, April Showers")
# A beginner wins the first three matches, but not each of their races. The lessons rely on the fourth, which can only be
# won with an upgrade.
uk[3].quote = "QUICKER_CARS"
uk[7].also_needs = (2, "Front Wheel Drive")  # for the lesson on several requirements
uk[3].hand = ["Ciku 2016", "Sabia Ethanol 1981", "Storlom 2008", "Clairvigny 1961", "Candil Gas 2018"]
# Events and festivals open at level 120. With more experience on these boards, even a player who is unlucky with the
# prizes doesn't wait long for them.
for place, match in enumerate(uk[:7]):
    match.xp_shares = (0.3, 0.28, 0.26, 0.24, 0.22) if place < 2 else (0.4, 0.37, 0.35, 0.33, 0.3)

add("FRANCE", "France", 150, Boss("Gaspard Morel", "FTUE_02_France_Chamonix", "Cerceau Hybrid 2014"),
    "Lucie Ferrand, Bastien Roux, Noor Haddad, Thibault Marchal, Odile Garnier, Yann Le Goff, Margaux Delorme, Rémi Castan, Solène Aubry",
    "Into The Hills, Village Cup, Mountain Rain: 1 Country GreatBritain, Valley Sprint, High Pasture: 1 All Wheel Drive, "
    "First Snow, Timber Trail, Village Cup: 2 Front Wheel Drive, Ice Trophy, Hairpin Heaven")
add("USA", "USA", 171, Boss("Cody Ramirez", "FTUE_03_USA_WestCoast", "Haymaker 1968"),
    "Skye Dalton, Marcus Bell, Jolene Pruitt, Tad Okafor, Paz Quintero, Buck Haskell, Mina Cho, Wade Lassiter, Dee Fontaine",
    "Coast Highway, Harbour Front, Oval Fever: 2 Rear Wheel Drive, Sand And Sea, Drag Weekend, Night Shift: 1 Country France, "
    "Canyon Run, Harbour Front, Oval Fever: 2 Two Seats, Coast Highway: 3 Rear Wheel Drive")
add("JAPAN", "Japan", 191, Boss("Emi Kurosaka", "FTUE_04_Japan_Atsugi", "Yudachi 1997"),
    "Haru Nomiyama, Kenta Ishii, Yui Tachibana, Sota Endo, Mio Hayashi, Daichi Ono, Rin Fujita, Goro Maki, Nana Shirai",
    "Club Meeting, Into The Hills, Wet Weekend: 1 Country Japan, Proving Ground, Moonlit Pass, Market Day: 1 Lightweights, "
    "Valley Sprint, April Showers, Grand Prix: 2 Nineties and Noughties, Hairpin Heaven: 2 Lightweights")
add("GERMANY", "Germany", 211, Boss("Korbinian Huber", "FTUE_05_Germany_Bavaria", "Morgenrot V8 1998"),
    "Resi Aigner, Lukas Brandl, Anni Wimmer, Emre Yildiz, Vroni Stadler, Xaver Moser, Lena Pichler, Tobias Riedinger, Zenzi Lechner",
    "Village Cup, No Limit, High Pasture: 1 All Wheel Drive, Valley Sprint, Mountain Rain, Timber Trail, "
    "Proving Ground: 1 Country Germany, No Limit, Hairpin Heaven: 2 Rear Wheel Drive, Moonlit Pass")
add("FINLAND", "Sweden", 230, Boss("Aino Korpela", "FTUE_06_Finland_Tykkimaki", "Vinterled Atelier 1995"),
    "Eetu Salmi, Venla Harju, Onni Rautio, Saara Lehto, Veikko Niemelä, Ilona Koski, Tuomas Aalto, Helmi Ranta, Jalmari Vuori",
    "Forest Rally: 1 Off the Road, Wet Weekend, Ice Trophy: 1 Off the Road, Mountain Rain, Thousand Lakes: 2 Off the Road, "
    "Mud Bath: 2 Off the Road, Night Stage: 3 Off the Road, High Pasture: 1 Off the Road, First Snow: 2 All Wheel Drive, "
    "Midwinter: 3 Off the Road")
add("COLOMBIA", "Brazil", 253, Boss("Mateo Quiroga", "FTUE_07_Colombia_Coralina", "Pitanga Ethanol 2012"),
    "Luz Cardona, Nico Barrios, Yesenia Polo, Efraín Mosquera, Camila Arango, Wilmer Ospina, Dalia Rincón, Jairo Pardo, Ximena Lugo",
    "Island Tour, Sand And Sea, Jungle Trail: 2 Off the Road, Harbour Front, Mud Bath: 2 Off the Road, "
    "Island Tour: 2 Nineties and Noughties, Riviera, Jungle Trail: 2 Off the Road, Canyon Run, Coast Highway")
add("NEVADA", "USA", 276, Boss("Loretta Boone", "FTUE_08_USA_Nevada", "Haymaker V8 2020"),
    "Clay Dunmore, Tess Yazzie, Hank Sizemore, Ruby Calloway, Eli Navarro, Dolly Marsh, Zeke Tolliver, June Abbott, Royce Kincaid",
    "Salt Flats, Canyon Run, Drag Weekend: 2 Country USA, Desert Raid: 2 Off the Road, Mirage, Oval Fever: 3 Rear Wheel Drive, "
    "Drag Weekend, Desert Raid: 2 Off the Road, Salt Flats, Green Light: 2 Moderns")
london = add("LONDON", "GreatBritain", 300, Boss("Alistair Okonkwo", "FTUE_09_UK_London", "Whimbrel GT 2019"),
             "Poppy Lyle, Dev Malhotra, Tamsin Rook, Kofi Mensah, Bea Ashdown, Rupert Crane, Zadie Flynn, Monty Sayle, Imogen Hart",
             "Rainy Harbour, City Lights, April Showers: 2 Country GreatBritain, Dockside, April Showers, Market Day: 2 Moderns, "
             "Neon Rain, Grand Prix: 2 Body Style Coupe, Green Light, Wet Weekend: 2 Rain Ready")
london[4].quote = "WET_WEEKEND"
add("ITALY", "Italy", 324, Boss("Vittoria Sarti", "FTUE_10_Italy_Milan", "Vertigine Open 2015"),
    "Enzo Bellandi, Chiara Monti, Dario Fabbrini, Livia Conti, Pietro Sala, Greta Vitali, Nino Caruso, Alba Ferri, Tullio Greco",
    "Riviera, Grand Prix, Village Cup: 1 Country Italy, Oval Fever, Hairpin Heaven, Club Meeting: 1 Mid Engines, "
    "Coast Highway, No Limit, Gala Night: 3 Two Seats, Grand Prix")
add("STUTTGART", "Germany", 348, Boss("Ingrid Falkner", "FTUE_11_Germany_Stuttgart", "Pappel Atelier 2013"),
    "Jens Häberle, Mira Kovac, Uwe Scheuffele, Selin Aksoy, Frieder Maute, Karla Renz, Timo Eberle, Hanne Vogt, Moritz Kienzle",
    "Proving Ground, No Limit, Airfield Day: 2 Country Germany, Wet Weekend, Valley Sprint, Midnight Run: 2 Moderns, "
    "Club Meeting, Mountain Rain: 1 All Wheel Drive, No Limit, Grand Prix", upgrades=1)
add("UAE", "UAE", 372, Boss("Rashid Al Noor", "FTUE_12_UAE_Dubai", "Sarab 2017"),
    "Layla Karim, Omar Sayegh, Anika Rao, Faris Haddou, Maha Zayan, Idris Bakr, Noura Salem, Tariq Mansour, Yasmin Darwish",
    "Mirage, Salt Flats, Desert Raid: 2 Off the Road, Harbour Front, Mirage, Oval Fever: 3 Moderns, "
    "Sand And Sea: 2 Off the Road, Drag Weekend: 2 Body Style Coupe, Gala Night, Midnight Run", upgrades=1)
add("TOKYO", "Japan", 396, Boss("Ren Takamine", "FTUE_13_Japan_Tokyo", "Harukaze Hybrid 2018"),
    "Aoi Kanzaki, Shin Morita, Kaede Ueno, Jin Sakuma, Hina Kuroda, Taiga Mori, Suzu Arai, Leo Hoshino, Mei Asakura",
    "City Lights, Midnight Run, Neon Rain: 1 Country Japan, Moonlit Pass, Dockside, Green Light: 2 All Wheel Drive, "
    "Night Shift, Midnight Run: 3 Rear Wheel Drive, Neon Rain, Moonlit Pass", upgrades=1)
add("NEW_YORK", "USA", 420, Boss("Simone Laveau", "FTUE_14_USA_NewYork", "Lomvi 2007"),
    "Sal Marino, Keisha Grant, Abe Lindqvist, Nina Petrov, Dante Reyes, Fran Gallo, Miles Whitlock, Odessa Pike, Lou Castellano",
    "Dockside, Grand Prix, City Lights: 1 Country USA, Rainy Harbour, Night Shift, No Limit: 3 Two Seats, "
    "Neon Rain, Dockside: 2 Nineties and Noughties, Gala Night, Green Light", upgrades=1)
monaco = add("MONACO", "Italy", 445, Boss("Aurelio Valmont", "FTUE_15_Monaco_MonteCarlo", "Sciabola Hybrid 2021"),
             "Céleste Auber, Anton Lindgren, Bianca Doria, Hugo Saint-Clair, Ondine Rey, Maxim Orlov, Fleur Castel, Sacha Grimaud, Inès Bellerive",
             "Riviera, Harbour Front, Coast Highway: 2 Mid Engines, City Lights, Hairpin Heaven, Grand Prix: 3 Moderns, "
             "Dockside, Riviera: 3 Two Seats, Gala Night, Crown Jewels", upgrades=1)

# The second campaign: the first three bosses want their revenge, by night.
REMATCH = dict(campaign="Second", level_to_unlock=420)
add("UK_NIGHT", "GreatBritain", 463, again("UK", "Sarab Open 2021"),
    "Pip Hollis, Maud Tilbury, Ravi Anand, Gwen Pryce, Colm Devlin, Isla Munro, Ned Farrow, Priya Nair, Owen Tarrant",
    "Dockside, Night Shift, City Lights: 1 Country GreatBritain, Night Stage, Neon Rain, Midnight Run: 3 Body Style Coupe, "
    "Night Shift, Gala Night: 2 Mid Engines, Moonlit Pass, Green Light", upgrades=1, **REMATCH)
add("FRANCE_NIGHT", "France", 480, again("FRANCE", "Firnlicht Electric 2019"),
    "Lucie Ferrand, Bastien Roux, Noor Haddad, Thibault Marchal, Odile Garnier, Yann Le Goff, Margaux Delorme, Rémi Castan, Solène Aubry",
    "Moonlit Pass, City Lights, Night Stage: 2 All Wheel Drive, Gala Night, Neon Rain, Moonlit Pass: 3 Moderns, "
    "Green Light, Dockside: 3 Rear Wheel Drive, Night Shift, Midnight Run", upgrades=1, **REMATCH)
finale = add("USA_NIGHT", "USA", 495, again("USA", "Munja Electric 2022"),
             "Skye Dalton, Marcus Bell, Jolene Pruitt, Tad Okafor, Paz Quintero, Buck Haskell, Mina Cho, Wade Lassiter, Dee Fontaine",
             "Green Light, Dockside, Midnight Run: 1 Country USA, Night Shift, Moonlit Pass, City Lights: 4 Two Seats, "
             "Neon Rain, Green Light: 3 Mid Engines, Midnight Run, Crown Jewels: 3 Country USA", upgrades=1, **REMATCH)

# Both campaigns end against the cars that the first story lends to a new player.
for last in (monaco[-1], finale[-1]):
    last.hand = ["Folgorante Circuit 2012", "Nordwand Winter 2014", "Matsukaze 2019", "Highnoon V8 2006", "Folgorante Turbo 2022"]

# By then a garage hardly gets better any more, so nobody may come without a hand that wins.
for match in [match for location in LOCATIONS[12:] for match in location.matches]:
    match.lead += 60

# The older opening of the game begins with this match, in which the player drives the last boss's cars. It belongs to
# no location.
LENT_MATCH = Match("Luca", "Lent Cars", 0, None, 0,
                   hand=["Haymaker 2006", "Nuthatch 2004", "Brolga 1999", "Jebi 2009", "Akatombo 2021"])
