#!/usr/bin/env python3
"""Writes ComputerPlayers.csv: the names of the computer's drivers, their faces and their trophies."""
import argparse
import csv
import pathlib
import random

argparse.ArgumentParser(description=__doc__).parse_args()

PLAYERS, FACES = 200, 24  # there are 24 women's and 24 men's faces, drawn by tools/pictures/drivers.py

WOMEN = """Ada Aiko Alba Amara Anouk Bea Carla Dalia Edda Elif Esme Freya Greta Hana Ida Imani Ines Juno Kaisa Lena Lucia
Maeve Mei Mira Nadia Noor Oona Priya Rosa Sanne Suki Tess Uma Vera Wren Yara Zoe Zuri Lotte Marit""".split()
MEN = """Anton Arlo Bram Ciro Dario Emil Enzo Felix Finn Gil Hugo Idris Ivo Jonas Kenji Kofi Lars Leon Luca Malik Mateo Milo
Nico Omar Otto Pavel Quinn Rafa Ravi Sven Tariq Teo Tomas Ugo Viggo Wim Yuki Zeno Joss Rune""".split()
FIRST = """Apex Boost Chrome Clutch Diesel Drift Dusty Gravel Lucky Midnight Muddy Nitro Redline Rusty Silver Slick Sunday
Torque Turbo Velvet""".split()
SECOND = """Badger Baron Comet Falcon Fox Gecko Hornet Lynx Magpie Moose Nomad Otter Pilot Piston Rocket Spanner Tortoise
Walrus Wasp Yeti""".split()

chance = random.Random(36)


def invent(number):
    """Invents a name and picks a face. Two in five drivers use their own name, one adds a year or a nickname to it, and
    two use only a nickname."""
    is_woman = number % 2 == 0
    given = chance.choice(WOMEN if is_woman else MEN)
    kind = number % 5
    if kind < 2:
        name = f"{given} {chance.choice('ABCDEFGHKLMNOPRSTVW')}."
    elif kind == 2:
        name = chance.choice([f"{given}{chance.randint(70, 99)}", f"{chance.choice(FIRST)}{given}"])
    else:
        name = chance.choice(FIRST) + chance.choice(["", " "]) + chance.choice(SECOND)
    return name, f"{'Woman' if is_woman else 'Man'}{number // 2 % FACES + 1:02}"


rows = {}
while len(rows) < PLAYERS:
    name, face = invent(len(rows))
    if len(name) <= 15:
        rows.setdefault(name.replace(" ", ""), (name, face, int(chance.triangular(0, 2400, 300))))

with open(pathlib.Path(__file__).with_name("ComputerPlayers.csv"), "w", newline="") as file:
    csv.writer(file, lineterminator="\n").writerows([("Name", "Picture", "Trophies"), *rows.values()])
