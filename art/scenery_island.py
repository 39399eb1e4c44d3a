"""Scenery and animals of a tropical island. All models face south."""
import math
import random

import numpy as np

from modelling import Model, ball, box, lathe, linear, ring, sector, tube
from scenery import Piece, joined, textured_material
from scenery_city import finish
from scenery_nature import finish as soft, in_triangles, lump
from scenery_signs import panel

WOOD, STRAW, BAMBOO = '#96603A', '#EBC56A', '#B9CF5A'
ROCK = ('#D9825A', '#EBA574', '#C06A4C')    # the colours of its layers


def layer(height):
    return ROCK[int(height // 4.5) % 3]


def cone(radius, height, segments=8):
    return lathe([(0, 0.12 * height), (radius, 0), (0, height)], segments, 'z')


def post(model, x, y, low, high, radius=0.2, colour=WOOD):
    model.add(tube([(x, y, low), (x, y, high)], radius, 5, 1), colour)


def hut(wall):
    """A hut on stilts, for the beach or the shallows."""
    model = Model('Hut')
    for x in (-2.4, 2.4):
        for y in (-2.4, 2.4):
            post(model, x, y, -3, 2)
    model.add(box(7, 7, 0.3), '#DDAA6E', at=(0, 0, 2))
    model.add(box(4.8, 4.8, 3), wall, at=(0, 0, 3.6))
    model.add(box(1.3, 0.2, 2.2), 'brown', at=(-0.9, -2.4, 3.2))
    model.add(box(1.2, 0.2, 1.1), 'glass', at=(1.2, -2.4, 3.9))
    model.add(cone(5.2, 2.6), STRAW, at=(0, 0, 4.8), turn=(0, 0, 22))
    model.add(cone(3.2, 3), '#D9A94E', at=(0, 0, 6))
    return finish(model, ground=None)


def parasol(colour):
    """A parasol with a towel in its shade."""
    model = Model('Parasol')
    post(model, 0, 0, -0.3, 3, 0.07, 'white')
    model.add(cone(2.1, 0.9), colour, at=(0, 0, 2.6), paint=lambda c, n: 'white'
              if sector(c.x, c.y, 8) % 2 else None)
    model.add(box(1.2, 2.4, 0.25), colour, at=(1, -0.6, 0.05))
    return finish(model, strength=0.2, ground=None)


def surfboards():
    model = Model('Surfboards')
    for i, colour in enumerate(('red', 'yellow', 'sky', 'pink')):
        model.add(ball(1, 6, 4), colour, at=(1.3 * i - 2, 0, 1.5), scale=(0.55, 0.12, 2.1),
                  turn=(0, 7 * i - 10, 0), paint=lambda c, n: 'white' if 1.5 < c.z < 2.5 else None)
    return finish(model, sharp=70, strength=0.2)


def tiki(colour, scale=1.0):
    """A carved face with feathers, seven metres high before scaling."""
    model = Model('Tiki')
    model.add(lathe([(1.3, -1), (1.2, 4.6), (1.5, 4.8), (1.5, 5.4), (0, 5.4)], 8, 'z'), WOOD,
              turn=(0, 0, 22.5))
    model.add(box(0.75, 0.25, 0.7), 'white', at=(0.52, -1.12, 3.7), mirror=True)
    model.add(box(0.3, 0.3, 0.35), 'ink', at=(0.45, -1.16, 3.65), mirror=True)
    model.add(box(2.3, 0.5, 0.3), colour, at=(0, -1.1, 4.25))
    model.add(box(0.6, 0.6, 1, 0.5), 'brown', at=(0, -1.2, 2.9))
    model.add(box(1.9, 0.35, 1.3), colour, at=(0, -1.08, 1.5))
    model.add(box(1.5, 0.4, 0.7), 'white', at=(0, -1.1, 1.5))
    for i in range(5):
        model.add(box(0.6, 0.2, 2, 0.2), (colour, 'yellow')[i % 2], at=(0.6 * (i - 2), -0.5, 6.2 - 0.12 * (i - 2)**2),
                  turn=(0, 17 * (i - 2), 0))
    return finish(model, strength=0.35, reach=0.8).placed(np.zeros(3), 0, scale)


def torch():
    model = Model('Torch')
    post(model, 0, 0, -1.5, 3.2, 0.1, BAMBOO)
    model.add(lathe([(0.1, 3), (0.38, 3.7)], 5, 'z'), WOOD)
    model.add(lathe([(0, 3.5), (0.36, 3.95), (0, 4.9)], 5, 'z'), 'orange', material='Glow',
              paint=lambda c, n: ('yellow', 'Glow') if c.z < 4 else None)
    return finish(model, strength=0.1)


def start_gate(width):
    """Two carved faces under a roof of straw."""
    model = Model('StartRoof')
    model.add(box(width + 9, 1, 2.9), WOOD, at=(0, 0, 9.3))
    model.add(box(width + 13, 5.5, 2.4, 0.62), STRAW, at=(0, 0, 12))
    for side in (-1, 1):
        post(model, side * (width / 2 + 3.6), 0.6, 0, 11, 0.7)
    name = panel('start', width + 3, 2.4)
    faces = [tiki('red', 1.45).placed((side * (width / 2 + 3.6), -1, 0)) for side in (-1, 1)]
    return joined([finish(model, strength=0.3), name.placed((0, -0.55, 9.3)),
                   name.placed((0, 0.55, 9.3), 180), *faces])


def deck_end(width, depth):
    """The beam and posts that support a boardwalk's end. `depth` is how far down the posts reach."""
    model = Model('DeckEnd')
    model.add(box(width + 2.6, 0.5, 0.9), WOOD, at=(0, 0.2, -0.47))
    for i in range(6):
        post(model, (i / 5 - 0.5) * (width + 0.6), 0.8, -depth, -0.3, 0.45, 'brown')
    return finish(model, ground=None)


def crab():
    """A crab as large as a house."""
    model = Model('Crab')
    model.add(ball(1, 10, 6), 'red', at=(0, 0, 3), scale=(4.6, 3.4, 2.3))
    for i in range(3):
        model.add(tube([(3.8, i * 1.3 - 0.8, 2.6), (6.4, i * 1.8 - 1, 3.2), (7.6, i * 2.1 - 1, -0.5)], 0.45, 5, 1),
                  'coral', mirror=True)
    model.add(tube([(3.6, -1.8, 3.4), (6.2, -3, 5), (6, -3.4, 7)], 0.6, 5, 1), 'coral', mirror=True)
    for x, lean in ((5.1, -18), (6.9, 18)):
        model.add(ball(1, 7, 5), 'red', at=(x, -3.4, 8.5), scale=(0.95, 0.9, 2.1), turn=(0, lean, 0), mirror=True)
    model.add(ball(0.95, 8, 6), 'white', at=(1.3, -2, 5.9), mirror=True)
    model.add(ball(0.42, 6, 4), 'ink', at=(1.2, -2.75, 6), mirror=True)
    return finish(model, sharp=70, strength=0.35)


def fern(colour, bloom=None):
    model = Model('Fern')
    for i in range(7):
        leaf = [(0, 0, -0.2), (1.3, -0.6, 1.5), (3, 0, 1.2 + i % 2), (1.3, 0.6, 1.5)]
        model.add((leaf, [(0, 1, 3), (1, 2, 3)]), colour if i % 2 else '#7ED957', turn=(0, 0, i * 51),
                  material='Cloth')
    if bloom:
        model.add(lathe([(0, 0.6), (0.9, 2.3), (0, 2)], 5, 'z'), bloom, material='Glow')
    return finish(model, strength=0.3)


def jungle_tree(colour):
    """A tree with flat crowns on a tall trunk."""
    model = Model('JungleTree')
    post(model, 0, 0, -1, 5.5, 0.4)
    for i, (x, z, radius) in enumerate(((0, 6.4, 3.4), (2, 4.6, 2.1))):
        model.add(lump(radius, i, 6, 3, 0.1), colour, at=(x, 0, z), scale=(1, 1, 0.55))
    return finish(model, sharp=80, ground=None)


def stone_head():
    """A stone head, twelve metres high."""
    model = Model('Head')
    grey = '#9FA8BE'
    model.add(box(5.4, 4.6, 12, 0.85), grey, at=(0, 0, 4.5), bevel=0.5)
    model.add(box(4.9, 1.4, 1), grey, at=(0, -2.1, 8.2), bevel=0.2)
    model.add(box(1.9, 1.8, 3.8, 0.45, 0.5), '#B4BCD0', at=(0, -2.6, 6))
    model.add(box(3, 0.8, 0.6), '#7C86A4', at=(0, -2.4, 3))
    model.add(box(1.2, 0.4, 0.8), 'navy', at=(1.35, -2.05, 7.2), mirror=True)
    model.add(box(0.7, 1.3, 4.4), grey, at=(2.7, 0, 6.2), mirror=True)
    model.add(lathe([(2.4, 10.3), (2.5, 12.4), (0, 12.5)], 8, 'z'), '#C06A4C')
    return finish(model)


def crag(seed, radius, height, segments=8):
    """A pillar of layered rock with grass on top."""
    draw = random.Random(seed)
    levels = np.linspace(-3, height, max(3, round(height / 5) + 1))
    points = [(r * math.cos(angle), r * math.sin(angle), z) for z in levels for k in range(segments)
              for angle, r in [(2 * math.pi * k / segments,
                                radius * draw.uniform(0.8, 1.1) * (1.15 - 0.3 * z / height))]]
    top = len(points)
    faces = [(a * segments + k, a * segments + (k + 1) % segments, (a + 1) * segments + (k + 1) % segments,
              (a + 1) * segments + k) for a in range(len(levels) - 1) for k in range(segments)]
    faces = in_triangles(faces) + [(top - segments + k, top - segments + (k + 1) % segments, top)
                                   for k in range(segments)]
    points.append((0, 0, height + radius * 0.2))
    colours = [linear('#5CC85A' if top in face else ROCK[min(face) // segments % 3]) for face in faces for _ in face]
    return Piece(points, faces, colours, ['Parts'] * len(faces))


def volcano(radius=70.0, height=84.0, segments=22):
    """A volcano, green below and dark above, with lava running from its crater."""
    draw = random.Random(3)
    profile = [(1, -0.04), (0.8, 0.12), (0.6, 0.3), (0.44, 0.52), (0.32, 0.76), (0.23, 1), (0.17, 0.94), (0.001, 0.93)]
    points = [(r * math.cos(angle), r * math.sin(angle), height * z + draw.uniform(-2, 2) * (share > 0.2))
              for share, z in profile for k in range(segments)
              for angle, r in [(2 * math.pi * k / segments,
                                radius * share * (0.93 + 0.12 * (k % 2)) * draw.uniform(0.96, 1.04))]]
    faces, colours, slots = [], [], []
    for level in range(len(profile) - 1):
        for k in range(segments):
            a, b = level * segments + k, level * segments + (k + 1) % segments
            for half, face in enumerate(((a, b, b + segments), (a, b + segments, a + segments))):
                is_lava = level > 4 or k % 4 == 1 and level + half > 3 - k % 3 // 2
                tint = (('#FF5A1F', '#FFB02E')[half] if is_lava else
                        ('#3FAE56', '#57C462')[k % 2] if level + half * (k % 3 == 0) < 2 else
                        ('#7A5C6E', '#8F7080')[k % 2])
                faces.append(face)
                colours += [linear(tint)] * 3
                slots.append('Glow' if is_lava else 'Parts')
    return Piece(points, faces, colours, slots)


def falling_water_picture(size=128):
    draw = np.random.default_rng(7)
    y = np.arange(size)[:, None] / size * 2 * math.pi
    streaks = np.repeat(draw.uniform(0, 6.3, size // 8), 8)[None, :]
    foam = np.clip(np.sin(y + streaks) + 0.5 * np.sin(3 * y + 2 * streaks), 0, 1)[..., None]
    textured_material('Signs', np.array([0.36, 0.82, 0.98]) * (1 - foam) + foam)


def waterfall(width, height, reach):
    """A waterfall that starts at the origin and reaches the given distance south."""
    rows = [(reach * math.sqrt(share), -height * share) for share in (0, 0.03, 0.12, 0.3, 0.6, 1)]
    points = [(x * (1 + 0.3 * y / reach), -y, z) for y, z in rows for x in (-width / 2, width / 2)]
    faces = [(2 * i, 2 * i + 2, 2 * i + 3, 2 * i + 1) for i in range(len(rows) - 1)]
    uvs = [(points[i][0] / 9, points[i][2] / 22) for face in faces for i in face]
    return Piece(points, faces, [linear('white')] * len(uvs), ['Signs'] * len(faces), uvs=uvs)


def spray(width):
    model = Model('Spray')
    for i in range(5):
        model.add(lump(width * 0.2, i, 6, 3), 'white', at=((i - 2) * width * 0.28, -(i % 2), 0), scale=(1, 1, 0.7))
    return finish(model, sharp=80, strength=0.1, ground=None)


def slide_line(radius, height, rounds, direction, phase):
    shares = np.linspace(0, 1, round(rounds * 10) + 1)
    return [(r * math.cos(angle), r * math.sin(angle), height * (1 - share) + 1) for share in shares
            for angle, r in [(phase + direction * share * rounds * 2 * math.pi,
                              3 + radius * min(1, share * 5) * (0.7 + 0.3 * share))]]


def slide_tower(colours, height=34.0):
    """A tower with slides winding down from its deck into a pool."""
    model = Model('SlideTower')
    model.add(lathe([(2.4, -2), (1.8, height)], 8, 'z'), 'white')
    model.add(lathe([(2, height - 2), (5.2, height), (5.2, height + 1), (0, height + 1)], 8, 'z'), colours[0])
    post(model, 0, 0, height, height + 6, 0.5)
    model.add(cone(6.5, 4), STRAW, at=(0, 0, height + 5))
    slides = []
    for i, colour in enumerate(colours):
        line = slide_line(9 + 5 * i, height - 4 * i, 2.5 - 0.7 * i, (1, -1)[i % 2], 2 * i)
        points, faces = tube(line, 1.3, 6, 1)
        faces = [face[::-1] for face in faces[:-2]]
        slides.append(Piece(points, faces, [linear(colour)] * 4 * len(faces), ['Parts'] * len(faces)))
        for x, y, z in line[4::5]:
            post(model, x, y, -2, z, 0.3, 'white')
    model.add(lathe([(21, -2), (21, 1.2), (20, 1.2)], 14, 'z'), 'white')
    model.add(lathe([(20.2, 0.9), (0, 0.95)], 14, 'z'), '#4FE0F0', material='Glow')
    return joined([finish(model, sharp=70, strength=0.2, ground=None), *slides])


def swim_ring(colour, radius=3.0):
    """An upright swim ring."""
    model = Model('SwimRing')
    model.add(ring(radius, radius * 0.16 + 0.4, 16, 6, 'y'), colour, paint=lambda c, n: 'white'
              if sector(c.x, c.z, 8) % 2 else None)
    return finish(model, sharp=80, strength=0.1, ground=None)


def cloud():
    """A cloud with a flat, pale blue underside."""
    model = Model('Cloud')
    for i, (x, z, radius) in enumerate(((0, 0, 3.4), (3.3, 0, 2.5), (-3.4, 0, 2.2), (5.9, 0, 1.5), (-5.7, 0, 1.3))):
        points, faces = lump(radius, i, 8, 4, 0.03)
        model.add(([(x, y, max(z, -0.15 * radius)) for x, y, z in points], faces), 'white', material='Glow',
                  at=(x, 0, z), scale=(1, 0.8, 0.85))
    return soft(model, '#D3E7FB', reach=0.5)


def pirate_ship():
    model = Model('Ship')
    ribs = [(-15, 0.2, 6), (-10, 3.6, 4.6), (-2, 5, 3.8), (7, 4.8, 4.2), (12, 3.8, 5)]
    points = [p for y, w, top in ribs
              for p in ((-w, y, top), (-w * 0.6, y * 0.85, -1), (w * 0.6, y * 0.85, -1), (w, y, top))]
    faces = [(i * 4 + k, i * 4 + (k + 1) % 4, i * 4 + 4 + (k + 1) % 4, i * 4 + 4 + k)
             for i in range(4) for k in range(4)]
    model.add((points, faces + [(0, 3, 2, 1), (16, 17, 18, 19)]), 'brown',
              cuts=[((0, 0, z), (0, 0, 1)) for z in (2.2, 3)],
              paint=lambda c, n: '#DDAA6E' if n.z > 0.8 else 'yellow' if 2.2 < c.z < 3 else None)
    model.add(box(7, 5.5, 3.4), 'red', at=(0, 9, 6))
    for y, height in ((-7, 21), (2, 26)):
        post(model, 0, y, 3, height + 3, 0.3)
        for z, half in ((7, 6), (height * 0.62 + 2, 4.4)):
            tall = height * 0.32
            for i in range(4):
                x0, x1 = half * (i / 2 - 1), half * (i / 2 - 0.5)
                cloth = [(x, y - 0.4 - bulge, z + tall * up)
                         for bulge, up in ((0.4, 0), (2, 0.45), (0, 1)) for x in (x0, x1)]
                model.add((cloth, [(0, 1, 3, 2), (2, 3, 5, 4)]), 'red' if i % 2 else 'cream', material='Cloth')
        model.add(([(0, y, height + 3), (0, y, height + 1), (0, y + 4, height + 2)], [(0, 1, 2)]), 'ink',
                  material='Cloth')
    return finish(model, ground=None, strength=0.25)


def swimmer(name, colour, length):
    """A dolphin or a whale, with its nose to the south."""
    model = Model(name)
    girth = 0.11 if length < 10 else 0.19
    body = [(0, -0.5), (girth * 0.75, -0.42), (girth, -0.2), (girth * 0.75, 0.1), (0.025, 0.45)]
    model.add(lathe([(r * length, y * length) for r, y in body], 8, 'y'), colour,
              paint=lambda c, n: 'white' if n.z < -0.5 else None)
    model.add(ball(1, 5, 3), colour, at=(0.08 * length, 0.5 * length, 0), turn=(0, 0, 30),
              scale=(0.12 * length, 0.05 * length, 0.015 * length), mirror=True)
    model.add(ball(0.018 * length, 5, 3), 'ink', at=(girth * 0.78 * length, -0.37 * length, 0.05 * length), mirror=True)
    if length < 10:
        model.add(box(0.1, 1, 1, 0.2, 0.5), colour, at=(0, 0, girth * length + 0.3))
    return finish(model, sharp=80, ground=None, strength=0.2)


def parrot(colour, tips):
    model = Model('Parrot')
    model.add(lathe([(0, -0.8), (0.25, -0.4), (0.2, 0.3), (0, 1.6)], 4, 'y'), colour)
    wing = [(0, -0.35, 0), (0, 0.35, 0), (0.9, 0, 0.4), (1.8, 0.5, 0.1)]
    model.add((wing, [(0, 2, 1), (2, 3, 1)]), colour, material='Cloth', mirror=True,
              paint=lambda c, n: (tips, 'Cloth') if abs(c.x) > 0.6 else None)
    return finish(model, ground=None, strength=0)


def speedboat():
    """A speedboat with its wake."""
    model = Model('Speedboat')
    model.add(lathe([(0, -4.5), (1.2, -2), (1.5, 2.5), (0, 2.5)], 6, 'y'), 'white', at=(0, 0, 0.4),
              scale=(1, 1, 0.7), paint=lambda c, n: 'orange' if n.z > 0.7 else None)
    model.add(box(1.7, 1.6, 0.9, 0.7, 0.3), 'glass', at=(0, -0.3, 1.6))
    model.add(([(1, 0, 0.12), (5, 16, 0.12), (0.4, 7, 0.12)], [(0, 1, 2)]), 'white', material='Cloth', mirror=True)
    return finish(model, ground=None, strength=0.1)
