"""What the stages under the open sky have in common."""

from _props import *
from _stage import *

DAYLIGHT = dict(sun=(52, 215, 0), sunlight=(0.52, 0.47, 0.37), fogColor=HAZE, fogStart=22, fogEnd=95, zenithColor=SKY,
                skyColor=(0.62, 0.66, 0.74), equatorColor=(0.64, 0.63, 0.66), groundColor=(0.45, 0.46, 0.42))


def grassland(face):
    x, y, z = face.middle
    green = mix(GRASS, MEADOW, ramp(waves(x, z, 7), -0.6, 1) * 0.8)
    return mix(mix(green, LEAF, ramp(y, 0.5, 6) * 0.7), ROCK, ramp(face.normal[1], 0.78, 0.62))


def hills(x, z, distance):
    """Beyond the edge of the walkable land."""
    return ramp(distance, 0, 22) * (7 + 2.5 * waves(x, z, 9))


def hollow(distance):
    """The bed of a water."""
    return -0.45 * ramp(distance, 0.9, -1.2)


def lay_road(stage, road):
    stage.cover(grown(road, 0.4), SAND, 0.4)
    stage.cover(road, mix(SAND, EARTH, 0.25), 0.92, ON_EARTH)
    for x, z in stage.spots(50, lambda x, z: -0.7 < road(x, z) < 0.2 and stage.walkable(x, z) < 8):
        stage.strew(GROUND, PEBBLES, x, z, scale=stage.dice.uniform(0.6, 1.1))


def lay_water(stage, water, fits, plants, near=None):
    stage.cover(grown(water, 1), SAND, 0.9, ON_EARTH)
    stage.cover(grown(water, -0.7), BLUE, 0.55)
    stage.flood(water, WATER)
    for x, z in stage.spots(plants, lambda x, z: fits(x, z) and abs(water(x, z) - 0.2) < 0.4, near=near):
        stage.strew(GROUND, stage.dice.choice((REEDS, REEDS, rock().scale(0.35))), x, z, scale=stage.dice.uniform(0.8, 1.2))
    for x, z in stage.spots(plants // 3, lambda x, z: fits(x, z) and water(x, z) < -0.8, near=near):
        stage.strew(GROUND, LILY.move(y=WATER_LEVEL + 0.02 - stage.height(x, z)), x, z)


def plant_woods(stage, is_free, count):
    """Around the land. Those that the camera can get behind must be able to fade."""
    dice, edge = stage.dice, stage.walkable
    for x, z in stage.spots(count, lambda x, z: is_free(x, z) and 1.2 < edge(x, z) < dice.uniform(4, 20), room=1.2):
        stage.strew(OBSTACLE if edge(x, z) < 10 else GROUND, dice.choice(FOREST), x, z, scale=dice.uniform(0.85, 1.3), room=1)
    for x, z in stage.spots(count // 3, lambda x, z: is_free(x, z) and 0.2 < edge(x, z) < 1.3):
        stage.strew(GROUND, dice.choice((*BUSHES[:2], rock().scale(0.6))), x, z, scale=dice.uniform(0.9, 1.5))
    for x, z in stage.spots(count // 6, lambda x, z: is_free(x, z) and 1 < edge(x, z) < 9, room=0.6):
        stage.strew(TREE, FOREST[0], x, z, scale=dice.uniform(0.5, 0.75), room=1)


def sow(stage, is_free, count):
    """Flowers and grass for every graphics quality, and more for the higher ones."""
    dice = stage.dice

    def fits(x, z):
        return stage.walkable(x, z) < 2 and is_free(x, z)
    for category in (GROUND, TUFT):
        for x, z in stage.spots(count, lambda x, z: fits(x, z) and waves(x, z, 3) > -0.1):
            kind = int((waves(z, x, 6) + 1) * 4) % len(BLOSSOMS)  # they grow in drifts of one colour
            stage.strew(category, BLOSSOMS[kind], x, z, scale=dice.uniform(0.8, 1.15))
        for x, z in stage.spots(count * 4, fits):
            stage.strew(category, GRASS_TUFT, x, z, scale=dice.uniform(0.7, 1.4))
    for x, z in stage.spots(count // 4, lambda x, z: fits(x, z) and stage.walkable(x, z) > -7, room=0.5):
        stage.strew(BUSH, dice.choice((*BUSHES, mushrooms(RED))), x, z, scale=dice.uniform(0.7, 1.1))
