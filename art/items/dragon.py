"""The dragon: red, with golden wings that beat low enough to keep the road in view."""
import modelling as art
from item_kit import FOLDER, clips, export, item
from templates import (BACKWARD, FLAME, SPARK, clip, component, keys, node, particles, playing, pop,
                       puff, stars, template, wave)

RED, BELLY, GOLD = '#F5392E', '#FFE3A0', '#FFC22E'
SPIKE = art.lathe([(1, 0), (0.6, 0.55), (0.001, 1)], 6, 'z')


def paint_belly(_, normal):
    return BELLY if normal.z < -0.45 else None


def torso():
    body = art.Model('Trunk')
    body.add(
        art.loft([(-1.15, 0, 0.2, 0.26, 0.26), (-0.6, 0, 0.03, 0.5, 0.44), (0.1, 0, 0, 0.54, 0.45),
                  (0.75, 0, 0, 0.34, 0.31), (0.95, 0, 0, 0.2, 0.2)], 12, power=2), RED, paint=paint_belly)
    body.add(art.tube([(0, -0.9, 0.1), (0, -1.35, 0.3), (0, -1.6, 0.68)], 0.26, 10), RED)
    body.add(
        art.loft([(-2.6, 0, 0.78, 0.16, 0.1), (-2.35, 0, 0.8, 0.26, 0.17),
                  (-1.95, 0, 0.86, 0.38, 0.33), (-1.55, 0, 0.86, 0.34, 0.32),
                  (-1.38, 0, 0.84, 0.12, 0.12)], 12), RED, paint=paint_belly)
    body.add(art.box(0.36, 0.7, 0.1), BELLY, at=(0, -2.15, 0.56), turn=(14, 0, 0), bevel=0.04)
    body.add(art.ball(0.13, 10, 6), 'white', at=(0.27, -2.03, 1.05), mirror=True)
    body.add(art.ball(0.07, 8, 5), 'ink', at=(0.33, -2.1, 1.07), mirror=True)
    body.add(SPIKE, 'cream', at=(0.18, -1.65, 1.08), turn=(-42, 24, 0), scale=(0.11, 0.11, 0.62),
             mirror=True)
    body.add(art.tube([(0.2, -2.45, 0.8), (0.6, -2.3, 0.86), (0.85, -1.8, 0.72)], 0.025, 5), GOLD,
             mirror=True)
    for y, z in ((-1.2, 0.52), (-0.7, 0.42), (-0.25, 0.42), (0.2, 0.4), (0.62, 0.3)):
        body.add(SPIKE, GOLD, at=(0, y, z), turn=(-25, 0, 0), scale=(0.08, 0.2, 0.34))
    for y in (-0.6, 0.4):
        body.add(
            art.tube([(0.35, y, -0.15), (0.55, y + 0.1, -0.38), (0.5, y + 0.45, -0.48)],
                     lambda along: 0.19 - 0.07 * along, 8, 2), RED, mirror=True)
        body.add(art.ball(0.13, 8, 5), GOLD, at=(0.5, y + 0.5, -0.48), mirror=True)
    return body.build()


def wing(name, side):
    """A wing from the shoulder outward: skin between three fingers."""
    skin = art.Model(name)
    outline = [(0, -0.3), (0.9, -0.6), (2.0, -0.15), (1.6, 0.15), (1.65, 0.7), (1.1, 0.5),
               (0.85, 0.95), (0.45, 0.6), (0, 0.7)]
    points, faces = art.slab([(side * x, y) for x, y in outline], 0.05)
    skin.add(([(x, y, z + 0.3 * abs(x) - 0.35 * y) for x, z, y in points], faces), GOLD)

    def on_skin(x, y):
        return side * x, y, 0.3 * x - 0.35 * y + 0.02

    skin.add(
        art.tube([on_skin(*outline[k]) for k in range(3)], lambda along: 0.12 - 0.08 * along, 6),
        RED)
    for tip in (4, 6):
        skin.add(art.tube([on_skin(*outline[1]), on_skin(*outline[tip])], 0.045, 5, 1), RED)
    return skin.build(at=(0.4 * side, -0.35, 0.22))


def tail():
    part = art.Model('Tail')
    part.add(
        art.tube([(0, -0.15, 0), (0, 0.4, -0.08), (0, 0.85, -0.05), (0, 1.2, 0.12)],
                 lambda along: 0.29 - 0.22 * along, 8), RED, paint=paint_belly)
    part.add(art.ball(1, 6, 4), GOLD, at=(0, 1.3, 0.18), turn=(28, 0, 0), scale=(0.26, 0.34, 0.07))
    for y, z in ((0.25, 0.16), (0.65, 0.07)):
        part.add(SPIKE, GOLD, at=(0, y, z), turn=(-25, 0, 0), scale=(0.06, 0.15, 0.24))
    return part.build(at=(0, 0.8, 0))


def model():
    art.new_scene()
    art.bake_occlusion([torso(), wing('WingL', 1), wing('WingR', -1),
                        tail()], ground=None, strength=0.5, tint='#A0305A')
    return export('Dragon')


def flight():
    seconds = 0.6

    def beat(side):
        return dict(rotation=keys(seconds, lambda u: (0, 0, side * 24 * wave(u))))

    soaring = {
        'Dragon/Body': dict(position=keys(seconds, lambda u: (0, 0.1 * wave(u + 0.25), 0))),
        'Dragon/Body/WingL': beat(1),
        'Dragon/Body/WingR': beat(-1),
        'Dragon/Body/Tail': dict(rotation=keys(seconds, lambda u: (0, 20 * wave(u), 0)))
    }
    return clips('Dragon', idle=clip(seconds, soaring, loop=True),
                 Grow=clip(0.3, {'.': dict(scale=keys(0.3, lambda u: max(pop(u), 0.01), 6))}))


def make():
    moves = flight()
    embers = particles('Embers', SPARK, position=[0, 0, 1.5], rotation=BACKWARD, IsLoop=True,
                       Rate=45, MovesAlong=True, Source='Box', BoxSize=[4.2, 0.8,
                                                                        1], Life=[0.25, 0.4],
                       Speed=[10, 16], Size=[0.2, 0.4], Colour='#FFE24A', OtherColour='#FF7A2E')
    breath = particles('Breath', FLAME, position=[0, 0.7,
                                                  2.6], IsLoop=True, Rate=50, MovesAlong=True,
                       Source='Cone', Spread=14, Life=[0.2, 0.3], Speed=[8, 12], Size=[0.6, 0.9],
                       Colour='#FF8A1E', OtherColour='#FFE24A', SizeOverLife=[[0, 0.4], [1, 1.3]])
    change = puff('Change', 12, '#FFE9A0', '#FF8A5A',
                  stars('Sparks', 12, '#FFE24A', '#FF5A32', PlaysAutomatically=True),
                  position=[0, 0.6, 0], PlaysAutomatically=True, Radius=0.8, Life=[0.3, 0.48])
    rush = node(
        'DragonRide', component('ClipPlayer', m_Clips=[moves], m_PlaysAutomatically=False),
        component('YxPatternDragonRush', m_MeshDragon='Dragon', m_ArrayOptionalEffect=['Change']),
        node(
            'Dragon', playing(moves, 'Grow'), node('Body', embers, breath, model=model()),
            node('Shade', model=FOLDER + 'Models/RoundShadow', position=[0, -0.72, 0.3],
                 scale=[1.3, 1, 1.7]), position=[0, 0.75, 0.7], scale=0.01),
        dict(change, active=False))
    item('DragonRush', 'YxItemDragonRush', m_Prefab=template(rush))
