"""The sounds that all features share, and the music."""
from synth import *


# ---- The interface

def click(hertz, seed):
    """A switch that snaps: a moment of noise, and a short body below it."""
    return level(mix(0.05, (0, shape(noise(0.005, 1800, 9000, seed), 0.0005, 0.003)),
                     (0, 0.55 * shape(sweep(0.05, 1.6 * hertz, hertz) + 0.5 * noise(0.05, 400, 3000, seed), 0.001, 0.02, 6))))


@sound()
def ButtonForward():
    return 0.65 * click(620, 2)


@sound()
def ButtonBack():
    return 0.65 * click(430, 3)


@sound()
def Locked():
    thud = shape(sweep(0.09, 220, 130), decay=4)
    return 0.7 * mix(0.25, (0, thud), (0.1, thud))


@sound()
def StartButton():
    """An engine revs up, and a chord follows."""
    chord = [(0.3, 0.5 * ring(0.8, note(n), MALLET)) for n in "A3 E4 A4".split()]
    return 0.7 * level(mix(1.2, (0, 0.6 * EngineRev()), *chord))


@sound()
def Message():
    return 0.5 * mix(0.7, (0, ring(0.5, note("G5"), BELL)), (0.12, ring(0.55, note("C6"), BELL)))


@sound()
def Coin():
    return 0.4 * mix(0.45, (0, ring(0.2, note("B5"), BELL)), (0.06, ring(0.38, note("E6"), BELL)))


@sound()
def Swoosh():
    t = seconds(0.35)
    return 0.6 * shape(noise(0.35, 400, 2500) * np.sin(np.pi * t / 0.35) ** 2)


# ---- Cards, prizes, results

@sound()
def CardPick():
    return 0.6 * shape(0.5 * noise(0.08, 1500, 7000) + sweep(0.08, 300, 500), decay=5)


@sound()
def CardPlace():
    return 0.6 * mix(0.2, (0, shape(noise(0.05, 800, 4000), decay=5)), (0.01, shape(sweep(0.16, 240, 90), decay=5)))


@sound()
def CardTurn():
    return 0.5 * mix(0.3, (0, shape(noise(0.15, 900, 5000), 0.05, 0.08)), (0.12, ring(0.18, note("A5"), MALLET)))


@sound()
def PackOpen():
    sparks = [(0.25 + 0.05 * i, 0.3 * ring(0.5, note(n), BELL)) for i, n in enumerate("G5 C6 E6 G6 C7 E7".split())]
    return 0.6 * room(mix(1.3, (0, shape(noise(0.4, 300, 4000), 0.3, 0.08)), *sparks), 0.8)


@sound()
def Star():
    return 0.5 * room(mix(0.9, (0, ring(0.8, note("A5"), BELL)), (0, 0.5 * ring(0.8, note("E6"), BELL))), 0.6)


@sound()
def Upgrade():
    return 0.5 * mix(0.8, (0, shape(sweep(0.45, 120, 120) * 0.3 + noise(0.45, 200, 900), 0.3, 0.05)),
                     (0.42, ring(0.35, note("D6"), BELL)))


@sound()
def Won():
    steps = [(0, "C5"), (0.14, "E5"), (0.28, "G5"), (0.42, "C6"), (0.42, "E6")]
    return 0.5 * room(mix(1.8, *[(at, ring(1.2, note(n), BELL)) for at, n in steps]), 1.0)


@sound()
def Lost():
    steps = [(0, "E4"), (0.2, "C4"), (0.4, "A3")]
    return 0.5 * room(mix(1.5, *[(at, ring(0.9, note(n), MALLET)) for at, n in steps]), 1.0)


@sound()
def LevelStep():
    """The counter of the level goes up. LevelUp.json plays it higher with each step, and LevelUp at the end."""
    return 0.5 * mix(0.35, (0, ring(0.34, note("C5"), MALLET)), (0, 0.25 * shape(noise(0.12, 1500, 6000), 0.03, 0.06)))


@sound()
def LevelUp():
    chord = [(0.03 * i, 0.4 * ring(0.8, note(n), MALLET)) for i, n in enumerate("C5 G5 C6 E6".split())]
    return 0.8 * room(mix(0.95, (0, 0.4 * shape(sweep(0.25, 60, 130), decay=4)), *chord), 0.6)


# ---- Cars

@sound()
def EngineRev():
    t = seconds(0.8)
    turns = np.cumsum(25 + 55 * np.sin(np.pi * t / 0.8) ** 2) / RATE
    return 0.7 * shape(np.tanh(2 * sum(np.sin(2 * np.pi * turns * k + k * k) / k for k in (2, 4, 5, 8))), 0.05, 0.3)


@sound()
def Suspension():
    return 0.7 * mix(0.3, (0, shape(sweep(0.2, 140, 60), decay=4)), (0.05, 0.2 * shape(noise(0.1, 800, 2500), decay=4)))
