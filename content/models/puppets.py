"""The puppets of the cards: small creatures that hover beside their owner."""

from _figure import *

ORANGE, NIGHT, PAPER = rgb(0xF08A3C), rgb(0x4B3A78), rgb(0xF5E6C8)


def hover(name, flaps=3, **shapes):
    """It hovers about its origin. A shape for "Wing" serves both sides."""
    pet = Figure(name)
    pet.bone("Bip01", (0, 0, 0))
    pet.bone("Head", (0, 0.1, 0.03), "Bip01")
    pet.bone("Tail", (0, -0.06, -0.07), "Bip01")
    pet.bones("Wing", (0.06, 0.06, -0.06), "Bip01")
    pet.links(0, 0.35, (0, 0.15, 0.2))
    pet.wear(**shapes)
    pet.cycle("Idle_01", 1.2, lambda phase: both(Wing=(0, 22 + 30 * wave(flaps * phase), 22 * wave(flaps * phase + 0.25))) | dict(
        Bip01=12, Head=(-10, 8 * wave(phase), 0), Tail=(0, 25 * wave(phase), 0), lift=0.03 * wave(phase)), steps=24)
    pet.publish(f"pets/{name[3].lower()}_types")


def front(shape, color, limit=0.6):
    return shape.paint(lambda face: color if face.normal[2] > limit else face.color)


def bat_wing(color):
    return polygon([(0, 0, 0), (0.12, 0.12, 0), (0.27, 0.08, 0), (0.2, -0.04, 0), (0.08, -0.07, 0)], color).two_sided()


def feathers(color, length=0.2):
    return blob(length, 0.12, 0.03, color, 6, 4).turn(z=20).move(length / 2, 0, 0)


def feet(color, y=-0.12):
    return pair(blob(0.06, 0.06, 0.09, color, 5, 3).move(0.06, y, 0.04) + strand([(0.06, y, 0.03, 0.02), (0.035, y + 0.08, 0, 0.02)], color, 4))


def dragon(name, skin, belly, wing, horns):
    hover(name, Bip01=front(blob(0.2, 0.25, 0.2, skin), belly) + feet(skin, -0.11) +
          pair(blob(0.04, 0.04, 0.08, skin, 5, 3).move(0.07, 0.02, 0.09)),
          Head=blob(0.25, 0.21, 0.22, skin).move(y=0.08) + blob(0.15, 0.09, 0.13, mix(skin, belly, 0.5), 6, 4).move(0, 0.04, 0.1) +
          eyes(0.06, 0.11, 0.088, 0.065, SNOW) + pair(strand([(0.06, 0.16, -0.01, 0.028), (0.09, 0.26, -0.06, 0)], horns, 4)),
          Tail=strand([(0, 0, 0, 0.05), (0, -0.06, -0.11, 0.03), (0, -0.02, -0.21, 0.012)], skin) + gem(0.045, wing).move(0, 0, -0.23),
          Wing=bat_wing(wing))


dragon("Mc_Dragon_001", TEAL, SAND, FLAME, GOLD)
dragon("Mc_Dragon_002", SKY, SNOW, BLUE, TEAL)

hover("Mc_Fox_001", Bip01=front(blob(0.18, 0.22, 0.19, ORANGE), SNOW) + feet(DARK),
      Head=blob(0.25, 0.2, 0.21, ORANGE).move(y=0.08) + blob(0.12, 0.08, 0.12, SNOW, 6, 4).move(0, 0.03, 0.1) +
      blob(0.035, 0.03, 0.03, DARK, 5, 3).move(0, 0.05, 0.165) + eyes(0.062, 0.1, 0.085, 0.055, GOLD) +
      pair(cone(0.055, 0.14, ORANGE, 4).scale(1, 1, 0.5).turn(z=-14).move(0.075, 0.14, 0) +
           cone(0.03, 0.09, DARK, 4).scale(1, 1, 0.5).turn(z=-14).move(0.077, 0.145, 0.018)),
      Tail=strand([(0, 0, 0, 0.04), (0, 0, -0.12, 0.085), (0, 0.08, -0.23, 0.07)], ORANGE, 7) +
      strand([(0, 0.08, -0.23, 0.07), (0, 0.17, -0.29, 0)], SNOW, 7),
      Wing=polygon([(0, 0, 0), (0.08, 0.13, 0), (0.2, 0.14, 0), (0.13, 0.03, 0)], FLAME).two_sided())

hover("Mc_Owl_001", flaps=2, Bip01=front(blob(0.25, 0.29, 0.22, PAPER), WOOD, 0.75) + feet(FLAME, -0.15),
      Head=blob(0.27, 0.2, 0.22, PAPER).move(y=0.07) +
      pair(cylinder(0.065, 0.03, SNOW).turn(x=90).move(0.062, 0.09, 0.085) + cone(0.035, 0.09, WOOD, 4).turn(z=-25).move(0.08, 0.14, 0.03)) +
      pair(blob(0.06, 0.06, 0.03, DARK, 6, 4).move(0.062, 0.09, 0.125)) + cone(0.025, 0.06, FLAME, 4).turn(x=150).move(0, 0.07, 0.13),
      Tail=blob(0.12, 0.03, 0.14, WOOD, 6, 3).move(0, -0.04, -0.08), Wing=feathers(WOOD, 0.22))

hover("Mc_Bee_001", flaps=6, Bip01=blob(0.22, 0.22, 0.26, GOLD, 8, 7).paint(lambda face: DARK if face.middle[2] % 0.1 > 0.05 else GOLD),
      Head=blob(0.2, 0.18, 0.18, GOLD).move(0, 0.05, 0.08) + eyes(0.06, 0.07, 0.15, 0.06, SNOW) +
      pair(strand([(0.03, 0.12, 0.1, 0.012), (0.07, 0.22, 0.14, 0.01)], DARK, 4) + blob(0.035, 0.035, 0.035, DARK, 5, 3).move(0.07, 0.22, 0.14)),
      Tail=cone(0.04, 0.1, DARK, 5).turn(x=-90).move(0, 0.04, -0.05),
      Wing=polygon([(0, 0, 0), (0.05, 0.14, 0), (0.17, 0.18, 0), (0.22, 0.1, 0), (0.12, 0, 0)], HAZE).two_sided())

hover("Mc_Ghost_001", flaps=1, Bip01=lathe([(0.05, 0.12), (0.12, 0.06), (0.14, -0.08), (0.17, -0.2), (0.1, -0.17), (0, -0.1)][::-1], SNOW, 9),
      Head=blob(0.26, 0.25, 0.24, SNOW).move(y=0.05) + pair(blob(0.045, 0.07, 0.03, DARK, 6, 4).move(0.05, 0.08, 0.115) +
                                                            blob(0.04, 0.02, 0.02, PINK, 5, 3).move(0.085, 0.03, 0.105)) +
      blob(0.035, 0.05, 0.02, DARK, 6, 4).move(0, 0.005, 0.12),
      Tail=strand([(0, -0.05, 0.03, 0.06), (0, -0.15, -0.05, 0.04), (0, -0.2, -0.13, 0)], SNOW),
      Wing=blob(0.12, 0.06, 0.06, SNOW, 6, 4).move(0.1, -0.04, 0.06))

hover("Mc_Sheep_001", Bip01=sum(blob(0.13, 0.13, 0.13, SNOW, 6, 4).move(x, y, z) for x in (-0.06, 0.06) for y in (-0.05, 0.05)
                                  for z in (-0.08, 0.04)) + feet(SLATE, -0.13),
      Head=blob(0.19, 0.2, 0.17, SLATE).move(0, 0.05, 0.06) + eyes(0.05, 0.07, 0.125, 0.055, SNOW) + blob(0.2, 0.1, 0.16, SNOW, 7, 4).move(0, 0.14, 0.03) +
      pair(blob(0.1, 0.045, 0.03, SLATE, 5, 3).turn(z=-20).move(0.12, 0.07, 0.04)),
      Tail=blob(0.08, 0.08, 0.08, SNOW, 6, 4).move(0, 0.04, -0.07), Wing=feathers(HAZE, 0.16))

hover("Mc_Bat_001", flaps=4, Bip01=front(blob(0.17, 0.2, 0.17, NIGHT), VIOLET),
      Head=blob(0.23, 0.2, 0.2, NIGHT).move(y=0.06) + eyes(0.055, 0.09, 0.08, 0.06, GOLD) +
      pair(cone(0.06, 0.16, NIGHT, 4).scale(1, 1, 0.5).turn(z=-18).move(0.07, 0.12, 0) + cone(0.012, 0.04, SNOW, 3).turn(x=180).move(0.025, 0.02, 0.095)),
      Tail=cone(0.03, 0.08, NIGHT, 4).turn(x=-110), Wing=bat_wing(VIOLET).scale(1.25))

hover("Mc_Jelly_001", flaps=1, Bip01=sum(strand([(0.06, 0.02, 0, 0.022), (0.08, -0.1, 0, 0.018), (0.05, -0.24, 0, 0)], TEAL, 5).turn(y=turn)
                                           for turn in range(0, 360, 60)),
      Head=lathe([(0.06, -0.02), (0.17, -0.03), (0.16, 0.08), (0.09, 0.16), (0, 0.18)], VIOLET, 10) + eyes(0.06, 0.04, 0.14, 0.06, SNOW) +
      sum(gem(0.02, PINK).move(0.1, 0.12, 0).turn(y=turn) for turn in range(0, 360, 72)),
      Tail=strand([(0, 0.04, 0.05, 0.02), (0, -0.1, 0.02, 0.03), (0, -0.26, -0.03, 0)], PINK, 5),
      Wing=polygon([(0, 0, 0), (0.12, 0.05, 0), (0.14, -0.05, 0)], TEAL).two_sided())

hover("Mc_Imp_001", Bip01=blob(0.13, 0.17, 0.13, BRICK) + feet(BRICK, -0.1),
      Head=sum(blob(0.15, 0.22, 0.13, RED, 7, 5).move(0, 0.08, 0.05).turn(y=turn) for turn in range(0, 360, 60)) +
      cylinder(0.02, 0.08, BARK, 5).move(y=0.17) +
      (pair(cone(0.035, 0.06, FLAME, 3).move(0.05, 0.08, 0.115)) + box(0.1, 0.025, 0.02, FLAME).move(0, 0.025, 0.12)).made_of(GLOW),
      Tail=strand([(0, 0, 0, 0.02), (0, -0.05, -0.1, 0.015), (0, 0.04, -0.18, 0.012)], BRICK, 5) + gem(0.035, RED).move(0, 0.06, -0.19),
      Wing=bat_wing(BRICK).scale(0.7))

hover("Mc_Star_001", flaps=2, Bip01=around(cone(0.07, 0.14, GOLD, 4).scale(1, 1, 0.6).move(y=0.07).turn(x=-90), 5).turn(x=90) + blob(0.2, 0.2, 0.1, GOLD),
      Head=eyes(0.04, -0.06, 0.025, 0.05, SNOW) + blob(0.03, 0.015, 0.02, DARK, 5, 3).move(0, -0.115, 0.025),
      Tail=sum(gem(0.035 - 0.008 * i, FLAME).move(0.02 * (-1) ** i, 0.03, -0.08 - 0.07 * i) for i in range(4)).made_of(GLOW),
      Wing=gem(0.03, HAZE).move(0.16, 0.02, 0.06))

hover("Mc_Chick_001", flaps=5, Bip01=front(blob(0.24, 0.24, 0.23, GOLD), PAPER, 0.8) + feet(ORANGE, -0.13),
      Head=blob(0.21, 0.2, 0.2, GOLD).move(y=0.07) + eyes(0.055, 0.09, 0.08, 0.05, SNOW) + cone(0.03, 0.07, ORANGE, 4).turn(x=90).move(0, 0.06, 0.09) +
      sum(blob(0.035, 0.07, 0.05, RED, 5, 3).move(0, 0.18, z) for z in (-0.02, 0.03)),
      Tail=sum(blob(0.04, 0.03, 0.14, FLAME, 5, 3).turn(x=35, y=turn).move(0, 0.05, -0.08) for turn in (-25, 0, 25)), Wing=feathers(FLAME, 0.17))
