"""The charge: a stocky red war horse with a dark mane, and the horseshoes that circle the drivers it has thrown."""
import math

import modelling as art
from item_kit import FOLDER, clips, export, halo, item
from templates import (FLAME, RING, clip, component, flash, keys, node, particles, pop, puff, stars,
                       template, wave)

COAT, MANE, GOLD = '#D9342B', '#34376E', '#FFC93A'
SIZE = 1.25    # scale of the horse model
SADDLE, KART_SEAT = [0, 1.05 * SIZE, -0.1], [0, 0.27, -0.14]
REACH = [8, 3, 7]    # size of the volume in which the horse hits karts, in metres
LEGS = dict(FrontL=(0.26, -0.5), FrontR=(-0.26, -0.5), HindL=(0.28, 0.45), HindR=(-0.28, 0.45))


def horse_body():
    body = art.Model('Trunk')
    body.add(
        art.loft([(-0.85, 0, 0.78, 0.14, 0.14),
                  (-0.62, 0, 0.76, 0.36, 0.33), (0, 0, 0.72, 0.38, 0.3), (0.5, 0, 0.76, 0.42, 0.34),
                  (0.8, 0, 0.78, 0.14, 0.14)], 12, power=2.2), COAT)
    body.add(
        art.tube([(0, -0.55, 0.82), (0, -0.85, 1.1), (0, -1.0, 1.38)],
                 lambda along: 0.28 - 0.08 * along, 10), COAT)
    body.add(
        art.loft([(-0.6, 0, -0.02, 0.1, 0.08), (-0.48, 0, 0, 0.17, 0.15),
                  (-0.15, 0, 0.02, 0.22, 0.22), (0.1, 0, 0.02, 0.21, 0.21),
                  (0.2, 0, 0, 0.08, 0.08)], 10), COAT, at=(0, -1.08, 1.42), turn=(22, 0, 0))
    body.add(art.ring(0.19, 0.03, 12, 5, 'y'), GOLD, at=(0, -1.42, 1.29), turn=(22, 0, 0))
    body.add(art.ball(0.06, 8, 5), 'ink', at=(0.2, -1.24, 1.47), mirror=True)
    body.add(art.lathe([(0.08, 0), (0.07, 0.12), (0.001, 0.27)], 6, 'z'), COAT,
             at=(0.13, -0.98, 1.58), turn=(-10, 18, 0), mirror=True)
    for y, z in ((-0.9, 1.56), (-0.76, 1.42), (-0.65, 1.27), (-0.52, 1.13)):
        body.add(art.ball(1, 8, 5), MANE, at=(0, y, z), turn=(25, 0, 0), scale=(0.09, 0.2, 0.12))
    body.add(art.loft([(-0.3, 0, 0.8, 0.41, 0.26), (0.32, 0, 0.82, 0.45, 0.28)], 12, 1), GOLD)
    body.add(art.box(0.5, 0.12, 0.22), MANE, at=(0, 0.36, 1.12), bevel=0.04)
    # Two long plumes, as on the helmet of a general.
    body.add(
        art.tube([(0.2, 0.36, 1.1), (0.5, 0.45, 1.6), (0.85, 0.9, 1.8), (1.1, 1.4, 1.6)],
                 lambda along: 0.02 + 0.05 * math.sin(math.pi * along), 5), GOLD, mirror=True)
    return body.build()


def leg(name, x, y):
    part = art.Model(name)
    part.add(
        art.tube([(0, 0, 0.08), (0, 0.04, -0.25), (0, 0, -0.5)], lambda along: 0.17 - 0.07 * along,
                 8, 2), COAT)
    part.add(art.lathe([(0.001, -0.62), (0.15, -0.62), (0.115, -0.46), (0.001, -0.46)], 10, 'z'),
             GOLD)
    return part.build(at=(x, y, 0.62))


def tail():
    part = art.Model('Tail')
    part.add(
        art.tube([(0, -0.05, 0), (0, 0.25, 0.1), (0, 0.55, 0), (0, 0.85, -0.05)],
                 lambda along: 0.04 + 0.13 * math.sin(math.pi * along**0.8), 7), MANE)
    return part.build(at=(0, 0.75, 0.88))


def horse():
    art.new_scene()
    parts = [horse_body(), tail(), *(leg(name, *position) for name, position in LEGS.items())]
    art.bake_occlusion(parts, ground=None, strength=0.5, tint='#70305A')
    return export('LubuHorse')


def horseshoes():
    art.new_scene()
    ring = art.Model('Horseshoes')
    shoe = art.tube([(0.17 * math.sin(angle), 0, -0.19 * math.cos(angle))
                     for angle in (-2.5, -1.7, -0.85, 0, 0.85, 1.7, 2.5)], 0.05, 5, 1)
    for position, turn in art.around(4, 0.58):
        ring.add(shoe, at=position, turn=(0, 15, turn), material='Glow',
                 paint=lambda _, normal: '#FF7A59' if normal.z > 0 else '#E0281E')
    ring.build()
    return export('LubuHorseshoes')


def states():
    def state(seconds, size, loop=False):
        def seat(u):
            share = min(size(u), 1)
            return tuple(low + (high - low) * share for low, high in zip(KART_SEAT, SADDLE))

        stride_count = round(seconds / 0.3)
        nodes = {
            'Ride':
            dict(position=keys(seconds, lambda u: (0, 0.08 + 0.08 * wave(stride_count * u), 0)),
                 rotation=keys(seconds, lambda u: (5 * wave(stride_count * u + 0.25), 0, 0))),
            'Ride/Seat':
            dict(position=keys(seconds, seat)),
            'Ride/Horse':
            dict(scale=keys(seconds, lambda u: SIZE * size(u))),
            'Ride/Horse/Tail':
            dict(rotation=keys(seconds, lambda u: (0, 22 * wave(stride_count * u), 0)))
        }
        for name, phase in zip(LEGS, (0, 0.12, 0.5, 0.62)):
            nodes['Ride/Horse/' + name] = dict(
                rotation=keys(seconds, lambda u: (50 * wave(stride_count * u + phase), 0, 0)))
        return clip(seconds, nodes, loop)

    moves = clips('LubuRush', LubuRush_Start=state(0.3, lambda u: max(pop(u), 0.01)),
                  LubuRush_Loop=state(0.3, lambda u: 1, loop=True),
                  LubuRush_End=state(0.3, lambda u: max(1 - u**4, 0.01)))
    return component(
        'StatePlayer', m_Clips=moves,
        m_States=[dict(name=name, clip='LubuRush_' + name) for name in ('Start', 'Loop', 'End')])


def hit():
    blow = stars('Blow', 16, '#FF5A32', '#FFE24A',
                 flash('Clash', RING, 5, '#FFB090', PlaysAutomatically=True), position=[0, 0.8, 0],
                 PlaysAutomatically=True, Speed=[7, 12])
    return template(node('LubuHit', component('YxPatternLubuRush_Hit'), halo(horseshoes()), blow))


def make():
    def wake(name, side):
        return particles(name, FLAME, position=[0.9 * side, 0.3,
                                                2], rotation=[0, 180 - 38 * side,
                                                              0], IsLoop=True, Rate=55,
                         MovesAlong=True, Source='Cone', Spread=7, Stretch=0.06, Life=[0.22, 0.32],
                         Speed=[13, 17], Size=[0.35, 0.55], Colour='#FF3A2E', OtherColour='#FFB43C')

    dust = puff('Dust', 12, '#FFE0C8', '#FF8A6A', position=[0, 0.5, 0], PlaysAutomatically=True,
                Radius=0.7, Life=[0.25, 0.32], Speed=[3, 6])
    rush = node(
        'LubuCharge', states(),
        component('YxPatternLubuRush', m_Cockpit='Ride/Seat', m_idle_effect='Wake',
                  m_End_Effect='Dust', m_ArrayUnActiveObject=['Ride/Horse', 'Reach', 'Shade']),
        node('Ride', node('Horse', model=horse(), scale=0.01, active=False),
             node('Seat', position=KART_SEAT)),
        node('Reach', component('BoxCollider', size=REACH, centre=[0, 1, 1.5], trigger=True),
             active=False), node('Wake', wake('Left', -1), wake('Right', 1), active=False),
        node('Shade', model=FOLDER + 'Models/RoundShadow', scale=[0.9, 1, 1.5], active=False),
        dict(dust, active=False))
    item('LubuRush', 'YxItemLubuRush', m_Prefab=template(rush), m_PrefabHit=hit())
