"""The first track's surroundings: harbour, fair, downtown, a bridge over the bay, a park, a tunnel."""
import math
import random

import numpy as np

import scenery_city as city
import scenery_land as land
import scenery_nature as nature
import scenery_signs as signs
from modelling import export, new_scene
from scenery import Road, Scenery, joined

SHORE = [(-330, -30), (-240, -40), (-160, -21), (200, -21), (250, -26), (300, -24), (326, 5),
         (324, 60), (300, 115), (272, 175), (205, 222), (120, 222), (72, 205), (50, 178), (44, 150),
         (44, 125), (52, 100), (48, 70), (34, 46), (8, 34), (-28, 34), (-58, 46), (-74, 75),
         (-78, 108), (-75, 130), (-75, 150), (-84, 186), (-112, 235), (-172, 285), (-262, 292),
         (-338, 240), (-368, 150), (-362, 60)]
PONDS = [((-190, 128), 17, 6.6), ((-215, 88), 10, 5.6)]


class Track:
    def __init__(self):
        self.road = Road('J_02')
        self.land = land.Land(self.road, SHORE, self.zone, ('bridge',), PONDS)
        self.scenery = Scenery()
        self.draw = random.Random(12)
        self.taken = []

    def zone(self, middle, sample, across):
        theme = self.road.theme[sample]
        beyond = abs(across) - self.road.width[sample] / 2
        if theme == 'city' or (middle[0] > 60 and 14 < middle[1] and middle[0] < 150
                               and beyond > 9):
            return ('sidewalk', 'street')
        if theme in ('harbour', 'wheel') and beyond > 8 and middle[0] > -150:
            return ('paving', 'slabs')
        return ('lawn', 'meadow')

    def put(self, piece, east, north, turn=0.0, scale=1.0, sink=0.0, **more):
        self.scenery.put(piece, (east, north, self.land.height(east, north) - sink), turn, scale,
                         **more)

    def along(self, piece, metres, beyond, turn=0.0, scale=1.0, **more):
        """Beside the road; it looks onto the road, turned by so many degrees."""
        spot = self.road.beside(metres, beyond)
        look = spot.heading if beyond < 0 else spot.heading + 180
        self.put(piece, spot.at[0], spot.at[1], look + turn, scale, **more)

    def lay_ground(self):
        for piece in self.land.ground():
            self.scenery.put(piece)
        for piece in self.land.quay():
            self.scenery.put(piece)
        for piece in land.water((-20, 90)):
            self.scenery.put(piece)

    def plant(self, pieces, count, region, room=5.0, scale=(0.9, 1.5)):
        """Strews trees where region(east, north) allows it, on land and off the road."""
        low, high = self.land.shore.min(0), self.land.shore.max(0)
        tries = [(self.draw.uniform(low[0], high[0]), self.draw.uniform(low[1], high[1]))
                 for _ in range(count * 40)]
        free = (self.road.gap(tries) > 3.5) & (self.land.to_shore(tries) > 3)
        for (east, north), is_free in zip(tries, free):
            if is_free and region(east, north) and all(
                    math.hypot(east - x, north - y) > room + r for x, y, r in self.taken):
                self.taken.append((east, north, 0))
                self.put(self.draw.choice(pieces), east, north, self.draw.uniform(0, 360),
                         self.draw.uniform(*scale))
                count -= 1
                if not count:
                    return


def make():
    new_scene()
    signs.paint()
    city.facade_picture()
    land.water_picture()
    track = Track()
    track.lay_ground()
    harbour(track)
    downtown(track)
    bridge(track)
    park(track)
    horizon(track)
    track.scenery.build()
    export('Tracks/J_02_Scenery.glb', export_animations=False)


def harbour(track):
    road = track.road
    gate = city.start_gate(17, signs.panel('start', 14))
    spot = road.at(4)
    track.scenery.put(gate, spot.at, spot.heading + 90)
    stand = city.grandstand(signs.panel('crowd', 24, 1.9))
    for metres in (-34, -7, 34, 61):
        track.along(stand, metres, -5)
        spot = road.beside(metres, -10)
        track.taken.append((*spot.at[:2], 16))
    lamp, palm = city.lamp(), nature.palm()
    flags = [city.flag(colour) for colour in ('orange', 'red', 'sky', 'yellow')]
    for i, metres in enumerate(range(-130, 225, 24)):
        track.along(lamp, metres, 3)
        track.along(palm, metres + 8, 8.5, 60 * i, 1.15)
        track.along(flags[i % 4], metres + 16, 2.6, 90)
    boats = [
        city.sailing_boat(hull, sail) for hull, sail in (('red', 'yellow'), ('white', 'coral'),
                                                         ('blue', 'mint'), ('teal', 'orange'))
    ]
    for i in range(12):
        track.scenery.put(boats[i % 4], (-110 + 27 * i, -32 - 10 * (i * 7 % 4), land.SEA),
                          90 + 25 * (i % 3), 1.3)
    for i, (x, y) in enumerate(((-20, 62), (10, 80), (-40, 95), (0, 175), (-30, 205), (25, 230))):
        track.scenery.put(boats[i % 4], (x, y, land.SEA), 50 * i, 1.3)
    track.scenery.put(city.lighthouse(), (210, -75, land.SEA), 0, 1.3)
    wheel = city.ferris_wheel()
    track.put(wheel, 288, 12, 90)
    track.taken.append((288, 12, 22))


def downtown(track):
    styles = [('Tower1', 15, 15, 12, '#FFD9C2', 'coral', 2, 'flat'),
              ('Tower2', 13, 13, 16, '#CFE9FF', 'blue', 2, 'pyramid'),
              ('Tower3', 17, 13, 8, '#FFF0C4', 'teal', 1, 'flat'),
              ('Tower4', 14, 14, 11, '#E3D4FF', 'violet', 1, 'dome'),
              ('Tower5', 12, 12, 20, '#FFFFFF', 'sky', 2, 'flat'),
              ('Tower6', 16, 12, 5, '#FFC9D8', 'red', 1, 'flat')]
    towers = [city.tower(*style) for style in styles]
    for i, (metres, beyond) in enumerate(
        ((415, -12), (436, -12), (458, -12), (480, -12), (502, -12), (412, 12), (432, 12),
         (455, 12), (478, 12), (500, 12), (370, 13), (392, 12), (330, 20))):
        spot = track.road.beside(metres, beyond)
        track.along(towers[(i * 5 + 2) % 6], metres, beyond)
        track.taken.append((*spot.at[:2], 10))
    for i, (x, y) in enumerate(
        ((75, 32), (98, 34), (121, 32), (75, 58), (99, 60), (122, 58), (145, 33), (145, 60),
         (85, 160), (110, 150), (135, 140), (160, 135), (185, 140), (95, 190), (125, 180),
         (155, 170), (190, 175), (215, 150))):
        if track.road.gap([(x, y)])[0] > 11:
            track.put(towers[(i * 7 + 1) % 6], x, y, 90 * i)
            track.taken.append((x, y, 11))


def bridge(track):
    road = track.road
    pylon = city.pylon(17, 34)
    for metres in (568, 622):
        spot = road.at(metres)
        track.scenery.put(pylon, spot.at, spot.heading + 90)
        for side in (-1, 1):
            top = np.array(road.at(metres, side * 8.7, 33).at)
            for i in range(1, 8):
                for way in (-1, 1):
                    foot = road.beside(metres + way * i * 3.6, side * 1.4, 0.4).at
                    track.scenery.put(city.cable(top - (0, 0, i * 1.2), foot, 0.12))


def park(track):
    trees = [
        nature.round_tree('Green', ['#57C462', '#35A85B'], [(0, 0, 3.4, 1.7),
                                                            (1.0, 0.4, 2.7, 1.1)]),
        nature.round_tree('Lime', ['#8ED94F', '#A6E35F'], [(0, 0, 3.1, 1.5), (0.1, 0, 4.5, 1.0)]),
        nature.round_tree('Blossom', ['pink', '#FFB9D4'], [(0, 0, 3.3, 1.6),
                                                           (-1.0, 0.4, 2.7, 1.1)]),
        nature.pine()
    ]
    for (place, radius, level) in PONDS:
        stones, water = nature.pond(radius)
        for piece in (stones, water):
            track.scenery.put(piece, (*place, level))
        track.taken.append((*place, radius))
    track.plant(trees, 230, lambda x, y: x < -80 and y > 20)
    track.plant(trees[:3], 40, lambda x, y: x > -80, 7)


def horizon(track):
    mountain, cloud = nature.mountain(), nature.cloud()
    for i in range(22):
        turn = i / 22 * 2 * math.pi + 0.1
        far = 640 + 60 * math.sin(i * 5)
        track.scenery.put(mountain, (far * math.cos(turn) - 20, far * math.sin(turn) + 90, -6),
                          i * 50, (5 + 2 * math.sin(i * 2.3), 5, 5 + 2.2 * math.sin(i * 3.1)),
                          area='Far_%d' % (i * 8 // 22))
    for i in range(14):
        turn = i / 14 * 2 * math.pi
        track.scenery.put(
            cloud, (420 * math.cos(turn), 420 * math.sin(turn) + 90, 110 + 35 * math.sin(i * 4)),
            math.degrees(turn) + 90, 5 + math.sin(i * 3), area='Sky_%d' % (i * 4 // 14))
