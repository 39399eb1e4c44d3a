"""The skull bomb, which falls like a meteor into a red ring, and the skull curse: a skull in violet fire."""
import math

import modelling as art
from curse_kit import HIDDEN_SCALE, bolt, grown, moves, inactive, popping, ramp, ripples, turning, veil
from item_kit import clips, export, halo, item, own_sound
from synth import clatter, envelope, mix, noise, sweep, thump, tone
from templates import (FLAME, GLOW, RING, UPWARD, component, flash, node, particles, playing, puff,
                       stars, template, wave)

BONE, VIOLET, POISON = '#F6F2E6', '#A45CFF', '#8CFF5A'


def add_skull(model, size, at=(0, 0, 0), turn=0, depth=1.0):
    """A skull with a radius of half a metre at size 1. It faces +y, toward the chase camera."""
    c, s = math.cos(math.radians(turn)), math.sin(math.radians(turn))

    def part(shape, colour, x, y, z, scale=(1, 1, 1), **more):
        x, y, z = x * size, y * size * depth, z * size
        model.add(shape, colour, at=(at[0] + c * x - s * y, at[1] + s * x + c * y, at[2] + z),
                  turn=(0, 0, turn),
                  scale=(scale[0] * size, scale[1] * size * depth, scale[2] * size), **more)

    part(art.ball(0.5, 12, 8), BONE, 0, 0, 0.08, (1, 0.95, 0.9))
    for x in (-0.17, 0, 0.17):
        part(art.box(0.145, 0.3, 0.3), BONE, x, 0.24, -0.36, bevel=0.03)
    for x in (-0.2, 0.2):
        part(art.ball(0.16, 8, 5), 'ink', x, 0.385, 0.03, (1, 0.55, 1.1))
        part(art.ball(0.05, 6, 4), POISON, x, 0.47, 0.02, material='Glow')
    part(art.box(0.12, 0.1, 0.11, top=0.15), 'ink', 0, 0.41, -0.16)


def skulls():
    art.new_scene()
    one = art.Model('Skull')
    add_skull(one, 1)
    art.bake_occlusion([one.build()], ground=None, strength=0.45, reach=0.25)
    single = export('Skull')
    art.new_scene()
    ring = art.Model('Skulls')
    for position, turn in art.around(3, 0.6):
        add_skull(ring, 0.36, position, turn + 180)
    ring.build()
    return single, export('SkullHalo')


def bomb():
    """The bomb, 1.7 m across."""
    art.new_scene()
    body = art.Model('Bomb')
    body.add(art.ball(0.85, 16, 10), '#3D3F7C')
    body.add(art.lathe([(0.24, 0.7), (0.24, 1.0), (0.001, 1.0)], 10, 'z'), 'steel')
    body.add(art.tube([(0, 0, 0.98), (0.08, 0, 1.22), (0.32, 0, 1.32)], 0.05, 6), 'cream')
    for turn, y in ((0, 0.72), (180, -0.72)):
        add_skull(body, 0.9, (0, y, 0.06), turn, depth=0.5)
    art.bake_occlusion([body.build()], ground=None, strength=0.4, reach=0.25)
    return export('SkullBomb')


def warning():
    """A ring of teeth on the road."""
    art.new_scene()
    veil('Ring', [(1.3, 0, 0), (2.0, 0, 0.3), (2.02, 0, 0.95), (2.25, 0, 0.95)], '#FF2E4A', 32)
    teeth = art.Model('Teeth')
    for position, turn in art.around(8, 1.85):
        teeth.add(art.slab([(-0.25, 0.2), (0.25, 0.2), (0, -0.35)], 0.03), '#FF2E4A', at=position,
                  turn=(90, 0, turn), material='Glow')
    teeth.build()
    return export('SkullWarning')


def fire(name, radius, size, rate, **fields):
    return particles(name, FLAME, rotation=UPWARD, IsLoop=True, Rate=rate, MovesAlong=True,
                     Source='Cone', Spread=5, Radius=radius, Life=[0.3, 0.5], Speed=[1.2, 2.2],
                     Size=[size, 1.4 * size], Colour='#7A2EF0', OtherColour='#D08CFF',
                     SizeOverLife=[[0, 0.7], [0.3, 1], [1, 0.3]], **fields)


def fall_and_boom():
    whistle = tone(sweep(2100, 520, 2.2, 1.8), 2.2) * sweep(0.08, 0.3, 2.2)
    roar = noise(1.1, (90, 90), (500, 400, 0.3)) * envelope(1.1, 0.005, 0.28)
    return mix(3.3, [(0, whistle), (2.2, thump(190, 34, 0.9, 0.3)), (2.2, 0.4 * roar),
                     (2.2, clatter(900, 900, 0.5, 0.1))])


def laugh():
    def syllable(pitch):
        falling = sweep(pitch, 0.8 * pitch, 0.17)
        return sum(tone(k * falling, 0.17) / (1 + abs(k - 5))
                   for k in range(1, 10)) * envelope(0.17, 0.02, 0.08)

    return mix(1.1,
               [(0.19 * k, syllable(pitch)) for k, pitch in enumerate((165, 150, 135, 118, 98))])


def meteor():
    """The bomb hovers over its victim as a warning, and lands 0.2 s after its release."""
    model = bomb()
    paths = clips(
        'SkullBomb', Loom=moves(
            2, count=24,
            itself=dict(position=lambda u: (0, 3.4 + 9 * (1 - u)**3, 0.6 + 16 *
                                            (1 - u)**2), rotation=lambda u:
                        (0, 0, 14 * wave(3 * u)), scale=lambda u: grown(ramp(u, 0, 0.15)))),
        Fall=moves(
            0.24, count=6, itself=dict(position=lambda u: (0, 3.4 - 2.9 * u * u, 0.6 - 0.6 * u),
                                       scale=lambda u: 1 if u < 1 else HIDDEN_SCALE)))
    late = dict(PlaysAutomatically=True, Delay=0.2, position=[0, 0.6, 0])
    blast = [
        puff('Smoke', 10, '#5B3A9EB0', '#B88CFFB0', **late, Source='Dome', Speed=[5, 9],
             Life=[0.35, 0.6]),
        flash('Glare', GLOW, 4.5, VIOLET, **late),
        flash('Wave', RING, 5, '#E6C8FF', **late, seconds=0.4),
        stars('Sparks', 16, POISON, '#FFFFFF', **late, Speed=[8, 13])
    ]
    return template(
        node(
            'SkullMeteor',
            component('YxPatternSkullBomb', effect_area='Warning', effect_meteor='Meteor',
                      _collider='Reach', m_ArrayOptionalEffect=['Ripples']),
            own_sound('SkullFall', fall_and_boom, 0.8),
            inactive(
                node(
                    'Warning',
                    popping('Mark', turning('Teeth', 2, model=warning()), position=[0, 0.12, 0]),
                    node('Looming', playing(paths, 'Loom'), fire('Tail', 0.6, 1.0, 40), model=model,
                         scale=HIDDEN_SCALE))),
            inactive(node('Meteor', node('Falling', playing(paths, 'Fall'), model=model), *blast)),
            inactive(ripples('SkullBomb', VIOLET, 6, 0.9)),
            node('Reach', component('BoxCollider', size=[12, 4, 12], centre=[0, 1, 0],
                                    trigger=True))))


def make():
    skull, ring = skulls()
    struck = node('SkullBombCurse',
                  component('yxPatternSkullBombActive', m_ArrayOptionalEffect=['Halo', 'Embers']),
                  inactive(halo(ring)), inactive(fire('Embers', 1.0, 0.45, 26, position=[0, 0.1, 0])))
    item('SkullBomb', 'YxItemSkullBomb', Prefab_SkullBomb=meteor(),
         Prefab_SkullBombActive=template(struck))

    states = clips(
        'SkullCurse', Loop=moves(
            0.8, True, Ghost=dict(position=lambda u: (0.12 * wave(u), 2.55 + 0.07 * wave(2 * u), 0),
                                  rotation=lambda u: (-12, 0, 12 * wave(u)), scale=lambda u: 1)),
        End=moves(
            0.4, Ghost=dict(position=lambda u: (0, 2.55 + 1.5 * u, 0), rotation=lambda u:
                            (0, 360 * u, 0), scale=lambda u: max(1 - u, HIDDEN_SCALE))))
    chains = [
        bolt(f'Drain{k}', (x / 3, 2.3, 0), (x, 0.5, -0.4), 0.1, VIOLET, Bends=5, Swing=0.12,
             Interval=0.12) for k, x in enumerate((-0.7, 0.7))
    ]
    curse = node(
        'SkullCurseGhost', component('StatePlayer', m_Clips=states, m_Default='Loop'),
        component('yxPatternSkullCurse', m_ArrayOptionalEffect=['Drain']),
        own_sound('SkullLaugh', laugh()),
        node('Ghost',
             popping('Skull', fire('Fire', 0.4, 0.95, 45, position=[0, 0, 0.35]), model=skull)),
        inactive(node('Drain', *chains)))
    item('SkullCurse', 'YxItemSkullCurse', PrefabSckullCurse=template(curse))
