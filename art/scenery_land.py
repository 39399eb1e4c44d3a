"""The ground around a road, up to the shore, and the water beyond."""
import math
import random

import numpy as np
from mathutils import Vector, geometry, noise

from modelling import linear
from scenery import Piece, picture_material

SEA = -1.6    # the water's height
TUCKED = 0.7    # where the ground begins beyond the fence; the road reaches a little farther
VERGE = 7.0    # width of the striped strip along the road
BLEND = 22.0    # metres over which the road's bank fades into the land
STEP = 8.0    # metres between the verge's points

GROUND = dict(lawn='#7ED34F', meadow='#8FDE5E', paving='#F0DDBB', slabs='#E4CCA4', street='#C3C4DA',
              sidewalk='#D3D3E4', sand='#FFE9B0', stone='#B9BED4', rock='#9AA3C4')


class Land:
    """The ground inside the shore: it rises and falls with the road.

    shore is a polygon of the map; zone(east, north, nearest sample) names the two colours of a
    place; flats are ((east, north), radius, height) for squares and ponds.
    """
    def __init__(self, road, shore, zone, bridges=(), flats=()):
        self.road, self.zone, self.flats = road, zone, flats
        self.shore = np.array(shore, float)
        self.on_bridge = np.isin(road.theme, bridges)

    def heights(self, points):
        points = np.asarray(points, float)[:, :2]
        road = self.road
        away = ((points[:, None] - road.centre[None, :, :2])**2).sum(2) + 1
        weight = np.where(self.on_bridge, 0, away**-1.5)
        height = (weight * road.centre[:, 2]).sum(1) / weight.sum(1)
        height += self.waves(points, np.sqrt(away.min(1)))
        height *= smooth(self.to_shore(points) / 30) * 0.9 + 0.1

        index, across = road.nearest(points)
        edge = road.width[index] / 2 + TUCKED
        bank = road.centre[index, 2] + road.right[index, 2] * np.copysign(edge, across) - 0.1
        nearness = 1 - smooth((abs(across) - edge) / BLEND)
        height += (bank - height) * np.where(self.on_bridge[index], 0, nearness)
        for centre, radius, level in self.flats:
            distance = np.linalg.norm(points - centre, axis=1)
            height += (level - height) * (1 - smooth((distance - radius) / 10))
        return height

    def waves(self, points, distance):
        """Gentle hills where there is room for them."""
        return np.array([
            noise.noise(Vector((x * 0.018, y * 0.018, 4))) * 6 * smooth((d - 25) / 50)
            for (x, y), d in zip(points, distance)
        ])

    def height(self, east, north):
        return float(self.heights([(east, north)])[0])

    def to_shore(self, points):
        """Metres to the shore; less than 0 on the water."""
        points = np.asarray(points, float)[:, None, :2]
        a, b = self.shore, np.roll(self.shore, -1, 0)
        along = np.clip(((points - a) * (b - a)).sum(2) / ((b - a)**2).sum(1), 0, 1)
        distance = np.linalg.norm(points - a - along[..., None] * (b - a), axis=2).min(1)
        crosses = (a[:, 1] > points[..., 1]) != (b[:, 1] > points[..., 1])
        rise = np.where(b[:, 1] == a[:, 1], 1, b[:, 1] - a[:, 1])
        left = points[..., 0] < (b - a)[:, 0] * (points[..., 1] - a[:, 1]) / rise + a[:, 0]
        inside = (crosses & left).sum(1) % 2 == 1
        return np.where(inside, distance, -distance)

    def outline(self):
        """Points and edges that the ground's triangles keep to: the shore and the road's verges."""
        points, edges = [], []

        def line(spots, closed):
            first = len(points)
            points.extend(spots)
            last = len(points) - 1
            edges.extend((i, i + 1) for i in range(first, last))
            if closed:
                edges.append((last, first))

        a, b = self.shore, np.roll(self.shore, -1, 0)
        line([
            tuple(p + (q - p) * i / n) for p, q in zip(a, b)
            for n in [max(1, round(np.linalg.norm(q - p) / 14))] for i in range(n)
        ], True)
        rungs = round(self.road.length / STEP)
        for side in (-1, 1):
            rows = [[], []]
            for i in range(rungs):
                metres = i * self.road.length / rungs
                index = int(metres / self.road.length * len(self.on_bridge))
                if self.on_bridge[index]:
                    continue
                for row, beyond in zip(rows, (TUCKED, TUCKED + VERGE)):
                    row.append(tuple(self.road.beside(metres, side * beyond).at[:2]))
            # The gap at a bridge is closed by edges under it, where they do no harm.
            first, count = len(points), len(rows[0])
            line(rows[0], False)
            line(rows[1], False)
            edges.extend((first + i, first + count + i) for i in range(count))
        return points, edges

    def scattered(self, spacing=19):
        draw = random.Random(5)
        low, high = self.shore.min(0), self.shore.max(0)
        grid = [(x + draw.uniform(-6, 6), y + draw.uniform(-6, 6))
                for x in np.arange(low[0], high[0], spacing)
                for y in np.arange(low[1], high[1], spacing)]
        free = (self.road.gap(grid) > VERGE + 7) & (self.to_shore(grid) > 6)
        return [point for point, is_free in zip(grid, free) if is_free]

    def ground(self):
        """Triangles between road and shore, one piece each, so that neighbourhoods can share them."""
        points, edges = self.outline()
        flat = [Vector(p) for p in points + self.scattered()]
        corners, _, faces, *_ = geometry.delaunay_2d_cdt(flat, edges, [], 0, 1e-4)
        corners = np.array([tuple(c) for c in corners])
        middles = np.array([corners[list(face)].mean(0) for face in faces])
        index, across = self.road.nearest(middles)
        on_road = (abs(across) < self.road.width[index] / 2 + TUCKED) & ~self.on_bridge[index]
        keep = (self.to_shore(middles) > 0) & ~on_road
        heights = self.heights(corners)
        points = np.column_stack([corners, heights])
        normals = self.normals(corners)
        for face, middle, sample, right, wanted in zip(faces, middles, index, across, keep):
            if wanted:
                face = list(face)
                stripe = self.road.metres[sample] // STEP % 2
                beyond = abs(right) - self.road.width[sample] / 2 - TUCKED
                colours = self.zone(middle, sample, right)
                colour = colours[int(stripe) if beyond < VERGE else 0]
                yield Piece(points[face], [(0, 1, 2)], [linear(GROUND.get(colour, colour))] * 3,
                            ['Parts'], normals[face])

    def normals(self, corners):
        height = self.heights
        east = height(corners + (1, 0)) - height(corners - (1, 0))
        north = height(corners + (0, 1)) - height(corners - (0, 1))
        normals = np.column_stack([-east / 2, -north / 2, np.ones(len(corners))])
        return normals / np.linalg.norm(normals, axis=1)[:, None]

    def quay(self):
        """The walls between the ground and the water."""
        for a, b in zip(self.shore, np.roll(self.shore, -1, 0)):
            count = max(1, round(np.linalg.norm(b - a) / 14))
            steps = [a + (b - a) * i / count for i in range(count + 1)]
            for p, q in zip(steps, steps[1:]):
                top = self.heights([p, q])
                yield Piece([(*p, SEA - 1), (*q, SEA - 1), (*q, top[1]),
                             (*p, top[0])], [(0, 1, 2, 3)],
                            [linear('#7F8CB8')] * 2 + [linear('#D9D6E4')] * 2, ['Parts'])


def smooth(share):
    share = np.clip(share, 0, 1)
    return share * share * (3 - 2 * share)


def water(middle, reach=1100.0, near=300.0, cell=50.0):
    """The sea in squares: small ones near the track, as haze is worked out at their corners."""
    shallow, deep = np.array(linear('#5FE3E6')), np.array(linear('#3C9BF0'))
    edges = [-reach, -700, -450, *np.arange(-near, near + 1, cell), 450, 700, reach]
    for x0, x1 in zip(edges, edges[1:]):
        for y0, y1 in zip(edges, edges[1:]):
            corners = [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
            share = [min(1, max(0, (math.hypot(x, y) - 150) / 350)) for x, y in corners]
            points = [(x + middle[0], y + middle[1], SEA) for x, y in corners]
            yield Piece(points, [(0, 1, 2, 3)], [shallow + (deep - shallow) * s for s in share],
                        ['Water'], uvs=np.array(points)[:, :2] / 14)


def water_picture(size=256):
    """Bright ripples where waves cross."""
    y, x = np.mgrid[0:size, 0:size] / size * 2 * math.pi
    draw = np.random.default_rng(4)
    height = np.zeros((size, size))
    for _ in range(14):
        fx, fy = draw.integers(-4, 5, 2)
        height += np.cos(fx * x + fy * y + draw.uniform(0, 6.3)) / (1 + math.hypot(fx, fy))
    ripple = np.exp(-(height / 0.16)**2)[..., None]
    low = np.array([0.80, 0.86, 0.93])
    picture_material('Water', low + (1 - low) * ripple)
