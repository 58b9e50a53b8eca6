"""Writes a model as binary glTF 2.0, whose x points to the left and whose colours are linear."""

import functools
import json
import struct

from .palette import BODY, DYED, DYES, PROP
from .vectors import plus, quaternion

FLOAT, BYTE = 5126, 5121
KINDS = {1: "SCALAR", 2: "VEC2", 3: "VEC3", 4: "VEC4", 16: "MAT4"}
EASING_STEPS = 4


def _point(p):
    return (-p[0], p[1], p[2])


def _rotation(degrees):
    x, y, z, w = quaternion(degrees)
    return (x, -y, -z, w)


@functools.cache
def _linear(color):
    return tuple(c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4 for c in color[:3])


def _eased(keys):
    """More keys between these, so that movements set off and arrive softly."""
    yield keys[0]
    for (start, a), (end, b) in zip(keys, keys[1:]):
        for step in range(1, EASING_STEPS + 1):
            t = step / EASING_STEPS
            yield start + (end - start) * t, tuple(x + (y - x) * t * t * (3 - 2 * t) for x, y in zip(a, b))


class Writer:
    def __init__(self, model):
        self.model = model
        self.file = {"asset": {"version": "2.0"}, "scene": 0}
        self.data = bytearray()
        self.meshes, self.materials, self.nodes = {}, {}, {}
        self.joints = {name: i for i, name in enumerate(model.joints)}
        self.add("scenes", {"nodes": [self.node(model)]})
        if any("skin" in node for node in self.file["nodes"]):
            self.skin()
        for clip in model.clips:
            self.animation(clip)

    def add(self, kind, entry):
        self.file.setdefault(kind, []).append(entry)
        return len(self.file[kind]) - 1

    def accessor(self, rows, number=FLOAT, bounded=False):
        flat = [x for row in rows for x in row]
        data = struct.pack(f"<{len(flat)}{'f' if number == FLOAT else 'B'}", *flat)
        view = self.add("bufferViews", {"buffer": 0, "byteOffset": len(self.data), "byteLength": len(data)})
        self.data += data
        entry = {"bufferView": view, "componentType": number, "count": len(rows), "type": KINDS[len(rows[0])]}
        if bounded:
            entry |= {"min": list(map(min, zip(*rows))), "max": list(map(max, zip(*rows)))}
        return self.add("accessors", entry)

    def node(self, node):
        entry = {"name": node.name, "translation": _point(node.at), "rotation": _rotation(node.turn),
                 "scale": node.scale, "extras": node.extras}
        if node.children:
            entry["children"] = [self.node(child) for child in node.children]
        if node.shape and node.shape.faces:
            skinned = any(face.joint for face in node.shape.faces)
            if node.shape not in self.meshes:
                self.meshes[node.shape] = self.mesh(node.name, node.shape, skinned)
            entry |= {"mesh": self.meshes[node.shape]} | ({"skin": 0} if skinned else {})
        place = self.add("nodes", entry)
        self.nodes[node.name] = (place, node)
        return place

    def mesh(self, name, shape, skinned):
        parts = {}
        for face in shape.faces:
            material = face.material or (BODY if skinned else PROP)
            if material.name not in self.materials:
                self.materials[material.name] = self.add("materials", {
                    "name": material.name, "pbrMetallicRoughness": {"metallicFactor": 0}, "extras": material.values})
            parts.setdefault(self.materials[material.name], []).append(face)
        # Without normals, faces are flat.
        return self.add("meshes", {"name": name, "primitives": [
            {"material": material, "attributes": self.attributes(faces, skinned)} for material, faces in parts.items()]})

    def attributes(self, faces, skinned):
        def each_corner(value, number=FLOAT):
            return self.accessor([row for face in faces for row in [value(face)] * 3], number)

        attributes = {"POSITION": self.accessor([_point(p) for face in faces for p in face.corners[::-1]], bounded=True),
                      "COLOR_0": each_corner(lambda face: _linear(tuple(face.color)))}
        if faces[0].material == DYED:
            attributes["TEXCOORD_0"] = each_corner(lambda face: ((face.dye + 0.5) / len(DYES), 0.5))
        if skinned:
            attributes["JOINTS_0"] = each_corner(lambda face: (self.joints[face.joint] if face.joint else 0, 0, 0, 0), BYTE)
            attributes["WEIGHTS_0"] = each_corner(lambda face: (1, 0, 0, 0))
        return attributes

    def skin(self):
        poses = [(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, x, -y, -z, 1) for _, (x, y, z) in self.model.joints.values()]
        self.add("skins", {"joints": [self.nodes[name][0] for name in self.joints],
                           "inverseBindMatrices": self.accessor(poses)})

    def animation(self, clip):
        channels, samplers = [], []
        for path, tracks, convert in (("rotation", clip.turns, lambda node, value: _rotation(plus(node.turn, value))),
                                      ("translation", clip.moves, lambda node, value: _point(plus(node.at, value))),
                                      ("scale", clip.scales, lambda node, value: value)):
            for name, keys in tracks.items():
                place, node = self.nodes[name]
                if all(value == keys[0][1] for _, value in keys):
                    keys = keys[:1]
                keys = list(_eased(keys)) if clip.eased else keys
                channels.append({"sampler": len(samplers), "target": {"node": place, "path": path}})
                samplers.append({"input": self.accessor([(time,) for time, _ in keys], bounded=True),
                                 "output": self.accessor([convert(node, value) for _, value in keys])})
        self.add("animations", {"name": clip.name, "channels": channels, "samplers": samplers, "extras": clip.extras})

    def glb(self):
        text = json.dumps(self.file | ({"buffers": [{"byteLength": len(self.data)}]} if self.data else {})).encode()
        text += b" " * (-len(text) % 4)
        chunks = b"".join(struct.pack("<I", len(data)) + kind + data
                          for kind, data in ((b"JSON", text), (b"BIN\0", self.data)) if data)
        return b"glTF" + struct.pack("<II", 2, 12 + len(chunks)) + chunks
