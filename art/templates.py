"""Writes templates, clips and particle systems for karts, drivers, items, tracks and scenery.

They use the game's axes: x right, y up, z forward, turns as pitch, yaw and roll.
"""
import json
import math
from collections.abc import Callable

import png

WIDTH = 110    # characters per line of JSON


def format_json(value, indent=0) -> str:
    """Formats JSON with as much on each line as fits."""
    flat = json.dumps(value)
    if indent + len(flat) <= WIDTH or not isinstance(value, (dict, list)):
        return flat
    if isinstance(value, dict):
        parts = [
            f'{json.dumps(key)}: {format_json(part, indent + 2)}' for key, part in value.items()
        ]
    else:
        parts = [format_json(part, indent + 2) for part in value]
    lines = [parts[0]]
    for part in parts[1:]:
        if '\n' in lines[-1] + part or indent + len(lines[-1]) + len(part) > WIDTH:
            lines.append(part)
        else:
            lines[-1] += ', ' + part
    margin = '\n' + ' ' * (indent + 2)
    return flat[0] + margin + (',' + margin).join(lines) + ' ' + flat[-1]


def write(path: str, value):
    """Writes JSON to content/path."""
    file = png.CONTENT / path
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(format_json(value) + '\n', encoding='utf-8')
    print('made ' + path)


def template(root: dict, folder='Items/Patterns/') -> str:
    """Writes a template, and returns the name by which others refer to it."""
    write(f'{folder}{root["name"]}.json', root)
    return folder + root['name']


def component(kind: str, **fields) -> dict:
    return dict(type=kind, **fields)


def node(name: str, *parts: dict, **fields) -> dict:
    """A node; its parts are components and child nodes."""
    lists = dict(components=[part for part in parts if 'type' in part],
                 children=[part for part in parts if 'type' not in part])
    return dict(name=name, **fields, **{key: found for key, found in lists.items() if found})


def playing(clip_file: str, clip: str) -> dict:
    """A ClipPlayer that plays this clip whenever its object is activated."""
    return component('ClipPlayer', m_Clips=[clip_file], m_Default=clip)


SMOKE, FLAME, GLOW, SPARK = ('VehicleEffect/' + name
                             for name in ('Smoke', 'Flame', 'Glow', 'Spark'))
STAR, RING = 'Items/Materials/Star', 'Items/Materials/Ring'
UPWARD, BACKWARD = [-90, 0, 0], [0, 180, 0]


def particles(name: str, material: str, *children: dict, position=None, rotation=None, fade=0.6,
              **fields) -> dict:
    """A particle system, whose particles fade after the fraction `fade` of their life. Fields are
    given without their prefix m_."""
    fields.setdefault('ColourOverLife', [(fade, '#FFFFFFFF'), (1, '#FFFFFF00')])
    fields['ColourOverLife'] = [dict(at=at, colour=tint) for at, tint in fields['ColourOverLife']]
    place = {
        key: value
        for key, value in dict(position=position, rotation=rotation).items() if value
    }
    system = component('ParticleSystem', m_Materials=[material],
                       **{'m_' + key: value
                          for key, value in fields.items()})
    return node(name, system, *children, **place)


def burst(name: str, material: str, count: int, *children: dict, **fields) -> dict:
    """A burst: by default in all directions, triggered by the game, and moving with its parent."""
    defaults = dict(PlaysAutomatically=False, Duration=0.05, Burst=count, Source='Sphere',
                    MovesAlong=True)
    return particles(name, material, *children, **{**defaults, **fields})


def flash(name: str, material: str, size: float, colour: str, *children: dict, seconds=0.3,
          **fields) -> dict:
    """A single particle that grows and fades."""
    return burst(name, material, 1, *children, Life=[seconds] * 2, Speed=[0, 0], Size=[size] * 2,
                 Colour=colour, SizeOverLife=[[0, 0.3], [0.4, 0.85], [1, 1]], fade=0.35, **fields)


def puff(name: str, count: int, colour: str, other_colour: str, *children: dict, **fields) -> dict:
    """A cloud of smoke."""
    defaults = dict(Life=[0.6, 1.0], Speed=[2, 4.5], Size=[1.1, 1.7], Angle=[0, 360],
                    Spin=[-70, 70], Drag=3, Gravity=-2, Colour=colour, OtherColour=other_colour,
                    fade=0.4, SizeOverLife=[[0, 0.4], [0.3, 1], [1, 1.2]])
    return burst(name, SMOKE, count, *children, **{**defaults, **fields})


def stars(name: str, count: int, colour: str, other_colour: str, *children: dict,
          **fields) -> dict:
    defaults = dict(Life=[0.45, 0.8], Speed=[5, 9], Size=[0.3, 0.55], Angle=[0, 360],
                    Spin=[-300, 300], Drag=2.5, Gravity=5, Colour=colour, OtherColour=other_colour,
                    Order=3)
    return burst(name, STAR, count, *children, **{**defaults, **fields})


def clip(seconds: float, nodes: dict, loop=False) -> dict:
    return dict(length=seconds, loop=loop, nodes=nodes)


def keys(seconds: float, value: Callable[[float], float | tuple], count=12) -> list:
    """Keys for value(share of the clip), which returns three numbers, or one for all three."""
    def key(share):
        found = value(share)
        numbers = found if isinstance(found, tuple) else (found,) * 3
        return [round(number, 3) + 0 for number in (share * seconds, *numbers)]

    return [key(step / count) for step in range(count + 1)]


def wave(share: float) -> float:
    return math.sin(2 * math.pi * share)


def pop(share: float) -> float:
    """Rises from 0 to 1, overshooting once."""
    return 1 + 2.7 * (share - 1)**3 + 1.7 * (share - 1)**2
