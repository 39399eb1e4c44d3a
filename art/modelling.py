"""Shapes, colours and export for every model that the art scripts build.

Build in metres, the kart's left along +x, forward along -y, up along +z. The exporter writes this
as glTF's axes (left +x, up +y, forward +z), and the game turns those into its own.
"""
import json
import math
import os
import struct
from collections import defaultdict

import bmesh
import bpy
import numpy as np
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree

CONTENT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content')

PALETTE = dict(red='#FF3A2E', coral='#FF7A59', orange='#FF9A2E', yellow='#FFC93A', cream='#FFF4DF',
               white='#FFFFFF', navy='#2B3358', ink='#20243F', steel='#8C97B8', silver='#C9D2E6',
               tyre='#2E3248', wall='#434863', teal='#19B9B2', mint='#7FE3C4', sky='#56B8FF',
               blue='#3B7BF2', violet='#8B62E0', pink='#FF9CC2', brown='#7A3E2B', glass='#5FD6FF')


def rgb(colour):
    """Converts a palette name or '#RRGGBB' to red, green and blue from 0 to 1, as used in
    textures."""
    text = PALETTE.get(colour, colour)
    return np.array([int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)])


def linear(colour):
    """Converts a palette name or '#RRGGBB' to linear red, green, blue and alpha, as used in
    vertices."""
    return tuple(c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055)**2.4
                 for c in rgb(colour).tolist()) + (1.0,)


def smoothstep(low, high, x):
    """0 up to low, 1 from high on, with a smooth transition; low can be greater than high."""
    share = np.clip((x - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def new_scene():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = 30


# Shapes: each gives (points, faces) round the origin. ---------------------------------------------


def box(x, y, z, top=1.0, lean=0.0):
    """A box whose upper face is scaled by top and pushed back by lean."""
    x, y, z = x / 2, y / 2, z / 2
    lower = [(-x, -y, -z), (x, -y, -z), (x, y, -z), (-x, y, -z)]
    upper = [(px * top, py * top + lean, z) for px, py, _ in lower]
    return lower + upper, [(3, 2, 1, 0), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6),
                           (3, 0, 4, 7)]


def curve(points, steps):
    """A smooth curve through the points (Catmull-Rom), with this many steps between them."""
    points = np.array(points, float)
    padded = np.vstack([2 * points[0] - points[1], points, 2 * points[-1] - points[-2]])
    line = []
    for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]):
        for t in np.arange(steps) / steps:
            line.append((2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t +
                         (3 * b - a - 3 * c + d) * t**3) / 2)
    return np.array(line + [points[-1]])


def loft(sections, corners=16, steps=2, power=2.6, axis='y'):
    """A closed surface through rings (along, x, z, half width, half height).

    Power shapes the rings: 2 is an ellipse, 4 nearly a box; 4 corners and math.inf give a true box.
    """
    points, faces = [], []
    rings = curve(sections, steps)
    for along, x, z, width, height in rings:
        for k in range(corners):
            turn = 2 * math.pi * (k + 0.5) / corners
            c, s = math.cos(turn), math.sin(turn)
            px = x + max(width, 0.002) * math.copysign(abs(c)**(2 / power), c)
            pz = z + max(height, 0.002) * math.copysign(abs(s)**(2 / power), s)
            points.append({'x': (along, px, pz), 'y': (px, along, pz), 'z': (px, pz, along)}[axis])
    for ring in range(len(rings) - 1):
        for k in range(corners):
            a, b = ring * corners + k, ring * corners + (k + 1) % corners
            faces.append((a, a + corners, b + corners, b))
    last = (len(rings) - 1) * corners
    return points, faces + [tuple(range(corners)), tuple(reversed(range(last, last + corners)))]


def lathe(profile, corners=20, axis='x', closed=False):
    """A profile of (radius, along) rotated about an axis; closed joins its end to its start."""
    points, faces = [], []
    count = len(profile)
    for k in range(corners):
        c, s = math.cos(2 * math.pi * k / corners), math.sin(2 * math.pi * k / corners)
        for radius, along in profile:
            a, b = radius * c, radius * s
            points.append({'x': (along, a, b), 'y': (a, along, b), 'z': (a, b, along)}[axis])
    for k in range(corners):
        here, there = k * count, (k + 1) % corners * count
        for j in range(count if closed else count - 1):
            j2 = (j + 1) % count
            faces.append((here + j, there + j, there + j2, here + j2))
    return points, faces


def ball(radius=1.0, corners=12, rings=8):
    arc = [math.pi * i / rings for i in range(rings + 1)]
    return lathe([(max(radius * math.sin(a), 1e-4), -radius * math.cos(a)) for a in arc], corners,
                 'z')


def tube(path, radius, corners=8, steps=3):
    """A tube along the path; radius is a number or a function of 0..1 along it."""
    line = [Vector(p) for p in (curve(path, steps) if steps > 1 else path)]
    points, faces = [], []
    for i, p in enumerate(line):
        ahead = (line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]).normalized()
        side = ahead.cross(Vector((0.13, 0.2, 1)).normalized()).normalized()
        up = side.cross(ahead)
        r = radius(i / (len(line) - 1)) if callable(radius) else radius
        for k in range(corners):
            turn = 2 * math.pi * k / corners
            points.append(tuple(p + (side * math.cos(turn) + up * math.sin(turn)) * r))
    for i in range(len(line) - 1):
        for k in range(corners):
            a, b = i * corners + k, i * corners + (k + 1) % corners
            faces.append((a, b, b + corners, a + corners))
    last = (len(line) - 1) * corners
    return points, faces + [tuple(reversed(range(corners))), tuple(range(last, last + corners))]


def ring(radius, thickness, corners=16, sides=6, axis='x'):
    circle = [2 * math.pi * k / sides for k in range(sides)]
    profile = [(radius + thickness * math.cos(a), thickness * math.sin(a)) for a in circle]
    return lathe(profile, corners, axis, closed=True)


def plate(outline, thickness, axis='x'):
    """A flat plate perpendicular to an axis. The outline's points give the other two coordinates,
    in their order."""
    place = {'x': lambda a, b, t: (t, a, b), 'y': lambda a, b, t: (a, t, b),
             'z': lambda a, b, t: (a, b, t)}[axis]
    count = len(outline)
    points = [place(a, b, side * thickness / 2) for side in (-1, 1) for a, b in outline]
    edge = [(k, (k + 1) % count, count + (k + 1) % count, count + k) for k in range(count)]
    return points, [tuple(reversed(range(count))), tuple(range(count, 2 * count))] + edge


def star(radius, notch=0.5, points=5):
    """The outline of a star with a tip at the top."""
    turns = [(math.pi * k / points, radius * (notch if k % 2 else 1)) for k in range(2 * points)]
    return [(reach * math.sin(turn), reach * math.cos(turn)) for turn, reach in turns]


def lettering(text, size, depth=0.01, typeface=None):
    """Flat letters in the x-y plane; typeface is one of the game's fonts."""
    font = bpy.data.curves.new('letters', 'FONT')
    if typeface:
        font.font = bpy.data.fonts.load(os.path.join(CONTENT, 'fonts', typeface + '.ttf'))
    font.body, font.size, font.extrude, font.resolution_u = text, size, depth / 2, 2
    font.align_x = font.align_y = 'CENTER'
    thing = bpy.data.objects.new('letters', font)
    bpy.context.collection.objects.link(thing)
    mesh = bpy.data.meshes.new_from_object(
        thing.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    shape = [tuple(v.co) for v in mesh.vertices], [tuple(p.vertices) for p in mesh.polygons]
    bpy.data.objects.remove(thing)
    bpy.data.meshes.remove(mesh)
    return shape


# Materials: few, so that a kart costs few draw calls. ---------------------------------------------


def material(name):
    """Returns the material with this name.

    Parts is used for nearly everything, and takes its colours from the vertices. Paint_BB is
    bodywork: its vertices are white, and a livery sets its colour. Glow, Signs and Facade are
    unlit. Flame and Shade are unlit and transparent.
    """
    found = bpy.data.materials.get(name)
    if found:
        return found
    made = bpy.data.materials.new(name)
    made.use_nodes = made.use_backface_culling = True
    nodes, links = made.node_tree.nodes, made.node_tree.links
    if name in ('Glow', 'Signs', 'Facade', 'Flame', 'Shade'):
        nodes.remove(nodes['Principled BSDF'])
        glow = nodes.new('ShaderNodeBackground')    # the exporter interprets this as "unlit"
        glow.inputs['Color'].default_value = linear('white')
        links.new(glow.outputs[0], nodes['Material Output'].inputs[0])
        made.blend_method = 'BLEND' if name in ('Flame', 'Shade') else 'OPAQUE'
        return made
    is_paint = name == 'Paint_BB'
    if is_paint:
        made['paint'] = 1
    surface = nodes['Principled BSDF']
    surface.inputs['Roughness'].default_value = 0.28 if is_paint else 0.5
    # The exporter only recognises this setup: a Mix node with the factor in input 6 and the vertex
    # colours in 7.
    vertices = nodes.new('ShaderNodeVertexColor')
    vertices.layer_name = 'Col'
    product = nodes.new('ShaderNodeMix')
    product.data_type, product.blend_type = 'RGBA', 'MULTIPLY'
    product.inputs[0].default_value = 1
    product.inputs[6].default_value = linear('red' if is_paint else 'white')
    links.new(vertices.outputs['Color'], product.inputs[7])
    links.new(product.outputs[2], surface.inputs['Base Color'])
    return made


# Models: overlapping shapes that become one mesh. ------------------------------------------------


class Model:
    def __init__(self, name):
        self.name = name
        self.bricks = []

    def add(self, shape, colour='white', at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1),
            material='Parts', bevel=0.0, mirror=False, paint=None, cuts=(), bone=None):
        """Adds a shape; `mirror` also adds its mirror image on the other side.

        paint(centre, normal) can give a face another colour, or (colour, material). Colours only
        change at the edges of faces, so `cuts` first splits the faces along planes (point, normal).
        `bone` is the name of the bone that moves the shape, or a function that returns {bone:
        weight} for a point.
        """
        mesh = bpy.data.meshes.new('brick')
        mesh.from_pydata([tuple(p) for p in shape[0]], [], shape[1])
        work = bmesh.new()
        work.from_mesh(mesh)
        bmesh.ops.remove_doubles(work, verts=work.verts, dist=2e-4)
        bmesh.ops.recalc_face_normals(work, faces=work.faces)
        if bevel:
            edges = [
                e for e in work.edges if e.is_manifold and e.calc_face_angle(0) > math.radians(30)
            ]
            bmesh.ops.bevel(work, geom=edges, offset=bevel, segments=1, affect='EDGES',
                            clamp_overlap=True)
        for point, normal in cuts:
            everything = work.verts[:] + work.edges[:] + work.faces[:]
            bmesh.ops.bisect_plane(work, geom=everything, plane_co=point, plane_no=normal,
                                   dist=1e-4)
        work.to_mesh(mesh)
        work.free()
        mesh.transform(
            Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in turn]), Vector(scale)))
        self.bricks.append((mesh, colour, material, paint, bone))
        if mirror:
            other = mesh.copy()
            other.transform(Matrix.Diagonal((-1, 1, 1, 1)))
            other.flip_normals()
            self.bricks.append((other, colour, material, paint, mirrored(bone)))

    def build(self, parent=None, at=(0, 0, 0), sharp=48):
        """Joins the shapes into one object of the scene. Edges sharper than this many degrees stay
        sharp."""
        points, faces, colours, slots, weights, names, movers = [], [], [], [], [], [], []
        for mesh, colour, brick_material, paint, bone in self.bricks:
            first = len(points)
            points += [tuple(v.co) for v in mesh.vertices]
            weights += [bone(v.co) if callable(bone) else {bone: 1.0} for v in mesh.vertices]
            for face in mesh.polygons:
                painted = paint(face.center, face.normal) if paint else None
                tint, slot = painted if isinstance(painted, tuple) else (painted or colour,
                                                                         brick_material)
                if slot not in names:
                    names.append(slot)
                faces.append([first + i for i in face.vertices])
                colours += linear(tint) * len(face.vertices)
                slots.append(names.index(slot))
                movers.append(bone)
            bpy.data.meshes.remove(mesh)
        mesh = bpy.data.meshes.new(self.name)
        mesh.from_pydata(points, [], faces)
        for name in names:
            mesh.materials.append(material(name))
        mesh.polygons.foreach_set('material_index', slots)
        mesh.polygons.foreach_set('use_smooth', [True] * len(faces))
        mesh.color_attributes.new('Col', 'BYTE_COLOR', 'CORNER').data.foreach_set('color', colours)
        mesh.color_attributes.active_color_index = 0
        mesh.color_attributes.render_color_index = 0    # the exporter writes only this one
        mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(sharp)
        thing = bpy.data.objects.new(self.name, mesh)
        bpy.context.collection.objects.link(thing)
        thing.parent, thing.location = parent, at
        if self.bricks[0][4]:
            weigh(thing, weights)
        drop_hidden_faces(mesh, movers)
        rounder = thing.modifiers.new('normals', 'WEIGHTED_NORMAL')
        rounder.keep_sharp, rounder.weight = True, 60
        apply_modifiers(thing)
        return thing


def drop_hidden_faces(mesh, movers, far=1.5):
    """Removes faces that are hidden by shapes moving with the same bone."""
    work = bmesh.new()
    work.from_mesh(mesh)
    # Lists (face, triangle) by bone. Triangles are tested instead of whole faces, since a bent face
    # can hide its own centre.
    parts = defaultdict(list)
    for corners in work.calc_loop_triangles():
        face = corners[0].face
        if not callable(movers[face.index]):
            parts[movers[face.index]].append((face, [corner.vert for corner in corners]))
    directions = sphere(60)
    hidden = set()
    for part in parts.values():
        tree = BVHTree.FromPolygons([v.co for v in mesh.vertices],
                                    [[v.index for v in triangle] for _, triangle in part])

        def visible(triangle):
            a, b, c = (v.co for v in triangle)
            middle, normal = (a + b + c) / 3, (b - a).cross(c - a).normalized()
            samples = [middle] + [point.lerp(middle, 0.1) for point in (a, b, c)]
            return any(
                way.dot(normal) > 0.05 and tree.ray_cast(p + normal * 0.001, way, far)[0] is None
                for p in samples for way in directions)

        seen = {face for face, triangle in part if visible(triangle)}
        hidden |= {face for face, _ in part} - seen
    bmesh.ops.delete(work, geom=list(hidden), context='FACES')
    work.to_mesh(mesh)
    work.free()


def mirrored(bone):
    """Mirrors a mover: a bone's name, or a function from a point to its weights."""
    def other(name):
        return name.replace('_L', '_R')

    if callable(bone):
        return lambda p: {
            other(name): weight
            for name, weight in bone(Vector((-p[0], p[1], p[2]))).items()
        }
    return other(bone) if bone else None


def weigh(thing, weights):
    for index, shares in enumerate(weights):
        for bone, share in shares.items():
            group = thing.vertex_groups.get(bone) or thing.vertex_groups.new(name=bone)
            if share > 0.001:
                group.add([index], share, 'REPLACE')


def apply_modifiers(thing):
    graph = bpy.context.evaluated_depsgraph_get()
    old = thing.data
    name = old.name
    thing.data = bpy.data.meshes.new_from_object(thing.evaluated_get(graph),
                                                 preserve_all_data_layers=True, depsgraph=graph)
    thing.modifiers.clear()
    bpy.data.meshes.remove(old)
    thing.data.name = name


def triangles(thing):
    return sum(len(face.vertices) - 2
               for face in thing.data.polygons) if thing.type == 'MESH' else 0


def far_level(thing, most):
    """Adds a copy for distant views with at most this many triangles, named like the original plus
    _LOD1."""
    copy = thing.copy()
    copy.data = thing.data.copy()
    copy.name = copy.data.name = thing.name + '_LOD1'
    bpy.context.collection.objects.link(copy)
    copy.data.free_normals_split()
    thinner = copy.modifiers.new('thinner', 'DECIMATE')
    thinner.use_collapse_triangulate = True
    thinner.ratio = min(1.0, most / triangles(thing))
    apply_modifiers(copy)
    return copy


def node(name, parent=None, at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1), **extras):
    """An empty node. The game finds nodes by name, so spell it exactly."""
    made = bpy.data.objects.new(name, None)
    bpy.context.collection.objects.link(made)
    made.parent, made.location, made.scale = parent, at, scale
    made.rotation_euler = [math.radians(a) for a in turn]
    for key, value in extras.items():
        made[key] = value
    return made


# Light that never moves: ambient occlusion in the vertex colours. ---------------------------------


def shade(things, reach=0.45, strength=0.75, tint='#6A5AA8', ground=0.0, rays=40, blockers=()):
    """Darkens creases toward a tint, never to black. `ground` is the height of a floor, or None."""
    bpy.context.view_layer.update()
    points, faces = [], []
    for thing in list(things) + list(blockers):
        first = len(points)
        points += [thing.matrix_world @ v.co for v in thing.data.vertices]
        faces += [[first + i for i in face.vertices] for face in thing.data.polygons]
    if ground is not None:
        first = len(points)
        points += [Vector((x, y, ground)) for x, y in ((-99, -99), (99, -99), (99, 99), (-99, 99))]
        faces.append(range(first, first + 4))
    tree = BVHTree.FromPolygons(points, faces)
    for thing in things:
        light = openness(thing, tree, reach, rays)
        mesh = thing.data
        corners = np.empty(len(mesh.loops), int)
        mesh.loops.foreach_get('vertex_index', corners)
        dark = ((1 - light[corners]) * strength)[:, None]
        tint_colours(mesh, 1 - dark + dark * np.array(linear(tint)[:3]))


def sphere(count):
    """Returns directions, evenly distributed over a sphere."""
    directions = []
    for i in range(count):
        z, turn = 1 - 2 * (i + 0.5) / count, i * 2.399963
        flat = math.sqrt(1 - z * z)
        directions.append(Vector((flat * math.cos(turn), flat * math.sin(turn), z)))
    return directions


def openness(thing, tree, reach, rays):
    """Returns for each vertex how much of its sky is unobstructed, 0..1."""
    directions = sphere(rays)
    mesh, world = thing.data, thing.matrix_world
    light, free = np.ones(len(mesh.vertices)), np.ones(len(mesh.vertices), bool)
    for vertex in mesh.vertices:
        normal = (world.to_3x3() @ vertex.normal).normalized()
        start = world @ vertex.co + normal * reach * 0.02
        seen = total = inside = 0.0
        for direction in directions:
            weight = direction.dot(normal) * 0.9 + 0.1
            if weight <= 0.05:
                continue
            total += weight
            _, hit_normal, _, distance = tree.ray_cast(start, direction, reach)
            if distance is None:
                seen += weight
                continue
            seen += weight * 0.8 * (distance / reach)**1.2
            inside += weight * (hit_normal.dot(direction) > 0)
        light[vertex.index], free[vertex.index] = seen / total, inside / total < 0.4
    spread_light(mesh, light, free)
    return np.clip(light * 1.15, 0, 1)


def spread_light(mesh, light, free):
    """Vertices inside another shape take their neighbours' light, or seams would have jagged, dark
    edges."""
    edges = np.array([tuple(edge.vertices) for edge in mesh.edges])
    for _ in range(4):
        total, count = np.zeros(len(light)), np.zeros(len(light))
        for here, there in ((0, 1), (1, 0)):
            lit = free[edges[:, there]]
            np.add.at(total, edges[lit, here], light[edges[lit, there]])
            np.add.at(count, edges[lit, here], 1)
        reached = ~free & (count > 0)
        light[reached] = total[reached] / count[reached]
        free |= reached


def tint_colours(mesh, factors):
    """Multiplies the vertex colours by (red, green, blue) factors, one for each face corner."""
    data = mesh.color_attributes['Col'].data
    colours = np.empty(len(mesh.loops) * 4, np.float32)
    data.foreach_get('color', colours)
    colours = colours.reshape(-1, 4)
    colours[:, :3] = np.clip(colours[:, :3] * factors, 0, 1)
    data.foreach_set('color', colours.ravel())


def recolour(thing, colour):
    """Gives each vertex the colour that colour(point) returns: linear red, green, blue and
    alpha."""
    mesh = thing.data
    for corner in mesh.loops:
        point = mesh.vertices[corner.vertex_index].co
        mesh.color_attributes['Col'].data[corner.index].color = colour(point)


# Clips and files. ---------------------------------------------------------------------------------


def add_clip(thing, name, action, **facts):
    """Stores the action as a clip, with the facts in its extras."""
    for key, value in facts.items():
        action[key] = value
    for line in action.fcurves:
        for key in line.keyframe_points:
            key.interpolation = 'LINEAR'
    thing.animation_data.action = None
    track = thing.animation_data.nla_tracks.new()
    track.name, track.mute = name, True
    track.strips.new(name, 0, action).name = name


def keep_colour_borders():
    """Blender 3.4 exports face-corner colours per vertex, which smears them: this works around
    it."""
    from io_scene_gltf2.blender.exp.gltf2_blender_gather_primitives_extract import PrimitiveCreator

    def read_colours(primitive, attribute):
        mesh = primitive.blender_mesh
        colours = np.empty(len(mesh.loops) * 4, np.float32)
        mesh.color_attributes[mesh.color_attributes.render_color_index].data.foreach_get(
            'color', colours)
        for channel in range(4):
            primitive.dots[attribute['gltf_attribute_name'] + str(channel)] = colours[channel::4]

    PrimitiveCreator._PrimitiveCreator__get_color_attribute = read_colours


def straighten_normals(path):
    """The exporter writes normals of needle-thin faces too short, which glTF doesn't allow."""
    model = read_glb(path)
    with open(path, 'r+b') as file:
        data = bytearray(file.read())
        numbers = 28 + struct.unpack('<I', data[12:16])[0]
        for primitive in (each for mesh in model.get('meshes', ()) for each in mesh['primitives']):
            if 'NORMAL' not in primitive['attributes']:
                continue
            accessor = model['accessors'][primitive['attributes']['NORMAL']]
            start = numbers + model['bufferViews'][accessor['bufferView']].get('byteOffset', 0)
            normals = np.frombuffer(data, np.float32, 3 * accessor['count'], start).reshape(-1, 3)
            normals[np.linalg.norm(normals, axis=1) < 1e-6] = 0, 1, 0
            lengths = np.linalg.norm(normals, axis=1)
            wrong = abs(lengths - 1) > 1e-4
            normals[wrong] /= lengths[wrong, None]
        file.seek(0)
        file.write(data)


def export(path, **options):
    """Writes the whole scene to content/path, and prints a one-line summary."""
    path = os.path.join(CONTENT, path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    keep_colour_borders()
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_yup=True,
                              export_apply=False, export_extras=True, export_colors=True,
                              export_cameras=False, export_lights=False, **options)
    straighten_normals(path)
    drawn = sum(triangles(thing) for thing in bpy.data.objects if thing.name != 'Collision')
    clips = len(read_glb(path).get('animations', []))
    print(f'made {os.path.relpath(path, CONTENT)}: {drawn} triangles, {clips} clips, '
          f'{os.path.getsize(path) // 1024} KB')


def read_glb(path):
    """Returns the JSON part of a .glb file."""
    with open(path, 'rb') as file:
        data = file.read()
    return json.loads(data[20:20 + struct.unpack('<I', data[12:16])[0]])
