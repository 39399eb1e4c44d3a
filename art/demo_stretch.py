"""A stretch of country road with all that stands along it, for the demonstration scene."""
import math
import random

import bpy
import numpy as np
from mathutils import Vector, noise

from modelling import Model, ball, box, export, lathe, lettering, linear, material, new_scene, shade, tube

LENGTH, STEP, HALF_WIDTH = 240, 5, 8.0
NATURE = dict(grass='#7ED34F', meadow='#88DA57', leaf='#35A85B', light_leaf='#57C462', lime='#8ED94F', trunk='#9B6446',
              hill='#5DBB46', asphalt='#8B8A9C', line='#FFF8E6', kerb='#F4473A')
chance = random.Random(11)


# The road's line: straight, then a left bend. ------------------------------------------------------

def heading(s):
    return 0 if s < 80 else (s - 80) / 115


def make_line():
    points = [Vector((0, 40, 0))]
    for i in range(1, 2 * (LENGTH + 60)):
        turn = heading(i / 2 - 40.25)
        points.append(points[-1] + Vector((math.sin(turn), -math.cos(turn), 0)) / 2)
    return points


LINE = make_line()


def place(s, right=0.0, up=0.0):
    """The point at s metres along the road, so far to its right and above it."""
    point = LINE[min(len(LINE) - 1, max(0, round((s + 40) * 2)))]
    turn = heading(s)
    return point + Vector((-math.cos(turn) * right, -math.sin(turn) * right, up))


def ribbon(name, offsets, height, colour, slot='Parts', first=-30, step=STEP, with_picture=False):
    """A strip along the road; height(s, offset) and colour(row, column) shape and paint it."""
    rows, columns = (LENGTH + 30) // step, len(offsets)
    points, faces, colours = [], [], []
    for row in range(rows + 1):
        s = first + row * step
        points += [place(s, offset, height(s, offset)) for offset in offsets]
    for row in range(rows):
        for column in range(columns - 1):
            a = row * columns + column
            faces.append((a, a + 1, a + columns + 1, a + columns))
            colours += linear(colour(row, column)) * 4
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata(points, [], faces)
    mesh.materials.append(material(slot))
    mesh.polygons.foreach_set('use_smooth', [True] * len(faces))
    mesh.color_attributes.new('Col', 'BYTE_COLOR', 'CORNER').data.foreach_set('color', colours)
    mesh.color_attributes.render_color_index = 0
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(60)
    if with_picture:
        across = [(offset + HALF_WIDTH) / (2 * HALF_WIDTH) for offset in offsets]
        uvs = [(across[c.vertex_index % columns], c.vertex_index // columns * step / 16) for c in mesh.loops]
        mesh.uv_layers.new(name='UVMap').data.foreach_set('uv', [number for uv in uvs for number in uv])
    thing = bpy.data.objects.new(name, mesh)
    bpy.context.collection.objects.link(thing)
    return thing


def road_material(size=512):
    """Asphalt with wear, grooves and lines; 16 m each way, and it tiles."""
    draw = np.random.default_rng(2)
    y, x = np.mgrid[0:size, 0:size] / size
    blotches = np.zeros((size, size))
    for _ in range(60):
        fx, fy = draw.integers(-7, 8, 2)
        blotches += np.cos(2 * np.pi * (fx * x + fy * y) + draw.uniform(0, 6.3)) / (1 + abs(fx) + abs(fy))
    blotches /= abs(blotches).max()
    grain = draw.normal(0, 1, (size, size))
    grain = (grain + np.roll(grain, 1, 0) + np.roll(grain, 1, 1) + np.roll(grain, (1, 1), (0, 1))) / 4

    def channels(name):
        return np.array([int(NATURE[name][i:i + 2], 16) / 255 for i in (1, 3, 5)])
    grooves = np.exp(-((x - 0.31) / 0.055) ** 2) + np.exp(-((x - 0.69) / 0.055) ** 2)
    road = channels('asphalt') * ((1 + 0.055 * blotches + 0.045 * grain) * (1 - 0.09 * grooves))[..., None]
    lines = (abs(x - 0.045) < 0.011) | (abs(x - 0.955) < 0.011) | ((abs(x - 0.5) < 0.0085) & (y * 2 % 1 < 0.5))
    wear = np.clip(0.93 + 0.1 * blotches + 0.05 * grain, 0.55, 1)[..., None]
    road = np.where(lines[..., None], road * (1 - wear) + channels('line') * wear, road)

    image = bpy.data.images.new('road', size, size)
    pixels = np.concatenate([np.clip(road, 0, 1), np.ones((size, size, 1))], 2)
    image.pixels.foreach_set(pixels.astype(np.float32).ravel())
    image.file_format = 'PNG'
    image.pack()
    made = material('Road')
    nodes, links = made.node_tree.nodes, made.node_tree.links
    picture = nodes.new('ShaderNodeTexImage')
    picture.image = image
    product = next(each for each in nodes if each.type == 'MIX')
    links.new(picture.outputs['Color'], product.inputs[6])


# What stands along it. -----------------------------------------------------------------------------

def gradient(thing, low, high, bottom, top):
    """Colours the vertices from one tint below to another above, as light under trees does."""
    a, b = np.array(linear(low)), np.array(linear(high))
    mesh = thing.data
    for corner in mesh.loops:
        share = min(1, max(0, (mesh.vertices[corner.vertex_index].co.z - bottom) / (top - bottom)))
        colour = mesh.color_attributes['Col'].data[corner.index].color
        for channel in range(3):
            colour[channel] *= a[channel] * (1 - share) + b[channel] * share


def uneven(shape, amount, seed):
    """Pushes points about, all but those on the axis: they belong together."""
    draw = random.Random(seed)
    points, faces = shape
    reach = max(abs(x) for x, y, z in points)
    points = [tuple(c * (1 + draw.uniform(-amount, amount)) for c in point)
              if math.hypot(*point[:2]) > reach * 0.01 else point for point in points]
    # Bent squares would hide themselves from the rays that look for hidden faces.
    return points, [half for a, b, c, d in faces for half in ((a, b, c), (a, c, d))]


def crown(radius, seed, corners=11, rings=7):
    return uneven(ball(radius, corners, rings), 0.03, seed)


def tree(name, colours, crowns):
    model = Model(name)
    model.add(tube([(0, 0, -0.2), (0.05, 0, 0.9), (0, 0.03, 1.9)], lambda t: 0.24 - 0.11 * t, 6, 1), NATURE['trunk'])
    for i, (x, y, z, radius) in enumerate(crowns):
        model.add(crown(radius, i), NATURE.get(colours[i % len(colours)], colours[i % len(colours)]), at=(x, y, z),
                  scale=(1, 1, 0.88))
    made = model.build(sharp=80)
    shade([made], reach=1.6, strength=0.55, tint='#3D6FB0', ground=None)
    gradient(made, '#9FC6C4', '#FFFFFF', 1.0, 3.6)
    return made


def pine():
    model = Model('Pine')
    model.add(tube([(0, 0, -0.2), (0, 0, 1.2)], 0.2, 6, 1), NATURE['trunk'])
    for z, radius, height in ((0.9, 1.35, 1.6), (1.9, 1.08, 1.45), (2.85, 0.78, 1.5)):
        skirt = [(0.001, 0.12), (radius * 0.92, 0), (radius, 0.1), (radius * 0.5, height * 0.52), (0.001, height)]
        model.add(lathe(skirt, 9, 'z'), NATURE['leaf'], at=(0, 0, z), turn=(0, 0, z * 40))
    made = model.build(sharp=50)
    shade([made], reach=1.2, strength=0.5, tint='#3D6FB0', ground=None)
    gradient(made, '#A8D8D0', '#F4FFC8', 0.8, 4.3)
    return made


def house(name, wall, roof, width=5.2, depth=5.0, height=3.2, floors=1):
    model = Model(name)
    model.add(box(width, depth, height), wall, at=(0, 0, height / 2), bevel=0.1)
    x, y, top = width / 2 + 0.35, depth / 2 + 0.45, 2.2
    gable = ([(-x, -y, 0), (x, -y, 0), (0, -y, top), (-x, y, 0), (x, y, 0), (0, y, top)],
             [(0, 1, 2), (5, 4, 3), (0, 3, 4, 1), (1, 4, 5, 2), (2, 5, 3, 0)])
    model.add(gable, roof, at=(0, 0, height - 0.08), bevel=0.14,
              paint=lambda centre, normal: 'cream' if abs(normal.y) > 0.9 else None)
    model.add(box(0.7, 0.7, 1.6), 'cream', at=(width * 0.27, 0.6, height + 1.35), bevel=0.06)
    model.add(box(0.9, 0.9, 0.25), roof, at=(width * 0.27, 0.6, height + 2.2))
    for floor in range(floors):
        for side in (-1, 1):
            for column in (-width * 0.27, width * 0.27):
                at = Vector((column, side * depth / 2, 1.75 + 2.6 * floor))
                model.add(box(1.15, 0.18, 1.25), 'white', at=at)
                model.add(box(0.85, 0.24, 0.95), 'glass', at=at)
                model.add(box(1.3, 0.42, 0.28), 'pink' if floor else 'orange', at=at + Vector((0, side * 0.15, -0.73)))
    for side in (-1, 1):
        model.add(box(0.18, 1.5, 1.25), 'white', at=(side * width / 2, 0, 1.75))
        model.add(box(0.24, 1.15, 0.95), 'glass', at=(side * width / 2, 0, 1.75))
    model.add(box(1.1, 0.26, 2.1), roof, at=(0, -depth / 2, 1.05), bevel=0.05)
    made = model.build(sharp=40)
    shade([made], reach=1.6, strength=0.5)
    return made


def barrier(name, below, above):
    model = Model(name)
    model.add(box(0.62, 3.9, 0.85, 0.74), below, at=(0, 0, 0.42), bevel=0.13, cuts=[((0, 0, 0.52), (0, 0, 1))],
              paint=lambda centre, normal: above if centre.z > 0.52 else None)
    return model.build(sharp=50)


def flag():
    model = Model('Flag')
    model.add(tube([(0, 0, 0), (0, 0, 5.2)], 0.07, 6, 1), 'cream')
    cloth = [(0, 0, 5.1), (0, 1.0, 4.95), (0, 2.1, 4.55), (0, 1.0, 4.1), (0, 0, 3.9)]
    model.add((cloth + [(0.05, y, z) for _, y, z in cloth], [(0, 1, 2, 3, 4), (9, 8, 7, 6, 5)]), 'orange')
    return model.build(sharp=40)


def cloud():
    model = Model('Cloud')
    for i, (x, y, z, radius) in enumerate(((0, 0, 0.4, 3.1), (3.1, 0.4, 0, 2.3), (-3.2, -0.3, 0, 2.4),
                                           (5.4, 0, -0.5, 1.4), (-5.5, 0.2, -0.5, 1.5))):
        model.add(crown(radius, i, 12, 8), 'white', at=(x, y, z), scale=(1, 0.8, 0.72))
    made = model.build(sharp=80)
    gradient(made, '#BFDDF8', '#FFFFFF', -1.6, 1.2)
    return made


def hill(name, colours, cap, radius, height, seed, corners, sharp):
    profile = [(1, 0), (0.8, 0.22), (0.52, 0.55), (0.27, 0.82), (1e-6, 1)]
    cone = lathe([(a * radius, b * height) for a, b in profile], corners, 'z')
    model = Model(name)
    model.add(uneven(cone, 0.1, seed), colours[0],
              paint=lambda centre, normal: cap if cap and centre.z > height * 0.62
              else colours[1] if normal.x > 0.1 else None)
    return model.build(sharp=sharp)


def start_gate():
    model = Model('StartGate')
    rings = [((0, 0, z), (0, 0, 1)) for z in (-2.2, -0.8, 0.6, 2.0)]
    for side in (-1, 1):
        model.add(box(1.1, 1.1, 7.2, 0.8), 'red', at=(side * 10.2, 0, 3.6), bevel=0.18, cuts=rings,
                  paint=lambda centre, normal: 'cream' if int((centre.z + 3.6) / 1.4) % 2 else None)
        model.add(ball(0.62, 10, 7), 'yellow', at=(side * 10.2, 0, 7.6))
        model.add(lettering('START', 1.55, 0.12), 'white', at=(0, side * 0.4, 6.3), turn=(90, 0, 90 + side * 90))
    model.add(box(19.6, 0.7, 1.9), 'blue', at=(0, 0, 6.3), bevel=0.16)
    for row in range(2):
        for column in range(28):
            model.add(box(0.7, 0.12, 0.7), 'white' if (row + column) % 2 else 'ink',
                      at=(0.7 * column - 9.45, 0, 4.98 - 0.7 * row))
    return model.build(sharp=40)


# All together. -------------------------------------------------------------------------------------

def put(model, at, turn=0.0, scale=1.0, stretch=1.0):
    """One more of the model; all share its mesh."""
    thing = bpy.data.objects.new(model.name, model.data)
    bpy.context.collection.objects.link(thing)
    thing.location, thing.scale = at, (scale, scale, scale * stretch)
    thing.rotation_euler[2] = turn
    return thing


def ground_height(s, offset):
    beside = abs(offset)
    wave = noise.noise(Vector((s * 0.02, offset * 0.03, 1.7)))
    return -0.05 if beside < 12 else (beside - 12) * 0.05 * (1 + 1.1 * wave) + 0.25 * wave


def lay_road():
    road_material()
    ribbon('Road', [-8, -4, 0, 4, 8], lambda s, offset: 0, lambda row, column: 'white', 'Road', with_picture=True)
    for side, name in ((-1, 'KerbLeft'), (1, 'KerbRight')):
        offsets = sorted(side * x for x in (7.95, 8.2, 8.95, 9.1))
        ribbon(name, offsets, lambda s, offset: 0.1 if 8 < abs(offset) < 9 else -0.02,
               lambda row, column: NATURE['kerb'] if row % 2 else 'cream', step=2)
    for offsets in ([-52, -38, -27, -18, -12, -9], [9, 12, 18, 27, 38, 52]):
        ribbon('Grass', offsets, ground_height,
               lambda row, column: NATURE['grass'] if row // 2 % 2 else NATURE['meadow'])
    plain = Model('Plain')
    plain.add(lathe([(500, -0.8), (0.001, -0.75)], 24, 'z'), NATURE['grass'])
    plain.build()


def plant():
    trees = [tree('TreeRound', ['light_leaf', 'leaf'], [(0, 0, 2.7, 1.25), (0.75, 0.3, 2.2, 0.8), (-0.7, -0.25, 2.15, 0.85)]),
             tree('TreeLime', ['lime', 'light_leaf'], [(0, 0, 2.5, 1.05), (0.1, 0.05, 3.55, 0.75)]),
             tree('TreeBlossom', ['pink'], [(0, 0, 2.6, 1.15), (0.8, -0.2, 2.25, 0.75), (-0.65, 0.3, 2.3, 0.8)]), pine()]
    houses = [house('HouseRed', '#FFE7C2', '#F0694A'), house('HouseBlue', '#FFCDB0', '#4A7FE0', 4.6, 5.4, 5.6, 2),
              house('HouseViolet', '#C9ECF5', '#9366D6', 6.2)]
    taken = []
    for which, s, offset in ((0, 34, -19), (1, 62, -21), (2, 52, 20), (0, 112, 21), (1, 140, -20), (2, 175, -22)):
        side = math.copysign(math.pi / 2, offset)
        put(houses[which], place(s, offset, ground_height(s, offset) - 0.25), -heading(s) + side, 1.15)
        taken.append((s, offset))
    while len(taken) < 56:
        s, offset = chance.uniform(-25, LENGTH), chance.choice((-1, 1)) * chance.uniform(14, 46)
        if all(abs(s - a) > 5 or abs(offset - b) > 5 for a, b in taken):
            taken.append((s, offset))
            put(chance.choice(trees + trees[3:]), place(s, offset, max(0, ground_height(s, offset)) - 0.1),
                chance.uniform(0, 6), chance.uniform(1.05, 1.7))
    return trees + houses


def fence():
    barriers = [barrier('BarrierRed', 'cream', 'red'), barrier('BarrierBlue', 'sky', 'cream')]
    pole = flag()
    for s in range(-26, LENGTH, 4):
        for side in (-1, 1):
            put(barriers[(s // 4 + (side > 0)) % 2], place(s, side * 10.6, -0.03), heading(s))
    for s in range(18, LENGTH, 30):
        for side in (-1, 1):
            put(pole, place(s, side * 11.6), heading(s) + math.pi / 2)
    return barriers + [pole]


def horizon():
    white, mountain = cloud(), hill('Mountain', ['#7FA6D9', '#93B8E6'], 'white', 60, 62, 4, 11, 20)
    green = hill('Hill', [NATURE['hill'], NATURE['grass']], None, 40, 15, 8, 14, 180)
    for x, y, z, size in ((-90, -260, 70, 3.4), (70, -330, 88, 4.2), (-10, -380, 60, 3.0), (160, -240, 75, 3.5),
                          (-190, -150, 80, 4), (150, 60, 80, 4), (-120, 160, 70, 4), (30, 240, 90, 4)):
        put(white, (x, y, z), math.atan2(-x, y), size)
    for i in range(13):
        turn = i / 13 * 2 * math.pi + 0.25
        put(mountain, (360 * math.sin(turn), 360 * math.cos(turn) - 60, -2), i * 2, 1 + 0.3 * math.sin(i * 5))
    for i in range(16):
        turn = i / 16 * 2 * math.pi
        put(green, (205 * math.sin(turn), 205 * math.cos(turn) - 95, -1.5), i * 3, 1.1, 0.8 + 0.4 * math.sin(i * 2.3))
    return [white, mountain, green]


def make():
    new_scene()
    lay_road()
    originals = plant() + fence() + horizon()
    gate = start_gate()
    gate.location, gate.rotation_euler[2] = place(40), heading(40)
    for thing in originals:    # their copies stay
        bpy.data.objects.remove(thing)
    export('Scenes/Models/DemoStretch.glb', export_animations=False)
