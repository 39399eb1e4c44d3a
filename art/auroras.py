"""The auroras of body levels 2 to 9: curtains of light around a kart, richer with each level."""
import math

import modelling as art
from templates import (SPARK, UPWARD, clip, component, keys, node, particles, pop, template, wave,
                       write)

FOLDER = 'VehicleEffect/Aurora/'
COLOURS = {
    2: '#BFE9FF',
    3: '#5CF07A',
    4: '#2FE0D8',
    5: '#3C8CFF',
    6: '#A05CFF',
    7: '#FF5CC8',
    8: '#FF6A2E',
    9: '#FFD23B'
}


def curtain(segments=48):
    """A round wall with a wavy top: half transparent at the road, invisible at the top."""
    art.new_scene()
    points = []
    for k in range(segments):
        angle = 2 * math.pi * k / segments
        height = 0.9 + 0.25 * math.sin(5 * angle) + 0.12 * math.sin(8 * angle + 1)
        points += [(reach * math.sin(angle), reach * math.cos(angle), z)
                   for reach, z in ((1.45, 0.03), (1.6, height))]
    faces = [(k, k + 1, (k + 3) % len(points), (k + 2) % len(points))
             for k in range(0, len(points), 2)]
    wall = art.Model('Curtain')
    wall.add((points, faces), material='Flame')
    art.recolour(wall.build(), lambda point: (1, 1, 1, 0.55 if point.z < 0.1 else 0))
    art.export(FOLDER + 'Curtain.glb')


def clips():
    def sized(seconds, size, loop=False):
        return clip(seconds, {'Light': dict(scale=keys(seconds, size))}, loop)

    write(
        FOLDER + 'Aurora.clips.json', {
            'Aurora-Start': sized(1, lambda u:
                                  (max(pop(u), 0.01), max(u, 0.01), max(pop(u), 0.01))),
            'Aurora-Idle': sized(2, lambda u: (1, 1 + 0.15 * wave(u), 1), loop=True),
            'Aurora-End': sized(0.5, lambda u: (1 + 0.6 * u, max(1 - u, 0.001), 1 + 0.6 * u)),
        })
    turning = {'.': dict(rotation=keys(4, lambda u: (0, 360 * u, 0), 4))}
    write(FOLDER + 'Turn.clips.json', dict(Turn=clip(4, turning, loop=True)))


def aurora(level, colour):
    name = f'Aurora{level}'
    write(f'{FOLDER}{name}.material', dict(shader='Particle', twoSided=True, _Color=colour))

    def ring(number):
        shown = node('Curtain', component('MeshRenderer', m_Materials=[FOLDER + name]))
        turning = node('Turning',
                       component('ClipPlayer', m_Clips=[FOLDER + 'Turn'], m_Default='Turn'), shown,
                       model=FOLDER + 'Curtain')
        width = round(1 - 0.12 * number, 2)
        return node(
            f'Ring{number}', turning,
            scale=[width * (-1)**number,
                   round(0.6 + 0.05 * level + 0.3 * number, 2), width])

    glints = particles('Glints', SPARK, rotation=UPWARD, IsLoop=True, MovesAlong=True,
                       Rate=4 * level, Source='Cone', Radius=1.5, Spread=4, Life=[0.6, 1],
                       Speed=[1, 2], Size=[0.2, 0.4], Colour=colour, OtherColour='#FFFFFF')
    rings = [ring(number) for number in range((level + 2) // 3)]
    return node(name, component('ClipPlayer', m_Clips=[FOLDER + 'Aurora']),
                node('Light', *rings, glints))


def make():
    curtain()
    clips()
    for level, colour in COLOURS.items():
        template(aurora(level, colour), FOLDER)
