"""The image on each mode's card: a kart that breaks out of a view of a track.

Make the tracks' images first: art/tracks/pictures.
"""
import pathlib
import shutil
import subprocess
import tempfile

import bpy
from mathutils import Vector

import model_icons as studio
import png
import preview
import sprites

ZOOM = 1.5    # pixels per design unit
KART_SIZE = (340, 256)    # size of the kart's image, in design units

# By mode: the track, the position of the road in its image (0 left, 1 right), the kart, the driver,
# the clip, the moment in the clip (0 to 1), and the side on which the camera stands (-1 or 1).
MODES = dict(TimeAttack=('J_05', 0.50, 6, 'Frog', 'DrivingNormal', 0.0, -1),
             Speed=('J_02', 0.48, 1, 'Fox', 'CorneringL', 0.5, 1),
             Item=('J_01', 0.40, 3, 'Panda', 'GoalWin', 0.3, -1),
             Battle=('J_04', 0.48, 2, 'Rabbit', 'GoalWin', 0.3, 1),
             Single=('J_04', 0.48, 8, 'Cat', 'DrivingNormal', 0.0, 1))

CARD = '''<svg xmlns="http://www.w3.org/2000/svg" width="340" height="440">
  <clipPath id="window"><rect x="41" width="258" height="372" rx="16"/></clipPath>
  <filter id="far"><feGaussianBlur stdDeviation="0.8"/></filter>
  <filter id="soft"><feGaussianBlur stdDeviation="7"/></filter>
  <g clip-path="url(#window)"><image href="track.png" x="{left}" y="-4" width="676" height="380" filter="url(#far)"/></g>
  <ellipse cx="170" cy="368" rx="128" ry="30" fill="#20244F" opacity="0.45" filter="url(#soft)"/>
  <image href="kart.png" y="176" width="340" height="256"/>
</svg>
'''


def shoot_kart(path, car, driver, clip, share, side):
    studio.clear_studio()
    studio.kart(studio.karts.KARTS[car].name[0])
    preview.hang(preview.load(f'Actors/Characters/Models/{driver}.glb'),
                 preview.find('CockpitRoot'))
    preview.pose(clip, share)
    for obj in bpy.data.objects:
        obj.hide_render |= '_LOD1' in obj.name

    scene = bpy.context.scene
    eye, target = Vector((1.5 * side, -3.9, 1.25)), Vector((-0.02 * side, -0.1, 0.52))
    scene.camera.location, scene.camera.data.lens = eye, 58
    scene.camera.rotation_euler = (target - eye).to_track_quat('-Z', 'Y').to_euler()
    scene.render.resolution_x, scene.render.resolution_y = (round(ZOOM * units) for units in KART_SIZE)
    scene.render.filepath = str(path)
    bpy.ops.render.render(write_still=True)


def make():
    studio.set_up_studio()
    for mode, (track, across, *kart) in MODES.items():
        with tempfile.TemporaryDirectory() as name:
            folder = pathlib.Path(name)
            shoot_kart(folder / 'kart.png', *kart)
            shutil.copy(png.CONTENT / f'{track}_Bg_Loading.png', folder / 'track.png')
            (folder / 'card.svg').write_text(CARD.format(left=170 - 676 * across))
            subprocess.run(['rsvg-convert', '--zoom', str(ZOOM), '-o', 'card.png', 'card.svg'],
                           cwd=folder, check=True)
            png.write(f'Sprites/Modes/Mode_{mode}',
                      sprites.without_fringe(png.read(folder / 'card.png')))
