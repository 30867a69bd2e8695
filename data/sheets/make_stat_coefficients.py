#!/usr/bin/env python3
"""Works out how much each figure of a car decides each race, and writes the sheet StatCoeffs.

Run it in its own folder after a change of cars, tracks or races, with what every car did on every race:
    gridlane-balancing /tmp && ./make_stat_coefficients.py /tmp/results.csv
A linear model is fitted to the results of each race. It uses the figures' logarithms, so that a few very slow cars
don't dominate, and measures them in standard deviations, so that the coefficients can be compared. Fast cars are good
at everything, so a figure could get the credit for what another one does. To prevent that, each car is compared only
with those that take about as much of a hand, a ridge keeps related figures from cancelling each other, and figures that
can't help in a race are left out of its model. Tyres and clearance are part of the model, but have no column in the
sheet. Where they decide, the other figures get no coefficient, or players would be shown the wrong cars.
"""
import csv
import math
import statistics
import sys

RIDGE = 0.03
TYRES = ["HiPerformance", "Offroad", "Tourism", "All-Surface"]
CLEARANCES = ["Low", "Medium", "High"]
FIGURES = ["DriveInt", "ZeroTo60", "ZeroTo100", "TopSpeed", "SixtyTo0Distance", "Handling", "Mass"]
BETTER = [1, -1, -1, 1, -1, 1, -1]  # 1 if a higher figure makes a better car, else -1
NOT_ON_A_STRAIGHT = ("SixtyTo0Distance", "Handling")
EQUALS = 4  # cars are compared if their hand ratings differ by no more
WORTH_A_MARK = 0.5  # the least share that a figure must have of what decides the race most
NEAR_TOP_SPEED = 0.8  # if most cars stay below this share of their top speed, it doesn't matter in the race
MPH = 0.44704
DRIVES = {"FWD": 0, "RWD": 1, "4WD": 2}


def read(name):
    with open(name, newline="") as file:
        return list(csv.DictReader(file))


def figures(car):
    (early, early_speed), (time, speed), (_, top) = ([float(part) for part in car[f"Accel {i}"].split(",")] for i in range(3))
    to60, to100 = early * (60 / early_speed) ** 2, time * (100 / speed) ** 2  # extrapolated for slow cars
    sizes = to60, to100, top, float(car["60-0 Distance"]), float(car["Grip"]), float(car["Mass"])
    return [DRIVES[car["Drive Type"]], *map(math.log, sizes),
            *[car["Tyres"] == tyres for tyres in TYRES],
            *[car["Ground Clearance"] == clearance for clearance in CLEARANCES]]


def among_equals(values, equals):
    """How far each value lies above the mean of its equals, in standard deviations."""
    leads = [value - statistics.fmean(values[other] for other in others) for value, others in zip(values, equals)]
    deviation = statistics.pstdev(leads)
    return [lead / (deviation or 1) for lead in leads]


def solve(matrix, vector):
    rows = [row + [value] for row, value in zip(matrix, vector)]
    for i in range(len(rows)):
        pivot = max(range(i, len(rows)), key=lambda row: abs(rows[row][i]))
        rows[i], rows[pivot] = rows[pivot], rows[i]
        rows[i] = [value / rows[i][i] for value in rows[i]]
        for other in range(len(rows)):
            if other != i:
                rows[other] = [a - rows[other][i] * b for a, b in zip(rows[other], rows[i])]
    return [row[-1] for row in rows]


def fit(columns, results):
    count = len(results)
    matrix = [[sum(x * y for x, y in zip(a, b)) / count + (RIDGE if a is b else 0) for b in columns] for a in columns]
    return solve(matrix, [sum(x * y for x, y in zip(column, results)) / count for column in columns])


def explain(columns, results, direction, left_out):
    """Returns a coefficient for each of FIGURES. `direction` is 1 if a higher result is better, else -1."""
    used = [i for i in range(len(columns)) if i >= len(FIGURES) or FIGURES[i] not in left_out]
    found = dict(zip(used, fit([columns[i] for i in used], results)))
    harm, figure = min((found.get(i, 0) * BETTER[i] * direction, name) for i, name in enumerate(FIGURES))
    if harm < 0:  # because a better figure never makes a car slower
        return explain(columns, results, direction, [*left_out, figure])

    def weight(first, end):  # of several columns that are one property
        return statistics.pstdev(sum(found.get(i, 0) * columns[i][car] for i in range(first, end))
                                 for car in range(len(results)))
    tyres = len(FIGURES)
    clearance = tyres + len(TYRES)
    strongest = max(weight(tyres, clearance), weight(clearance, len(columns)), *(weight(i, i + 1) for i in range(tyres)))
    return {name: found.get(i, 0) if weight(i, i + 1) >= WORTH_A_MARK * strongest else 0
            for i, name in enumerate(FIGURES)}


def never_used(race, cars, speeds):
    top = FIGURES.index("TopSpeed")
    share = statistics.median(speed / MPH / math.exp(car[top]) for car, speed in zip(cars, speeds))
    return [*(NOT_ON_A_STRAIGHT if race["Drag Race"] == "TRUE" else ()), *(["TopSpeed"] if share < NEAR_TOP_SPEED else [])]


def coefficients_of(race, cars, ratings, outcomes, speeds):
    direction = -1 if race["Win Condition"] == "FirstToFinish" else 1
    left_out = never_used(race, cars, speeds)
    equals = [[i for i, other in enumerate(ratings) if abs(rating - other) <= EQUALS] for rating in ratings]
    columns = [among_equals(column, equals) for column in zip(*cars)]
    results = among_equals([math.log(outcome) for outcome in outcomes], equals)
    # The times to 60 and to 100 say nearly the same, so each is fitted without the other. A card shows only the first.
    with_100 = explain(columns, results, direction, [*left_out, "ZeroTo60"])
    return explain(columns, results, direction, [*left_out, "ZeroTo100"]) | {"ZeroTo100": with_100["ZeroTo100"]}


def main():
    cars = {car["Card GUID"]: figures(car) for car in read("Cars.csv")}
    results = {}
    for row in read(sys.argv[1]):
        if row["Result"] == "Finished":
            results.setdefault(row["Race"], []).append(row)
    with open("StatCoeffs.csv", "w", newline="") as file:
        sheet = csv.writer(file, lineterminator="\n")
        sheet.writerow(["ChallengeName", "ChallengeGuid", "Intercept", *FIGURES])
        for race in read("Challenges.csv"):
            rows = results[race["Challenge Name"]]
            figure = {"TopSpeed": "Speed", "TopSpeedAcrossFinishLine": "Final Speed"}.get(race["Win Condition"], "Time")
            outcomes = [float(row[figure]) for row in rows]
            coefficients = coefficients_of(race, [cars[row["CarGUID"]] for row in rows],
                                           [int(row["Hand Rating"]) for row in rows], outcomes,
                                           [float(row["Speed"]) for row in rows])
            # The game takes a row for wet weather if its name contains "WET", so the name must be in capital letters.
            sheet.writerow([race["Challenge Name"].upper(), race["Challenge GUID"], round(sum(outcomes) / len(outcomes), 3),
                            *[round(coefficients[name], 3) for name in FIGURES]])


if __name__ == "__main__":
    if len(sys.argv) != 2 or sys.argv[1] == "--help":
        sys.exit(__doc__)
    main()
