"""The island: a beach, cliffs above a lagoon, a wall of rock, a water park, a gorge and a bay."""
import math

import numpy as np
from mathutils import Vector, noise

import scenery_city as city
import scenery_crossing as crossing
import scenery_harbour as harbour
import scenery_island as island
import scenery_land as land
import scenery_nature as nature
import scenery_signs as signs
import synth
from modelling import curve, export, linear, new_scene, smoothstep
from scenery import joined, to_scene
from scenery_land import SEA, distance_inside
from scenery_moving import FRAMES_PER_KEY, passing, turning
from scenery_track import Track

COAST = [(-84, -34), (0, -46), (110, -42), (200, -34), (250, 10), (250, 80), (222, 116), (160, 116),
         (118, 128), (100, 152), (120, 184), (160, 196), (226, 194), (262, 230), (268, 330),
         (222, 400), (120, 412), (44, 376), (12, 304), (-80, 292), (-200, 292), (-300, 268),
         (-348, 196), (-336, 132), (-290, 124), (-226, 126), (-204, 106), (-226, 84), (-290, 84),
         (-338, 76), (-338, -10), (-274, -48), (-204, -40), (-190, 6), (-168, 40), (-122, 44),
         (-100, 16)]
# Outlines and heights of the plateaus above the cliffs.
PLATEAUS = [([(146, 195), (230, 195), (256, 236), (258, 328), (216, 390), (120, 402), (52, 368),
              (30, 290), (-4, 256), (0, 176), (70, 170), (112, 196)], 20.5),
            ([(-168, 264), (-294, 256), (-340, 192), (-330, 130), (-226, 128), (-190, 140),
              (-166, 180)], 12.5),
            ([(-332, 80), (-332, -6), (-270, -44), (-196, -34), (-192, 20), (-222, 82)], 13.5)]
VOLCANO, POND = (-72, 122), (140, 298)
SAND, WET_SAND, GRASS = '#FFEBB4', '#F2D596', ('#5CC85A', '#74D45C', '#49B85A')
# Metres along the lap. Karts land on the pier after gliding.
WALL, SLIDE, BRIDGE, PIER = (425, 645), (740, 950), (1086, 1146), (1325, 1375)
GAPS = (272, 362), (1275, PIER[0])
# Waterfalls: position of the top edge, direction it faces, width, and how far the water falls
# outward.
WATERFALLS = [((165, 202, 20.6), 0, 11, 10), ((213, 201, 20.6), 0, 9, 10), ((-236, 100, 35), -125, 11, 10)]


def shape(points, _):
    metres_inland = distance_inside(COAST, points)
    rough = np.array([noise.noise(Vector((x * 0.03, y * 0.03, 1))) for x, y in points])
    height = -3 + 3.9 * smoothstep(0, 13, metres_inland) + smoothstep(45, 85, metres_inland) * (3 + 5 * rough)
    for outline, top in PLATEAUS:
        height += (top + 1.5 * rough - height) * smoothstep(0, 9, distance_inside(outline, points))
    return height


class Island(land.Land):
    """The island's land: sand, grass or rock, depending on height and steepness."""
    def __init__(self, road):
        super().__init__(road, COAST, lambda *_: ('white', 'white'), ('wall', 'slide', 'bridge'),
                         flats=[(POND, 22, 20.5)], shape=shape, spacing=16)

    def heights(self, points):
        """Keeps the ground below the wall, the slide and the bridge."""
        height = super().heights(points)
        road = self.road
        index, across = road.nearest(points)
        lowest = road.centre[index, 2] - abs(road.right[index, 2]) * road.width[index] / 2
        is_below = self.on_bridge[index] & (abs(across) < road.width[index] / 2 + 3)
        return np.where(is_below, np.minimum(height, lowest - 0.6), height)

    def scattered_points(self):
        """Adds points along the edges of cliffs and beach, and below the road where it doesn't touch the ground."""
        points = super().scattered_points()
        for outline, depths in [(COAST, (7, 14))] + [(outline, (0, 4.5, 9)) for outline, _ in PLATEAUS]:
            corners = np.array(outline, float)
            for a, b in zip(corners, np.roll(corners, -1, 0)):
                length = np.linalg.norm(b - a)
                inward = np.array([a[1] - b[1], b[0] - a[0]]) / length
                for i in range(round(length / 9)):
                    points += [a + (b - a) * (i + 0.5 * (k % 2)) / round(length / 9) + inward * depth
                               for k, depth in enumerate(depths)]
        points += [self.road.at(m, side).at[:2] for m in np.arange(0, self.road.length, 10)
                   for side in (-16, 0, 16) if self.on_bridge[self.road.sample(m)[0]]]
        index, _ = self.road.nearest(points)
        is_free = (self.on_bridge[index] | (self.road.fence_distance(points) > 3)) & (
            self.distance_to_shore(points) > 2)
        return [tuple(point) for point, free in zip(points, is_free) if free]

    def ground(self):
        for piece in super().ground():
            if piece.slots == ['Parts']:
                face_normals = piece.flat_normals()
                x, y, height = piece.points.mean(0)
                patch = noise.noise(Vector((x * 0.02, y * 0.02, 7)))
                if face_normals[0][2] < 0.78 and height > 0:
                    piece.normals, name = face_normals, island.layer(height + 3 * patch)
                elif height < 1.6 + patch:
                    name = SAND if height > SEA + 0.5 else WET_SAND
                else:
                    name = GRASS[int(patch * 5 + 9) % 3]
                piece.colours = piece.colours * linear(name)
            yield piece


def sea():
    """Yields the sea's pieces, turquoise over the shallows."""
    shallow, deep = np.array(linear('#7DF7DF')), np.array(linear('#1F9BE8'))
    for piece in land.water((-40, 170), near=420, cell=35):
        share = smoothstep(-5, -90, distance_inside(COAST, piece.points))[:, None]
        piece.colours = shallow + (deep - shallow) * share
        if distance_inside(COAST, piece.points).min() < 25:
            yield piece


def make():
    new_scene()
    signs.paint(start=start_sign, turbo=('SURF CLUB', 'teal', 'white', 'navy'),
                drift=('COCO CRUSH', 'orange', 'cream', 'brown'),
                bay=('SPLASH PARK', '#FF5F9E', 'white', 'navy'))
    land.water_picture()
    track = Track('J_01', Island)
    arrows = {1: city.arrow('left'), -1: city.arrow('right')}
    # The last arrows start where the bridge's posts don't hide them.
    for first, last in ((120, 225), (660, 730), (965, 1065), (1162, 1245)):
        track.add_bend_signs(arrows, first, last)
    plants = Plants()
    beach(track, plants)
    cliffs(track, plants)
    rock_wall(track, plants)
    water_park(track)
    gorge(track)
    track.scenery.put(island.volcano(), (*VOLCANO, 2))
    track.taken.append((*VOLCANO, 62))
    jungle(track, plants)
    for piece in [*track.land.ground(), *sea()]:
        track.scenery.put(piece)
    horizon(track, plants)
    track.scenery.build()
    export('Tracks/J_01_Scenery.glb', export_animations=False)

    new_scene()
    moving()
    export('Tracks/J_01_Moving.glb', export_frame_range=False, export_frame_step=FRAMES_PER_KEY)
    waterfalls()
    boats()
    sounds()


def start_sign(pixels):
    signs.start(pixels)
    signs.advert(pixels[:, 272:752], 'START', 'teal', 'white', 'navy')


class Plants:
    def __init__(self):
        self.palm = nature.palm()
        self.trees = [island.jungle_tree(colour) for colour in ('#2FA35A', '#57C462', '#8ED94F', '#FF8A5C')]
        self.ferns = [island.fern('#2FA35A', bloom) for bloom in (None, '#FF4F7B', 'yellow', None, 'orange')]


def decorate_roadside(track, plants, first, last, spacing=13):
    """Places palms, ferns and torches on both sides, wherever there is ground for them."""
    torch = island.torch()
    for i, metres in enumerate(range(first, last, spacing)):
        for side in (-1, 1):
            spot = track.road.beside(metres, side * 6).at
            if abs(track.land.height(*spot[:2]) - spot[2]) > 2.5:
                continue
            if (i + (side > 0)) % 2:
                track.along(plants.palm, metres, side * (5 + i % 3), 70 * i, 1.6 + 0.25 * (i % 3), room=3)
            else:
                track.along(plants.ferns[i % 5], metres, side * 5, 40 * i, 1.3, room=2, shadow=False)
                track.along(torch, metres + 6, side * 2.2, shadow=False)


def beach(track, plants):
    road = track.road
    track.across(island.start_gate(round(road.width[2])), 4, (8, 12.5))
    huts = [island.hut(colour) for colour in ('coral', 'mint', 'yellow', 'sky', 'pink')]
    for i, metres in enumerate((-48, -24, 26, 48, 140, 168, 196)):
        track.along(huts[i % 5], metres, -13, 10 * (i % 3 - 1), 1.3, room=7)
    for i in range(7):    # a village in the shallows
        track.scenery.put(huts[i % 5], (60 + 19 * i, -62 - 9 * (i % 2) + 2.5 * i, SEA + 0.5), 180 + 15 * i, 1.3)
    parasols = [island.parasol(colour) for colour in ('red', 'sky', 'orange', 'violet', 'teal')]
    for i, metres in enumerate(range(-60, 215, 9)):
        track.along(parasols[i % 5], metres, 11 + 5 * (i * 2 % 3), 50 * i, 1.3, room=2.5)
    boards = island.surfboards()
    for metres, side in ((-36, -1), (37, -1), (70, 1), (154, -1), (120, 1)):
        track.along(boards, metres, side * 4, scale=1.2, room=3)
    for i, metres in enumerate((62, 76, 90, 104)):
        track.along(city.advert(('turbo', 'drift')[i % 2], 12), metres, -2.4, shadow=False)
    for metres in (-28, 34, 126):
        track.scenery.put(crossing.bunting(*(road.beside(metres, side * 2.5, 9.5).at for side in (-1, 1))))
        for side in (-1, 1):
            foot = road.beside(metres, side * 2.5, -1).at
            track.scenery.put(crossing.cable(foot, foot + (0, 0, 10.8), 0.2, island.BAMBOO))
    track.put(island.crab(), 214, 6, -75, 1.7, room=14)
    track.scenery.put(island.pirate_ship(), (138, 156, SEA), 60, 1.25)
    for i, (x, y) in enumerate(((-150, -38), (-122, 26), (-20, -90), (262, 140))):
        colours = (('white', 'coral'), ('teal', 'yellow'))[i % 2]
        track.scenery.put(harbour.sailing_boat(*colours), (x, y, SEA), 70 * i, 1.4)
    decorate_roadside(track, plants, -70, 262)


def cliffs(track, plants):
    """Supports the road's ends at both gaps with posts and rock, and decorates the cliffs."""
    road = track.road
    for metres, angle in ((metres, angle) for gap in GAPS for metres, angle in zip(gap, (90, -90))):
        spot = road.at(metres)
        depth = spot.at[2] - SEA + 1 if metres == PIER[0] else 5
        track.scenery.put(island.deck_end(road.width[road.sample(metres)[0]], depth), spot.at, spot.heading + angle)
    for metres in range(PIER[0] + 12, PIER[1], 12):
        for share in (-0.9, 0, 0.9):
            top = road.on(metres, share, above=-0.5)
            track.scenery.put(crossing.cable((*top[:2], SEA - 1), top, 0.5, 'brown'))
    for seed, (metres, radius) in enumerate(((372, 17), (1265, 14), (1078, 10), (1156, 10))):
        at = road.at(metres).at
        track.scenery.put(island.crag(seed, radius, at[2] - SEA - radius * 0.2 - 0.8, 10), (*at[:2], SEA))
    for seed, (x, y, radius, height) in enumerate(
        ((232, 150, 7, 26), (250, 172, 5, 15), (156, 128, 4, 11), (-150, 28, 6, 24), (-160, -34, 7, 30),
         (-128, -44, 4, 13), (-366, 100, 9, 28), (-388, 128, 5, 16), (290, 260, 9, 34))):
        track.scenery.put(island.crag(seed, radius, height), (x, y, SEA))
        track.scenery.put(plants.palm, (x, y, SEA + height), 80 * seed, 1.4)
    for (x, y, _), angle, width, reach in WATERFALLS:
        out = np.array([math.sin(math.radians(angle)), -math.cos(math.radians(angle))]) * reach
        track.scenery.put(island.spray(width * 1.4), (x + out[0], y + out[1], SEA + 0.5), angle)
    head = island.stone_head()
    for metres in (380, 400, 420):
        for side in (-1, 1):
            track.along(head, metres, side * 7, side * 35, 1.1, room=6)
    for metres in (668, 692, 716):
        track.along(island.tiki('teal'), metres, -6, -20, 1.5, room=4)
    decorate_roadside(track, plants, 655, 730)


def rock_wall(track, plants):
    """The wall section: the road runs on the inside of a crater, with a great carved face in the middle."""
    road = track.road
    metres = np.arange(WALL[0] - 10, WALL[1] + 11, 6.0)
    noise.seed_set(1)    # seeds noise_vector, which otherwise uses the clock

    def rough(point, amount):
        return point + np.array(noise.noise_vector(Vector(point * 0.11))) * amount

    def outward(m):
        east, north, _ = road.value(road.right, m)
        return np.array([east, north, 0]) / math.hypot(east, north)

    def profile(m):
        foot, top, out = road.on(m, -1, -0.9, -0.4), road.on(m, 1, 0.9, -0.4), outward(m)
        rise = top[2] - foot[2]
        crest = rough(top + out * 3.5 + (0, 0, 0.4 * rise), 0.12 * rise)
        back = rough(top + out * (5 + 0.6 * rise) + (0, 0, 0.3 * rise), 0.15 * rise)
        ground = back + out * (3 + 0.5 * rise)
        return ([np.array([*(foot - out * 5)[:2], 17]), foot],
                [top, crest, back, rough((back + ground) / 2 - (0, 0, 0.6 * rise), 1.5), np.array([*ground[:2], 15])])

    rows = [profile(m) for m in metres]
    for i in range(0, len(rows) - 1, 6):
        part = rows[i:i + 7]
        track.scenery.put(crossing.strip([row[0] for row in part], lambda *_: island.ROCK[2]))
        track.scenery.put(crossing.strip([row[1] for row in part], lambda row, column:
                                         (island.ROCK[row % 2], GRASS[row % 3], *island.ROCK[1:])[column]))
    for i, m in enumerate(range(WALL[0] + 15, WALL[1] - 15, 5)):    # ferns on the crater's floor
        spot = road.on(m, -1) - outward(m) * (6 + 3 * (i % 4))
        track.put(plants.ferns[i % 5], *spot[:2], 50 * i, 0.8, shadow=False)
    for i, row in enumerate(rows[6:-6:2]):
        track.scenery.put(plants.palm, (row[1][1] + row[1][2]) / 2 - (0, 0, 0.5), 100 * i, 1.7)
    track.put(island.tiki('red'), *POND, 60, 5, room=12)
    for piece in nature.pond(19):
        track.scenery.put(piece, (*POND, 20.8))
    track.taken += [(*POND, 24)] + [(*row[1][2][:2], 12) for row in rows]


def water_park(track):
    road = track.road
    for metres in range(SLIDE[0] + 10, SLIDE[1], 20):    # the slide's legs
        for share in (-0.3, 0.3):
            top = road.on(metres, share, above=-1)
            foot = road.at(metres, 34 * share).at
            track.scenery.put(crossing.cable((*foot[:2], -1), top, 0.9))
    for i, metres in enumerate((770, 784, 798)):
        spot = road.at(metres, up=7.3)
        if road.pipe[road.sample(metres)[0]] > 300:
            track.scenery.put(island.swim_ring(('red', 'orange')[i % 2], 11), spot.at, spot.heading - 90)
    track.across(crossing.sign_gantry(round(road.width[road.sample(730)[0]]), 'bay'), 730)
    for (x, y), colours, height in (((-22, 262), ('red', 'yellow', 'sky'), 44), ((14, 158), ('violet', 'mint'), 40),
                                    ((-150, 262), ('orange', 'teal'), 36), ((-204, 166), ('#FF5F9E', 'yellow'), 30)):
        track.put(island.slide_tower(colours, height), x, y, x, room=23, shadow=False)


def gorge(track):
    """The rope bridge, and the rock with the great waterfall."""
    road = track.road
    track.scenery.put(island.crag(11, 15, 37, 10), (-227, 94, SEA))
    track.scenery.put(crossing.strip([[road.beside(m, side * 1).at - (0, 0, 1.2) for side in (1, -1)]
                                      for m in range(BRIDGE[0], BRIDGE[1] + 1, 6)], lambda *_: island.WOOD))
    shares = np.linspace(0, 1, 13)
    for side in (-1, 1):
        feet = [road.beside(BRIDGE[0] + 4 + share * (BRIDGE[1] - BRIDGE[0] - 4), side * 1.3).at for share in shares]
        rope = [foot + (0, 0, 2 + 7 * (2 * share - 1)**2) for foot, share in zip(feet, shares)]
        for i, (foot, top) in enumerate(zip(feet, rope)):
            is_end = i in (0, len(rope) - 1)
            track.scenery.put(crossing.cable(foot - (0, 0, 8 * is_end), top + (0, 0, is_end), 0.6 if is_end else 0.07,
                                             island.WOOD if is_end else island.STRAW))
        for a, b in zip(rope, rope[1:]):
            track.scenery.put(crossing.cable(a, b, 0.2, island.STRAW))
    track.put(harbour.lighthouse(), -290, -12, 0, 1.5, room=12)
    for i, metres in enumerate((1185, 1215, 1245)):
        track.along(island.tiki(('yellow', 'violet', 'red')[i]), metres, -6, -25, 1.4, room=4)


def jungle(track, plants):
    decorate_roadside(track, plants, 956, 1075)
    decorate_roadside(track, plants, 1155, 1260)

    def is_green(east, north):
        heights = track.land.heights([(east + dx, north + dy) for dx, dy in ((-3, -3), (3, -3), (0, 3))])
        return heights.min() > 1.8 and np.ptp(heights) < 3

    track.plant(plants.trees, 70, is_green, 7, (1.3, 2.1), 11, 50)
    track.plant(plants.trees[:3], 60, is_green, 8, (1.8, 2.7), 45)
    track.plant([plants.palm], 26, lambda x, y: 0.3 < track.land.height(x, y) < 2.5, 5, (1.4, 2.1), 8)


def horizon(track, plants):
    """Rocky peaks and green islands all around, under towering clouds."""
    peaks = joined([island.crag(20 + i, radius, height, 7).placed((x, y, 0)) for i, (x, y, radius, height) in
                    enumerate(((0, 0, 9, 17), (15, 4, 6, 10), (-13, -3, 5, 7)))])
    track.ring(peaks, 17, (-40, 170), 610, SEA,
               lambda i: (4 + math.sin(i * 2.3), 4, 4 + 1.6 * math.sin(i * 3.1)), 'Far')
    track.ring(nature.island(), 13, (-40, 170), 500, SEA, lambda i: (1.3, 1, 0.6 + 0.3 * (i % 3)), 'Far')
    cloud = island.cloud()
    track.ring(cloud, 13, (-40, 170), 760, 40, lambda i: (11, 11, 13 + 6 * math.sin(i * 4)), 'Far', True)
    track.ring(cloud, 9, (-40, 170), 400, 130, lambda i: 5.5 + math.sin(i * 3), 'Sky', True)


def moving():
    turning('Ship', island.pirate_ship().placed((130, 0, 0), 180, 1.5), (60, -230, SEA), 2, 1)
    dolphin = island.swimmer('Dolphin', '#5C9BE8', 6)
    leaps = joined([dolphin.placed((-1.5 * i, 4 * i, 7 - i), -90) for i in range(3)])
    for i, (x, y, turn) in enumerate(((-140, -20, 10), (-170, 16, -15), (212, 150, 80), (20, -66, 0), (-305, 104, 20))):
        turning(f'Dolphins{i}', leaps, (x, y, SEA - 1.5), 1, 15 + 2 * i, turn + 180)
    turning('Whale', island.swimmer('Whale', '#3B6FD8', 34).placed((70, 0, 1.5), 180), (330, 60, SEA), 2, 1)
    parrots = [island.parrot(*colours) for colours in (('red', 'blue'), ('sky', 'yellow'), ('#57C462', 'red'))]
    flock = joined([parrots[i % 3].placed((24 + 4 * (i % 3), 5 * i - 15, 2 * (i % 4)), 180, 1.5) for i in range(7)])
    for i, at in enumerate(((*POND, 42), (-262, 170, 27), (150, 40, 15))):
        turning(f'Parrots{i}', flock, at, 2, 5)


def waterfalls():
    new_scene()
    island.falling_water_picture()
    to_scene(joined([island.waterfall(width, lip[2] - SEA, reach).placed(np.array(lip), turn)
                     for lip, turn, width, reach in WATERFALLS]), 'Falls')
    export('Tracks/J_01_Falls.glb', export_animations=False)


def boats():
    new_scene()
    to_scene(island.speedboat().placed((0, 0, 0), 180, 1.5), 'Boat')
    export('Tracks/J_01_Boat.glb', export_animations=False)
    route = [(-420, -60), (-280, -85), (-150, -70), (-20, -78), (110, -105), (230, -70), (285, 30), (285, 150),
             (330, 300)]
    passing('J_01_Boat', curve([(x, y, SEA) for x, y in route], 4), 26)


def sounds():
    """Looped ambient sounds, audible near their places."""
    swell = 0.25 + np.sin(np.pi * synth.sample_times(6) / 6)**4
    synth.save('Track/Surf', lambda: synth.noise(6, (300, 400), (2200, 2000, 0.35)) * swell, 0.4, loop=True)
    synth.save('Track/Waterfall', lambda: synth.noise(2, (180, 250), (1400, 1500, 0.5)), 0.4, loop=True)

    def call(low, high, seconds):
        return synth.tone(synth.sweep(low, high, seconds), seconds) * synth.envelope(seconds, 0.01, seconds)

    calls = [(at + 0.13 * i, call(low, high, 0.1)) for at, low, high, count in
             ((0.2, 2100, 3100, 3), (1.5, 1500, 900, 2), (2.4, 2900, 2500, 5), (3.9, 800, 1700, 2))
             for i in range(count)]
    synth.save('Track/Jungle', lambda: synth.mix(5, calls, True) + 0.03 * synth.noise(5, (5200, 200)), 0.25, loop=True)
