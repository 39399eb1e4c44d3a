"""Places scenery beside a road and on the land around it."""
import json
import math
import os
import random

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from png import CONTENT
from scenery import Road, Scenery
from scenery_city import light_walls
from scenery_land import Land

READING_DISTANCES = 25, 40, 60    # a sign must be readable from these distances, in metres
EYE_HEIGHT = 3.0    # the camera's height above the road


def child_of(template, name):
    with open(os.path.join(CONTENT, template + '.json'), encoding='utf-8') as file:
        return next(child for child in json.load(file)['children'] if child['name'] == name)


class Track:
    """Places scenery on the land and along the road, and keeps trees off the road."""
    def __init__(self, name, *land, **more):
        """land holds the arguments that Land takes after the road, or a function that makes the
        land from the road."""
        self.road = Road(name)
        self.land = land[0](self.road) if callable(land[0]) else Land(self.road, *land, **more)
        self.scenery = Scenery()
        self.draw = random.Random(12)
        self.taken = []    # occupied circles: (east, north, radius)
        self.views = []    # (eye, vector from the eye to a point of a sign, length of the vector)
        sun = child_of('Scenes/' + name, 'Sun')
        pitch, yaw = (math.radians(angle) for angle in sun['rotation'][:2])
        self.sun = np.array([math.sin(yaw), math.cos(yaw)]) / math.tan(pitch)

    def put(self, piece, east, north, turn=0.0, scale=1.0, room=0.0, shadow=True, **more):
        """Places a piece and returns it. Returns None if it would hide a sign."""
        at = np.array([east, north, self.land.height(east, north)])
        if self.hides_sign(piece.placed(at, turn, scale)):
            return None
        placed = self.scenery.put(piece, at, turn, scale, **more)
        body = light_walls(placed, self.sun) if 'Facade' in placed.slots else placed.points
        if shadow:
            self.land.cast(body, at[2] + 0.3, self.sun)
        if room:
            self.taken.append((east, north, room))
        return placed

    def hides_sign(self, placed):
        body = BVHTree.FromPolygons(placed.points.tolist(), placed.faces)
        return any(body.ray_cast(*view)[0] for view in self.views)

    def along(self, piece, metres, beyond, turn=0.0, scale=1.0, **more):
        """Places a piece beside the road, facing it."""
        spot = self.road.beside(metres, beyond)
        heading = spot.heading if beyond < 0 else spot.heading + 180
        return self.put(piece, spot.at[0], spot.at[1], heading + turn, scale, **more)

    def sign(self, piece, metres, beyond, turn=0.0, scale=1.0, **more):
        """Places a sign beside the road. Pieces placed later won't hide it, so place signs
        first."""
        placed = self.along(piece, metres, beyond, turn, scale, shadow=False, **more)
        if placed:
            height = placed.points[:, 2]
            self.keep_in_sight(placed.points[height > (height.min() + height.max()) / 2])

    def keep_in_sight(self, corners):
        """Reserves the view of a sign with these corners, so that pieces placed later won't hide
        it."""
        corners = np.unique(np.round(corners, 1), axis=0)
        middle = corners.mean(0)
        nearest = self.road.metres[self.road.nearest([middle])[0][0]]
        for metres in (nearest - before for before in READING_DISTANCES):
            aside = self.road.value(self.road.width, metres) / 2 - 2
            for eye in (self.road.at(metres, right, EYE_HEIGHT).at for right in (-aside, 0, aside)):
                for point in (*(middle + 0.4 * (corners - middle)),
                              *(middle + 0.8 * (corners - middle))):
                    to_point = Vector(point - eye)
                    self.views.append((Vector(eye), to_point, to_point.length))

    def across(self, piece, metres, beam=None):
        """Places a piece across the road, its south side toward approaching karts. `beam` has the
        heights between which it casts a shadow."""
        spot = self.road.at(metres)
        self.scenery.put(piece, spot.at, spot.heading - 90)
        if beam:
            corners = [
                self.road.beside(metres, side * 2.5, up).at for side in (-1, 1) for up in beam
            ]
            self.land.cast(np.array(corners), spot.at[2], self.sun)

    def add_bend_signs(self, boards, first, last, spacing=19, min_curvature=1 / 110):
        """Places boards on the outside of sharp bends: boards[1] for left turns, boards[-1] for
        right turns."""
        for metres in range(first, last, spacing):
            bend = self.road.curvature(metres + 12)
            side = 1 if bend > 0 else -1
            at = self.road.beside(metres, side * 3.1).at
            if abs(bend) > min_curvature and self.land.distance_to_shore([at])[0] > 1:
                self.sign(boards[side], metres, side * 3.1, side * 40)

    def ring(self, piece, count, middle, radius, height, scale, area, is_facing=False):
        """Places pieces far around the track, each with the size scale(i). They are drawn in eight
        groups, and can all face the middle."""
        for i in range(count):
            angle = i / count * 2 * math.pi + 0.1
            distance = radius * (1 + 0.09 * math.sin(i * 5))
            at = distance * math.cos(angle) + middle[0], distance * math.sin(angle) + middle[1], height
            self.scenery.put(piece, at, math.degrees(angle) - 90 if is_facing else i * 50, scale(i),
                             area=f'{area}_{i * 8 // count}')

    def plant(self, pieces, count, region, room=5.0, scale=(0.9, 1.5), near=3.5, far=999):
        """Scatters pieces on land where region(east, north) allows it, at a distance from the
        road."""
        low, high = self.land.shore.min(0), self.land.shore.max(0)
        tries = [(self.draw.uniform(low[0], high[0]), self.draw.uniform(low[1], high[1]))
                 for _ in range(count * 40)]
        fence_distance = self.road.fence_distance(tries)
        free = (fence_distance > near) & (fence_distance < far) & (self.land.distance_to_shore(tries) > 3)
        for (east, north), distance, is_free in zip(tries, fence_distance, free):
            if count and is_free and region(east, north) and all(
                    math.hypot(east - x, north - y) > room + r for x, y, r in self.taken):
                self.put(self.draw.choice(pieces), east, north, self.draw.uniform(0, 360),
                         self.draw.uniform(*scale), 0.1, shadow=distance < 45)
                count -= 1
