"""Renders exported parts, assembled as in the game.

blender -b --python art/preview.py -- PICTURE [body=Classic] [spoiler=Classic] [wheel=Classic]
    [driver=Fox] [paint=own] [clip=DrivingNormal] [at=0.5] [from=front|back|side|chase|face|hero]
"""
import math
import os
import sys
import tempfile

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import bpy
import numpy
from mathutils import Vector

import modelling as art
import png

numpy.bool = bool    # the glTF importer of this Blender still uses numpy.bool

VIEWS = dict(front=((-2.5, -3.9, 1.9), (0, -0.05, 0.45), 55),
             back=((2.3, 3.9, 1.9), (0, 0.05, 0.45), 55), side=((5, 0, 1.0), (0, 0, 0.5), 55),
             chase=((0, 5.2, 2.1), (0, -2, 0.9), 40),
             face=((-0.75, -1.9, 1.15), (0, 0.1, 0.82), 70),
             hero=((1.4, -3.9, 1.0), (-0.2, 0, 0.62), 42))


def load(path):
    """Imports a model, and returns its top-level nodes."""
    before = set(bpy.data.objects)
    bpy.ops.import_scene.gltf(filepath=os.path.join(png.CONTENT, path))
    loaded = [obj for obj in bpy.data.objects if obj not in before]
    for obj in loaded:
        # Shows the rest pose instead of the last clip's pose.
        if obj.type == 'EMPTY' and obj.animation_data:
            obj.animation_data_clear()
            obj.location, obj.rotation_quaternion, obj.scale = (0, 0, 0), (1, 0, 0, 0), (1, 1,
                                                                                         1)
    return [obj for obj in loaded if not obj.parent]


def find(name):
    return next(obj for obj in bpy.data.objects if obj.name.split('.')[0] == name)


def hang(objects, parent):
    for obj in objects:
        obj.parent = parent


def assemble(options):
    folder = 'Actors/Vehicles/Models/'
    load(folder + 'Skeleton.glb')
    find('Collision').hide_render = True
    hang(load(f'{folder}Body{options["body"]}.glb'), find('BodyKeyRoot'))
    hang(load(f'{folder}Spoiler{options["spoiler"]}.glb'), find('M_Spoiler_C1'))
    for wheel in ('FL', 'FR', 'RL', 'RR'):
        brake, place = find('DiscBrake' + wheel), find('W' + wheel)
        brake.location, brake.scale = place.location, place.scale
        for tyre in load(f'{folder}Wheel{options["wheel"]}.glb'):
            if tyre.name.split('.')[0][-1] == wheel[-1]:
                tyre.parent = brake
            else:
                bpy.data.objects.remove(tyre)
    for material in bpy.data.materials:
        if material.get('paint') and options['paint'] != 'own':
            factor = next(node for node in material.node_tree.nodes if node.type == 'MIX')
            factor.inputs[7].default_value = art.linear(options['paint'])
    if options['driver'] != 'none':
        hang(load(f'Actors/Characters/Models/{options["driver"]}.glb'), find('CockpitRoot'))
        pose(options['clip'], float(options['at']))
    for obj in bpy.data.objects:
        if '_LOD1' in obj.name or obj.type == 'EMPTY':
            obj.hide_render = True


def pose(name, share):
    rig = next(obj for obj in bpy.data.objects if obj.type == 'ARMATURE')
    for track in rig.animation_data.nla_tracks:
        track.mute = True
    action = next(a for a in bpy.data.actions if a.name.startswith(name + '_') or a.name == name)
    for bone in rig.pose.bones:    # resets the bones that the clip doesn't move
        bone.matrix_basis.identity()
    rig.animation_data.action = action
    bpy.context.scene.frame_set(round(action.frame_range[1] * share))


def kart(body, driver, paint):
    """Assembles a kart under a node of its own, and renames its parts so that the next call doesn't
    find them."""
    before = set(bpy.data.objects)
    assemble(
        dict(body=body, spoiler=body, wheel=body, driver=driver, paint=paint, clip='DrivingNormal',
             at='0'))
    root = art.node('Kart')
    for obj in set(bpy.data.objects) - before:
        obj.name = '~' + obj.name
        if not obj.parent and obj is not root:
            obj.parent = root
    for action in bpy.data.actions:
        action.name = '~' + action.name.lstrip('~')
    for material in bpy.data.materials:
        material['paint'] = False
    root.rotation_mode = 'XYZ'
    return root


def sky_and_sun(sun=(50, 0, 35)):
    scene = bpy.context.scene
    scene.world = bpy.data.worlds.new('sky')
    scene.world.use_nodes = True
    nodes, links = scene.world.node_tree.nodes, scene.world.node_tree.links
    nodes['Background'].inputs[1].default_value = 0.85
    coordinates, split, ramp = (nodes.new(kind)
                                for kind in ('ShaderNodeTexCoord', 'ShaderNodeSeparateXYZ',
                                             'ShaderNodeValToRGB'))
    links.new(coordinates.outputs['Generated'], split.inputs[0])
    links.new(split.outputs['Z'], ramp.inputs[0])
    links.new(ramp.outputs[0], nodes['Background'].inputs[0])
    ramp.color_ramp.elements[0].color = art.linear('#D2F1FF')
    ramp.color_ramp.elements[1].color = art.linear('#2F93F2')
    ramp.color_ramp.elements[1].position = 0.42
    light = bpy.data.lights.new('sun', 'SUN')
    light.energy, light.angle, light.color = 3.1, 0.03, (1, 0.93, 0.8)
    lamp = bpy.data.objects.new('sun', light)
    lamp.rotation_euler = [math.radians(a) for a in sun]
    scene.collection.objects.link(lamp)
    scene.view_settings.view_transform = 'Standard'


def take_picture(path, view, size=(1280, 720)):
    eye, target, lens = VIEWS[view]
    scene = bpy.context.scene
    camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    camera.data.lens, camera.location = lens, eye
    camera.rotation_euler = (Vector(target) - Vector(eye)).to_track_quat('-Z', 'Y').to_euler()
    scene.collection.objects.link(camera)
    scene.camera = camera
    scene.render.engine = 'BLENDER_EEVEE'
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.eevee.taa_render_samples = 12
    scene.eevee.use_soft_shadows, scene.eevee.shadow_cascade_size = True, '2048'
    scene.render.filepath = os.path.abspath(path)
    bpy.ops.render.render(write_still=True)


def rendered():
    """Renders the scene from its camera: rows of pixels in the format of png.py."""
    with tempfile.NamedTemporaryFile(suffix='.png') as picture:
        bpy.context.scene.render.filepath = picture.name
        bpy.ops.render.render(write_still=True)
        return png.read(picture.name)


def main():
    picture, *words = sys.argv[sys.argv.index('--') + 1:]
    options = dict(body='Classic', spoiler='Classic', wheel='Classic', driver='Fox', paint='own',
                   clip='DrivingNormal', at='0.5', **{'from': 'front'})
    options.update(word.split('=', 1) for word in words)
    art.new_scene()
    assemble(options)
    floor = art.Model('floor')
    floor.add(art.box(60, 60, 0.1), '#8B8A9C' if options['from'] == 'chase' else '#A6E35F',
              at=(0, 0, -0.05))
    floor.build()
    sky_and_sun()
    take_picture(picture, options['from'])


if __name__ == '__main__':
    main()
