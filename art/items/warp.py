"""The warp: a violet ring with a whirl inside, and a slimmer mint one where cars come out."""
import math

import modelling as art
from item_kit import FOLDER, clips, export, item
from templates import RING, clip, component, flash, keys, node, playing, pop, stars, template

RADIUS, MIDDLE_HEIGHT = 5.0, 1.8    # metres; the lower part of the ring is under the road
COLOURS = dict(In=('#8B4DF0', '#7FF0D8'), Out=('#2FD8B4', '#FFFFFF'),
               UpgradeIn=('#FFB52E', '#FF7AD8'), UpgradeOut=('#FF7AD8', '#FFF0A0'))
EXIT_DELAY = dict(m_ActiveTimes=1.2)    # seconds until the exit opens


def gate(name, rim, light, is_entrance):
    art.new_scene()
    frame = art.Model('Frame')
    frame.add(art.ring(RADIUS, 0.42 if is_entrance else 0.25, 28, 6, 'y'), rim, material='Glow',
              paint=lambda at, normal: light if normal.dot(at.normalized()) < -0.7 else None)
    for k in range(12):
        turn = 2 * math.pi * k / 12
        distance = RADIUS + 0.5
        frame.add(art.gem([(0, 0.75), (0.36, 0), (0, -0.45), (-0.36, 0)], 0.5), light,
                  at=(distance * math.sin(turn), 0, distance * math.cos(turn)), turn=(0, 30 * k, 0),
                  material='Glow', scale=(1, 1, 1) if is_entrance else (0.6, 0.6, 0.6))
    frame.build()

    # The arms are transparent toward the middle, so that the road shows through.
    whirl = art.Model('Whirl')
    for arm in range(5):
        path = [(RADIUS * share * math.sin(angle), 0, RADIUS * share * math.cos(angle))
                for share in (0.15, 0.35, 0.55, 0.75, 0.97)
                for angle in [2 * math.pi * arm / 5 + 2.6 * share]]
        whirl.add(art.tube(path, lambda along: 0.05 + 0.5 * along, 4), material='Flame',
                  scale=(1, 0.1, 1))
    art.recolour(
        whirl.build(), lambda at:
        (*art.linear(light
                     if at.length < 0.6 * RADIUS else rim)[:3], 0.2 + 0.6 * at.length / RADIUS))
    return export('WarpGate' + name)


def moves():
    def state(seconds, gate_size, whirl_size, loop=False):
        return clip(
            seconds, {
                'Gate':
                dict(scale=keys(seconds, gate_size, 8)),
                'Gate/Whirl':
                dict(scale=keys(seconds, whirl_size, 8), rotation=keys(
                    seconds, lambda u: (0, 0, 144 * u), 4))
            }, loop)

    return clips('WarpGate', Rise=state(0.4, lambda u: max(pop(u), 0.01), lambda u: 0.001),
                 WarpOpen=state(0.5, lambda u: 1, lambda u: max(pop(u), 0.01)),
                 idle0=state(0.5, lambda u: 1, lambda u: 1,
                             loop=True), WarpClose=state(0.5, lambda u: max(1 - u * u, 0.001),
                                                         lambda u: 1))


def gates():
    """Returns the templates, by the item's fields that refer to them."""
    clip_file, middle = moves(), [0, MIDDLE_HEIGHT, 0]
    rising = template(
        stars('WarpRise', 24, '#C9A0FF', '#7FF0D8', Radius=3, Size=[0.6, 1.1], Gravity=0))
    fields = {}
    for name, (rim, light) in COLOURS.items():
        is_entrance = name.endswith('In')
        parts = [
            component('BoxCollider', size=[2 * RADIUS + 1, 7, 2], centre=[0, 3, 0], trigger=True),
            playing(clip_file, 'Rise'),
            node('Gate', model=gate(name, rim, light, is_entrance), position=middle, scale=0.01),
            stars('Passing', 20, rim, light, position=middle, Radius=2, Size=[0.4, 0.7], Gravity=0)
        ]
        if is_entrance:
            parts += [
                component('YxPatternWarpGateIn', m_PrefabSpawnEffect=rising, m_Upgrade='Upgrade'
                          in name, m_ArrayParticleOneShot=['Passing'], m_ArrayParticle=['Closing'],
                          m_ArrayRenderer=['Gate/Whirl'], m_CameraEffectVolume='Threshold'),
                flash('Closing', RING, 12, light, position=middle, seconds=0.45),
                node(
                    'Threshold', component('HbTargetVolume'),
                    component('BoxCollider', size=[2 * RADIUS + 1, 7, 4], centre=[0, 3, -1],
                              trigger=True))
            ]
        else:
            parts.append(
                component('HbPatternWarpGateOut', m_PrefabSpawnEffect=rising, m_StoredInfo=EXIT_DELAY,
                          m_ArrayEffects=['Passing']))
        fields['m_PrefabWarp' + name] = template(node('WarpGate' + name, *parts))
    return fields


def throw():
    """A small ring that flies ahead."""
    flight = dict(position=keys(0.5, lambda u: (0, 1.3 + 2.5 * u, 1 + 26 * u * u),
                                6), scale=keys(0.5, lambda u: 0.1 + 0.3 * u, 1),
                  rotation=keys(0.5, lambda u: (0, 0, 360 * u), 4))
    return template(
        node(
            'WarpThrow',
            component('ClipPlayer',
                      m_Clips=[clips('WarpThrow', ItemFlyF1=clip(0.5, dict(Ring=flight)))],
                      m_PlaysAutomatically=False), component('HbPatternWarpThrow'),
            node('Ring', model=FOLDER + 'Models/WarpGateIn', scale=0.01)))


def make():
    item('Warp', 'YxItemWarp', **gates(), m_PrefabWarpThrow=throw())
