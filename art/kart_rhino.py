"""The rhino: a square little truck with two horns on its nose, a plough and a spare wheel."""
import math

import kart_parts as parts
import modelling as art
from kart_skeleton import WHEELS


def body():
    model = art.Model('Rhino_BB')
    paint = dict(material='Paint_BB')
    model.add(art.box(0.84, 0.84, 0.42, top=0.9, lean=0.03), at=(0, -0.70, 0.41), bevel=0.06,
              **paint)
    model.add(art.box(0.92, 0.62, 0.42, top=0.94), at=(0, 0.71, 0.42), bevel=0.05, **paint)
    model.add(art.box(0.13, 0.76, 0.27), at=(0.38, 0.05, 0.335), bevel=0.035, mirror=True, **paint,
              **parts.bands('z', (0.31, 0.39), 'cream'))
    model.add(art.box(0.26, 0.56, 0.05), 'steel', at=(0.56, 0, 0.21), bevel=0.015, mirror=True)
    for (x, y, z), radius in ((WHEELS['FL'], 0.345), (WHEELS['RL'], 0.37)):
        angles = [math.radians(a) for a in (25, 55, 90, 125, 155)]
        arch = [(reach * math.cos(a), reach * math.sin(a))
                for reach, order in ((radius + 0.06, angles), (radius + 0.01, angles[::-1]))
                for a in order]
        model.add(art.plate(arch, 0.34), 'steel', at=(x - 0.07, y, z), mirror=True)
    parts.chassis(model)
    parts.seat(model, 'navy', 'yellow')
    face(model)
    tail(model)
    return model.build(sharp=50)


def face(model):
    for y, size in ((-0.95, 1), (-0.70, 0.55)):
        model.add(
            art.tube([(0, 0, -0.04), (0, -0.04, 0.12), (0, -0.02, 0.27), (0, 0.07, 0.40)],
                     lambda t: 0.125 - 0.118 * t, 8, 2), 'cream', at=(0, y, 0.61),
            scale=(size,) * 3)
    parts.lamp(model, (0.26, -1.115, 0.47), 0.072)
    model.add(art.box(0.23, 0.09, 0.05), 'navy', at=(0.25, -1.12, 0.555), turn=(0, -16, 0),
              bevel=0.012, mirror=True)
    model.add(art.box(0.27, 0.04, 0.21), 'ink', at=(0, -1.10, 0.42))
    for x in (-0.08, 0, 0.08):
        model.add(art.box(0.035, 0.04, 0.19), 'silver', at=(x, -1.115, 0.42))
    edges = [0.03 + 0.14 * k for k in range(-4, 4)]
    model.add(
        art.plate([(-1.29, 0.10), (-1.10, 0.12), (-1.10, 0.31), (-1.17, 0.31)], 1.04), 'yellow',
        cuts=[((x, 0, 0.2), (1, 0, 0.6)) for x in edges], paint=lambda c, n: 'ink'
        if sum(c.x + 0.6 * (c.z - 0.2) > x for x in edges) % 2 else None)
    model.add(art.box(0.56, 0.035, 0.13, top=0.92, lean=0.04), 'glass', at=(0, -0.36, 0.67),
              bevel=0.012)


def tail(model):
    spare = dict(at=(0, 1.07, 0.47))
    model.add(art.ring(0.145, 0.068, 12, 6, 'y'), 'tyre', **spare)
    model.add(art.lathe([(0.11, 0), (0.09, 0.045), (0.001, 0.055)], 8, 'y'), 'yellow', **spare)
    parts.pipe(model, (0.33, 1.14, 0.30), 0.07, 0.2, mirror=True)
    model.add(art.box(0.12, 0.04, 0.09), '#FF4A3C', at=(0.33, 1.01, 0.51), bevel=0.01, mirror=True)


def spoiler():
    """A bar of floodlights."""
    model = art.Model('RhinoSpoiler_BB')
    model.add(art.box(0.98, 0.15, 0.07), material='Paint_BB', at=(0, 0.03, 0.20), bevel=0.02)
    model.add(
        art.tube([(0.36, -0.18, -0.02), (0.38, 0.02, 0.19), (0.36, 0.12, -0.02)], 0.028, 5, 1),
        'navy', mirror=True)
    for x in (0.24, 0.42):
        parts.lamp(model, (x, 0, 0.295), 0.058)
    return model.build()


def wheel():
    """A tractor's ribs, and a bolted rim."""
    model = art.Model('Tyre')
    parts.wheel_disc(model, 'tyre',
                     ((0.55, 0.85), (0.82, 1.05), (0.94, 0.6), (0.94, -0.6), (0.8, -1.05), (0, -0.7)), 12)
    points, faces = art.box(0.13, 0.095, 0.05, top=0.8)
    for k in range(16):
        turn, side = math.radians(22.5 * k), 1 if k % 2 else -1
        rib = [(x, y + 0.45 * side * x, z) for x, y, z in points]
        model.add((rib, faces[1:]), 'wall', turn=(-math.degrees(turn), 0, 0),
                  at=(0.055 * side, 0.248 * math.sin(turn), 0.248 * math.cos(turn)))
    parts.wheel_disc(model, 'yellow', ((0.57, 0.85), (0.48, 1), (0.40, 0.6), (0, 0.6)), 12)
    parts.wheel_disc(model, 'steel', ((0.24, 0.6), (0.2, 1.1), (0, 1.15)), 6)
    return model.build(sharp=35)


def make():
    parts.make_kart('Rhino', '#FF8324', body, spoiler, wheel,
                    exhausts=dict(L=(0.33, 1.15, 0.30),
                                  R=(-0.33, 1.15, 0.30)), spoiler_at=(0, 0.80, 0.62))
