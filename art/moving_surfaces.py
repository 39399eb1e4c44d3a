"""Textures and meshes for moving surfaces: water, a running sign and a sheet of numbers."""
import bpy
import numpy as np

import png
from modelling import Model, ball, box, export, new_scene, rgb
from scenery_signs import letters


def save(name, colours):
    """Writes a texture whose first row is the lowest. The alpha channel is optional."""
    if colours.shape[2] == 3:
        colours = np.dstack([colours, np.ones(colours.shape[:2])])
    png.write(name, (np.clip(colours[::-1], 0, 1) * 255 + 0.5).astype(np.uint8))


def ripples(size=256):
    """The water shader's texture: red is the light on the ripples, green and blue are the slopes of the waves."""
    y, x = np.mgrid[0:size, 0:size] / size * 2 * np.pi
    draw = np.random.default_rng(4)
    height, across, along = np.zeros((3, size, size))
    for _ in range(24):
        fx, fy = draw.integers(-6, 7, 2)
        phase, strength = fx * x + fy * y + draw.uniform(0, 6.3), 1 / (1 + np.hypot(fx, fy))
        height += strength * np.cos(phase)
        across -= strength * fx * np.sin(phase)
        along -= strength * fy * np.sin(phase)
    light = np.exp(-(height / 0.2)**2)
    return np.dstack([light, 0.5 + 0.13 * across / across.std(), 0.5 + 0.13 * along / along.std()])


def lit(text, width, height, ink, paper='ink'):
    cover = letters(text, width, height)[..., None]
    return rgb(paper) + (rgb(ink) - rgb(paper)) * cover


def ticker():
    words = (('DRIFT!', 'yellow'), ('> > >', 'mint'), ('BOOST!', 'coral'), ('> > >', 'sky'))
    return np.hstack([lit(text, 256, 64, ink) for text, ink in words])


def numbers():
    """A texture with four by four cells, numbered row by row from the top."""
    inks = ('yellow', 'mint', 'coral', 'sky')
    return np.vstack([
        np.hstack([lit(str(4 * row + column + 1), 64, 64, inks[row]) for column in range(4)])
        for row in reversed(range(4))
    ])


def pane(name, width, height, at=(0, 0, 0)):
    """A sheet that faces ahead and shows a whole texture."""
    x, z = width / 2, height / 2
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata([(-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z)], [], [(0, 1, 2, 3)])
    mesh.uv_layers.new().data.foreach_set('uv', (0, 0, 1, 0, 1, 1, 0, 1))
    obj = bpy.data.objects.new(name, mesh)
    obj.location = at
    bpy.context.scene.collection.objects.link(obj)


def gantry(width=22):
    """A gantry over the road, with its sign as a separate node."""
    frame = Model('Frame')
    frame.add(box(0.5, 0.5, 9), 'steel', at=(width / 2, 0, 4.5), mirror=True)
    frame.add(box(width + 1, 0.6, 1.9), 'orange', at=(0, 0, 8.2))
    frame.build()
    pane('Band', width, 1.4, (0, -0.36, 8.2))


def plain(name, shape):
    model = Model(name)
    model.add(shape)
    model.build()


def make():
    for path, build in (('Tracks/TickerGantry', gantry), ('Showroom/Pane', lambda: pane('Pane', 1, 1)),
                        ('Showroom/Ball', lambda: plain('Ball', ball(0.5, 24, 16))),
                        ('Showroom/Box', lambda: plain('Box', box(1, 1, 1)))):
        new_scene()
        build()
        export(path + '.glb', export_animations=False)
    new_scene()
    save('Tracks/Ripples', ripples())
    save('Tracks/Ticker', ticker())
    save('Showroom/Numbers', numbers())
