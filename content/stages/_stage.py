"""Puts a stage together: ground, scenery records, light, fog and the mask of the footsteps (docs/stages.md).

Regions are functions of (x, z) that give the distance to their edge, negative inside.
"""

import functools
import math
import random
from collections import defaultdict

from kit import *

GROUND, WALL, OBSTACLE, DECO, TREE, BUSH, TUFT = (
    ("Terrains", "Ground"), ("NaviWallProps", "Navi_CameraIn"), ("NaviTransparentProps", "Navi_Transparent"),
    ("DecoProps", "Deco_Props"), ("TreeProps", "Tree"), ("BushProps", "Bush"), ("GrassProps", "Grass"))
ON_EARTH, ON_ROCK, ON_GRASS, IN_WATER = (0, 0, 0, 1), (1, 0, 0, 1), (0, 1, 0, 1), (0, 0, 1, 1)
WALL_LAYER, FOG_LAYER = 17, 11
IN_THE_WAY = {"class": "NavArea", "area": -1}
AHEAD = 12  # things are fetched this long before they come into view
WATER_LEVEL = -0.14


def disc(x, z, radius):
    return lambda px, pz: math.hypot(px - x, pz - z) - radius


def trail(points, width):
    """Along a line through the points, with its corners rounded."""
    for _ in range(2):
        cuts = [mix(a, b, part) for a, b in zip(points, points[1:]) for part in (0.25, 0.75)]
        points = [points[0], *cuts, points[-1]]
    pieces = [(complex(*a), complex(*b) - complex(*a)) for a, b in zip(points, points[1:])]

    @functools.cache
    def distance(x, z):
        p = complex(x, z)
        return min(abs(p - a - way * min(max(((p - a) / way).real, 0), 1)) for a, way in pieces) - width / 2
    return distance


def union(*regions):
    return lambda x, z: min(region(x, z) for region in regions)


def grown(region, by):
    return lambda x, z: region(x, z) - by


def waves(x, z, length):
    """From -1 to 1, without a pattern that shows."""
    x, z = x / length, z / length
    return (math.sin(2.1 * x + 1.7 * math.sin(1.3 * z)) + math.sin(2.4 * z + 1.9 * math.sin(1.1 * x + 2))) / 2


def ragged(region, by=0.4, length=2.5):
    return lambda x, z: region(x, z) + by * waves(x, z, length)


def ramp(value, start, end):
    """Softly from 0 to 1."""
    t = min(max((value - start) / (end - start), 0), 1)
    return t * t * (3 - 2 * t)


def around(x, z, radius, count, start=0):
    """Places on a circle, each with the turn that faces its middle."""
    for angle in (start + 360 * i / count for i in range(count)):
        yield x + radius * math.sin(math.radians(angle)), z + radius * math.cos(math.radians(angle)), angle + 180


def cut(shape, region):
    """The parts of a shape inside and outside of a region."""
    distances, sides = {}, (Shape(), Shape())
    for face in shape.faces:
        for p in face.corners:
            if p not in distances:
                distances[p] = region(p[0], p[2])
        outside = {distances[p] >= 0 for p in face.corners}
        if len(outside) == 1:
            sides[outside.pop()].faces.append(face)
            continue
        outlines = [], []
        for a, b in zip(face.corners, face.corners[1:] + face.corners[:1]):
            outlines[distances[a] >= 0].append(a)
            if (distances[a] >= 0) != (distances[b] >= 0):
                a, b = sorted((a, b))  # so that the neighbour finds the very same point
                for outline in outlines:
                    outline.append(mix(a, b, distances[a] / (distances[a] - distances[b])))
        for side, outline in zip(sides, outlines):
            side.faces += polygon(outline, face.color).faces
    return sides


def placement(at, turn, scale):
    sin, cos = (scale * f(math.radians(turn)) for f in (math.sin, math.cos))
    return lambda p: (at[0] + p[0] * cos + p[2] * sin, at[1] + p[1] * scale, at[2] + p[2] * cos - p[0] * sin)


def bounds(points):
    return [list(map(pick, zip(*points))) for pick in (min, max)]


def corners(shape):
    return [p for face in shape.faces for p in face.corners]


class Stage:
    def __init__(self, name, size, walkable, height, color, steps):
        self.name, self.size, self.walkable, self.height = name, size, walkable, height
        self.bundle = f"scenes/{name.lower()}"
        self.dice = random.Random(name)
        self.records, self.patches = defaultdict(list), defaultdict(Shape)
        self.saved, self.objects, self.taken, self.props = {}, [], [], []
        self.mask = [(lambda x, z: -1, steps)]

        @functools.cache
        def settle(p):
            x, z = p[0] + 0.45 * waves(p[0], p[2], 0.37), p[2] + 0.45 * waves(p[2], p[0], 0.53)
            return x, height(x, z), z
        flat = terrain((-size, -size), (size, size), 2, lambda x, z: 0, None)
        near = Shape(face for face in flat.faces if walkable(face.middle[0], face.middle[2]) < 30)
        self.ground = near.bend(settle).paint(color).speckle(0.018)
        self.floors = Shape()  # bridges and the like

    def cover(self, region, color, part=1, steps=None):
        """Mixes a colour into the ground of a region."""
        inside, outside = cut(self.ground, region)
        self.ground = inside.paint(lambda face: mix(face.color, color, part)).speckle(0.012) + outside
        if steps:
            self.mask.append((region, steps))

    def flood(self, region, color):
        """Fills a hollow with water, which is shallow enough to wade through."""
        inside, _ = cut(self.ground, grown(region, 1.2))
        self.add(GROUND, inside.bend(lambda p: (p[0], WATER_LEVEL, p[2])).paint(color).speckle(0.03).made_of(GLASS))
        self.mask.append((region, IN_WATER))

    def spots(self, count, fits, room=0, near=None):
        """Random places where fits(x, z), with that much room beside all that has been put. `near` is
        (x, z, reach), to look only there."""
        *middle, reach = near or (0, 0, self.size - 12)
        for _ in range(count * 200):
            x, z = (self.dice.uniform(c - reach, c + reach) for c in middle)
            if count and fits(x, z) and all(math.hypot(x - a, z - b) > room + r for a, b, r in self.taken):
                count -= 1
                yield x, z
            elif not count:
                return

    def put(self, category, prop, x, z, turn=None, scale=1):
        """One record of a prop; all of a kind share their model."""
        turn = self.dice.uniform(0, 360) if turn is None else turn
        at = (x, self.height(x, z), z)
        place = placement(at, turn, scale)
        self.save_model(category, prop.name, prop.shape, prop.block)
        points = list(map(place, corners(prop.shape)))
        self.record(category, prop.name, points, position=at, rotation=(0, turn, 0), scale=(scale,) * 3)
        self.taken.append((x, z, prop.room * scale))
        self.props.append((prop.shape, place))

    def strew(self, category, shape, x, z, turn=None, scale=1, room=0):
        """Becomes part of the one model that its patch of land has for the category."""
        turn = self.dice.uniform(0, 360) if turn is None else turn
        self.add(category, shape.bend(placement((x, self.height(x, z), z), turn, scale)), (x, z))
        if room:
            self.taken.append((x, z, room * scale))

    def add(self, category, shape, place=None):
        side = 12 if category in (OBSTACLE, TREE) else 24  # these fade as a whole
        for face in shape.faces:
            x, z = place or face.middle[::2]
            self.patches[category, math.floor(x / side), math.floor(z / side)].faces.append(face)

    def lamp(self, x, y, z, color, reach, intensity):
        at = (x, self.height(x, z) + y, z)
        box = [[c + side * (reach + AHEAD) for c in at] for side in (-1, 1)]
        self.records["StaticLights"].append({"iid": f"Lamp{len(self.records['StaticLights'])}", "position": at,
                                             "bounds": box, "color": color, "range": reach, "intensity": intensity})

    def fog_zone(self, x, z, side, color, start, end):
        self.objects.append({"name": "FogZone", "layer": FOG_LAYER, "position": (x, 0, z), "components": [
            {"class": "BoxCollider", "size": (side, 40, side)}, {"class": "NavArea", "ignored": True},
            {"class": "FogSettings", "Color": color, "Start": start, "End": end}]})

    def save_model(self, category, name, shape, block=None):
        if name in self.saved:
            assert self.saved[name] == category, f"{name} is of two categories"
            return
        self.saved[name] = category
        colliders = [IN_THE_WAY]
        if block:  # it begins below the ground, since walls are looked for from foot to foot
            width, height, depth = block
            colliders.append({"class": "BoxCollider", "center": (0, height / 2 - 0.5, 0), "size": (width, height + 1, depth)})
        Model(name, shape, solid=not block and category in (WALL, OBSTACLE, DECO, TREE), tag=category[1],
              layer=WALL_LAYER * bool(block or category == WALL), components=colliders).save(self.bundle + ".bundle")

    def record(self, category, asset, points, **place):
        low, high = bounds(points)
        records = self.records[category[0]]
        ahead = AHEAD * (2 if category == GROUND else 1)
        records.append({"iid": f"{category[1]}{len(records)}", **place,
                        "bounds": [[c - ahead for c in low], [c + ahead for c in high]],
                        "assetSetting": {"AssetBundleName": self.bundle, "AssetName": asset}})

    def save_patches(self):
        floor, rim = cut(self.ground, self.walkable)
        # Taps find both, the baker of the navigation mesh only the first.
        solids = {"ground_mesh": (floor + self.floors, ()), "rim_mesh": (rim, [{"class": "NavArea", "ignored": True}])}
        for part, (shape, _) in solids.items():
            self.add(part, shape)
        parts = {key: self.patches.pop(key) for key in list(self.patches) if key[0] in solids}
        for _, *cell in parts:
            self.patches.setdefault((GROUND, *cell), Shape())
        for number, ((category, *cell), shape) in enumerate(self.patches.items()):
            ground = {part: parts[part, *cell] for part in solids if category == GROUND and (part, *cell) in parts}
            points = corners(sum(ground.values(), shape))
            x, _, z = mix(*bounds(points), 0.5)
            name = f"Patch{number}"
            if category == GROUND:
                model = Model(name, shape.move(-x, 0, -z), tag=GROUND[1])
                for part, piece in ground.items():
                    model.add(part, piece.move(-x, 0, -z), solid=True, tag=GROUND[1], components=solids[part][1])
                model.save(self.bundle + ".bundle")
            else:
                self.save_model(category, name, shape.move(-x, 0, -z))
            self.record(category, name, points, position=(x, 0, z))

    def draw_map(self, side=200, pixels=1600):
        """The stage from above, for the minimap; what cannot be walked on is dim. Call it before `save`."""
        shapes = [self.ground, self.floors, *(shape for (category, *_), shape in self.patches.items() if category != TUFT),
                  *(shape.bend(place) for shape, place in self.props)]
        seen = {}

        def within(places):
            places = list(places)
            return range(max(math.ceil(min(places)), 0), min(math.floor(max(places)) + 1, pixels))

        for face in (face for shape in shapes for face in shape.faces):
            normal = face.normal
            if not normal or normal[1] <= 0:
                continue
            outline = [((x / side + 0.5) * pixels - 0.5, (z / side + 0.5) * pixels - 0.5) for x, _, z in face.corners]
            tint = shade(face.color, 0.72 + 0.28 * normal[1] + 0.18 * (normal[2] - normal[0]))
            (x, _), (_, height, _) = outline[0], face.corners[0]
            slope, fall = (-n / normal[1] * side / pixels for n in normal[::2])
            edges = [(a, b) for a, b in zip(outline, outline[1:] + outline[:1]) if a[1] != b[1]]
            for row in within(z for _, z in outline):
                start = height + fall * (row - outline[0][1]) - slope * x
                for column in within(a[0] + (b[0] - a[0]) * (row - a[1]) / (b[1] - a[1])
                                     for a, b in edges if min(a[1], b[1]) <= row <= max(a[1], b[1])):
                    top = start + slope * column
                    if (column, row) not in seen or seen[column, row][0] < top:
                        seen[column, row] = top, tint
        beyond = (0.07, 0.09, 0.12)

        @functools.cache
        def dimness(x, z):
            away = self.walkable(x, z)
            return max(0.65 * ramp(away, -0.5, 3), ramp(away, 12, 27))  # the ground ends at 30

        def color(u, v):
            found = seen.get((int(u * pixels), int(v * pixels)))
            if not found:
                return *beyond, 1
            x, z = (round((c - 0.5) * side * 2) / 2 for c in (u, v))
            return *mix(found[1][:3], beyond, dimness(x, z)), 1
        write_picture(f"ui_textures.bundle/Map_{self.name}.png", pixels, pixels, color)

    def save(self, sun, sunlight, shadows=True, **air):
        """`air` are the members of the scene's Environment."""
        self.save_patches()
        side = 80

        def steps(u, v):
            return next(kind for region, kind in reversed(self.mask) if region((u - 0.5) * side, (v - 0.5) * side) < 0)
        write_picture(f"{self.bundle}.bundle/Steps.png", side, side, steps)
        write_json(f"{self.bundle}.bundle/{self.name}.scene", {"name": self.name, "components": [
            {"class": "SceneEnvironment", "values": {"fog": True, "ambient": "Gradient", **air}},
            {"class": "NavSurface", "mesh": f"{self.name}.nav"},
            {"class": "InteractionAudioPlayer", "Pivot": "CENTER", "MaskTexture": "Steps.png", "Width": side},
            {"class": "SceneEnvironmentManager", **self.records},
        ], "children": [{"name": "Sun", "rotation": sun, "components": [
            {"class": "Light", "kind": "Directional", "color": sunlight, "shadows": "Soft" if shadows else "None",
             "shadowStrength": 0.85},
            {"class": "LightSettings"}]}, *self.objects]})
