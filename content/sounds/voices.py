"""What foes and heroes sound like when they are hit and when they fall. Most of it is above 500 Hz: phones play little below."""

from kit.synth import *


def throat(high, *formants):
    """The overtones of a voice of this pitch: loud near its formants, each of them softer than the one below."""
    return tuple((n, sum(0.5 ** i / (1 + ((n * high - f) / 140) ** 2) for i, f in enumerate(formants)), 1)
                 for n in range(1, int(4000 / high)))


def cry(start, end, length, *formants, attack=0.015, decay=2.5, breath=0.25):
    """A voice that glides from one pitch to another, with some breath in it."""
    return together((tone(start, length, throat((start + end) / 2, *formants), end, attack, decay), 1),
                    *((noise(f, length, f * 0.85, attack, decay + 1, 0.35), breath * 0.6 ** i) for i, f in enumerate(formants)))


def bones(*pitches, gap=0.04):
    """They knock together, one after the other."""
    return together(*((together((tone(high, 0.07, BELL, decay=7), 1), (noise(high * 1.6, 0.02), 0.4)), 1 - 0.06 * i, gap * (i + i % 3 / 3))
                      for i, high in enumerate(pitches)))


def falling(voice, start, low=300, length=0.2):
    """And then the body meets the ground."""
    return together((voice, 1), (noise(low * 3, length, low * 1.5, width=0.8), 0.7, start), (tone(low, length, end=low * 0.3), 0.4, start))


VOICES = {
    "wolf_hit": together((cry(700, 1250, 0.08, 1200, 2400, decay=0.5), 0.8), (cry(1250, 620, 0.17, 1100, 2300), 1, 0.06)),
    "wolf_die": falling(cry(1150, 480, 0.5, 900, 1900, decay=2), 0.42),
    "boar_hit": together((cry(230, 150, 0.12, 700, 1500), 1), (cry(280, 180, 0.15, 800, 1700), 0.8, 0.1)),
    "boar_die": falling(cry(620, 260, 0.5, 1000, 2200, attack=0.03, decay=1.5), 0.42, 260),
    "skeleton_hit": bones(1300, 1750, 1100),
    "skeleton_die": falling(bones(1500, 1150, 1900, 1300, 980, 1600, 1200, 860, 1050, gap=0.065), 0.5, 420, 0.12),
    "troll_hit": cry(150, 100, 0.26, 560, 1050, attack=0.03, decay=2, breath=0.5),
    "troll_die": falling(cry(160, 75, 0.9, 600, 1000, attack=0.06, decay=1.5, breath=0.5), 0.75, 220, 0.35),
}
for name, low, *formants in ("man", 150, 620, 1150, 2400), ("woman", 310, 850, 1500, 2800):
    for i in range(3):
        high = low * (1 + 0.13 * i)
        VOICES[f"{name}_hit_{i + 1}"] = cry(high, high * 0.72, 0.15 + 0.02 * i, *(f * (1 + 0.06 * i) for f in formants), breath=0.6)
    VOICES[f"{name}_die"] = falling(cry(low * 1.2, low * 0.6, 0.6, *formants, attack=0.03, decay=2, breath=0.5), 0.5)
for name, samples in VOICES.items():
    save(f"sound_sound.bundle/{name}", samples, 0.45)
