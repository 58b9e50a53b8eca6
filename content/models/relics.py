"""The relics for which guilds fight: a crystal that floats over its plinth. Fallen pieces lie around it when it is struck down."""

from _figure import *


def crystal(color, height, width):
    facets = lathe([(0, -height / 2), (width, -height * 0.12), (width * 0.8, height * 0.2), (0, height / 2)], color, 6)
    return facets.paint(lambda face: shade(color, 0.86 + 0.2 * face.normal[0] + 0.14 * face.normal[1]))


def relic(number, stone, trim, glow, spikes):
    figure = Figure(f"Mc_Relic_00{number}")
    figure.bone("Bip01", (0, 2, 0))
    figure.bone("Plinth", (0, 0, 0))
    figure.links(2, 3.3, (0, 2, 0.8))
    steps = lathe([(1.25, -0.3), (1.25, 0.18), (1, 0.22), (0.95, 0.42), (0.62, 0.5), (0.5, 0.75), (0.66, 0.86), (0, 0.8)], stone, 8)
    claws = around(strand([(0.5, 0.8, 0, 0.13), (0.78, 1.2, 0, 0.09), (0.62, 1.62, 0, 0)], trim, 4), 4, 45)
    core = crystal(glow, 1.9, 0.42) + around(crystal(mix(glow, WHITE, 0.35), 0.7, 0.13).move(0.62, 0.25), spikes)
    figure.wear(Plinth=steps.speckle() + claws, Bip01=core.made_of(GLOW))
    for name in ("Idle_01", "Walk", "Run"):
        figure.cycle(name, 4, lambda phase: dict(Bip01=(0, 30 * wave(phase), 0), lift=0.06 * wave(phase)))
    rubble = around(ball(0.22, stone, 5, 3).rough(0.06).move(1.6, 0.1) + ball(0.13, glow, 5, 3).rough(0.04).move(1.3, 0.08, 0.5), 5)
    figure.add("Ruin", rubble, active=False,
               components=[{"class": "HolythingChild", "HolythingChildObjectType": "Demolition"}])
    figure.publish("monsters/r_types")


relic(1, STONE, TEAL, mix(SKY, WHITE, 0.35), 3)
relic(2, ROCK, LEAF, mix(MEADOW, WHITE, 0.35), 5)
relic(3, SLATE, GOLD, mix(FLAME, WHITE, 0.25), 8)
