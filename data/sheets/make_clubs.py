#!/usr/bin/env python3
"""Writes the sheets of the club war: ClubFactions, ClubVersus, ClubFullness, SectorReferenceLookup, ClubBattles and
ClubRewards.

Run it in its own folder: ./make_clubs.py
Factions keep their GUIDs as long as they keep their colours. The server knows factions and kinds of battle by the
numbers of their rows, so add new ones at the end. The names of battles come from the server; all other texts are in
data/languages/clubs.
"""
import argparse
import csv
import itertools

from make_packs import identity, write


def ids(sheet, name, guid):
    with open(f"{sheet}.csv", newline="", encoding="utf-8") as file:
        return {row[name]: row[guid] for row in csv.DictReader(file)}


GROUPS = ids("CarGroups", "Group Name", "Group GUID")
SETS = ids("ChallengeSets", "Event Name", "Challenge Set GUID")
PACKS = ids("CarPacks", "Name", "GUID")

FACTIONS = {"Red": ("#E5484D", "#7A1F2B"), "Yellow": ("#F5B83D", "#7D5A12"), "Blue": ("#3E8EF7", "#1B3F80")}
FULLNESS = {0: "#4CC38A", 0.5: "#F5B83D", 0.9: "#FF8A96"}
RADIUS = 5

# Half of the battles suit players who have only just reached the clubs.
BATTLES = [
    ("Open Road", "Freie Fahrt", 150, {}, "CLUB_NIGHT", "Club Meeting, Market Day, Country Fair, Village Cup"),
    ("School Run", "Schulweg", 150, {"Front Wheel Drive": 2}, "CLUB_NIGHT", "Market Day, Harbour Front, April Showers, City Lights"),
    ("Barn Finds", "Scheunenfunde", 150, {"Classics": 2}, "BARN_FIND", "Village Cup, Country Fair, Valley Sprint, First Outing"),
    ("Featherweight", "Federgewicht", 150, {"Lightweights": 2}, "CLUB_NIGHT", "Hairpin Heaven, Club Meeting, Into The Hills, Dockside"),
    ("Tail Happy", "Hecktriebler", 150, {"Rear Wheel Drive": 2}, "CLUB_NIGHT", "Airfield Day, Wet Weekend, Coast Highway, Club Meeting"),
    ("Family Outing", "Familienausflug", 160, {"Family Cars": 2}, "CLUB_NIGHT", "Sand And Sea, High Pasture, Island Tour, Market Day"),
    ("Mixtape", "Mixtape", 160, {"Seventies and Eighties": 2}, "CLUB_NIGHT", "Night Shift, Neon Rain, Drag Weekend, Dockside"),
    ("Mud Lark", "Schlammschlacht", 170, {"All Wheel Drive": 1}, "MUD_AND_DUST", "Mud Bath, Forest Rally, Timber Trail, Jungle Trail"),
    ("Roof Down", "Verdeck auf", 180, {"Open Air": 2}, "SUMMER_ROADS", "Riviera, Coast Highway, Island Tour, Harbour Front"),
    ("Late Shift", "Spätschicht", 190, {}, "TRACKSIDE", "Midnight Run, Moonlit Pass, Night Stage, City Lights"),
    ("Cold Start", "Kaltstart", 210, {"All Wheel Drive": 2, "Front Wheel Drive": 1}, "MUD_AND_DUST", "First Snow, Midwinter, Ice Trophy, Thousand Lakes"),
    ("Far East Rally", "Fernost-Rallye", 230, {"Country Japan": 3}, "RISING_SUN", "Hairpin Heaven, Mountain Rain, Neon Rain, Moonlit Pass"),
    ("Old Rivals", "Alte Rivalen", 240, {"Country GreatBritain": 2, "Country Germany": 2}, "TRACKSIDE", "Airfield Day, Rainy Harbour, Proving Ground, Valley Sprint"),
    ("Millennium Cup", "Millennium-Pokal", 260, {"Nineties and Noughties": 4}, "TRACKSIDE", "Green Light, Oval Fever, Into The Hills, April Showers"),
    ("Giro", "Giro", 280, {"Country Italy": 3}, "DOLCE_VITA", "Riviera, Into The Hills, Grand Prix, Harbour Front"),
    ("Dry Run", "Staubwolke", 290, {"All Wheel Drive": 4}, "MUD_AND_DUST", "Desert Raid, Canyon Run, Mirage, Sand And Sea"),
    ("Thunder Alley", "Donnergasse", 310, {"Country USA": 3}, "PADDOCK", "Drag Weekend, Salt Flats, Oval Fever, Coast Highway"),
    ("New Guard", "Neue Garde", 350, {"Moderns": 5}, "PLUGGED_IN", "Proving Ground, City Lights, Wet Weekend, Green Light"),
    ("Two's Company", "Nur zu zweit", 390, {"Two Seats": 4, "Mid Engines": 1}, "GRANDSTAND", "Grand Prix, Hairpin Heaven, Midnight Run, Riviera"),
    ("Clash of Titans", "Kampf der Titanen", 450, {}, "WINNER_S_CIRCLE", "Crown Jewels, No Limit, Gala Night, Grand Prix"),
]

# Each list of rewards has the limits from which its levels start, and what each level pays in cash, gold and faction
# points.
RANKS = (0, 500, 2500, 10000, 30000)
REWARDS = {
    "EventOutcome": ((0, 1), (200, 600), 0, (10, 30)),
    "EventParticipation": ((1, 3, 5, 8, 12), (100, 300, 500, 800, 1200), 0, (5, 10, 20, 30, 45)),
    "EventPerformance": ((0, 25, 50, 75, 95), (50, 150, 300, 500, 800), 0, (2, 5, 10, 20, 35)),
    "EventRank": (RANKS, (50, 100, 200, 350, 500), 0, 0),
    "SeasonOutcome": ((0, 1, 2), (6000, 3500, 2000), (50, 25, 10), 0),
    "SeasonParticipation": ((1, 15, 40, 80, 150), (500, 1500, 3000, 5000, 8000), (0, 5, 10, 20, 40), 0),
    "SeasonPerformance": ((0, 25, 50, 70, 90), (250, 750, 1500, 2500, 4000), (0, 0, 5, 10, 20), 0),
    "SeasonRank": (RANKS, (250, 500, 1000, 2000, 4000), (0, 5, 10, 15, 25), 0),
}
LEVEL_COLOURS = ("#9AA5B8", "#C98A54", "#D5DCE8", "#F5C542", "#8FE3F0")


def faction_id(colour):
    return identity("faction", colour)


def factions():
    for colour, (primary, secondary) in FACTIONS.items():
        pictures = {column: f"clubs/{colour}{column.replace(' ', '')}"
                    for column in ("Shield", "Symbol", "Mini Symbol", "Playable Line", "Leader", "Background")}
        yield {"GUID": faction_id(colour), "Name": f"CLUB_NAME_{colour.upper()}", "Colour": primary,
               "Secondary Colour": secondary, "Colour Category": colour.upper(), **pictures}


def versus():
    for one, other in itertools.combinations(FACTIONS, 2):
        yield {"Faction": faction_id(one), "Other Faction": faction_id(other), "Icon": f"clubs/Versus{one}{other}"}


def sectors():
    """The sectors of the map, which is a hexagon. They are named by the letter of the row and the place within it."""
    for y in range(2 * RADIUS + 1):
        missing = abs(y - RADIUS)
        for place in range(2 * RADIUS + 1 - missing):
            yield {"Sector X": (missing + 1) // 2 + place, "Sector Y": y, "Display Text": f"{'ABCDEFGHJKL'[y]}{place + 1}"}


def battles():
    for name, german, limit, groups, pack, tracks in BATTLES:
        row = {"Name": name, "German Name": german, "Limit": limit, "Pack GUID": PACKS["CARDPACK_" + pack]}
        for number, (group, count) in itertools.zip_longest((1, 2), groups.items(), fillvalue=("", "")):
            row |= {f"Group GUID {number}": group and GROUPS[group], f"Cards Required {number}": count}
        for number, races in enumerate(tracks.split(", "), 1):
            row[f"Challenge Set GUID {number}"] = SETS[races]
        yield row


def rewards():
    for name, (limits, *amounts) in REWARDS.items():
        period, matter = ("SEASON", name[6:]) if name.startswith("Season") else ("EVENT", name[5:])
        for index, limit in enumerate(limits):
            row = {"List": name, "Level": index, "Limit": limit, "Name": "", "Description": "", "Colour": "", "Badge": ""}
            row |= {column: amount and amount[index] for column, amount in zip(("Cash", "Gold", "Faction Points"), amounts)}
            if matter != "Outcome":
                told = matter.upper() if matter == "Rank" else f"{period}_{matter.upper()}"
                row |= {"Level": index + 1, "Name": f"CLUB_{matter.upper()}_{index + 1}",
                        "Description": f"CLUB_{told}_{'NEEDS' if index else 'FIRST'}",
                        "Colour": LEVEL_COLOURS[index], "Badge": f"clubs/{matter}{index + 1}"}
            yield row


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    fullness = ({"From": share, "Colour": colour} for share, colour in FULLNESS.items())
    for sheet, rows in {"ClubFactions": factions(), "ClubVersus": versus(), "ClubFullness": fullness,
                        "SectorReferenceLookup": sectors(), "ClubBattles": battles(), "ClubRewards": rewards()}.items():
        rows = list(rows)
        write(sheet, list(rows[0]), rows)
