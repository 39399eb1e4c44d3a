"""The wedge: a flat, angular racer with a roll bar, fins and knobbly tyres."""
import math

import kart_parts as parts
import modelling as art


def body():
    model = art.Model('Wedge_BB')

    def sill_paint(centre, normal):
        return ('cream', 'Parts') if centre.z < 0.20 else None

    # Nose: a blade that rises to the dash, with a dark channel down the middle.
    model.add(
        art.loft([(-1.22, 0, 0.185, 0.36, 0.03), (-1.05, 0, 0.215, 0.42, 0.065),
                  (-0.62, 0, 0.30, 0.40, 0.13), (-0.30, 0, 0.375, 0.35, 0.18)], 8, 1, 5),
        material='Paint_BB', bevel=0.012)
    model.add(
        art.loft([(-1.16, 0, 0.205, 0.05, 0.03), (-0.62, 0, 0.345, 0.11, 0.105),
                  (-0.32, 0, 0.42, 0.15, 0.15)], 4, 1, math.inf), 'navy', bevel=0.012)
    # Tail: a deck that drops away to the light bar.
    model.add(
        art.loft([(0.36, 0, 0.34, 0.34, 0.16), (0.60, 0, 0.37, 0.37, 0.19),
                  (1.02, 0, 0.36, 0.30, 0.13)], 8, 1, 5), material='Paint_BB', bevel=0.012)
    # Side boxes with a bright lower edge and a dark vent at the back.
    model.add(
        art.loft([(-0.42, 0.47, 0.24, 0.06, 0.05), (-0.16, 0.54, 0.28, 0.14, 0.12),
                  (0.38, 0.56, 0.33, 0.16, 0.17)], 8, 1, 5), material='Paint_BB', bevel=0.012,
        mirror=True, cuts=[((0, 0, 0.20), (0, 0, 1))], paint=sill_paint)
    model.add(art.box(0.20, 0.10, 0.16, top=0.8), 'ink', at=(0.56, 0.37, 0.34), mirror=True)
    parts.chassis(model)
    front(model)
    engine(model)
    roll_bar(model)
    parts.seat(model, 'orange', 'navy')
    return model.build(sharp=35)


def front(model):
    for height, reach in ((0.20, 1.24), (0.30, 1.16)):    # bull bar
        model.add(
            art.tube([(-0.46, -0.96, height), (-0.36, -reach, height), (0.36, -reach, height),
                      (0.46, -0.96, height)], 0.026, 6, 1), 'steel')
    model.add(art.box(0.20, 0.05, 0.055, top=0.9), '#C9F5FF', at=(0.26, -1.005, 0.315),
              turn=(-10, 14, 12), bevel=0.01, mirror=True)
    model.add(art.box(0.25, 0.10, 0.085, top=0.9), 'ink', at=(0.262, -0.975, 0.31),
              turn=(-10, 14, 12), bevel=0.012, mirror=True)
    model.add(
        art.loft([(-0.44, 0, 0.53, 0.17, 0.01), (-0.34, 0, 0.585, 0.24, 0.045),
                  (-0.27, 0, 0.58, 0.20, 0.03)], 6, 1, 4), 'ink', bevel=0.01)
    model.add(art.lettering('3', 0.26), 'cream', at=(0.235, -0.60, 0.444), turn=(13, 0, 0))
    model.add(art.lettering('3', 0.26), 'cream', at=(-0.235, -0.60, 0.444), turn=(13, 0, 0))


def engine(model):
    def bore(centre, normal):
        return 'ink' if math.hypot(centre.x, centre.z - 0.475) < 0.06 and centre.y > 1 else None

    model.add(art.box(0.34, 0.36, 0.14, top=0.8), 'steel', at=(0, 0.70, 0.58), bevel=0.02)
    for x in (-0.085, 0.085):
        for y in (0.60, 0.70, 0.80):
            model.add(art.lathe([(0.030, 0), (0.028, 0.10), (0.046, 0.15), (0.001, 0.12)], 7, 'z'),
                      'silver', at=(x, y, 0.63))
    # One fat exhaust in the middle, above a light bar from side to side.
    model.add(
        art.lathe([(0.06, 0), (0.075, 0.17), (0.085, 0.22), (0.062, 0.22), (0.055, 0.14),
                   (0.001, 0.12)], 10, 'y'), 'silver', at=(0, 0.94, 0.475), paint=bore)
    model.add(art.box(0.58, 0.06, 0.13, top=0.94), 'ink', at=(0, 1.02, 0.33), bevel=0.015)
    model.add(art.box(0.50, 0.04, 0.035), '#FF4A3C', at=(0, 1.045, 0.35), bevel=0.008)


def roll_bar(model):
    model.add(
        art.tube([(-0.33, 0.40, 0.42), (-0.31, 0.40, 0.80), (-0.20, 0.40, 0.93), (0.20, 0.40, 0.93),
                  (0.31, 0.40, 0.80), (0.33, 0.40, 0.42)], 0.030, 7, 1), 'navy')
    model.add(art.tube([(0.28, 0.41, 0.82), (0.24, 0.92, 0.47)], 0.024, 6, 1), 'navy', mirror=True)


def spoiler():
    """Two fins that lean outwards with a blade between them."""
    model = art.Model('WedgeSpoiler_BB')

    def tip_paint(centre, normal):
        return ('cream', 'Parts') if centre.z > 0.24 else None

    fin = [(0, -0.20, -0.04), (0, 0.10, -0.04), (0, 0.26, 0.34), (0, 0.06, 0.34)]
    sides = [(x, y, z) for x in (-0.022, 0.022) for _, y, z in fin]
    model.add((sides, [(0, 1, 2, 3), (7, 6, 5, 4), (0, 4, 5, 1), (1, 5, 6, 2), (2, 6, 7, 3),
                       (3, 7, 4, 0)]), material='Paint_BB', at=(0.30, 0, 0), turn=(0, 18, 0),
              bevel=0.008, mirror=True, cuts=[((0, 0, 0.25), (0, 0, 1))], paint=tip_paint)
    model.add(
        art.loft([(-0.38, 0.12, 0.225, 0.10, 0.012), (0, 0.08, 0.215, 0.12, 0.02),
                  (0.38, 0.12, 0.225, 0.10, 0.012)], 6, 1, 3, 'x'), 'navy')
    return model.build(sharp=35)


def wheel(radius=0.27, width=0.24):
    """A knobbly tyre on a star rim."""
    half = width / 2
    model = art.Model('Tyre')
    core = 0.93 * radius

    def rim(centre, normal):
        return 'ink' if centre.x < half * 0.6 else None

    model.add(
        art.lathe([(radius * 0.62, half * 0.8), (core * 0.92, half * 0.95), (core, half * 0.6),
                   (core, -half * 0.6), (core * 0.92, -half * 0.95), (radius * 0.62, -half * 0.8)],
                  16), 'tyre')
    points, faces = art.box(width * 0.44, radius * 0.26, 0.04, top=0.78)
    for k in range(18):    # blocks alternate between left and right
        turn, side = math.radians(20 * k), 1 if k % 2 else -1
        model.add((points, faces[1:]), 'wall',
                  at=(side * width * 0.25, core * math.sin(turn), core * math.cos(turn)),
                  turn=(-math.degrees(turn), 0, 0))
    model.add(
        art.lathe([(radius * 0.63, half * 0.78), (radius * 0.56, half * 0.9),
                   (radius * 0.5, half * 0.4), (0.001, half * 0.4)], 16), 'silver', paint=rim)
    parts.spokes(model, 3, radius, half, 'silver')
    model.add(
        art.lathe([(radius * 0.2, half * 0.5), (radius * 0.14, half * 1.0), (0.001, half * 1.0)],
                  6), 'orange')
    model.add(art.lathe([(radius * 0.63, -half * 0.75), (0.001, -half * 0.5)], 16), 'ink')
    return model.build(sharp=35)


def make():
    parts.make_kart('Wedge', 'violet', body, spoiler, wheel, exhausts=dict(Z=(0, 1.17, 0.475)),
                    spoiler_at=(0, 0.92, 0.47), has_moving_parts=True)
