"""The start lights of every track: a post on each side of the road, lit by the countdown."""
from modelling import Model, box, export, lathe, new_scene
from scenery import Piece, joined, to_scene
from scenery_city import finish
from templates import clip, component, node, playing, template, write

FILE = 'Tracks/StartLight'
LAMP_HEIGHTS = (6.6, 4.9, 3.2)    # metres above the ground
COUNTDOWN_SECONDS = 3    # seconds from the countdown's first number to the start


def lamp(colour):
    model = Model('Lamp')
    model.add(lathe([(0.68, -0.1), (0.5, -0.3), (0, -0.38)], 14, 'y'), colour, material='Glow')
    return Piece.of(model.build())


def post():
    model = Model('Post')
    model.add(box(0.5, 0.5, 2.4), 'steel', at=(0, 0, 1.2))
    model.add(box(1.9, 0.7, 5.5), 'ink', at=(0, 0.3, 4.9), bevel=0.3)
    model.add(box(2.2, 0.9, 0.35), 'yellow', at=(0, 0.3, 7.8), bevel=0.12)
    dark = lamp('#434863')
    return joined([finish(model, strength=0.25), *(dark.placed((0, 0, z)) for z in LAMP_HEIGHTS)])


def lit(second):
    """Returns the keys of lamps that light up at that time."""
    off, on = [0.01] * 3, [1] * 3
    return dict(scale=[[0, *on]] if second == 0 else [[0, *off], [second - 0.05, *off], [second, *on]])


def make():
    new_scene()
    to_scene(post(), 'Post')
    for number, height in enumerate(LAMP_HEIGHTS):
        to_scene(lamp('red'), f'Red{number}').location = 0, 0.06, height
    green = lamp('#4FFF8A')
    greens = joined([green.placed((0, 0, z - LAMP_HEIGHTS[1])) for z in LAMP_HEIGHTS])
    to_scene(greens, 'Green').location = 0, 0.12, LAMP_HEIGHTS[1]
    export(FILE + '.glb', export_animations=False)

    lamps = [f'Red{number}' for number in range(len(LAMP_HEIGHTS))] + ['Green']
    write(
        FILE + '.clips.json',
        dict(Off=clip(1, {name: dict(scale=[[0, 0.01, 0.01, 0.01]]) for name in lamps}),
             Count=clip(COUNTDOWN_SECONDS + 1, {name: lit(second) for second, name in enumerate(lamps)})))
    template(
        node('StartLights', component('YxStartCountAnim', m_CountAnimation='Count'),
             *(node(side, playing(FILE, 'Off'), model=FILE, position=[x, 0, 0])
               for side, x in (('Left', -11), ('Right', 11)))), 'Tracks/')
