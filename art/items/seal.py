"""The seal: a yellow charm with a red prohibition sign over its victim, and a chain around the
kart."""
import modelling as art
from curse_kit import HIDDEN_SCALE, OVERHEAD_HEIGHT, carrier, grown, moves
from item_kit import clips, export, item, own_sound
from synth import clatter, envelope, mix, tone, tune
from templates import component, node, template, wave


def charm():
    """The charm, 0.83 m wide and 1.33 m high, printed on both sides."""
    art.new_scene()
    paper = art.Model('Charm')
    paper.add(art.box(0.75, 0.04, 1.25), '#FFD23B', material='Glow')
    paper.add(art.box(0.83, 0.025, 1.33), '#C8501E', material='Glow')
    ink = dict(colour='#F02A2A', material='Glow')
    paper.add(art.ring(0.26, 0.05, 18, 6, 'y'), **ink)
    paper.add(art.box(0.5, 0.09, 0.09), turn=(0, 45, 0), **ink)
    for height in (-0.47, 0.47):
        paper.add(art.box(0.42, 0.07, 0.07), at=(0, 0, height), **ink)
    paper.build()
    return export('SealCharm')


def chain():
    art.new_scene()
    links = art.Model('Chain')
    for number, (position, turn) in enumerate(art.around(24, 1.3)):
        links.add(art.ring(0.1, 0.032, 8, 4, 'z' if number % 2 else 'y'), '#FFC93A', at=position,
                  turn=(0, 0, turn), scale=(1.75, 1, 1))
    for (x, y, z), turn in art.around(3, 1.36):
        links.add(art.box(0.36, 0.16, 0.3), 'red', at=(x, y, z - 0.16), turn=(0, 0, turn),
                  bevel=0.04)
        links.add(art.box(0.06, 0.18, 0.14), 'ink', at=(x, y, z - 0.17), turn=(0, 0, turn))
    links.build()
    return export('SealChain')


def gong():
    partials = sum(
        tone(147 * k, 1.8) * envelope(1.8, 0.004, 0.7 / k**0.5) / k for k in (1, 1.52, 2.41, 3.17, 4.6))
    rattle = [(0.07 * k, clatter(4200, 1200, 0.1, 0.02)) for k in range(6)]
    return mix(2.3, [*rattle, (0.45, partials)])


def make():
    model = charm()

    def state(seconds, height, sway, size, width, turn, loop=False):
        return moves(seconds, loop, 16, Charm=dict(position=lambda u: (0, height(u), 0),
                                                   rotation=sway, scale=size),
                     Chain=dict(rotation=lambda u: (0, turn * u, 0), scale=width))

    states = clips(
        'Seal', Close=state(0.5, lambda u: OVERHEAD_HEIGHT + 3 * (1 - u)**2, lambda u: (0, 360 * u, 0),
                            grown, lambda u: 2.2 - 1.2 * u * u if u else HIDDEN_SCALE, 120),
        Hold=state(2.4, lambda u: OVERHEAD_HEIGHT + 0.06 * wave(2 * u), lambda u:
                   (0, 25 * wave(u), 7 * wave(2 * u)), lambda u: 1, lambda u: 1, 360, True),
        Open=state(0.4, lambda u: OVERHEAD_HEIGHT + 1.5 * u, lambda u: (0, 0, 200 * u),
                   lambda u: max(1 - u, HIDDEN_SCALE), lambda u: 1 + u if u < 0.7 else HIDDEN_SCALE, 60))
    lock = node('SealLock', component('ClipPlayer', m_Clips=[states], m_PlaysAutomatically=False),
                component('YxPatternSeal', m_ArrayAnimation=['Close', 'Hold', 'Open']),
                own_sound('SealGong', gong), node('Charm', model=model, scale=HIDDEN_SCALE),
                node('Chain', model=chain(), position=[0, 0.55, 0], scale=HIDDEN_SCALE))
    throw = carrier('SealThrow', 'YxPatternThrowBase', model, 1, '#FFD23B',
                    own_sound('SealThrow', tune((74, 77, 81, 86), 0.07, 0.1, 0.9)), seconds=0.7)
    item('Seal', 'YxItemSeal', m_PrefabSeal=template(lock), m_PrefabSealThrow=throw)
