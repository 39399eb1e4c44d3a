"""The turtle curse: a flying shell with a propeller, and the saddled turtle that a kart turns into."""
import math

import modelling as art
import synth
from item_kit import clips, export, item, own_sound
from templates import (GLOW, RING, SPARK, STAR, burst, clip, component, flash, keys, node,
                       particles, playing, puff, stars, template, wave)

GREEN = dict(shell='#2E9E4B', plates='#7ED957', skin='#B6E36B', beam='#8CFF7A')
VIOLET = dict(shell='#5A3DB0', plates='#A98BFF', skin='#7FE3C4', beam='#C9A6FF')
HOVER_HEIGHT = 2.45    # metres above the road
LEGS = dict(LegFL=(0.62, -0.6), LegFR=(-0.62, -0.6), LegRL=(0.62, 0.55), LegRR=(-0.62, 0.55))


def add_shell(model, colours, radius, height, base):
    """A domed shell with raised plates and a pale rim."""
    arc = [math.pi / 2 * k / 5 for k in range(6)]
    dome = [(max(radius * math.cos(a), 0.001), base + height * math.sin(a)) for a in arc]
    model.add(art.lathe([(0.001, base), *dome], 18, 'z'), colours['shell'])
    model.add(art.ring(radius, 0.1 * radius, 18, 6, 'z'), 'cream', at=(0, 0, base))
    model.add(art.ball(radius * 0.92, 14, 6), '#F5D98A', at=(0, 0, base), scale=(1, 1, 0.25))
    tile = art.lathe([(0.001, -0.1), (0.33 * radius, -0.1), (0.3 * radius, 0.04),
                      (0.22 * radius, 0.08), (0.001, 0.09)], 6, 'z')
    model.add(tile, colours['plates'], at=(0, 0, base + height - 0.03))
    for position, turn in art.around(6, 0.7 * radius, base + 0.66 * height):
        model.add(tile, colours['plates'], at=position, turn=(38, 0, turn))


def flying_shell(name, colours):
    art.new_scene()
    shell = art.Model('Shell')
    add_shell(shell, colours, 0.85, 0.6, 0)
    shell.add(art.tube([(0, 0, 0.55), (0, 0, 0.9)], 0.05, 6, 1), 'steel')
    for position, _ in art.around(4, 0.8, -0.12):
        shell.add(art.ball(0.13, 8, 5), colours['beam'], at=position, material='Glow')
    blades = art.Model('Propeller')
    blades.add(art.ball(0.1, 8, 5), 'red')
    for position, turn in art.around(3, 0.38):
        blades.add(art.ball(0.36, 8, 5), 'yellow', at=position, turn=(0, 25, turn),
                   scale=(0.4, 1, 0.1))
    art.bake_occlusion([shell.build(), blades.build(at=(0, 0, 0.92))], ground=None, strength=0.5)
    return export(name)


def beam(name, colours):
    """Hoops that widen on their way down, with the road visible between them."""
    art.new_scene()
    hoops = art.Model('Hoops')
    for step in range(4):
        hoops.add(art.ring(0.45 + 0.27 * step, 0.045, 18, 4, 'z'), colours['beam'],
                  at=(0, 0, -0.35 - 0.5 * step), material='Glow')
    hoops.build()
    return export(name)


def turtle(name, colours):
    """The turtle, as large as a kart. Its head sways, so that the chase camera sees it beside the driver."""
    art.new_scene()
    body = art.Model('Shell')
    add_shell(body, colours, 0.85, 0.52, 0.33)
    body.add(art.box(0.55, 0.6, 0.1), 'red', at=(0, 0.05, 0.9), bevel=0.04)
    body.add(art.box(0.5, 0.1, 0.22), 'red', at=(0, 0.36, 1.0), bevel=0.04)
    body.add(
        art.tube([(0, 0.8, 0.28), (0, 1.1, 0.24), (0.1, 1.3, 0.36)], lambda along: 0.15 *
                 (1.05 - along), 8), colours['skin'])
    head = art.Model('Head')
    head.add(art.tube([(0, 0, 0), (0, -0.35, 0.12), (0, -0.5, 0.5)], 0.17, 8), colours['skin'])
    head.add(art.ball(0.33), colours['skin'], at=(0, -0.6, 0.65), scale=(1, 1.15, 0.9))
    head.add(art.ball(0.14, 10, 6), 'white', at=(0.18, -0.7, 0.88), mirror=True)
    head.add(art.ball(0.07, 8, 5), 'ink', at=(0.23, -0.79, 0.9), mirror=True)
    parts = [body.build(), head.build(at=(0, -0.75, 0.33))]
    for leg_name, (x, y) in LEGS.items():
        leg = art.Model(leg_name)
        foot_x = math.copysign(0.2, x)
        leg.add(art.tube([(0, 0, 0), (foot_x, 0, -0.06), (foot_x, 0, -0.28)], 0.17, 8), colours['skin'])
        leg.add(art.ball(0.22, 10, 5), colours['skin'], at=(foot_x, -0.05, -0.25),
                scale=(1, 1.2, 0.45))
        parts.append(leg.build(at=(x, y, 0.35)))
    art.bake_occlusion(parts, strength=0.55)
    return export(name)


def radar():
    """An upright circle of dashes, with a radius of 2 m."""
    art.new_scene()
    ring = art.Model('Radar')
    for k in range(14):
        turn = 2 * math.pi * k / 14
        ring.add(art.box(0.5, 0.02, 0.09), '#B6FF8C', material='Glow',
                 turn=(0, math.degrees(turn), 0), at=(2 * math.sin(turn), 0, 2 * math.cos(turn)))
    ring.build()
    return export('TurtleRadar')


def gaits():
    def gait(seconds, stride, sway):
        nodes = {
            'Body/' + leg: dict(rotation=keys(
                seconds, lambda u, sign=x * y: (math.copysign(1, sign) * stride * wave(u), 0, 0),
                8))
            for leg, (x, y) in LEGS.items()
        }
        nodes['Body'] = dict(
            rotation=keys(seconds, lambda u: (0, sway * wave(u), sway * wave(u)), 8))
        nodes['Body/Head'] = dict(rotation=keys(seconds, lambda u: (0, 38 * wave(u + 0.2), 0), 8))
        return clip(seconds, nodes, loop=True)

    return clips('Turtle', TurtleIdle=gait(2, 0, 1), TurtleDriving=gait(0.55, 38, 5),
                 TurtleBackward=gait(0.7, -30, 3))


def saucer_moves():
    """The shell's clips. It fires 1.75 s after arriving, and is gone when the turtle appears."""
    def propeller(seconds):
        turns = round(4 * seconds)
        return dict(rotation=keys(seconds, lambda u: (0, 360 * turns * u, 0), 3 * turns))

    def hovering(u):
        time = 2 * u
        drop = 3 * max(0, 1 - time / 0.4)**2 + 9 * max(0, time - 1.8)
        return 0.25 * wave(2 * u) * (1 - u), HOVER_HEIGHT + drop, 0

    return clips(
        'TurtleSaucer', UFOFly=clip(
            0.6, {
                'Saucer':
                dict(position=keys(0.6, lambda u:
                                   (0.6, 1.2 + 4 * u * u, 0.5 + 16 * u * u), 6), scale=keys(
                                       0.6, lambda u: 0.3 + 0.8 * u if u < 1 else 0.01, 6)),
                'Saucer/Propeller':
                propeller(0.6)
            }), UFOFire=clip(
                2, {
                    'Saucer':
                    dict(position=keys(2, hovering, 20), rotation=keys(
                        2, lambda u: (-28, 0, 9 * wave(3 * u)), 12), scale=keys(
                            2, lambda u: 1 if 0 < u < 1 else 0.01, 10)),
                    'Saucer/Propeller':
                    propeller(2)
                }))


def saucer(name, kind, colours, moves, stages):
    def blocked(name, size):
        return stars(name, 9, '#7DF0FF', '#FFFFFF', flash(name + 'Ring', RING, size, '#9FEFFF'),
                     position=[0, 1.6, 0])

    return template(
        node(
            name, component('ClipPlayer', m_Clips=[moves], m_PlaysAutomatically=False),
            component(kind, m_PrefabCharge='Charge', m_PrefabBeam='Beam', m_PrefabFire='Fire',
                      m_PrefabFail=['Blocked', 'Bounced'], m_FailEffectOffset=[0.15],
                      m_fBuildUpRadius=2),
            node('Saucer', *stages, model=flying_shell(name, colours), scale=0.01),
            blocked('Blocked', 3), blocked('Bounced', 4.5)))


def plain_stages():
    """Returns nodes that are activated one after another."""
    pulse = clips(
        'TurtleBeam', Pulse=clip(0.25, {'.': dict(scale=keys(0.25, lambda u: 0.75 + 0.25 * u, 1))},
                                 loop=True))
    charge = particles('Charge', SPARK, IsLoop=True, Rate=22, MovesAlong=True, Source='Sphere',
                       Radius=1.3, Life=[0.3, 0.4], Speed=[-2.5, -2], Size=[0.3, 0.5],
                       Colour=GREEN['beam'])
    hoops = node('Beam', playing(pulse, 'Pulse'), component('FadesNearCamera'),
                 model=beam('TurtleBeam', GREEN))
    fire = flash('Fire', GLOW, 4.5, GREEN['beam'], position=[0, -1.2, 0], PlaysAutomatically=True)
    return [dict(stage, active=False) for stage in (charge, hoops, fire)]


def upgraded_stages():
    """Returns particle systems that burst once each."""
    colour = VIOLET['beam']
    return [
        burst('Charge', SPARK, 20, Radius=1.6, Life=[0.6, 1], Speed=[-1.6, -1.2], Size=[0.3, 0.5],
              Colour=colour),
        burst('Beam', STAR, 30, Source='Cone', Spread=22, rotation=[90, 0, 0], Life=[0.6, 0.75],
              Speed=[1, 3.2], Size=[0.2, 0.35], Colour=colour),
        flash('Fire', GLOW, 5, colour, position=[0, -1.2, 0])
    ]


def smoke():
    plop = synth.tone(synth.sweep(620, 140, 0.35), 0.35) * synth.envelope(0.35, 0.005, 0.16)
    cloud = puff('TurtleSmoke', 14, '#FFFFFF', '#BDF2A0', Source='Dome', Radius=0.9, Drag=0.8,
                 MovesAlong=False, Life=[0.35, 0.55], Size=[0.9, 1.4], Speed=[1.5, 3],
                 DestroysWhenFinished=True)
    cloud['components'].append(own_sound('TurtlePlop', plop))
    return template(cloud)


def disguise(name, kind, colours, moves, *parts, **fields):
    return template(
        node(
            name, component('ClipPlayer', m_Clips=[moves], m_PlaysAutomatically=False),
            component(kind, m_Cockpit='Cockpit', **fields),
            node('Body', node('Cockpit', position=[0, 0.9, -0.1]), model=turtle(name, colours),
                 scale=[1, 0.8, 1]),
            node('Volume', component('SphereCollider', radius=2, trigger=True), layer=12), *parts))


def make():
    flights, walks, cloud = saucer_moves(), gaits(), smoke()
    bolt = template(
        node(
            'TurtleBolt',
            node(
                'Spark',
                component('LightningLink', m_TargetOffset=[0, 0.7, 0], m_Width=0.4, m_Swing=0.7,
                          m_Colour=VIOLET['beam']), position=[0, 0.7, 0])))
    item(
        'Turtle', 'YxItemTurtle', m_PrefabUFO=saucer('TurtleSaucer', 'YxPatternTurtleThrow', GREEN,
                                                     flights, plain_stages()),
        m_PrefabUFOUpgrade=saucer('TurtleSaucerUpgrade', 'HbPatternTurtleUFOUpgrade', VIOLET,
                                  flights, upgraded_stages()), m_PrefabTurtle=disguise(
                                      'TurtleCurse', 'YxPatternTurtle', GREEN, walks,
                                      node('Radar', model=radar(), position=[0, 0.08, 0],
                                           rotation=[90, 0, 0]), m_PrefabExplode=cloud,
                                      m_RadarEffect='Radar'),
        m_PrefabTurtleUpgrade=disguise('TurtleUpgrade', 'HbPatternTurtleUpgrade', VIOLET, walks,
                                       m_PrefabExplode=cloud, m_PrefabLightBolt=bolt))
