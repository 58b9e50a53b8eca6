"""The tune of the start and of the village: a slow waltz."""

from kit.synth import *

C, G, A_MINOR, F, D_MINOR = "C3 G3 C4 E4", "G2 G3 B3 D4", "A2 A3 C4 E4", "F2 A3 C4 F4", "D3 A3 D4 F4"
save("Sound/Bgm/BGM_MainTheme", tune(
    "|".join((C, G, A_MINOR, F, C, F, D_MINOR, G, A_MINOR, F, C, G, F, C, G, C)),
    """E5 - G5 | D5 - G4 | C5 D5 E5 | A4 - - | G4 C5 E5 | F5 - E5 | D5 - C5 | D5 - . |
       E5 - A5 | A5 G5 F5 | G5 - E5 | D5 - . | A4 C5 F5 | E5 - C5 | D5 - B4 | C5 - .""", 0.68, 3), 0.65)
