#!/usr/bin/python3
"""Measures what nobody can listen to where the game is built. Needs python3-numpy, python3-scipy and oggdec.

  measure_sounds.py                        a line for each sound, and how the engine sounds at steady speeds
  measure_sounds.py JOURNEY.wav            what a journey sounds like: gridlane-play --sound JOURNEY.wav records it
  measure_sounds.py JOURNEY.wav FILE.png   also draws its spectrum (python3-matplotlib)

LUFS tell how loud a sound is to the ear, and `seam` how far the wave jumps when a loop begins again, as a part of the
largest jump within it: more than 1 clicks.
"""
import json
import sys

import numpy as np

import measure_journey
from measure_ear import DATA, RATE, levels, mean, read

KEYS = "C C# D D# E F F# G G# A A# B".split()


def seam(samples):
    return np.abs(samples[0] - samples[-1]).max() / np.abs(np.diff(samples, axis=0)).max()


def tones(samples, pitch):
    """The keys of the notes that stand out, of which the strongest counts for ten others."""
    power = np.abs(np.fft.rfft(samples.sum(axis=1), 4 * RATE)) ** 2
    hertz = np.arange(1, len(power)) / 4 * pitch
    notes = 69 + 12 * np.log2(hertz / 440)
    strengths = np.array([power[1:][np.abs(notes - note) < 0.2].max() for note in range(57, 100)])
    between = np.array([power[1:][np.abs(notes - note - 0.5) < 0.1].max() for note in range(56, 100)])
    clear = (strengths > strengths.max() / 10) & (strengths > 4 * np.maximum(between[:-1], between[1:]))
    return {KEYS[(57 + index) % 12] for index in np.flatnonzero(clear)}


def ease(share):
    return (1 - np.cos(np.pi * np.clip(share, 0, 1))) / 2


class EngineSet:
    """The recordings of one set, mixed as EngineAudio does it."""

    def __init__(self, recordings):
        self.clips = [read(entry["SoundSource"]["clip"])[:, 0] for entry in recordings.values()]
        self.sources = [entry["DampedAudioSource"] for entry in recordings.values()]

    def play(self, rpm, seconds):
        mixed = np.zeros(int(seconds * RATE))
        for index, (clip, source) in enumerate(zip(self.clips, self.sources)):
            place = rpm * len(self.clips) - index
            has_neighbour = index + 1 < len(self.clips) if place > 0.5 else index > 0
            weight = 1 - ease(abs(place - 0.5)) if has_neighbour else 1
            pitch = source["m_startPitch"] + np.clip(place, 0, 1) * (source["m_stopPitch"] - source["m_startPitch"])
            at = np.arange(len(mixed)) * pitch % len(clip)
            mixed += weight * source["m_volume"] * np.interp(at, np.arange(len(clip)), clip)
        return mixed[:, None]


def tell_engine():
    engine = json.loads((DATA / "templates/race_view/EngineV8.json").read_text())
    on, off, ambient = (EngineSet(engine["children"][name]["children"]) for name in ("On", "Off", "Ambient"))
    wetness = engine["EngineAudio"]["WetFactor"]
    print("\nThe engine at steady speeds: LUFS, how many decibels its layers gain by playing together, and how many it pulses")
    for speed in (0, 20, 40, 47, 60, 85, 95, 110, 130, 150, 180):
        rpm = (speed / 180 + 0.5) / 1.5
        layers = [0.5 * on.play(rpm, 6), 0.5 * off.play(rpm, 6), wetness * ambient.play(rpm, 6)]
        heard = levels(sum(layers), 0.05)[10:]
        apart = 10 * np.log10(sum(10 ** (mean(levels(layer, 0.4)) / 10) for layer in layers))
        pulse = np.percentile(heard, 95) - np.percentile(heard, 5)
        print(f"{speed:4} km/h{mean(heard):8.1f}{mean(heard) - apart:8.1f}{pulse:8.1f}")


def tell_sounds():
    print(f"{'sound':16}{'seconds':>8}{'LUFS':>8}{'peak dB':>9}{'seam':>7}")
    for file in sorted((DATA / "sounds").glob("*.ogg")):
        samples = read(file.stem)
        is_loop = file.stem.endswith(("Loop", "Music")) or file.stem[:2] == "V8" and "Rev" not in file.stem
        print(f"{file.stem:16}{len(samples) / RATE:8.1f}{mean(levels(samples, 0.4)):8.1f}"
              f"{20 * np.log10(np.abs(samples).max()):9.1f}" + (f"{seam(samples):7.2f}" if is_loop else ""))


def tell_tones():
    print("\nNot in the key of the music:")
    for clip in measure_journey.interface_sounds():
        if strange := tones(read(clip["m_resourceName"]), clip.get("m_pitch", 1)) - set("CDEFGAB"):
            print(f"  {clip['m_soundID']}: {' '.join(sorted(strange))}")


if len(sys.argv) > 1:
    measure_journey.tell(*sys.argv[1:])
else:
    tell_sounds()
    tell_tones()
    tell_engine()
