"""The grip lies at the origin, and the weapon points along z."""

from _people import *


EDGE = rgb(0xDDEEFF)


def _upright(shape):
    """Made standing, with its edges towards x."""
    return shape.turn(y=90).turn(x=90)


def sword(length, width, blade=EDGE, guard=GOLD, grip=0.1):
    steel = tube(blade, (width * 0.85, 0.1), (width, length - width * 2), (0, length), sides=4).turn(y=45).scale(1, 1, 0.3)
    cross = pair(strand([(0, 0.09, 0, 0.032), (width * 1.5, 0.1, 0, 0.026), (width * 2.1, 0.15, 0, 0)], guard, 4))
    return _upright(steel + cross + tube(HIDE, (0.024, -grip), (0.024, 0.09), sides=5) + gem(0.05, guard).move(y=-grip - 0.02) +
                    gem(0.055, RED).move(y=0.1))


def _bow():
    limb = strand([(0, 0, 0, 0.032), (0.01, 0.16, 0, 0.034), (-0.06, 0.38, 0, 0.026), (-0.17, 0.55, 0, 0.018)], WOOD) + \
        strand([(-0.17, 0.55, 0, 0.026), (-0.13, 0.68, 0, 0)], GOLD, 4) + box(0.008, 0.55, 0.008, SNOW).move(-0.17)
    return _upright(limb + limb.scale(1, -1, 1) + tube(LEAF, (0.04, -0.09), (0.04, 0.09), sides=5)).turn(z=180)


def _staff():
    claws = around(strand([(0, 0.62, 0, 0.03), (0, 0.74, 0.11, 0.022), (0, 0.93, 0.07, 0)], GOLD, 4), 3)
    return _upright(tube(BARK, (0.016, -0.85), (0.028, 0.62), sides=5) + claws + gem(0.05, GOLD).move(y=-0.85) +
                    gem(0.12, FLAME).move(y=0.84).made_of(GLOW))


def _shield():
    outline = [(0, 0.32), (0.24, 0.25), (0.23, -0.05), (0.13, -0.25), (0, -0.37), (-0.13, -0.25), (-0.23, -0.05), (-0.24, 0.25)]
    star = gem(0.1, GOLD).scale(0.7, 2, 0.4) + gem(0.1, GOLD).scale(2, 0.55, 0.4)
    shape = prism(outline, 0.04, GOLD) + prism(outline, 0.06, BLUE).scale(0.84, 0.86, 1) + star.move(0, 0.04, 0.03)
    return _upright(shape.turn(y=180))


LONG_SWORD, GREAT_SWORD = sword(0.85, 0.065), sword(1.3, 0.125, guard=SLATE, grip=0.22)
RUSTY_SWORD = sword(0.7, 0.07, mix(ROCK, BRICK, 0.3), BARK)
BOW, STAFF, SHIELD = _bow(), _staff(), _shield()
