#!/usr/bin/python3
"""Makes the game's sounds: tools/sounds/make_sounds.py [WORD...] writes those whose names have one of the words.

Needs the Debian packages python3-numpy and vorbis-tools.
"""
import os
import subprocess
import sys

import numpy as np

RATE = 44100
FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../data/sounds")
RNG = np.random.default_rng(11)


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def tone(frequency, seconds, decay, harmonics=(1,)):
    """A struck note; `frequency` may be a curve."""
    t = times(seconds)
    phase = 2 * np.pi * np.cumsum(np.broadcast_to(frequency, t.shape)) / RATE
    wave = sum(level * np.sin(phase * (i + 1)) for i, level in enumerate(harmonics))
    return wave * np.exp(-t / decay) * np.minimum(t / 0.002, 1)


def smooth(wave, frequency):
    """Takes away what lies above; works on whole loops."""
    spectrum = np.fft.rfft(wave, axis=0)
    pitch = np.fft.rfftfreq(len(wave), 1 / RATE)
    gain = 1 / (1 + (pitch / frequency) ** 4)
    return np.fft.irfft(spectrum * (gain if wave.ndim == 1 else gain[:, None]), len(wave), axis=0)


def note(name):
    """"A3" in Hertz."""
    steps = {"C": -9, "D": -7, "E": -5, "F": -4, "G": -2, "A": 0, "B": 2}
    return 440 * 2 ** ((steps[name[0]] + ("#" in name) + 12 * (int(name[-1]) - 4)) / 12)


def add(track, wave, at, level=1.0):
    """Runs on from the loop's end at its beginning."""
    places = (int(at * RATE) + np.arange(len(wave))) % len(track)
    np.add.at(track, places, wave * level)


def click(begin, end):
    t = times(0.09)
    return tone(begin + (end - begin) * np.minimum(t / 0.04, 1), 0.09, 0.022, (1, 0.25)) * 0.5


def locked():
    wave = np.zeros(int(0.3 * RATE))
    for at in (0, 0.11):
        add(wave, tone(150, 0.14, 0.035, (1, 0.5, 0.3)), at, 0.6)
    return wave


def start():
    t = times(1.1)
    rev = tone(70 + 240 * (t / 0.5).clip(0, 1) ** 1.6, 1.1, 0.4, (1, 0.7, 0.5, 0.35, 0.25, 0.15)) * 0.28
    wave = smooth(rev, 1400)
    for name in ("A3", "E4", "A4"):
        add(wave, tone(note(name), 0.75, 0.22, (1, 0.3, 0.1)), 0.30, 0.17)
    return wave


def message():
    wave = np.zeros(int(0.6 * RATE))
    for at, name in ((0, "E5"), (0.10, "A5")):
        add(wave, tone(note(name), 0.45, 0.12, (1, 0.2, 0.08)), at, 0.35)
    return wave


def coin():
    return (tone(1975, 0.3, 0.05, (1, 0, 0.3)) + tone(2637, 0.3, 0.08, (1, 0, 0.15))) * 0.22


def music():
    """Sixteen calm bars of a night at the track."""
    beat = 60 / 104
    length = 64 * beat
    chords = [("A2", "A3", "C4", "E4", "G4"), ("F2", "A3", "C4", "F4", "G4"), ("C3", "G3", "C4", "E4", "B4"),
              ("G2", "G3", "B3", "D4", "A4")]
    left, right = np.zeros(int(length * RATE)), np.zeros(int(length * RATE))
    pad, pulse = np.zeros_like(left), np.zeros_like(left)
    for bar in range(16):
        bass, *voices = chords[(bar // 2) % 4]
        at = bar * 4 * beat
        if bar % 2 == 0:
            t = times(8 * beat + 0.8)
            swell = np.minimum(t / 0.9, 1) * np.minimum((t[-1] - t) / 0.8, 1)
            for voice in voices:
                for detune in (0.997, 1.003):
                    phase = t * note(voice) * detune + RNG.random()
                    add(pad, (2 * (phase % 1) - 1) * swell, at, 0.045)
        for eighth in range(8):
            accent = 0.32 if eighth % 2 else 0.24
            add(pulse, tone(note(bass) / 2, beat * 0.5, 0.14, (1, 0.6, 0.25, 0.1)), at + eighth * beat / 2, accent)
        for sixteenth in range(16):
            if bar >= 4 and (sixteenth * 5 + bar) % 8 in (0, 3, 6):
                pluck = tone(2 * note(voices[(sixteenth + bar) % 4]), 0.5, 0.09, (1, 0.3, 0.15))
                side = 0.5 + 0.35 * np.sin(sixteenth * 1.3)
                for echo in range(4):
                    when = at + (sixteenth / 4 + echo * 0.75) * beat
                    add(left, pluck, when, 0.085 * 0.5 ** echo * side)
                    add(right, pluck, when, 0.085 * 0.5 ** echo * (1 - side))
        for quarter in range(4):
            t = times(0.22)
            kick = tone(48 + 110 * np.exp(-t / 0.018), 0.22, 0.07)
            if bar >= 2:
                add(pulse, kick, at + quarter * beat, 0.5)
            hat = RNG.standard_normal(int(0.05 * RATE)) * np.exp(-times(0.05) / 0.011)
            if bar >= 8:
                hat = hat - np.convolve(hat, np.ones(6) / 6, "same")
                add(left, hat, at + (quarter + 0.5) * beat, 0.030)
                add(right, hat, at + (quarter + 0.5) * beat, 0.036)
    duck = 1 - 0.35 * np.exp(-(np.arange(len(pad)) / RATE % beat) / 0.12)
    body = smooth(pad, 900) * duck + smooth(pulse, 1500)
    both = np.stack([left + body, right + body], axis=1)
    return both / np.abs(both).max() * 0.8


SOUNDS = {
    "ButtonForward": lambda: click(760, 1180),
    "ButtonBack": lambda: click(980, 620),
    "ButtonGoLocked": locked,
    "StartButton": start,
    "Message": message,
    "Currency": coin,
    "FrontendMusic": music,
}

if __name__ == "__main__":
    os.makedirs(FOLDER, exist_ok=True)
    for name, make in SOUNDS.items():
        if len(sys.argv) > 1 and not any(word in name for word in sys.argv[1:]):
            continue
        wave = make()
        samples = (np.clip(wave, -1, 1) * 32767).astype("<i2").tobytes()
        file = os.path.join(FOLDER, name + ".ogg")
        subprocess.run(["oggenc", "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", str(wave.ndim), "--serial", "1",
                        "--quality", "2", "--output", file, "-"], input=samples, check=True)
        print(f"{os.path.getsize(file) // 1024:5} KB  {name}")
