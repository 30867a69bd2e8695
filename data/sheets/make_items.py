#!/usr/bin/env python3
"""Writes the sheet Items and the items' texts, data/languages/items.

Run it in its own folder after a change, and after one to the cars that can be tuned: ./make_items.py
An item keeps its GUID as long as it keeps its analytics name. tools/pictures/items.py draws the pictures of the items.
"""
import argparse
import csv
import uuid
from xml.sax.saxutils import escape

IDENTITIES = uuid.UUID("c41f6a0e-8d27-4b53-a9e4-5b07d3f2c816")
FAR_AWAY = "2200-01-01T00:00:00.000Z"  # for tokens that never expire: without a date they don't count
NO_LIMIT = -1

# Texts are pairs: English, German.
RARITIES = [("common", "gewöhnliche"), ("uncommon", "ungewöhnliche"), ("rare", "seltene"), ("super rare", "sehr seltene"),
            ("ultra rare", "extrem seltene"), ("epic", "epische"), ("legendary", "legendäre")]
RARITY_NAMES = ["Gewöhnlich", "Ungewöhnlich", "Selten", "Sehr selten", "Extrem selten", "Episch", "Legendär"]
COMPONENTS = {
    "Engine": ("Engine parts", "Motorteile"),
    "Transmission": ("Gearbox parts", "Getriebeteile"),
    "Tyre": ("Racing tyres", "Rennreifen"),
    "Chassis": ("Chassis parts", "Fahrwerksteile"),
}
ICONS = {
    "Helmet": (("Helmet", "Helm"), ("Safety first.", "Sicherheit geht vor.")),
    "Flag": (("Chequered flag", "Zielflagge"), ("For those who get there first.", "Für alle, die zuerst ankommen.")),
    "Wheel": (("Steering wheel", "Lenkrad"), ("Both hands on it.", "Immer mit beiden Händen.")),
    "Bolt": (("Lightning", "Blitz"), ("Quick off the line.", "Schnell vom Start weg.")),
    "Trophy": (("Trophy", "Pokal"), ("There is room on the shelf.", "Im Regal ist noch Platz.")),
    "Gauge": (("Rev counter", "Drehzahlmesser"), ("Always near the red.", "Immer nah am roten Bereich.")),
    "Mountain": (("Mountain pass", "Bergpass"), ("The more bends the better.", "Je mehr Kurven, desto besser.")),
    "Snow": (("Snowflake", "Schneeflocke"), ("Grip is overrated.", "Haftung wird überschätzt.")),
    "Cone": (("Cone", "Pylone"), ("Never touched one.", "Noch nie eine berührt.")),
    "Spanner": (("Spanner", "Schraubenschlüssel"), ("Races are won in the workshop.", "Rennen gewinnt man in der Werkstatt.")),
    "Moon": (("Night drive", "Nachtfahrt"), ("The road is empty after dark.", "Nachts ist die Straße frei.")),
    "Crown": (("Crown", "Krone"), ("The paddock knows your name.", "Im Fahrerlager kennt man dich.")),
}
# The items that the item leaderboards count.
COLLECTIBLES = {
    "Laurel": (("Laurel", "Lorbeer"), ("Won in events. The more you hold, the higher you rank.",
                                       "Gibt es in Events. Je mehr du hast, desto besser dein Platz.")),
    "Pennant": (("Pennant", "Wimpel"), ("Won in challenges. The more you hold, the higher you rank.",
                                        "Gibt es in Herausforderungen. Je mehr du hast, desto besser dein Platz.")),
}
FIXED_IDS = {"Laurel": "0f40f95a-9c75-4608-808d-47bb6fe9469d"}  # the leaderboards' mock data uses this id


def item(kind, name, title, description, limit, tier=0, made_for=""):
    return dict(kind=kind, name=name, title=title, description=description, limit=limit, tier=tier, made_for=made_for)


def read(sheet):
    with open(sheet, encoding="utf-8") as file:
        return list(csv.DictReader(file))


def items():
    for tier, ((english, german), rarity) in enumerate(zip(RARITIES, RARITY_NAMES), 1):
        yield item("upgradeToken", f"UpgradeToken{tier}",
                   (f"{english.capitalize()} upgrade token", f"Ausbau-Token ({rarity})"),
                   (f"Pays for one upgrade of any {english} car.", f"Bezahlt einen Ausbau für {german} Autos."),
                   NO_LIMIT, tier)
        yield item("fuseToken", f"FuseToken{tier}",
                   (f"{english.capitalize()} fuse token", f"Fusions-Token ({rarity})"),
                   (f"Fuses any {english} car without using up other cars.",
                    f"Fusioniert {german} Autos, ohne andere zu verbrauchen."), NO_LIMIT, tier)
    cars = {car["Card GUID"]: car for car in read("Cars.csv")}
    for mapping in read("DualLicenceCarMappings.csv"):
        stock, tuned = (cars[mapping[f"{which} Card GUID"]]["Model"] for which in ("Stock", "Completed"))
        yield item("blueprint", "Blueprint" + tuned.replace(" ", ""), (f"{tuned} blueprint", f"Bauplan {tuned}"),
                   (f"Shows how to tune the {stock} into the {tuned}.", f"Zeigt, wie aus dem {stock} der {tuned} wird."),
                   5, made_for=mapping["Completed Card GUID"])
    for component, title in COMPONENTS.items():
        yield item("component", "Component" + component, title,
                   ("Needed to tune a car after its blueprint.", "Nötig, um ein Auto nach seinem Bauplan zu tunen."),
                   99, made_for=component)
    for icon, (title, description) in ICONS.items():
        yield item("icon", "Icon" + icon, title, description, 1)
    for name, (title, description) in COLLECTIBLES.items():
        yield item("collectible", name, title, description, NO_LIMIT)
    yield item("entry", "Invitation", ("Invitation", "Einladung"),
               ("Won in challenges. Opens the rounds that aren't for everybody.",
                "Gibt es in Herausforderungen. Öffnet die Runden, die nicht für alle sind."), 99)


def key(one):
    return "ITEM_" + one["name"].upper()


def write_texts(language, column):
    texts = {}
    for one in items():
        texts[key(one)] = one["title"][column]
        texts[key(one) + "_DESCRIPTION"] = one["description"][column]
    with open(f"../languages/items/{language}_Game.xml", "w", encoding="utf-8") as file:
        file.write('<?xml version="1.0" encoding="utf-8"?>\n<entries>\n')
        file.writelines(f'<entry name="{name}">{escape(text)}</entry>\n' for name, text in sorted(texts.items()))
        file.write("</entries>\n")


def main():
    with open("Items.csv", "w", encoding="utf-8", newline="") as file:
        sheet = csv.writer(file, lineterminator="\n")
        sheet.writerow(["Item GUID", "Type", "Name", "Description", "Analytics Name", "Picture", "Tier", "Max Quantity",
                        "Expires", "Made For"])
        for one in items():
            guid = FIXED_IDS.get(one["name"]) or uuid.uuid5(IDENTITIES, one["name"])
            sheet.writerow([guid, one["kind"], key(one), key(one) + "_DESCRIPTION",
                            one["name"], "Item" + one["name"], one["tier"], one["limit"], FAR_AWAY, one["made_for"]])
    write_texts("EN", 0)
    write_texts("DE", 1)


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
