"""The island's road: a boardwalk between bamboo, the painted cliff wall, and the water slide.

See surfaces.py for the layout of the textures.
"""
import numpy as np

from surfaces import KERB, LENGTH, METRE, ROAD, canvas, clouds, paint, save


def kerbs(pixels, v, edge, colour, other):
    paint(pixels, (edge < ROAD) & (v % 4 < 2), colour)
    paint(pixels, (edge < ROAD) & (v % 4 >= 2), other)
    pixels *= np.where(np.abs(edge - ROAD) < 0.08 * METRE, 0.7, 1)[..., None]
    paint(pixels, edge < KERB, '#A8744A')


def planks():
    pixels, u, v, edge = canvas('#DDAA6E')
    row = np.floor(v)
    along = u * 3 + row * 0.37
    pixels *= (1 + 0.07 * np.sin(row * 12.9 + np.floor(along) * 4.1) +
               0.04 * clouds(pixels, (128, 8)))[..., None]
    paint(pixels, (v % 1 < 0.09) | (along % 1 < 0.008), '#96603A', 0.75)
    paint(pixels, (np.abs(u - 0.5) < 0.16 * METRE) & (v % 8 < 3), 'cream', 0.8)
    kerbs(pixels, v, edge, 'teal', 'white')
    return pixels, u, v, edge


def start_line():
    pixels, u, v, edge = planks()
    squares = (np.floor((u - 0.5) / METRE * 1.5) + np.floor(v * 1.5)) % 2 == 0
    paint(pixels, (edge > ROAD) & squares, 'ink')
    paint(pixels, (edge > ROAD) & ~squares, 'white')
    return pixels


def jump():
    pixels, u, v, edge = planks()
    paint(pixels, edge > ROAD, 'coral')
    paint(pixels, (edge > ROAD) & ((v + np.abs(u - 0.5) / METRE * 0.7) % 4 < 1.8), 'cream')
    return pixels


def wall():
    """Layers of red rock, with a zigzag showing the way."""
    pixels, u, v, edge = canvas('#D9774F', 1024, 256)
    layers = np.sin(u * 55 + 2.2 * clouds(pixels, (4, 8)))
    paint(pixels, np.clip(4 * layers - 1.3, 0, 1), '#EE9C68', 0.8)
    paint(pixels, np.clip(-6 * layers - 4.3, 0, 1), '#B25A42', 0.7)
    zigzag = np.abs(v % 4 - 2) / 2 * 0.03
    for middle in (0.2, 0.485):
        paint(pixels, np.abs(u - middle - zigzag) < 0.008, 'cream')
    kerbs(pixels, v, edge, 'yellow', 'brown')
    return pixels


def slide():
    """Coloured rings, and water running along the floor between white rims."""
    pixels, u, v, _ = canvas('#7FE0FF', 2048, 256)
    for at, name in ((0, 'white'), (1, 'yellow'), (2, 'white'), (8, 'white'), (9, '#FF7AB8'), (10, 'white')):
        paint(pixels, (v >= at) & (v < at + 1), name)
    paint(pixels, (np.abs(u * 8 % 1 - 0.5) < 0.1) & (np.abs(v % 8 - 5.5) < 1.2), '#E8FFFF')

    x, angle = (u - 0.5) * 46, v / LENGTH * 2 * np.pi    # x: metres from the middle
    shore = 3.7 + 0.25 * np.sin(2 * angle + np.sign(x)) + 0.12 * np.sin(5 * angle - 2 * np.sign(x))
    for reach, name in ((0.45, 'white'), (0, '#1FA8F0'), (-0.9, '#1597E6')):
        paint(pixels, np.abs(x) < shore + reach, name)
    for i in range(13):    # foam, in lines that taper at both ends
        along = (v - 5 * i + 8) % LENGTH - 8
        line = (i * 8 % 13 - 6) * 0.48 + 0.12 * np.sin(2 * angle + i)
        paint(pixels, np.abs(x - line) < 0.11 * (1 - (along / (2.2 + i % 3))**2), ('white', '#8FE6FF')[i % 2])
    return pixels


def slide_rim():
    pixels, _, v, _ = canvas('yellow', 16, 256)
    paint(pixels, v >= 8, '#FF5F9E')
    paint(pixels, v % 8 < 0.7, 'white')
    return pixels


def bamboo():
    """Stacked bamboo poles, tied together every four metres."""
    pixels, u, v, _ = canvas('#C9D45C', 128, 512)
    pole = np.floor(u * 7.5)
    paint(pixels, pole % 2 == 0, '#8FC24A')
    pixels *= (0.72 + 0.28 * np.sin(np.pi * (u * 7.5 % 1)))[..., None]
    paint(pixels, (v + pole * 0.6) % 1.6 < 0.07, '#5E7F2E')
    paint(pixels, v % 4 < 0.35, 'brown')
    return pixels


def make():
    textures = dict(Planks=planks()[0], Start=start_line(), Jump=jump(), Wall=wall(), Slide=slide(),
                    SlideRim=slide_rim(), Bamboo=bamboo())
    for name, pixels in textures.items():
        save('J_01_' + name, pixels)
