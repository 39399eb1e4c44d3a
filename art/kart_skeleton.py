"""The skeleton that all karts share: nodes, collision hull and the body's clips.

Body, spoiler and wheels are models of their own and are hung onto it when a race starts. The game moves
MainRoot and BodyRoot itself (roll, hop, squash, sway), so clips drive only KeyRoot and BodyKeyRoot.
"""
import math

import bpy
from mathutils import Vector

import modelling as art

WHEELS = {'FL': (0.64, -0.71, 0.27), 'FR': (-0.64, -0.71, 0.27), 'RL': (0.65, 0.69, 0.30), 'RR': (-0.65, 0.69, 0.30)}


def skeleton():
    main = art.node('MainRoot')
    key = art.node('KeyRoot', main)
    art.node('BodyKeyRoot', art.node('BodyRoot', key))
    for name, place in WHEELS.items():
        art.node('DiscBrake' + name, at=place)
    hull = art.Model('Collision')
    hull.add(art.box(1.2, 1.9, 0.7, top=0.72, lean=0.05), at=(0, 0, 0.5), material='Collision')
    thing = hull.build()
    thing['collider'], thing['visible'] = 'convex', 0


def wave(x):
    return math.sin(2 * math.pi * x)


def fading(u, rate=4):
    """A hit's strength over the clip: 1 at the start, just 0 at the end."""
    return math.exp(-rate * u) * (1 - u)


def clip(name, seconds, layer, loop=False, speed=1, **moves):
    """A clip of nodes; each move gives (shift in metres, turn in degrees[, scale]) for u = 0..1."""
    frames = round(seconds * 30)
    for node_name, move in moves.items():
        node = bpy.data.objects[node_name]
        action = bpy.data.actions.new(name + '.' + node_name)
        node.animation_data_create()
        node.animation_data.action = action
        for frame in sorted({*range(0, frames, 2), frames}):
            shift, turn, *scale = move(frame / frames)
            node.location = Vector(shift)
            node.rotation_euler = [math.radians(a) for a in turn]
            node.scale = scale[0] if scale else (1, 1, 1)
            for channel in ('location', 'rotation_euler', 'scale'):
                node.keyframe_insert(channel, frame=frame)
        node.location, node.rotation_euler, node.scale = (0, 0, 0), (0, 0, 0), (1, 1, 1)
        art.add_clip(node, name, action, loop=int(loop), layer=layer, speed=speed)


def idle_clips():
    def tremble(height, roll, beats):
        return lambda u: ((0, 0, height * wave(beats * u)), (0, roll * wave(u), 0))
    clip('DrivingNormal', 0.5, 0, loop=True, BodyKeyRoot=tremble(0.004, 0.25, 2))
    clip('DrivingRough', 0.4, 0, loop=True, BodyKeyRoot=lambda u: (
        (0, 0, 0.018 * abs(wave(u)) + 0.006 * wave(3 * u)), (1.2 * wave(2 * u), 1.6 * wave(u), 0)))
    clip('DrivingRoadside', 0.4, 0, loop=True, BodyKeyRoot=tremble(0.012, 1.0, 2))
    clip('DriftNormal', 2.0, 0, loop=True, speed=5, BodyKeyRoot=lambda u: (
        (0, 0, 0.008 * abs(wave(2 * u))), (-1.5, 1.2 * wave(2 * u), 0)))


def boost_clips():
    def surge(strength):    # squats, stretches, and swings back to rest
        def move(u):
            k = strength * math.exp(-4 * u) * math.cos(9 * u) * min(1, 12 * u) * (1 - u)
            return (0, 0.05 * k, 0.02 * k), (-7 * k, 0, 0), (1 - 0.06 * k, 1 + 0.12 * k, 1 - 0.06 * k)
        return move
    for name, seconds, strength in (('AccelStart', 0.8, 0.6), ('BoostInstant', 0.8, 0.9), ('DriftBoost2', 0.9, 1.1),
                                    ('DriftBoost3', 1.0, 1.4), ('Boost1', 1.0, 1.0), ('Boost2', 1.0, 1.2),
                                    ('Boost3', 1.2, 1.5)):
        clip(name, seconds, 1, BodyKeyRoot=surge(strength))
    clip('HitBreak', 0.6, 1, BodyKeyRoot=lambda u: ((0, -0.03 * fading(u), 0), (6 * fading(u, 3) * wave(u + 0.2), 0, 0)))
    clip('GlidingNormal', 1.0, 1, BodyKeyRoot=lambda u: (
        (0, 0, 0.05 * math.sin(math.pi * u)), (-5 * wave(u) * (1 - u), 2 * wave(2 * u) * (1 - u), 0)))
    for name, roll, pitch, yaw in (('GlidingR1', 360, 0, 0), ('GlidingR2', -360, 0, 0), ('GlidingV1', 0, -360, 0),
                                   ('GlidingV2', 0, 360, 0), ('GlidingT1', 0, 0, 360), ('GlidingT2', 0, 0, -360)):
        def trick(u, roll=roll, pitch=pitch, yaw=yaw):
            done = u * u * (3 - 2 * u)
            return (0, 0, 0.35 * math.sin(math.pi * u)), (pitch * done, roll * done, yaw * done)
        clip(name, 0.9, 1, BodyKeyRoot=trick)


def hit_clips():
    def knock(pitch, roll, yaw, lift=0.03, swings=1.5):
        def move(u):
            k = fading(u)
            swing = k * wave(swings * u)
            return (0, 0, lift * k * abs(wave(u))), (pitch * swing, roll * swing, yaw * swing)
        return move
    # The letter is the side that was hit: front, back, left, right.
    for name, seconds, pitch, roll, yaw in (
            ('Collide1F', 0.5, 10, 0, 0), ('Collide1B', 0.5, -10, 0, 0), ('Collide1L', 0.5, 0, 9, 3),
            ('Collide1R', 0.5, 0, -9, -3), ('Collide2F', 0.7, 16, 0, 0), ('Collide2L', 0.7, 0, 15, 6),
            ('Collide2R', 0.7, 0, -15, -6), ('Collide3L1', 0.7, 5, 18, 10), ('Collide3R1', 0.7, 5, -18, -10),
            ('Collide3L2', 0.8, 5, 22, 14), ('Collide3R2', 0.8, 5, -22, -14)):
        clip(name, seconds, 2, KeyRoot=knock(pitch, roll, yaw))

    def spin(turns, lift, tumble=0):
        def move(u):
            done = 1 - (1 - u) ** 2
            return (0, 0, lift * math.sin(math.pi * u)), (tumble * math.sin(math.pi * u), 0, 360 * turns * done)
        return move
    clip('Collide4', 1.0, 2, KeyRoot=spin(1, 0.15))
    clip('CollideDrop1', 0.8, 2, speed=2, KeyRoot=lambda u: (
        (0, 0, -0.07 * fading(u) * wave(u + 0.15)), (0, 0, 0),
        (1 + 0.10 * fading(u) * wave(u + 0.15), 1, 1 - 0.22 * fading(u) * wave(u + 0.15))))
    clip('ElectricShock2', 1.0, 2, KeyRoot=lambda u: ((0, 0, 0.02 * abs(wave(6 * u))), (2 * wave(7 * u), 3 * wave(9 * u), 0)))
    clip('Restore1', 0.6, 2, KeyRoot=knock(-6, 4, 0))
    clip('MissileHit1', 1.5, 3, KeyRoot=spin(2, 1.1, tumble=25))
    clip('MissileHit2', 1.5, 3, KeyRoot=spin(-2, 1.1, tumble=-25))
    clip('BananaCollide1', 1.2, 3, KeyRoot=spin(2, 0.05))
    for side, way in (('L', 1), ('R', -1)):
        clip('TimeBombHit' + side, 1.4, 3, KeyRoot=spin(way, 0.9, tumble=20))
        clip('SideDash' + side, 0.6, 3, KeyRoot=lambda u, way=way: (
            (0.45 * way * math.sin(math.pi * u), 0, 0), (0, -14 * way * wave(u) * (1 - u), 0)))
        clip('SideHit' + side, 0.7, 3, KeyRoot=knock(0, 20 * way, 8 * way, lift=0.08))
    clip('ChangeTire1', 2.0, 0, KeyRoot=lambda u: (    # jacked up, shaken by the wrench, let down
        (0, 0, 0.22 * min(1, 6 * u, 6 * (1 - u)) + 0.01 * wave(10 * u) * (0.2 < u < 0.8)), (0, 0, 0)))


def make():
    art.new_scene()
    skeleton()
    idle_clips()
    boost_clips()
    hit_clips()
    art.export('Actors/Vehicles/Models/Skeleton.glb')
