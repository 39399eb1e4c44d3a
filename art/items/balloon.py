"""A dotted balloon on a string. It leans to the side, so that the road stays in view."""
import math

import modelling as art
from item_kit import clips, export, item
from templates import clip, component, keys, node, pop, stars, template, wave

MIDDLE = (0.55, 0.25, 0.72)    # the balloon's centre, relative to the model's origin


def balloon(name, colour):
    art.new_scene()
    x, y, z = MIDDLE
    balloon_model = art.Model('Balloon')
    skin = art.curve([(0.001, -0.4), (0.13, -0.3), (0.28, -0.08), (0.31, 0.1), (0.21, 0.28),
                      (0.001, 0.35)], 2)
    balloon_model.add(art.lathe([(max(r, 0.001), h) for r, h in skin], 14, 'z'), colour, at=MIDDLE)
    balloon_model.add(art.lathe([(0.001, -0.38), (0.07, -0.47), (0.001, -0.47)], 8, 'z'), colour, at=MIDDLE)
    for radius, height, shift in ((0.29, 0.13, 0), (0.255, -0.1, 36)):
        for k in range(5):
            turn = 72 * k + shift
            balloon_model.add(
                art.ball(0.065, 8, 4), 'white', scale=(1, 0.35, 1), turn=(0, 0, turn),
                at=(x + radius * math.sin(math.radians(turn)),
                    y - radius * math.cos(math.radians(turn)), z + height))
    balloon_model.add(art.tube([(0, 0, -0.2), (0.3, 0.15, -0.08), (x, y, z - 0.45)], 0.014, 4), 'white')
    balloon_model.build()
    return export(name)


def moves():
    def sway(u):
        return 7 * wave(2 * u), 0, 9 * wave(u)

    return clips(
        'Ballon', Start=clip(0.4, dict(Body=dict(scale=keys(0.4, lambda u: max(pop(u), 0.01), 8)))),
        Idle=clip(1.6, dict(Body=dict(rotation=keys(1.6, sway, 16))), loop=True),
        Boom=clip(0.12,
                  dict(Body=dict(scale=keys(0.12, lambda u: 1 + 0.6 * u if u < 1 else 0.001, 3)))),
        End=clip(
            1.2,
            dict(Body=dict(position=keys(1.2, lambda u: (0.3 * wave(2 * u), 4 * u * u, -u)),
                           scale=keys(1.2, lambda u: max(1 - u * u, 0.001), 6)))))


def floating(name, colour, clip_file):
    x, y, z = MIDDLE
    shreds = stars('Shreds', 16, colour, '#FFFFFF', position=[-x, z, -y], PlaysAutomatically=True,
                   Speed=[2, 5], Size=[0.15, 0.3])
    # The player's own balloon is usually 3.9 m from the camera, so it stays opaque.
    fading = component('FadesNearCamera', m_GoneAt=2, m_WholeAt=3.5)
    return template(
        node(
            name, component('ClipPlayer', m_Clips=[clip_file], m_PlaysAutomatically=False),
            component('YxPatternBallon', m_AnimStart='Start', m_AnimIdle='Idle', m_AnimBoom='Boom',
                      m_AnimEnd='End', m_BoomEffect='Shreds'),
            node('Body', fading, model=balloon(name, colour)),
            dict(shreds, active=False)))


def make():
    clip_file = moves()
    item('Ballon', 'YxItemBallon', m_PrefabBallon=floating('BallonFloating', '#FF4F8B', clip_file),
         m_PrefabBallonUpgrade=floating('BallonUpgrade', '#FFC21F', clip_file))
