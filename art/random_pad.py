"""A speed pad of 4 x 6 m whose strength changes. Its floor and a sign hovering above it show the level: one, two or
three arrows, each number in its own colour."""
import numpy as np

import modelling as art
import png

# Bottom and top colour of each level.
LEVEL_COLOURS = (('#12B85A', '#8DF56B'), ('#1D5BF0', '#4FD2FF'), ('#E81F4F', '#FF9A3D'))
SIZE = 256


def inside(distance):
    """1 inside an edge, where the distance is negative, with a soft border of one pixel."""
    return np.clip(0.5 - distance * SIZE / 2, 0, 1)[..., None]


def panel(arrows, below, above):
    """A rounded tile with a white rim and arrows that point up."""
    x, y = np.meshgrid(np.linspace(-1, 1, SIZE), np.linspace(1, -1, SIZE))
    below, above = 255 * art.rgb(below), 255 * art.rgb(above)
    tile = np.hypot(np.maximum(abs(x) - 0.68, 0), np.maximum(abs(y) - 0.68, 0)) - 0.3
    colour = below + (above - below) * ((y + 1) / 2)[..., None]**1.5
    thickness = (0.2, 0.15, 0.115)[arrows - 1]
    for number in range(arrows):
        middle = (number - (arrows - 1) / 2) * thickness * 3.8 + 0.2
        arrow = np.maximum((abs(y + 0.7 * abs(x) - middle) - thickness) / 1.22, abs(x) - 0.6)
        colour += (below * 0.55 - colour) * inside(arrow - 0.035)
        colour += (255 - colour) * inside(arrow)
    colour += (255 - colour) * inside(-tile - 0.07)
    return np.dstack([colour, inside(tile) * 255]).round().astype(np.uint8)


def textured_sheet(name, corners, parent=None):
    """A sheet that shows a whole texture; its vertices start at the texture's lower left."""
    sheet = art.Model(name)
    sheet.add((corners, [(0, 1, 2, 3)]), '#FFFFFF', material='Glow')
    mesh = sheet.build(parent).data
    uv_layer = mesh.uv_layers.new()
    for loop in mesh.loops:
        point = np.array(mesh.vertices[loop.vertex_index].co)
        corner = np.linalg.norm(np.array(corners) - point, axis=1).argmin()
        uv_layer.data[loop.index].uv = ((0, 0), (1, 0), (1, 1), (0, 1))[corner]


def model():
    art.new_scene()
    plate = art.Model('BoostZoneInFrame')
    plate.add(art.box(4.0, 6.0, 0.04, top=0.96), '#2B2560', at=(0, 0, 0.02))
    plate.build()
    textured_sheet('Floor', [(1.8, 2.8, 0.06), (-1.8, 2.8, 0.06), (-1.8, -2.8, 0.06), (1.8, -2.8, 0.06)])
    # High enough for the camera to pass underneath.
    sign = art.node('Sign', at=(0, 0, 4.9))
    textured_sheet('Face', [(1.4, 0, -1.4), (-1.4, 0, -1.4), (-1.4, 0, 1.4), (1.4, 0, 1.4)], sign)
    light = art.Model('Light')
    for side in (-2, 2):
        wall = [(side, -3, 0), (side, 3, 0), (side, 3, 1.5), (side, -3, 1.5)]
        light.add((wall, [(0, 1, 2, 3)]), material='Flame')
    art.recolour(light.build(), lambda point: (1, 1, 1, 0.8 if point.z < 0.1 else 0.0))
    art.export('Effects/RandomPad.glb')


def make():
    for number, colours in enumerate(LEVEL_COLOURS, 1):
        png.write(f'Effects/RandomPad{number}', panel(number, *colours))
    model()
