"""The dodgem: a bumper car that has left its rink, with its rubber ring, bulbs and pole."""
import math

import kart_parts as parts
import modelling as art

# Half of the rubber ring's outline, from nose to tail. The ring is narrower at the axles.
RING = [(0, -1.23), (0.30, -1.16), (0.43, -0.92), (0.42, -0.58), (0.58, -0.28), (0.63, 0),
        (0.56, 0.26), (0.41, 0.54), (0.41, 0.88), (0.28, 1.07), (0, 1.12)]


def body():
    model = art.Model('Dodgem_BB')
    paint = dict(material='Paint_BB', **parts.bands('z', (0.30, 0.36), 'white'))
    model.add(
        art.loft([(-1.19, 0, 0.29, 0.14, 0.08), (-1.11, 0, 0.33, 0.30, 0.17),
                  (-0.90, 0, 0.37, 0.39, 0.24), (-0.58, 0, 0.39, 0.39, 0.26),
                  (-0.33, 0, 0.385, 0.43, 0.23), (-0.27, 0, 0.37, 0.38, 0.18)], 14, 2, 2.3),
        **paint)
    model.add(
        art.loft([(0.38, 0, 0.44, 0.36, 0.26), (0.48, 0, 0.45, 0.41, 0.30),
                  (0.76, 0, 0.40, 0.38, 0.25), (1.00, 0, 0.33, 0.29, 0.16),
                  (1.08, 0, 0.30, 0.14, 0.08)], 14, 2, 2.3), **paint)
    model.add(
        art.loft([(-0.42, 0.33, 0.35, 0.09, 0.16), (0, 0.44, 0.31, 0.15, 0.125),
                  (0.48, 0.32, 0.40, 0.09, 0.22)], 8, 2, 2.4), mirror=True, **paint)
    model.add(art.tube([(x, y, 0.20) for x, y in RING], 0.078, 6, 2), 'navy', mirror=True)
    parts.chassis(model)
    parts.seat(model, 'mint', 'white')
    ornaments(model)
    parts.pipe(model, (0, 1.17, 0.36), 0.07, 0.2)
    return model.build()


def ornaments(model):
    angles = [2 * math.pi * k / 14 for k in range(14)]
    heart = [(0.15 * math.sin(a)**3, 0.122 * math.cos(a) - 0.047 * math.cos(2 * a) -
              0.019 * math.cos(3 * a) - 0.009 * math.cos(4 * a)) for a in angles]
    model.add(art.plate(heart, 0.06, 'z'), 'white', at=(0, -0.80, 0.612), turn=(10, 0, 0),
              scale=(1.15, 1.15, 1))
    parts.lamp(model, (0.19, -1.115, 0.44), 0.068, rim='white', turn=(-22, 0, 16))
    for x, z in ((0, 0.655), (0.14, 0.64), (0.27, 0.595), (0.37, 0.52)):
        for y, lift in ((-0.42, 0), (0.50, 0.11)):
            model.add(art.ball(0.038, 6, 3), '#FFE45C',
                      at=(x * (1 - lift / 2), y, z + lift - 0.008), mirror=x > 0)
    model.add(art.ball(0.05, 7, 4), '#FF4A3C', at=(0.19, 1.01, 0.42), mirror=True)


def spoiler():
    """Tail fins, and the pole that once supplied the current, with a pennant and a spark."""
    model = art.Model('DodgemSpoiler_BB')
    model.add(art.plate([(-0.30, 0.0), (0.14, -0.14), (0.28, 0.24), (0.08, 0.19)],
                        0.06), material='Paint_BB', at=(0.27, 0, 0), turn=(0, 20, 0), bevel=0.016,
              mirror=True, cuts=[((0, 0.17, 0), (0, 1, 0))], paint=lambda c, n: ('white', 'Parts')
              if c.y > 0.17 else None)
    model.add(art.tube([(0.14, 0, -0.02), (0.15, 0.01, 0.35), (0.19, 0.06, 0.64)], 0.017, 5, 2),
              'silver')
    model.add(art.plate([(0, 0.36), (0.38, 0.42), (0.02, 0.58)], 0.016), 'mint',
              at=(0.165, 0.03, 0), turn=(0, 0, 50))
    model.add(art.plate(art.star(0.085, 0.4, 4), 0.03, 'y'), '#FFE45C', at=(0.195, 0.065, 0.68))
    return model.build()


def wheel():
    """A peppermint in a plum tyre."""
    def swirl(centre, normal):
        ring = math.hypot(centre.y, centre.z) > 0.115
        sector = math.floor(math.atan2(centre.y, centre.z) / math.radians(22.5)) + ring
        return '#FF4F93' if sector % 4 < 2 else None

    model = art.Model('Tyre')
    parts.tyre(model, '#4B3585', '#6B53B0', rim=0.7)
    parts.wheel_disc(model, 'white', ((0.71, 0.78), (0.62, 1.0), (0.42, 1.1), (0, 1.15)), paint=swirl)
    return model.build()


def make():
    parts.make_kart('Dodgem', '#FF6FB0', body, spoiler, wheel, exhausts=dict(Z=(0, 1.18, 0.36)),
                    spoiler_at=(0, 0.82, 0.56))
