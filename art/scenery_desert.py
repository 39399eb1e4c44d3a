"""Animals, plants and buildings of the desert and its town. All models face south."""
import math
import random

import numpy as np

from modelling import Model, ball, box, lathe, linear, recolour, ring, sector, tube
from scenery import Piece
from scenery_city import finish
from scenery_monuments import RUST, TURQUOISE
from scenery_nature import in_triangles, lump

ROCK = ('#D2694A', '#EC9A66', '#B4523F', '#E08256')    # the colours of its layers
WOOD, BONE = '#8A5636', '#FFF4DF'


def awning(model, width, depth, height, tint, y=0.0, stripes=6):
    for i in range(stripes):
        cloth = [((i + k) * width / stripes - width / 2, y - out, height - down)
                 for out, down in ((0, 0), (depth, 0.8), (depth, 1.3)) for k in (0, 1)]
        model.add((cloth, [(0, 2, 3, 1), (2, 4, 5, 3)]), tint if i % 2 else '#FFEBCB', material='Cloth')


def dome(model, radius, at, tint):
    profile = [(0.9, 0), (1, 0.4), (0.7, 1), (0.1, 1.4), (0, 2)]
    model.add(lathe([(r * radius, z * radius) for r, z in profile], 8, 'z'), tint, at=at)


def window(model, x, y, z, turn=0, size=1.0, tint='#FFE070'):
    """A pointed window, lit from inside by default."""
    outline = [(-0.5, 0, 0), (0.5, 0, 0), (0.5, 0, 1.3), (0, 0, 1.9), (-0.5, 0, 1.3)]
    model.add((outline, [range(5)]), tint, at=(x, y, z), turn=(0, 0, turn), scale=(size,) * 3, material='Cloth')


def house(wall, cloth, height, roof=None):
    """A clay house with a dome of the given colour, or another room on its roof."""
    model = Model('House')
    model.add(box(10, 9, height + 3), wall, at=(0, 0, height / 2 - 1.5))
    model.add(box(10.5, 9.5, 0.6), 'cream', at=(0, 0, height))
    if roof:
        dome(model, 3.5, (0, 0, height), roof)
    else:
        model.add(box(5, 6, 3.4), wall, at=(2, 1, height + 1.7))
        window(model, 2, -2.06, height + 0.9)
    window(model, -2, -4.56, 0, size=1.7, tint='#4A2C50')
    for z in range(5, int(height) - 1, 3):
        for i, x in enumerate((-3, 0, 3)):
            window(model, x, -4.56, z, tint='#4A2C50' if (i + z) % 3 == 0 else '#FFE070')
        for side in (-1, 1):
            for y in (-2, 2):
                window(model, side * 5.06, y, z, 90)
    awning(model, 8, 2.4, 4.4, cloth, -4.5)
    return finish(model, strength=0.3)


def tower():
    model = Model('Tower')
    profile = [(2.8, -2), (2.3, 17), (3.6, 18.5), (3.6, 19.6), (1.8, 19.6), (1.7, 26), (2.5, 27)]
    model.add(lathe(profile, 8, 'z'), 'cream', paint=lambda c, n: RUST if 17 < c.z < 19.5 else None)
    dome(model, 2.5, (0, 0, 27), TURQUOISE)
    return finish(model, strength=0.2)


def stall(cloth):
    """A stall with heaps of spice and a jar."""
    model = Model('Stall')
    model.add(box(4.6, 1.6, 2.4), WOOD, at=(0, -0.6, 0.2))
    model.add(box(0.15, 0.15, 5), WOOD, at=(2.4, 0.6, 1.8), mirror=True)
    for i, tint in enumerate(('red', 'yellow', '#7ED957')):
        model.add(lathe([(0.7, 1.4), (0, 2.4)], 5, 'z'), tint, at=(1.5 * i - 1.5, -0.7, 0))
    model.add(lathe([(0.4, -0.5), (0.9, 1.2), (0.35, 2), (0.55, 2.3)], 6, 'z'), RUST, at=(3.4, -0.5, 0))
    awning(model, 5.4, 2.6, 4.4, cloth, 0.8)
    return finish(model, strength=0.2)


def lantern(tint):
    """A lantern hanging from the origin."""
    model = Model('Lantern')
    model.add(lathe([(0, 0), (0.45, -0.45), (0, -1.3)], 4, 'z'), tint, material='Glow')
    return finish(model, strength=0, ground=None)


def felucca(sail):
    model = Model('Felucca')
    model.add(tube([(0, -6.5, 2.2), (0, -4, 0.3), (0, 4, 0.3), (0, 6, 1.8)],
                   lambda t: 0.2 + 1.4 * math.sin(math.pi * t), 5, 1), WOOD)
    model.add(tube([(0, -1, 0), (0, -1, 10)], 0.15, 4, 1), WOOD)
    model.add(tube([(0, -6.5, 3), (0, 4, 18)], 0.13, 4, 1), WOOD)
    model.add(([(0, -6.3, 3.2), (0, 4, 17.8), (1.5, 5, 2.8), (1.6, 0.5, 8)], [(0, 1, 3), (1, 2, 3), (2, 0, 3)]), sail,
              material='Cloth', paint=lambda c, n: (RUST, 'Cloth') if c.z < 5 else None)
    return finish(model, strength=0.1, ground=None)


def water_wheel(radius=8.0):
    """A water wheel with its hub at the origin."""
    model = Model('WaterWheel')
    model.add(ring(radius, 0.35, 12, 4, 'y'), WOOD)
    for i in range(6):
        model.add(box(0.35, 0.35, 2 * radius), '#C08A5C', turn=(0, 30 * i, 0))
    for i in range(12):
        angle = math.radians(30 * i)
        model.add(box(1.2, 1.6, 1.5, 0.7), (RUST, TURQUOISE)[i % 2], turn=(0, 30 * i, 0),
                  at=(radius * math.sin(angle), 0, radius * math.cos(angle)))
    return finish(model, strength=0.1, ground=None)


def tuft(tint, height):
    """Reeds, or a dry shrub."""
    model = Model('Tuft')
    for i in range(6):
        blade = [(0, -0.3, -0.3), (0, 0.3, -0.3), (0.8 + 0.4 * (i % 3), 0, height * (1 - 0.15 * (i % 3)))]
        model.add((blade, [(0, 1, 2)]), tint, turn=(0, 0, i * 61), material='Cloth')
    return finish(model, strength=0.3)


def camel(blanket):
    model = Model('Camel')
    fur = '#C98A4E'
    model.add(ball(1, 6, 4), fur, at=(0, 0, 2.7), scale=(0.75, 1.6, 0.75))
    model.add(ball(0.85, 6, 4), blanket, at=(0, 0.1, 3.3), scale=(1, 1.05, 1))
    model.add(tube([(0, -1.2, 2.7), (0, -2.2, 2.8), (0, -2.5, 4.3)], 0.3, 4, 1), fur)
    model.add(box(0.5, 0.55, 1.1, 0.7), fur, at=(0, -2.8, 4.35), turn=(95, 0, 0))
    for x, y, stride in ((-0.4, -1, -0.4), (0.4, -1, 0.3), (-0.4, 1, -0.2), (0.4, 1, 0.5)):
        model.add(tube([(x, y, 2.5), (x, y + stride, -0.3)], 0.18, 3, 1), fur)
    return finish(model, sharp=80, strength=0.2, ground=None)


def tent(tint):
    model = Model('Tent')
    model.add(lathe([(5, -1.5), (4.6, 2.4), (5.2, 2.3), (1.6, 4.4), (0, 7)], 10, 'z'), tint,
              paint=lambda c, n: 'cream' if sector(c.x, c.y, 10) % 2 else None)
    window(model, 0, -4.75, -0.3, size=1.4)
    return finish(model, strength=0.2)


def rib(half_width, height):
    """A pair of ribs, with the piece of spine that they are attached to."""
    model = Model('Rib')
    model.add(tube([(half_width * 0.95, 0, -2), (half_width * 1.05, 0, height * 0.4),
                    (half_width * 0.65, 0, height * 0.88), (0, 0, height)],
                   lambda t: 0.35 + 0.35 * t, 5, 2), BONE, mirror=True)
    model.add(box(1.8, 7.6, 1.5), BONE, at=(0, 0, height), bevel=0.4)
    model.add(box(0.6, 1.8, 2.4, 0.3), BONE, at=(0, 0, height + 1.8))
    return finish(model, sharp=70, strength=0.15, ground=None)


def skull():
    """The skull of the beast whose ribs span the road."""
    model = Model('Skull')
    model.add(ball(1, 8, 6), BONE, at=(0, 0, 3.5), scale=(4.5, 5, 4.5))
    model.add(box(5.6, 3.4, 8, 0.7), BONE, at=(0, -6.5, 3.4), turn=(85, 0, 0), bevel=0.6)
    model.add(ball(1.3, 7, 4), '#4A2C50', at=(2.3, -3, 5.6), mirror=True)
    model.add(tube([(3, 0, 6), (6.5, 0, 8), (6.5, -2, 12.5)], lambda t: 1.1 - t, 5, 2), '#E8C89C', mirror=True)
    for i in range(3):
        model.add(box(0.1, 0.1, 2, 8), 'white', at=(1.6 + 0.25 * i, -9.6 + 1.8 * i, 1.4), mirror=True)
    return finish(model, sharp=70, strength=0.3, ground=None)


def boulder(seed):
    model = Model('Boulder')
    model.add(lump(1.5, seed, 5, 3, 0.2), ROCK[seed % 4], scale=(1.3, 1, 0.9))
    return finish(model, sharp=20, strength=0.2)


def mesa(seed, radius, height, segments=7):
    """A table mountain of layered rock on its own rubble."""
    draw = random.Random(seed)
    levels = ((-0.4, 1.5), (0.2, 1.05), (0.42, 0.92), (0.55, 1), (0.8, 0.82), (1, 0.86))
    reach = [draw.uniform(0.8, 1.15) for _ in range(segments)]
    points = [(r * math.cos(angle), r * math.sin(angle), z * height) for z, share in levels for k in range(segments)
              for angle, r in [(2 * math.pi * k / segments, radius * share * reach[k] * draw.uniform(0.93, 1.07))]]
    faces = in_triangles([(a + k, a + (k + 1) % segments, a + segments + (k + 1) % segments, a + segments + k)
                          for a in range(0, len(points) - segments, segments) for k in range(segments)] +
                         [tuple(range(len(points) - segments, len(points)))])
    colours = [linear(ROCK[min(face) // segments % 4]) for face in faces for _ in face]
    return Piece(points, faces, colours, ['Parts'] * len(faces))


def arch(half_width, height):
    """A rock arch carved by the wind."""
    model = Model('Arch')
    line = [(-half_width - 3, 0, -6), (-half_width, 0, height * 0.55), (-half_width * 0.4, 1, height),
            (half_width * 0.5, 0, height * 0.95), (half_width, -1, height * 0.5), (half_width + 3, 0, -6)]
    model.add(tube(line, lambda t: 2.6 + 11 * (t - 0.5)**2, 6, 2), ROCK[0],
              cuts=[((0, 0, z), (0, 0, 1)) for z in range(4, int(height) + 4, 4)],
              paint=lambda c, n: ROCK[int(c.z // 4) % 4])
    return finish(model, sharp=15, strength=0.15, ground=None)


def whirlwind():
    """A leaning whirlwind, which sways as it turns."""
    model = Model('Whirlwind')
    line = [((0.4 + 0.1 * i * i) * math.cos(i * 1.1), (0.4 + 0.1 * i * i) * math.sin(i * 1.1), 4.5 * i - 2)
            for i in range(8)]
    points, faces = tube(line, lambda t: 0.6 + 6 * t * t, 8, 2)
    model.add((points, faces[:-2]), material='Flame')
    obj = model.build(sharp=80)
    recolour(obj, lambda point: (*linear('#FFDCA0')[:3], max(0, 1 - (point.z / 28)**2) *
                                 (0.6 + 0.3 * math.sin(2 * math.atan2(point.y, point.x) + point.z))))
    return Piece.of(obj)


def vulture():
    model = Model('Vulture')
    model.add(lathe([(0, -1.1), (0.25, -0.3), (0, 1.2)], 4, 'y'), '#4A2C50')
    wing = [(0, -0.4, 0), (0, 0.5, 0), (1.2, -0.4, 0.45), (2.5, 0.4, 0.2)]
    model.add((wing, [(0, 2, 1), (2, 3, 1)]), '#4A2C50', material='Cloth', mirror=True)
    return finish(model, strength=0, ground=None)


def sun(radius, segments=36):
    """A sun with a glow that fades into the sky."""
    def hoop(rings, slot):
        points = [(r * radius * math.cos(angle), y, r * radius * math.sin(angle)) for r, y, _ in rings
                  for angle in (2 * math.pi * k / segments for k in range(segments))]
        faces = [(a + k, a + segments + k, a + segments + (k + 1) % segments, a + (k + 1) % segments)
                 for a in range(0, len(points) - segments, segments) for k in range(segments)]
        return Piece(points, faces, [rings[i // segments][2] for face in faces for i in face], [slot] * len(faces))

    glow = linear('#FFE890')[:3]
    return [hoop([(0.01, 0, linear('white')), (1, 0, linear('#FFFFC0'))], 'Glow'),
            hoop([(1, 0, (*glow, 0.85)), (1.5, 0, (*glow, 0.4)), (3.2, 0, (*glow, 0))], 'Flame')]


def streak():
    """A thin cloud, lit from below."""
    model = Model('Streak')
    for i, (x, z, length) in enumerate(((0, 0, 9), (6, 0.9, 6), (-7, -0.7, 5))):
        model.add(ball(1, 10, 4), at=(x, i, z), scale=(length, 2.5, 0.6), material='Glow')
    obj = model.build()
    low, high = np.array(linear('#FFD890')), np.array(linear('#D860A8'))
    recolour(obj, lambda point: low + (high - low) * np.clip(0.5 + 0.55 * point.z, 0, 1))
    return Piece.of(obj)
