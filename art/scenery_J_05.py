"""A night of racing: out of the stadium, past the driving school, round the camp, home by the pits."""
import math
import random

import numpy as np

import scenery_city as city
import scenery_crossing as crossing
import scenery_harbour as fair
import scenery_nature as nature
import scenery_school as school
import scenery_signs as signs
import scenery_stadium as stadium
import synth
from modelling import curve, export, new_scene, smoothstep
from scenery import joined, to_scene
from scenery_moving import FRAMES_PER_KEY, passing, riding, turning
from scenery_stadium import STAND_DEPTH, LAMP, NEON, Rib
from scenery_track import Track
from templates import (FLAME, GLOW, UPWARD, clip, component, keys, node, particles, playing,
                       template, wave, write)

LAND_CENTRE = (130, 50)
SHORE = [(LAND_CENTRE[0] + 440 * math.cos(t), LAND_CENTRE[1] + 250 * math.sin(t))
         for t in np.arange(20) * math.pi / 10]
# The bowl: centre and radius of its round end, and how far east its straight end is.
BOWL_CENTRE, BOWL_RADIUS, BOWL_EAST = (-60.5,
                       58), 74, 82
PITCH_CENTRE, FIRE, FIRE_HEIGHT = (0, 58), (-84, 58), 20
SCHOOL, SCHOOL_TURN, PRACTICE, CONE = (234, -20), -105, (165, 58), (358, 52)
RAIL = curve([(330, -230, 13), (304, -90, 13), (298, 0, 13), (290, 70, 15), (262, 122, 17),
              (200, 158, 17), (90, 186, 17), (-60, 200, 17)], 5)
BAYS_PER_BLOCK = 4    # the crowd jumps up in blocks of this size
DUSK = '#9DB8E8'    # tint of things far from the lamps


def zone(road, middle, sample, across):
    x, y = middle[:2]
    if x < BOWL_EAST + STAND_DEPTH and abs(y - BOWL_CENTRE[1]) < BOWL_RADIUS + STAND_DEPTH and x > -165:
        return '#52C45A', '#6FDC5C'
    if road.theme[sample] == 'paddock' and abs(across) < 40:
        return '#8E94CC', '#9FA5D8'
    return ('#3FAE62', '#52C066') if abs(across) < 45 else ('#2F9462',) * 2


def make():
    new_scene()
    paint_signs()
    track = Track('J_05', SHORE, zone, spacing=34,
                  shape=lambda points, heights: heights * smoothstep(250, 310, points[:, 0]))
    arrows = {1: city.arrow('left'), -1: city.arrow('right')}
    track.add_bend_signs(arrows, 365, 560, 17)
    for metres in range(1010, 1160, 21):
        track.sign(arrows[1], metres, 2.4, 30)
    bowl(track)
    infield(track)
    driving_school(track)
    camp(track)
    paddock(track)
    railway(track)
    lamps(track)
    woods(track)
    for piece in track.land.ground():
        track.scenery.put(piece)
    night(track)
    track.scenery.build()
    export('Tracks/J_05_Scenery.glb', export_animations=False)

    new_scene()
    paint_signs()
    moving(track)
    export('Tracks/J_05_Moving.glb', export_frame_range=False, export_frame_step=FRAMES_PER_KEY)
    sounds()
    template(
        node(
            'J_05_Surroundings', node('Scenery', model='Tracks/J_05_Scenery'),
            node('Moving', component('ClipPlayer', m_Default='Around'), model='Tracks/J_05_Moving'),
            start_gate(track.road), start_lights(), high_fences(), crowd(track.road), trains(), fire(),
            *fireworks(), *placed_sounds()), 'Tracks/')


def paint_signs():
    def home_fans(pixels):
        """Draws the crowd, all wearing the club's scarf."""
        signs.crowd(pixels)
        y, x = np.mgrid[0:pixels.shape[0], 0:pixels.shape[1]]
        signs.fill(pixels, y < 60, 'yellow')
        signs.fill(pixels, (y < 60) & (x // 32 % 4 == 0), 'orange')

    signs.paint(shops=home_fans, stores=(('DRIVING SCHOOL', '驾驶学校', '운전 학교'), 'white', 'red'),
                ice=('L', 'white', 'red'), bay=('STARLIGHT BOWL', 'navy', 'yellow'),
                bridge=(('DRIFT ZONE', '漂移区', '드리프트 구간'), '#FF5FD8', 'white', 'navy'),
                boost=(('BOOST!', '加速', '부스트'), 'yellow', 'red', 'white'),
                honk=(('FILL UP', '集气', '충전'), '#2B4FD0', '#6FF3FF'))


def bays():
    """Returns pairs of ribs, counter-clockwise from the east stand's south end, and whether a road leads through."""
    def rib(x, y, degrees):
        return Rib(np.array([x, y], float),
                   np.array([math.cos(math.radians(degrees)),
                             math.sin(math.radians(degrees))]))

    south, north = BOWL_CENTRE[1] - BOWL_RADIUS, BOWL_CENTRE[1] + BOWL_RADIUS
    ribs = [rib(BOWL_EAST, y, 0) for y in np.linspace(south, north, 19)]
    ribs += [rib(BOWL_EAST, north, degrees) for degrees in (22.5, 45, 67.5)]
    ribs += [rib(x, north, 90) for x in np.linspace(BOWL_EAST, BOWL_CENTRE[0], 17)]
    ribs += [
        rib(BOWL_CENTRE[0] + BOWL_RADIUS * math.cos(math.radians(d)),
            BOWL_CENTRE[1] + BOWL_RADIUS * math.sin(math.radians(d)), d)
        for d in np.linspace(90, 270, 29)[1:-1]
    ]
    ribs += [rib(x, south, 270) for x in np.linspace(BOWL_CENTRE[0], BOWL_EAST, 17)]
    ribs += [rib(BOWL_EAST, south, degrees) for degrees in (292.5, 315, 337.5)]
    return [(a, b, i < 4 or 14 <= i < 18)
            for i, (a, b) in enumerate(zip(ribs, ribs[1:] + ribs[:1]))]


def bowl(track):
    draw, put, all_bays = random.Random(3), track.scenery.put, bays()
    for number, (a, b, is_open) in enumerate(all_bays):
        put(joined(list(stadium.bay(a, b, number, is_open, draw))))
        track.taken.append((*a.at(STAND_DEPTH / 2, 0)[:2], STAND_DEPTH / 2 + 6))
    for first in (0, 14):
        a, b = all_bays[first][0], all_bays[first + 4][0]
        put(joined(list(stadium.passage(a, b))))
        y, width = (a.foot[1] + b.foot[1]) / 2, b.foot[1] - a.foot[1]
        put(stadium.portal(width, 'bay' if first else 'stores'), (BOWL_EAST, y, 0), -90)
        put(stadium.portal(width, 'bay'), (BOWL_EAST + STAND_DEPTH + 1, y, 0), 90)
        put(
            crossing.strip([[(x, y + side * width / 2, 0.06) for side in (1, -1)]
                            for x in (BOWL_EAST - 2, BOWL_EAST + 3,
                                      BOWL_EAST + STAND_DEPTH - 3, BOWL_EAST + STAND_DEPTH + 2)],
                           lambda row, _: (0.05, 0.02, 0.3, 0.5 *
                                           (0 < row < 3)), 'Shade', soft=True))
    put(stadium.screen(), (BOWL_EAST + 8, BOWL_CENTRE[1], 17), -90)
    mast = stadium.floodlight(16)
    for number in (2, 16, 28, 38, 47, 57, 66, 76):
        rib = all_bays[number][0]
        put(mast, rib.at(16, 33), math.degrees(math.atan2(rib.outward[1], rib.outward[0])) - 90)


def infield(track):
    track.scenery.put(stadium.pitch(), (*PITCH_CENTRE, 0))
    track.put(stadium.cauldron(FIRE_HEIGHT), *FIRE)
    flags = [city.flag(colour) for colour in fair.BRIGHT_COLOURS]
    for i, metres in enumerate([*range(862, 1230, 14), *range(22, 80, 14)]):
        track.along(flags[i % 8], metres, -2.6, 90, 1.2, shadow=False)
    for metres in (895, 975, 1185, 45):
        track.scenery.put(
            crossing.bunting(
                track.road.beside(metres, -2.6, 12).at,
                track.road.beside(metres, 17, 14).at, 1.6, 32))
        track.along(flags[1], metres, -2.6, scale=(1.5, 1.5, 1.75), shadow=False)
    track.taken += [(x, BOWL_CENTRE[1], BOWL_RADIUS) for x in (-60, 0, 60)]


def start_gate(road):
    """The start gate. The countdown switches on its lamps and raises its booms. The booms also wave at passing
    karts."""
    width = road.width[0]
    hinge_distance = width / 2 + 1.7
    new_scene()
    paint_signs()
    to_scene(stadium.start_gate(width), 'Arch')
    lamps_at = (-2.4, 0, 2.4)
    parts = [('Green',
              joined([stadium.start_light('#4FFF8A').placed((x, -0.1, 0))
                      for x in lamps_at]), (0, 0, 8.3))]
    parts += [(f'Red{i}', stadium.start_light('red'), (x, 0, 8.3)) for i, x in enumerate(lamps_at)]
    parts += [(name, stadium.boom(hinge_distance - 0.3).placed((0, 0, 0), turn), (x, -2.2, 1.9))
              for name, x, turn in (('BoomL', -hinge_distance, 0), ('BoomR', hinge_distance, 180))]
    for name, piece, (x, y, z) in parts:
        to_scene(piece, name).location = -x, -y, z
    export('Tracks/J_05_Gate.glb', export_animations=False)

    def gate_clip(seconds, lift, green, reds=(None,) * 3, loop=False):
        """lift(share) returns degrees. `green` and `reds` are the seconds at which the lamps switch on, or None."""
        def lamp(on):
            off = [0, 0.01, 0.01, 0.01]
            return dict(scale=[off] if on is None else [[0, 1, 1, 1]] if on ==
                        0 else [off, [on - 0.05, *off[1:]], [on, 1, 1, 1]])

        nodes = {
            name: dict(rotation=keys(seconds, lambda u: (0, 0, side * lift(u)), 16))
            for name, side in (('BoomL', 1), ('BoomR', -1))
        }
        return clip(
            seconds,
            dict(nodes, Green=lamp(green), **{f'Red{i}': lamp(on)
                                              for i, on in enumerate(reds)}), loop)

    write(
        'Tracks/J_05_Gate.clips.json',
        dict(Closed=gate_clip(1, lambda u: 0, None, loop=True),
             Open=gate_clip(4, lambda u: 80 * float(smoothstep(0.32, 0.72, u)), 3,
                            (0, 1, 2)), Idle=gate_clip(3, lambda u: 80 + 1.5 * wave(u), 0, loop=True),
             Salute=gate_clip(1.6, lambda u: 80 - 22 * wave(u)**2, 0)))
    return node('StartGate', playing('Tracks/J_05_Gate', 'Closed'), model='Tracks/J_05_Gate',
                position=[7, 0, 0], rotation=[0, 90, 0])


def start_lights():
    """The usual start lights, spaced for a wider road."""
    return node('StartLights', node('Left', position=[-12.5, 0, 0]),
                node('Right', position=[12.5, 0, 0]), template='Tracks/StartLights',
                position=[4, 0, 0], rotation=[0, 90, 0])


def high_fences():
    """Invisible fences beside the jump pad, which throws karts over the usual ones."""
    return node(
        'HighFences',
        *(component('BoxCollider', centre=[0, 0, side * 10.6], size=[90, 8, 1]) for side in (1, -1)),
        layer=10, position=[-14, 6, 116])


def crowd(road):
    """The crowd's lower rows, in blocks that sway, cheer and do the wave, and mascots with clips of their own."""
    new_scene()
    paint_signs()
    draw = random.Random(4)
    filled = [(a, b) for a, b, is_open in bays() if not is_open]
    blocks = [filled[i:i + BAYS_PER_BLOCK] for i in range(0, len(filled), BAYS_PER_BLOCK)]
    for i, block in enumerate(blocks):
        pieces = [
            piece for a, b in block
            for piece in stadium.fans(a, b, stadium.LOWER_ROWS, i % 3 == 0, draw)
        ]
        pieces += [
            piece for a, b in block if any(a.foot != b.foot)
            for piece in stadium.waved_flags(a, b, draw)
        ]
        to_scene(joined(pieces), f'Block{i}')
    export('Tracks/J_05_Crowd.glb', export_animations=False)

    def rising(seconds, height, count, loop=False):
        """height(share of the clip, share of the way round the stadium) returns metres."""
        return clip(
            seconds, {
                f'Block{i}':
                dict(position=keys(seconds, lambda u: (0, height(u, i / len(blocks)), 0), count))
                for i in range(len(blocks))
            }, loop)

    write(
        'Tracks/J_05_Crowd.clips.json',
        dict(Sway=rising(1.2, lambda u, at: 0.15 + 0.15 * wave(u + 7 * at), 4, loop=True),
             Cheer=rising(5, lambda u, at: 0.8 * abs(wave(4 * u + 7 * at)), 32),
             Wave=rising(14, lambda u, at: 1.3 * max(0, wave(7 * u - 6 * at))**2, 42)))

    def dance(seconds, beats, jump, spins=0, loop=False):
        return clip(
            seconds, {
                '.':
                dict(
                    position=keys(seconds, lambda u:
                                  (0, jump * abs(wave(u * beats / 2)), 0), 4 * beats),
                    rotation=keys(seconds, lambda u:
                                  (0, 360 * spins * u, 9 * wave(u * beats / 2)), 4 * beats))
            }, loop)

    write(
        'Tracks/J_05_Mascot.clips.json',
        dict(Sway=dance(1.8, 2, 0, loop=True), Cheer=dance(5, 8, 1.6), Wave=dance(14, 20, 2.4, 4)))
    for name in stadium.MASCOTS:
        new_scene()
        to_scene(stadium.mascot(name), name)
        export(f'Tracks/J_05_{name}.glb', export_animations=False)
    mascots = []
    for i, metres in enumerate((28, 56, 884, 912, 940, 1000, 1040, 1125, 1165, 1205)):
        spot = road.beside(metres, -8)
        x, y = (round(float(n), 1) for n in spot.at[:2])
        dancer = node('Dancer', playing('Tracks/J_05_Mascot', 'Sway'),
                      model=f'Tracks/J_05_{list(stadium.MASCOTS)[i % 4]}')
        mascots.append(
            node(f'Mascot{i}', dancer, position=[x, 0, y],
                 rotation=[0, round(40 - spot.heading), 0]))
    return node('Crowd', playing('Tracks/J_05_Crowd', 'Sway'), *mascots, model='Tracks/J_05_Crowd')


def driving_school(track):
    width = round(track.road.width[track.road.sample(200)[0]])
    track.put(school.school_house(), *SCHOOL, SCHOOL_TURN, room=27)
    for kind, side, places in (('left', 1, (140, 160, 180)), ('right', -1, (205, 228, 250)),
                               ('warning', 1, (290,)), ('bend', 1, (335, 355))):
        sign = school.road_sign(kind)
        for metres in places:
            track.sign(sign, metres, side * 3.4, side * 70, 1.15, room=3)
    light = school.traffic_light()
    for metres, side in ((150, -1), (272, 1), (272, -1)):
        track.along(light, metres, side * 4, side * 80, room=3)
    track.across(crossing.sign_gantry(width, 'bridge'), 345, (8.4, 10.6))
    cone = school.cone()
    for i, metres in enumerate(range(122, 345, 12)):
        for side in (-1, 1):
            track.along(cone, metres + 3 * side, side * (3 + 4 * (i % 3 == 0)), 20 * i,
                        2.6 + 3.4 * (i % 3 == 0), room=2, shadow=False)
    cars = [school.learner_car(colour) for colour in fair.BRIGHT_COLOURS[:5]]
    for i, metres in enumerate(range(196, 262, 11)):
        track.along(cars[i % 5], metres, -13, 55, 1.8, room=4)
    for inner, outer, up, colour in ((10, 28, 0.1, '#587FC2'), (18.7, 19.3, 0.25, 'white'),
                                     (28, 29, 0.1, 'yellow')):
        track.scenery.put(stadium.circle(inner, outer, up, colour), (*PRACTICE, 0))
    track.put(light, *PRACTICE, -30, 1.9, room=30)


def camp(track):
    for metres, tile in ((425, 'fox'), (500, 'go'), (555, 'frog')):
        track.sign(city.billboard(tile), metres, 22, 35, 1.6, room=7)
    track.put(school.cone_tower(46), *CONE, room=30, shadow=False)
    tents = [school.tent(colour) for colour in fair.BRIGHT_COLOURS]
    campers = [school.camper(colour) for colour in ('red', 'teal', 'violet')]
    for i, metres in enumerate(range(366, 590, 10)):
        if i % 3 == 1:
            track.along(campers[i // 3 % 3], metres, 12, 20, 1.7, room=6)
        else:
            track.along(tents[i % 8], metres, 10 + 3 * (i % 3), 35, 1.7, room=4)
    stalls = [fair.tent(colour) for colour in ('red', 'blue', 'yellow')]
    for i, metres in enumerate(range(380, 570, 24)):
        track.along(stalls[i % 3], metres, -8, 0, 1.4, room=4)
    for metres in (400, 440, 480, 520):
        lanterns(track, metres)


def lanterns(track, metres):
    """A string of lanterns across the road."""
    feet = [track.road.beside(metres, side * 2.2).at for side in (-1, 1)]
    for foot in feet:
        track.scenery.put(crossing.cable(foot - (0, 0, 1), foot + (0, 0, 11.4), 0.2))
    line = [
        feet[0] + (feet[1] - feet[0]) * share + (0, 0, 11 - 9 * share * (1 - share))
        for share in np.linspace(0, 1, 13)
    ]
    for i, (a, b) in enumerate(zip(line, line[1:])):
        track.scenery.put(crossing.cable(a, b, 0.05))
        track.scenery.put(school.lantern((*NEON, '#FF8A4F')[i % 4]), (a + b) / 2)


def paddock(track):
    track.across(school.tyre_arch(15), 600)
    for i, metres in enumerate(range(690, 800, 18)):
        track.across(school.neon_arch(20, NEON[i % 3]), metres)
    teams = list(
        zip(('red', 'violet', 'orange', 'teal', 'blue'),
            ('turbo', 'drift', 'tyres', 'bay', 'stores')))
    garages = [school.garage(*team) for team in teams]
    for i, metres in enumerate(range(672, 800, 14)):
        track.along(garages[i % 5], metres, 8, room=11, shadow=False)
    for i, metres in enumerate(range(680, 800, 25)):
        track.along(school.truck(*teams[i % 4]), metres, -13, -20, 1.15, room=10)
    for i, metres in enumerate(range(614, 660, 13)):
        for side in (-1, 1):
            track.along(city.advert('honk', 3.4), metres, side * 3.6, side * 60, 1.7, shadow=False)
    for x in (-4.6, 0, 4.6):    # one sign above each speed pad
        track.across(signs.board('boost', 4.2).placed((x, -0.5, 7.6)), 780)
    track.across(crossing.cable((-12, 0, 7.6), (12, 0, 7.6), 0.2), 780)
    track.along(school.control_tower(), 640, 14, room=8)


def railway(track):
    for i, (a, b) in enumerate(zip(RAIL, RAIL[1:])):
        track.scenery.put(crossing.cable(a, b, 0.9, '#C9CFFF'))
        if track.road.fence_distance([a])[0] > 3:
            track.scenery.put(crossing.cable((*a[:2], -1), a, 0.8, 'violet'))
        track.taken.append((*a[:2], 5))


def trains():
    new_scene()
    to_scene(school.monorail().placed((0, 0, 0), 180), 'Train')
    export('Tracks/J_05_Train.glb', export_animations=False)
    passing('J_05_Train', RAIL, 30)
    train = node('Monorail', playing('Tracks/J_05_Train', 'Pass'), active=False,
                 model='Tracks/J_05_Train')
    return node(
        'Trains',
        component('HbVehicleObj', vehicleObj='Monorail', m_RestartTimeMin=3, m_RestartTimeMax=6),
        train)


def lamps(track):
    lamp = school.globe_lamp()
    for i, metres in enumerate(range(130, 680, 17)):    # just behind the arrow signs
        track.along(lamp, metres, 2.2 if i % 2 else -2.2, shadow=False)


def woods(track):
    pine, green, lime = nature.pine(), *nature.trees()[:2]
    track.plant([pine, pine, green, lime], 70, lambda x, y: x > 118, 6, (1.9, 3), 12, 48)
    far = [tree.placed((0, 0, 0), tint=DUSK) for tree in (pine, nature.far_tree('#35A85B'))]
    track.plant(far, 100, lambda x, y: x > 90, 8, (3, 4.6), 48, 130)


def night(track):
    plain = stadium.circle(0, 900, -1.2, '#26805E', 12)
    track.scenery.put(plain, (*LAND_CENTRE, 0), area='Plain')
    for i in range(18):
        angle = 2 * math.pi * i / 18
        distance = 560 + 50 * (i % 2)
        track.scenery.put(stadium.far_hill(i),
                          (LAND_CENTRE[0] + distance * math.cos(angle),
                           LAND_CENTRE[1] + distance * math.sin(angle), -2),
                          math.degrees(angle) - 90, (4, 2, 2.6 + 0.9 * math.sin(i * 2.3)),
                          area='Night')
    for star in stadium.stars():
        track.scenery.put(star, (*LAND_CENTRE, 0), area='Night')
    track.scenery.put(stadium.moon(42), (820, 190, 200), -78, area='Moon')


def moving(track):
    hub = city.spin(SCHOOL_TURN, *school.TOWER_WHEEL)
    turning('Wheel', school.steering_wheel(5), np.add((*SCHOOL, 0), hub), 1, 6, SCHOOL_TURN)
    turning('Swings', school.swing_ride(26), (*CONE, track.land.height(*CONE) + 36), 2, 5)
    pupils = [
        school.learner_car(colour).placed(city.spin(72 * i, 0, -23 + 8 * (i % 2), 0.2), 72 * i + 90,
                                          1.9) for i, colour in enumerate(fair.BRIGHT_COLOURS[:5])
    ]
    turning('Pupils', joined(pupils), (*PRACTICE, 0), 2, 4)
    turning('Airship', fair.airship().placed((80, 0, 0), 180, 1.5), (40, 58, 66), 2, 1)
    for i, at in enumerate(
        ((BOWL_EAST + 24, 26, 33), (BOWL_EAST + 24, 90, 33), (-150, 20, 33), (-150, 96, 33), (470, 60, 0))):
        turning(f'Beam{i}', stadium.searchlight((*NEON[:2], LAMP)[i % 3]), at, 2, (4, -5, 3)[i % 3],
                80 * i)
    bounces = [(PITCH_CENTRE[0] + 42 * math.cos(t), PITCH_CENTRE[1] + 24 * math.sin(t),
                3.6 + 15 * abs(math.sin(4 * t))) for t in np.arange(100) * math.pi / 50]
    riding('Ball', stadium.football(3.6), bounces, 3)


def fire():
    return particles('Fire', FLAME, position=[FIRE[0], FIRE_HEIGHT + 2,
                                              FIRE[1]], rotation=UPWARD, IsLoop=True, Rate=12,
                     Source='Cone', Radius=2.5, Spread=6, Life=[0.9, 1.4], Speed=[5, 8],
                     Size=[9, 13], Colour='#FF7A1E', OtherColour='#FFE14F', SizeOverLife=[[0, 0.7],
                                                                                          [0.3, 1],
                                                                                          [1, 0.3]])


def fireworks():
    """Fireworks, each at its own pace and low enough to be seen from the road."""
    places = ((190, 78, 10), (340, 62, -70), (500, 66, 30), (440, 70, 210), (250, 74, 200),
              (40, 84, 130), (-190, 82, 110), (-190, 80, -10), (150, 72, 70))
    for i, at in enumerate(places):
        yield particles(f'Firework{i}', GLOW, position=list(at), IsLoop=True,
                        Duration=round(2.2 + 0.23 * i,
                                       2), Delay=round(0.7 * i % 2, 1), Burst=70, Source='Sphere',
                        Life=[1.5, 2], Speed=[38, 44], Drag=1.7, Gravity=6, Size=[3.4, 4.6],
                        Colour=(*NEON, '#FF6A4F')[i % 4], OtherColour=(*NEON, '#FFFFFF')[i % 4])


def placed_sounds():
    for i, (name, at, max_distance) in enumerate(
        (('Crowd', (20, 8, -14), 120), ('Crowd', (20, 8, 130), 120), ('Crowd', (-125, 8, 58), 110),
         ('School', (225, 5, 5), 185), ('Crickets', (430, 6, 50), 150), ('Pits', (195, 3, 132),
                                                                        80))):
        yield node(
            f'{name}Sound{i}',
            component('AudioSource', m_Sound='Sounds/Track/J_05_' + name, m_IsLoop=True,
                      m_PlaysAutomatically=True, m_Volume=0),
            component('YxDistanceSoundVolume', _min=5, _max=max_distance), position=list(at))


def horn(pitch, seconds):
    return np.tanh(
        3 * (synth.tone(pitch, seconds) + synth.tone(pitch * 1.26, seconds))) * synth.envelope(
            seconds, 0.02, 2)


def cheers():
    roar = synth.noise(6, (650, 300), (1200, 500, 0.6),
                       (2700, 900, 0.2)) * (1 + 0.3 * np.sin(2 * np.pi * synth.sample_times(6) / 6))
    claps = [(bar + beat + synth.rng.normal(0, 0.012) + 0.1,
              synth.clatter(1700, 900, 0.12, 0.02) * 2.2) for bar in (0, 3)
             for beat in (0, 0.4, 0.8, 1, 1.2) for _ in range(8)]
    whistles = [(at,
                 synth.tone(synth.sweep(1900, 2800, 0.5, 0.4), 0.5) * synth.envelope(0.5, 0.05, 0.4))
                for at in (1.9, 5.1)]
    return roar + synth.mix(6, claps + whistles + [(4.4, horn(311, 0.9))], True)


def crickets():
    t = synth.sample_times(4)
    chirps = sum(
        synth.tone(pitch, 4) * np.maximum(0, np.sin(2 * np.pi * 28 * t)) *
        np.maximum(0, np.sin(2 * np.pi * pace * t))**2 for pitch, pace in ((4300, 2), (4900, 2.75)))
    return chirps + 0.05 * synth.noise(4, (500, 500))


def pits():
    wrenches = [(at + i / 38, synth.clatter(2800, 1200, 0.03, 0.008) * 2)
                for at in (0.2, 0.7, 1.2, 3.1) for i in range(11)]
    revs = [(at, np.tanh(4 * synth.tone(synth.sweep(70, 190, 0.6, 0.5), 0.6)) *
             synth.envelope(0.6, 0.08, 0.4) * 0.6) for at in (1.8, 2.3)]
    return synth.mix(4, wrenches + revs, True) + 0.08 * synth.noise(4, (110, 60))


def sounds():
    bell = [(0.6 * i, synth.pluck(note, 1.6, 0.6, 0.9)) for i, note in enumerate((76, 72, 74, 67))]
    toots = [(at, 0.3 * horn(pitch, 0.13)) for at, pitch in ((3.1, 440), (3.32, 440), (4.3, 523))]
    synth.save('Track/J_05_School', synth.mix(5, bell + toots, True), 0.45, loop=True)
    synth.save('Track/J_05_Crowd', cheers, 0.78, loop=True)
    synth.save('Track/J_05_Crickets', crickets, 0.25, loop=True)
    synth.save('Track/J_05_Pits', pits, 0.58, loop=True)
