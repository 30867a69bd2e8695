"""The music of the menus: three minutes of a paddock at night, as a loop."""
from functools import cache

from synth import *

BEAT = 60 / 84

VERSE = "A2:A3,C4,E4,G4 F2:A3,C4,E4,F4 C3:G3,C4,E4,B4 G2:G3,B3,D4,A4".split() * 2
ANSWER = "D3:F3,A3,C4,E4 G2:F3,B3,D4,E4 C3:E3,G3,B3,D4 A2:E3,G3,C4,D4 D3:F3,A3,C4,G4 G2:F3,A3,B3,D4 E2:E3,G#3,B3,D4 E2:D3,G#3,B3,F4".split()
BRIDGE = "F2:A3,C4,E4,G4 F2:A3,C4,D4,G4 E2:G3,B3,D4,A4 E2:G3,B3,E4,F#4 D2:F3,A3,E4,F4 D2:F3,A3,C4,E4 A#2:F3,A3,D4,A4 E2:E3,B3,D4,G#4".split()
REST = "A2:A3,E4,B4,C5 A2:A3,E4,G4,C5 F2:A3,E4,G4,C5 F2:A3,C4,E4,B4 A2:A3,E4,B4,C5 A2:G3,E4,G4,D5 D3:A3,F4,C5,E5 E2:G#3,E4,B4,D5".split()

CALL = "E5 - G5 - A5 - - - C5 - E5 - F5 - - - B4 - E5 - D5 - - - D5 - B4 - A4 - G4 -".split() * 2
SONG = "A5 - - G5 F5 - E5 - D5 - - E5 F5 - B4 - G5 - - E5 D5 - B4 - C5 - - D5 E5 - - - F5 - - A5 C6 - A5 - B5 - - A5 F5 - D5 - " \
       "E5 - G#5 - B5 - - - D6 - B5 - G#5 - E5 -".split()
BELLS = "E6 - - - - - - - - - B5 - - - - - C6 - - - - - - - - - G5 - - - - -".split() * 2

# Each part is eight bars: its chords, its melody with its loudness, and how loud drums, running notes and pad are.
PARTS = [
    (VERSE, None, 0, 0.6, 0.5, 0.8),
    (VERSE, CALL, 0.8, 1, 0.7, 0.8),
    (ANSWER, SONG, 1, 1, 0.8, 0.8),
    (VERSE, CALL, 1, 1, 1, 0.7),
    (BRIDGE, None, 0, 0.35, 1, 1.2),
    (ANSWER, SONG, 1, 1, 1, 0.9),
    (REST, BELLS, 0.7, 0, 0, 0.7),
    (VERSE, BELLS, 0.6, 0.8, 0.9, 0.9),
]


@cache
def pad(tones):
    """Its left is tuned a little lower than its right, which makes it wide."""
    t = seconds(5 * BEAT)
    return np.column_stack([np.sin(np.pi * t / t[-1]) ** 2 * sum(
        np.sin(2 * np.pi * note(tone) * detuned * k * t + k) / k ** 1.35
        for tone in tones.split(",") for k in range(1, 8)) for detuned in (0.997, 1.003)])


@cache
def bass(tone):
    return pan(shape(ring(1.2 * BEAT, note(tone), [(1, 1), (2, 0.35), (3, 0.12)], 3)), 0)


@cache
def running(tone, place):
    return pan(ring(0.5, 2 * note(tone), [(1, 1), (2, 0.6), (3, 0.5), (5, 0.35)], 6), place)


@cache
def sung(tone, place):
    return pan(ring(1.6, note(tone), MALLET + [(2, 0.2)], 4), place)


KICK = pan(shape(sweep(0.28, 130, 46), 0.002, 0.05, 4), 0)
SNARE = pan(shape(noise(0.2, 900, 7000, 5) + 0.7 * sweep(0.2, 230, 180), 0.001, 0.05, 6), -0.15)
HAT, OPEN_HAT = (pan(shape(noise(length, 6500, 13000, 6), 0.001, 0.02, 5), 0.45) for length in (0.05, 0.2))


def drums(bar):
    """Pairs (beat, samples) of a bar: kick, snare, and hi-hats that swing a little. Every fourth bar ends with a roll."""
    beats = [(0, 0.34 * KICK), (1.5, 0.2 * KICK), (2.5, 0.26 * KICK), (1, 0.14 * SNARE), (3, 0.15 * SNARE)]
    beats += [(at / 2 + 0.04 * (at % 2), (0.11 if at % 2 else 0.16) * (OPEN_HAT if at == 7 else HAT)) for at in range(8)]
    return beats + ([(3.5, 0.06 * SNARE), (3.75, 0.09 * SNARE)] if bar % 4 == 3 else [])


def play(part, bar):
    """Pairs (beat, samples) of one bar of a part."""
    chords, melody, melody_loudness, drum_loudness, running_loudness, pad_loudness = part
    root, tones = chords[bar].split(":")
    yield 0, 0.045 * pad_loudness * pad(tones)
    for beat, loud in ((0, 0.2), (1.5, 0.12), (2.5, 0.14), (3.5, 0.08))[:4 if drum_loudness else 1]:
        yield beat, loud * bass(root)
    for beat, samples in drums(bar) if drum_loudness else []:
        yield beat, drum_loudness * samples
    for step in range(16) if running_loudness else []:
        tone = tones.split(",")[(0, 2, 1, 3, 2, 1, 3, 2)[step % 8]]
        yield step / 4, (0.025 if step % 4 else 0.038) * running_loudness * running(tone, 0.6 if step % 2 else -0.6)
    for eighth, tone in enumerate(melody[8 * bar:8 * bar + 8] if melody else []):
        for echo, place, loud in ((0, 0, 0.11), (0.75, -0.8, 0.033), (1.5, 0.8, 0.013)) if tone != "-" else []:
            yield eighth / 2 + echo, loud * melody_loudness * sung(tone, place)


@sound(quality=0)
def FrontendMusic():
    notes = [((32 * i + 4 * bar + beat) * BEAT, samples)
             for i, part in enumerate(PARTS) for bar in range(8) for beat, samples in play(part, bar)]
    return level(room(mix(32 * len(PARTS) * BEAT, *notes), 2.5, 0.3), 0.5)
