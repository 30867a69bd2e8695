#!/usr/bin/env python3
"""Writes the sheets PlayerLevels and PlayerRQScalingTable for the levels that PlayerDefaultUserProfile allows.

Run it in its own folder after a change: ./make_levels.py
Every level has a row, because a prize may raise the level by any number. The last level-up takes about 25 times the
experience of the first one. In the game's first version the levels began at 10; PlayerRQScalingTable translates them.
"""
import argparse
import csv


def write(name, header, rows):
    with open(name + ".csv", "w", newline="", encoding="utf-8") as file:
        csv.writer(file, lineterminator="\n").writerows([header, *rows])


def main():
    with open("PlayerDefaultUserProfile.csv", encoding="utf-8") as file:
        profile = next(csv.DictReader(file))
    levels = range(int(profile["Level"]), int(profile["MaxLevel"]) + 1)
    write("PlayerLevels", ("Level", "XP Required To Level Up"),
          ((level, 10 * round((level / levels[0]) ** 2 * 10)) for level in levels))
    write("PlayerRQScalingTable", ("Level_v1", "Level_v2"), ((10 + number, level) for number, level in enumerate(levels)))


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
