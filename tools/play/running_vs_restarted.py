#!/usr/bin/env python3
"""Finds out what a running game doesn't know, forgets or keeps too long.

Scripted players live through a random stretch of the game, each with a new seed: they play, let nights and midnight
pass, lose the server, have requests refused, and hand the device to somebody else. Each stretch is played twice, and
one of the two games is restarted. Then both take the same tour of all screens (tour.h), and whatever differs is
grouped by its place. The folder keeps the scripts and the notes. The exit status is 1 if anything differs.
"""
import argparse
import random
import re
import subprocess
import sys
from collections import Counter, defaultdict
from os import cpu_count
from pathlib import Path

import wander

ROOT = wander.ROOT
LONGEST_RUN = 600  # seconds; a game that takes longer counts as hanging
SAME_COUNTDOWN = 2  # minutes

# ---- What the players live through, as lines of a script

SERVED_AGAIN = [
    "kill server", "start server",  # this also ends disturbances
    'kill before "nothing"',  # and this a kill that a wanderer has ordered for a later request
    "minimise", "restore",  # what was paid while the shop was closed comes when the player is back at the window
    "window 1280x720", "wait 35s"]
ERRANDS = ["campaign", "festival", "ladder", "event", "club", "gift", "adverts", "milestones", "achievements", "box",
           "sort", "upgrade", "fuse", "pack", "gold"]


def errand(chance):
    return [f"errand {chance.choice(ERRANDS)}"]


def wandering(chance):
    return [f"wander {chance.randint(60, 260)}"] + SERVED_AGAIN


def look(chance):
    """So that the screens have something to remember."""
    return [f"look around {chance.randint(1, 4)}"]


def night(chance):
    return wander.some(chance, "errand home") + [
        "wait 5s", "minimise", f"wait {chance.choice([2, 10, 25, 50, 192])}h", "restore", "wait 10s"]


def midnight(chance):
    """The window stays open."""
    return ["errand home"] + ["midnight"] * chance.choice([1, 1, 2])


def without_server(chance):
    return ["errand home", "kill server", "wander 12", f"wait {chance.randint(0, 200)}m"] + SERVED_AGAIN


def refusals(chance):
    rule = (f'{{"path": "api/*", "skip": {chance.randint(0, 4)}, "times": {chance.randint(1, 3)}, '
            f'"status": {chance.choice([400, 410, 442, 503])}}}')
    return ["errand home", f"disturb {rule}"] + errand(chance) + SERVED_AGAIN


def newcomer(chance):
    """The milestones ask the server, so that the game hears of the level before the player comes home."""
    return ["newcomer"] + wander.some(chance, "give level 150") + ["errand home", "tap MilestonesButton", "errand home"]


def account(chance):
    """Links the account, or signs in to the one that is linked already."""
    return ["errand home", "tap Options", "tap Facebook", "tap SystemDialog/True", "wait 10s", "errand home"]


CHAPTERS = [errand] * 6 + [night] * 3 + [wandering, wandering, midnight, midnight, look, without_server, refusals,
                                         newcomer, account]


def outset(chance):
    """Most players have all lessons behind them, because those who are being taught see little else."""
    opening = chance.choice(["none"] * 8 + ["lessons", "stories"])
    player = chance.choice([wander.new_player, wander.middling_player, wander.rich_player, wander.rich_player])
    return [f"opening {opening}", f"wait {chance.choice([0, chance.randint(1, 400)])}d"] + wander.some(
        chance, "let offers come", "let news come", "give daily gift", "give fresh achievements",
        "give registered days 10") + player(chance, opening)


def stretch(seed):
    chance = random.Random(seed)
    lines = outset(chance) + ['expect error ""', 'overlook "*"', "patience 30s"]
    if chance.random() < 0.2:
        lines.append(f"try play career {chance.randint(1, 3)}")
    for chapter in chance.choices(CHAPTERS, k=chance.randint(2, 6)):
        lines += [f"# {chapter.__name__}"] + [f"try {line}" for line in chapter(chance)]
    # A gift that has become due at home would be offered only after the restart.
    return lines + [f"try {line}" for line in SERVED_AGAIN + ["errand gift"]]


# ---- What they have seen


class Notes:
    """Of a tour: the places by the way there, each with its name and its lines."""

    def __init__(self, text):
        lines = text.splitlines()
        self.beginning = lines[0] if lines else ""
        self.troubles = {line for line in lines if line.startswith("## ")}
        self.places = {}
        here = None
        for line in lines:
            if line.startswith("@ "):
                way, place = line[2:].rsplit(" @ ", 1)
                here = self.places.setdefault(way, (place, []))[1]
            elif here is not None and line.startswith("  "):
                here.append(line[2:])


def parts_of(line):
    """The path of a thing, without what tells apart the things of a pool, and what it shows. In the garage, cars of
    the same rating may change places."""
    path, shown = re.match(r'(.*?)((?: \[(?:on|off)\])?(?: <.*>| ".*")?(?: \d\d\d)?)$', line).groups()
    return re.sub(r"\d+", "N", path).replace("UpperCard", "LowerCard"), shown


COUNTDOWN = re.compile(r"(?:\d+\s?[dhm#]\s*)+(?=\W|$)|\b\d+:\d+(?::#|:\d+)?")


UNITS = {"d": 1440, "h": 60, "m": 1}  # in minutes


def are_same_countdown(one, other):
    """Whether the lines differ only in times, and by little: some count from the answer to a request."""
    def minutes(text):
        return sum(int(number) * UNITS[unit] for number, unit in re.findall(r"(\d+)\s?([dhm])", text))

    def are_near(a, b):
        smallest = min((UNITS[unit] for unit in re.findall("[dhm]", a)), default=1)  # all below it was rounded
        return abs(minutes(a) - minutes(b)) < SAME_COUNTDOWN + smallest

    return COUNTDOWN.sub("T", one) == COUNTDOWN.sub("T", other) and all(
        map(are_near, COUNTDOWN.findall(one), COUNTDOWN.findall(other)))


def is_under_strictest_law(options):
    """So is a game that couldn't learn the player's region at its start, until it is started again."""
    return any("/Account/Privacy " in line for line in options)


def has_banner(game, way):
    """Whether a banner was seen on the way. They tell news that only who was there can get."""
    steps = way.split(" > ")
    places = [game.places.get(" > ".join(steps[:count]), ("", [])) for count in range(1, len(steps))]
    return any(line.startswith("BannerNotificationScreen") for _, lines in places for line in lines)


def differences(running, restarted):
    """Yields for each part of a screen that differs: its name, the way there, and what only the one or other shows."""
    for trouble in sorted(running.troubles ^ restarted.troubles)[:1]:  # the others follow from it
        yield re.sub(r"\d[\d,.]*", "N", trouble)[:120], "", [trouble in running.troubles], []
    for way in running.places.keys() & restarted.places.keys():
        (place, lines), (other_place, other_lines) = running.places[way], restarted.places[way]
        if place != other_place:
            yield f"{place} or {other_place}", way, [place], [other_place]
            continue
        has_missed_region = is_under_strictest_law(lines) and not is_under_strictest_law(other_lines)
        sides = [["".join(parts_of(line)) for line in side] for side in (lines, other_lines)]
        counts = [Counter(side) for side in sides]
        if counts[0] == counts[1] and sides[0] != sides[1]:  # another order, or a mark on another row
            moved = next(pair for pair in zip(*sides) if pair[0] != pair[1])
            yield f"the order of {'/'.join(moved[0].split('/')[:3])}", way, moved[:1], moved[1:]
        parts = defaultdict(lambda: ([], []))
        for side, only in enumerate((counts[0] - counts[1], counts[1] - counts[0])):
            for line in only.elements():
                path, shown = parts_of(line)
                steps = path.split("/")
                lies_behind = steps[0] == "HomeScreen" and place != "HomeScreen"  # it is compared by itself
                if lies_behind or steps[0] == "BannerNotificationScreen":  # news that only who was there can get
                    continue
                if path.endswith("ItemLeaderboardRowN/Row/Count"):  # the others play on
                    continue
                if has_missed_region and re.search("/Columns/(Account/Privacy|Game/TargetedAds)", path):
                    continue
                deep = 4 if steps[0] in ("BottomBarScreen", "TopBarScreen") else 3
                parts["/".join(steps[:deep])][side].append("/".join(steps[deep:]) + shown)
        for part, (only_running, only_restarted) in parts.items():
            for line in list(only_running):
                twin = next((other for other in only_restarted if are_same_countdown(line, other)), None)
                if twin is not None:
                    only_running.remove(line)
                    only_restarted.remove(twin)
            is_hand_by_lot = part.endswith("/BottomBarPlayerHand/Cards") and not any(
                "/Rating" in line for line in only_running + only_restarted)  # from cars of the same rating
            if (only_running or only_restarted) and not is_hand_by_lot:
                yield part, way, only_running, only_restarted
    for one, other, name in ((running, restarted, "running"), (restarted, running, "restarted")):
        for way in sorted(one.places.keys() - other.places.keys())[:1]:
            if any(has_banner(game, way) for game in (one, other)):  # it may have covered what leads there
                continue
            yield f"only {name}: {way.split(' > ')[-1]}", way, [one.places[way][0]], []


class Findings:
    def __init__(self):
        self.pairs = 0
        self.unlike = []  # pairs whose two games didn't play the same, or took no tour
        self.cases = defaultdict(list)  # by part of a screen

    def add(self, seed, running, restarted):
        if running.beginning != restarted.beginning or not running.places or not restarted.places:
            ends = [notes.beginning or "no notes: it died, or was too slow" for notes in (running, restarted)]
            self.unlike.append(f"\n     {seed}: " + "; ".join(dict.fromkeys(ends)))
            return
        self.pairs += 1
        for part, *case in differences(running, restarted):
            if part not in self.cases:
                print(f"Seed {seed}: {part}", flush=True)
            self.cases[part].append((seed, *case))

    def tell(self, folder):
        print(f"\n{self.pairs} pairs compared; {len(self.unlike)} couldn't be", *self.unlike[:12])
        for part, cases in sorted(self.cases.items(), key=lambda group: -len({case[0] for case in group[1]})):
            seeds = sorted({case[0] for case in cases})
            print(f"\n{len(seeds):4} x {part}\n       seeds", *seeds[:8])
            for seed, way, only_running, only_restarted in cases[:2]:
                print(f"       {seed}: {way[-160:]}\n         running:   {only_running[:7]}\n"
                      f"         restarted: {only_restarted[:7]}")
        if self.cases:
            print(f"\nOnce more: gridlane-play {folder}/SEED.running --seed SEED")


def live(program, folder, seed, kind, taps):
    """Plays the stretch and takes the tour."""
    tour = "tour restarted" if kind == "restarted" else "tour"
    script, notes = folder / f"{seed}.{kind}", folder / f"{seed}.{kind}.notes"
    notes.unlink(missing_ok=True)
    script.write_text("\n".join(stretch(seed) + [f"{tour} {taps} {notes}"]) + "\n")
    try:
        run = subprocess.run([program, script, "--seed", str(seed)], cwd=ROOT, capture_output=True, text=True,
                             errors="replace", timeout=LONGEST_RUN)
        (folder / f"{seed}.{kind}.log").write_text(run.stdout + run.stderr)
    except subprocess.TimeoutExpired:
        pass
    return Notes(notes.read_text(errors="replace") if notes.exists() else "")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("minutes", nargs="?", type=float, default=15)
    parser.add_argument("jobs", nargs="?", type=int, default=cpu_count())
    parser.add_argument("--taps", type=int, default=12, help="behind each button of the home screen")
    parser.add_argument("--seed", type=int, default=random.randrange(10**8), help="of the first pair")
    parser.add_argument("--folder", type=Path, default=ROOT / "build/running_vs_restarted")
    order = parser.parse_args()

    built = ROOT / "build/release/gridlane-play"
    if not built.exists():
        sys.exit(f"{built} isn't built yet.")
    folder = order.folder.resolve()
    folder.mkdir(parents=True, exist_ok=True)
    findings = Findings()

    def compare(program, seed):
        findings.add(seed, *(live(program, folder, seed, kind, order.taps) for kind in ("running", "restarted")))

    wander.play_crowd(built, order, compare)
    findings.tell(folder)
    return 1 if findings.cases else 0


if __name__ == "__main__":
    sys.exit(main())
