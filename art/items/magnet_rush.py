"""The magnet rush: an electromagnet on the target, its twin on the user's nose, and rings between them."""
import modelling as art
from item_kit import clips, export, item
from templates import BACKWARD, GLOW, clip, component, keys, node, particles, pop, stars, template

BLUE = '#3B8BFF'


def magnet():
    """An electromagnet with a red and a blue pole."""
    art.new_scene()
    bar = art.Model('Magnet')
    for side, colour in ((1, 'red'), (-1, BLUE)):
        bar.add(art.box(0.42, 0.55, 0.42), colour, at=(0, 0.28 * side, 0), bevel=0.05)
        bar.add(art.box(0.62, 0.14, 0.62), 'silver', at=(0, 0.6 * side, 0), bevel=0.05)
    for y in (-0.12, 0, 0.12):
        bar.add(art.ring(0.32, 0.055, 12, 5, 'y'), 'orange', at=(0, y, 0))
    art.bake_occlusion([bar.build()], ground=None, strength=0.4)
    return export('MagnetRush')


def beam():
    art.new_scene()
    rings = art.Model('Rings')
    for k in range(5):
        rings.add(art.ring(0.45 + 0.14 * k, 0.05, 14, 4, 'y'), at=(0, -1.2 - 1.3 * k, 0),
                  material='Flame')
    art.recolour(rings.build(), lambda at: (*art.linear('#8FE8FF')[:3], 0.9 + 0.1 * at.y))
    return export('MagnetRushBeam')


def make():
    def swell(seconds, position):
        return clip(
            seconds,
            dict(Magnet=dict(position=keys(seconds, lambda u: position, 1), scale=keys(
                seconds, lambda u: max(pop(u), 0.01), 6))))

    flight = dict(position=keys(0.4, lambda u: (0, 1.2 + 2 * u, 14 * u * u), 6),
                  scale=keys(0.4, lambda u: 0.3 + 0.7 * u, 1))
    player = component(
        'ClipPlayer', m_PlaysAutomatically=False, m_Clips=[
            clips('MagnetRush', Throw=clip(0.4, dict(Magnet=flight)), Cling=swell(0.3, (0, 1.9, 0)),
                  Lead=swell(0.3, (0, 0.9, 2.2)))
        ])
    model = magnet()

    def sparks():
        return dict(
            stars('Disapear', 12, BLUE, '#FFFFFF', position=[0, 1.5, 0], PlaysAutomatically=True,
                  Life=[0.25, 0.4]), active=False)

    streaks = particles('Streaks', GLOW, position=[0, 0, 7], rotation=BACKWARD, IsLoop=True,
                        Rate=30, MovesAlong=True, Source='Box', BoxSize=[1.4, 1.4,
                                                                         1], Life=[0.3, 0.35],
                        Speed=[18, 20], Size=[0.15, 0.25], Stretch=0.05, Colour='#8FE8FF')
    pull = node(
        'MagnetRushPull', player, node('Magnet', model=model, scale=0.01), sparks(),
        node('Beam', component('HbUVAnim'), streaks, model=beam(), position=[0, 0.9, 2]),
        node('Bumper', component('HbTargetVolume'),
             component('BoxCollider', size=[2.6, 2, 3.4], centre=[0, 0.6, 0], trigger=True)))
    thrown = node(
        'MagnetRushThrow', player,
        component('YxPatternMagnetRush', m_MagnetRushPrefab=template(pull),
                  m_DisapearEffect='Disapear', m_AnimThrow='Throw', m_AnimConnection='Cling',
                  m_AnimMagnetRush='Lead', m_fPecentOfSpeedUp=0.1),
        node('Magnet', model=model, scale=0.01), sparks())
    item('MagnetRush', 'HbItemMagnetRush', m_PrefabMagnetRush=template(thrown))
