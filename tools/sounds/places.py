"""What is heard of a race's place while the music rests. Each sound is a loop."""
from synth import *

LENGTH = 9


def swell(seed, slowest=0.1, quickest=1.5, depth=0.35):
    """Goes up and down slowly around 1, without a seam."""
    return 1 + depth * noise(LENGTH, slowest, quickest, seed)


@sound(1)
def CrowdLoop():
    """Many voices as one murmur, with claps, and now and then a cheer."""
    random = np.random.default_rng(4)
    voices = sum(swell(seed, 1, 7, 0.8) * noise(LENGTH, hertz * 0.8, hertz * 1.25, seed)
                 for seed, hertz in enumerate((270, 420, 610, 800, 1150, 1700, 2400), 10)) / 7
    claps = [(random.random() * LENGTH, random.uniform(0.05, 0.25) * shape(noise(0.03, 900, 4500, seed), 0.001, 0.01, 6))
             for seed in range(140)]
    cheers = [(random.random() * LENGTH, 0.12 * shape(
        sum(np.sin(2 * np.pi * np.cumsum(hertz * k * (1 + 0.12 * np.sin(np.pi * seconds(0.7) / 0.7))) / RATE) / k ** 1.5
            for k in range(1, 7)), 0.15, 0.3)) for hertz in random.uniform(230, 480, 14)]
    return level(room(voices * swell(5) + mix(LENGTH, *claps, *cheers), 1.5, 0.4), 0.6)


@sound(1)
def RainLoop():
    """An even hiss, in which single drops are heard."""
    random = np.random.default_rng(6)
    drops = [(random.random() * LENGTH, random.uniform(0.05, 0.4) * shape(sweep(0.02, hertz, hertz * 0.7), 0.0005, 0.01, 6))
             for hertz in random.uniform(1200, 5200, 1800)]
    return level(0.16 * noise(LENGTH, 1500, 8000, 1) * swell(2, depth=0.15) + 0.12 * noise(LENGTH, 150, 700, 3)
                 + mix(LENGTH, *drops), 0.6)


@sound(1)
def WindLoop():
    """Gusts, and a whistle that rises with them."""
    gusts = np.clip(swell(7, 0.1, 0.6, 0.55), 0.1, None)
    return level(gusts ** 2 * noise(LENGTH, 120, 500, 8) + 0.35 * gusts ** 3 * noise(LENGTH, 500, 900, 9)
                 + 0.05 * noise(LENGTH, 1500, 5000, 10), 0.6)
