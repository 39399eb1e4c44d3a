"""The moving parts of karts: wings that open, rockets that appear in steps, a propeller and an
air scoop.

The templates of bodies and spoilers position them; the clips use the game's axes.
"""
import modelling as art
from kart_parts import FOLDER
from templates import clip, keys, pop, wave, write


def export(model):
    art.bake_occlusion([model.build()], ground=None)
    art.export(f'{FOLDER}{model.name}.glb')


def wing():
    """A wing to the right of its hinge, swept back, with a glowing rear edge."""
    art.new_scene()
    model = art.Model('Wing')
    model.add(
        art.loft([(-0.62, 0.20, 0, 0.05, 0.008), (-0.3, 0.07, 0, 0.13, 0.02),
                  (0, 0, 0, 0.16, 0.026)], 6, 1, 3, 'x'), 'cream',
        cuts=[((-0.42, 0, 0), (1, 0, 0))], paint=lambda c, n: 'orange' if c.x < -0.42 else None)
    model.add(art.tube([(0, 0.16, 0), (-0.3, 0.2, 0), (-0.62, 0.25, 0)], 0.022, 5, 1), '#5FE0FF',
              material='Glow')
    export(model)


def rocket():
    """A rocket on a strut above the origin."""
    art.new_scene()
    model = art.Model('Rocket')
    model.add(
        art.lathe([(0.001, -0.34), (0.07, -0.24), (0.105, -0.08), (0.105, 0.12), (0.075, 0.24),
                   (0.10, 0.31)], 10, 'y'), 'cream', at=(0, 0, 0.2), paint=lambda c, n: 'orange'
        if c.y < -0.08 else 'steel' if c.y > 0.24 else None)
    model.add(art.lathe([(0.095, 0.30), (0.06, 0.42), (0.001, 0.62)], 10, 'y'), '#FFD23B',
              at=(0, 0, 0.2), material='Glow')
    model.add(art.box(0.03, 0.16, 0.16), 'navy', at=(0, 0, 0.05))
    model.add(art.box(0.02, 0.16, 0.12, top=0.4, lean=0.07), 'orange', at=(0, 0.14, 0.34))
    export(model)


def hatch():
    art.new_scene()
    model = art.Model('Hatch')
    model.add(art.box(0.12, 0.3, 0.03, top=0.85), 'navy', bevel=0.008)
    export(model)


def propeller():
    art.new_scene()
    model = art.Model('Propeller')
    model.add(art.ball(0.032, 8, 4), 'navy')
    for side in (-1, 1):
        model.add(art.ball(0.06, 8, 4), 'yellow', at=(0.075 * side, 0, 0), scale=(1.1, 0.15, 0.5),
                  turn=(25 * side, 0, 0))
    export(model)


def scoop():
    art.new_scene()
    model = art.Model('Scoop')
    model.add(art.box(0.2, 0.2, 0.08, top=0.8, lean=-0.02), 'steel', bevel=0.015)
    model.add(art.box(0.14, 0.02, 0.035), '#FFB02E', at=(0, 0.095, 0), material='Glow')
    export(model)


def wing_clips(name, folded_roll, folded_size, open_roll):
    def wing_clip(seconds, opened, loop=False, flutter=0):
        def roll(u):
            return 0, 0, folded_roll + (open_roll - folded_roll) * opened(u) + flutter * wave(u)

        pose = dict(rotation=keys(seconds, roll, 8),
                    scale=keys(seconds, lambda u: folded_size + (1 - folded_size) * opened(u), 8))
        return clip(seconds, {'Left/Hinge': pose, 'Right/Hinge': pose}, loop)

    write(
        f'{FOLDER}{name}.clips.json',
        dict(Base=wing_clip(1, lambda u: 0, loop=True), ChangeStart=wing_clip(0.4, pop),
             ChangeIdle=wing_clip(0.25, lambda u: 1, loop=True, flutter=2.5),
             ChangeBack=wing_clip(0.5, lambda u: 1 - art.smoothstep(0, 1, u))))


def scoop_clips():
    def lifted(seconds, share, loop=False):
        return clip(seconds,
                    {'Scoop': dict(position=keys(seconds, lambda u: (0, 0.1 * share(u), 0), 6))},
                    loop)

    write(
        FOLDER + 'ScoopLift.clips.json',
        dict(idle=lifted(1, lambda u: 0, True), transition=lifted(0.3, pop),
             transition_idle=lifted(0.12, lambda u: 1 + 0.1 * wave(u),
                                    True), transition_end=lifted(0.4, lambda u: 1 - u)))


def make():
    for part in (wing, rocket, hatch, propeller, scoop):
        part()
    wing_clips('SpoilerWings', -110, 0.45, 18)
    wing_clips('BodyWings', 0, 0.05, 10)
    scoop_clips()
    turning = {'Propeller': dict(rotation=keys(0.5, lambda u: (0, 0, 360 * u), 4))}
    write(FOLDER + 'PropellerTurn.clips.json', dict(Idle=clip(0.5, turning, loop=True)))
