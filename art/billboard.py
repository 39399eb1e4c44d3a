"""A billboard, its built-in image for offline play, and the image from the content server."""
import bpy
import numpy as np

import png
from modelling import Model, box, export, new_scene
from moving_surfaces import lit, pane, save


def frame(width=16, height=9, above=4):
    model = Model('Frame')
    model.add(box(0.6, 0.6, above), 'steel', at=(width / 3, 0, above / 2), mirror=True)
    model.add(box(width + 0.8, 0.6, height + 0.8), 'orange', at=(0, 0, above + height / 2))
    model.build()
    pane('Picture', width, height, (0, -0.36, above + height / 2))


def advertisement():
    """Returns a view of the island above its name. The image's first row is the lowest."""
    pixels = png.read(png.CONTENT / 'J_01_Bg_Loading.png')[::-1] / 255
    pixels[:130, :, :3] = lit('SPLASH ISLAND', pixels.shape[1], 130, 'yellow')
    return pixels


def make():
    new_scene()
    frame()
    export('Tracks/BillboardFrame.glb', export_animations=False)
    new_scene()
    save('Tracks/Billboard', lit('ONE MORE LAP!', 512, 288, 'yellow'))
    pixels = advertisement()
    image = bpy.data.images.new('ppl', pixels.shape[1], pixels.shape[0])
    image.pixels.foreach_set(pixels.astype(np.float32).ravel())
    image.filepath_raw = str(png.CONTENT / 'Served/ppl_001.jpg')
    image.file_format = 'JPEG'
    image.save()
