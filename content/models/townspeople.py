"""The people of the village. Each has a bundle of his own."""

from _looks import *
from _moves import *
from _weapons import *

GREY = rgb(0xDDE2EE)


def publish(name, ease, *outfits, shoulders=0.25):
    person = Person(f"Npc_{name}_001", shoulders)
    for outfit in outfits:
        person.wear(**outfit)
    stroll(person, ease, ease)
    person.publish("npc/npc_" + name.lower())


def apron(color, z):
    return prism([(-0.12, 0.05), (0.12, 0.05), (0.17, -0.36), (-0.17, -0.36)], 0.02, color).turn(x=-16).move(z=z)


# They keep the gates, each in a cloth of their own.
for name, cloth, looks in (("Gatekeeper", BLUE, face(BLUE, lid=0.6) + bearded(GREY)),
                           ("Watcher", VIOLET, face(TEAL, smile=0.016, lashes=True) + long(BRICK)),
                           ("Warden", SLATE, face(BARK, lid=0.6, frown=0.014) + bearded(COAL))):
    pointed_hat = tube(cloth, (0.43, 0.35), (0.26, 0.41), (0.17, 0.62), sides=10) + \
        tube(GOLD, (0.268, 0.41), (0.245, 0.47), sides=10) + \
        strand([(0, 0.6, 0, 0.175), (0.03, 0.78, -0.05, 0.08), (0.15, 0.84, -0.14, 0)], cloth, 8)
    publish(name, UPRIGHT, arms(cloth, cloth, SKIN, cuff=0.11), gown(cloth, GOLD), dict(
        Head=head(SKIN) + looks + pointed_hat, Spine=chest(cloth), Foot=legs(HIDE, HIDE)["Foot"],
        Bip01=skirt(cloth, 0.2, 0.26) + belt(LEATHER), HandR=STAFF.paint(lambda face: SKY if face.material else face.color)))

key = strand([(0, 0, 0, 0.014), (0, 0, 0.3, 0.014)], GOLD, 4) + box(0.02, 0.08, 0.07, GOLD).move(0, -0.08, 0.25) + \
    blob(0.03, 0.13, 0.13, GOLD).move(z=-0.08)
publish("Keeper", right((-8, 10, 12), -70) | left((22, -50, 38), -84), arms(PLASTER, PLASTER, SKIN), legs(SLATE, HIDE), dict(
    Head=head(SKIN) + face(WOOD, smile=0.02, lashes=True, blush=True) + long(BARK) + tube(PINE, (0.26, 0.4), (0.32, 0.47), (0.12, 0.56)).turn(z=8),
    Spine=tube(PINE, (0.23, -0.04), (0.27, 0.12), (0.22, 0.36), (0.09, 0.45), depth=0.85) +
    sum(gem(0.025, GOLD).move(0, y, z) for y, z in ((0.12, 0.215), (0.22, 0.2), (0.32, 0.185))),
    Bip01=skirt(PINE, 0.13, 0.26, waist=0.21) + belt(HIDE, 0.25), HandR=key), shoulders=0.28)

scrap = strand([(0, -0.2, 0, 0.03), (0.03, 0.06, 0.05, 0.028), (0.05, 0.09, 0.08, 0)], STEEL, 4)
basket = tube(STRAW, (0.11, -0.27), (0.17, -0.11)) + around(scrap.move(0, 0, 0.06), 5) + \
    pair(strand([(0.16, -0.12, 0, 0.012), (0.1, 0, 0, 0.012), (0, 0.03, 0, 0.012)], WOOD, 3))
publish("Merchant", left((-6, 20, 20), -70, 76) | right((-10, 30, 18), -105), arms(SNOW, SKIN, SKIN, 0.05), legs(PLASTER, LEATHER, 0.07), dict(
    Head=head(SKIN) + face(LEAF, lid=0.7, smile=0.022, lashes=True, blush=True) + bunches(GREY), Spine=chest(FLAME, 0.18, 0.13),
    Bip01=skirt(FLAME, 0.48, 0.33, BRICK, 0.14) + apron(SNOW, 0.16) + belt(BRICK, 0.16), HandL=basket), shoulders=0.21)

TAN = rgb(0xC98B5F)
hammer = strand([(0, 0, -0.1, 0.022), (0, 0, 0.5, 0.022)], WOOD) + box(0.14, 0.28, 0.14, SLATE).move(0, -0.14, 0.5)
publish("Smith", SHOULDERED | left((22, -50, 38), -84), arms(TAN, TAN, HIDE, 0.085), legs(SLATE, HIDE, 0.1), dict(
    Head=head(TAN) + face(BARK, lid=0.6, frown=0.014) + bearded(COAL), HandR=hammer,
    Spine=chest(BRICK, 0.29, 0.2) + box(0.26, 0.36, 0.03, LEATHER).turn(x=9).move(z=0.155),
    Bip01=skirt(SLATE, 0.1, 0.24, waist=0.19) + apron(LEATHER, 0.17) + belt(HIDE, 0.22, STEEL)), shoulders=0.32)

cap = tube(BLUE, (0.27, 0.38), (0.29, 0.47), (0.22, 0.57), (0.06, 0.62)) + tube(GOLD, (0.28, 0.35), (0.285, 0.41), sides=10) + \
    strand([(-0.25, 0.4, 0, 0.02), (-0.34, 0.6, -0.06, 0.055), (-0.36, 0.8, -0.16, 0)], SNOW, 4)
rags = around(strand([(0, 0.43, 0.06, 0.11), (0, 0.3, 0.23, 0.1), (0, 0.13, 0.25, 0)], SLATE, 4), 9).scale(1.2, 1, 0.85)
cane = strand([(0, 0, -0.95, 0.016), (0, 0, 0.05, 0.022), (0, 0.03, 0.1, 0.022), (0, 0.12, 0.1, 0.018)], WOOD, 5)
publish("Scout", UPRIGHT | left((22, -50, 38), -84), arms(BLUE, BLUE, HIDE, cuff=0.08), legs(SLATE, HIDE), dict(
    Head=head(SKIN) + face(BARK, lid=0.7, scar=True) + bearded(GREY) + cap, Spine=chest(BLUE) + rags,
    Bip01=skirt(BLUE, 0.16, 0.25, GOLD) + belt(LEATHER), HandR=cane))

quill = strand([(0, 0, 0, 0.008), (0, 0.04, 0.12, 0.035), (0, 0.12, 0.34, 0)], SNOW, 4)
for name, cloth, trim, looks, hand in (
        ("Elder", SNOW, TEAL, face(TEAL, lid=0.55, frown=-0.008, lashes=True) + long(GREY) +
         tube(GOLD, (0.275, 0.37), (0.26, 0.4), sides=12), {}),
        ("Clerk", TEAL, SNOW, face(BARK, smile=0.004, lashes=True) + bun(rgb(0xE8853A)), dict(HandR=quill))):
    publish(name, both(Arm=(-18, -42, 6), Elbow=-78), arms(cloth, cloth, SKIN, 0.052, cuff=0.11), gown(cloth, trim), dict(
        Head=head(SKIN) + looks, Foot=legs(WOOD, WOOD, 0.07)["Foot"],
        Spine=chest(cloth, 0.19, 0.14) + tube(trim, (0.28, 0.27), (0.24, 0.4), (0.1, 0.47), depth=0.72),
        Bip01=skirt(cloth, 0.22, 0.25, waist=0.14) + belt(trim, 0.165), **hand), shoulders=0.22)
