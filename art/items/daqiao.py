"""The Daqiao booster: two paper fans spread behind the kart, and petals stream from them."""
import math

import modelling as art
from item_kit import clips, export, item, particle_material
from templates import BACKWARD, clip, component, keys, node, particles, playing, pop, template, wave

PINK, PALE = '#FF6FAE', '#FFD9EA'
BOOST_SECONDS = 2.5    # as for Tailwind in tools/tables/items.py


def fans():
    art.new_scene()
    pair = art.Model('Fans')
    folds = 10
    for fold in range(folds):
        edges = [(math.radians(-8 + 78 * k / folds), 0.05 * (-1)**k) for k in (fold, fold + 1)]
        for inner, outer, colour in ((0.05, 0.75, PALE if fold % 2 else PINK), (0.75, 0.95,
                                                                                '#FF3F8E')):
            corners = [(radius * math.cos(angle), depth * radius, radius * math.sin(angle))
                       for radius, order in ((inner, 1), (outer, -1))
                       for angle, depth in edges[::order]]
            points = corners + [(x, y + 0.02, z) for x, y, z in corners]
            pair.add((points, art.box(1, 1, 1)[1]), colour, at=(0.55, 0, 0), material='Glow',
                     mirror=True)
    pair.add(art.ball(0.09, 8, 5), 'yellow', at=(0.55, 0.02, 0), mirror=True)
    pair.build()
    return export('DaegyoFans')


def make():
    seconds = BOOST_SECONDS + 0.25

    def spread(u):
        time = u * seconds
        return max(min(pop(min(time / 0.3, 1)), (seconds - time) / 0.2), 0.001)

    flutter = clips(
        'DaegyoFans', Spread=clip(
            seconds, {
                '.':
                dict(scale=keys(seconds, spread, 33), rotation=keys(
                    seconds, lambda u: (12 * wave(8 * u), 0, 0), 32))
            }))
    petals = particles('Petals', particle_material('DaegyoPetal',
                                                   'Effects/Leaf'), position=[0, 0.6, 0],
                       rotation=BACKWARD, IsLoop=True, Rate=50, MovesAlong=True, Source='Box',
                       BoxSize=[2.8, 0.8, 1], Life=[0.35, 0.6], Speed=[3, 6], Size=[0.2, 0.34],
                       Angle=[0, 360], Spin=[-400, 400], Colour=PINK, OtherColour=PALE)
    booster = node(
        'DaegyoPetals', component('YxPatternDaqiaoBooster', m_particleObj=['Fans', 'Petals']),
        node('Fans', playing(flutter, 'Spread'), model=fans(), position=[0, 0.45, -0.7],
             scale=0.001, active=False), dict(petals, active=False))
    item('DaegyoBooster', 'YxItemDaqiaoBooster', m_Prefab=template(booster))
