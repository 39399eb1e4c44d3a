"""The driving school, the fans' camp and the paddock. All models face south."""
import functools
import math

import numpy as np

from modelling import Model, around, ball, box, lathe, ring, slab, tube
from scenery import joined
from scenery_city import finish, parked_car
from scenery_harbour import BRIGHT_COLOURS
from scenery_signs import board, panel
from scenery_stadium import LAMP, NEON, halo

WINDOW = '#FFDC7A'
TOWER_WHEEL = (0, -9.2, 22)    # the hub of the school's turning steering wheel


def school_house():
    model = Model('School')
    model.add(box(46, 12, 12), '#FFC9A0', at=(0, 0, 5.5))
    model.add(box(46.6, 12.6, 1.6), 'coral', at=(0, 0, 0.4))
    model.add(slab([(-7.4, 0), (7.4, 0), (0, 5.5)], 48), 'teal', at=(0, 0, 11.4), turn=(0, 0, 90))
    model.add(box(12, 12, 28), 'cream', at=(0, -2, 13.5))
    model.add(box(14, 14, 9, 0.05), 'red', at=(0, -2, 32))
    model.add(ball(1.1, 6, 4), NEON[2], at=(0, -2, 37), material='Glow')
    model.add(box(5, 0.4, 6), WINDOW, at=(0, -8, 2.8), material='Glow')
    model.add(box(9, 4, 1.4, 0.7), 'red', at=(0, -9.5, 6.4))
    for z in (3.8, 8.4):
        for x in (9, 13, 17, 21):
            model.add(box(2.9, 12.3, 3.3), 'white', at=(x, 0, z), mirror=True)
            model.add(box(2.2, 12.5, 2.6), WINDOW, at=(x, 0, z), material='Glow', mirror=True)
        for y in (-3, 3):
            model.add(box(46.4, 2.4, 2.6), WINDOW, at=(0, y, z), material='Glow')
    return joined([finish(model, strength=0.3), board('stores', 24).placed((0, -8.6, 13))])


def steering_wheel(radius):
    model = Model('SteeringWheel')
    model.add(ring(radius, radius * 0.14, 16, 5, 'y'), 'blue')
    model.add(ball(radius * 0.3, 8, 4), NEON[2], scale=(1, 0.5, 1), material='Glow')
    for x, z in ((-1, 0), (1, 0), (0, -1)):
        model.add(tube([(0, 0, 0), (x * radius, 0, z * radius)], radius * 0.11, 4, 1), 'red')
    return finish(model, sharp=80, ground=None, strength=0.2)


def add_cone(model, height, segments):
    """An orange traffic cone with reflective bands."""
    shares = (0, 0.3, 0.45, 0.6, 0.75, 1)
    profile = [(height * (0.3 - 0.25 * share), height * share)
               for share in shares] + [(0, height)]
    model.add(
        lathe(profile, segments, 'z'), '#FF7A1E', paint=lambda centre, _: ('white', 'Glow')
        if 0.3 < centre.z / height < 0.45 or 0.6 < centre.z / height < 0.75 else None)
    model.add(box(height * 0.7, height * 0.7, height * 0.07), '#E8601A', at=(0, 0, height * 0.02))


def cone():
    model = Model('Cone')
    add_cone(model, 1, 7)
    return finish(model, sharp=60, strength=0)


def cone_tower(height):
    model = Model('ConeTower')
    add_cone(model, height, 16)
    model.add(ball(2.4, 8, 5), NEON[2], at=(0, 0, height + 1.5), material='Glow')
    for at, turn in around(8, height * 0.27, 5.5):
        model.add(box(2.6, 1.6, 4), WINDOW, at=at, turn=(0, 0, turn), material='Glow')
    return finish(model, strength=0.2)


def learner_car(colour):
    """A car with an L on its roof."""
    return joined(
        [parked_car(colour)] +
        [panel('ice', 1.1).placed((0.02 * side, 0.2, 2.55), 90 * side) for side in (-1, 1)])


def swing_ride(radius):
    """A ride on which the school's cars fly round on chains."""
    model = Model('Swings')
    model.add(ring(radius * 0.6, 0.5, 16, 4, 'z'), NEON[1], material='Glow')
    cars = []
    for i, (at, turn) in enumerate(around(8, radius, -14)):
        model.add(tube([(0, 0, 5), (at[0] * 0.6, at[1] * 0.6, 0), (*at[:2], -10)], 0.18, 3, 1),
                  'white')
        cars.append(learner_car(BRIGHT_COLOURS[i]).placed(at, turn + 90, 1.7))
    return joined([finish(model, ground=None, strength=0)] + cars)


def road_sign(kind):
    """A road sign: 'left' and 'right' are round and blue, 'bend' is a yellow diamond, 'warning' a red triangle."""
    model = Model('RoadSign')
    model.add(tube([(0, 0.3, -1), (0, 0.3, 6)], 0.18, 4, 1), 'silver')
    corners, rim, ground = dict(bend=(4, 'ink', 'yellow'),
                                warning=(3, 'red', 'white')).get(kind, (14, 'white', 'blue'))

    def face(outline, colour, y):
        model.add(slab(outline, 0.08), colour, at=(0, y, 6), material='Glow')

    size = 2.1 if corners > 4 else 2.9
    for radius, colour, y in ((size, rim, 0), (size * (0.88 if corners > 3 else 0.7), ground,
                                               -0.08)):
        face([(radius * math.sin(t), radius * math.cos(t))
              for t in np.arange(corners) * 2 * math.pi / corners], colour, y)
    if kind == 'warning':
        face([(-0.12, -0.2), (0.12, -0.2), (0.22, 1.1), (-0.22, 1.1)], 'ink', -0.16)
        face([(-0.18, -0.8), (0.18, -0.8), (0.18, -0.45), (-0.18, -0.45)], 'ink', -0.16)
    else:
        direction = 1 if kind == 'right' else -1
        arrow = [(-0.95, -1.2), (-0.35, -1.2), (-0.35, 0.05), (0.3, 0.05), (0.3, -0.5), (1.4, 0.35),
                 (0.3, 1.2), (0.3, 0.65), (-0.6, 0.65), (-0.95, 0.3)]
        face([(x * direction, z) for x, z in arrow], 'ink' if kind == 'bend' else 'white', -0.16)
    return finish(model, strength=0)


def traffic_light():
    model = Model('TrafficLight')
    model.add(tube([(0, 0, -1), (0, 0, 8)], 0.4, 5, 1), 'yellow')
    model.add(box(3, 1.6, 8), 'ink', at=(0, 0, 11), bevel=0.3)
    for z, colour in ((13.4, '#8A2E44'), (11, '#94722E'), (8.6, '#4FFF8A')):
        for turn in (0, 180):
            model.add(lathe([(1, -0.82), (0, -1.1)], 10, 'y'), colour, at=(0, 0, z),
                      turn=(0, 0, turn), material='Glow')
    shine = halo(3.2, '#4FFF8A', 0.6)
    return joined([
        finish(model, strength=0.2),
        shine.placed((0, -1.2, 8.6)),
        shine.placed((0, 1.2, 8.6), 180)
    ])


def globe_lamp():
    model = Model('Lamp')
    model.add(tube([(0, 0, -1), (0, 0, 7)], 0.13, 3, 1), 'white')
    model.add(ball(0.7, 6, 4), LAMP, at=(0, 0, 7.4), material='Glow')
    return finish(model, sharp=80, strength=0)


@functools.cache
def lantern(colour):
    """A lantern hanging from its origin."""
    model = Model('Lantern')
    model.add(ball(0.6, 6, 3), colour, at=(0, 0, -0.6), material='Glow')
    return finish(model, ground=None, strength=0)


def tent(colour):
    """A tent with a light inside."""
    model = Model('Tent')
    model.add(slab([(-2.6, -0.6), (2.6, -0.6), (0, 3.4)], 5), colour)
    model.add(slab([(-1, -0.2), (1, -0.2), (0, 2.4)], 5.1), WINDOW, material='Glow')
    return finish(model, strength=0.2)


def camper(colour):
    """A camper van, seen from the side."""
    model = Model('Camper')
    model.add(box(7, 2.8, 3), 'cream', at=(0, 0, 2), bevel=0.45)
    model.add(box(7.05, 2.85, 0.7), colour, at=(0, 0, 1.4))
    model.add(box(4.6, 2.2, 0.15), colour, at=(0.4, -2.4, 3.2), turn=(12, 0, 0))
    for x in (-2, 0, 2):
        model.add(box(1.4, 2.9, 0.9), WINDOW, at=(x, 0, 2.45), material='Glow')
    model.add(lathe([(0, -1.5), (0.6, -1.5), (0.6, 1.5), (0, 1.5)], 6, 'y'), 'tyre',
              at=(2, 0, 0.5), mirror=True)
    return finish(model, strength=0.3)


def tyre_arch(radius):
    """A giant tyre that the road runs through."""
    model = Model('TyreArch')
    profile = [(radius, -2.2), (radius + 1, -3), (radius + 4, -3.2), (radius + 5.5, -2),
               (radius + 5.5, 2), (radius + 4, 3.2), (radius + 1, 3), (radius, 2.2)]
    model.add(lathe(profile, 28, 'y', closed=True), '#4A4F78')
    model.add(ring(radius, 0.45, 28, 3, 'y'), NEON[2], at=(0, -2.4, 0), material='Glow')
    for degrees in range(-96, 97, 12):
        angle = math.radians(degrees)
        model.add(box(2.4, 5.4, 1.2), 'wall', turn=(0, degrees, 0),
                  at=((radius + 5.6) * math.sin(angle), 0, (radius + 5.6) * math.cos(angle)))
    return joined([
        finish(model, ground=None, strength=0.3),
        board('tyres', 15).placed((0, -3.7, radius + 2.2))
    ])


def neon_arch(width, colour):
    model = Model('NeonArch')
    half = width / 2 + 2
    outer = [(-half, -1), (-half, 7), (0, 13), (half, 7), (half, -1)]
    inner = [(x * (1 - 0.6 / half), z - 0.6) for x, z in outer]
    model.add(slab(outer + inner[::-1], 0.5), colour, material='Glow')
    return finish(model, strength=0)


def garage(colour, tile):
    """A team's pit, with its door open."""
    model = Model('Garage')
    model.add(box(13, 9, 10), 'white', at=(0, 4.5, 3))
    model.add(box(9.6, 0.3, 5), '#FFE9A8', at=(0, 0, 2), material='Glow')
    model.add(box(13.2, 3, 0.5), colour, at=(0, -1.2, 5), turn=(10, 0, 0))
    model.add(box(13.2, 9.4, 0.7), colour, at=(0, 4.5, 8.2))
    model.add(box(13.1, 5, 1.6), 'glass', at=(0, 4.5, 6), material='Glow')
    return joined([
        finish(model, strength=0.3),
        panel(tile, 9.4).placed((0, -0.1, 6.6)),
        parked_car(colour).placed((-1, -2.2, 0), 60, 1.2)
    ])


def truck(colour, tile):
    """A truck, seen from the side, with its cab in the west."""
    model = Model('Truck')
    model.add(box(13, 3.2, 3.9), 'white', at=(1.5, 0, 3.1))
    model.add(box(3.2, 3.1, 3.5, 0.88), colour, at=(-7, 0, 2.4), bevel=0.25)
    model.add(box(1.9, 3, 1.1), 'glass', at=(-7.6, 0, 3.2), material='Glow')
    for x in (-7, -3, 4.5, 6.3):
        model.add(lathe([(0, -1.7), (0.8, -1.7), (0.8, 1.7), (0, 1.7)], 7, 'y'), 'tyre',
                  at=(x, 0, 0.7))
    return joined([finish(model, strength=0.3), panel(tile, 12.4).placed((1.5, -1.66, 3.1))])


def control_tower():
    model = Model('ControlTower')
    model.add(lathe([(3.4, -2), (2.2, 19), (6, 22)], 8, 'z'), 'white')
    model.add(lathe([(6, 22), (7, 26)], 8, 'z'), NEON[1], material='Glow')
    model.add(lathe([(0, 26), (8, 26), (7.6, 27), (0.4, 29), (0, 37)], 8, 'z'), 'red')
    return finish(model, strength=0.2)


def monorail():
    """A monorail train. The origin is at its track, and its nose points south."""
    model = Model('Monorail')
    profile = [(0, -12), (1.5, -10.6), (2.1, -8), (2.1, 8), (1.5, 10.6), (0, 12)]
    model.add(lathe(profile, 8, 'y'), 'white', at=(0, 0, 2), paint=lambda centre, _: 'red'
              if centre.z < 1.5 else None)
    for y in range(-7, 8, 2):
        model.add(box(4.1, 1.4, 1), WINDOW, at=(0, y, 2.6), material='Glow')
    return finish(model, ground=None, strength=0)
