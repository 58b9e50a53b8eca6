"""The dummy at which previewed motions aim."""

from kit import *

dummy = ball(0.4, STRAW).speckle() + cylinder(0.06, 0.9, WOOD, sides=5).move(y=-1.2) + cylinder(0.3, 0.06, BARK).move(y=-1.2)
Model("HitObject", dummy, components=[{"class": "BoxCollider"}, {"class": "PreviewHitObject"}]).save("Previewer")
