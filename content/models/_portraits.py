"""Pictures of figures, drawn from their faces as the camera would see them."""

from _figure import *
from kit.vectors import cross, minus

LIGHT = (-0.42, 0.62, 0.66)
FINENESS = 3  # samples to a pixel's side


def portrait(path, shape, middle, width, turn=25, size=256):
    """The part of the shape around this place, which is so wide, on a clear ground. It is turned to the left."""
    side = size * FINENESS
    seen = [None] * (side * side)
    depths = [-1e9] * (side * side)
    scale = side / width
    for face in shape.move(*(-x for x in middle)).turn(x=-6, y=turn).faces:
        normal = face.normal
        if not normal or normal[2] <= 0:
            continue
        a, b, c = ((side / 2 - x * scale, side / 2 - y * scale, z) for x, y, z in face.corners)
        area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
        if abs(area) < 1e-9:
            continue
        glows = face.material == GLOW
        light = 1 if glows else 0.62 + 0.45 * max(sum(n * l for n, l in zip(normal, LIGHT)), 0) + 0.08 * normal[1]
        color = shade(face.color, light)
        low, high = (min(p[1] for p in (a, b, c)), max(p[1] for p in (a, b, c)))
        for row in range(max(math.ceil(low - 0.5), 0), min(math.floor(high - 0.5) + 1, side)):
            y = row + 0.5
            cuts = [p[0] + (q[0] - p[0]) * (y - p[1]) / (q[1] - p[1])
                    for p, q in ((a, b), (b, c), (c, a)) if (p[1] <= y) != (q[1] <= y)]
            if len(cuts) < 2:
                continue
            for column in range(max(math.ceil(min(cuts) - 0.5), 0), min(math.floor(max(cuts) - 0.5) + 1, side)):
                x, place = column + 0.5, row * side + column
                u = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / area
                v = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / area
                depth = a[2] + u * (b[2] - a[2]) + v * (c[2] - a[2])
                if depth > depths[place]:
                    depths[place], seen[place] = depth, color

    def color(u, v):
        left, top = int(u * size) * FINENESS, int((1 - v) * size) * FINENESS
        samples = [seen[(top + i) * side + left + k] for i in range(FINENESS) for k in range(FINENESS)]
        hit = [sample for sample in samples if sample]
        if not hit:
            return 0, 0, 0, 0
        return *(sum(axis) / len(hit) for axis in zip(*hit)), len(hit) / len(samples)

    write_picture(path, size, size, color)
