"""The hammer: a squeaky fairground mallet. Its upgraded twin is violet and gold, and cracks the player's view."""
import math

import numpy as np

import modelling as art
import png
import synth
from item_kit import FOLDER, clips, export, item, own_sound, particle_material
from templates import RING, clip, component, flash, keys, node, puff, stars, template

HANDLE = 1.9    # metres from the grip to the middle of the head
GRIP = (HANDLE, 1.4, 0)    # position of the mallet's grip, relative to the struck kart


def mallet(name, bellows, caps):
    """The mallet, standing on its grip. It can strike to either side."""
    art.new_scene()
    tool = art.Model('Mallet')
    folds = [(0.5 if k % 2 else 0.4, 0.24 + 0.09 * k) for k in range(6)]
    head = dict(at=(0, 0, HANDLE))
    tool.add(art.lathe([(0.001, 0.2), *folds, (0.001, 0.7)], 16), bellows, mirror=True, **head)
    tool.add(art.lathe([(0.001, 0.68), (0.55, 0.68), (0.57, 0.8), (0.45, 0.88), (0.001, 0.9)], 16),
             caps, mirror=True, **head)
    tool.add(art.lathe([(0.001, -0.26), (0.52, -0.26), (0.52, 0.26), (0.001, 0.26)], 16), caps,
             bevel=0.04, **head)
    for side in (-0.52, 0.52):
        tool.add(art.gem(art.star(0.22), 0.08), 'white', at=(0, side, HANDLE))
    bands = [0.3 * k for k in range(1, 6)]
    tool.add(art.lathe([(0.001, 0), (0.1, 0), (0.1, HANDLE), (0.001, HANDLE)], 10, 'z'), 'white',
             cuts=[((0, 0, z), (0, 0, 1)) for z in bands], paint=lambda at, _: 'blue'
             if int(at.z / 0.3) % 2 else None)
    tool.add(art.ball(0.17, 10, 6), caps)
    art.bake_occlusion([tool.build()], ground=None, strength=0.5)
    return export(name)


def moves(name, fly, smash, fail, blow_time):
    """The hammer's clips. The blow falls 0.85 s before the end of the clip, just after the game checks the target's
    guard."""
    def clip_of_poses(seconds, *poses):
        """Each pose is (time, position of the grip, swing in degrees, size)."""
        return clip(
            seconds,
            dict(Arm=dict(position=[[time, *position] for time, position, _, _ in poses], rotation=[
                [time, 0, 0, swing] for time, _, swing, _ in poses
            ], scale=[[time, size, size, size] for time, _, _, size in poses])))

    def timed(*poses):
        return [(round(time, 3), *rest) for time, *rest in poses]

    high, away = (HANDLE, 2.6, 0), (4.5, 3.2, 0)
    flight = dict(position=keys(0.6, lambda u: (0.7, 1.1 + 4.5 * u * u, 0.5 + 16 * u * u),
                                6), rotation=keys(0.6, lambda u: (540 * u, 0, 0), 9),
                  scale=keys(0.6, lambda u: 0.3 + 0.5 * u if u < 1 else 0.01, 6))
    return clips(
        name, **{
            fly:
            clip(0.6, dict(Arm=flight)),
            smash:
            clip_of_poses(
                round(blow_time + 0.85, 3),
                *timed((0, high, 30, 0.01), (0.2, GRIP, 35, 1.08), (0.35, GRIP, 45, 1),
                       (0.55, GRIP, 25, 1), (0.7, GRIP, 42, 1), (blow_time - 0.2, GRIP, -25, 1.1),
                       (blow_time - 0.12, GRIP, -20, 1.1), (blow_time - 0.05, GRIP, 55, 1.1),
                       (blow_time, GRIP, 90, 1.15), (blow_time + 0.12, GRIP, 88, 1), (blow_time + 0.3, GRIP, 5, 1),
                       (blow_time + 0.55, GRIP, -10, 0.9), (blow_time + 0.8, high, -30, 0.01))),
            fail:
            clip_of_poses(0.7, (0, GRIP, 55, 1.1), (0.15, (2.6, 1.9, 0), -30, 1),
                          (0.35, (3.5, 2.7, 0), -150, 0.8), (0.65, away, -300, 0.01))
        })


def smash():
    bonk = synth.mix(0.6, [
        (0, synth.thump(260, 70, 0.5, 0.12)),
        (0.03, 0.5 * synth.tone(synth.sweep(900, 1700, 0.22), 0.22) * synth.envelope(0.22, 0.01, 0.15))
    ])
    low = dict(position=[0, 0.6, 0])
    blow = stars(
        'HammerSmash', 16, '#FFE24A', '#FF7A59',
        flash('Ring', RING, 5, '#FFFFFF', **low, MovesAlong=False),
        puff('Dust', 9, '#FFF6E4', '#E8D5B5', Source='Dome', Radius=0.9, MovesAlong=False,
             Life=[0.4, 0.6], Size=[0.7, 1.1], Drag=1), Source='Dome', Radius=0.8, MovesAlong=False,
        Drag=0.8, DestroysWhenFinished=True)
    blow['components'].append(own_sound('HammerSmash', bonk))
    return template(blow)


def thrown(name, kind, model, clip_file, effect):
    def impact_stars(name, colour):
        return stars(name, 14, colour, '#FFFFFF', flash(name + 'Ring', RING, 3.5, colour),
                     position=[0.3, 1.8, 0])

    return template(
        node(
            name, component('ClipPlayer', m_Clips=[clip_file], m_PlaysAutomatically=False),
            component(kind, m_EffectSmash=effect, m_EffectGuardFail=['Blocked'],
                      m_EffectGodShieldFail=['Blessed'], m_EffectFailTimeOffset=0),
            node('Arm', model=model, scale=0.01), impact_stars('Blocked', '#7DF0FF'),
            impact_stars('Blessed', '#FFE24A')))


def cracked_glass(width=1024, height=576):
    """Draws two stars of cracks in opposite corners, keeping the road in the middle visible."""
    random = np.random.default_rng(3)
    x, y = np.meshgrid(np.arange(width) / height, np.arange(height) / height)
    alpha = np.zeros_like(x)

    def crack(a, b, thickness):
        along = b - a
        share = np.clip(((x - a[0]) * along[0] + (y - a[1]) * along[1]) / along.dot(along), 0, 1)
        away = np.hypot(x - a[0] - share * along[0], y - a[1] - share * along[1])
        np.maximum(alpha, 0.9 * np.clip(1.5 - away / thickness, 0, 1), out=alpha)

    for middle, size in (((0.36, 0.3), 0.5), ((1.5, 0.66), 0.36)):
        angles = (np.arange(11) + random.uniform(-0.3, 0.3, 11)) * 2 * math.pi / 11
        rings = [[
            middle + size * reach * random.uniform(0.8, 1.2) *
            np.array([math.cos(bent), math.sin(bent)])
            for bent in angles + random.uniform(-0.1, 0.1, 11)
        ] for reach in (0.02, 0.16, 0.38, 0.65, 1)]
        for ring, (inner, outer) in enumerate(zip(rings, rings[1:])):
            for k in range(11):
                crack(inner[k], outer[k], 0.003 - 0.0006 * ring)
                if random.random() < 1 - 0.33 * ring:
                    crack(outer[k], outer[k - 1], 0.0016)
        np.maximum(alpha, 0.6 * np.exp(-(np.hypot(x - middle[0], y - middle[1]) / size * 6)**2),
                   out=alpha)
    pixels = np.dstack([np.ones_like(alpha)] * 3 + [alpha])
    png.write(FOLDER + 'Materials/HammerCracks', (pixels * 255 + 0.5).astype(np.uint8))
    particle_material('HammerCrash', FOLDER + 'Materials/HammerCracks')


def make():
    effect = smash()
    plain = thrown('HammerThrow', 'YxPatternHammer', mallet('Hammer', 'red', 'yellow'),
                   moves('Hammer', 'HammerFlyF1', 'HammerSmashF1', 'HammerFailF1', 1.15), effect)
    golden = thrown('HammerUpgrade', 'YxPatternHammerUpgrade',
                    mallet('HammerUpgrade', '#FFC21F', 'violet'),
                    moves('HammerUpgrade', 'HammerFlyF2', 'HammerSmashF2', 'HammerFail2', 1.38),
                    effect)
    item('Hammer', 'YxItemHammer', m_PrefabHammer=plain, m_PrefabHammerUpgrade=golden)
    cracked_glass()
