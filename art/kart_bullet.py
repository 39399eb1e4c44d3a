"""The bullet: a grand-prix racer, all needle nose and wings."""
import math

import kart_parts as parts
import modelling as art


def body():
    model = art.Model('Bullet_BB')
    stripe = dict(material='Paint_BB', **parts.bands('x', (-0.055, 0.055), 'white'))
    model.add(
        art.loft([(-1.33, 0, 0.215, 0.03, 0.02), (-1.22, 0, 0.235, 0.095, 0.055),
                  (-0.85, 0, 0.32, 0.155, 0.105), (-0.48, 0, 0.375, 0.235, 0.17),
                  (-0.27, 0, 0.385, 0.27, 0.185)], 12, 2, 2.5), **stripe)
    model.add(
        art.loft([(0.38, 0, 0.44, 0.22, 0.26), (0.50, 0, 0.47, 0.21, 0.29),
                  (0.78, 0, 0.39, 0.17, 0.20), (1.04, 0, 0.34, 0.11, 0.11)], 12, 2, 2.2), **stripe)
    # Side pods, wide at the intake and drawn in before the rear wheels.
    model.add(
        art.loft([(-0.33, 0.42, 0.32, 0.15, 0.095), (-0.24, 0.43, 0.315, 0.19, 0.125),
                  (0.10, 0.41, 0.30, 0.18, 0.125), (0.45, 0.29, 0.275, 0.14, 0.10),
                  (0.85, 0.17, 0.26, 0.07, 0.06)], 10, 2, 3), material='Paint_BB', mirror=True,
        paint=lambda c, n: ('ink', 'Parts') if n.y < -0.98 else None)
    model.add(
        art.plate([(-0.2, 0.30), (0.0, 0.365), (-0.01, 0.325), (0.2, 0.34), (0.0, 0.27),
                   (0.01, 0.31)], 0.02), 'yellow', at=(0.598, -0.06, 0), turn=(0, 0, 6),
        mirror=True)
    model.add(art.box(0.80, 1.30, 0.05), 'navy', at=(0, 0.28, 0.165), bevel=0.02)
    for (y, z), inner in (((-0.71, 0.27), 0.12), ((0.69, 0.30), 0.15)):    # wishbones
        model.add(
            art.tube([(inner, y - 0.17, z + 0.04), (0.55, y, z), (inner, y + 0.2, z + 0.06)], 0.02,
                     5, 1), 'navy', mirror=True)
    parts.seat(model, 'navy', 'white')
    front_wing(model)
    model.add(art.ball(1, 10, 6), 'ink', at=(0, -0.35, 0.545), scale=(0.19, 0.11, 0.10))
    model.add(art.ball(1, 8, 5), 'yellow', at=(0.33, -0.33, 0.55), scale=(0.065, 0.04, 0.04),
              mirror=True)
    model.add(art.tube([(0.22, -0.33, 0.48), (0.32, -0.33, 0.54)], 0.012, 4, 1), 'navy',
              mirror=True)
    parts.pipe(model, (0.17, 1.12, 0.33), 0.062, 0.3, mirror=True)
    model.add(art.box(0.09, 0.04, 0.11), '#FF4A3C', at=(0, 1.05, 0.34), bevel=0.01)
    return model.build()


def front_wing(model):
    model.add(
        art.loft([(-0.66, -1.13, 0.185, 0.10, 0.02), (0, -1.20, 0.155, 0.125, 0.022),
                  (0.66, -1.13, 0.185, 0.10, 0.02)], 8, 3, 2.4, 'x'), 'white',
        **parts.bands('x', (-0.54, -0.42, 0.42, 0.54), 'navy'))
    model.add(art.plate([(-1.27, 0.14), (-1.02, 0.14), (-1.02, 0.31), (-1.12, 0.29)], 0.03),
              material='Paint_BB', at=(0.67, 0, 0), bevel=0.008, mirror=True)


def spoiler():
    """Two decks between tall plates."""
    model = art.Model('BulletSpoiler_BB')
    model.add(art.plate([(-0.16, 0.14), (0.17, 0.10), (0.24, 0.47), (-0.06, 0.43)], 0.035),
              material='Paint_BB', at=(0.50, 0, 0), bevel=0.01, mirror=True,
              **parts.bands('z', (0.26, 0.32), 'yellow'))
    for y, z, colour in ((0, 0.24, 'navy'), (0.10, 0.385, 'white')):
        model.add(art.loft([(-0.5, 0, 0, 0.115, 0.02), (0.5, 0, 0, 0.115, 0.02)], 8, 4, 2.2, 'x'),
                  colour, at=(0, y, z), turn=(16, 0, 0))
    model.add(art.plate([(-0.16, -0.06), (0.0, -0.06), (0.08, 0.24), (-0.04, 0.23)], 0.04), 'navy')
    return model.build()


def wheel():
    """A slick with a yellow line, on a rim like a turbine."""
    def blades(centre, normal):
        return 'navy' if math.floor(math.atan2(centre.y, centre.z) /
                                    math.radians(22.5)) % 2 else None

    model = art.Model('Tyre')
    parts.tyre(model, rim=0.74, half_width=0.125)
    parts.wheel_disc(model, 'yellow', ((0.76, 0.9), (0.70, 1.02), (0.64, 0.85)))
    parts.wheel_disc(model, 'white', ((0.65, 0.86), (0.2, 0.6)), paint=blades)
    parts.wheel_disc(model, 'red', ((0.24, 0.55), (0.16, 0.95), (0, 1.2)), 8)
    return model.build()


def make():
    parts.make_kart('Bullet', '#12C4C0', body, spoiler, wheel,
                    exhausts=dict(L=(0.17, 1.13, 0.33),
                                  R=(-0.17, 1.13, 0.33)), spoiler_at=(0, 0.98, 0.48))
