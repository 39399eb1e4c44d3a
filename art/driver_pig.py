"""The pig: round and cheerful, under a horned helmet."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

SKIN, SNOUT = '#FFA9B8', '#FF7F9C'


def head(model):
    on = dict(bone='Head')
    driver.skull(model, SKIN, 0.25, 0.19)
    driver.eyes(model, at=(0.108, -0.166, 0.005), turn=26, size=0.82)
    driver.blush(model, (0.178, -0.128, -0.066), colour=SNOUT)
    model.add(art.lathe([(0.001, -0.075), (0.052, -0.075), (0.064, -0.06), (0.062, 0.02)], 12, 'y'),
              SNOUT, at=HEAD + Vector((0, -0.18, -0.048)), scale=(1.2, 1, 0.85), **on)
    model.add(art.ball(0.014, 7, 4), '#8E2F52', at=HEAD + Vector((0.028, -0.254, -0.048)),
              scale=(0.9, 0.4, 1.5), mirror=True, **on)
    driver.mouth(model, [(0, -0.160, -0.132), (0.045, -0.160, -0.126), (0.085, -0.165, -0.100)])
    model.add(
        art.loft([(0, 0, 0, 0.03, 0.045), (0.06, -0.015, 0, 0.026, 0.062),
                  (0.11, -0.035, -0.025, 0.018, 0.042), (0.15, -0.05, -0.07, 0.005, 0.006)], 8, 1,
                 2.2, 'x'), SNOUT, at=HEAD + Vector((0.21, -0.01, 0.04)), mirror=True,
        bone=model.ear((0.21, -0.01, 0.04), (0.36, -0.06, -0.03)))


def helmet(model):
    on = dict(bone='Head')
    helmet_shape = dict(at=HEAD + Vector((0, 0.005, 0)), scale=(1, 0.8, 1))
    model.add(art.lathe([(0.222, 0.10), (0.195, 0.17), (0.125, 0.228), (0.001, 0.252)],
                        16, 'z'), 'silver', cuts=[((0.026, 0, 0), (1, 0, 0)),
                                                  ((-0.026, 0, 0), (1, 0, 0))],
              paint=lambda c, n: 'yellow' if abs(c.x) < 0.026 else None, **helmet_shape, **on)
    model.add(art.lathe([(0.21, 0.072), (0.242, 0.078), (0.238, 0.122), (0.21, 0.128)], 16, 'z'),
              'yellow', **helmet_shape, **on)
    model.add(
        art.tube([(0.15, 0, 0.165), (0.25, 0, 0.195), (0.30, -0.01, 0.27), (0.275, -0.02, 0.36)],
                 lambda t: 0.054 - 0.049 * t * t, 8, 2), 'cream', at=HEAD, mirror=True, **on)


def shapes(model):
    model.dress(
        driver.Outfit(suit='#3FAE58', trim='yellow', trousers='brown', gloves=SKIN, cuffs='cream',
                      boots='navy', scarf=('cream', 'brown'), bulk=1.24))
    model.add_tail([(0, 0.12, 0.06), (0, 0.19, 0.05), (0.035, 0.22, 0.09), (0, 0.21, 0.125),
                    (-0.03, 0.24, 0.085), (0, 0.29, 0.07)], 0.015, SKIN)
    head(model)
    helmet(model)


def make():
    make_driver('Pig', 'C00700', shapes, pastime='flex')
