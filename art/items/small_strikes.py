"""Small effects: the lock-on marker, the slipstream spin's whirl, a rock's hit, and invisibility."""
import modelling as art
import synth
from item_kit import clips, export, halo, item, own_sound
from templates import (GLOW, RING, UPWARD, clip, component, keys, node, particles, playing, puff,
                       template, wave)


def lock_on_marker():
    """A ring of four arrows that point at a kart, facing the drivers behind it."""
    art.new_scene()
    sight = art.Model('Sight')
    sight.add(art.ring(1.25, 0.045, 28, 4, 'y'), 'red', material='Glow')
    for turn in (45, 135, 225, 315):
        sight.add(art.slab([(-0.22, 1.5), (0.22, 1.5), (0, 0.95)], 0.05), 'red', turn=(0, turn, 0),
                  material='Glow')
    sight.build()
    pulse = clips(
        'LockedOn', Pulse=clip(
            0.4, {
                '.':
                dict(scale=keys(0.4, lambda u: 1 + 0.08 * wave(u), 8), rotation=keys(
                    0.4, lambda u: (0, 0, 90 * u), 2))
            }, loop=True))
    template(
        node('LockedOn', component('HbPatternLockedOn'),
             node('Sight', playing(pulse, 'Pulse'), model=export('LockedOn'), position=[0, 1.1,
                                                                                        0])))


def slipstream_spin():
    """Hoops of wind that rise and widen like a small whirlwind."""
    whirl = particles(
        'Whirl', RING,
        particles('Gusts', GLOW, PlaysAutomatically=False, Duration=0.8, Rate=50, MovesAlong=True,
                  Source='Dome', Radius=0.9, Life=[0.25, 0.4], Speed=[3, 5], Size=[0.08, 0.12],
                  Stretch=0.12, Colour='#D8FBFF'), position=[0, 0.3, 0], rotation=UPWARD,
        PlaysAutomatically=False, Duration=0.8, Rate=9, MovesAlong=True, Source='Cone', Spread=6,
        Life=[0.5,
              0.5], Speed=[3, 3], Size=[3, 3], Colour='#9FF5E0', fade=0.3, SizeOverLife=[[0, 0.35],
                                                                                         [1, 1]])
    item(
        'SlipstreamSpin', 'HbItemSlipstreamSpin', m_PrefabSlipstreamSpin=template(
            node('SlipstreamWhirl', component('HbPatternSlipstreamSpin', m_Whirl=['Whirl']),
                 whirl)))


def crunch():
    return synth.mix(0.7, [(0, synth.thump(120, 40, 0.6, 0.2)),
                           (0, synth.clatter(400, 350, 0.6, 0.15))])


def rock_hit():
    art.new_scene()
    ring = art.Model('Pebbles')
    for number, (position, turn) in enumerate(art.around(4, 0.6)):
        ring.add(art.ball(0.15 + 0.04 * (number % 2), 5, 3), '#A9A39B', at=position,
                 turn=(30, 20, turn))
    ring.build(sharp=10)
    template(
        node(
            'RockHit', component('YxPatternRockHit'), own_sound('RockCrunch', crunch),
            halo(export('RockHitPebbles'), 1.1),
            puff('Dust', 14, '#D9C7A8', '#A9957A', PlaysAutomatically=True, Source='Dome',
                 Radius=1)))


def make():
    lock_on_marker()
    slipstream_spin()
    rock_hit()
    item('Invisible', 'YxActiveInvisible')
