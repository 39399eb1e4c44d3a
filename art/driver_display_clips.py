"""The clips of a driver in the menus. Each is made twice: standing and, with a W after its name,
seated in a kart.

A move returns the Pose at u = 0..1 of its clip; rotations are as in driver_clips.py. Both hands use
the left hand's coordinates, relative to the seat.
"""
import dataclasses
import math

from mathutils import Euler, Matrix, Vector

from driver_body import HAND
from driver_clips import wave
from driver_standing import JOINTS, SEAT_HEIGHT
from modelling import smoothstep

NO_MOTION = (0, 0, 0)
HAND_DOWN, HAND_ON_HIP, HAND_UP = (0.275, -0.03, 0.0), (0.205, -0.03, 0.10), (0.41, -0.06, 0.51)
FOOT_ON_PEDAL = Vector((0.10, -0.23, 0.07))
# Larger than in races, so that the driver's face is easy to recognise from a distance.
STANDING_SIZE, HEAD_SIZE = 1.1, 1.12


@dataclasses.dataclass
class Pose:
    spine: tuple = NO_MOTION
    head: tuple = NO_MOTION
    hips: tuple = NO_MOTION    # offset; the feet stay in place
    # For each hand: how far it has moved from its rest position to a target, 0..1, and the target.
    left: tuple = (0, HAND_DOWN)
    right: tuple = (0, HAND_DOWN)
    steps: tuple = (0, 0)    # how high each foot is lifted
    jump: float = 0
    spin: float = 0
    ears: float = 0
    wag: float = 0


def during(u, start=0.0, end=1.0, edge=0.15):
    """Rises smoothly to 1, holds, and returns to 0."""
    return smoothstep(start, start + edge, u) - smoothstep(end - edge, end, u)


def near(position, outwards=0, back=0, up=0):
    return Vector(position) + Vector((outwards, back, up))


def stand(u):
    """Breathes twice."""
    u *= 2
    breath = (1 - wave(u + 0.25)) / 2
    hand = (0.12 * breath, HAND_ON_HIP)
    return Pose((-2.5 * breath, 0, 0), (2 * breath, 1.5 * wave(u), 0), (0, 0, -0.012 * breath),
                hand, hand, ears=3 * wave(u), wag=8 * wave(u))


def look_about(u):
    """Hands on hips, tapping a foot."""
    k = during(u)
    look = during(u, 0.08, 0.5) - during(u, 0.45, 0.92)
    return Pose((-3 * k, -2 * look, 12 * look), (-4 * k, 8 * look, 34 * look),
                (0.02 * k, 0, -0.006 * k), (k, HAND_ON_HIP), (k, HAND_ON_HIP),
                (0, 0.035 * k * max(0, wave(6 * u))), ears=8 * k * wave(3 * u),
                wag=20 * wave(3 * u))


def greet(u):
    k, swing = during(u, edge=0.2), wave(3 * u)
    hand = near((0.39, -0.10, 0.47), 0.05 * swing, 0, -0.045 * swing)
    return Pose((-3 * k, 7 * k + k * swing, -6 * k), (-5 * k, 9 * k, 6 * k),
                (-0.02 * k, 0, -0.008 * k * abs(swing)), (k, HAND_ON_HIP), (k, hand),
                ears=10 * k * swing, wag=28 * k * swing)


def twirl(u):
    """Crouches, jumps once round, lands and cheers."""
    crouch = during(u, 0, 0.22, 0.11) + during(u, 0.48, 0.68, 0.08)
    flight = min(1, max(0, (u - 0.18) / 0.33))
    height, k = 4 * flight * (1 - flight), during(u, 0.12, 1)
    return Pose((16 * crouch - 5 * k, 0, 0), (-8 * k, 8 * during(u, 0.6, 1), 0),
                (0, 0.02 * crouch, -0.07 * crouch), (k, HAND_UP), (k, HAND_UP),
                (0.08 * height, 0.03 * height), 0.28 * height, 360 * smoothstep(0.17, 0.52, u),
                20 * crouch - 20 * height, 25 * k * wave(3 * u))


def jog(u):
    k, stride = during(u), wave(5 * u)
    left, right = ((k, near((0.22, -0.13, 0.17), 0, 0.09 * sign * stride, -0.05 * sign * stride))
                   for sign in (1, -1))
    return Pose((7 * k, 0, 9 * k * stride), (-6 * k, 0, -7 * k * stride), (0, 0, -0.015 * k), left,
                right, (0.11 * k * max(0, stride), 0.11 * k * max(0, -stride)),
                0.03 * k * abs(stride), ears=12 * k * wave(10 * u), wag=20 * k * stride)


def box(u):
    k, guard = during(u), Vector((0.15, -0.19, 0.29))
    jabs = [
        sum(during(u, at, at + 0.14, 0.07) for at in times)
        for times in ((0.18, 0.33), (0.52, 0.68))
    ]
    left, right = ((k, guard.lerp(Vector((0.10, -0.32, 0.33)), jab)) for jab in jabs)
    twist = jabs[1] - jabs[0]
    return Pose((6 * k, 0, 30 * twist), (3 * k, 0, -24 * twist),
                (0.015 * k * wave(2 * u), 0, -k * (0.03 + 0.012 * wave(6 * u))), left, right,
                ears=-12 * k, wag=25 * twist)


def flex(u):
    k = during(u)
    look = during(u, 0.15, 0.52, 0.1) - during(u, 0.48, 0.85, 0.1)
    fist = (k, near((0.39, -0.04, 0.42), -0.025 * wave(5 * u), 0, 0.015 * wave(5 * u)))
    return Pose((-7 * k, 7 * look, 0), (2 * k, 0, 32 * look), (0, 0, -0.04 * k), fist, fist,
                ears=8 * k * wave(5 * u), wag=20 * k * wave(5 * u))


def clap(u):
    k, sway = during(u), wave(2 * u)
    hand = (k, near((0.125, -0.22, 0.27), 0.07 * wave(7 * u)))
    return Pose((0, 8 * k * sway, 0), (-5 * k, 9 * k * sway, 0), (-0.03 * k * sway, 0, -0.012 * k),
                hand, hand, jump=0.03 * k * abs(sway), ears=10 * k * wave(4 * u), wag=25 * k * sway)


PASTIMES = dict(jog=jog, box=box, flex=flex, clap=clap)


def degrees(rotation):
    return [math.degrees(angle) for angle in rotation.to_euler()]


def solve_ik(names, sign, target, bend):
    """Returns the rotations of a limb's two bones that move its end to the target and bend its
    joint toward `bend`."""
    start, joint, end, target, bend = (Vector((position[0] * sign, position[1], position[2]))
                                       for position in (*(JOINTS[name]
                                                          for name in names), target, bend))
    upper, lower = (joint - start).length, (end - joint).length
    distance, ahead = min((target - start).length,
                          upper + lower - 1e-4), (target - start).normalized()
    along = (distance**2 + upper**2 - lower**2) / (2 * distance)
    aside = (bend - bend.project(ahead)).normalized() * math.sqrt(upper**2 - along**2)
    first = (joint - start).rotation_difference(ahead * along + aside)
    second = (end - joint).rotation_difference(first.inverted() @ (ahead *
                                                                   (distance - along) - aside))
    return first, second


def hand_at_rest(pose, sign, is_seated):
    """A seated driver keeps holding the wheel, even when leaning far over."""
    if not is_seated:
        return Vector(HAND_DOWN)
    spine_rotation, mirror = Euler([math.radians(a) for a in pose.spine]).to_matrix(), Matrix.Diagonal(
        (sign, 1, 1))
    return mirror @ (spine_rotation.inverted() @ (mirror @ HAND - JOINTS['spine']) + JOINTS['spine'])


def bones(u, move, is_seated):
    pose = move(u)
    hips = Vector(NO_MOTION if is_seated else pose.hips)
    size = 1 if is_seated else STANDING_SIZE
    lift = 0.3 * pose.jump - SEAT_HEIGHT if is_seated else pose.jump + (size - 1) * SEAT_HEIGHT
    turned = {
        'Root': ((0, 0, 0 if is_seated else pose.spin), (0, 0, lift), size),
        'Hips': (NO_MOTION, hips),
        'Spine': (pose.spine, NO_MOTION),
        'Head': (pose.head, NO_MOTION, HEAD_SIZE),
        # A blink halfway through the clip: flattens the eyes.
        'Eyes': (NO_MOTION, NO_MOTION, 1, 0.1 if abs(u - 0.5) < 0.01 else 1, 1),
        'Scarf1': ((0, 5 * wave(u), 0.3 * pose.wag), NO_MOTION),
        'Tuft1': ((pose.ears, 0, 0), NO_MOTION),
        # A seated driver's tail is shorter, or it would pierce the seat.
        'Tail1': ((0, 0, pose.wag), NO_MOTION, 0.25 if is_seated else 1),
    }
    for side, sign, (progress, position), step in (('_L', 1, pose.left, pose.steps[0]),
                                                   ('_R', -1, pose.right, pose.steps[1])):
        if is_seated and position is HAND_ON_HIP:
            progress = 0
        hand = hand_at_rest(pose, sign, is_seated).lerp(Vector(position), progress)
        # The hand passes in front of the body on its way up.
        hand.y -= 0.5 * progress * (1 - progress) * abs(position[2])
        arm = solve_ik(('shoulder', 'elbow', 'hand'), sign, hand, (0.7, 0.45, -0.55))
        planted_ankle = near(JOINTS['ankle'], -sign * hips.x, -hips.y, step - hips.z)
        leg = solve_ik(('hip', 'knee', 'ankle'), sign, FOOT_ON_PEDAL if is_seated else planted_ankle,
                       (0.15, -1, 1 if is_seated else 0))
        turns = (*arm, *leg, (leg[0] @ leg[1]).inverted())
        for name, turn in zip(('UpperArm', 'Forearm', 'Thigh', 'Shin', 'Foot'), turns):
            turned[name + side] = (degrees(turn), NO_MOTION)
        turned[f'Ear{side}1'] = ((pose.ears, 0, 0), NO_MOTION)
    return turned


def tables(pastime):
    """Returns the clips that loop and the others, in the form that add_clips takes."""
    def standing_and_seated(*clips):
        return [(name + suffix, seconds, bones, move, bool(suffix)) for name, seconds, move in clips
                for suffix in ('', 'W')]

    return (standing_and_seated(('Stand', 4, stand)),
            standing_and_seated(('Idle1', 3.2, look_about), ('Idle2', 2.8, PASTIMES[pastime]),
                                ('Greeting1', 1.6, greet), ('Change', 1.8, twirl)))
