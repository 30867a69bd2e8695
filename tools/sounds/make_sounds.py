#!/usr/bin/python3
"""Makes all sounds of the game. Needs python3-numpy and oggenc (vorbis-tools).

  make_sounds.py [NAME ...]     all sounds, or only these

Each feature has a module of its own in this folder. Each function that is marked with @sound there makes the file of
the same name.
"""
import importlib
import pathlib
import subprocess
import sys
import wave

import numpy as np

from synth import RATE, SOUNDS


def write(name, samples, quality):
    folder = pathlib.Path(__file__).resolve().parents[2] / "data/sounds"
    raw = folder / (name + ".wav")
    with wave.open(str(raw), "wb") as file:
        file.setnchannels(samples[0].size)
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((np.clip(samples, -1, 1) * 32767).astype("<i2").tobytes())
    # With a fixed serial number, the same sound always gives the same file.
    subprocess.run(["oggenc", "--quiet", "--serial", "1", "-q", str(quality), "-o", str(folder / (name + ".ogg")), str(raw)],
                   check=True)
    raw.unlink()


for module in sorted(pathlib.Path(__file__).parent.glob("*.py")):
    if not module.stem.startswith(("make_", "measure_")):
        importlib.import_module(module.stem)

if "--help" in sys.argv:
    sys.exit(__doc__)

for chosen in sys.argv[1:] or SOUNDS:
    make, quality = SOUNDS[chosen]
    write(chosen, make(), quality)
