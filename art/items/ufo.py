"""The UFO and its golden twin: a saucer with a small green pilot, and the beam that holds a kart."""
import math

import modelling as art
from curse_kit import HIDDEN_SCALE, OVERHEAD_HEIGHT, carrier, grown, moves, inactive, popping, ramp, turning, veil
from item_kit import clips, export, item, own_sound
from synth import envelope, sweep, tone
from templates import STAR, UPWARD, component, node, particles, template, wave


def saucer(name, hull, rim, lamps, dome):
    """The saucer, 2.5 m across."""
    art.new_scene()
    body = art.Model('Hull')
    body.add(
        art.lathe([(0.001, -0.26), (0.5, -0.26), (0.62, -0.17), (1.12, -0.08), (1.25, 0),
                   (1.14, 0.1), (0.62, 0.26), (0.001, 0.26)], 24, 'z'), hull)
    body.add(art.ring(1.23, 0.055, 24, 6, 'z'), rim)
    body.add(art.ring(0.58, 0.06, 18, 6, 'z'), rim, at=(0, 0, 0.27))
    body.add(art.ball(0.44, 14, 6), lamps, at=(0, 0, -0.25), scale=(1, 1, 0.25), material='Glow')
    for position, _ in art.around(8, 0.92, -0.11):
        body.add(art.ball(0.115, 8, 5), lamps, at=position, material='Glow')
    body.add(art.ball(0.26, 10, 6), '#7CE04A', at=(0, 0, 0.5), scale=(1.1, 1, 0.95))
    for y in (-0.2, 0.2):
        body.add(art.ball(0.085, 8, 5), 'ink', at=(0.11, y, 0.54), scale=(1, 0.7, 1.3), mirror=True)
    art.bake_occlusion([body.build()], ground=None, strength=0.4)
    arc = [math.pi * k / 10 for k in range(6)]
    veil('Dome', [(max(0.57 * math.cos(a), 0.001), 0.27 + 0.62 * math.sin(a), 0.3) for a in arc],
         dome, 16)
    return export(name)


def beam(name, colour):
    """The beam, almost transparent where the road is seen through it."""
    art.new_scene()
    veil('Cone', [(0.42, -0.25, 0.55), (0.62, -0.7, 0.12), (1.1, -1.7, 0.08), (1.5, -2.62, 0.36)],
         colour)
    return export(name + 'Beam')


def states():
    def state(seconds, position, tilt, size=lambda u: 1, loop=False):
        return moves(seconds, loop, Saucer=dict(position=position, rotation=tilt, scale=size))

    return clips(
        'UFO', Start=state(0.9, lambda u: (5 * (1 - u)**2, OVERHEAD_HEIGHT + 5 * (1 - u)**3, 14 *
                                           (1 - u)**2), lambda u: (0, 0, 30 *
                                                                   (1 - u) * math.cos(7 * u)),
                           lambda u: grown(ramp(u, 0, 0.3))),
        Loop=state(1.2, lambda u: (0, OVERHEAD_HEIGHT + 0.07 * wave(u), 0), lambda u:
                   (3 * wave(2 * u), 0, 4 * wave(u)), loop=True),
        End=state(0.55, lambda u: (-7 * u * u, OVERHEAD_HEIGHT + 8 * u * u, 9 * u * u), lambda u:
                  (0, 0, 45 * u), lambda u: max(1 - u**3, HIDDEN_SCALE)))


def warble(low, high):
    seconds = 1.9
    pitch = sweep(high, low, seconds, 0.5) * (1 + 0.09 * tone(sweep(6, 13, seconds), seconds))
    return (tone(pitch, seconds) + 0.3 * tone(1.5 * pitch, seconds)) * envelope(seconds, 0.25, 1.1)


def ufo(name, gold, hull, rim, lamps, dome, light, pitch):
    model = saucer(name, hull, rim, lamps, dome)
    motes = particles('Motes', STAR, position=[0, -2.5, 0], rotation=UPWARD, IsLoop=True, Rate=18,
                      MovesAlong=True, Source='Cone', Spread=0, Radius=1.1, Life=[0.6, 0.8],
                      Speed=[2, 3], Size=[0.14, 0.24], Colour=light, OtherColour='#FFFFFF')
    curse = node(
        name + 'Curse', component('StatePlayer', m_Clips=states()),
        component('YxPatternUFO' + gold, m_ArrayOptionalEffect=['Beam']),
        own_sound(name + 'Warble', warble(pitch, 2.2 * pitch), 0.5),
        node('Saucer', turning('Hull', 1.1, model=model),
             inactive(popping('Beam', motes, model=beam(name, light))), scale=HIDDEN_SCALE))
    item(name, 'YxItemUFO' + gold, m_Prefab=template(curse),
         m_PrefabThrow=carrier(name + 'Throw', 'YxPatternUFOThrow' + gold, model, 0.55, lamps))


def make():
    ufo('UFO', '', '#9A6CF0', 'silver', '#FFE24A', '#BFF1FF', '#FFEE70', 520)
    ufo('UFOGold', 'Gold', '#FFC928', '#FFF1B0', '#FF5A4A', '#5FF0D0', '#FF8CC8', 740)
