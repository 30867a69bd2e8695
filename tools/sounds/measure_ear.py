"""How loud and how bright sounds are to the ear. Samples have a column for each channel."""
import io
import pathlib
import subprocess
import wave

import numpy as np
from scipy.signal import lfilter, welch

DATA = pathlib.Path(__file__).resolve().parents[2] / "data"
RATE = 44100


def read_wave(file):
    with wave.open(file) as sound:
        return np.frombuffer(sound.readframes(sound.getnframes()), "<i2").reshape(-1, sound.getnchannels()) / 32768


def read(name):
    """A sound of the game."""
    file = DATA / "sounds" / (name + ".ogg")
    decoded = subprocess.run(["oggdec", "--quiet", "-o", "-", file], capture_output=True, check=True).stdout
    return read_wave(io.BytesIO(decoded))


def levels(samples, seconds):
    """LUFS of each stretch of that length, as ITU-R BS.1770 weighs them."""
    heard = lfilter([1.5308, -2.6510, 1.1691], [1, -1.6637, 0.7125], samples, axis=0)
    heard = lfilter([1, -2, 1], [1, -1.9891, 0.9892], heard, axis=0)
    length = min(int(seconds * RATE), len(heard))
    power = (heard[:len(heard) // length * length] ** 2).sum(axis=1).reshape(-1, length).mean(axis=1)
    return -0.691 + 10 * np.log10(np.maximum(power, 1e-9))


def mean(lufs):
    """Of several stretches together; those that are much quieter than the rest don't count."""
    power = 10 ** (np.asarray(lufs) / 10)
    return 10 * np.log10(power[power >= power.mean() / 10].mean()) if len(power) else -90


def octaves(samples):
    """How many decibels of the whole lie in the octaves around 62, 125, 250 ... 8000 Hz."""
    hertz, power = welch(samples.sum(axis=1), RATE, nperseg=8192)
    shares = [power[(hertz >= middle / 2 ** 0.5) & (hertz < middle * 2 ** 0.5)].sum() / power.sum()
              for middle in 62.5 * 2 ** np.arange(8)]
    return 10 * np.log10(np.maximum(shares, 1e-9))
