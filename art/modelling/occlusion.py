"""Ambient occlusion, baked into the vertex colours."""
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from modelling.materials import linear
from modelling.shapes import fibonacci_sphere


def bake_occlusion(objects: list[bpy.types.Object], reach=0.45, strength=0.75, tint='#6A5AA8',
                   ground: float | None = 0.0, rays=40, blockers=()):
    """Darkens creases toward a tint, never to black. `ground` is the height of a floor, or None."""
    bpy.context.view_layer.update()
    vertices, faces = [], []
    for obj in list(objects) + list(blockers):
        first = len(vertices)
        vertices += [obj.matrix_world @ v.co for v in obj.data.vertices]
        faces += [[first + i for i in face.vertices] for face in obj.data.polygons]
    if ground is not None:
        first = len(vertices)
        vertices += [
            Vector((x, y, ground)) for x, y in ((-99, -99), (99, -99), (99, 99), (-99, 99))
        ]
        faces.append(range(first, first + 4))
    tree = BVHTree.FromPolygons(vertices, faces)
    for obj in objects:
        light = sky_visibility(obj, tree, reach, rays)
        mesh = obj.data
        vertex_indices = np.empty(len(mesh.loops), int)
        mesh.loops.foreach_get('vertex_index', vertex_indices)
        dark = ((1 - light[vertex_indices]) * strength)[:, None]
        tint_colours(mesh, 1 - dark + dark * np.array(linear(tint)[:3]))


def sky_visibility(obj, tree, reach, rays):
    """Returns for each vertex how much of its sky is unobstructed, 0..1."""
    directions = fibonacci_sphere(rays)
    mesh, world = obj.data, obj.matrix_world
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
    """Gives vertices inside another shape their neighbours' light. Otherwise, seams would have
    jagged, dark edges."""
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
