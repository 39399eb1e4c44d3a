"""The remover: hoops that sweep a kart clean, then a target board over the user, who acts as the decoy."""
import math

import modelling as art
from curse_kit import OVERHEAD_HEIGHT, carrier, moves, inactive, popping, ripples, veil
from item_kit import clips, export, item, own_sound
from synth import envelope, mix, sweep, tone
from templates import component, node, playing, template, wave

MINT = '#3FF0C8'


def hoop():
    art.new_scene()
    band = art.Model('Hoop')
    band.add(art.ring(1.35, 0.045, 28, 5, 'z'), MINT, material='Glow')
    for position, turn in art.around(4, 1.35):
        band.add(art.gem(art.star(0.17), 0.06), 'white', at=position, turn=(0, 0, turn),
                 material='Glow')
    band.build()
    veil('Glow', [(1.35, -0.3, 0), (1.35, 0, 0.4)], MINT)
    return export('RemoverHoop')


def bulls_eye():
    """The board, 1.6 m across, facing along the road."""
    art.new_scene()
    board = art.Model('Target')
    for radius, depth, colour in ((0.66, 0.03, 'teal'), (0.5, 0.045, 'white'), (0.36, 0.06, 'red'),
                                  (0.23, 0.075, 'white'), (0.12, 0.09, 'red')):
        board.add(
            art.lathe([(0.001, -depth), (radius, -depth), (radius, depth), (0.001, depth)], 22,
                      'y'), colour, material='Glow')
    for turn in (0, 90, 180, 270):
        x, z = math.sin(math.radians(turn)), math.cos(math.radians(turn))
        board.add(art.box(0.07, 0.12, 0.3), 'navy', at=(0.63 * x, 0, 0.63 * z), turn=(0, turn, 0))
    board.build()
    return export('RemoverTarget')


def sweep_sound():
    def rise(start):
        return tone(sweep(start, 4 * start, 0.3), 0.3) * envelope(0.3, 0.05, 0.2)

    return mix(0.9, [(0.14 * k, rise(330 * 1.26**k)) for k in range(4)])


def make():
    model, target = hoop(), bulls_eye()

    def rising(phase):
        return dict(position=lambda u: (0, 0.7 + 0.55 * wave(u + phase), 0), rotation=lambda u:
                    (8 * wave(u + phase + 0.25), 360 * u, 0))

    plays = clips(
        'Remover', Sweep=moves(0.6, True, Hoop0=rising(0), Hoop1=rising(1 / 3),
                               Hoop2=rising(2 / 3)), Wave=moves(
                                   0.7, True, itself=dict(rotation=lambda u: (0, 0, 12 * wave(u)),
                                                          scale=lambda u: 1 + 0.07 * wave(2 * u))))
    hoops = node('Hoops', playing(plays, 'Sweep'),
                 *(node(f'Hoop{k}', model=model) for k in range(3)))
    decoy = node(
        'Decoy',
        popping('Sign', node('Waving', playing(plays, 'Wave'), model=target),
                position=[0, OVERHEAD_HEIGHT, 0]), ripples('Remover', MINT, 3, 0.8, inward=True))
    hit = node('RemoverHit', component('YxPatternRemover_Hit', m_Effect='Sweep', m_Effect2='Decoy'),
               inactive(popping('Sweep', hoops)), inactive(decoy))
    item(
        'Remover', 'YxItemRemover', m_PrefabRemover_Hit=template(hit),
        m_PrefabRemover_Throw=carrier('RemoverThrow', 'YxPatternRemover_Throw', target, 0.5, MINT,
                                      own_sound('RemoverSweep', sweep_sound(), 0.5), seconds=0.4))
