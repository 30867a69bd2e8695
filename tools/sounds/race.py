"""The sounds of a car in a race. There is a V8 at six speeds, each under load, off load and from afar, and the sounds
of tyres and springs.

The game changes the pitch of each loop between two limits, which are in EngineV8.json and here. Each loop is made for a
speed at which it goes on where the one before ends.
"""
from synth import *

LOWEST_RPM = 1700
FIRING = np.array([1, 0.46, 0.88, 0.94, 0.41, 0.81, 0.52, 0.58])  # the cylinders' loudness is uneven, so the V8 burbles
PIPE = [(95, 2), (210, 0.5), (520, 1), (1150, 2.5), (2300, 1)]  # which frequencies resound in the exhaust, and how much
# The lowest and the highest pitch of the six loops of a set. All sets share them, so that at any speed they play the same
# tone, like one engine.
PITCHES = [(1, 1), (0.64, 1), (0.85, 1), (0.76, 1), (0.79, 1), (0.83, 1)]
# Brightness and rasp spread the sound over many tones. With few, it would hum, and pulse where one loop hands over to the
# next, whose pitch is a little different there.
SETS = {
    "On": dict(brightness=3500, rasp=0.6, unrest=0.08),
    "Off": dict(brightness=2000, rasp=0.35, unrest=0.3),
    "Ambient": dict(brightness=1500, rasp=0.3, unrest=0.1),
}


def engine(rpm, brightness, rasp, unrest, seed=1):
    """The sound of the engine. `rpm` has a value for each sample. At a steady speed, the sound can be played as a
    loop."""
    firings = np.cumsum(rpm) / RATE / 15
    firings *= round(firings[-1] / 8) * 8 / firings[-1]
    number, phase = firings.astype(int), firings % 1
    strengths = FIRING[np.arange(number[-1] + 1) % 8] * (1 + unrest * np.random.default_rng(seed).normal(size=number[-1] + 1))
    puffs = strengths[number] * np.exp(-7 * phase) * (1 - np.exp(-60 * phase))
    puffs *= 1 + 4 * rasp * np.resize(noise(len(rpm) / RATE, 300, 5000, seed), len(rpm))
    hertz = np.fft.rfftfreq(len(rpm), 1 / RATE)
    pipe = 1 + sum(gain / (1 + ((hertz - at) / (at / 4)) ** 2) for at, gain in PIPE)
    pipe *= hertz ** 2 / (hertz ** 2 + 40 ** 2) / (1 + (hertz / brightness) ** 2)
    return np.tanh(3 * level(np.fft.irfft(np.fft.rfft(puffs) * pipe, len(rpm))))


def calmest(*loops):
    """The best place for the seam of these loops. Elsewhere the encoded files would click there."""
    return np.argmin(np.convolve(sum(np.abs(np.diff(loop)) for loop in loops), np.ones(64), "valid")) + 32


def engine_loops(rpm, seed):
    """The loops of all sets for one speed. They play together, so their waves must lie exactly above each other."""
    # The last one goes on at the same pitch for as long as a car is fast, so it is longer, lest it be heard to repeat.
    length = round((5.2 if seed == len(PITCHES) else 1.3) * rpm / 120) * 120 / rpm
    loops = [engine(np.full(int(length * RATE), rpm), seed=seed, **settings) for settings in SETS.values()]
    loops[-1] = room(loops[-1], 0.9, 0.7)
    loops = [0.175 / np.std(loop) * loop for loop in loops]
    return [np.roll(loop, -calmest(*loops)) for loop in loops]


rpm = LOWEST_RPM
for index, (lowest, _) in enumerate(PITCHES):
    rpm *= (PITCHES[index - 1][1] if index else 1) / lowest
    for place, kind in enumerate(SETS):
        SOUNDS[f"V8{kind}{index + 1}"] = (lambda place=place, rpm=rpm, index=index: engine_loops(rpm, index + 1)[place], 7)


def rev(length, peak):
    share = seconds(length) / length
    swell = np.minimum(share / 0.25, 1) ** 1.5 * np.exp(-4 * np.maximum(share - 0.25, 0))
    return level(shape(engine(1400 + peak * swell, **SETS["On"]) * (0.3 + swell), 0.03, 0.2), 0.7)


@sound()
def V8Rev1():
    return rev(0.7, 2800)


@sound()
def V8Rev2():
    return rev(1.2, 4400)


def squeal(length, hertz, grip=0):
    """A squeal that wavers, and can be played as a loop. `grip` is -1 to 1 at each moment, as the tyres hold more or less:
    the squeal is higher and clearer where they hold."""
    waver = 90 * noise(length, 3, 22, 5) + 0.09 * hertz * grip
    phase = 2 * np.pi * (round(hertz * length) * seconds(length) / length + np.cumsum(waver - waver.mean()) / RATE)
    tone = np.sin(phase) + 0.45 * np.sin(2 * phase) + 0.2 * np.sin(3 * phase)
    return tone * (0.6 + 0.4 * noise(length, 8, 60, 6)) * (1 + 0.45 * grip) + 0.9 * noise(length, 600, 2600, 7)


@sound()
def TyreScreech():
    return level(shape(squeal(0.9, 980), 0.04, 0.3, 2), 0.65)


@sound(3)
def TyreSkidLoop():
    """Sounds for half of a race with many corners, so it changes all the time, and nobody hears it repeat."""
    length = 8
    loop = squeal(length, 820, grip=noise(length, 0.3, 1.5, 8))
    return level(np.roll(loop, -calmest(loop)), 0.35)


@sound(3)
def GravelLoop():
    """Plays through whole races, so it is long enough that nobody hears it repeat."""
    length = 7
    crunch = noise(length, 900, 6000, 2) * np.abs(noise(length, 20, 160, 3)) ** 1.5
    # Squeezing the peaks lets the stones be heard beside the engine.
    return level(np.tanh(5 * level(level(crunch) + 0.26 * noise(length, 50, 300, 4))), 0.7)


def thump(length, hertz, seed):
    return level(shape(sweep(length, hertz, 45), decay=6) + 0.4 * shape(noise(length, 200, 1800, seed), decay=14), 0.7)


@sound()
def Springs1():
    return thump(0.3, 140, 1)


@sound()
def Springs2():
    return thump(0.26, 175, 2)


@sound()
def SmallLanding():
    return level(thump(0.7, 110, 3) + 0.3 * shape(noise(0.7, 1200, 4500, 4), 0.03, decay=4), 0.8)
