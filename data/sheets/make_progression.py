#!/usr/bin/env python3
"""Writes the sheets MilestoneTiers, MilestoneGoals, DailyGifts and ItemLeaderboards.

Run it in its own folder after a change: ./make_progression.py
"""
import argparse
import csv


def read(sheet):
    with open(sheet + ".csv", encoding="utf-8") as file:
        return list(csv.DictReader(file))


def write(sheet, header, rows):
    with open(sheet + ".csv", "w", encoding="utf-8", newline="") as file:
        csv.writer(file, lineterminator="\n").writerows([header, *rows])


# These functions make prizes. A prize is a pair: its kind and its value.
def cash(amount):
    return "Cash", amount


def gold(amount):
    return "Gold", amount


def passes(amount):
    return "FestivalPasses", amount


def slots(amount):
    return "GarageSlots", amount


def car(name):
    return "Card", next(row["Card GUID"] for row in read("Cars") if f"{row['Model']} {row['Year']}" == name)


def pack(name):
    return "CardPack", next(row["GUID"] for row in read("CarPacks") if row["Name"] == "CARDPACK_" + name)


def item(name):
    return "InventoryItems", next(row["Item GUID"] for row in read("Items") if row["Analytics Name"] == name)


# The goals of a day give about 140 points. A season has 14 days, and a player who reaches all goals gets the grand
# prize, the last but one, after eight or nine. The screen draws a tier as wide as its points, so cars need the long
# tiers.
TIER_POINTS = [80, 170, 250, 390, 470, 560, 650, 750, 840, 990, 1150, 1250]
GOLD_TO_SKIP_A_POINT = 0.5
SEASONS = {
    "Grand Tour": [cash(1500), pack("BARN_FIND"), gold(15), car("Whimbrel 1972"), slots(3), cash(5000),
                   item("FuseToken3"), pack("PADDOCK"), gold(40), car("Albicocca S 1996"), car("Vertigine 1997"),
                   pack("DOLCE_VITA")],
    "Rough Roads": [cash(1500), pack("BARN_FIND"), gold(15), car("Gillie 2018"), slots(3), cash(5000),
                    item("UpgradeToken4"), pack("PADDOCK"), gold(40), car("Kamzik Rally 1995"),
                    car("Kamoshika Rally 2006"), pack("MUD_AND_DUST")],
    "Night Shift": [cash(1500), pack("BARN_FIND"), gold(15), car("Linde 1991"), slots(3), cash(5000),
                    item("FuseToken4"), pack("PADDOCK"), gold(40), car("Yudachi 1997"), car("Thunderstep Turbo 2015"),
                    pack("RISING_SUN")],
}

# Each day has one goal from each group. A goal has its type, its target and its points, and then the level, the cards
# and the cash that a player needs to be given it.
GOALS = {
    "Play": [("CompleteMatchAny", 3, 25), ("CompleteMatchAny", 6, 40), ("CompleteMatchCampaign", 2, 25),
             ("CompleteMatchCampaign", 4, 35), ("CompleteMatchEvents", 3, 35, 130), ("CompleteMatchEvents", 5, 45, 160),
             ("CompleteMatchLadder", 3, 35, 150)],
    "Win": [("WinMatchAny", 2, 30), ("WinMatchAny", 4, 45), ("WinMatchCampaign", 2, 30), ("WinMatchCampaign", 3, 40),
            ("WinMatchEvents", 2, 40, 130), ("WinMatchEvents", 4, 50, 200), ("WinMatchLadder", 2, 40, 150)],
    "Garage": [("UpgradeCarAny", 2, 25), ("UpgradeCarAny", 5, 40, 0, 8, 3000), ("SpendCashUpgrades", 500, 30, 0, 8, 1000),
               ("SpendCashUpgrades", 3000, 45, 180, 20, 6000), ("FuseCarAny", 2, 50, 150, 40, 8000),
               ("SellCarAny", 2, 25, 0, 12), ("SellCarCommon", 3, 35, 0, 30)],
    "Collect": [("CollectCarAnywhere", 2, 25), ("CollectCarAnywhere", 5, 40), ("EarnCashAnywhere", 1000, 30),
                ("EarnCashAnywhere", 4000, 45, 180), ("SpendCashAnywhere", 2000, 30, 0, 0, 2500),
                ("BuyPack", 2, 45, 0, 0, 4000), ("WatchAd", 2, 30, 120)],
}

# The gifts of the days. Every seventh is a big one. A list is a mystery gift: one of its prizes is drawn, with its
# chance in percent.
GIFTS = [
    cash(500), gold(5), cash(750), [(50, cash(1500)), (35, gold(15)), (15, car("Whimbrel 1972"))],
    item("UpgradeToken2"), cash(1000), pack("CLUB_NIGHT"),
    cash(750), slots(1), [(50, cash(2000)), (35, pack("BARN_FIND")), (15, gold(25))], gold(10),
    item("UpgradeToken3"), cash(1500), car("Akatombo 1969"),
    cash(1000), gold(10), item("FuseToken2"), cash(1500),
    [(50, cash(3000)), (35, gold(25)), (15, car("Grutto 1999"))], slots(2), pack("PADDOCK"),
    cash(1500), gold(15), [(50, cash(4000)), (35, pack("CLUB_NIGHT")), (15, gold(50))], item("FuseToken3"),
    cash(2500), gold(20), car("Belvigne 1971"),
]

# The boards of a type take turns, and each runs for a week. The last figure is how many items the best rival has at its
# end.
BOARDS = [
    ("event", "LaurelCup", "Laurel Cup", "Lorbeer-Pokal", "Laurel", 1500),
    ("event", "VictoryLap", "Victory Lap", "Ehrenrunde", "Laurel", 1800),
    ("ladder", "PennantChase", "Pennant Chase", "Wimpeljagd", "Pennant", 900),
    ("ladder", "FlyingColours", "Flying Colours", "Wehende Fahnen", "Pennant", 1100),
]


def main():
    skips = [round((points - before) * GOLD_TO_SKIP_A_POINT) for before, points in zip([0] + TIER_POINTS, TIER_POINTS)]
    write("MilestoneTiers", ["Season", "Points", "Gold To Skip", "Prize Type", "Prize Value"],
          [(season, points, skip, *prize) for season, prizes in SEASONS.items()
           for points, skip, prize in zip(TIER_POINTS, skips, prizes, strict=True)])
    write("MilestoneGoals", ["Group", "Type", "Target", "Points", "Needs Level", "Needs Cards", "Needs Cash"],
          [(group, *goal, 0, 0, 0)[:7] for group, goals in GOALS.items() for goal in goals])
    write("DailyGifts", ["Day", "Big", "Chance", "Prize Type", "Prize Value"],
          [(day, str(day % 7 == 0).upper(), chance, *prize) for day, gift in enumerate(GIFTS, 1)
           for chance, prize in (gift if isinstance(gift, list) else [(100, gift)])])
    write("ItemLeaderboards", ["Type", "Analytics Name", "Name EN", "Name DE", "Item GUID", "Best Rival"],
          [(*board[:4], item(board[4])[1], board[5]) for board in BOARDS])


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
