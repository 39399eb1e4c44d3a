"""The clips that every driver has, each a pose for u = 0..1 over its length.

Turns are in degrees about the driver's own axes: (lean forward, lean left, look left). Clips that loop
start and end in the same pose.
"""
import math

import bpy
from mathutils import Euler, Matrix, Vector

import modelling as art
from driver_body import COLUMN


def wave(x):
    return math.sin(2 * math.pi * x)


def bump(u):
    """Up and down again, once over the clip."""
    return math.sin(math.pi * u)


def hold(u, rise=0.15, fall=0.8):
    """Rises to 1, stays there and comes back to 0."""
    return min(1, u / rise) * min(1, (1 - u) / (1 - fall))


def fading(u, rate=3):
    return math.exp(-rate * u) * (1 - u)


def pose(spine=(0, 0, 0), head=(0, 0, 0), wheel=0, left=(0, 0, 0), right=(0, 0, 0), hips=(0, 0, 0), ears=0, trail=(0, 0, 0)):
    """Bone: (turn, shift). wheel turns the steering wheel to the left, left and right move a hand off it."""
    column = [math.degrees(a) for a in Matrix.Rotation(math.radians(-wheel), 3, COLUMN).to_euler()]
    still = (0, 0, 0)
    return {'Spine': (spine, still), 'Head': (head, still), 'Hips': (still, hips), 'Ears': ((ears, 0, 0), still),
            'Trail': (trail, still), 'CtlSteer': (column, still), 'CtlHand_L': (still, left), 'CtlHand_R': (still, right)}


def flutter(u, beats=1, strength=1.0, aside=0):
    """The scarf in the wind; whole numbers of beats loop."""
    return (8 * strength * wave(2 * beats * u), 0, aside + 10 * strength * wave(beats * u))


def clip(rig, name, seconds, move, loop=False):
    frames = round(seconds * 15) * 2    # even, as the exporter takes every second frame
    action = bpy.data.actions.new(name)
    if not rig.animation_data:
        rig.animation_data_create()
    rig.animation_data.action = action
    for frame in range(0, frames + 1, 2):
        for name_of_bone, (turn, shift) in move(frame / frames).items():
            bone = rig.pose.bones[name_of_bone]
            axes = bone.bone.matrix_local.to_3x3()
            turned = Euler([math.radians(a) for a in turn]).to_matrix()
            rotation = (axes.inverted() @ turned @ axes).to_quaternion()
            if frame and rotation.dot(bone.rotation_quaternion) < 0:
                rotation.negate()
            bone.rotation_quaternion, bone.location = rotation, axes.inverted() @ Vector(shift)
            bone.keyframe_insert('rotation_quaternion', frame=frame)
            bone.keyframe_insert('location', frame=frame)
    for bone in rig.pose.bones:
        bone.rotation_quaternion, bone.location = (1, 0, 0, 0), (0, 0, 0)
    art.add_clip(rig, name, action, loop=int(loop), layer=0, speed=1)


def driving(rig):
    def calm(u):
        return pose((1.5 * wave(u), 0, 0), (-1.5 * wave(u - 0.1), 0, 2 * wave(u)), 3 * wave(u), ears=2 * wave(2 * u),
                    trail=flutter(u))
    clip(rig, 'DrivingNormal', 2, calm, loop=True)

    def look_about(way):
        def move(u):
            k = hold(u, 0.2, 0.75)
            return pose((0, 2 * way * k, 6 * way * k), (4 * k * wave(2 * u), 8 * way * k, 38 * way * k), 3 * wave(u),
                        ears=5 * k * wave(3 * u), trail=flutter(u, 2))
        return move
    clip(rig, 'DrivingIdle1', 2, look_about(1))
    clip(rig, 'DrivingIdle2', 2, look_about(-1))

    def backward(way, turned):
        def move(u):
            return pose((2, 4 * way, 14 * turned), (0, 0, 55 * turned + 3 * wave(u)), 25 * way, trail=flutter(u, 1, 0.4))
        return move
    clip(rig, 'DriveBackward', 1, backward(0, 1), loop=True)
    for side, way in (('L', 1), ('R', -1)):
        clip(rig, 'DriveBackward' + side, 1, backward(way, way), loop=True)
        clip(rig, 'Cornering' + side, 1, lambda u, way=way: pose(
            (2, 7 * way, 0), (0, 6 * way + wave(u), 14 * way), 38 * way - 2 * wave(u), hips=(0.012 * way, 0, 0),
            trail=flutter(u, 1, 0.8, -18 * way)), loop=True)
        clip(rig, 'Drift' + side, 0.8, lambda u, way=way: pose(
            (5, 11 * way + 1.5 * wave(2 * u), 4 * way), (-4, 4 * way, 24 * way + 2 * wave(u)), -40 * way + 4 * wave(2 * u),
            hips=(0.03 * way, 0, 0), ears=-8 + 3 * wave(3 * u), trail=flutter(u, 2, 1.2, -30 * way)), loop=True)
    clip(rig, 'DrivingTurtle1', 1.6, lambda u: pose(
        (14, 6 * wave(u), 0), (-8, 8 * wave(u), 0), 20 * wave(u), ears=20, trail=flutter(u, 1, 0.3)), loop=True)


def boosts(rig):
    def pressed(strength, seconds):    # into the seat, shaken by the speed; starts and ends alike
        def move(u):
            return pose((-10 * strength + 1.5 * wave(4 * u), 0, wave(3 * u)), (7 * strength, 0, 2 * strength * wave(5 * u)), 0,
                        ears=-28 * strength + 4 * wave(6 * u), trail=flutter(u, 4, 0.8 * strength))
        return seconds, move
    for name, strength in (('Boost1', 0.9), ('Boost2', 1.1), ('Boost3', 1.35), ('BoostInstant', 1.0), ('DriftBoost2', 1.15),
                           ('DriftBoost3', 1.4)):
        clip(rig, name, *pressed(strength, 1.0), loop=True)

    def ready(u):
        k = hold(u, 0.15, 0.85)
        return pose((9 * k, 0, 0), (-9 * k, 0, 0), 12 * k * wave(3 * u), ears=8 * k * wave(3 * u), hips=(0, -0.01 * k, 0),
                    trail=flutter(u, 2, 0.4))
    clip(rig, 'ReadyStart', 1.6, ready)
    clip(rig, 'HitBreak', 0.6, lambda u: pose((20 * fading(u), 0, 0), (-12 * fading(u), 0, 0), ears=25 * fading(u)))

    def cheer(both, lean):
        def move(u):
            k = hold(u, 0.25, 0.7)
            up = (0.10 * k, 0.16 * k, 0.36 * k + 0.03 * wave(3 * u) * k)
            return pose((-6 * k, lean * k, 0), (-10 * k, 0, lean * k), left=up if both else (0, 0, 0),
                        right=(-up[0], up[1], up[2]), ears=-12 * k, trail=flutter(u, 3))
        return move
    clip(rig, 'ItemSuccess1', 1, cheer(False, 8))
    clip(rig, 'Gliding2', 1, cheer(True, 0))
    clip(rig, 'Gliding3', 1, cheer(False, -10))


def hits(rig):
    def thrown(lean=0, roll=0, yaw=0, hands=0.0, swings=1.5):
        """Knocked about; hands is how far they fly off the wheel, in metres."""
        def move(u):
            k = fading(u)
            swing = k * wave(swings * u + 0.03)
            off = hands * bump(min(1, 1.4 * u))
            return pose((lean * swing, roll * swing, 0), (-1.2 * lean * k * wave(swings * u - 0.05), 1.3 * roll * swing, yaw * swing),
                        20 * swing, left=(0.3 * off, 0.35 * off, off), right=(-0.3 * off, 0.35 * off, off), ears=40 * swing,
                        trail=flutter(u, 3, 1.5))
        return move
    for name, seconds, blow in (
            ('Collide1B', 0.5, thrown(lean=-20)), ('Collide1L', 0.5, thrown(roll=-20)), ('Collide1R', 0.5, thrown(roll=20)),
            ('Collide3', 0.7, thrown(12, 24, 20)), ('Collide4', 1.0, thrown(16, 20, 50, 0.15, 2)),
            ('CollideDrop1', 0.6, thrown(lean=26)), ('CollideReset', 0.8, thrown(10, 12, 30)),
            ('HammerHit1', 1.0, thrown(24, 16, 40, 0.3, 2)), ('HammerHit2', 1.2, thrown(30, 20, 45, 0.34, 2)),
            ('HammerHit3', 1.5, thrown(36, 24, 60, 0.38, 3)), ('GlueHit', 1.0, thrown(18, 10, 20, 0.1)),
            ('BoomHit1', 1.2, thrown(-34, 20, 40, 0.36, 2))):
        clip(rig, name, seconds, blow)

    def shake(strength, hands=0.0):
        def move(u):
            return pose((strength * wave(9 * u), strength * wave(7 * u), 0), (0, -strength * wave(8 * u), strength * wave(6 * u)),
                        left=(0, 0, hands), right=(0, 0, hands), ears=3 * strength * wave(9 * u), trail=(0, 0, 0))
        return move
    clip(rig, 'Freeze1', 1.0, lambda u: pose((6, 0, 0), (8, 0, 0), ears=15), loop=True)    # stiff with cold
    clip(rig, 'Shiver1', 1.2, shake(3))
    clip(rig, 'ElectricShock1', 1.2, shake(6, 0.12))
    clip(rig, 'ItemFail1', 1.0, lambda u: pose(
        (10 * hold(u), 0, 0), (14 * hold(u), 0, 24 * hold(u) * wave(2 * u)), ears=25 * hold(u), trail=flutter(u, 1, 0.5)))
    clip(rig, 'ItemApproach1', 0.8, lambda u: pose(
        (0, 5 * wave(u), 18), (0, 0, 60 + 8 * wave(2 * u)), ears=-10, trail=flutter(u, 2)), loop=True)
    clip(rig, 'BoomHit2', 0.8, lambda u: pose(
        (6 + 3 * wave(2 * u), 5 * wave(u), 0), (6, 0, 18 * wave(u)), 12 * wave(2 * u), ears=20 * wave(2 * u), trail=flutter(u, 2)),
        loop=True)


def items(rig):
    def throw(forwards):
        def move(u):
            lift, swing = max(0, bump(min(1, 1.6 * u))) ** 0.7, bump(u)
            reach = -0.25 * swing * (u > 0.4) if forwards else 0.22 * swing
            turn = -14 if forwards else -30
            return pose((6 * swing if forwards else -4 * swing, 0, turn * swing), (0, 0, (8 if forwards else -45) * swing),
                        right=(-0.14 * lift, 0.26 * lift + reach, 0.34 * lift), trail=flutter(u, 2))
        return move
    clip(rig, 'ThrowF1', 0.8, throw(True))
    clip(rig, 'ThrowB1', 0.8, throw(False))

    def raised(seconds, arms=0.36, lean=-6):
        def move(u):
            k = hold(u, 0.3, 0.75)
            up = (0.08 * k, 0.12 * k, arms * k)
            return pose((lean * k, 0, 0), (-8 * k, 0, 0), left=up, right=(-up[0], up[1], up[2]), ears=-15 * k,
                        trail=flutter(u, 3))
        return seconds, move
    for name, seconds in (('CloudStart', 0.8), ('PigShield', 1.0), ('SkullBomb', 1.0), ('SpikeMissle', 1.0),
                          ('LubuRush_Start', 0.8)):
        clip(rig, name, *raised(seconds))

    def rush(u):    # leaning into the ride, arms spread
        return pose((12, 5 * wave(u), 0), (-12, 0, 3 * wave(u)), left=(0.16, 0.05, 0.10 + 0.03 * wave(u)),
                    right=(-0.16, 0.05, 0.10 - 0.03 * wave(u)), ears=-25, trail=flutter(u, 2, 1.2))
    clip(rig, 'CloudIdle', 1.0, rush, loop=True)
    clip(rig, 'LubuRush_Loop', 0.8, rush, loop=True)
    clip(rig, 'CloudEnd', 0.6, lambda u: pose((14 * fading(u), 0, 0), (-10 * fading(u), 0, 0), trail=flutter(u, 2)))
    clip(rig, 'LubuRush_End', 0.6, lambda u: pose((18 * fading(u), 0, 0), (-14 * fading(u), 0, 0), trail=flutter(u, 2)))


def finishes(rig):
    def joy(u, k=1.0, beats=2):    # bouncing with both fists in the air
        hop = abs(wave(beats * u))
        fist = (0.16 * k + 0.03 * wave(2 * beats * u), 0.20 * k, 0.40 * k + 0.06 * k * hop)
        return pose((-6 * k, 6 * k * wave(beats * u), 0), (-8 * k, 10 * k * wave(beats * u), 0), hips=(0, 0, 0.035 * k * hop),
                    left=fist, right=(-fist[0], fist[1], fist[2]), ears=18 * k * wave(2 * beats * u), trail=flutter(u, 2, 0.7))
    clip(rig, 'GoalWin', 2, joy, loop=True)
    clip(rig, 'Goal1st', 2, lambda u: joy(u, hold(u, 0.15, 0.95), 3))

    def sad(u, k=1.0):
        return pose((16 * k, 0, 0), (22 * k, 0, 10 * k * wave(u)), ears=35 * k, trail=(-25 * k, 0, 0))
    clip(rig, 'GoalDefeat', 2, sad, loop=True)
    for place, word in ((1, '1st'), (2, '2st'), (3, '3st')):
        for variant in (1, 2, 3):
            strength, beats = 1.1 - 0.25 * place, 1 + variant
            clip(rig, f'Award{word}{variant}', 2, lambda u, s=strength, b=beats: joy(u, s * hold(u, 0.15, 0.85), b))
    clip(rig, 'Stand', 2, lambda u: pose((wave(u), 0, 0), (-wave(u), 0, 4 * wave(u)), trail=flutter(u, 1, 0.3)), loop=True)


def add_clips(rig):
    for group in (driving, boosts, hits, items, finishes):
        group(rig)
