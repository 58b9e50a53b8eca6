"""What stands on the stages. Everything stands on the origin and faces +z."""

import math
import random
from collections import namedtuple

from kit import *

# `room` is the radius that others keep clear. `block` is a box that is in the way, if not the shape itself.
Prop = namedtuple("Prop", "name shape room block", defaults=(1, None))


def ring(shape, radius, count):
    return sum(shape.move(z=radius).turn(y=360 * i / count) for i in range(count))


def open_below(shape):
    """Without the faces that no camera sees."""
    return Shape(face for face in shape.faces if face.normal and face.normal[1] > -0.95)


def lit_from_above(shape, color):
    return shape.paint(lambda face: mix(face.color, color, max(face.normal[1], 0) * 0.55)).speckle(0.04)


def blob(radius, color, seed=0, sides=7, rings=4):
    return ball(radius, color, sides, rings).rough(radius * 0.14, seed)


# Plants

def leafy_tree(color, light, seed=0):
    crown = (blob(1.3, color, seed).move(y=3.1) + blob(0.95, color, seed + 1, 6).move(0.95, 2.55, 0.2) +
             blob(0.9, color, seed + 2, 6).move(-0.8, 2.6, -0.35))
    return open_below(lathe([(0.36, -0.3), (0.2, 0.35), (0.16, 2.3)], BARK, 5)) + lit_from_above(crown, light)


def pine(seed=0):
    tiers = sum(cone(1.45 - 0.36 * i, 1.7 - 0.12 * i, PINE, 7).turn(y=25 * i).move(y=0.9 + 0.95 * i) for i in range(3))
    return open_below(cylinder(0.2, 1.5, BARK, 5).move(y=-0.4)) + lit_from_above(tiers.rough(0.08, seed), LEAF)


def bush(color=LEAF, berries=None):
    shape = lit_from_above(blob(0.6, color, 1, 6).move(y=0.3) + blob(0.42, color, 2, 5, 3).move(0.55, 0.2, 0.15), MEADOW)
    return shape + ring(ball(0.07, berries, 4, 2).move(y=0.62), 0.47, 5) if berries else shape


def blades(color, height, count=4):
    blade = polygon([(-0.05, 0, 0), (0, height, 0.4 * height), (0.05, 0, 0)], color).two_sided()
    return ring(blade, 0.04, count).speckle(0.08)


def flower(color):
    stem = polygon([(-0.02, 0, 0), (0, 0.3, 0), (0.02, 0, 0)], LEAF).two_sided()
    head = open_below(cone(0.11, 0.03, color, 5) + cone(0.045, 0.06, GOLD if color != GOLD else EARTH, 3))
    return stem + head.turn(x=15).move(y=0.26)


def flowers(color, count=5, seed=0):
    dice = random.Random(seed)
    return sum(flower(color).scale(dice.uniform(0.8, 1.2)).move(z=0.17 * math.sqrt(i + 0.3) * 1.5).turn(y=137 * i)
               for i in range(count))


def mushrooms(color, material=None):
    one = cylinder(0.05, 0.2, PLASTER, 4) + lathe([(0.17, 0.18), (0.12, 0.28), (0, 0.32)], color, 6).made_of(material)
    return open_below(one + one.scale(0.65).move(0.24, 0, 0.1))


OAK = Prop("Oak", leafy_tree(LEAF, MEADOW), 2)
CHERRY = Prop("Cherry", leafy_tree(PINK, SNOW, 4), 2)
MAPLE = Prop("Maple", leafy_tree(mix(FLAME, BRICK, 0.35), GOLD, 8), 2)
FIR = Prop("Fir", pine(), 1.7)
FOREST = [pine(1), pine(2), open_below(cylinder(0.22, 2, BARK, 4).move(y=-0.4)) +
          lit_from_above(blob(1.5, LEAF, 3).move(y=2.6), MEADOW)]
BUSHES = [bush(), bush(PINE), bush(LEAF, RED)]
BLOSSOMS = [flowers(color, 5, i) for i, color in enumerate((SNOW, GOLD, PINK, SNOW, VIOLET, RED))]
GRASS_TUFT = blades(mix(LEAF, GRASS, 0.4), 0.32, 3)
REEDS = blades(LEAF, 0.8, 5) + ring(cylinder(0.015, 0.8, LEAF, 3) + cylinder(0.045, 0.22, BARK, 4).move(y=0.8), 0.15, 2)
LILY = open_below(cone(0.3, 0.01, LEAF, 6) + cone(0.22, 0.01, GRASS, 6).move(0.55, 0, 0.2) + cone(0.1, 0.12, PINK, 5))
STUMP = open_below(lathe([(0.5, -0.1), (0.36, 0.15), (0.33, 0.45)], BARK, 7) + cone(0.27, 0.01, SAND, 7).move(y=0.455))
LOG = (cylinder(0.27, 2, BARK, 6) + cylinder(0.2, 2.02, SAND, 6).move(y=-0.01)).move(y=-1).turn(z=90).move(y=0.22)


# Stone

def rock(color=ROCK, seed=0):
    return open_below(lit_from_above(blob(1, color, seed, 6).scale(1, 0.75, 0.85).move(y=0.25), STONE))


def slab(color):
    return open_below(cylinder(0.42, 0.07, color, 6, top=0.37).rough(0.05).bend(lambda p: (p[0], 0.035 * (p[1] > 0.02), p[2])))


def masonry(length, rows, seed=0):
    """A wall of blocks that has crumbled at its ends."""
    dice, wall = random.Random(seed), Shape()
    for row in range(rows):
        count = int(length) - row - (row > 2) * (row - 2)
        for i in range(count):
            color = shade(mix(STONE, LEAF, 0.3 * (dice.random() < 0.2)), dice.uniform(0.82, 1.02))
            wall += box(0.96, 0.53, dice.uniform(0.85, 1), color, top=0.96).move(i - (count - 1) / 2, row * 0.55 - 0.25)
    return open_below(wall)


def crystals(color):
    one = lathe([(0.14, -0.1), (0.22, 0.9), (0, 1.25)], color, 5)
    shape = one + ring(one.scale(0.6).turn(x=30), 0.15, 3)
    return shape.paint(lambda face: shade(mix(color, SNOW, 0.5 * max(face.normal[1], 0)), 0.95 + 0.25 * face.normal[0])
                       ).made_of(GLOW)


PEBBLES = open_below(blob(0.14, STONE, 1, 5, 3) + blob(0.09, ROCK, 2, 4, 3).move(0.25, 0, 0.1))
BOULDER = Prop("Boulder", rock() + rock(seed=3).scale(0.5).move(1, 0, 0.5), 1.4)
MENHIR = Prop("Menhir", lit_from_above(box(1.1, 2.9, 0.7, ROCK, top=0.65).move(y=-0.3).rough(0.12), STONE) +
              prism([(0, 1.1), (0.15, 1.45), (0, 1.8), (-0.15, 1.45)], 0.78, TEAL).made_of(GLOW))
BONES = (ball(0.17, PLASTER, 6, 4).move(y=0.12) + ring(box(0.07, 0.07, 0.03, COAL), 0.07, 2).turn(y=90).move(0, 0.12, 0.14) +
         sum(box(0.6, 0.06, 0.06, PLASTER).turn(y=turn).move(0.5, 0, 0.2) for turn in (20, 85)))
WAYSTONE = open_below(
    cylinder(1.5, 0.06, STONE, 12) + cylinder(1.2, 0.07, mix(TEAL, SNOW, 0.35), 12).made_of(GLOW) +
    cylinder(1.08, 0.08, SLATE, 12) + cylinder(0.45, 0.09, mix(TEAL, SNOW, 0.35), 4).made_of(GLOW) +
    ring(box(0.26, 0.6, 0.26, STONE, top=0.7) + ball(0.15, mix(TEAL, SNOW, 0.3), 4, 2).move(y=0.85).made_of(GLOW), 1.65, 4).turn(y=45))


# Things that people have made

def window():
    return (box(0.8, 0.8, 0.1, BARK) + box(0.64, 0.64, 0.12, mix(SKY, SNOW, 0.35)).move(y=0.08) +
            box(0.05, 0.7, 0.14, BARK).move(y=0.05) + box(0.7, 0.05, 0.14, BARK).move(y=0.38) +
            box(0.9, 0.18, 0.3, WOOD).move(0, -0.18, 0.12) +
            sum(ball(0.12, color, 4, 2).move(0.2 * i - 0.3, 0.05, 0.17) for i, color in enumerate((RED, LEAF, PINK, GOLD))))


def house(name, roof, door, width=5, depth=4):
    walls, ridge, half = 2.2, 1.7, depth / 2
    shape = box(width + 0.2, 0.8, depth + 0.2, STONE).move(y=-0.4) + box(width, walls, depth, PLASTER)
    shape += prism([(-half, walls), (half, walls), (0, walls + ridge)], width, PLASTER).turn(y=90)
    shape += box(width + 0.08, 0.16, depth + 0.08, BARK).move(y=walls - 0.16)
    shape += sum(box(0.22, walls, 0.22, BARK).move(x * (width / 2 - 0.06), 0, z * (half - 0.06)) for x in (-1, 1) for z in (-1, 1))
    slope, run = math.degrees(math.atan2(ridge, half)), math.hypot(ridge, half) + 0.45
    tiles = sum(box(width + 0.7, 0.12, run / 4 + 0.08, shade(roof, 1 - 0.05 * (i % 2))).turn(x=-4).move(z=run * (i + 0.5) / 4)
                for i in range(4))
    shape += ring(tiles.turn(x=slope), 0, 2).move(y=walls + ridge) + box(width + 0.8, 0.2, 0.3, BARK).move(y=walls + ridge - 0.02)
    shape += box(0.6, 1.7, 0.6, STONE, top=0.85).move(width / 4, walls + 0.6, -0.7)
    arch = [(-0.5, 0), (0.5, 0), (0.5, 1.45), (0.25, 1.75), (-0.25, 1.75), (-0.5, 1.45)]
    shape += (prism(arch, 0.26, BARK).scale(1.2, 1.06, 1) + prism(arch, 0.3, door) + box(1.4, 0.12, 1.1, STONE) +
              ball(0.05, GOLD, 4, 2).move(0.3, 0.9, 0.18)).move(z=half)
    shape += sum(ring(window().move(x * width * 0.31, 0.95), half, 2) for x in (-1, 1))
    shape += ring(window().move(y=0.95), width / 2, 2).turn(y=90)
    return Prop(name, open_below(shape), math.hypot(width, depth) / 2, (width + 0.2, walls + ridge / 2, depth + 0.2))


def fence(stage, category, points):
    """Posts and rails through the points."""
    post = open_below(lathe([(0.1, -0.3), (0.1, 0.85), (0, 0.97)], WOOD, 4))
    for a, b in zip(points, points[1:]):
        count = max(round(math.dist(a, b) / 1.6), 1)
        turn = math.degrees(math.atan2(b[0] - a[0], b[1] - a[1]))
        rails = sum(box(0.05, 0.12, math.dist(a, b) / count, mix(WOOD, SAND, 0.3)).move(y=y) for y in (0.3, 0.62))
        for i in range(count):
            stage.strew(category, post, *mix(a, b, i / count), turn)
            stage.strew(category, open_below(rails), *mix(a, b, (i + 0.5) / count), turn, room=0.7)
    stage.strew(category, post, *points[-1], 0)


def flame(size):
    return (cone(0.3, 0.75, mix(FLAME, RED, 0.3), 5) + ring(cone(0.17, 0.5, mix(FLAME, GOLD, 0.7), 4).turn(x=12), 0.15, 3)
            ).scale(size).made_of(GLOW)


def stall(name, color):
    cloth = sum(box(0.4, 0.05, 1.8, SNOW if i % 2 else color).move(x=0.4 * i - 1.2) for i in range(7))
    hem = sum(prism([(-0.2, 0), (0.2, 0), (0, -0.25)], 0.03, SNOW if i % 2 else color).move(0.4 * i - 1.2, 0.03, 0.9) for i in range(7))
    fruit = sum(box(0.65, 0.1, 0.6, BARK).move(x, 0.8, 0.35) + ring(ball(0.11, kind, 5, 3), 0.17, 5).move(x, 0.97, 0.35)
                for x, kind in ((-0.8, RED), (0, GOLD), (0.8, MEADOW)))
    poles = sum(box(0.1, 2.1 - 0.22 * z, 0.1, BARK).move(x, 0, z) for x in (-1.25, 1.25) for z in (-0.7, 0.7))
    return Prop(name, box(2.5, 0.8, 0.8, WOOD).move(z=0.35) + fruit + poles + (cloth + hem).turn(x=13).move(y=2.1), 1.7, (2.6, 2.2, 1.6))


BARREL = open_below(lathe([(0.3, 0), (0.38, 0.4), (0.3, 0.8)], WOOD, 8).speckle(0.06) +
                    sum(cylinder(0.365, 0.06, SLATE, 8).move(y=y) for y in (0.17, 0.57)))
CRATE = open_below(box(0.66, 0.66, 0.66, mix(WOOD, SAND, 0.4)) + sum(box(0.72, 0.1, 0.72, WOOD).move(y=y) for y in (0, 0.55)) +
                   ring(box(0.1, 0.6, 0.1, WOOD).move(x=0.305), 0.305, 4))
GOODS = Prop("Goods", BARREL + CRATE.turn(y=20).move(0.85, 0, 0.1) + CRATE.scale(0.7).turn(y=50).move(0.85, 0.66, 0.1))
BENCH = Prop("Bench", box(1.6, 0.08, 0.45, WOOD).move(y=0.4) + box(1.6, 0.26, 0.06, WOOD).move(0, 0.62, -0.22) +
             sum(box(0.1, 0.4, 0.4, BARK).move(x) + box(0.1, 0.85, 0.06, BARK).move(x, 0, -0.27) for x in (-0.65, 0.65)))
LANTERN = Prop("Lantern", lathe([(0.17, 0), (0.07, 0.3), (0.05, 1.9), (0.16, 1.95)], SLATE, 4) +
               box(0.2, 0.3, 0.2, mix(FLAME, SNOW, 0.4), top=1.3).move(y=1.95).made_of(GLOW) + cone(0.28, 0.2, SLATE, 4).move(y=2.25), 0.3)
SIGNPOST = Prop("Signpost", box(0.12, 1.9, 0.12, BARK).move(y=-0.2) + sum(
    prism([(-0.4, 0), (0.4, 0), (0.58, 0.13), (0.4, 0.26), (-0.4, 0.26)], 0.16, mix(WOOD, SAND, 0.5)).turn(y=turn).move(y=y)
    for turn, y in ((10, 1.3), (160, 0.95))), 0.5)
FOUNTAIN = Prop("Fountain", open_below(
    ring(box(1.3, 0.45, 0.3, STONE), 1.4, 8).speckle(0.05) + cylinder(1.45, 0.32, WATER, 8).speckle() +
    lathe([(0.35, 0), (0.18, 0.5), (0.18, 0.9), (0.7, 1.15)], STONE, 8) + cone(0.6, 0.02, mix(WATER, SNOW, 0.2), 8).move(y=1.155) +
    lathe([(0.12, 1.1), (0.08, 1.5), (0.2, 1.6), (0, 1.75)], STONE, 6) +
    ring(box(0.12, 0.85, 0.04, mix(WATER, SNOW, 0.6), top=0.6).turn(x=-10).move(y=0.3), 0.82, 4)), 1.8)
HAYSTACK = Prop("Haystack", open_below(lathe([(0.95, 0), (1, 0.6), (0.6, 1.3), (0, 1.7)], STRAW, 8).rough(0.06).speckle(0.06)))
CABBAGE = open_below(blob(0.2, MEADOW, 1, 5, 3).move(y=0.15)) + blades(LEAF, 0.22)
PUMPKIN = open_below(ball(0.28, mix(FLAME, RED, 0.3), 7, 4).scale(1, 0.75, 1).move(y=0.18).speckle(0.06) + box(0.05, 0.48, 0.05, PINE))
TENT = Prop("Tent", open_below(prism([(-1.3, -0.1), (1.3, -0.1), (0, 1.7)], 2.4, PLASTER) + prism([(-0.55, 0), (0.55, 0), (0, 1.3)], 2.42, BARK) +
                               prism([(-0.32, 1.3), (0.32, 1.3), (0, 1.75)], 2.5, BRICK)), 1.8, (2.2, 1.6, 2.4))
CAMPFIRE = Prop("Campfire", ring(blob(0.17, ROCK, 0, 5, 3), 0.55, 8) + ring(LOG.scale(0.35).turn(y=90), 0.1, 3) + flame(0.9).move(y=0.1))
BRAZIER = Prop("Brazier", lathe([(0.35, 0), (0.14, 0.2), (0.12, 0.8), (0.42, 1.1)], ROCK, 6) + flame(0.9).move(y=1.08), 0.6)


def bridge(length, width):
    """Its deck to walk on, and its railings."""
    count = round(length / 0.45)
    deck = sum(box(width, 0.14, length / count - 0.03, shade(mix(WOOD, SAND, 0.3), 1 - 0.07 * (i * 7 % 3) / 2))
               .move(z=length * ((i + 0.5) / count - 0.5)) for i in range(count))
    rail = box(0.1, 0.1, length, WOOD).move(y=0.75) + sum(box(0.17, 1.5, 0.17, BARK).move(0, -0.5, z * (length / 2 - 0.1)) for z in (-1, 0, 1))
    return open_below(deck), open_below(rail.move(width / 2) + rail.move(-width / 2))
