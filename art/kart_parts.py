"""What all karts have in common, so that every driver fits and all parts can be mixed."""
import math

import bpy

import modelling as art
from kart_skeleton import WHEELS

SEAT = (0, 0.14, 0.27)    # where a driver sits; the drivers' hands are posed for the wheel below
STEERING = (0, -0.185, 0.60)
REAR_SCALE = (1.25, 0.30 / 0.27, 0.30 / 0.27)    # the same wheel, wider and larger
FOLDER = 'Actors/Vehicles/Models/'


def steering_wheel(rim='ink', mark='yellow'):
    """A rim that turns about its column, tilted towards the driver."""
    tilted = art.node('HandleRoot', at=STEERING, turn=(28, 0, 0))
    handle = art.node('M_Handle_C1', tilted)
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


def spokes(model, count, radius, half, colour):
    for k in range(count):
        turn = 2 * math.pi * k / count
        model.add(art.box(0.035, radius * 0.20, radius * 0.44,
                          top=0.8), colour, turn=(-math.degrees(turn), 0, 0),
                  at=(half * 0.64, radius * 0.30 * math.sin(turn), radius * 0.30 * math.cos(turn)))


def export_body(name, build, exhausts, spoiler):
    """The body with the nodes that the game looks up in it; the exhausts hang below its mesh."""
    art.new_scene()
    body, handle = build(), steering_wheel()
    art.node('CockpitRoot', at=SEAT)
    art.node('M_Spoiler_C1', at=spoiler)
    for wheel, place in WHEELS.items():
        art.node('W' + wheel, at=place, scale=REAR_SCALE if wheel[0] == 'R' else (1, 1, 1))
    for side, place in exhausts.items():
        art.node(f'Exhaust{side}_M$E1', body, at=place)
    art.shade([body, handle], reach=0.6, strength=0.95)
    art.far_level(body, 450)
    art.export(f'{FOLDER}Body{name}.glb')


def paint_first(thing):
    """A team's colour goes onto a mesh's first material."""
    mesh = thing.data
    slot = mesh.materials.find('Paint_BB')
    mesh.materials[0], mesh.materials[slot] = mesh.materials[slot], mesh.materials[0]
    for face in mesh.polygons:
        face.material_index = {0: slot, slot: 0}.get(face.material_index, face.material_index)
    return thing


def export_spoiler(name, build):
    art.new_scene()
    art.shade([paint_first(build())], ground=None)
    art.export(f'{FOLDER}Spoiler{name}.glb')


def export_wheel(name, build):
    """One mesh serves both sides; the game keeps the child that ends with the side's letter."""
    art.new_scene()
    tyre = build()
    art.shade([tyre], reach=0.2, ground=None)
    far = art.far_level(tyre, 120)
    for side, turn in (('L', 0), ('R', math.pi)):
        near, distant = tyre.copy(), far.copy()
        near.name, distant.name = 'Tyre' + side, f'Tyre{side}_LOD1'
        near.rotation_euler.z, distant.parent = turn, near
        for thing in (near, distant):
            bpy.context.collection.objects.link(thing)
    for thing in (tyre, far):
        bpy.data.objects.remove(thing)
    art.export(f'{FOLDER}Wheel{name}.glb')
