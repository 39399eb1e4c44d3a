"""The puffer: the fair's steam engine, with funnel, cowcatcher and a bunker of coal."""
import kart_parts as parts
import modelling as art

BRASS = '#FFC23A'


def body():
    model = art.Model('Puffer_BB')
    paint = dict(material='Paint_BB')
    model.add(art.lathe([(0.235, -0.90), (0.235, -0.34)], 14, 'y'), at=(0, 0, 0.43), **paint,
              **parts.bands('y', (-0.90, -0.85, -0.54, -0.49), BRASS))
    model.add(art.box(0.76, 0.10, 0.44, top=0.9), at=(0, -0.32, 0.42), bevel=0.03, **paint)
    model.add(
        art.plate([(-0.32, 0.20), (0.44, 0.20), (0.44, 0.56), (0.28, 0.56), (0.18, 0.43),
                   (-0.10, 0.43), (-0.20, 0.56), (-0.32, 0.56)], 0.08), at=(0.37, 0, 0),
        bevel=0.018, mirror=True, **paint, **parts.bands('z', (0.29, 0.34), BRASS))
    model.add(art.box(0.80, 0.60, 0.40, top=1.08), at=(0, 0.72, 0.40), bevel=0.03, **paint,
              **parts.bands('z', (0.49, 0.54), BRASS))
    model.add(art.box(0.30, 0.62, 0.05), 'red', at=(0.52, 0, 0.215), bevel=0.015, mirror=True)
    parts.chassis(model, 'red')
    parts.seat(model, 'brown', BRASS)
    boiler(model)
    for k, (x, y) in enumerate(
        ((-0.22, 0.58), (0.02, 0.60), (0.24, 0.60), (-0.2, 0.84), (0.04, 0.8), (0.24, 0.84))):
        model.add(art.ball(0.14, 5, 3), 'tyre', at=(x, y, 0.61), scale=(1.1, 1.1, 0.8),
                  turn=(20 * k, 50 * k, 0))
    parts.pipe(model, (0.25, 1.15, 0.30), 0.07, 0.16, BRASS, mirror=True)
    parts.lamp(model, (0, 1.06, 0.40), 0.06, '#FF4A3C', BRASS, turn=(0, 0, 180), mirror=False)
    return model.build()


def boiler(model):
    model.add(
        art.lathe([(0.001, -1.14), (0.15, -1.115), (0.20, -1.07), (0.245, -1.06), (0.245, -0.90),
                   (0.2, -0.90)], 14, 'y'), 'navy', at=(0, 0, 0.43))
    parts.lamp(model, (0, -1.155, 0.45), 0.085, rim=BRASS, mirror=False)
    model.add(
        art.lathe([(0.11, 0.62), (0.075, 0.69), (0.085, 0.80), (0.16, 0.91), (0.165, 0.96),
                   (0.12, 1.0), (0.001, 0.95)], 12, 'z'), 'navy', at=(0, -0.95, 0),
        paint=lambda c, n: 'red' if 0.91 < c.z and abs(n.z) < 0.8 else None)
    model.add(
        art.lathe([(0.11, 0.63), (0.085, 0.68), (0.08, 0.74), (0.045, 0.785), (0.001, 0.80)], 10,
                  'z'), BRASS, at=(0, -0.66, 0))
    model.add(
        art.lathe([(0.001, -1.04), (0.085, -1.03), (0.085, -0.80), (0.025, -0.79), (0.025, -0.36)],
                  8, 'y'), 'silver', at=(0.32, 0, 0.29), mirror=True)
    # The cowcatcher: bars that slope down to a V-shaped rail.
    model.add(art.box(0.98, 0.09, 0.09), 'red', at=(0, -1.07, 0.245), bevel=0.015)
    model.add(art.tube([(-0.48, -1.12, 0.09), (0, -1.36, 0.09), (0.48, -1.12, 0.09)], 0.026, 5, 1),
              'red')
    for x in (0, 0.16, 0.32, 0.46):
        model.add(art.tube([(0.8 * x, -1.10, 0.27), (x, -1.35 + x / 2, 0.09)], 0.026, 5, 1), 'red',
                  mirror=x > 0)


def spoiler():
    """A striped awning, as on the fair's stalls."""
    model = art.Model('PufferSpoiler_BB')
    for k in range(7):
        colour = dict(colour='cream') if k % 2 else dict(material='Paint_BB')
        x = 0.15 * (k - 3)
        model.add(
            art.plate([(-0.17, 0.30), (-0.17, 0.335), (0.04, 0.33), (0.17, 0.27), (0.15, 0.245),
                       (0.03, 0.295)], 0.15), at=(x, 0, 0), **colour)
        model.add(
            art.plate([(-0.075, 0.27), (-0.07, 0.215), (-0.03, 0.18), (0.03, 0.18), (0.07, 0.215),
                       (0.075, 0.27)], 0.02, 'y'), at=(x, 0.162, 0), **colour)
    model.add(art.tube([(0.38, 0, -0.03), (0.40, 0, 0.31)], 0.022, 6, 1), BRASS, mirror=True)
    return model.build()


def wheel():
    """An engine's red spokes, with a counterweight."""
    model = art.Model('Tyre')
    parts.tyre(model, rim=0.84)
    parts.wheel_disc(model, 'red', ((0.86, 0.9), (0.78, 1.05), (0.70, 0.5), (0, 0.5)),
                     paint=lambda c, n: 'ink' if c.x < 0.06 else None)
    for k in range(4):
        model.add(art.box(0.03, 0.032, 0.41), 'red', at=(0.085, 0, 0), turn=(45 * k, 0, 0))
    model.add(art.plate([(-0.16, -0.115), (0.16, -0.115), (0.08, -0.19), (-0.08, -0.19)], 0.04),
              BRASS, at=(0.09, 0, 0))
    parts.wheel_disc(model, BRASS, ((0.22, 0.6), (0.18, 1.1), (0, 1.15)), 8)
    return model.build()


def make():
    parts.make_kart('Puffer', '#25A84E', body, spoiler, wheel,
                    exhausts=dict(L=(0.25, 1.16, 0.30),
                                  R=(-0.25, 1.16, 0.30)), spoiler_at=(0, 0.94, 0.60))
