"""The tune of the open land, and what the stages sound like by themselves."""

from kit.synth import *

E_MINOR, C, G, D = "E2 G3 B3 E4", "C3 G3 C4 E4", "G2 G3 B3 D4", "D3 A3 D4 F#4"
save("sound_bgm.bundle/BGM_Field_Balt01", tune(
    "|".join((E_MINOR, C, G, D, E_MINOR, C, G, D, C, G, D, E_MINOR)),
    """B4 - E5 F#5 | G5 - E5 - | D5 - B4 D5 | A4 - - . | B4 - E5 G5 | A5 G5 E5 - |
       G5 - D5 B4 | F#5 - - . | E5 - G5 E5 | D5 - B4 - | A4 B4 D5 F#5 | E5 - - .""", 0.72, 4), 0.45)


def song(high, count):
    return together(*((tone(high - 90 * i, 0.09, end=high * 1.25, attack=0.02, decay=1), 1, 0.13 * i) for i in range(count)))


def drip(high):
    return echoed(tone(high, 0.07, end=high * 1.8), 0.27, 0.4)


save("sound_amb.bundle/Amb_Birds", together((noise(420, 9, 620, attack=3, decay=0.5), 0.5), (song(2900, 3), 0.5, 1.2),
                                            (song(3500, 2), 0.3, 3.9), (song(2600, 5), 0.4, 6.3)), 0.3)
save("sound_amb.bundle/Amb_Cave", together((noise(110, 9, 80, attack=3, decay=0.5, width=0.4), 0.9), (drip(900), 0.5, 1.5),
                                           (drip(1250), 0.3, 4.4), (drip(760), 0.4, 6.8)), 0.35)
