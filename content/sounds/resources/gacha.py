"""The gacha shows. The small game plays the same clips by their names, before any table is there."""

from kit.synth import *


def knock(high, length=0.12):
    return tone(high, length, end=high * 0.5)


def wings(count, gap=0.32):
    return together(*((noise(260, 0.3, 700, attack=0.12, decay=3, width=0.5), 1, i * gap) for i in range(count)))


def chord(notes, length=1.2, voice=BELL):
    return together(*((tone(note, length, voice), 0.6, 0.02 * i) for i, note in enumerate(notes.split())))


def roar(length=1):
    return together(*((tone(80 + 11 * i, length, HARP, 55 + 6 * i, attack=0.15, decay=2), 1) for i in range(4)), (noise(500, length, 200), 0.5))


TICK = together((knock(880, 0.05), 1), (noise(2600, 0.015), 0.3))
SHINE = echoed(run("A5 C#6 E6 A6", 0.05, 0.3))
SLAM = together((knock(80, 0.6), 1), (noise(500, 0.5, 120), 0.8))
MAGIC = echoed(together((tone(400, 0.7, FLUTE, 1400, attack=0.2, decay=2), 0.6), (noise(900, 0.7, 3600, attack=0.3), 0.5)))
RUNNING = together(*((TICK, 0.7, 0.09 * i) for i in range(11)), ([0], 0, 0.99))  # with the pause before it begins again
CLIPS = {
    1: together((wings(4), 1), (roar(), 0.6, 0.4)), 2: wings(3), 3: MAGIC, 4: TICK, 5: chord("C5 E5", 0.5), 6: chord("C5 G5"), 7: SHINE,
    8: chord("C5 E5 G5", 0.8), 9: chord("D5 F#5 A5 D6"), 10: chord("E5 G#5 B5 E6", 1.4), 12: together((noise(200, 0.8, 500, attack=0.3, decay=1), 0.6), (SLAM, 1, 0.75)),
    15: SHINE, 16: chord("G4 C5 E5"), 18: noise(2400, 0.4, 500, attack=0.05), 19: TICK, 20: knock(1300, 0.06), 21: together((wings(3), 0.8), (SLAM, 1, 0.9)),
    22: together((roar(1.4), 0.7), (noise(700, 1.6, 1400, attack=0.5, decay=1.5), 1)), 23: wings(5, 0.28), 24: chord("C5 E5 G5 C6", 1.5), 26: chord("A4 C5 E5"),
    27: chord("E5 A5", 0.6), 28: chord("E5 A5 C6", 0.9), 29: chord("E5 A5 C6 E6", 1.6), 30: MAGIC, 31: chord("F4 A4 C5 F5", 1.6), 32: SHINE, 33: chord("D5 A5"),
    34: chord("E5 B5 E6"), 35: knock(520), 36: MAGIC, 37: together((TICK, 1), ([0], 0, 0.09)), 38: knock(620), 39: TICK, 40: echoed(chord("E5 G#5 B5 E6 G#6", 1.8)),
    42: RUNNING, 43: together(*((noise(1500 + 200 * i, 0.06), 1, 0.07 * i) for i in range(8)))}
for number, samples in CLIPS.items():
    save(f"Sound/UI/Direct_Gacha_{number:02}", samples, 0.45)

C, G, A_MINOR, F, D_MINOR, E_MINOR = "C3 E4 G4 C5", "G2 D4 G4 B4", "A2 C4 E4 A4", "F2 C4 F4 A4", "D3 D4 F4 A4", "E2 B3 E4 G4"
HAPPY = "|".join((C, G, A_MINOR, F)), "E5 G5 C6 G5 | D5 G5 B5 - | C5 E5 A5 E5 | F5 A5 G5 -"
SECRET = "|".join((A_MINOR, E_MINOR, F, D_MINOR)), "A4 - C5 B4 | G4 - E4 - | F4 A4 C5 - | D5 - . -"
for names, (chords, melody), beat in ((("04", "07"), HAPPY, 0.34), (("03", "05"), HAPPY, 0.42), (("02", "08_01"), SECRET, 0.5),
                                      (("02_01", "08_02"), SECRET, 0.42), (("02_02", "08_03"), SECRET, 0.34)):
    music = tune(chords, melody, beat, 4)
    for name in names:
        save(f"Sound/Bgm/BGM_Gacha_{name}", music, 0.6)


def gusts(low, high, level=1):
    return together(*((noise(low + 40 * i, 6, high, attack=2.5, decay=0.5, width=0.5), level, 3.5 * i) for i in range(4)))


save("Sound/Amb/Gacha_Wind", gusts(350, 600), 0.25)
save("Sound/Amb/Gacha_Hall", gusts(110, 160), 0.25)
save("Sound/Amb/Gacha_Rain", gusts(2600, 3400), 0.25)
save("Sound/Amb/Gacha_Fire", together((gusts(200, 320), 1), *((noise(1800 + 90 * i, 0.04), 0.5, 0.37 * i + 0.11 * (i % 3)) for i in range(38))), 0.25)

for name, samples in {"click": TICK, "UI_CloseBtn": knock(520), "UI_Shop_Sell": run("B6 E7 C#7 E7", 0.05, 0.22, METAL)}.items():
    save(f"Sound/UI/{name}", samples, 0.4)
