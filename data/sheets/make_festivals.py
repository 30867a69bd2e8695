#!/usr/bin/env python3
"""Writes the sheets of the festivals: Festivals, FestivalAreas, FestivalMatches, FestivalOpponents and FestivalPrizes.

Run it in its own folder: ./make_festivals.py
It picks cars like make_campaign.py, and so needs gridlane-balancing too: this also says how strong each opponent must be.
The boss's area opens when the player has won every star of the others. So it must be possible to win each match with
three stars, with a hand within its rating limit: tests/features/festivals/festival_data_test.cpp tries them all.
Rows keep their GUIDs as long as festival and area keep their names and a match its place.
"""
import argparse
import random
from dataclasses import dataclass

from campaign_plan import GROUP_TESTS, Match
from make_campaign import GROUPS, SETS, balancing, identity, opponent_row, pick_car, races_of, read
from make_packs import write

STARS = (1, 50, 100)  # the lead that each star takes; every win is worth one star
# By how much a player's best hand should win in the four matches of an area: more than three stars take, and little enough
# that a first attempt can fail. The limits make all good garages alike, but in the first area few players have one.
LEADS, FIRST_LEADS, BOSS_LEADS = (190, 175, 160, 145), (340, 325, 310, 295), (160, 150, 140, 130)
# Which share of such cars the opponent's cars beat in their races, and how often each of their parts is upgraded.
STRENGTHS = [(share / 10, 2) for share in range(3, 10)] + [(1, upgrades) for upgrades in range(2, 10)]
CHANCES = (20, 10, 5)  # the chances in percent to win a further car, from the worst car to the best
PACKS = {pack["Name"]: pack["GUID"] for pack in read("CarPacks")}


@dataclass
class Festival:
    name: str
    limits: tuple  # the rating limits of the first hand and of the last
    stars: int     # how many stars unlock it
    cost: int      # festival passes for a match; matches against the boss cost one more
    pack: str      # the prize of the second match in each area
    rivals: str    # one for each area; the last is the boss
    areas: dict    # for each area the group of cars that its matches require, and their four sets of races


FESTIVALS = [
    Festival("COAST", (120, 200), 0, 1, "CARDPACK_CLUB_NIGHT", "Tilda Marsh, Bruno Vidal, Kai Mahoe, Effie Lowrie, Marisol Vega", {
        "BOARDWALK": ("Front Wheel Drive", "Harbour Front, Riviera, Market Day, Harbour Front"),
        "LIGHTHOUSE": ("Rear Wheel Drive", "Coast Highway, Oval Fever, April Showers, Coast Highway"),
        "DUNES": ("All Wheel Drive", "Sand And Sea, Island Tour, Canyon Run, Desert Raid"),
        "MARINA": ("Two Seats", "Riviera, Drag Weekend, Rainy Harbour, Grand Prix"),
        "FINALE": ("Classics", "Harbour Front, Island Tour, Riviera, Coast Highway")}),
    Festival("WINTER", (210, 310), 30, 2, "CARDPACK_MUD_AND_DUST", "Oskar Lind, Heidi Amrein, Pekka Routa, Signe Dahl, Torvald Eike", {
        "FOREST": ("All Wheel Drive", "Forest Rally, Timber Trail, Mud Bath, High Pasture"),
        "LAKE": ("Front Wheel Drive", "Thousand Lakes, Wet Weekend, Midwinter, Ice Trophy"),
        "VILLAGE": ("Nineties and Noughties", "Village Cup, Country Fair, Mountain Rain, Valley Sprint"),
        "PASS": ("Rear Wheel Drive", "Into The Hills, Hairpin Heaven, Mountain Rain, First Snow"),
        "FINALE": ("All Wheel Drive", "Night Stage, Midwinter, First Snow, Ice Trophy")}),
    Festival("NEON", (320, 440), 80, 3, "CARDPACK_GRANDSTAND", "Dex Moreau, Lin Zhao, Ziggy Adler, Ama Boateng, Nova Sterling", {
        "DOCKS": ("Rear Wheel Drive", "Dockside, Night Shift, Neon Rain, Dockside"),
        "DOWNTOWN": ("Moderns", "City Lights, Green Light, Neon Rain, Gala Night"),
        "FUNFAIR": ("Two Seats", "Night Shift, City Lights, Green Light, Moonlit Pass"),
        "FREEWAY": ("Body Style Coupe", "Midnight Run, Green Light, Moonlit Pass, Midnight Run"),
        "FINALE": ("Mid Engines", "City Lights, Neon Rain, Midnight Run, Gala Night")}),
]


def opponent(name, match, strength):
    """Returns the opponent's cars, rated a little below the match's limit, and how often each part is upgraded."""
    share, upgrades = STRENGTHS[strength]
    chance, hand = random.Random(name), []
    for race in races_of(match):
        hand.append(pick_car(chance, race, 0.96 * match.level / 5, share, None, hand))
    return hand, upgrades


def prize_row(name, match, pack, is_last):
    """The prizes are cars of the kind that the area requires, so that each win makes the next match easier."""
    chance, cars = random.Random(name + " prizes"), []
    for worth in (1.3 if is_last else 1.1, 0.95, 1.1, 1.3):
        cars.append(pick_car(chance, chance.choice(races_of(match)), worth * match.level / 5, 0.85, None, cars,
                             GROUP_TESTS[match.needs[1]]))
    first, *others = cars
    row = {"GUID": identity("prizes", name), "Name": name} | {f"Star Points {i}": lead for i, lead in enumerate(STARS, 1)}
    row |= {"Initial Prize Type": "CardPack" if pack else "Card", "Initial Prize GUID": PACKS[pack] if pack else first["Card GUID"]}
    for i, car in enumerate(sorted(others, key=lambda car: int(car["Hand Rating"]))):
        row |= {f"Prize Type {i}": "Card", f"Prize Chance {i}": CHANCES[i], f"Prize GUID {i}": car["Card GUID"]}
    return row


def match_row(name, match, hand, cost):
    return {"Match GUID": identity("match", name), "Match Name": name, "Active": "TRUE",
            "Tier": round(sum(int(car["Tier"]) for car in hand) / len(hand)), "Score Multiplier": 1, "Hand RQ": match.level,
            "Cost": cost, "Challenge Set GUID": SETS[match.races]["Challenge Set GUID"],
            "Opponent GUID": identity("opponent", name), "Match Prize GUID": identity("prizes", name),
            "Eligibility Card Group GUID 1": GROUPS[match.needs[1]], "Eligibility Cards Required 1": match.needs[0]}


def add_area(sheets, festival, place, area, strength_for):
    group, sets = festival.areas[area]
    key, is_boss = f"FESTIVAL_{festival.name}_{area}", place == len(festival.areas) - 1
    row = {"Location GUID": identity("area", key), "Name": key, "Region": f"FESTIVAL_{festival.name}",
           "Unlock Order": len(sheets["FestivalAreas"]) + 1, "Image Link": f"Festival{festival.name.title()}{area.title()}",
           "Boss Full Name": f"FESTIVAL_{festival.name}_BOSS" if is_boss else ""}
    for index, races in enumerate(sets.split(", ")):
        name, along = f"{festival.name} {area} {index + 1}".title(), (4 * place + index) / 19
        limit = 5 * round((festival.limits[0] + along * (festival.limits[1] - festival.limits[0])) / 5)
        lead = (BOSS_LEADS if is_boss else LEADS if sheets["FestivalAreas"] else FIRST_LEADS)[index]
        match = Match(festival.rivals.split(", ")[place], races, limit, lead, 0, (1 + index // 2, group))
        hand, upgrades = opponent(name, match, strength_for(len(sheets["FestivalMatches"]), match))
        sheets["FestivalMatches"].append(match_row(name, match, hand, festival.cost + is_boss))
        sheets["FestivalOpponents"].append(opponent_row(name, match, hand, upgrades))
        sheets["FestivalPrizes"].append(prize_row(name, match, festival.pack if index == 1 else None, index == 3))
        row[f"Match GUID {index + 1}"] = identity("match", name)
    sheets["FestivalAreas"].append(row)
    return row["Location GUID"]


def write_sheets(strength_for):
    """`strength_for` says which of the STRENGTHS an opponent has, by the match's number and the match."""
    sheets = {name: [] for name in ("Festivals", "FestivalAreas", "FestivalMatches", "FestivalOpponents", "FestivalPrizes")}
    for order, festival in enumerate(FESTIVALS, 1):
        areas = {f"Area GUID {place + 1}": add_area(sheets, festival, place, area, strength_for)
                 for place, area in enumerate(festival.areas)}
        sheets["Festivals"].append(
            {"Festival GUID": identity("festival", festival.name), "Name": f"FESTIVAL_{festival.name}",
             "Image Link": f"Festival{festival.name.title()}", "Passes To Unlock": 5, "Stars to Unlock": festival.stars,
             "Unlock Order": order} | areas)
    for name, rows in sheets.items():
        write(name, list(rows[0]), rows)


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    leads = []  # for each strength, the leads of a good hand in all matches
    for strength in range(len(STRENGTHS)):
        write_sheets(lambda number, match: strength)
        leads.append([int(lead) for lead in balancing("festivals").split()])

    def nearest(number, match):
        fair = [strength for strength, of_matches in enumerate(leads) if of_matches[number] >= STARS[2] + 20]
        return min(fair, key=lambda strength: abs(leads[strength][number] - match.lead))

    write_sheets(nearest)
