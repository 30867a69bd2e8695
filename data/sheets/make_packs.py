#!/usr/bin/env python3
"""Writes the sheets CarGroups, CarPacks, CarSlotPacks, DualLicenceRarityConfig and DualLicenceCarMappings.

Run it in its own folder after a change, and after one to the cars: ./make_packs.py
Groups and packs keep their GUIDs as long as they keep their names. The keys of their texts are CARGROUP_ and CARDPACK_
with the name in capital letters.

A chance is a threshold: 1 for tier 2 and 0.1 for tier 4 means that every tenth card is of tier 4, and all others of
tier 2. A pack for cash must cost more than the sale of all its cars brings, or players would do nothing else.
"""
import argparse
import csv
import itertools
import uuid

IDENTITIES = uuid.UUID("b8f4f1a2-7a0d-4a55-8f0f-5b0e6a3c9d21")


def identity(kind, name):
    return str(uuid.uuid5(IDENTITIES, f"{kind} {name}"))


def key(kind, name):
    return kind + "_" + "".join(c if c.isalnum() else "_" for c in name.upper())


def write(name, header, rows):
    with open(name + ".csv", "w", newline="", encoding="utf-8") as file:
        writer = csv.DictWriter(file, header, restval="", lineterminator="\n")
        writer.writeheader()
        writer.writerows(rows)


# The groups of cars that matches require, and from which packs are filled. Each has the cells that its cars must match.
GROUPS = {
    "Classics": {"Year": "<1970"},
    "Seventies and Eighties": {"Year": "1970-1989"},
    "Nineties and Noughties": {"Year": "1990-2009"},
    "Moderns": {"Year": ">=2010"},
    "Open Air": {"Is Open Top": "TRUE"},
    "Lightweights": {"Mass": "<1000"},
    "Heavyweights": {"Mass": ">2000"},
    "Sprinters": {"0-60": "<=5"},
    "High Speed": {"Top Speed": ">=180"},
    "Slow Lane": {"Top Speed": "<100"},
    "Corner Kings": {"Handling": ">=88"},
    "Off the Road": {"Tyres": "Offroad"},
    "Rain Ready": {"Tyres": "All-Surface"},
    "Front Wheel Drive": {"Drive Type": "FWD"},
    "Rear Wheel Drive": {"Drive Type": "RWD"},
    "All Wheel Drive": {"Drive Type": "FourWD"},
    "Mid Engines": {"Engine Position": "Mid"},
    "Two Seats": {"Seats": "<=2"},
    "Family Cars": {"Seats": ">=5", "Body Style": "Estate"},
    "Town Runabouts": {"Drive Type": "FWD", "Body Style": "Hatchback"},
    "Pocket Rockets": {"Tags": "&0x80"},
    "Thunder Road": {"Tags": "&0x100"},
    "Winter Cup": {"Tags": "&0x1000"},
    "Untouched": {"Is Upgraded": "FALSE"},
    "Upgraded": {"Is Upgraded": "TRUE"},
    "Up to Rare": {"Tier": "<=3"},
    "Up to Ultra Rare": {"Tier": "<=5"},
}
# The ways to sort the garage, each with the column of the property that it sorts by.
SORTERS = {"By Rating": "Hand Rating", "By Top Speed": "Top Speed", "By Acceleration": "0-60", "By Handling": "Handling",
           "By Weight": "Mass", "By Year": "Year", "By Sale Value": "Sale Value"}
COUNTRIES = ["GreatBritain", "Germany", "Italy", "France", "USA", "Japan", "SouthKorea", "Sweden", "Australia"]
BODIES = ["Saloon", "Hatchback", "Estate", "Coupe", "Roadster", "SUV", "Pickup"]
FUELS = ["Petrol", "Diesel", "Electric", "Hybrid"]
TIERS = range(1, 8)


def groups():
    yield from ((name, key("CARGROUP", name), cells) for name, cells in GROUPS.items())
    yield from ((name, key("CARGROUP", name), {column: ">=0", "IsFilter": "FALSE", "IsSorter": "TRUE"})
                for name, column in SORTERS.items())
    for column, prefix, values in (("Country", "COUNTRYTYPE", COUNTRIES), ("Body Style", "BODYSTYLETYPE", BODIES),
                                   ("Fuel", "FUELTYPE", FUELS), ("Tier", "RARITY_TIER", TIERS)):
        yield from ((f"{column} {value}", key(prefix, str(value)), {column: value}) for value in values)


# The chances of each tier, beginning with tier 1.
PLAIN = (1, 0.30, 0.06)
GOOD = (0, 1, 0.40, 0.10, 0.015)
FINE = (0, 0, 1, 0.35, 0.08, 0.015)
GREAT = (0, 0, 0, 1, 0.30, 0.07, 0.015)
SUPERB = (0, 0, 0, 0, 1, 0.25, 0.06)
EPIC = (0, 0, 0, 0, 0, 1, 0.35)
FIRST = (1,)
SECOND = (0, 1)

# Each pack has its type, its price in cash and gold, further rewards, and the chances of each card. If a card comes
# from a group, the group stands before its chances.
PACKS = {
    # A new player gets one of these three.
    "City Starter": ("Starter", 0, 0, {}, [("Body Style Hatchback", SECOND), FIRST, FIRST, FIRST, SECOND]),
    "Weekend Starter": ("Starter", 0, 0, {}, [("Open Air", SECOND), FIRST, FIRST, FIRST, SECOND]),
    "Country Starter": ("Starter", 0, 0, {}, [("All Wheel Drive", SECOND), FIRST, FIRST, FIRST, SECOND]),
    "First Win": ("Tutorial", 0, 0, {"CashReward": 500}, [FIRST, FIRST, SECOND, (0, 0, 1)]),

    "Barn Find": ("Regular", 1500, 0, {}, [PLAIN] * 3),
    "Club Night": ("Regular", 5000, 0, {}, [PLAIN] * 3 + [GOOD] * 2),
    "Trackside": ("Regular", 12000, 0, {"XPReward": 50}, [GOOD] * 3 + [FINE] * 2),
    "Motor Show": ("Regular", 50000, 0, {}, [GREAT] * 3 + [SUPERB] * 2),
    "Private Collection": ("Regular", 120000, 0, {}, [SUPERB] * 3 + [EPIC] * 2),
    "Paddock": ("Regular", 0, 60, {}, [GOOD] * 3 + [FINE] * 2),
    "Grandstand": ("Regular", 0, 180, {"XPReward": 100}, [FINE] * 2 + [GREAT] * 3),
    "Winner's Circle": ("Regular", 0, 450, {"XPReward": 250}, [GREAT] * 2 + [SUPERB] * 2 + [EPIC]),

    "Golden Age": ("Regular", 0, 90, {}, [("Classics", FINE)] * 3 + [("Classics", GREAT)]),
    "Summer Roads": ("Regular", 0, 90, {}, [("Open Air", FINE)] * 3 + [("Open Air", GREAT)]),
    "Mud and Dust": ("Regular", 0, 90, {}, [("Off the Road", FINE)] * 3 + [("Off the Road", GREAT)]),
    "Plugged In": ("Regular", 0, 90, {}, [("Fuel Electric", FINE)] * 3 + [("Fuel Electric", GREAT)]),
    "Rising Sun": ("Regular", 0, 120, {}, [("Country Japan", FINE)] * 2 + [("Country Japan", GREAT)] * 2),
    "Dolce Vita": ("Regular", 0, 120, {}, [("Country Italy", FINE)] * 2 + [("Country Italy", GREAT)] * 2),
}


def slot(index, chances):
    group, chances = chances if isinstance(chances[0], str) else (None, chances)
    if group:
        yield f"C{index}GroupGUID", identity("group", group)
        yield f"C{index}GroupPick", 1
        yield from ((f"C{index}GroupT{tier}", chance) for tier, chance in enumerate(chances, 1) if chance)
    yield from ((f"C{index}FallbackT{tier}", chance) for tier, chance in enumerate(chances, 1) if chance)


def packs():
    for name, (kind, cash, gold, rewards, cards) in PACKS.items():
        text = key("CARDPACK", name)
        yield {"GUID": identity("pack", name), "Name": text, "Type": kind, "Available": "TRUE",
               "VisibleInStore": str(kind == "Regular").upper(), "Multiplier": 1, "CashCost": cash, "GoldCost": gold,
               "KeepCards": str(kind != "Regular").upper(), "ImageName": "packs/" + "".join(filter(str.isalnum, name)),
               "Description": text + "_DESCRIPTION", **rewards,
               **dict(itertools.chain.from_iterable(slot(*card) for card in enumerate(cards)))}


# Factors for what it takes to tune a stock car of one tier into a car of another. They apply to the figures below.
TUNING = {(4, 5): 1.0, (4, 6): 1.6, (5, 6): 2.0, (5, 7): 3.2, (6, 7): 4.0}


def requirements():
    for (stock, completed), factor in TUNING.items():
        row = {"Stock Card Tier": stock, "Completed Card Tier": completed}
        for component, pieces, cash, minutes in (("Tyres", 4, 4000, 15), ("Transmission", 5, 6000, 30),
                                                 ("Chassis", 6, 8000, 60), ("Engine", 8, 12000, 120),
                                                 ("Blueprint", 1, 2000, 5)):
            row |= {f"{component} Component": pieces if component == "Blueprint" else round(pieces * factor),
                    f"{component} Cash": round(cash * factor), f"{component} Wait Timer": round(minutes * 60 * factor),
                    f"Gold {component} Timer Skip Wait": round(minutes * factor / 3 + 5)}
        yield row | {"Tuning Card Fuse Required Number": 0, "Tuning Renown": round(500 * factor),
                     "Tuning Gold": round(50 * factor), "Tuning Wait Timer": round(4 * 3600 * factor),
                     "Gold Tuning Skip Wait Timer": round(80 * factor)}


def mappings():
    """In the sheet "Cars", each completed car stands below the stock car that it is tuned from."""
    with open("Cars.csv", encoding="utf-8") as file:
        cars = list(csv.DictReader(file))
    for stock, completed in itertools.pairwise(cars):
        if completed["Licence Type"] == "CompletedDual":
            yield {"Stock Card GUID": stock["Card GUID"], "Completed Card GUID": completed["Card GUID"]}


def main():
    write("CarGroups", ["Group GUID", "Group Name", "Display Name", "Combiner", "IsFilter", "IsSorter", "Tier",
                        "Manufacturer GUID", "Car Type", "Year", "Collection", "Country", "Sale Value", "Hand Rating",
                        "0-60", "Top Speed", "Handling", "Tyres", "Drive Type", "Is Upgraded", "Mass", "Width",
                        "Height", "Engine Position", "Body Style", "Is Open Top", "Fuel", "Seats", "Tags"],
          ({"Group GUID": identity("group", name), "Group Name": name, "Display Name": text, "Combiner": "AND",
            "IsFilter": "TRUE", "IsSorter": "FALSE", **cells} for name, text, cells in groups()))
    rows = list(packs())
    columns = list(dict.fromkeys(itertools.chain.from_iterable(rows)))
    places = sorted(column for column in columns if column[1].isdigit())  # the game reads a pack's cards in their order
    write("CarPacks", [column for column in columns if column not in places] + places, rows)
    write("CarSlotPacks", ["Quantity", "CashCost", "GoldCost", "ImageName"],
          [{"Quantity": 5, "CashCost": 10000, "GoldCost": 0, "ImageName": "store/Slots1"},
           {"Quantity": 10, "CashCost": 0, "GoldCost": 50, "ImageName": "store/Slots2"},
           {"Quantity": 50, "CashCost": 0, "GoldCost": 200, "ImageName": "store/Slots3"}])
    rows = list(requirements())
    write("DualLicenceRarityConfig", list(rows[0]), rows)
    write("DualLicenceCarMappings", ["Stock Card GUID", "Completed Card GUID"], mappings())


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
