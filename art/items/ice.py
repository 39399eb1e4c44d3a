"""The ice: a spiky ball, the frozen patch it leaves, the crystals on karts that drive into it, and related effects."""
import math
import random

import numpy as np

import modelling as art
import png
from curse_kit import HIDDEN_SCALE, moves, inactive, one_shot_effect, popping, ripples
from item_kit import FOLDER, clips, export, item, own_sound, particle_material
from synth import clatter, mix, pluck
from templates import STAR, component, node, particles, playing, puff, stars, template

FROST, ICE_BLUE = '#E4FAFF', '#58C4FF'

# A patch of ice forms at the end of the second clip, 30 m ahead of where the ball was thrown. By
# then, a thrower driving at least 95 km/h has passed it.
THROW_SECONDS, FALL_SECONDS = 0.7, 0.8
RADIUS = 8    # metres


def add_crystal(model, at, length, lean, turn):
    """Adds a crystal that grows from `at`. It leans toward -y by `lean` degrees, and is then turned about the vertical
    axis."""
    shape = art.lathe([(0.001, 0), (0.17 * length, 0), (0.24 * length, 0.62 * length),
                       (0.001, length)], 5, 'z')
    model.add(shape, at=at, turn=(lean, 0, turn), material='Glow', paint=facet)


def facet(_, normal):
    light = 0.6 * normal.z + 0.6 * normal.x + 0.3 * normal.y
    return '#FFFFFF' if light > 0.55 else '#C4F1FF' if light > 0.1 else '#86D8FF' if light > -0.35 else '#4FA8F5'


def ball():
    """The ball, 1 m in radius including its spikes."""
    art.new_scene()
    ice = art.Model('Ball')
    ice.add(art.ball(0.66, 8, 6), material='Glow', paint=facet)
    for direction in art.fibonacci_sphere(14):
        add_crystal(ice, tuple(direction * 0.4), 0.62, math.degrees(math.acos(direction.z)),
                    math.degrees(math.atan2(direction.x, -direction.y)))
    ice.build()
    return export('IceBall')


def crystals(name, places, seed):
    """Clusters of crystals at (x, y, length), leaning outward."""
    rng = random.Random(seed)
    art.new_scene()
    ice = art.Model('Crystals')
    for x, y, length in places:
        outward = math.degrees(math.atan2(x, -y))
        for share, lean, aside in ((1, 14, 0), (0.65, 42, 55), (0.55, 40, -60)):
            add_crystal(ice, (x, y, 0), length * share * rng.uniform(0.85, 1.15), lean,
                        outward + aside)
    ice.build()
    return name


def block(name, width, length, height):
    """A transparent block, so that the kart inside is visible."""
    ice = art.Model('Block')
    ice.add(art.box(width, length, height, top=0.9), at=(0, 0, height / 2), bevel=0.2,
            material='Flame')
    art.recolour(ice.build(), lambda at: (*art.linear(FROST
                                                      if at.z > height / 2 else ICE_BLUE)[:3], 0.5))
    return export(name)


def frost():
    """Draws a snowflake on a sheet of ice, for the road."""
    x, y = np.meshgrid(*[np.linspace(-1, 1, 256)] * 2)
    radius, angle = np.hypot(x, y), np.arctan2(y, x)
    folded = np.abs((angle + np.pi / 6) % (np.pi / 3) - np.pi / 6)
    along, across = radius * np.cos(folded), radius * np.sin(folded)
    lines = np.where(along < 0.8, across, 1)
    for start, length in ((0.3, 0.14), (0.52, 0.16)):
        lines = np.minimum(lines,
                           np.where(across < length,
                                    np.abs(along - start - 0.8 * across) * 0.8, 1))
    flake = np.clip((0.03 - lines) * 120, 0, 1)
    edge = radius / (0.93 + 0.05 * np.abs(np.sin(9 * angle)))
    white = np.maximum(flake, np.clip((edge - 0.85) * 7, 0, 1))[..., None]
    colour = np.array((0.5, 0.82, 1)) * (1 - white) + white
    alpha = np.clip((1 - edge) * 60, 0, 1)[..., None] * (0.75 + 0.25 * white)
    png.write(FOLDER + 'IceFrost', (np.concatenate([colour, alpha], axis=2) * 255).astype(np.uint8))
    return particle_material('IceFrost', FOLDER + 'IceFrost', 'Unlit/Transparent')


def mark(material, radius, **fields):
    return node(
        'Mark',
        component('Projector', m_Materials=[material], m_HalfHeight=radius, m_Reach=6, m_Alpha=1),
        rotation=[90, 0, 0], **fields)


def snow(name, **fields):
    return particles(
        name, STAR, **{
            **dict(IsLoop=True, Rate=30, Source='Sphere', Radius=0.6, Life=[0.3, 0.6], Speed=[
                       0.5, 1.5
                   ], Size=[0.15, 0.3], Colour='#FFFFFF', OtherColour=ICE_BLUE),
            **fields
        })


def tinkle(notes):
    return mix(
        1.0,
        [(0, 2 * clatter(6000, 2500, 0.3, 0.07)), *((0.045 * k, 0.5 * pluck(note, 0.5, 0.1, 0.9))
                                                    for k, note in enumerate(notes))])


def throws(model, splash):
    """The normal throw leaves stumps of ice that melt; the upgraded one bursts in three places."""
    def flight(direction):
        return moves(
            THROW_SECONDS, Body=dict(
                position=lambda u: (0.5 - 0.5 * u, 1.2 + 6 * u - 1.5 * u * u, direction * (0.4 + 7 * u)),
                rotation=lambda u: (direction * 360 * u, 0, 0), scale=lambda u: 0.3 + 0.7 * u))

    def fall(direction):
        return moves(
            FALL_SECONDS, count=16,
            Body=dict(position=lambda u: (0, 0.6 + 5.1 * (1 - u * u), direction * 2 * (1 - u)),
                      rotation=lambda u: (direction * 360 * u, 0, 0), scale=lambda u: 1 + 0.5 * u
                      if u < 1 else HIDDEN_SCALE))

    paths = clips(
        'IceThrow', IceBallFlyF1=flight(1), IceBallFlyB1=flight(-1), IceBallFallF1=fall(1),
        IceBallFallB1=fall(-1),
        Melt=moves(2.4,
                   itself=dict(scale=lambda u: (1, max(1 - u * u, HIDDEN_SCALE), 1) if u < 1 else HIDDEN_SCALE)))

    def throw(name, kind, *parts, **fields):
        return template(
            node(
                name, component('ClipPlayer', m_Clips=[paths], m_PlaysAutomatically=False),
                component(kind, **fields),
                node('Body', snow('Snow', IsLoop=False, Duration=THROW_SECONDS + FALL_SECONDS), model=model,
                     scale=HIDDEN_SCALE), *parts))

    throw('IceThrowUpgrade', 'YxPatternIceThrowUpgrade', m_ArrayDistance=[50, 65, 80],
          m_PrefabExplsion=splash)
    stumps = export(
        crystals('IceStumps', [(x, y, 0.5) for (x, y, _), _ in (*art.around(9, 5.5), *art.around(4, 2.2))],
                 2))
    mist = puff('Mist', 14, '#FFFFFFB0', '#BFEBFFB0', PlaysAutomatically=True, Source='Dome',
                Radius=3, Speed=[4, 9], Gravity=1)
    return throw('IceThrow', 'YxPatternIceThrow',
                 inactive(node('Remains', playing(paths, 'Melt'), model=stumps)), inactive(mist),
                 m_ArrayOptionalEffect=['Remains', 'Mist'])


def field(sheet):
    """The ice field. The game puts its root 16.5 m above the road, facing down, so Ground moves sheet and spikes
    back to the road."""
    spikes = export(
        crystals('IceSpikes',
                 [(x, y, 1.2) for (x, y, _), _ in (*art.around(12, RADIUS - 1), *art.around(5, 3.5))], 1))
    ground = node('Ground', component('SphereCollider', trigger=True),
                  popping('Spikes', model=spikes), mark(sheet, RADIUS, position=[0, 2, 0]),
                  position=[0, 0, 16.5], rotation=[-90, 0, 0])
    return template(
        node('IceField', component('YxTrackObject', m_IsItem=True, m_UseBouncyMaterial=False),
             component('YxPatternIceField', m_CaptureRadius=RADIUS, m_IceObject='Spikes'), ground))


def poly(shards):
    name = crystals('IcePoly', [(0.8, 0.9, 0.8), (-0.8, 0.95, 0.7), (0.85, -0.1, 1.0),
                                (-0.85, 0, 1.05), (0.6, -1.1, 0.8), (-0.6, -1.1, 0.8),
                                (0, 1.25, 0.5)], 3)
    return template(
        node(
            'IcePoly', component('YxPatternIcePoly', m_PrefabExplsion=shards),
            own_sound('IceFreeze', lambda: tinkle((103, 100, 98, 95, 91, 88)), 0.5),
            popping('Ice', model=block(name, 1.8, 2.6, 1.35)),
            snow('Snow', position=[0, 0.6, 0], Radius=1.1, Rate=14, MovesAlong=True),
            node('Feeler',
                 component('BoxCollider', size=[2.1, 0.8, 2.9], centre=[0, 0.8, 0], trigger=True))))


def other_templates(model, sheet, splash):
    """Writes the ice templates that no item throws."""
    art.new_scene()
    template(
        node('IceCube', component('BoxCollider', size=[2, 1.7, 2.6], centre=[0, 0.85, 0]),
             component('RigidBody', mass=200, maxAngularVelocity=0),
             component('YxPatternIceCube', m_PrefabExplsion=splash),
             popping('Ice', model=block('IceCube', 2.2, 2.8, 1.7))))
    trail = template(snow('IceTrail', IsLoop=False, Rate=60, Life=[0.6, 1.0], Size=[0.25, 0.5]))
    template(
        node(
            'IceRolling', component('SphereCollider', radius=1.1), component('RigidBody', mass=300),
            component('YxPatternIceBall', m_PrefabExplsion=splash, m_PrefabRoadParticle=trail),
            node('Ball', model=model, scale=1.3)))
    template(
        node('IceTarget', component('HbPatternIceTarget'), mark(sheet, 2.5),
             ripples('IceTarget', ICE_BLUE, 3.5, 0.8, inward=True)))


def make():
    model, sheet = ball(), frost()
    burst_settings = dict(MovesAlong=False, Source='Dome', Radius=1)
    splash = one_shot_effect('IceBurst', stars('Shards', 26, FROST, ICE_BLUE, **burst_settings, Gravity=10),
                             puff('Mist', 7, '#FFFFFFA0', '#BFEBFFA0', **burst_settings, Life=[0.3, 0.5]))
    item('IceBall', 'YxItemIceBall', m_PrefabIceThrow=throws(model, splash),
         m_PrefabIceField=field(sheet), m_PrefabIcePoly=poly(splash))
    other_templates(model, sheet, splash)
