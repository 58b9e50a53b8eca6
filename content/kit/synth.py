"""Sounds from arithmetic: lists of samples, which are saved as WAV and packed as Ogg Vorbis."""

import array
import functools
import io
import math
import random
import wave

from .files import write

RATE = 22050
# The overtones of an instrument: multiple of the pitch, loudness, and how much faster it dies away.
PURE = ((1, 1, 1),)
HARP = ((1, 1, 1), (2, 0.4, 1.8), (3, 0.15, 3))
FLUTE = ((1, 1, 1), (2, 0.18, 1), (3, 0.06, 1.5))
BELL = ((1, 1, 1), (2, 0.3, 1.6), (4.02, 0.14, 3.5))
METAL = ((1, 1, 1), (1.47, 0.7, 1.3), (2.09, 0.6, 1.7), (2.56, 0.4, 2.4))


def pitch(note):
    """Of a note such as "A4" or "F#5"."""
    return 440 * 2 ** (("C D EF G A B".index(note[0]) + ("#" in note) - 9) / 12 + int(note[-1]) - 4)


def shaped(samples, attack):
    """Comes in over `attack` seconds and ends without a click."""
    count, rise = len(samples), max(attack * RATE, 1)
    return [x * min(i / rise, 1, 5 * (1 - i / count)) for i, x in enumerate(samples)]


@functools.cache
def tone(start, length, voice=PURE, end=None, attack=0.003, decay=5):
    """Glides from one pitch (a note, or Hz) to another."""
    start, end = (pitch(x) if isinstance(x, str) else x for x in (start, end or start))
    count = int(length * RATE)
    phases = [math.tau * i / RATE * (start + (end - start) * i / count / 2) for i in range(count)]
    parts = ([level * math.sin(multiple * phase) * math.exp(-decay * haste * i / count) for i, phase in enumerate(phases)]
             for multiple, level, haste in voice if multiple * max(start, end) < RATE / 2)
    return shaped(list(map(sum, zip(*parts))), attack)


def noise(start, length, end=None, attack=0.002, decay=5, width=1):
    """A band of noise that glides from one pitch to another."""
    dice, count = random.Random(start), int(length * RATE)
    low = band = 0
    samples = []
    for i in range(count):
        step = 2 * math.sin(math.pi * (start + ((end or start) - start) * i / count) / RATE)
        low += step * band
        band += step * (dice.uniform(-1, 1) - low - width * band)
        samples.append(band * math.exp(-decay * i / count))
    peak = max(map(abs, samples))
    return shaped([x / peak for x in samples], attack)


def together(*parts):
    """Of (samples, loudness, start in seconds); the last may be left out."""
    total = []
    for samples, level, start in ((*part, 0)[:3] for part in parts):
        first = int(start * RATE)
        total += [0] * (first + len(samples) - len(total))
        total[first:first + len(samples)] = [a + b * level for a, b in zip(total[first:first + len(samples)], samples)]
    return total


def run(notes, step, length, voice=BELL):
    """Notes one after the other."""
    return together(*((tone(note, length, voice), 1, i * step) for i, note in enumerate(notes.split())))


def echoed(samples, delay=0.19, level=0.3):
    return together(*((samples, level ** i, delay * i) for i in range(3)))


def tune(chords, melody, beat, beats):
    """A loop: a harp breaks a chord in each bar below a flute. In the melody "-" holds a note and "." rests."""
    parts = []
    for bar, chord in enumerate(chords.split("|")):
        bass, *notes = chord.split()
        parts.append((tone(bass, beat * beats * 1.2, FLUTE, attack=0.04, decay=2), 0.4, bar * beats * beat))
        for i in range(1, beats * 2):
            parts.append((tone(notes[(0, 0, 1, 2)[i % 4] if i < 4 else -(i % 3) - 1], beat * 2, HARP), 0.2, (bar * beats + i / 2) * beat))
    steps = melody.replace("|", " ").split()
    for i, note in enumerate(steps):
        if note not in "-.":
            held = next((n for n, later in enumerate(steps[i + 1:] + ["."]) if later != "-")) + 1
            parts.append((tone(note, beat * (held + 0.3), FLUTE, attack=0.07, decay=1.1), 0.42, i * beat))
    samples, count = echoed(together(*parts), beat * 0.75), int(len(steps) * beat * RATE)
    return together((samples[:count], 1), (samples[count:], 1))  # what rings on is heard at the beginning


def save(path, samples, loudness=0.7):
    scale = 32767 * loudness / max(map(abs, samples))
    file = io.BytesIO()
    with wave.open(file, "wb") as sound:
        sound.setparams((1, 2, RATE, 0, "NONE", ""))
        sound.writeframes(array.array("h", (int(x * scale) for x in samples)).tobytes())
    write(path + ".wav", file.getvalue())
