"""The item box: a bright crate with a question mark on each side, in a frame of gold."""
import itertools

import modelling as art

SIZE = 1.4    # metres
COLOURS = ('#F5308F', '#1B8CFF', '#7A45F5')    # of the sides facing along x, y and z


def question_mark(height, is_distant):
    """The question mark's bow and dot, at this height above the x-y plane."""
    bow = [(-0.21, 0.15), (-0.15, 0.31), (0.02, 0.37), (0.19, 0.28), (0.19, 0.11), (0.02, -0.01), (0, -0.12)]
    if is_distant:
        return [art.tube([(x, y, height) for x, y in bow[::2]], 0.1, 3, 1),
                art.tube([(0, y, height) for y in (-0.28, -0.44)], 0.1, 3, 1)]
    ends = [(x, y, height) for x, y in (bow[0], bow[-1], (0, -0.36))]
    dot, faces = art.ball(0.09, 6, 4)
    return [art.tube([(x, y, height) for x, y in bow], 0.08, 5, 1)] + [
        ([[a + b for a, b in zip(point, end)] for point in dot], faces) for end in ends]


def without_inner_faces(shape, at):
    """Keeps the sides of an edge at this position that face away from the box's centre."""
    vertices, faces = shape
    return vertices, [face for face in faces
                      if sum(a * b for corner in face for a, b in zip(vertices[corner], at)) > 0]


def build(name, is_distant=False):
    box = art.Model(name)
    half = SIZE / 2
    box.add(art.box(SIZE, SIZE, SIZE), material='Glow',
            paint=lambda centre, normal: COLOURS[max(range(3), key=lambda axis: abs(normal[axis]))])
    for side, shape in itertools.product(range(4), question_mark(half, is_distant)):
        box.add(shape, '#FFFFFF', turn=(90, 0, 90 * side), material='Glow')
    for axis, (a, b) in itertools.product(range(3), itertools.product((-half, half), repeat=2)):
        size, at = [0.13, 0.13], [a, b]
        size.insert(axis, SIZE + 0.13)
        at.insert(axis, 0)
        edge = art.box(*size)
        if is_distant:
            edge = without_inner_faces(edge, at)
        box.add(edge, '#FFD23C' if axis == 2 else '#FFE97A', at=at, material='Glow')
    box.build()


def make():
    art.new_scene()
    build('Box')
    build('Box_LOD1', is_distant=True)
    art.export('Effects/ItemBox.glb')
