"""Measurements and parts that all karts share, so that every driver fits and all parts can be
combined."""
import math

import bpy

import modelling as art
from kart_skeleton import DISPLAY, PLAY, WHEELS
from templates import component, node, write

SEAT = (0, 0.14, 0.27)    # position of the driver, whose hands then reach STEERING_WHEEL_POSITION
STEERING_WHEEL_POSITION = (0, -0.185, 0.60)
REAR_SCALE = (1.25, 0.30 / 0.27, 0.30 / 0.27)    # rear wheels are wider and larger
WHEEL_RADIUS, HALF_TYRE_WIDTH = 0.27, 0.115
FOLDER = 'Actors/Vehicles/Models/'


def steering_wheel(rim='ink', mark='yellow'):
    """A steering wheel that turns about its column, tilted towards the driver."""
    handle_root = art.node('HandleRoot', at=STEERING_WHEEL_POSITION, turn=(28, 0, 0))
    handle = art.node('M_Handle_C1', handle_root)
    wheel = art.Model('Handle')
    wheel.add(art.ring(0.125, 0.02, 16, 5, axis='y'), rim, paint=lambda c, n: mark
              if c.z > 0.115 else None)
    wheel.add(art.box(0.24, 0.018, 0.035), 'silver')
    wheel.add(art.box(0.03, 0.018, 0.12), 'silver', at=(0, 0, -0.06))
    wheel.add(
        art.lathe([(0.001, 0.018), (0.036, 0.016), (0.042, 0), (0.03, -0.1), (0.026, -0.2)], 8,
                  'y'), 'red')
    return wheel.build(handle)


def seat(model, colour='#C0703F', stripe='cream'):
    at = (0, 0.14, 0.22)
    model.add(
        art.loft([(-0.18, 0, 0, 0.16, 0.03), (-0.14, 0, 0.01, 0.20, 0.05),
                  (0.06, 0, 0.01, 0.21, 0.05), (0.15, 0, 0.03, 0.19, 0.05)], 10, 1, 3), colour, at)
    model.add(
        art.loft([(0, 0, 0.12, 0.15, 0.05), (0.05, 0, 0.13, 0.215, 0.065),
                  (0.22, 0, 0.155, 0.215, 0.06), (0.40, 0, 0.195, 0.17, 0.055),
                  (0.46, 0, 0.21, 0.10, 0.03)], 12, 1, 3, 'z'), colour, at,
        cuts=[((0.07, 0, 0), (1, 0, 0)), ((-0.07, 0, 0), (1, 0, 0))], paint=lambda c, n: stripe
        if abs(c.x) < 0.07 else None)
    model.add(
        art.loft([(-0.14, 0.20, 0.03, 0.03, 0.03), (-0.1, 0.205, 0.045, 0.045, 0.06),
                  (0.1, 0.205, 0.06, 0.045, 0.075), (0.16, 0.2, 0.08, 0.03, 0.04)], 8, 1, 3),
        'navy', at, mirror=True)


def chassis(model, colour='navy', width=0.86, length=1.90):
    """The floor and both axles."""
    model.add(art.box(width, length, 0.07), colour, at=(0, -0.05, 0.165), bevel=0.03)
    for _, y, z in (WHEELS['FL'], WHEELS['RL']):
        model.add(art.lathe([(0.03, -0.55), (0.03, 0.55)], 6), 'steel', at=(0, y, z))


def pipe(model, at, radius, length, colour='silver', mirror=False):
    """An exhaust with its dark opening at this position, pointing backwards."""
    model.add(
        art.lathe([(0.75 * radius, -length), (radius, -0.03), (radius, 0), (0.75 * radius, 0)], 8,
                  'y'), colour, at=at, mirror=mirror)
    model.add(art.lathe([(0.75 * radius, 0), (0.001, -0.04)], 8, 'y'), 'ink', at=at, mirror=mirror)


def lamp(model, at, radius, colour='#FFF3B8', rim='navy', turn=(0, 0, 0), mirror=True):
    """A headlight that faces forward; turn it by 180 for a tail light."""
    place = dict(at=at, turn=turn, mirror=mirror)
    model.add(
        art.lathe([(radius, -0.02), (1.25 * radius, -0.015), (1.2 * radius, 0.6 * radius),
                   (0.001, 1.3 * radius)], 10, 'y'), rim, **place)
    model.add(
        art.lathe([(0.001, -0.02 - 0.4 * radius), (0.7 * radius, -0.02 - 0.28 * radius),
                   (radius, -0.018)], 10, 'y'), colour, **place)


def bands(axis, borders, colour):
    """Returns arguments for Model.add that paint a shape between the first two borders, the next
    two, and so on."""
    normal = [float(each == axis) for each in 'xyz']

    def paint(centre, _):
        return (colour, 'Parts') if sum(getattr(centre, axis) > b for b in borders) % 2 else None

    return dict(cuts=[([b * n for n in normal], normal) for b in borders], paint=paint)


def tyre(model, colour='tyre', tread='wall', rim=0.66, half_width=HALF_TYRE_WIDTH):
    """A tyre, closed on its inner side. Some blocks are paler, to make the rotation visible."""
    def blocks(centre, normal):
        is_pale = math.floor(math.atan2(centre.y, centre.z) / math.radians(22.5)) % 4 == 0
        return tread if is_pale and abs(normal.x) < 0.8 else None

    profile = ((rim, 0.8), (0.87, 1), (0.99, 0.55), (0.99, -0.55), (0.87, -1), (0.004, -0.7))
    model.add(art.lathe([(WHEEL_RADIUS * r, half_width * a) for r, a in profile], 16), colour, paint=blocks)


def wheel_disc(model, colour, profile, segments=16, paint=None):
    """A round part of a wheel, such as its rim. The profile is given in fractions of the wheel's
    radius and half width, from the outside inwards."""
    model.add(art.lathe([(max(WHEEL_RADIUS * r, 0.001), HALF_TYRE_WIDTH * a) for r, a in profile], segments),
              colour, paint=paint)


def spokes(model, count, radius, half_width, colour):
    for k in range(count):
        turn = 2 * math.pi * k / count
        model.add(art.box(0.035, radius * 0.20, radius * 0.44,
                          top=0.8), colour, turn=(-math.degrees(turn), 0, 0),
                  at=(half_width * 0.64, radius * 0.30 * math.sin(turn), radius * 0.30 * math.cos(turn)))


def set_paint(colour):
    nodes = art.material('Paint_BB').node_tree.nodes
    next(each for each in nodes if each.type == 'MIX').inputs[6].default_value = art.linear(colour)


def export_body(name, colour, build, exhausts, spoiler):
    """Exports the body, with the nodes that the game looks up by name. The exhausts are children of
    its mesh."""
    art.new_scene()
    body, handle = paint_first(build()), steering_wheel()
    set_paint(colour)
    art.node('CockpitRoot', at=SEAT)
    art.node('M_Spoiler_C1', at=spoiler)
    for wheel, position in WHEELS.items():
        art.node('W' + wheel, at=position, scale=REAR_SCALE if wheel[0] == 'R' else (1, 1, 1))
    for side, position in exhausts.items():
        art.node(f'Exhaust{side}_M$E1', body, at=position)
    art.bake_occlusion([body, handle], reach=0.6, strength=0.95)
    art.add_lod(body, 450)
    art.export(f'{FOLDER}Body{name}.glb')


def paint_first(obj):
    """Moves the material for the team colour to the first slot, where the game expects it."""
    mesh = obj.data
    slot = mesh.materials.find('Paint_BB')
    mesh.materials[0], mesh.materials[slot] = mesh.materials[slot], mesh.materials[0]
    for face in mesh.polygons:
        face.material_index = {0: slot, slot: 0}.get(face.material_index, face.material_index)
    return obj


def export_spoiler(name, colour, build):
    art.new_scene()
    art.bake_occlusion([paint_first(build())], ground=None)
    set_paint(colour)
    art.export(f'{FOLDER}Spoiler{name}.glb')


def export_wheel(name, build):
    """Exports the wheel. One mesh serves both sides: the game keeps the child whose name ends with
    the side's letter."""
    art.new_scene()
    wheel = build()
    art.bake_occlusion([wheel], reach=0.2, ground=None)
    lod = art.add_lod(wheel, 120)
    for side, turn in (('L', 0), ('R', math.pi)):
        near, distant = wheel.copy(), lod.copy()
        near.name, distant.name = 'Tyre' + side, f'Tyre{side}_LOD1'
        near.rotation_euler.z, distant.parent = turn, near
        for obj in (near, distant):
            bpy.context.collection.objects.link(obj)
    for obj in (wheel, lod):
        bpy.data.objects.remove(obj)
    art.export(f'{FOLDER}Wheel{name}.glb')


def write_templates(name, exhausts):
    nodes = component('YxVehicleItemObjectContainer', HandleRoot='HandleRoot',
                      SpoilerRoot='M_Spoiler_C1', Cockpit='CockpitRoot',
                      **{'W' + wheel: 'W' + wheel
                         for wheel in WHEELS},
                      **{f'Muffler{side}1': f'{name}_BB/Exhaust{side}_M$E1'
                         for side in exhausts})
    for part, root in (('Body', node('Body' + name, nodes)), ('Spoiler', node('Spoiler' + name)),
                       ('Wheel', node('Tyre_Wheel' + name))):
        write(f'{PLAY}{part}{name}.json', dict(root, model=FOLDER + part + name))


def make_kart(name, colour, body, spoiler, wheel, exhausts, spoiler_at, has_moving_parts=False):
    """Makes the models and templates of a kart. body, spoiler and wheel are functions that build
    its parts. A kart with moving parts has handwritten templates for races."""
    export_body(name, colour, body, exhausts, spoiler_at)
    export_spoiler(name, colour, spoiler)
    export_wheel(name, wheel)
    if not has_moving_parts:
        write_templates(name, exhausts)
    for part in ('Body', 'Spoiler', 'Wheel'):
        write(f'{DISPLAY}{part}{name}.json', dict(template=PLAY + part + name))
