{
  "program": "Lit",
  "floats": {"_AlphaClip": 0, "_Cutoff": 0.5, "_QueueOffset": 0, "_Blend": 0, "_Surface": 0},
  "ints": {"_SrcBlend": 1, "_DstBlend": 0, "_ZWrite": 1, "_Cull": 2},
  "colors": {"_BaseColor": [1, 1, 1], "_EmissionColor": [0, 0, 0]},
  "textures": ["_BaseMap"]
}
