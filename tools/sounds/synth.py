"""The building blocks of all sounds. A sound is an array of samples from -1 to 1, and in stereo of pairs of them. Sounds
are in C major or A minor, as the music is that plays below them."""
import numpy as np

RATE = 44100
SOUNDS = {}


def sound(quality=2):
    """Marks a function that makes a sound file. `quality` is that of oggenc: 0 to 2 is enough for short sounds, and a
    higher one would only make the file larger."""
    def mark(make):
        SOUNDS[make.__name__] = (make, quality)
        return make
    return mark


# ---- Building blocks

def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def note(name):
    """The frequency of a note such as "A4" or "C#3"."""
    step = "C C# D D# E F F# G G# A A# B".split().index(name[:-1])
    return 440 * 2 ** ((step - 9) / 12 + int(name[-1]) - 4)


def sweep(length, start, end):
    """A sine whose frequency moves from start to end, quickly at first."""
    t = seconds(length)
    return np.sin(2 * np.pi * np.cumsum(end + (start - end) * np.exp(-5 * t / length)) / RATE)


def ring(length, frequency, partials, decay=5.0):
    """A struck note. `partials` are pairs (multiple of the frequency, loudness); higher ones fade sooner."""
    t = seconds(length)
    return shape(sum(loud * np.sin(2 * np.pi * frequency * multiple * t)
                     * np.exp(-decay * np.sqrt(multiple) * t / length) for multiple, loud in partials), 0.001)


BELL = [(1, 0.6), (2, 0.25), (3.01, 0.15), (5.4, 0.08)]
MALLET = [(1, 0.7), (4, 0.15), (9.2, 0.03)]


def noise(length, low, high, seed=1):
    """Noise between two frequencies, with soft limits. It repeats without a seam."""
    count = int(length * RATE)
    random = np.random.default_rng(seed)
    frequencies = np.fft.rfftfreq(count, 1 / RATE)
    band = 1 / (1 + (low / np.maximum(frequencies, 1)) ** 4) / (1 + (frequencies / high) ** 4)
    return level(np.fft.irfft(band * np.exp(2j * np.pi * random.random(len(frequencies))), count))


def level(samples, loudness=1.0):
    return samples * (loudness / np.max(np.abs(samples)))


def shape(samples, attack=0.004, release=0.03, decay=0.0):
    """Fades a sound in and out, so that it doesn't crackle. With `decay` it also gets quieter from its start on."""
    t = np.arange(len(samples)) / RATE
    end = t[-1] + 1 / RATE
    return samples * np.minimum(1, t / attack) * np.clip((end - t) / release, 0, 1) * np.exp(-decay * t / end)


def pan(samples, place):
    """The sound in stereo, from -1 (left) to 1 (right)."""
    return np.outer(samples, [np.cos(np.pi / 4 * (place + 1)), np.sin(np.pi / 4 * (place + 1))])


def both_sides(make, seed):
    """The same kind of sound on the left and on the right, made with two seeds: so it is all around."""
    return np.column_stack([make(seed), make(seed + 1000)]) * 0.5 ** 0.5


def mix(length, *parts):
    """Adds up parts, which are pairs (start, samples), either all in stereo or none. A part that is too long goes on at
    the start, as a loop needs it."""
    mixed = np.zeros((int(length * RATE), *parts[0][1].shape[1:]))
    for start, samples in parts:
        places = (int(start * RATE) + np.arange(len(samples))) % len(mixed)
        np.add.at(mixed, places, samples)
    return mixed


def room(samples, length=1.2, share=0.25, seed=3):
    """Adds the echo of a large room. An echo beyond the end goes on at the start, as a loop needs it."""
    if samples.ndim > 1:
        return np.column_stack([room(side, length, share, seed + index) for index, side in enumerate(samples.T)])
    echo = np.zeros(len(samples))
    tail = noise(length, 200, 5000, seed) * np.exp(-6 * seconds(length) / length)
    echo[:len(tail)] = tail[:len(echo)]
    wet = np.fft.irfft(np.fft.rfft(samples) * np.fft.rfft(echo), len(samples))
    return samples * (1 - share) + level(wet, share * np.max(np.abs(samples)))
