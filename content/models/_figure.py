"""What the game expects of every body: levels of detail, link points, and clips made of whole poses."""

import math
from copy import deepcopy

from kit import *
from kit.vectors import plus

DARK, WHITE = rgb(0x2A2233), rgb(0xFFFFFF)


def pair(shape):
    """The shape and its mirror image."""
    return shape + shape.mirrored()


def around(shape, count, start=0):
    """Copies in a circle about the y axis."""
    return sum(shape.turn(y=start + 360 * i / count) for i in range(count))


def blob(width, height, depth, color, sides=8, rings=5):
    return ball(0.5, color, sides, rings).scale(width, height, depth)


def eyes(x, y, z, size, color):
    eye = blob(size, size, size * 0.6, color, 6, 4) + blob(size * 0.5, size * 0.7, size * 0.4, DARK, 6, 3).move(z=size * 0.2)
    return pair(eye.turn(y=32).move(x, y, z))


def gem(size, color):
    return lathe([(0, -size), (size * 0.7, 0), (0, size)], color, 4).turn(y=45)


def strand(points, color, sides=5):
    """A horn, tail or lock through (x, y, z, radius)."""
    shape = Shape()
    for (*a, thick), (*b, thin) in zip(points, points[1:]):
        x, y, z = (end - start for start, end in zip(a, b))
        piece = lathe([(thick * 0.6, -thick * 0.5), (thick, 0), (thin, math.hypot(x, y, z))], color, sides)
        shape += piece.turn(math.degrees(math.atan2(math.hypot(x, z), y)), math.degrees(math.atan2(x, z))).move(*a)
    return shape


def wave(phase):
    return math.sin(phase * math.tau)


class Figure(Model):
    """A pose is a dict of angles by joint; a single number turns about x. Joints whose names end in L take the angles
    of the right side and mirror them. "lift" and "step" move the root up and forward."""

    def __init__(self, name):
        super().__init__(name)
        self.moving = []
        self.pieces = Shape()

    def bone(self, name, at, parent=None):
        self.joint(name, at, parent)
        self.moving.append(name)

    def bones(self, name, at, parent):
        """NAME + R at this place, and NAME + L across from it."""
        for side, x in (("R", at[0]), ("L", -at[0])):
            self.bone(name + side, (x, *at[1:]), parent if parent in self.joints else parent + side)

    def links(self, middle, top, bullet):
        self.joint("link_bottom", (0, 0, 0))
        self.joint("link_top", (0, top, 0))
        self.joint("link_bullet", bullet)
        for name in ("link_middle", "link_hit"):
            self.joint(name, (0, middle, 0), "Bip01")

    def wear(self, **shapes):
        """Shapes by joint, each about its joint's place. One for "Arm" goes on ArmR and, mirrored, on ArmL."""
        for name, shape in shapes.items():
            sides = {name: shape} if name in self.joints else {name + "R": shape, name + "L": shape.mirrored()}
            for joint, piece in sides.items():
                self.pieces += piece.move(*self.joints[joint][1]).on(joint)

    def settled(self, pose):
        """The pose as it is shown."""
        return pose

    def sizes(self, clip):
        """Scale keys of a clip."""
        return {}

    def act(self, name, length, poses, loop=False, eased=True):
        """`poses` is {part of the length: pose}."""
        def angles(pose, joint):
            value = pose.get(joint, 0)
            x, y, z = value if isinstance(value, tuple) else (value, 0, 0)
            return (x, -y, -z) if joint.endswith("L") else (x, y, z)

        poses = {time: self.settled(pose) for time, pose in poses.items()}
        turns = {joint: {time: angles(pose, joint) for time, pose in poses.items()} for joint in self.moving}
        moves = {"Bip01": {time: (0, pose.get("lift", 0), pose.get("step", 0)) for time, pose in poses.items()}}
        self.clip(name, length, turns, moves, self.sizes(name), loop, eased=eased)

    def cycle(self, name, length, pose_at, steps=12):
        """A loop of pose_at(phase), the phase going from 0 to 1."""
        self.act(name, length, {i / steps: pose_at(i / steps) for i in range(steps)}, loop=True, eased=False)

    def blow(self, name, length, rest, wind_up, hit):
        """It lands at half the length, where motions expect it."""
        self.act(name, length, {0: rest, 0.3: rest | wind_up, 0.36: rest | wind_up, 0.5: rest | hit,
                                0.66: rest | hit, 1: rest})

    def flinches(self, rest, joint):
        for side, bend in (("Up", (-22, 0, 0)), ("Down", (20, 0, 0)), ("Left", (-8, -22, 14)), ("Right", (-8, 22, -14))):
            self.act("Damage_" + side, 0.4, {0: rest, 0.25: added(rest, {joint: bend, "Head": bend, "step": -0.08}), 1: rest})

    def publish(self, bundle, moves_as=None):
        """`moves_as` names a figure with the same joints, whose clips it borrows."""
        def borrow(figure, owner):
            figure.clips = []
            figure.extras["components"] = [{"class": "Animator", "controller": f"{owner}.animator"}]

        if moves_as:
            borrow(self, moves_as)
        crowd = deepcopy(self)  # what a plain device shows of others
        crowd.name = self.name + "_lod2"
        borrow(crowd, moves_as or self.name)
        crowd.add("Body", self.pieces.coarser())
        crowd.save(bundle + ".bundle")
        self.add("Body", self.pieces)
        self.save(bundle + ".bundle", also=[self.name + "_lod0", self.name + "_lod1"])


def added(pose, change):
    def full(value):
        return value if isinstance(value, tuple) else (value, 0, 0)

    return pose | {key: pose.get(key, 0) + value if key in ("lift", "step") else plus(full(pose.get(key, 0)), full(value))
                   for key, value in change.items()}


def both(**angles):
    """The same for the right and the left joint."""
    return {name + side: value for name, value in angles.items() for side in "RL"}
