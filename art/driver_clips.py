"""The clips that all drivers have in races. The functions return the pose at u = 0..1 of a clip,
and the tables LOOPS and ONCE list all clips.

Turns are in degrees about the driver's own axes: (lean forward, lean left, look left). Clips that
loop start and end in the same pose. A `direction` is 1 for left and -1 for right.
"""
import math

import bpy
from mathutils import Euler, Matrix, Vector

import modelling as art
from driver_body import STEERING_AXIS


def wave(x):
    return math.sin(2 * math.pi * x)


def hold(u, rise=0.15, fall=0.8):
    """Rises smoothly to 1, holds, and returns to 0."""
    return art.smoothstep(0, rise, u) * art.smoothstep(1, fall, u)


def fading(u, rate=3):
    return math.exp(-rate * u) * (1 - u)


def flutter(u, beats=1, strength=1.0, aside=0):
    """The scarf's rotation in the wind. It loops if the number of beats is whole."""
    return 8 * strength * wave(2 * beats * u), 0, aside + 10 * strength * wave(beats * u)


def pose(spine=(0, 0, 0), head=(0, 0,
                                0), wheel=0, left=(0, 0,
                                                   0), right=(0, 0,
                                                              0), bounce=(0, 0,
                                                                          0), ears=0, trail=(0, 0,
                                                                                             0)):
    """Returns {bone: (rotation, offset)}. `wheel` is how far the steering wheel turns to the left,
    in degrees; `left` and `right` move a hand off it."""
    column = Matrix.Rotation(math.radians(-wheel), 3, STEERING_AXIS).to_euler()
    still = (0, 0, 0)
    return {
        'Hips': (still, bounce),
        'Spine': (spine, still),
        'Head': (head, still),
        'Ears': ((ears, 0, 0), still),
        'Trail': (trail, still),
        'CtlSteer': ([math.degrees(a) for a in column], still),
        'CtlHand_L': (still, left),
        'CtlHand_R': (still, right)
    }


def both_hands(outwards, back, up):
    return dict(left=(outwards, back, up), right=(-outwards, back, up))


def drive(u):
    return pose((1.5 * wave(u), 0, 0), (-1.5 * wave(u - 0.1), 0, 2 * wave(u)), 3 * wave(u),
                ears=2 * wave(2 * u), trail=flutter(u))


def look_about(u, direction):
    k = hold(u, 0.2, 0.75)
    head = (4 * k * wave(2 * u), 8 * direction * k, 38 * direction * k)
    return pose((0, 2 * direction * k, 6 * direction * k), head, 3 * wave(u), ears=5 * k * wave(3 * u),
                trail=flutter(u, 2))


def reverse(u):
    """Looks back over one shoulder."""
    return pose((2, 0, 14), (0, 0, 55 + 3 * wave(u)), wave(u), trail=flutter(u, 1, 0.4))


def corner(u, direction):
    return pose((2, 11 * direction, 0), (0, 8 * direction + wave(u), 18 * direction), 38 * direction - 2 * wave(u),
                bounce=(0.012 * direction, 0, 0), trail=flutter(u, 1, 0.8, -18 * direction))


def drift(u, direction):
    """Leans in and steers against the slide."""
    spine = (5, 19 * direction + 1.5 * wave(2 * u), 4 * direction)
    head = (-4, 4 * direction, 24 * direction + 2 * wave(u))
    return pose(spine, head, -40 * direction + 4 * wave(2 * u), bounce=(0.045 * direction, 0, 0),
                ears=-8 + 3 * wave(3 * u), trail=flutter(u, 2, 1.2, -30 * direction))


def crawl(u):
    return pose((14, 6 * wave(u), 0), (-8, 8 * wave(u), 0), 20 * wave(u), ears=20,
                trail=flutter(u, 1, 0.3))


def boost(u, strength):
    """Pressed into the seat and shaken by the speed."""
    spine = (-10 * strength + 1.5 * wave(4 * u), 0, wave(3 * u))
    return pose(spine, (7 * strength, 0, 2 * strength * wave(5 * u)),
                ears=-28 * strength + 4 * wave(6 * u), trail=flutter(u, 4, 0.8 * strength))


def duck(u, depth):
    """Crouched over the wheel, out of the wind."""
    return pose((20 * depth + wave(4 * u), 1.5 * wave(3 * u), 0), (-20 * depth, 0, 2 * wave(5 * u)),
                bounce=(0, 0, -0.06 * depth), ears=-40 * depth + 4 * wave(6 * u),
                trail=flutter(u, 4, depth))


def whoop(u):
    """Too fast to be afraid: one fist pumps the air."""
    fist = (-0.26, 0.16, 0.36 + 0.06 * wave(2 * u))
    return pose((-10, 8 + 2 * wave(2 * u), 0), (4, 6, 3 * wave(5 * u)), right=fist,
                bounce=(0, 0, 0.03), ears=-40 + 5 * wave(6 * u), trail=flutter(u, 4, 1.2))


def get_ready(u):
    k = hold(u, 0.15, 0.85)
    return pose((9 * k, 0, 0), (-9 * k, 0, 0), 12 * k * wave(3 * u), bounce=(0, -0.01 * k, 0),
                ears=8 * k * wave(3 * u), trail=flutter(u, 2, 0.4))


def nod(u, strength):
    k = fading(u)
    return pose((strength * k, 0, 0), (-0.6 * strength * k, 0, 0), ears=1.2 * strength * k,
                trail=flutter(u, 2))


def knock(u, lean=0, roll=0, yaw=0, hands=0.0, swings=1.0):
    """Thrown about. `hands` is how far the hands fly off the wheel, in metres."""
    k = fading(u, 1.5)
    swing = k * wave(swings * u + 0.03)
    head = (-1.2 * lean * k * wave(swings * u - 0.05), 1.3 * roll * swing, yaw * swing)
    distance = hands * math.sin(math.pi * min(1, 1.4 * u))
    return pose((lean * swing, roll * swing, 0), head, 20 * swing, ears=40 * swing,
                trail=flutter(u, 3, 1.5), **both_hands(0.3 * distance, 0.35 * distance, distance))


def freeze(u):
    """Frozen stiff, with both hands off the wheel."""
    # Keeps the arms in the clip, as the exporter drops bones that don't move.
    tremble = 0.002 * wave(u)
    return pose((-8, 7, 0), (-6, 8, 10), left=(0.24, 0.12, 0.26 + tremble),
                right=(-0.26, 0.10, 0.14 + tremble), ears=15)


def squashed(u):
    """Driven into the seat, then springs back."""
    k = min(1, 14 * u) * (1 - u)**0.6
    return pose((22 * k, 0, 0), (18 * k, 0, 0), bounce=(0, 0, -0.16 * k), ears=70 * k,
                trail=flutter(u, 3, 1.5), **both_hands(0.3 * k, 0.1 * k, 0.1 * k))


def hold_head(u):
    k = hold(u, 0.2, 0.85)
    return pose((8 * k, 10 * k * wave(2 * u), 0), (6 * k, 0, 22 * k * wave(2 * u)), ears=35 * k,
                trail=flutter(u, 2), **both_hands(0.14 * k, 0.2 * k, 0.34 * k))


def reel(u):
    """Dizzy, with a circling head."""
    k = hold(u, 0.15, 0.7)
    spine = (12 * k * wave(2 * u + 0.25), 17 * k * wave(2 * u), 0)
    head = (12 * k * wave(2 * u + 0.15), 16 * k * wave(2 * u - 0.1), 0)
    return pose(spine, head, 25 * k * wave(2 * u), ears=25 * k, trail=flutter(u, 2, 0.5))


def electrified(u):
    """Jolted out of the seat, with ears and scarf shaking."""
    k = hold(u, 0.06, 0.8)
    jerk = k * wave(5 * u + 0.25)
    return pose((-8 * k, 7 * jerk, 0), (-8 * k, -9 * jerk, 8 * jerk), bounce=(0, 0, 0.08 * k),
                ears=25 * jerk, trail=flutter(u, 3, 2),
                **both_hands(0.3 * k, 0.12 * k, 0.24 * k + 0.05 * jerk))


def shake(u, strength):
    spine = (strength * wave(8 * u), strength * wave(7 * u), 0)
    head = (0, -strength * wave(8 * u), strength * wave(6 * u))
    return pose(spine, head, ears=3 * strength * wave(8 * u))


def dismay(u):
    k = hold(u)
    return pose((10 * k, 0, 0), (14 * k, 0, 24 * k * wave(2 * u)), ears=25 * k,
                trail=flutter(u, 1, 0.5))


def look_behind(u):
    return pose((0, 5 * wave(u), 18), (0, 0, 60 + 8 * wave(2 * u)), ears=-10, trail=flutter(u, 2))


def panic(u):
    return pose((6 + 3 * wave(2 * u), 5 * wave(u), 0), (6, 0, 18 * wave(u)), 12 * wave(2 * u),
                ears=20 * wave(2 * u), trail=flutter(u, 2))


def throw(u, forwards):
    k = max(0, math.sin(math.pi * min(1, 1.4 * u)))**0.7
    if forwards:
        lean, turn, look, reach = 6, -14, 8, -0.25 * (u > 0.4)
    else:
        lean, turn, look, reach = -4, -30, -45, 0.22
    # The hand moves outward first, so that it comes down outside the wheel.
    hand = (-0.3 * k**0.5, (0.26 + reach) * k, 0.34 * k)
    return pose((lean * k, 0, turn * k), (0, 0, look * k), right=hand, trail=flutter(u, 2))


def raise_hands(u):
    k = hold(u, 0.3, 0.75)
    return pose((-6 * k, 0, 0), (-8 * k, 0, 0), ears=-15 * k, trail=flutter(u, 3),
                **both_hands(0.08 * k, 0.12 * k, 0.36 * k))


def flex(u):
    k = hold(u, 0.2, 0.75)
    return pose((-8 * k, 0, 0), (-6 * k, 0, 14 * k * wave(u)), bounce=(0, 0, 0.04 * k),
                ears=-15 * k, trail=flutter(u, 3),
                **both_hands(0.3 * k, 0.16 * k, (0.24 + 0.04 * wave(2 * u)) * k))


def cackle(u):
    k = hold(u, 0.2, 0.8)
    laugh = k * wave(4 * u)
    return pose((-12 * k + 3 * laugh, 0, 0), (-22 * k + 6 * laugh, 0, 0), ears=15 * laugh,
                bounce=(0, 0, 0.02 * abs(laugh)), trail=flutter(u, 3),
                **both_hands(0.22 * k, 0.14 * k, 0.16 * k))


def point_ahead(u, k=None):
    k = hold(u, 0.2, 0.75) if k is None else k
    return pose((10 * k + 2 * k * wave(2 * u), 8 * k, 14 * k), (-12 * k, 0, -12 * k), ears=-25 * k,
                right=(-0.2 * k, -0.12 * k, 0.28 * k), trail=flutter(u, 2, 1.2))


def cheer(u, lean, hands):
    """Cheers with one hand or both."""
    k = hold(u, 0.25, 0.7)
    up = dict(both_hands(0.10 * k, 0.16 * k, 0.36 * k + 0.03 * k * wave(3 * u)))
    if hands == 1:
        del up['left']
    return pose((-6 * k, lean * k, 0), (-10 * k, 0, lean * k), ears=-12 * k, trail=flutter(u, 3),
                **up)


def rush(u):
    """Leans into the ride with spread arms."""
    tilt = 0.03 * wave(u)
    return pose((12, 5 * wave(u), 0), (-12, 0, 3 * wave(u)), left=(0.32, 0.14, 0.12 + tilt),
                right=(-0.32, 0.14, 0.12 - tilt), ears=-25, trail=flutter(u, 2, 1.2))


def rejoice(u, k=1.0, beats=2):
    """Bounces with both fists in the air."""
    hop = abs(wave(beats * u))
    fists = both_hands(0.26 * k + 0.03 * k * wave(2 * beats * u), 0.20 * k,
                       0.40 * k + 0.06 * k * hop)
    return pose((-6 * k, 6 * k * wave(beats * u), 0), (-8 * k, 10 * k * wave(beats * u), 0),
                bounce=(0, 0, 0.07 * k * hop), ears=18 * k * wave(2 * beats * u),
                trail=flutter(u, 2, 0.7), **fists)


def rejoice_once(u, strength, beats):
    return rejoice(u, strength * hold(u, 0.15, 0.9), beats)


def start_rejoicing(u):
    """Ends in the first pose of rejoice."""
    return rejoice(u, art.smoothstep(0, 0.15, u), 3)


def mope(u):
    return pose((16, 0, 0), (22, 0, 10 * wave(u)), wave(u), ears=35, trail=(-25, 0, 0))


def breathe(u):
    return pose((wave(u), 0, 0), (-wave(u), 0, 4 * wave(u)), trail=flutter(u, 1, 0.3))


LOOPS = [    # name, seconds, move, its arguments
    ('DrivingNormal', 2, drive),
    ('DriveBackward', 1, reverse),
    ('DriveBackwardL', 1, drift, 1),    # played in slow drifts, never in reverse
    ('DriveBackwardR', 1, drift, -1),
    ('CorneringL', 1, corner, 1),
    ('CorneringR', 1, corner, -1),
    ('DriftL', 0.8, drift, 1),
    ('DriftR', 0.8, drift, -1),
    ('Boost1', 1, duck, 0.7),
    ('Boost2', 1, duck, 1.2),
    ('Boost3', 1, whoop),
    ('BoostInstant', 1, boost, 1.0),
    ('DriftBoost2', 1, boost, 1.4),
    ('DriftBoost3', 1, boost, 1.8),
    ('DrivingTurtle1', 1.6, crawl),
    ('Freeze1', 1, freeze),
    ('ItemApproach1', 0.8, look_behind),
    ('BoomHit2', 0.8, panic),
    ('CloudIdle', 1, rush),
    ('LubuRush_Loop', 0.8, point_ahead, 1),
    ('GoalWin', 2, rejoice),
    ('GoalDefeat', 2, mope),
    ('Stand', 2, breathe),
]
# The game waits for these clips to end, so their lengths decide how long the driver reacts.
ONCE = [
    ('DrivingIdle1', 2, look_about, 1),
    ('DrivingIdle2', 2, look_about, -1),
    ('ReadyStart', 1.6, get_ready),
    ('HitBreak', 0.6, nod, 20),
    ('Collide1B', 0.5, knock, -34),
    ('Collide1L', 0.5, knock, 0, -34),
    ('Collide1R', 0.5, knock, 0, 34),
    ('Collide3', 0.7, knock, 18, 36, 30, 0.2),
    ('Collide4', 1, knock, 16, 28, 50, 0.34, 2),
    ('CollideDrop1', 0.6, knock, 36),
    ('CollideReset', 0.8, knock, 10, 12, 30),
    ('HammerHit1', 1, squashed),
    ('HammerHit2', 1.2, hold_head),
    ('HammerHit3', 1.5, reel),
    ('GlueHit', 1, knock, 18, 10, 20, 0.1),
    ('BoomHit1', 1.2, knock, -34, 20, 40, 0.36, 2),
    ('Shiver1', 1.2, shake, 5),
    ('ElectricShock1', 1.2, electrified),
    ('ThrowF1', 0.8, throw, True),
    ('ThrowB1', 0.8, throw, False),
    ('ItemSuccess1', 1, cheer, 8, 1),
    ('ItemFail1', 1, dismay),
    ('Gliding2', 1, cheer, 0, 2),
    ('Gliding3', 1, cheer, -10, 1),
    ('PigShield', 1, flex),
    ('SkullBomb', 1, cackle),
    ('SpikeMissle', 1, point_ahead),
    ('CloudStart', 0.8, raise_hands),
    ('CloudEnd', 0.6, nod, 14),
    ('LubuRush_Start', 0.8, raise_hands),
    ('LubuRush_End', 0.6, nod, 18),
    ('Goal1st', 2, start_rejoicing),
    ('Award1st1', 2, rejoice_once, 0.85, 2),
    ('Award1st2', 2, rejoice_once, 0.85, 3),
    ('Award1st3', 2, rejoice_once, 0.85, 4),
    ('Award2st1', 2, rejoice_once, 0.6, 2),
    ('Award2st2', 2, rejoice_once, 0.6, 3),
    ('Award2st3', 2, rejoice_once, 0.6, 4),
    ('Award3st1', 2, rejoice_once, 0.35, 2),
    ('Award3st2', 2, rejoice_once, 0.35, 3),
    ('Award3st3', 2, rejoice_once, 0.35, 4),
]


def add_clips(rig, loops=LOOPS, once=ONCE):
    rig.animation_data_create()
    for clips, loop in ((loops, 1), (once, 0)):
        for name, seconds, move, *arguments in clips:
            action = bpy.data.actions.new(name)
            rig.animation_data.action = action
            # An even number of frames, because the exporter takes every second one.
            frames = round(seconds * 15) * 2
            for frame in range(0, frames + 1, 2):
                set_keys(rig, frame, move(frame / frames, *arguments))
            art.add_clip(rig, name, action, loop=loop, layer=0, speed=1)
    for bone in rig.pose.bones:
        bone.matrix_basis.identity()


def set_keys(rig, frame, bones):
    """`bones` maps names to (rotation, offset), optionally followed by one scale or by a scale for
    each of the bone's own axes. Not every driver has every bone."""
    for name, (turn, shift, *size) in bones.items():
        bone = rig.pose.bones.get(name)
        if not bone:
            continue
        # Converts from the driver's axes to the bone's own.
        axes = bone.bone.matrix_local.to_3x3()
        turned = Euler([math.radians(a) for a in turn]).to_matrix()
        rotation = (axes.inverted() @ turned @ axes).to_quaternion()
        if frame and rotation.dot(bone.rotation_quaternion) < 0:
            rotation.negate()
        bone.rotation_quaternion, bone.location = rotation, axes.inverted() @ Vector(shift)
        bone.keyframe_insert('rotation_quaternion', frame=frame)
        bone.keyframe_insert('location', frame=frame)
        if size:
            bone.scale = size if len(size) == 3 else size * 3
            bone.keyframe_insert('scale', frame=frame)
