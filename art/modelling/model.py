"""Models: overlapping shapes that become one mesh."""
import math
from collections import defaultdict
from collections.abc import Callable
from typing import NamedTuple

import bmesh
import bpy
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree

from modelling.materials import linear, material
from modelling.shapes import Shape, fibonacci_sphere

# Takes a face's centre and normal, and returns a colour, (colour, material), or None for the colour
# and material of the shape.
Paint = Callable[[Vector, Vector], str | tuple[str, str] | None]
# The name of a bone, or a function that takes a vertex and returns the weights of several bones.
Bone = str | Callable[[Vector], dict[str, float]]


def new_scene():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = 30


class AddedShape(NamedTuple):
    mesh: bpy.types.Mesh
    colour: str
    material: str
    paint: Paint | None
    bone: Bone | None


class Model:
    def __init__(self, name: str):
        self.name = name
        self.added_shapes: list[AddedShape] = []

    def add(self, shape: Shape, colour='white', at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1),
            material='Parts', bevel=0.0, mirror=False, paint: Paint | None = None, cuts=(),
            bone: Bone | None = None):
        """Adds a shape `at` a place in metres, after a `turn` about x, y and z in degrees.

        `mirror` also adds the shape's mirror image. `paint` can give faces another colour or
        material. Colours only change at the edges of faces, so `cuts` first splits the faces along
        planes (point, normal). `bone` moves the shape. Either all shapes of a model have a bone, or
        none.
        """
        mesh = bpy.data.meshes.new('shape')
        mesh.from_pydata([tuple(p) for p in shape[0]], [], shape[1])
        bm = bmesh.new()
        bm.from_mesh(mesh)
        bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=2e-4)
        bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
        if bevel:
            edges = [
                e for e in bm.edges if e.is_manifold and e.calc_face_angle(0) > math.radians(30)
            ]
            bmesh.ops.bevel(bm, geom=edges, offset=bevel, segments=1, affect='EDGES',
                            clamp_overlap=True)
        for point, normal in cuts:
            everything = bm.verts[:] + bm.edges[:] + bm.faces[:]
            bmesh.ops.bisect_plane(bm, geom=everything, plane_co=point, plane_no=normal,
                                   dist=1e-4)
        bm.to_mesh(mesh)
        bm.free()
        mesh.transform(
            Matrix.LocRotScale(Vector(at), Euler([math.radians(a) for a in turn]), Vector(scale)))
        self.added_shapes.append(AddedShape(mesh, colour, material, paint, bone))
        if mirror:
            other = mesh.copy()
            other.transform(Matrix.Diagonal((-1, 1, 1, 1)))
            other.flip_normals()
            self.added_shapes.append(AddedShape(other, colour, material, paint, mirrored(bone)))

    def build(self, parent=None, at=(0, 0, 0), sharp=48) -> bpy.types.Object:
        """Joins the shapes into one object of the scene. Edges sharper than this many degrees stay
        sharp."""
        has_bones = any(shape.bone for shape in self.added_shapes)
        if has_bones and not all(shape.bone for shape in self.added_shapes):
            raise ValueError(f'{self.name}: some shapes have a bone and others none')
        vertices, faces, colours, slots, weights, names, bones = [], [], [], [], [], [], []
        for mesh, colour, own_material, paint, bone in self.added_shapes:
            first = len(vertices)
            vertices += [tuple(v.co) for v in mesh.vertices]
            weights += [bone(v.co) if callable(bone) else {bone: 1.0} for v in mesh.vertices]
            for face in mesh.polygons:
                painted = paint(face.center, face.normal) if paint else None
                if not isinstance(painted, tuple):
                    painted = painted or colour, own_material
                tint, slot = painted
                if slot not in names:
                    names.append(slot)
                faces.append([first + i for i in face.vertices])
                colours += linear(tint) * len(face.vertices)
                slots.append(names.index(slot))
                bones.append(bone)
            bpy.data.meshes.remove(mesh)
        mesh = bpy.data.meshes.new(self.name)
        mesh.from_pydata(vertices, [], faces)
        for name in names:
            mesh.materials.append(material(name))
        mesh.polygons.foreach_set('material_index', slots)
        mesh.polygons.foreach_set('use_smooth', [True] * len(faces))
        mesh.color_attributes.new('Col', 'BYTE_COLOR', 'CORNER').data.foreach_set('color', colours)
        mesh.color_attributes.active_color_index = 0
        # The exporter only writes the render colours.
        mesh.color_attributes.render_color_index = 0
        mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.radians(sharp)
        obj = bpy.data.objects.new(self.name, mesh)
        bpy.context.collection.objects.link(obj)
        obj.parent, obj.location = parent, at
        if has_bones:
            assign_weights(obj, weights)
        drop_hidden_faces(mesh, bones)
        weighted = obj.modifiers.new('normals', 'WEIGHTED_NORMAL')
        weighted.keep_sharp, weighted.weight = True, 60
        apply_modifiers(obj)
        return obj


def drop_hidden_faces(mesh, bones, max_distance=1.5):
    """Removes faces that are hidden by shapes moving with the same bone."""
    bm = bmesh.new()
    bm.from_mesh(mesh)
    # Lists (face, triangle) by bone. Triangles are tested instead of whole faces, since a bent face
    # can hide its own centre.
    parts = defaultdict(list)
    for corners in bm.calc_loop_triangles():
        face = corners[0].face
        if not callable(bones[face.index]):
            parts[bones[face.index]].append((face, [corner.vert for corner in corners]))
    directions = fibonacci_sphere(60)
    hidden = set()
    for part in parts.values():
        tree = BVHTree.FromPolygons([v.co for v in mesh.vertices],
                                    [[v.index for v in triangle] for _, triangle in part])

        def visible(triangle):
            a, b, c = (v.co for v in triangle)
            middle, normal = (a + b + c) / 3, (b - a).cross(c - a).normalized()
            samples = [middle] + [point.lerp(middle, 0.1) for point in (a, b, c)]
            return any(
                direction.dot(normal) > 0.05 and tree.ray_cast(p + normal * 0.001, direction, max_distance)[0] is None
                for p in samples for direction in directions)

        seen = {face for face, triangle in part if visible(triangle)}
        hidden |= {face for face, _ in part} - seen
    bmesh.ops.delete(bm, geom=list(hidden), context='FACES')
    bm.to_mesh(mesh)
    bm.free()


def mirrored(bone: Bone | None) -> Bone | None:
    def other(name):
        return name.replace('_L', '_R')

    if callable(bone):
        return lambda p: {
            other(name): weight
            for name, weight in bone(Vector((-p[0], p[1], p[2]))).items()
        }
    return other(bone) if bone else None


def assign_weights(obj, weights):
    for index, shares in enumerate(weights):
        for bone, share in shares.items():
            group = obj.vertex_groups.get(bone) or obj.vertex_groups.new(name=bone)
            if share > 0.001:
                group.add([index], share, 'REPLACE')


def apply_modifiers(obj):
    graph = bpy.context.evaluated_depsgraph_get()
    old = obj.data
    name = old.name
    obj.data = bpy.data.meshes.new_from_object(obj.evaluated_get(graph),
                                               preserve_all_data_layers=True, depsgraph=graph)
    obj.modifiers.clear()
    bpy.data.meshes.remove(old)
    obj.data.name = name


def triangles(obj: bpy.types.Object) -> int:
    return sum(len(face.vertices) - 2
               for face in obj.data.polygons) if obj.type == 'MESH' else 0


def add_lod(obj: bpy.types.Object, max_triangles: int) -> bpy.types.Object:
    """Adds a copy for distant views with at most this many triangles, named like the original plus
    _LOD1."""
    copy = obj.copy()
    copy.data = obj.data.copy()
    copy.name = copy.data.name = obj.name + '_LOD1'
    bpy.context.collection.objects.link(copy)
    copy.data.free_normals_split()
    decimate = copy.modifiers.new('decimate', 'DECIMATE')
    decimate.use_collapse_triangulate = True
    decimate.ratio = min(1.0, max_triangles / triangles(obj))
    apply_modifiers(copy)
    return copy


def node(name: str, parent=None, at=(0, 0, 0), turn=(0, 0, 0), scale=(1, 1, 1),
         **extras) -> bpy.types.Object:
    """An empty node. The game finds nodes by name, so spell it exactly."""
    made = bpy.data.objects.new(name, None)
    bpy.context.collection.objects.link(made)
    made.parent, made.location, made.scale = parent, at, scale
    made.rotation_euler = [math.radians(a) for a in turn]
    for key, value in extras.items():
        made[key] = value
    return made


def recolour(obj: bpy.types.Object, colour: Callable[[Vector], tuple]):
    """Gives each vertex the colour that colour(point) returns: linear red, green, blue and
    alpha."""
    mesh = obj.data
    for corner in mesh.loops:
        point = mesh.vertices[corner.vertex_index].co
        mesh.color_attributes['Col'].data[corner.index].color = colour(point)
