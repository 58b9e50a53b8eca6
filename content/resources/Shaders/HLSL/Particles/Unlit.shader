{
  "program": "Particle",
  "renderQueue": 3000,
  "floats": {"_AlphaClip": 0, "_Cutoff": 0.5, "_QueueOffset": 0, "_Blend": 0, "_Surface": 1, "_Multiplier": 1},
  "ints": {"_SrcBlend": 5, "_DstBlend": 10, "_ZWrite": 0, "_Cull": 0},
  "colors": {"_BaseColor": [1, 1, 1], "_TintColor": [1, 1, 1]},
  "textures": ["_BaseMap", "_MainTex", "_SecondTex", "_ThirdTex"]
}
