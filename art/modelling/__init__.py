"""Shapes, colours, ambient occlusion and export for every model that the art scripts build.

Build in metres, the kart's left along +x, forward along -y, up along +z. The exporter writes this
as glTF's axes (left +x, up +y, forward +z), and the game turns those into its own.
"""
from modelling.gltf import add_clip, export
from modelling.materials import linear, material, rgb
from modelling.model import Model, add_lod, new_scene, node, recolour
from modelling.occlusion import bake_occlusion
from modelling.shapes import (around, ball, box, curve, fibonacci_sphere, gem, lathe, lettering,
                              loft, plate, ring, sector, slab, smoothstep, star, tube)
