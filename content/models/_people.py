"""The skeleton of everybody on two legs, and the pieces that most of them are made of. At rest the arms hang down."""

from _figure import *

NECK = (0, 1.36, 0)
FACE = 0.17  # how far the flat of the face lies before the neck
LEATHER, HIDE = rgb(0x7A4E32), rgb(0x523626)


class Person(Figure):
    def __init__(self, name, shoulders=0.26, hips=0.11, legs=0.78, arms=0.48, neck=NECK, top=1.9):
        super().__init__(name)
        self.shin = (legs - 0.1) / 2
        self.on_show = []
        shoulder = neck[1] - 0.11
        self.bone("Bip01", (0, legs + 0.04, 0))
        self.bone("Spine", (0, legs + 0.12, 0), "Bip01")
        self.bone("Head", neck, "Spine")
        self.bone("Cape", (0, shoulder + 0.06, -0.15), "Spine")
        self.bones("Arm", (shoulders, shoulder, 0), "Spine")
        self.bones("Elbow", (shoulders, shoulder - arms / 2, 0), "Arm")
        self.bones("Hand", (shoulders, shoulder - arms, 0), "Elbow")
        self.bones("Leg", (hips, legs, 0), "Bip01")
        self.bones("Knee", (hips, legs - self.shin, 0), "Leg")
        self.bones("Foot", (hips, 0.1, 0), "Knee")
        self.joint("link_righthand", (shoulders, shoulder - arms, 0), "HandR")
        self.joint("link_lefthand", (-shoulders, shoulder - arms, 0), "HandL")
        self.joint("link_forearm", (-shoulders - 0.08, shoulder - arms * 0.8, 0), "ElbowL")
        self.links(top * 0.56, top, (0, top * 0.62, top * 0.3))

    def show(self, link, weapon):
        """A weapon that is only there in "Idle_01", the clip of the previews, which load no equipment."""
        self.on_show.append(link + "_show")
        self.joint(self.on_show[-1], self.joints[link][1], link)
        self.wear(**{self.on_show[-1]: weapon})

    def sizes(self, clip):
        return {joint: [1 if clip == "Idle_01" else 0.001] for joint in self.on_show}

    def settled(self, pose):
        """The longer leg reaches the ground, and the soles lie flat unless the pose turns them."""
        def bends(side):
            thigh, _, spread = added(pose, {"Leg" + side: 0})["Leg" + side]
            return thigh, thigh + pose.get("Knee" + side, 0), spread

        def reach(thigh, shin, spread):
            return self.shin * (math.cos(math.radians(thigh)) + math.cos(math.radians(shin))) * math.cos(math.radians(spread))

        soles = {"Foot" + side: (-bends(side)[1], 0, -bends(side)[2]) for side in "RL"}
        return added(soles | pose, {"lift": max(reach(*bends(side)) for side in "RL") - 2 * self.shin})


def tube(color, *profile, depth=1, sides=8):
    """Through (radius, height), in either order."""
    return lathe(sorted(profile, key=lambda ring: ring[1]), color, sides).scale(1, 1, depth)


def head(skin, ear=0):
    """Without a face. `ear` is the length of pointed ears."""
    skull = tube(skin, (0.07, 0), (0.165, 0.03), (0.23, 0.125), (0.24, 0.3), (0.19, 0.41), (0.07, 0.46), sides=12)
    ears = strand([(0.21, 0.17, 0, 0.05), (0.26 + ear, 0.2 + ear * 0.6, -ear * 0.4, 0)], skin, 4) if ear else \
        blob(0.07, 0.1, 0.07, skin, 6, 3).move(0.24, 0.17)
    nose = cone(0.022, 0.03, shade(skin, 0.94), 4).turn(x=90).move(0, 0.135, FACE)
    return skull.bend(lambda p: (p[0], p[1], min(p[2] + max(0.12 - p[1], 0) * 0.55, FACE))) + pair(ears) + nose + cylinder(0.07, 0.1, skin, 6).move(y=-0.07)


def chest(color, width=0.22, waist=0.16):
    return tube(color, (waist, -0.04), (waist + 0.01, 0.1), (width, 0.27), (width * 0.95, 0.38), (0.09, 0.45), depth=0.75)


def belt(color, radius=0.18, buckle=GOLD):
    return tube(color, (radius, 0.03), (radius, 0.11), depth=0.8) + box(0.08, 0.09, 0.03, buckle).move(0, 0.025, radius * 0.76)


def skirt(color, length, flare, hem=None, waist=0.17):
    shape = tube(color, (waist, 0.06), (waist + 0.04, -0.05), (flare, -length), depth=0.85, sides=10)
    return shape + tube(hem, (flare + 0.004, 0.02 - length), (flare + 0.016, -0.03 - length), depth=0.85, sides=10) if hem else shape


def cape(color, length, width, hem):
    def cloth(top, bottom, tint):
        def point(across, down):
            return (across * (0.17 + (width - 0.17) * down), -length * down, 0.05 * across ** 2 - 0.02 - 0.14 * down +
                    0.03 * down * (abs(across) == 0.5))
        folds = (-1, -0.5, 0, 0.5, 1)
        return sum(polygon([point(a, top), point(b, top), point(b, bottom), point(a, bottom)], tint)
                   for a, b in zip(folds, folds[1:]))
    return (cloth(0, 0.92, color) + cloth(0.92, 1, hem)).two_sided()


def arms(sleeve, forearm, hand, thick=0.062, cuff=None):
    return {"Arm": tube(sleeve, (thick * 0.6, 0.06), (thick * 1.15, 0), (thick, -0.24), sides=6),
            "Elbow": tube(forearm, (thick * 0.6, 0.05), (thick, 0), (cuff or thick * 1.1, -0.19), sides=6),
            "Hand": blob(thick * 2, thick * 2.2, thick * 2.1, hand, 6, 4)}


def legs(trousers, boots, thick=0.085, turn_up=None):
    shaft = tube(boots, (thick * 0.6, 0.06), (thick * 1.02, 0), (thick * 0.8, -0.34), sides=6)
    return {"Leg": tube(trousers, (thick * 0.5, 0.03), (thick * 1.1, -0.14), (thick * 0.92, -0.34), sides=6),
            "Knee": shaft + tube(turn_up, (thick * 1.3, -0.02), (thick * 1.1, -0.11), sides=6) if turn_up else shaft,
            "Foot": tube(boots, (thick * 1.05, -0.1), (thick * 1.05, -0.04), (thick * 0.55, 0.03), depth=1.65).move(z=0.045)}


def gown(color, hem, flare=0.2):
    """Reaches the ankles, and parts with the legs."""
    return {"Leg": tube(color, (0.05, 0), (0.12, -0.17), (flare * 0.8, -0.37)),
            "Knee": tube(color, (flare * 0.72, 0.03), (flare, -0.26)) + tube(hem, (flare + 0.003, -0.25), (flare + 0.012, -0.31))}
