"""The dragons that bring the cards of a gacha, and the place where they do it."""

import random

from _effects import EMBER, FROST, motes, node, spray, write_pictures
from _figure import *

BUNDLE = "gachaevent.bundle"


def dragon(name, skin, belly, wing):
    figure = Figure(name)
    figure.bone("Bip01", (0, 1.2, 0))
    figure.bone("Neck", (0, 1.5, 0.8), "Bip01")
    figure.bone("Head", (0, 2.35, 1.5), "Neck")
    figure.bone("Tail", (0, 1.2, -0.9), "Bip01")
    figure.bone("TailEnd", (0, 1.05, -2.1), "Tail")
    figure.bones("Wing", (0.35, 1.65, 0.2), "Bip01")
    figure.bones("Tip", (2, 1.95, 0), "Wing")
    figure.bones("Leg", (0.42, 0.95, -0.5), "Bip01")
    figure.bones("Arm", (0.36, 1, 0.6), "Bip01")
    figure.links(1.2, 3, (0, 2.3, 2.6))
    spikes = sum(cone(0.09, 0.34, wing, 4).turn(x=-20).move(0, 0.48 - abs(z) * 0.12, z) for z in (-0.8, -0.4, 0, 0.4))
    claws = pair(cone(0.04, 0.14, SNOW, 4).turn(x=90).move(0.07, 0, 0.12))
    figure.wear(
        Bip01=blob(1.05, 1, 2.3, skin, 9, 7).paint(lambda face: belly if face.normal[1] < -0.35 else skin) + spikes,
        Neck=strand([(0, -0.1, -0.1, 0.42), (0, 0.4, 0.3, 0.3), (0, 0.85, 0.7, 0.24)], skin, 7),
        Head=blob(0.62, 0.5, 0.85, skin, 8, 6).move(0, 0.08, 0.2) + blob(0.42, 0.3, 0.6, mix(skin, belly, 0.4), 7, 5).move(0, 0, 0.62) +
        eyes(0.2, 0.2, 0.42, 0.17, GOLD) + pair(strand([(0.16, 0.25, 0, 0.08), (0.26, 0.5, -0.3, 0.05), (0.24, 0.62, -0.6, 0)], SNOW, 5)),
        Tail=strand([(0, 0, 0.2, 0.4), (0, -0.05, -0.6, 0.26), (0, -0.15, -1.25, 0.17)], skin, 7),
        TailEnd=strand([(0, 0, 0, 0.17), (0, 0.1, -0.7, 0.08)], skin, 6) + gem(0.26, wing).move(0, 0.12, -0.9),
        Wing=polygon([(0, 0, 0), (1.65, 0.3, -0.2), (1.5, 0, -1.5), (0.8, -0.05, -1.2), (0, -0.1, -1.1)], wing).two_sided() +
        strand([(0, 0, 0, 0.1), (1.65, 0.3, -0.2, 0.06)], skin, 5),
        Tip=polygon([(0, 0, 0), (1.9, 0.05, -0.7), (1.1, 0, -1.2), (0.55, -0.05, -1.7), (-0.15, -0.3, -1.3)], wing).two_sided() +
        strand([(0, 0, 0, 0.06), (1.9, 0.05, -0.7, 0.02)], skin, 4),
        Leg=strand([(0, 0.05, 0, 0.28), (0.05, -0.5, 0.2, 0.16), (0.05, -0.88, 0.02, 0.13)], skin, 6) + claws.move(0.05, -0.9, 0.1),
        Arm=strand([(0, 0, 0, 0.18), (0.05, -0.5, -0.05, 0.11), (0.05, -0.93, 0.08, 0.09)], skin, 6) + claws.move(0.05, -0.95, 0.14))

    tucked = both(Leg=55, Arm=40)
    perched = both(Wing=(0, 55, 25), Tip=(0, 60, 10))

    def flap(phase, high=34):
        beat, late = wave(phase), wave(phase - 0.14)
        return tucked | both(Wing=(0, 0, high * beat), Tip=(0, 0, high * late)) | dict(
            Neck=(6 * late, 0, 0), Head=(-5 * late, 8 * wave(phase / 2), 0), Tail=(8 * beat, 0, 0), TailEnd=(12 * late, 0, 0), lift=-0.18 * beat)

    figure.cycle("Dragon_Flying_Loop2", 1.3, flap)
    figure.act("Dragon_intro", 1.3, {i / 16: flap(i / 6) | dict(step=34 * (i / 16) ** 2, lift=-1.5 * i / 16) for i in range(17)}, eased=False)
    figure.act("Dragon_Randing", 2, {0: flap(0.25) | dict(lift=5, step=-4), 0.3: flap(0.5, 50) | dict(lift=2.4, step=-1.5),
                                     0.5: both(Wing=(0, 0, 55), Tip=(0, 0, 20), Leg=-15) | dict(lift=0.5), 0.65: both(Leg=18, Arm=10) | dict(lift=-0.1),
                                     1: perched | dict(Neck=-8, Head=8)})
    figure.act("Dragon_Randing_fire_Yes", 2.4, {0: perched, 0.28: perched | dict(Neck=-38, Head=20, Bip01=-8), 0.38: perched | dict(Neck=30, Head=-8, Bip01=6),
                                                0.85: perched | dict(Neck=34, Head=-14, Bip01=6), 1: perched})
    figure.act("Dragon_takeoff", 2, {0: perched, 0.2: both(Wing=(0, 0, 60), Leg=25, Arm=20) | dict(lift=-0.2), 0.35: flap(0.75, 50) | dict(lift=1.5),
                                     0.55: flap(0.25, 50) | dict(lift=4.5), 0.75: flap(0.75, 50) | dict(lift=8), 1: flap(0.25) | dict(lift=14, step=2)})
    figure.publish("monster/mc_dragon")


dragon("Mc_Dragon_yellow", GOLD, SNOW, FLAME)
dragon("Mc_Dragon_Blue", BLUE, HAZE, SKY)
dragon("Mc_Dragon_Green", LEAF, SAND, TEAL)
dragon("Mc_Dragon_Red", RED, STRAW, COAL)

# A rock above the clouds, among mountains
dice = random.Random(5)
place = Model("randombox_bg_total")
rock = lathe([(1.2, -14), (3.2, -4), (3.6, -0.6), (3.2, 0), (0, 0)], ROCK, 11).rough(0.25).speckle()
place.add("Rock", rock.paint(lambda face: MEADOW if face.normal[1] > 0.8 else face.color), at=(0, 7.2, -3))
for i in range(26):
    side, far = dice.uniform(-80, 80), dice.uniform(45, 120)
    height = dice.uniform(9, 20) * (0.6 + far / 90)
    peak = cone(height * 0.62, height, SLATE, 8).rough(height * 0.05, i)
    place.add("Peak", peak.paint(lambda face, snow=height * 0.62: SNOW if face.middle[1] > snow else face.color), at=(side, -14, -far))
island = lathe([(0, -2.6), (0.7, -1.6), (1.9, -0.35), (2, 0), (0, 0.15)], STONE, 9)
for i in range(9):
    shape = island.scale(dice.uniform(0.7, 1.6)).rough(0.15, i).paint(lambda face: MEADOW if face.normal[1] > 0.7 else face.color)
    tree = cylinder(0.09, 0.6, BARK, 5) + cone(0.5, 1.3, PINE, 6).move(y=0.5)
    place.add("Island", shape + tree.move(0.2 * i - 0.8, 0.05, 0.2), at=((-1) ** i * dice.uniform(9, 26), dice.uniform(-1, 8), -dice.uniform(8, 34)))
place.save(BUNDLE)

write_pictures(BUNDLE, ("Haze", "Dot", "Star"))


def scenery(name, sun, horizon, zenith, light, *parts):
    air = {"ambient": "Gradient", "skyColor": light, "equatorColor": mix(light, horizon, 0.4), "groundColor": shade(light, 0.6),
           "fog": True, "fogColor": horizon, "fogStart": 30, "fogEnd": 190, "zenithColor": zenith}
    write_json(f"{BUNDLE}/{name}.template", node(name, *parts, components=[{"class": "GachaScenery", "Air": air, "Sun": sun}]))


def clouds(color, count=5):
    return spray("Haze", color, 26, 14, at=(0, -6, -30), rate=count / 14 * 2, radius=45, startSpeed=0.3, most=30)


scenery("01__RandomBox_EnvSet_Base", rgb(0xFFE9C4), rgb(0xFFD9A8), rgb(0x4C8EE0), rgb(0xA9B4C8),
        clouds(rgb(0xFFF4E0) + (0.4,)), motes(GOLD, 14, 10, 1, 4, 0.25))
scenery("02__RandomBox_EnvSet_Night", rgb(0x8FA6E8), rgb(0x35417E), rgb(0x0B1030), rgb(0x5B6796),
        clouds(rgb(0x5F6FB5) + (0.35,)), motes(FROST, 18, 16, 0.6, 5, 0.3))
scenery("03__RandomBox_EnvSet_Fire", rgb(0xFFB070), rgb(0xB8402A), rgb(0x2A0B14), rgb(0x9A6A62),
        clouds(rgb(0xE06030) + (0.35,)), motes(EMBER, 16, 60, 4, 3, 0.3))
scenery("04__RandomBox_EnvSet_Rain", rgb(0xBFD4DC), rgb(0x7F98A2), rgb(0x33454F), rgb(0x8A9AA4),
        clouds(rgb(0xC2D2D8) + (0.45,), 8),
        spray("Dot", FROST + (0.6,), 0.09, 1.1, at=(0, 16, -2), turn=(90, 0, 0), rate=320, radius=15, startSpeed=22, most=400))
