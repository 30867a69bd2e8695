#!/usr/bin/env python3
"""Writes the sheets Events, EventColours, EventPrizes and EventPrizeBoards, and data/server/event_packs.json.

Run it in its own folder after a change: ./make_events.py
There are four lanes. The events of a lane take turns without end, so four events are on at any time. The lanes "Open"
and "Club" admit every player, and the events of "Open" can be raced with any young garage. Every second event of "Club"
has a high limit, for those who have sold their weakest cars. tools/pictures/events.py draws the
pictures.
"""
import argparse
import csv
import json
import uuid
from dataclasses import dataclass

from make_packs import identity as pack_identity
from make_races import identity as race_identity

IDENTITIES = uuid.UUID("6d0c7c1e-3f0b-4a57-9a39-0e5b1c7f42aa")
BUCKET = 50  # how many players share a leaderboard

# Each lane has the level and the trophies that a player needs, and the minutes until a used ticket is back.
LANES = {"Open": (0, 0, 20), "Club": (0, 0, 30), "National": (200, 0, 30), "Masters": (300, 100, 45)}


def term(keyword, value, sign="="):
    return f'"{keyword}"{sign}"{value}"'


FRONT, REAR, FOUR = (term("drivetype", drive) for drive in ("FWD", "RWD", "FourWD"))
HATCH, OPEN_TOP, ELECTRIC = term("bodystyle", "Hatchback"), term("isopentopbody", "true"), term("fuel", "Electric")
ITALY, JAPAN, USA, BRITAIN, GERMANY = (term("country", name) for name in ("Italy", "Japan", "USA", "GreatBritain", "Germany"))
OLD, NEW = term("year", 1990, "<"), term("year", 2010, ">=")

# Each pack has its id, the query for its cars, its colour and its pattern, and the colour of the events with which it is
# on offer.
PACKS = {
    "Hot Hatches": ("d04b5ef4-5fb7-4d4c-a36d-26c69a9cb8e2", HATCH, "#D8302E", "Chequers", "#FF5252"),
    "Rear Guard": ("049e6d85-acd3-41cb-b546-871aa3e2b170", REAR, "#C02450", "Chevrons", "#FF5252"),
    "Made in Italy": ("6f807cf1-72be-41ca-8fd4-7df0dd501c99", ITALY, "#1C9C50", "Waves", "#FF5252"),
    "Made in Japan": ("86e6c374-ae72-4d09-b3e9-541f784c3a87", JAPAN, "#D82838", "Rays", "#FF5252"),
    "Made in America": ("70ea2dfc-d351-4a04-914a-acce7f4f27fa", USA, "#E06A10", "Sunset", "#FF7300"),
    "Front Runners": ("e5fa042f-9636-4e33-be48-5c9bffa411ba", FRONT, "#E08018", "Lines", "#FF7300"),
    "Old School": ("6159eab4-df55-4acf-9ea1-c5f385f10004", OLD, "#A8581C", "Rings", "#FF7300"),
    "Full Charge": ("ade9ad1b-94f2-4ff2-bcbc-c76e478ff342", ELECTRIC, "#0CB080", "Dots", "#01BF86"),
    "New Breed": ("b84ee1d9-a9e0-48d8-ba2e-d74da3b75cbc", NEW, "#D8A810", "Chevrons", "#FFCA00"),
    "Sure Footed": ("855a40ec-9fd5-4df0-9d8d-ee2f4f7d4dcd", FOUR, "#2C94B0", "Peaks", "#63C3C4"),
    "Roof Down": ("a2cc4875-c68c-44b1-999c-5338b298d2f4", OPEN_TOP, "#E87850", "Sunset", "#FD9365"),
    "Made in Britain": ("d15e9b97-29b9-4f67-8cbd-6a910300512f", BRITAIN, "#2C54B8", "Rays", "#FD9365"),
}


@dataclass
class Event:
    name: str
    german: str
    lane: str
    days: int
    limit: int
    pack: str
    prizes: str
    tracks: str
    rules: tuple = ()  # each rule has a query, and how many cars of the hand must match it
    bonus: tuple = ()  # a query, and the percentage of extra points for such cars
    no_duplicates: bool = False


EVENTS = [
    Event("Sunday Cup", "Sonntagspokal", "Open", 2, 130, "Made in Britain", "Clubman", "First Outing, Club Meeting, Market Day, Village Cup"),
    Event("Seaside Sprint", "Küstensprint", "Open", 1, 120, "Roof Down", "Sprint", "Harbour Front, Coast Highway, Riviera, Island Tour", bonus=(OPEN_TOP, 150)),
    Event("Rain Dance", "Regentanz", "Open", 2, 140, "Sure Footed", "Clubman", "Rainy Harbour, April Showers, Wet Weekend, Mountain Rain", bonus=(FOUR, 120)),
    Event("Night Owls", "Nachteulen", "Open", 3, 150, "New Breed", "Clubman", "Night Shift, City Lights, Dockside, Moonlit Pass"),
    Event("Hatchback Havoc", "Kompaktklasse", "Club", 3, 150, "Hot Hatches", "Clubman", "Club Meeting, Village Cup, Harbour Front, Hairpin Heaven", ((HATCH, 2),)),
    Event("Harvest Rally", "Ernterallye", "Club", 2, 300, "Sure Footed", "Clubman", "Forest Rally, Country Fair, High Pasture, Timber Trail", ((FOUR, 1),), no_duplicates=True),
    Event("Front Row", "Erste Reihe", "Club", 1, 140, "Front Runners", "Sprint", "Airfield Day, Grand Prix, Market Day, Valley Sprint", ((FRONT, 2),)),
    Event("Old Timers", "Alte Schule", "Club", 3, 380, "Old School", "Clubman", "First Outing, Into The Hills, Country Fair, Riviera", ((OLD, 2),), (BRITAIN, 150)),
    Event("Desert Storm", "Wüstensturm", "National", 2, 220, "Made in America", "National", "Desert Raid, Sand And Sea, Canyon Run, Mirage", ((FOUR, 3),), (USA, 150)),
    Event("Neon Drift", "Neon-Drift", "National", 3, 250, "Made in Japan", "National", "Neon Rain, Midnight Run, City Lights, Green Light", ((JAPAN, 2), (REAR, 3))),
    Event("Silent Thunder", "Leiser Donner", "National", 2, 240, "Full Charge", "National", "Drag Weekend, Airfield Day, Valley Sprint, Green Light", ((ELECTRIC, 2),), no_duplicates=True),
    Event("Polar Trophy", "Polartrophäe", "National", 3, 210, "Sure Footed", "National", "Midwinter, Ice Trophy, First Snow, Thousand Lakes", ((FOUR, 5),)),
    Event("Gran Premio", "Gran Premio", "Masters", 3, 350, "Made in Italy", "Masters", "Grand Prix, Riviera, Crown Jewels, Gala Night", ((ITALY, 3),), no_duplicates=True),
    Event("King of the Pass", "Passkönig", "Masters", 2, 320, "Rear Guard", "Masters", "Hairpin Heaven, Into The Hills, Moonlit Pass, Coast Highway", ((REAR, 5),), (GERMANY, 120)),
    Event("Salt and Speed", "Salz und Tempo", "Masters", 3, 400, "Made in America", "Masters", "Salt Flats, No Limit, Oval Fever, Midnight Run", bonus=(USA, 200), no_duplicates=True),
    Event("Grand Finale", "Großes Finale", "Masters", 3, 450, "New Breed", "Masters", "Gala Night, Proving Ground, Crown Jewels, Grand Prix", ((NEW, 5),), no_duplicates=True),
]

# Each tier has its places, the tickets that must have been played, and its prizes: trophies, a car, a pack,
# cash, gold, festival passes and laurels. Players with too few tickets get the prizes of the tier without places.
# A tier has at least as many places as the one before it, and together they cover the whole leaderboard. For tables by
# percentage, the game doesn't show how many tickets are needed.
BY_PERCENTAGE = {"Sprint", "National"}
TABLES = {
    "Clubman": [(1, 15, 60, "Bramshaw 1968", "Paddock", 6000, 60, 5, 30), (4, 10, 40, "", "Paddock", 4000, 30, 4, 20),
                (10, 5, 25, "", "Trackside", 2500, 15, 3, 12), (15, 3, 15, "", "Club Night", 1500, 0, 2, 8),
                (20, 2, 8, "", "Barn Find", 1000, 0, 1, 5), (0, 0, 2, "", "", 500, 0, 0, 0)],
    "Sprint": [(3, 0, 30, "Girandola 1957", "Paddock", 3000, 25, 3, 15), (7, 0, 20, "Toupie 1949", "Club Night", 2000, 10, 2, 10),
               (15, 0, 10, "", "Barn Find", 1000, 0, 2, 6), (25, 0, 4, "", "", 750, 0, 1, 5)],
    "National": [(2, 0, 90, "Vertigine 1976", "Grandstand", 12000, 80, 6, 40), (3, 0, 60, "", "Grandstand", 8000, 50, 5, 28),
                 (5, 0, 40, "", "Paddock", 5000, 25, 4, 18), (15, 0, 20, "", "Trackside", 3000, 0, 3, 10),
                 (25, 0, 6, "", "Barn Find", 1500, 0, 1, 5)],
    "Masters": [(1, 20, 150, "Havskum Turbo 2009", "Winner's Circle", 30000, 150, 8, 50),
                (2, 15, 100, "Harukaze 1990", "Grandstand", 20000, 100, 6, 40), (7, 10, 60, "", "Grandstand", 10000, 50, 5, 25),
                (15, 5, 25, "", "Paddock", 6000, 20, 3, 15), (25, 3, 5, "", "Club Night", 3000, 0, 2, 8), (0, 0, -10, "", "", 1000, 0, 0, 0)],
}

STARS = (1, 150, 350)     # the lead that each star takes
BOARDS = range(100, 501, 50)  # the levels from which a player finds better prizes; the server counts in these steps
LAST_LEVEL = BOARDS[-1]


def read(name):
    with open(name + ".csv", newline="", encoding="utf-8") as file:
        return list(csv.DictReader(file))


def write(name, rows):
    rows = list(rows)
    with open(name + ".csv", "w", newline="", encoding="utf-8") as file:
        sheet = csv.DictWriter(file, list(dict.fromkeys(column for row in rows for column in row)), restval="", lineterminator="\n")
        sheet.writeheader()
        sheet.writerows(rows)


def board_id(level):
    return str(uuid.uuid5(IDENTITIES, f"board {level}"))


def event_row(event):
    level, trophies, minutes = LANES[event.lane]
    row = {"Name": event.name, "German Name": event.german, "Lane": event.lane, "Days": event.days,
           "Image": "events/" + event.name.title().replace(" ", ""), "Min Level": level, "Min Trophies": trophies, "Limit": event.limit,
           "No Duplicates": str(event.no_duplicates).upper(), "Ticket Minutes": minutes, "Prize Table": event.prizes,
           "Pack": PACKS[event.pack][0]}
    row |= {f"Tracks {i}": race_identity("set", name) for i, name in enumerate(event.tracks.split(", "), 1)}
    for i, (query, cars) in enumerate(event.rules, 1):
        row |= {f"Rule {i}": query, f"Rule {i} Cars": cars}
    return row | (dict(zip(("Bonus Rule", "Bonus Percent"), event.bonus)))


def tier_rows():
    cars = {f"{car['Model']} {car['Year']}": car["Card GUID"] for car in read("Cars")}
    laurel = next(item for item in read("Items") if "Laurel" in item.values())
    for name, tiers in TABLES.items():
        places = [tier[0] for tier in tiers if tier[0]]
        assert sum(places) == BUCKET and places == sorted(places), name
        for size, tickets, trophies, car, pack, cash, gold, passes, laurels in tiers:
            yield {"Table": name, "By Percentage": str(name in BY_PERCENTAGE).upper(), "Places": size, "Min Tickets": tickets,
                   "Trophies": trophies, "Car": car and cars[car], "Pack": pack and pack_identity("pack", pack), "Cash": cash,
                   "Gold": gold, "Festival Passes": passes, "Item": next(iter(laurel.values())) if laurels else "", "Item Count": laurels}


def board_row(level):
    """Cars that one can use at that level, and what helps with them. Nobody needs experience at the last level."""
    tier = int(min(read("Cars"), key=lambda car: abs(int(car["Hand Rating"]) - level / 5))["Tier"])
    growth = level / 100
    experience = [round(amount * growth ** 1.5, -1) for amount in (400, 300, 250) if level < LAST_LEVEL]
    cash = [round(amount * growth ** 2, -2) for amount in ((1200, 800) if experience else (1500, 1200, 800))]
    prizes = [("Card", "GUID", pack_identity("group", f"Tier {one}"))
              for one in (*[max(tier - 1, 2)] * (1 if experience else 3), tier, tier)]
    prizes += [(kind, "Data", int(amount)) for kind, amounts in
               (("XP", experience), ("Cash", cash), ("Gold", [5 + level // 20]), ("FestivalPasses", [level // 100]))
               for amount in amounts]
    row = {"GUID": board_id(level), "Name": f"Level {level}"} | {f"Star Points {i}": lead for i, lead in enumerate(STARS, 1)}
    for i, (kind, column, value) in enumerate(prizes):
        row |= {f"Prize Type {i}": kind, f"Prize {column} {i}": value}
    return row


def pack(number, name, guid, query, colour, pattern, _):
    key = "CARDPACK_" + name.upper().replace(" ", "_")
    slots = [[1, 1, 1, 0.35, 0.08, 0, 0]] * 3 + [[1, 1, 1, 1, 0.3, 0, 0]]
    return {"id": guid, "name": key, "description": "CARDPACK_EVENT_DESCRIPTION", "analyticsName": name, "cardPackType": 1, "available": 1,
            "isVisibleInStore": False, "multiplier": 1, "hardCurrency1Cost": 90, "rarityId": 3, "cardsCount": len(slots),
            "cardPackSlots": [{"cardGroupTierPercents": slot} for slot in slots], "filteringQueryString": json.dumps([query] * len(slots)),
            "uiElements": {"backgroundTex": "PackBG" + pattern, "backgroundColorTint": colour, "backgroundTex2": "PackBGSlanted", "backgroundColorTint2": "#FFF0D0",
                           "logo": "PackLogoBolt", "car": f"PackCar{number:03}",
                           "frontStrip": "PackTierStripe", "frontStripColor": "#FFC043", "packMask": "PackAlphaMask"}}


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    write("Events", map(event_row, EVENTS))
    write("EventColours", ({"Pack": pack[0], "Name": name, "Colour": pack[-1]} for name, pack in PACKS.items()))
    write("EventPrizes", tier_rows())
    write("EventPrizeBoards", map(board_row, BOARDS))
    with open("../server/event_packs.json", "w", encoding="utf-8") as file:
        packs = (json.dumps(pack(number, name, *terms)) for number, (name, terms) in enumerate(PACKS.items(), 1))
        file.write('{"flexibleCardPacks": [\n' + ",\n".join(packs) + "\n]}\n")
