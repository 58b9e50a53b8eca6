"""What equipment rows and resource rows put into hands."""

from _weapons import *

for name, shape in {"LongSword": LONG_SWORD, "GreatSword": GREAT_SWORD, "Bow": BOW, "Staff": STAFF,
                    "Shield": SHIELD, "RustySword": RUSTY_SWORD}.items():
    lit = Shape(face._replace(material=face.material or BODY) for face in shape.faces)
    Model(f"EM_{name}_001", lit).save("weapons.bundle")
