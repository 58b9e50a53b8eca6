"""The bundle "effect_prefabs"."""

from _effects import *

BUNDLE = "effect_prefabs.bundle"
GROUND = (0, 0.08, 0)
write_pictures(BUNDLE)


def effect(name, *parts, components=()):
    write_json(f"{BUNDLE}/{name}.template", node(name, *parts, components=[{"class": "EffectSystem"}, *components]))


def pale(color, part=0.7):
    return mix(color, WHITE, part)


# Hits. They lie in the middle of a body, so their flashes step out of it towards the camera.
def hit(color, size, *more):
    flashes = node("Flashes", flash("Haze", color + (0.6,), 1.8 * size, 0.25), flash("Burst", color, 1.9 * size, 0.22, 1),
                   flash("Burst", WHITE, 1.25 * size, 0.18, 2), *more, position=[0, 0.4, 0.65])
    return [node("Facing", flashes, components=[{"class": "BillboardMaker"}]), sparks(color, round(16 * size), 5.5 * size, 0.12)]


effect("Effect_Hit", *hit(FLAME, 0.9))
effect("Effect_Hit_Heavy", *hit(EMBER, 1.2, flash("Ring", pale(FLAME) + (0.7,), 2.6, 0.3, sizeOverLife=curve((0, 0.2), (1, 1)))))
effect("Effect_Hit_Fire", *hit(EMBER, 1), spray("Flame", FLAME, 0.9, 0.5, burst=9, startSpeed=1.8, spread=70, endColor=RED))
effect("Effect_Hit_Dark", *hit(AMETHYST, 1), spray("Haze", VIOLET, 0.9, 0.5, burst=9, startSpeed=1.8, spread=70, endColor=COAL))
effect("Effect_Hit_Holy", *hit(GOLD, 1.1), flash("Star", WHITE, 3.6, 0.3, 3))
effect("Effect_Hit_Blood", sparks(shade(RED, 0.6), 10, 3, size=0.14, life=0.5, startColor=RED, gravity=1.2, spread=70))


# Blows, from the left to the right of one who faces z
def slash(color, size, life=0.3, spin=((0, -70), (0.45, 20), (1, 40)), **place):
    return [sheet("Crescent", tint, size * scale, life, order=order, spin=spin, **place)
            for order, (tint, scale) in enumerate([(color + (0.8,), 1.06), (WHITE, 0.98)])]


effect("Effect_Slash", *slash(FROST, 3.8))
effect("Effect_Slash_Heavy", *slash(EMBER, 4.8, 0.38))


def shock(color, size, life):
    return sheet("Ring", color, size, life, at=GROUND, grow=((0, 0.15), (0.4, 0.85), (1, 1)))


effect("Effect_Whirl", shock(pale(FLAME, 0.4), 8.4, 0.55), lamp(FLAME, 6, 0.5),
       *(part for start, height in ((180, 0.7), (0, 1.1))
         for part in slash(EMBER, 6.2 - height, 0.5, ((0, start), (0.6, start + 300), (1, start + 380)), at=(0, height, 0))),
       sparks(FLAME, 30, 7, radius=1.5, spread=80))
effect("Effect_Nova", shock(EMBER, 10.4, 0.6), sheet("Sigil", FLAME, 7, 0.9, at=GROUND, spin=((0, 0), (1, 50))),
       lamp(EMBER, 8, 0.8, 4, (0, 1, 0)), motes(EMBER, 4, 90, 4, 0.6, 0.5, duration=0.4),
       *(spray("Flame", color, size, 0.6, at=(0, size * 0.3, 0), order=order, burst=42, startSpeed=1.6, radius=4.4, spread=12,
               endColor=end, sizeOverLife=curve((0, 0.4), (0.3, 1), (1, 0.3)))
         for order, (color, end, size) in enumerate([(EMBER, RED, 1.7), (pale(GOLD, 0.5), FLAME, 1)])))


# Shots. Their trails stay behind in the world.
def trail(color, size, life=0.22, rate=260, **values):
    return spray("Haze", pale(color, 0.4), size, life, turn=(0, 180, 0), rate=rate, inWorld=True, endColor=color,
                 startSpeed=2, spread=14, sizeOverLife=curve((0, 1), (1, 0.15)), **values)


def streak(color, length, width):
    return node("Streak", components=[{
        "class": "LineRenderer", "points": [[0, 0, -length * i / 8] for i in range(9)], "inWorld": False,
        "startWidth": width, "endWidth": 0, "startColor": color + (0.85,), "endColor": color + (0,)}])


def orb(color, size):
    return [node(picture, components=[{"class": "SpriteRenderer", "picture": f"{picture}.png", "size": [size * scale] * 2,
                                       "color": tint, "sortingOrder": order + 1}])
            for order, (picture, tint, scale) in enumerate([("Haze", color, 1.8), ("Dot", pale(color, 0.25), 0.7), ("Dot", WHITE, 0.4)])]


feathers = box(0.2, 0.2, 0.02, RED, top=0.2).move(y=-0.5)
arrow = cylinder(0.022, 0.9, WOOD, sides=4).move(y=-0.5) + cone(0.07, 0.22, STEEL, sides=4).move(y=0.36) + feathers + feathers.turn(y=90)
Model("Arrow", arrow.turn(x=90).scale(1.3).made_of(GLOW)).save(BUNDLE)
effect("Effect_Arrow", {"template": "Arrow.template"}, streak(WHITE, 2.6, 0.07))
effect("Effect_Arrow_Piercing", {"template": "Arrow.template", "scale": [1.4] * 3}, streak(LIME, 4, 0.45), trail(LIME, 0.7), *orb(LIME, 0.6))
effect("Effect_Bolt_Fire", *orb(EMBER, 0.75), streak(FLAME, 1.8, 0.36), trail(EMBER, 0.8))
effect("Effect_Bolt_Dark", *orb(AMETHYST, 0.75), streak(AMETHYST, 1.8, 0.36), trail(VIOLET, 0.8))
effect("Effect_Bolt_Shadow", *orb(AMETHYST, 1.25), streak(AMETHYST, 2, 0.6), trail(shade(VIOLET, 0.5), 1.5, 0.35))


# Buffs: the cast, and what stays
def column(color, life, size=3.2):
    return [sheet("Sigil", pale(color, 0.3), size, life, SWELL, at=GROUND, grow=((0, 0.6), (0.25, 1)), spin=((0, 0), (1, 70))),
            sheet("Beam", color + (0.75,), (size * 0.8, 4.2), life, SWELL, flat=False),
            sheet("Beam", WHITE + (0.6,), (size * 0.3, 3.6), life, SWELL, flat=False, order=1),
            motes(color, size * 0.38, 45, 3.4, life * 0.6, 0.4, duration=life * 0.5)]


for name, color in {"Gold": GOLD, "Red": EMBER, "Green": LIME, "Violet": AMETHYST, "Blue": FROST}.items():
    effect(f"Effect_Cast_{name}", *column(color, 1.1))
    effect(f"Effect_Aura_{name}", sheet("Sigil", pale(color, 0.35), 1.9, at=GROUND, spin=((0, 0), (1, 360))), motes(color, 0.7, 7, 1.1, 1.4))

# What the field asks for by name
effect("Effect_Casting", sheet("Sigil", FROST, 3, at=GROUND, spin=((0, 0), (1, 360))), motes(FROST, 1.2, 22))
for name, color in {"Effect_Return": FROST, "Effect_Teleport_In": FROST, "Effect_Teleport_Out": FROST, "Effect_EosReset": GOLD,
                    "Effect_Diel_PartyRecall_Do_01": TEAL}.items():
    effect(name, *column(color, 0.95, 2.6))
effect("Effect_Relic_Shield", sheet("Sigil", FROST, 5, at=GROUND, spin=((0, 0), (1, 360))), motes(FROST, 1.8, 26, 2.4))
effect("Effect_Relic_Fall", shock(pale(GOLD), 9, 0.8), *column(GOLD, 1.4, 5), sparks(GOLD, 40, 6, radius=1))
effect("Effect_Com_Transform", *column(AMETHYST, 1.2),
       spray("Haze", pale(AMETHYST), 1.6, 0.7, at=(0, 1, 0), burst=16, startSpeed=2, spread=180, endColor=VIOLET))
effect("Effect_Com_Baby_Call", flash("Haze", pale(GOLD), 2, 0.5), sparks(GOLD, 14, 2, 0.35, 0.7, "Star", gravity=0.1))
effect("Effect_BuffDeath_Loop", sheet("Haze", COAL + (0.6,), 3, at=GROUND), motes(pale(FROST), 0.7, 6, 0.8, 2.2))
effect("Effect_Ground_Tourch", sheet("Ring", pale(GOLD), 0.9), sheet("Dot", pale(GOLD), 0.2),
       sheet("Ring", GOLD, 1.7, 0.45, grow=((0, 0.3), (1, 1))))

effect("Effect_Scan", *(sheet("Ring", color, 24, life, at=GROUND, grow=((0, 0.05), (1, 1))) for color, life in ((TEAL, 1.1), (pale(TEAL), 0.8))))

mark = lathe([(0, 0.2), (0.07, 0.22), (0.13, 0.62), (0, 0.7)], GOLD, 6) + ball(0.09, GOLD, 6, 4).move(y=0.06)
quest = Model("QuestMark", mark.speckle(0.15).made_of(GLOW))
quest.save(BUNDLE)
bob = {"class": "TweenPosition", "from": [0, 0, 0], "to": [0, 0.15, 0], "duration": 0.7, "style": "BackAndForth"}
effect("Effect_QuestMark_Main", {"template": "QuestMark.template", "components": [bob]}, components=[{"class": "LinkTopOffset", "offsetY": 0.8}])

# On a slot of a screen, in its units
effect("Effect_UI_Rune_Appraisal", flash("Haze", AMETHYST, 180, 1.2), flash("Ring", pale(AMETHYST), 150, 1, 1),
       flash("Star", WHITE, 140, 0.8, 2))
effect("Effect_Inven_Slot_Glow", flash("Haze", GOLD, 150, 0.6), flash("Ring", pale(GOLD), 120, 0.5, 1))

effect("Effect_UI_HUD_MonsterScan", flash("Ring", pale(TEAL), 90, 0.35, sizeOverLife=curve((0, 0.2), (1, 1))))

for name, color in {"Blue": FROST, "Red": EMBER}.items():
    effect(f"Effect_Battle_Buff_Projectile_{name}", spray("Haze", color, 90, 0.25, rate=90), spray("Star", WHITE, 60, 0.2, rate=40, order=1))

# Over the whole screen, in its units. It is dense at once, for an arrival begins under it.
write_json(f"{BUNDLE}/Veil.mesh", {"vertices": [-1, -1, 0, -1, 1, 0, 1, -1, 0, 1, 1, 0], "triangles": [0, 1, 2, 3, 2, 1]})
write_json(f"{BUNDLE}/Veil.material", {"shader": PARTICLES})
effect("Effect_Regional_Movement_Start", node("Veil", scale=[1000, 500, 1], components=[
    {"class": "MeshRenderer", "mesh": "Veil.mesh", "materials": ["Veil.material"]},
    {"class": "EffectMaterialController", "Length": 1.4, "IsTintColorAnimationSupported": True, "AChannelCurve": curve((0, 0), (0.08, 0.9), (0.6, 0.9), (1, 0))}]))

write_json(f"{BUNDLE}/effect_boss_furious01.material", {
    "shader": PARTICLES, "ints": {"_SrcBlend": 1, "_DstBlend": 1, "_Cull": 2}, "colors": {"_BaseColor": [0.55, 0.06, 0.02]}})
