"""The fox: goggles, scarf and a sharp grin."""
import math

from mathutils import Vector

import driver_body as driver
import modelling as art
from driver_body import HEAD
from driver_rig import make_driver


def head(model):
    on = dict(bone='Head')
    model.add(
        art.loft([(-0.178, 0, -0.005, 0.08, 0.05), (-0.15, 0, -0.005, 0.155, 0.105),
                  (-0.105, 0, 0, 0.20, 0.147), (-0.05, 0, 0, 0.226, 0.168),
                  (0.02, 0, 0, 0.228, 0.176), (0.08, 0, 0, 0.205, 0.167),
                  (0.13, 0, 0, 0.165, 0.142), (0.172, 0, 0, 0.105, 0.095),
                  (0.19, 0, 0, 0.04, 0.04)], 18, 1, 2.2, 'z'), 'orange', at=HEAD, **on)
    # Cheeks and muzzle are separate shapes, which gives a clean, curved colour border.
    model.add(art.ball(1, 12, 8), 'cream', at=HEAD + Vector((0.112, -0.075, -0.078)),
              scale=(0.118, 0.118, 0.088), turn=(0, 14, -20), mirror=True, **on)
    model.add(
        art.loft([(0, 0, 0, 0.05, 0.055), (0.045, 0, -0.008, 0.035, 0.038),
                  (0.095, 0, 0, 0.006, 0.006)], 8, 1, 2.2, 'x'), 'cream', at=HEAD + Vector(
                      (0.172, -0.02, -0.085)), turn=(0, 8, 14), mirror=True, **on)
    model.add(
        art.loft([(-0.275, 0, -0.062, 0.028, 0.022), (-0.25, 0, -0.062, 0.05, 0.036),
                  (-0.19, 0, -0.066, 0.085, 0.056), (-0.11, 0, -0.07, 0.12, 0.07)], 12, 2, 2.1),
        'cream', at=HEAD, **on)
    model.add(
        art.tube([(0, -0.217, -0.098), (0.022, -0.234, -0.108), (0.05, -0.217, -0.104),
                  (0.068, -0.195, -0.090)], 0.0065, 4, 2), 'ink', at=HEAD, mirror=True, **on)
    model.add(art.ball(0.03, 9, 6), 'ink', at=HEAD + Vector((0, -0.282, -0.042)),
              scale=(1.15, 0.8, 0.85), **on)
    driver.eyes(model, brows='brown')
    ear_bone = model.ear((0.125, 0.02, 0.125), (0.195, 0.035, 0.315))
    ear = art.loft([(0, 0, 0, 0.085, 0.04), (0.07, 0, 0, 0.078, 0.036),
                    (0.14, 0, 0.004, 0.045, 0.024), (0.205, 0, 0.01, 0.006, 0.006)], 8, 1, 2.2, 'z')
    model.add(ear, 'orange', at=HEAD + Vector((0.125, 0.02, 0.125)), turn=(-4, 20, 0), mirror=True,
              bone=ear_bone, cuts=[((0, 0, 0.135), (0, 0, 1))], paint=lambda c, n: 'ink'
              if c.z > HEAD.z + 0.255 else None)
    model.add(ear, 'cream', at=HEAD + Vector((0.128, -0.012, 0.125)), turn=(-4, 20, 0),
              scale=(0.62, 0.5, 0.72), mirror=True, bone=ear_bone)


def goggles(model):
    """Goggles, pushed up on the forehead."""
    on = dict(bone='Head')
    model.add(art.lathe([(0.218, -0.022), (0.228, -0.02), (0.228, 0.02), (0.218, 0.022)], 18,
                        'z'), 'navy', at=HEAD + Vector((0, 0.010, 0.100)), turn=(-16, 0, 0),
              scale=(0.96, 0.83, 1), **on)
    lens = dict(at=HEAD + Vector((0.064, -0.136, 0.158)), turn=(-38, 0, 18), scale=(1.15, 1, 0.95),
                mirror=True)
    model.add(art.lathe([(0.001, -0.028), (0.045, -0.026), (0.05, -0.02)], 12, 'y'), 'glass',
              **lens, **on)
    model.add(
        art.lathe([(0.048, -0.03), (0.066, -0.024), (0.068, 0.03), (0.048, 0.03)], 12, 'y',
                  closed=True), 'yellow', **lens, **on)


def shapes(model):
    model.dress(
        driver.Outfit(suit='teal', trim='cream', trousers='navy', gloves='cream', cuffs='yellow',
                      boots='orange', scarf=('yellow', 'orange')))
    model.add_tail([(0, 0.08, 0.06), (-0.06, 0.24, 0.03), (-0.17, 0.37, 0.11), (-0.25, 0.42, 0.30)],
                   lambda t: 0.012 + 0.095 * math.sin(math.pi *
                                                      (0.08 + 0.92 * t)), 'orange', tip='cream')
    head(model)
    goggles(model)


def make():
    make_driver('Fox', 'C00100', shapes, pastime='jog')
