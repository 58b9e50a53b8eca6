"""Trees of objects with shapes, joints and clips."""

from collections import namedtuple

from .files import write, write_json
from .gltf import Writer
from .vectors import minus, triple

Clip = namedtuple("Clip", "name length turns moves scales eased extras")


class Node:
    """`members` are those of a template's object: layer, tag, active, components. With `solid` the shape is also
    a collider, with `hidden` nothing but that. Nodes that are given the same shape share one mesh."""

    def __init__(self, name, shape=None, at=(0, 0, 0), turn=(0, 0, 0), scale=1, solid=False, hidden=False, **members):
        self.name, self.shape, self.at, self.turn, self.scale = name, shape, at, turn, triple(scale)
        self.extras = members | {key: True for key, on in (("solid", solid or hidden), ("hidden", hidden)) if on}
        self.children = []

    def add(self, *arguments, **options):
        """Makes a child as Node() does, and gives it."""
        self.children.append(Node(*arguments, **options))
        return self.children[-1]


class Model(Node):
    def __init__(self, name, shape=None, **options):
        super().__init__(name, shape, **options)
        self.joints = {}  # name: (node, place in the model)
        self.clips = []

    def joint(self, name, at, parent=None, turn=(0, 0, 0)):
        """`at` is a place in the whole model. Only link points, on which no shape or joint hangs, may be turned."""
        above, origin = self.joints[parent] if parent else (self, (0, 0, 0))
        self.joints[name] = (above.add(name, at=minus(at, origin), turn=turn), at)

    def clip(self, name, length, turns=None, moves=None, scales=None, loop=False, events=(), eased=True):
        """Keys by the name of a joint or node: angles, offsets from its place, sizes. They are a list, spread evenly
        over the clip, or {part of the length: value}. A loop returns to its first key by itself. Keys that lie
        close together need not be `eased`."""
        def timed(keys):
            if isinstance(keys, dict):
                return sorted(({1: keys[min(keys)]} | keys if loop else keys).items())
            keys = list(keys) + list(keys[:1] if loop or len(keys) == 1 else [])
            return [(i / (len(keys) - 1), key) for i, key in enumerate(keys)]

        tracks = ({node: [(part * length, triple(value)) for part, value in timed(keys)]
                   for node, keys in (kind or {}).items()} for kind in (turns, moves, scales))
        extras = {"length": length, "loop": loop, "events": list(events)}
        self.clips.append(Clip(name, length, *tracks, eased, extras))

    def save(self, folder, also=()):
        """Writes FOLDER/NAME.glb. `also` are more names for its template."""
        write(f"{folder}/{self.name}.glb", Writer(self).glb())
        for name in also:
            write_json(f"{folder}/{name}.template", {"name": name, "template": f"{self.name}.template"})
