"""Low-polygon models, scenes and pictures from short scripts: see docs/models.md."""

from .files import write, write_json, write_picture
from .model import Model, Node
from .palette import *
from .shapes import Shape, ball, box, cone, cylinder, lathe, polygon, prism, terrain
