"""The bodies of the five classes, and the plain one that stands in for players in a crowd. Faces and hair come from looks.py."""

from _moves import *
from _weapons import *


def paladin():
    hero = Person("PC_Paladin", shoulders=0.28)
    tabard = prism([(-0.09, 0.04), (0.09, 0.04), (0.1, -0.3), (0, -0.38), (-0.1, -0.3)], 0.02, BLUE).turn(x=-14).move(z=0.16)
    wing = sum(prism([(0, 0), (0.06, 0), (0.07, length * 0.7), (0.02, length)], 0.02, SNOW).turn(z=tilt)
               for length, tilt in ((0.22, -12), (0.18, -42), (0.13, -72))).turn(y=62).move(0.27, 0.3, 0.02)
    hero.wear(**arms(SLATE, STEEL, SLATE, 0.066, cuff=0.088), **legs(SLATE, STEEL, 0.09))
    hero.wear(Head=head(SKIN) + pair(wing + gem(0.045, GOLD).move(0.275, 0.3, 0.02)),
              Spine=chest(STEEL, 0.25, 0.17) + tube(BLUE, (0.17, 0.39), (0.13, 0.47), depth=0.95) +
              (gem(0.1, GOLD).scale(1, 1, 0.4) + gem(0.055, BLUE).move(z=0.01)).move(0, 0.27, 0.175),
              Bip01=skirt(STEEL, 0.17, 0.25, GOLD) + belt(LEATHER, 0.195) + tabard, Cape=cape(BLUE, 0.95, 0.36, GOLD),
              Arm=(tube(STEEL, (0.14, -0.03), (0.125, 0.06), (0.05, 0.12)) + tube(GOLD, (0.15, -0.06), (0.145, -0.025))).turn(z=-22).move(0.03),
              Knee=gem(0.075, GOLD).move(z=0.065))
    hero.show("link_righthand", LONG_SWORD)
    hero.show("link_forearm", SHIELD)
    return hero, SWORD


def warrior():
    hero = Person("PC_Warrior", shoulders=0.33, hips=0.125)
    tan, fur = rgb(0xD99E70), rgb(0xD8D2C6)
    ear = cone(0.085, 0.2, ROCK, 4).scale(1, 1, 0.6) + cone(0.05, 0.13, PINK, 4).scale(1, 1, 0.5).move(0, 0.02, 0.025)
    mane = sum(strand([(0, 0.44, 0.13, 0.1), (0, 0.36, 0.34, 0)], fur, 4).turn(y=turn) for turn in range(45, 330, 30))
    strap = strand([(-0.2, 0.4, 0.1, 0.03), (-0.08, 0.28, 0.205, 0.035), (0.15, 0.04, 0.11, 0.03)], HIDE, 4)
    tail = strand([(0, 0, -0.12, 0.04), (0, -0.1, -0.32, 0.095), (0.04, -0.28, -0.44, 0.08)], ROCK) + \
        strand([(0.04, -0.28, -0.44, 0.08), (0.08, -0.42, -0.56, 0)], fur)
    spikes = sum(cone(0.04, 0.14, STEEL, 4).move(y=0.09).turn(x=x, z=z) for x, z in ((0, 20), (35, 60), (-35, 60)))
    hero.wear(**arms(tan, LEATHER, tan, 0.088), **legs(HIDE, LEATHER, 0.1, fur))
    hero.wear(Head=head(tan) + pair(ear.turn(z=-24).move(0.17, 0.43, 0.03)), Spine=chest(tan, 0.3, 0.18) + mane + strap + strap.scale(1, 1, -1),
              Bip01=skirt(RED, 0.24, 0.28, shade(RED, 0.7), 0.19) + belt(HIDE, 0.215, STEEL) + tail,
              ArmL=blob(0.3, 0.24, 0.3, SLATE).move(-0.02, 0.02) + spikes, ArmR=tube(RED, (0.103, -0.08), (0.1, -0.13), sides=6),
              Elbow=tube(STEEL, (0.105, -0.14), (0.108, -0.185), sides=6))
    hero.show("link_righthand", GREAT_SWORD)
    return hero, HEAVY


def archer():
    hero = Person("PC_Archer", shoulders=0.215, hips=0.095)
    fair = rgb(0xF8D5B4)
    arrows = sum(strand([(x, 0.2, z, 0.008), (x * 1.5, 0.36, z, 0.008)], WOOD, 3) + gem(0.04, SNOW).scale(0.8, 2, 0.8).move(x * 1.6, 0.39, z)
                 for x, z in ((-0.035, 0), (0.035, 0), (0, -0.04)))
    quiver = tube(LEATHER, (0.055, -0.25), (0.075, 0.2), sides=6) + tube(GOLD, (0.08, 0.16), (0.083, 0.21), sides=6) + arrows
    leaves = around(prism([(-0.075, 0), (0.075, 0), (0.085, -0.16), (0, -0.29), (-0.085, -0.16)], 0.015, LEAF).turn(x=-24).move(0, 0.03, 0.135), 7)
    hero.wear(**arms(fair, LEATHER, fair, 0.05), **legs(PLASTER, LEATHER, 0.072, WOOD))
    hero.wear(Head=head(fair, ear=0.16), Cape=cape(PINE, 0.5, 0.25, MEADOW),
              Spine=chest(LEAF, 0.18, 0.125) + tube(LEATHER, (0.14, 0), (0.165, 0.17), depth=0.78) +
              tube(PINE, (0.27, 0.3), (0.23, 0.4), (0.1, 0.48), depth=0.72) + gem(0.045, GOLD).move(0, 0.35, 0.185) +
              quiver.turn(z=-38).move(0.06, 0.2, -0.27),
              Bip01=skirt(PINE, 0.14, 0.2, waist=0.13) + leaves + belt(HIDE, 0.155))
    hero.show("link_lefthand", BOW)
    return hero, ARCHER


def warlock():
    hero = Person("PC_Warlock", shoulders=0.24)
    ashen, night = rgb(0xC3BCDB), rgb(0x40335F)
    collar = sum(prism([(-0.06, 0), (0.06, 0), (0.1, 0.2), (0, 0.33), (-0.1, 0.2)], 0.02, VIOLET).turn(x=42).move(0, 0.38, 0.14).turn(y=turn)
                 for turn in range(90, 271, 36))
    stole = prism([(-0.07, 0.04), (0.07, 0.04), (0.085, -0.42), (0, -0.52), (-0.085, -0.42)], 0.02, VIOLET) + gem(0.05, TEAL).move(y=-0.36)
    hero.wear(**arms(night, night, ashen, 0.056, cuff=0.12), **gown(night, VIOLET, 0.18), Foot=legs(COAL, COAL, 0.075)["Foot"])
    hero.wear(Head=head(ashen, ear=0.13), Cape=cape(COAL, 1.08, 0.4, VIOLET),
              Spine=chest(night, 0.21, 0.145) + collar + pair(box(0.05, 0.36, 0.02, VIOLET).turn(x=5, z=-14).move(0.02, 0.02, 0.122)) +
              gem(0.06, TEAL).move(0, 0.3, 0.16).made_of(GLOW),
              Bip01=skirt(night, 0.22, 0.25, waist=0.15) + belt(COAL, 0.172, TEAL) + stole.turn(x=-13).move(z=0.15),
              Arm=strand([(-0.04, 0.02, 0, 0.11), (0.1, 0.05, 0, 0.075), (0.23, 0.16, 0, 0)], COAL),
              Elbow=tube(GOLD, (0.118, -0.17), (0.128, -0.2), sides=6))
    hero.show("link_righthand", STAFF)
    return hero, CASTER


def sorceress():
    hero = Person("PC_Sorceress", shoulders=0.205, hips=0.09)
    rosy, wine = rgb(0xF7C9B4), rgb(0x8E2545)
    horn = strand([(0.15, 0.4, 0.05, 0.06), (0.28, 0.5, 0.04, 0.05), (0.3, 0.62, 0.02, 0.033), (0.23, 0.73, 0, 0)], PLASTER)
    ribs = [(0.5, 0.36), (0.58, 0.04), (0.42, 0.06), (0.38, -0.14), (0.24, -0.04), (0.14, -0.2), (0, -0.08)]
    wing = sum(polygon([(0.26, 0.22, 0), (*a, 0), (*b, 0)], wine) for a, b in zip(ribs, ribs[1:])).two_sided() + \
        strand([(0, -0.08, 0, 0.025), (0.26, 0.22, 0, 0.025), (0.52, 0.38, 0, 0)], COAL, 4)
    hero.wear(**arms(rosy, SNOW, rosy, 0.047, cuff=0.115), **legs(wine, wine, 0.066))
    hero.wear(Head=head(rosy, ear=0.06) + pair(horn), Cape=pair(wing.turn(y=24)).move(y=-0.12),
              Spine=chest(RED, 0.175, 0.115).paint(lambda face: rosy if face.middle[1] > 0.37 else face.color) +
              tube(GOLD, (0.182, 0.31), (0.178, 0.345), depth=0.77) + gem(0.045, FLAME).move(0, 0.31, 0.135).made_of(GLOW),
              Bip01=skirt(RED, 0.36, 0.36, GOLD, 0.125) + skirt(SNOW, 0.47, 0.37, waist=0.08) + belt(wine, 0.145),
              Arm=blob(0.17, 0.15, 0.17, SNOW, 6, 4).move(0.01, -0.02), Elbow=tube(RED, (0.113, -0.17), (0.125, -0.2), sides=6))
    hero.show("link_righthand", STAFF)
    return hero, CASTER


for make in (paladin, warrior, archer, warlock, sorceress):
    hero, manner = make()
    fight(hero, manner)
    hero.publish("pc_all")

dummy = Person("Mc_Dummy_001")
dummy.wear(**arms(ROCK, ROCK, STONE), **legs(SLATE, SLATE), Head=blob(0.46, 0.46, 0.44, STONE).move(y=0.22), Spine=chest(ROCK),
           Bip01=skirt(ROCK, 0.15, 0.23))
fight(dummy, SWORD)
dummy.publish("monsters/d_types")
