"""Shapes for Model.add. Those without given points are centred on the origin. Sizes are in metres."""
import math
import os
from collections.abc import Callable, Iterator

import bpy
import numpy as np
from mathutils import Vector

from png import CONTENT

Point = tuple[float, float, float]
Shape = tuple[list[Point], list[tuple[int, ...]]]    # vertices, and the vertex indexes of each face

GOLDEN_ANGLE = 2.399963    # radians


def smoothstep(low: float, high: float, x):
    """0 up to low, 1 from high on, with a smooth transition; low can be greater than high."""
    share = np.clip((x - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def box(x: float, y: float, z: float, top=1.0, lean=0.0) -> Shape:
    """A box whose upper face is scaled by top and pushed back by lean."""
    x, y, z = x / 2, y / 2, z / 2
    lower = [(-x, -y, -z), (x, -y, -z), (x, y, -z), (-x, y, -z)]
    upper = [(px * top, py * top + lean, z) for px, py, _ in lower]
    return lower + upper, [(3, 2, 1, 0), (4, 5, 6, 7), (0, 1, 5, 4), (1, 2, 6, 5), (2, 3, 7, 6),
                           (3, 0, 4, 7)]


def curve(points: list[Point], steps: int) -> np.ndarray:
    """A smooth curve through the points (Catmull-Rom), with this many steps between them."""
    points = np.array(points, float)
    padded = np.vstack([2 * points[0] - points[1], points, 2 * points[-1] - points[-2]])
    line = []
    for a, b, c, d in zip(padded, padded[1:], padded[2:], padded[3:]):
        for t in np.arange(steps) / steps:
            line.append((2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t +
                         (3 * b - a - 3 * c + d) * t**3) / 2)
    return np.array(line + [points[-1]])


def loft(sections: list[tuple], segments=16, steps=2, power=2.6, axis='y') -> Shape:
    """A closed surface through rings (along, x, z, half width, half height).

    Power shapes the rings: 2 is an ellipse, 4 nearly a box; 4 segments and math.inf give a true box.
    """
    vertices, faces = [], []
    rings = curve(sections, steps)
    for along, x, z, width, height in rings:
        for k in range(segments):
            angle = 2 * math.pi * (k + 0.5) / segments
            c, s = math.cos(angle), math.sin(angle)
            px = x + max(width, 0.002) * math.copysign(abs(c)**(2 / power), c)
            pz = z + max(height, 0.002) * math.copysign(abs(s)**(2 / power), s)
            vertices.append({
                'x': (along, px, pz),
                'y': (px, along, pz),
                'z': (px, pz, along)
            }[axis])
    for ring in range(len(rings) - 1):
        for k in range(segments):
            a, b = ring * segments + k, ring * segments + (k + 1) % segments
            faces.append((a, a + segments, b + segments, b))
    last = (len(rings) - 1) * segments
    return vertices, faces + [tuple(range(segments)), tuple(reversed(range(last, last + segments)))]


def lathe(profile: list[tuple[float, float]], segments=20, axis='x', closed=False) -> Shape:
    """A profile of (radius, along) rotated about an axis; closed joins its end to its start. End tips and caps with
    radius 0: Model merges their points, while a tiny radius would leave needle-thin triangles."""
    vertices, faces = [], []
    count = len(profile)
    for k in range(segments):
        c, s = math.cos(2 * math.pi * k / segments), math.sin(2 * math.pi * k / segments)
        for radius, along in profile:
            a, b = radius * c, radius * s
            vertices.append({'x': (along, a, b), 'y': (a, along, b), 'z': (a, b, along)}[axis])
    for k in range(segments):
        here, there = k * count, (k + 1) % segments * count
        for j in range(count if closed else count - 1):
            j2 = (j + 1) % count
            faces.append((here + j, there + j, there + j2, here + j2))
    return vertices, faces


def ball(radius=1.0, segments=12, rings=8) -> Shape:
    arc = [math.pi * i / rings for i in range(rings + 1)]
    return lathe([(max(radius * math.sin(a), 1e-4), -radius * math.cos(a)) for a in arc], segments,
                 'z')


def tube(path: list[Point], radius: float | Callable[[float], float], segments=8, steps=3) -> Shape:
    """A tube along the path; radius is a number or a function of 0..1 along it."""
    line = [Vector(p) for p in (curve(path, steps) if steps > 1 else path)]
    vertices, faces = [], []
    for i, p in enumerate(line):
        ahead = (line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]).normalized()
        side = ahead.cross(Vector((0.13, 0.2, 1)).normalized()).normalized()
        up = side.cross(ahead)
        r = radius(i / (len(line) - 1)) if callable(radius) else radius
        for k in range(segments):
            angle = 2 * math.pi * k / segments
            vertices.append(tuple(p + (side * math.cos(angle) + up * math.sin(angle)) * r))
    for i in range(len(line) - 1):
        for k in range(segments):
            a, b = i * segments + k, i * segments + (k + 1) % segments
            faces.append((a, b, b + segments, a + segments))
    last = (len(line) - 1) * segments
    return vertices, faces + [tuple(reversed(range(segments))), tuple(range(last, last + segments))]


def ring(radius: float, thickness: float, segments=16, sides=6, axis='x') -> Shape:
    circle = [2 * math.pi * k / sides for k in range(sides)]
    profile = [(radius + thickness * math.cos(a), thickness * math.sin(a)) for a in circle]
    return lathe(profile, segments, axis, closed=True)


def plate(outline: list[tuple[float, float]], thickness: float, axis='x') -> Shape:
    """A flat plate perpendicular to an axis. The outline's points give the other two coordinates,
    in alphabetical order."""
    place = {'x': lambda a, b, t: (t, a, b), 'y': lambda a, b, t: (a, t, b),
             'z': lambda a, b, t: (a, b, t)}[axis]
    count = len(outline)
    vertices = [place(a, b, side * thickness / 2) for side in (-1, 1) for a, b in outline]
    edge = [(k, (k + 1) % count, count + (k + 1) % count, count + k) for k in range(count)]
    return vertices, [tuple(reversed(range(count))), tuple(range(count, 2 * count))] + edge


def slab(outline: list[tuple[float, float]], thickness: float) -> Shape:
    """Like plate(outline, thickness, 'y'), but its first face lists its vertices in reverse, which
    changes how it is divided into triangles."""
    vertices, (first, *others) = plate(outline, thickness, 'y')
    return vertices, [first[::-1], *others]


def gem(outline: list[tuple[float, float]], depth: float) -> Shape:
    """An outline of (x, z), raised to a point on its front and back."""
    count = len(outline)
    vertices = [(x, 0, z) for x, z in outline] + [(0, -depth, 0), (0, depth, 0)]
    return vertices, [(k, (k + 1) % count, tip) for k in range(count) for tip in (count, count + 1)]


def around(count: int, radius: float, height=0.0) -> Iterator[tuple[Point, float]]:
    """Yields positions on a circle, each with the rotation that makes -y point outward."""
    for k in range(count):
        angle = 2 * math.pi * k / count
        yield (radius * math.sin(angle), -radius * math.cos(angle), height), 360 * k / count


def star(radius: float, notch=0.5, points=5) -> list[tuple[float, float]]:
    """The outline of a star with a tip at the top."""
    turns = [(math.pi * k / points, radius * (notch if k % 2 else 1)) for k in range(2 * points)]
    return [(reach * math.sin(angle), reach * math.cos(angle)) for angle, reach in turns]


def lettering(text: str, size: float, depth=0.01, typeface: str | None = None) -> Shape:
    """Flat letters in the x-y plane; typeface is one of the game's fonts."""
    font = bpy.data.curves.new('letters', 'FONT')
    if typeface:
        font.font = bpy.data.fonts.load(os.path.join(CONTENT, 'fonts', typeface + '.ttf'))
    font.body, font.size, font.extrude, font.resolution_u = text, size, depth / 2, 2
    font.align_x = font.align_y = 'CENTER'
    obj = bpy.data.objects.new('letters', font)
    bpy.context.collection.objects.link(obj)
    mesh = bpy.data.meshes.new_from_object(
        obj.evaluated_get(bpy.context.evaluated_depsgraph_get()))
    shape = [tuple(v.co) for v in mesh.vertices], [tuple(p.vertices) for p in mesh.polygons]
    bpy.data.objects.remove(obj)
    bpy.data.meshes.remove(mesh)
    return shape


def sector(x: float, y: float, count: int) -> int:
    """Returns in which of `count` equal sectors around the origin the point lies."""
    return int(math.atan2(y, x) % math.tau / (math.tau / count))


def fibonacci_sphere(count: int) -> list[Vector]:
    """Returns directions, evenly distributed over a sphere."""
    directions = []
    for i in range(count):
        z, angle = 1 - 2 * (i + 0.5) / count, i * GOLDEN_ANGLE
        flat = math.sqrt(1 - z * z)
        directions.append(Vector((flat * math.cos(angle), flat * math.sin(angle), z)))
    return directions
