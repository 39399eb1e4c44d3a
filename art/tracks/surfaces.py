"""What is painted on every track: the road with its kerbs, the start line, the jumps, the barriers.

Across a picture of the road lie, from its left edge: 1 m behind the barrier, a kerb of 1.2 m, the road, and the same
again. Along it lie 16 m, then it repeats.
"""
import os

import bpy
import numpy as np

import modelling as art

LENGTH = 16.0                  # metres along a picture
KERB, ROAD = 0.05, 0.12        # where they begin across the picture
METRE = (0.5 - ROAD) / 7.3     # across, on a road of usual width

random = np.random.default_rng(3)


def colour(name):
    """A palette name or '#RRGGBB', as pictures hold it."""
    text = art.PALETTE.get(name, name)
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def save(name, pixels):
    height, width = pixels.shape[:2]
    image = bpy.data.images.new(name, width, height)
    image.pixels = np.dstack([np.clip(pixels, 0, 1), np.ones((height, width))]).astype(np.float32).ravel()
    image.file_format = 'PNG'
    image.filepath_raw = os.path.join(art.CONTENT, 'Tracks', name + '.png')
    os.makedirs(os.path.dirname(image.filepath_raw), exist_ok=True)
    image.save()
    print(f'made Tracks/{name}.png: {width} x {height}, {os.path.getsize(image.filepath_raw) / 1024:.0f} KB')


def clouds(width, height, cells):
    """Soft noise from -1 to 1 that repeats at the picture's edges."""
    down, across = cells
    coarse = random.uniform(-1, 1, (down, across))
    y = np.arange(height) / height * down
    x = np.arange(width) / width * across
    iy, ix = y.astype(int), x.astype(int)
    fy, fx = (y - iy)[:, None], (x - ix)[None, :]
    fy, fx = fy * fy * (3 - 2 * fy), fx * fx * (3 - 2 * fx)
    rows = coarse[iy] * (1 - fy) + coarse[(iy + 1) % down] * fy
    return rows[:, ix] * (1 - fx) + rows[:, (ix + 1) % across] * fx


def paint(pixels, mask, name, strength=1.0):
    """Lay a colour where the mask is, worn a little."""
    share = (np.broadcast_to(mask, pixels.shape[:2]) * strength)[..., None]
    pixels[:] = pixels * (1 - share) + colour(name) * share


def road(width=1024, height=512):
    """The road, and u and metres along it of each pixel."""
    u = ((np.arange(width) + 0.5) / width)[None, :]
    v = ((np.arange(height) + 0.5) / height * LENGTH)[:, None]
    edge = np.minimum(u, 1 - u)

    pixels = np.broadcast_to(colour('#68708F'), (height, width, 3)).copy()
    grain = 0.035 * clouds(width, height, (8, 16)) + 0.02 * clouds(width, height, (64, 128))
    wheels = sum(np.exp(-((u - 0.5 - side * 2.1 * METRE) / (0.8 * METRE)) ** 2) for side in (-1, 1))
    pixels *= (1 + grain - 0.09 * wheels)[..., None]

    worn = 0.93 - 0.1 * np.abs(clouds(width, height, (32, 64)))
    paint(pixels, (np.abs(u - 0.5) < 0.14 * METRE) & (v % 8 < 3.2), 'cream', worn)
    paint(pixels, (edge > ROAD + 0.25 * METRE) & (edge < ROAD + 0.5 * METRE), 'white', worn)
    paint(pixels, (edge < ROAD) & (v % 4 < 2), 'red')
    paint(pixels, (edge < ROAD) & (v % 4 >= 2), 'white')
    pixels *= np.where(np.abs(edge - ROAD) < 0.06 * METRE, 0.75, 1)[..., None]
    paint(pixels, edge < KERB, 'steel')
    return pixels, u, v


def start_line():
    pixels, u, v = road()
    on_road = np.minimum(u, 1 - u) > ROAD
    squares = (np.floor((u - 0.5) / METRE * 1.5) + np.floor(v * 1.5)) % 2 == 0
    paint(pixels, on_road & squares, 'ink')
    paint(pixels, on_road & ~squares, 'white')
    return pixels


def jump():
    """Chevrons that point along the road."""
    pixels, u, v = road()
    across = (u - 0.5) / METRE
    on_road = np.minimum(u, 1 - u) > ROAD
    paint(pixels, on_road, 'blue')
    paint(pixels, on_road & ((v + np.abs(across) * 0.7) % 4 < 1.8), 'yellow')
    return pixels


def barrier(width=128, height=512):
    """Blocks of 4 m; across lies the side toward the road, the top, the far side."""
    u = ((np.arange(width) + 0.5) / width)[None, :]
    v = ((np.arange(height) + 0.5) / height * LENGTH)[:, None]
    pixels = np.broadcast_to(colour('white'), (height, width, 3)).copy()
    is_blue = v % 8 < 4
    paint(pixels, is_blue, 'blue')
    paint(pixels, ~is_blue & (u > 0.3) & (u < 0.7), 'red')
    paint(pixels, is_blue & (u > 0.3) & (u < 0.7), 'sky')
    pixels *= np.where((v % 4 < 0.08) | (v % 4 > 3.92), 0.7, 1)[..., None]
    pixels *= (0.8 + 0.2 * np.clip(u / 0.2, 0, 1))[..., None]
    return pixels


def make():
    save('RoadSurface', road()[0])
    save('RoadStart', start_line())
    save('RoadJump', jump())
    save('Barrier', barrier())
