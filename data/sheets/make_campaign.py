#!/usr/bin/env python3
"""Writes the sheets of the campaign: Locations, Matches, Opponents and MatchPrizes.

Run it in its own folder after a change, and after one to the cars or the races: ./make_campaign.py
It asks the game how quick each car is in each race, so build gridlane-balancing first. Afterwards check the balance:
gridlane-balancing campaign. If it is off, ./make_campaign.py tune ROUNDS corrects it, and takes 80 seconds a round; with
a second number it tunes only so many locations.
tests/match/campaign_balance_test.cpp tests what must stay true.
Players' progress is stored under the GUIDs of the rows. They stay the same as long as a location keeps its name and a
match its place. The plan is in campaign_plan.py, and the texts are in data/languages/campaign.

Every opponent has five fixed cars, one for each race in their order, because that is how the server races them.
"""
import csv
import json
import pathlib
import random
import subprocess
import sys
import tempfile
import uuid
from multiprocessing.pool import ThreadPool

from campaign_plan import GROUP_TESTS, LENT_MATCH, LOCATIONS
from make_packs import write

if "--help" in sys.argv:
    sys.exit(__doc__)

IDENTITIES = uuid.UUID("7d2b0c4e-51a6-4f39-9b7e-0c8a1e5f6d43")
PROJECT = pathlib.Path(__file__).resolve().parents[2]
EDGES = pathlib.Path("campaign_edges.json")  # what `tune` found out: the `edge` of each opponent's hand, see pick_hand
LENT_MATCH_GUID = "4c9cc622-ab29-40bf-8c81-d043ccd8c72b"  # the game refers to this id
STARS = (1, 150, 350)  # the lead that each star takes; every win is worth one star
# What nearly all players should reach in every match: with the best hand, where upgrades can bring the rest, and with one
# that the game fills, once its cards stand in a good order. At a boss that may take some more attempts.
LEAST_LEAD, LEAST_FILLED_LEAD, LEAST_FILLED_LEAD_AT_BOSS = 0, 20, -40
# What `tune` tries beside an opponent's present edge.
OTHER_EDGES = [way * more for more in (1, 2, 3, 4, 6, 9, 13, 18, 25, 33) for way in (-1, 1)]
XP_TAKEN = 0.21        # the share of the boards' experience that a player gets who moves on after each first win


def read(name):
    with open(f"{name}.csv", newline="", encoding="utf-8") as file:
        return list(csv.DictReader(file))


CARS = {f"{car['Model']} {car['Year']}": car for car in read("Cars")}
COMMON_CARS = [car for car in CARS.values() if car["Card Type"] == "Normal"]
GROUPS = {group["Group Name"]: group["Group GUID"] for group in read("CarGroups")}
SETS = {row["Event Name"]: row for row in read("ChallengeSets")}
RACES = {race["Challenge GUID"]: race for race in read("Challenges")}
XP_FOR_LEVEL = {int(row["Level"]): int(row["XP Required To Level Up"]) for row in read("PlayerLevels")}


def balancing(*arguments):
    program = PROJECT / "build/release/gridlane-balancing"
    return subprocess.run([program, *arguments], check=True, cwd=PROJECT, capture_output=True, text=True).stdout


def drive_all():
    """For each race, the cars that finish it, from the worst to the best."""
    with tempfile.TemporaryDirectory() as folder:
        balancing(folder)
        results = read(f"{folder}/results")
    by_guid = {car["Card GUID"]: car for car in COMMON_CARS}
    finished = [row for row in reversed(results) if row["Result"] == "Finished" and row["CarGUID"] in by_guid]
    return {guid: [by_guid[row["CarGUID"]] for row in finished if row["Race"] == race["Challenge Name"]] for guid, race in RACES.items()}


FINISHERS = drive_all()


def identity(kind, name):
    return str(uuid.uuid5(IDENTITIES, f"{kind}/{name}"))


def rating(car):
    return int(car["Hand Rating"])


def races_of(match):
    return [SETS[match.races][f"Challenge GUID {i}"] for i in range(1, 6)]


def pick_car(chance, race, near, skill, country, but=(), suits=lambda car: True):
    """Picks a car with a hand rating close to `near`, which beats about a share of `skill` (0 to 1) of all such cars in
    this race. Cars from `country` are preferred."""
    pool = [car for car in FINISHERS[race] if car not in but and suits(car)] or [car for car in COMMON_CARS if suits(car)]
    nearest = sorted(pool, key=lambda car: abs(rating(car) - near))[:max(3, len(pool) // 12)]
    peers = [car for car in pool if car in nearest]
    return min(peers, key=lambda car: abs((peers.index(car) + 0.5) / len(peers) - skill)
               + 0.06 * (car["Country"] != country) + 0.08 * chance.random())


def pick_hand(name, location, match, edge, on_tiles):
    """Returns the opponent's cars, and how often each of their parts is upgraded.

    For each race it starts from an average car of the match's rating, and takes one that ranks `edge` places higher in
    that race. When there are no better cars left, it adds upgrades. The match's tile shows the first car, so that one
    is never taken from `on_tiles`.
    """
    if match.hand:
        return [CARS[car] for car in match.hand], max(0, min(match.upgrades + edge // 3, 9))
    chance, hand, beyond = random.Random(name), [], 0
    for race in races_of(match):
        ranking = FINISHERS[race]
        place = ranking.index(pick_car(chance, race, match.level / 5, 0.5, location.country)) + edge
        beyond += max(0, place - len(ranking) + 4) / 5
        about = sorted((car for car in ranking if car not in (hand or on_tiles)), key=lambda car: abs(ranking.index(car) - place))[:6]
        hand.append(min(about, key=lambda car: abs(rating(car) - match.level / 5) + 4 * (car["Country"] != location.country)
                        + 16 * random.Random(name + car["Card GUID"]).random()))  # for variety
    return hand, min(match.upgrades + int(beyond / 3), 9)


def pick_prize_cars(name, location, match, coming, laid_out):
    """Picks two cars that help in the coming matches and meet their requirements. A location has each car on one
    board."""
    chance, cars = random.Random(name + " prizes"), []
    asking = [later for later in coming if later.needs]
    while len(cars) < 2:
        later = asking.pop(0) if asking else chance.choice(coming or [match])
        suits = GROUP_TESTS[later.needs[1]] if later.needs else lambda car: True
        near = match.level / 5 * (1.02, 1.18)[len(cars)]
        cars.append(pick_car(chance, chance.choice(races_of(later)), near, 0.85, location.country, laid_out, suits))
        laid_out.append(cars[-1])
    return cars


def opponent_row(name, match, hand, upgrades):
    row = {"Opponent GUID": identity("opponent", name), "Opponent Name": match.opponent, "Use AI Picker": "FALSE"}
    step = upgrades + 1
    for i, car in enumerate(hand):
        row |= {f"ModelGroup GUID {i}": car["Card GUID"], f"Hand {i} Upgrades": f"E:{step} W:{step} C:{step} G:1"}
    return row


def prize_row(name, location, match, number, cars):
    """Four wins with three stars clear the ten prizes of a board. All boards of a location together give a player the
    experience for its last level."""
    tier = int(min(COMMON_CARS, key=lambda car: abs(rating(car) - match.level / 5))["Tier"])
    xp = sum(XP_FOR_LEVEL[level] for level in range(*location.levels)) / len(location.matches) / XP_TAKEN
    cash = 900 * (match.level / 100) ** 2.3
    # The first passes begin a story that leads to the festivals, so the first boss has to be beaten before.
    has_passes = match is location.matches[-1] if location is LOCATIONS[0] else number % 3 == 0
    prizes = [*(("Card", car["Card GUID"]) for car in cars), ("Card", GROUPS[f"Tier {tier}"]),
              *(("XP", round(xp * share, -1)) for share in match.xp_shares),
              ("Cash", round(cash / 50) * 50), ("Gold", 5 * tier),
              ("FestivalPasses", 5) if has_passes else ("Cash", round(cash * 0.6 / 50) * 50)]
    row = {"GUID": identity("prizes", name), "Name": name}
    row |= {f"Star Points {i}": lead for i, lead in enumerate(STARS, 1)}
    for i, (kind, value) in enumerate(prizes[:10]):  # a fifth prize of experience takes the place of the last
        row |= {f"Prize Type {i}": kind} | ({f"Prize GUID {i}": value} if kind == "Card" else {f"Prize Data {i}": int(value)})
    return row


def match_row(name, number, match, hand):
    count, group = match.needs or (0, None)
    second_count, second_group = match.also_needs or (0, None)
    return {"Match GUID": identity("match", name), "Match Name": f"Match {number}", "Match Type": "Campaign",
            "Active": "TRUE", "Tier": round(sum(int(car["Tier"]) for car in hand) / len(hand)),
            "Challenge Set GUID": SETS[match.races]["Challenge Set GUID"],
            "Opponent GUID": identity("opponent", name), "Eligibility Card Group GUID": GROUPS[group] if group else "",
            "Eligibility Cards Required": count, "Match Prize GUID": identity("prizes", name), "Score Multiplier": 1,
            "Quote": "MATCH_QUOTE_" + (match.quote or match.races.upper().replace(" ", "_")),
            "Second Card Group GUID": GROUPS[second_group] if second_group else "", "Second Cards Required": second_count}


def location_row(order, location):
    key = "LOCATION_" + location.name
    row = {"Location GUID": identity("location", location.name), "Name": key, "Region": key + "_REGION",
           "Unlock Order": order, "Stars To Unlock": location.stars, "RQ To Unlock": location.level_to_unlock,
           "Campaign Group ID": identity("campaign", location.campaign), "Image Link": "Location" + location.name,
           "Achievement ID": key + "_WON", "Boss Image": location.boss.image,
           "Boss Car GUID": CARS[location.boss.car]["Card GUID"], "Boss Full Name": location.boss.name,
           "Boss Short Name": location.boss.name.split()[0], "Boss Short Quote": key + "_BOSS_SHORT",
           "Boss Long Quote": key + "_BOSS_GREETING", "Boss Outro Quote": key + "_BOSS_FAREWELL"}
    return row | {f"Match GUID {i}": identity("match", f"{location.name} {i}")
                  for i in range(1, len(location.matches) + 1)}


def write_sheets(edges, other_edges=()):
    """`other_edges` adds further hands for each opponent, which only simulated players see."""
    sheets = {"Locations": [], "Matches": [], "Opponents": [], "MatchPrizes": []}
    coming = [match for location in LOCATIONS for match in location.matches]
    for order, location in enumerate(LOCATIONS, 1):
        sheets["Locations"].append(location_row(order, location))
        laid_out, on_tiles = [CARS[location.boss.car]], []
        for number, match in enumerate(location.matches, 1):
            name, coming = f"{location.name} {number}", coming[1:]
            hand, upgrades = pick_hand(name, location, match, edges.get(name, 0), on_tiles[-3:])
            on_tiles.append(hand[0])
            sheets["Matches"].append(match_row(name, number, match, hand))
            sheets["Opponents"].append(opponent_row(name, match, hand, upgrades))
            for more in other_edges:
                other = pick_hand(name, location, match, edges.get(name, 0) + more, on_tiles[-4:-1])
                sheets["Opponents"].append(opponent_row(f"{name} {more}", match, *other) | {"Opponent Name": identity("match", name)})
            prize_cars = pick_prize_cars(name, location, match, coming[:4], laid_out)
            sheets["MatchPrizes"].append(prize_row(name, location, match, number, prize_cars))
    hand = [CARS[car] for car in LENT_MATCH.hand]
    sheets["Opponents"].append(opponent_row("lent", LENT_MATCH, hand, 0))
    sheets["Matches"].append(match_row("lent", 0, LENT_MATCH, hand) | {
        "Match GUID": LENT_MATCH_GUID, "Match Name": "First Match", "Match Type": "FtueCampaign", "Match Prize GUID": "", "Quote": ""})
    for sheet, rows in sheets.items():
        write(sheet, list(dict.fromkeys(column for row in rows for column in row)), rows)


def fault(match, is_boss, thinkers, fillers):
    """How far an opponent's hand is from the plan, by the leads that players can hope for against it."""
    typical_lead, weak_lead, _ = thinkers
    _, _, filled_lead = fillers
    missing = max(LEAST_LEAD - weak_lead, (LEAST_FILLED_LEAD_AT_BOSS if is_boss else LEAST_FILLED_LEAD) - filled_lead)
    return abs(typical_lead - match.lead) + 10 * max(0, missing)


def prospects(kind):
    """What such players can hope for against each hand of an opponent whom they meet."""
    lines = map(str.split, balancing(kind, "12", "prospects").splitlines())
    return {opponent: tuple(map(int, leads)) for opponent, *leads in lines}


def tune(edges, rounds, locations=len(LOCATIONS)):
    """Has simulated players go through the campaign, and lets them look at other hands of each opponent, too. The hand
    that is nearest to the plan is taken."""
    matches = {f"{location.name} {number}": match
               for location in LOCATIONS[:locations] for number, match in enumerate(location.matches, 1) if match.lead is not None}
    for _ in range(rounds):
        write_sheets(edges, OTHER_EDGES)
        with ThreadPool() as pool:
            thinkers, fillers = pool.map(prospects, ("campaign", "fillers"))
        left = []
        for name, match in matches.items():
            hands = {more: identity("opponent", f"{name} {more}" if more else name) for more in (0, *OTHER_EDGES)}
            if hands[0] in thinkers and hands[0] in fillers:  # else nobody has come that far
                faults = {more: fault(match, name.endswith(" 10"), thinkers[hand], fillers[hand]) for more, hand in hands.items()}
                # A change also moves the cars of the next matches, so only a clear gain is worth it.
                best = min(faults, key=lambda more: faults[more] + 20 * (more != 0))
                edges[name] = edges.get(name, 0) + best
                left.append(faults[best])
        print(flush=True, end=f"{len(left)} matches, on average {sum(left) / len(left):.0f} points off\n")
        EDGES.write_text(json.dumps(edges, indent=0) + "\n")


if __name__ == "__main__":
    tuned = json.loads(EDGES.read_text())
    if sys.argv[1:2] == ["tune"]:
        tune(tuned, *map(int, sys.argv[2:]))
    write_sheets(tuned)
