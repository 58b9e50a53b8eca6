"""Wolf, boar, skeleton and troll."""

from _moves import *
from _people import *
from _portraits import portrait

BONE = rgb(0xEFE8D2)


def along(color, *profile, height=1, sides=8):
    """A trunk or snout through (radius, z)."""
    return tube(color, *profile, depth=height, sides=sides).turn(x=90)


def underside(shape, color, below=-0.45):
    return shape.paint(lambda face: color if face.normal[1] < below else face.color)


def four_legs(name, height, length, width):
    beast = Figure(name)
    beast.bone("Bip01", (0, height, 0))
    beast.bone("Head", (0, height + 0.12, length + 0.12), "Bip01")
    beast.bone("Jaw", (0, height + 0.04, length + 0.32), "Head")
    beast.bone("Tail", (0, height + 0.1, -length - 0.12), "Bip01")
    for leg, z in (("Fore", length), ("Hind", -length)):
        beast.bones(leg, (width, height - 0.05, z), "Bip01")
        beast.bones(leg + "Paw", (width, height / 2, z), leg)
    beast.links(height, height + 0.55, (0, height, length + 0.6))
    return beast


def prowl(beast):
    def gait(stride, bound, phases):
        def at(phase):
            pose = dict(Bip01=bound * wave(phase + 0.2), Head=4 - bound * wave(phase + 0.1), Jaw=bound * 2,
                        Tail=(bound * 2 * wave(phase), 12 * wave(phase), 0), lift=bound * 0.008 * wave(phase))
            for (leg, side), lag in zip(((leg, side) for leg in ("Fore", "Hind") for side in "RL"), phases):
                pose |= {leg + side: -stride * wave(phase + lag), f"{leg}Paw{side}": stride * 1.2 * max(wave(phase + lag + 0.25), 0)}
            return pose
        return at

    def idle(low):
        return lambda phase: dict(Head=(low + 3 * wave(phase), 9 * wave(phase + 0.3), 0), Jaw=low + 4 * wave(2 * phase) + 4,
                                  Tail=(0, 20 * wave(2 * phase), 0), lift=0.012 * wave(2 * phase) - 0.012)

    rest = dict(Head=8, Jaw=10)
    coil = both(Fore=-30, ForePaw=10, Hind=-38, HindPaw=55) | dict(Bip01=4, Head=-14, Jaw=42, Tail=25, lift=-0.1, step=-0.16)
    bite = both(Fore=-48, ForePaw=25, Hind=42) | dict(Head=16, Jaw=0, lift=0.03, step=0.45)
    rear = both(Fore=-45, ForePaw=70, Hind=32) | dict(Bip01=-36, Head=-18, Jaw=38, lift=0.17, step=-0.08)
    toss = (coil | dict(Head=(32, -20, 0)), bite | dict(Head=(-32, 22, 0), Jaw=25))
    beast.cycle("BattleIdle", 1.6, idle(8))
    beast.cycle("Idle_01", 3, idle(0))
    beast.cycle("Walk", 1, gait(24, 1, (0, 0.5, 0.5, 0)))
    beast.cycle("Run", 0.6, gait(46, 8, (0, 0.1, 0.5, 0.6)))
    for name, length, blow in (("Attack_01_01", 0.8, (coil, bite)), ("Attack_01_02", 0.8, toss), ("Attack_01_03", 0.8, (rear, bite)),
                               ("Attack_Critical", 1, (rear, bite)), ("Skill_01_Action", 1, toss), ("Skill_02_Action", 1, (coil, rear)),
                               ("Skill_03_Action", 1, (rear, coil)), ("ItemUse_Target", 0.8, (rest, coil))):
        beast.blow(name, length, rest, *blow)
    beast.flinches(rest, "Bip01")
    beast.act("Skill_01_Start", 0.3, {0: rest, 1: coil})
    beast.act("Skill_01_Loop", 1, {0: coil, 0.5: coil | dict(Head=0, Tail=0)}, loop=True)
    beast.cycle("Stun_Loop", 1.2, lambda phase: dict(Bip01=(4, 0, 6 * wave(phase)), Head=(24, 0, 18 * wave(phase + 0.2)), Jaw=20, Tail=-30))
    lying = both(Fore=-25, ForePaw=30, Hind=20) | dict(Bip01=(0, 0, 86), Head=18, Jaw=22, lift=0.26 - beast.joints["Bip01"][1][1])
    beast.act("Die_01", 1.2, {0: rest, 0.25: rear, 0.6: lying, 0.7: added(lying, dict(lift=0.07)), 0.82: lying, 1: lying})
    beast.act("Revival", 1.2, {0: lying, 0.6: coil, 1: rest})
    return beast


def wolf():
    beast = four_legs("Mc_Wolf_001", 0.6, 0.32, 0.14)
    fur, pale = rgb(0x838CA0), rgb(0xE4E3E0)
    ruff = sum(strand([(0, 0.14, 0.42, 0.13), (0, 0.35, 0.14, 0)], pale if 100 < turn < 260 else SLATE, 4).turn(z=turn)
               for turn in range(0, 360, 40)).move(y=0.05)
    skull = underside(along(fur, (0.12, -0.08), (0.21, 0.06), (0.19, 0.2), (0.1, 0.28), height=0.9), pale, -0.2).move(y=0.04)
    snout = along(pale, (0.1, 0.22), (0.065, 0.45), height=0.7, sides=6) + blob(0.08, 0.06, 0.06, DARK, 6, 3).move(0, 0.03, 0.45)
    ear = (cone(0.085, 0.2, SLATE, 4).scale(1, 1, 0.55) + cone(0.05, 0.13, PINK, 4).scale(1, 1, 0.5).move(z=0.025)).turn(z=-16)
    leg = tube(fur, (0.06, 0.1), (0.105, 0), (0.055, -0.27), depth=1.25, sides=6)
    paw = tube(fur, (0.056, 0.02), (0.045, -0.25), sides=6) + blob(0.13, 0.1, 0.18, pale, 6, 4).move(0, -0.255, 0.03)
    beast.wear(Bip01=underside(along(fur, (0.08, -0.5), (0.18, -0.38), (0.17, -0.1), (0.24, 0.2), (0.17, 0.46), height=1.1), pale).speckle() + ruff,
               Head=skull + snout + pair(ear.move(0.11, 0.17, 0.06) + cone(0.018, 0.06, SNOW, 3).turn(x=180).move(0.04, -0.03, 0.4)) +
               eyes(0.1, 0.11, 0.235, 0.075, GOLD),
               Jaw=along(pale, (0.08, 0), (0.05, 0.22), height=0.4, sides=6) + box(0.05, 0.012, 0.16, RED).move(0, 0.02, 0.1),
               Tail=strand([(0, 0, 0, 0.04), (0, 0.03, -0.2, 0.1), (0, -0.02, -0.38, 0.085)], fur) +
               strand([(0, -0.02, -0.38, 0.085), (0, -0.03, -0.58, 0)], pale),
               Fore=leg, Hind=leg.scale(1.1, 1, 1.2), ForePaw=paw, HindPaw=paw)
    return prowl(beast)


def boar():
    beast = four_legs("Mc_Boar_001", 0.52, 0.3, 0.2)
    coat, snout = rgb(0x96603E), rgb(0xE39A8C)
    bristles = sum(cone(0.1, 0.26 - abs(z - 0.2) * 0.2, HIDE, 4).scale(0.6, 1, 1.2).turn(x=-25).move(0, 0.37 - abs(z - 0.15) * 0.22, z)
                   for z in (-0.35, -0.2, -0.05, 0.1, 0.25, 0.4))
    skull = along(coat, (0.24, -0.08), (0.28, 0.08), (0.2, 0.26), (0.12, 0.42)) + along(snout, (0.125, 0.4), (0.135, 0.47), height=0.85) + \
        pair(blob(0.04, 0.06, 0.02, DARK, 5, 3).move(0.045, 0, 0.47))
    tusk = strand([(0.1, -0.07, 0.32, 0.04), (0.2, -0.03, 0.42, 0.035), (0.22, 0.16, 0.47, 0)], BONE)
    leg = tube(coat, (0.14, 0.02), (0.075, -0.24), sides=6)
    hoof = tube(coat, (0.075, 0.02), (0.06, -0.18), sides=6) + tube(COAL, (0.065, -0.18), (0.078, -0.26), sides=6)
    beast.wear(Bip01=underside(along(coat, (0.12, -0.54), (0.28, -0.4), (0.36, 0.12), (0.29, 0.44)), EARTH).move(y=0.07).speckle() + bristles,
               Head=(skull + pair(tusk + cone(0.09, 0.2, HIDE, 4).scale(1, 1, 0.4).turn(z=-42).move(0.17, 0.17, 0.06)) +
                     eyes(0.135, 0.13, 0.245, 0.075, SNOW)).turn(x=12).move(y=-0.04),
               Jaw=along(EARTH, (0.11, -0.02), (0.07, 0.18), height=0.45, sides=6).move(y=-0.14),
               Tail=strand([(0, 0.05, -0.08, 0.022), (0, 0.14, -0.2, 0.02), (0, 0.04, -0.27, 0.045), (0, -0.08, -0.28, 0)], HIDE, 4),
               Fore=leg, Hind=leg, ForePaw=hoof, HindPaw=hoof)
    return prowl(beast)


def skeleton():
    def shaft(length):
        return tube(BONE, (0.03, 0.04), (0.05, 0), (0.026, -0.06), (0.026, 0.06 - length), (0.045, -length), sides=5)

    figure = Person("Mc_Skeleton_001", shoulders=0.23, top=1.8)
    sockets = pair(blob(0.125, 0.135, 0.05, DARK, 7, 4).move(0.088, 0.22, 0.175) + gem(0.03, TEAL).move(0.085, 0.215, 0.2).made_of(GLOW))
    skull = blob(0.44, 0.38, 0.42, BONE, 10, 6).move(y=0.24) + box(0.22, 0.13, 0.22, BONE, 1.2).move(0, -0.01, 0.06) + sockets + \
        cone(0.028, 0.05, DARK, 3).move(0, 0.115, 0.185) + sum(box(0.012, 0.06, 0.01, DARK).move(x, 0.015, 0.183) for x in (-0.06, -0.02, 0.02, 0.06))
    helmet = (tube(SLATE, (0.245, 0.32), (0.19, 0.43), (0.05, 0.48)) + cone(0.04, 0.12, ROCK, 4).move(y=0.47)).turn(x=-6, z=5)
    ribs = sum(tube(BONE, (r, y), (r, y + 0.045), depth=0.72) for r, y in ((0.13, 0.11), (0.17, 0.19), (0.19, 0.27), (0.2, 0.35)))
    figure.wear(Head=skull + helmet, Spine=ribs + tube(DARK, (0.09, 0.12), (0.15, 0.36), depth=0.7) + tube(BONE, (0.035, -0.05), (0.035, 0.48), sides=5),
                Bip01=skirt(shade(VIOLET, 0.7), 0.2, 0.2, waist=0.12).rough(0.025) + belt(HIDE, 0.15, ROCK), Cape=cape(shade(VIOLET, 0.6), 0.55, 0.22, COAL),
                Arm=shaft(0.22), Elbow=shaft(0.2), Hand=blob(0.1, 0.11, 0.1, BONE, 5, 3), Leg=shaft(0.32), Knee=shaft(0.35),
                Foot=legs(BONE, BONE, 0.06)["Foot"], ArmL=blob(0.2, 0.13, 0.2, SLATE, 6, 4).move(-0.02, 0.04))
    fight(figure, SWORD._replace(guard=SWORD.guard | left((-20, 0, 22), -45)))
    return figure


def troll():
    figure = Person("Mc_Troll_001", shoulders=0.92, hips=0.38, legs=1.1, arms=1.4, neck=(0, 2.55, 0.3), top=3.4)
    skin, belly = rgb(0x6F9A86), rgb(0xB5C79E)
    trunk = tube(skin, (0.55, -0.1), (0.74, 0.3), (0.76, 0.7), (0.86, 1.1), (0.62, 1.45), (0.2, 1.58), depth=0.8, sides=10)
    crags = sum(ball(size, ROCK, 5, 3).rough(0.05).move(x, y, z) + blob(size * 1.4, size * 0.6, size * 1.4, GRASS, 5, 3).move(x, y + size * 0.7, z)
                for x, y, z, size in ((0.4, 1.42, -0.3, 0.28), (-0.3, 1.45, -0.38, 0.33), (0.05, 1.05, -0.62, 0.27)))
    features = strand([(0.2, -0.02, 0.52, 0.06), (0.27, 0.14, 0.6, 0.045), (0.25, 0.28, 0.6, 0)], BONE) + \
        strand([(0.32, 0.3, 0.15, 0.12), (0.68, 0.42, 0.02, 0)], skin, 4) + strand([(0.04, 0.39, 0.5, 0.05), (0.28, 0.46, 0.42, 0.06)], PINE, 4)
    skull = blob(0.74, 0.7, 0.7, skin).move(0, 0.28, 0.18) + blob(0.76, 0.36, 0.62, belly).move(0, 0.02, 0.3) + pair(features) + \
        blob(0.2, 0.24, 0.26, shade(skin, 0.88), 6, 4).move(0, 0.23, 0.55) + eyes(0.16, 0.33, 0.48, 0.12, GOLD) + \
        sum(cone(0.12, 0.3, BRICK, 4).turn(x=tilt).move(0, 0.55, z) for tilt, z in ((15, 0.26), (-15, 0.12), (-45, 0)))
    club = along(BARK, (0.08, -0.3), (0.09, 0.4), (0.27, 1.35), (0.16, 1.58), sides=7).speckle() + \
        sum(cone(0.07, 0.2, BONE, 4).move(0, 0.2, 1.1 + turn % 120 / 300).turn(z=turn) for turn in range(0, 360, 60))
    figure.wear(Head=skull, HandR=club, Spine=trunk.paint(lambda face: belly if face.normal[2] > 0.7 and face.middle[1] < 0.7 else skin).speckle() + crags,
                Bip01=tube(LEATHER, (0.62, 0.08), (0.74, -0.42), depth=0.8, sides=10).rough(0.05).speckle() + tube(STRAW, (0.66, 0.02), (0.67, 0.14), depth=0.82),
                Arm=tube(skin, (0.15, 0.3), (0.34, 0.1), (0.3, -0.25), (0.21, -0.72), sides=7).speckle(),
                Elbow=tube(skin, (0.14, 0.12), (0.23, 0), (0.28, -0.4), sides=7) + tube(HIDE, (0.3, -0.36), (0.27, -0.55), sides=7),
                Hand=blob(0.5, 0.48, 0.52, skin, 7, 4), Leg=tube(skin, (0.15, 0), (0.28, -0.25), (0.24, -0.52), sides=7),
                Knee=tube(skin, (0.15, 0.12), (0.25, 0), (0.22, -0.52), sides=7),
                Foot=tube(skin, (0.28, -0.1), (0.27, 0.04), (0.15, 0.16), depth=1.35).move(z=0.1) +
                sum(cone(0.06, 0.12, BONE, 4).turn(x=90).move(x, -0.03, 0.42) for x in (-0.12, 0, 0.12)))
    hunch = twist(0, 14) | right((-8, 10, 16), -50, 10) | left((-14, 0, 18), -35)
    fight(figure, Manner(SHOULDERED, hunch, SHOULDERED, [CHOP, SWEEP, CHOP, JUMP_CHOP, JUMP_CHOP]))
    return figure


def dyed(figure, number, **colors):
    """The same monster in other colours: those of its parts by brightness, from dark to light."""
    ramp = [DARK, *colors.values(), SNOW]

    def dye(face):
        bright = sum(face.color) / 3 * (len(ramp) - 1)
        low = min(int(bright), len(ramp) - 2)
        return face.color if face.material == GLOW else mix(ramp[low], ramp[low + 1], bright - low)

    original, figure.name = figure.name, figure.name[:-1] + str(number)
    figure.pieces = figure.pieces.paint(dye)
    figure.publish(f"monsters/{figure.name[3].lower()}_types", original)


for monster in (wolf(), boar(), skeleton(), troll()):
    monster.publish(f"monsters/{monster.name[3].lower()}_types")
portrait("ui_textures.bundle/Boss_Troll.png", troll().pieces, (0, 2.75, 0.3), 1.9)

# Those of the polymorph cards.
dyed(wolf(), 2, frost=BLUE, ice=SKY)
dyed(wolf(), 3, ember=RED, flame=FLAME)
dyed(wolf(), 4, night=rgb(0x3A2A5E), dusk=VIOLET)
dyed(boar(), 2, iron=SLATE, steel=STEEL)
dyed(boar(), 3, bronze=rgb(0xA8702A), gold=GOLD)
dyed(skeleton(), 2, moss=PINE, lichen=MEADOW)
dyed(skeleton(), 3, leather=HIDE, linen=STRAW)
dyed(troll(), 2, slag=BRICK, lava=FLAME)


def fighter(figure, skin, parts, gear, middle, width, **looks):
    """One of the arena. What has the first of these colours takes that of a race's skin, what has one of the others that
    of its parts. `looks` are both, as in arena.rows."""
    def dyed(face):
        for dye, colors in enumerate(([skin], parts), 1):
            for color in colors:
                if max(abs(a - b) for a, b in zip(face.color, color)) < 0.05:
                    return face._replace(color=shade(WHITE, sum(face.color) / sum(color) - 0.04), dye=dye, material=DYED)
        return face if face.material else face._replace(material=DYED)

    bundle, figure.name = f"monsters/{figure.name[3].lower()}_types", figure.name[:-3] + "101"
    figure.wear(**gear)
    figure.pieces = Shape(sorted(map(dyed, figure.pieces.faces), key=lambda face: face.material == DYED))  # the client dyes the last
    write_picture(f"{bundle}.bundle/Dyes.png", len(DYES), 1, lambda u, v: DYES[int(u * len(DYES))])
    for name, colors in looks.items():
        shown = figure.pieces.paint(lambda face: tuple(x * y for x, y in zip(face.color, (WHITE, *map(rgb, colors))[face.dye])))
        portrait(f"ui_textures.bundle/Fighter_{name}.png", shown, middle, width)
    figure.publish(bundle)


def collar(radius, thick):
    spikes = around(cone(0.03, 0.1, STEEL, 4).turn(x=90).move(z=radius), 9)
    return tube(BRICK, (radius, -thick), (radius * 1.04, 0), (radius, thick), sides=9) + spikes


fighter(wolf(), rgb(0x838CA0), [SLATE, BRICK], {"Head": collar(0.23, 0.05).turn(x=65).move(0, 0, -0.1)}, (0, 0.78, 0.45), 0.95,
        Wolf_1=(0x8FA6D8, 0x2F4FA8), Wolf_2=(0xD87A5A, 0x8A2F2A), Wolf_3=(0x5A4A7A, 0xC9A23F))
fighter(boar(), rgb(0x96603E), [HIDE, BRICK], {"Head": collar(0.34, 0.06).turn(x=80).move(0, 0, -0.12)}, (0, 0.62, 0.4), 1.15,
        Boar_1=(0xC79A62, 0x5A3A8A), Boar_2=(0x7FA06A, 0xB8902F), Boar_3=(0x8A94A6, 0xA83A32))
fighter(skeleton(), BONE, [SLATE, shade(VIOLET, 0.7), shade(VIOLET, 0.6)], {}, (0, 1.55, 0), 1,
        Skeleton_1=(0xF3EBD2, 0x2F7F86), Skeleton_2=(0xB9C4A0, 0x9A3550))
fighter(troll(), rgb(0x6F9A86), [GRASS, BRICK, LEATHER], {}, (0, 2.75, 0.3), 1.9,
        Troll_1=(0x7FB0A0, 0xC07A2F), Troll_2=(0xB08AC8, 0x3F7A3A))
