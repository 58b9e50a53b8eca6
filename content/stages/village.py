"""The village: houses round a square with a fountain, a pond and a garden."""

from _nature import *

land = ragged(disc(0, -3, 23), 1.2, 6)
square = disc(0, -7, 6.6)
pond = ragged(union(disc(-13, 8, 3.6), disc(-9.5, 11, 2.6)), 0.3)
garden = trail([(9.5, 7), (14.5, 7)], 4.6)
HOUSES = [(house("Inn", BRICK, BLUE, 6), -6.6, -16, 28), (house("Cottage", STRAW, RED), 6.8, -15.6, -32),
          (house("Smithy", mix(BLUE, SLATE, 0.5), WOOD), -14, -7.5, 85), (house("Shop", mix(TEAL, PINE, 0.5), RED), 14.5, -8.5, -80),
          (house("Farm", BRICK, WOOD), 12, 14, 195)]
roads = ragged(union(trail([(0, -3), (-1, 6), (3, 14), (0, 22), (2, 45)], 3), trail([(0, -10), (0.5, -19), (-3, -25), (-2, -45)], 2.4),
                     trail([(1.5, 11), (7, 11.5), (11.5, 11.5)], 2.3), trail([(-1, 4), (-5, 4), (-8.5, 6)], 2.3),
                     *(trail([(0, -7), (x, z)], 2) for _, x, z, _ in HOUSES[:4])), 0.15)
bare = union(roads, square, pond, garden)

stage = Stage("Village", 60, land, lambda x, z: hills(x, z, land(x, z)) + hollow(pond(x, z)), grassland, ON_GRASS)
lay_road(stage, union(roads, grown(square, 0.5)))
stage.cover(square, mix(STONE, EARTH, 0.3), 1, ON_ROCK)
stage.cover(garden, mix(EARTH, BARK, 0.45), 0.95, ON_EARTH)
for row in range(11):  # the paving runs in rings
    inner, outer, count = row * 0.6 + 0.03, row * 0.6 + 0.57, 5 + row * 5
    for i in range(count):
        start, end = (math.tau * (i + row / 2 + side) / count + (0.5 - side) * 0.06 / outer for side in (0, 1))
        outline = [(radius * math.sin(angle), 0.02, radius * math.cos(angle) - 7)
                   for radius, angle in ((inner, start), (outer, start), (outer, end), (inner, end))]
        color = mix(mix(STONE, PLASTER, 0.35), BRICK, 0.3 if row in (0, 4, 10) else stage.dice.uniform(0, 0.07))
        stage.add(GROUND, polygon(outline, shade(color, stage.dice.uniform(0.93, 1.04))))

for prop, x, z, turn in HOUSES:
    stage.put(OBSTACLE, prop, x, z, turn)
stage.put(OBSTACLE, FOUNTAIN, 0, -11.2, 0)
stage.put(OBSTACLE, stall("Grocer", RED), -6.6, -10.4, 55)
stage.put(OBSTACLE, stall("Pedlar", BLUE), 6.8, -10.2, -55)
stage.strew(GROUND, WAYSTONE, 8.8, -3, 0, room=2)
for x, z in ((-2.9, -13.6), (3, -13.6), (-7.6, -4.6), (2.6, 0.2), (4.4, 13)):
    stage.put(OBSTACLE, LANTERN, x, z, 0)
    stage.strew(GROUND, BLOSSOMS[2], x + 0.3, z - 0.4)
stage.lamp(8.8, 1, -3, TEAL, 3.5, 0.5)
for prop, x, z, turn in ((GOODS, -9.8, -12.2, 40), (GOODS, 10.6, -12.6, 200), (BENCH, -11, 2.6, -15), (SIGNPOST, -2.8, 7, 10),
                         (HAYSTACK, 17, 10.5, 0), (CHERRY, 3.2, -19.5, 0), (CHERRY, -15.5, 1.5, 80), (OAK, -13, -14.5, 0),
                         (OAK, 13, -15, 100), (MAPLE, 15, 0, 0), (OAK, -5.5, 14.5, 200), (MAPLE, -8, -22, 50), (CHERRY, 6.5, 17.5, 0)):
    stage.put(OBSTACLE, prop, x, z, turn)
for x, z, turn in ((-12.5, -3.6, 10), (13, -4.4, 170), (16.3, 13, 70)):
    stage.put(DECO, GOODS._replace(name="Stores"), x, z, turn, 0.9)

fence(stage, OBSTACLE, [(9, 10), (6.6, 10), (6.6, 4), (17.4, 4), (17.4, 9)])
for side in (-1, 1):  # the roads end at gates
    fence(stage, OBSTACLE, [(0.5 + side * 2, 20), (0.5 + side * 6, 19.2)])
    fence(stage, OBSTACLE, [(-2.3 + side * 1.7, -25), (-2.3 + side * 5, -24.6)])
for i in range(9):
    for z, crop in ((5.7, CABBAGE), (7, PUMPKIN), (8.3, CABBAGE)):
        stage.strew(GROUND, crop, 8.4 + i * 0.9, z, scale=stage.dice.uniform(0.8, 1.2))
for x, z, _ in around(0, -7, 8, 30):  # flower beds between the roads
    if roads(x, z) > 0.6 and disc(8.8, -3, 2)(x, z) > 0:
        stage.strew(GROUND, stage.dice.choice(BLOSSOMS), x, z, scale=1.25)
for prop, x, z, turn in HOUSES:
    for side in (-1, 1):
        stage.strew(GROUND, stage.dice.choice(BUSHES).move(side * (prop.block[0] / 2 + 0.5), 0, 1.6), x, z, turn)

lay_water(stage, pond, lambda x, z: roads(x, z) > 0.5, 22, (-12, 9, 7))
plant_woods(stage, lambda x, z: roads(x, z) > 1, 170)
sow(stage, lambda x, z: bare(x, z) > 0.9, 70)
stage.fog_zone(-16, 16, 14, mix(HAZE, SNOW, 0.4), 14, 70)
stage.draw_map()
stage.save(**DAYLIGHT)
