#!/usr/bin/env python3
"""Writes the sheets Challenges (the races) and ChallengeSets (the races of one match).

Run it in its own folder after a change: ./make_races.py
A race has a track of data/tracks, surfaces, a condition for winning and a starting speed. The same input gives the same
sheets, and a race keeps its GUID as long as it keeps its name.
"""
import argparse
import csv
import uuid

IDENTITIES = uuid.UUID("3c1f6a52-77b0-4d0e-8f0b-5a4be2b1c9d7")

# How much each property of a car matters in a kind of race. ASKS has its weights in the order of WEIGHTS, which are
# columns of the sheet.
WEIGHTS = ["Braking", "Handling", "Mass", "0-60", "60-120", "GroundClearance", "WetFavouredTyres", "OffRoadFavouredTyres",
           "WetFavouredDriveType", "OffRoadFavouredDriveType", "TractionControl", "ABS"]
ASKS = {
    "start":   (0.0, 0.0, 0.1, 1.0, 0.2, 0, 0, 0, 0, 0, 0, 0),
    "speed":   (0.0, 0.0, 0.0, 0.4, 1.0, 0, 0, 0, 0, 0, 0, 0),
    "grip":    (0.4, 1.0, 0.4, 0.4, 0.0, 0, 0, 0, 0, 0, 0, 0),
    "circuit": (0.4, 0.7, 0.2, 0.5, 0.7, 0, 0, 0, 0, 0, 0, 0),
    "climb":   (0.2, 0.5, 0.4, 1.0, 0.2, 0, 0, 0, 0, 0, 0, 0),
    "town":    (0.3, 0.5, 0.2, 0.6, 0.0, 1.0, 0, 0, 0, 0, 0, 0),
    "rough":   (0.1, 0.3, 0.2, 0.3, 0.0, 0.8, 0, 1.0, 0, 0.6, 0.2, 0.1),
    "stage":   (0.2, 0.5, 0.2, 0.4, 0.0, 0, 0, 1.0, 0, 0.7, 0.3, 0.2),
    "winter":  (0.3, 0.5, 0.2, 0.2, 0.0, 0, 0.8, 1.0, 0, 0.9, 0.4, 0.3),
}
# How much of each property makes a difference that a driver notices, below 0 where more is better. The weights above
# count such steps, and the sheet's count the car's own units.
STEPS = (4, -6, 250, 2, -3, -0.8, -0.25, -0.4, -0.2, -0.5, -0.15, -0.15)
WET = (0.2, 0.1, 0, -0.2, 0, 0, 0.8, 0, 0.6, 0, 0.4, 0.4)  # added to the weights in the rain

TO_FINISH, TOP_SPEED, LINE_SPEED = "FirstToFinish", "TopSpeed", "TopSpeedAcrossFinishLine"

# Hints that the player always gets, because they can't be derived from a car's figures.
HINTS = {"town": "RideHeight", "rough": "Tyres;RideHeight", "stage": "Tyres", "winter": "Tyres"}
# Where the driven wheels matter almost as much as the tyres.
WHEELSPIN = {"Forced Hints": "Tyres;DriveTraction", "Advice": "RACE_ADVICE_WHEELSPIN"}
NIMBLE = {"Forced Hints": "Mass"}  # where a light car wins as often as one that handles well
DRAG_STRIPS = ("QuarterMile", "Kilometre", "Airfield")
ON_A_STRAIGHT = {"Braking": 0, "Handling": 0, "ABS": 0}  # nobody brakes or steers on a straight
ON_MUD = {"WetFavouredTyres": 0}  # tyres for wet roads are no good there

# Each race has its name, track and surfaces, its kind in ASKS, its location, and the columns that differ from a race
# with a standing start that the first car at the finish wins.
RACES = [
    ("Quarter Mile", "QuarterMile", "AsphaltDry", "start", "Airfield", {}),
    ("Quarter Mile Wet", "QuarterMile", "AsphaltWet", "start", "Airfield", {}),
    ("Dirt Drag", "QuarterMile", "DirtDry", "stage", "Airfield", WHEELSPIN),
    ("Kilometre", "Kilometre", "AsphaltDry", "speed", "Airfield", {"Advice": "RACE_ADVICE_KILOMETRE"}),
    ("Rolling Kilometre", "Kilometre", "AsphaltDry", "speed", "Airfield", {"Starting Speed": 50}),
    ("Top Speed Run", "Airfield", "AsphaltDry", "speed", "Airfield", {"Win Condition": TOP_SPEED}),
    ("Speed Trap", "Kilometre", "AsphaltDry", "speed", "Airfield", {"Win Condition": LINE_SPEED}),
    ("Race to 100", "Airfield", "AsphaltDry", "speed", "Airfield",
     {"SpeedHandler 0": "GoFasterThan", "Target 0": 100, "SpeedHandler 1": "ChallengeFinished",
      "Forced Hints": "TopSpeed", "Advice": "RACE_ADVICE_RACE_TO_100"}),
    ("Kart Track", "KartTrack", "AsphaltDry", "grip", "Circuit", NIMBLE),
    ("Kart Track Wet", "KartTrack", "AsphaltWet", "grip", "Circuit", NIMBLE),
    ("Harbour Circuit", "Harbour", "AsphaltDry", "grip", "Harbour", NIMBLE),
    ("Harbour Circuit Wet", "Harbour", "AsphaltWet", "grip", "Harbour", {}),
    ("Speedway", "Speedway", "AsphaltDry", "circuit", "Circuit", {"Starting Speed": 40, "Forced Hints": "TopSpeed"}),
    ("Speedway Wet", "Speedway", "AsphaltWet", "circuit", "Circuit", {"Starting Speed": 40}),
    ("Old Town", "OldTown", "AsphaltDry", "town", "Harbour", {"Speed Bumps": "TRUE"}),
    ("Hill Climb", "PassRoad", "AsphaltDry", "climb", "Mountains", NIMBLE),
    ("Hill Climb Wet", "PassRoad", "AsphaltWet", "climb", "Mountains", {}),
    ("Descent", "Descent", "AsphaltDry", "grip", "Mountains", {"Starting Speed": 20}),
    ("Forest Stage", "ForestStage", "DirtDry Gravel", "stage", "Forest", {}),
    ("Forest Stage Wet", "ForestStage", "DirtWet Gravel", "stage", "Forest", {}),
    ("Quarry", "Quarry", "Gravel", "rough", "Forest", {}),
    ("River Ford", "RiverFord", "DirtDry Water Gravel", "stage", "Forest", {}),
    ("Dunes", "Dunes", "Sand", "stage", "Coast", WHEELSPIN),
    ("Meadow", "Meadow", "GrassDry", "stage", "Coast", {}),
    ("Meadow Wet", "Meadow", "GrassWet", "stage", "Coast", {}),
    ("Snow Pass", "SnowPass", "Snow", "winter", "Mountains", {}),
    ("Frozen Lake", "FrozenLake", "Ice", "winter", "Mountains", {}),
]

# The five races of a match in their order, each with its scenery. The lessons of new players have three.
SETS = {
    "Lessons": "Quarter Mile/Temperate, Kart Track/Temperate, Forest Stage/Temperate",
    "First Outing": "Quarter Mile/Temperate, Harbour Circuit/Temperate, Speedway/Temperate, Hill Climb/Temperate, "
                    "Descent/Temperate",
    "Airfield Day": "Quarter Mile/Temperate, Race to 100/Temperate, Kart Track/Temperate, Top Speed Run/Temperate, "
                    "Kilometre/Temperate",
    "Harbour Front": "Harbour Circuit/Hot, Old Town/Hot, Quarter Mile/Hot, Speedway/Hot, Speed Trap/Hot",
    "Rainy Harbour": "Harbour Circuit Wet/TemperateWet, Quarter Mile Wet/TemperateWet, Kart Track Wet/TemperateWet, "
                     "Speedway Wet/TemperateWet, Meadow Wet/TemperateWet",
    "Into The Hills": "Hill Climb/Alpine, Descent/Alpine, Rolling Kilometre/Alpine, Quarry/Alpine, Kart Track/Alpine",
    "Mountain Rain": "Hill Climb Wet/AlpineWet, Forest Stage Wet/AlpineWet, Speedway Wet/AlpineWet, "
                     "Quarter Mile Wet/AlpineWet, Harbour Circuit Wet/AlpineWet",
    "Forest Rally": "Forest Stage/Temperate, Quarry/Temperate, River Ford/Temperate, Dirt Drag/Temperate, "
                    "Meadow/Temperate",
    "Sand And Sea": "Dunes/Hot, Meadow/Hot, Kilometre/Hot, Dirt Drag/Hot, Old Town/Hot",
    "First Snow": "Snow Pass/AlpineSnow, Frozen Lake/AlpineSnow, Hill Climb/Alpine, Quarry/Alpine, Descent/Alpine",
    "Night Shift": "Speedway/Nighttime, Quarter Mile/Nighttime, Harbour Circuit/Nighttime, Old Town/Nighttime, "
                   "Race to 100/Nighttime",
}


def add_sets(scenery, **sets):
    """Adds sets whose races all have the same scenery. Wet races get its version with rain, and winter races that with
    snow."""
    for name, races in sets.items():
        def weather(race):
            return "Wet" if race.endswith(" Wet") else "Snow" if race in ("Snow Pass", "Frozen Lake") else ""
        SETS[name.replace("_", " ")] = ", ".join(f"{race}/{scenery}{weather(race)}" for race in races.split(", "))


add_sets("Temperate",
         Club_Meeting="Kart Track, Speedway, Quarter Mile, Harbour Circuit, Rolling Kilometre",
         Market_Day="Old Town, Kart Track, Meadow, Hill Climb, Race to 100",
         Country_Fair="Meadow, Dirt Drag, Old Town, River Ford, Quarter Mile",
         Proving_Ground="Speedway, Top Speed Run, Kart Track Wet, Speed Trap, Hill Climb",
         No_Limit="Top Speed Run, Kilometre, Rolling Kilometre, Speed Trap, Speedway",
         Grand_Prix="Harbour Circuit, Speedway, Kart Track, Descent, Kilometre",
         April_Showers="Speedway Wet, Old Town, Quarter Mile Wet, Kart Track, Harbour Circuit Wet",
         Mud_Bath="Forest Stage Wet, Meadow Wet, River Ford, Quarry, Hill Climb Wet",
         Thousand_Lakes="River Ford, Forest Stage, Frozen Lake, Dirt Drag, Forest Stage Wet",
         Midwinter="Frozen Lake, Snow Pass, Forest Stage, Quarter Mile Wet, Kart Track Wet",
         Wet_Weekend="Kart Track Wet, Speedway Wet, Hill Climb Wet, Harbour Circuit Wet, Quarter Mile Wet")
add_sets("Alpine",
         Hairpin_Heaven="Descent, Hill Climb, Kart Track, Hill Climb Wet, Harbour Circuit",
         Valley_Sprint="Kilometre, Quarter Mile, Hill Climb, Race to 100, Speedway",
         High_Pasture="Meadow, Quarry, Hill Climb, Forest Stage, Descent",
         Timber_Trail="Forest Stage, River Ford, Descent, Quarry, Dirt Drag",
         Ice_Trophy="Frozen Lake, Snow Pass, Hill Climb Wet, Forest Stage Wet, Quarter Mile Wet",
         Village_Cup="Old Town, Descent, Kart Track, Quarter Mile, Hill Climb")
add_sets("Hot",
         Coast_Highway="Descent, Rolling Kilometre, Hill Climb, Harbour Circuit, Quarter Mile",
         Drag_Weekend="Quarter Mile, Kilometre, Race to 100, Speed Trap, Dirt Drag",
         Oval_Fever="Speedway, Rolling Kilometre, Kart Track, Top Speed Run, Quarter Mile",
         Island_Tour="Old Town, Dunes, Harbour Circuit, River Ford, Hill Climb",
         Jungle_Trail="River Ford, Forest Stage, Quarry, Meadow, Descent",
         Salt_Flats="Top Speed Run, Speed Trap, Dirt Drag, Kilometre, Rolling Kilometre",
         Canyon_Run="Hill Climb, Descent, Quarry, Dirt Drag, Race to 100",
         Desert_Raid="Quarry, Dunes, Dirt Drag, Forest Stage, Kilometre",
         Riviera="Kart Track, Harbour Circuit, Descent, Old Town, Hill Climb",
         Mirage="Kilometre, Top Speed Run, Dunes, Speedway, Race to 100")
add_sets("Nighttime",
         City_Lights="Old Town, Harbour Circuit, Quarter Mile, Kart Track, Rolling Kilometre",
         Midnight_Run="Rolling Kilometre, Top Speed Run, Speed Trap, Speedway, Descent",
         Neon_Rain="Harbour Circuit Wet, Quarter Mile Wet, Kart Track Wet, Speedway Wet, Old Town",
         Moonlit_Pass="Descent, Hill Climb, Kart Track, Hill Climb Wet, Kilometre",
         Dockside="Harbour Circuit, Quarter Mile, Speed Trap, Old Town, Speedway",
         Green_Light="Quarter Mile, Race to 100, Quarter Mile Wet, Kilometre, Harbour Circuit",
         Night_Stage="Forest Stage, Quarry, Hill Climb, River Ford, Dunes",
         Crown_Jewels="Kart Track, Harbour Circuit Wet, Harbour Circuit, Top Speed Run, Speedway",
         Gala_Night="Kart Track, Harbour Circuit, Speedway, Hill Climb, Top Speed Run")

# The match with which the older opening of the game begins. The player drives it in lent cars.
SETS["Lent Cars"] = "Quarter Mile/Hot, Kart Track/Hot, Snow Pass/AlpineSnow, Speedway/Hot, Hill Climb/Hot"

# The races of the driving school. Lessons.csv has the cars for them.
add_sets("Temperate", Lesson_Twisty="Quarter Mile, Kart Track", Lesson_Weather="Kart Track Wet, Harbour Circuit Wet")
add_sets("Hot", Lesson_Upgrade="Quarter Mile", Lesson_Clearance="Old Town, Quarry")
add_sets("Alpine", Lesson_Off_Road="Dirt Drag, Forest Stage, Kart Track", Lesson_Weight="Kart Track, Hill Climb")
SETS["Lesson Rarity"] = "Quarter Mile/Nighttime, Speedway/Nighttime, Snow Pass/AlpineSnow"


def identity(kind, name):
    return str(uuid.uuid5(IDENTITIES, f"{kind}/{name}"))


def key(name):
    return "RACE_" + name.upper().replace(" ", "_")


def advice(asks, isWet):
    """The key of the text that tells the player after a race which cars are right for it."""
    return "RACE_ADVICE_" + asks.upper() + ("_WET" if isWet else "")


def race_row(name, track, surfaces, asks, place, others):
    surfaces = surfaces.split()
    weights = ASKS[asks]
    isWet = any(surface.endswith("Wet") for surface in surfaces)
    if isWet:
        weights = [max(0, weight + extra) for weight, extra in zip(weights, WET)]
    isOnRoad = surfaces[0].startswith("Asphalt")
    for applies, changes in ((track in DRAG_STRIPS, ON_A_STRAIGHT), (isWet and not isOnRoad, ON_MUD)):
        if applies:
            weights = [changes.get(what, weight) for what, weight in zip(WEIGHTS, weights)]
    row = {"Challenge GUID": identity("race", name), "Challenge Name": name, "Challenge Display Name": key(name),
           "Win Condition": TO_FINISH, "Track Location": place, "Description": "", "Spline Data Filename": track,
           "Prefab Filename": "Track" + track, "Image Filename": "Race" + track, "Playback Speed Multiplier": 1,
           "Include In Batch Resolver": "TRUE", "Include In Card Ranking": "TRUE", "Wet Ranking": "FALSE", "Offroad Ranking": "FALSE",
           "Score Multiplier": 1, "Advice": advice(asks, isWet), "Forced Hints": HINTS.get(asks, ""), "Drag Race": "TRUE" if track in DRAG_STRIPS else "FALSE"}
    row |= {f"SurfaceType {i}": surface for i, surface in enumerate(surfaces)}
    row |= {f"{weight}Coefficient": round(value / step, 4) + 0 for weight, value, step in zip(WEIGHTS, weights, STEPS)}
    row["Wet Ranking"] = "TRUE" if isOnRoad and surfaces[0].endswith("Wet") else "FALSE"
    row["Offroad Ranking"] = "FALSE" if isOnRoad else "TRUE"
    return row | others


def set_row(name, races):
    row = {"Challenge Set GUID": identity("set", name), "Event Name": name, "ImageRequired": 0}
    races = [race.strip().split("/") for race in races.split(",")]
    known = {race[0] for race in RACES}
    for i, (race, variant) in enumerate(races, 1):
        if race not in known:
            raise SystemExit(f"{name}: there is no race '{race}'")
        row[f"Challenge Variant {i}"] = variant
    for i, (race, _) in enumerate(races, 1):
        row[f"Challenge GUID {i}"] = identity("race", race)
    return row


def write(name, columns, rows):
    with open(name + ".csv", "w", newline="") as file:
        sheet = csv.DictWriter(file, columns, lineterminator="\n", restval="")
        sheet.writeheader()
        sheet.writerows(rows)
    print(f"{name}: {len(rows)} rows")


def main():
    surfaces = [f"SurfaceType {i}" for i in range(3)]
    sections = [f"{word} {i}" for i in range(2) for word in ("SpeedHandler", "Target")]
    write("Challenges",
          ["Challenge GUID", "Challenge Name", "Challenge Display Name", "Win Condition", "Starting Speed", *surfaces,
           *sections, "Speed Bumps", "Track Loops", "Drag Race", "Track Location", "Description",
           "Spline Data Filename", "Prefab Filename", "Image Filename", "Playback Speed Multiplier",
           "Include In Batch Resolver", "Include In Card Ranking", "Wet Ranking", "Offroad Ranking",
           "Score Multiplier", "Advice", *[weight + "Coefficient" for weight in WEIGHTS], "Forced Hints"],
          [race_row(*race) for race in RACES])
    write("ChallengeSets",
          ["Challenge Set GUID", "Event Name", "ImageRequired", *[f"Challenge Variant {i}" for i in range(1, 6)],
           *[f"Challenge GUID {i}" for i in range(1, 6)]],
          [set_row(*entry) for entry in SETS.items()])


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
