"""The stadium's road: red running lanes between padded walls, and the school's blue course.

See surfaces.py for the layout of the textures.
"""
import numpy as np

from surfaces import KERB, METRE, ROAD, canvas, clouds, paint, save

LANES = 8


def kerbs(pixels, v, edge, colour, other):
    paint(pixels, edge < ROAD, colour)
    paint(pixels, (edge < ROAD) & ((v + edge / METRE) % 4 < 2), other)
    paint(pixels, abs(edge - ROAD) < 0.1 * METRE, 'white')
    paint(pixels, edge < KERB, 'navy')


def lanes():
    pixels, u, v, edge = canvas('#D8604E', 1024, 256)
    lane = (u - ROAD) / (1 - 2 * ROAD) * LANES
    paint(pixels, np.floor(lane) % 2 == 0, '#C85246')
    pixels *= (1 + 0.035 * clouds(pixels, (8, 32)))[..., None]
    paint(pixels, abs((lane + 0.5) % 1 - 0.5) < 0.035, 'cream', 0.95)
    paint(pixels, ((v + 2 * np.floor(lane)) % 16 < 0.3) & (abs(lane % 1 - 0.5) < 0.3), 'cream', 0.9)
    kerbs(pixels, v, edge, 'white', 'blue')
    return pixels


def start_line():
    pixels, u, v, edge = canvas('white')
    paint(pixels, (np.floor((u - 0.5) / METRE * 1.5) + np.floor(v * 1.5)) % 2 == 0, 'ink')
    kerbs(pixels, v, edge, 'white', 'blue')
    return pixels


def course(marks):
    """marks(metres to the right, metres along) yields masks with their colours and strengths."""
    pixels, u, v, edge = canvas('#587FC2')
    pixels *= (1 + 0.035 * clouds(pixels, (8, 16)))[..., None]
    for mark in marks((u - 0.5) / METRE, v):
        paint(pixels, *mark)
    kerbs(pixels, v, edge, 'yellow', 'navy')
    # Outside the kerbs: green, like the grass strips beside the road.
    paint(pixels, edge < KERB, '#6CC94A')
    return pixels


def dashes(x, v):
    yield (abs(abs(x) - 2.6) < 0.1) & (v % 8 < 4), 'white', 0.9


def arrow(direction):
    """An arrow that bends right (1) or left (-1), stretched because it is seen at a low angle."""
    def marks(x, v):
        yield from dashes(x * 0.6, v)
        x = x * direction
        shaft = (abs(x + 1.2) < 0.45) & (v > 1) & (v < 11) | (abs(x + 0.5) < 1) & (abs(v - 10) <
                                                                                   1.1)
        yield shaft | (x > 0.4) & (abs(v - 10) < (2.3 - x) * 1.9), '#D8E2F4', 0.8

    return marks


def skids(x, v):
    """Tyre marks left by the pupils."""
    for i, middle in enumerate((-4.6, -3.5, -1.4, -0.3, 2.2, 3.3)):
        swing = 0.5 * np.sin(np.pi * v / 8 + i // 2 * 2)
        yield abs(x - middle - swing) < 0.16, 'navy', 0.22 + 0.16 * np.sin(np.pi * v / 8 + i)
    yield (abs(x - 5.8) < 0.9) & ((v + x * 1.6) % 4 < 1.4), 'white', 0.85


def pads():
    """Cushions of two metres, below a strip of lamps."""
    pixels, u, v, _ = canvas('violet', 128, 512)
    paint(pixels, v % 8 < 4, '#3B4FD8')
    pixels *= (0.8 + 0.3 * np.sin(np.pi * (v % 2) / 2)**0.4)[..., None]
    paint(pixels, (u < 0.3) & ((v + abs(u - 0.16) * 4) % 4 > 3.3), 'yellow')
    paint(pixels, (u > 0.32) & (u < 0.68), '#9FF4FF')
    return pixels


def tyres():
    """Stacks of three tyres, alternately two red and two white ones."""
    pixels, u, v, _ = canvas('white', 128, 512)
    paint(pixels, v % 4 < 2, 'red')
    pixels *= (0.45 + 0.55 * (np.sin(np.pi * (v % 1)) * np.sin(np.pi * (u * 9 % 1)))**0.35)[...,
                                                                                            None]
    paint(pixels, ((u - 0.5) / 0.09)**2 + ((v % 1 - 0.5) / 0.27)**2 < 1, 'tyre')
    return pixels


def make():
    textures = dict(Lanes=lanes(), Start=start_line(), School=course(dashes),
                    Left=course(arrow(-1)), Right=course(arrow(1)), Drift=course(skids),
                    Pads=pads(), Tyres=tyres())
    for name, pixels in textures.items():
        save('J_05_' + name, pixels)
