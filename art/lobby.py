"""The showroom's stand, whose top lies at the height 0, and what carries the shadows on it."""
import math

import bpy

import modelling as art

RADIUS, KERBS = 1.75, 20


def rim(turn, radius, height):
    return radius * math.cos(turn), radius * math.sin(turn), height


def make():
    stand()
    patch()


def patch():
    """A square of two metres on the ground, for the picture of a shadow."""
    art.new_scene()
    bpy.ops.mesh.primitive_plane_add(size=2)
    bpy.context.object.name = 'Sheet'
    art.export('Lobby/Patch.glb')


def stand():
    art.new_scene()
    model = art.Model('Disc')
    for colour, profile in (
        ('#FFF6E4', [(1e-4, 0), (RADIUS - 0.26, 0)]),
        ('#FFD93B', [(RADIUS - 0.26, 0), (RADIUS - 0.24, 0.02), (RADIUS - 0.18, 0)]),
        ('#2C3370', [(RADIUS - 0.02, -0.12), (RADIUS + 0.05, -0.14), (RADIUS + 0.05, -0.24)])):
        model.add(art.lathe(profile[::-1], corners=60, axis='z'), colour)
    section = [(RADIUS - 0.18, 0), (RADIUS - 0.06, -0.01), (RADIUS - 0.01, -0.05), (RADIUS, -0.13)]
    for kerb in range(KERBS):
        turns = [2 * math.pi * (kerb + step / 3) / KERBS for step in range(4)]
        points = [rim(turn, *place) for turn in turns for place in section]
        faces = [(i, i + 1, i + 5, i + 4) for i in range(12) if i % 4 < 3]
        model.add((points, faces), 'red' if kerb % 2 else 'white')
    model.build()
    art.export('Lobby/Stand.glb')
