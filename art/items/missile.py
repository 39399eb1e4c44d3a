"""The missile: a fat toy rocket with a smoke trail, its explosion, and the stars that its victim sees."""
import math

import modelling as art
from item_kit import clips, export, halo, item
from templates import (BACKWARD, FLAME, GLOW, RING, SMOKE, UPWARD, clip, component, flash, keys,
                       node, particles, playing, puff, stars, template, wave)


def rocket():
    """The missile, 2 m long, with its middle at the origin."""
    art.new_scene()
    body = art.Model('Rocket')
    hull = art.curve([(0.001, -1.1), (0.17, -0.9), (0.31, -0.52), (0.37, 0), (0.32, 0.5),
                      (0.22, 0.75)], 3)
    body.add(art.lathe([*map(tuple, hull), (0.001, 0.75)], 16, 'y'), 'white',
             cuts=[((0, y, 0), (0, 1, 0)) for y in (-0.52, 0.3, 0.45)], paint=lambda at, _: 'red'
             if at.y < -0.52 or 0.3 < at.y < 0.45 else None)
    body.add(art.lathe([(0.16, 0.72), (0.25, 0.95), (0.19, 0.95), (0.001, 0.8)], 12, 'y'), 'navy')
    fin = art.slab([(0.25, 0.12), (0.68, 0.6), (0.72, 1.05), (0.5, 0.82), (0.2, 0.7)], 0.09)
    fin = [(x, z, y) for x, y, z in fin[0]], fin[1]
    for turn in (45, 135, 225, 315):
        body.add(fin, 'red', turn=(0, turn, 0), bevel=0.02)
    body.add(art.ring(0.15, 0.04, 12, 5), 'yellow', at=(0.345, -0.15, 0), mirror=True)
    body.add(art.ball(0.14, 10, 5), 'glass', at=(0.34, -0.15, 0), scale=(0.45, 1, 1), mirror=True)
    art.bake_occlusion([body.build()], ground=None, strength=0.5)
    return export('Missile')


def dizzy_stars():
    art.new_scene()
    ring = art.Model('Stars')
    for number, (position, turn) in enumerate(art.around(5, 0.6)):
        ring.add(art.gem(art.star(0.21), 0.07), at=position, turn=(0, 14 * number, turn),
                 material='Glow', paint=lambda _, normal: '#FFE24A' if normal.z > 0 else '#FFA51F')
    ring.build()
    return export('DizzyStars')


def flights():
    """Clips that wobble around the straight path in different ways, so that two missiles can be
    told apart."""
    def flight(sideways, upward, rolls):
        position = keys(0.8, lambda u: (sideways * wave(u), upward *
                                        (1 - math.cos(2 * math.pi * u)), 0))
        return clip(
            0.8,
            dict(Body=dict(position=position, rotation=keys(0.8, lambda u: (0, 0, 360 * rolls * u)))),
            loop=True)

    return dict(Spiral=flight(0.4, 0.3, 1), Weave=flight(0.6, 0.1, -1), Leap=flight(-0.15, 0.4, 1))


def explosion():
    """An explosion: a ball of fire with soot behind it, and a ring and sparks in front."""
    middle = [0, 0.8, 0]
    fire = [(0, '#FFFFFFFF'), (0.4, '#FFE0A0FF'), (0.75, '#FFA070E0'), (1, '#FF806000')]
    return puff(
        'Explosion', 8, '#6B6684', '#9B96AC',
        puff('Fire', 16, '#FFF27A', '#FFB83A', position=middle, Life=[0.4, 0.65], Size=[1.1, 1.7],
             Speed=[3, 7], Drag=5, Order=1, ColourOverLife=fire),
        flash('Glare', GLOW, 5, '#FFE9A0', position=middle, seconds=0.22, Order=2),
        flash('Ring', RING, 4.5, '#FFF3C8', position=middle, seconds=0.35, Order=2),
        stars('Sparks', 14, '#FFE24A', '#FF7A2E', position=middle, Speed=[8, 14]), Source='Dome',
        Radius=0.6, Speed=[3, 6], Gravity=-5, Life=[0.7, 1.1], Size=[1.1, 1.6])


def missile():
    exhaust = dict(rotation=BACKWARD, IsLoop=True, Source='Cone')
    flame = particles('Flame', FLAME, position=[0, 0, -1.0], **exhaust, Spread=4, MovesAlong=True,
                      Rate=80, Life=[0.1, 0.16], Speed=[6, 9], Size=[0.5, 0.7], Stretch=0.12,
                      Order=1, Colour='#FF8A1E', OtherColour='#FFE24A', SizeOverLife=[[0, 1],
                                                                                      [1, 0.3]])
    trail = particles(
        'Trail', SMOKE, position=[0, 0, -1.3], **exhaust, Spread=25, PlaysAutomatically=False,
        Rate=110, Life=[0.3, 0.45], Speed=[1, 3], Size=[0.6, 0.8], Angle=[0, 360], Spin=[-90, 90],
        SizeOverLife=[[0, 0.55], [0.4, 1.1], [1, 1.4]], ColourOverLife=[(0, '#FFF0B0FF'),
                                                                        (0.15, '#FFFFFFE8'),
                                                                        (0.5, '#FFFFFF90'),
                                                                        (1, '#FFFFFF00')])
    impact = dict(position=[0, 1.4, -0.9], seconds=0.35)
    blocked = stars('Blocked', 14, '#7DF0FF', '#FFFFFF', flash('Clash', GLOW, 4, '#7DE4FF',
                                                               **impact),
                    flash('Ripple', RING, 3.6, '#FFFFFF', **impact), Speed=[7, 12])
    # The missile stays small while it is close to the user's camera.
    growth = clips('MissileLaunch',
                   Grow=clip(0.6, {'.': dict(scale=keys(0.6, lambda u: 0.25 + 0.55 * u * u, 4))}))
    ways = flights()
    return template(
        node(
            'MissileFlight', component('SphereCollider', radius=0.8, trigger=True),
            component('ClipPlayer', m_Clips=[clips('Missile', **ways)], m_PlaysAutomatically=False),
            component('YxPatternMissile', AniName=list(ways), m_ArrayParticleFly=['Trail'],
                      m_ArrayParticleExplosion=['Explosion'], m_ArrayParticleFailed=['Failed'],
                      m_ArrayParticleGuard=['Blocked']),
            node('Body', node('Growing', playing(growth, 'Grow'), flame, model=rocket(),
                              scale=0.25), trail), explosion(),
            puff('Failed', 10, '#FFFFFF', '#FFC58A'), blocked))


def hit(stars_above):
    soot = particles('Soot', SMOKE, position=[0, 0.7, 0.5], rotation=UPWARD, IsLoop=True, Rate=9,
                     Source='Cone', Spread=18, Radius=0.25, Life=[0.7, 1.0], Speed=[1.8, 2.8],
                     Size=[0.6, 0.9], Angle=[0, 360], Spin=[-60, 60], Colour='#3F3A54C0',
                     OtherColour='#6E6880C0', fade=0.3, SizeOverLife=[[0, 0.4], [1, 1.5]],
                     MovesAlong=True)
    return template(node('MissileHit', component('YxPatternMissileHit'), halo(stars_above), soot))


def stun_effects(stars_above):
    """Two effects that daze a driver and end in a cloud of smoke."""
    def smoke():
        return node('SmokeRoot', puff('Smoke', 12, '#FFFFFF', '#C9CDE0', Source='Dome', Radius=0.5),
                    position=[0, 0.5, 0])

    wind = particles('Wind', RING, position=[0, 0.7, 0], PlaysAutomatically=False, Rate=5,
                     MovesAlong=True, Life=[0.4, 0.4], Speed=[0, 0], Size=[3, 3],
                     Colour='#FFFFFFA0', fade=0.2, SizeOverLife=[[0, 0.3], [1, 1]])
    template(
        node('HammerStun', component('YxPatternHammerStun', m_SmokeRoot='SmokeRoot'), halo(stars_above),
             smoke()))
    return template(
        node('MissileStun',
             component('YxPatternMissileStun', m_SmokeRoot='SmokeRoot', m_ParticleWind='Wind'),
             halo(stars_above), wind, smoke()))


def make():
    stars_above = dizzy_stars()
    item('Missile', 'YxItemMissile', m_Prefab=missile(), m_PrefabHit=hit(stars_above),
         m_PrefabStun=stun_effects(stars_above))
