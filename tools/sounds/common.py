"""The sounds that all features share, and the music."""
from synth import *


# ---- The interface

@sound()
def ButtonForward():
    return 0.5 * shape(sweep(0.09, 520, 780) + 0.3 * ring(0.09, 1560, MALLET), decay=4)


@sound()
def ButtonBack():
    return 0.5 * shape(sweep(0.1, 640, 400) + 0.3 * ring(0.1, 800, MALLET), decay=4)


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
    return 0.8 * mix(0.2, (0, shape(noise(0.05, 800, 4000), decay=5)), (0.01, shape(sweep(0.16, 240, 90), decay=5)))


@sound()
def CardTurn():
    return 0.5 * mix(0.3, (0, shape(noise(0.15, 900, 5000), 0.05, 0.08)), (0.12, ring(0.18, note("A5"), MALLET)))


@sound()
def PackOpen():
    sparks = [(0.25 + 0.05 * i, 0.3 * ring(0.5, note(n), BELL)) for i, n in enumerate("A5 C#6 E6 A6 C#7 E7".split())]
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
    steps = [(0, "G4"), (0.2, "D#4"), (0.4, "C4")]
    return 0.5 * room(mix(1.5, *[(at, ring(0.9, note(n), MALLET)) for at, n in steps]), 1.0)


# ---- Cars

@sound()
def EngineRev():
    t = seconds(0.8)
    turns = np.cumsum(25 + 55 * np.sin(np.pi * t / 0.8) ** 2) / RATE
    return 0.7 * shape(np.tanh(2 * sum(np.sin(2 * np.pi * turns * k + k * k) / k for k in (2, 4, 5, 8))), 0.05, 0.3)


@sound()
def Suspension():
    return 0.7 * mix(0.3, (0, shape(sweep(0.2, 140, 60), decay=4)), (0.05, 0.2 * shape(noise(0.1, 800, 2500), decay=4)))


# ---- Music

@sound(quality=0)
def FrontendMusic():
    """Sixteen slow, quiet bars: a pad, a bass, and a few notes of a melody."""
    beat = 60 / 76
    length = 64 * beat
    chords = [("A2", "A3 C4 E4 G4"), ("F2", "A3 C4 E4 F4"), ("C3", "G3 C4 E4 B4"), ("G2", "G3 B3 D4 A4")]
    melody = "E5 - G5 - A5 - - - C5 - E5 - F5 - - - B4 - E5 - D5 - - - D5 - B4 - A4 - G4 -".split()
    parts = []
    for bar in range(16):
        bass, tones = chords[bar % 4]
        start = bar * 4 * beat
        t = seconds(5 * beat)
        swell = np.sin(np.pi * t / t[-1]) ** 2
        for tone in tones.split():
            for detuned in (0.997, 1.003):
                pad = sum(np.sin(2 * np.pi * note(tone) * detuned * k * t) / k ** 2 for k in (1, 2, 3))
                parts.append((start, 0.05 * swell * pad))
        for at, loud in ((0, 1), (1.5, 0.6), (2.5, 0.7)):
            parts.append((start + at * beat, 0.22 * loud * shape(ring(1.2 * beat, note(bass), [(1, 1), (2, 0.3)], 3))))
        for at in range(8):
            parts.append((start + at * beat / 2, (0.012 if at % 2 else 0.02) * shape(noise(0.05, 6000, 12000), decay=5)))
        if bar >= 4:
            for i, tone in enumerate(melody[bar % 4 * 8:bar % 4 * 8 + 8]):
                if tone != "-" and (bar < 8 or bar >= 12 or i % 4 == 0):
                    parts.append((start + i * beat / 2, 0.1 * ring(2, note(tone), MALLET, 4)))
    return level(room(mix(length, *parts), 2.5, 0.35), 0.7)
