"""Shared by all drivers: the body, its proportions and the face.

The origin is the seat. At rest, the hands of seated drivers hold the steering wheel.
"""
import dataclasses
import math

from mathutils import Vector

import modelling as art

STEERING_WHEEL_CENTRE, TILT, STEERING_WHEEL_RADIUS = Vector((0, -0.325, 0.33)), math.radians(28), 0.125
STEERING_AXIS = Vector((0, -math.cos(TILT), -math.sin(TILT)))
HEAD = Vector((0, -0.005, 0.575))    # middle of the head
HAND = STEERING_WHEEL_CENTRE + Vector((STEERING_WHEEL_RADIUS * 0.97, 0.02, 0))
JOINTS = dict(hips=(0, 0, 0.05), spine=(0, 0.03, 0.17), neck=(0, 0.03, 0.37), head=(0, 0.01, 0.42),
              crown=(0, 0, 0.70), shoulder=(0.135, 0.025, 0.305), elbow=(0.245, -0.14, 0.205),
              hand=tuple(HAND), hip=(0.085, -0.02, 0.06), knee=(0.125, -0.27, 0.19),
              ankle=(0.10, -0.43, 0.05))
JOINTS = {name: Vector(position) for name, position in JOINTS.items()}


@dataclasses.dataclass
class Outfit:
    suit: str
    trim: str
    trousers: str
    gloves: str
    cuffs: str
    boots: str
    scarf: tuple    # colours of the scarf and of its stripe
    bulk: float = 1.0    # makes the figure stouter


def torso_weights(point):
    share = min(1, max(0, (point.z - 0.08) / 0.12))
    return {'Hips': 1 - share, 'Spine': share}


class Figure(art.Model):
    """A driver's body. Each kind of figure has its own joints, and its own way of adding limbs and
    scarf."""
    joints = {}

    def between(self, a, b, share):
        return self.joints[a].lerp(self.joints[b], share)

    def limb_weights(self, before, joint, after, upper, lower, blend_length=0.05):
        """Weights that blend from the upper to the lower bone around a joint."""
        a, b, c = (self.joints[name] for name in (before, joint, after))
        along = ((b - a).normalized() + (c - b).normalized()).normalized()

        def weights(point):
            share = min(1, max(0, (Vector(point) - b).dot(along) / blend_length * 0.5 + 0.5))
            return {upper: 1 - share, lower: share}

        return weights

    def dress(self, outfit):
        """Adds the clothed body, without head and tail."""
        def cloth(centre, normal):
            if centre.z < 0.075:
                return outfit.trousers
            return outfit.trim if abs(centre.x) < 0.036 and normal.y < 0 else None

        self.add(
            art.loft([(0, 0, 0, 0.10, 0.07), (0.03, 0, 0, 0.15, 0.11),
                      (0.12, 0, 0.01, 0.155, 0.115), (0.24, 0, 0.02, 0.15, 0.105),
                      (0.33, 0, 0.03, 0.125, 0.085), (0.385, 0, 0.03, 0.07, 0.06)], 14, 1, 2.4,
                     'z'), outfit.suit, scale=(outfit.bulk, outfit.bulk, 1),
            bone=torso_weights, cuts=[((0, 0, 0.075), (0, 0, 1)), ((0.035, 0, 0), (1, 0, 0)),
                                      ((-0.035, 0, 0), (1, 0, 0))], paint=cloth)
        self.add_arms(outfit)
        self.add_legs(outfit)
        self.add(art.ring(0.085, 0.036, 14, 8, 'z'), outfit.scarf[0], at=(0, 0.025, 0.385),
                 turn=(8, 0, 0), bone='Spine')
        self.add_scarf_end(*outfit.scarf)

    def add_hands(self, outfit, thumb):
        hand = self.joints['hand']
        self.add(
            art.tube([self.between('elbow', 'hand', share) for share in self.cuff], lambda t:
                     (0.058 + 0.008 * t) * outfit.bulk, 10, 1), outfit.cuffs, bevel=0.012,
            mirror=True, bone='Forearm_L')
        self.add(art.ball(0.058, 10, 7), outfit.gloves, at=hand, scale=(0.95, 0.95, 1.15),
                 mirror=True, bone='Hand_L')
        self.add(art.ball(0.026, 7, 5), outfit.gloves, at=hand + Vector(thumb), scale=(1.2, 1, 1),
                 mirror=True, bone='Hand_L')


class SeatedFigure(Figure):
    """A driver as shown in races: few bones, one for both ears, and no tail, because the seat would
    hide it."""
    joints, cuff = JOINTS, (0.66, 0.84)

    def add_arms(self, outfit):
        self.add(
            art.tube([(0.06, 0.03, 0.30), JOINTS['shoulder'],
                      self.between('shoulder', 'elbow', 0.55) + Vector(
                          (0.012, 0, 0)), JOINTS['elbow'],
                      self.between('elbow', 'hand', 0.5),
                      self.between('elbow', 'hand', 0.88)], lambda t:
                     (0.066 - 0.016 * t) * outfit.bulk, 10, 2), outfit.suit, mirror=True,
            bone=self.limb_weights('shoulder', 'elbow', 'hand', 'UpperArm_L', 'Forearm_L'))
        self.add_hands(outfit, thumb=(-0.045, 0.015, 0.03))

    def add_legs(self, outfit):
        self.add(
            art.tube([
                JOINTS['hip'],
                self.between('hip', 'knee', 0.5) + Vector((0, 0, 0.015)), JOINTS['knee'],
                self.between('knee', 'ankle', 0.5), JOINTS['ankle']
            ], lambda t: (0.078 - 0.026 * t) * outfit.bulk, 9, 2), outfit.trousers, mirror=True,
            bone=self.limb_weights('hip', 'knee', 'ankle', 'Thigh_L', 'Shin_L'))
        self.add(
            art.loft([(-0.57, 0.10, 0.07, 0.035, 0.03), (-0.54, 0.10, 0.075, 0.055, 0.05),
                      (-0.46, 0.10, 0.07, 0.055, 0.055), (-0.39, 0.10, 0.07, 0.045, 0.05)], 10, 1,
                     2.6), outfit.boots, mirror=True, bone='Shin_L')

    def add_scarf_end(self, colour, stripe):
        """Adds the scarf's end behind the neck, where the Trail bone makes it flutter."""
        self.add(
            art.loft([(0.08, 0.03, 0.395, 0.035, 0.02), (0.16, 0.04, 0.40, 0.05, 0.018),
                      (0.27, 0.055, 0.385, 0.06, 0.014), (0.38, 0.06, 0.41, 0.062, 0.012),
                      (0.42, 0.06, 0.42, 0.05, 0.01)], 8, 1, 2.4), colour, bone='Trail',
            cuts=[((0, 0.30, 0), (0, 1, 0)), ((0, 0.36, 0), (0, 1, 0))], paint=lambda c, n: stripe
            if 0.30 < c.y < 0.36 else None)

    def eye_bone(self, eye):
        """Returns the bone that moves the eyes. `eye` is the centre of one eye, relative to
        the seat."""
        return 'Head'

    def ear(self, base, tip):
        """Returns what moves the left ear: a bone, or a function that returns the weights at a
        point. `base` and `tip` are relative to the centre of the head."""
        return 'Ears'

    def tuft(self, base, tip):
        """Like `ear`, but for a part on top of the head that bends, such as the tip of a hat."""
        def weights(point):
            share = min(1, max(0, (point.z - HEAD.z - base[2]) / (tip[2] - base[2])))
            return {'Head': 1 - share / 2, 'Ears': share / 2}

        return weights

    def add_tail(self, path, radius, colour, tip=None):
        pass


def eyes(model, at=(0.088, -0.153, 0.022), turn=30, size=1.0, brows=None):
    """Large dark eyes with a highlight. `at` is the position of the left one, relative to the
    centre of the head."""
    at = HEAD + Vector(at)
    on = dict(bone=model.eye_bone(at), mirror=True)
    model.add(art.ball(0.052 * size, 11, 7), 'ink', at=at, scale=(0.80, 0.34, 1.08),
              turn=(-4, 0, turn), **on)
    model.add(art.ball(0.018 * size, 7, 5), 'white', at=at + Vector((-0.010, -0.019, 0.023)) * size,
              scale=(1, 0.5, 1.1), turn=(0, 0, turn), **on)
    if brows:
        model.add(art.box(0.07, 0.014, 0.018, top=0.8), brows, at=at + Vector(
            (0.004, -0.007, 0.068)), turn=(-14, 10, turn - 2), bevel=0.006, bone='Head',
                  mirror=True)


def mouth(model, points, thickness=0.0065):
    """A line from the middle of the face to the left corner of the mouth, and its mirror image."""
    model.add(art.tube(points, thickness, 4, 2), 'ink', at=HEAD, mirror=True, bone='Head')


def blush(model, at, turn=48, colour='pink'):
    model.add(art.ball(1, 10, 6), colour, at=HEAD + Vector(at), scale=(0.030, 0.014, 0.020),
              turn=(0, 0, turn), mirror=True, bone='Head')


def skull(model, colour, width=0.23, depth=0.18):
    """A round head, a little wider at the cheeks."""
    rings = ((-0.18, 0.38), (-0.15, 0.70), (-0.095, 0.93), (-0.03, 1), (0.04, 0.97), (0.10, 0.84),
             (0.15, 0.60), (0.18, 0.24))
    model.add(art.loft([(z, 0, 0, width * k, depth * k) for z, k in rings], 18, 1, 2.1, 'z'),
              colour, at=HEAD, bone='Head')


def puff(radius):
    """Returns a function for art.tube: the radius along a ball-shaped tail."""
    return lambda t: 0.004 + 2 * radius * math.sqrt(t * (1 - t))
