#!/usr/bin/python3
"""Writes campaigns.json, the maker's messages, and names them in remote_config.json."""
import argparse
import json
import pathlib
import re

FOLDER = pathlib.Path(__file__).parent
TRACKSIDE_PACK = "f91a75cd-7387-5892-a735-b2a8a89f26e9"
COLLECTIONS_TAB = "8e4db341-b147-5a35-aa55-2fb960354bb8"
WELCOME_GROUP = "47d0862a-5926-5015-8597-f76375860391"
TARGETS = {"Deeplink": ["androidDeeplinkUrl", "iOsDeeplinkUrl"], "Platform": ["androidStoreUrl", "appleStoreUrl"],
           "External": ["externalUrl"], "Helpshift": ["helpshiftID"], "None": []}


def link(place):
    return "Deeplink", "gridlane://" + place


def message(name, from_day, days_ago, button, english, german, intent="InboxMessage"):
    """A message in two languages, each with a title, a text and the words on the button. A first line of a paragraph
    that ends before the others is its heading.

    Its picture has the same name. New players get it on their day `from_day`, so that they read one thing after the
    other. A message that opens by itself should not come on the first day, which explains enough already.
    """
    kind, target = button
    locales = {prefix + language: re.sub(r"(\n\n)([^\n]+)(?=\n[^\n])", r"\1<b>\2</b>", text) for language, texts in (("en", english), ("de", german))
               for prefix, text in zip(("title", "", "button"), texts)}
    return {"id": name.lower(), "name": name, "campaignVersion": 1, "intent": intent, "scheduleType": "Continuous",
            "daysAgo": days_ago, "fromDay": from_day, "assetUrl": f"{{files}}{name}.jpg", "ctaType": kind,
            **dict.fromkeys(TARGETS[kind], target), "messageLocales": locales}


CAMPAIGNS = [
    message("Trackside", 1, 0, link("pack=" + TRACKSIDE_PACK),
            ("Five cars, paid in cash", "The Trackside pack holds five cars, and two of them are at least rare.\n\n"
             "It costs no gold at all: the cash that you win in races is enough.", "See the pack"),
            ("Fünf Autos für Bargeld", "Im Pack „An der Strecke“ stecken fünf Autos, zwei davon mindestens selten.\n\n"
             "Es kostet kein Gold: Das Bargeld aus deinen Rennen genügt.", "Zum Pack")),
    message("Tracks", 2, 1, ("Helpshift", "lost"),
            ("The right car for each track",
             "The fastest car doesn't always win. Look at the five races before you set your cars against them.\n\n"
             "Straights\nOn a short sprint only acceleration counts. Top speed needs room.\n\n"
             "Bends\nOn the kart track a light car with good handling beats one with twice its power.\n\n"
             "Rain\nSlick tyres are at their best on dry asphalt, and lost on wet. Standard tyres grip best there.\n\n"
             "Dirt and snow\nHere tyres decide. A modest car on off-road tyres leaves many a sports car behind.\n\n"
             "Cobbles and rough ground\nA low car has to slow down where a higher one drives on.\n\n"
             "After the race\nThe result tells you what decided it. Read it, and put your cars in another order next "
             "time: the same five cars can lose a match or win it.", "Why did I lose?"),
            ("Das richtige Auto für jede Strecke",
             "Nicht immer gewinnt das schnellste Auto. Sieh dir die fünf Rennen an, bevor du deine Autos verteilst.\n\n"
             "Geraden\nIm kurzen Sprint zählt nur die Beschleunigung. Die Spitze braucht Platz.\n\n"
             "Kurven\nAuf der Kartbahn schlägt ein leichtes, wendiges Auto eines mit doppelter Leistung.\n\n"
             "Regen\nSlicks sind auf trockenem Asphalt am besten und auf nassem verloren. Dort haften "
             "Standardreifen am besten.\n\n"
             "Erde und Schnee\nHier entscheiden die Reifen. Ein bescheidenes Auto mit Offroadreifen lässt manchen "
             "Sportwagen stehen.\n\n"
             "Pflaster und raues Gelände\nEin flaches Auto muss bremsen, wo ein höheres weiterfährt.\n\n"
             "Nach dem Rennen\nDas Ergebnis sagt dir, was entschieden hat. Lies es, und verteile deine Autos beim "
             "nächsten Mal anders: Dieselben fünf Autos können ein Match verlieren oder gewinnen.",
             "Warum habe ich verloren?")),
    message("Collections", 5, 2, link("storetab=" + COLLECTIONS_TAB),
            ("A new collection every week", "From level 160, the store shows a collection with one featured car each week.\n\n"
             "Tap a pack to read your chances, card by card, before you buy it.", "To the collections"),
            ("Jede Woche eine neue Sammlung", "Ab Level 160 zeigt der Shop jede Woche eine Sammlung mit einem besonderen Auto.\n\n"
             "Tippe ein Pack an, um vor dem Kauf deine Chancen zu sehen, Karte für Karte.", "Zu den Sammlungen")),
    message("Ladders", 8, 4, link("LadderMatchScreen"),
            ("Round by round", "From level 150 the challenges are open: ten to thirty rounds, each with its own rules, and "
             "harder from one to the next.\n\nA round takes three stars, and a prize car waits at the end.",
             "To the challenges"),
            ("Runde um Runde", "Ab Level 150 stehen die Herausforderungen offen: zehn bis dreißig Runden, jede mit eigenen "
             "Regeln und schwerer als die davor.\n\nEine Runde braucht drei Sterne, und am Ende wartet ein "
             "Preisauto.", "Zu den Herausforderungen")),
    message("Clubs", 10, 6, link("targetscreen=ClubsMapScreen"),
            ("Three clubs, one map", "From level 150 you can join a club and race for its sectors.\n\n"
             "A season lasts seven days. The war goes on while you are away.", "To the map"),
            ("Drei Clubs, eine Karte", "Ab Level 150 kannst du einem Club beitreten und um seine Sektoren fahren.\n\n"
             "Eine Saison dauert sieben Tage. Der Clubkrieg geht weiter, auch wenn du nicht da bist.", "Zur Karte")),
    message("Gift", 3, 9, link("DailyRewardInfoPopup"),
            ("A gift every day", "Come by once a day and take your gift. Every seventh one is big.\n\n"
             "If you miss a day you lose nothing: the calendar waits for you.", "See the calendar"),
            ("Jeden Tag ein Geschenk", "Schau einmal am Tag vorbei und hol dein Geschenk ab. Jedes siebte ist groß.\n\n"
             "Ein verpasster Tag kostet nichts: Der Kalender wartet auf dich.", "Zum Kalender")),
    message("Garage", 4, 12, link("PickPlayerDeckScreen"),
            ("Stronger within the limit", "Engine, weight and chassis can each be upgraded in three stages.\n\n"
             "Upgrades leave a car's RQ as it is, so your hand gets stronger and may still race.", "To my cars"),
            ("Stärker im selben Limit", "Motor, Gewicht und Fahrwerk lassen sich in je drei Stufen ausbauen.\n\n"
             "Die RQ eines Autos bleibt dabei gleich: So wird deine Hand stärker und darf trotzdem antreten.", "Zu meinen Autos")),
    message("Makers", 6, 16, ("External", "{files}makers.html"),
            ("Cars that you have never seen", "Every maker and every car in Gridlane is invented, from the smallest "
             "town car to the fastest racer.\n\nTheir figures are not mere ornament: each race is driven with them.",
             "Read more"),
            ("Autos, die du noch nie gesehen hast", "Alle Hersteller und Autos in Gridlane sind erfunden, vom kleinsten "
             "Stadtwagen bis zum schnellsten Renner.\n\nIhre Werte sind keine Zierde: Jedes Rennen wird mit ihnen "
             "gefahren.", "Mehr lesen")),
    message("Versions", 12, 21, ("Platform", "{files}versions.html"),
            ("How to get a new version", "Gridlane doesn't update itself.\n\n"
             "When you build a newer version, your cars and your progress stay.", "About versions"),
            ("So kommst du zur neuen Version", "Gridlane aktualisiert sich nicht selbst.\n\n"
             "Wenn du eine neuere Version baust, bleiben deine Autos und dein Fortschritt erhalten.", "Über Versionen")),
    message("Welcome", 1, 28, ("None", ""),
            ("Welcome to the paddock", "This is the News screen. Here we tell you what there is to do and to win.\n\n"
             "Nothing in this game costs real money: its store is a test store.", ""),
            ("Willkommen im Fahrerlager", "Das sind die Neuigkeiten. Hier steht, was es zu tun und zu gewinnen gibt.\n\n"
             "Nichts in diesem Spiel kostet echtes Geld: Sein Shop ist ein Testshop.", "")),
    message("Events", 5, 3, link("PickEventMatchScreen"),
            ("Events run around the clock", "Race against other drivers, climb the leaderboard and take a prize when the "
             "event ends.", "To the events"),
            ("Events rund um die Uhr", "Fahr gegen andere, steig in der Rangliste auf und hol dir am Ende deinen Preis.",
             "Zu den Events"), "Interstitial"),
    message("Offers", 3, 7, link("storesubcategory=" + WELCOME_GROUP),
            ("The store has something for you", "Its offers change from day to day, and one box each day is free.",
             "To the store"),
            ("Der Shop hat etwas für dich", "Seine Angebote wechseln täglich, und jeden Tag ist eine Box gratis.",
             "Zum Shop"), "Interstitial"),
]

if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    lines = ",\n".join(json.dumps(campaign, ensure_ascii=False) for campaign in CAMPAIGNS)
    (FOLDER / "campaigns.json").write_text(f"[\n{lines}\n]\n")
    config = json.loads((FOLDER / "remote_config.json").read_text())
    entries = {key: value for key, value in config["entries"].items() if "CPCampaign" not in key}
    ids = [campaign["id"] for campaign in CAMPAIGNS] + ["None"]  # "None" stands for a place without a message
    entries.update({f"CPCampaign{number:02}": id for number, id in enumerate(ids, 1)})
    config["entries"] = dict(sorted(entries.items()))
    (FOLDER / "remote_config.json").write_text(json.dumps(config, indent=4) + "\n")
