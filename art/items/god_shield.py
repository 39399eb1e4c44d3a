"""The shields that count their blocks: wings and a halo for the god shield, a ring of bunting for
the team shield."""
import math

import modelling as art
import synth
from item_kit import clips, export, item, own_sound
from templates import (GLOW, RING, clip, component, flash, keys, node, playing, pop, stars,
                       template, wave)

GOLD = '#FFD23B'


def wings(name, feathers):
    """Two wings that can beat, and the halo."""
    art.new_scene()
    for wing_name, side in (('WingL', 1), ('WingR', -1)):
        wing = art.Model(wing_name)
        for k in range(5):
            length, rise = 0.62 - 0.07 * k, math.radians(48 - 17 * k)
            wing.add(art.ball(1, 8, 6), GOLD if k == 0 else feathers, scale=(length, 0.05, 0.14),
                     at=(side * length * math.cos(rise), 0.015 * k, length * math.sin(rise)),
                     turn=(0, -side * math.degrees(rise), 0), material='Glow',
                     paint=lambda _, normal: '#F2CF8A' if normal.z < -0.3 else None)
        wing.build(at=(side * 0.55, 0.4, 0.6))
    ring = art.Model('Halo')
    ring.add(art.ring(0.36, 0.055, 18, 6, 'z'), GOLD, material='Glow', turn=(-14, 0, 0))
    ring.build(at=(0, 0.1, 1.7))
    return export(name)


def sun():
    """Rays on the road around the kart."""
    art.new_scene()
    rays = art.Model('Rays')
    rays.add(art.ring(1.35, 0.04, 24, 4, 'z'), GOLD, material='Glow')
    for position, turn in art.around(12, 1.42):
        rays.add(art.slab([(-0.16, 0), (0.16, 0), (0, 0.42)], 0.03), '#FFF0A0', at=position,
                 turn=(90, 0, turn), material='Glow')
    rays.build()
    return export('GodShieldSun')


def bunting(name, colour):
    """Four poles with pennants between them, low enough to look over."""
    art.new_scene()
    fence = art.Model('Bunting')
    fence.add(art.ring(1.45, 0.035, 24, 4, 'z'), 'white', at=(0, 0, 0.8), material='Glow')
    fence.add(art.ring(1.45, 0.06, 24, 4, 'z'), colour, at=(0, 0, 0.12), material='Glow')
    for number, (position, turn) in enumerate(art.around(16, 1.45, 0.8)):
        if number % 4:
            fence.add(art.slab([(-0.24, 0), (0.24, 0), (0, -0.48)],
                               0.03), colour if number % 2 else 'white', at=position, turn=(0, 0, turn),
                      material='Glow')
        else:
            fence.add(art.tube([(0, 0, -0.7), (0, 0, 0.15)], 0.05, 6, 1), 'white', at=position)
            fence.add(art.ball(0.13, 8, 5), colour, at=(*position[:2], 1.02), material='Glow')
    fence.build()
    return export(name)


def moves():
    def beat(side):
        return dict(rotation=keys(0.6, lambda u: (0, side * 10 * wave(u), side * 16 * wave(u)), 8))

    return clips(
        'GodShield',
        Start=clip(0.3, dict(Body=dict(scale=keys(0.3, lambda u: max(pop(u), 0.01), 6)))),
        End=clip(0.5, dict(Body=dict(scale=keys(0.5, lambda u: max(pop(1 - u), 0.001), 8)))),
        Turn=clip(2.4, {'.': dict(rotation=keys(2.4, lambda u: (0, 360 * u, 0), 4))}, loop=True),
    ), clips('GodShieldWings', Beat=clip(0.6, dict(WingL=beat(1), WingR=beat(-1)), loop=True))


def shield(name, kind, colour, clip_file, sound, *looks):
    middle = dict(position=[0, 0.8, 0])
    autoplay = dict(PlaysAutomatically=True, seconds=0.45)
    hit = flash('Hit', GLOW, 5, colour, flash('Ring', RING, 5.5, '#FFFFFF', **autoplay), **middle,
                **autoplay)
    return template(
        node(name, playing(clip_file, 'Start'), sound,
             component(kind, m_HitEffect='Hit', m_HitEffectSub='Sparks'), node('Body', *looks),
             dict(hit, active=False), stars('Sparks', 16, colour, '#FFFFFF', **middle)))


def make():
    general, beating = moves()
    choir = own_sound('GodShieldChoir', synth.tune((72, 76, 79, (84, 88, 91)), 0.07, 0.5, last=1.0))
    fanfare = own_sound('TeamShieldFanfare', synth.tune((67, 67, 67, (72, 76)), 0.11, 0.1, 0.9))
    rays = node('Sun', playing(general, 'Turn'), model=sun(), position=[0, 0.1, 0])

    def god(name, feathers):
        return shield(name, 'YxPatternGodShield', GOLD, general, choir, rays,
                      node('Wings', playing(beating, 'Beat'), model=wings(name, feathers)))

    def team(name, colour):
        return shield(name, 'HbPatternTeamShield', colour, general, fanfare,
                      node('Bunting', playing(general, 'Turn'), model=bunting(name, colour)))

    item('GodShield', 'HbItemGodShield', m_PrefabGodShield=god('GodShieldWings', 'white'),
         m_PrefabGodShieldUpgrade=god('GodShieldUpgrade', '#FFE98A'))
    item('TeamShield', 'HbActiveTeamShield', m_PrefabTeamGuardRed=team('TeamShieldRed', '#F53D3D'),
         m_PrefabTeamGuardBlue=team('TeamShieldBlue', '#2F7BF5'))
