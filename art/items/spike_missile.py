"""The spike missile: a thorny bomb that falls nose first down a red sight line, and the thorns over its victim."""
import modelling as art
import synth
from item_kit import clips, export, halo, item, own_sound
from templates import (GLOW, SMOKE, burst, clip, component, flash, keys, node, particles, playing,
                       puff, stars, template)

PLUM = '#7A3FD1'


def thorn(length, radius):
    """A thorn that points along -y."""
    return art.lathe([(0.001, 0), (radius, 0), (0.001, -length)], 6, 'y')


def bomb():
    art.new_scene()
    body = art.Model('Bomb')
    body.add(art.ball(0.62, 14, 9), PLUM, scale=(1, 1, 1.2))
    body.add(art.ring(0.62, 0.07, 14, 5, 'z'), 'yellow')
    body.add(thorn(0.8, 0.3), 'silver', at=(0, 0, -0.6), turn=(90, 0, 0))
    for count, radius, height, tilt in ((8, 0.6, 0, 0), (6, 0.45, -0.45, 40), (6, 0.45, 0.45, -40)):
        for position, turn in art.around(count, radius, height):
            body.add(thorn(0.5, 0.15), 'silver', at=position, turn=(tilt, 0, turn))
    for turn in (0, 90, 180, 270):
        body.add(art.slab([(0, 0.6), (0.25, 0.65), (0.6, 1.15), (0.6, 1.45), (0, 1.2)], 0.08), 'navy',
                 turn=(0, 0, turn))
    art.bake_occlusion([body.build()], ground=None, strength=0.5)
    return export('SpikeMissile')


def sight_line():
    """The sight line: arrow heads from the bomb down to the road, showing where it will land."""
    art.new_scene()
    line = art.Model('Line')
    for step in range(13):
        line.add(thorn(0.4, 0.2), 'red', at=(0, 0, -2 - step), turn=(90, 0, 0), material='Glow')
    line.build()
    return export('SpikeSightLine')


def dizzy_thorns():
    art.new_scene()
    ring = art.Model('Thorns')
    for position, _ in art.around(3, 0.6):
        ring.add(art.ball(0.13, 8, 5), PLUM, at=position)
        for turn in ((0, 0, 0), (0, 0, 90), (0, 0, 180), (0, 0, 270), (90, 0, 0), (-90, 0, 0)):
            ring.add(thorn(0.29, 0.09), 'white', at=position, turn=turn)
    ring.build()
    return export('SpikeThorns')


def make():
    middle = dict(position=[0, 0.9, 0])
    spin = clips(
        'SpikeMissile',
        Spin=clip(0.5, {'.': dict(rotation=keys(0.5, lambda u: (0, 360 * u, 0), 4))}, True))
    blast = puff(
        'Explosion', 12, '#B78CFF', PLUM,
        burst('Splinters', GLOW, 26, **middle, Life=[0.25, 0.45], Speed=[9, 15], Size=[0.12, 0.2],
              Stretch=0.08, Colour='#FFFFFF', Order=2),
        flash('Glare', GLOW, 5, '#E3C8FF', **middle, seconds=0.22, Order=2), Source='Dome',
        Radius=0.6, Life=[0.4, 0.7])
    trail = particles('Trail', SMOKE, position=[0, 1.2, 0], IsLoop=True, Rate=40, Life=[0.2, 0.3],
                      Speed=[0, 1], Size=[0.5, 0.8], Angle=[0, 360], Colour='#D9C2FF')
    whistle = synth.tone(synth.sweep(2300, 600, 1.5, 2), 1.5) * synth.envelope(1.5, 0.5, 9)
    falling = node(
        'SpikeMissileFall', component('SphereCollider', radius=1.2, trigger=True),
        component('YxPatternSpikeMissile', m_ArrayParticleFly=['Trail'],
                  m_ArrayParticleExplosion=['Explosion'],
                  m_ArrayParticleFailed=['Failed'], m_ArrayParticleGuard=['Blocked']),
        own_sound('SpikeWhistle', whistle, 0.25), node('Bomb', playing(spin, 'Spin'), model=bomb()),
        node('Sight', model=sight_line()), trail, blast, puff('Failed', 10, '#FFFFFF', '#D9C2FF'),
        stars('Blocked', 14, '#7DF0FF', '#FFFFFF', position=[0, 1.8, 0]))
    hit = node('SpikeMissileHit', component('YxPatternSpikeMissile_Hit'), halo(dizzy_thorns()))
    item('SpikeMissile', 'YxItemSpikeMissile', m_Prefab=template(falling),
         m_PrefabHit=template(hit))
