#!/usr/bin/python3
"""Measures what nobody can listen to where the game is built. Needs python3-numpy, python3-scipy and oggdec.

  measure_sounds.py            a line for each sound, and for a minute of an engine as the game mixes it
  measure_sounds.py FILE.png   also draws the spectrum of the music and of that minute (python3-matplotlib)

LUFS tell how loud a sound is to the ear, and `seam` how far the wave jumps when a loop begins again, as a part of the
largest jump within it: more than 1 clicks. The engine's sets must play the same tone at any speed.
"""
import json
import pathlib
import subprocess
import sys

import numpy as np
from scipy.signal import lfilter

DATA = pathlib.Path(__file__).resolve().parents[2] / "data"
RATE = 44100


def read(name):
    raw = subprocess.run(["oggdec", "--quiet", "--raw", "-o", "-", str(DATA / "sounds" / (name + ".ogg"))],
                         capture_output=True, check=True).stdout
    return np.frombuffer(raw, "<i2") / 32768


def lufs(samples):
    """As ITU-R BS.1770 weighs it, for one channel."""
    heard = lfilter([1.5308, -2.6510, 1.1691], [1, -1.6637, 0.7125], samples)
    heard = lfilter([1, -2, 1], [1, -1.9891, 0.9892], heard)
    step = RATE // 10
    blocks = np.array([np.mean(heard[at:at + 4 * step] ** 2) for at in range(0, max(len(heard) - 4 * step, 1), step)])
    loud = blocks[blocks > max(blocks.mean() / 10, 1e-9)]
    return -0.691 + 10 * np.log10(loud.mean() if len(loud) else 1e-9)


def seam(samples):
    return abs(samples[0] - samples[-1]) / np.abs(np.diff(samples)).max()


def tones(samples, pitch):
    """How much stronger each tone is than its neighbourhood, in tenths of a semitone from 80 Hz on, at this pitch."""
    power = np.log(np.abs(np.fft.rfft(samples * np.hanning(len(samples)), 8 * len(samples))) + 1e-3)
    steps = 80 * 2 ** (np.arange(600) / 120)
    at = np.interp(steps / pitch, np.arange(len(power)) * RATE / 8 / len(samples), power)
    return at - np.convolve(np.pad(at, 30, "edge"), np.ones(61) / 61, "valid")


def semitones_apart(first, second):
    """By how much the second sound must be moved to fit the first best."""
    fits = [np.dot(np.roll(second, by)[80:-80], first[80:-80]) for by in range(-80, 81)]
    return abs(np.argmax(fits) - 80) / 10


def ease(share):
    return (1 - np.cos(np.pi * np.clip(share, 0, 1))) / 2


class EngineSet:
    """The recordings of one set, mixed as EngineAudio does it."""

    def __init__(self, recordings):
        self.clips = [read(entry["SoundSource"]["clip"]) for entry in recordings.values()]
        self.sources = [entry["DampedAudioSource"] for entry in recordings.values()]

    def pitch(self, index, place):
        source = self.sources[index]
        return source["m_startPitch"] + np.clip(place, 0, 1) * (source["m_stopPitch"] - source["m_startPitch"])

    def tones(self, rpm):
        """Those of the recording that is loudest at these revs."""
        index = min(int(rpm * len(self.clips)), len(self.clips) - 1)
        return tones(self.clips[index], self.pitch(index, rpm * len(self.clips) - index))

    def play(self, rpm):
        mixed = np.zeros(len(rpm))
        for index, clip in enumerate(self.clips):
            place = rpm * len(self.clips) - index
            weight = np.where((place > 0.5) if index + 1 < len(self.clips) else False, 1 - ease(place - 0.5),
                              np.where((place < 0.5) if index else False, ease(place + 0.5), 1))
            at = np.cumsum(self.pitch(index, place)) % len(clip)
            mixed += weight * self.sources[index]["m_volume"] * clip[at.astype(int)]
        return mixed


def main():
    print(f"{'sound':16}{'seconds':>8}{'LUFS':>8}{'peak dB':>9}{'seam':>7}")
    for file in sorted((DATA / "sounds").glob("*.ogg")):
        samples = read(file.stem)
        is_loop = file.stem.endswith(("Loop", "Music")) or file.stem[:2] == "V8" and "Rev" not in file.stem
        print(f"{file.stem:16}{len(samples) / RATE:8.1f}{lufs(samples):8.1f}{20 * np.log10(np.abs(samples).max()):9.1f}"
              + (f"{seam(samples):7.2f}" if is_loop else ""))

    engine = json.loads((DATA / "templates/race_view/EngineV8.json").read_text())["children"]
    sets = {name: EngineSet(engine[name]["children"]) for name in ("On", "Off", "Ambient")}
    worst = max(semitones_apart(sets["On"].tones(rpm), sets[other].tones(rpm))
                for rpm in np.linspace(0.02, 0.98, 25) for other in ("Off", "Ambient"))
    print(f"\nFrom idling to top speed the engine's sets are at most {worst:.1f} semitones apart.")

    # Five starts, each with four gears.
    t = np.arange(60 * RATE) / RATE % 12
    rpm = np.clip(0.25 + 0.75 * (t / 3 % 1) ** 0.7 * (0.6 + t / 30), 0, 1)
    race = 0.5 * sets["On"].play(rpm) + 0.5 * sets["Off"].play(rpm) + 3 * sets["Ambient"].play(np.roll(rpm, RATE // 3))
    print(f"A minute of the engine: {lufs(race):.1f} LUFS, peak {20 * np.log10(np.abs(race).max()):.1f} dB")

    music = read("FrontendMusic")
    power = np.abs(np.fft.rfft(music)) ** 2
    print(f"Music above 2 kHz: {100 * power[int(2000 * len(music) / RATE):].sum() / power.sum():.2f}%")
    if len(sys.argv) > 1:
        draw(sys.argv[1], music, race)


def draw(file, *recordings):
    import matplotlib
    matplotlib.use("Agg")
    from matplotlib import pyplot
    figure, rows = pyplot.subplots(len(recordings), figsize=(16, 9))
    for row, samples in zip(rows, recordings):
        row.specgram(samples, 4096, RATE, noverlap=1024, cmap="magma", vmin=-140)
        row.set_yscale("symlog", linthresh=200)
        row.set_ylim(40, 16000)
    figure.savefig(file)


main()
