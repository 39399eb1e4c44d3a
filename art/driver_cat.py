"""The cat: a pirate, with a spotted headscarf, an eyepatch and a golden ring."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

FUR = '#8E93B8'


def head(model):
    on = dict(bone='Head')
    driver.skull(model, FUR, 0.24, 0.175)
    for lift, slope in ((-0.045, -8), (-0.09, 16)):    # tufts on the cheeks
        model.add(art.loft([(0, 0, 0, 0.05, 0.04), (0.10, 0, 0, 0.004, 0.004)], 6, 1, 2, 'x'), FUR,
                  at=HEAD + Vector((0.195, -0.02, lift)), turn=(0, slope, 0), mirror=True, **on)
    model.add(art.ball(0.052, 10, 6), 'white', at=HEAD + Vector((0.038, -0.158, -0.078)),
              scale=(1.1, 0.85, 0.78), mirror=True, **on)
    model.add(art.ball(0.021, 8, 5), 'pink', at=HEAD + Vector((0, -0.198, -0.048)),
              scale=(1.25, 0.8, 0.8), **on)
    model.add(art.ball(0.028, 8, 4), '#C8405A', at=HEAD + Vector((0, -0.150, -0.118)), **on)
    for lift in (-0.045, -0.10):
        model.add(art.tube([(0.08, -0.182, -0.075), (0.22, -0.175, lift)], 0.004, 4, 1), 'white',
                  at=HEAD, mirror=True, **on)
    # The right eye is open; the eyepatch covers the left one.
    eye_options = dict(turn=(-4, 0, -24), bone=model.eye_bone(HEAD + Vector((-0.098, -0.155, 0.004))))
    for radius, colour, position, shape in ((0.056, '#C8F04A', (-0.098, -0.155, 0.004),
                                             (1, 0.34, 1.05)), (0.040, 'ink', (-0.097, -0.168, 0.004),
                                                                (0.7, 0.3, 1.1)),
                                            (0.014, 'white', (-0.108, -0.177, 0.024), (1, 0.5, 1))):
        model.add(art.ball(radius, 11, 6), colour, at=HEAD + Vector(position), scale=shape, **eye_options)
    model.add(art.ball(0.06, 11, 6), 'ink', at=HEAD + Vector((0.098, -0.155, 0.002)),
              scale=(1.05, 0.36, 0.95), turn=(-4, 0, 24), **on)
    model.add(
        art.tube([(0, -0.168, 0.085), (0.098, -0.168, 0.01), (0.195, -0.108, -0.02),
                  (0.24, 0, -0.02)], 0.009, 4, 2), 'ink', at=HEAD, **on)


def ears(model):
    ear_bone = model.ear((0.135, 0, 0.12), (0.215, 0, 0.29))
    ear = art.loft([(0, 0, 0, 0.088, 0.045), (0.07, 0, 0, 0.075, 0.038), (0.13, 0, 0, 0.042, 0.024),
                    (0.185, 0, 0, 0.006, 0.006)], 8, 1, 2.2, 'z')
    model.add(ear, FUR, at=HEAD + Vector((0.135, 0, 0.12)), turn=(0, 25, 0), mirror=True,
              bone=ear_bone)
    model.add(ear, 'pink', at=HEAD + Vector((0.142, -0.028, 0.135)), turn=(0, 25, 0),
              scale=(0.6, 0.5, 0.7), mirror=True, bone=ear_bone)
    model.add(art.ring(0.03, 0.008, 10, 4, 'y'), 'yellow', at=HEAD + Vector((0.243, 0, 0.16)),
              bone=ear_bone)


def headscarf(model):
    on = dict(bone='Head')
    model.add(
        art.lathe([(0.222, 0.06), (0.228, 0.08), (0.20, 0.13), (0.13, 0.185), (0.001, 0.205)], 18,
                  'z'), 'red', at=HEAD, scale=(1.02, 0.78, 1), **on)
    for x, y, z in ((0, -0.153, 0.13), (0.085, -0.150, 0.105), (0.05, -0.10, 0.178),
                    (0.07, 0.143, 0.125), (0.15, 0.125, 0.095)):
        model.add(art.ball(0.017, 6, 4), 'white', at=HEAD + Vector((x, y, z)), mirror=x > 0, **on)
    model.add(art.ball(1, 7, 5), 'red', at=HEAD + Vector((0.05, 0.20, 0.04)),
              scale=(0.065, 0.02, 0.032), turn=(0, 40, 25), mirror=True, **on)


def shapes(model):
    model.dress(
        driver.Outfit(suit='#C42B52', trim='yellow', trousers='ink', gloves='white', cuffs='yellow',
                      boots='brown', scarf=('white', 'ink'), bulk=0.96))
    model.add_tail([(0, 0.08, 0.05), (-0.08, 0.22, 0), (-0.22, 0.28, 0.06), (-0.28, 0.28, 0.22),
                    (-0.36, 0.28, 0.33)], lambda t: 0.04 * min(1, 0.4 + 8 * (1 - t)), FUR,
                   tip='white')
    head(model)
    ears(model)
    headscarf(model)


def make():
    make_driver('Cat', 'C00600', shapes, pastime='box')
