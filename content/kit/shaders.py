"""The shaders that the game knows by name: the file of each in the bundle "shaders", and the one it draws like."""

CHARACTER, PROPS, PARTICLES = "HLSL/Character/Lit", "HLSL/Environment/Props Lit", "HLSL/Particles/Unlit"

SHADERS = {
    CHARACTER: ("CharacterLit", CHARACTER),
    CHARACTER + "(Array)": ("CharacterLitArray", CHARACTER),
    CHARACTER + "(High Quality)": ("CharacterHighLit", CHARACTER),
    CHARACTER + "(High Quality)(Array)": ("CharacterHighLitArray", CHARACTER),
    CHARACTER + "(Mid Quality)": ("CharacterMidLit", CHARACTER),
    CHARACTER + "(Mid Quality)(Array)": ("CharacterMidArrayLit", CHARACTER),
    CHARACTER + "(Low Quality)": ("CharacterLowLit", CHARACTER),
    CHARACTER + "(Low Quality)(Array)": ("CharacterLowArrayLit", CHARACTER),
    "HLSL/Character/Hair Lit": ("HairLit", CHARACTER),
    PROPS: ("EnvironmentLit", PROPS),
    **{f"HLSL/Environment/Terrain/{n} Textures": (f"TerrainLit_{n}Tex", PROPS) for n in (2, 3, 4)},
    "HLSL/Nature/Grass Lit": ("GrassLit", PROPS),
    "HLSL/Nature/Tree Lit": ("TreeLit", PROPS),
    "HLSL/Transparent": ("Transparent", "HLSL/Transparent"),
    "HLSL/Unlit": ("Unlit", "HLSL/Unlit"),
    PARTICLES: ("ParticlesUnlit", PARTICLES),
    "Quorvel/FX/Particle_Basic": ("Particle_Basic", PARTICLES),
    "Unlit/WaterFoamShader": ("WaterFoamShader", PARTICLES),
    "Unlit/WaterShaderGrab": ("WaterShaderGrab", PARTICLES),
    "Unlit/CollisionBoxGuide": (None, PARTICLES),
    "Unlit/CollisionCircleGuide": (None, PARTICLES),
    "Hidden/ScreenFocuser": (None, PARTICLES),
}
