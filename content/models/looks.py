"""The faces and hair styles among which players choose. Their rows are in figures.rows."""

from _looks import *

FACES = {
    "M1": face(BLUE), "M2": face(WOOD, lid=0.6, frown=0.016, smile=0, scar=True),
    "M3": face(LEAF, frown=-0.008, smile=0.022, blush=True), "M4": face(VIOLET, lid=0.5, frown=0.01, paint=BLUE),
    "F1": face(LEAF, lashes=True, blush=True), "F2": face(VIOLET, lid=0.6, frown=0.008, lashes=True),
    "F3": face(BLUE, frown=-0.008, smile=0.022, lashes=True, blush=True),
    "F4": face(FLAME, lid=0.7, frown=0.014, smile=0.002, lashes=True, paint=RED),
}
STYLES = {"Swept": swept, "Spiky": spiky, "Long": long, "Bearded": bearded, "Ponytail": ponytail, "Bunches": bunches}
COLORS = {"Brown": 0x7B4A2D, "Blond": 0xEBC15C, "Red": 0xC9502E, "Black": 0x37344A, "Silver": 0xDDE2EE}


def publish(name, shape):
    part = Model(name)
    part.joint("Head", NECK)
    part.add(name + "_Mesh", shape.move(*NECK).on("Head"))
    part.save("pc_all.bundle", also=[f"{name}_lod{level}" for level in range(3)])


for name, shape in FACES.items():
    publish("Face_" + name, shape)
for style, make in STYLES.items():
    for color, code in COLORS.items():
        publish(f"Hair_{style}_{color}", make(rgb(code)).speckle(0.03))
