"""What all drivers share: a seated body, its measures and its face.

The origin is the seat. The hands hold the steering wheel, so a driver without a clip looks right.
"""
import math

from mathutils import Vector

import modelling as art

STEERING, TILT, RIM = Vector((0, -0.325, 0.33)), math.radians(28), 0.125
COLUMN = Vector((0, -math.cos(TILT), -math.sin(TILT)))
HEAD = Vector((0, -0.005, 0.575))    # middle of the head
HAND = STEERING + Vector((RIM * 0.97, 0.02, 0))
JOINTS = dict(hips=(0, 0, 0.05), spine=(0, 0.03, 0.17), neck=(0, 0.03, 0.37), head=(0, 0.01, 0.42),
              crown=(0, 0, 0.70), shoulder=(0.135, 0.025, 0.305), elbow=(0.245, -0.14, 0.205),
              hand=tuple(HAND), hip=(0.085, -0.02, 0.06), knee=(0.125, -0.27, 0.19),
              ankle=(0.10, -0.43, 0.05))
JOINTS = {name: Vector(place) for name, place in JOINTS.items()}


def between(a, b, share):
    return JOINTS[a].lerp(JOINTS[b], share)


def limb(before, joint, after, upper, lower, soft=0.05):
    """Weights that pass from the upper to the lower bone round a joint."""
    a, b, c = JOINTS[before], JOINTS[joint], JOINTS[after]
    along = ((b - a).normalized() + (c - b).normalized()).normalized()

    def weights(point):
        share = min(1, max(0, (Vector(point) - b).dot(along) / soft * 0.5 + 0.5))
        return {upper: 1 - share, lower: share}

    return weights


def torso_weights(point):
    share = min(1, max(0, (point.z - 0.08) / 0.12))
    return {'Hips': 1 - share, 'Spine': share}


def seated_body(model, suit='teal', trim='cream', trousers='navy', gloves='cream', cuffs='yellow',
                boots='orange', bulk=1.0):
    """Torso, arms and legs; bulk makes the figure stouter."""
    def cloth(centre, normal):
        if centre.z < 0.075:
            return trousers
        return trim if abs(centre.x) < 0.036 and normal.y < 0 else None

    model.add(
        art.loft([(0, 0, 0, 0.10, 0.07), (0.03, 0, 0, 0.15, 0.11), (0.12, 0, 0.01, 0.155, 0.115),
                  (0.24, 0, 0.02, 0.15, 0.105), (0.33, 0, 0.03, 0.125, 0.085),
                  (0.385, 0, 0.03, 0.07, 0.06)], 14, 1, 2.4, 'z'), suit, scale=(bulk, bulk, 1),
        bone=torso_weights, cuts=[((0, 0, 0.075), (0, 0, 1)), ((0.035, 0, 0), (1, 0, 0)),
                                  ((-0.035, 0, 0), (1, 0, 0))], paint=cloth)
    arm = limb('shoulder', 'elbow', 'hand', 'UpperArm_L', 'Forearm_L')
    model.add(
        art.tube([(0.06, 0.03, 0.30), JOINTS['shoulder'],
                  between('shoulder', 'elbow', 0.55) + Vector((0.012, 0, 0)), JOINTS['elbow'],
                  between('elbow', 'hand', 0.5),
                  between('elbow', 'hand', 0.88)], lambda t: (0.066 - 0.016 * t) * bulk, 10, 2),
        suit, mirror=True, bone=arm)
    model.add(
        art.tube([between('elbow', 'hand', 0.66),
                  between('elbow', 'hand', 0.84)], lambda t: (0.058 + 0.008 * t) * bulk, 10, 1),
        cuffs, bevel=0.012, mirror=True, bone='Forearm_L')
    model.add(art.ball(0.058, 10, 7), gloves, at=HAND, scale=(0.95, 0.95, 1.15), mirror=True,
              bone='Hand_L')
    model.add(art.ball(0.026, 7, 5), gloves, at=HAND + Vector((-0.045, 0.015, 0.03)),
              scale=(1.2, 1, 1), mirror=True, bone='Hand_L')
    leg = limb('hip', 'knee', 'ankle', 'Thigh_L', 'Shin_L')
    model.add(
        art.tube([
            JOINTS['hip'],
            between('hip', 'knee', 0.5) + Vector((0, 0, 0.015)), JOINTS['knee'],
            between('knee', 'ankle', 0.5), JOINTS['ankle']
        ], lambda t: (0.078 - 0.026 * t) * bulk, 9, 2), trousers, mirror=True, bone=leg)
    model.add(
        art.loft([(-0.57, 0.10, 0.07, 0.035, 0.03), (-0.54, 0.10, 0.075, 0.055, 0.05),
                  (-0.46, 0.10, 0.07, 0.055, 0.055), (-0.39, 0.10, 0.07, 0.045, 0.05)], 10, 1, 2.6),
        boots, mirror=True, bone='Shin_L')


def scarf(model, colour='yellow', stripe='orange'):
    """Round the neck and behind it, where the Trail bone lets it flutter."""
    model.add(art.ring(0.085, 0.036, 14, 8, 'z'), colour, at=(0, 0.025, 0.385), turn=(8, 0, 0),
              bone='Spine')
    model.add(
        art.loft([(0.08, 0.03, 0.395, 0.035, 0.02), (0.16, 0.04, 0.40, 0.05, 0.018),
                  (0.27, 0.055, 0.385, 0.06, 0.014), (0.38, 0.06, 0.41, 0.062, 0.012),
                  (0.42, 0.06, 0.42, 0.05, 0.01)], 8, 1, 2.4), colour, bone='Trail',
        cuts=[((0, 0.30, 0), (0, 1, 0)), ((0, 0.36, 0), (0, 1, 0))], paint=lambda c, n: stripe
        if 0.30 < c.y < 0.36 else None)


def eyes(model, at=(0.088, -0.153, 0.022), turn=30, size=1.0, brows=None):
    """Large dark eyes with a highlight; at is the left one, seen from the middle of the head."""
    on = dict(bone='Head', mirror=True)
    at = HEAD + Vector(at)
    model.add(art.ball(0.052 * size, 11, 7), 'ink', at=at, scale=(0.80, 0.34, 1.08),
              turn=(-4, 0, turn), **on)
    model.add(art.ball(0.018 * size, 7, 5), 'white', at=at + Vector((-0.010, -0.019, 0.023)) * size,
              scale=(1, 0.5, 1.1), turn=(0, 0, turn), **on)
    if brows:
        model.add(art.box(0.07, 0.014, 0.018, top=0.8), brows, at=at + Vector(
            (0.004, -0.007, 0.068)), turn=(-14, 10, turn - 2), bevel=0.006, **on)


def mouth(model, points, thickness=0.0065):
    """A line from the middle of the face to the left corner of the mouth, and its mirror image."""
    model.add(art.tube(points, thickness, 4, 2), 'ink', at=HEAD, mirror=True, bone='Head')
