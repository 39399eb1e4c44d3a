"""The icons of karts, parts and drivers, rendered from their display templates.

Each kart and driver with a look of its own gets icons: square, with the same lighting, on a
transparent background. `art/make sprites` then packs those in art/sprites.
"""
import json
import math
import pathlib
import sys

import bmesh
import bpy
import numpy as np
from mathutils import Euler, Matrix, Vector

import modelling as art
import png
import preview
import sprites
from driver_standing import SEAT_HEIGHT

ART = pathlib.Path(__file__).resolve().parent
sys.path.append(str(ART.parent / 'tools' / 'tables'))

import drivers
import karts

KARTS, PORTRAITS = ART / 'sprites' / 'Karts', ART / 'sprites' / 'Portraits'
VEHICLES, CHARACTERS = 'Actors/Vehicles/DisPlay/Prefabs/', 'Actors/Characters/DisPlay/Prefabs/'
KART_CAMERA_OFFSET, DRIVER_CAMERA_OFFSET = Vector((-3.5, -3.6, 2.0)), Vector((-1.5, -4.4, 0.55))
CHEST = SEAT_HEIGHT + 0.33    # bottom edge of a head-and-shoulders portrait
PIXELS_PER_UNIT, MARGIN = 2, 0.02
FROM_GAME = Matrix(((-1, 0, 0, 0), (0, 0, -1, 0), (0, 1, 0, 0), (0, 0, 0, 1)))


def placement(entry):
    scale = entry.get('scale', 1)
    turn = Euler([math.radians(a) for a in entry.get('rotation', (0, 0, 0))], 'ZXY')
    local = Matrix.LocRotScale(Vector(entry.get('position', (0, 0, 0))), turn,
                               Vector(scale if isinstance(scale, list) else [scale] * 3))
    return FROM_GAME @ local @ FROM_GAME.inverted()


def instantiate(entry, parent=None):
    """Imports the models of a template's entry and of its active children, placed as in the
    game."""
    root = art.node('~', parent)
    root.matrix_basis = placement(entry)
    if 'template' in entry:
        instantiate(json.loads((png.CONTENT / (entry['template'] + '.json')).read_text()), root)
    if 'model' in entry:
        preview.hang(preview.load(entry['model'] + '.glb'), root)
    for child in entry.get('children', ()):
        if child.get('active', True):
            instantiate(child, root)
    return root


def kart_part(model, parent=None):
    return instantiate(dict(template=VEHICLES + model), parent)


def wheel(model, side, parent=None):
    for tyre in kart_part(model, parent).children_recursive:
        if tyre.type == 'MESH' and not tyre.name.split('.')[0].endswith(side):
            tyre.hide_render = True


def kart(name):
    kart_part('Body' + name)
    kart_part('Spoiler' + name, preview.find('M_Spoiler_C1'))
    for corner in ('FL', 'FR', 'RL', 'RR'):
        wheel('Wheel' + name, corner[-1], preview.find('W' + corner))


def keep_head():
    for obj in drawn():
        groups = {
            g.index
            for g in obj.vertex_groups if g.name.startswith(('Head', 'Ear', 'Eyes', 'Tuft'))
        }
        work = bmesh.new()
        work.from_mesh(obj.data)
        weights = work.verts.layers.deform.active
        bmesh.ops.delete(work, geom=[v for v in work.verts if not groups & set(v[weights].keys())])
        work.to_mesh(obj.data)
        work.free()


def set_up_studio():
    art.new_scene()
    preview.sky_and_sun(sun=(48, 0, -8))
    scene = bpy.context.scene
    sky = next(node for node in scene.world.node_tree.nodes if node.type == 'VALTORGB')
    for stop, colour in zip(sky.color_ramp.elements, ('#F2E9F4', '#DCEBFF')):
        stop.color = art.linear(colour)
    scene.world.node_tree.nodes['Background'].inputs['Strength'].default_value = 0.68
    bpy.data.lights['sun'].energy = 2.3
    bpy.data.lights['sun'].shadow_cascade_max_distance = 9
    scene.camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    scene.collection.objects.link(scene.camera)
    scene.render.engine, scene.render.film_transparent = 'BLENDER_EEVEE', True
    scene.render.dither_intensity, scene.render.filter_size = 0, 1.2
    scene.eevee.taa_render_samples, scene.eevee.shadow_cascade_size = 10, '512'
    scene.eevee.shadow_cube_size = '64'


def clear_studio():
    for obj in list(bpy.data.objects):
        if obj.type not in ('LIGHT', 'CAMERA'):
            bpy.data.objects.remove(obj)
    for action in list(bpy.data.actions):
        bpy.data.actions.remove(action)


def drawn():
    return [obj for obj in bpy.data.objects if obj.type == 'MESH' and not obj.hide_render]


def posed_points():
    graph = bpy.context.evaluated_depsgraph_get()
    return np.array([
        obj.matrix_world @ vertex.co for obj in drawn()
        for vertex in obj.evaluated_get(graph).data.vertices
    ])


def frame(points, towards):
    """Points the camera at these points from the given side, so that they just fill the image."""
    camera = bpy.context.scene.camera
    middle = Vector((points.min(axis=0) + points.max(axis=0)) / 2)
    turn = towards.to_track_quat('Z', 'Y')
    camera.location, camera.rotation_euler = middle + towards, turn.to_euler()
    seen = (points - np.array(camera.location)) @ np.array(turn.to_matrix())
    seen = seen[:, :2] / -seen[:, 2:]
    low, high = seen.min(axis=0), seen.max(axis=0)
    width = (high - low).max() / (1 - 2 * MARGIN)
    camera.data.lens = camera.data.sensor_width / width
    camera.data.shift_x, camera.data.shift_y = (low + high) / 2 / width


def render_icon(path, units, towards, above=-math.inf):
    """Renders an icon. The path is absolute or below content/. Anything lower than `above` may be
    cut off."""
    for obj in bpy.data.objects:
        obj.hide_render |= '_LOD1' in obj.name
    points = posed_points()
    frame(points[points[:, 2] > above], towards)
    render = bpy.context.scene.render
    render.resolution_x = render.resolution_y = units * PIXELS_PER_UNIT
    png.write(path, sprites.without_fringe(preview.rendered()))


def kart_icons(code, name):
    clear_studio()
    kart(name)
    render_icon(KARTS / f'Icon_Car_{code}', 160, KART_CAMERA_OFFSET)
    render_icon(KARTS / f'Icon_CarSet_{code}', 200, KART_CAMERA_OFFSET)
    clear_studio()
    kart_part('Spoiler' + name)
    render_icon(KARTS / f'Icon_Spoiler_{code}', 80, KART_CAMERA_OFFSET)
    clear_studio()
    wheel('Wheel' + name, 'R')
    render_icon(KARTS / f'Icon_Tire_{code}', 80, KART_CAMERA_OFFSET)


def driver_icons(code):
    clear_studio()
    instantiate(dict(template=CHARACTERS + drivers.model(code)))
    name = f'Icon_Character_{code}'
    preview.pose('Greeting1', 0.6)    # a wave suits victories and defeats alike
    render_icon(f'Sprites/Portraits/{name}_Reward', 256, DRIVER_CAMERA_OFFSET)
    preview.pose('Stand', 0)
    render_icon(PORTRAITS / name, 128, DRIVER_CAMERA_OFFSET, above=CHEST)
    keep_head()
    render_icon(PORTRAITS / f'{name}_Profile', 96, DRIVER_CAMERA_OFFSET)


def make():
    set_up_studio()
    for code, row in karts.KARTS.items():
        if not row.look:
            kart_icons(code, row.name[0])
    for code, row in drivers.DRIVERS.items():
        if not row.look:
            driver_icons(code)
