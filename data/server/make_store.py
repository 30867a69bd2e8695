#!/usr/bin/env python3
"""Writes what the server sells: flexible_packs.json, offers.json, store_layout.json, and their texts in both languages.

Run it in its own folder after a change, and after one to the sheets CarPacks, Cars or Items: ./make_store.py

Packs, tabs and offers keep their ids as long as they keep their English names. A text is a pair: English, German.

The game can show ten generated looks at once, and its store keeps nine tiles ready in the widest window. So no more
than eight flexible packs may stand side by side: a row of the designers' packs has to come between.
"""
import argparse
import csv
import json
import pathlib
import uuid
from xml.sax.saxutils import escape

IDENTITIES = uuid.UUID("6d0b7f0e-52c1-4c0b-9a55-3f1f6f7c2e84")
LANGUAGES = ("EN", "DE")
DAY, WEEK = 24, 7 * 24  # hours
OFFER, LOCK_BOX, TIMED = range(3)
AT_HOME = 600
PAST_THE_FIRST_EVENING = 160  # below this level only the welcome box and the starter offer open by themselves
TEXTS = {}


def identity(kind, name):
    return str(uuid.uuid5(IDENTITIES, f"{kind} {name}"))


def key(kind, name):
    return kind + "_" + "".join(c if c.isalnum() else "_" for c in name.upper())


def text(text_key, pair):
    TEXTS[text_key] = pair
    return text_key


def sheet(name):
    with open(f"../sheets/{name}.csv", encoding="utf-8") as file:
        return list(csv.DictReader(file))


ITEMS = {row["Analytics Name"]: row["Item GUID"] for row in sheet("Items")}
CARS = {f"{row['Model']} {row['Year']}": row["Card GUID"] for row in sheet("Cars")}
REGULAR = {row["Name"]: row for row in sheet("CarPacks") if row["Type"] == "Regular"}

# ---- Flexible packs. A card's chances are thresholds by tier, from 1 on: "this tier or better".

PLAIN = (1, 0.3, 0.06)
GOOD = (1, 1, 0.4, 0.1)
FINE = (1, 1, 1, 0.35, 0.08)
GREAT = (1, 1, 1, 1, 0.3, 0.07)
SUPERB = (1, 1, 1, 1, 1, 0.25, 0.06)
EPIC = (1, 1, 1, 1, 1, 1, 0.15)
# In a new player's hand, a car of tier 3 just fits beside the four weakest cars.
BEGINNERS, BEGINNERS_BEST = (1, 1, 0.3), (1, 1, 1)
PACKS = {}


def pack(name, description, cards, look, query="", gold=0, copies=1, items=(), **rewards):
    """A pack with a price in gold can also be bought without an offer. Its rarity is the best tier that it promises."""
    pattern, ground, light, strip, logo, car = look.split()
    pack_key = key("CARDPACK", name[0])
    PACKS[name[0]] = {
        "id": identity("pack", name[0]), "name": text(pack_key, name),
        "description": text(pack_key + "_DESCRIPTION", description), "cardPackType": 1, "available": int(gold > 0),
        "isVisibleInStore": gold > 0, "multiplier": copies, "hardCurrency1Cost": gold,
        "rarityId": max(card.count(1) for card in cards), "cardsCount": len(cards),
        "cardPackSlots": [{"cardGroupTierPercents": list(card) + [0] * (7 - len(card))} for card in cards],
        "filteringQueryString": json.dumps([query] * len(cards)),
        "currency": [{"name": currency, "value": value} for currency, value in rewards.items()],
        "inventoryItems": [ITEMS[item] for item in items],
        "uiElements": {"backgroundTex": "PackBG" + pattern, "backgroundColorTint": "#" + ground,
                       "backgroundTex2": "PackBGSlanted", "backgroundColorTint2": "#" + light,
                       "text": "PackCategoryCeramic", "logo": "PackLogo" + logo, "car": "PackCar" + car,
                       "frontStrip": "PackTierStripe", "frontStripColor": "#" + strip, "packMask": "PackAlphaMask"}}


MODERN = '"year">="2010"'
pack(("All fours", "Auf allen vieren"),
     ("Four cars that pull with every wheel.", "Vier Autos, die mit jedem Rad ziehen."),
     [GOOD, GOOD, FINE, GREAT], "Peaks 2E8F8A 9FF0E0 34D17B Peak 002", '"drivetype"="FourWD"', 150, softCurrency1=1000)
pack(("Fast lane", "Überholspur"),
     ("Five rare cars or better from Germany.", "Fünf seltene Autos oder bessere aus Deutschland."),
     [FINE] * 3 + [GREAT] * 2, "Lines 4A5FC1 9FC4FF FFC043 Apollo 003", '"country"="Germany"', 240, xp=120)
pack(("Tail out", "Heck raus"),
     ("Five rear-wheel drives. The last may be a legend.", "Fünf Hecktriebler. Der letzte kann eine Legende sein."),
     [FINE] * 2 + [GREAT] * 2 + [SUPERB], "Rays C4302B FFB36B FF5A36 Bolt 001", '"drivetype"="RWD"', 400,
     softCurrency1=2500, xp=200)
# Ladders, events and milestones give these three as prizes, and name them by their ids.
for prize, known_id in (("All fours", "05435d05-0351-5c85-a5ae-751279f72c5e"),
                        ("Fast lane", "cb6f8b33-f6c6-5c98-8c5b-dd807e615e00"),
                        ("Tail out", "643cc758-b58c-52b5-8463-1c3a12bb4081")):
    PACKS[prize]["id"] = known_id

pack(("Rookie kit", "Startpaket"),
     ("Ten cars that lift a young garage into the next class.", "Zehn Autos, die deine Garage eine Klasse höher heben."),
     [BEGINNERS] * 3 + [BEGINNERS_BEST] * 2, "Rays D9480F FFD27A FFC043 Bolt 011", copies=2)
pack(("Welcome box", "Begrüßungsbox"),
     ("A present from the paddock, with a rare car in it.", "Ein Geschenk aus dem Fahrerlager, mit seltenem Auto."),
     [PLAIN, GOOD, FINE], "Dots 1F7BD8 BFE3FF F2F5F9 Apollo 004", softCurrency1=1000)
pack(("Daily box", "Tagesbox"),
     ("Two cars and some cash, free every day.", "Zwei Autos und etwas Bargeld, jeden Tag gratis."),
     [PLAIN, GOOD], "Chevrons D99A06 FFF1C9 FFC043 Peak 006", softCurrency1=500)
pack(("Pole position", "Poleposition"),
     ("Three rare cars or better, for those who decide quickly.",
      "Drei seltene Autos oder bessere für Schnellentschlossene."),
     [FINE, FINE, GREAT], "Sunset B0227A FFB36B FF8AC4 Bolt 009")
pack(("Test drive", "Probefahrt"),
     ("Four modern cars to get a taste.", "Vier moderne Autos zum Kennenlernen."),
     [GOOD] * 3 + [FINE], "Waves 1591A8 A8F0FF 66C7F4 Apollo 004", MODERN)
pack(("Showroom", "Schaufenster"),
     ("Five modern cars, polished and ready.", "Fünf moderne Autos, poliert und startklar."),
     [FINE] * 4 + [GREAT], "Waves 2857D6 A8C8FF 3AA0FF Apollo 010", MODERN, xp=100)
pack(("World premiere", "Weltpremiere"),
     ("Five modern cars, one of them ultra rare or better.", "Fünf moderne Autos, eins davon mindestens extrem selten."),
     [FINE] * 2 + [GREAT] * 2 + [SUPERB], "Waves 6A2FD9 D9B8FF B98CFF Apollo 001", MODERN, xp=250)
pack(("Dream garage", "Traumgarage"),
     ("Five modern cars with an epic one, and gold on top.", "Fünf moderne Autos, eines episch, und Gold dazu."),
     [GREAT] * 3 + [SUPERB, EPIC], "Rings 22262E FFD27A FFC043 Bolt 008", MODERN)
pack(("Racing green", "Renngrün"),
     ("Five cars from Great Britain.", "Fünf Autos aus Großbritannien."),
     [FINE] * 3 + [GREAT] * 2, "Chequers 17703F B8F0C8 34D17B Peak 007", '"country"="GreatBritain"', xp=120)
pack(("Third place", "Dritter Platz"),
     ("Three cars and a little prize money.", "Drei Autos und etwas Preisgeld."),
     [GOOD, GOOD, FINE], "Chequers A65E2E FFD0A8 E8955A Peak 004", softCurrency1=1000)
pack(("Second place", "Zweiter Platz"),
     ("Four cars and decent prize money.", "Vier Autos und ordentlich Preisgeld."),
     [FINE] * 3 + [GREAT], "Chequers 6F7C90 FFFFFF C9D2DF Peak 010", softCurrency1=3000)
pack(("First place", "Erster Platz"),
     ("Five cars and the winner's cheque.", "Fünf Autos und der Scheck des Siegers."),
     [FINE] + [GREAT] * 3 + [SUPERB], "Chequers C99700 FFF1C9 FFC043 Peak 012", softCurrency1=8000)
pack(("Parts swap", "Teiletausch"),
     ("Three cars for tokens that you can spare.", "Drei Autos für Token, die du übrig hast."),
     [GOOD, GOOD, FINE], "Dots 4B5A6B C9D2DF 3AA0FF Bolt 006")
pack(("Pit crew", "Boxencrew"),
     ("Three cars, and tokens to make them faster.", "Drei Autos und Token, die sie schneller machen."),
     [FINE, GREAT, GREAT], "Chevrons B3261E FFC9A8 F2F5F9 Bolt 005", items=["UpgradeToken4"] * 3)

# ---- The layout: the tabs from left to right, each with its groups.

TABS = {
    ("Specials", "Angebote"): [("Welcome", "Willkommen"), ("Today only", "Nur heute")],
    ("Modern cars", "Moderne Autos"): [("Just arrived", "Frisch eingetroffen")],
    ("Collections", "Sammlungen"): [("This week", "Diese Woche"), ("Themes", "Themen")],
    ("Race week", "Rennwoche"): [("On the podium", "Auf dem Podest"), ("From the workshop", "Aus der Werkstatt")],
    ("Packs", "Packs"): [("For cash", "Für Bargeld"), ("For gold", "Für Gold")],
    ("Bank", "Bank"): [],
}
TAB_OF = {group[0]: tab[0] for tab, groups in TABS.items() for group in groups}
# Name: description, group, and the packs with their prices in gold. Daily boxes stay until they are opened, so those of
# several days share a tile.
MULTIPACKS = {
    ("Daily box", "Tagesbox"): (("Two cars and some cash, free every day.",
                                 "Zwei Autos und etwas Bargeld, jeden Tag gratis."), "Today only", {}),
    ("Launch day", "Modellstart"): (("Cars built since 2010, in three sizes.", "Autos ab Baujahr 2010, in drei Größen."),
                                    "Just arrived", {"Test drive": 70, "Showroom": 200, "World premiere": 480}),
    ("Podium", "Siegerpodest"): (("Cars with prize money. Pick your step.", "Autos mit Preisgeld. Wähle deine Stufe."),
                                 "On the podium", {"Third place": 55, "Second place": 180, "First place": 550}),
}


def place(group):
    return {"tabId": identity("tab", TAB_OF[group]), "groupingId": identity("group", group)}


def layout(language):
    return {
        "tabs": [{"id": identity("tab", tab[0]), "name": tab[language], "priority": len(TABS) - index,
                  "groups": [identity("group", group[0]) for group in groups]}
                 for index, (tab, groups) in enumerate(TABS.items())],
        "groupings": [{"id": identity("group", group[0]), "name": group[language], "priority": len(groups) - index}
                      for groups in TABS.values() for index, group in enumerate(groups)],
        "multiPacks": [{"id": identity("multipack", name[0]), "name": name[language],
                        "description": description[language], **place(group), "priority": 1000}
                       for name, (description, group, _) in MULTIPACKS.items()]}


# ---- Offers. The offers of one lane take turns by the calendar. An offer without a lane is always there.

OFFERS = []
FREE_FLAG = text("OFFER_FLAG_PRESENT", ("Present", "Geschenk"))
ONCE_FLAG = text("OFFER_FLAG_ONCE", ("Only once", "Nur einmal"))
THIRD_FLAG = text("OFFER_FLAG_A_THIRD_OFF", ("A third off", "Ein Drittel günstiger"))
HURRY_FLAG = text("OFFER_FLAG_HURRY", ("Be quick", "Schnell sein"))


def offer(name, sold, where, priority, claims, lane="", hours=0, flag=None, **fields):
    """Offers whose priority is at least AT_HOME may also stand on the home screen, which shows the highest two."""
    pack_id, pack_name = (sold["id"], sold["name"]) if "id" in sold else (sold["GUID"], sold["Name"])
    location = place(where) if where in TAB_OF else {"multiPackId": identity("multipack", where)}
    OFFERS.append({"lane": lane or (name if hours else ""), "hours": hours, "offer": {
        "analyticsName": name, "name": pack_name, "description": name, "cardPackId": pack_id, "type": OFFER,
        "priority": priority - AT_HOME, "maxClaims": claims,
        "offerLocation": {**location, "storePriority": priority, "flagText": flag}, **fields}})


def regular(name):
    return REGULAR[key("CARDPACK", name)]


STARTER = {"description": "Tutorial_Special_Offer", "type": TIMED, "duration": 3 * 24 * 60, "flag": ONCE_FLAG}
offer("Starter for gold", PACKS["Rookie kit"], "Welcome", 1000, 1, **STARTER, hardCurrency1Cost=100,
      bonusItems={"softCurrency1": 5000, "garageSlots": 10})
offer("Starter for money", PACKS["Rookie kit"], "Welcome", 1000, 1, **STARTER, iap="special_offer_049",
      cohortId="everybody", bonusItems={"hardCurrency1": 300, "softCurrency1": 20000, "garageSlots": 20})
offer("Welcome box", PACKS["Welcome box"], "Welcome", 900, 1, flag=FREE_FLAG, description="Tutorial_Locked_Box",
      type=LOCK_BOX, duration=10)
offer("Daily box", PACKS["Daily box"], "Daily box", 800, 1, hours=DAY, type=LOCK_BOX, duration=4 * 60)
offer("Pole position", PACKS["Pole position"], "Today only", 700, 1, hours=DAY, flag=HURRY_FLAG, type=TIMED,
      duration=60, hardCurrency1Cost=80)
for deal in ("Golden Age", "Paddock", "Rising Sun", "Summer Roads", "Grandstand", "Dolce Vita", "Mud and Dust"):
    offer(f"Deal {deal}", regular(deal), "Today only", 100, 3, "Deal", DAY, THIRD_FLAG,
          hardCurrency1Cost=int(regular(deal)["GoldCost"]) * 2 // 3)
for collection, price, car in (("Racing green", 210, "Coldharbour V8 2012"), ("Fast lane", 190, "Hochwald 2022"),
                               ("Tail out", 320, "Hochwald 1986")):
    offer(f"Week {collection}", PACKS[collection], "This week", 600, 5, "Collection", WEEK, hardCurrency1Cost=price,
          featuredCars=[CARS[car]], bonusItems={"softCurrency1": 2000}, showOnHomeScreen=True, minTriggerRQ=PAST_THE_FIRST_EVENING)
offer("All fours", PACKS["All fours"], "This week", 500, 3, hours=WEEK, softCurrency1Cost=30000, hardCurrency1Cost=150)
offer("Dream garage", PACKS["Dream garage"], "Just arrived", 550, 2, hours=WEEK, iap="offer_dream_garage",
      featuredCars=[CARS["Sciabola Hybrid 2021"]], bonusItems={"hardCurrency1": 500})
offer("Pit crew", PACKS["Pit crew"], "From the workshop", 450, 3, hours=WEEK, iap="offer_pit_crew",
      bonusItems={"softCurrency1": 15000, "inventoryItems": [ITEMS["FuseToken3"]] * 2})
offer("Parts swap", PACKS["Parts swap"], "From the workshop", 460, 3, hours=WEEK,
      inventoryItemCost=ITEMS["UpgradeToken1"], inventoryItemCostRequired=5)
for multipack, (_, _, tiers) in MULTIPACKS.items():
    for tier, price in tiers.items():
        offer(tier, PACKS[tier], multipack[0], 400, 10, hours=WEEK, hardCurrency1Cost=price)
for index, row in enumerate(REGULAR.values()):
    offer(row["Name"], row, "Themes" if row["C0GroupGUID"] else "For cash" if int(row["CashCost"]) else "For gold",
          50 - index, 1_000_000, softCurrency1Cost=int(row["CashCost"]), hardCurrency1Cost=int(row["GoldCost"]))


def write(name, lists):
    """Writes one file, with a line for each entry of the lists."""
    def lines(entries):
        return "[\n" + ",\n".join("    " + json.dumps(entry, ensure_ascii=False) for entry in entries) + "\n]"
    body = ", ".join(f'"{title}": {lines(entries)}' for title, entries in lists.items())
    pathlib.Path(name + ".json").write_text("{" + body + "}\n", encoding="utf-8")


def main():
    write("flexible_packs", {"flexibleCardPacks": PACKS.values()})
    write("offers", {"rows": OFFERS})
    write("store_layout", {"layouts": [{"language": language, "storeConfig": layout(index)}
                                       for index, language in enumerate(LANGUAGES)]})
    for index, language in enumerate(LANGUAGES):
        entries = "".join(f'  <entry name="{name}">{escape(pair[index])}</entry>\n' for name, pair in sorted(TEXTS.items()))
        pathlib.Path(f"../languages/offers/{language}_Game.xml").write_text(
            f'<?xml version="1.0" encoding="utf-8"?>\n<entries>\n{entries}</entries>\n', encoding="utf-8")


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
