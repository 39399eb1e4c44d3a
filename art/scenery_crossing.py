"""Structures that span the road: gates, signs, bunting, the cable bridge and the tunnel of lights.

Gates are built across a road that runs north. Everything else follows the road, in map coordinates.
"""
import math

import numpy as np

from modelling import Model, ball, box, linear, tube
from scenery import Piece, joined
from scenery_city import finish
from scenery_signs import board, panel


def start_gate(width):
    model = Model('StartGate')
    rings = [((0, 0, z), (0, 0, 1)) for z in (-3.3, -1.1, 1.1, 3.3)]
    for side in (-1, 1):
        x = side * (width / 2 + 2.8)
        model.add(box(1.9, 1.9, 11, 0.85), 'red', at=(x, 0, 5.5), bevel=0.2, cuts=rings,
                  paint=lambda centre, normal: 'white' if int((centre.z + 5.5) / 2.2) % 2 else None)
        model.add(ball(1.15, 10, 7), 'yellow', at=(x, 0, 11.8))
    model.add(box(width + 4, 1.0, 2.9), 'blue', at=(0, 0, 9.3), bevel=0.15)
    name = panel('start', width + 3, 2.4)
    return joined([
        finish(model, strength=0.3),
        name.placed((0, -0.55, 9.3)),
        name.placed((0, 0.55, 9.3), 180)
    ])


def sign_gantry(width, tile):
    model = Model('Gantry')
    for side in (-1, 1):
        model.add(box(0.6, 0.6, 11), 'steel', at=(side * (width / 2 + 2.2), 0, 5.5))
    for z in (8.4, 10.6):
        model.add(box(width + 4.4, 0.35, 0.35), 'steel', at=(0, 0, z))
    return joined([finish(model), board(tile, 10).placed((0, -0.4, 9.5))])


def pylon(width, height=34.0):
    """A pylon of the bridge, with a top above each fence of a road of this width."""
    model = Model('Pylon')
    for side in (-1, 1):
        foot, top = side * (width / 2 + 2.6), side * width / 2
        model.add(
            tube([(foot, 0, -12), (foot, 0, 10), (top, 0, height)], lambda t: 1.3 - 0.45 * t, 4, 1),
            'white')
        model.add(ball(1.2, 8, 5), 'yellow', at=(top, 0, height + 0.6))
    model.add(box(width + 5, 1.6, 2.0), 'red', at=(0, 0, 11))
    model.add(box(width + 2.4, 1.2, 1.4), 'red', at=(0, 0, height * 0.7))
    return finish(model, ground=None, strength=0.25)


def cable(start, end, radius=0.1, colour='white'):
    """A cable. Three sides are enough for something this thin."""
    start, end = np.array(start, float), np.array(end, float)
    along = (end - start) / np.linalg.norm(end - start)
    side = np.cross(along, (0.1, 0.2, 1))
    side /= np.linalg.norm(side)
    up = np.cross(side, along)
    normals = [side * math.cos(a) + up * math.sin(a) for a in (0, 2.0944, 4.1888)]
    points = [end_point + direction * radius for end_point in (start, end) for direction in normals]
    faces = [(k, (k + 1) % 3, (k + 1) % 3 + 3, k + 3) for k in range(3)]
    return Piece(points, faces, [linear(colour)] * 12, ['Parts'] * 3,
                 [normals[i % 3] for face in faces for i in face])


def cables(road, metres, count=8, spread=4.2, height=33.0):
    """Cables from both tops of a pylon down to the fences."""
    for side in (-1, 1):
        edge = road.beside(metres, side * 0.01)
        top = edge.at + (0, 0, height)
        for i in range(1, count + 1):
            for direction in (-1, 1):
                foot = road.beside(metres + direction * i * spread, side * 1.8, 0.3).at
                yield cable(top - (0, 0, (count - i) * 1.1), foot, 0.11,
                            'white' if i % 2 else '#FFD9D2')


def girder(road, first, last, step=6.0):
    """The bridge's sides and bottom, as boats see them."""
    rows = []
    for metres in np.arange(first, last + step, step):
        rows.append([
            road.beside(metres, side * beyond).at + (0, 0, up)
            for side, beyond, up in ((-1, 1.0, -0.05), (-1, 1.4, -0.9), (-1, 0.0, -2.4),
                                     (1, 0.0, -2.4), (1, 1.4, -0.9), (1, 1.0, -0.05))
        ])
    return strip(rows, lambda row, column: ['white', 'red', 'steel', 'red', 'white'][column])


def strip(rows, colour, slot='Parts', soft=False):
    """A surface through rows of points. Seen from its front, each row runs to the right, and the
    next row is above it.

    colour(row, column) returns a face's colour. If `soft`, it returns a point's colour, and faces
    blend the colours of their points.
    """
    count = len(rows[0])
    faces, colours = [], []
    for row in range(len(rows) - 1):
        for column in range(count - 1):
            a = row * count + column
            faces.append((a, a + 1, a + count + 1, a + count))
            for down, right in ((0, 0), (0, 1), (1, 1), (1, 0)):
                tint = colour(row + down * soft, column + right * soft)
                colours.append(linear(tint) if isinstance(tint, str) else tint)
    return Piece(np.concatenate(rows), faces, colours, [slot] * len(faces))


def bunting(start, end, sag=1.0, pennants=20):
    """Small flags on a line."""
    start, end = np.array(start, float), np.array(end, float)
    colours = ('red', 'yellow', 'sky', 'white', 'mint', 'orange', 'pink')

    def point(share):
        return start + (end - start) * share - (0, 0, sag * 4 * share * (1 - share))

    points, faces, tints = [], [], []
    for i in range(pennants):
        a, b = point((i + 0.08) / pennants), point((i + 0.92) / pennants)
        tip = (a + b) / 2 - (0, 0, 0.95)
        points += [a, b, tip]
        faces.append((i * 3, i * 3 + 1, i * 3 + 2))
        tints += [linear(colours[i % 7])] * 3
    flags = Piece(points, faces, tints, ['Cloth'] * pennants, [(0, 0, 1)] * len(tints))
    line = [cable(point(i / 4), point((i + 1) / 4), 0.03) for i in range(4)]
    return joined([flags.with_back_faces()] + line)


def balloon_arch(road, metres):
    """Party balloons, from one side of the road to the other."""
    model = Model('BalloonArch')
    posts = arch(road, metres, 2.8, 11)
    between = [(a + b) / 2 for a, b in zip(posts, posts[1:])]
    for i, at in enumerate(sorted([*posts, *between], key=lambda p: tuple(p[:2]))):
        colour = ('red', 'yellow', 'sky', 'pink', 'mint', 'orange')[i % 6]
        model.add(ball(0.9 + 0.15 * (i % 2), 7, 4), colour, at=at)
    return finish(model, sharp=80, ground=None, strength=0.2)


LIGHT_COLOURS = ('#FF4FD8', '#49E3FF', '#FFE14F', '#6BFF9E', '#FF8A4F', '#9B7BFF')
ARCH_SEGMENTS = 12


def arch(road, metres, beyond, height, below=0.6):
    """Returns points of an arch over the road, from left to right."""
    to_edge = road.beside(metres, beyond).at - road.at(metres).at
    middle = road.at(metres).at
    angles = [math.pi * k / ARCH_SEGMENTS for k in range(ARCH_SEGMENTS + 1)]
    return [middle - to_edge * math.cos(t) + (0, 0, height * math.sin(t)**0.8 - below) for t in angles]


def light_tunnel(road, first, last, spacing=6.0):
    """Dark inside, so that the rings shine on walls and road; a green hill outside."""
    dark_colour = np.array(linear('#33258A'))
    metres = np.arange(first, last + 0.1, spacing / 4)

    def glow(row, column):
        share = (0.6, 0.16, 0.04, 0.16)[row % 4]
        return dark_colour * (1 - share) + np.array(linear(LIGHT_COLOURS[(row + 2) // 4 % 6])) * share

    yield strip([arch(road, m, 2.6, 10.5)[::-1] for m in metres], glow, 'Glow', soft=True)
    for i, m in enumerate(np.arange(first, last + 0.1, spacing)):
        sides = [
            arch(road, m + along, beyond, 10.5 - (2.6 - beyond))[::-1]
            for along, beyond in ((-0.25, 2.5), (-0.25, 2.1), (0.25, 2.1), (0.25, 2.5))
        ]
        yield strip(sides, lambda row, column: LIGHT_COLOURS[i % 6], 'Glow')

    def road_glow(row, column):
        return (*(glow(row, column)[:3] * 0.4), 0.6 if 0 < row < len(metres) - 1 else 0.0)

    yield strip([[
        road.beside(m, -0.4).at + (0, 0, 0.06),
        road.at(m).at + (0, 0, 0.06),
        road.beside(m, 0.4).at + (0, 0, 0.06)
    ] for m in metres], road_glow, 'Shade', soft=True)
    yield from hill(road, first, last)


def hill(road, first, last):
    rows = [arch(road, m, 9.0, 15.5, 4) for m in np.linspace(first, last, 14)]
    yield strip(rows, lambda row, column: '#7ED34F' if row % 2 else '#8FDE5E')
    for m, direction in ((first, 1), (last, -1)):
        inner, outer = arch(road, m, 2.6, 10.5), arch(road, m, 9.0, 15.5, 4)
        rim = arch(road, m - direction * 0.8, 3.6, 11.6)
        frame = [arch(road, m - direction * 0.8, 2.6, 10.5), rim][::direction]
        yield strip([inner, outer][::direction], lambda row, column: '#B9A6F5'
                    if column % 2 else '#A08BEC')
        yield strip(frame, lambda row, column: LIGHT_COLOURS[column % 6], 'Glow')
