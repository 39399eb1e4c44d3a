"""The visible triggers, each with model, effect and sound, and the types of ground.

Drivers come from +y. Models that span a road are 17 m wide; plans scale them for other widths.
"""
import math

import bpy

import modelling as art
import synth
from scenery_nature import lump
from templates import (GLOW, RING, SMOKE, SPARK, STAR, UPWARD, burst, clip, component, flash, keys,
                       node, particles, playing, puff, stars, template, wave, write)

FOLDER = 'Tracks/'
ROAD_WIDTH = 17
TRACK_OBJECT, IGNORED_BY_RAYS = 12, 2    # layers
FLAT_TURN = (90, 0, 0)    # lays an upright plate flat on the road, with its top edge pointing forward
TOWARD_DRIVER_TURN = (90, 0, 180)    # makes letters upright and readable for drivers


def export(name, *models):
    objects = [model.build() for model in models]
    art.export(f'{FOLDER}Triggers/{name}.glb')
    for obj in objects:
        bpy.data.objects.remove(obj)
    return f'{FOLDER}Triggers/{name}'


def clips(name, **named):
    write(f'{FOLDER}Triggers/{name}.clips.json', named)
    return f'{FOLDER}Triggers/{name}'


def sound(name, samples):
    synth.save('Track/' + name, samples)
    return 'Sounds/Track/' + name


def speaker(name, samples):
    return node('Sound', component('AudioSource', m_Sound=sound(name, samples)))


def box(width, length, height=3):
    return component('BoxCollider', size=[width, height, length], centre=[0, height / 2, 0],
                     trigger=True)


def trigger_component(kind='YxTrigger', **fields):
    """A trigger whose effects only play for the player's kart, because its sound is equally loud everywhere.
    JumpPad and JumpForce also show theirs for computer drivers."""
    return component(kind, m_OnlyLocal=True, m_SourceAudio='Sound', m_Particle='Burst', **fields)


def trigger(name, *parts, **fields):
    template(node(name, *parts, layer=TRACK_OBJECT, **fields), FOLDER)


def chevron(width, height, stroke, thickness=0.08):
    w = width / 2
    return art.slab([(-w, 0), (0, height), (w, 0), (w, -stroke), (0, height - stroke), (-w, -stroke)],
                    thickness)


def rising(colour, width):
    """Streaks that show from afar that karts go up here."""
    return particles('Rising', SPARK, rotation=UPWARD, IsLoop=True, Rate=2.2 * width, Source='Box',
                     BoxSize=[width, 2, 0.1], Life=[0.5, 0.8], Speed=[7, 11], Size=[0.25, 0.4],
                     Stretch=0.09, Colour=colour, OtherColour='#FFFFFF')


def dust(count, colour, other):
    """An effect that rises outside both fences, ahead of the trigger and out of the camera's way."""
    apart, source = ROAD_WIDTH + 3, dict(Source='Box', BoxSize=[0.6, 6, 0.5])
    left = puff('Left', count, colour, other, position=[-apart, 0, 0], **source)
    return puff('Burst', count, colour, other, left, position=[apart / 2, 0.5, 9], rotation=UPWARD,
                **source)


def hoop(colour):
    """An effect that opens ahead, wide enough for the camera to pass through."""
    return flash('Burst', RING, 26, colour, position=[0, 3, 20], seconds=0.6)


def gate(model, colour, word, height=7.6):
    """Two posts outside the fences, with a board and a word between them."""
    x = ROAD_WIDTH / 2 + 1.3
    for i in range(6):
        model.add(art.lathe([(0.5, 0), (0.5, (height + 3) / 6)], 8, 'z'), colour if i % 2 else 'white',
                  at=(x, 0, i * (height + 3) / 6 - 2), mirror=True)
    model.add(art.ball(0.85, 8, 6), 'yellow', at=(x, 0, height + 1.4), mirror=True)
    model.add(art.box(2 * x, 0.3, 0.35), 'white', at=(0, 0, height + 0.6))
    model.add(art.box(8.6, 0.5, 2.5), 'white', at=(0, 0, height + 0.6), bevel=0.2)
    model.add(art.box(8.1, 0.6, 2.0), colour, at=(0, 0, height + 0.6), material='Glow')
    model.add(art.lettering(word, 2.1, 0.1), 'white', at=(0, 0.34, height + 0.6), turn=TOWARD_DRIVER_TURN,
              material='Glow')


def mat(model, colour, mark, length=4):
    """A strip with chevrons, from fence to fence."""
    model.add(art.box(ROAD_WIDTH, length, 0.08), colour, at=(0, 0, 0.02), material='Glow')
    for x in (-6.3, -2.1, 2.1, 6.3):
        for y in (0.2, 1.4):
            model.add(chevron(3.2, 1.3, 0.55), mark, at=(x, y - 0.5, 0.06), turn=FLAT_TURN, material='Glow')


def whoosh(low, high, seconds):
    return synth.wind(synth.sweep(low, high, seconds), 500, seconds) * synth.envelope(
        seconds, seconds / 6, seconds / 2)


def boing(low, high, seconds=0.55):
    pitch = synth.sweep(low, high, seconds, 0.5) * (1 + 0.08 * synth.tone(24, seconds))
    return synth.tone(pitch, seconds) * synth.envelope(seconds, 0.004, 0.2)


def jump_pad():
    frame = art.Model('Frame')
    frame.add(art.ring(2.2, 0.2, 18, 6, 'z'), 'yellow', at=(0, 0, 0.08),
              paint=lambda c, n: 'red' if art.sector(c.x, c.y, 9) % 2 else None)
    skin = art.Model('Skin')
    skin.add(art.lathe([(2.1, 0.02), (1.5, 0.12), (0.8, 0.17), (0.001, 0.19)], 18, 'z'), 'blue',
             material='Glow', paint=lambda c, n: ('white', 'Glow') if 0.8 < c.length < 1.5 else None)
    arrows = art.Model('Arrows')
    for i, colour in enumerate(('yellow', 'orange', 'red')):
        arrows.add(chevron(2.2, 0.9, 0.4), colour, at=(0, 0, 3 + 0.75 * i), material='Glow')
    moves = clips(
        'JumpPad',
        Bounce=clip(0.5, {'Skin': dict(scale=keys(0.5, lambda u: (1, 1 + 6 * (1 - u) * abs(wave(u)), 1)))}),
        Bob=clip(1, {'Arrows': dict(position=keys(1, lambda u: (0, 0.3 * wave(u), 0)))}, True))
    trigger(
        'JumpPad', box(4.4, 4.4, 1.5), trigger_component('HbTriggerJump', m_JumpHeight=4, m_Animation='Spring'),
        node('Spring',
             component('ClipPlayer', m_Clips=[moves], m_Default='Bounce', m_PlaysAutomatically=False),
             model=export('JumpPad', frame, skin)),
        node('Sign', playing(moves, 'Bob'), model=export('JumpArrows', arrows)),
        rising('#8FD8FF', 3), stars('Burst', 18, '#FFE14D', '#8FD8FF'),
        speaker('Jump', boing(160, 620)))


def launch_sound():
    return boing(110, 480, 0.7) + 0.4 * whoosh(500, 2400, 0.7)


def launch_strip():
    model = art.Model('Strip')
    mat(model, 'orange', 'white')
    for i in range(3):
        model.add(chevron(2.4, 1, 0.5, 0.3), 'orange' if i % 2 else 'yellow',
                  at=(ROAD_WIDTH / 2 + 1.6, 0, 2.4 + 0.9 * i), material='Glow', mirror=True)
    model.add(art.box(0.3, 0.2, 6), 'white', at=(ROAD_WIDTH / 2 + 1.6, -0.2, 1.5), mirror=True)
    trigger('JumpForce', box(ROAD_WIDTH + 2, 4, 2), trigger_component('HbTriggerJumpForce'), rising('#FFB648', 15),
            stars('Burst', 24, '#FFE14D', '#FF9A2E'), speaker('Launch', launch_sound),
            node('Look', model=export('JumpForce', model)))


def boom():
    return synth.mix(1.4, [(0, synth.thump(220, 50, 0.6, 0.2)), (0.02, 0.6 * whoosh(400, 3000, 1.3))])


def jump_target():
    model = art.Model('Catapult')
    mat(model, 'red', 'yellow')
    gate(model, 'red', 'LIFT OFF', 9.5)
    trigger('JumpTarget', box(ROAD_WIDTH + 4, 4, 7), component('YxTriggerJumpTargets'), trigger_component(),
            rising('#FF7A59', 15), dust(11, '#FFFFFF', '#FFD9B8'), speaker('LiftOff', boom),
            node('Look', model=export('JumpTarget', model)))


def glide_sound():
    return synth.mix(2.2, [(0, whoosh(300, 1600, 2.2)), (0.1, 0.5 * synth.tune([72, 76, 79, 84], 0.09))])


def glide():
    model = art.Model('Updraught')
    mat(model, 'teal', 'white')
    gate(model, 'teal', 'GLIDE', 10.5)
    for i in range(4):    # the feathers of the wings on the sign
        feather = [(0, -0.3), (4.4 - 0.7 * i, 0.1), (4.8 - 0.7 * i, 0.6), (0, 0.4)]
        model.add(art.slab(feather, 0.2), 'white', at=(4.2, 0.2, 11.9 - 0.5 * i), turn=(0, 9 * i - 22, 0),
                  material='Glow', mirror=True)
    trigger('Glide', box(ROAD_WIDTH + 4, 4, 7), component('YxTriggerBeautyOfParagliding'), trigger_component(),
            rising('#B8FFF0', 16), hoop('#B8FFF0'), speaker('Glide', glide_sound),
            node('Look', model=export('Glide', model)))


def auto_drive():
    """The auto-drive doesn't change the speed of cars that are off the road's centre, so slow cars get a push just
    before it. The first push lies as far before it as a fast car moves in one physics step. The others
    are for cars that stopped between the first and the auto-drive."""
    model = art.Model('Pilot')
    mat(model, 'violet', 'white')
    gate(model, 'violet', 'AUTO')
    volume = box(ROAD_WIDTH + 2, 3, 5)
    push = component('HbTriggerJumpForce', m_JumpHeight=0, m_Force=30, m_ForceEnableSpeedKMPerHour=100)
    pushes = [
        node('Push', volume, push, layer=TRACK_OBJECT, position=[0, 0, -ahead])
        for ahead in (0.6, 0.1, 0.03)
    ]
    trigger('AutoDrive', volume, trigger_component('HbTriggerAutoDrive'), *pushes, hoop('#C9A6FF'),
            speaker('AutoDrive', synth.tune([67, 74, 79], 0.08)),
            node('Look', model=export('AutoDrive', model)))


def disc(colour, glow):
    """A lens with stripes that spiral toward its middle."""
    points, faces = art.lathe([(r, side * 0.1 * (3.3 - r)) for side, radii in (
        (1, (0.001, 0.8, 1.6, 2.4, 3.3)), (-1, (2.4, 1.6, 0.8, 0.001))) for r in radii], 12, 'y')

    def twisted(x, y, z):
        angle = 0.55 * math.hypot(x, z)
        return x * math.cos(angle) - z * math.sin(angle), y, x * math.sin(angle) + z * math.cos(angle)

    def stripe(centre, _):
        angle = math.atan2(centre.z, centre.x) - 0.55 * math.hypot(centre.x, centre.z)
        return (colour, glow, 'white')[int(angle % (2 * math.pi) / (math.pi / 6)) % 3], 'Glow'

    whirl = art.Model('Whirl')
    whirl.add(([twisted(*point) for point in points], faces), colour, material='Glow', paint=stripe)
    return whirl


def stone_ring(colour):
    ring = art.Model('Ring')
    for i in range(14):
        turn = 2 * math.pi * i / 14
        ring.add(art.box(1.6, 1, 0.9), 'yellow' if i % 2 else colour,
                 at=(3.6 * math.sin(turn), 0, 3.6 * math.cos(turn)), turn=(0, 360 * i / 14, 0),
                 bevel=0.12)
    return ring


def portal_sound():
    return synth.mix(1.1, [(0, synth.tone(synth.sweep(900, 120, 0.3), 0.3) * synth.envelope(0.3, 0.01, 0.3)),
                           (0.2, boing(200, 1500, 0.8)), (0.1, 0.4 * whoosh(600, 3500, 0.9))])


def portals():
    """The portals. The exit is an open ring behind the point where cars appear, so that it hides nothing."""
    clip_file = clips('Portal', Turn=clip(2, {'Whirl': dict(rotation=keys(2, lambda u: (0, 0, 360 * u), 4))},
                                          True))

    def motes(colour):
        return particles('Motes', STAR, IsLoop=True, Rate=14, Source='Sphere', Radius=3.5,
                         Life=[0.6, 1.1], Speed=[0.3, 1.2], Size=[0.3, 0.6], Colour=colour)

    trigger('Portal', component('SphereCollider', radius=2.6, centre=[0, 1, 0], trigger=True),
            trigger_component('HbTriggerPotal'), flash('Burst', GLOW, 14, '#C9A6FF'), speaker('Portal', portal_sound),
            node('Look', playing(clip_file, 'Turn'), motes('#E0C8FF'), position=[0, 2.4, 0],
                 model=export('Portal', stone_ring('violet'), disc('violet', 'sky'))))
    template(
        node('PortalExit', node('Look', motes('#B8FFF0'), position=[0, 2.4, -1], scale=1.25,
                                model=export('PortalExit', stone_ring('teal')))), FOLDER)


def crush_sound():
    return synth.mix(0.9, [(0, synth.thump(140, 38, 0.9, 0.3)), (0, 2 * synth.clatter(700, 600, 0.6, 0.15))])


def rock(radius=1.9, reach=22, seconds=8):
    """A rock that rolls up and down the road, `reach` metres each way."""
    stone = art.Model('Stone')
    stone.add(lump(radius, 5, 12, 8, 0.06), '#B9805A',
              paint=lambda c, n: '#8A5636' if math.sin(3 * c.y + 2 * c.z) > 0.6 else None)
    roll = clips(
        'Rock',
        Roll=clip(
            seconds, {
                'Ball': dict(position=keys(seconds, lambda u: (0, radius, reach * wave(u)), 48)),
                'Stone': dict(
                    rotation=keys(seconds, lambda u: (math.degrees(reach * wave(u) / radius), 0, 0), 96))
            }, True))
    trigger(
        'Rock', playing(roll, 'Roll'),
        node(
            'Ball', component('RigidBody', kinematic=True, useGravity=False),
            component('SphereCollider', radius=radius),
            component('HbTriggerRock', m_SourceAudio='Sound', m_FlattenTime=1.5,
                      m_PrefabRockHit='Items/Patterns/RockHit'), speaker('Rock', crush_sound),
            node('Look', model=export('Rock', stone)),
            particles('Dust', SMOKE, position=[0, -radius + 0.3, 0], IsLoop=True, Rate=14,
                      Source='Sphere', Radius=0.8, Life=[0.6, 1], Speed=[0.5, 1.5], Size=[1.2, 2],
                      Colour='#F0C890AA', fade=0.2), layer=TRACK_OBJECT, position=[0, radius, 0]))


def crack():
    return synth.mix(0.5, [(0, synth.thump(300, 110, 0.2, 0.05))] +
                     [(0.045 * i, synth.clatter(900 + 330 * (i * 3 % 5), 250, 0.2, 0.035) * 2 / (1 + i / 2))
                      for i in range(7)])


def crate(size=1.5):
    model = art.Model('Crate')
    model.add(art.box(size, size, size), '#E8B070', at=(0, 0, size / 2))
    for a in (-1, 1):
        edge = a * size / 2
        for z in (0.1, size - 0.1):
            model.add(art.box(size + 0.1, 0.14, 0.22), '#A86B3C', at=(0, edge, z))
            model.add(art.box(0.14, size + 0.1, 0.22), '#A86B3C', at=(edge, 0, z))
        model.add(art.box(0.22, 0.22, size), '#A86B3C', at=(size / 2 - 0.03, edge, size / 2), mirror=True)
        model.add(art.box(size * 1.25, 0.1, 0.2), '#C98A4E', at=(0, edge, size / 2), turn=(0, 45, 0))
    pieces = burst('CratePieces', SPARK, 22, puff('Dust', 6, '#F4E0BC', '#E8B070', PlaysAutomatically=True),
                   PlaysAutomatically=True, DestroysWhenFinished=True, MovesAlong=False, Radius=0.8,
                   Life=[0.6, 1], Speed=[5, 11], Size=[0.5, 0.9], Angle=[0, 360], Spin=[-600, 600],
                   Gravity=16, Drag=0.6, Colour='#E8B070', OtherColour='#A86B3C')
    pieces['components'][0]['m_Materials'] = [splinter()]
    trigger('Crate', box(size, size, size),
            component('HbTriggerBoxCrash', m_Loop=True, m_SpawnDelay=8,
                      m_EffectObject=template(pieces, FOLDER + 'Triggers/'),
                      m_ClipCrashSound=sound('Crate', crack)),
            node('Look', model=export('Crate', model)))


def splinter():
    """Square particles, made without a texture."""
    write(FOLDER + 'Triggers/Splinter.material', dict(shader='Particle'))
    return FOLDER + 'Triggers/Splinter'


def squelch_sound():
    return boing(330, 70, 0.4) + synth.clatter(500, 300, 0.4, 0.1)


def tar():
    """A puddle behind a row of warning cones."""
    model = art.Model('Tar')
    for i, (x, y, radius) in enumerate(((0, 0, 1.9), (0.5, 1.7, 1.4), (-0.4, -1.8, 1.5))):
        model.add(art.lathe([(radius, 0), (radius * 0.85, 0.07 + 0.005 * i), (0.001, 0.08 + 0.005 * i)], 12,
                            'z'), 'ink', at=(x, y, 0))
        model.add(art.ball(0.3, 8, 5), 'wall', at=(x + 0.4, y, 0.05))
    for x in (-1.6, 0, 1.6):
        model.add(art.lathe([(0.42, 0), (0.3, 0.08), (0.22, 0.4), (0.15, 0.65), (0.04, 1.05)], 8, 'z'),
                  'orange', at=(x, 3.2, 0), paint=lambda c, n: 'white' if 0.4 < c.z < 0.65 else None)
    trigger('Tar', box(4, 6, 1.5), trigger_component('HbTriggerSlowDownInstant', m_SlowDownPercent=0.4),
            puff('Burst', 12, '#20243F', '#434863'), speaker('Tar', squelch_sound),
            node('Look', model=export('Tar', model)))


def shake_strip():
    model = art.Model('Ribs')
    for y in (-1.2, 0, 1.2):
        for i in range(10):
            model.add(art.box(ROAD_WIDTH / 10, 0.7, 0.16, 0.8), 'ink' if i % 2 else 'yellow',
                      at=((i - 4.5) * ROAD_WIDTH / 10, y, 0.05))
    rattle = synth.mix(0.4, [(0.055 * i, synth.thump(190, 70, 0.12, 0.03)) for i in range(5)])
    trigger('ShakeStrip', box(ROAD_WIDTH + 2, 3, 1.5), component('HbTriggerCameraShake', m_ShakeStr=0.6),
            trigger_component(), dust(6, '#F4E0BC', '#FFFFFF'), speaker('Ribs', rattle),
            node('Look', model=export('ShakeStrip', model)))


def speed_signs():
    """Boards beside a speed zone. A limit has a red rim; a fixed speed is blue."""
    for name, rim, face, ink, number in (('LimitSign', 'red', 'white', 'ink', '110'),
                                         ('ForcedSign', 'white', 'blue', 'white', '200')):
        model = art.Model('Sign')
        model.add(art.box(0.25, 0.25, 6), 'silver', at=(0, -0.2, 1))
        model.add(art.lathe([(0.001, -0.1), (1.7, -0.1), (1.7, 0.1), (0.001, 0.1)], 18, 'y'), rim,
                  at=(0, 0, 4.4), material='Glow')
        model.add(art.lathe([(0.001, 0), (1.32, 0), (1.32, 0.14), (0.001, 0.14)], 18, 'y'), face,
                  at=(0, 0, 4.4), material='Glow')
        model.add(art.lettering(number, 1.4, 0.06), ink, at=(0, 0.17, 4.4), turn=TOWARD_DRIVER_TURN,
                  material='Glow')
        template(node(name, model=export(name, model)), FOLDER)


GROUND_TYPES = dict(
    Sand=('SAND', dict(MAX_SPEED_DOWN=12, SLIP_UP=15)),
    Stone=('STONE', dict(SLIP_DOWN=10, CAMERA_SHAKE=0.03)),
    Grass=('GRASS', dict(MAX_SPEED_DOWN=25, ACC_SPEED_DOWN=25)),
    Water=('SHALLOWWATER', dict(MAX_SPEED_DOWN=8, SLIP_UP=20)),
    Suction=('INHALATION', dict(MAX_SPEED_UP=15, ACC_SPEED_UP=80, DRIVE_GRAVITY=30)),
    Gauge=(None, dict(NITRO_RECOVERY_UP=0.4)),
)
# These changes are absolute values. All others are percentages.
ABSOLUTE = ('CAMERA_SHAKE', 'DRIVE_GRAVITY', 'NITRO_RECOVERY_UP')


def ground_volumes():
    for name, (state, changes) in GROUND_TYPES.items():
        listed = [
            dict(PhysicElement=what, PhysicVarType='ABSOLUTE' if what in ABSOLUTE else 'PERCENT',
                 PhysicVar=amount) for what, amount in changes.items()
        ]
        record = dict(ListRoadProperty=[state] if state else [], ListVariableProperty=listed)
        template(node(name, component('YxOtherRoadPlane', m_TrackProperty=record), layer=IGNORED_BY_RAYS),
                 FOLDER + 'Ground/')


def make():
    art.new_scene()
    for part in (jump_pad, launch_strip, jump_target, glide, auto_drive, portals, rock, crate, tar,
                 shake_strip, speed_signs, ground_volumes):
        part()
