"""Shared by the scenery of all tracks: the road, models merged by neighbourhood, and textures.

Scenery is planned on a map, (east, north, up) in metres: the game's x, z and y. Models face south
and are turned counter-clockwise by degrees.
"""
import json
import math
import os
from collections import defaultdict
from typing import NamedTuple

import bpy
import numpy as np

from modelling import linear, material

TRACKS = os.path.join(os.path.dirname(os.path.abspath(__file__)), 'tracks')
SQUARE_SIZE = 130.0    # metres: everything in one such square is drawn or culled together


class Spot(NamedTuple):
    at: np.ndarray
    heading: float    # the road's, in degrees from east


class Road:
    """A road as sampled by the track builder. A main road also has its side roads."""
    def __init__(self, track: str, side=0):
        with open(os.path.join(TRACKS, track + '.road.json'), encoding='utf-8') as file:
            road = json.load(file)
        self.is_closed = side == 0
        self.sides = [Road(track, i + 1) for i in range(len(road.get('sideRoads', ())) * (side == 0))]
        if side:
            road = road['sideRoads'][side - 1]

        def column(name):
            return np.array([sample.get(name, 0) for sample in road['samples']])

        self.length = road['length']
        self.metres, self.width = column('metres'), column('width')
        self.centre, self.right, self.up = (column(name)[:, [0, 2, 1]]
                                            for name in ('centre', 'right', 'up'))
        self.theme, self.is_gap, self.pipe = column('theme'), column('gap') > 0, column('pipe')

    def sample(self, metres: float) -> tuple[int, float]:
        """Returns the index of the sample before that place, and the fraction of the way to the next."""
        if self.is_closed:
            position = metres % self.length / self.length * len(self.metres)
        else:
            position = np.clip(metres / self.length, 0, 1 - 1e-9) * (len(self.metres) - 1)
        return int(position), position % 1

    def value(self, column: np.ndarray, metres: float) -> float | np.ndarray:
        first, share = self.sample(metres)
        return column[first] * (1 - share) + column[(first + 1) % len(column)] * share

    def at(self, metres: float, right=0.0, up=0.0) -> Spot:
        """Returns the spot `metres` along the road and `right` metres to the right of its centre."""
        across = self.value(self.right, metres)
        heading = math.degrees(math.atan2(across[0], -across[1]))
        return Spot(self.value(self.centre, metres) + across * right + (0, 0, up), heading)

    def beside(self, metres: float, beyond: float, up=0.0) -> Spot:
        """Returns a spot this far beyond the right fence, or the left one if beyond is negative."""
        half = self.width[self.sample(metres)[0]] / 2
        return self.at(metres, beyond + math.copysign(half, beyond), up)

    def on(self, metres: float, share: float, beyond=0.0, above=0.0) -> np.ndarray:
        """Returns a point on the surface, also of a pipe or a wall; share runs from -1 to 1 across."""
        centre, right, up, width, pipe = (self.value(column, metres) for column in (
            self.centre, self.right, self.up, self.width, self.pipe))
        radius = width / max(math.radians(pipe), 1e-4)
        angle = (share * width / 2 + beyond) / radius
        return (centre + right * math.sin(angle) * (radius - above) +
                up * (radius - math.cos(angle) * (radius - above)))

    def nearest(self, points: np.ndarray) -> tuple[np.ndarray, np.ndarray]:
        """Returns the nearest sample to each point of the map, and how far to the right of the centre line the point
        lies."""
        away = np.asarray(points)[:, None, :2] - self.centre[None, :, :2]
        index = np.argmin((away**2).sum(2), 1)
        distance = np.sqrt((away**2).sum(2).min(1))
        across = (away[np.arange(len(index)), index] * self.right[index, :2]).sum(1)
        return index, np.copysign(distance, across)

    def fence_distance(self, points: np.ndarray) -> np.ndarray:
        """Returns how far beyond a fence each point lies; negative on this road or a side road."""
        index, across = self.nearest(points)
        own = abs(across) - self.width[index] / 2
        return np.min([own, *(side.fence_distance(points) for side in self.sides)], 0)

    def surface(self, points: np.ndarray) -> np.ndarray:
        """Returns the height of the road below or above each point."""
        index, _ = self.nearest(points)
        away = np.asarray(points, float)[:, :2] - self.centre[index, :2]
        ahead = np.roll(self.centre, -1, 0)[index] - np.roll(self.centre, 1, 0)[index]
        length = np.linalg.norm(ahead[:, :2], axis=1)
        along = (away * ahead[:, :2]).sum(1) / length
        across = (away * self.right[index, :2]).sum(1)
        return (self.centre[index, 2] + along * ahead[:, 2] / length +
                across * self.right[index, 2])

    def curvature(self, metres: float, over=12.0) -> float:
        """Returns the curvature there: 1 / radius, positive to the left."""
        turn = self.at(metres + over / 2).heading - self.at(metres - over / 2).heading
        return math.radians((turn + 180) % 360 - 180) / over


class Piece:
    """Faces with all their vertex data, ready to be placed many times."""
    def __init__(self, points, faces, colours, slots, normals=None, uvs=None):
        self.points, self.faces = np.array(points, float), [tuple(face) for face in faces]
        self.colours, self.slots = np.array(colours, float), list(slots)
        corners = sum(len(face) for face in self.faces)
        self.normals = self.flat_normals() if normals is None else np.array(normals, float)
        self.uvs = np.zeros((corners, 2)) if uvs is None else np.array(uvs, float)

    def flat_normals(self):
        normals = []
        for face in self.faces:
            a, b, c = self.points[face[0]], self.points[face[1]], self.points[face[2]]
            normal = np.cross(b - a, c - a)
            normals += [normal / max(np.linalg.norm(normal), 1e-9)] * len(face)
        return np.array(normals)

    @staticmethod
    def of(obj: bpy.types.Object) -> 'Piece':
        """Takes a model out of the scene and converts it to a piece."""
        mesh = obj.data
        mesh.calc_normals_split()
        colours = np.empty(len(mesh.loops) * 4, np.float32)
        mesh.color_attributes['Col'].data.foreach_get('color', colours)
        names = [slot.name for slot in mesh.materials]
        piece = Piece([v.co for v in mesh.vertices], [f.vertices for f in mesh.polygons],
                      colours.reshape(-1, 4), [names[f.material_index] for f in mesh.polygons],
                      [corner.normal for corner in mesh.loops])
        bpy.data.objects.remove(obj)
        bpy.data.meshes.remove(mesh)
        piece.wrap(12.0)
        return piece.with_back_faces()

    def with_back_faces(self):
        cloth = [face for face, slot in enumerate(self.slots) if slot == 'Cloth']
        if not cloth:
            return self
        starts = np.cumsum([0] + [len(face) for face in self.faces])
        corners = [i for face in cloth for i in reversed(range(starts[face], starts[face + 1]))]
        corners = list(range(starts[-1])) + corners
        count = len(self.points)
        back_faces = [tuple(count + i for i in reversed(self.faces[face])) for face in cloth]
        slots = ['Glow' if slot == 'Cloth' else slot for slot in self.slots]
        return Piece(np.concatenate([self.points,
                                     self.points]), self.faces + back_faces, self.colours[corners],
                     slots + ['Glow'] * len(cloth), self.normals[corners], self.uvs[corners])

    def wrap(self, size: float):
        """Maps a texture of the given size in metres onto the walls, whichever way they face."""
        corners = self.points[[i for face in self.faces for i in face]]
        faces_side = abs(self.normals[:, 0]) > abs(self.normals[:, 1])
        along = np.where(faces_side, corners[:, 1], corners[:, 0])
        self.uvs = np.stack([along, corners[:, 2]], 1) / size

    def placed(self, at: np.ndarray, turn=0.0, scale=1.0, tint: str | None = None) -> 'Piece':
        """Returns a transformed copy; scale is a number or one per axis."""
        c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))
        rotation = np.array([[c, s, 0], [-s, c, 0], [0, 0, 1]])
        scale = np.ones(3) * scale
        normals = self.normals / scale
        normals /= np.maximum(np.linalg.norm(normals, axis=1), 1e-9)[:, None]
        colours = self.colours * linear(tint) if tint else self.colours
        return Piece(self.points * scale @ rotation + at, self.faces, colours, self.slots,
                     normals @ rotation, self.uvs)


def joined(pieces: list[Piece]) -> Piece:
    points, faces = [], []
    first = 0
    for piece in pieces:
        points.append(piece.points)
        faces += [tuple(first + i for i in face) for face in piece.faces]
        first += len(piece.points)
    return Piece(np.concatenate(points), faces, np.concatenate([p.colours for p in pieces]),
                 [slot for p in pieces for slot in p.slots],
                 np.concatenate([p.normals for p in pieces]),
                 np.concatenate([p.uvs for p in pieces]))


class Scenery:
    """Collects pieces and merges those of each neighbourhood into one mesh."""
    def __init__(self):
        self.neighbourhoods = defaultdict(list)

    def put(self, piece: Piece, at=(0, 0, 0), turn=0.0, scale=1.0, tint: str | None = None,
            area: str | None = None) -> Piece:
        """Places a piece. area names a neighbourhood for pieces that belong to none, such as the horizon."""
        placed = piece.placed(np.array(at, float), turn, scale, tint)
        if set(piece.slots) <= {'Shade', 'Water'}:
            # Joins all shade in one mesh, and all water in another, because such simple surfaces
            # aren't worth culling separately.
            area = piece.slots[0]
        if area is None:
            middle = (placed.points.min(0) + placed.points.max(0)) / 2
            area = 'Area_%d_%d' % tuple(np.floor(middle[:2] / SQUARE_SIZE).astype(int))
        self.neighbourhoods[area].append(placed)
        return placed

    def build(self):
        for name, pieces in sorted(self.neighbourhoods.items()):
            to_scene(joined(pieces), name)


def to_scene(piece: Piece, name: str) -> bpy.types.Object:
    """Converts the piece to an object in the exporter's orientation, with north in front."""
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata((piece.points * (-1, -1, 1)).tolist(), [], piece.faces)
    names = sorted(set(piece.slots))
    for slot in names:
        mesh.materials.append(material(slot))
    mesh.polygons.foreach_set('material_index', [names.index(slot) for slot in piece.slots])
    mesh.polygons.foreach_set('use_smooth', [True] * len(piece.faces))
    mesh.color_attributes.new('Col', 'BYTE_COLOR',
                              'CORNER').data.foreach_set('color',
                                                         np.clip(piece.colours, 0, 1).ravel())
    mesh.color_attributes.active_color_index = mesh.color_attributes.render_color_index = 0
    mesh.uv_layers.new(name='UVMap').data.foreach_set('uv', piece.uvs.ravel())
    mesh.use_auto_smooth = True
    mesh.normals_split_custom_set((piece.normals * (-1, -1, 1)).tolist())
    obj = bpy.data.objects.new(name, mesh)
    bpy.context.collection.objects.link(obj)
    return obj


def textured_material(name: str, pixels: np.ndarray):
    """Makes a material with a texture. `pixels` has rows from the bottom up, with red, green and blue from 0 to 1."""
    height, width = pixels.shape[:2]
    image = bpy.data.images.new(name, width, height)
    whole = np.dstack([np.clip(pixels, 0, 1), np.ones((height, width))])
    image.pixels.foreach_set(whole.astype(np.float32).ravel())
    image.file_format = 'PNG'
    image.pack()
    made = material(name)
    nodes, links = made.node_tree.nodes, made.node_tree.links
    texture_node = nodes.new('ShaderNodeTexImage')
    texture_node.image = image
    glow = nodes.get('Background')
    links.new(texture_node.outputs['Color'],
              glow.inputs['Color'] if glow else next(n for n in nodes if n.type == 'MIX').inputs[6])
