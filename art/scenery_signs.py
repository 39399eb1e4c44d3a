"""One picture with all that is painted on boards: adverts, arrows, banners and the crowd."""
import numpy as np

from modelling import PALETTE, lettering, linear
from scenery import Piece, picture_material

SIZE, CELL = 1024, 128
TILES = {}    # name: (column, row, columns, rows), counted in cells from the lower left


def colour(name):
    text = PALETTE.get(name, name)
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def panel(tile, width, height=None):
    """A board that faces south, its middle at the origin; as high as its picture if height is none."""
    column, row, columns, rows = TILES[tile]
    height = height or width * rows / columns
    x, z, rim = width / 2, height / 2, 1.5 / CELL
    u0, u1 = (column + rim) / 8, (column + columns - rim) / 8
    v0, v1 = (row + rim) / 8, (row + rows - rim) / 8
    return Piece([(-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z)], [(0, 1, 2, 3)],
                 [linear('white')] * 4, ['Signs'], uvs=[(u0, v0), (u1, v0), (u1, v1), (u0, v1)])


def letters(text, width, height, share=0.62):
    """How much of each pixel the text covers, centred and as large as fits."""
    points, faces = lettering(text, 1, 0)
    flat = np.array(points)[:, :2]
    size = flat.max(0) - flat.min(0)
    scale = min(width * 0.86 / size[0], height * share / size[1])
    flat = (flat - (flat.max(0) + flat.min(0)) / 2) * scale + (width / 2, height / 2)
    cover = np.zeros((height * 2, width * 2), bool)
    for face in faces:
        corners = flat[list(face)] * 2
        low = np.floor(corners.min(0)).astype(int).clip(0)
        high = np.ceil(corners.max(0)).astype(int) + 1
        y, x = np.mgrid[low[1]:min(high[1], height * 2), low[0]:min(high[0], width * 2)] + 0.5
        inside = np.zeros(x.shape, bool)
        for a, b in zip(corners, np.roll(corners, -1, 0)):
            if a[1] != b[1]:
                inside ^= ((a[1] > y) !=
                           (b[1] > y)) & (x < (b[0] - a[0]) * (y - a[1]) / (b[1] - a[1]) + a[0])
        cover[low[1]:low[1] + x.shape[0], low[0]:low[0] + x.shape[1]] |= inside
    return cover.reshape(height, 2, width, 2).mean((1, 3))


def thicker(cover, by):
    reach = [(dx, dy) for dx in range(-by, by + 1) for dy in range(-by, by + 1)
             if dx * dx + dy * dy <= by * by + 1]
    return np.max([np.roll(cover, (dy, dx), (0, 1)) for dx, dy in reach], 0)


def lay(pixels, cover, name):
    pixels[:] = pixels * (1 - cover[..., None]) + colour(name) * cover[..., None]


def advert(pixels, text, ground, ink, rim=None):
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = colour(ground)
    lay(pixels, ((x + y) % 64 < 32) * 0.08, 'white')
    cover = letters(text, width, height)
    if rim:
        lay(pixels, np.roll(thicker(cover, 6), (-2, 2), (0, 1)), rim)
    lay(pixels, thicker(cover, 2), ink)
    edge = np.minimum(np.minimum(x, width - 1 - x), np.minimum(y, height - 1 - y))
    lay(pixels, edge < 6, 'white')


def checkers(pixels):
    y, x = np.mgrid[0:pixels.shape[0], 0:pixels.shape[1]]
    pixels[:] = colour('white')
    lay(pixels, (x // 32 + y // 32) % 2 == 0, 'ink')


def arrows(pixels, way):
    """Chevrons that point to the right (1) or to the left (-1)."""
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = colour('red')
    lay(pixels, ((x * way + abs(y - height / 2)) % 128 < 60), 'white')


def crowd(pixels):
    """A row of people with their arms up or down."""
    draw = np.random.default_rng(9)
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = colour('#3A4A86')
    shirts = ['red', 'yellow', 'mint', 'sky', 'orange', 'pink', 'white', 'violet', 'teal']
    skins = ['#FFD9B8', '#F2B98C', '#B87A4F', '#8A5636']
    hairs = ['#5B3A29', '#2B2B3A', '#D9A441', '#C2573A', 'red', 'blue']
    for i in range(14):
        middle = (i + 0.5) * width / 14 + draw.uniform(-5, 5)
        top = draw.uniform(74, 92)
        shirt, skin, hair = draw.choice(shirts), draw.choice(skins), draw.choice(hairs)
        lay(pixels, ((x - middle) / 26)**4 + ((y - top + 62) / 44)**4 < 1, shirt)
        if draw.random() < 0.5:
            for side in (-1, 1):
                lay(pixels, (abs(x - middle - side * (20 + (y - top + 20) * 0.12)) < 6) &
                    (y > top - 30) & (y < top + 24), skin)
        lay(pixels, ((x - middle)**2 + (y - top - 4)**2) < 21**2, hair)
        lay(pixels, ((x - middle) / 17)**2 + ((y - top + 3) / 17)**2 < 1, skin)


def paint():
    """Makes the picture; before, no panel can be made."""
    picture = np.ones((SIZE, SIZE, 3))
    plan = [('start', 4, 1, lambda p: advert(p, 'START', 'blue', 'white', 'navy')),
            ('checkers', 4, 1, checkers), ('crowd', 4, 1, crowd),
            ('left', 2, 1, lambda p: arrows(p, -1)), ('right', 2, 1, lambda p: arrows(p, 1)),
            ('turbo', 4, 1, lambda p: advert(p, 'TURBO POP', 'red', 'yellow', 'brown')),
            ('drift', 4, 1, lambda p: advert(p, 'DRIFT KING', 'violet', 'white', 'navy')),
            ('fox', 4, 1, lambda p: advert(p, 'FOX TYRES', 'orange', 'white', 'brown')),
            ('bay', 4, 1, lambda p: advert(p, 'BAY CITY GP', 'teal', 'white', 'navy')),
            ('boost', 2, 1, lambda p: advert(p, 'BOOST!', 'yellow', 'red', 'white')),
            ('frog', 2, 1, lambda p: advert(p, 'FROG\nJUICE', 'mint', 'navy')),
            ('panda', 2, 1, lambda p: advert(p, 'PANDA\nNOODLES', 'cream', 'red')),
            ('honk', 2, 1, lambda p: advert(p, 'HONK FM', 'navy', 'pink')),
            ('ice', 2, 2, lambda p: advert(p, 'ICE\nCREAM', 'pink', 'white', 'red')),
            ('go', 2, 2, lambda p: advert(p, 'GO\nGO\nGO', 'sky', 'white', 'blue'))]
    column = row = 0
    for name, columns, rows, draw in plan:
        if column + columns > 8:
            column, row = 0, row + 1
        TILES[name] = column, row, columns, rows
        draw(picture[row * CELL:(row + rows) * CELL, column * CELL:(column + columns) * CELL])
        column += columns
    picture_material('Signs', picture)
