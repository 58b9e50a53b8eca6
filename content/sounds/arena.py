"""The hall of the monster arena: its tunes, the crowd, drums and horns."""

from kit.synth import *


def drum(high, length=0.4):
    return together((tone(high, length, end=high * 0.45), 1), (noise(high * 6, 0.05), 0.35))


def horn(notes, step=0.28, length=0.7):
    return together(*((tone(note, length, ((1, 1, 1), (2, 0.6, 1.1), (3, 0.35, 1.3), (4, 0.2, 1.6)), attack=0.06, decay=1.6), 0.6, i * step)
                      for i, note in enumerate(notes.split())))


def crowd(length, low=500, high=900):
    return together((noise(low, length, high, attack=length * 0.35, decay=1.5, width=0.7), 1),
                    (noise(high, length, low * 2, attack=length * 0.5, decay=1.2, width=0.5), 0.6))


GONG = echoed(tone(250, 1.8, METAL, decay=4), 0.25, 0.25)
SOUNDS = {
    "arena_welcome": together((horn("D4 A4 D5", 0.3, 1), 1), (crowd(2.6), 0.5, 0.4), (drum(80), 1, 0.9)),
    "arena_knock": drum(170, 0.15), "arena_chain": together((tone(900, 0.12, METAL), 0.5), (drum(210, 0.1), 1)),
    "arena_wood": together((drum(260, 0.1), 1), (noise(1800, 0.03), 0.5)), "arena_count": together((drum(95), 1), (tone(880, 0.07, HARP), 0.8)),
    "arena_start": together((GONG, 1), (crowd(2), 0.6, 0.1)), "arena_full": together((horn("D5 F#5 A5", 0.1), 0.8), (crowd(1.4), 0.5)),
    "arena_won": together((horn("D4 F#4 A4 D5", 0.16, 0.9), 1), (crowd(3), 0.7, 0.3)),
    "arena_lost": together((horn("A4 F4 D4", 0.3, 0.9), 0.9), (crowd(2, 400, 250), 0.4)), "arena_cheer": crowd(0.5, 700, 1300)}
for name, samples in SOUNDS.items():
    save(f"sound_sound.bundle/{name}", samples, 0.45)

D_MINOR, B_FLAT, C, A = "D2 A3 D4 F4", "A#2 F3 A#3 D4", "C3 G3 C4 E4", "A2 E3 A3 C#4"
G_MINOR, F = "G2 G3 A#3 D4", "F2 A3 C4 F4"


def march(chords, melody, beat):
    bars = len(chords.split("|"))
    beats = together(*((drum(70 if i % 4 == 0 else 110, 0.3), 1 if i % 2 == 0 else 0.5, i * beat) for i in range(bars * 4)))
    return together((tune(chords, melody, beat, 4), 1), (beats, 0.45))


save("sound_bgm.bundle/BGM_Arena", march("|".join((D_MINOR, B_FLAT, C, A, D_MINOR, B_FLAT, C, D_MINOR)),
     "D4 - F4 A4 | A#4 - A4 F4 | G4 - E4 G4 | A4 - - . | D5 - A4 F4 | A#4 A4 G4 F4 | E4 - G4 C5 | D5 - - .", 0.5), 0.6)
save("sound_bgm.bundle/BGM_Arena_Fight", march("|".join((D_MINOR, D_MINOR, B_FLAT, C, D_MINOR, D_MINOR, B_FLAT, A,
                                                        G_MINOR, C, F, B_FLAT, G_MINOR, A, D_MINOR, A)),
     """D5 D5 F5 D5 | A4 D5 F5 A5 | A#5 A5 F5 D5 | C5 E5 G5 E5 | D5 D5 F5 D5 | A5 - F5 D5 | A#5 A5 F5 D5 | E5 - C#5 A4 |
        D5 G5 A#5 G5 | E5 G5 C6 G5 | A5 - F5 C5 | D5 F5 A#5 - | A#5 A5 G5 D5 | C#5 E5 A5 - | F5 E5 D5 A4 | E5 - - .""", 0.3), 0.6)
