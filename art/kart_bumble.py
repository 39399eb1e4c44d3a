"""The bumble: a fat bee, with feelers, wings and a sting for an exhaust."""
import kart_parts as parts
import modelling as art

FUR = '#33304F'


def body():
    model = art.Model('Bumble_BB')
    model.add(art.ball(1, 16, 10), material='Paint_BB', at=(0, -0.80, 0.41),
              scale=(0.42, 0.27, 0.42), turn=(90, 0, 0))
    model.add(
        art.lathe([(0.001, 0.36), (0.22, 0.38), (0.31, 0.48), (0.345, 0.60), (0.345, 0.72),
                   (0.315, 0.84), (0.255, 0.95), (0.17, 1.04), (0.001, 1.09)], 16, 'y'),
        material='Paint_BB', at=(0, 0, 0.47), scale=(1.3, 1, 0.92),
        **parts.bands('y', (0.48, 0.60, 0.72, 0.84, 0.95, 1.04), FUR))
    model.add(
        art.loft([(-0.55, 0, 0.37, 0.33, 0.20), (-0.40, 0, 0.38, 0.39, 0.225),
                  (-0.27, 0, 0.37, 0.33, 0.19)], 14, 2, 2.2), FUR)
    model.add(
        art.loft([(-0.40, 0.34, 0.31, 0.05, 0.07), (-0.22, 0.40, 0.31, 0.14, 0.135),
                  (0.22, 0.40, 0.32, 0.15, 0.145), (0.45, 0.34, 0.34, 0.06, 0.08)], 10, 2, 2.2),
        material='Paint_BB', mirror=True, **parts.bands('y', (-0.20, -0.07, 0.07, 0.20), FUR))
    parts.chassis(model, FUR, width=0.66, length=1.3)
    parts.seat(model, 'cream', 'orange')
    face(model)
    parts.pipe(model, (0, 1.20, 0.47), 0.075, 0.18)
    return model.build()


def face(model):
    for radius, colour, at, flat in ((0.118, 'white', (0.165, -1.095, 0.52),
                                      0.6), (0.068, 'ink', (0.165, -1.152, 0.535), 0.45),
                                     (0.024, 'white', (0.145, -1.176, 0.565), 0.5)):
        model.add(art.ball(radius, 10 if radius > 0.05 else 6, 5), colour, at=at,
                  scale=(1, 1.1, flat), turn=(68, 0, 16), mirror=True)
    model.add(
        art.tube([(0, -1.205, 0.325), (0.09, -1.20, 0.335), (0.17, -1.185, 0.375)], 0.014, 4, 2),
        'ink', mirror=True)
    model.add(art.ball(1, 8, 4), 'coral', at=(0.285, -1.10, 0.385), scale=(0.06, 0.04, 0.02),
              turn=(90, 0, 44), mirror=True)
    model.add(
        art.tube([(0.12, -0.86, 0.64), (0.17, -0.88, 0.80), (0.28, -0.99, 0.90)], 0.016, 5, 2), FUR,
        mirror=True)
    model.add(art.ball(0.055, 8, 5), 'red', at=(0.29, -1.0, 0.91), mirror=True)


def spoiler():
    """Two pairs of wings."""
    model = art.Model('BumbleSpoiler_BB')
    model.add(art.ball(1, 8, 5), material='Paint_BB', scale=(0.11, 0.13, 0.07))

    def wing(length, width):
        return art.loft([(0.03, 0, 0, 0.025, 0.012), (0.35 * length, 0, 0, 0.75 * width, 0.018),
                         (0.72 * length, 0, 0, width, 0.018),
                         (0.93 * length, 0, 0, 0.6 * width, 0.014),
                         (length, 0, 0, 0.15 * width, 0.008)], 6, 2, 2, 'x')

    model.add(wing(0.68, 0.17), '#E4F8FF', turn=(32, -24, 12), mirror=True)
    model.add(wing(0.52, 0.125), '#9ADEFF', at=(0, 0.05, 0), turn=(24, -4, 42), mirror=True)
    return model.build()


def wheel():
    """A daisy on a leaf-green rim."""
    model = art.Model('Tyre')
    parts.tyre(model, rim=0.72)
    parts.wheel_disc(model, '#4DBE4A', ((0.73, 0.8), (0, 0.7)))
    petal = art.plate([(-0.012, 0.03), (0.012, 0.03), (0.048, 0.125), (0.028, 0.175),
                       (-0.028, 0.175), (-0.048, 0.125)], 0.03)
    for k in range(7):
        model.add(petal, 'white', at=(0.093, 0, 0), turn=(360 * k / 7, 0, 0))
    parts.wheel_disc(model, 'orange', ((0.25, 0.8), (0.19, 1.12), (0, 1.22)), 8)
    return model.build()


def make():
    parts.make_kart('Bumble', '#FFCB1F', body, spoiler, wheel, exhausts=dict(Z=(0, 1.21, 0.47)),
                    spoiler_at=(0, 0.62, 0.79))
