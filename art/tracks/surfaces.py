"""The default textures of tracks: the road with its kerbs, the start line, the jumps and the barriers.

From left to right, a road texture has 1 m behind the barrier, a kerb of 1.2 m, the road, and then kerb and barrier
again. It covers 16 m along the road, then repeats.
"""
import numpy as np

import modelling as art
import png

LENGTH = 16.0                  # metres along the road per texture
KERB, ROAD = 0.05, 0.12        # where kerb and road begin, as fractions of the texture's width
METRE = (0.5 - ROAD) / 7.3     # one metre as a fraction of the texture's width, on a road of default width
# Textures are painted this many times larger than saved, for smooth edges.
SUPERSAMPLING = 4


def canvas(name, width=512, height=512):
    """Returns a texture of one colour, to be saved in this size, and for each pixel the position across it from 0 to 1,
    the metres along the road, and the distance from the nearer edge (0 to 0.5)."""
    width, height = SUPERSAMPLING * width, SUPERSAMPLING * height
    u = ((np.arange(width) + 0.5) / width)[None, :]
    v = ((np.arange(height) + 0.5) / height * LENGTH)[:, None]
    return np.broadcast_to(art.rgb(name), (height, width, 3)).copy(), u, v, np.minimum(u, 1 - u)


def save(name, pixels):
    pixels = scaled_down(scaled_down(np.clip(pixels, 0, 1)).swapaxes(0, 1)).swapaxes(0, 1)
    pixels = np.dstack([pixels, np.ones(pixels.shape[:2])])[::-1]
    png.write('Tracks/' + name, (pixels * 255 + 0.5).astype(np.uint8))


def scaled_down(pixels):
    """Averages rows down to the saved size. Each average reaches halfway into its neighbours, or slanting edges would
    show steps."""
    factor = SUPERSAMPLING
    return sum((1 - abs(k + 0.5 - factor / 2) / factor) / factor *
               np.roll(pixels[k % factor::factor], -(k // factor), 0)
               for k in range(-factor // 2, factor * 3 // 2))


def clouds(pixels, cells):
    """Smooth noise from -1 to 1 that tiles. The same numbers of cells down and across always give the same noise."""
    coarse_noise = np.random.default_rng(cells).uniform(-1, 1, cells)
    (iy, fy), (ix, fx) = (np.divmod(np.arange(size) / size * count, 1)
                          for size, count in zip(pixels.shape, cells))
    iy, ix = iy.astype(int), ix.astype(int)
    fy, fx = art.smoothstep(0, 1, fy)[:, None], art.smoothstep(0, 1, fx)
    rows = coarse_noise[iy] * (1 - fy) + coarse_noise[(iy + 1) % cells[0]] * fy
    return rows[:, ix] * (1 - fx) + rows[:, (ix + 1) % cells[1]] * fx


def paint(pixels, mask, name, strength=1.0):
    """Blends in a colour where the mask is set."""
    share = (np.broadcast_to(mask, pixels.shape[:2]) * strength)[..., None]
    pixels[:] = pixels * (1 - share) + art.rgb(name) * share


def road():
    """Returns the road's pixels, followed by the same three values as canvas."""
    pixels, u, v, edge = canvas('#68708F', 1024, 512)
    grain = 0.035 * clouds(pixels, (8, 16)) + 0.02 * clouds(pixels, (64, 128))
    wheels = sum(np.exp(-((u - 0.5 - side * 2.1 * METRE) / (0.8 * METRE)) ** 2) for side in (-1, 1))
    pixels *= (1 + grain - 0.09 * wheels)[..., None]

    worn = 0.93 - 0.1 * np.abs(clouds(pixels, (32, 64)))
    paint(pixels, (np.abs(u - 0.5) < 0.14 * METRE) & (v % 8 < 3.2), 'cream', worn)
    paint(pixels, (edge > ROAD + 0.25 * METRE) & (edge < ROAD + 0.5 * METRE), 'white', worn)
    paint(pixels, (edge < ROAD) & (v % 4 < 2), 'red')
    paint(pixels, (edge < ROAD) & (v % 4 >= 2), 'white')
    pixels *= np.where(np.abs(edge - ROAD) < 0.06 * METRE, 0.75, 1)[..., None]
    paint(pixels, edge < KERB, 'steel')
    return pixels, u, v, edge


def start_line():
    pixels, u, v, edge = road()
    on_road = edge > ROAD
    squares = (np.floor((u - 0.5) / METRE * 1.5) + np.floor(v * 1.5)) % 2 == 0
    paint(pixels, on_road & squares, 'ink')
    paint(pixels, on_road & ~squares, 'white')
    return pixels


def jump():
    """Chevrons that point along the road."""
    pixels, u, v, edge = road()
    across = (u - 0.5) / METRE
    on_road = edge > ROAD
    paint(pixels, on_road, 'blue')
    paint(pixels, on_road & ((v + np.abs(across) * 0.7) % 4 < 1.8), 'yellow')
    return pixels


def barrier():
    """Blocks of 4 m. From left to right, the texture has the road side, the top and the far side."""
    pixels, u, v, _ = canvas('white', 128, 512)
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
