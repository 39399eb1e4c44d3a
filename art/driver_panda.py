"""The panda: stout, calm, with a headset."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver


def head(model):
    on = dict(bone='Head')
    model.add(
        art.loft([(-0.185, 0, -0.01, 0.09, 0.07), (-0.15, 0, -0.01, 0.175, 0.13),
                  (-0.09, 0, 0, 0.235, 0.175), (-0.02, 0, 0, 0.25, 0.19),
                  (0.06, 0, 0, 0.232, 0.185), (0.12, 0, 0, 0.19, 0.16), (0.165, 0, 0, 0.125, 0.11),
                  (0.185, 0, 0, 0.05, 0.05)], 18, 1, 2.1, 'z'), 'white', at=HEAD, **on)
    patch = HEAD + Vector((0.100, -0.146, 0.004))
    model.add(art.ball(1, 12, 7), 'ink', at=patch, scale=(0.066, 0.036, 0.088), turn=(0, -28, 26),
              mirror=True, **on)
    eye = patch + Vector((0.006, -0.031, 0.012))
    eye_options = dict(bone=model.eye_bone(eye), mirror=True)
    model.add(art.ball(0.040, 11, 6), 'white', at=eye, scale=(0.9, 0.35, 1.05), turn=(-4, 0, 26),
              **eye_options)
    model.add(art.ball(0.027, 9, 6), 'ink', at=patch + Vector((0.004, -0.041, 0.012)),
              scale=(0.9, 0.35, 1.05), turn=(-4, 0, 26), **eye_options)
    model.add(art.ball(0.010, 6, 4), 'white', at=patch + Vector((-0.004, -0.051, 0.024)), **eye_options)
    model.add(
        art.loft([(-0.235, 0, -0.066, 0.035, 0.025), (-0.215, 0, -0.066, 0.065, 0.046),
                  (-0.15, 0, -0.066, 0.10, 0.066)], 12, 2, 2.1), 'cream', at=HEAD, **on)
    model.add(art.ball(0.028, 9, 6), 'ink', at=HEAD + Vector((0, -0.238, -0.046)),
              scale=(1.3, 0.7, 0.8), **on)
    driver.mouth(model, [(0, -0.232, -0.082), (0.020, -0.232, -0.094), (0.045, -0.217, -0.086)])
    model.add(art.ball(1, 11, 7), 'ink', at=HEAD + Vector((0.175, 0.01, 0.165)),
              scale=(0.075, 0.045, 0.072), turn=(0, 30, 0), mirror=True, bone=model.ear(
                  (0.14, 0.01, 0.11), (0.215, 0.01, 0.23)))


def headset(model):
    on = dict(bone='Head')
    model.add(
        art.tube([(0.255, 0.02, 0), (0.215, 0.02, 0.135), (0.10, 0.02, 0.200), (0, 0.02, 0.212)],
                 0.016, 6, 3), 'coral', at=HEAD, mirror=True, **on)
    model.add(art.lathe([(0.001, 0.035), (0.06, 0.03), (0.072, 0.01), (0.072, -0.03)], 12), 'coral',
              at=HEAD + Vector((0.245, 0.02, -0.01)), mirror=True, **on)
    model.add(
        art.tube([(0.26, 0.0, -0.04), (0.22, -0.14, -0.11), (0.12, -0.235, -0.12)], 0.008, 5, 2),
        'navy', at=HEAD, **on)
    model.add(art.ball(0.022, 8, 5), 'navy', at=HEAD + Vector((0.11, -0.238, -0.118)), **on)


def shapes(model):
    model.dress(
        driver.Outfit(suit='coral', trim='cream', trousers='ink', gloves='ink', cuffs='cream',
                      boots='ink', scarf=('mint', 'teal'), bulk=1.14))
    model.add_tail([(0, 0.10, 0.06), (0, 0.16, 0.06), (0, 0.22, 0.07)], driver.puff(0.06), 'white')
    head(model)
    headset(model)


def make():
    make_driver('Panda', 'C00200', shapes, pastime='flex')
