"""The bundle "motion_all" (docs/motions.md). The blow of every clip lands at half its length."""

from _effects import *


def item(kind, time, **fields):
    return node(kind, components=[{"class": kind, "firetime": time, **fields}])


def motion(name, state, length, *items, loop=False, **attack):
    animation = item("PlayAnimator", 0, duration=length, AnimationStateName=state, TransitionDuration=0.1)
    track = node("Track", animation, *items, components=[{"class": "ActorItemTrack"}])
    group = node("Actor", track, components=[{"class": "ActorTrackGroup", "extensionProvider": attack}])
    write_json(f"motion_all.bundle/{name}.template",
               node(name, group, components=[{"class": "TimelineMotion", "duration": length, "isLooping": loop}]))


def effect(name):
    return ["effect_prefabs", name]


def clip(name):
    return ["sound_sound", name]


def sound(time, name):
    return item("PlayOneShotAudioEvent", time, AudioAsset=clip(name))


def show(time, name, at=(0, 0, 0), turn=(0, 0, 0)):
    """It outlasts the motion."""
    return item("SimulateEffectSystem", time, duration=0.4, EffectAsset=effect(name), LifeType="CONTROL_BY_SELF",
                DestroyTime=2.5, LocalPosition=at, LocalRotation=turn)


def impact(name, noise="hit"):
    return {"EnemyEffect": effect(name), "EnemySound": clip(noise)}


def hit(time, *looks):
    return item("HitEvent", time, HitEffect=impact(*looks))


def shoot(time, name, looks, **flight):
    return item("ProjectileLauncher", time, EffectAsset=effect(name), HitEffect=looks,
                flight={"FlightTime": 0.3, "StartLocalPosition": [0, 1.25, 0.7], **flight})


def light(color):
    return item("SetDynamicLight", 0.2, duration=0.8, StartColor=color, Intensity=0, Range=5, LocalPosition=[0, 1.6, 0.8],
                IntensityCurve=curve((0, 0), (0.4, 3), (1, 0)))


def area(radius, color):
    return {"ShapeSettings": {"CollisionShape": "CIRCLE", "Length": radius, "Wide": 360}, "IsGuideEnable": True,
            "GuideColor": color + (0.55,)}


motion("Run_Steps", "Run", 2.4, *(item("PlayInteractionAudioEvent", 0.15 + 0.3 * step, AudioAsset=clip("step_ground"))
                                  for step in range(8)), loop=True)

COMBO = [("01", "Attack_01_01", 0.8), ("02", "Attack_01_02", 0.8), ("03", "Attack_01_03", 0.8), ("Critical", "Attack_Critical", 1)]
for (step, state, length), roll in zip(COMBO, (-42, 195, 15, -40)):
    moment, heavy = length / 2, step == "Critical"
    noise = "hit_critical" if heavy else "hit"
    motion(f"Blow_{step}", state, length, sound(moment - 0.15, "swing_heavy" if heavy else "swing"),
           show(moment - 0.1, "Effect_Slash_Heavy" if heavy else "Effect_Slash", (0, 1.6 if heavy else 1.2, 0.1), (0, 0, roll)),
           hit(moment, "Effect_Hit_Heavy" if heavy else "Effect_Hit", noise))
    for name, shot, looks, start in (("Arrow", "Effect_Arrow", "Effect_Hit", "bow"), ("Fire", "Effect_Bolt_Fire", "Effect_Hit_Fire", "spell"),
                                     ("Dark", "Effect_Bolt_Dark", "Effect_Hit_Dark", "spell")):
        motion(f"{name}_{step}", state, length, sound(moment - 0.05, start),
               shoot(moment, shot, impact("Effect_Hit_Heavy" if heavy else looks, noise)))

motion("Bite", "Attack_01_01", 0.8, hit(0.4, "Effect_Hit", "bite"))
motion("Smash", "Attack_01_01", 0.8, sound(0.25, "swing_heavy"), hit(0.4, "Effect_Hit", "bash"))

motion("Skill_FlyingBlade", "Skill_01_Action", 1, sound(0.35, "swing_heavy"), item(
    "ProjectileLauncher", 0.42, HitEffect=impact("Effect_Hit_Holy", "hit_critical"),
    flight={"ResourceType": "INTERNAL", "InternalResourcePath": "link_righthand", "FlightTime": 0.3, "ReturnFlightTime": 0.4,
            "RotationAxis": "Y", "SpeedToRotate": 16, "ReturnMovementType": "CURVE",
            "back": {"HorizontalCurve": {"keys": [[0, 0, 0, 5], [0.5, 1.3, 0, 0], [1, 0, -5, 0]]}}}))
motion("Skill_Whirlwind", "Skill_03_Action", 1, sound(0.3, "swing_heavy"), show(0.36, "Effect_Whirl"), **area(4, EMBER))
motion("Skill_PiercingShot", "Skill_01_Action", 1, sound(0.45, "bow"),
       shoot(0.5, "Effect_Arrow_Piercing", impact("Effect_Hit_Heavy", "hit_critical"), StartLocalPosition=[0, 0.95, 0.7]))
motion("Skill_ShadowBolt", "Skill_01_Action", 1, sound(0.4, "spell"), light(AMETHYST),
       shoot(0.5, "Effect_Bolt_Shadow", impact("Effect_Hit_Dark", "blast"), MovementType="CURVE",
             outward={"VerticalCurve": {"keys": [[0, 0, 0, 4], [0.5, 1, 0, 0], [1, 0, -4, 0]]}}))
motion("Skill_FlameNova", "Skill_03_Action", 1, sound(0.42, "blast"), show(0.42, "Effect_Nova"), **area(5, RED))

for name, color in {"Gold": GOLD, "Red": EMBER, "Green": LIME, "Violet": AMETHYST, "Blue": FROST}.items():
    motion(f"Buff_{name}", "Skill_02_Action", 1, sound(0.2, "sparkle"), show(0.15, f"Effect_Cast_{name}"), light(color))
