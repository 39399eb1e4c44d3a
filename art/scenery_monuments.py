"""Monuments of the pharaohs: pyramids, gates, statues, and the paintings on their walls. All models face south."""
import numpy as np

from modelling import Model, ball, box, lathe, loft, rgb, tube
from scenery import joined, textured_material
from scenery_city import finish
from scenery_signs import fill, panel

STONE, PALE, RUST = '#F0C084', '#FFE2B0', '#C8482E'
LAPIS, GOLD, TURQUOISE, BLACK = '#2747B8', '#FFC83C', '#22C4BE', '#2C2850'


def is_in_oval(x, y, middle, top, wide, tall):
    return ((x - middle) / wide)**2 + ((y - top) / tall)**2 < 1


def stroke(x, y, start, end, width):
    dx, dy = end[0] - start[0], end[1] - start[1]
    share = np.clip(((x - start[0]) * dx + (y - start[1]) * dy) / (dx * dx + dy * dy), 0, 1)
    return np.hypot(x - start[0] - share * dx, y - start[1] - share * dy) < width


def glyphs(x, y):
    """Returns which pixels each of the hieroglyphs covers: key, eye, bird, water, sun and beetle. x and y run from -1
    to 1."""
    def line(*points):
        return np.any([stroke(x, y, a, b, 0.1) for a, b in zip(points, points[1:])], 0)

    def hoop(top, wide, tall):
        return is_in_oval(x, y, 0, top, wide, tall) & ~is_in_oval(x, y, 0, top, wide - 0.16, tall - 0.16)

    return [
        hoop(0.4, 0.36, 0.42) | line((0, 0), (0, -0.75)) | line((-0.45, -0.05), (0.45, -0.05)),
        hoop(0.2, 0.8, 0.42) | is_in_oval(x, y, 0, 0.2, 0.2, 0.25) | line((-0.2, -0.2), (-0.2, -0.65)) |
        line((0, -0.2), (0.45, -0.6), (0.65, -0.4)),
        stroke(x, y, (0.15, 0.1), (-0.25, -0.15), 0.28) | is_in_oval(x, y, 0.3, 0.52, 0.24, 0.22) |
        line((0.3, 0.5), (0.68, 0.45)) | line((-0.3, -0.2), (-0.7, -0.5)) | line((0, 0), (0, -0.72), (0.3, -0.72)),
        (abs(x) < 0.75) & (abs(abs(y) - 0.2 - abs(x * 2 % 1 - 0.5) * 0.5) < 0.12),
        hoop(0, 0.62, 0.62) | is_in_oval(x, y, 0, 0, 0.2, 0.2),
        is_in_oval(x, y, 0, -0.1, 0.35, 0.5) | is_in_oval(x, y, 0, 0.5, 0.2, 0.2) | line((-0.6, 0.5), (0.6, -0.6)) |
        line((0.6, 0.5), (-0.6, -0.6))
    ]


def walker(pixels, skin, dress):
    """Draws a figure with a staff, seen from the side."""
    y, x = np.mgrid[0:pixels.shape[0], 0:pixels.shape[1]] / pixels.shape[0]
    for start, end, width, name in (
        ((0.56, 0.04), (0.56, 0.8), 0.01, GOLD), ((0.27, 0.4), (0.17, 0.05), 0.035, skin),
        ((0.32, 0.4), (0.42, 0.05), 0.035, skin), ((0.3, 0.45), (0.3, 0.62), 0.07, skin),
        ((0.36, 0.66), (0.55, 0.55), 0.026, skin), ((0.22, 0.66), (0.14, 0.42), 0.026, skin),
        ((0.23, 0.68), (0.37, 0.68), 0.035, TURQUOISE), ((0.26, 0.85), (0.24, 0.74), 0.055, dress),
        ((0.32, 0.82), (0.42, 0.79), 0.04, skin), ((0.3, 0.85), (0.3, 0.95), 0.018, skin)):
        fill(pixels, stroke(x, y, start, end, width), name)
    fill(pixels, (y > 0.28) & (y < 0.47) & (abs(x - 0.3) < 0.07 + (0.47 - y) * 0.35), dress)


def make_textures(size=512):
    """Makes the wall textures: Relief, which is lit by the sun; Facade, the same for the tomb, whose lighting is stored
    in its vertices; and Masonry."""
    draw = np.random.default_rng(2)
    pixels = np.ones((size, size, 3)) * rgb('#FFF3DC')
    for i in range(4):
        walker(pixels[72:264, i * 128:(i + 1) * 128], (RUST, BLACK)[i % 2], (LAPIS, GOLD)[i % 2])
    y, x = np.mgrid[-1:1:64j, -1:1:64j]
    signs = glyphs(x, y)
    for bottom in (300, 368, 436):
        for i, sign in enumerate(draw.permutation(8) % 6):
            fill(pixels[bottom:bottom + 64, i * 64:(i + 1) * 64], signs[sign],
                 draw.choice((LAPIS, RUST, '#12968F', BLACK)))
    y, x = np.mgrid[0:size, 0:size]
    for low, high in ((44, 66), (270, 292)):
        fill(pixels, (y > low - 4) & (y < high + 4), GOLD)
        for i, name in enumerate((LAPIS, RUST, TURQUOISE, RUST)):
            fill(pixels, (y > low) & (y < high) & (x // 16 % 4 == i) & (x % 16 > 2), name)
    textured_material('Relief', pixels)
    textured_material('Facade', pixels)

    y, x = np.mgrid[0:128, 0:128]
    along = x + y // 32 % 2 * 32
    blocks = 0.93 + 0.07 * np.sin(y // 32 * 5.1 + along // 64 % 2 * 2.3)
    blocks *= np.where((y % 32 < 2) | (along % 64 < 2), 0.78, 1)
    textured_material('Masonry', np.dstack([blocks, blocks**1.2, blocks**1.2]))


def course(model, half_width, height, low, high, tint, inner=None, material='Masonry'):
    """A layer of a pyramid. With inner, only the two parts at least that far from the middle."""
    wide, narrow = half_width * (1 - low / height), max(half_width * (1 - high / height), 0.01)
    points, faces = box(2 * wide, 2 * wide, high - low, narrow / wide)
    points = [(inner if inner and x < 0 else x, y, z + (low + high) / 2) for x, y, z in points]
    model.add((points, faces), tint, material=material, mirror=bool(inner))


def pyramid(half_width, height, passage=None):
    """A pyramid, smooth and pale below its golden tip. passage is the (half width, height) of a passage through it."""
    model = Model('Pyramid')
    roof = passage[1] if passage else 0.15 * height
    course(model, half_width, height, -4, roof, '#E8AE70', passage and passage[0])
    course(model, half_width, height, roof, 0.68 * height, STONE)
    course(model, half_width + 1, height + 1, 0.68 * height, 0.72 * height, LAPIS, material='Parts')
    course(model, half_width + 1, height + 1, 0.72 * height, 0.85 * height, PALE, material='Parts')
    course(model, half_width + 1, height + 1, 0.85 * height, height + 1, '#FFDD55', material='Glow')
    return finish(model, sharp=20, strength=0, ground=None)


def step_pyramid(half_width, steps=6):
    model = Model('StepPyramid')
    rise = 1.15 * half_width / steps
    for i in range(steps):
        width = 2 * half_width * (1 - i / (steps + 0.6))
        model.add(box(width, width, rise + 2, 0.92), ('#E39A62', '#EDB078')[i % 2], at=(0, 0, (i + 0.5) * rise - 1),
                  material='Masonry')
    return finish(model, sharp=20, strength=0, ground=None)


def head(skin=STONE, stripes=(LAPIS, GOLD)):
    """A head in the striped cloth, four metres high, with its chin at the origin."""
    model = Model('Head')
    cloth = [(-1.2, 0, 0.5, 1.5, 0.5), (0.2, 0, 0.5, 2.3, 0.8), (2.2, 0, 0.3, 1.8, 1.2), (3.2, 0, 0.1, 1.2, 1.1),
             (3.6, 0, 0.1, 0.4, 0.4)]
    model.add(loft(cloth, 8, 1, 3.5, 'z'), stripes[0], cuts=[((0, 0, z), (0, 0, 1)) for z in np.arange(-0.8, 3.3, 0.5)],
              paint=lambda c, n: stripes[int((c.z + 1.3) // 0.5) % 2])
    model.add(ball(1, 10, 7), skin, at=(0, -0.55, 1.35), scale=(1.22, 1.05, 1.45))
    model.add(box(2.3, 1.3, 0.36), stripes[1], at=(0, -0.85, 2.42), bevel=0.12)
    model.add(box(0.3, 0.3, 0.9, 1.5), TURQUOISE, at=(0, -1.5, 2.9))
    model.add(ball(1, 6, 4), 'white', at=(0.5, -1.45, 1.65), scale=(0.36, 0.12, 0.2), turn=(0, 0, 22), mirror=True)
    model.add(ball(0.15, 6, 3), 'ink', at=(0.47, -1.52, 1.65), scale=(1, 0.6, 1.15), mirror=True)
    model.add(box(0.85, 0.14, 0.1), 'ink', at=(0.58, -1.42, 1.88), turn=(0, 0, 25), mirror=True)
    model.add(box(0.45, 0.4, 0.65, 0.4, 0.1), skin, at=(0, -1.62, 1.3))
    model.add(box(0.65, 0.2, 0.12), RUST, at=(0, -1.44, 0.7))
    model.add(box(0.5, 0.4, 1.1, 0.7), stripes[0], at=(0, -1.05, -0.35))
    return finish(model, sharp=60, strength=0.25, reach=0.8, ground=None)


def sphinx():
    """A sphinx, fourteen metres long, on its plinth."""
    model = Model('Sphinx')
    model.add(box(7, 15, 2), PALE, at=(0, 1, 0), material='Masonry')
    model.add(loft([(-2.2, 0, 3, 1.2, 1.6), (-1, 0, 3, 2.2, 2.2), (3, 0, 2.5, 1.9, 1.6), (6, 0, 2.6, 2.2, 1.8),
                    (7.6, 0, 2.2, 0.9, 1)], 8, 1), STONE)
    model.add(box(1.5, 5.6, 1.3), STONE, at=(1.7, -3.4, 1.6), bevel=0.35, mirror=True)
    model.add(ball(1, 7, 5), STONE, at=(2.1, 5, 1.9), scale=(1, 2.1, 1.6), mirror=True)
    model.add(lathe([(0, -0.3), (1.2, -0.1), (1.4, 0.3)], 10, 'y'), GOLD, at=(0, -2.2, 4.2))
    return joined([finish(model, sharp=60, strength=0.35), head().placed((0, -1.5, 5.3))])


def colossus(stone='#E8A878'):
    """A seated king, thirteen metres high."""
    model = Model('Colossus')
    model.add(box(6, 7, 3), PALE, at=(0, -0.5, 0))
    model.add(box(5, 3.6, 4), PALE, at=(0, 1, 3.4), material='Masonry')
    model.add(box(1.4, 1.5, 3.8), stone, at=(0.9, -2.1, 3.3), bevel=0.3, mirror=True)
    model.add(box(1.3, 2.2, 0.7), stone, at=(0.9, -2.7, 1.8), mirror=True)
    model.add(box(3.6, 4, 1.4), 'cream', at=(0, -0.8, 5.4), bevel=0.3)
    model.add(box(2.8, 1.7, 3.6, 1.4), stone, at=(0, 0.9, 7.6), bevel=0.3)
    model.add(tube([(2.2, 0.9, 9.1), (2.3, 0.5, 6.7), (1.3, -2.2, 6.4)], 0.55, 6, 1), stone, mirror=True)
    model.add(lathe([(0, -0.2), (1.3, -0.1), (1.5, 0.3)], 10, 'y'), TURQUOISE, at=(0, -0.3, 8.9),
              scale=(1, 1, 0.6))
    return joined([finish(model, strength=0.35), head(stone).placed((0, 0.7, 9.8), 0, 0.9)])


def jackal():
    """A black jackal lying on a shrine."""
    model = Model('Jackal')
    model.add(box(2.4, 5, 3, 0.88), PALE, at=(0, 0, 0.5))
    model.add(box(2.5, 5, 0.35), GOLD, at=(0, 0, 2.1))
    model.add(box(1.3, 3, 1.2, 0.7), BLACK, at=(0, 0.7, 2.85))
    model.add(box(0.35, 1.7, 0.4), BLACK, at=(0.42, -1.5, 2.45), mirror=True)
    model.add(box(1.1, 1.2, 2, 0.6, -0.3), BLACK, at=(0, -0.6, 3.6))
    model.add(box(1.05, 1.15, 0.3), RUST, at=(0, -0.65, 3.7))
    model.add(box(0.95, 0.9, 1.9, 0.25), BLACK, at=(0, -1.4, 4.7), turn=(95, 0, 0))
    model.add(box(0.42, 0.3, 1.3, 0.1), BLACK, at=(0.3, -0.7, 5.7), mirror=True,
              paint=lambda c, n: GOLD if n.y < -0.5 else None)
    model.add(box(0.1, 0.35, 0.14), GOLD, at=(0.37, -1.25, 4.85), mirror=True)
    return finish(model, strength=0.2)


def coffin():
    """An upright coffin."""
    model = Model('Coffin')
    body = [(0, 0, 0, 0.8, 0.7), (0.8, 0, 0, 0.7, 0.5), (4, 0, 0, 1.25, 0.75), (4.8, 0, 0, 0.9, 0.6)]
    model.add(loft(body, 6, 1, 3, 'z'), GOLD, cuts=[((0, 0, z), (0, 0, 1)) for z in (1.6, 2, 3, 3.4)],
              paint=lambda c, n: LAPIS if 1.6 < c.z < 2 else RUST if 3 < c.z < 3.4 else None)
    return joined([finish(model, strength=0.2), head(GOLD).placed((0, 0, 4.8), 0, 0.55)])


def obelisk():
    model = Model('Obelisk')
    model.add(box(4.4, 4.4, 3.5), PALE, at=(0, 0, 0))
    model.add(box(3, 3, 20, 0.62), '#FFC4A0', at=(0, 0, 11.5), material='Relief')
    model.add(box(1.9, 1.9, 2.4, 0.01), '#FFDD55', at=(0, 0, 22.7), material='Glow')
    return finish(model, sharp=20, strength=0.25)


def column(broken_at=None):
    """A column, ten metres high including its blossom, unless it is broken."""
    model = Model('Column')
    profile = [(1.25, -2), (1.15, 1.4), (1.12, 2), (0.95, 6.6), (0.95, 7.1), (0.95, 7.6), (1.9, 9.4), (0, 10)]
    if broken_at:
        profile = [*profile[:3], (1.05, broken_at), (0, broken_at + 0.4)]
    bands = ((1.4, STONE), (2, RUST), (6.6, PALE), (7.1, LAPIS), (7.6, GOLD), (9.4, TURQUOISE), (99, PALE))
    model.add(lathe(profile, 7, 'z'), PALE, paint=lambda c, n: next(name for top, name in bands if c.z < top))
    return finish(model, sharp=60, strength=0.15, ground=None)


def lintel(length):
    model = Model('Lintel')
    model.add(box(length, 2, 1.3), PALE, at=(0, 0, 10.2))
    model.add(box(length + 0.6, 2.5, 0.45), LAPIS, at=(0, 0, 11))
    return finish(model, strength=0.1, ground=None)


def brazier():
    model = Model('Brazier')
    model.add(lathe([(0.45, -1), (0.16, 2.3), (0.8, 3)], 5, 'z'), BLACK, paint=lambda c, n: GOLD if c.z > 2.3 else None)
    model.add(lathe([(0, 2.7), (0.62, 3.3), (0, 4.7)], 5, 'z'), '#FF7A1F', material='Glow',
              paint=lambda c, n: ('#FFE45A', 'Glow') if c.z < 3.3 else None)
    return finish(model, strength=0)


def winged_sun(model, y, z, span):
    model.add(ball(0.11 * span, 10, 4), 'red', at=(0, y, z), scale=(1, 1, 0.3), turn=(90, 0, 0), material='Glow')
    for i, name in enumerate((GOLD, TURQUOISE, LAPIS)):
        length = span * (0.9 - 0.2 * i)
        model.add(box(length, 0.3, 0.07 * span), name, at=(length / 2 + 0.08 * span, y, z + (0.1 - 0.085 * i) * span),
                  turn=(0, -5, 0), mirror=True, material='Glow')


def pylon(width, tile=None, tower=13.0, height=21.0):
    """A gate between two tapering towers with flags, and a winged sun on its beam."""
    model = Model('Pylon')
    x = width / 2 + 2.2 + tower / 2
    model.add(box(tower, 8, height + 3, 0.8), '#FFDCA8', at=(x, 0, height / 2 - 1.5), material='Relief', mirror=True)
    model.add(box(tower * 0.8, 6.4, 1.6, 1.18), TURQUOISE, at=(x, 0, height + 0.8), mirror=True)
    model.add(box(tower * 0.96, 7.7, 0.4), GOLD, at=(x, 0, height + 1.8), mirror=True)
    model.add(box(width + 9, 5, 4), STONE, at=(0, 0, 11))
    model.add(box(width + 9, 5.6, 0.6), LAPIS, at=(0, 0, 13.2))
    winged_sun(model, -2, 14.8, width * 0.45)
    model.add(box(0.3, 0.3, 8), 'brown', at=(x, 0, height + 5), mirror=True)
    model.add(([(x, 0, height + 9), (x, 0, height + 6.5), (x + 5, 0, height + 7.5)], [(0, 1, 2)]), 'red',
              material='Cloth', mirror=True)
    signs = [panel(tile, min(width + 3, 24), 3).placed((0, -2.55, 11))] if tile else []
    return joined([finish(model, sharp=20, strength=0.2), *signs])


def terrace(width=24.0, rows=5):
    """Stone steps for the crowd, under a sail."""
    model = Model('Terrace')
    model.add(box(width + 1, 1, 4.4), PALE, at=(0, 0, 0.2))
    model.add(box(width + 1, 1, 13), '#FFDCA8', at=(0, rows * 1.5 + 1, 4.5), material='Relief')
    model.add(box(1, rows * 1.5 + 1, 10, 1, 3), STONE, at=(width / 2 + 0.5, rows * 0.75, 1.5), mirror=True)
    model.add(box(0.3, 0.3, 10), 'brown', at=(width / 2, 0, 5), mirror=True)
    for i in range(8):
        sail = [((i + k - 4) * width / 8, y, z) for y, z in ((-1, 10), (4, 9.8), (rows * 1.5 + 1, 11)) for k in (0, 1)]
        model.add((sail, [(0, 1, 3, 2), (2, 3, 5, 4)]), ('#FFE9C4', '#18AAA8')[i % 2], material='Cloth')
    pieces = [finish(model, strength=0.2)]
    for i, name in enumerate(('turbo', 'bay', 'drift')):
        place = (i - 1) * width / 3
        pieces.append(panel(name, width / 3, 2).placed((place, -0.53, 1.4)))
        pieces += [panel('crowd', width / 3, 1.95).placed((place, 0.55 + row * 1.5, 3.1 + row * 1.15))
                   for row in range(rows)]
    return joined(pieces)
