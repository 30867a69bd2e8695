#!/usr/bin/env python3
"""Works out how much each figure of a car decides each race, and writes the sheet StatCoeffs.

Run it in its own folder after a change of cars, tracks or races, with what every car did on every race:
    gridlane-balancing /tmp && ./make_stat_coefficients.py /tmp/results.csv
A linear model is fitted to the results of each race. Figures count in standard deviations, so that their coefficients
can be compared; as fast cars are good at everything, a ridge keeps related figures from cancelling each other. Tyres and
clearance take part, so that nothing else has to explain what they do, but have no column.
"""
import csv
import sys

RIDGE = 0.03
TYRES = ["HiPerformance", "Offroad", "Tourism", "All-Surface"]
CLEARANCES = ["Low", "Medium", "High"]
FIGURES = ["Drive Traction", "0-60", "0-100", "Top Speed", "60-0", "Handling", "Mass"]
DRIVES = {"FWD": 0, "RWD": 1, "4WD": 2}


def read(name):
    with open(name, newline="") as file:
        return list(csv.DictReader(file))


def figures(car):
    (to60, _), (time, speed), (_, top) = ([float(part) for part in car[f"Accel {i}"].split(",")] for i in range(3))
    return [DRIVES[car["Drive Type"]], to60, time * (100 / speed) ** 2, top, float(car["60-0 Distance"]),
            float(car["Grip"]), float(car["Mass"]),
            *[car["Tyres"] == tyres for tyres in TYRES],
            *[car["Ground Clearance"] == clearance for clearance in CLEARANCES]]


def standardised(values):
    mean = sum(values) / len(values)
    deviation = (sum((value - mean) ** 2 for value in values) / len(values)) ** 0.5
    return [(value - mean) / (deviation or 1) for value in values]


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


def fit(cars, results):
    columns = [standardised(column) for column in zip(*cars)]
    target = standardised(results)
    count = len(results)
    matrix = [[sum(x * y for x, y in zip(a, b)) / count + (RIDGE if a is b else 0) for b in columns] for a in columns]
    return solve(matrix, [sum(x * y for x, y in zip(column, target)) / count for column in columns])


def main():
    cars = {car["Card GUID"]: figures(car) for car in read("Cars.csv")}
    results = {}
    for row in read(sys.argv[1]):
        if row["Result"] == "Finished":
            results.setdefault(row["Race"], []).append(row)
    with open("StatCoeffs.csv", "w", newline="") as file:
        sheet = csv.writer(file, lineterminator="\n")
        sheet.writerow(["Challenge", "Challenge GUID", "Intercept", *FIGURES])
        for race in read("Challenges.csv"):
            rows = results[race["Name"]]
            figure = {"TopSpeed": "Speed", "TopSpeedAcrossFinishLine": "Final Speed"}.get(race["Win Condition"], "Time")
            outcomes = [float(row[figure]) for row in rows]
            coefficients = fit([cars[row["CarGUID"]] for row in rows], outcomes)
            # "WET" in the name marks what holds in wet weather.
            sheet.writerow([race["Name"].upper(), race["Challenge GUID"], round(sum(outcomes) / len(outcomes), 3),
                            *[round(value, 3) for value in coefficients[:len(FIGURES)]]])


if __name__ == "__main__":
    main()
