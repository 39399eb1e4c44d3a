"""The item box: a bright crate with a question mark on each side, in a frame of gold."""
import itertools

import modelling as art

SIZE = 1.4    # metres
COLOURS = ('#F5308F', '#1B8CFF', '#7A45F5')    # of the sides facing along x, y and z


def question_mark(height):
    """The question mark's bow and dot, at this height above the x-y plane."""
    bow = [(-0.21, 0.15), (-0.15, 0.31), (0.02, 0.37), (0.19, 0.28), (0.19, 0.11), (0.02, -0.01), (0, -0.12)]
    ends = [(x, y, height) for x, y in (bow[0], bow[-1], (0, -0.36))]
    dot, faces = art.ball(0.09, 6, 4)
    return [art.tube([(x, y, height) for x, y in bow], 0.08, 5, 1)] + [
        ([[a + b for a, b in zip(point, end)] for point in dot], faces) for end in ends]


def make():
    art.new_scene()
    box = art.Model('Box')
    half = SIZE / 2
    box.add(art.box(SIZE, SIZE, SIZE), material='Glow',
            paint=lambda centre, normal: COLOURS[max(range(3), key=lambda axis: abs(normal[axis]))])
    for side, shape in itertools.product(range(4), question_mark(half)):
        box.add(shape, '#FFFFFF', turn=(90, 0, 90 * side), material='Glow')
    for axis, (a, b) in itertools.product(range(3), itertools.product((-half, half), repeat=2)):
        size, at = [0.13, 0.13], [a, b]
        size.insert(axis, SIZE + 0.13)
        at.insert(axis, 0)
        box.add(art.box(*size), '#FFD23C' if axis == 2 else '#FFE97A', at=at, material='Glow')
    box.build()
    art.export('Effects/ItemBox.glb')
