"""What effects are made of: sprays of particles, flat pictures that grow, turn and fade, and lights."""

import math

from kit import *
from kit.shaders import PARTICLES

WHITE, EMBER, LIME, FROST, AMETHYST = map(rgb, (0xFFFFFF, 0xFF6A22, 0x8CF060, 0x7FD4FF, 0xB060FF))
UP = [-90, 0, 0]  # turns forward, where particles go, upwards


def smooth(low, high, x):
    t = min(max((x - low) / (high - low), 0), 1)
    return t * t * (3 - 2 * t)


def _star(x, y, r):
    return smooth(1.02, 0.62, math.sqrt(abs(x)) + math.sqrt(abs(y))) + smooth(0.35, 0, r)


def _burst(x, y, r):
    reach = 0.38 + 0.6 * abs(math.cos(4.5 * math.atan2(y, x))) ** 14 * (0.8 + 0.2 * math.sin(2 * math.atan2(y, x)))
    return smooth(reach, reach * 0.55, r)


def _crescent(x, y, r):
    along = (math.atan2(x, y) + 1.9) / 3.2  # from its tail to its head
    width = 0.36 * math.sin(math.pi * min(max(along, 0), 1) ** 2.2) + 0.02
    return smooth(0.98, 0.94, r) * smooth(0.96 - width, 0.96 - width * 0.25, r) * smooth(0, 0.45, along) * (along < 1)


def _sigil(x, y, r):
    def line(distance):
        return smooth(0.028, 0.01, abs(distance))

    angle = math.atan2(y, x)
    squares = max(line(r * math.cos((angle + turn) % (math.pi / 2) - math.pi / 4) - 0.55) for turn in (0, math.pi / 4))
    marks = smooth(0.06, 0.03, abs(r - 0.865)) * smooth(0.5, 0.8, math.cos(18 * angle))
    return max(line(r - 0.95), line(r - 0.78), line(r - 0.4), squares * (r < 0.78), marks, 0.16 * smooth(0.97, 0.93, r))


# White, with an alpha of x, y and the distance from the middle, all up to 1
PICTURES = {
    "Haze": lambda x, y, r: smooth(1, 0, r) ** 1.5,
    "Dot": lambda x, y, r: smooth(1, 0.5, r),
    "Flame": lambda x, y, r: smooth(1, 0.6, math.hypot((x - 0.12 * math.sin(4 * y) * (y + 1) / 2) / (0.42 * (1.02 - y) ** 0.8), y)),
    "Star": _star,
    "Burst": _burst,
    "Ring": lambda x, y, r: smooth(0.55, 0.92, r) ** 3 * smooth(0.99, 0.93, r),
    "Crescent": _crescent,
    "Sigil": _sigil,
    "Beam": lambda x, y, r: smooth(1, 0, abs(x)) ** 2 * smooth(1, -0.7, y) * smooth(-1, -0.94, y),
}


def write_pictures(bundle, names=PICTURES):
    for name in names:
        size = 256 if name in ("Sigil", "Crescent") else 64
        write_picture(f"{bundle}/{name}.png", size, size, lambda u, v: (
            1, 1, 1, PICTURES[name](2 * u - 1, 2 * v - 1, math.hypot(2 * u - 1, 2 * v - 1))))
        write_json(f"{bundle}/{name}.material", {"shader": PARTICLES, "textures": {"_MainTex": f"{name}.png"}})


def curve(*points):
    """Straight through (time, value) points."""
    slopes = [0] + [(b[1] - a[1]) / (b[0] - a[0]) for a, b in zip(points, points[1:])] + [0]
    return {"keys": [[*point, slopes[i], slopes[i + 1]] for i, point in enumerate(points)]}


def node(name, *children, components=(), **members):
    return {"name": name, "children": list(children), "components": list(components), **members}


FADE, SWELL = curve((0, 1), (0.55, 1), (1, 0)), curve((0, 0), (0.2, 1), (0.6, 1), (1, 0))


def spray(picture, color, size, life, at=(0, 0, 0), turn=UP, order=0, **values):
    """With a rate and no duration it goes on for ever."""
    system = {"class": "ParticleSystem", "duration": life, "loop": "rate" in values and "duration" not in values,
              "rate": 0, "scaling": "Hierarchy", "startLifetime": life, "startSize": size, "startSpeed": 0,
              "startColor": color, "endColor": color, "alphaOverLife": FADE, **values}
    renderer = {"class": "ParticleRenderer", "materials": [f"{picture}.material"], "sortingOrder": order}
    return node(picture, components=[system, renderer], position=at, rotation=turn)


def flash(picture, color, size, life, order=0, **values):
    return spray(picture, color, size, life, order=order, burst=1,
                 **{"sizeOverLife": curve((0, 0.45), (0.3, 0.9), (1, 1)), **values})


def sparks(color, count, speed, size=0.16, life=0.4, picture="Dot", **values):
    return spray(picture, WHITE, size, life, order=3, **{
        "burst": count, "startSpeed": speed, "spread": 130, "gravity": 0.8, "endColor": color,
        "startColor": mix(color, WHITE, 0.6), "sizeOverLife": curve((0, 1), (1, 0.25)), **values})


def motes(color, radius, rate, speed=1.6, life=0.9, size=0.3, **values):
    """They rise from a disc."""
    return spray("Star", mix(color, WHITE, 0.6), size, life, order=2, rate=rate, radius=radius, startSpeed=speed,
                 spread=4, endColor=color, sizeOverLife=SWELL, **values)


def sheet(picture, color, size, life=None, alpha=FADE, flat=True, order=0, at=(0, 0, 0), turn=(0, 0, 0), **keys):
    """A picture that lies flat, or stands upright and faces the camera. `keys` are `grow` and `spin`: (part of the
    life, value). Without a life it stays, and spins once in six seconds."""
    width, height = size if isinstance(size, tuple) else (size, size)
    parts = [{"class": "SpriteRenderer", "picture": f"{picture}.png", "size": [width, height], "color": color,
              "facesCamera": False, "materials": ["Dot.material"], "sortingOrder": order}]
    if life:
        parts.append({"class": "EffectMaterialController", "Length": life, "IsTintColorAnimationSupported": True,
                      "AChannelCurve": alpha})
    length = life or 6
    properties = {"grow": ["localScale.x", "localScale.z"], "spin": ["localEuler.y"]}
    tracks = [{"property": name, "curve": curve(*((part * length, value) for part, value in points))}
              for kind, points in keys.items() for name in properties[kind]]
    moves = [{"class": "ClipPlayer", "playOnEnable": True,
              "clips": [{"name": "Move", "length": length, "loop": not life, "tracks": tracks}]}]
    face = node("Face", components=parts, rotation=[90 * flat, 0, 0], position=[0, 0 if flat else height / 2, 0])
    pivot = node("Pivot", face, components=moves if tracks else [])
    return node(picture, pivot, position=at, rotation=turn, components=[] if flat else [{"class": "BillboardMaker"}])


def lamp(color, reach, life, intensity=2.5, at=(0, 0.3, 0)):
    return node("Light", position=at, components=[
        {"class": "Light", "color": color, "range": reach},
        {"class": "DynamicLightController", "LightLifeTime": life,
         "LightIntensityCurve": curve((0, intensity), (0.8, 0), (1, 0)), "LightRangeCurve": curve((0, reach), (0.8, reach), (0.9, 0))}])
