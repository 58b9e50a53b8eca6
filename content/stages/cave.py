"""The cave: three halls lit by braziers and crystals, and a grotto with a pool."""

from _props import *
from _stage import *

HALLS = (0, 29, 6.5), (0, 8, 9), (0, -18, 10)
pool = ragged(disc(14, 13, 3), 0.4)
floor = ragged(union(*(disc(*hall) for hall in HALLS), disc(13, 12, 5.5), trail([(0, 29), (1, 19), (0, 8), (-1, -4), (0, -18)], 7)), 0.7, 3)
track = ragged(trail([(0, 32), (1, 19), (0, 8), (-1, -4), (0, -18)], 2.6), 0.3)
DARK = rgb(0x151626)


def height(x, z):
    inside = floor(x, z)
    return 0.05 * waves(x, z, 1.2) + 2.4 * ramp(inside, 0.6, 3) - 0.45 * ramp(pool(x, z), 0.9, -1.2)


def stone(face):
    x, _, z = face.middle
    return mix(mix(mix(ROCK, SLATE, 0.1), mix(ROCK, SLATE, 0.7), ramp(waves(x, z, 4), -0.5, 1)), DARK, ramp(floor(x, z), 1.5, 5))


stage = Stage("Cave", 44, floor, height, stone, ON_ROCK)
dice = stage.dice
stage.ground = stage.ground.speckle(0.04, 1)
stage.cover(grown(track, 0.5), EARTH, 0.15)
stage.cover(track, EARTH, 0.3, ON_EARTH)
stage.cover(ragged(grown(pool, 1.6)), PINE, 0.5, ON_GRASS)
stage.flood(pool, mix(TEAL, WATER, 0.5))

CRAGS = [open_below(lathe([(1.25, -1.5), (1.3, 0.8), (1, 2), (0.45, 2.7)], mix(SLATE, ROCK, 0.3), 6).rough(0.28, seed))
         .paint(lambda face: mix(face.color, DARK, ramp(face.middle[1], 1.2, 3.6))).speckle(0.07) for seed in range(4)]
for x, z in stage.spots(210, lambda x, z: 0.9 < floor(x, z) < 2.4, room=0.6):
    stage.strew(WALL, dice.choice(CRAGS).move(y=-height(x, z) * 0.7), x, z, scale=dice.uniform(0.85, 1.2), room=0.6)

stage.strew(GROUND, WAYSTONE, 3.4, 31, 0, room=2)
stage.lamp(3.4, 1, 31, TEAL, 5, 1)
for x, z in ((-3, 24.5), (3.7, 23), (-4.6, 14.4), (4.2, 1.2), (-7.3, 5), (-3.7, -7), (3.4, -9.6), (-7.5, -22), (7.5, -22)):
    stage.put(OBSTACLE, BRAZIER, x, z, 0)
    stage.lamp(x, 2, z, FLAME, 9.5, 2)
for x, z, color in ((-5, 28, VIOLET), (17.2, 10.5, TEAL), (12, 8, TEAL), (7.6, 4.5, VIOLET), (-9, -16, TEAL), (9, -15, VIOLET), (0, -26.6, VIOLET)):
    stage.put(OBSTACLE, Prop(f"Crystals{color == TEAL:d}", crystals(mix(color, SNOW, 0.35)) + rock(SLATE).scale(0.55)), x, z, scale=1.3)
    stage.lamp(x, 1.8, z, color, 7.5, 2)

PROPS = (box(0.35, 3.2, 0.35, WOOD).move(-3.2, -0.2) + box(0.35, 3.2, 0.35, WOOD).move(3.2, -0.2) + box(7.4, 0.35, 0.42, BARK).move(y=3))
for x, z in ((0.7, 20), (-0.7, -3.5)):
    stage.put(OBSTACLE, Prop("Timbers", PROPS, 0), x, z, 0)
SPIKES = Prop("Spikes", open_below(sum(cone(0.42 * size, 1.9 * size, mix(ROCK, SLATE, 0.3), 5).move(x, -0.1, z)
                                       for x, z, size in ((0, 0, 1), (0.5, 0.2, 0.6), (-0.3, 0.4, 0.4))).rough(0.05)).speckle(0.06))
for x, z in stage.spots(16, lambda x, z: -1.2 < floor(x, z) < -0.3 and track(x, z) > 3, room=0.5):
    stage.put(OBSTACLE, SPIKES, x, z, scale=dice.uniform(0.7, 1.2))
stage.put(OBSTACLE, GOODS, -4.4, 31.5, 70)
stage.put(DECO, GOODS._replace(name="Stores"), -7.2, 10.5, 100)
for x, z in stage.spots(4, lambda x, z: -0.8 < floor(x, z) < 0 and grown(pool, 4)(x, z) < 0, near=(14, 13, 7)):
    stage.put(TREE, Prop("Toadstool", mushrooms(VIOLET).scale(5)), x, z)

for x, z in stage.spots(110, lambda x, z: floor(x, z) < 0 and pool(x, z) > 0):
    stage.strew(GROUND, dice.choice((PEBBLES, PEBBLES, slab(mix(ROCK, SLATE, 0.4)).move(y=0.03))), x, z, scale=dice.uniform(0.7, 1.5))
for x, z in stage.spots(14, lambda x, z: floor(x, z) < -1 and z < 17 and pool(x, z) > 1):
    stage.strew(GROUND, BONES, x, z)
for category in (GROUND, BUSH):
    for x, z in stage.spots(30, lambda x, z: -1.3 < floor(x, z) < 0 and pool(x, z) > 0):
        stage.strew(category, mushrooms(mix(TEAL, SNOW, 0.25), GLOW), x, z, scale=dice.uniform(0.7, 1.4))
for x, z in stage.spots(40, lambda x, z: floor(x, z) < 0 < pool(x, z) < 1.6):
    stage.strew(TUFT, blades(PINE, 0.4), x, z)

for x, z, _ in around(0, -18, 4.5, 18):
    stage.strew(GROUND, slab(ROCK).move(y=0.04), x, z, scale=1.4)
for x, z, _ in HALLS[1:]:
    stage.lamp(x, 5, z, mix(FLAME, SNOW, 0.5), 14, 0.8)
stage.fog_zone(0, -18, 26, mix(DARK, VIOLET, 0.22), 9, 40)
stage.draw_map()
stage.save(sun=(62, 200, 0), sunlight=(0.2, 0.22, 0.3), shadows=False, fogColor=DARK, fogStart=14, fogEnd=48,
           skyColor=(0.46, 0.47, 0.58), equatorColor=(0.46, 0.45, 0.58), groundColor=(0.2, 0.2, 0.28))
