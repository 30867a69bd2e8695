"""The winner crosses the line: a call that says whose win it is, and the spectators' cheer.

Race won and race lost follow when the other car is in, seconds later or while the call still sounds. So each call has
only notes of the chord that follows it.
"""
from synth import *

CHEER = 6  # seconds


def call(*notes):
    """Two blows of a horn above a drum."""
    blows = [(at, horn(length, note(name))) for at, length, name in notes]
    drum = shape(sweep(0.25, 190, 55) + 0.25 * noise(0.25, 500, 3000), 0.001, 0.05, 5)
    return level(room(mix(1.1, (0, drum), *blows), 0.6, 0.2), 0.6)


def horn(length, hertz):
    t = seconds(length)
    tone = sum(np.sin(2 * np.pi * hertz * detune * k * t) / k ** 1.1 for detune in (0.996, 1.004) for k in range(1, 9))
    return 0.35 * shape(tone, 0.012, 0.07, 1.5)


@sound()
def FinishWon():
    return call((0, 0.13, "A4"), (0, 0.13, "C5"), (0.14, 0.6, "F5"), (0.14, 0.6, "A4"), (0.14, 0.6, "C5"))


@sound()
def FinishLost():
    return call((0, 0.16, "A4"), (0.17, 0.6, "F4"), (0.17, 0.6, "D4"))


MOUTH = [(780, 330, 1), (1300, 400, 0.7), (2700, 700, 0.35), (3700, 700, 0.15)]  # an open one: hertz, width, loudness


def shout(random, length):
    """One of many: a tone that rises and falls."""
    t = seconds(length)
    hertz = random.uniform(170, 420) * (0.8 + 0.35 * np.sin(np.pi * (t / length) ** 0.6))
    hertz *= 1 + 0.012 * np.sin(2 * np.pi * random.uniform(4, 7) * t)
    turns = np.cumsum(hertz) / RATE
    tones = sum(np.sin(2 * np.pi * k * turns) * sum(
        loud * np.exp(-((k * hertz - at) / width) ** 2) for at, width, loud in MOUTH) for k in range(1, 13))
    return shape(tones, random.uniform(0.04, 0.2), length / 2, 1)


def whistle(random, length):
    t = seconds(length)
    return shape(np.sin(2 * np.pi * np.cumsum(random.uniform(1900, 2600) * (1 + 0.25 * np.sin(np.pi * t / length))) / RATE),
                 0.05, 0.1)


def cheer(seed, shouts, whistles, claps, waves=(0,)):
    """All shout at once, and then fewer and fewer, while the applause goes on. It ends in the murmur of the track. `waves`
    are the seconds at which they begin to shout."""
    random = np.random.default_rng(seed)
    people = []

    def add(start, loudness, samples):
        people.append((min(start, CHEER - len(samples) / RATE), pan(loudness * samples, random.uniform(-1, 1))))

    for wave, delay in zip(np.resize(waves, shouts), random.exponential(1.2, shouts)):
        loudness = random.uniform(0.3, 1) * np.exp(-0.2 * wave - 0.4 * delay)
        add(wave + delay, loudness, shout(random, random.uniform(0.7, 2.2)))
    for start in random.uniform(0.2, 3, whistles):
        add(start, 0.25, whistle(random, random.uniform(0.3, 0.7)))
    for start in CHEER * random.beta(1.3, 1.6, claps):
        add(start, random.uniform(0.3, 1.5), shape(noise(0.03, 900, 4500, random.integers(1000)), 0.001, 0.01, 6))
    t = seconds(CHEER)
    roar = both_sides(lambda side: noise(CHEER, 300, 3000, side), 20) * (np.minimum(t / 0.2, 1) * np.exp(-0.35 * t))[:, None]
    crowd = room(level(mix(CHEER, *people)) + 0.5 * roar, 1.5, 0.4)
    return 0.5 * np.tanh(2 * level(crowd)) * np.clip((CHEER - t) / 2.5, 0, 1)[:, None]


# One for each race, in turn.
SOUNDS["Cheer1"] = (lambda: cheer(8, shouts=200, whistles=6, claps=1800), 1)
SOUNDS["Cheer2"] = (lambda: cheer(9, shouts=50, whistles=25, claps=5000), 1)
SOUNDS["Cheer3"] = (lambda: cheer(10, shouts=260, whistles=2, claps=700, waves=(0, 2.1)), 1)
