"""Bay City's surroundings: a harbour with a fair, downtown, a bridge, a park, a tunnel."""
import math

import numpy as np

import scenery_city as city
import scenery_crossing as crossing
import scenery_harbour as fair
import scenery_land as land
import scenery_nature as nature
import scenery_signs as signs
from modelling import export, new_scene
from scenery import joined
from scenery_moving import FRAMES_PER_KEY, riding, turning
from scenery_track import Track, child_of

SHORE = [(-330, -30), (-240, -40), (-160, -21), (200, -21), (250, -26), (300, -24), (326, 5),
         (324, 60), (300, 115), (272, 175), (205, 222), (120, 222), (72, 205), (50, 178), (44, 150),
         (44, 125), (52, 100), (48, 70), (34, 46), (8, 34), (-28, 34), (-58, 46), (-74, 75),
         (-78, 108), (-75, 130), (-75, 150), (-84, 186), (-112, 235), (-172, 285), (-262, 292),
         (-338, 240), (-368, 150), (-362, 60)]
PONDS = [((-190, 128), 17, 6.6), ((-215, 88), 10, 5.6)]
TUNNEL_METRES = 974, 1046
MILL_POSITION = -282, 236
COASTER = [(266, 44, 5), (262, 66, 7), (268, 88, 17), (284, 100, 22), (300, 88, 11), (304, 68, 5),
           (296, 52, 12), (284, 62, 16), (280, 80, 9), (272, 78, 5), (276, 56, 6), (288, 40, 11),
           (278, 36, 8)]


def zone(road, middle, sample, across):
    """Returns the ground's colours: streets downtown, paving at the harbour, otherwise grass."""
    theme = road.theme[sample]
    beyond = abs(across) - road.width[sample] / 2
    if middle[0] > 52 and beyond > 8 and (theme == 'city' or middle[0] < 150 and middle[1] > 14):
        return 'street', 'street'
    if theme == 'city':
        return 'sidewalk', 'slabs'
    if theme in ('harbour', 'wheel') and beyond > 8 and middle[0] > -150:
        return 'paving', 'slabs'
    return 'lawn', 'meadow'


def make():
    new_scene()
    signs.paint()
    city.facade_picture()
    land.water_picture()
    track = Track('J_02', SHORE, zone, ('bridge',), PONDS)
    trees = nature.trees()
    boards(track)
    harbour(track)
    fairground(track)
    downtown(track)
    bridge(track)
    park(track, trees)
    tunnel(track)
    adverts(track)
    track.plant(trees[:3], 30, lambda x, y: x > -140, 8, (1.3, 1.7))
    for piece in [*track.land.ground(), *track.land.quay(), *land.water((-20, 90))]:
        track.scenery.put(piece)
    horizon(track)
    track.scenery.build()
    export('Tracks/J_02_Scenery.glb', export_animations=False)

    new_scene()
    moving(track)
    export('Tracks/J_02_Moving.glb', export_frame_range=False, export_frame_step=FRAMES_PER_KEY)


def boards(track):
    arrows = {1: city.arrow('left'), -1: city.arrow('right')}
    track.add_bend_signs(arrows, 215, TUNNEL_METRES[0] - 8)
    track.add_bend_signs(arrows, TUNNEL_METRES[1] + 5, 1100)
    track.sign(city.billboard('ice'), 300, 16, room=5)
    track.sign(city.billboard('fox'), 232, 15, 50, room=5)
    served = child_of('Tracks/J_02_Surroundings', 'Billboard')
    east, _, north = served['position']
    track.keep_in_sight([
        np.add(city.spin(-served['rotation'][1], x, 0, up), (east, north, 0)) for x in (-8, 8)
        for up in (4, 13)
    ])


def harbour(track):
    road = track.road
    track.across(crossing.start_gate(17), 4, (8, 10.6))
    stand = city.grandstand()
    for metres in (-34, -8, 33, 59):
        track.along(stand, metres, -4.5, room=17)
    lamp, palm = city.lamp(), nature.palm()
    flags = [city.flag(colour) for colour in ('orange', 'red', 'sky', 'yellow')]
    for i, metres in enumerate(range(-130, 222, 22)):
        track.along(lamp, metres, 4.6, shadow=False)
        track.along(palm, metres + 7, 6.5, 60 * i, 1.25, room=3)
        track.along(flags[i % 4], metres + 14, 2.8, 90, shadow=False)
    for metres in (-60, 90, 150, 237):
        ends = [road.beside(metres, side * 3, 9.6).at for side in (-1, 1)]
        track.scenery.put(crossing.bunting(*ends))
        for side in (-1, 1):
            track.along(flags[1], metres, side * 3, scale=(1, 1, 1.38), shadow=False)
    boats = [
        fair.sailing_boat(*colours)
        for colours in (('red', 'yellow'), ('white', 'coral'), ('blue', 'mint'), ('teal', 'orange'))
    ]
    for i in range(13):
        at = -120 + 27 * i, -32 - 10 * (i * 7 % 4), land.SEA
        track.scenery.put(boats[i % 4], at, 90 + 25 * (i % 3), 1.4)
    for i, (x, y) in enumerate(((-25, 58), (20, 90), (-55, 120), (0, 185), (-40, 215), (35, 250))):
        track.scenery.put(boats[i % 4], (x, y, land.SEA), 50 * i, 1.4)
    steamer = fair.steamer()
    for x, y, turn in ((70, -95, 100), (-190, -110, 80), (-20, 290, 60)):
        track.scenery.put(steamer, (x, y, land.SEA), turn, 1.3)
    track.scenery.put(fair.duck(), (-8, 84, land.SEA - 0.6), 20, 1.9)
    track.scenery.put(fair.lighthouse(), (212, -78, land.SEA), 0, 1.3)
    track.put(fair.crane(), -146, -14.5, 0, 0.9, 8, shadow=False)
    boxes = fair.containers()
    for metres in (1058, 1070, 1082):
        track.along(boxes, metres, 13, room=7)


def fairground(track):
    track.put(fair.wheel_stand(), 286, 14, 90, room=20)
    track.scenery.put(fair.coaster(fair.coaster_line(COASTER), track.land.height(284, 70)))
    track.taken.append((284, 70, 34))
    tents = [fair.tent(colour) for colour in ('red', 'blue', 'orange', 'violet', 'teal')]
    for i, metres in enumerate(range(252, 390, 13)):
        track.along(tents[i % 5], metres, 7, scale=1.25, room=4)
    beds = [nature.flowers(colour) for colour in ('red', 'yellow', 'pink', 'violet')]
    for i in range(14):
        angle = 2 * math.pi * i / 14
        track.put(beds[i % 4], 188 + 17 * math.cos(angle), 47 + 17 * math.sin(angle), 0, 1.2, 2,
                  shadow=False)
    track.taken.append((188, 47, 14))


def downtown(track):
    towers = [
        city.tower(15, 15, (7, 6), '#FFB08A', 'red', advert='frog'),
        city.tower(13, 13, (9, 7), '#8FD0FF', 'blue', 'pyramid'),
        city.tower(17, 13, (8,), '#FFD76B', 'teal', advert='turbo'),
        city.tower(14, 14, (11,), '#C9A6FF', 'violet', 'dome'),
        city.tower(12, 12, (12, 8), '#FFFFFF', 'sky', 'pyramid'),
        city.tower(16, 12, (5,), '#FF9DB5', 'red', advert='drift'),
        city.tower(14, 13, (7,), '#8CE8C8', 'orange', advert='go')
    ]
    for i, metres in enumerate((414, 434, 455, 476, 497)):
        track.along(towers[(i * 3 + 2) % 7], metres, -13.5, room=11)
        track.along(towers[(i * 3 + 5) % 7], metres + 4, 13.5, room=11)
    blocks = [(x, y) for y in (32, 58) for x in (73, 97, 121, 145)]
    blocks += [(x, y) for y in (145, 172, 198) for x in (88, 113, 138, 163, 188, 213)]
    blocks += [(240, 125), (262, 135), (240, 155)]
    for i, (x, y) in enumerate(blocks):
        near = min(math.hypot(x - a, y - b) - r for a, b, r in track.taken)
        if track.road.fence_distance([(x, y)])[0] > 12 and near > 7:
            track.put(towers[(i * 5 + 1) % 7], x, y, 90 * i, room=11)
    track.across(crossing.sign_gantry(17, 'bridge'), 446, (8.4, 10.6))
    tubs = [city.planter(colour) for colour in ('coral', 'sky', 'yellow')]
    cars = [city.parked_car(colour) for colour in ('red', 'yellow', 'mint', 'white', 'violet')]
    lamp = city.lamp()
    for i, metres in enumerate(range(404, 520, 9)):
        for side in (-1, 1):
            if (i + (side > 0)) % 3:
                track.along(cars[(i * 2 + side) % 5], metres, side * 3.2, 90 * side, room=2)
            else:
                track.along(tubs[i % 3], metres, side * 3, room=2)
        if i % 3 == 1:
            track.along(lamp, metres + 4.5, -4.6, shadow=False)
    for metres in (424, 468, 490):
        ends = [track.road.beside(metres, side * 6, 11).at for side in (-1, 1)]
        track.scenery.put(crossing.bunting(*ends, sag=1.5, pennants=26))


def bridge(track):
    road = track.road
    pylon = crossing.pylon(17)
    for metres in (566, 624):
        track.across(pylon, metres)
        for cable in crossing.cables(road, metres):
            track.scenery.put(cable)
    track.scenery.put(crossing.girder(road, 533, 657))


def park(track, trees):
    for position, radius, level in PONDS:
        for piece in nature.pond(radius):
            track.scenery.put(piece, (*position, level))
        track.taken.append((*position, radius))
    for metres in (712, 808):
        track.scenery.put(crossing.balloon_arch(track.road, metres))
    track.put(nature.windmill(), *MILL_POSITION, 67, room=12)
    track.put(nature.trophy(), -308, 62, 150, 1.2, room=14)
    lamp = city.lamp()
    for i, metres in enumerate(range(670, 965, 15)):
        for side in (-1, 1):
            if i % 3 == 2:
                track.along(lamp, metres, side * 4.6, shadow=False)
            else:
                track.along(trees[(i + (side > 0)) % 3], metres, side * (6.5 + i % 2), 40 * i, 1.6,
                            room=3)
    beds = [nature.flowers(colour) for colour in ('red', 'yellow', 'pink', 'violet')]
    track.plant(beds, 40, lambda x, y: x < -80 and y > 20, 2, (1, 1.6), 4)
    track.plant(trees, 55, lambda x, y: x < -80 and y > 20, 6, (1.3, 2.0), 6, 40)
    far = [nature.far_tree(colour) for colour in ('#35A85B', '#57C462', '#8ED94F', 'pink')]
    track.plant(far, 130, lambda x, y: x < -80 and y > 20, 5, (1.5, 2.4), 36)


def tunnel(track):
    for piece in crossing.light_tunnel(track.road, *TUNNEL_METRES):
        track.scenery.put(piece)


def adverts(track):
    """Low boards along the straights, never between the road and the sea."""
    boards = [city.advert(name, 12) for name in ('turbo', 'drift', 'tyres', 'bay')]
    for first, last in ((-118, -60), (84, 196)):
        for i, metres in enumerate(range(first, last, 13)):
            track.along(boards[i % 4], metres, -2, shadow=False)


def horizon(track):
    """Mountains, islands before them, a city far away, and clouds."""
    mountain, cloud, island = nature.mountain(), nature.cloud(), nature.island()
    for i, (x, y) in enumerate(
        ((-420, -230), (-60, -370), (250, -330), (420, 330), (120, 470), (-250, 480))):
        track.scenery.put(island, (x, y, land.SEA), 70 * i,
                          (1.2 + 0.4 * (i % 2), 0.9, 0.9 + 0.3 * (i % 3)))
    for x, y, angle in ((520, -60, 90), (10, 540, 180)):
        track.scenery.put(city.skyline(), (x, y, land.SEA), angle)
    track.ring(mountain, 22, (-20, 90), 640, -6, lambda i:
               (5 + 2.5 * math.sin(i * 2.3), 5, 4.5 + 2.5 * math.sin(i * 3.1)), 'Far')
    for i in range(12):
        angle = i / 12 * 2 * math.pi
        at = 420 * math.cos(angle), 420 * math.sin(angle) + 90, 110 + 35 * math.sin(i * 4)
        track.scenery.put(cloud, at,
                          math.degrees(angle) + 90, 5 + math.sin(i * 3), area=f'Sky_{i * 4 // 12}')


def moving(track):
    height = track.land.height
    turning('Wheel', fair.wheel(), (286, 14, height(286, 14) + 32), 1, 1, 90)
    turning('Sails', nature.sails().placed((0, -5.2, 0)), (*MILL_POSITION, height(*MILL_POSITION) + 19), 1, 6, 67)
    turning('Carousel', fair.carousel(), (188, 47, height(188, 47)), 2, 5)
    turning('Airship', fair.airship().placed((95, 0, 0), 0, 1.3), (60, 70, 72), 2, 1)
    gulls = [
        fair.gull().placed((16 + 5 * (i % 3), 4 * i, 2 * (i % 4)), -6 * i, 1.6) for i in range(9)
    ]
    turning('Gulls', joined(gulls), (-20, -45, 16), 2, 3)
    colours = (('red', 'white', 'yellow'), ('sky', 'white', 'blue'), ('violet', 'pink', 'white'),
               ('orange', 'yellow', 'red'))
    balloons = [
        nature.balloon(colours[i % 4]).placed(
            (130 * math.cos(i), 110 * math.sin(i), 42 + 14 * (i % 3)), 0, 1.5) for i in range(6)
    ]
    turning('Balloons', joined(balloons), (-190, 120, 0), 2, 1)
    for i, colour in enumerate(('red', 'yellow', 'sky', 'mint')):
        riding(f'Car{i + 1}', fair.coaster_car(colour), fair.coaster_line(COASTER), 3, i * 0.8)
