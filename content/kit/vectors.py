"""Arithmetic on tuples, in the client's space: x right, y up, z forward."""

import math


def plus(a, b):
    return (a[0] + b[0], a[1] + b[1], a[2] + b[2])


def minus(a, b):
    return (a[0] - b[0], a[1] - b[1], a[2] - b[2])


def cross(a, b):
    return (a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0])


def triple(value):
    return tuple(value) if isinstance(value, (tuple, list)) else (value,) * 3


def quaternion(degrees):
    """(x, y, z, w) of a turn about z, then x, then y."""
    (sx, cx), (sy, cy), (sz, cz) = ((math.sin(h), math.cos(h)) for h in (math.radians(d) / 2 for d in degrees))
    return (cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz,
            cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz)


def turned(point, q):
    across = cross(q, point)
    return tuple(p + 2 * (q[3] * a + b) for p, a, b in zip(point, across, cross(q, across)))
