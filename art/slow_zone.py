"""A patch of sand on the road, 4.5 x 7 m. It only brakes karts that exceed their top speed."""
import math

import modelling as art

ROWS, COLUMNS = 22, 8
LENGTH, WIDTH = 7.0, 4.5


def half_width(share):
    """Returns half the patch's width: round at both ends and uneven between. share runs from 0 to 1
    along the patch."""
    return WIDTH / 2 * (1 - abs(2 * share - 1)**3.5)**0.5 * (0.92 + 0.08 * math.sin(11 * share))


def sand():
    """A low heap with ripples across the road: every second row of points is a crest."""
    points, faces = [], []
    for row in range(ROWS + 1):
        share = row / ROWS
        for column in range(COLUMNS + 1):
            side = 2 * column / COLUMNS - 1
            x = side * half_width(share)
            y = (share - 0.5) * LENGTH + 0.16 * math.sin(2.3 * x + 1) * math.sin(math.pi * share)
            inside = (1 - side**4) * (1 - abs(2 * share - 1)**4)
            points.append((x, y, 0.1 * inside - 0.015 + 0.045 * inside * (row % 2)))
    for row in range(ROWS):
        for column in range(COLUMNS):
            a = row * (COLUMNS + 1) + column
            faces.append((a, a + 1, a + COLUMNS + 2, a + COLUMNS + 1))
    return points, faces


def make():
    art.new_scene()
    patch = art.Model('Sand')
    # The side of each ripple that faces the driver is darker.
    patch.add(sand(), paint=lambda centre, normal: '#F0BC68' if normal.y > 0.05 else '#FFD98A')
    patch.build()
    art.export('Effects/SlowZone.glb')
