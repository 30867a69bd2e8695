"""The sounds with which a won prize appears. A car has the chime that it has in a pack."""
from packs import *


@sound()
def AwardLegendary():
    """The car is there at once, so the swell lasts only until the confetti bursts. No prize is louder than a won match."""
    return 0.85 * legendary(0.4)


@sound()
def AwardAmount():
    """For all prizes that aren't cars."""
    second = ring(0.6, note("C6"), MALLET) + 0.4 * ring(0.6, note("G6"), BELL)
    return 0.45 * level(room(mix(0.8, (0, ring(0.35, note("E5"), MALLET)), (0.08, second)), 0.6))
