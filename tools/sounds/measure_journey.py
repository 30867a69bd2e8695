"""What a journey sounds like, from the two files that the scripted player writes (tools/play/recording.h)."""
import collections
import csv
import json
import pathlib

import numpy as np

from measure_ear import DATA, RATE, levels, mean, octaves, read_wave

MOMENT = 0.2  # seconds
SOONEST_SQUEAL = 0.5  # seconds after the last one; a squeal that comes sooner is a stutter
MUSIC = "FrontendMusic"


def interface_sounds():
    tables = [json.loads((DATA / "templates/services/AudioManager.json").read_text())["AudioManager"]]
    tables += [json.loads(file.read_text()) for file in (DATA / "assets/sounds").glob("*.json")]
    return [clip for table in tables for clip in table["m_soundClips"]]


class Journey:
    def __init__(self, file):
        self.samples = read_wave(file)
        self.levels = levels(self.samples, MOMENT)
        self.begins, self.ends = collections.defaultdict(list), collections.defaultdict(list)
        self.wants, speeds = [], []
        for second, what, name, figure in csv.reader(pathlib.Path(file).with_suffix(".csv").open()):
            if what == "wants":
                self.wants.append((float(second), name))
            elif what == "speed":
                speeds.append((float(second), 3.6 * float(figure)))
            else:
                getattr(self, what)[name].append((float(second), float(figure)))
        self.times = (np.arange(len(self.levels)) + 0.5) * MOMENT
        self.speeds = np.interp(self.times, *zip(*speeds)) if speeds else np.zeros(len(self.times))

    def plays(self, *starts):
        """In which moments a clip plays whose name starts so."""
        playing = np.zeros(len(self.times), int)
        for name in self.begins:
            if name.startswith(starts):
                for second, _ in self.begins[name]:
                    playing += self.times > second
                for second, _ in self.ends[name]:
                    playing -= self.times > second
        return playing > 0

    def sound(self, moments):
        length = int(MOMENT * RATE)
        return self.samples[:len(moments) * length].reshape(len(moments), length, 2)[moments].reshape(-1, 2)

    def unheard(self):
        """The sounds for which no clip begins within the next frames."""
        clips = {clip["m_soundID"]: clip["m_resourceName"] for clip in interface_sounds()}
        unheard = collections.Counter()
        free = {clip: [second for second, _ in begins] for clip, begins in self.begins.items()}
        for second, name in self.wants:
            begun = next((begin for begin in free.get(clips.get(name), []) if second <= begin < second + 0.05), None)
            if begun is None:
                unheard[name] += 1
            else:
                free[clips[name]].remove(begun)
        return unheard


def tell_loudness(journey, music, engine):
    print(f"{len(journey.samples) / RATE:.0f} s, loudest sample {20 * np.log10(np.abs(journey.samples).max()):.1f} dB")
    for name, moments in (("menus", music & ~engine), ("races", engine & ~music)):
        if moments.any():
            left, right = journey.sound(moments).T
            sides = 10 * np.log10(max(np.var(left - right) / np.var(left + right), 1e-9))
            print(f"{name}: {mean(journey.levels[moments]):.1f} LUFS; the sides are {-sides:.0f} dB below the middle")


def tell_engine(journey, moments):
    print("\nThe engine and the place around it: LUFS, and how many decibels of the whole lie around these hertz")
    print("km/h        LUFS" + "".join(f"{62.5 * 2 ** octave:7.0f}" for octave in range(8)))
    for slowest in range(0, 320, 20):
        here = moments & (journey.speeds >= slowest) & (journey.speeds < slowest + 20)
        if here.sum() >= 5:
            print(f"{slowest:3}-{slowest + 20:<4}{mean(journey.levels[here]):8.1f}"
                  + "".join(f"{share:7.1f}" for share in octaves(journey.sound(here))))


def tell_gaps(journey):
    squeals = sorted(second for second, _ in journey.begins["TyreSkidLoop"])
    ends = sorted(second for second, _ in journey.ends["TyreSkidLoop"])
    stutters = sum(begin - end < SOONEST_SQUEAL for begin, end in zip(squeals[1:], ends))
    print(f"\nSqueals: {len(squeals)}, of which {stutters} begin less than {SOONEST_SQUEAL} s after the last one")
    wants = collections.Counter(name for _, name in journey.wants)
    unheard = [f"{name} {count} of {wants[name]} times" for name, count in journey.unheard().items()]
    print("Wanted, but not heard:", ", ".join(unheard) or "none")
    print("The music begins at", ", ".join(f"{position:.0f} s" for _, position in journey.begins[MUSIC]))


def draw(journey, file):
    """The spectrum over the time, for the first five minutes."""
    import matplotlib
    matplotlib.use("Agg")
    from matplotlib import pyplot
    figure, rows = pyplot.subplots(5, figsize=(16, 18))
    for minute, row in enumerate(rows):
        heard = journey.samples[60 * RATE * minute:60 * RATE * (minute + 1)].sum(axis=1)
        if len(heard) > RATE:
            row.specgram(heard, 4096, RATE, noverlap=1024, cmap="magma", vmin=-140,
                         xextent=(60 * minute, 60 * minute + len(heard) / RATE))
            row.set_yscale("symlog", linthresh=200)
            row.set_ylim(40, 16000)
    figure.savefig(file, bbox_inches="tight")


def tell(file, picture=None):
    journey = Journey(file)
    music, engine = journey.plays(MUSIC), journey.plays("V8O")
    tell_loudness(journey, music, engine)
    tell_engine(journey, engine & ~music & ~journey.plays("Tyre", "Gravel", "Springs", "SmallLanding", "Rain", "V8Rev"))
    tell_gaps(journey)
    if picture:
        draw(journey, picture)
