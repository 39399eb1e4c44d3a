"""The penguin: a raincoat, and a knitted hat whose bobble swings."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

FEATHERS = '#35457F'


def head(model):
    on = dict(bone='Head')
    driver.skull(model, FEATHERS, 0.225, 0.185)
    model.add(art.ball(1, 14, 9), 'white', at=HEAD + Vector((0.066, -0.094, -0.032)),
              scale=(0.132, 0.112, 0.134), turn=(0, 8, 0), mirror=True, **on)
    driver.eyes(model, at=(0.090, -0.196, -0.005), turn=14, size=0.95)
    driver.blush(model, (0.152, -0.168, -0.070), 42)
    model.add(
        art.loft([(-0.31, 0, -0.072, 0.008, 0.006), (-0.27, 0, -0.062, 0.04, 0.02),
                  (-0.18, 0, -0.055, 0.068, 0.036)], 10, 2, 2), 'orange', at=HEAD, **on)
    model.add(art.ball(1, 8, 4), '#E86A1E', at=HEAD + Vector((0, -0.20, -0.09)),
              scale=(0.048, 0.068, 0.022), **on)


def hat(model):
    on = dict(at=HEAD + Vector((0, 0.012, 0)), turn=(-8, 0, 0), scale=(1, 0.86, 1))
    tuft_bone = model.tuft((0, 0.04, 0.20), (0, 0.07, 0.36))
    model.add(art.ring(0.19, 0.036, 18, 6, 'z'), 'white', bone='Head', **{
        **on, 'at': HEAD + Vector((0, 0.022, 0.112))
    })
    model.add(
        art.lathe([(0.19, 0.12), (0.175, 0.175), (0.15, 0.21), (0.10, 0.25), (0.001, 0.275)], 16,
                  'z'), 'red', bone='Head', paint=lambda c, n: 'white'
        if 0.175 < c.z - HEAD.z + 0.14 * (c.y - HEAD.y) < 0.215 else None, **on)
    model.add(art.ball(0.062, 9, 6), 'white', at=HEAD + Vector((0, 0.06, 0.315)), bone=tuft_bone)


def shapes(model):
    model.dress(
        driver.Outfit(suit='yellow', trim='white', trousers=FEATHERS, gloves=FEATHERS,
                      cuffs='white', boots='orange', scarf=('sky', 'white'), bulk=1.1))
    model.add_tail([(0, 0.08, 0.06), (0, 0.17, 0.01), (0, 0.27, 0.0)], lambda t: 0.075 - 0.07 * t,
                   FEATHERS)
    head(model)
    hat(model)


def make():
    make_driver('Penguin', 'C00500', shapes, pastime='clap')
