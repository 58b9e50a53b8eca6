{
  "program": "SeeThrough",
  "renderQueue": 3000,
  "floats": {"_AlphaStrength": 0, "_Cutoff": 0.5},
  "colors": {"_BaseColor": [1, 1, 1]},
  "textures": ["_BaseMap"]
}
