"""The short sounds; content/tables/sounds.rows gives them their keys."""

from kit.synth import *


def thud(high, length=0.14):
    return tone(high, length, end=high * 0.4)


def tick(high):
    return together((tone(high, 0.05, HARP), 1), (noise(2500, 0.015), 0.3))


def swish(start, end, length):
    return noise(start, length, end, attack=length * 0.4, decay=2, width=0.6)


def beat(high, length=0.2):
    """Of a heart: muffled, but not so deep that a phone's speaker leaves it out."""
    return together((thud(90, length), 0.35), (tone(high, 0.13, end=high * 0.6, attack=0.015, decay=4), 1))


INTERFACE = {
    "click": tick(900), "tab": tick(660), "check": together((tick(760), 1), (tick(1140), 0.7, 0.045)),
    "confirm": run("E5 B5", 0.055, 0.2, HARP), "cancel": run("D5 A4", 0.06, 0.18, HARP),
    "open": together((swish(700, 2400, 0.18), 0.5), (run("C5 G5", 0.07, 0.25), 1, 0.04)),
    "close": together((swish(2000, 600, 0.16), 0.7), (tone("G4", 0.15, HARP), 1, 0.05)),
    "up": tone(520, 0.1, FLUTE, 880), "down": tone(880, 0.1, FLUTE, 520),
    "heartbeat": together((beat(560), 1), (beat(470, 0.7), 0.7, 0.24)),
    "shuffle": together(*((noise(1500 + 250 * i, 0.05), 1, 0.05 * i) for i in range(4))),
    "warning": run("A4 F4 A4 F4", 0.13, 0.18, FLUTE), "message": run("G5 C6", 0.12, 0.6),
    "coins": run("B6 E7 C#7 E7", 0.05, 0.22, METAL), "jewel": run("E6 B6", 0.04, 0.45),
    "pick": together((noise(1300, 0.08), 0.6), (tone(330, 0.08, end=560), 1)),
    "drop": together((thud(240), 0.5), (noise(800, 0.08), 1)),
    "drink": together(*((tone(280 + 60 * i, 0.09, end=560 + 80 * i, attack=0.02), 1, 0.11 * i) for i in range(3))),
    "iron": together((tone(720, 0.3, METAL), 0.6), (noise(2800, 0.07), 0.7), (thud(180), 0.8)),
    "cloth": together((swish(1100, 1900, 0.13), 1), (swish(1500, 900, 0.15), 0.7, 0.1)),
    "charge": together((tone(220, 1.1, FLUTE, 880, attack=0.7, decay=0.3), 0.5), (swish(500, 3200, 1.1), 0.6)),
    "success": echoed(run("C5 E5 G5 C6", 0.08, 0.6)), "failure": run("E4 D#4 C4", 0.17, 0.45, HARP),
    "levelup": echoed(together((run("G4 C5 E5 G5 E5", 0.1, 0.4, HARP), 1), (run("G5 C6 E6", 0.02, 1.3), 0.7, 0.55))),
    "sparkle": echoed(run("A5 C#6 E6 A6 C#7", 0.05, 0.3)),
    "death": echoed(together((run("A4 E4 C4 A3", 0.3, 1.2, HARP), 1), (run("A5 E5 C5 A4", 0.3, 0.9), 0.4))),
    "teleport": echoed(together((tone(300, 0.6, FLUTE, 1500, attack=0.2, decay=2), 0.6), (swish(800, 3400, 0.6), 0.6))),
    "arrival": echoed(together((tone(1500, 0.5, FLUTE, 500, attack=0.03, decay=3), 0.5), (swish(3000, 900, 0.5), 0.6),
                               (run("C6 G5", 0.08, 0.5), 0.4, 0.2))),
}
STEPS = {
    "step_ground": together((thud(130, 0.08), 1), (noise(600, 0.09), 0.7)),
    "step_grass": together((noise(2600, 0.14, 1700, attack=0.02), 1), (thud(110, 0.07), 0.6)),
    "step_stone": together((noise(1900, 0.04, width=0.4), 1), (thud(210, 0.06), 0.8)),
    "step_water": together((noise(900, 0.25, 2800, attack=0.02, decay=4), 1), (tone(420, 0.07, end=900), 0.4, 0.06)),
}
FIGHT = {
    "swing": swish(700, 2200, 0.2), "swing_heavy": swish(300, 1100, 0.34),
    "bow": together((tone(190, 0.18, HARP, 160), 0.5), (swish(2800, 1300, 0.22), 1, 0.03)),
    "spell": together((tone(500, 0.35, BELL, 1100, attack=0.05), 0.6), (swish(900, 2800, 0.35), 0.7)),
    "hit": together((thud(190), 0.3), (noise(1500, 0.17, 700, decay=2.5), 1)),
    "hit_critical": together((thud(140, 0.3), 0.3), (noise(2000, 0.3, 700, decay=2.5), 1), (tone(980, 0.35, METAL), 0.3)),
    "bite": together((noise(2300, 0.05, width=0.5), 0.5), (noise(1700, 0.07, 900, width=0.5), 1, 0.035)),
    "bash": together((thud(300, 0.2), 0.3), (noise(850, 0.2, 500, attack=0.008, decay=3, width=0.7), 1)),
    "block": together((tone(860, 0.35, METAL), 0.7), (noise(3000, 0.04), 1)),
    "blast": together((thud(90, 0.6), 1), (noise(900, 0.7, 120), 1)),
    "soul": together((tone(1300, 0.16, BELL, 2000), 0.8), (noise(3200, 0.08), 0.4)),
}
for sounds, loudness in ((INTERFACE, 0.4), (STEPS, 0.6), (FIGHT, 0.45)):
    for name, samples in sounds.items():
        save(f"sound_sound.bundle/{name}", samples, loudness)
