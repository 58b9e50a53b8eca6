"""The colours and materials that all models share."""

from collections import namedtuple


def rgb(code):
    return tuple((code >> shift & 255) / 255 for shift in (16, 8, 0))


def mix(a, b, part):
    return tuple(x + (y - x) * part for x, y in zip(a, b))


def shade(color, factor):
    return tuple(min(x * factor, 1) for x in color)


GRASS, MEADOW, LEAF, PINE = map(rgb, (0x7DB656, 0xA3C965, 0x559E4C, 0x35795A))
SAND, EARTH, WOOD, BARK = map(rgb, (0xE3CD98, 0xB08B5E, 0xA8703F, 0x6E4A33))
STONE, ROCK, SLATE, COAL = map(rgb, (0xB9B5AB, 0x8A8C93, 0x575E73, 0x2B2B38))
PLASTER, STRAW, BRICK, SNOW = map(rgb, (0xF3E7CE, 0xE0B85B, 0xC4583F, 0xFAFAF5))
WATER, SKY, HAZE, FLAME = map(rgb, (0x4FA9D1, 0x62A8EA, 0xD5E9F2, 0xFFB444))
RED, GOLD, BLUE, TEAL = map(rgb, (0xD6453F, 0xF2C14A, 0x3F6FC4, 0x3DB5A6))
VIOLET, PINK, SKIN, STEEL = map(rgb, (0x8560BF, 0xEE93AE, 0xF2C29B, 0xC9D3DE))

# `values` are members of a .material file.
Material = namedtuple("Material", "name values")

PROP = Material("Prop", {"shader": "HLSL/Environment/Props Lit"})
BODY = Material("Body", {"shader": "HLSL/Character/Lit"})
GLOW = Material("Glow", {"shader": "HLSL/Unlit"})
# The client chooses two colours for it: _MaskSkinColor and _MaskPartsColor.
DYED = Material("Dyed", {"shader": "HLSL/Character/Lit", "textures": {"_MaskMap": "Dyes.png"}})
DYES = ((0, 0, 0, 1), (1, 0, 0, 1), (0, 1, 0, 1))  # from the left in its mask
GLASS = Material("Glass", {"shader": "HLSL/Environment/Props Lit", "renderQueue": 3000,
                           "colors": {"_BaseColor": [1, 1, 1, 0.75]}})
