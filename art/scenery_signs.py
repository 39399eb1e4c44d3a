"""A single texture with everything that is painted on boards: adverts, arrows, shops and the
crowd."""
import numpy as np

from modelling import Model, box, lettering, linear, rgb
from scenery import Piece, joined, textured_material

SIZE, CELL = 1024, 128
TILES = {}    # name: (column, row, columns, rows), counted in cells from the lower left


def panel(tile, width, height=None):
    """A panel facing south, with its middle at the origin. The height defaults to the texture's
    proportions."""
    column, row, columns, rows = TILES[tile]
    height = height or width * rows / columns
    x, z, rim = width / 2, height / 2, 1.5 / CELL
    u0, u1 = (column + rim) / 8, (column + columns - rim) / 8
    v0, v1 = (row + rim) / 8, (row + rows - rim) / 8
    return Piece([(-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z)], [(0, 1, 2, 3)],
                 [linear('white')] * 4, ['Signs'], uvs=[(u0, v0), (u1, v0), (u1, v1), (u0, v1)])


def letters(text, width, height, share=0.62, typeface=None):
    """Returns how much of each pixel the text covers, centred and as large as possible."""
    points, faces = lettering(text, 1, 0, typeface)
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


def three_languages(english, chinese, korean, width, height):
    """Draws a text in English, with the Chinese and Korean ones side by side below it."""
    low, rim = height * 3 // 8, 10
    below = [letters(chinese, width // 2 - rim, low, 0.8, 'DroidSansFallbackFull'),
             letters(korean, width // 2 - rim, low, 0.8, 'NanumSquareRoundB')]
    above = thicken(letters(english, width - 2 * rim, height - low - 2 * rim, 0.7), 2)
    return np.pad(np.vstack([np.hstack(below), above]), rim)


def board(tile, width, height=None, depth=0.3, sides=1):
    """A panel on a plate, or one on each side of it."""
    front = panel(tile, width, height)
    model = Model('Board')
    model.add(box(width + 0.3, depth,
                  np.ptp(front.points[:, 2]) + 0.3), 'navy', at=(0, depth / 2 + 0.04, 0))
    back = [front.placed((0, depth + 0.08, 0), 180)] * (sides - 1)
    return joined([front, *back, Piece.of(model.build())])


def thicken(cover, by):
    offsets = [(dx, dy) for dx in range(-by, by + 1) for dy in range(-by, by + 1)
               if dx * dx + dy * dy <= by * by + 1]
    return np.max([np.roll(cover, (dy, dx), (0, 1)) for dx, dy in offsets], 0)


def fill(pixels, cover, name):
    pixels[:] = pixels * (1 - cover[..., None]) + rgb(name) * cover[..., None]


def advert(pixels, text, ground, ink, rim=None):
    """Draws an advert. Names are given as a single text, information for drivers as (English,
    Chinese, Korean)."""
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = rgb(ground)
    fill(pixels, ((x + y) % 64 < 32) * 0.08, 'white')
    if isinstance(text, str):
        cover = letters(text, width, height)
        ink_mask, rim_mask = thicken(cover, 2), thicken(cover, 6)
    else:
        ink_mask = three_languages(*text, width, height)
        rim_mask = thicken(ink_mask, 3)
    if rim:
        fill(pixels, np.roll(rim_mask, (-2, 2), (0, 1)), rim)
    fill(pixels, ink_mask, ink)
    edge = np.minimum(np.minimum(x, width - 1 - x), np.minimum(y, height - 1 - y))
    fill(pixels, edge < 6, 'white')


def start(pixels):
    """Draws the word START between chequered flags."""
    y, x = np.mgrid[0:pixels.shape[0], 0:pixels.shape[1]]
    middle = slice(272, 752)
    pixels[:] = rgb('white')
    fill(pixels, (x // 32 + y // 32) % 2 == 0, 'ink')
    advert(pixels[:, middle], 'START', 'blue', 'white', 'navy')


def arrows(pixels, direction):
    """Draws chevrons that point right (1) or left (-1)."""
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = rgb('red')
    fill(pixels, ((x * direction + abs(y - height / 2)) % 128 < 60), 'white')


def ellipse(x, y, middle, top, wide, tall):
    return ((x - middle) / wide)**2 + ((y - top) / tall)**2 < 1


def crowd(pixels):
    """A row of people, some with their arms up."""
    draw = np.random.default_rng(9)
    height, width = pixels.shape[:2]
    y, x = np.mgrid[0:height, 0:width]
    pixels[:] = rgb('#4A5FB0')
    shirts = ['red', 'yellow', 'mint', 'sky', 'orange', 'pink', 'white', 'violet', 'teal']
    skins = ['#FFD9B8', '#F2B98C', '#B87A4F', '#8A5636']
    hair_colours = ['#5B3A29', '#2B2B3A', '#D9A441', '#C2573A', 'red', 'yellow']
    for i in range(14):
        middle = (i + 0.5) * width / 14 + draw.uniform(-4, 4)
        top = draw.uniform(70, 88)
        shirt, skin, hair = draw.choice(shirts), draw.choice(skins), draw.choice(hair_colours)
        fill(pixels, ((x - middle) / 17)**4 + ((y - top + 58) / 44)**4 < 1, shirt)
        if draw.random() < 0.5:
            for side in (-1, 1):
                arm = abs(x - middle - side * (17 + (y - top + 20) * 0.1)) < 4
                fill(pixels, arm & (y > top - 30) & (y < top + 30), skin)
        fill(pixels, ellipse(x, y, middle, top + 4, 16, 17), hair)
        fill(pixels, ellipse(x, y, middle, top - 2, 13, 14), skin)


def shops(pixels, seed):
    """Draws four lit shops in a row."""
    draw = np.random.default_rng(seed)
    wall_colours = draw.permutation(['coral', 'teal', 'yellow', 'violet', 'sky', 'pink'])
    for i in range(4):
        shop = pixels[:, i * 128:(i + 1) * 128]
        y, x = np.mgrid[0:128, 0:128]
        shop[:] = rgb(wall_colours[i])
        window = (x > 10) & (x < 80) & (y > 24) & (y < 80)
        fill(shop, (x > 6) & (x < 84) & (y > 20) & (y < 84), 'white')
        shop[window] = (rgb('#FFE9A8') * (0.8 + 0.2 * y / 80)[..., None])[window]
        for k in range(4):
            fill(shop,
                 ellipse(x, y, 20 + 17 * k, 31, 7, 7 + 6 * draw.random()) & window,
                 draw.choice(list(wall_colours)))
        fill(shop, (x > 90) & (x < 120) & (y < 84), 'white')
        fill(shop, (x > 94) & (x < 116) & (y < 80), 'navy')
        fill(shop, (x > 96) & (x < 114) & (y > 30) & (y < 76), 'glass')
        fill(shop, (y > 84) & (y < 104), 'white')
        fill(shop, (y > 84) & (y < 104) & (x // 16 % 2 == 0), 'red' if i % 2 else 'blue')
        fill(shop, y < 5, 'steel')


def fox(pixels):
    """Draws the champion's face."""
    y, x = np.mgrid[0:256, 0:256]
    pixels[:] = rgb('sky')
    fill(pixels, (np.arctan2(y - 120, x - 128) * 8 / np.pi % 2 < 1) * 0.35, 'white')
    for side in (-1, 1):
        ear = (y > 150) & (y < 240) & (abs(x - 128 - side * 62) < (240 - y) * 0.42)
        fill(pixels, ear, 'orange')
        fill(pixels, ear & (y < 215) & (abs(x - 128 - side * 62) < (215 - y) * 0.3), 'brown')
    fill(pixels, ellipse(x, y, 128, 118, 92, 80), 'orange')
    for side in (-1, 1):
        fill(pixels, ellipse(x, y, 128 + side * 42, 82, 48, 40), 'cream')
        fill(pixels, ellipse(x, y, 128 + side * 36, 132, 17, 24), 'white')
        fill(pixels, ellipse(x, y, 128 + side * 32, 130, 10, 16), 'ink')
        fill(pixels, ellipse(x, y, 128 + side * 30, 137, 4, 5), 'white')
    fill(pixels, ellipse(x, y, 128, 100, 15, 11), 'ink')
    fill(pixels, ellipse(x, y, 128, 74, 26, 14) & (y < 76), 'red')


def paint(**replacements):
    """Makes the texture; panels can only be made after this.

    A track can replace any tile, with a drawing function or the arguments of an advert.
    """
    texture = np.ones((SIZE, SIZE, 3))

    def text(*how):
        return lambda pixels: advert(pixels, *how)

    signs = [('start', 8, 1, start), ('crowd', 4, 1, crowd), ('shops', 4, 1, lambda p: shops(p, 2)),
             ('stores', 4, 1, lambda p: shops(p, 5)), ('left', 2, 1, lambda p: arrows(p, -1)),
             ('right', 2, 1, lambda p: arrows(p, 1)),
             ('turbo', 4, 1, text('TURBO POP', 'red', 'yellow', 'brown')),
             ('drift', 4, 1, text('DRIFT KING', 'violet', 'white', 'navy')),
             ('tyres', 4, 1, text('FOX TYRES', 'orange', 'white', 'brown')),
             ('bay', 4, 1, text('BAY CITY GP', 'teal', 'white', 'navy')),
             ('boost', 2, 1, text('BOOST!', 'yellow', 'red', 'white')),
             ('honk', 2, 1, text('HONK FM', 'navy', 'pink')),
             ('bridge', 4, 1, text('BAY BRIDGE  100 m', '#18A058', 'white')), ('fox', 2, 2, fox),
             ('ice', 2, 2, text('ICE\nCREAM', 'pink', 'white', 'red')),
             ('frog', 2, 2, text('FROG\nJUICE', 'mint', 'navy', 'white')),
             ('go', 2, 2, text('GO\nGO\nGO', 'blue', 'yellow', 'navy'))]
    column = row = 0
    for name, columns, rows, draw in signs:
        if column + columns > 8:
            column, row = 0, row + 1
        TILES[name] = column, row, columns, rows
        draw = replacements.get(name, draw)
        draw = draw if callable(draw) else text(*draw)
        draw(texture[row * CELL:(row + rows) * CELL, column * CELL:(column + columns) * CELL])
        column += columns
    textured_material('Signs', texture)
