#!/usr/bin/env python3
"""Writes the sheets of the ladders: LadderCategories, Ladders, LadderZones and LadderPrizes.

Run it in its own folder: ./make_ladders.py
The server chooses the opponents and the dates. Players lose their progress in a ladder when its key or its lane
changes, or the days of any ladder in that lane. tests/server/ladders_test.cpp checks that the server finds an opponent
for every rung.
"""
import argparse
import csv
import uuid
from dataclasses import dataclass

from make_packs import write

IDENTITIES = uuid.UUID("5e0b7c52-1f3a-4d86-b9a7-62c4e8d90f13")
ALWAYS = 36500  # days
STARS = (1, 120, 250)  # the lead that each star takes; whoever wins all five races always gets three
EVERY_WIN = 0


def ids(sheet, name, identity):
    with open(sheet + ".csv", encoding="utf-8") as file:
        return {name(row): row[identity] for row in csv.DictReader(file)}


SETS = ids("ChallengeSets", lambda row: row["Event Name"], "Challenge Set GUID")
CARS = ids("Cars", lambda row: f"{row['Model']} {row['Year']}", "Card GUID")
ITEMS = ids("Items", lambda row: row["Analytics Name"], "Item GUID")
PACKS = ids("CarPacks", lambda row: row["Name"].removeprefix("CARDPACK_"), "GUID")
FLEXIBLE_PACKS = {"ALL_FOURS": "05435d05-0351-5c85-a5ae-751279f72c5e", "TAIL_OUT": "643cc758-b58c-52b5-8463-1c3a12bb4081"}

RULES = {
    "front": '"drivetype"="FWD"', "rear": '"drivetype"="RWD"', "all": '"drivetype"="FourWD"',
    "since 1960": '"year">="1960"', "since 1990": '"year">="1990"', "since 2010": '"year">="2010"',
    "before 1980": '"year"<="1979"', "before 1990": '"year"<="1989"',
    "hatchback": '"bodystyle"="Hatchback"', "saloon": '"bodystyle"="Saloon"', "coupe": '"bodystyle"="Coupe"',
    "open": '"isopentopbody"="true"', "high": '"groundclearancetype"="High"', "mid": '"engineposition"="Mid"',
    "petrol": '"fuel"="Petrol"', "electric": '"fuel"="Electric"',
    "british": '"country"="GreatBritain"', "german": '"country"="Germany"', "italian": '"country"="Italy"',
    "japanese": '"country"="Japan"', "american": '"country"="USA"', "french": '"country"="France"',
}
CATEGORIES = {"Career": 30, "Specialists": 20, "Sprints": 10}  # each with its priority


@dataclass
class Ladder:
    key: str
    category: str
    days: int
    name: tuple       # texts are pairs: English, German
    boss: str         # the picture of one of the campaign's bosses; the number in it tells the game the name
    greeting: tuple
    farewell: tuple
    zone_size: int
    strength: tuple   # the strengths of the first opponent and of the last
    car: str          # the prize at the top
    pack: str         # a prize on the way, which the ladder also offers for sale
    zones: list       # each zone has its races, the rating limit, and how many cards of the hand must meet each rule
    unlock: str = ""  # the rounds that unlock the ladder when they are won, such as "FirstGear 3 or CountryMiles 5"
    reveal: str = ""  # the rounds that make it visible
    entry: int = 0    # how many invitations the first match costs
    finale: int = 0   # how many invitations the last rung costs


UK, FRANCE, USA = "FTUE_01_UK_Midlands", "FTUE_02_France_Chamonix", "FTUE_03_USA_WestCoast"
FINLAND, TOKYO, MONACO = "FTUE_06_Finland_Tykkimaki", "FTUE_13_Japan_Tokyo", "FTUE_15_Monaco_MonteCarlo"

LADDERS = [
    Ladder("FirstGear", "Career", ALWAYS, ("First Gear", "Erster Gang"), UK,
           ("Ten rounds, dear, and each a little harder. Only three stars take you further, so don't just win. Win well.",
            "Zehn Runden, und jede etwas schwerer. Nur drei Sterne bringen dich weiter. Gewinn also nicht bloß, gewinn deutlich."),
           ("Not a prize left on my shelf! Off you go, the country roads are waiting.",
            "Kein Preis mehr in meinem Regal! Ab mit dir, die Landstraßen warten."),
           2, (0, 0.4), "Boomtown V8 1959", "CLUB_NIGHT",
           [("First Outing", 130, {"petrol": 3}), ("Harbour Front", 135, {"front": 2}), ("Airfield Day", 140, {"rear": 2}),
            ("Country Fair", 145, {"all": 1}), ("Club Meeting", 150, {"since 1990": 3})]),
    Ladder("CountryMiles", "Career", ALWAYS, ("Country Miles", "Über Land"), FRANCE,
           ("Up here the road bends more than it runs straight. Bring cars that like it.",
            "Hier oben gibt es mehr Kurven als Geraden. Bring Autos mit, denen das gefällt."),
           ("Hm. You drive as if you were born on this mountain.", "Hm. Du fährst, als wärst du auf diesem Berg geboren."),
           3, (0.2, 0.65), "Harukaze 1990", "TRACKSIDE",
           [("Into The Hills", 150, {"hatchback": 2}), ("Valley Sprint", 180, {"french": 2}), ("High Pasture", 200, {"all": 3}),
            ("Mountain Rain", 230, {"saloon": 2, "since 1990": 3}), ("Hairpin Heaven", 260, {"rear": 3})],
           unlock="FirstGear 3"),
    Ladder("GrandTour", "Career", ALWAYS, ("Grand Tour", "Große Fahrt"), USA,
           ("Five countries, twenty rounds, one suitcase. Try to keep up!", "Fünf Länder, zwanzig Runden, ein Koffer. Bleib dran!"),
           ("What a trip! Somebody in Monaco has been asking about you.", "Was für eine Reise! In Monaco hat schon jemand nach dir gefragt."),
           4, (0.35, 0.8), "Sciabola 2005", "PADDOCK",
           [("April Showers", 240, {"british": 1}), ("No Limit", 260, {"german": 3}), ("Riviera", 290, {"italian": 3}),
            ("Coast Highway", 320, {"american": 3}), ("Midnight Run", 340, {"japanese": 3})],
           unlock="FirstGear 10 or CountryMiles 5"),
    Ladder("Summit", "Career", ALWAYS, ("The Summit", "Der Gipfel"), MONACO,
           ("Thirty rounds, by invitation only. Most of my guests leave after five.",
            "Dreißig Runden, nur auf Einladung. Die meisten meiner Gäste gehen nach fünf."),
           ("There is nothing above this. The view is yours.", "Höher geht es nicht. Die Aussicht gehört dir."),
           5, (0.45, 0.8), "Lomvi 2007", "WINNER_S_CIRCLE",
           [("Proving Ground", 320, {"coupe": 3}), ("Night Stage", 300, {"all": 4}), ("Grand Prix", 380, {"mid": 2}),
            ("Moonlit Pass", 400, {"open": 2}), ("Gala Night", 440, {"since 2010": 4}), ("Crown Jewels", 480, {"mid": 3, "all": 2})],
           unlock="CountryMiles 15 and GrandTour 10", reveal="GrandTour 1", entry=1, finale=1),

    Ladder("MudAndGlory", "Specialists", 5, ("Mud and Glory", "Schlamm und Ehre"), FINLAND,
           ("If your car is still clean at the finish, you were too slow.", "Wenn dein Auto im Ziel noch sauber ist, warst du zu langsam."),
           ("Good. Now go and wash it.", "Gut. Und jetzt geh es waschen."),
           3, (0.2, 0.7), "Bandicoot V8 2009", "ALL_FOURS",
           [("Forest Rally", 150, {"all": 2}), ("Mud Bath", 170, {"high": 3}), ("Timber Trail", 200, {"all": 4}), ("Jungle Trail", 230, {"high": 4})]),
    Ladder("DustDevils", "Specialists", 4, ("Dust Devils", "Staubteufel"), USA,
           ("No shade, no grip, no excuses. You're going to love it.", "Kein Schatten, kein Grip, keine Ausreden. Du wirst es lieben."),
           ("I'll be shaking sand out of my shoes for weeks. Nice driving!", "Den Sand habe ich noch wochenlang in den Schuhen. Stark gefahren!"),
           4, (0.2, 0.7), "Quoll Turbo 2016", "TAIL_OUT",
           [("Salt Flats", 150, {"rear": 3}), ("Canyon Run", 190, {"american": 2}), ("Desert Raid", 230, {"high": 3})]),
    Ladder("BlackIce", "Specialists", 6, ("Black Ice", "Blitzeis"), FINLAND,
           ("Minus twenty. The lake will hold. Probably.", "Minus zwanzig Grad. Der See trägt. Wahrscheinlich."),
           ("You may use my sauna. I don't say that often.", "Du darfst in meine Sauna. Das sage ich nicht oft."),
           4, (0.3, 0.8), "Kamoshika Rally 2006", "MUD_AND_DUST",
           [("First Snow", 150, {"front": 3}), ("Thousand Lakes", 200, {"all": 3}), ("Midwinter", 240, {"since 1990": 4}), ("Ice Trophy", 280, {"all": 5})],
           finale=1),
    Ladder("HighVoltage", "Specialists", 7, ("High Voltage", "Hochspannung"), TOKYO,
           ("You won't hear me coming. You'll only see me leave.", "Du hörst mich nicht kommen. Du siehst mich nur verschwinden."),
           ("My battery is flat, and so am I. The city is yours.", "Mein Akku ist leer, und ich bin es auch. Die Stadt gehört dir."),
           4, (0.3, 0.85), "Munja Electric 2022", "PLUGGED_IN",
           [("Green Light", 150, {"electric": 1}), ("Dockside", 220, {"electric": 2}), ("Neon Rain", 290, {"since 2010": 4}),
            ("City Lights", 360, {"electric": 3}), ("Midnight Run", 430, {"electric": 3})],
           finale=1),

    Ladder("SeasideSprint", "Sprints", 3, ("Beachfront Dash", "Sprint am Strand"), USA,
           ("Top down, sun out, three days. Go!", "Dach auf, Sonne raus, drei Tage Zeit. Los!"),
           ("That was quick. Ice cream's on me.", "Das ging schnell. Das Eis geht auf mich."),
           5, (0, 0.3), "Limoncina Cabrio 2012", "SUMMER_ROADS", [("Coast Highway", 150, {"petrol": 3}), ("Riviera", 170, {"open": 2})]),
    Ladder("VintageRun", "Sprints", 3, ("Vintage Run", "Oldtimerfahrt"), UK,
           ("They don't build them like this any more. Or us, for that matter.", "So etwas wird heute nicht mehr gebaut. Leute wie wir übrigens auch nicht."),
           ("Splendid! Do keep it out of the rain.", "Großartig! Lass ihn bitte nicht im Regen stehen."),
           5, (0, 0.3), "Abbotswick 1935", "GOLDEN_AGE", [("Market Day", 140, {"before 1990": 2}), ("Village Cup", 150, {"before 1980": 3})]),
    Ladder("RushHour", "Sprints", 3, ("Rush Hour", "Feierabendverkehr"), TOKYO,
           ("Small cars, narrow streets. Big engines only get in the way.", "Kleine Autos, enge Straßen. Große Motoren stehen da nur im Weg."),
           ("Every light was green for you. Lucky.", "Für dich war jede Ampel grün. Glück gehabt."),
           5, (0, 0.3), "Terne Electric 1987", "RISING_SUN", [("Night Shift", 130, {"front": 2}), ("City Lights", 150, {"hatchback": 3})]),
    Ladder("AlpineDash", "Sprints", 3, ("Alpine Dash", "Alpensprint"), FRANCE,
           ("Up before breakfast, down before lunch. Mind the cows.", "Vor dem Frühstück hinauf, vor dem Mittag hinunter. Achte auf die Kühe."),
           ("The cows are impressed. So am I, a little.", "Die Kühe sind beeindruckt. Ich auch, ein wenig."),
           5, (0, 0.3), "Belvigne 1938", "BARN_FIND", [("Into The Hills", 150, {"since 1960": 3}), ("Hairpin Heaven", 180, {"rear": 2})]),
]
INVITATIONS = {("CountryMiles", 15), ("GrandTour", 5), ("GrandTour", 15), ("MudAndGlory", 9), ("DustDevils", 9)}


def amount(kind, value, claims=1):
    return {"Type": kind, "Amount": value, "Max Claims": claims}


def thing(kind, guid, count="", claims=1):
    return {"Type": kind, "GUID": guid, "Amount": count, "Max Claims": claims}


def pack(name):
    return thing("FlexibleCardPack", FLEXIBLE_PACKS[name]) if name in FLEXIBLE_PACKS else thing("CardPack", PACKS[name])


def first_prize(ladder, number, limit):
    """The prize for the first win of a round. All prizes grow with the rating limit of the zone."""
    tier = min(limit // 55 + 1, 7)
    if number == ladder.zone_size * len(ladder.zones):
        return thing("Card", CARS[ladder.car])
    if (ladder.key, number) in INVITATIONS:
        return thing("InventoryItems", ITEMS["Invitation"], 1)
    return [thing("InventoryItems", ITEMS[f"FuseToken{tier - 1}"], 1),
            amount("Gold", limit // 50 * 5),
            amount("XP", limit // 10 * 60),
            thing("InventoryItems", ITEMS[f"UpgradeToken{tier - 1}"], 3),
            amount("FestivalPasses", limit // 40),
            pack(ladder.pack),
            amount("Cash", limit // 10 * 250) if ladder.category != "Sprints" else thing("InventoryItems", ITEMS["Pennant"], 20),
            amount("GarageSlots", 2) if ladder.days == ALWAYS else amount("Gold", limit // 50 * 10),
            amount("RaceQuota", 1) if ladder.days == ALWAYS else amount("XP", limit // 10 * 90),
            thing("InventoryItems", ITEMS["Pennant"], 30)][number % 10]


def replay_prize(ladder, number, limit):
    """The prize for winning a round again, in the first round of each zone. Sprints have none, because a game without
    replays offers them too. Only those of the category "Specialists" can be won any number of times."""
    if ladder.category == "Sprints" or number % ladder.zone_size != 1:
        return None
    if ladder.category == "Specialists":
        return thing("InventoryItems", ITEMS["Pennant"], 5 * (1 + number // ladder.zone_size), EVERY_WIN)
    return amount("Cash", limit // 10 * 60, 3)


def category_id(name):
    return uuid.uuid5(IDENTITIES, name)


def ladder_row(ladder):
    row = {"Key": ladder.key, "Category GUID": category_id(ladder.category), "Days": ladder.days,
           "Lane": ladder.key if ladder.days == ALWAYS else ladder.category, "Priority": len(LADDERS) - LADDERS.index(ladder),
           "Picture": "Ladder" + ladder.key, "Boss Picture": ladder.boss, "Zone Size": ladder.zone_size,
           "First Strength": ladder.strength[0], "Last Strength": ladder.strength[1], "Pack GUID": pack(ladder.pack)["GUID"],
           "Unlock": ladder.unlock, "Reveal": ladder.reveal, "Entry Item GUID": ITEMS["Invitation"] if ladder.entry or ladder.finale else "",
           "Entry Cost": ladder.entry, "Last Rung Cost": ladder.finale}
    row |= {f"Star Points {star}": points for star, points in enumerate(STARS, 1)}
    for column, texts in (("Name", ladder.name), ("Greeting", ladder.greeting), ("Farewell", ladder.farewell)):
        row |= {column + " EN": texts[0], column + " DE": texts[1]}
    return row


def zone_rows(ladder):
    for races, limit, rules in ladder.zones:
        row = {"Ladder": ladder.key, "Challenge Set GUID": SETS[races], "Hand Rating": limit}
        for number, (rule, cards) in enumerate(rules.items(), 1):
            row |= {f"Query {number}": RULES[rule], f"Cards {number}": cards}
        yield row


def prize_rows(ladder):
    for number in range(1, ladder.zone_size * len(ladder.zones) + 1):
        limit = ladder.zones[(number - 1) // ladder.zone_size][1]
        for prize in filter(None, (first_prize(ladder, number, limit), replay_prize(ladder, number, limit))):
            yield {"Ladder": ladder.key, "Round": number} | prize


def main():
    categories = [{"GUID": category_id(name), "Analytics Name": name, "Name": f"LADDER_CATEGORY_{name.upper()}",
                   "Description": f"LADDER_CATEGORY_{name.upper()}_DESCRIPTION", "Picture": "LadderCategory" + name, "Priority": priority}
                  for name, priority in CATEGORIES.items()]
    write("LadderCategories", list(categories[0]), categories)
    write("Ladders", list(ladder_row(LADDERS[0])), map(ladder_row, LADDERS))
    write("LadderZones", ["Ladder", "Challenge Set GUID", "Hand Rating", "Query 1", "Cards 1", "Query 2", "Cards 2"],
          (row for ladder in LADDERS for row in zone_rows(ladder)))
    write("LadderPrizes", ["Ladder", "Round", "Type", "GUID", "Amount", "Max Claims"], (row for ladder in LADDERS for row in prize_rows(ladder)))


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
