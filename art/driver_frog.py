"""The frog: a wide grin and eyes on top of the head."""
from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver

SKIN, BELLY = '#6CCB3F', '#E9F7A8'


def head(model):
    on = dict(bone='Head')

    def chin_colour(centre, normal):
        return BELLY if centre.z < HEAD.z - 0.045 and centre.y < 0.06 else None

    model.add(
        art.loft([(-0.15, 0, -0.02, 0.11, 0.08), (-0.12, 0, -0.02, 0.20, 0.155),
                  (-0.06, 0, -0.015, 0.262, 0.205), (0.0, 0, -0.01, 0.262, 0.205),
                  (0.06, 0, 0, 0.21, 0.17), (0.10, 0, 0, 0.13, 0.11), (0.115, 0, 0, 0.05, 0.05)],
                 20, 1, 2.1, 'z'), SKIN, at=HEAD, cuts=[((0, 0, -0.045), (0, 0, 1))], paint=chin_colour,
        **on)
    grin = [(0, -0.224, -0.052), (0.08, -0.216, -0.052), (0.16, -0.185, -0.040),
            (0.222, -0.136, -0.014)]
    driver.mouth(model, grin, 0.009)
    model.add(art.ball(1, 10, 6), 'pink', at=HEAD + Vector((0.200, -0.132, -0.088)),
              scale=(0.030, 0.012, 0.022), turn=(0, 0, 48), mirror=True, **on)
    model.add(art.ball(0.008, 6, 4), '#3F9A2C', at=HEAD + Vector((0.022, -0.206, 0.012)),
              mirror=True, **on)
    # Eyes: domes of skin, then the white, the pupil and its highlight.
    eye = HEAD + Vector((0.125, -0.045, 0.125))
    model.add(art.ball(0.092, 13, 8), SKIN, at=eye, mirror=True, **on)
    eye_options = dict(bone=model.eye_bone(eye), mirror=True)
    model.add(art.ball(0.078, 13, 8), 'white', at=eye + Vector((0.004, -0.032, 0.006)), **eye_options)
    model.add(art.ball(0.044, 10, 6), 'ink', at=eye + Vector((-0.002, -0.099, 0.006)),
              scale=(1, 0.4, 1.12), turn=(0, 0, 4), **eye_options)
    model.add(art.ball(0.014, 7, 5), 'white', at=eye + Vector((-0.014, -0.116, 0.024)),
              scale=(1, 0.5, 1), **eye_options)


def cap(model):
    """A racing cap, worn backwards between the eyes."""
    on = dict(bone='Head')

    def stripe_colour(centre, normal):
        return 'cream' if abs(centre.x) < 0.03 else None

    model.add(art.lathe([(0.125, -0.03), (0.122, 0.03), (0.085, 0.075), (0.001, 0.092)], 14,
                        'z'), 'red', at=HEAD + Vector((0, 0.06, 0.095)), turn=(-12, 0, 0),
              cuts=[((0.03, 0, 0), (1, 0, 0)), ((-0.03, 0, 0), (1, 0, 0))], paint=stripe_colour, **on)
    model.add(
        art.loft([(0.14, 0, 0, 0.10, 0.010), (0.22, 0, -0.012, 0.095, 0.010),
                  (0.26, 0, -0.02, 0.06, 0.006)], 10, 1, 2.4), 'cream', at=HEAD + Vector(
                      (0, 0.02, 0.04)), **on)


def shapes(model):
    model.dress(
        driver.Outfit(suit='violet', trim='yellow', trousers='navy', gloves=SKIN, cuffs='yellow',
                      boots='red', scarf=('red', 'cream')))
    head(model)
    cap(model)


def make():
    make_driver('Frog', 'C00300', shapes, pastime='box')
