"""The clips of everybody on two legs. A limb swings forward with negative x and outward with positive z; a weapon
points straight up when arm, elbow and hand add up to -90."""

from collections import namedtuple

from _figure import *

# The arms at ease, on guard and on the way; three blows, the critical one and the skill, each as (wind-up, hit).
Manner = namedtuple("Manner", "ease guard carry blows")

STAND = both(Leg=(0, 6, 4), Arm=(2, 0, 11), Elbow=-14)
READY = dict(LegR=(4, 18, 8), KneeR=20, LegL=(-24, 4, 7), KneeL=26, Spine=5, Head=-4, Cape=3)
BACK = dict(LegR=(-8, 18, 8), KneeR=38, LegL=(-28, 4, 7), KneeL=16, step=-0.07)
LUNGE = dict(LegR=(24, 12, 6), KneeR=14, LegL=(-52, 0, 6), KneeL=56, step=0.24, Cape=26)
CROUCH = both(Leg=(-52, 14, 10), Knee=88)
LEAP = dict(LegR=15, KneeR=70, LegL=-50, KneeL=80, lift=0.62, step=0.12, Cape=40)


def twist(turn, lean=0):
    """The eyes stay on the foe."""
    return dict(Spine=(lean, turn, 0), Head=(-lean * 0.6, -turn * 0.75, 0))


def right(arm, elbow, hand=0):
    return dict(ArmR=arm, ElbowR=elbow, HandR=hand)


def left(arm, elbow, hand=0):
    return dict(ArmL=arm, ElbowL=elbow, HandL=hand)


def two_hands(arm, elbow, hand):
    return both(Arm=(arm, 0, -27), Elbow=elbow, Hand=hand)


CHOP = (BACK | twist(32, -10) | right((-150, 0, 25), -50, 25), LUNGE | twist(-28, 20) | right((-52, 0, -8), -8, 68))
SWEEP = (BACK | twist(60) | right((-15, 25, 80), -45, 20), LUNGE | twist(-50, 10) | right((0, -85, 78), -5, 65))
THRUST = (BACK | twist(45) | right((35, 0, 18), -105, 65), LUNGE | twist(-38, 14) | right((-92, 36, 0), -4, 84))
JUMP_CHOP = (CHOP[0] | LEAP, CHOP[1] | CROUCH | twist(-20, 34))
SWORD = Manner(right((2, 14, 16), -30, (66, 30, 0)) | left((-6, -40, 26), -56),
               right((-8, 12, 20), -66, 22) | left((-28, -48, 22), -72), right((10, 0, 16), -55, 15),
               [CHOP, SWEEP, THRUST, JUMP_CHOP, (SWEEP[0] | CROUCH, SWEEP[1] | right((-150, 0, 0), -5, 60) | dict(lift=0.25))])

HEW = (BACK | twist(12, -16) | two_hands(-150, -35, 5), LUNGE | twist(-8, 28) | two_hands(-58, -5, 52))
SWING = (BACK | twist(75, 4) | two_hands(-62, -20, 30), LUNGE | twist(-70, 14) | two_hands(-84, -4, 70))
SHOULDERED = right((-14, 24, 4), -104, (-20, 0, 35))
HEAVY = Manner(SHOULDERED | left((4, 0, 20), -24), twist(14, 8) | two_hands(-32, -32, 12), SHOULDERED,
               [HEW, SWING, (SWING[1] | BACK, SWING[0] | LUNGE | two_hands(-84, -4, 70)),
                (HEW[0] | LEAP, HEW[1] | CROUCH), (HEW[0] | CROUCH, HEW[1] | dict(step=0.45))])


def _shot(rise, legs):
    aim = legs | dict(Spine=(0, 62, -rise), Head=(0, -56, 0)) | left((-90, 60, 0), -2)
    return aim | right((0, -40, 88), -148), aim | right((0, 22, 84), -95) | dict(step=-0.07)


KNEEL = dict(LegR=(4, 10, 6), KneeR=92, FootR=-20, LegL=(-82, 0, 6), KneeL=84)
ARCHER = Manner(left((-10, 48, 8), -48, -18) | right((22, -50, 38), -84),
                twist(24, 4) | left((-36, 18, 10), -36, 4) | right((-6, -24, 16), -78), left((4, 0, 16), -48),
                [_shot(0, {}), _shot(3, BACK), _shot(0, KNEEL), _shot(-10, LEAP), _shot(12, KNEEL)])

POINT = (BACK | twist(30, -8) | right((-105, 15, 25), -45, 35), LUNGE | twist(-24, 10) | right((-78, 22, 4), -8, 48))
PUSH = (BACK | twist(-36) | left((30, 0, 24), -115), LUNGE | twist(34, 8) | left((-94, 32, 0), -4, -50))
CALL = (CROUCH | twist(0, 16) | both(Arm=(-30, 0, -15), Elbow=-90, Hand=30), twist(0, -10) | POINT[1] | left((-50, 0, 70), -10))
UPRIGHT = right((-16, 46, 2), -66, (-3, 0, 30))
CASTER = Manner(UPRIGHT | left((-4, 26, 14), -58, 20), UPRIGHT | dict(HandR=(12, 0, 0)) | left((-30, 6, 18), -64, -20), right((14, 0, 18), -52, -12),
                [POINT, PUSH, SWEEP, (POINT[0] | LEAP, POINT[1] | PUSH[1] | twist(0, 12)), CALL])


def _breath(pose, depth):
    def at(phase):
        rise, late = wave(phase) * depth, wave(phase - 0.15) * depth
        return added(pose, dict(Spine=1.5 * rise, Head=(-1.5 * late, 3 * wave(phase + 0.2), 0), Cape=3 + 3 * late) |
                     both(Arm=(-late, 0, 1.5 * late), Leg=-2 - 2 * rise)) | \
            {knee: pose.get(knee, 0) + 4 + 4 * rise for knee in ("KneeR", "KneeL")}
    return at


def _gait(stride, lean, carry):
    """The feet come down at a quarter and at three quarters."""
    def at(phase):
        pose = twist(stride * 0.22 * wave(phase), lean) | dict(Cape=lean * 2.6 + stride * 0.14 * wave(2 * phase),
                                                              lift=max(stride - 30, 0) * 0.008 * wave(phase + 0.06) ** 2)
        for side, own in (("R", phase), ("L", phase + 0.5)):
            knee = 10 + stride * 1.9 * max(wave(own + 0.33), 0)
            pose |= {"Leg" + side: -stride * wave(own) - lean, "Knee" + side: knee, "Foot" + side: -stride * 0.2 * wave(own),
                     "Arm" + side: (stride * wave(own), 0, 13), "Elbow" + side: -stride * 1.5}
        return pose | added(carry, {arm: pose[arm][0] * 0.25 for arm in ("ArmR", "ArmL") if arm in carry})
    return at


def stroll(person, ease, carry):
    person.cycle("Idle_01", 3, _breath(STAND | ease, 1))
    person.cycle("Walk", 1, _gait(24, 2, carry))
    person.cycle("Run", 0.6, _gait(46, 13, carry))


def fight(person, manner):
    rest = STAND | READY | manner.guard
    person.cycle("BattleIdle", 1.6, _breath(rest, 1.6))
    stroll(person, manner.ease, manner.carry)
    names = ("Attack_01_01", "Attack_01_02", "Attack_01_03", "Attack_Critical", "Skill_01_Action")
    for name, length, blow in zip(names, (0.8, 0.8, 0.8, 1, 1), manner.blows):
        person.blow(name, length, rest, *blow)
    person.flinches(rest, "Spine")

    gather = STAND | twist(0, 8) | both(Arm=(-34, -16, 6), Elbow=-72, Hand=16)
    cheer = STAND | twist(0, -12) | both(Arm=(-150, 0, 38), Elbow=-10, Hand=62) | dict(Head=-16, Cape=24, lift=0.14)
    person.act("Skill_01_Start", 0.3, {0: rest, 1: gather})
    person.cycle("Skill_01_Loop", 1, _breath(gather, 2.5))
    person.blow("Skill_02_Action", 1, rest, gather | CROUCH, cheer)
    whirl = rest | both(Arm=(0, 0, 80), Elbow=-8, Hand=70) | dict(Cape=60, lift=0.15)
    person.act("Skill_03_Action", 1, {0: rest, 0.25: rest | CROUCH | dict(Bip01=(0, 50, 0)), 0.5: whirl | dict(Bip01=(0, -200, 0)),
                                      0.72: whirl | CROUCH | dict(Bip01=(0, -360, 0), lift=0), 1: rest | dict(Bip01=(0, -360, 0))})
    person.blow("ItemUse_Target", 0.8, rest, left((-20, 0, 10), -110), left((-85, 0, 0), -15))
    person.cycle("Stun_Loop", 1.2, lambda phase: both(Leg=(-16, 0, 6), Knee=32, Arm=(-14, 0, 8), Hand=40) | dict(
        Spine=(18 + 7 * wave(phase), 0, 9 * wave(phase + 0.25)), Head=(14, 0, 16 * wave(phase + 0.1))))

    fall = person.joints["Bip01"][1][1] - 0.04 - 0.62 * person.joints["ArmR"][1][0]  # broad people lie higher
    reel = rest | BACK | twist(0, -24) | both(Arm=(-50, 0, 45), Elbow=-25) | dict(Head=-20)
    lying = both(Leg=(-4, 12, 9), Foot=20, Arm=(0, 0, 62), Elbow=-8, Hand=(85, 0, 0)) | \
        dict(Bip01=-88, Head=(8, 28, 0), Cape=-10, lift=-fall, step=-0.4)
    person.act("Die_01", 1.2, {0: rest, 0.2: reel, 0.35: reel | CROUCH, 0.62: lying, 0.72: added(lying, dict(lift=0.07, Spine=10)), 0.85: lying, 1: lying})
    person.act("Revival", 1.2, {0: lying, 0.45: rest | CROUCH | twist(0, 30), 0.75: cheer, 1: rest})
