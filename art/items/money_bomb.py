"""The golden bomb: a fat mine on a heap of coins, with a blinking belt. It bursts into a shower of coins."""
import modelling as art
from item_kit import clips, export, item, particle_material
from templates import (RING, SPARK, STAR, burst, clip, component, flash, keys, node, particles,
                       playing, puff, stars, template, wave)

GOLD, DEEP = '#FFCB2E', '#FF9A1E'
FUSE_SECONDS = 9
RADIUS, MIDDLE_HEIGHT = 0.72, 0.8


def bomb():
    art.new_scene()
    shell = art.Model('Shell')
    shell.add(art.ball(RADIUS, 16, 10), GOLD, at=(0, 0, MIDDLE_HEIGHT))
    shell.add(art.lathe([(0.24, 0), (0.24, 0.2), (0.001, 0.2)], 10, 'z'), 'navy',
              at=(0, 0, MIDDLE_HEIGHT + RADIUS - 0.06))
    shell.add(art.tube([(0, 0, 1.6), (0.05, 0, 1.85), (0.25, 0, 1.98)], 0.045, 5), 'brown')
    for position, turn in art.around(2, RADIUS - 0.03, MIDDLE_HEIGHT):
        shell.add(art.lathe([(0.001, -0.1), (0.34, -0.1), (0.36, 0.1)], 14, 'y'), DEEP, at=position,
                  turn=(0, 0, turn))
        shell.add(art.slab(art.star(0.27), 0.26), 'white', at=position, turn=(0, 0, turn))
    coin = art.lathe([(0.001, -0.04), (0.26, -0.04), (0.26, 0.04), (0.001, 0.04)], 10, 'z')
    for number, (position, turn) in enumerate(art.around(9, 0.72, 0.12)):
        shell.add(coin, DEEP if number % 2 else GOLD, at=position,
                  turn=(20 + 8 * (number % 3), 0, turn))
    art.bake_occlusion([shell.build()], strength=0.5, tint='#C86A10')
    belt = art.Model('Belt')
    belt.add(art.ring(RADIUS - 0.02, 0.08, 16, 6, 'z'), 'white', at=(0, 0, MIDDLE_HEIGHT), material='Glow')
    belt.build()
    return export('MoneyBomb')


def moves():
    def throb(u):
        return 1 + (0.03 + 0.1 * u**4) * wave(6 * u + 10 * u * u)

    drop = dict(position=keys(0.35, lambda u: (0, 1.2 * (1 - u * u), 0), 6),
                scale=keys(0.35, lambda u: 0.3 + 0.7 * u, 1))
    return clips('MoneyBomb',
                 MoneyBombFallB1=clip(0.35, dict(Body=dict(scale=keys(0.35, lambda u: 1, 1)))),
                 MoneyBombIdleB1=clip(FUSE_SECONDS, dict(Body=dict(scale=keys(FUSE_SECONDS, throb, 96)))),
                 Drop=clip(0.35, {'.': drop}))


def make():
    explosion_fields = dict(position=[0, MIDDLE_HEIGHT, 0], PlaysAutomatically=True)
    coins = burst(
        'Explosion', particle_material('MoneyBombCoin', 'Effects/Dot'), 40,
        puff('Fire', 12, '#FFF27A', '#FFB83A', PlaysAutomatically=True, Speed=[4, 9], Drag=4),
        flash('Ring', RING, 16, '#FFE24A', seconds=0.45, PlaysAutomatically=True),
        stars('Stars', 14, GOLD, '#FFFFFF', PlaysAutomatically=True,
              Speed=[8, 14]), **explosion_fields, Source='Dome', Life=[0.7, 1.1], Speed=[6, 13],
        Size=[0.35, 0.5], Gravity=16, Colour=GOLD, OtherColour=DEEP, Order=2, fade=0.85)
    # Half of this Duration after the explosion begins, the game removes the bomb and its effects.
    fuse = particles('Fuse', SPARK, position=[0.25, 2, 0], Duration=2.4, IsLoop=True, Rate=24,
                     Source='Sphere', Life=[0.2, 0.35], Speed=[1, 2.5], Size=[0.3, 0.55],
                     Colour='#FFF27A', OtherColour='#FF7A2E')
    glitter = particles('Glitter', STAR, position=[0, 0.5, 0], IsLoop=True, Rate=6, Source='Dome',
                        Radius=1.1, Life=[0.5, 0.7], Speed=[0.3, 0.8], Size=[0.25, 0.4],
                        Colour='#FFF6B0', SizeOverLife=[[0, 0.2], [0.4, 1], [1, 0.2]])
    clip_file = moves()
    mine = node(
        'MoneyBombMine',
        component('BoxCollider', size=[2.4, 1.8, 2.4], centre=[0, 0.9, 0], trigger=True),
        component('ClipPlayer', m_Clips=[clip_file], m_PlaysAutomatically=False),
        component('YxPatternMoneyBomb_Throw', m_ObjEffect=['Explosion', 'Fuse', 'Glitter'],
                  m_ObjMoneyMesh='Body', m_ObjMoneyRenderer='Body/Dropped/Belt'),
        node('Body',
             node('Dropped', playing(clip_file, 'Drop'),
                  component('FadesNearCamera', m_GoneAt=2, m_WholeAt=4), model=bomb(), scale=0.3)),
        *(dict(effect, active=False) for effect in (coins, fuse, glitter)))
    item('MoneyBomb', 'YxItemMoneyBomb', m_PrefabThrow=template(mine))
