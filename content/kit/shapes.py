"""Surfaces of flat, coloured triangles. No operation changes a shape: each gives a new one."""

import math
import random
from collections import defaultdict, namedtuple

from .palette import shade
from .vectors import cross, minus, plus, quaternion, turned


class Face(namedtuple("Face", "corners color joint material dye", defaults=(None, None, 0))):
    """Its corners go clockwise when seen from the front. `dye` is the colour of DYED that it takes, from 1."""

    @property
    def normal(self):
        a, b, c = self.corners
        normal = cross(minus(b, a), minus(c, a))
        length = math.hypot(*normal)
        return tuple(x / length for x in normal) if length > 1e-12 else None

    @property
    def middle(self):
        return tuple(sum(axis) / 3 for axis in zip(*self.corners))


class Shape:
    def __init__(self, faces=()):
        self.faces = list(faces)

    def __add__(self, other):
        return Shape(self.faces + other.faces)

    def __radd__(self, zero):  # for sum()
        return self

    def bend(self, place):
        """Each corner goes to place(corner)."""
        return Shape(Face(tuple(map(place, face.corners)), *face[1:]) for face in self.faces)

    def move(self, x=0, y=0, z=0):
        return self.bend(lambda p: plus(p, (x, y, z)))

    def turn(self, x=0, y=0, z=0):
        """Degrees about the origin, as objects turn: y takes forward to the right, x takes it down."""
        q = quaternion((x, y, z))
        return self.bend(lambda p: turned(p, q))

    def scale(self, x, y=None, z=None):
        y, z = x if y is None else y, x if z is None else z
        scaled = self.bend(lambda p: (p[0] * x, p[1] * y, p[2] * z))
        return scaled.inside_out() if x * y * z < 0 else scaled

    def mirrored(self):
        """Left for right."""
        return self.scale(-1, 1, 1)

    def inside_out(self):
        return Shape(face._replace(corners=face.corners[::-1]) for face in self.faces)

    def two_sided(self):
        return self + self.inside_out()

    def rough(self, amount, seed=0):
        """Moves the corners at random; those that met still do."""
        def place(p):
            dice = random.Random(hash((seed, *(round(x * 1000) for x in p))))
            return tuple(x + dice.uniform(-amount, amount) for x in p)
        return self.bend(place)

    @property
    def area(self):
        return sum(math.hypot(*cross(minus(b, a), minus(c, a))) / 2 for a, b, c in (face.corners for face in self.faces))

    def pieces(self):
        """The parts that do not touch each other."""
        known = {}
        for face in self.faces:
            corners = [(face.joint, *corner) for corner in face.corners]
            joined = [face]
            for other in {id(known[corner]): known[corner] for corner in corners if corner in known}.values():
                joined += other
            for piece_face in joined:
                known.update(((piece_face.joint, *corner), joined) for corner in piece_face.corners)
        return [Shape(faces) for faces in {id(faces): faces for faces in known.values()}.values()]

    def coarser(self):
        """With fewer faces: in each piece, corners that lie close together for its thickness become one."""
        def simplified(piece):
            axes = list(zip(*(corner for face in piece.faces for corner in face.corners)))
            middle = [(min(axis) + max(axis)) / 2 for axis in axes]
            size = 0.6 * min(max(axis) - min(axis) for axis in axes)
            if size < 1e-6:
                return piece
            near = defaultdict(set)
            for face in piece.faces:
                for corner in face.corners:
                    near[tuple(round(x / size) for x in minus(corner, middle))].add(corner)
            place = {corner: tuple(sum(axis) / len(corners) for axis in zip(*corners))
                     for corners in near.values() for corner in corners}
            left = Shape(face for face in piece.bend(place.get).faces if face.normal)
            return left if left.area > 0.7 * piece.area else piece  # a thin one would vanish

        return sum(map(simplified, self.pieces()))

    def paint(self, color):
        """One colour, or color(face), which may ask for its middle, normal and color."""
        return Shape(face._replace(color=color(face) if callable(color) else color) for face in self.faces)

    def speckle(self, amount=0.04, seed=0):
        """Each face a little lighter or darker."""
        dice = random.Random(seed)
        return self.paint(lambda face: shade(face.color, 1 + dice.uniform(-amount, amount)))

    def made_of(self, material):
        return Shape(face._replace(material=material) for face in self.faces)

    def on(self, joint):
        """Moves with the joint of this name."""
        return Shape(face._replace(joint=joint) for face in self.faces)


def polygon(corners, color):
    """Convex, and clockwise when seen from the front."""
    faces = (Face((corners[0], b, c), color) for b, c in zip(corners[1:], corners[2:]))
    return Shape(face for face in faces if face.normal)


def _tube(rings, color):
    """A closed skin over rings that each go clockwise when seen from beyond the last one."""
    shape = polygon(rings[0][::-1], color) + polygon(rings[-1], color)
    for low, high in zip(rings, rings[1:]):
        for i in range(len(low)):
            shape.faces += polygon([low[i - 1], low[i], high[i], high[i - 1]], color).faces
    return shape


def lathe(profile, color, sides=8):
    """Round about the y axis, through (radius, height) from the bottom up. A flat side faces forward."""
    angles = [(i + 0.5) * math.tau / sides for i in range(sides)]
    return _tube([[(r * math.sin(a), y, r * math.cos(a)) for a in angles] for r, y in profile], color)


def cylinder(radius, height, color, sides=8, top=None):
    """Stands on the origin; `top` is another radius there."""
    return lathe([(radius, 0), (radius if top is None else top, height)], color, sides)


def cone(radius, height, color, sides=8):
    return cylinder(radius, height, color, sides, top=0)


def ball(radius, color, sides=8, rings=5):
    """Around the origin."""
    angles = [math.pi * i / rings for i in range(rings + 1)]
    return lathe([(round(radius * math.sin(a), 9), -radius * math.cos(a)) for a in angles], color, sides)


def box(width, height, depth, color, top=1):
    """Stands on the origin; `top` narrows or widens it there."""
    return cylinder(0.5 ** 0.5, height, color, 4, top * 0.5 ** 0.5).scale(width, 1, depth)


def prism(outline, depth, color):
    """A convex outline of (x, y), made thick along z: roofs, blades."""
    area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, outline[1:] + outline[:1]))
    return _tube([[(x, y, z) for x, y in outline[::1 if area > 0 else -1]] for z in (-depth / 2, depth / 2)], color)


def terrain(low, high, step, height, color):
    """The ground between two corners (x, z), at height(x, z). The colour is as for `paint`."""
    xs, zs = ([a + i * step for i in range(round((b - a) / step) + 1)] for a, b in zip(low, high))
    grid = [[(x, height(x, z), z) for z in zs] for x in xs]
    shape = Shape()
    for i in range(len(xs) - 1):
        for k in range(len(zs) - 1):
            cell = [grid[i][k], grid[i][k + 1], grid[i + 1][k + 1], grid[i + 1][k]]
            shape.faces += polygon(cell if (i + k) % 2 else cell[1:] + cell[:1], None).faces
    return shape.paint(color)
