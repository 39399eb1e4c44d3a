"""The banana: a peel large enough to be seen from 40 m, and its effects on drivers who slip on it."""
import math

import modelling as art
from item_kit import clips, export, halo, item
from templates import SMOKE, clip, component, keys, node, particles, playing, stars, template, wave

YELLOW, FLESH = '#FFD91F', '#FFF3C4'


def peel():
    """The peel, 1.8 m across and 1.1 m high."""
    art.new_scene()
    skin = art.Model('Peel')
    skin.add(
        art.loft([(0.1, 0, 0, 0.24, 0.24), (0.45, 0, 0, 0.25, 0.25), (0.78, 0.05, 0, 0.18, 0.18),
                  (0.97, 0.14, 0, 0.07, 0.07)], 10, power=2, axis='z'), YELLOW)
    skin.add(art.tube([(0.12, 0, 0.92), (0.18, 0, 1.04), (0.25, 0, 1.11)], 0.06, 6, 2), 'brown')
    # Sections of a flap along -y: position, sideways offset, height, half width, half thickness.
    flap = art.loft([(-0.08, 0, 0.42, 0.14, 0.16), (-0.3, 0, 0.2, 0.22, 0.1),
                     (-0.52, 0, 0.08, 0.24, 0.055), (-0.74, 0, 0.1, 0.16, 0.045),
                     (-0.9, 0, 0.2, 0.03, 0.03)], 8, power=2)
    for _, turn in art.around(4, 0):
        skin.add(
            flap, YELLOW, turn=(0, 0, turn + 45), paint=lambda at, normal: 'brown'
            if math.hypot(at.x, at.y) > 0.83 else FLESH if normal.z < -0.5 else None)
    art.bake_occlusion([skin.build()], strength=0.45, tint='#D07A18')
    return export('Banana')


def shadow():
    art.new_scene()
    disc = art.Model('Shadow')
    disc.add(art.lathe([(0.001, 0.03), (0.6, 0.03), (1.05, 0.03)], 14, 'z'), material='Shade')
    obj = disc.build()
    if obj.data.polygons[0].normal.z < 0:
        obj.data.flip_normals()
    art.recolour(
        obj, lambda at: (*art.linear('#21214D')[:3], 0.5 if math.hypot(at.x, at.y) < 0.9 else 0))
    return export('RoundShadow')


def dizzy_bananas():
    art.new_scene()
    ring = art.Model('Bananas')
    fruit = art.tube([(-0.25, 0, 0.12), (-0.12, 0, -0.03), (0.1, 0, -0.04), (0.27, 0, 0.12)],
                     lambda along: 0.022 + 0.062 * math.sin(math.pi * along)**0.7, 6)
    stalk = art.tube([(0.25, 0, 0.09), (0.31, 0, 0.18)], 0.03, 5, 1)
    for position, turn in art.around(3, 0.55):
        ring.add(fruit, at=position, turn=(0, 20, turn), material='Glow',
                 paint=lambda _, normal: '#FFE84A' if normal.z > -0.3 else '#F5A91B')
        ring.add(stalk, 'brown', at=position, turn=(0, 20, turn))
    ring.build()
    return export('DizzyBananas')


def lying():
    """Writes the templates of the three bananas on the road, and returns that of the thrown one."""
    def squash(depth):
        return 1 + depth, 1 - depth, 1 + depth

    moves = clips(
        'Banana', Toss=clip(
            0.4, {
                '.':
                dict(position=keys(0.4, lambda u:
                                   (0, (1 - u) * (1.1 + 3.2 * u), 0), 8), rotation=keys(
                                       0.4, lambda u: (-360 * u, 0, 0), 8), scale=keys(
                                           0.4, lambda u: 0.35 + 0.65 * u, 1))
            }),
        BananaFallB1=clip(0.3,
                          dict(Body=dict(scale=keys(0.3, lambda u: squash(0.3 * (1 - u)), 1)))),
        BananaIdleB1=clip(
            1.2,
            dict(Body=dict(scale=keys(1.2, lambda u: squash(0.05 * wave(2 * u))), rotation=keys(
                1.2, lambda u: (0, 14 * wave(u), 0)))), loop=True))
    model, below = peel(), shadow()
    fading = component('FadesNearCamera', m_GoneAt=1, m_WholeAt=2.4)

    def banana(name, *components):
        return template(
            node(name,
                 component('BoxCollider', size=[1.7, 1.2, 1.7], centre=[0, 0.6, 0], trigger=True),
                 component('ClipPlayer', m_Clips=[moves], m_PlaysAutomatically=False), *components,
                 node('Body', node('Tossed', playing(moves, 'Toss'), fading, model=model)),
                 node('Shade', model=below)))

    banana('BananaLying', component('YxPatternBanana_Hit', m_eState='WAIT'))
    banana('BananaUpgrade', component('YxTrackObject', m_IsItem=True, m_UseBouncyMaterial=False),
           component('YxPatternBananaUpgrade', m_StateStart='WAIT'))
    return banana('BananaThrow', component('YxPatternBanana_Throw'))


def stun():
    """The hit: flying mush, yellow dust behind the spinning kart, and bananas circling its driver."""
    mush = stars('Mush', 18, YELLOW, FLESH, position=[0, 0.3, 0], PlaysAutomatically=True,
                 Source='Dome', Gravity=7, Drag=2)
    dust = particles('Dust', SMOKE, position=[0, 0.2, 0], Duration=1.2, Rate=26, Source='Dome',
                     Radius=0.8, Life=[0.35, 0.55], Speed=[1, 2.5], Size=[0.6, 0.9], Angle=[0, 360],
                     Colour='#FFFA8C', OtherColour='#FFFFF0', fade=0.55, SizeOverLife=[[0, 0.5],
                                                                                       [1, 1.2]])
    return template(
        node('BananaStun', component('YxPatternBananaStun'), halo(dizzy_bananas()), mush, dust))


def make():
    item('Banana', 'YxItemBanana', m_PrefabThrow=lying(), m_PrefabStun=stun())
