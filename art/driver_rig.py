"""Bones for a driver's body, the same for all, so that every clip fits every driver."""
import bpy
from mathutils import Vector

import modelling as art
from driver_body import COLUMN, JOINTS, STEERING
from driver_clips import add_clips


def add_bones():
    """What moves the body, and control bones (Ctl...) that keep the hands where they belong."""
    rig = bpy.data.objects.new('DriverRig', bpy.data.armatures.new('DriverRig'))
    bpy.context.collection.objects.link(rig)
    bpy.context.view_layer.objects.active = rig
    bpy.ops.object.mode_set(mode='EDIT')

    def bone(name, start, end, parent=None):
        made = rig.data.edit_bones.new(name)
        made.head, made.tail = start, end
        made.use_deform = not name.startswith('Ctl')
        made.parent = rig.data.edit_bones.get(parent) if parent else None

    bone('Root', (0, 0, 0), (0, 0, 0.05))
    bone('Hips', JOINTS['hips'], JOINTS['spine'], 'Root')
    bone('Spine', JOINTS['spine'], JOINTS['neck'], 'Hips')
    bone('Head', JOINTS['head'], JOINTS['crown'], 'Spine')
    bone('Ears', JOINTS['crown'], JOINTS['crown'] + Vector((0, 0, 0.15)), 'Head')
    bone('Trail', (0, 0.08, 0.39), (0, 0.40, 0.41), 'Spine')
    bone('CtlSteer', STEERING, STEERING + COLUMN * 0.1, 'Root')
    for side, way in (('_L', 1), ('_R', -1)):
        at = {name: Vector((place.x * way, place.y, place.z)) for name, place in JOINTS.items()}
        bone('UpperArm' + side, at['shoulder'], at['elbow'], 'Spine')
        bone('Forearm' + side, at['elbow'], at['hand'], 'UpperArm' + side)
        bone('Hand' + side, at['hand'], at['hand'] + (at['hand'] - at['elbow']).normalized() * 0.06,
             'Forearm' + side)
        bone('CtlHand' + side, at['hand'], at['hand'] + Vector((0, 0, 0.06)), 'CtlSteer')
        bone('Thigh' + side, at['hip'], at['knee'], 'Hips')
        bone('Shin' + side, at['knee'], at['ankle'], 'Thigh' + side)
    bpy.ops.object.mode_set(mode='OBJECT')
    for side in ('_L', '_R'):
        reach = rig.pose.bones['Forearm' + side].constraints.new('IK')
        reach.target, reach.subtarget = rig, 'CtlHand' + side
        reach.chain_count, reach.use_stretch = 2, False
    return rig


def make_driver(name, add_shapes):
    """Build, bind and export a driver whose bricks add_shapes(model) adds."""
    art.new_scene()
    model = art.Model(name)
    add_shapes(model)
    thing = model.build()
    art.shade([thing], reach=0.25, strength=0.7, ground=None)
    rig = add_bones()
    for skin in (thing, art.far_level(thing, 600)):
        skin.parent = rig
        skin.modifiers.new('Armature', 'ARMATURE').object = rig
    add_clips(rig)
    art.export(f'Actors/Characters/Models/{name}.glb', export_def_bones=True,
               export_optimize_animation_size=True, export_frame_step=2)
