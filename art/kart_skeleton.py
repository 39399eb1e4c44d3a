"""The skeleton shared by all karts: nodes, collision hull and the body's clips.

Body, spoiler and wheels are separate models, which the game attaches to it. The game also moves
MainRoot and BodyRoot itself (roll, hop, squash, sway), so clips only animate KeyRoot and
BodyKeyRoot.
"""
import math

import bpy

import modelling as art
from templates import component, node, template

PLAY, DISPLAY = 'Actors/Vehicles/Play/Prefabs/', 'Actors/Vehicles/DisPlay/Prefabs/'
WHEELS = dict(FL=(0.64, -0.71, 0.27), FR=(-0.64, -0.71, 0.27), RL=(0.65, 0.69, 0.30),
              RR=(-0.65, 0.69, 0.30))


def add_nodes(wheels_on_key=False):
    key = art.node('KeyRoot', art.node('MainRoot'))
    art.node('BodyKeyRoot', art.node('BodyRoot', key))
    for name, position in WHEELS.items():
        art.node('DiscBrake' + name, key if wheels_on_key else None, at=position)


def add_hull():
    hull = art.Model('Collision')
    hull.add(art.box(1.2, 1.9, 0.7, top=0.72, lean=0.05), at=(0, 0, 0.5))
    obj = hull.build()
    obj['collider'], obj['visible'] = 'convex', 0


# The functions that move the body return its offset in metres, its rotation in degrees and its
# scale. `u` runs from 0 to 1 over the clip. A rotation is (nose down, lean left, nose to the left).

UNSCALED = (1, 1, 1)


def wave(x):
    return math.sin(2 * math.pi * x)


def fading(u, rate=4):
    """The strength of a hit: 1 at the start, exactly 0 at the end."""
    return math.exp(-rate * u) * (1 - u)


def tremble(u, height, roll):
    return (0, 0, height * wave(2 * u)), (0, roll * wave(u), 0), UNSCALED


def rattle(u):
    height = 0.018 * abs(wave(u)) + 0.006 * wave(3 * u)
    return (0, 0, height), (1.2 * wave(2 * u), 1.6 * wave(u), 0), UNSCALED


def slide(u):
    return (0, 0, 0.008 * abs(wave(2 * u))), (-1.5, 1.2 * wave(2 * u), 0), UNSCALED


def surge(u, strength):
    """Squats, stretches and swings back to rest."""
    k = strength * fading(u) * math.cos(9 * u) * min(1, 12 * u)
    return (0, 0.05 * k, 0.02 * k), (-7 * k, 0, 0), (1 - 0.06 * k, 1 + 0.12 * k, 1 - 0.06 * k)


def brake(u):
    return (0, -0.03 * fading(u), 0), (6 * fading(u, 3) * wave(u + 0.2), 0, 0), UNSCALED


def glide(u):
    turn = (-5 * wave(u) * (1 - u), 2 * wave(2 * u) * (1 - u), 0)
    return (0, 0, 0.05 * math.sin(math.pi * u)), turn, UNSCALED


def trick(u, pitch=0, roll=0, yaw=0):
    """Full rotations in the air."""
    degrees = 360 * art.smoothstep(0, 1, u)
    return (0, 0, 0.35 * math.sin(math.pi * u)), (pitch * degrees, roll * degrees, yaw * degrees), UNSCALED


def knock(u, pitch=0, roll=0, yaw=0):
    k = fading(u)
    swing = k * wave(1.5 * u)
    return (0, 0, 0.03 * k * abs(wave(u))), (pitch * swing, roll * swing, yaw * swing), UNSCALED


def spin(u, turns, lift, tumble=0):
    if lift > 0.5:    # a high spin ends in a heavy landing
        if u >= 0.8:
            return drop((u - 0.8) / 0.2)
        u /= 0.8
    yaw = 360 * turns * (1 - (1 - u)**2)
    return (0, 0, lift * math.sin(math.pi * u)), (tumble * math.sin(math.pi * u), 0, yaw), UNSCALED


def drop(u):
    k = fading(u) * wave(u + 0.15)
    return (0, 0, -0.07 * k), (0, 0, 0), (1 + 0.10 * k, 1, 1 - 0.22 * k)


def shudder(u):
    return (0, 0, 0.09 * abs(wave(3 * u))), (4 * wave(7 * u), 7 * wave(5 * u),
                                             5 * wave(4 * u)), UNSCALED


def dash(u, direction):
    shift = (0.45 * direction * math.sin(math.pi * u), 0, 0)
    return shift, (0, -14 * direction * wave(u) * (1 - u), 0), UNSCALED


def change_tyre(u):
    """Jacked up on one side, then on the other, shaken by the wrench, and dropped."""
    if u > 0.8:
        return drop((u - 0.8) / 0.2)
    up = min(1, 10 * u, 15 * (0.8 - u))
    side = max(-1, min(1, 3 * wave(u / 0.8)))
    return (0, 0, up * (0.24 + 0.015 * wave(10 * u))), (0, 13 * side, 0), UNSCALED


# Higher layers override lower ones.
LOOPS = [    # name, seconds, layer, speed, move, its arguments
    ('DrivingNormal', 0.5, 0, 1, tremble, 0.004, 0.25),
    ('DrivingRough', 0.4, 0, 1, rattle),
    ('DrivingRoadside', 0.4, 0, 1, tremble, 0.012, 1.0),
    ('DriftNormal', 2, 0, 5, slide),
]
ONCE = [
    ('ChangeTire1', 1, 0, 1, change_tyre),    # plays in the countdown's last second
    ('AccelStart', 0.8, 1, 1, surge, 0.6),
    ('BoostInstant', 0.8, 1, 1, surge, 0.9),
    ('DriftBoost2', 0.9, 1, 1, surge, 1.1),
    ('DriftBoost3', 1.0, 1, 1, surge, 1.4),
    ('Boost1', 1.0, 1, 1, surge, 1.0),
    ('Boost2', 1.0, 1, 1, surge, 1.2),
    ('Boost3', 1.2, 1, 1, surge, 1.5),
    ('HitBreak', 0.6, 1, 1, brake),
    ('GlidingNormal', 1, 1, 1, glide),
    ('GlidingR1', 0.9, 1, 1, trick, 0, 1),
    ('GlidingR2', 0.9, 1, 1, trick, 0, -1),
    ('GlidingV1', 0.9, 1, 1, trick, -1),
    ('GlidingV2', 0.9, 1, 1, trick, 1),
    ('GlidingT1', 0.9, 1, 1, trick, 0, 0, 1),
    ('GlidingT2', 0.9, 1, 1, trick, 0, 0, -1),
    # The last letter is the side that was hit: front, back, left or right.
    ('Collide1F', 0.5, 2, 1, knock, 10),
    ('Collide1B', 0.5, 2, 1, knock, -10),
    ('Collide1L', 0.5, 2, 1, knock, 0, 9, 3),
    ('Collide1R', 0.5, 2, 1, knock, 0, -9, -3),
    ('Collide2F', 0.7, 2, 1, knock, 16),
    ('Collide2L', 0.7, 2, 1, knock, 0, 15, 6),
    ('Collide2R', 0.7, 2, 1, knock, 0, -15, -6),
    ('Collide3L1', 0.7, 2, 1, knock, 5, 18, 10),
    ('Collide3R1', 0.7, 2, 1, knock, 5, -18, -10),
    ('Collide3L2', 0.8, 2, 1, knock, 5, 22, 14),
    ('Collide3R2', 0.8, 2, 1, knock, 5, -22, -14),
    ('Collide4', 1, 2, 1, spin, 1, 0.15),
    ('CollideDrop1', 0.8, 2, 2, drop),
    ('ElectricShock2', 1, 2, 1, shudder),
    ('Restore1', 0.6, 2, 1, knock, -6, 4),
    ('MissileHit1', 1.5, 3, 1, spin, 2, 1.1, 25),
    ('MissileHit2', 1.5, 3, 1, spin, -2, 1.1, -25),
    ('BananaCollide1', 1.2, 3, 1, spin, 2, 0.05),
    ('TimeBombHitL', 1.4, 3, 1, spin, 1, 0.9, 20),
    ('TimeBombHitR', 1.4, 3, 1, spin, -1, 0.9, 20),
    ('SideDashL', 0.6, 3, 1, dash, 1),
    ('SideDashR', 0.6, 3, 1, dash, -1),
    ('SideHitL', 0.7, 3, 1, knock, 0, 20, 8),
    ('SideHitR', 0.7, 3, 1, knock, 0, -20, -8),
]

# The clips for menus. There, KeyRoot carries the wheels, and BodyKeyRoot the body on its springs.


def idle(u):
    return (0, 0, 0.004 * wave(u) + 0.0015 * wave(12 * u)), (0.25 * wave(u + 0.2), 0, 0), UNSCALED


def bow(u):
    """Nods twice and wiggles."""
    k = math.sin(math.pi * u)
    return (0, 0, 0.03 * k), (5 * k * wave(2 * u), 3.5 * k * wave(3 * u), 0), UNSCALED


def shimmy(u):
    """Lifts its tail and shakes it."""
    k = math.sin(math.pi * u)**2
    return (0, 0, 0.07 * k), (5 * k, 0, 5 * k * wave(4 * u)), UNSCALED


def arrive(u):
    """Drops onto the stand and bounces."""
    if u < 0.25:
        fall = 1 - (u / 0.25)**2
        return (0, 0, 0.55 * fall), (-6 * fall, 0, 0), UNSCALED
    k = fading((u - 0.25) / 0.75, 2.5) * wave((u - 0.25) * 2.7)
    return (0, 0, 0.08 * max(0, -k)), (0, 0, 0), (1 + 0.10 * k, 1 + 0.05 * k, 1 - 0.26 * k)


DISPLAY_CLIPS = [    # name, seconds, whether it loops, node, move, its arguments
    ('DrivingNormal', 0.5, 1, 'BodyKeyRoot', tremble, 0.003, 0.15),
    ('GarageStand1', 3, 1, 'BodyKeyRoot', idle),
    ('Greeting1', 1.4, 0, 'BodyKeyRoot', bow),
    ('ChangeParts1', 1.2, 0, 'BodyKeyRoot', shimmy),
    ('ChangeBody1', 1, 0, 'KeyRoot', arrive),
    ('ChangeTire1', 2, 0, 'KeyRoot', change_tyre),
]


def add_clip(name, seconds, node_name, move, arguments, **extras):
    node = bpy.data.objects[node_name]
    node.animation_data_create()
    action = node.animation_data.action = bpy.data.actions.new(name)
    frames = round(seconds * 30)
    for frame in sorted({*range(0, frames, 2), frames}):
        shift, turn, node.scale = move(frame / frames, *arguments)
        node.location, node.rotation_euler = shift, [math.radians(a) for a in turn]
        for channel in ('location', 'rotation_euler', 'scale'):
            node.keyframe_insert(channel, frame=frame)
    art.add_clip(node, name, action, **extras)
    node.location, node.rotation_euler, node.scale = (0, 0, 0), (0, 0, 0), UNSCALED


def make_for_races():
    art.new_scene()
    add_nodes()
    add_hull()
    for clips, loop in ((LOOPS, 1), (ONCE, 0)):
        for name, seconds, layer, speed, move, *arguments in clips:
            add_clip(name, seconds, 'KeyRoot' if layer > 1 else 'BodyKeyRoot', move, arguments,
                     loop=loop, layer=layer, speed=speed)
    art.export('Actors/Vehicles/Models/Skeleton.glb')


def make_for_display():
    art.new_scene()
    add_nodes(wheels_on_key=True)
    for name, seconds, loop, node_name, move, *arguments in DISPLAY_CLIPS:
        add_clip(name, seconds, node_name, move, arguments, loop=loop, layer=0, speed=1)
    model = 'Actors/Vehicles/DisPlay/Models/DisplaySkeleton'
    art.export(model + '.glb')
    key = 'MainRoot/KeyRoot'
    nodes = component('YxVehicleBoneObjectContainer', MainRoot='MainRoot', KeyRoot=key,
                      BodyRoot=key + '/BodyRoot', BodyKeyRoot=key + '/BodyRoot/BodyKeyRoot',
                      **{'DiscBrake' + wheel: f'{key}/DiscBrake{wheel}'
                         for wheel in WHEELS})
    template(node('Bone20000000', nodes, layer=11, model=model), DISPLAY)


def make():
    make_for_races()
    make_for_display()
