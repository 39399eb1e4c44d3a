"""The cloud ride: a golden cloud with two curled tails, on which the driver sits."""
import math

import modelling as art
from item_kit import FOLDER, clips, export, item
from templates import (BACKWARD, SMOKE, clip, component, keys, node, particles, pop, puff, template,
                       wave)

SEAT_POSITION = [0, 0.76, -0.14]


def cloud():
    art.new_scene()
    puffs = art.Model('Cloud')

    def paint_by_slope(_, normal):
        return '#FFF08A' if normal.z > 0.45 else '#FFAE2E' if normal.z < -0.35 else None

    def add(position, radius):
        puffs.add(art.ball(radius, 12, 8), '#FFD43B', at=position, scale=(1, 1, 0.75), paint=paint_by_slope)

    add((0, 0, 0), 0.62)
    for number, ((x, y, z), _) in enumerate(art.around(8, 0.72, -0.04)):
        add((x, 1.25 * y, z), 0.36 if number % 2 else 0.46)
    for side in (1, -1):
        curl = [(side * (0.55 + 0.3 * math.sin(angle) * (1 - angle / 9)), 1.0 + 0.1 * angle,
                 0.22 - 0.26 * math.cos(angle) * (1 - angle / 9)) for angle in range(7)]
        puffs.add(art.tube(curl, lambda along: 0.17 - 0.13 * along, 7), '#FFD43B', paint=paint_by_slope)
    art.bake_occlusion([puffs.build(sharp=80)], ground=None, strength=0.55, tint='#E07A18')
    return export('SonCloud')


def states():
    def state(seconds, size, bob=0.0, loop=False):
        return clip(
            seconds, {
                'Ride/Cloud':
                dict(scale=keys(seconds, size)),
                'Ride':
                dict(position=keys(seconds, lambda u: (0, bob * wave(u), 0)), rotation=keys(
                    seconds, lambda u: (0, 0, 50 * bob * wave(u + 0.25) * loop)))
            }, loop)

    return clips('SonCloud', Start=state(0.35, lambda u: max(pop(u), 0.01)),
                 Loop=state(1.1, lambda u: 1 + 0.04 * wave(2 * u), 0.09,
                            loop=True), End=state(0.2, lambda u: max(1 - u * u, 0.001)))


def make():
    wisps = particles('Wisps', SMOKE, position=[0, 0.3, -0.6], rotation=BACKWARD, IsLoop=True,
                      Rate=40, MovesAlong=True, Source='Box', BoxSize=[1.8, 0.2, 0.5],
                      Life=[0.2, 0.32], Speed=[6, 9], Size=[0.45, 0.7], Angle=[0, 360],
                      Colour='#FFF6B0C0', OtherColour='#FFD43BC0', fade=0.3, SizeOverLife=[[0, 1],
                                                                                           [1,
                                                                                            0.4]])
    change = puff('Change', 12, '#FFFFFF', '#FFE98A', position=[0, 0.5, 0], PlaysAutomatically=True,
                  Radius=0.8, Life=[0.35, 0.55])
    ride = node(
        'SonCloudRide', component('StatePlayer', m_Clips=states()),
        component('YxPatternSonCloud', m_Cockpit='Ride/Seat', m_PrefabExplodePost='Change',
                  m_ArrayUnActiveObject=['Wisps', 'Shade']),
        node('Ride', node('Cloud', model=cloud(), position=[0, 0.38, 0], scale=0.001),
             node('Seat', position=SEAT_POSITION)),
        node('Shade', model=FOLDER + 'Models/RoundShadow', scale=1.2, active=False),
        dict(wisps, active=False), dict(change, active=False))
    item('SonCloud', 'YxItemSonCloud', m_Prefab=template(ride))
