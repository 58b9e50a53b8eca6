"""The meadow: over a brook and round a ruined wall, past two camps, to a ring of stones."""

from _nature import *

KNOLLS = union(disc(-19, -13, 6), disc(21, 13, 5))
outline = ragged(trail([(0, 10), (0, -10)], 56), 1.5, 7)
brook = ragged(trail([(-60, 16), (-30, 25), (-14, 19), (-5, 22), (5, 22), (15, 26), (30, 21), (60, 28)], 3), 0.25)
DEN, WALLOW, RING = (-16, 10), (16, -4), (0, -26)
camps = ragged(union(disc(*DEN, 3.8), disc(*WALLOW, 3.8), disc(*RING, 6.3)), 0.9, 2)
roads = ragged(union(trail([(1, 60), (0, 36), (0, 26), (0, 17), (-2, 11), (-8, 6), (-7, -2), (1, -9), (-1, -16), RING], 2.8),
                     trail([(-3, 10), (-9, 11), DEN], 2.4), trail([(-1, -8), (7, -7), WALLOW], 2.4)), 0.2)
bare = union(roads, camps, brook)


def land(x, z):
    return max(outline(x, z), -KNOLLS(x, z))


def height(x, z):
    swell = 0.3 * waves(x, z, 5) * ramp(bare(x, z), 0.5, 5)
    knoll = 2.8 * ramp(KNOLLS(x, z), 0.3, -4.5)
    return swell + knoll + hills(x, z, outline(x, z)) * ramp(brook(x, z), 1, 12) + hollow(brook(x, z))


stage = Stage("Meadow", 70, land, height, grassland, ON_GRASS)
lay_road(stage, roads)
stage.cover(grown(camps, 0.6), EARTH, 0.35)
stage.cover(camps, mix(EARTH, SAND, 0.3), 0.9, ON_EARTH)
stage.cover(lambda x, z: max(camps(x, z) + 0.8, waves(x, z, 2) + 0.1), BARK, 0.14)
stage.cover(disc(*RING, 4), STONE, 0.8, ON_ROCK)
lay_water(stage, brook, lambda x, z: abs(x) > 2.5 and land(x, z) < 6, 75)
deck, railings = bridge(5.8, 3.2)
stage.floors += deck.move(0, -0.04, 22)
stage.add(OBSTACLE, railings.move(0, 0, 22), (0, 22))
stage.mask.append((trail([(0, 20), (0, 24)], 3), ON_EARTH))

stage.strew(GROUND, WAYSTONE, 5, 30, 0, room=2)
stage.put(OBSTACLE, Prop("Wall", masonry(11, 6), 1, (10.6, 2.8, 1)), 1.5, 4, 0)
stage.put(OBSTACLE, Prop("Rubble", masonry(4, 3, 1), 2, (3.6, 1.3, 1)), 8.3, 6.4, 115)
stage.taken += [(x, 4, 1) for x in range(-4, 8)]
for x, z in stage.spots(9, lambda x, z: disc(2, 4, 8)(x, z) < 0 and 1 < abs(z - 4) < 2.5 and roads(x, z) > 0, near=(2, 4, 8)):
    stage.strew(GROUND, masonry(1, 1), x, z, scale=stage.dice.uniform(0.5, 0.9))
for x, z, turn in around(*RING, 8, 8, 22.5):
    stage.put(OBSTACLE, MENHIR, x, z, turn)
for x, z, _ in around(*RING, 3.4, 14):
    stage.strew(GROUND, slab(ROCK), x, z, scale=1.3)
stage.lamp(RING[0], 2, RING[1], TEAL, 7, 0.35)
for x, z, _ in around(*DEN, 7.6, 11):
    if x < DEN[0] + 1 and z < DEN[1] + 5:
        stage.put(OBSTACLE, BOULDER, x, z, scale=stage.dice.uniform(1.1, 1.7))
for camp, litter in ((DEN, BONES), (WALLOW, mushrooms(RED)), (RING, BONES)):
    for shape in [litter] * 3 + [PEBBLES, blades(STRAW, 0.35)] * 8:
        for x, z in stage.spots(1, lambda x, z: -2.5 < camps(x, z) < 0.3, near=(*camp, 7)):
            stage.strew(GROUND, shape, x, z)
for prop, x, z, turn in ((SIGNPOST, -2.5, 26.3, 15), (CHERRY, -6.5, 26.5, 0), (OAK, 6.5, 17.5, 30), (MAPLE, -6.5, 16, 0),
                         (BOULDER, 3.8, 18.2, 20), (TENT, 18, -12, -20), (CAMPFIRE, 14.5, -11, 0), (GOODS, 21, -10.5, 60),
                         (OAK, -19, -13, 0), (MAPLE, 21, 13, 0)):
    stage.put(OBSTACLE, prop, x, z, turn)
stage.put(DECO, Prop("Log", LOG), 12.6, -12, 50)
fence(stage, OBSTACLE, [(-2.6, 29.5), (-2.4, 37)])
fence(stage, OBSTACLE, [(2.4, 33.5), (2.4, 37)])
fence(stage, OBSTACLE, [(23, -8), (24, -3), (22.5, 2), (18.5, 4.2)])

clearings = union(roads, brook, grown(camps, 2.5), disc(0, 30, 5))
for props, count in (((OAK, OAK, FIR, FIR, MAPLE), 22), ((BOULDER,), 7)):
    for x, z in stage.spots(count, lambda x, z: land(x, z) < -1 and clearings(x, z) > 2, room=3):
        stage.put(OBSTACLE, stage.dice.choice(props), x, z, scale=stage.dice.uniform(0.85, 1.15))
for x, z in stage.spots(16, lambda x, z: land(x, z) < 0 and bare(x, z) > 1, room=0.6):
    stage.strew(GROUND, stage.dice.choice((STUMP, *BUSHES)), x, z, scale=0.8, room=1)
plant_woods(stage, lambda x, z: roads(x, z) > 1 and brook(x, z) > 1.2 and KNOLLS(x, z) > 0, 220)
for x, z in stage.spots(24, lambda x, z: -1.5 < KNOLLS(x, z) < -0.4):
    stage.strew(GROUND, rock(seed=1), x, z, scale=stage.dice.uniform(0.5, 1))
for x, z in ((-3.6, 28), (-4.6, 30.4), (2.6, 25.6), (-3.4, 32), (7.5, 27), (-7.5, 29)):
    stage.strew(GROUND, stage.dice.choice(BLOSSOMS), x, z, scale=1.1)
sow(stage, lambda x, z: bare(x, z) > 0.9, 140)
stage.fog_zone(0, -24, 24, mix(HAZE, VIOLET, 0.25), 9, 55)
stage.draw_map()
stage.save(**DAYLIGHT)
