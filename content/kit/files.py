"""Writes below the folder that the build names as the script's argument."""

import json
import struct
import sys
import zlib
from pathlib import Path


def write(path, data):
    file = Path(sys.argv[1], path)
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_bytes(data)


def write_json(path, value):
    write(path, json.dumps(value).encode())


def write_picture(path, width, height, color):
    """A PNG of color(u, v): red, green, blue and alpha. All go from 0 to 1, v from the bottom."""
    def chunk(kind, data):
        return struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))

    rows = (b"\0" + bytes(round(255 * min(max(part, 0), 1))
                          for x in range(width) for part in color((x + 0.5) / width, 1 - (y + 0.5) / height))
            for y in range(height))
    write(path, b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)) +
          chunk(b"IDAT", zlib.compress(b"".join(rows))) + chunk(b"IEND", b""))
