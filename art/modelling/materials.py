"""Colours, and the materials that all models share."""
import bpy
import numpy as np

PALETTE = dict(red='#FF3A2E', coral='#FF7A59', orange='#FF9A2E', yellow='#FFC93A', cream='#FFF4DF',
               white='#FFFFFF', navy='#2B3358', ink='#20243F', steel='#8C97B8', silver='#C9D2E6',
               tyre='#2E3248', wall='#434863', teal='#19B9B2', mint='#7FE3C4', sky='#56B8FF',
               blue='#3B7BF2', violet='#8B62E0', pink='#FF9CC2', brown='#7A3E2B', glass='#5FD6FF')


def rgb(colour: str) -> np.ndarray:
    """Converts a palette name or '#RRGGBB' to red, green and blue from 0 to 1, as used in
    textures."""
    text = PALETTE.get(colour, colour)
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def linear(colour: str) -> tuple[float, float, float, float]:
    """Converts a palette name or '#RRGGBB' to linear red, green, blue and alpha, as used in
    vertices."""
    return tuple(c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055)**2.4
                 for c in rgb(colour).tolist()) + (1.0,)


def material(name: str) -> bpy.types.Material:
    """Returns the material with this name. There are few, so that a kart costs few draw calls.

    Parts is used for nearly everything, and takes its colours from the vertices. Paint_BB is
    bodywork: its vertices are white, and a livery sets its colour. Glow, Signs and Facade are
    unlit. Flame and Shade are unlit and transparent.
    """
    found = bpy.data.materials.get(name)
    if found:
        return found
    made = bpy.data.materials.new(name)
    made.use_nodes = made.use_backface_culling = True
    nodes, links = made.node_tree.nodes, made.node_tree.links
    if name in ('Glow', 'Signs', 'Facade', 'Flame', 'Shade'):
        nodes.remove(nodes['Principled BSDF'])
        glow = nodes.new('ShaderNodeBackground')    # the exporter interprets this as "unlit"
        glow.inputs['Color'].default_value = linear('white')
        links.new(glow.outputs[0], nodes['Material Output'].inputs[0])
        made.blend_method = 'BLEND' if name in ('Flame', 'Shade') else 'OPAQUE'
        return made
    is_paint = name == 'Paint_BB'
    if is_paint:
        made['paint'] = 1
    surface = nodes['Principled BSDF']
    surface.inputs['Roughness'].default_value = 0.28 if is_paint else 0.5
    # The exporter only recognises this setup: a Mix node with the material's colour in input 6 and
    # the vertex colours in 7.
    vertices = nodes.new('ShaderNodeVertexColor')
    vertices.layer_name = 'Col'
    product = nodes.new('ShaderNodeMix')
    product.data_type, product.blend_type = 'RGBA', 'MULTIPLY'
    product.inputs[0].default_value = 1
    product.inputs[6].default_value = linear('red' if is_paint else 'white')
    links.new(vertices.outputs['Color'], product.inputs[7])
    links.new(product.outputs[2], surface.inputs['Base Color'])
    return made
