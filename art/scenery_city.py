"""Houses and street furniture. All models face south."""
import math
import random

import numpy as np

from modelling import Model, bake_occlusion, ball, box, tube
from scenery import Piece, joined, textured_material
from scenery_signs import board, panel

FLOOR_HEIGHT = 3.0    # metres from floor to floor, and from window to window
SHOP_HEIGHT = 4.4    # height of the shops at a tower's foot


def finish(model, sharp=40, reach=2.5, strength=0.5, ground=0.0):
    """Builds a model with baked shading in corners and at the ground."""
    obj = model.build(sharp=sharp)
    bake_occlusion([obj], reach=reach, strength=strength, ground=ground, rays=24)
    return Piece.of(obj)


def facade_picture(size=256):
    """Makes the facade texture: four by four windows, twelve metres wide, most reflecting the sky,
    some lit."""
    draw = np.random.default_rng(6)
    pixels = np.ones((size, size, 3))
    cell = size // 4
    glass, sky = np.array([0.25, 0.60, 0.95]), np.array([0.66, 0.95, 1.0])
    for row in range(4):
        for column in range(4):
            y, x = row * cell, column * cell
            pixels[y:y + 5, x:x + cell] *= 0.88    # a darker strip between storeys
            pixels[y + cell // 4:y + cell - 6, x + 9:x + cell - 9] = 1
            inner = pixels[y + cell // 4 + 4:y + cell - 10, x + 13:x + cell - 13]
            share = np.linspace(0, 1, inner.shape[0])[:, None, None]
            inner[:] = glass * (1 - share) + sky * share
            if draw.random() < 0.25:
                inner[:] = np.array([1, 0.9, 0.5]) * (0.9 + 0.1 * share)
            elif draw.random() < 0.35:
                inner[inner.shape[0] // 2:] = 1    # a half-closed window blind
            inner[:, inner.shape[1] // 2 - 1:inner.shape[1] // 2 + 1] = 0.9
    textured_material('Facade', pixels)


def house_sides(width, depth):
    """Returns the four sides of a house: rotation, length, and distance from the middle."""
    return (0, width, depth / 2), (90, depth, width / 2), (180, width, depth / 2), (270, depth,
                                                                                    width / 2)


def spin(degrees, x, y, z):
    c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return x * c - y * s, x * s + y * c, z


def tower(width, depth, floors, wall, accent, top='flat', advert=None):
    """A tower with shops below, then one or two blocks with the given numbers of floors, each
    narrower than the one below."""
    model = Model('Tower')
    model.add(box(width + 0.4, depth + 0.4, SHOP_HEIGHT), 'cream', at=(0, 0, SHOP_HEIGHT / 2 - 0.1))
    model.add(box(width + 2.4, depth + 2.4, 0.35), accent, at=(0, 0, SHOP_HEIGHT))
    bottom = SHOP_HEIGHT
    for count in floors:
        height = FLOOR_HEIGHT * count
        model.add(box(width, depth, height), wall, at=(0, 0, bottom + height / 2),
                  material='Facade')
        bottom += height
        model.add(box(width + 0.7, depth + 0.7, 0.8), accent, at=(0, 0, bottom + 0.3))
        if count is not floors[-1]:
            width, depth = width * 0.74, depth * 0.74
    tip = bottom
    if top == 'pyramid':
        model.add(box(width, depth, width * 0.7, 0.05), accent, at=(0, 0, bottom + width * 0.35))
        tip += width * 0.7
    elif top == 'dome':
        model.add(ball(width * 0.42, 10, 6), accent, at=(0, 0, bottom + 0.6))
        tip += width * 0.42
    if sum(floors) > 9:
        model.add(tube([(0, 0, tip - 0.5), (0, 0, tip + 7)], lambda t: 0.3 - 0.2 * t, 5, 1))
        model.add(ball(0.5, 6, 4), 'red', at=(0, 0, tip + 7), material='Glow')
    pieces = [Piece.of(model.build(sharp=40))]
    first_width, first_depth = np.ptp(pieces[0].points, 0)[:2] - 2.4
    for i, (turn, length, away) in enumerate(house_sides(first_width, first_depth)):
        shops = panel('shops' if i % 2 else 'stores', length, SHOP_HEIGHT - 0.4)
        pieces.append(shops.placed(spin(turn, 0, -away - 0.25, SHOP_HEIGHT / 2), turn))
    if advert:
        sign = board(advert, width * 0.95, sides=2)
        pieces.append(sign.placed((0, -depth * 0.3, bottom + 1 + np.ptp(sign.points[:, 2]) / 2)))
    return joined(pieces)


def skyline():
    """A town on the horizon, blue with distance."""
    draw = random.Random(3)
    model = Model('Skyline')
    for i in range(16):
        height = draw.uniform(18, 75) * (1 - abs(i - 7.5) / 11)
        model.add(box(draw.uniform(12, 20), 12, height), ('#8FB9EC', '#A3C7F2', '#B8D5F7')[i % 3],
                  at=((i - 7.5) * 15, draw.uniform(-20, 20), height / 2), material='Glow')
    return Piece.of(model.build())


def light_walls(placed, sun):
    """Bakes light into the walls, which are drawn unlit because their windows shine.

    `sun` is the direction in which sunlight travels on the map. Walls that face away from the sun are
    darker, and so is the base of every wall. Returns the walls' points.
    """
    is_wall = np.repeat([slot == 'Facade' for slot in placed.slots],
                        [len(face) for face in placed.faces])
    vertex_indices = np.array([i for face in placed.faces for i in face])[is_wall]
    away = np.clip(placed.normals[is_wall, :2] @ sun / np.linalg.norm(sun) * 2 + 0.5, 0, 1)
    high = np.clip((placed.points[vertex_indices, 2] - placed.points[:, 2].min()) / 16, 0, 1)
    for dark, share in ((np.array((0.66, 0.64, 0.84)), away), (np.array(
        (0.8, 0.78, 0.92)), 1 - high)):
        placed.colours[is_wall, :3] *= 1 - (1 - dark) * share[:, None]
    return placed.points[vertex_indices]


def lamp():
    """A street lamp that leans over to the south."""
    model = Model('Lamp')
    model.add(box(0.5, 0.5, 0.7, 0.7), 'navy', at=(0, 0, 0.35))
    model.add(tube([(0, 0, 0), (0, 0, 5.6), (0, -0.7, 6.9), (0, -2.2, 7.1)], 0.1, 4, 2), 'navy')
    model.add(box(0.5, 1.2, 0.22), 'navy', at=(0, -2.5, 7.15))
    model.add(box(0.4, 1.0, 0.1), '#FFF3B8', at=(0, -2.5, 7.0), material='Glow')
    return finish(model)


def flag(colour):
    model = Model('Flag')
    model.add(tube([(0, 0, 0), (0, 0, 7)], 0.1, 4, 1), 'white')
    model.add(ball(0.22, 6, 4), 'yellow', at=(0, 0, 7.1))
    cloth = [(0, 0, 6.8), (1.1, 0.25, 6.6), (2.6, -0.1, 6.0), (1.1, 0.25, 5.3), (0, 0, 5.0)]
    model.add((cloth, [(4, 3, 2, 1, 0)]), colour, material='Cloth')
    return finish(model)


def advert(tile, width=7.0):
    """A low board for the roadside."""
    sign = board(tile, width, 1.5)
    return sign.placed((0, 0, 1.35))


def arrow(direction):
    """An arrow sign for a bend: 'left' or 'right'."""
    model = Model('Arrow')
    for x in (-1.4, 1.4):
        model.add(box(0.25, 0.25, 2.2), 'white', at=(x, 0.25, 0.9))
    return joined([finish(model), board(direction, 3.8, 1.75).placed((0, 0, 2.2))])


def billboard(tile):
    model = Model('Billboard')
    for x in (-2.5, 2.5):
        model.add(box(0.5, 0.5, 8), 'steel', at=(x, 0.5, 3.5))
    return joined([finish(model), board(tile, 9, depth=0.5).placed((0, 0, 9))])


def planter(colour='coral'):
    """A round tree in a tub, for pavements."""
    model = Model('Planter')
    model.add(box(1.7, 1.7, 0.9, 1.15), colour, at=(0, 0, 0.45))
    model.add(box(0.25, 0.25, 1.5), '#9B6446', at=(0, 0, 1.5))
    model.add(ball(1.15, 8, 5), '#57C462', at=(0, 0, 2.9))
    return finish(model, sharp=60)


def parked_car(colour):
    model = Model('Car')
    model.add(box(1.9, 4.2, 0.8, 0.94), colour, at=(0, 0, 0.75))
    model.add(box(1.7, 2.3, 0.75, 0.72), 'glass', at=(0, 0.2, 1.5))
    model.add(box(1.3, 1.7, 0.12), colour, at=(0, 0.2, 1.92))
    for x in (-0.9, 0.9):
        for y in (-1.3, 1.3):
            model.add(box(0.3, 0.8, 0.8), 'tyre', at=(x, y, 0.4))
    for x in (-0.6, 0.6):
        model.add(box(0.4, 0.1, 0.25), '#FFF6C8', at=(x, -2.08, 0.85), material='Glow')
    return finish(model)


def grandstand(width=24.0, rows=6):
    model = Model('Grandstand')
    deep = rows * 1.5
    model.add(box(width, 1.0, 2.3), 'blue', at=(0, 0, 1.05))
    model.add(box(width + 1, 0.5, 12.5), 'violet', at=(0, deep + 1, 6))
    for x in (-width / 2, 0, width / 2):
        model.add(box(0.45, 0.45, 13), 'white', at=(x, deep * 0.7, 6.5))
    for side in (-1, 1):
        wall = [(0, 0, 0), (0, deep, 0), (0, deep, 9.5), (0, 0.4, 2.8)]
        model.add((wall, [(0, 1, 2, 3)]), 'sky', at=(side * (width / 2 + 0.1), 0, 0),
                  material='Cloth')
    for i in range(6):
        model.add(box(width / 6 + 0.35, deep + 4, 0.45), 'white' if i % 2 else 'red',
                  at=((i - 2.5) * (width / 6 + 0.33), deep / 2, 13), turn=(-7, 0, 0))
    third = width / 3
    pieces = [finish(model, strength=0.35)]
    for i, name in enumerate(('bay', 'turbo', 'drift')):
        place = (i - 1) * third
        pieces.append(panel(name, third, 2.2).placed((place, -0.53, 1.1)))
        pieces += [
            panel('crowd', third, 1.95).placed((place, 0.55 + row * 1.5, 3.0 + row * 1.15))
            for row in range(rows)
        ]
    return joined(pieces)
