#!/usr/bin/env python3
"""Lets scripted players tap at random through the game (wanderer.h), each with a new seed, and groups the failures.

The seed decides with what a player begins: as a new, an average or a rich player of one of the three openings, or in a
situation that random taps hardly ever reach; in English or German; with or without offers, news and gifts; and with
some feature switches changed. For each player who failed, the folder keeps the script of the beginning and the steps.
The exit status is 1 if anybody failed.
"""
import argparse
import csv
import random
import re
import shutil
import subprocess
import sys
import tempfile
import time
from collections import defaultdict
from concurrent.futures import ThreadPoolExecutor
from itertools import count
from os import cpu_count
from pathlib import Path

ROOT = Path(__file__).resolve().parents[2]
SECONDS_FOR_A_STEP = 2  # a wanderer that takes longer on average counts as hanging


def sheet(name):
    with open(ROOT / "data/sheets" / f"{name}.csv", encoding="utf-8") as file:
        return list(csv.DictReader(file))


# ---- How the players begin, as lines of a script


def switches(chance):
    """Changes some feature switches, but only as the sheet allows: a feature that is on also turns on the one that is
    linked to it, and at most one trigger of the starter offer is on."""
    rows = sheet("FeatureSet")
    usual = {row["Name"]: row["IsEnabled"] == "TRUE" for row in rows}
    share = chance.choice([0, 0, 0.1, 0.5])
    now = {name: on != (name != "NewFTUE" and chance.random() < share) for name, on in usual.items()}
    for row in rows:
        if row["Linked Feature Name"] and now[row["Name"]]:
            now[row["Linked Feature Name"]] = True
    for name in [name for name in now if name.startswith("StarterOfferTrigger_") and now[name]][:-1]:
        now[name] = False
    return [f"feature {'on' if on else 'off'} {name}" for name, on in now.items() if on != usual[name]]


def worn_cards(chance):
    lines = []
    for _ in range(4):
        levels = chance.choice(["3 0 0", "3 3 3", "6 2 3", "9 9 5", "9 9 6", "0 0 0"])
        lines += [f"give tier cards {chance.randint(1, 6)} 1", f"give upgrades {levels}"]
        lines += some(chance, "give races 0")
    return lines


def some(chance, *lines):
    return [line for line in lines if chance.random() < 0.5]


def lessons(kind):
    return [row["Flag"] for row in sheet("Lessons") if row["Kind"] == kind]


def new_player(chance, opening):
    stories = chance.randint(0, 3)
    return {
        "none": [],
        "lessons": [f"give lessons before {chance.choice(lessons('Campaign'))}"],
        "stories": [f"give first stories {stories}"] + ["give starter cards"] * (stories > 1),
    }[opening]


def schooled(chance, opening):
    """The lessons of a player who has played for a while. Some of the lessons only come when they are needed."""
    first = chance.choice(["the_end"] + lessons("OnDemand"))
    return {"none": [], "lessons": [f"give lessons before {first}"], "stories": ["give first stories 5"]}[opening]


def middling_player(chance, opening):
    return schooled(chance, opening) + worn_cards(chance) + [
        f"give level {chance.choice([110, 120, 150, 170])}",
        f"give campaign wins {chance.choice([1, 3, 3, 9, 9, 20])} {chance.randint(1, 3)}",
        f"give tier cards 1 {chance.randint(5, 12)}",
        f"give tier cards 2 {chance.randint(0, 8)}",
    ] + some(chance, "give cash 40", "give gold 0", "give passes 5", "give slots 20", 'give held card "Siskin"',
             "give item FuseToken1 1")


def rich_player(chance, opening):
    items = [f"give item {row['Analytics Name']} {1 if row['Max Quantity'] == '1' else 30}" for row in sheet("Items")]
    return schooled(chance, opening) + ["give good garage"] + worn_cards(chance) + some(chance, *items) + [
        f"give level {chance.choice([200, 350, 500])}",
        f"give cards {chance.choice([30, 300])}",
        f"give campaign wins {chance.randint(0, 150)} 3",
        "give cash 9000000", "give gold 90000", "give passes 900",
    ] + some(chance, "give slots 600", f"give faction {chance.randint(0, 2)}", "give old cards",
             f"give festival areas {chance.randint(1, 6)}", "give milestone points 5000", 'give held card "Toupie"')


def returning_player(chance, _opening):
    """A player in a rare situation. The script plays what leads to it, so the feature switches stay as usual."""
    return ["give level 500"] + chance.choice([
        ["fight club battle", "wait 30m"],
        ["fight club battle", "wait 40d"],  # by then the season is over, too
        ["home", "reach match 1", "fill hand", "tap HandsButton", "tap SaveHand", 'type "Panel/Name" Sprint',
         "tap HandsButton", "tap LoadHand"],
        ["home", "tap Options", "tap DeleteAccount", "tap YesNoPopup/Yes"],
        ['disturb {"path": "api/game/login_v2", "with": {"regionWillSunsetAt": "2024-03-12T12:00:00.000Z"}}'],
    ])


def outset(seed):
    chance = random.Random(seed)
    player = chance.choice([new_player, middling_player, rich_player] * 4 + [returning_player])
    opening = chance.choice(["none"] + ["lessons", "stories"] * (4 if player is new_player else 1))
    if player is returning_player:
        opening = "none"
    lines = [f"# {player.__name__}", f"opening {opening}", f"language {chance.choice(['EN', 'DE'])}",
             f"region {chance.choice(['en_US', 'en_US', 'en_GB', 'de_DE'])}"]
    if player is not returning_player:
        lines += [f"wait {chance.choice([0, chance.randint(1, 400)])}d"]  # brings other events, offers and seasons
        lines += switches(chance)
    lines += some(chance, "let offers come", "let news come", "give daily gift", "give fresh achievements",
                  "give registered days 10")
    lines += player(chance, opening)
    return "\n".join(lines) + "\n"


# ---- What the players find


def kind_of(complaint):
    """The group of a complaint: its first meaningful line, without the ids and numbers that differ each time."""
    lines = complaint.removeprefix("gridlane-play: ").splitlines()
    line = next((line for line in lines if re.search("SUMMARY:|runtime error:", line)), lines[0])
    line += " " + lines[1].strip() if line.endswith(":") and len(lines) > 1 else ""
    line += "".join(f" ({where})" for where in lines if where.startswith("Where: ") and "stuck" in line)
    return re.sub(r"[0-9a-f]{8}-[0-9a-f-]{27}|[0-9]+", "#", line)[:200]


class Findings:
    def __init__(self, folder):
        self.folder = folder
        self.runs = self.steps = 0
        self.seeds_by_kind = defaultdict(list)
        self.never_reached = None
        self.last_news = time.monotonic()

    def add(self, seed, told, complaint):
        self.runs += 1
        self.steps += sum(map(int, re.findall(r"^# Steps: (\d+)", told, re.MULTILINE)))
        for places in re.findall(r"^# Not reached: (.*)", told, re.MULTILINE):
            missed = set(places.split())
            self.never_reached = missed if self.never_reached is None else self.never_reached & missed
        if not complaint:
            return
        (self.folder / f"{seed}.outset").write_text(outset(seed))
        (self.folder / f"{seed}.steps").write_text(told)
        (self.folder / f"{seed}.failure").write_text(complaint)
        kind = kind_of(complaint)
        if kind not in self.seeds_by_kind:
            self.last_news = time.monotonic()
            print(f"Seed {seed}: {kind}", flush=True)
        self.seeds_by_kind[kind].append(seed)

    def tell(self):
        quiet = (time.monotonic() - self.last_news) / 60
        print(f"\n{self.runs} wanderers, {self.steps} steps; nothing new in the last {quiet:.0f} minutes.")
        print("Never reached:", *sorted(self.never_reached or []))
        for kind, seeds in sorted(self.seeds_by_kind.items(), key=lambda group: -len(group[1])):
            print(f"{len(seeds):4} x {kind}\n       seeds", *seeds[:8])
        if self.seeds_by_kind:
            print(f"Once more: gridlane-play {self.folder}/SEED.outset --seed SEED --wander STEPS [--log]")


def wander(program, seed, steps):
    """Runs one player. Returns the steps that it reported, and its complaint, which is empty if all went well."""
    command = [program, "-", "--seed", str(seed), "--wander", str(steps)]
    try:
        run = subprocess.run(command, input=outset(seed), cwd=ROOT, capture_output=True, text=True, errors="replace",
                             timeout=steps * SECONDS_FOR_A_STEP)
    except subprocess.TimeoutExpired:
        return "", "The game hangs"
    return run.stdout, (run.stderr.strip() or f"The game has died: {run.returncode}") if run.returncode else ""


def play_crowd(built, order, play):
    """Calls play(program, seed) with ever new seeds, for as long and as many at a time as ordered."""
    seeds = count(order.seed)
    end = time.monotonic() + 60 * order.minutes

    def work(program):
        while time.monotonic() < end:
            play(program, next(seeds))

    with tempfile.TemporaryDirectory(dir=built.parent) as aside, ThreadPoolExecutor(order.jobs) as pool:
        program = shutil.copy(built, aside)  # a copy, so that the program can be built again meanwhile
        list(pool.map(work, [program] * order.jobs))


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("minutes", nargs="?", type=float, default=15)
    parser.add_argument("jobs", nargs="?", type=int, default=cpu_count())
    parser.add_argument("--checked", action="store_true", help="with the checked build")
    parser.add_argument("--steps", type=int, default=1000, help="of each wanderer")
    parser.add_argument("--seed", type=int, default=random.randrange(10**8), help="of the first one")
    parser.add_argument("--folder", type=Path, default=ROOT / "build/wandering")
    order = parser.parse_args()

    built = ROOT / "build" / ("checked" if order.checked else "release") / "gridlane-play"
    if not built.exists():
        sys.exit(f"{built} isn't built yet.")
    order.folder.mkdir(parents=True, exist_ok=True)
    findings = Findings(order.folder)
    play_crowd(built, order, lambda program, seed: findings.add(seed, *wander(program, seed, order.steps)))
    findings.tell()
    return 1 if findings.seeds_by_kind else 0


if __name__ == "__main__":
    sys.exit(main())
