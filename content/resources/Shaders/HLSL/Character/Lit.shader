{
  "like": "HLSL/Environment/Props Lit",
  "floats": {"_SetStatus": 0, "_DissolveAmount": 0, "_RimPower": 1, "_RimIntensity": 0},
  "colors": {"_DissolveColor": [1, 1, 1], "_RimColor": [1, 1, 1], "_StatusColor": [1, 1, 1],
             "_MaskSkinColor": [1, 1, 1], "_MaskPartsColor": [1, 1, 1]},
  "textures": ["_DisolveGuide", "_BurnRamp"]
}
