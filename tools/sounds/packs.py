"""The sounds of a pack's opening. The rarer a card, the longer and higher its sound. A swell lasts until the card
turns."""
from synth import *


def chime(notes, gap=0.055):
    parts = [(gap * i, ring(0.7, note(n), BELL)) for i, n in enumerate(notes.split())]
    return level(room(mix(1.5, (0, 0.5 * shape(noise(0.08, 900, 6000), decay=4)), *parts), 0.7))


def swell(length, notes):
    t = seconds(length)
    tones = sum(np.sin(2 * np.pi * note(n) * (t + 0.25 * t * t / length)) for n in notes.split())
    return shape((level(tones) * (0.7 + 0.3 * np.sin(2 * np.pi * 20 * t)) + 0.5 * noise(length, 400, 5000)) * (t / length) ** 2)


def brass(length, notes):
    t = seconds(length)
    return shape(sum(np.sin(2 * np.pi * note(n) * detune * k * t) / k ** 1.25
                     for n in notes.split() for detune in (0.997, 1.003) for k in range(1, 9)), 0.02, 0.08, length * 1.2)


@sound()
def PackTear():
    rip = noise(0.4, 1200, 9000) * np.abs(noise(0.4, 30, 140, seed=5))
    return level(room(mix(1.2, (0, shape(level(rip), 0.01, 0.12)), (0.08, 0.5 * shape(sweep(0.4, 150, 50), decay=3))), 0.5), 0.6)


@sound()
def TierCommon():
    return 0.4 * chime("G4")


@sound()
def TierUncommon():
    return 0.46 * chime("G4 C5")


@sound()
def TierRare():
    return 0.54 * chime("G4 C5 E5 G5")


@sound()
def TierSuperRare():
    return level(mix(2, (0, 0.35 * swell(0.48, "C4 G4")), (0.48, chime("C5 E5 G5 C6 E6"))), 0.62)


def legendary(wait):
    return level(mix(wait + 1.57, (0, 0.6 * swell(wait + 0.02, "C3 G3 C4")), (wait, chime("E5 G5 C6 E6 G6 C7"))), 0.67)


@sound()
def TierLegendary():
    return legendary(1.03)


@sound()
def PackFanfare():
    calls = [(0, 0.14, "C4 E4 G4"), (0.16, 0.14, "C4 E4 G4"), (0.32, 0.3, "D4 G4 B4"), (0.64, 1.7, "C3 C4 G4 C5 E5")]
    parts = [(start, level(brass(length, notes))) for start, length, notes in calls]
    return level(room(mix(3.6, *parts, (0, shape(sweep(0.8, 120, 40), decay=4)), (0.64, 0.5 * chime("C6 E6 G6 C7 E7 G7")))), 0.8)
