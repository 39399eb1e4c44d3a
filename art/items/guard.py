"""The guard: a bubble of transparent honeycombs, with three shields circling around it."""
import math

import bmesh

import modelling as art
from item_kit import clips, export, item
from templates import (GLOW, RING, SPARK, clip, component, flash, keys, node, particles, pop, stars,
                       template, wave)

RADIUS, MIDDLE_HEIGHT = 1.5, 0.6    # metres; MIDDLE_HEIGHT is the height of the centre above the road
SKY_BLUE = '#5FE0FF'


def combs():
    """Yields each vertex of a geodesic sphere with the centres of the triangles around it, in order."""
    ball = bmesh.new()
    bmesh.ops.create_icosphere(ball, subdivisions=2, radius=1)
    for vertex in ball.verts:
        direction = vertex.co.normalized()
        right = direction.orthogonal().normalized()
        rim = [face.calc_center_median().normalized() for face in vertex.link_faces]
        yield direction, sorted(
            rim, key=lambda point: math.atan2(point.dot(direction.cross(right)), point.dot(right)))


def bubble():
    """Each comb is transparent in the middle and bright at its rim."""
    art.new_scene()
    points, faces, density = [], [], {}
    for direction, rim in combs():
        first, count = len(points), len(rim)
        for share, alpha in ((1, 0.85), (0.9, 0.28), (0.45, 0.1)):
            ring = [direction.lerp(point, share).normalized() * RADIUS for point in rim]
            density.update({point.to_tuple(2): alpha for point in ring})
            points += ring
        for ring in (first, first + count):
            faces += [(ring + k, ring + (k + 1) % count, ring + count + (k + 1) % count,
                       ring + count + k) for k in range(count)]
        faces.append(range(first + 2 * count, first + 3 * count))
    skin = art.Model('Combs')
    skin.add((points, faces), material='Flame')

    def colour(point):
        alpha = density.get(point.to_tuple(2), 0.85)
        return (*art.linear('#D8FBFF' if alpha > 0.5 else '#2FB8FF')[:3], alpha)

    art.recolour(skin.build(), colour)
    return export('GuardBubble')


def shields():
    art.new_scene()
    half = [(0, 0.36), (0.13, 0.29), (0.28, 0.27), (0.28, -0.02), (0.18, -0.23), (0, -0.38)]
    outline = half + [(-x, z) for x, z in reversed(half[1:-1])]
    ring = art.Model('Shields')
    for position, turn in art.around(3, RADIUS + 0.05):
        options = dict(at=position, turn=(0, 0, turn), material='Glow')
        ring.add(art.slab(outline, 0.04), '#FFD23B', **options)
        ring.add(art.slab([(0.8 * x, 0.8 * z) for x, z in outline], 0.07), '#2F7BF5', **options)
        ring.add(art.slab(art.star(0.15), 0.09), 'white', **options)
    ring.build()
    return export('GuardShields')


def states():
    def state(seconds, size, turn, loop=False):
        return clip(
            seconds, {
                'Bubble': dict(scale=keys(seconds, size)),
                'Bubble/Skin': dict(rotation=keys(seconds, lambda u: (0, -turn * u, 0))),
                'Bubble/Escort': dict(rotation=keys(seconds, lambda u: (0, turn * u, 0)))
            }, loop)

    return clips('Guard', Start=state(0.3, lambda u: max(pop(u), 0.01), 360),
                 Loop=state(2.4, lambda u: 1 + 0.025 * wave(3 * u), 360,
                            loop=True), End=state(0.2, lambda u: 1 + 0.6 * u
                                                  if u < 0.6 else 0.001, 40))


def make():
    middle = [0, MIDDLE_HEIGHT, 0]
    autoplay = dict(PlaysAutomatically=True)
    glitter = particles('Glitter', SPARK, position=middle, IsLoop=True, Rate=14, MovesAlong=True,
                        Source='Dome', Radius=RADIUS, Life=[0.3, 0.5], Speed=[0.3, 0.8],
                        Size=[0.3, 0.55], Colour='#D8FBFF', SizeOverLife=[[0, 0.2], [0.4, 1],
                                                                          [1, 0.2]])
    shards = stars('Shards', 20, SKY_BLUE, '#FFFFFF', position=middle, **autoplay, Radius=RADIUS,
                   Speed=[2, 4], Size=[0.18, 0.32], Life=[0.35, 0.6])
    block = flash('Flash', GLOW, 5.5, '#9FEFFF',
                  flash('Ring', RING, 6, '#FFFFFF', seconds=0.45, **autoplay), position=middle,
                  seconds=0.4, **autoplay)
    guard = node(
        'GuardBubble', component('StatePlayer', m_Clips=states()),
        component('YxPatternGuard_Hit', m_particleObj=['Glitter', 'Shards'],
                  m_ArrayOptionalEffect=['Flash']),
        node('Bubble', node('Skin', model=bubble()), node('Escort', model=shields()),
             position=middle, scale=0.001),
        *(dict(effect, active=False) for effect in (glitter, shards, block)))
    item('Guard', 'YxItemGuard', m_Prefab=template(guard),
         m_PrefabThrow=template(node('GuardThrow', component('YxPatternGuard_Throw'))))
