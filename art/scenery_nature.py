"""Trees, flowers, rocks, clouds and mountains, and landmarks such as a windmill and the trophy."""
import math
import random

import numpy as np

from modelling import Model, bake_occlusion, ball, box, lathe, linear, tube
from scenery import Piece

TRUNK = '#9B6446'
FULL_TURN = 6.2832


def finish(model, low='#86B4D8', sharp=80, reach=1.6):
    """Builds a model with baked shading. Its lower parts are tinted with the colour `low`."""
    obj = model.build(sharp=sharp)
    bake_occlusion([obj], reach=reach, strength=0.6, tint='#3D6FB0', ground=None)
    data = obj.data.color_attributes['Col'].data
    heights = [v.co.z for v in obj.data.vertices]
    bottom, top = min(heights), max(heights)
    cool = np.array(linear(low)[:3])
    for corner in obj.data.loops:
        share = min(1, (heights[corner.vertex_index] - bottom) / (top - bottom) * 1.25)
        colour = data[corner.index].color
        for channel in range(3):
            colour[channel] *= cool[channel] + (1 - cool[channel]) * share
    return Piece.of(obj)


def lump(radius, seed, segments=7, rings=4, amount=0.07):
    """A dented ball. It has triangles, because its faces are no longer flat."""
    draw = random.Random(seed)
    points, faces = ball(radius, segments, rings)
    return [
        (x, y,
         z) if abs(x) + abs(y) < radius * 0.01 else tuple(c * (1 + draw.uniform(-amount, amount))
                                                          for c in (x, y, z)) for x, y, z in points
    ], in_triangles(faces)


def in_triangles(faces):
    return [(face[0], b, c) for face in faces for b, c in zip(face[1:], face[2:])]


def round_tree(name, colours, crowns):
    model = Model(name)
    model.add(tube([(0, 0, -0.5), (0, 0, 2.2)], 0.22, 5, 1), TRUNK)
    for i, (x, y, z, radius) in enumerate(crowns):
        model.add(lump(radius, i), colours[i % len(colours)], at=(x, y, z), scale=(1, 1, 0.9))
    return finish(model)


def trees():
    """Returns three leafy trees and a pine."""
    return [
        round_tree('Green', ['#57C462', '#35A85B'], [(0, 0, 3.4, 1.8), (1.1, 0.4, 2.7, 1.1)]),
        round_tree('Lime', ['#8ED94F', '#A6E35F'], [(0, 0, 3.1, 1.6), (0.1, 0, 4.6, 1.05)]),
        round_tree('Blossom', ['pink', '#FFB9D4'], [(0, 0, 3.3, 1.7), (-1.1, 0.4, 2.7, 1.1)]),
        pine()
    ]


def far_tree(colour):
    """A simple tree for distant places."""
    model = Model('FarTree')
    model.add(tube([(0, 0, -0.5), (0, 0, 2.2)], 0.3, 3, 1), TRUNK)
    model.add(lump(1.9, 4, 6, 3), colour, at=(0, 0, 3.4))
    return finish(model)


def pine():
    model = Model('Pine')
    model.add(tube([(0, 0, -0.5), (0, 0, 1.2)], 0.22, 5, 1), TRUNK)
    for z, radius, height in ((0.9, 1.5, 1.9), (2.1, 1.15, 1.7), (3.2, 0.8, 1.7)):
        model.add(lathe([(0, 0.15), (radius, 0), (0, height)], 7, 'z'), '#35A85B',
                  at=(0, 0, z), turn=(0, 0, z * 40))
    return finish(model, sharp=50)


def palm():
    """A palm. Its leaves are folded strips, visible from above and below."""
    model = Model('Palm')
    model.add(tube([(0, 0, -0.4), (0.25, 0, 2.4), (0.9, 0, 5.2)], lambda t: 0.26 - 0.1 * t, 5, 2),
              '#C08A5C')
    for i in range(8):
        turn, droop = i * 45 + 10, 0.75 if i % 2 else 1.15
        ridge = [(0, 0, 0), (1.5, 0, 0.45), (3.0, 0, -droop)]
        rims = [[(x, side * w, z - 0.22) for (x, _, z), w in zip(ridge, (0.12, 0.6, 0.08))]
                for side in (-1, 1)]
        points = ridge + rims[0] + rims[1]
        faces = [f for k in range(2) for f in ((k, k + 3, k + 4, k + 1), (k, k + 1, k + 7, k + 6))]
        model.add((points, in_triangles(faces)), '#4CC36A' if i % 2 else '#7ED957',
                  at=(0.9, 0, 5.2), turn=(0, 0, turn), material='Cloth')
    return finish(model)


def flowers(colour):
    """A round flower bed."""
    model = Model('Flowers')
    model.add(lathe([(1.7, -0.3), (1.5, 0.3), (0, 0.4)], 7, 'z'), '#57C462')
    for i in range(8):
        angle, far = i * 2.4, 0.45 * math.sqrt(i + 0.5)
        model.add(lathe([(0.34, 0), (0, 0.3)], 4, 'z'), colour if i % 3 else 'white',
                  at=(far * math.cos(angle), far * math.sin(angle), 0.34))
    return finish(model)


def rock():
    model = Model('Rock')
    model.add(lump(1.0, 3, 7, 4, 0.16), '#9AA3C4', scale=(1.2, 1, 0.8))
    return finish(model, sharp=25)


def cloud():
    model = Model('Cloud')
    for i, (x, z, radius) in enumerate(
        ((0, 0.5, 3.2), (3.2, 0, 2.3), (-3.3, 0, 2.4), (5.5, -0.5, 1.3), (-5.7, -0.5, 1.4))):
        model.add(lump(radius, i, 8, 4, 0.03), 'white', at=(x, 0, z), scale=(1, 0.8, 0.75))
    return finish(model, '#D3E7FB', reach=0.5)


def mountain():
    """A mountain, twenty metres high, with snow on top."""
    draw = random.Random(8)
    segments, heights = 11, (0, 6, 12.5, 20)
    points, faces = [], []
    for z, radius in zip(heights, (16, 10.5, 5, 0)):
        for k in range(segments):
            angle = 2 * math.pi * (k + 0.5 * (z == 6)) / segments
            r = radius * draw.uniform(0.82, 1.18)
            points.append(
                (r * math.cos(angle), r * math.sin(angle), z + draw.uniform(-1, 1) * (0 < z < 20)))
    for ring in range(3):
        for k in range(segments):
            a, b = ring * segments + k, ring * segments + (k + 1) % segments
            faces += [(a, b, b + segments), (a, b + segments, a + segments)]
    model = Model('Mountain')
    model.add((points, faces), '#8FB2E6', paint=lambda centre, normal: 'white'
              if centre.z > 13.2 else '#7C9FDB' if normal.x > 0.15 else None)
    return Piece.of(model.build(sharp=20))


def island():
    """A green island with three round hills, nearly a hundred metres long."""
    model = Model('Island')
    for i, (x, y, radius, height) in enumerate(
        ((0, 0, 34, 20), (27, 6, 22, 13), (-26, -4, 20, 11))):
        profile = [(radius * 1.08, -1), (radius, 1.5), (radius * 0.7, height * 0.7), (0, height)]
        model.add(lathe(profile, 9, 'z'), '#FFE9B0', at=(x, y, 0), turn=(0, 0, i * 50),
                  paint=lambda centre, normal: '#6CCB58' if centre.z > 1 else None)
    return finish(model, '#E8F2E0', reach=6)


def balloon(colours):
    """A hot-air balloon, eleven metres high, striped in the given colours."""
    model = Model('Balloon')
    profile = [(0.8, 0), (2.6, 2.2), (3.7, 4.6), (3.3, 7), (1.9, 8.6), (0, 9.2)]
    model.add(
        lathe(profile, 12, 'z'), 'white', at=(0, 0, 2), paint=lambda centre, normal: colours[int(
            math.degrees(math.atan2(centre.y, centre.x)) % 360 // 30) % len(colours)])
    model.add(box(1.5, 1.5, 1.1, 1.15), '#C08A5C', at=(0, 0, 0.55))
    for x in (-0.65, 0.65):
        model.add(box(0.07, 0.07, 1.2), 'navy', at=(x, 0, 1.6))
    return finish(model, '#C9DDF6')


def windmill():
    """A windmill without its sails, which turn in front of it on a hub 19 metres up."""
    model = Model('Windmill')
    model.add(lathe([(5.2, -2), (3.4, 17), (0, 17.2)], 10, 'z'), 'cream')
    model.add(lathe([(4.2, 16.6), (4.2, 17.4), (0, 22.5)], 10, 'z'), 'red')
    model.add(tube([(0, 0, 19), (0, -5.2, 19)], 0.45, 6, 1), 'brown')
    for z in (5, 10.5):
        model.add(box(1.6, 1, 2.2), 'white', at=(0, -4.5 + z * 0.09, z))
        model.add(box(1.1, 1.2, 1.7), 'glass', at=(0, -4.5 + z * 0.09, z))
    return finish(model, '#C9DDF6')


def sails():
    model = Model('Sails')
    model.add(ball(0.9, 8, 5), 'yellow')
    for turn in (0, 90, 180, 270):
        model.add(box(0.4, 0.3, 14), 'brown', at=turned(turn, 0, 7), turn=(0, turn, 0))
        model.add(box(2.6, 0.12, 10.5), 'white' if turn % 180 else 'coral',
                  at=turned(turn, 1.3, 8.4), turn=(0, turn, 0), material='Glow')
    return finish(model, '#E3EEFB')


def turned(degrees, x, z):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return x * c + z * s, 0, z * c - x * s


def trophy():
    """The trophy, as high as a house."""
    model = Model('Trophy')
    model.add(box(11, 11, 4, 0.9), 'violet', at=(0, 0, 1), bevel=0.3)
    model.add(box(8, 8, 3, 0.9), 'cream', at=(0, 0, 4.2), bevel=0.3)
    cup = [(3.2, 5.6), (2.8, 6.4), (0.9, 8), (0.9, 10), (3.4, 12.2), (5.2, 16), (5.7, 21),
           (5.2, 21), (4.6, 16.5), (0, 14)]
    model.add(lathe(cup, 14, 'z'), 'yellow')
    for side in (-1, 1):
        model.add(
            tube([(side * 5.3, 0, 19.5), (side * 8.4, 0, 19), (side * 7.6, 0, 15),
                  (side * 4.6, 0, 13.8)], 0.55, 6, 3), 'yellow')
    model.add(lathe([(0, -0.5), (1.6, -0.3), (1.6, 0.3), (0, 0.5)], 5, 'y'), 'red',
              at=(0, -5.4, 17.5))
    return finish(model, '#F2DDBB')


def pond(radius):
    """A pond with a rim of stones, for flat ground."""
    draw = random.Random(2)
    model = Model('Pond')
    count = 16
    reach = [radius * draw.uniform(0.86, 1.1) for _ in range(count)]
    rims = [[(r * k * math.cos(i * FULL_TURN / count), r * k * math.sin(i * FULL_TURN / count), z)
             for i, r in enumerate(reach)]
            for k, z in ((1, 0.12), (1.02, 0.4), (1.12, 0.35), (1.16, -0.6))]
    faces = [(a * count + i, a * count + (i + 1) % count, (a + 1) * count + (i + 1) % count,
              (a + 1) * count + i) for a in range(3) for i in range(count)]
    model.add((sum(rims, []), [f[::-1] for f in faces]), '#C9CFE6')
    stones = Piece.of(model.build(sharp=40))
    surface = np.array(rims[0])
    water = Piece(surface, [tuple(range(count))], [linear('#62E0E8')] * count, ['Water'],
                  uvs=surface[:, :2] / 10)
    return stones, water
