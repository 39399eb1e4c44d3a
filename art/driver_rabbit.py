"""The rabbit: long ears that the wind bends back."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

FUR = '#F3E6F2'


def head(model):
    on = dict(bone='Head')
    model.add(
        art.loft([(-0.18, 0, -0.01, 0.08, 0.06), (-0.15, 0, -0.01, 0.155, 0.115),
                  (-0.10, 0, 0, 0.205, 0.155), (-0.04, 0, 0, 0.222, 0.172),
                  (0.03, 0, 0, 0.214, 0.172), (0.09, 0, 0, 0.185, 0.155), (0.135, 0, 0, 0.14, 0.12),
                  (0.17, 0, 0, 0.06, 0.05)], 18, 1, 2.1, 'z'), FUR, at=HEAD, **on)
    driver.eyes(model, at=(0.092, -0.150, 0.010), turn=30, size=1.08)
    driver.blush(model, (0.158, -0.118, -0.062))
    model.add(art.ball(0.055, 11, 7), 'white', at=HEAD + Vector((0.034, -0.165, -0.068)),
              scale=(1.05, 0.9, 0.85), mirror=True, **on)
    model.add(art.ball(0.022, 8, 5), 'pink', at=HEAD + Vector((0, -0.212, -0.040)),
              scale=(1.2, 0.8, 0.8), **on)
    model.add(art.box(0.040, 0.014, 0.042), 'white', at=HEAD + Vector((0, -0.180, -0.118)),
              bevel=0.005, **on)
    ear = art.loft([(0, 0, 0, 0.045, 0.030), (0.08, 0, 0, 0.062, 0.034),
                    (0.20, 0, 0.004, 0.064, 0.030), (0.30, 0, 0.010, 0.045, 0.022),
                    (0.36, 0, 0.014, 0.010, 0.008)], 9, 1, 2.2, 'z')
    ear_bone = model.ear((0.072, 0.015, 0.125), (0.135, 0.065, 0.48))
    position = HEAD + Vector((0.072, 0.015, 0.125))
    model.add(ear, FUR, at=position, turn=(-6, 10, 0), mirror=True, bone=ear_bone)
    model.add(ear, 'pink', at=position + Vector((0.003, -0.020, 0.035)), turn=(-6, 10, 0),
              scale=(0.62, 0.5, 0.78), mirror=True, bone=ear_bone)


def bow(model):
    """A bow between the ears."""
    at = HEAD + Vector((0, -0.03, 0.180))
    model.add(
        art.loft([(0, 0, 0, 0.010, 0.012), (0.05, 0, 0.005, 0.022, 0.038),
                  (0.085, 0, 0.008, 0.018, 0.045)], 8, 1, 2.6, 'x'), 'red', at=at, mirror=True,
        bone='Head')
    model.add(art.ball(0.022, 8, 5), 'red', at=at, bone='Head')


def shapes(model):
    model.dress(
        driver.Outfit(suit='sky', trim='white', trousers='cream', gloves='white', cuffs='red',
                      boots='red', scarf=('red', 'white')))
    model.add_tail([(0, 0.08, 0.06), (0, 0.16, 0.06), (0, 0.24, 0.08)], driver.puff(0.075), 'white')
    head(model)
    bow(model)


def make():
    make_driver('Rabbit', 'C00400', shapes, pastime='jog')
