#!/usr/bin/env python3
"""assemble.py SOURCE OUTPUT: mirrors a folder of content sources, ready to be packed.

An SVG file becomes a PNG, and a folder NAME.atlas of SVG and PNG files becomes an atlas (docs/content.md). Pictures
are kept beside OUTPUT under the hash of their source, so only new and changed ones are drawn.
"""

import hashlib
import json
import math
import re
import shutil
import struct
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

ICON_SIZE = 96  # pixels
GAP = 2  # between sprites, so that none bleeds into its neighbour
MANNER = """.icon {stroke: #141824; stroke-width: 2.5; stroke-linejoin: round; stroke-linecap: round}
.bare {stroke: none} .thin {stroke-width: 1.5} .thick {stroke-width: 5}
.shine {fill: #fff; opacity: .45; stroke: none} .shade {fill: #000; opacity: .25; stroke: none}"""


def palette():
    gradients, styles = "", ""
    for line in Path(__file__).with_name("palette.txt").read_text().splitlines():
        if line and not line.startswith("#"):
            name, light, dark = line.split()
            gradients += (f'<linearGradient id="{name}" x2=".4" y2="1"><stop stop-color="{light}"/>'
                          f'<stop offset="1" stop-color="{dark}"/></linearGradient>')
            styles += (f".{name} {{fill: url(#{name})}} .{name}-light {{fill: {light}}} "
                       f".{name}-dark {{fill: {dark}}} .{name}-line {{fill: none; stroke: {light}}}")
    return f"<defs>{gradients}<style>{MANNER}{styles}</style></defs>"


def render(svg, name, options=()):
    """The PNG file of an SVG text."""
    png = cache / (hashlib.sha1(svg.encode()).hexdigest() + ".png")
    if not png.exists():
        source = cache / (hashlib.sha1(str(name).encode()).hexdigest() + ".svg")  # beside what it refers to
        source.write_text(svg)
        if subprocess.run(["rsvg-convert", *options, "-o", source.with_suffix(".new"), source]).returncode:
            sys.exit(f"{name} cannot be drawn")
        source.with_suffix(".new").replace(png)
        source.unlink()
    return png


def draw(file):
    """The PNG file of a source, and the borders that do not stretch."""
    content = file.read_bytes()
    if content.startswith(b"\x89PNG\r\n"):
        png = cache / (hashlib.sha1(bytes(file) + content).hexdigest() + ".png")  # an atlas finds it there
        png.write_bytes(content)
        return png, []
    svg = content.decode(errors="replace")
    root = re.search(r"<svg\b[^>]*>", svg) or sys.exit(f"{file} is neither an SVG nor a PNG picture")
    attributes = dict(re.findall(r'([\w-]+)="([^"]*)"', root[0]))
    is_icon = "icon" in attributes.get("class", "").split() and "width" not in attributes
    png = render(svg[:root.end()] + PALETTE + svg[root.end():], file, ["-w", str(ICON_SIZE)] * is_icon)
    borders = [int(number) for number in attributes.get("data-slice", "").split()]
    return png, borders * 4 if len(borders) == 1 else borders


def pack(sprites, folder):
    """Lays each sprite as far up as there is room, the tallest first."""
    sizes = {name: struct.unpack(">II", png.read_bytes()[16:24]) for name, (png, _) in sprites.items()}
    area = sum((w + GAP) * (h + GAP) for w, h in sizes.values())
    width = max(math.isqrt(area * 5 // 4), *(w + 2 * GAP for w, _ in sizes.values()))
    free, boxes, images = [GAP] * width, {}, ""  # from where on each column is free
    for name in sorted(sizes, key=lambda name: (-sizes[name][1], name)):
        (w, h), (png, borders) = sizes[name], sprites[name]
        steps = [x for x in range(GAP, width - w - GAP + 1) if x == GAP or free[x] != free[x - 1]]
        y, x = min((max(free[x:x + w + GAP]), x) for x in steps)
        free[x:x + w + GAP] = [y + h + GAP] * (w + GAP)
        boxes[name] = [x, y, w, h, *borders]
        images += f'<image href="{png.name}" x="{x}" y="{y}" width="{w}" height="{h}"/>'
    right = max(x + w + GAP for x, _, w, *_ in boxes.values())
    sheet = f'<svg xmlns="http://www.w3.org/2000/svg" width="{right}" height="{max(free)}">{images}</svg>'
    texture = folder.stem + "Sprites.png"
    shutil.copy(render(sheet, folder), target(folder).with_name(texture))
    target(folder).write_text(json.dumps({"texture": texture, "sprites": boxes}))


def atlas_of(file):
    return next((folder for folder in file.parents if folder.suffix == ".atlas"), None)


def target(path):
    result = output / path.relative_to(source)
    result.parent.mkdir(parents=True, exist_ok=True)
    return result


source, output = map(Path, sys.argv[1:])
cache = output.with_name(output.name + "-drawn")
cache.mkdir(parents=True, exist_ok=True)
shutil.rmtree(output, ignore_errors=True)
PALETTE = palette()

files = [file for file in sorted(source.rglob("*")) if file.is_file()]
pictures = [file for file in files if file.suffix in (".svg", ".png") or atlas_of(file)]
atlases = {}
with ThreadPoolExecutor() as pool:
    for file, drawn in zip(pictures, pool.map(draw, pictures)):
        atlas = atlas_of(file)
        if not atlas:
            shutil.copy(drawn[0], target(file).with_suffix(".png"))
        elif atlases.setdefault(atlas, {}).setdefault(file.stem, drawn) is not drawn:
            sys.exit(f"{file}: its atlas has another sprite of this name")
    list(pool.map(pack, atlases.values(), atlases))
for file in set(files) - set(pictures):
    shutil.copy(file, target(file))
