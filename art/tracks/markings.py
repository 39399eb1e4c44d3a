"""Markings painted on the road below volumes, which show drivers from afar what a volume does.

A texture spans the volume's width, and 16 m along the road.
"""
import numpy as np

from surfaces import LENGTH, SUPERSAMPLING, canvas, clouds, paint, save

_, U, V, EDGE = canvas('white')


def plain(name, grain=0.04):
    pixels = canvas(name)[0]
    return pixels * (1 + grain * clouds(pixels, (16, 16)))[..., None]


def grass():
    pixels = plain('#6CC94A', 0.07)
    paint(pixels, V % 8 < 4, '#8ADC5E', 0.7)
    return pixels


def sand():
    pixels = plain('#F6CE82')
    paint(pixels, (V + 0.7 * clouds(pixels, (4, 6))) % 1.6 < 0.45, '#DDA458', 0.7)
    return pixels


def stones(face, joint, rows=8, columns=8):
    """Slabs, with each row offset by half a slab."""
    along = V / LENGTH * rows
    across = U * columns + np.floor(along) % 2 / 2
    pixels = plain(face)
    pixels *= (1 + 0.07 * np.sin(np.floor(along) * 12.9 + np.floor(across % columns) * 7.3))[..., None]
    paint(pixels, (along % 1 < 0.12) | (across % 1 < 0.09), joint)
    return pixels


def bumps():
    pixels = plain('#A8764E', 0.12)
    lumps = clouds(pixels, (14, 10))
    paint(pixels, np.roll(lumps, 8 * SUPERSAMPLING, 0) > 0.3, '#5E3A26')
    paint(pixels, lumps > 0.3, '#D0A070')
    return with_warning_edge(pixels)


def mud():
    pixels = plain('#6B4630', 0.15)
    paint(pixels, abs(clouds(pixels, (8, 4))) < 0.08, '#94683F')
    return with_warning_edge(pixels)


def with_warning_edge(pixels):
    paint(pixels, EDGE < 0.05, 'yellow')
    paint(pixels, (EDGE < 0.05) & (V % 2 < 1), 'ink')
    return pixels


def water():
    pixels = plain('#46CFEA', 0.06)
    paint(pixels, abs(clouds(pixels, (10, 8)) + 0.4 * clouds(pixels, (15, 16))) < 0.09, '#E8FFFF')
    paint(pixels, EDGE < 0.025 + 0.015 * clouds(pixels, (16, 2)), 'white')
    return pixels


def chevrons(ground, mark, lanes=1, spacing=8):
    pixels = plain(ground, 0.02)
    paint(pixels, (V + abs(U * lanes % 1 - 0.5) * spacing * 0.8) % spacing < spacing * 0.3, mark)
    paint(pixels, EDGE < 0.03, 'white')
    return pixels


def gauge():
    """Bolts of lightning."""
    pixels = plain('#2B4FD0', 0.03)
    along = V % 8 / 8
    middle = 0.5 + 0.5 * (along - 0.5) + np.where(along < 0.5, 0.12, -0.12)
    paint(pixels, abs(U - middle) < 0.2 * np.clip(1 - abs(along - 0.5) / 0.42, 0, 1), '#6FF3FF')
    paint(pixels, EDGE < 0.05, '#6FF3FF')
    return pixels


def limit():
    pixels = stones('#D9C8B8', '#B09C8C')
    paint(pixels, (V % 8 < 0.8) | (EDGE < 0.04), 'red')
    return pixels


def make():
    textures = dict(RoadGrass=grass(), MarkSand=sand(), MarkStone=stones('#C9B49A', '#7D6A58'),
                    MarkBumpy=bumps(), MarkSlow=mud(), MarkWater=water(), MarkGauge=gauge(),
                    MarkSuction=chevrons('violet', '#E0C8FF', 3, 4), MarkLimit=limit(),
                    MarkFast=chevrons('orange', 'yellow'), MarkForced=chevrons('blue', 'white', 2))
    for name, pixels in textures.items():
        save(name, pixels)
