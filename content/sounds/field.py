"""The tunes of the open land and of the cave, and what the stages sound like by themselves."""

from kit.synth import *

E_MINOR, C, G, D = "E2 G3 B3 E4", "C3 G3 C4 E4", "G2 G3 B3 D4", "D3 A3 D4 F#4"
save("sound_bgm.bundle/BGM_Field_Balt01", tune(
    "|".join((E_MINOR, C, G, D, E_MINOR, C, G, D, C, G, D, E_MINOR)),
    """B4 - E5 F#5 | G5 - E5 - | D5 - B4 D5 | A4 - - . | B4 - E5 G5 | A5 G5 E5 - |
       G5 - D5 B4 | F#5 - - . | E5 - G5 E5 | D5 - B4 - | A4 B4 D5 F#5 | E5 - - .""", 0.72, 4), 0.65)

A_MINOR, F, D_MINOR, E = "A2 A3 C4 E4", "F2 A3 C4 F4", "D3 A3 D4 F4", "E2 G#3 B3 E4"
save("sound_bgm.bundle/BGM_Cave", tune(
    "|".join((A_MINOR, A_MINOR, F, E, D_MINOR, A_MINOR, E, A_MINOR)),
    "A4 - - . | C5 - B4 - | A4 - F4 - | G#4 - - . | D4 - F4 A4 | C5 - A4 - | B4 - G#4 - | A4 - - .", 0.95, 4), 0.6)


def song(high, count):
    return together(*((tone(high - 90 * i, 0.09, end=high * 1.25, attack=0.02, decay=1), 1, 0.13 * i) for i in range(count)))


def drip(high):
    return echoed(tone(high, 0.07, end=high * 1.8), 0.27, 0.4)


def gust(low, high, length):
    return noise(low, length, high, attack=length / 2, decay=0.5, width=0.5)


# They start anew after a moment of silence, so they begin and end quietly.
save("sound_amb.bundle/Amb_Birds", together(
    (gust(420, 620, 11), 0.14), (gust(380, 500, 9), 0.1, 8), (gust(450, 700, 12), 0.16, 14),
    *((song(high, count), level, start) for high, count, level, start in (
        (2900, 3, 0.5, 1.2), (3500, 2, 0.3, 3.9), (2600, 5, 0.4, 8.3), (3100, 4, 0.3, 13.1), (2900, 3, 0.5, 17.6), (3500, 3, 0.3, 22.4)))), 0.3)
save("sound_amb.bundle/Amb_Cave", together(
    (gust(110, 80, 14), 0.3), (gust(90, 130, 15), 0.25, 11),
    *((drip(high), level, start) for high, level, start in (
        (900, 0.5, 1.5), (1250, 0.3, 4.4), (760, 0.4, 9.8), (1100, 0.25, 12.1), (900, 0.5, 16.7), (820, 0.3, 21.9)))), 0.3)
