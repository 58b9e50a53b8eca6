"""The hall of the monster arena. It lies far beyond the stages and is seen along z, so that nothing of them is in view."""

import random

from _props import *

BUNDLE, PLACE = "scenes/monsterbattle.bundle", (0, 0, 3000)
SANDY, MASONRY, DARK = rgb(0xC9AE84), rgb(0x8E7F7A), rgb(0x1B1620)
dice = random.Random(11)


def arc(radius, steps, start=-105, end=105):
    """Places and turns on the far side of the ring."""
    for i in range(steps):
        angle = math.radians(start + (end - start) * (i + 0.5) / steps)
        yield radius * math.sin(angle), radius * math.cos(angle), math.degrees(angle)


def bent(shape, radius, steps):
    return sum(shape.turn(y=turn).move(x, 0, z) for x, z, turn in arc(radius, steps))


def banner(color):
    sign = cylinder(0.42, 0.06, GOLD, 8).turn(x=90) + cylinder(0.26, 0.1, color, 8).turn(x=90)
    cloth = prism([(-0.8, 0), (0.8, 0), (0.8, -3.4), (0, -4.2), (-0.8, -3.4)], 0.05, color)
    trim = prism([(-0.8, -0.25), (0.8, -0.25), (0.8, -0.45), (-0.8, -0.45)], 0.09, GOLD)
    return cloth + trim + sign.move(y=-2) + box(2, 0.14, 0.14, WOOD)


def guest():
    cloth = dice.choice((RED, BLUE, TEAL, VIOLET, STRAW, LEAF, PINK, SLATE))
    skin = dice.choice((SKIN, SKIN, shade(SKIN, 0.75), shade(MEADOW, 0.9)))
    body = lathe([(0.3, 0), (0.24, 0.5), (0.1, 0.66)], shade(cloth, 0.8), 6) + ball(0.17, skin, 6, 4).move(y=0.82)
    arms = sum(cylinder(0.06, 0.5, skin, 4).turn(z=side * 25).move(side * -0.22, 0.5) for side in (-1, 1))
    return body + arms if dice.random() < 0.3 else body


def stands():
    steps = Shape()
    crowd = Shape()
    for row in range(5):
        radius, height = 11.2 + row * 1.25, 1.9 + row * 0.85
        pieces = 22 + row * 2
        width = math.radians(210) * radius / pieces + 0.1
        steps += bent(box(width, height, 1.3, shade(MASONRY, 0.72 + 0.05 * row)), radius, pieces)
        for x, z, turn in arc(radius, 26 + row * 3):
            if dice.random() < 0.85:
                crowd += guest().scale(dice.uniform(0.9, 1.1)).turn(y=turn + 180).move(x, height, z)
    return steps.speckle(0.03) + crowd


def gate(side):
    frame = box(0.9, 4, 0.9, STONE).move(-1.5) + box(0.9, 4, 0.9, STONE).move(1.5) + box(4.4, 0.8, 1.1, STONE).move(y=4)
    bars = sum(cylinder(0.07, 4, COAL, 5).move(x) for x in (-0.8, -0.4, 0, 0.4, 0.8)) + sum(box(2.2, 0.1, 0.1, COAL).move(y=y) for y in (1.2, 2.5))
    return (frame.speckle() + bars + box(2.2, 4, 0.2, DARK).move(z=0.5)).turn(y=side * 62).move(side * 8.3, 0, 4.4)


floor = terrain((-14, -12), (14, 14), 1.4, lambda x, z: 0, lambda face: mix(SANDY, EARTH, 0.25 + 0.25 * math.sin(math.hypot(*face.middle[::2]) * 1.6)))
lines = sum(box(1.35, 0.02, 0.14, SNOW).turn(y=i * 15).move(5.1 * math.sin(math.radians(i * 15)), 0.02, 5.1 * math.cos(math.radians(i * 15))) for i in range(24))
wall = bent(box(1.95, 1.9, 0.5, MASONRY) + box(2.05, 0.18, 0.7, STONE).move(y=1.9), 10.3, 20)
columns = bent(lathe([(0.6, 0), (0.6, 0.5), (0.42, 0.8), (0.38, 8), (0.62, 8.6), (0.62, 9)], STONE, 8), 18.4, 11)
back = bent(box(3.8, 9.5, 0.6, shade(MASONRY, 0.5)), 19.4, 19)
hall = Model("Hall", floor.speckle(0.03) + lines + wall.speckle(0.04) + stands() + columns + back + gate(-1) + gate(1))
for i, (x, z, turn) in enumerate(arc(18, 10, -88, 88)):
    hall.add("Banner", banner(BLUE if x < 0 else RED), at=(x, 8.4, z), turn=(0, turn + 180, 0))
for x, z, turn in arc(10.3, 7, -80, 80):
    hall.add("Torch", cylinder(0.1, 1.2, WOOD, 5) + cylinder(0.22, 0.25, COAL, 6, 0.3).move(y=1.1), at=(x, 2, z))
    hall.add("Flame", (cone(0.22, 0.6, FLAME, 5) + cone(0.12, 0.35, SNOW, 5).move(y=0.05)).made_of(GLOW), at=(x, 3.25, z))
hall.save(BUNDLE)
write_json(f"{BUNDLE}/MonsterBattle.scene", {"name": "MonsterBattle", "children": [{"template": "Hall.template", "position": PLACE}]})
