#!/usr/bin/env python3
"""Writes the sheets of the campaign: Locations, Matches, Opponents and MatchPrizes.

Run it in its own folder after a change, and after one to the cars or the races: ./make_campaign.py
Rows keep their GUIDs as long as their location keeps its name and the match its place, and players' progress hangs on
them. The texts stand in data/languages/campaign. tests/match/campaign_balance_test.cpp plays what is written here.

Every opponent has five named cars and plays them as they lie, because that is how the server races them.
"""
import csv
import random
import uuid
from dataclasses import dataclass

from make_packs import write

IDENTITIES = uuid.UUID("7d2b0c4e-51a6-4f39-9b7e-0c8a1e5f6d43")
STARS = (1, 250, 600)  # the lead that each takes: every win is worth one


@dataclass
class Match:
    opponent: str
    races: str         # a set of make_races.py
    hand: object       # five cars, one for each race; or the rating that five cars picked here are near to
    needs: tuple = ()  # so many cars of a group of make_packs.py
    upgrades: int = 0  # steps on engine, weight and chassis of each car
    prize: str = ""    # a car that is sure to lie on the board: what a later match needs is won before it


@dataclass
class Location:
    name: str
    country: str  # whose cars the opponents prefer
    stars: int    # to unlock it
    boss_image: str
    boss_car: str
    matches: list  # the last one is the boss's


FIRST_RIVALS = ["Toupie 1949", "Moorman 1951", "Mameshiba 1967", "Kievit 1966", "Fragolina 1971"]

LOCATIONS = [
    Location("UK", "GreatBritain", 0, "FTUE_01_UK_Midlands", "Dabchick 1961", [
        # The lessons rely on the first four: two that can't be lost, and one that takes an upgrade.
        Match("Pip Hollis", "First Outing", FIRST_RIVALS),
        Match("Maud Tilbury", "First Outing", FIRST_RIVALS, prize="Marelle 1972"),
        Match("Ravi Anand", "Airfield Day", 14, prize="Kkachi 1998"),
        Match("Gwen Pryce", "First Outing",
              ["Ciku 2016", "Sabia Ethanol 1981", "Storlom 2008", "Clairvigny 1961", "Candil Gas 2018"]),
        Match("Colm Devlin", "Harbour Front", 17, needs=(2, "Front Wheel Drive"), prize="Stockyard 1956"),
        Match("Isla Munro", "Rainy Harbour", 18, needs=(2, "Town Runabouts"), prize="Yamabiko 2007"),
        Match("Ned Farrow", "Forest Rally", 15, prize="Bergsee 1966"),
        Match("Priya Nair", "Into The Hills", 19, needs=(1, "Classics")),
        Match("Owen Teague", "Night Shift", 20),
        Match("Harriet Vane-Cole", "Airfield Day", 21, upgrades=1),
    ]),
    Location("FRANCE", "France", 15, "FTUE_02_France_Chamonix", "Ahorn Hybrid 2018", [
        Match("Lucie Ferrand", "Into The Hills", 20),
        Match("Bastien Roux", "Mountain Rain", 21, prize="Iwana 1987"),
        Match("Noor Haddad", "Harbour Front", 22, prize="Cerceau 1970"),
        Match("Thibault Marchal", "First Snow", 21, needs=(1, "All Wheel Drive")),
        Match("Odile Garnier", "Airfield Day", 23, prize="Sokolik 1958"),
        Match("Yann Le Goff", "Forest Rally", 23, upgrades=1),
        Match("Margaux Delorme", "Night Shift", 24, needs=(2, "Rear Wheel Drive")),
        Match("Rémi Castan", "Sand And Sea", 24, upgrades=1),
        Match("Solène Aubry", "Mountain Rain", 25, upgrades=1),
        Match("Gaspard Morel", "First Snow", 26, upgrades=2),
    ]),
]


def read(name):
    with open(name + ".csv", newline="", encoding="utf-8") as file:
        return list(csv.DictReader(file))


CARS = {f"{car['Model']} {car['Year']}": car for car in read("Cars")}
GROUPS = {group["Group Name"]: group["Group GUID"] for group in read("CarGroups")}
SETS = {row["Name"]: row for row in read("ChallengeSets")}
RACES = {race["Challenge GUID"]: race for race in read("Challenges")}


def identity(kind, name):
    return str(uuid.uuid5(IDENTITIES, f"{kind}/{name}"))


def rating(car):
    return int(car["Hand Rating"])


def pick_hand(name, location, match):
    """Cars near the rating that suit each race's ground, the location's own before others."""
    if isinstance(match.hand, list):
        return [CARS[car] for car in match.hand]
    chance, hand = random.Random(name), []
    for i in range(1, 6):
        off_road = RACES[SETS[match.races][f"Challenge GUID {i}"]]["Offroad Ranking"] == "TRUE"

        def misfit(car):
            rough = car["Tyres"] in ("Offroad", "All-Surface")
            return (abs(rating(car) - match.hand) + 3 * (rough != off_road) + (car["Country"] != location.country)
                    + 2 * chance.random())
        hand.append(min((car for car in CARS.values() if car["Card Type"] == "Normal" and car not in hand), key=misfit))
    return hand


def opponent_row(name, match, hand):
    row = {"Opponent GUID": identity("opponent", name), "Opponent Name": match.opponent, "Use AI Picker": "FALSE"}
    step = match.upgrades + 1
    for i, car in enumerate(hand):
        row |= {f"ModelGroup GUID {i}": car["Card GUID"], f"Hand {i} Upgrades": f"E:{step} W:{step} C:{step} G:1"}
    return row


def prize_row(name, match, tier, strength):
    """Ten prizes, so that four wins of three stars clear the board. Amounts grow with the opponent's cars."""
    def amount(base, step):
        return round(base * (strength / 10) ** 1.5 / step) * step
    best_car = CARS[match.prize]["Card GUID"] if match.prize else GROUPS[f"Tier {min(tier + 1, 7)}"]
    prizes = [("Card", best_car), ("Card", GROUPS[f"Tier {tier}"]), ("Card", GROUPS[f"Tier {max(tier - 1, 1)}"]),
              ("XP", amount(100, 10)), ("XP", amount(80, 10)), ("XP", amount(60, 10)),
              ("Cash", amount(500, 50)), ("Cash", amount(300, 50)), ("Cash", amount(200, 50)), ("Gold", 5 * tier)]
    row = {"GUID": identity("prizes", name), "Name": name}
    row |= {f"Star Points {i}": lead for i, lead in enumerate(STARS, 1)}
    for i, (kind, value) in enumerate(prizes):
        row |= {f"Prize Type {i}": kind, f"Prize GUID {i}" if kind == "Card" else f"Prize Data {i}": value}
    return row


def match_row(name, number, match, tier):
    count, group = match.needs or (0, None)
    return {"Match GUID": identity("match", name), "Match Name": f"Match {number}", "Match Type": "Campaign",
            "Active": "TRUE", "Tier": tier, "Challenge Set GUID": SETS[match.races]["Challenge Set GUID"],
            "Opponent GUID": identity("opponent", name), "Eligibility Card Group GUID": GROUPS[group] if group else "",
            "Eligibility Cards Required": count, "Match Prize GUID": identity("prizes", name), "Score Multiplier": 1,
            "Quote": "MATCH_QUOTE_" + match.races.upper().replace(" ", "_")}


def location_row(order, location):
    key, boss = "LOCATION_" + location.name, location.matches[-1].opponent
    row = {"Location GUID": identity("location", location.name), "Name": key, "Region": key + "_REGION",
           "Unlock Order": order, "Stars To Unlock": location.stars, "RQ To Unlock": 0,
           "Campaign Group ID": identity("campaign", "First"), "Image Link": "Location" + location.name,
           "Achievement ID": key + "_WON", "Boss Image": location.boss_image,
           "Boss Car GUID": CARS[location.boss_car]["Card GUID"], "Boss Full Name": boss,
           "Boss Short Name": boss.split()[0], "Boss Short Quote": key + "_BOSS_SHORT",
           "Boss Long Quote": key + "_BOSS_GREETING", "Boss Outro Quote": key + "_BOSS_FAREWELL"}
    return row | {f"Match GUID {i}": identity("match", f"{location.name} {i}")
                  for i in range(1, len(location.matches) + 1)}


def main():
    sheets = {"Locations": [], "Matches": [], "Opponents": [], "MatchPrizes": []}
    for order, location in enumerate(LOCATIONS, 1):
        sheets["Locations"].append(location_row(order, location))
        for number, match in enumerate(location.matches, 1):
            name = f"{location.name} {number}"
            hand = pick_hand(name, location, match)
            tier = round(sum(int(car["Tier"]) for car in hand) / len(hand))
            sheets["Matches"].append(match_row(name, number, match, tier))
            sheets["Opponents"].append(opponent_row(name, match, hand))
            sheets["MatchPrizes"].append(prize_row(name, match, tier, sum(map(rating, hand)) / len(hand)))
    for sheet, rows in sheets.items():
        write(sheet, list(dict.fromkeys(column for row in rows for column in row)), rows)


if __name__ == "__main__":
    main()
