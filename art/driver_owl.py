"""The owl: a wizard with spectacles and a pointed hat."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

FEATHERS, CLOTH = '#B06F3C', '#3D56D6'


def head(model):
    on = dict(bone='Head')
    driver.skull(model, FEATHERS, 0.24, 0.18)
    eye, outwards = HEAD + Vector((0.094, -0.150, -0.018)), Vector((0.31, -0.95, 0))
    eye_bone = model.eye_bone(eye)
    for radius, colour, ahead, flat in ((0.102, 'cream', 0, 0.36), (0.060, '#FFB81F', 0.028, 0.3),
                                        (0.042, 'ink', 0.040, 0.3)):
        model.add(art.ball(radius, 12, 6), colour, at=eye + outwards * ahead, scale=(1, 1, flat),
                  turn=(90, 0, 18), mirror=True, bone='Head' if colour == 'cream' else eye_bone)
    model.add(art.ball(0.014, 6, 4), 'white', at=eye + Vector((0, -0.053, 0.018)), mirror=True,
              bone=eye_bone)
    model.add(art.ring(0.086, 0.009, 14, 4, 'y'), 'navy', at=eye + outwards * 0.036,
              turn=(0, 0, 18), mirror=True, **on)
    model.add(
        art.loft([(-0.145, 0, -0.215, 0.004, 0.004), (-0.10, 0, -0.205, 0.03, 0.032),
                  (-0.055, 0, -0.18, 0.026, 0.03)], 8, 2, 2, 'z'), 'orange', at=HEAD, **on)
    ear_bone = model.ear((0.19, -0.02, 0.03), (0.34, -0.02, 0.09))
    for slope, colour in ((-26, 'brown'), (2, FEATHERS)):
        model.add(
            art.loft([(0, 0, 0, 0.025, 0.035), (0.07, 0, 0, 0.02, 0.036),
                      (0.15, 0, 0.01, 0.004, 0.004)], 6, 1, 2, 'x'), colour, at=HEAD + Vector(
                          (0.19, -0.02, 0.02)), turn=(0, slope, 0), mirror=True, bone=ear_bone)


def hat(model):
    on = dict(at=HEAD + Vector((0, 0.02, 0.125)), turn=(-10, 0, 0))
    model.add(art.lathe([(0.12, -0.012), (0.262, -0.012), (0.268, 0.004), (0.15, 0.025)], 18, 'z'),
              CLOTH, scale=(1, 0.88, 1), bone='Head', **on)
    model.add(art.lathe([(0.162, 0.015), (0.145, 0.065), (0.12, 0.07)], 12, 'z'), 'yellow',
              bone='Head', **on)
    tuft_bone = model.tuft((0, 0.045, 0.24), (0.12, 0.09, 0.43))
    model.add(
        art.loft([(0.05, 0, 0, 0.142, 0.142), (0.13, 0, 0, 0.10, 0.10),
                  (0.21, 0.015, 0, 0.062, 0.062), (0.275, 0.06, 0.01, 0.036, 0.032),
                  (0.305, 0.13, 0.02, 0.008, 0.008)], 12, 1, 2, 'z'), CLOTH, bone=tuft_bone, **on)
    model.add(art.plate(art.star(0.05), 0.02, 'y'), 'yellow', at=HEAD + Vector((0.14, 0.09, 0.425)),
              bone=tuft_bone)


def shapes(model):
    model.dress(
        driver.Outfit(suit=CLOTH, trim='yellow', trousers=FEATHERS, gloves=FEATHERS, cuffs='yellow',
                      boots='yellow', scarf=('pink', 'violet'), bulk=1.05))
    model.add_tail([(0, 0.08, 0.06), (0, 0.18, 0.0), (0, 0.29, -0.03)], lambda t: 0.004 + 0.07 *
                   (1 - t**3), FEATHERS, tip='cream')
    head(model)
    hat(model)


def make():
    make_driver('Owl', 'C00800', shapes, pastime='clap')
