#!/usr/bin/env python3
"""Writes the sheets AchievementTracks, AchievementGoals and AchievementLevels.

Run it in its own folder after a change: ./make_achievements.py

Use only kinds of goals whose "Go" button leads somewhere. A tab shows three chains without scrolling.
"""
import argparse
from collections import namedtuple

from make_progression import car, cash, gold, item, pack, passes, read, slots, write

# The kinds of goals. `one` are the English and German texts for a target of 1, `many` those for more.
Kind = namedtuple("Kind", "name type parameter one many")


def kind(objective, one, many=None, parameter="", name=None):
    return Kind(name or objective, objective, parameter, one, many or one)


def matches(mode, english, german):
    return [kind(f"{verb}Match{mode}", (f"{do} {'an' if english[:1] == 'e' else 'a'} {english}match", f"{tu} ein {german}"),
                 (f"{do} {{0}} {english}matches", f"{tu} {{0}} {german}es"))
            for verb, do, tu in (("Complete", "Race", "Fahre"), ("Win", "Win", "Gewinne"))]


def lesson(flag, english, german):
    return kind("CompleteFtueFlag", (f"Pass the lesson “{english}”", f"Bestehe die Fahrstunde „{german}“"), None, flag, flag)


def three_stars(location, match):
    return kind("CompleteCampaignMatchThreeStars", ("{1}: win match {2} with three stars", "{1}: Gewinne Match {2} mit drei Sternen"),
                None, read("Locations")[location - 1][f"Match GUID {match}"], f"Stars{location}.{match}")


def collect(name, objective, parameter, english, german):
    return kind("CollectCar" + objective, None, (f"Collect {{0}} {english}", f"Sammle {{0}} {german}"), parameter, name)


def spend(objective, english, german):
    return kind(objective, None, (f"Spend [{{0}}{english}", f"Gib [{{0}}{german} aus"))


RACE, WIN = matches("Any", "", "Match")
RACE_CAMPAIGN, WIN_CAMPAIGN = matches("Campaign", "campaign ", "Kampagnen-Match")
RACE_EVENT, WIN_EVENT = matches("Events", "event ", "Event-Match")
RACE_LADDER, WIN_LADDER = [
    kind(f"{verb}MatchLadder", (f"{do} a challenge round", f"{tu} eine Runde in einer Herausforderung"),
         (f"{do} {{0}} challenge rounds", f"{tu} {{0}} Runden in Herausforderungen"))
    for verb, do, tu in (("Complete", "Race", "Fahre"), ("Win", "Win", "Gewinne"))]
WIN_CLUB = matches("Clubs", "club ", "Club-Match")[1]
WIN_FESTIVAL = matches("Festival", "festival ", "Festival-Match")[1]
FIRST_GEAR = kind("WinSpecificLadder", None, ("Win {0} rounds of the challenge “First Gear”",
                                              "Gewinne {0} Runden der Herausforderung „Erster Gang“"), "FirstGear")
DAYS = kind("CollectDailyLogin", ("Drop by at the paddock", "Schau im Fahrerlager vorbei"), ("Play on {0} days", "Spiele an {0} Tagen"))
LEVEL = kind("ReachRaceQuota", ("Reach level {0}", "Erreiche Level {0}"))
UPGRADE = kind("UpgradeCarAny", ("Buy an upgrade", "Baue ein Auto aus"), ("Buy {0} upgrades", "Baue {0}-mal ein Auto aus"))
UPGRADE_CLASSIC = kind("UpgradeCarFlexibleCriteria", None, ("Buy {0} upgrades for cars from before 1990",
                                                            "Baue {0}-mal Autos aus der Zeit vor 1990 aus"),
                       '("year"<"1990")', "UpgradeClassic")
FUSE = kind("FuseCarAny", ("Fuse a car", "Fusioniere ein Auto"), ("Fuse cars {0} times", "Fusioniere {0}-mal ein Auto"))
BUY_PACK = kind("BuyPack", ("Buy a pack", "Kaufe ein Pack"), ("Buy {0} packs", "Kaufe {0} Packs"))
SPEND = spend("SpendCashAnywhere", "", "")
SPEND_UPGRADES = spend("SpendCashUpgrades", " on upgrades", " für den Ausbau")
CARS = collect("Cars", "FlexibleCriteria", "", "cars", "Autos")
TIER_D = collect("TierD", "Rarity", "3", "rare cars", "seltene Autos")
TIER_B_UP = collect("TierBUp", "FlexibleCriteria", '("tier">"4")', "ultra rare cars or better", "Autos ab „extrem selten“")
FOUR_WHEELS = collect("FourWheels", "DriveType", "FourWD", "cars with four-wheel drive", "Autos mit Allradantrieb")
REAR_WHEELS = collect("RearWheels", "DriveType", "RWD", "cars with rear-wheel drive", "Autos mit Heckantrieb")
JAPANESE = collect("Japanese", "Country", "Japan", "cars from Japan", "Autos aus Japan")
BRITISH = collect("British", "Country", "GreatBritain", "cars from Great Britain", "Autos aus Großbritannien")
OFF_ROAD = collect("OffRoad", "TyreType", "Offroad", "cars on off-road tyres", "Autos mit Offroadreifen")
HIGH = collect("High", "GroundClearance", "High", "cars with high ground clearance", "Autos mit hoher Bodenfreiheit")
LAURELS = kind("CollectInventoryItem", None, ("Win {0} laurels in events", "Gewinne {0} Lorbeeren in Events"), item("Laurel")[1], "Laurels")

SCHOOL, CAMPAIGN, GARAGE = ("Driving school", "Fahrschule"), ("Campaign", "Kampagne"), ("Garage", "Garage")
RACES, COLLECTION, PROGRESS = ("Races", "Rennen"), ("Collection", "Sammlung"), ("Progress", "Fortschritt")
EVENTS, CHALLENGES = ("Events", "Events"), ("Challenges", "Herausforderungen")
ROUND_TRIP = ("Round trip", "Rundfahrt")
FESTIVALS, CLUBS = ("Festivals", "Festivals"), ("Clubs", "Clubs")

# A day is its tabs, a tab its chains, a chain its kind and then target and prize of each goal. A goal counts from its day
# on, so it asks for what comes next: a mode that has just opened, a hard match, a car for a coming event. Half an hour is
# about eight matches. Cash grows with the player's level.
FIRST_WEEK = [
    {SCHOOL: [(lesson("ftue_drag_and_twisty", "Straights and bends", "Geraden und Kurven"), 1, cash(500)),
              (lesson("ftue_upgrade_part_2", "Upgrades", "Ausbau"), 1, cash(500)),
              (lesson("ftue_off_road", "Off road", "Gelände"), 1, gold(5))],
     CAMPAIGN: [(WIN_CAMPAIGN, 1, cash(300), 3, cash(500)), (three_stars(1, 3), 1, gold(5)), (LEVEL, 105, cash(400), 125, cash(500))],
     GARAGE: [(UPGRADE, 1, cash(200), 4, cash(400)), (CARS, 12, cash(400))]},
    {EVENTS: [(WIN_EVENT, 1, cash(500), 3, gold(5)), (LAURELS, 10, cash(600))],
     CAMPAIGN: [(WIN_CAMPAIGN, 6, cash(500)), (three_stars(1, 9), 1, gold(5)), (LEVEL, 160, cash(500))],
     GARAGE: [(BUY_PACK, 1, cash(600)), (UPGRADE, 8, item("UpgradeToken1")), (FUSE, 1, cash(500))]},
    {CHALLENGES: [(WIN_LADDER, 1, cash(500), 3, cash(700)), (FIRST_GEAR, 2, gold(10))],
     CAMPAIGN: [(three_stars(1, 10), 1, slots(1)), (WIN_CAMPAIGN, 7, cash(600))],
     COLLECTION: [(FOUR_WHEELS, 4, cash(600)), (OFF_ROAD, 3, cash(600)), (JAPANESE, 2, gold(5))]},
    {EVENTS: [(WIN_EVENT, 4, cash(700)), (RACE_EVENT, 6, cash(600))],
     FESTIVALS: [(WIN_FESTIVAL, 1, cash(500), 3, gold(5))],
     GARAGE: [(UPGRADE_CLASSIC, 6, cash(700)), (SPEND_UPGRADES, 8000, item("UpgradeToken3")), (BUY_PACK, 3, gold(5))]},
    {CLUBS: [(WIN_CLUB, 1, cash(500), 3, gold(10))],
     CAMPAIGN: [(three_stars(2, 9), 1, gold(10)), (LEVEL, 200, cash(900))],
     COLLECTION: [(REAR_WHEELS, 6, cash(800)), (BRITISH, 3, slots(1)), (TIER_D, 5, item("FuseToken3"))]},
    {CHALLENGES: [(WIN_LADDER, 4, cash(800)), (FIRST_GEAR, 5, gold(10))],
     CAMPAIGN: [(three_stars(2, 10), 1, cash(800)), (WIN_CAMPAIGN, 9, cash(800))],
     GARAGE: [(FUSE, 2, item("FuseToken4")), (UPGRADE, 15, cash(800))]},
    {RACES: [(WIN, 12, cash(1000), 18, gold(15)), (WIN_EVENT, 6, cash(1000)), (three_stars(3, 9), 1, gold(10))],
     PROGRESS: [(LEVEL, 250, gold(10)), (CARS, 20, pack("TRACKSIDE")), (TIER_B_UP, 2, slots(2))]},
]

# After the first week these goals say what each evening holds beside the campaign.
DAILY = [{RACES: [(DAYS, 1, cash(150)), (RACE, 5, cash(300)), (WIN, 3, cash(300), 12, cash(400))],
          GARAGE: [(UPGRADE, 3, cash(200)), (CARS, 3, cash(200)), (SPEND, 1500, gold(2))],
          ROUND_TRIP: [(WIN_EVENT, 3, cash(300)), (WIN_LADDER, 2, cash(300)), (WIN_FESTIVAL, 2, gold(3))]}]

WEEKLY = [{RACES: [(WIN, 60, cash(1500)), (WIN_EVENT, 15, cash(1200)), (WIN_LADDER, 10, gold(10))],
           PROGRESS: [(DAYS, 5, gold(10)), (FUSE, 5, cash(1200)), (BUY_PACK, 6, cash(1500))]}]

RALLY_FORTNIGHT = [{COLLECTION: [(OFF_ROAD, 3, cash(1500)), (FOUR_WHEELS, 5, cash(1500), 10, gold(15)), (HIGH, 5, cash(1500))],
                    RACES: [(WIN_EVENT, 8, cash(2000), 16, gold(15)), (WIN_LADDER, 8, cash(2000)), (LAURELS, 40, gold(15))]}]

HALL_OF_FAME = [{
    RACES: [(WIN, 50, cash(2500), 150, gold(25), 400, cash(5000), 1000, gold(150)),
            (WIN_EVENT, 25, cash(2500), 100, gold(40), 300, gold(100)), (WIN_LADDER, 20, cash(2500), 80, gold(40), 200, gold(100)), (FIRST_GEAR, 10, gold(25))],
    GARAGE: [(UPGRADE, 50, cash(2500), 200, item("UpgradeToken5"), 600, gold(100)),
             (FUSE, 10, cash(3000), 40, item("FuseToken5"), 120, gold(100)),
             (TIER_B_UP, 3, cash(4000), 15, slots(5), 50, gold(100))],
    PROGRESS: [(LEVEL, 200, gold(20), 300, gold(40), 400, gold(70), 500, gold(150)),
             (DAYS, 14, gold(15), 30, gold(30), 100, gold(70), 365, gold(200)), (WIN_CLUB, 10, cash(3000), 50, gold(40), 200, gold(100))],
}]

# Each track has its key, type, length in days and names; then its goals, the points from one level to the next, and the
# prizes of each level.
POINTS_OF_A_GOAL = 10
TRACKS = [
    (("FirstWeek", "Onboarding", 7, "First steps", "Erste Schritte"), FIRST_WEEK, 80,
     [[cash(2000), gold(10)], [pack("CLUB_NIGHT"), cash(2500)], [gold(30), slots(5)], [pack("PADDOCK"), gold(25)],
      [car("Ricochet Turbo 2018")]]),
    (("Daily", "Repeating", 1, "Today", "Heute"), DAILY, 20, [[passes(1)], [cash(400), gold(3)], [cash(800), gold(5)]]),
    (("Weekly", "Repeating", 7, "This week", "Diese Woche"), WEEKLY, 20,
     [[cash(2500), passes(2)], [item("UpgradeToken4"), gold(15)], [pack("GRANDSTAND"), cash(4000)]]),
    (("RallyFortnight", "DateLimited", 14, "Rally fortnight", "Rallye-Wochen"), RALLY_FORTNIGHT, 20,
     [[cash(3000)], [item("FuseToken3")], [gold(25)], [pack("MUD_AND_DUST"), cash(5000)]]),
    (("HallOfFame", "Permanent", 0, "Hall of fame", "Ruhmeshalle"), HALL_OF_FAME, 60,
     [[cash(3000), slots(5)], [pack("PADDOCK"), gold(50)], [pack("GRANDSTAND"), slots(10)], [cash(10000), gold(200)],
      [pack("WINNER_S_CIRCLE"), gold(300)]]),
]


def goal_rows(key, days):
    for day, tabs in enumerate(days, 1):
        for tab, chains in tabs.items():
            for what, *steps in chains:
                for target, prize in zip(steps[::2], steps[1::2], strict=True):
                    yield (f"{key}-{what.name}-{target}", key, day, *tab, what.type, what.parameter, target,
                           POINTS_OF_A_GOAL, *(what.one if target == 1 else what.many), *prize)


def main():
    write("AchievementTracks", ["Key", "Type", "Days", "Name EN", "Name DE"], [track for track, *_ in TRACKS])
    write("AchievementGoals", ["ID", "Track", "Day", "Tab EN", "Tab DE", "Type", "Parameter", "Target", "Points",
                               "Text EN", "Text DE", "Prize Type", "Prize Value"],
          [row for track, days, *_ in TRACKS for row in goal_rows(track[0], days)])
    write("AchievementLevels", ["Track", "Points", "Prize Type", "Prize Value"],
          [(track[0], step * level, *prize) for track, _, step, levels in TRACKS
           for level, prizes in enumerate(levels, 1) for prize in prizes])


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
