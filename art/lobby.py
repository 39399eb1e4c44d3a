"""The showroom's stand, with its top at height 0, a sheet for shadows, and the backdrop."""
import math

import bpy
import numpy as np

import modelling as art
import png
import title

STAND_RADIUS, KERB_COUNT = 1.75, 20


def rim(angle, radius, height):
    return radius * math.cos(angle), radius * math.sin(angle), height


def make():
    stand()
    patch()
    backdrop()


def backdrop():
    """The fair, slightly out of focus, behind a tiled floor with a pool of light for the stand."""
    art.new_scene()
    title.load_fairground()
    title.shoot('BG_LOBBY', (-138, 0, 1.6), (89, 0, 92), (1280, 720), 1, 3.2)
    folder = png.CONTENT / 'Sprites' / 'Background'
    pixels = png.read(folder / 'BG_LOBBY.png').astype(float)
    colours = pixels[..., :3]
    grey = colours.mean(axis=2, keepdims=True)
    colours[:] = (grey + (colours - grey) * 1.4) * 1.08

    floor = png.read(folder / 'Floor_Blue.png').astype(float)
    colours[360:] += (floor[..., :3] - colours[360:]) * floor[..., 3:] / 255
    y, x = np.mgrid[:720, :1280]
    glow = np.clip(1 - np.hypot((x - 594) / 560, (y - 500) / 340), 0, 1)
    colours += (255 - colours) * 0.4 * glow[..., None]
    png.write('Sprites/Background/BG_LOBBY', pixels.clip(0, 255).astype(np.uint8))


def patch():
    """A two-metre square on the ground, for a shadow's texture."""
    art.new_scene()
    bpy.ops.mesh.primitive_plane_add(size=2)
    bpy.context.object.name = 'Sheet'
    art.export('Lobby/Patch.glb')


def stand():
    art.new_scene()
    model = art.Model('Disc')
    for colour, profile in (
        ('#F6E9D2', [(1e-4, 0), (STAND_RADIUS - 0.26, 0)]),
        ('#FFD93B', [(STAND_RADIUS - 0.26, 0), (STAND_RADIUS - 0.24, 0.02), (STAND_RADIUS - 0.18, 0)]),
        ('#2C3370', [(STAND_RADIUS - 0.02, -0.12), (STAND_RADIUS + 0.05, -0.14), (STAND_RADIUS + 0.05, -0.24)])):
        model.add(art.lathe(profile[::-1], segments=60, axis='z'), colour)
    section = [(STAND_RADIUS - 0.18, 0), (STAND_RADIUS - 0.06, -0.01), (STAND_RADIUS - 0.01, -0.05),
               (STAND_RADIUS, -0.13)]
    for kerb in range(KERB_COUNT):
        angles = [2 * math.pi * (kerb + step / 3) / KERB_COUNT for step in range(4)]
        points = [rim(angle, *place) for angle in angles for place in section]
        faces = [(i, i + 1, i + 5, i + 4) for i in range(12) if i % 4 < 3]
        model.add((points, faces), 'red' if kerb % 2 else 'white')
    model.build()
    art.export('Lobby/Stand.glb')
