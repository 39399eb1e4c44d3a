"""The ground around a road, up to the shore, with the shadows on it, and the water beyond."""
import math
import random

import numpy as np
from mathutils import Vector, geometry, noise

from modelling import linear, smoothstep
from scenery import Piece, textured_material

SEA = -1.6    # height of the water
GROUND_EDGE = 0.7    # metres beyond the fence where the ground begins; the road extends slightly further
VERGE_WIDTH = 7.0    # metres; width of the striped ground on each side of the road
BLEND_WIDTH = 22.0    # metres over which the road's bank fades into the land
STEP = 8.0    # metres between the verge's points
SHADE = (0.62, 0.60, 0.86)    # tint of shadows on the ground

GROUND = dict(lawn='#7ED34F', meadow='#98E266', paving='#F4E0BC', slabs='#E6CDA2', street='#B9BBD6',
              sidewalk='#D9D6EA', sand='#FFE9B0')


class Land:
    """The ground inside the shore: it rises and falls with the road.

    shore is a counter-clockwise polygon on the map. zone(road, place, nearest sample, metres to its right) returns a
    place's two colours. bridges are themes: there and below gaps, the ground doesn't follow the road. flats are
    ((east, north), radius, height) for squares and ponds. shape(points, heights) can return other heights, such as
    dunes or a chasm, which then blend into the road's banks. spacing is the distance between the ground's points, in
    metres.
    """
    def __init__(self, road, shore, zone, bridges=(), flats=(), shape=None, spacing=19):
        self.road, self.zone, self.flats = road, zone, flats
        self.shape, self.spacing = shape, spacing
        self.shore = np.array(shore, float)
        self.on_bridge = np.isin(road.theme, bridges) | road.is_gap
        self.shadows = []

    def heights(self, points):
        points = np.asarray(points, float)[:, :2]
        road = self.road
        squared_distances = ((points[:, None] - road.centre[None, :, :2])**2).sum(2) + 1
        weight = np.where(self.on_bridge, 0, squared_distances**-1.5)
        height = (weight * road.centre[:, 2]).sum(1) / weight.sum(1)
        height += hill_heights(points, np.sqrt(squared_distances.min(1))) * smoothstep(0, 5, height)
        height *= smoothstep(0, 30, self.distance_to_shore(points)) * 0.9 + 0.1
        if self.shape:
            height = self.shape(points, height)

        for any_road in [*road.sides, road]:
            index, across = any_road.nearest(points)
            edge = any_road.width[index] / 2 + GROUND_EDGE
            road_height = any_road.centre[index, 2] + any_road.right[index, 2] * np.clip(across, -edge, edge)
            nearness = 1 - smoothstep(edge, edge + BLEND_WIDTH, abs(across))
            is_free = self.on_bridge[index] if any_road is road else any_road.is_gap[index]
            height += (road_height - (0.1 if any_road is road else 0.3) - height) * np.where(is_free, 0, nearness)
        for side in road.sides:    # keeps the main road's bank from burying the side roads
            index, across = side.nearest(points)
            beyond = np.maximum(abs(across) - side.width[index] / 2 - 2, 0)
            height = np.minimum(height, side.centre[index, 2] - 0.3 + 0.7 * beyond)
        for centre, radius, level in self.flats:
            distance = np.linalg.norm(points - centre, axis=1)
            height += (level - height) * (1 - smoothstep(radius, radius + 10, distance))
        return height

    def height(self, east, north):
        return float(self.heights([(east, north)])[0])

    def distance_to_shore(self, points):
        """Metres from the shore; negative on the water."""
        return distance_inside(self.shore, points)

    def cast(self, points, foot, sun):
        """Stores the shadow of an object with these points, on ground at the height `foot`.

        sun is the shadow's offset east and north per metre of height.
        """
        self.shadows.append(hull(points[:, :2] + np.maximum(points[:, 2:] - foot, 0) * sun))

    def outline(self):
        """Returns points and edges that the triangles must include: the shore, the verges' stripes, and points along
        the roads."""
        points, edges = [], []
        for p, q in self.shore_steps():
            points.append(tuple(p))
        edges += [(i, (i + 1) % len(points)) for i in range(len(points))]
        row_count = round(self.road.length / STEP)
        before = None
        for i in range(row_count + 1):
            metres = i * self.road.length / row_count
            if self.on_bridge[int(metres % self.road.length / self.road.length *
                                  len(self.on_bridge))]:
                before = None
                continue
            first = len(points)
            for beyond in (-GROUND_EDGE - VERGE_WIDTH, -GROUND_EDGE, GROUND_EDGE, GROUND_EDGE + VERGE_WIDTH):
                points.append(tuple(self.road.beside(metres, beyond).at[:2]))
            points.append(tuple(self.road.at(metres).at[:2]))
            edges += [(first, first + 1), (first + 2, first + 3)]
            if before is not None:
                edges += [(before + k, first + k) for k in range(4)]
            before = first
        for side in self.road.sides:
            for metres in np.arange(0, side.length, STEP / 2):
                points += [tuple(side.beside(metres, beyond).at[:2]) for beyond in (-1.5, 1.5)]
        return points, edges

    def shore_steps(self):
        for a, b in zip(self.shore, np.roll(self.shore, -1, 0)):
            count = max(1, round(np.linalg.norm(b - a) / 14))
            for i in range(count):
                yield a + (b - a) * i / count, a + (b - a) * (i + 1) / count

    def scattered_points(self):
        spacing, stray = self.spacing, round(self.spacing / 3)
        draw = random.Random(5)
        low, high = self.shore.min(0), self.shore.max(0)
        grid = [(x + draw.uniform(-stray, stray), y + draw.uniform(-stray, stray))
                for x in np.arange(low[0], high[0], spacing)
                for y in np.arange(low[1], high[1], spacing)]
        free = (self.road.fence_distance(grid) > VERGE_WIDTH + 7) & (self.distance_to_shore(grid) > 6)
        return [point for point, is_free in zip(grid, free) if is_free]

    def ground(self):
        """Returns separate triangles, so that neighbourhoods can divide them. On the road, only shadows are
        included."""
        points, edges = self.outline()
        points += self.scattered_points()
        shadows = []
        for shadow in self.shadows:
            shadows.append(list(range(len(points), len(points) + len(shadow))))
            points += [tuple(p) for p in shadow]
        vertices, _, faces, _, _, owners = geometry.delaunay_2d_cdt([Vector(p) for p in points],
                                                                    edges, shadows, 0, 1e-3)
        vertices = np.array([tuple(c) for c in vertices])
        centres = np.array([vertices[list(face)].mean(0) for face in faces])
        index, across = self.road.nearest(centres)
        beyond = abs(across) - self.road.width[index] / 2 - GROUND_EDGE
        on_land = self.distance_to_shore(centres) > 0
        ground = np.column_stack([vertices, self.heights(vertices)])
        road = np.column_stack([vertices, self.road.surface(vertices) + 0.05])
        normals = self.normals(vertices)
        for i, face in enumerate(faces):
            face = list(face)
            sample = index[i]
            if beyond[i] < 0 and not self.on_bridge[sample]:
                if owners[i]:
                    yield Piece(road[face], [(0, 1, 2)], [(0.03, 0.02, 0.13, 0.38)] * 3, ['Shade'])
            elif on_land[i]:
                stripe = int(self.road.metres[sample] // STEP % 2) if beyond[i] < VERGE_WIDTH else 0
                colour = self.zone(self.road, centres[i], sample, across[i])[stripe]
                colour = np.array(linear(GROUND.get(colour, colour)))
                if owners[i]:
                    colour[:3] *= np.array(SHADE)**2.2
                yield Piece(ground[face], [(0, 1, 2)], [colour] * 3, ['Parts'], normals[face])

    def normals(self, vertices):
        east = self.heights(vertices + (1, 0)) - self.heights(vertices - (1, 0))
        north = self.heights(vertices + (0, 1)) - self.heights(vertices - (0, 1))
        normals = np.column_stack([-east / 2, -north / 2, np.ones(len(vertices))])
        return normals / np.linalg.norm(normals, axis=1)[:, None]

    def quay(self):
        """The walls between the ground and the water, with foam at their feet."""
        for p, q in self.shore_steps():
            top = self.heights([p, q])
            out = np.array([q[1] - p[1], p[0] - q[0]])
            out = out / np.linalg.norm(out) * 0.9
            yield Piece([(*p, SEA - 1), (*q, SEA - 1), (*q, top[1]), (*p, top[0])], [(0, 1, 2, 3)],
                        [linear('#8A95C4')] * 2 + [linear('#EDE4E6')] * 2, ['Parts'])
            yield Piece([(*(p + out), SEA + 0.04), (*(q + out), SEA + 0.04), (*q, SEA + 0.04),
                         (*p, SEA + 0.04)], [(0, 1, 2, 3)], [linear('#E8FFFF')] * 4, ['Parts'])


def distance_inside(polygon, points):
    """Metres from each point to the polygon's outline; negative outside."""
    points = np.asarray(points, float)[:, None, :2]
    a, b = np.array(polygon, float), np.roll(np.array(polygon, float), -1, 0)
    along = np.clip(((points - a) * (b - a)).sum(2) / ((b - a)**2).sum(1), 0, 1)
    distance = np.linalg.norm(points - a - along[..., None] * (b - a), axis=2).min(1)
    crosses = (a[:, 1] > points[..., 1]) != (b[:, 1] > points[..., 1])
    rise = np.where(b[:, 1] == a[:, 1], 1, b[:, 1] - a[:, 1])
    left = points[..., 0] < (b - a)[:, 0] * (points[..., 1] - a[:, 1]) / rise + a[:, 0]
    inside = (crosses & left).sum(1) % 2 == 1
    return np.where(inside, distance, -distance)


def hill_heights(points, distance):
    """Gentle hills far from the road."""
    return np.array([
        noise.noise(Vector((x * 0.018, y * 0.018, 4))) * 7 * smoothstep(25, 75, d)
        for (x, y), d in zip(points, distance)
    ])


def hull(points, max_points=7):
    """The convex hull of the points, counter-clockwise. It drops its bluntest corners until at most `max_points` are
    left."""
    points = sorted({(round(float(x), 2), round(float(y), 2)) for x, y in points})

    def bend(a, b, c):
        return (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])

    halves = []
    for line in (points, points[::-1]):
        half = []
        for p in line:
            while len(half) > 1 and bend(half[-2], half[-1], p) <= 0:
                half.pop()
            half.append(p)
        halves += half[:-1]
    while len(halves) > max_points:
        sizes = [
            bend(halves[i - 1], halves[i], halves[(i + 1) % len(halves)])
            for i in range(len(halves))
        ]
        halves.pop(int(np.argmin(sizes)))
    return halves


def water(middle, reach=1100.0, near=300.0, cell=50.0, colours=('#6BEBE8', '#3F9DF2')):
    """The sea in squares: small ones near the track, because haze is computed per vertex."""
    shallow, deep = (np.array(linear(colour)) for colour in colours)
    edges = [-reach, -700, -450, *np.arange(-near, near + 1, cell), 450, 700, reach]
    for x0, x1 in zip(edges, edges[1:]):
        for y0, y1 in zip(edges, edges[1:]):
            corners = [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
            share = [min(1, max(0, (math.hypot(x, y) - 150) / 350)) for x, y in corners]
            points = [(x + middle[0], y + middle[1], SEA) for x, y in corners]
            yield Piece(points, [(0, 1, 2, 3)], [shallow + (deep - shallow) * s for s in share],
                        ['Water'], uvs=np.array(points)[:, :2] / 14)


def water_picture(size=256):
    """Bright ripples where the waves add up to nearly zero."""
    y, x = np.mgrid[0:size, 0:size] / size * 2 * math.pi
    draw = np.random.default_rng(4)
    height = np.zeros((size, size))
    for _ in range(14):
        fx, fy = draw.integers(-4, 5, 2)
        height += np.cos(fx * x + fy * y + draw.uniform(0, 6.3)) / (1 + math.hypot(fx, fy))
    ripple = np.exp(-(height / 0.16)**2)[..., None]
    low = np.array([0.80, 0.86, 0.93])
    textured_material('Water', low + (1 - low) * ripple)
