"""The comet: a toy rocket on wheels, with portholes, boosters and one great nozzle."""
import kart_parts as parts
import modelling as art

OVAL = (1.36, 1, 1)    # the hull is wider than tall


def body():
    model = art.Model('Comet_BB')

    def nose(centre, normal):
        return ('red', 'Parts') if centre.y < -1.02 else ('cream',
                                                          'Parts') if centre.y < -0.92 else None

    model.add(
        art.lathe([(0.001, -1.32), (0.06, -1.25), (0.125, -1.14), (0.178, -1.02), (0.21, -0.92),
                   (0.25, -0.72), (0.268, -0.50), (0.265, -0.31), (0.22, -0.27), (0.001, -0.27)],
                  16, 'y'), material='Paint_BB', at=(0, 0, 0.39), scale=OVAL, paint=nose)
    model.add(
        art.lathe([(0.001, 0.38), (0.23, 0.38), (0.275, 0.43), (0.275, 0.60), (0.262, 0.72),
                   (0.245, 0.80), (0.19, 0.95), (0.001, 0.96)], 16, 'y'), material='Paint_BB',
        at=(0, 0, 0.43), scale=OVAL, **parts.bands('y', (0.60, 0.72), 'cream'))
    model.add(
        art.loft([(-0.34, 0.29, 0.33, 0.07, 0.15), (0.02, 0.32, 0.31, 0.07, 0.12),
                  (0.46, 0.30, 0.36, 0.07, 0.17)], 8, 2, 2.6), material='Paint_BB', mirror=True)
    parts.chassis(model, width=0.62, length=1.4)
    parts.seat(model, 'red', 'cream')
    for y in (-0.76, -0.50):
        parts.lamp(model, (0.245 + 0.045 * (y > -0.6), y, 0.575 - 0.008 * (y > -0.6)), 0.058,
                   'glass', 'yellow', turn=(-50, 0, 86))
    model.add(art.plate(art.star(0.125), 0.05, 'z'), 'yellow', at=(0, -0.66, 0.632), turn=(7, 0, 0))
    model.add(art.ball(1, 10, 6), 'glass', at=(0, -0.35, 0.61), scale=(0.21, 0.085, 0.13),
              turn=(-25, 0, 0))
    engines(model)
    return model.build()


def engines(model):
    def booster(centre, normal):
        return 'red' if centre.y < -0.20 else 'steel' if centre.y > 0.24 else None

    model.add(
        art.lathe([(0.001, -0.42), (0.075, -0.33), (0.118, -0.20), (0.128, 0.02), (0.105, 0.24),
                   (0.075, 0.27), (0.10, 0.35), (0.001, 0.32)], 10, 'y'), 'cream',
        at=(0.52, 0, 0.32), mirror=True, paint=booster)
    nozzle = dict(at=(0, 0, 0.44))
    model.add(
        art.lathe([(0.13, 0.93), (0.15, 1.02), (0.215, 1.15), (0.19, 1.16), (0.14, 1.08)], 14, 'y'),
        'silver', paint=lambda c, n: 'navy' if n.y > 0.3 else None, **nozzle)
    model.add(art.lathe([(0.145, 1.08), (0.08, 1.11), (0.001, 1.13)], 14, 'y'), 'orange',
              paint=lambda c, n: '#FFE45C' if c.y > 1.11 else None, **nozzle)


def spoiler():
    """A rocket's fins, and a star on an aerial."""
    model = art.Model('CometSpoiler_BB')
    fin = art.plate([(-0.28, 0.16), (0.12, 0.12), (0.36, 0.42), (0.38, 0.66), (0.06, 0.52)], 0.05)
    model.add(
        fin, material='Paint_BB', at=(0.1, 0, -0.07), turn=(0, 35, 0), bevel=0.014, mirror=True,
        cuts=[((0, 0, 0.46), (0, 0, 1))], paint=lambda c, n: ('red', 'Parts')
        if 0.574 * abs(c.x) + 0.819 * c.z > 0.46 else None)
    model.add(art.tube([(0, -0.02, 0.20), (0, 0.04, 0.34), (0, 0.14, 0.42)], 0.014, 5, 2), 'silver')
    model.add(art.plate(art.star(0.10), 0.035, 'y'), 'yellow', at=(0, 0.16, 0.47), bevel=0.008)
    return model.build()


def wheel():
    """A star on a pale dish."""
    model = art.Model('Tyre')
    parts.tyre(model, rim=0.7)
    parts.wheel_disc(model, 'cream', ((0.71, 0.78), (0.64, 0.98), (0.56, 0.8), (0, 0.85)))
    model.add(art.plate(art.star(0.145), 0.04), 'red', at=(0.10, 0, 0))
    return model.build()


def make():
    parts.make_kart('Comet', '#2F7BF5', body, spoiler, wheel, exhausts=dict(Z=(0, 1.17, 0.44)),
                    spoiler_at=(0, 0.76, 0.44))
