"""The desert's road: a paved way between painted walls, the tomb's floor, and the temple's.

See surfaces.py for the layout of the textures.
"""
import numpy as np

from surfaces import KERB, METRE, ROAD, SUPERSAMPLING, canvas, clouds, paint, save

LAPIS, GOLD, TURQUOISE, SAND = '#2747B8', '#FFC83C', '#22C4BE', '#F6C67E'


def slabs(face, joint, across=8, long=2.0):
    """Slabs, with each row offset by half a slab."""
    pixels, u, v, edge = canvas(face)
    row = np.floor(v / long)
    column = (u - ROAD) / (1 - 2 * ROAD) * across + row % 2 / 2
    pixels *= (1 + 0.055 * np.sin(row * 12.9 + np.floor(column) * 7.3) +
               0.03 * clouds(pixels, (32, 32)))[..., None]
    paint(pixels, (v % long < 0.1) | (column % 1 < 0.04), joint, 0.7)
    return pixels, u, v, edge


def kerbs(pixels, v, edge, colour=LAPIS, other=GOLD):
    paint(pixels, edge < ROAD, colour)
    paint(pixels, (edge < ROAD) & (v % 4 >= 2), other)
    paint(pixels, np.abs(edge - ROAD) < 0.1 * METRE, 'cream')
    paint(pixels, edge < KERB, SAND)


def drifts(pixels, edge, reach):
    """Sand blown in from the sides."""
    depth = ROAD + reach * METRE * (0.4 + clouds(pixels, (4, 4)) + 0.3 * clouds(pixels, (16, 16))) - edge
    paint(pixels, np.clip(depth / METRE, 0, 1), SAND, 0.75)


def diamonds(u, v, width):
    """Soft-edged diamonds along the middle, one every 8 m."""
    return np.clip((1 - np.abs(u - 0.5) / (width * METRE) - np.abs(v % 8 - 4) / (1 + width)) * width * 16, 0, 1)


def paving():
    pixels, u, v, edge = slabs('#CCA088', '#8A5C58')
    drifts(pixels, edge, 1.2)
    paint(pixels, diamonds(u, v, 0.45), 'cream', 0.9)
    kerbs(pixels, v, edge)
    return pixels, u, v, edge


def broken():
    pixels, _, v, edge = slabs('#C49478', '#4E3040', 11, 4 / 3)
    holes = clouds(pixels, (16, 16)) + 0.3 * clouds(pixels, (64, 64))
    paint(pixels, np.roll(holes, 5 * SUPERSAMPLING, 0) > 0.5, '#D8AC90')
    paint(pixels, holes > 0.5, '#5E3A44')
    drifts(pixels, edge, 1.8)
    kerbs(pixels, v, edge, 'brown')
    return pixels


def tomb():
    """A dark floor with gold, and the sand that karts throw up there. Rolling rocks keep their grooves clear."""
    pixels, u, v, edge = slabs('#564A96', '#2A2458')
    groove = np.abs(np.abs(u - 0.5) - 0.285)
    paint(pixels, groove < 0.075, '#3A2440')
    paint(pixels, (groove < 0.075) & (groove > 0.06) & (v % 2 < 1), 'orange')
    paint(pixels, diamonds(u, v, 0.9), GOLD)
    paint(pixels, diamonds(u, v, 0.4), TURQUOISE)
    heaps = clouds(pixels, (4, 6)) + 0.4 * clouds(pixels, (16, 16))
    sand = np.clip(6 * heaps + 2.6, 0, 1) * (groove > 0.075)
    paint(pixels, sand, '#FFD070', 0.95)
    paint(pixels, sand * ((v + 0.5 * heaps) % 1 < 0.3), '#E0A048', 0.7)
    kerbs(pixels, v, edge, '#1E1A44')
    return pixels


def temple():
    pixels, u, v, edge = slabs('#2FB0B4', '#E8F4E0', 5)
    paint(pixels, (np.abs(u - 0.5) < 0.12) & ((v + np.abs(u - 0.5) * 14) % 8 < 1.3), GOLD)
    kerbs(pixels, v, edge, 'cream')
    return pixels


def start_line():
    pixels, u, v, edge = paving()
    squares = (np.floor((u - 0.5) / METRE * 1.5) + np.floor(v * 1.5)) % 2 == 0
    paint(pixels, (edge > ROAD) & squares, 'ink')
    paint(pixels, (edge > ROAD) & ~squares, 'white')
    return pixels


def jump():
    pixels, u, v, edge = paving()
    paint(pixels, edge > ROAD, LAPIS)
    paint(pixels, (edge > ROAD) & ((v + np.abs(u - 0.5) / METRE * 0.7) % 4 < 1.8), GOLD)
    return pixels


def wall(stone, teeth, between):
    """Blocks of 4 m with a band of painted teeth. From left to right, the texture has the wall's face, top and back."""
    pixels, u, v, edge = canvas(stone, 128, 512)
    band = (edge - 0.1) / 0.2
    is_band = (band > 0) & (band < 1)
    paint(pixels, is_band, between)
    paint(pixels, is_band & (np.abs(v % 2 - 1) > band), teeth)
    paint(pixels, np.abs(np.abs(band - 0.5) - 0.55) < 0.06, '#C8482E')
    pixels *= np.where(v % 4 < 0.1, 0.7, 1)[..., None]
    return pixels


def make():
    textures = dict(Paving=paving()[0], Broken=broken(), Tomb=tomb(), Temple=temple(), Start=start_line(),
                    Jump=jump(), Wall=wall('#FFE2AC', TURQUOISE, 'cream'), Gold=wall(GOLD, LAPIS, GOLD))
    for name, pixels in textures.items():
        save('J_04_' + name, pixels)
