"""What monsters drop, as it is seen on the ground."""

from _effects import *
from _weapons import BOW, GREAT_SWORD, LONG_SWORD, STAFF

BUNDLE = "ui_prefabs.bundle"
write_pictures(BUNDLE, ["Dot", "Haze", "Star", "Ring", "Beam"])


def crystal(color):
    return lathe([(0, 0), (0.17, 0.2), (0.11, 0.32), (0, 0.34)], color, 6).speckle(0.15)


def scroll(ribbon):
    return (cylinder(0.07, 0.46, PLASTER) + cylinder(0.078, 0.07, ribbon).move(y=0.2)).move(y=-0.23).turn(z=65).move(y=0.16)


armour = box(0.26, 0.3, 0.16, STEEL, top=1.3) + box(0.46, 0.08, 0.18, SLATE).move(y=0.25) + box(0.28, 0.05, 0.18, GOLD).move(y=0.03)
book = box(0.3, 0.36, 0.07, PLASTER).move(0.01, 0.01) + sum(box(0.32, 0.38, 0.015, BLUE).move(z=z) for z in (-0.04, 0.04))
pouch = ball(0.19, WOOD).scale(1, 0.85, 1).move(y=0.15) + cylinder(0.05, 0.11, WOOD, top=0.11).move(y=0.29) + cylinder(0.07, 0.03, GOLD).move(y=0.29)
ring = lathe([(0.1, 0), (0.14, 0), (0.14, 0.06), (0.1, 0.06), (0.1, 0)], GOLD, 10).turn(x=90).move(y=0.14) + crystal(RED).scale(0.4).move(y=0.25)
weapons = [weapon.scale(size).turn(x=-65).move(y=lift)
           for weapon, size, lift in ((LONG_SWORD, 0.6, 0.1), (GREAT_SWORD, 0.5, 0.12), (BOW, 0.55, 0.35), (STAFF, 0.45, 0.36))]
LOOKS = [scroll(BLUE), scroll(VIOLET), scroll(GOLD), *weapons, armour, ring, crystal(VIOLET), book, pouch]
names = [f"DropItem_{number:03}" for number in range(1, len(LOOKS) + 1)]
for name, shape in zip(names, LOOKS):
    Model(name, shape).save(BUNDLE)


def shine(grade, color):
    parts = [sheet("Ring", color, 1.1, at=(0, 0.08, 0)), sheet("Haze", color + (0.7,), 1.5, at=(0, 0.07, 0))]
    if grade > 1:
        parts += [sheet("Beam", color + (0.8,), (0.8, 0.7 * grade), flat=False), motes(color, 0.4, 3 * grade, size=0.22)]
    return node(f"Grade{grade}", *parts, active=False)


grades = [shine(grade + 1, color) for grade, color in enumerate([WHITE, LIME, SKY, RED, AMETHYST, GOLD])]
pop = {"class": "TweenPosition", "from": [0, 0.2, 0], "to": [0, 1.6, 0], "duration": 0.7,
       "curve": {"keys": [[0, 0, 0, 6], [0.32, 1, 0, 0], [0.68, 0, -5, 1.6], [0.84, 0.12, 0, 0], [1, 0, -1.6, 0]]}}
spin = {"class": "TweenRotation", "from": [0, 0, 0], "to": [0, 360, 0], "duration": 1.8, "style": "Loop"}
write_json(f"{BUNDLE}/Effect_DropItem.template", node(
    "Effect_DropItem", node("Slot", components=[pop, spin], scale=[1.25] * 3), *grades,
    node("Looks", *({"template": f"{name}.template"} for name in names), active=False),
    components=[{"class": "Effect_DropItem", "DropItem_Slot": "Slot", "EffectGradeList": [grade["name"] for grade in grades],
                 "DropItemList": [f"Looks/{name}" for name in names]}]))
