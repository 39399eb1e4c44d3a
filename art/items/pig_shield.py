"""The pig shield, a piggy bank of pink glass around the kart; and the shadow shield's dark moons."""
import math

import modelling as art
from item_kit import clips, export, item
from templates import (RING, SMOKE, STAR, clip, component, flash, keys, node, particles, playing,
                       pop, stars, template, wave)

PINK, ROSE = '#FF9CC2', '#F2659B'


def pig():
    """The pig. From the chase camera, its ears and curly tail identify it."""
    art.new_scene()
    glass = art.Model('Glass')
    glass.add(art.ball(1, 18, 12), material='Flame', scale=(1.2, 1.55, 1.0))
    art.recolour(glass.build(), lambda at: (*art.linear('#FF86B8')[:3], 0.16 + 0.45 *
                                            (1 - abs(at.y) / 1.55)**2))
    solid = art.Model('Features')
    solid.add(art.gem([(-0.3, 0), (-0.2, 0.35), (0.12, 0.62), (0.3, 0.25), (0.28, 0)], 0.12), PINK,
              at=(0.68, -0.55, 0.62), turn=(-10, 30, 0), mirror=True)
    solid.add(art.lathe([(0.001, -0.25), (0.4, -0.25), (0.45, 0.1), (0.001, 0.1)], 14, 'y'), PINK,
              at=(0, -1.5, 0), scale=(1.15, 1, 0.85), bevel=0.04)
    solid.add(art.ball(0.09, 8, 5), ROSE, at=(0.17, -1.74, 0), scale=(1, 0.4, 1.5), mirror=True)
    solid.add(art.ball(0.11, 8, 5), 'ink', at=(0.45, -1.22, 0.5), mirror=True)
    for y in (-0.8, 0.85):
        solid.add(art.lathe([(0.001, -0.3), (0.22, -0.3), (0.26, 0.1), (0.001, 0.15)], 10,
                            'z'), PINK, at=(0.85, y, -0.42), mirror=True,
                  cuts=[((0, 0, -0.17), (0, 0, 1))], paint=lambda at, _: ROSE
                  if at.z < -0.59 else None)
    curl = [(0.017 * k * math.sin(0.8 * k), 1.52 + 0.025 * k, 0.1 + 0.017 * k * math.cos(0.8 * k))
            for k in range(14)]
    solid.add(art.tube(curl, 0.05, 6, 2), ROSE)
    solid.build()
    return export('PigShield')


def pig_states():
    def state(seconds, size, loop=False, roll=0):
        return clip(
            seconds,
            dict(Pig=dict(scale=keys(seconds, size), rotation=keys(seconds, lambda u:
                                                                   (0, 0, roll * wave(u))))), loop)

    return clips(
        'PigShield', Start=state(0.25, lambda u: max(pop(u), 0.01)),
        Loop=state(0.7, lambda u: (1 + 0.03 * wave(2 * u), 1 - 0.03 * wave(2 * u), 1), True,
                   4), End=state(0.35, lambda u: max(pop(1 - u), 0.001)))


def moons():
    art.new_scene()
    arc = [math.radians(a) for a in range(-150, 151, 30)]
    outer = [(0.42 * math.cos(a), 0.42 * math.sin(a)) for a in arc]
    inner = [(0.3 * math.cos(a) - 0.12, 0.3 * math.sin(a)) for a in reversed(arc[1:-1])]
    ring = art.Model('Moons')
    for position, turn in art.around(4, 1.4):
        ring.add(art.slab(outer + inner, 0.08), '#3A2A78', at=position, turn=(0, -30, turn),
                 material='Glow')
        ring.add(art.gem(art.star(0.14), 0.05), '#C9A6FF', at=position, turn=(0, 0, turn),
                 material='Glow')
    ring.build()
    return export('ShadowShieldMoons')


def make():
    middle = dict(position=[0, 0.72, 0])
    coins = stars('Flash', 14, '#FFD23B', PINK,
                  flash('Ring', RING, 5.5, PINK, PlaysAutomatically=True), **middle,
                  PlaysAutomatically=True)
    shield = node('PigShieldBubble', component('StatePlayer', m_Clips=pig_states()),
                  component('YxPatternPigShield', m_ArrayOptionalEffect=['Flash']),
                  node('Pig', model=pig(), **middle, scale=0.001), dict(coins, active=False))
    call = particles('Call', STAR, **middle, Duration=0.3, Rate=60, MovesAlong=True,
                     Source='Sphere', Radius=1.8, Life=[0.2, 0.3], Speed=[-4, -3], Size=[0.2, 0.35],
                     Colour=PINK, OtherColour='#FFFFFF')
    item('PigShield', 'YxItemPigShield', m_Prefab=template(shield),
         m_PrefabThrow=template(node('PigShieldThrow', component('YxPatternPigShieldThrow'), call)))

    clip_file = clips(
        'ShadowShield', Turn=clip(2, {'.': dict(rotation=keys(2, lambda u: (0, -360 * u, 0), 4))},
                                  loop=True))
    mist = particles('Mist', SMOKE, position=[0, 0.1, 0], IsLoop=True, Rate=16, MovesAlong=True,
                     Source='Dome', Radius=1, Life=[0.4, 0.6], Speed=[0.2, 0.6], Size=[0.6, 0.9],
                     Angle=[0, 360], Colour='#3A2A7870', fade=0.3)
    item(
        'ShadowShield', 'YxItemShadowShield', m_Prefab=template(
            node('ShadowShieldMoons', component('YxPatternShadowShield'), mist,
                 node('Moons', playing(clip_file, 'Turn'), model=moons(), **middle))))
