"""The bundle "shaders"."""

from kit import write_json
from kit.shaders import PARTICLES, SHADERS

for file, like in SHADERS.values():
    if file:
        write_json(f"shaders.bundle/{file}.shader", {"like": like})
write_json("effect_prefabs.bundle/ParticlesUnlit.shader", {"like": PARTICLES})

# What the first blow of a fight would otherwise wait for.
lights = [], ["Shadowed"], ["Lamps"], ["Lamps", "Shadowed"]
bodies = [["Lit", "Skinned", *light, *effect] for light in lights for effect in ([], ["Glow"], ["Dissolve"])]
write_json("shaders.bundle/ShaderVariant.shadervariants", bodies + [["Layer1"], ["Layer1", "Weighted"]])
