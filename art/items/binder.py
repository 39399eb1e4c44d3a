"""The binder: a lasso that drops over a kart and pulls tight."""
import math

import modelling as art
import synth
from item_kit import clips, export, item, own_sound
from templates import SPARK, clip, component, keys, node, particles, puff, template, wave


def lasso():
    """A lasso of two twisted strands, wound twice, with a knot and a loose end."""
    art.new_scene()
    rope = art.Model('Lasso')
    for twist, colour in ((0, '#E8B765'), (math.pi, '#B9803C')):
        angles = [4 * math.pi * k / 96 for k in range(97)]
        rope.add(
            art.tube([((1.15 + 0.05 * math.cos(9 * a + twist)) * math.sin(a),
                       (1.3 + 0.05 * math.cos(9 * a + twist)) * math.cos(a),
                       0.02 * a + 0.05 * math.sin(9 * a + twist))
                      for a in angles], 0.06, 5, 1), colour)
    rope.add(art.ball(0.2, 8, 6), 'red', at=(0, 1.33, 0.12))
    rope.add(
        art.tube([(0, 1.35, 0.1), (0.25, 1.7, 0), (-0.1, 2.1, -0.2), (0.2, 2.4, -0.3)], 0.06, 6),
        '#E8B765')
    rope.build()
    return export('Binder')


def moves():
    def move(seconds, position, size, turn=0, loop=False):
        return clip(
            seconds,
            dict(Rope=dict(position=keys(seconds, position, 8), scale=keys(seconds, size, 8),
                           rotation=keys(seconds, lambda u: (0, turn * u, 0), 8))), loop)

    return clips(
        'Binder', Throw=move(0.6, lambda u: (0, 1.8 + 2 * u, 14 * u * u), lambda u: 0.3 + 0.4 * u,
                             720), Receive=move(0.5, lambda u: (0, 0.5 + 3 * (1 - u)**2, 0),
                                                lambda u: 1.4 - 0.4 * u**3, 360),
        Bind=move(0.4, lambda u: (0, 0.5, 0), lambda u: 0.92 + 0.05 * wave(u), loop=True),
        Fail=move(0.6, lambda u: (0, 2 + 2 * u, -2 * u), lambda u: 1.3 + 0.5 * u, 200))


def whip():
    return synth.mix(
        0.7, [(0, synth.wind(synth.sweep(400, 3000, 0.4, 2), 200, 0.4) * synth.envelope(0.4, 0.3, 9)),
              (0.4, 6 * synth.clatter(2600, 1400, 0.2, 0.03))])


def make():
    low = dict(position=[0, 0.5, 0])
    sparks = particles('Strain', SPARK, **low, IsLoop=True, Rate=12, MovesAlong=True, Source='Dome',
                       Radius=1.1, Life=[0.2, 0.35], Size=[0.3, 0.5], Colour='#FFE9A0')
    fluff = puff('Fluff', 8, '#F2D9A6', '#FFFFFF', **low, PlaysAutomatically=True, Life=[0.3, 0.4])
    binder = node(
        'Binder', component('ClipPlayer', m_Clips=[moves()], m_PlaysAutomatically=False),
        component('YxPatternBinder', m_BindEffect='Strain', m_DisapearEffect='Fluff',
                  m_AnimThrow='Throw', m_AnimReceive='Receive', m_AnimBind='Bind',
                  m_AnimFail='Fail'), own_sound('BinderWhip', whip),
        node('Rope', model=lasso(), scale=0.01), dict(sparks, active=False),
        dict(fluff, active=False))
    item('BindTarget', 'YxItemBindTarget', m_PrefabBinder=template(binder))
