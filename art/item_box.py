"""The item box: a bright crate with a question mark on each side, in a frame of gold."""
import itertools

import modelling as art

SIZE = 1.3    # metres
SIDES = {    # how a side is turned to face its way, and its colour
    (90, 0, 0): '#FF4FA3', (90, 0, 90): '#2FA8FF', (90, 0, 180): '#8A5CFF',
    (90, 0, 270): '#18C98B', (0, 0, 0): '#FF8A24', (180, 0, 0): '#FF8A24',
}


def question_mark(height):
    """Its bow and its dot, lying so high above the x-y plane."""
    bow = [(-0.21, 0.15), (-0.15, 0.31), (0.02, 0.37), (0.19, 0.28), (0.19, 0.11), (0.02, -0.01), (0, -0.12)]
    ends = [(x, y, height) for x, y in (bow[0], bow[-1], (0, -0.36))]
    dot, faces = art.ball(0.09, 6, 4)
    return [art.tube([(x, y, height) for x, y in bow], 0.08, 5, 1)] + [
        ([[a + b for a, b in zip(point, end)] for point in dot], faces) for end in ends]


def make():
    art.new_scene()
    box = art.Model('Box')
    half = SIZE / 2
    for turn, colour in SIDES.items():
        side = [(-half, -half, half), (half, -half, half), (half, half, half), (-half, half, half)]
        box.add((side + [(0, 0, 0)], [(0, 1, 2, 3)] + [(k, (k + 1) % 4, 4) for k in range(4)]), colour,
                turn=turn, material='Glow')
        if turn[0] == 90:
            for shape in question_mark(half):
                box.add(shape, '#FFFFFF', turn=turn, material='Glow')
    for axis, (a, b) in itertools.product(range(3), itertools.product((-half, half), repeat=2)):
        size, at = [0.17, 0.17], [a, b]
        size.insert(axis, SIZE + 0.17)
        at.insert(axis, 0)
        box.add(art.box(*size), '#FFD23C' if axis == 2 else '#FFE97A', at=at, material='Glow')
    box.build()
    art.export('Effects/ItemBox.glb')
