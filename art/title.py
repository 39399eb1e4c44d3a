"""The image behind the title: karts on Bay City's straight."""
import math

import bpy

import modelling as art
import png
import preview

# Body, driver, paint, position and heading of each kart. The straight runs towards -x.
KARTS = (('Classic', 'Fox', 'red', (-104.5, 0.1), 62),
         ('Wedge', 'Frog', 'yellow', (-107.2, -2.7), 128),
         ('Wedge', 'Rabbit', 'sky', (-107.4, 2.9), 45))


def shoot(name, eye, turn, size, focus_distance, aperture):
    scene = bpy.context.scene
    camera = bpy.data.objects.new('Eye', bpy.data.cameras.new('Eye'))
    scene.collection.objects.link(camera)
    scene.camera = camera
    camera.location, camera.rotation_euler = eye, [math.radians(a) for a in turn]
    camera.data.lens, camera.data.clip_end = 32, 2000
    camera.data.dof.use_dof = True
    camera.data.dof.focus_distance, camera.data.dof.aperture_fstop = focus_distance, aperture
    render = scene.render
    render.engine = 'BLENDER_EEVEE'
    render.resolution_x, render.resolution_y = size
    render.dither_intensity = 0
    scene.eevee.taa_render_samples, scene.eevee.shadow_cascade_size = 6, '2048'
    png.write('Sprites/Background/' + name, preview.rendered())


def load_fairground():
    for model in ('Road', 'Barriers', 'Scenery', 'Moving'):
        preview.load(f'Tracks/J_02_{model}.glb')
    preview.sky_and_sun(sun=(48, 0, 120))
    bpy.data.lights['sun'].shadow_cascade_max_distance = 30


def make():
    art.new_scene()
    for body, driver, paint, (x, y), heading in KARTS:
        kart = preview.kart(body, driver, paint)
        kart.location, kart.rotation_euler = (x, y, 0), (0, 0, math.radians(heading))
    load_fairground()
    shoot('BG_Title_HQ', (-99.7, 0, 1.15), (86.5, 0, 90), (1600, 900), 4.8, 1.8)
