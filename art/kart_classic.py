"""The classic: a round little racer whose headlights and bumper make a face."""
import math

import kart_parts as parts
import modelling as art


def body():
    model = art.Model('Classic_BB')

    def stripe(centre, normal):
        return ('cream', 'Parts') if abs(centre.x) < 0.10 and centre.z > 0.26 else None

    def flash(centre, normal):
        return ('cream', 'Parts') if 0.25 < centre.z < 0.33 and abs(centre.x) > 0.5 else None

    stripe_edges = [((0.10, 0, 0), (1, 0, 0)), ((-0.10, 0, 0), (1, 0, 0))]
    # Nose and tail: wide, low and rounded like a toy.
    model.add(
        art.loft([(-1.17, 0, 0.235, 0.20, 0.055), (-1.10, 0, 0.25, 0.35, 0.10),
                  (-0.92, 0, 0.285, 0.41, 0.145), (-0.66, 0, 0.335, 0.375, 0.175),
                  (-0.42, 0, 0.38, 0.35, 0.175), (-0.30, 0, 0.40, 0.33, 0.15),
                  (-0.27, 0, 0.40, 0.29, 0.11)], 16, 2, 2.6), material='Paint_BB', paint=stripe,
        cuts=stripe_edges)
    model.add(
        art.loft([(0.36, 0, 0.34, 0.30, 0.10), (0.40, 0, 0.37, 0.37, 0.17),
                  (0.58, 0, 0.40, 0.385, 0.205), (0.80, 0, 0.405, 0.35, 0.19),
                  (1.00, 0, 0.39, 0.28, 0.14), (1.06, 0, 0.385, 0.20, 0.08)], 16, 2, 2.6),
        material='Paint_BB', paint=stripe, cuts=stripe_edges)
    # Side pods with a bright stripe.
    model.add(
        art.loft([(-0.40, 0.50, 0.27, 0.05, 0.06), (-0.34, 0.51, 0.275, 0.115, 0.11),
                  (-0.10, 0.525, 0.285, 0.15, 0.135), (0.18, 0.525, 0.295, 0.155, 0.145),
                  (0.36, 0.50, 0.31, 0.12, 0.12), (0.40, 0.49, 0.31, 0.06, 0.06)], 9, 2,
                 2.8), material='Paint_BB', mirror=True, cuts=[((0, 0, 0.25), (0, 0, 1)),
                                                               ((0, 0, 0.33), (0, 0, 1))],
        paint=flash)
    parts.chassis(model)
    face(model)
    engine(model)
    parts.seat(model)
    return model.build()


def face(model):
    model.add(
        art.tube([(-0.50, -0.98, 0.22), (-0.42, -1.17, 0.22), (0, -1.25, 0.22), (0.42, -1.17, 0.22),
                  (0.50, -0.98, 0.22)], 0.055, 7, 3), 'cream')
    model.add(art.ball(0.087, 12, 5), '#FFF3B8', at=(0.255, -1.07, 0.375), scale=(1, 0.6, 1),
              turn=(-20, 0, 14), mirror=True)
    model.add(
        art.lathe([(0.084, -0.035), (0.108, -0.03), (0.117, 0), (0.11, 0.09), (0.06, 0.11)], 12,
                  'y', closed=True), 'navy', at=(0.255, -1.07, 0.375), turn=(-20, 0, 14),
        mirror=True)
    # Roundel with the race number, then the dashboard.
    model.add(art.lathe([(0.001, 0.012), (0.125, 0.012), (0.135, 0), (0.135, -0.06)], 18, 'z'),
              'cream', at=(0, -0.70, 0.510), turn=(13, 0, 0))
    model.add(art.lettering('7', 0.24), 'navy', at=(0, -0.70, 0.527), turn=(13, 0, 0))
    model.add(
        art.loft([(-0.42, 0, 0.55, 0.20, 0.01), (-0.36, 0, 0.58, 0.235, 0.045),
                  (-0.29, 0, 0.59, 0.225, 0.05), (-0.25, 0, 0.575, 0.18, 0.02)], 12, 1, 2.4),
        'navy')


def engine(model):
    def opening(centre, normal):
        return 'ink' if normal.y > 0.9 else None

    model.add(art.box(0.30, 0.26, 0.13, top=0.86), 'steel', at=(0, 0.66, 0.63), bevel=0.025)
    for i in range(4):
        model.add(art.box(0.34, 0.032, 0.10, top=0.9), 'silver', at=(0, 0.565 + 0.062 * i, 0.655))
    model.add(
        art.tube([(0.17, 0.62, 0.56), (0.27, 0.74, 0.60), (0.285, 0.92, 0.575),
                  (0.285, 1.14, 0.60)], lambda t: 0.042 + 0.03 * max(0, (t - 0.62) / 0.38), 8, 2),
        'silver', mirror=True, paint=opening)
    # Tail: a dark panel with two round lights.
    model.add(art.loft([(1.00, 0, 0.385, 0.25, 0.075), (1.075, 0, 0.38, 0.235, 0.065)], 12, 1, 3),
              'navy')
    model.add(art.lathe([(0.001, 0.03), (0.045, 0.022), (0.05, 0)], 10, 'y'), '#FF5A3C',
              at=(0.155, 1.07, 0.385), mirror=True)


def spoiler():
    model = art.Model('ClassicSpoiler_BB')

    def tip_paint(centre, normal):
        return ('cream', 'Parts') if abs(centre.x) > 0.40 else None

    model.add(
        art.loft([(-0.60, 0, 0.30, 0.09, 0.012), (-0.56, 0, 0.295, 0.125, 0.028),
                  (0, 0, 0.265, 0.125, 0.03), (0.56, 0, 0.295, 0.125, 0.028),
                  (0.60, 0, 0.30, 0.09, 0.012)], 10, 2, 2.2, 'x'), material='Paint_BB',
        cuts=[((0.40, 0, 0), (1, 0, 0)), ((-0.40, 0, 0), (1, 0, 0))], paint=tip_paint)
    model.add(art.box(0.035, 0.32, 0.20, top=0.82, lean=0.03), 'navy', at=(0.60, 0.01, 0.30),
              bevel=0.015, mirror=True)
    model.add(
        art.tube([(0.17, -0.10, -0.02), (0.18, -0.04, 0.12), (0.17, 0.02, 0.26)], 0.024, 6, 2),
        'navy', mirror=True)
    return model.build()


def wheel(radius=0.27, width=0.23):
    """A road tyre with a white wall and a dished rim."""
    half = width / 2
    model = art.Model('Tyre')

    def rim_paint(centre, normal):
        return 'navy' if centre.x < half * 0.6 else None

    # Only a few pale blocks, or the wheel would appear to spin backwards at speed.
    def tread(centre, normal):
        relative_radius = math.hypot(centre.y, centre.z) / radius
        if relative_radius < 0.84:
            return 'cream' if centre.x > 0 else None
        return 'wall' if round(math.atan2(centre.y, centre.z) / math.radians(20)) % 6 == 0 else None

    model.add(
        art.lathe([(radius * r, half * a)
                   for r, a in ((0.66, 0.85), (0.86, 1), (0.98, 0.6), (0.98, -0.6), (0.86, -1),
                                (0.66, -0.85))], 18), 'tyre', paint=tread)
    model.add(
        art.lathe([(radius * 0.67, half * 0.82), (radius * 0.60, half * 0.95),
                   (radius * 0.50, half * 0.45), (0.001, half * 0.45)], 18), 'yellow', paint=rim_paint)
    parts.spokes(model, 3, radius, half, 'yellow')
    model.add(
        art.lathe([(radius * 0.17, half * 0.5), (radius * 0.15, half * 1.02), (0.001, half * 1.04)],
                  8), 'cream')
    model.add(art.lathe([(radius * 0.67, -half * 0.8), (0.001, -half * 0.55)], 18), 'navy')
    return model.build()


def make():
    parts.make_kart('Classic', 'red', body, spoiler, wheel,
                    exhausts=dict(L=(0.285, 1.15, 0.60), R=(-0.285, 1.15, 0.60)),
                    spoiler_at=(0, 0.98, 0.50), has_moving_parts=True)
