"""The thunder: a sulky cloud over each victim, a yellow bolt, and sparks that stay. The strong one is blue."""
import modelling as art
from curse_kit import (HIDDEN_SCALE, OVERHEAD_HEIGHT, bolt, carrier, flickering_bolts, grown, moves, inactive,
                       one_shot_effect, ramp)
from item_kit import FOLDER, clips, export, item, own_sound
from synth import clatter, envelope, mix, noise, thump
from templates import (GLOW, SMOKE, SPARK, UPWARD, component, flash, node, particles, playing,
                       stars, template, wave, write)

YELLOW, BLUE = '#FFD21F', '#58C8FF'
# Length of the clip Start, and the fraction of it after which the lightning strikes.
START_SECONDS = 1.6
STRIKE_FRACTION = 0.43


def flash_sign():
    art.new_scene()
    sign = art.Model('Flash')
    outline = [(-0.1, 0.8), (0.42, 0.8), (0.16, 0.2), (0.5, 0.2), (-0.28, -0.85), (-0.08, -0.1),
               (-0.44, -0.1)]
    sign.add(art.slab(outline, 0.18), material='Glow', paint=lambda _, normal: '#FFE24A'
             if abs(normal.y) > 0.5 else '#F59A1B')
    sign.build()
    return export('ThunderSign')


def cloud():
    """The cloud, 2.7 m wide, glaring at the drivers behind it."""
    art.new_scene()
    body = art.Model('Cloud')
    for x, y, z, size in ((0, 0, 0.2, 0.62), (0.62, 0.05, 0.05, 0.46), (-0.66, 0, 0.08, 0.5),
                          (1.04, 0, -0.06, 0.3), (-1.08, 0.05, -0.06, 0.3), (0.3, -0.45, 0, 0.45),
                          (-0.35, -0.42, 0, 0.42)):
        body.add(art.ball(size, 12, 7), '#6B6C9E', at=(x, y, z), scale=(1, 1, 0.8))
    body.add(art.ball(0.13, 8, 5), YELLOW, at=(0.23, 0.54, 0.1), scale=(1.1, 0.6, 1),
             material='Glow', mirror=True)
    body.add(art.box(0.36, 0.12, 0.09), 'ink', at=(0.23, 0.58, 0.22), turn=(0, -22, 0), mirror=True)
    art.bake_occlusion([body.build()], ground=None, strength=0.6, tint='#33305E')
    return export('ThunderCloud')


def crack(seconds):
    rumble = noise(seconds, (70, 60), (220, 120, 0.4)) * envelope(seconds, 0.03, 0.3 * seconds)
    snaps = [(at, 2.5 * clatter(3200, 2600, 0.2, 0.03)) for at in (0, 0.035, 0.09)]
    return mix(seconds, [*snaps, (0, thump(260, 45)), (0.05, 0.45 * rumble)])


def strike(colour, top, width):
    return [
        bolt('Main', (0, top, 0), (0, 0.9, 0), width, colour, Bends=5, Swing=0.32),
        bolt('Left', (-0.5, top, 0), (-0.9, 0.1, 0.3), width / 2, colour, Bends=6, Swing=0.28),
        bolt('Right', (0.5, top, 0), (0.9, 0.1, -0.3), width / 2, colour, Bends=6, Swing=0.28)
    ]


def impact(colour, **fields):
    middle = dict(position=[0, 0.8, 0], **fields)
    return stars('Impact', 16, colour, '#FFFFFF',
                 flash('Glare', GLOW, 4.5, colour, seconds=0.25, **fields), **middle)


def plain(model):
    def state(seconds, size, bolts, loop=False):
        return moves(seconds, loop, 40, Cloud=dict(scale=size), Lightning=dict(scale=bolts))

    states = clips(
        'Thunder',
        Start=state(START_SECONDS,
                    lambda u: grown(ramp(u, 0, 0.2)) * (1 + 0.06 * wave(8 * u) * (u < STRIKE_FRACTION)),
                    lambda u: 1 if STRIKE_FRACTION - 0.01 < u < 0.85 else HIDDEN_SCALE),
        Loop=state(1, lambda u: 1, lambda u: HIDDEN_SCALE, True),
        End=state(0.3, lambda u: grown(1 - u), lambda u: HIDDEN_SCALE))
    return template(
        node('ThunderBolt', component('StatePlayer', m_Clips=states),
             component('YxPatternThunder', m_ArrayLightening=['Lightning']),
             node('Cloud', model=model, position=[0, OVERHEAD_HEIGHT, 0], scale=HIDDEN_SCALE),
             node('Lightning', *strike(YELLOW, OVERHEAD_HEIGHT, 0.42), scale=HIDDEN_SCALE)))


def shock():
    return template(
        node('ThunderShock', component('YxPatternThunderHit', m_ArrayElectronicShock=['Arcs']),
             own_sound('ThunderCrack', lambda: crack(1.3), 0.5),
             impact(YELLOW, PlaysAutomatically=True), inactive(flickering_bolts('Arcs', YELLOW))))


def upgraded(model):
    gathering = clips('ThunderUpgrade', Gather=moves(0.6, itself=dict(scale=grown)),
                      Stay=moves(0.1, count=1, itself=dict(scale=lambda u: 1)))
    front = [
        node(f'Cloud{k}', model=model, position=position, scale=size)
        for k, (position, size) in enumerate((([0, 0.3, 0], 1.5), ([-2.2, 0.1, 0.8], 1.1),
                                              ([2.2, 0.1, 0.8], 1.1)))
    ]
    rain = particles('Rain', SPARK, rotation=[90, 0, 0], IsLoop=True, PlaysAutomatically=False,
                     Rate=50, MovesAlong=True, Source='Box', BoxSize=[5, 1.5, 0.1], Life=[0.3, 0.3],
                     Speed=[9, 11], Size=[0.15, 0.2], Stretch=0.06, Colour='#BFE6FF')
    # Darkens the whole screen. A dimmer sun wouldn't affect the sky and the unlit surfaces.
    write(f'{FOLDER}Materials/ThunderDusk.material', dict(shader='Particle'))
    dusk = component('ScreenPicture', m_Materials=[f'{FOLDER}Materials/ThunderDusk'],
                     m_Colour='#14143C26')
    return template(
        node(
            'ThunderUpgrade',
            component('HbPatternThunderUpgrade', m_ArrayCloud=['Clouds'],
                      m_ArrayLightening=['Lightning'], m_ArrayElectronicShock=['Arcs'],
                      m_ArrayOptionalEffect=['Impact']),
            node('Clouds', playing(gathering, 'Gather'), dusk, *front, rain, position=[0, 3.1, 0]),
            node('Lightning', playing(gathering, 'Stay'), *strike(BLUE, 3.1, 0.75), impact(BLUE)),
            node('Arcs', playing(gathering, 'Stay'), flickering_bolts('Arc', BLUE, 6))))


def upgraded_hit():
    soot = particles('Soot', SMOKE, position=[0, 1.1, 0], rotation=UPWARD, IsLoop=True, Rate=8,
                     Source='Cone', Life=[0.5, 0.8], Speed=[1.5, 2.5], Size=[0.4, 0.6],
                     Colour='#3F3A5490', fade=0.3)
    restore = one_shot_effect('ThunderRestore',
                              stars('Sparks', 14, BLUE, '#FFFFFF', Source='Dome', MovesAlong=False))
    return template(
        node('ThunderUpgradeHit',
             component('HbPatternThunderUpgradeHit', m_PrefabRestoreEffect=restore),
             own_sound('ThunderUpgradeCrack', lambda: crack(2.4), 0.9), soot))


def make():
    model = cloud()
    item('Thunder', 'YxItemThunder', m_Prefab=plain(model), m_PrefabHit=shock(),
         m_PrefabThrow=carrier('ThunderThrow', 'YxPatternThunderThrow', flash_sign(), 1, YELLOW),
         m_PrefabUpgrade=upgraded(model), m_PrefabPatternThunderUpgradeHit=upgraded_hit())
