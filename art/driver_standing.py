"""A driver as shown in the menus: standing, with chains of bones in everything that swings.

The driver is built like the seated one, with the seat at the origin, and raised at the end so that
the feet touch the ground.
"""
import dataclasses

from mathutils import Vector
from mathutils.geometry import intersect_point_line

import driver_body
import modelling as art
from driver_body import HEAD

SEAT_HEIGHT = 0.27
FIRM_STIFFNESS, LOOSE_STIFFNESS = 240, 110    # spring stiffness: ears and tails are firm, scarves are loose
LIMBS = dict(shoulder=(0.14, 0.025, 0.305), elbow=(0.262, 0.035, 0.175), hand=(0.35, -0.01, 0.03),
             hip=(0.078, 0, 0.05), knee=(0.088, -0.015, -0.075), ankle=(0.094, 0, -0.195))
JOINTS = {**driver_body.JOINTS, **{name: Vector(position) for name, position in LIMBS.items()}}
PARENT_PATHS = dict(Head='DriverRig/Root/Hips/Spine/Head', Spine='DriverRig/Root/Hips/Spine',
                    Hips='DriverRig/Root/Hips')


@dataclasses.dataclass
class Chain:
    """Creates the bones Name1, Name2 and so on, one at each point. The last bone only marks the
    tip."""
    name: str
    parent: str
    points: list
    stiffness: float

    def bones(self):
        ends = self.points[1:] + [self.points[-1].lerp(self.points[-2], -0.2)]
        for number, (start, end) in enumerate(zip(self.points, ends), 1):
            yield (f'{self.name}{number}', start, end,
                   f'{self.name}{number - 1}' if number > 1 else self.parent)

    def along(self, point):
        """How far along the chain the point is, in links."""
        def nearest(link):
            start, end = self.points[link:link + 2]
            share = min(1, max(0, intersect_point_line(point, start, end)[1]))
            return (start.lerp(end, share) - point).length, link + share

        return min(map(nearest, range(len(self.points) - 1)))[1]

    def weights(self, point):
        """Each bone has full weight at the middle of its link, and the parent at the chain's start."""
        names = [self.parent] + [f'{self.name}{n}' for n in range(1, len(self.points))]
        along = self.along(Vector(point))
        position = min(2 * along, along + 0.5, len(names) - 1)
        return {name: max(0, 1 - abs(position - number)) for number, name in enumerate(names)}

    def spring(self):
        return dict(m_Root=f'{PARENT_PATHS[self.parent]}/{self.name}1', m_Stiffness=self.stiffness)


class Standing(driver_body.Figure):
    joints, cuff = JOINTS, (0.52, 0.76)

    def __init__(self, name):
        super().__init__(name)
        self.chains = []

    def chain(self, name, parent, points, stiffness):
        self.chains.append(Chain(name, parent, [Vector(point) for point in points], stiffness))
        return self.chains[-1]

    def add_arms(self, outfit):
        self.add(art.ball(0.066 * outfit.bulk, 10, 6), outfit.suit, at=JOINTS['shoulder'],
                 mirror=True, bone='UpperArm_L')
        self.add(
            art.tube([JOINTS['shoulder'], JOINTS['elbow'],
                      self.between('elbow', 'hand', 0.7)], lambda t:
                     (0.065 - 0.014 * t) * outfit.bulk, 10, 4), outfit.suit, mirror=True,
            bone=self.limb_weights('shoulder', 'elbow', 'hand', 'UpperArm_L', 'Forearm_L'))
        self.add_hands(outfit, thumb=(-0.025, -0.045, 0.012))

    def add_legs(self, outfit):
        self.add(art.ball(1, 14, 6), outfit.trousers, at=(0, 0, 0.02),
                 scale=(0.142 * outfit.bulk, 0.102 * outfit.bulk, 0.06), bone='Hips')
        self.add(
            art.tube([JOINTS['hip'], JOINTS['knee'], JOINTS['ankle']], lambda t:
                     (0.076 - 0.02 * t) * outfit.bulk, 10, 3), outfit.trousers, mirror=True,
            bone=self.limb_weights('hip', 'knee', 'ankle', 'Thigh_L', 'Shin_L'))
        foot = dict(at=(JOINTS['ankle'].x, 0, -SEAT_HEIGHT), turn=(0, 0, 12), mirror=True,
                    scale=(outfit.bulk, outfit.bulk, 1), bone='Foot_L')
        self.add(
            art.loft([(0, 0, -0.04, 0.072, 0.118), (0.026, 0, -0.04, 0.077, 0.124),
                      (0.065, 0, -0.038, 0.073, 0.115), (0.098, 0, -0.015, 0.066, 0.082),
                      (0.125, 0, 0, 0.07, 0.07)], 14, 1, 2.3, 'z'), outfit.boots,
            paint=lambda c, n: 'cream' if c.z < 0.026 - SEAT_HEIGHT else None, **foot)

    def add_scarf_end(self, colour, stripe):
        """Adds the scarf's end over the left shoulder, where it is also visible from the front."""
        rings = [(0.05, 0.085, 0.385, 0.03, 0.022), (0.13, 0.14, 0.39, 0.018, 0.042),
                 (0.22, 0.17, 0.385, 0.014, 0.052), (0.31, 0.19, 0.34, 0.012, 0.06),
                 (0.40, 0.21, 0.32, 0.010, 0.062)]
        chain = self.chain('Scarf', 'Spine', [rings[i][:3] for i in (0, 2, 3, 4)], LOOSE_STIFFNESS)
        self.add(art.loft(rings, 8, 2, 2.4, 'x'), colour, bone=chain.weights,
                 paint=lambda c, n: stripe if 0.31 < c.x < 0.355 else None)

    def add_to_head(self, name, base, tip):
        base, tip = HEAD + Vector(base), HEAD + Vector(tip)
        return self.chain(name, 'Head', [base, base.lerp(tip, 0.5), tip], FIRM_STIFFNESS).weights

    def eye_bone(self, eye):
        """Returns the Eyes bone, which flattens the eyes when the driver blinks."""
        self.eye_line = Vector((0, eye.y, eye.z))
        return 'Eyes'

    def ear(self, base, tip):
        self.add_to_head('Ear_R', *((-x, y, z) for x, y, z in (base, tip)))
        return self.add_to_head('Ear_L', base, tip)

    def tuft(self, base, tip):
        return self.add_to_head('Tuft', base, tip)

    def add_tail(self, path, radius, colour, tip=None):
        chain = self.chain('Tail', 'Hips', [path[i] for i in (0, len(path) // 2, -1)], FIRM_STIFFNESS)
        points, faces = art.tube(path, radius, 9, 3)
        last_rings = [Vector(point) for point in points[-9 * 4:-9 * 3]]
        border = sum(last_rings, Vector()) / 9
        outwards = Vector(path[-1]) - border
        self.add(
            (points, faces), colour, bone=chain.weights, paint=lambda c, n: tip if
            (c - border).dot(outwards) > 0 and (c - border).length < 2 * outwards.length else None)
