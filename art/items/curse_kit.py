"""Shared by several items: clips, lightning, transparent surfaces, and rings on the road.

The chase camera sees the road over each kart, 1.3 to 2.1 m above the ground, so keep that space free of opaque parts.
"""
import math

import modelling as art
from item_kit import clips, export
from templates import STAR, clip, component, keys, node, particles, playing, pop, template

HIDDEN_SCALE = 0.001
OVERHEAD_HEIGHT = 2.75    # metres above the road


def bolt(name, start, end, width, colour, **fields):
    """Lightning between two points. Fields are given without their prefix m_."""
    offset = [round(there - here, 3) for here, there in zip(start, end)]
    link = component('LightningLink', m_Target=name, m_TargetOffset=offset, m_Width=width,
                     m_Colour=colour, **{'m_' + key: value
                                         for key, value in fields.items()})
    return node(name, link, position=[round(number, 3) for number in start])


def flickering_bolts(name, colour, count=4):
    """Small bolts that flicker over a kart."""
    def point_at(angle, radius, height):
        return radius * math.sin(angle), height, 1.3 * radius * math.cos(angle)

    angles = [2 * math.pi * (k + 0.3) / count for k in range(count)]
    return node(
        name,
        *(bolt(f'{name}{k}', point_at(angle, 0.95, 0.15), point_at(angle + 1.5, 0.55, 1.0), 0.13, colour,
               Bends=4, Swing=0.2, Interval=0.07) for k, angle in enumerate(angles)))


def inactive(part):
    return dict(part, active=False)


def ramp(share, start, end):
    """0 before the start, 1 after the end, and linear between them."""
    return min(max((share - start) / (end - start), 0), 1)


def grown(share):
    return max(pop(share), HIDDEN_SCALE)


def moves(seconds, loop=False, count=12, **parts):
    """Returns a clip. Each part has functions for its position, rotation and scale, which take the elapsed share of the
    clip."""
    return clip(
        seconds, {
            '.' if part == 'itself' else part:
            {channel: keys(seconds, value, count)
             for channel, value in channels.items()}
            for part, channels in parts.items()
        }, loop)


def turning(name, seconds, *parts, **fields):
    """A node that keeps turning about its vertical axis, once in this many seconds."""
    clip_file = clips('Curse', Turn=moves(1, True, 4, itself=dict(rotation=lambda u: (0, 360 * u, 0))))
    return node(
        name, component('StatePlayer', m_Clips=clip_file, m_Default='Turn',
                        m_Speed=round(1 / seconds, 3)), *parts, **fields)


def popping(name, *parts, **fields):
    """A node that pops up whenever it is activated."""
    return node(name, playing(clips('CursePop', Pop=moves(0.3, itself=dict(scale=grown))), 'Pop'),
                *parts, **fields)


def launch_clip(seconds, size=1.0):
    """A clip that moves a carrier's Body from the driver's hand ahead into the sky."""
    return moves(
        seconds,
        Body=dict(position=lambda u: (0.5 - 0.5 * u, 1.2 + 2.6 * u + 3 * u**3, 0.4 + 7 * u * u),
                  rotation=lambda u: (0, 360 * u, 0),
                  scale=lambda u: max(size * pop(ramp(u, 0, 0.4)) * (1 - ramp(u, 0.85, 1)), HIDDEN_SCALE)))


def carrier(name, kind, model, size, colour, *parts, seconds=0.5):
    """A template that shows a small model leaving its user."""
    glitter = particles('Glitter', STAR, Duration=seconds, Rate=40, Source='Sphere', Radius=0.4,
                        MovesAlong=True, Life=[0.2, 0.3], Speed=[1, 2], Size=[0.2,
                                                                              0.35], Colour=colour)
    flight = playing(clips(name, ItemFlyF1=launch_clip(seconds, size)), 'ItemFlyF1')
    return template(
        node(name, flight, component(kind), *parts, node('Body', glitter, model=model, scale=HIDDEN_SCALE)))


def veil(name, profile, colour, segments=24):
    """A transparent, double-sided surface: a profile of (radius, height, density) around the vertical axis."""
    def density(point):
        here = math.hypot(point.x, point.y), point.z
        return min(profile, key=lambda step: math.dist(step[:2], here))[2]

    for side in range(2):
        skin = art.Model(f'{name}{side}')
        skin.add(art.lathe([step[:2] for step in profile], segments, 'z'), material='Flame')
        obj = skin.build()
        if side:
            obj.data.flip_normals()
        art.recolour(obj, lambda point: (*art.linear(colour)[:3], density(point)))


def ripples(name, colour, radius, seconds, inward=False):
    """Two rings that alternately spread over the road or close in."""
    art.new_scene()
    veil('Ring', [(0.8, 0, 0), (0.95, 0, 0.75), (1, 0, 0.95)], colour, 40)
    model = export(name + 'Ring')

    def ring(phase):
        def size(share):
            spread = (share + phase) % 1 if share < 1 else (phase or 1)
            scale = max(radius * (1 - spread if inward else spread), HIDDEN_SCALE)
            return scale, 1, scale

        return dict(scale=size)

    ring_clips = clips(name + 'Ring', Spread=moves(seconds, True, 24, One=ring(0), Other=ring(0.5)))
    return node('Ripples', playing(ring_clips, 'Spread'), node('One', model=model, scale=HIDDEN_SCALE),
                node('Other', model=model, scale=HIDDEN_SCALE), position=[0, 0.12, 0])


def one_shot_effect(name, first, *others):
    """A template of particle bursts that destroys itself."""
    first['components'][0]['m_DestroysWhenFinished'] = True
    first['children'] = first.get('children', []) + list(others)
    return template(dict(first, name=name))
