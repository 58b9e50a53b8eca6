{
  "program": "Unlit",
  "colors": {"_BaseColor": [1, 1, 1]},
  "textures": ["_BaseMap"]
}
