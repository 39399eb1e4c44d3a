"""Buildings and what stands in streets, at harbours and fairs."""
import math
import random

import numpy as np

from modelling import Model, ball, box, lathe, linear, ring, shade, tube
from scenery import Piece, joined, picture_material

WINDOW = 3.0    # metres from one window to the next, and from floor to floor


def finish(model, sharp=40, reach=2.5, strength=0.55, ground=0.0):
    thing = model.build(sharp=sharp)
    shade([thing], reach=reach, strength=strength, ground=ground, rays=24)
    return Piece.of(thing)


def facade_picture(size=256):
    """Four windows by four, as wide as twelve metres: blue ones, and a few where somebody is home."""
    draw = np.random.default_rng(6)
    pixels = np.ones((size, size, 3))
    cell = size // 4
    glass, sky = np.array([0.16, 0.44, 0.78]), np.array([0.55, 0.90, 1.0])
    for row in range(4):
        for column in range(4):
            y, x = row * cell, column * cell
            pixels[y:y + cell // 10, x:x + cell] *= 0.86    # the floor's edge
            tall, wide = slice(y + cell // 4, y + cell - 6), slice(x + 9, x + cell - 9)
            pixels[tall, wide] = 0.72
            inner = pixels[y + cell // 4 + 3:y + cell - 9, x + 12:x + cell - 12]
            share = np.linspace(0, 1, inner.shape[0])[:, None, None]
            inner[:] = glass * (1 - share) + sky * share
            if draw.random() < 0.25:
                inner[:] = np.array([1, 0.86, 0.45]) * (0.85 + 0.15 * share)
            elif draw.random() < 0.4:
                inner[inner.shape[0] // 2:] = (0.97, 0.97, 1)    # a blind
            inner[:, inner.shape[1] // 2 - 1:inner.shape[1] // 2 + 1] *= 0.8
    picture_material('Facade', pixels)


def tower(name, width, depth, floors, wall, accent, tiers=1, top='flat'):
    """A house with shops below; each tier is narrower than the one below it."""
    model = Model(name)
    model.add(box(width + 0.6, depth + 0.6, 4.4), 'cream', at=(0, 0, 1.8))
    for turn, side, reach in ((0, width, depth), (90, depth, width), (180, width, depth),
                              (270, depth, width)):
        model.add(box(side * 0.86, 0.3, 2.4), '#4AA8E8', at=spin(turn, 0, -reach / 2 - 0.3, 1.6),
                  turn=(0, 0, turn))
        awning = [(-side * 0.45, 0, 0.5), (side * 0.45, 0, 0.5), (side * 0.45, -1.3, 0),
                  (-side * 0.45, -1.3, 0), (side * 0.45, -1.3, -0.35), (-side * 0.45, -1.3, -0.35)]
        model.add((awning, [(0, 3, 2, 1), (3, 5, 4, 2), (0, 1, 4, 5)]), accent,
                  at=spin(turn, 0, -reach / 2 - 0.3, 3.1), turn=(0, 0, turn))
    bottom = 4.0
    for tier in range(tiers):
        share = 1 - 0.2 * tier
        height = WINDOW * max(
            2, round(floors * (0.6 if tiers > 1 and tier == 0 else 0.4 if tiers > 1 else 1)))
        model.add(box(width * share, depth * share, height), wall, at=(0, 0, bottom + height / 2),
                  material='Facade')
        bottom += height
        model.add(box(width * share + 0.7, depth * share + 0.7, 0.8),
                  accent if tier == tiers - 1 else 'cream', at=(0, 0, bottom + 0.3))
    width, depth = width * share, depth * share
    if top == 'pyramid':
        model.add(box(width, depth, width * 0.6, 0.05), accent,
                  at=(0, 0, bottom + width * 0.3 + 0.6))
    elif top == 'dome':
        model.add(ball(width * 0.42, 12, 7), accent, at=(0, 0, bottom + 0.6))
    else:
        model.add(box(width * 0.4, depth * 0.4, 2.4), 'silver', at=(width * 0.15, 0, bottom + 1.8))
    if top != 'flat' or floors > 9:
        tip = bottom + (width * 0.55 if top != 'flat' else 2.4)
        model.add(tube([(0, 0, tip - 1), (0, 0, tip + 7)], lambda t: 0.3 - 0.2 * t, 5, 1), 'white')
        model.add(ball(0.5, 6, 4), 'red', at=(0, 0, tip + 7), material='Glow')
    return finish(model, reach=5)


def spin(degrees, x, y, z):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return x * c - y * s, x * s + y * c, z


def lamp():
    """It leans over to the south."""
    model = Model('Lamp')
    model.add(box(0.5, 0.5, 0.7, 0.7), 'navy', at=(0, 0, 0.35))
    model.add(tube([(0, 0, 0), (0, 0, 5.6), (0, -0.7, 6.9), (0, -2.2, 7.1)], 0.1, 5, 2), 'navy')
    model.add(box(0.5, 1.2, 0.22), 'navy', at=(0, -2.5, 7.15))
    model.add(box(0.4, 1.0, 0.1), '#FFF3B8', at=(0, -2.5, 7.0), material='Glow')
    return finish(model)


def flag(colour):
    model = Model('Flag')
    model.add(tube([(0, 0, 0), (0, 0, 7)], 0.09, 5, 1), 'white')
    model.add(ball(0.2, 6, 4), 'yellow', at=(0, 0, 7.1))
    cloth = [(0, 0, 6.8), (1.1, 0.25, 6.6), (2.4, -0.1, 6.0), (1.1, 0.25, 5.5), (0, 0, 5.2)]
    model.add((cloth + [(x, y + 0.04, z) for x, y, z in cloth], [(4, 3, 2, 1, 0), (5, 6, 7, 8, 9)]),
              colour)
    return finish(model)


def ferris_wheel(radius=26.0, cabins=16):
    """Stands in the plane that looks south."""
    model = Model('FerrisWheel')
    hub = radius + 5
    colours = ('red', 'yellow', 'mint', 'sky', 'violet', 'orange', 'pink', 'white')
    for y in (-1.6, 1.6):
        model.add(ring(radius, 0.32, 32, 4, 'y'), 'white', at=(0, y, hub))
        model.add(ring(radius * 0.62, 0.2, 24, 4, 'y'), 'pink', at=(0, y, hub))
        for i in range(cabins):
            turn = 2 * math.pi * i / cabins
            model.add(
                tube([(0, 0, 0), (radius * math.cos(turn), 0, radius * math.sin(turn))], 0.14, 3,
                     1), 'coral' if i % 2 else 'white', at=(0, y, hub))
    for i in range(cabins):
        turn = 2 * math.pi * i / cabins
        at = np.array([radius * math.cos(turn), 0, hub + radius * math.sin(turn)])
        colour = colours[i % len(colours)]
        model.add(box(2.6, 2.6, 1.5, 0.85), colour, at=at - (0, 0, 3.0))
        model.add(box(2.3, 2.3, 1.2), '#D9F6FF', at=at - (0, 0, 1.8))
        model.add(lathe([(1.9, 0), (0.01, 1.0)], 8, 'z'), colour, at=at - (0, 0, 1.2))
        model.add(ball(0.55, 6, 4), '#FFF3A0', at=at - (0, 2.0, 0), material='Glow')
    model.add(lathe([(0.01, -3), (2.2, -3), (2.6, -2.4), (2.6, 2.4), (2.2, 3), (0.01, 3)], 12, 'y'),
              'yellow', at=(0, 0, hub))
    for y in (-4.5, 4.5):
        for x in (-13, 13):
            model.add(tube([(x, y * 1.3, 0), (0, y * 0.6, hub)], 0.75, 6, 1), 'blue')
    model.add(box(34, 14, 1.2), 'cream', at=(0, 0, 0.3))
    return finish(model, reach=2, strength=0.4)


def start_gate(width, banner):
    model = Model('StartGate')
    rings = [((0, 0, z), (0, 0, 1)) for z in (-3.3, -1.1, 1.1, 3.3)]
    for side in (-1, 1):
        x = side * (width / 2 + 2.6)
        model.add(box(1.8, 1.8, 11, 0.85), 'red', at=(x, 0, 5.5), bevel=0.2, cuts=rings,
                  paint=lambda centre, normal: 'cream' if int((centre.z + 5.5) / 2.2) % 2 else None)
        model.add(ball(1.05, 10, 7), 'yellow', at=(x, 0, 11.6))
    model.add(box(width + 4, 1.1, 3.2), 'blue', at=(0, 0, 9.2), bevel=0.2)
    return joined([finish(model)] +
                  [banner.placed((0, side * 0.6, 9.2), 90 - 90 * -side) for side in (-1, 1)])


def grandstand(crowd, width=24.0, rows=6):
    """Looks south; crowd is a panel of one row."""
    model = Model('Grandstand')
    model.add(box(width, 1.0, 2.4), 'blue', at=(0, 0, 1.2))
    model.add(box(width + 1, 0.6, 13), 'navy', at=(0, rows * 1.5 + 1, 6))
    for x in (-width / 2, 0, width / 2):
        model.add(box(0.5, 0.5, 12.5), 'white', at=(x, rows * 1.5, 6))
    for side in (-1, 1):
        model.add(box(0.5, rows * 1.5, 5), 'blue', at=(side * width / 2, rows * 0.75, 2.2))
    roof = ([(-width / 2 - 1, -2, 13.6), (width / 2 + 1, -2, 13.6),
             (width / 2 + 1, rows * 1.5 + 2, 12),
             (-width / 2 - 1, rows * 1.5 + 2, 12)], [(0, 1, 2, 3)])
    points = roof[0] + [(x, y, z - 0.5) for x, y, z in roof[0]]
    model.add((points, [(0, 1, 2, 3), (7, 6, 5, 4), (0, 4, 5, 1), (1, 5, 6, 2), (3, 2, 6, 7),
                        (0, 3, 7, 4)]), 'red')
    seats = [crowd.placed((0, 0.6 + row * 1.5, 2.9 + row * 1.1)) for row in range(rows)]
    return joined([finish(model)] + seats)


def sailing_boat(hull, sail):
    model = Model('Boat')
    rings = [(-4.2, 0.1, 0.6), (-2.5, 1.0, 0.2), (0, 1.45, 0), (2.6, 1.3, 0), (3.6, 1.1, 0.1)]
    points = [
        p for y, w, low in rings
        for p in ((-w, y, 1.1), (-w * 0.6, y, low - 0.5), (w * 0.6, y, low - 0.5), (w, y, 1.1))
    ]
    faces = [(i * 4 + k, i * 4 + k + 1, i * 4 + k + 5, i * 4 + k + 4) for i in range(4)
             for k in range(3)]
    faces += [(i * 4 + 3, i * 4, i * 4 + 4, i * 4 + 7) for i in range(4)] + [(0, 3, 2, 1),
                                                                             (16, 17, 18, 19)]
    model.add((points, faces), hull)
    model.add(box(1.5, 2.6, 0.9, 0.8), 'white', at=(0, 1.2, 1.4))
    model.add(tube([(0, -0.4, 0.8), (0, -0.4, 11)], 0.1, 5, 1), 'cream')
    for cloth, colour in (([(0, -0.2, 2), (0, 3.6, 2.2), (0, -0.2, 10.6),
                            (0.5, 1.2, 5)], sail), ([(0, -0.7, 9.5), (0, -4, 1.6), (0, -0.7, 2),
                                                     (0.4, -1.8, 4)], 'white')):
        faces = [(0, 1, 3), (1, 2, 3), (2, 0, 3)]
        model.add((cloth, faces), colour)
        model.add(([(x - 0.05, y, z) for x, y, z in cloth], [f[::-1] for f in faces]), colour)
    return finish(model, ground=None)


def lighthouse():
    model = Model('Lighthouse')
    model.add(lathe([(6, -3), (5.2, 0.5), (0.01, 0.8)], 10, 'z'), '#9AA3C4')
    cuts = [((0, 0, z), (0, 0, 1)) for z in (4, 8, 12, 16)]
    model.add(lathe([(2.9, 0.6), (1.8, 20)], 12, 'z'), 'white', cuts=cuts,
              paint=lambda centre, normal: 'red' if int(centre.z / 4) % 2 else None)
    model.add(lathe([(2.6, 20), (2.6, 20.6), (0.01, 20.6)], 12, 'z'), 'navy')
    model.add(lathe([(1.4, 20.6), (1.4, 23)], 8, 'z'), '#FFF0A0', material='Glow')
    model.add(lathe([(2.1, 23), (0.01, 25)], 10, 'z'), 'red')
    return finish(model)


def containers():
    """A small stack for the quay."""
    draw = random.Random(5)
    model = Model('Containers')
    for x, y, z in ((0, 0, 0), (0, 2.7, 0), (0, 5.4, 0), (0, 0, 2.6), (0, 2.7, 2.6), (0, 1.3, 5.2)):
        model.add(box(6.2, 2.5, 2.5),
                  draw.choice(['red', 'teal', 'orange', 'blue', 'yellow', 'violet']),
                  at=(draw.uniform(-0.3, 0.3), y, z + 1.25))
    return finish(model)


def crane():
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


def pylon(width, height):
    """A gate of a cable bridge; the road passes below its beam."""
    model = Model('Pylon')
    for side in (-1, 1):
        x = side * (width / 2 + 2.3)
        model.add(
            tube([(x, 0, -12), (x, 0, 9), (x * 0.8, 0, height)], lambda t: 1.25 - 0.45 * t, 4, 1),
            'white')
        model.add(ball(1.1, 8, 5), 'coral', at=(x * 0.8, 0, height + 0.6))
    model.add(box(width + 4, 1.6, 2.2), 'coral', at=(0, 0, 11))
    model.add(box(width + 1.6, 1.2, 1.4), 'white', at=(0, 0, height * 0.72))
    return finish(model, ground=None)


def cable(start, end, radius=0.1, colour='white'):
    """Three sides are enough for what is so thin."""
    start, end = np.array(start, float), np.array(end, float)
    along = (end - start) / np.linalg.norm(end - start)
    side = np.cross(along, (0.1, 0.2, 1))
    side /= np.linalg.norm(side)
    up = np.cross(side, along)
    corners = [side * math.cos(a) * radius + up * math.sin(a) * radius for a in (0, 2.0944, 4.1888)]
    faces = [(k, (k + 1) % 3, (k + 1) % 3 + 3, k + 3) for k in range(3)]
    points = [start + c for c in corners] + [end + c for c in corners]
    normals = [points[i] - (start if i < 3 else end) for f in faces for i in f]
    return Piece(points, faces, [linear(colour)] * 12, ['Parts'] * 3, np.array(normals) / radius)
