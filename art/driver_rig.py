"""Rigs the drivers, and exports them with their templates. The bones of the body are the same for
all drivers, so that every clip fits every driver."""
import bpy
from mathutils import Matrix, Vector

import driver_display_clips
import modelling as art
import pose_effects
import vehicle_effects
from driver_body import STEERING_AXIS, JOINTS, STEERING_WHEEL_CENTRE, SeatedFigure
from driver_clips import add_clips
from driver_standing import SEAT_HEIGHT, Standing
from templates import component, node, write

FOLDER = 'Actors/Characters/'
SIDES = (('_L', 1), ('_R', -1))


def joints_on_side(joints, sign):
    return {name: Vector((position.x * sign, position.y, position.z)) for name, position in joints.items()}


def body_bones(joints):
    """Yields each bone's name, start, end and parent."""
    yield 'Root', (0, 0, 0), (0, 0, 0.05), None
    yield 'Hips', joints['hips'], joints['spine'], 'Root'
    yield 'Spine', joints['spine'], joints['neck'], 'Hips'
    yield 'Head', joints['head'], joints['crown'], 'Spine'
    for side, sign in SIDES:
        at = joints_on_side(joints, sign)
        fingers = at['hand'] + (at['hand'] - at['elbow']).normalized() * 0.06
        yield 'UpperArm' + side, at['shoulder'], at['elbow'], 'Spine'
        yield 'Forearm' + side, at['elbow'], at['hand'], 'UpperArm' + side
        yield 'Hand' + side, at['hand'], fingers, 'Forearm' + side
        yield 'Thigh' + side, at['hip'], at['knee'], 'Hips'
        yield 'Shin' + side, at['knee'], at['ankle'], 'Thigh' + side


def seated_bones():
    """Yields all bones. Control bones (Ctl...) keep the hands on the steering wheel."""
    yield from body_bones(JOINTS)
    yield 'Ears', JOINTS['crown'], JOINTS['crown'] + Vector((0, 0, 0.15)), 'Head'
    yield 'Trail', (0, 0.08, 0.39), (0, 0.40, 0.41), 'Spine'
    yield 'CtlSteer', STEERING_WHEEL_CENTRE, STEERING_WHEEL_CENTRE + STEERING_AXIS * 0.1, 'Root'
    for side, sign in SIDES:
        hand = joints_on_side(JOINTS, sign)['hand']
        yield 'CtlHand' + side, hand, hand + Vector((0, 0, 0.06)), 'CtlSteer'


def standing_bones(figure):
    yield from body_bones(figure.joints)
    yield 'Eyes', figure.eye_line, figure.eye_line + Vector((0, 0, 0.05)), 'Head'
    for side, sign in SIDES:
        ankle = joints_on_side(figure.joints, sign)['ankle']
        yield 'Foot' + side, ankle, ankle + Vector((0, -0.1, 0)), 'Shin' + side
    for chain in figure.chains:
        yield from chain.bones()


def new_rig(bones, lift=0):
    rig = bpy.data.objects.new('DriverRig', bpy.data.armatures.new('DriverRig'))
    bpy.context.collection.objects.link(rig)
    bpy.context.view_layer.objects.active = rig
    bpy.ops.object.mode_set(mode='EDIT')
    for name, start, end, parent in bones:
        made = rig.data.edit_bones.new(name)
        made.head, made.tail = (Vector(position) + Vector((0, 0, lift)) for position in (start, end))
        made.use_deform = not name.startswith('Ctl')
        made.parent = rig.data.edit_bones.get(parent) if parent else None
    bpy.ops.object.mode_set(mode='OBJECT')
    return rig


def build(figure, add_shapes):
    art.new_scene()
    add_shapes(figure)
    obj = figure.build()
    art.bake_occlusion([obj], reach=0.25, strength=0.7, ground=None)
    return obj


def export(path, rig, skins):
    for skin in skins:
        skin.parent = rig
        skin.modifiers.new('Armature', 'ARMATURE').object = rig
    art.export(path + '.glb', export_def_bones=True, export_optimize_animation_size=True,
               export_frame_step=2)


def make_seated(name, template, add_shapes):
    obj = build(SeatedFigure(name), add_shapes)
    rig = new_rig(seated_bones())
    for side, _ in SIDES:
        constraint = rig.pose.bones['Forearm' + side].constraints.new('IK')
        constraint.target, constraint.subtarget = rig, 'CtlHand' + side
        constraint.chain_count, constraint.use_stretch = 2, False
    add_clips(rig)
    export(f'{FOLDER}Models/{name}', rig, (obj, art.add_lod(obj, 600)))
    write(f'{FOLDER}Play/Prefabs/{template}.json', vehicle_effects.driver(name))


def make_standing(name, template, add_shapes, pastime):
    figure = Standing(name)
    obj = build(figure, add_shapes)
    obj.data.transform(Matrix.Translation((0, 0, SEAT_HEIGHT)))
    rig = new_rig(standing_bones(figure), SEAT_HEIGHT)
    add_clips(rig, *driver_display_clips.tables(pastime))
    model = f'{FOLDER}DisPlay/Models/{name}Standing'
    export(model, rig, (obj,))
    springs = [component('SpringBones', **chain.spring()) for chain in figure.chains]
    write(f'{model}.clips.json', pose_effects.clip_events(pastime))
    write(f'{FOLDER}DisPlay/Prefabs/{template}.json',
          node(name, component('AnimationEventHandler'), *springs, model=model))


def make_driver(name, template, add_shapes, pastime):
    """Makes a driver's models and templates, for races and for display. add_shapes(figure) adds the
    driver's shapes, and `pastime` is one of driver_display_clips.PASTIMES."""
    make_seated(name, template, add_shapes)
    make_standing(name, template, add_shapes, pastime)
