"""The desert at sunset: an avenue by the river, a tomb, an oasis, dunes, a gorge and a town."""
import math

import bpy
import numpy as np
from mathutils import Vector, noise

import scenery_city as city
import scenery_crossing as crossing
import scenery_desert as desert
import scenery_land as land
import scenery_monuments as monuments
import scenery_nature as nature
import scenery_signs as signs
import synth
from modelling import curve, export, linear, new_scene, smoothstep
from scenery import Piece, joined, to_scene
from scenery_land import SEA
from scenery_moving import FRAMES_PER_KEY, passing, riding, turning
from scenery_track import Track

WEST, SOUTH, EAST, NORTH = -250, -370, 560, 330    # the edges of the land
LAND_CENTRE = 170, -15
# How far east the river's centre is, and how far its banks are from there.
RIVER_EAST, RIVER_HALF_WIDTH = -108, 52
RIVERBED_HEIGHT = -3.5    # height of the ground below river and lake, and in the gorge
GORGE = 158, 180    # how far east the gorge's walls are, at the gap in the road
GAP = 981, 1003    # metres along the lap
LAKE, LAKE_RADIUS = (452, 68), 32
# The tomb's start and end in metres along the lap, and the great pyramid's position on the map.
TOMB, GREAT_PYRAMID = (228, 352), (160, 160)
SANDS, GREEN = ('#FFD08A', '#FAC47C', '#FFDA9A'), ('#7FC24E', '#98CC58')


def distance_from_water(points):
    """Metres to the river or the lake."""
    points = np.asarray(points, float)[:, :2]
    river = abs(points[:, 0] - RIVER_EAST - 7 * np.sin(points[:, 1] / 60)) - RIVER_HALF_WIDTH
    return np.minimum(river, np.linalg.norm(points - LAKE, axis=1) - LAKE_RADIUS)


def gorge_wall(north, side):
    """Returns the gorge's western (0) or eastern (1) wall, in metres east. The gorge winds, and closes in the north."""
    away = north + 190
    middle = sum(GORGE) / 2 + 12 * np.sin(away / 30) * smoothstep(25, 75, abs(away))
    return middle + (side - 0.5) * (GORGE[1] - GORGE[0]) * smoothstep(130, 90, away)


class Desert(land.Land):
    """The desert's land: dunes that grow with the distance from the road, green by the water, rock on steep slopes."""
    def __init__(self, road):
        super().__init__(road, [(WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH)],
                         lambda *_: ('white', 'white'), shape=self.dunes, spacing=19,
                         flats=[(GREAT_PYRAMID, 72, 1.8), ((470, 172), 42, 2)])

    def dunes(self, points, height):
        east, north = points.T
        crests = np.array([1 - 2 * abs(noise.noise(Vector((x * 0.012, y * 0.007, 2)))) for x, y in points])
        dune_fraction = smoothstep(8, 53, self.road.fence_distance(points))
        height = np.maximum(height, 0) + 13 * np.maximum(crests, 0)**2 * dune_fraction
        shore = distance_from_water(points)
        height = RIVERBED_HEIGHT + (height * smoothstep(0, 70, shore) - RIVERBED_HEIGHT) * smoothstep(-6, 6, shore)
        inside = np.minimum(east - gorge_wall(north, 0), gorge_wall(north, 1) - east)
        return height + (RIVERBED_HEIGHT - height) * smoothstep(0, 3, inside)

    def scattered_points(self):
        """Adds points along the top and the foot of the gorge's walls."""
        walls = [(gorge_wall(north, side) + (0.5 - side) * 2 * inside, north)
                 for north in range(SOUTH + 4, -55, 6) for side in (0, 1) for inside in (-1.2, 1.5, 3.2)]
        return super().scattered_points() + walls

    def ground(self):
        for piece in super().ground():
            if piece.slots == ['Parts']:
                face_normals = piece.flat_normals()
                x, y, height = middle = piece.points.mean(0)
                patch = noise.noise(Vector((x * 0.02, y * 0.02, 7)))
                if face_normals[0][2] < 0.7:
                    piece.normals, name = face_normals, desert.ROCK[int(height // 4) % 4]
                elif distance_from_water([middle])[0] < 20 + 14 * patch:
                    name = GREEN[patch > 0]
                else:
                    name = SANDS[int(patch * 4 + 9) % 3]
                piece.colours = piece.colours * linear(name)
            yield piece


def make():
    new_scene()
    signs.paint(start=start_sign, turbo=('CAMEL COLA', monuments.RUST, 'cream', 'brown'),
                drift=('MUMMY WRAPS', 'violet', 'white', 'navy'), bay=('PHARAOH GP', monuments.LAPIS, 'yellow', 'ink'),
                bridge=(('SHORTCUT', '捷径', '지름길'), 'teal', 'white', 'navy'),
                boost=(('JUMP!', '跳跃', '점프'), 'orange', 'white', 'brown'),
                tyres=('BAZAAR', monuments.RUST, 'yellow', 'brown'))
    land.water_picture()
    monuments.make_textures()
    track = Track('J_04', Desert)
    palm = nature.palm()
    arrows = {1: city.arrow('left'), -1: city.arrow('right')}
    for first, last, spacing in ((98, 190, 15), (480, 590, 19), (810, 860, 19), (1150, 1235, 19)):
        track.add_bend_signs(arrows, first, last, spacing)
    for part in (avenue, tomb, oasis, temple, dunes, canyon, town, river):
        part(track, palm)
    track.plant([desert.boulder(seed) for seed in range(4)], 70, is_dry, 3, (0.7, 2.2), 5, 60)
    track.plant([desert.tuft('#A89040', 1.8), desert.tuft('#7C9440', 2.2)], 90, is_dry, 2, (0.9, 1.5), 3, 25)
    for piece in [*track.land.ground(), *water_sheets()]:
        track.scenery.put(piece)
    horizon(track)
    track.scenery.build()
    drop_unused_uvs()
    export('Tracks/J_04_Scenery.glb', export_animations=False)

    new_scene()
    moving(track.land)
    export('Tracks/J_04_Moving.glb', export_frame_range=False, export_frame_step=FRAMES_PER_KEY)
    boats()
    sounds()


def drop_unused_uvs():
    """Removes unused texture coordinates. They would be a sixth of the file, since most materials have no texture."""
    bpy.ops.object.select_all(action='SELECT')
    bpy.ops.mesh.separate(type='MATERIAL')
    for mesh in bpy.data.meshes:
        if mesh.materials[mesh.polygons[0].material_index].name in ('Parts', 'Glow', 'Flame', 'Shade'):
            mesh.uv_layers.remove(mesh.uv_layers[0])


def is_dry(east, north):
    return distance_from_water([(east, north)])[0] > 20 and not (north < -55 and 135 < east < 200)


def start_sign(pixels):
    signs.start(pixels)
    signs.advert(pixels[:, 272:752], 'START', monuments.RUST, 'yellow', 'brown')


def gate(track, metres, tile=None, **sizes):
    width = round(track.road.width[track.road.sample(metres)[0]])
    track.across(monuments.pylon(width, tile, **sizes), metres, (9, 13))
    track.taken += [(*track.road.beside(metres, side * 8).at[:2], 8) for side in (-1, 1)]


def avenue(track, palm):
    """The avenue from the start to the great pyramid, between jackals, fires and obelisks."""
    gate(track, 6, 'start')
    terrace = monuments.terrace()
    for metres in (-48, -20, 32):
        track.along(terrace, metres, 3.5, room=13, shadow=False)
    jackal, brazier, obelisk = monuments.jackal(), monuments.brazier(), monuments.obelisk()
    for metres in range(-56, 210, 15):
        for side in (-1, 1):
            if abs(metres - 6) > 9 and (side < 0 or metres > 50):
                # On the left, the jackals stand behind the arrow signs.
                back = 4 if side < 0 and metres > 90 else 0
                track.along(jackal, metres, side * (5.5 + back), scale=1.25, room=4)
                track.along(brazier, metres + 7.5, side * 2.4, shadow=False)
    for metres, side in ((78, -1), (78, 1), (126, -1), (156, -1), (186, -1)):
        track.along(obelisk, metres, side * 16, scale=1.25, room=5)
    track.put(monuments.pyramid(48, 60), -5, 262, 20, room=60, shadow=False)


def tomb(track, palm):
    """The road leads through the great pyramid; fires light its painted walls."""
    road = track.road
    track.put(monuments.pyramid(62, 86, (14, 13)), *GREAT_PYRAMID, 90, room=78)
    for metres in TOMB:
        gate(track, metres, height=17)
    spot = road.at(TOMB[0] + 11, up=19)
    track.scenery.put(monuments.head(monuments.GOLD), spot.at, spot.heading - 90, 4.6)
    colossus = monuments.colossus()
    for side in (-1, 1):
        track.along(colossus, TOMB[0] - 12, side * 9, side * 80, 1.45, room=8)

    fire, dark = np.array(linear('#FFD9A0')), np.array(linear('#5A3C78'))
    metres = np.arange(TOMB[0], TOMB[1] + 0.1, (TOMB[1] - TOMB[0]) / 24)
    section = [(3.4, -0.5), (3.4, 4), (3.4, 9), (-1, 12)]
    for side in (-1, 1):
        rows = [[road.beside(m, side * 3.4).at + road.value(road.right, m) * side * (out - 3.4) + (0, 0, up)
                 for out, up in section[::side]] for m in metres]

        def light(row, column, side=side):
            return dark + (fire - dark) * (0.2, 0.5, 1, 0.5)[row % 4] * (0.6, 1, 0.4, 0.1)[::side][column]

        wall = crossing.strip(rows, light, 'Facade', soft=True)
        wall.uvs = (wall.points[[i for face in wall.faces for i in face]][:, [0, 2]] - (0, 1.8)) / 10
        track.scenery.put(wall)
        track.scenery.put(crossing.strip([[road.beside(m, side * out, 0.1).at for out in (0.7, 3.5)[::side]]
                                          for m in TOMB], lambda *_: '#3C2C58', 'Glow'))
    track.scenery.put(crossing.strip([[road.at(m, side * 9.1, 11.95).at for side in (1, -1)] for m in TOMB],
                                     lambda *_: '#1C1A58', 'Glow'))
    for i in range(90):    # stars
        at = road.at(TOMB[0] + 2 + i * 1.34, (i * 7 % 17 - 8), 11.8).at
        track.scenery.put(Piece([(-0.5, 0, 0), (0, 0.3, 0), (0.5, 0, 0), (0, -0.3, 0)], [(0, 1, 2, 3)],
                                [linear(monuments.GOLD)] * 4, ['Glow']), at)
    brazier, coffin, column, lintel = monuments.brazier(), monuments.coffin(), monuments.column(), monuments.lintel(26)
    for row, m in enumerate(metres[1:-1], start=1):
        for side in (-1, 1):
            piece = {0: column, 2: brazier}.get(row % 4, coffin if row % 8 == 4 + side else None)
            if piece:
                track.scenery.put(piece, road.beside(m, side * 2.5).at, 90 + 130 * side, tint='#E8C0B8')
        if row % 4 == 0:
            track.scenery.put(lintel, road.at(m).at, 90, tint='#C098B0')


def oasis(track, palm):
    """The sphinx faces drivers who leave the tomb."""
    track.put(monuments.sphinx(), 466, 170, -68, 6.5, room=46)
    for i, metres in enumerate(range(546, 670, 11)):
        track.along(palm, metres, -7 - 4 * (i % 3), 70 * i, 1.7 + 0.3 * (i % 3), room=2)
    for i, metres in enumerate(range(515, 570, 13)):
        track.along(palm, metres, 5, 100 * i, 1.6 + 0.4 * (i % 2), room=2)
    track.plant([palm], 12,
                lambda x, y: x > 380 and y < 95 and 5 < distance_from_water([(x, y)])[0] < 25, 3, (1.6, 2.4), 6)
    tents = [desert.tent(tint) for tint in ('red', 'teal', 'violet')]
    camels = [desert.camel(tint) for tint in ('red', 'blue')]
    for i, metres in enumerate((606, 632, 660)):
        track.along(tents[i], metres, -24, scale=1.4, room=8)
        track.along(camels[i % 2], metres + 10, -5, 50 + 100 * i, 1.3, room=3)
    for i, metres in enumerate((378, 392, 406, 420)):
        track.along(city.advert(('turbo', 'drift')[i % 2], 12), metres, -2.4, shadow=False)
    obelisk = monuments.obelisk()
    for metres in (436, 466):
        track.along(obelisk, metres, -8, room=4)


def temple(track, palm):
    """A side road runs through a hall of columns."""
    side_road = track.road.sides[0]
    column, lintel = monuments.column(), monuments.lintel(20)
    for i, metres in enumerate(range(56, 160, 11)):
        feet = [side_road.beside(metres, side * 2.7).at for side in (-1, 1)]
        free = [foot for foot, fence_distance in zip(feet, track.road.fence_distance(feet)) if fence_distance > 2]
        for foot in free:
            track.put(column, *foot[:2], room=3)
        spot = side_road.at(metres)
        if len(free) == 2 and i % 4 != 3:
            track.scenery.put(lintel, spot.at - (0, 0, 0.3), spot.heading - 90)
    spot = side_road.at(55)
    track.scenery.put(signs.board('bridge', 15), spot.at + (0, 0, 12.6), spot.heading - 75)
    for i, metres in enumerate(range(0, 200, 14)):
        foot = side_road.beside(metres, 6 + 6 * (50 < metres < 160)).at
        track.put(monuments.column(3 + i * 2 % 4) if i % 3 else palm, *foot[:2], 50 * i, 1 if i % 3 else 1.8, room=3)
    track.put(monuments.colossus('#C88C8C'), 312, 78, 130, 2, room=10)


def dunes(track, palm):
    """The portal leads past the deep sand, where a beast left its bones."""
    road = track.road
    for i, metres in enumerate(range(748, 792, 7)):
        rib = desert.rib(road.width[road.sample(metres)[0]] / 2 + 3.5, 11 + 3 * math.sin(i * 0.5))
        track.across(rib, metres)
    track.along(desert.skull(), 738, 17, 15, 1.3, room=12)
    for i, metres in enumerate((690, 704, 718, 732)):
        track.along(monuments.column((None, 4, 6, None)[i]), metres, -4, room=2)
    at = road.beside(822, -30).at
    track.scenery.put(monuments.head(), (*at[:2], track.land.height(*at[:2]) + 1), 200, 6)
    track.taken.append((*at[:2], 14))
    track.put(monuments.step_pyramid(40), 345, -285, 15, room=50, shadow=False)
    track.put(monuments.pyramid(52, 70), 150, 10, 0, room=66)
    track.put(monuments.pyramid(30, 40), 240, -50, 0, room=40)


def canyon(track, palm):
    """Rock closes in before the gorge, which karts jump toward the sun."""
    for side in (-1, 1):
        track.sign(city.billboard('boost'), 972, side * 6.5, side * 80, 0.9)
    for seed, metres in enumerate(range(858, 970, 21)):
        for side in (-1, 1):
            radius = 9 + (seed + side) % 3 * 2
            track.along(desert.mesa(seed * 2 + side, radius, 17 + (seed * 3 + side) % 4 * 5), metres,
                        side * (radius * 1.35 + 3), room=radius, shadow=side > 0)
    track.across(desert.arch(19, 17), 905, (14, 19))
    for seed, (x, y, radius, height) in enumerate(((128, -250, 14, 26), (205, -275, 18, 38), (120, -128, 12, 22),
                                                  (200, -118, 15, 30), (70, -275, 9, 30))):
        track.put(desert.mesa(seed + 20, radius, height), x, y, room=radius * 1.3, shadow=False)
    # Cliffs at both ends of the gap hide that there is no ground below the road.
    for metres, direction in zip(GAP, (1, -1)):
        track.scenery.put(crossing.strip(
            [[track.road.at(metres + direction * (0.15 * down - 0.3 + k % 2 * min(down, 0.8)),
                            -direction * 4 * k, -down).at
              for k in range(-4, 5)] for down in (18, 13, 9, 5, 1.5, 0.2)], lambda row, _: desert.ROCK[row % 4]))
    obelisk, brazier = monuments.obelisk(), monuments.brazier()
    for side in (-1, 1):
        track.along(obelisk, 1009, side * 4.5, scale=0.8, room=3, shadow=False)
        for metres in (966, 976, 1024, 1040, 1056):
            track.along(brazier, metres, side * 2.4, scale=1.3, shadow=False)


def town(track, palm):
    """Houses, stalls and lanterns around the last corner."""
    road = track.road
    gate(track, 1140, 'tyres', tower=8, height=15)
    houses = [desert.house(*how) for how in (('#FFE6C0', 'red', 8, monuments.TURQUOISE), ('#F4A478', 'teal', 11),
                                             ('#FFD08A', 'violet', 8), ('#F8C4B4', 'blue', 11, monuments.GOLD),
                                             ('#9ED8D0', 'orange', 8))]
    stalls = [desert.stall(tint) for tint in ('red', 'teal', 'orange', 'violet')]
    for side, first, spacing in ((-1, 1152, 10), (1, 1160, 17)):
        for i, metres in enumerate(range(first, 1275, spacing)):
            track.along(houses[(i * 2 + side) % 5], metres, side * (12 + i % 2), room=7, shadow=side < 0 and i % 3 == 0)
            if side > 0:
                track.along(stalls[i % 4], metres + 4, 4.6, scale=1.15, room=2, shadow=False)
    for i, metres in enumerate(range(1159, 1275, 19)):    # between the arrow signs
        track.along(stalls[i % 4], metres, -4.6, scale=1.15, room=2, shadow=False)
    for i, metres in enumerate((1078, 1094, 1110)):
        for side in (-1, 1):
            track.along(houses[(i + side) % 5], metres, side * (20 - 3 * i), room=7, shadow=False)
            track.along(palm, metres + 7, side * 5, 90 * i, 1.8, room=2)
    tower = desert.tower()
    for metres, beyond in ((1165, -27), (1200, 28), (1225, -24)):
        track.along(tower, metres, beyond, scale=1.2, room=4, shadow=False)
    lanterns = [desert.lantern(tint) for tint in ('#FFE070', '#FF6A4A', '#5CF0E0', '#FF8AD0')]
    for metres in range(1153, 1275, 19):    # just behind the arrow signs
        ends = [road.beside(metres, side * 2.2, 9.5).at for side in (-1, 1)]
        line = [ends[0] + (ends[1] - ends[0]) * share - (0, 0, 5 * share * (1 - share))
                for share in np.linspace(0, 1, 11)]
        for a, b in [*zip(line[::2], line[2::2]), *((end, end - (0, 0, 11)) for end in ends)]:
            track.scenery.put(crossing.cable(a, b, 0.15 if a[0] == b[0] else 0.05, desert.WOOD))
        for i, at in enumerate(line[1:-1]):
            track.scenery.put(lanterns[i % 4], at)


def river(track, palm):
    def is_bank(east, north):
        return east < 0 and abs(north) < 260 and 4 < distance_from_water([(east, north)])[0] < 30

    track.plant([palm], 22, is_bank, 4, (1.7, 2.5), 9, 60)
    track.plant([palm], 9, is_bank, 4, (2.2, 3), 100)
    track.plant([desert.tuft('#4CA848', 3.5)], 40, is_bank, 1, (1, 1.5), 6, 60)
    for i, north in enumerate((-95, -30, 60, 130)):
        track.scenery.put(desert.felucca('cream'), (-72 - 6 * (i % 2), north, SEA), 20 * i - 20, 1.3)


def water_sheets():
    def sheet(west, south, east, north):
        points = [(west, south, SEA), (east, south, SEA), (east, north, SEA), (west, north, SEA)]
        return Piece(points, [(0, 1, 2, 3)], [linear('#48C4E0')] * 4, ['Water'], uvs=np.array(points)[:, :2] / 14)

    for north in range(-900, 900, 100):
        yield sheet(RIVER_EAST - 70, north, RIVER_EAST + 70, north + 100)
    yield sheet(135, SOUTH, 205, -55)
    yield sheet(LAKE[0] - 45, LAKE[1] - 45, LAKE[0] + 45, LAKE[1] + 45)


def horizon(track):
    """Sand up to the horizon, with table mountains and pyramids on it, and the sun between them."""
    east_edges = (-1100, WEST, RIVER_EAST - RIVER_HALF_WIDTH, RIVER_EAST + RIVER_HALF_WIDTH, 250, EAST, 1300)
    north_edges = (-1100, SOUTH, 0, NORTH, 1100)
    for west, east in zip(east_edges, east_edges[1:]):
        for south, north in zip(north_edges, north_edges[1:]):
            if west != east_edges[2] and not (WEST <= west < EAST and SOUTH <= south < NORTH):
                track.scenery.put(Piece([(west, south, 0), (east, south, 0), (east, north, 0), (west, north, 0)],
                                        [(0, 1, 2, 3)], [linear(SANDS[0])] * 4, ['Parts']), area='Plain')
    mesas = joined([desert.mesa(30 + i, radius, height, 6).placed((x, y, 0)) for i, (x, y, radius, height) in
                    enumerate(((0, 0, 11, 11), (19, 4, 5, 14), (-17, -3, 7, 7)))])
    pyramid = monuments.pyramid(50, 62)
    for i in range(20):
        angle = math.radians(228 + 15.5 * i)    # leaves a gap in the west, where the sun is
        at = LAND_CENTRE[0] + 500 * math.cos(angle), LAND_CENTRE[1] + 450 * math.sin(angle), 0
        if distance_from_water([at])[0] > 50:
            piece, size = (pyramid, 1.1 + 0.3 * math.sin(i)) if i % 4 == 2 else (mesas, 4 + math.sin(i * 2.3))
            track.scenery.put(piece, at, 50 * i, size, area=f'Far_{i // 3}')
    for north, size in ((-170, 0.75), (-95, 1.1), (-330, 0.55)):
        track.scenery.put(pyramid, (-330, north, 0), 25, size, area='West')
    for piece in desert.sun(66):
        track.scenery.put(piece, (-440, -245, 84), 100, area='West')
    streak = desert.streak()
    for i in range(13):
        angle = i / 13 * 2 * math.pi
        at = (LAND_CENTRE[0] + 560 * math.cos(angle), LAND_CENTRE[1] + 520 * math.sin(angle),
              150 + 40 * math.sin(i * 2.4))
        track.scenery.put(streak, at, math.degrees(angle) + 90, (9 + 2 * math.sin(i * 4), 8, 10), area=f'Sky_{i // 2}')


def moving(ground):
    camels = [desert.camel(tint).placed((0, 0, 0), 0, 1.7) for tint in ('red', 'teal', 'violet')]
    for name, (east, north), count in (('Caravan', (372, -75), 6), ('Traders', (62, 75), 4)):
        route = [(east + 17 * math.cos(angle), north + 34 * math.sin(angle))
                 for angle in np.arange(72) / 72 * 2 * math.pi]
        route = np.column_stack([route, ground.heights(route) + 0.2 * (np.arange(72) % 2)])
        for i in range(count):
            riding(f'{name}{i}', camels[i % 3], route, 1, 5 * i)
    whirlwind = desert.whirlwind()
    for i, position in enumerate(((282, -95), (385, -165))):
        turning(f'Whirlwind{i}', whirlwind, (*position, ground.height(*position)), 2, 50)
    turning('WaterWheel', desert.water_wheel(10), (-58, 95, 7), 1, 5, 20)
    flock = joined([desert.vulture().placed((20 + 5 * (i % 2), 0, 3 * i), 180, 1.8).placed((0, 0, 0), 75 * i)
                    for i in range(5)])
    for i, at in enumerate(((150, -190, 36), (320, -80, 32), (400, 150, 40))):
        turning(f'Vultures{i}', flock, at, 2, 4)
    for i, (at, colours) in enumerate((((-30, 190, 48), ('red', 'yellow')), ((40, -240, 52), ('teal', 'cream')),
                                       ((330, 20, 55), ('violet', 'orange')))):
        turning(f'Balloon{i}', nature.balloon(colours).placed((22, 0, 0), 0, 1.8), at, 2, 1)


def boats():
    new_scene()
    to_scene(desert.felucca('#FFE070').placed((0, 0, 0), 180, 1.7), 'Boat')
    export('Tracks/J_04_Boat.glb', export_animations=False)
    passing('J_04_Boat', curve([(RIVER_EAST + 14 * (i % 2), 130 * i - 390, SEA) for i in range(7)], 3), 11)


def howl():
    swell = np.sin(2 * np.pi * synth.sample_times(6) / 6)
    return (synth.noise(6, (420, 25), (640, 20, 0.6)) * (0.5 + 0.4 * swell) +
            synth.noise(6, (900, 900)) * (0.5 - 0.2 * swell))


def embers():
    drone = sum(synth.tone(hertz, 4) / (i + 1) for i, hertz in enumerate((73.5, 74, 110, 156)))
    crackles = [(at, synth.clatter(2600, 1500, 0.03, 0.006) * 3) for at in synth.rng.uniform(0, 4, 40)]
    return 0.4 * drone + 0.3 * synth.noise(4, (90, 70)) + synth.mix(4, crackles, True)


def chatter():
    def voice():
        seconds, pitch = synth.rng.uniform(0.12, 0.35), synth.rng.uniform(140, 320)
        throat = synth.tone(synth.sweep(pitch, pitch * synth.rng.uniform(0.75, 1.3), seconds), seconds)
        return np.sin(synth.rng.uniform(2, 5) * throat) * synth.envelope(seconds, 0.04, seconds) * 0.2

    bells = [(at, 0.4 * synth.pluck(note, 0.6, 0.2, 1)) for at, note in ((0.4, 93), (0.6, 98), (2.7, 93), (3.9, 98))]
    voices = [(at, voice()) for at in synth.rng.uniform(0, 5, 110)]
    return synth.mix(5, voices + bells, True) + 0.08 * synth.noise(5, (600, 500))


def sounds():
    """Looped ambient sounds, audible near their places."""
    synth.save('Track/J_04_Wind', howl, 0.55, loop=True)
    synth.save('Track/J_04_Tomb', embers, 0.6, loop=True)
    synth.save('Track/J_04_Bazaar', chatter, 0.5, loop=True)
