"""Shared by the scripts of items, effects and moving parts: templates, clips, particles and a few shapes.

Models are built with Blender's axes. Templates and clips use the game's: x right, y up, z forward, with rotations as
pitch, yaw and roll.
"""
import json
import math
import pathlib

import modelling as art
import synth

FOLDER = 'Items/'
WIDTH = 110    # characters per line of JSON


def laid_out(value, indent=0):
    """Formats JSON with as much on each line as fits."""
    flat = json.dumps(value)
    if indent + len(flat) <= WIDTH or not isinstance(value, (dict, list)):
        return flat
    if isinstance(value, dict):
        parts = [f'{json.dumps(key)}: {laid_out(part, indent + 2)}' for key, part in value.items()]
    else:
        parts = [laid_out(part, indent + 2) for part in value]
    lines = [parts[0]]
    for part in parts[1:]:
        if '\n' in lines[-1] + part or indent + len(lines[-1]) + len(part) > WIDTH:
            lines.append(part)
        else:
            lines[-1] += ', ' + part
    margin = '\n' + ' ' * (indent + 2)
    return flat[0] + margin + (',' + margin).join(lines) + ' ' + flat[-1]


def write(path, value):
    file = pathlib.Path(art.CONTENT, path)
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text(laid_out(value) + '\n', encoding='utf-8')
    print('made ' + path)


def export(name):
    """Exports the scene as a model, and returns its name for templates."""
    art.export(f'{FOLDER}Models/{name}.glb')
    return f'{FOLDER}Models/{name}'


def clips(name, **named):
    write(f'{FOLDER}Clips/{name}.clips.json', named)
    return f'{FOLDER}Clips/{name}'


def template(root, folder=FOLDER + 'Patterns/'):
    write(f'{folder}{root["name"]}.json', root)
    return folder + root['name']


def item(name, kind, **fields):
    """Writes the template that a skill's row names as its model."""
    return template(node(name, component(kind, **fields)), FOLDER)


def particle_material(name, picture, shader='Particle'):
    write(f'{FOLDER}Materials/{name}.material', dict(shader=shader, _MainTex=picture))
    return f'{FOLDER}Materials/{name}'


def component(kind, **fields):
    return dict(type=kind, **fields)


def node(name, *parts, **facts):
    """A node; its parts are components and child nodes."""
    lists = dict(components=[part for part in parts if 'type' in part],
                 children=[part for part in parts if 'type' not in part])
    return dict(name=name, **facts, **{key: found for key, found in lists.items() if found})


def playing(clip_file, clip):
    """A ClipPlayer that plays this clip whenever its object is activated."""
    return component('ClipPlayer', m_Clips=[clip_file], m_Default=clip)


def own_sound(name, wave, peak=0.7):
    """Writes a sound, and returns the component that plays it from a template's root. It distinguishes items that share
    a sound's id."""
    synth.save(FOLDER + name, wave, peak)
    return component('AudioSource', m_Sound='Sounds/' + FOLDER + name)


SMOKE, FLAME, GLOW, SPARK = ('VehicleEffect/' + name
                             for name in ('Smoke', 'Flame', 'Glow', 'Spark'))
STAR, RING = (FOLDER + 'Materials/' + name for name in ('Star', 'Ring'))
UPWARD, BACKWARD = [-90, 0, 0], [0, 180, 0]


def particles(name, material, *children, position=None, rotation=None, fade=0.6, **fields):
    """A particle system. `fade` is the fraction of their life after which particles fade. Fields are given without
    their prefix m_."""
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


def burst(name, material, count, *children, **fields):
    """A burst in all directions, triggered by the game. It moves with its parent."""
    return particles(
        name, material, *children, **{
            **dict(PlaysAutomatically=False, Duration=0.05, Burst=count, Source='Sphere', MovesAlong=True),
            **fields
        })


def flash(name, material, size, colour, *children, seconds=0.3, **fields):
    """A single particle that grows and fades."""
    return burst(name, material, 1, *children, Life=[seconds] * 2, Speed=[0, 0], Size=[size] * 2,
                 Colour=colour, SizeOverLife=[[0, 0.3], [0.4, 0.85], [1, 1]], fade=0.35, **fields)


def puff(name, count, colour, other_colour, *children, **fields):
    """A cloud of smoke."""
    return burst(
        name, SMOKE, count, *children, **{
            **dict(Life=[0.6, 1.0], Speed=[2, 4.5], Size=[1.1, 1.7], Angle=[0, 360], Spin=[-70, 70], Drag=3, Gravity=-2, Colour=colour, OtherColour=other_colour, fade=0.4, SizeOverLife=[[
                       0, 0.4
                   ], [0.3, 1], [1, 1.2]]),
            **fields
        })


def stars(name, count, colour, other_colour, *children, **fields):
    return burst(
        name, STAR, count, *children, **{
            **dict(Life=[0.45, 0.8], Speed=[5, 9], Size=[0.3, 0.55], Angle=[0, 360], Spin=[
                       -300, 300
                   ], Drag=2.5, Gravity=5, Colour=colour, OtherColour=other_colour, Order=3),
            **fields
        })


def clip(seconds, nodes, loop=False):
    return dict(length=seconds, loop=loop, nodes=nodes)


def keys(seconds, value, count=12):
    """Keys for value(share of the clip), which returns three numbers, or one for all three."""
    def key(share):
        found = value(share)
        numbers = found if isinstance(found, tuple) else (found,) * 3
        return [round(number, 3) + 0 for number in (share * seconds, *numbers)]

    return [key(step / count) for step in range(count + 1)]


def wave(share):
    return math.sin(2 * math.pi * share)


def pop(share):
    """Rises from 0 to 1, overshooting once."""
    return 1 + 2.7 * (share - 1)**3 + 1.7 * (share - 1)**2


def gem(outline, depth):
    """An outline of (x, z), raised to a point on its front and back."""
    count = len(outline)
    points = [(x, 0, z) for x, z in outline] + [(0, -depth, 0), (0, depth, 0)]
    return points, [(k, (k + 1) % count, tip) for k in range(count) for tip in (count, count + 1)]


def plate(outline, thickness):
    """A board with an outline of (x, z)."""
    count = len(outline)
    points = [(x, y, z) for y in (-thickness / 2, thickness / 2) for x, z in outline]
    sides = [(k, (k + 1) % count, (k + 1) % count + count, k + count) for k in range(count)]
    return points, [tuple(range(count)), tuple(range(count, 2 * count))] + sides


def around(count, radius, height=0.0):
    """Yields positions on a circle, each with the rotation that makes -y point outward."""
    for k in range(count):
        turn = 2 * math.pi * k / count
        yield (radius * math.sin(turn), -radius * math.cos(turn), height), 360 * k / count


def halo(model, height=1.6):
    """A model that pops up and circles over a driver's head, to show what hit them."""
    turn = clips(
        'Halo', Circle=clip(0.9, {'.': dict(rotation=keys(0.9, lambda u: (0, 360 * u, 0), 4))},
                            loop=True),
        Pop=clip(0.35, {'.': dict(scale=keys(0.35, lambda u: max(pop(u), 0.01), 7))}))
    return node('Halo', playing(turn, 'Pop'), node('Circle', playing(turn, 'Circle'), model=model),
                position=[0, height, 0], rotation=[-12, 0, 0])


def make():
    particle_material('Star', 'Effects/Star')
    particle_material('Ring', 'Effects/Ring')
