"""Boats, cranes, and the fair with its big wheel."""
import math
import random

import numpy as np

from modelling import Model, ball, box, curve, lathe, ring, tube
from scenery_city import finish

BRIGHT_COLOURS = ('red', 'yellow', 'mint', 'sky', 'violet', 'orange', 'pink', 'blue')


def sailing_boat(hull, sail):
    model = Model('Boat')
    ribs = [(-4.2, 0.1, 0.6), (-2.5, 1.0, 0.2), (0, 1.45, 0), (2.6, 1.3, 0), (3.6, 1.1, 0.1)]
    points = [
        p for y, w, low in ribs
        for p in ((-w, y, 1.1), (-w * 0.6, y, low - 0.5), (w * 0.6, y, low - 0.5), (w, y, 1.1))
    ]
    faces = [(i * 4 + k, i * 4 + (k + 1) % 4, i * 4 + 4 + (k + 1) % 4, i * 4 + 4 + k)
             for i in range(4) for k in range(4)]
    model.add((points, faces + [(0, 3, 2, 1), (16, 17, 18, 19)]), hull)
    model.add(box(1.5, 2.6, 0.9, 0.8), 'white', at=(0, 1.2, 1.4))
    model.add(tube([(0, -0.4, 0.8), (0, -0.4, 11)], 0.1, 4, 1), 'cream')
    for cloth, colour in (([(0, -0.2, 2), (0, 3.6, 2.2), (0, -0.2, 10.6),
                            (0.5, 1.2, 5)], sail), ([(0, -0.7, 9.5), (0, -4, 1.6), (0, -0.7, 2),
                                                     (0.4, -1.8, 4)], 'white')):
        model.add((cloth, [(0, 1, 3), (1, 2, 3), (2, 0, 3)]), colour, material='Cloth')
    return finish(model, ground=None, strength=0.35)


def steamer():
    """An excursion ship with a red hull, thirty metres long."""
    model = Model('Steamer')
    outline = [(0, -16), (3, -11), (4.2, -5), (4.2, 10), (3.2, 14), (-3.2, 14), (-4.2, 10),
               (-4.2, -5), (-3, -11)]
    points = [(x * k, y * k, z) for z, k in ((-1, 0.9), (2.6, 1), (3.2, 1)) for x, y in outline]
    faces = [(a * 9 + i, a * 9 + (i + 1) % 9, a * 9 + 9 + (i + 1) % 9, a * 9 + 9 + i)
             for a in range(2) for i in range(9)]
    model.add((points, faces + [tuple(range(18, 27))]), 'red', paint=lambda centre, normal: 'white'
              if centre.z > 2.7 else None)
    for z, width, length in ((4.4, 7, 21), (6.8, 6, 16), (9.0, 4.6, 8)):
        model.add(box(width, length, 2.2), 'white', at=(0, 1.5, z))
        model.add(box(width + 0.15, length * 0.92, 0.9), 'blue', at=(0, 1.5, z + 0.2))
    for y in (0, 5):
        model.add(lathe([(1.1, 0), (1.0, 4.4), (0, 4.4)], 8, 'z'), 'yellow', at=(0, y, 9))
    return finish(model, ground=None, strength=0.35)


def duck():
    """A giant rubber duck."""
    model = Model('Duck')
    model.add(ball(1, 12, 7), 'yellow', at=(0, 0.6, 1.5), scale=(3.6, 4.6, 2.7))
    model.add(lathe([(1.7, 0), (0, 2.6)], 9, 'z'), 'yellow', at=(0, 4.4, 2.4), turn=(-35, 0, 0))
    model.add(ball(2.3, 11, 7), 'yellow', at=(0, -2.2, 5.9))
    model.add(ball(1, 10, 6), 'orange', at=(0, -4.5, 5.5), scale=(1.1, 1.2, 0.42))
    for side in (-1, 1):
        model.add(ball(1, 8, 5), '#FFD75E', at=(side * 3.3, 1.0, 2.2), scale=(0.6, 2.3, 1.3))
        model.add(ball(0.42, 8, 5), 'ink', at=(side * 0.95, -4.05, 6.6))
        model.add(ball(0.15, 6, 4), 'white', at=(side * 0.95, -4.42, 6.8), material='Glow')
    return finish(model, sharp=70, ground=None, strength=0.45)


def lighthouse():
    model = Model('Lighthouse')
    model.add(lathe([(6, -3), (5.2, 0.5), (0, 0.8)], 10, 'z'), '#A9B2D6')
    cuts = [((0, 0, z), (0, 0, 1)) for z in (4, 8, 12, 16)]
    model.add(lathe([(2.9, 0.6), (1.8, 20)], 12, 'z'), 'white', cuts=cuts,
              paint=lambda centre, normal: 'red' if int(centre.z / 4) % 2 else None)
    model.add(lathe([(2.6, 20), (2.6, 20.6), (0, 20.6)], 12, 'z'), 'navy')
    model.add(lathe([(1.4, 20.6), (1.4, 23)], 8, 'z'), '#FFF0A0', material='Glow')
    model.add(lathe([(2.1, 23), (0, 25)], 10, 'z'), 'red')
    return finish(model, strength=0.35)


def containers():
    draw = random.Random(5)
    model = Model('Containers')
    for x, y, z in ((0, 0, 0), (0, 2.7, 0), (0, 5.4, 0), (0, 0, 2.6), (0, 2.7, 2.6), (0, 1.3, 5.2)):
        model.add(box(6.2, 2.5, 2.5), draw.choice(BRIGHT_COLOURS), at=(draw.uniform(-0.3, 0.3), y, z + 1.2))
    return finish(model)


def crane():
    """A crane that reaches out over the water to the south."""
    model = Model('Crane')
    for x in (-4, 4):
        for y in (-3, 3):
            model.add(box(0.9, 0.9, 16), 'orange', at=(x, y, 8))
        model.add(box(0.7, 7, 0.9), 'orange', at=(x, 0, 9))
    model.add(box(9.5, 7.5, 1.4), 'orange', at=(0, 0, 16))
    model.add(box(5, 4, 3.4), 'white', at=(0, 1.5, 18.4))
    model.add(box(1.4, 34, 1.4), 'orange', at=(0, -8, 20.8))
    model.add(tube([(0, 1, 20), (0, 1, 28)], 0.4, 5, 1), 'orange')
    for y in (-23, 8):
        model.add(tube([(0, 1, 28), (0, y, 21)], 0.12, 3, 1), 'navy')
    model.add(box(0.1, 0.1, 9), 'navy', at=(0, -18, 16))
    model.add(box(5.5, 2.4, 2.4), 'teal', at=(0, -18, 10.6))
    return finish(model)


def wheel(radius=26.0, cabins=16):
    """The turning part of the big wheel. The cabins are drums, so that they look right in every
    position."""
    model = Model('Wheel')
    for y in (-1.7, 1.7):
        model.add(ring(radius, 0.4, 32, 3, 'y'), 'white', at=(0, y, 0))
        model.add(ring(radius * 0.6, 0.22, 20, 3, 'y'), 'pink', at=(0, y, 0))
    for i in range(cabins):
        angle = 2 * math.pi * i / cabins
        x, z = math.cos(angle), math.sin(angle)
        for y in (-1.7, 1.7):
            model.add(tube([(0, y, 0), (radius * x, y, radius * z)], 0.16, 3, 1),
                      'coral' if i % 2 else 'white')
        drum = [(0, -2), (1.9, -1.6), (1.9, 1.6), (0, 2)]
        model.add(lathe(drum, 8,
                        'y'), BRIGHT_COLOURS[i % 8], at=((radius + 2.4) * x, 0, (radius + 2.4) * z),
                  paint=lambda centre, normal: '#D9F6FF' if abs(normal.y) < 0.3 else None)
        for y in (-2.1, 2.1):
            model.add(ball(0.55, 4, 2), '#FFF3A0', at=(radius * x, y, radius * z), material='Glow')
    hub = [(0, -3), (2.2, -3), (2.6, -2.4), (2.6, 2.4), (2.2, 3), (0, 3)]
    model.add(lathe(hub, 12, 'y'), 'yellow')
    return finish(model, ground=None, strength=0.3)


def wheel_stand(hub=32.0):
    model = Model('WheelStand')
    for y in (-4.5, 4.5):
        for x in (-13, 13):
            model.add(tube([(x, y * 1.4, 0), (0, y, hub)], 0.8, 6, 1), 'blue')
        model.add(ball(1.6, 8, 5), 'blue', at=(0, y, hub))
    model.add(box(34, 16, 1.2), 'cream', at=(0, 0, 0.3))
    model.add(box(8, 4, 3.4), 'red', at=(0, -9, 1.7))
    model.add(box(9, 5, 1.6, 0.3), 'yellow', at=(0, -9, 4.2))
    return finish(model, strength=0.35)


def carousel():
    """The turning part of the carousel: a striped roof over animals on poles."""
    model = Model('Carousel')
    model.add(lathe([(7.6, 0.3), (7.6, 1.0), (0, 1.0)], 16, 'z'), 'pink')
    model.add(lathe([(1.5, 1), (1.5, 6.6)], 10, 'z'), 'cream')

    def stripes(centre, normal):
        return 'red' if int(math.degrees(math.atan2(centre.y, centre.x)) % 360 //
                            22.5) % 2 else None

    model.add(lathe([(8.4, 5.6), (8.4, 6.6), (0, 10.5)], 16, 'z'), 'white', paint=stripes)
    model.add(ball(0.8, 8, 5), 'yellow', at=(0, 0, 10.9))
    for i in range(8):
        turn = math.pi / 4 * i
        x, y, z = 5.6 * math.cos(turn), 5.6 * math.sin(turn), 2.6 + 0.5 * (i % 2)
        model.add(tube([(x, y, 1), (x, y, 6)], 0.1, 3, 1), 'yellow')
        model.add(ball(1, 7, 4), BRIGHT_COLOURS[i], at=(x, y, z), scale=(0.6, 1.2, 0.6),
                  turn=(0, 0, math.degrees(turn)))
        model.add(ball(0.55, 6, 3), BRIGHT_COLOURS[i],
                  at=(x - 1.1 * math.sin(turn), y + 1.1 * math.cos(turn), z + 0.7))
        model.add(ball(0.3, 4, 2), '#FFF3A0', at=(8.4 * math.cos(turn), 8.4 * math.sin(turn), 6.1),
                  material='Glow')
    return finish(model, strength=0.35)


def coaster_line(points, steps=4):
    """Returns the closed curve through the points."""
    extended = curve(points[-2:] + points + points[:2], steps)
    return extended[2 * steps:-steps - 1]


def coaster(line, ground):
    """The roller coaster's rails along the line, on posts."""
    model = Model('Coaster')
    closed = np.vstack([line, line[:1]])
    model.add(tube(closed, 0.4, 4, 1), 'violet')
    ahead = np.roll(line, -1, 0) - np.roll(line, 1, 0)
    side = np.column_stack([ahead[:, 1], -ahead[:, 0]]) / np.linalg.norm(ahead[:, :2], axis=1)[:,
                                                                                               None]
    for offset in (-0.8, 0.8):
        rail = line + np.column_stack([side * offset, np.full(len(line), 0.5)])
        model.add(tube(np.vstack([rail, rail[:1]]), 0.13, 3, 1), 'yellow')
    for x, y, z in line[::3]:
        model.add(tube([(x, y, ground - 1), (x, y, z - 0.3)], 0.28, 4, 1), 'white')
    return finish(model, ground=None, strength=0.25)


def coaster_car(colour):
    """A coaster car with two passengers. Its origin follows the coaster's line."""
    model = Model('CoasterCar')
    model.add(box(2.0, 3.0, 0.9, 0.9), colour, at=(0, 0, 1.1))
    model.add(box(1.6, 0.5, 1.1), 'white', at=(0, 1.2, 1.9))
    for x in (-0.45, 0.45):
        model.add(ball(0.4, 6, 4), '#FFD9B8', at=(x, 0.1, 2.2))
        model.add(box(0.7, 0.6, 0.7), 'red' if x > 0 else 'blue', at=(x, 0.1, 1.6))
    return finish(model, ground=None)


def tent(colour):
    """A fairground stall."""
    model = Model('Tent')
    model.add(box(4, 3.4, 1.2), 'white', at=(0, 0, 0.6))
    for x in (-1.9, 1.9):
        for y in (-1.6, 1.6):
            model.add(box(0.16, 0.16, 3), 'white', at=(x, y, 1.5))
    model.add(box(5, 4.4, 1.8, 0.08), colour, at=(0, 0, 3.9), paint=lambda centre, normal: 'white'
              if abs(normal.x) > abs(normal.y) else None)
    return finish(model)


def airship():
    model = Model('Airship')
    profile = [(0, -13), (2.4, -11.5), (4.6, -6.5), (5.1, 0), (4.2, 6.5), (1.9, 11.5),
               (0, 13)]
    model.add(
        lathe(profile, 14, 'y'), 'white', paint=lambda centre, normal: 'red'
        if abs(centre.y) > 8 else 'coral' if abs(centre.z) < 1.2 else None)
    for turn in (0, 90, 180, 270):
        model.add(box(0.4, 4, 5.5, 0.7), 'blue', at=(0, 10, 0), turn=(0, turn, 0))
    model.add(box(2.2, 6, 2), 'navy', at=(0, -1, -5.6))
    return finish(model, sharp=50, ground=None, strength=0.3)


def gull():
    """A gull with spread wings, 2.3 metres across."""
    model = Model('Gull')
    wings = [(0, -0.2, 0), (0, 0.25, 0), (0.55, 0, 0.3), (1.15, 0.3, 0.1), (-0.55, 0, 0.3),
             (-1.15, 0.3, 0.1)]
    model.add((wings, [(0, 2, 1), (2, 3, 1), (0, 1, 4), (4, 1, 5)]), 'white', material='Cloth')
    return finish(model, ground=None, strength=0)
