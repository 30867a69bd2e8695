#!/usr/bin/env python3
"""Builds the tracks of the races, one sheet for each, with a row for each metre.

Run it in its own folder after a change: ./make_tracks.py
A track is a list of pieces. Its corners, slopes and surfaces are given as a driver would describe them, and the script
works out what the race simulation and the view need. Cells that would be the same on a flat straight stay empty.
Every track must start and end with a straight: cars need one to get away, and drivers don't look beyond the finish.
"""
import argparse
import csv
import json
import math

LEAN = 10        # how many metres of the road ahead decide how far a driver turns
GENTLE = 12      # metres that the road takes to change its slope
MOST_LEAN = 0.6  # the furthest that a driver turns, in radians


def straight(metres, climb=0, surface=0, brake=True, limit=0):
    """`climb` is in percent, and below 0 downhill. `limit` is a speed limit in m/s, or 0 for none."""
    return [dict(bend=0, climb=climb, surface=surface, brake=brake, limit=limit, ramp=0) for _ in range(metres)]


def bend(radius, degrees, climb=0, surface=0, brake=True):
    """A corner to the right, or to the left if `degrees` is below 0."""
    metres = max(1, round(radius * math.radians(abs(degrees))))
    curvature = math.copysign(1 / radius, degrees)
    return [dict(bend=curvature, climb=climb, surface=surface, brake=brake, limit=0, ramp=0) for _ in range(metres)]


def bump(steepness, surface=0, climb=0):
    """An obstacle with a ramp on both sides, whose steepness is in radians. Cars with a low clearance crawl over 0.29
    and can't pass 0.36. Cars with a medium clearance crawl over 0.36, and at 0.42 even high ones do."""
    metres = straight(6, climb, surface)
    metres[1]["ramp"] = steepness
    metres[3]["ramp"] = -steepness * 0.9
    return metres


def slalom(radius, degrees, times, surface=0, climb=0):
    pieces = bend(radius, degrees / 2, climb, surface)
    for i in range(times):
        pieces += bend(radius, degrees if i % 2 else -degrees, climb, surface)
    return pieces


TRACKS = {
    # Straights.
    "QuarterMile": straight(403),
    "Kilometre": straight(1001),
    "Airfield": straight(1501),
    # Roads and circuits.
    "KartTrack": straight(50) + bend(14, 170) + straight(45) + bend(11, -150) + straight(30) + slalom(16, 70, 3)
                 + straight(40) + bend(12, 175) + straight(60),
    "Harbour": straight(90) + bend(18, 90) + straight(110) + bend(22, 90) + straight(55) + bend(15, -90) + straight(85)
               + bend(20, -90) + straight(40) + bend(26, 120) + straight(130) + bend(17, 90) + straight(80),
    "Speedway": straight(170) + bend(170, 80) + straight(160) + bend(240, -45) + bend(130, 75) + straight(200)
                + bend(190, 70) + straight(130),
    "OldTown": straight(60) + bump(0.29) + straight(70) + bend(16, 90) + straight(60) + bump(0.29) + straight(50)
               + bend(14, -90) + straight(90) + bump(0.29) + straight(80) + bend(20, 60) + straight(75),
    "PassRoad": straight(60) + straight(90, 8) + bend(16, 175, 9) + straight(120, 12) + bend(14, -175, 10)
                + straight(130, 14) + bend(18, 160, 11) + straight(100, 13) + bend(60, -60, 10) + straight(150, 15)
                + bend(15, 170, 9) + straight(110, 10),
    "Descent": straight(70) + straight(110, -9) + bend(35, 80, -9) + straight(90, -12, brake=False) + bend(60, -70, -8)
               + straight(140, -10) + bend(28, 110, -6) + straight(160, -7) + bend(90, -40, -3) + straight(90),
    # Loose ground.
    "ForestStage": straight(70) + bend(45, 60) + straight(80, 6) + bend(28, -95, 4) + straight(120, -5)
                   + bend(70, 40, surface=1) + straight(110, surface=1) + bend(24, 120, surface=1)
                   + straight(90, 7, surface=1) + slalom(40, 50, 3) + straight(120) + bend(32, -80) + straight(100),
    "Quarry": straight(60) + bump(0.31) + bend(25, 100, 8) + straight(50, 16) + bump(0.36, climb=6) + straight(60, -14)
              + bend(20, -130) + straight(45) + bump(0.36) + straight(70, 18) + bend(30, 70) + bump(0.42)
              + straight(80, -10) + straight(70),
    "RiverFord": straight(90) + bend(50, 50) + straight(60, -6) + straight(28, surface=1) + straight(70, 9, surface=2)
                 + bend(35, -80, surface=2) + straight(90, surface=2) + straight(22, surface=1) + bend(45, 60)
                 + straight(110),
    "Dunes": straight(80) + straight(60, 14) + straight(70, -12) + bend(55, 60) + straight(50, 18) + straight(70, -15)
             + bend(70, -70) + straight(150),
    "Meadow": straight(90) + slalom(45, 60, 4) + straight(90, 5) + bend(60, 70) + straight(90),
    # Winter.
    "SnowPass": straight(80) + bend(60, 50, 4) + straight(110, 7) + bend(35, -90, 5) + straight(90, 8)
                + bend(45, 100, 3) + straight(130, -6) + bend(80, -50) + straight(140),
    "FrozenLake": straight(120) + bend(90, 60) + straight(90) + bend(70, -80) + straight(130),
}

# The places from which the races on a track are seen, besides the cameras that ride along: metres from the start line,
# metres from the road's edge (below 0 on the left), and metres above the road. A place is left out where a tree or a
# building of the scenery is in the way. Posts, rails and flags don't count, so look at the sheets of the shots.
CAMERAS = {
    "QuarterMile": [(95, 1.8, 1.3), (262, 1.8, 3)],
    "Kilometre": [(120, 0.4, 1.3), (387, 0.4, 1.3), (662, -1.8, 3.5)],
    "Airfield": [(180, 4, 1.5), (450, 4, 1.6), (820, -1, 1.6), (1150, 4, 2)],
    "KartTrack": [(75, 4, 5.5), (150, 6.5, 2.8), (236, 0.4, 0.8), (317, -0.5, 3)],
    "Harbour": [(106, -0.5, 1.2), (180, 0.5, 1.2), (246, -6, 3.6), (332, 0.5, 1.2), (442, 6.5, 3.2), (525, 0.5, 0.9),
                (620, -0.5, 1.3), (696, 0.4, 0.9)],
    "Speedway": [(90, 1.8, 1.5), (300, -6, 2.6), (520, 6, 2.4), (840, -8, 5), (1045, -6, 3), (1240, -8, 4)],
    "OldTown": [(78, 0.6, 0.7), (149, -0.5, 1), (238, 0.6, 0.8), (288, 0.5, 1), (406, 0.6, 0.7), (486, -0.5, 1)],
    "PassRoad": [(95, 0.3, 0.9), (174, 11, 8), (255, 0.3, 1), (340, -9.5, 8), (425, 0.3, 1.2), (517, -7, 5.2),
                 (672, 0.4, 1.1), (780, 0.3, 1), (877, 10, 8)],
    "Descent": [(150, 0.3, 1.2), (210, -0.4, 3), (355, 0.3, 1.2), (559, 2, 6), (660, 0.3, 1), (777, 0.3, 1.2)],
    "ForestStage": [(94, -7.5, 4.4), (220, 0.4, 0.9), (308, 0.3, 1), (388, 0.3, 0.8), (547, -7.5, 3.5), (640, 0.3, 1),
                    (731, 0.3, 0.8), (845, 0.4, 1), (930, 6.5, 3.4)],
    "Quarry": [(84, -0.3, 0.9), (163, -0.3, 0.9), (248, -14, 8), (319, 0.3, 0.9), (431, -0.3, 0.9)],
    "RiverFord": [(112, -7.5, 3.5), (233, 0, 1.2), (316, 0.4, 0.9), (468, -0.3, 1.4)],
    "Dunes": [(138, 0.4, 0.8), (238, 0.4, 1), (316, 0.4, 0.8), (430, -0.4, 1), (540, 0.4, 1.2)],
    "Meadow": [(102, -5.2, 2.8), (150, 5.2, 2.8), (230, -5.2, 2.7), (345, 0.3, 0.9), (428, -5.2, 3.8)],
    "SnowPass": [(106, -0.2, 1.5), (190, 0.2, 1.5), (270, 1, 4), (343, 0.2, 1.5), (422, -0.2, 1.4), (535, 0.2, 1.5),
                 (630, 0.2, 1.5)],
    "FrozenLake": [(167, 0.2, 1.5), (255, 0.2, 1.5), (353, -0.2, 1.5), (440, 0.2, 1.5)],
}


def smooth_climbs(metres):
    climbs = [0] * GENTLE + [metre["climb"] for metre in metres]
    return [sum(climbs[i + 1:i + 1 + GENTLE]) / GENTLE for i in range(len(metres))]


def smooth_bends(metres):
    """For each metre, how far the road turns within the next LEAN metres, in radians."""
    bends = [metre["bend"] for metre in metres] + [0] * LEAN
    return [max(-MOST_LEAN, min(MOST_LEAN, sum(bends[i:i + LEAN]))) for i in range(len(metres))]


def text(value, default=0.0, digits=4):
    rounded = round(value, digits) + 0.0  # never -0
    return "" if value == default else f"{rounded:.{digits}f}".rstrip("0").rstrip(".")


def rows(metres):
    x = y = z = heading = 0.0
    for metre, climb, turn in zip(metres, smooth_climbs(metres), smooth_bends(metres)):
        theta = -math.atan(climb / 100)
        forward = math.cos(theta)
        normal = (math.sin(heading) * math.sin(theta), forward, math.cos(heading) * math.sin(theta))
        yield [",".join(text(v, None, 2) for v in (x, y, z)),
               ",".join(text(v, None, 4) for v in normal) if theta else "",
               metre["surface"] or "",
               text(1 / abs(metre["bend"]), digits=2) if metre["bend"] else "",
               text(turn), text(theta, digits=7), text(math.sin(theta), digits=9), text(forward, 1.0, 9),
               text(metre["ramp"]), "" if metre["brake"] else "FALSE", text(metre["limit"])]
        heading += metre["bend"]
        x += math.sin(heading) * forward
        y -= math.sin(theta)
        z += math.cos(heading) * forward


def main():
    for name, metres in TRACKS.items():
        with open(name + ".csv", "w", newline="") as file:
            sheet = csv.writer(file, lineterminator="\n")
            sheet.writerow(["Position", "Normal", "Surface", "Radius", "Turn Angle", "Slope", "Slope Sine",
                            "Slope Cosine", "Ramp Angle", "Can Brake", "Speed Limit"])
            sheet.writerows(rows(metres))
        print(f"{name}: {len(metres)} m")
    for name, places in CAMERAS.items():
        lines = [json.dumps(dict(zip(("along", "beside", "above"), place))) for place in places]
        with open(f"../assets/tracks/{name}Cameras.json", "w") as file:
            file.write('{"type": "CameraPlan", "places": [\n    ' + ",\n    ".join(lines) + "\n]}\n")


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
