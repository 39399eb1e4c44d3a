"""A stadium under floodlights: its bowl, the things on the pitch, and the night sky above."""
import math
import random
from collections import namedtuple

import numpy as np

from modelling import Model, ball, box, gem, lathe, linear, ring, star, tube
from scenery import Piece, joined
from scenery_city import finish
from scenery_crossing import cable, strip
from scenery_harbour import BRIGHT_COLOURS
from scenery_signs import board, panel

LAMP, NEON = '#FFF6CC', ('#FF5FD8', '#5FEBFF', '#FFE14F')
# In metres: the depth of the stands, and the height of the openings that let the road through.
STAND_DEPTH, PORTAL_HEIGHT = 28.0, 11.0
ADVERTS = ('bay', 'turbo', 'tyres', 'drift')
# Rows of people: metres behind the front wall, and height.
LOWER_ROWS = [(0.8 + 1.7 * row, 2.3 + 1.05 * row) for row in range(8)]
UPPER_ROWS = [(14 + 1.7 * row, 13.4 + 1.55 * row) for row in range(8)]


class Rib(namedtuple('Rib', 'foot outward')):
    """A cross-section of the stands. The stands run counter-clockwise from one rib to the next."""
    def at(self, out, up):
        return np.array([*(self.foot + self.outward * out), up])


def upright_panel(tile, left, right, height, tint='white'):
    """A textured rectangle standing on two points."""
    up = (0, 0, height)
    return Piece([left, right, right + up, left + up], [(0, 1, 2, 3)], [linear(tint)] * 4,
                 ['Signs'], uvs=panel(tile, 1).uvs)


def extruded(a, b, profile, colours, slot='Glow'):
    """Extends a profile from one rib to the next, with a colour for each of its points."""
    return strip([[rib.at(*point) for point in profile] for rib in (a, b)],
                 lambda _, column: colours[column], slot, soft=True)


def fans(a, b, rows, are_at_home, draw):
    """Yields rows of people; higher rows are darker."""
    for out, up in rows:
        ends = [a.at(out, up), b.at(out, up)]
        grey = round(255 - 2 * up)
        row = upright_panel('shops' if are_at_home else 'crowd', ends[1], ends[0], 2.1,
                            f'#{grey:02X}{grey:02X}FF')
        if draw.random() < 0.5:
            row.uvs = row.uvs[[1, 0, 3, 2]]
        yield row


def waved_flags(a, b, draw):
    for _ in range(2):
        (out, up), share = draw.choice(LOWER_ROWS), draw.uniform(0.2, 0.8)
        foot = a.at(out - 0.3, up + 1.5) * share + b.at(out - 0.3, up + 1.5) * (1 - share)
        along = np.array([*(b.foot - a.foot), 0]) / np.linalg.norm(b.foot - a.foot) * draw.choice(
            (-1, 1))
        top = foot + along * 0.6 + (0, 0, 3)
        cloth = [
            top, top + along * 2.4 - (0, 0, 0.7), top + along * 2.1 - (0, 0, 2),
            top - along * 0.3 - (0, 0, 1.5)
        ]
        yield Piece(cloth, [(0, 1, 2, 3)], [linear(draw.choice(BRIGHT_COLOURS))] * 4,
                    ['Cloth']).with_back_faces()
        pole = cable(foot, top, 0.07)
        pole.slots = ['Glow'] * len(pole.slots)
        yield pole


def bay(a, b, number, is_open, draw):
    """The stands between two ribs, without the lower rows of people. A road can lead through."""
    has_front = np.linalg.norm(b.foot - a.foot) > 1
    if is_open:
        yield extruded(a, b, [(STAND_DEPTH, PORTAL_HEIGHT), (0, PORTAL_HEIGHT)], ['#3A2E9A'] * 2)
        yield extruded(a, b, [(0, PORTAL_HEIGHT), (0, 13.4), (14, 13.4)], ['#4B4FD0'] * 3)
    else:
        yield extruded(a, b, [(0.2, -0.5), (0.2, 1.9), (1.2, 1.9), (14, 10), (14, 13.4)],
                       ['#2C3370'] * 5)
        if has_front:
            yield upright_panel(ADVERTS[number % 4], b.at(0, 1.1), a.at(0, 1.1), 1.9)
        yield upright_panel(ADVERTS[number // 2 % 4], b.at(12.9, 11.5), a.at(12.9, 11.5), 2.1)
    yield from fans(a, b, UPPER_ROWS, number // 4 % 3 == 1, draw)
    yield extruded(a, b, [(14.2, 13), (27, 25), (27, 30)], ['#2C3370', '#2C3370', '#6A55D8'])
    tip = 9 if number % 2 else 11
    roof_colours = ('#8E9CF0', 'white') if number % 2 else ('#6A55D8', '#B79CFF')
    yield extruded(a, b, [(27, 30), (tip, 34)], roof_colours)
    yield extruded(a, b, [(tip, 34), (tip, 35)], [LAMP] * 2)
    yield extruded(a, b, [(tip, 35), (STAND_DEPTH + 2, 31)], roof_colours[::-1])
    neon = NEON[number // 4 % 2]
    yield extruded(a, b, [(STAND_DEPTH + 2, 31), (STAND_DEPTH + 2, 30)], [neon] * 2)
    yield extruded(a, b, [(STAND_DEPTH + 2, 30), (STAND_DEPTH, 21), (STAND_DEPTH, PORTAL_HEIGHT)],
                   [neon, '#5A48C8', '#3A3AA8'])
    if not is_open:
        yield extruded(a, b, [(STAND_DEPTH, PORTAL_HEIGHT), (STAND_DEPTH, -0.5)], ['#C9CFFF', '#7C84DC'])
    for low, high in [(13, 19)] + [(-0.2, 8)] * (not is_open):
        left, right = a.at(STAND_DEPTH + 0.3, 0), b.at(STAND_DEPTH + 0.3, 0)
        arch = ((0.25, low), (0.75, low), (0.75, high - 1.6), (0.62, high), (0.38, high),
                (0.25, high - 1.6))
        yield Piece([left + (right - left) * share + (0, 0, up) for share, up in arch], [range(6)],
                    [linear('#FFB347')] * 2 + [linear(LAMP)] * 4, ['Glow'])
    yield cable(a.at(STAND_DEPTH + 0.6, PORTAL_HEIGHT if is_open else -0.5), a.at(STAND_DEPTH + 3, 37), 0.6)


def passage(first, last):
    """The walls of a passage through the stands, with their bands of light."""
    for rib in (first, last):
        corners = [rib.at(*point) for point in ((0, -0.5), (STAND_DEPTH, -0.5), (STAND_DEPTH, 13.4), (0, 13.4))]
        yield Piece(corners, [range(4)], [linear('#6A4FD8')] * 2 + [linear('#3A2E9A')] * 2,
                    ['Cloth']).with_back_faces()
    along = np.array([*(last.foot - first.foot), 0]) / np.linalg.norm(last.foot - first.foot)
    for i, out in enumerate(np.linspace(1, STAND_DEPTH - 2, 7)):
        rows = [[
            first.at(o, -0.5) + along * 0.2,
            first.at(o, 7) + along * 0.2,
            first.at(o, PORTAL_HEIGHT - 0.2) + along * 5,
            last.at(o, PORTAL_HEIGHT - 0.2) - along * 5,
            last.at(o, 7) - along * 0.2,
            last.at(o, -0.5) - along * 0.2
        ] for o in (out, out + 1.1)]
        yield strip(rows, lambda *_: NEON[i % 3], 'Cloth').with_back_faces()


def portal(width, tile):
    """The entrance of a passage through the stands: two towers, and a name under a star."""
    model = Model('Portal')
    for side in (-1, 1):
        x = side * (width / 2 + 1)
        model.add(lathe([(2.6, -0.5), (2.2, 17)], 8, 'z'), 'white', at=(x, -1, 0))
        model.add(lathe([(2.9, 17), (2.9, 18.2), (0, 22)], 8, 'z'), 'red', at=(x, -1, 0))
        for z in (4, 9, 14):
            model.add(lathe([(2.65, 0), (2.6, 1)], 8, 'z'), NEON[1], at=(x, -1, z), material='Glow')
    model.add(gem(star(3.4), 0.9), NEON[2], at=(0, -2, 21), material='Glow')
    return joined(
        [finish(model, strength=0.25),
         board(tile, width - 5, 5.6).placed((0, -2, PORTAL_HEIGHT + 3.6))])


def halo(radius, colour, strength, segments=12):
    """The glow around a lamp, facing south."""
    angles = [2 * math.pi * k / segments for k in range(segments)]
    points = [(0, 0, 0)] + [(radius * math.cos(t), 0, radius * math.sin(t)) for t in angles]
    tint = linear(colour)[:3]
    return Piece(points, [(0, k + 1, (k + 1) % segments + 1) for k in range(segments)],
                 [(*tint, strength), (*tint, 0), (*tint, 0)] * segments, ['Shade'] * segments)


def floodlight(height):
    model = Model('Floodlight')
    model.add(tube([(0, 2, -0.5), (0, 0.8, height)], lambda t: 1 - 0.5 * t, 5, 1), 'silver')
    model.add(box(11, 0.8, 6), 'navy', at=(0, 0, height + 2))
    for x in (-3.9, -1.3, 1.3, 3.9):
        for z in (0.7, 3.3):
            model.add(lathe([(1.15, 0), (0, -0.3)], 6, 'y'), 'white', at=(x, -0.45, height + z),
                      material='Glow')
    return joined([finish(model, strength=0.2), halo(13, LAMP, 0.75).placed((0, -1.2, height + 2))])


def searchlight(colour, length=230.0):
    """A leaning beam of light that fades as it rises."""
    rows = [[(lean + radius * math.cos(t), radius * math.sin(t), up)
             for t in np.linspace(0, 2 * math.pi, 6)]
            for lean, radius, up in ((0, 0.8, 0), (0.45 * length, 9, length))]
    return strip(rows, lambda row, _: (*linear(colour)[:3], 0.45 * (1 - row)), 'Shade', soft=True)


def screen():
    model = Model('Screen')
    model.add(box(52, 2, 19), 'navy', at=(0, 1.3, 9))
    for z in (-0.4, 18.4):
        model.add(box(53, 2.4, 0.7), NEON[1], at=(0, 1.3, z), material='Glow')
    return joined([finish(model, ground=None)] + [
        panel(tile, 16.4).placed((17 * i - 17, 0, 9)) for i, tile in enumerate(('go', 'fox', 'go'))
    ])


def cauldron(height):
    """The cauldron. Its fire isn't part of the model."""
    model = Model('Cauldron')
    model.add(
        lathe([(5, -0.5), (4.6, 1.5), (1.5, 3), (1.1, height - 6), (2.2, height - 4)], 8, 'z'),
        'white')
    model.add(lathe([(2.2, -4), (5.4, -1.4), (6, 0), (0, -0.4)], 10, 'z'), 'yellow',
              at=(0, 0, height))
    for z in (6, 9, 12):
        model.add(ring(1.7, 0.3, 8, 3, 'z'), NEON[0], at=(0, 0, z), material='Glow')
    return finish(model, strength=0.25)


def flat(west, east, south, north, up, colour):
    return Piece([(west, south, up), (east, south, up), (east, north, up), (west, north, up)],
                 [range(4)], [linear(colour)] * 4, ['Parts'])


def circle(inner, outer, up, colour, segments=20):
    rows = [[(radius * math.cos(t), radius * math.sin(t), up) for radius in (inner, outer)]
            for t in np.linspace(0, 2 * math.pi, segments + 1)]
    return strip(rows, lambda *_: colour)


def pitch(length=108.0, width=66.0):
    x, y = length / 2, width / 2
    pieces = [
        flat(west, west + length / 12, -y, y, 0.05, ('#6FDC5C', '#4FC456')[i % 2])
        for i, west in enumerate(np.arange(-x, x, length / 12))
    ]
    pieces.append(circle(9, 9.7, 0.2, 'white'))
    for west, east, half in ((-x, 0, y), (0, x, y), (-x, 16 - x, 19), (x - 16, x, 19)):
        pieces += [flat(at - 0.35, at + 0.35, -half, half, 0.2, 'white') for at in (west, east)]
        pieces += [flat(west, east, at - 0.35, at + 0.35, 0.2, 'white') for at in (-half, half)]
    for side in (-1, 1):
        front, back = side * x, side * (x + 5)
        pieces.append(cable((front, -10, 8), (front, 10, 8), 0.45))
        pieces += [cable((front, at, 0), (front, at, 8.3), 0.45) for at in (-10, 10)]
        pieces += [cable((front, at, 8), (back, at, 0), 0.09) for at in np.linspace(-10, 10, 11)]
        pieces += [
            cable((front + (back - front) * share, -10, 8 - 8 * share),
                  (front + (back - front) * share, 10, 8 - 8 * share), 0.09)
            for share in (0.25, 0.5, 0.75)
        ]
    return joined(pieces)


def football(radius):
    model = Model('Football')
    model.add(ball(radius, 12, 8), 'white')
    golden = (1 + 5**0.5) / 2
    for a in (-1, 1):
        for b in (-golden, golden):
            for direction in ((0, a, b), (a, b, 0), (b, 0, a)):
                model.add(ball(radius * 0.45, 6, 4), 'navy',
                          at=np.array(direction) / math.hypot(1, golden) * radius * 0.62)
    return finish(model, sharp=80, ground=None, strength=0)


# Colours of fur, shirt and ears, then the ears' size, distance and height.
MASCOTS = dict(Fox=('orange', 'blue', 'orange', (0.7, 0.35, 1.1), 1.2, 7.4),
               Panda=('white', 'red', 'ink', (0.7, 0.4, 0.7), 1.45, 7.1),
               Frog=('#6FD84F', 'yellow', '#6FD84F', (0.8, 0.7, 0.8), 0.95, 7.1),
               Rabbit=('#FFD9EC', 'violet', 'pink', (0.5, 0.3, 1.7), 0.75, 8.3))


def mascot(name):
    """An inflatable mascot, eight metres high, with a pompom in each hand."""
    fur, shirt, ears, size, apart, height = MASCOTS[name]
    model = Model(name)
    model.add(ball(1, 9, 5), shirt, at=(0, 0, 2.6), scale=(1.6, 1.35, 1.9))
    model.add(gem(star(0.75), 0.2), 'white', at=(0, -1.32, 2.7))
    model.add(ball(1, 10, 6), fur, at=(0, 0, 5.6), scale=(2.05, 1.8, 1.7))
    model.add(ball(1, 7, 4), 'cream', at=(0, -1.35, 5.1), scale=(1.05, 0.7, 0.65))
    model.add(ball(0.27, 5, 3), 'ink', at=(0, -2, 5.35))
    model.add(ball(1, 6, 4), ears, at=(apart, 0, height), scale=size, turn=(0, 14, 0), mirror=True)
    eye = (apart, -0.62, height) if name == 'Frog' else (0.8, -1.52, 6.05)
    model.add(ball(1, 6, 4), 'ink', at=eye, scale=(0.3, 0.22, 0.42), mirror=True)
    model.add(ball(1, 6, 3), fur, at=(0.85, -0.3, 0.4), scale=(0.75, 1, 0.65), mirror=True)
    model.add(tube([(1.1, 0, 3.4), (3, -0.3, 5)], 0.45, 5, 1), fur, mirror=True)
    model.add(ball(0.95, 6, 4), NEON[2], at=(3.3, -0.3, 5.4), material='Glow', mirror=True)
    return finish(model, sharp=80, reach=1, strength=0.35)


def start_gate(width):
    """An arch of stars with three lamps. Its lights and booms change, so they are separate
    models."""
    model = Model('StartGate')
    half = width / 2 + 3
    angles = np.linspace(0, math.pi, 13)
    model.add(
        tube([(half * math.cos(t), 0, 16 * abs(math.sin(t))**0.6 - 0.5) for t in angles], 1, 6, 1),
        'white')
    for i, t in enumerate(np.linspace(0.12, math.pi - 0.12, 11)):
        model.add(gem(star(1.2), 0.4), NEON[i % 3], material='Glow',
                  at=(half * math.cos(t), -1.1, 16 * math.sin(t)**0.6 - 0.5))
    model.add(box(7.6, 0.8, 2.4), 'ink', at=(0, 0, 8.3), bevel=0.2)
    model.add(box(1.4, 1.4, 2.6), 'yellow', at=(half - 1.3, -2.2, 1), bevel=0.15, mirror=True)
    sign = board('start', width + 1.5, 2.5)
    return joined([finish(model, strength=0.25)] +
                  [sign.placed((0, y, 10.7), turn) for y, turn in ((-0.4, 0), (0.4, 180))] +
                  [start_light('#434863').placed((x, 0.05, 8.3)) for x in (-2.4, 0, 2.4)])


def start_light(colour):
    model = Model('Light')
    model.add(lathe([(0.95, -0.5), (0, -0.6)], 12, 'y'), colour, material='Glow')
    return Piece.of(model.build())


def boom(length):
    """A boom that points east from its hinge."""
    model = Model('Boom')
    for i in range(8):
        model.add(box(length / 8, 0.25, 0.45), 'red' if i % 2 else 'white',
                  at=((i + 0.5) * length / 8, 0, 0))
    return finish(model, ground=None, strength=0)


def stars(count=420, reach=820.0):
    draw = random.Random(7)
    for _ in range(count):
        angle, rise = draw.uniform(0, 2 * math.pi), math.asin(draw.uniform(0.14, 0.8))
        size = draw.uniform(1.2, 2) * (1 + (draw.random() < 0.1))
        direction = np.array(
            [math.cos(angle) * math.cos(rise),
             math.sin(angle) * math.cos(rise),
             math.sin(rise)])
        right = np.array([math.sin(angle), -math.cos(angle), 0]) * size
        up = np.cross(right, direction) * 1.3
        yield Piece([direction * reach + corner for corner in (-up, right, up, -right)], [range(4)],
                    [linear(draw.choice(('white', LAMP)))] * 4, ['Glow'])


def moon(radius):
    model = Model('Moon')
    model.add(lathe([(radius, 0), (0, -1)], 24, 'y'), '#FFFBD8', material='Glow')
    for x, z, size in ((-0.35, 0.3, 0.24), (0.4, -0.1, 0.17), (-0.05, -0.5, 0.13)):
        model.add(lathe([(radius * size, -3), (0, -4)], 10, 'y'), '#E8DFB0',
                  at=(x * radius, 0, z * radius), material='Glow')
    return joined(
        [Piece.of(model.build()),
         halo(radius * 2.4, '#B8C8FF', 0.5, 16).placed((0, 5, 0))])


def far_hill(seed):
    """A dark hill, a hundred metres wide, with the lights of a village on its south side."""
    draw = random.Random(seed)
    rows = [[(x, -20 * (1 - share),
              share * 26 * math.cos(x / 32)**2 * (1 + 0.2 * math.sin(x * 0.13 + seed)))
             for share in (0, 1)] for x in np.linspace(50, -50, 13)]
    pieces = [strip(rows, lambda _, column: ('#27469A', '#141F66')[column], 'Glow', soft=True)]
    for _ in range(16):
        x, z = draw.gauss(0, 11), draw.uniform(2, 10)
        pieces.append(
            Piece([(x, -21, z), (x + 0.8, -21, z), (x + 0.8, -21, z + 0.7), (x, -21, z + 0.7)],
                  [range(4)], [linear('#FFD76B')] * 4, ['Glow']))
    return joined(pieces)
