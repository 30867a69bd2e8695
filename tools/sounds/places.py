"""What is heard of a race's place while the music rests. Each sound is a loop."""
from synth import *

LENGTH = 9


def swell(seed, slowest=0.1, quickest=1.5, depth=0.35):
    """Goes up and down slowly around 1, without a seam."""
    return 1 + depth * noise(LENGTH, slowest, quickest, seed)


@sound(1)
def CrowdLoop():
    """Many voices as one murmur, with claps. Nobody stands out, or one would hear how often they come again."""
    random = np.random.default_rng(4)
    voices = both_sides(lambda side: sum(
        swell(side + seed, 1, 7, 0.8) * noise(LENGTH, hertz * 0.8, hertz * 1.25, side + seed)
        for seed, hertz in enumerate((270, 420, 610, 800, 1150, 1700, 2400))) / 7, 10)
    claps = [(random.random() * LENGTH, pan(
        random.uniform(0.05, 0.2) * shape(noise(0.03, 900, 4500, seed), 0.001, 0.01, 6), random.uniform(-1, 1)))
             for seed in range(260)]
    return level(room(swell(5, depth=0.15)[:, None] * voices + mix(LENGTH, *claps), 1.5, 0.4), 0.35)


@sound(1)
def RainLoop():
    """An even hiss, in which single drops are heard."""
    random = np.random.default_rng(6)
    drops = [(random.random() * LENGTH, pan(
        random.uniform(0.05, 0.4) * shape(sweep(0.02, hertz, hertz * 0.7), 0.0005, 0.01, 6), random.uniform(-1, 1)))
             for hertz in random.uniform(1200, 5200, 1800)]
    hiss = both_sides(lambda side: 0.16 * noise(LENGTH, 1500, 8000, side) * swell(side + 1, depth=0.15)
                      + 0.12 * noise(LENGTH, 150, 700, side + 2), 1)
    return level(hiss + mix(LENGTH, *drops), 0.43)


@sound(1)
def WindLoop():
    """Gusts, and a whistle that rises with them."""
    gusts = np.clip(swell(7, 0.1, 0.6, 0.55), 0.1, None)
    return level(both_sides(lambda side: gusts ** 2 * noise(LENGTH, 120, 500, side)
                            + 0.35 * gusts ** 3 * noise(LENGTH, 500, 900, side + 1)
                            + 0.05 * noise(LENGTH, 1500, 5000, side + 2), 8), 0.37)


@sound(1)
def AirstreamLoop():
    """What rushes past a fast car. It has no gusts, because only the speed should make it swell."""
    def rush(side):
        return swell(side, 2, 9, 0.15) * (noise(LENGTH, 250, 900, side) + noise(LENGTH, 900, 4500, side + 1))
    return level(both_sides(rush, 30), 0.6)
