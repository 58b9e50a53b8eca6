"""What effects need of the package: shaders by name, masks, the blob shadow and the ring under a finger."""

import math
import random

from kit import *
from kit.shaders import PARTICLES, SHADERS

for name, (_, like) in SHADERS.items():
    if name != like:
        write_json(f"Shaders/{name}.shader", {"like": like})


def smooth(low, high, x):
    t = min(max((x - low) / (high - low), 0), 1)
    return t * t * (3 - 2 * t)


def noise(cells, u, v):
    """Repeats at the picture's edges."""
    (x, dx), (y, dy) = divmod(u * cells, 1), divmod(v * cells, 1)
    return sum(random.Random(int((x + i) % cells * 97 + (y + k) % cells)).random() *
               smooth(1 - i, i, dx) * smooth(1 - k, k, dy) for i in (0, 1) for k in (0, 1))


def mask(path, alpha):
    """White, with alpha(x, y) of places from -1 to 1."""
    write_picture(path, 128, 128, lambda u, v: (1, 1, 1, alpha(2 * u - 1, 2 * v - 1)))


def guide(reach):
    return (0.3 + 0.7 * smooth(0.7, 0.95, reach)) * smooth(1, 0.96, reach)


write_picture("Shaders/ShaderTexture/dissolveguide.png", 32, 32,
              lambda u, v: (0.75 * noise(4, u, v) + 0.25 * noise(8, u, v),) * 3 + (1,))
write_picture("Shaders/ShaderTexture/burnramp.png", 32, 1, lambda u, v: ((1 - u) ** 2,) * 3 + (1,))
mask("CircleGuideMask.png", lambda x, y: guide(math.hypot(x, y)))
mask("BoxGuideMask.png", lambda x, y: guide(max(abs(x), abs(y))))

mask("ShadowObject/Blob.png", lambda x, y: smooth(1, 0.35, math.hypot(x, y)))
write_json("ShadowObject/ShadowObject.template", {"name": "ShadowObject", "children": [
    # Units flatten the shadow to a fiftieth in height.
    {"name": "Blob", "position": [0, 2, 0], "rotation": [90, 0, 0], "components": [
        {"class": "SpriteRenderer", "picture": "ShadowObject/Blob.png", "size": [1.2, 1.2], "facesCamera": False,
         "color": [0.04, 0.06, 0.12, 0.45], "sortingOrder": -1}]}]})


def spray(name, material, **values):
    once = {"class": "ParticleSystem", "duration": 0.1, "loop": False, "rate": 0, "scaling": "Hierarchy"}
    return {"name": name, "components": [once | values, {"class": "ParticleRenderer", "materials": [material]}]}


mask("UITouch/TouchRing.png", lambda x, y: smooth(0.55, 0.88, math.hypot(x, y)) ** 3 * smooth(0.98, 0.88, math.hypot(x, y)))
write_json("UITouch/TouchRing.material", {"shader": PARTICLES, "textures": {"_BaseMap": "UITouch/TouchRing.png"}})
write_json("UITouch/TouchGlow.material", {"shader": PARTICLES, "ints": {"_SrcBlend": 1, "_DstBlend": 1}})
write_json("UITouch/Effect_UI_ScreenTourch.template", {
    "name": "Effect_UI_ScreenTourch",
    "components": [{"class": "Panel", "depth": 30000}, {"class": "UITouchEffect"}],
    "children": [
        spray("Ring", "UITouch/TouchRing.material", burst=1, startLifetime=0.4, startSpeed=0, startSize=84,
              sizeOverLife={"keys": [[0, 0.2, 0, 2], [1, 1, 0, 0]]}, startColor=SNOW, endColor=GOLD + (0,)),
        spray("Sparks", "UITouch/TouchGlow.material", burst=12, startLifetime=0.45, startSpeed=110, spread=180,
              startSize=16, sizeOverLife={"keys": [[0, 1], [1, 0.3]]}, startColor=SNOW, endColor=FLAME + (0.2,))]})
