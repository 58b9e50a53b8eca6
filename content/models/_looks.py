"""Faces and hair styles, about the neck."""

from _people import *


def _mark(outline, color, layer=1):
    mark = polygon([(x, y, FACE + 0.002 * layer) for x, y in outline], color)
    return mark if mark.faces[0].normal[2] > 0 else mark.inside_out()


def _oval(x, y, width, height, color, layer=1, lid=1):
    """`lid` cuts off its top."""
    return _mark([(x + width * wave(i / 10), y + height * min(wave(i / 10 + 0.25), lid)) for i in range(10)], color, layer)


def _line(a, b, thick, color, layer=4):
    return _mark([a, b, (b[0], b[1] + thick), (a[0], a[1] + thick)], color, layer)


def face(iris, lid=1, frown=0, smile=0.012, lashes=False, blush=False, paint=None, scar=False):
    """`frown` lowers the inner ends of the brows."""
    x, y = 0.085, 0.195
    top = y + 0.048 * lid
    half = _oval(x, y, 0.041, 0.05, WHITE, 1, lid) + _oval(x - 0.006, y, 0.029, 0.045, iris, 2, lid) + \
        _oval(x - 0.006, y, 0.016, 0.027, DARK, 3) + _line((x - 0.04, top - 0.01), (x + 0.04, top - 0.008), 0.013, DARK) + \
        _line((0.045, 0.268 - frown), (0.128, 0.268 + frown * 0.5), 0.009 if lashes else 0.017, HIDE) + \
        _line((0, 0.078), (0.022, 0.08 + smile * 0.2), 0.011, rgb(0x9C4A44)) + \
        _line((0.022, 0.08 + smile * 0.2), (0.042, 0.08 + smile), 0.011, rgb(0x9C4A44))
    if lashes:
        half += _mark([(x + 0.03, top - 0.022), (x + 0.064, top + 0.01), (x + 0.025, top + 0.005)], DARK, 4)
    if blush:
        half += _oval(0.115, 0.125, 0.027, 0.013, rgb(0xF0968C))
    if paint:
        half += _mark([(0.065, 0.135), (0.145, 0.142), (0.135, 0.118)], paint)
    glints = sum(_oval(side * (x - 0.006) + 0.01, y + 0.014, 0.009, 0.01, WHITE, 5) for side in (-1, 1))
    return pair(half) + glints + (_mark([(0.1, 0.1), (0.125, 0.145), (0.112, 0.145)], rgb(0xB5655A)) if scar else Shape())


def _cap(color, nape=0.1):
    """Covers the skull from the brow to the nape."""
    def hairline(p):
        return (p[0], p[1] if p[1] > 0.2 else 0.33 if p[2] > 0.1 else 0.22 if p[2] > 0 else nape, min(p[2], FACE + 0.04))
    return tube(color, (0.255, 0.1), (0.272, 0.335), (0.225, 0.445), (0.1, 0.51), sides=12).bend(hairline)


def _fringe(color, *tips):
    def lock(x, y, sweep):
        root, ridge, tip = (x * 0.5, 0.48, 0.15), (x, 0.37, FACE + 0.075 - abs(x) * 0.12), (x + sweep, y - 0.015, FACE + 0.035)
        return sum(polygon([root, (x + side, 0.36, FACE + 0.035), tip, ridge], color) for side in (-0.075, 0.075))
    return sum(lock(*tip) for tip in tips).two_sided()


def _side_locks(color, end):
    return pair(strand([(0.2, 0.36, 0.11, 0.055), (0.225, 0.2, 0.13, 0.048), (0.2, end, 0.14, 0)], color, 4))


def swept(color):
    return _cap(color) + _fringe(color, (-0.15, 0.28, 0.02), (-0.05, 0.29, 0.05), (0.06, 0.3, 0.07), (0.16, 0.27, 0.04)) + \
        _side_locks(color, 0.13)


def spiky(color):
    crown = around(strand([(0, 0.38, 0.12, 0.11), (0, 0.56, 0.25, 0)], color, 4), 6) + \
        strand([(0, 0.44, 0, 0.12), (0.02, 0.66, -0.03, 0)], color, 4)
    back = sum(strand([(0, 0.26, 0.18, 0.1), (0, 0.25, 0.38, 0)], color, 4).turn(y=turn) for turn in (115, 158, 202, 245))
    return _cap(color) + crown + back + _fringe(color, (-0.13, 0.29, -0.03), (0, 0.27, 0), (0.13, 0.29, 0.03))


def long(color):
    fall = sum(strand([(0, 0.34, 0.18, 0.1), (0, 0.05, 0.22, 0.105), (0, -0.24, 0.27, 0)], color).turn(y=turn)
               for turn in (118, 149, 180, 211, 242))
    return _cap(color) + fall + _side_locks(color, -0.1) + \
        _fringe(color, (-0.14, 0.26, -0.04), (-0.06, 0.3, -0.04), (0.06, 0.3, 0.04), (0.14, 0.26, 0.04))


def ponytail(color):
    tail = strand([(0, 0.43, -0.18, 0.05), (0, 0.52, -0.31, 0.095), (0, 0.36, -0.43, 0.11), (0, 0.12, -0.42, 0.075),
                   (0, -0.1, -0.47, 0)], color, 6)
    return _cap(color) + tail + blob(0.15, 0.15, 0.09, GOLD, 6, 3).move(0, 0.46, -0.22) + _side_locks(color, 0.03) + \
        _fringe(color, (-0.14, 0.27, -0.02), (-0.04, 0.28, -0.04), (0.1, 0.29, 0.04))


def bearded(color):
    beard = pair(strand([(0.21, 0.2, 0.07, 0.04), (0.16, 0.06, 0.12, 0.06), (0.03, 0.01, 0.15, 0.06)], color)) + \
        strand([(0, 0.015, 0.14, 0.075), (0, -0.12, 0.19, 0)], color)
    return _cap(color) + beard + blob(0.15, 0.15, 0.15, color, 6, 4).move(0, 0.53, -0.12)


def bunches(color):
    bunch = strand([(0.2, 0.36, -0.12, 0.05), (0.33, 0.33, -0.15, 0.09), (0.37, 0.12, -0.14, 0.085), (0.33, -0.08, -0.1, 0)], color)
    return _cap(color) + pair(bunch + blob(0.09, 0.14, 0.14, RED, 6, 3).move(0.26, 0.36, -0.13)) + \
        _fringe(color, (-0.15, 0.27, 0), (-0.05, 0.28, 0), (0.05, 0.28, 0), (0.15, 0.27, 0))


def bun(color):
    return _cap(color) + blob(0.19, 0.19, 0.19, color, 6, 4).move(0, 0.56, -0.08) + \
        _fringe(color, (-0.14, 0.3, -0.05), (-0.05, 0.33, -0.04), (0.05, 0.33, 0.04), (0.14, 0.3, 0.05))
