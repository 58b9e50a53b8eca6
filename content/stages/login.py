"""The terrace above the vale on which characters are chosen and made. The camera looks along z, at the origin."""

import math
import random

from _props import *
from _stage import ramp, waves
from kit.shaders import PARTICLES

BUNDLE = "scenes/loginscene3.bundle"
DUSK, MARBLE, LAKE_LEVEL = rgb(0xFBD9B8), rgb(0xE9DFCF), -7.2
dice = random.Random(3)


def height(x, z):
    plateau = ramp(math.hypot(x * 0.55, z - 1), 13, 7)
    shores = ramp(abs(x + 6 * math.sin(z / 17)), 7, 55) * (11 + 4 * waves(x, z, 16))
    crag = 13 * ramp(math.hypot(x - 15, z - 72), 17, 7)
    return (-8 + shores + crag) * (1 - plateau) - 0.36 * plateau


def land(face):
    x, y, z = face.middle
    green = mix(mix(GRASS, MEADOW, ramp(waves(x, z, 9), -0.6, 1)), SAND, ramp(y, LAKE_LEVEL + 0.7, LAKE_LEVEL))
    return mix(green, ROCK, ramp(face.normal[1], 0.72, 0.55))


def mountain(x, z, size):
    shape = lathe([(1.15, 0), (0.7, 0.35), (0.3, 0.72), (0, 1)], mix(SLATE, VIOLET, 0.35), 7).rough(0.09, x)
    return shape.paint(lambda face: SNOW if face.middle[1] > 0.62 else face.color).scale(size).move(x, -9, z)


def tower(x, z, radius, tall):
    return (cylinder(radius, tall, PLASTER) + cylinder(radius * 1.2, 0.6, STONE).move(y=tall) +
            cone(radius * 1.35, radius * 3, BLUE).move(y=tall + 0.6) +
            box(0.4, 0.9, 0.2, GOLD).move(0, tall - 1.8, -radius * 0.92).made_of(GLOW)).move(x, 0, z)


def column(tall):
    shaft = lathe([(0.42, 0.25), (0.3, 0.42), (0.27, tall)], MARBLE, 10).speckle(0.03)
    return box(0.85, 0.26, 0.85, STONE) + shaft + box(0.62, 0.24, 0.62, MARBLE, top=1.3).move(y=tall)


def banner(color):
    cloth = prism([(-0.3, 0), (0.3, 0), (0.3, -1.4), (0, -1.7), (-0.3, -1.4)], 0.02, color)
    return cloth + prism([(0, -0.4), (0.15, -0.7), (0, -1), (-0.15, -0.7)], 0.04, GOLD) + box(0.8, 0.06, 0.06, GOLD)


def cloud(x, y, z, size):
    puffs = sum(blob(1 - 0.25 * abs(i), SNOW, i + x).move(i * 1.1, -0.2 * abs(i)) for i in range(-2, 3))
    return puffs.paint(lambda face: mix(rgb(0xF5C3B5), SNOW, face.normal[1] / 2 + 0.5)).scale(size, size * 0.45, size).move(x, y, z)


def planted(shape, x, z, scale=1):
    return shape.scale(scale).turn(y=dice.uniform(0, 360)).move(x, height(x, z), z)


def terrace():
    paving = sum(ring(box(math.tau * r / count - 0.05, 0.1, 0.66, MARBLE), r, count) for r, count in ((2.1, 14), (2.82, 18), (3.54, 22)))
    dais = cylinder(1.6, 0.13, STONE, 16).move(y=-0.26) + cylinder(1.25, 0.125, MARBLE, 16).move(y=-0.13) + \
        cylinder(1.02, 0.01, GOLD, 16).move(y=-0.012) + cylinder(0.96, 0.01, mix(SLATE, BLUE, 0.35), 16).move(y=-0.01) + \
        ring(prism([(-0.11, 0.25), (0.11, 0.25), (0, 0.88)], 0.004, mix(SLATE, SKY, 0.5)).turn(x=90), 0, 8)
    rail = box(1.15, 0.1, 0.22, MARBLE).move(y=0.55) + sum(lathe([(0.08, 0), (0.1, 0.16), (0.045, 0.4), (0.07, 0.55)], MARBLE, 6).move(x)
                                                          for x in (-0.37, 0, 0.37))
    rails = sum(rail.move(0, -0.3, 4.2).turn(y=turn) for turn in range(-75, 76, 15))
    side = (column(3.6) + banner(BLUE).move(0, 3.3, -0.38)).move(2.9, -0.3, 3.3) + column(3.6).move(4.9, -0.3, 1.4) + \
        BRAZIER.shape.scale(0.8).move(2.05, -0.26, 2.1)
    return cylinder(4.5, 0.1, shade(STONE, 0.85), 24).move(y=-0.4) + paving.paint(
        lambda face: shade(MARBLE, 0.9 + 0.05 * waves(*face.middle[::2], 1.5))).move(y=-0.36) + dais + rails + side + side.mirrored()


def garden():
    trees = planted(CHERRY.shape, -5.6, 6.5, 1.15) + planted(CHERRY.shape, 6.4, 7, 1.05) + planted(OAK.shape, -9.5, 7, 1.3) + \
        planted(MAPLE.shape, 10, 6, 1.3)
    around = [(r * math.sin(a), r * math.cos(a)) for a, r in ((dice.uniform(-2, 2), dice.uniform(4.7, 6.5)) for _ in range(70))]
    return trees + sum(planted(dice.choice(BLOSSOMS + BUSHES[::2] * (abs(x) > 2.5)), x, z) for x, z in around)


def vale():
    spots = [(dice.uniform(-60, 60), dice.uniform(18, 95)) for _ in range(420)]
    woods = sum(planted(dice.choice(FOREST), x, z, dice.uniform(0.8, 1.3)) for x, z in spots
                if height(x, z) > LAKE_LEVEL + 0.8 and math.hypot(x - 15, z - 72) > 11 and abs(x) < z * 0.9)
    castle = box(10, 3.5, 7, PLASTER) + tower(0, 1, 1.9, 9.5) + tower(2.8, 0, 1.1, 7.5) + \
        sum(tower(x, z, 1.15, 4.8) for x in (-5, 5) for z in (-3.5, 3.5)) + box(1.5, 2.4, 0.2, BARK).move(z=-3.5)
    peaks = sum(mountain(x, 150 + 18 * math.sin(x), 30 + 11 * math.sin(x * 1.7) + abs(x) / 9) for x in range(-140, 141, 28))
    return terrain((-100, -6), (100, 122), 4, height, land).speckle(0.03) + woods + castle.move(15, height(15, 72) - 0.6, 72) + peaks + \
        terrain((-48, 10), (48, 146), 8, lambda x, z: LAKE_LEVEL, mix(WATER, SKY, 0.5)).speckle(0.03)


clouds = sum(cloud(*place) for place in ((-52, 36, 130, 7), (-14, 44, 140, 5), (44, 40, 125, 7), (85, 33, 130, 6), (-90, 42, 125, 6)))
scenery = Model("Terrace", open_below(terrace() + garden()))
scenery.add("Vale", vale())
scenery.add("Clouds", clouds.made_of(GLOW))
scenery.save(BUNDLE)
write_json(f"{BUNDLE}/Spark.material", {"shader": PARTICLES, "ints": {"_SrcBlend": 1, "_DstBlend": 1}})


def sparks(name, at, **values):
    return {"name": name, "position": at, "rotation": (-90, 0, 0), "components": [
        {"class": "ParticleSystem", "startColor": GOLD, "endColor": FLAME, "alphaOverLife": {"keys": [[0, 0], [0.2, 1], [1, 0]]}, **values},
        {"class": "ParticleRenderer", "materials": ["Spark"]}]}


def places(**members):
    return [{"name": f"{race}_Location", **members} for race in ("Human", "Lykan", "Elves", "Diel")]


FULL_VIEW = {"position": (0, 1.3, -3.8), "rotation": (3.5, 0, 0)}
write_json(f"{BUNDLE}/LoginScene3.scene", {"name": "LoginScene3", "components": [{"class": "SceneEnvironment", "values": {
    "fog": True, "fogColor": DUSK, "fogStart": 5, "fogEnd": 230, "zenithColor": rgb(0x3F6FD0), "ambient": "Gradient",
    "skyColor": (0.6, 0.6, 0.74), "equatorColor": (0.66, 0.6, 0.64), "groundColor": (0.6, 0.5, 0.48)}}], "children": [
    {"name": "Sun", "rotation": (30, 38, 0), "components": [
        {"class": "Light", "kind": "Directional", "color": (0.62, 0.52, 0.38), "shadows": "Soft", "shadowMapSize": 1024}]},
    {"name": "Cams_Location", "children": [
        {"name": "Camera", **FULL_VIEW, "components": [
            {"class": "Camera", "main": True, "fieldOfView": 42, "nearPlane": 0.5, "farPlane": 260}, {"class": "CameraResolutionBox"}]},
        {"name": "Camera_Location", **FULL_VIEW}]},
    {"name": "Select", "children": [{"name": "Object", "children": [{"name": "Position", "children": places()}]}]},
    {"name": "Customize_Location", "children": [{"name": "Min", "children": places(position=(0, 1.62, -1.95), rotation=(1, 0, 0))}]},
    {"template": "Terrace.template"},
    sparks("Motes", (0, -0.2, 2), rate=7, radius=4, startSpeed=0.3, startSize=0.06, startLifetime=7, spread=50),
    *(sparks("Embers", (x, 0.8, 2.1), rate=9, radius=0.15, startSpeed=0.7, startSize=0.08, startLifetime=1.4) for x in (-2.05, 2.05))]})
