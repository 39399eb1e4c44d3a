"""The effects attached to a kart and its driver.

The game finds a kart's effects by the words in their names (EffectTable.h). Their particles vanish
when an effect is switched off, so continuous effects use short-lived particles. Most particles move
with the kart, which would otherwise leave them behind the camera within a tenth of a second.
"""
from templates import (FLAME, GLOW, RING, SMOKE, SPARK, STAR, UPWARD, component, node, particles,
                       template, write)

FOLDER = 'VehicleEffect/'
BALL, LEAF, PAPER = (FOLDER + name for name in ('Ball', 'Leaf', 'Paper'))
# Positions on the road, just behind the rear tyres.
TYRES = {'L': [-0.65, 0.08, -0.85], 'R': [0.65, 0.08, -0.85]}
MIDDLE = [0, 0.55, 0]
TUMBLING = dict(Angle=[0, 360], Spin=[-400, 400])
SWELLING_SIZES = [[0, 0.4], [1, 1.3]]
FADE_IN_AND_OUT = [(0, '#FFFFFF00'), (0.25, '#FFFFFFFF'), (1, '#FFFFFF00')]

# By level: the main colour, a lighter shade and, for boosts, a nearly white one. A drift has the
# colour of the boost that follows it. The materials DriftRibbon1 to 3 have the main colours of
# DRIFT_COLOURS.
DRIFT_COLOURS = {1: ('#FFA22E', '#FFE08A'), 2: ('#46BEFF', '#C9F0FF'), 3: ('#E86BFF', '#FFC9FF')}
BOOST_COLOURS = {
    1: ('#FF8A1E', '#FFC24A', '#FFF3C0'),
    2: ('#2E8CFF', '#58C4FF', '#DDF6FF'),
    3: ('#B03BFF', '#FF63E0', '#FBE3FF')
}


def backward(rise=0, turn=0):
    return [-rise, 180 + turn, 0]


def effect(name, *systems, **fields):
    """A node whose component lets the kart switch these systems on and off."""
    emitters = [f'{name}/{system["name"]}' for system in systems]
    sets = [dict(m_ObjEffectTarget=name, m_ListEffect=[dict(m_Effect=emitters)])]
    return node(name, component('YxNewEffect', m_ArrEffectInfo=sets), *systems, **fields)


def stream(name, material, rate, **fields):
    usual = dict(PlaysAutomatically=False, IsLoop=True, Duration=60, MovesAlong=True, Source='Cone')
    return particles(name, material, Rate=rate, **{**usual, **fields})


def shot(name, material, count, **fields):
    usual = dict(PlaysAutomatically=False, Duration=0.05, MovesAlong=True, Source='Sphere')
    return particles(name, material, Burst=count, **{**usual, **fields})


def flash(name, material, size, colour, seconds=0.25, **fields):
    return shot(name, material, 1, Life=[seconds] * 2, Speed=[0, 0], Size=[size] * 2, Colour=colour,
                SizeOverLife=[[0, 0.4], [0.4, 0.85], [1, 1]], fade=0.3, **fields)


def at_tyres(name, systems):
    """The same effect behind both rear tyres; systems(side) is passed -1 or 1."""
    return [
        effect(f'{name}_{side}', *systems(-1 if side == 'L' else 1), position=position)
        for side, position in TYRES.items()
    ]


def wind(name, colour, rate, radius=1.7, **fields):
    """Streaks that rush past the kart."""
    return stream(name, PAPER, rate, position=[0, 0.9, 2.2], rotation=backward(), Radius=radius,
                  Spread=6, Life=[0.24, 0.3], Speed=[17, 22], Size=[0.012, 0.03], Stretch=0.07,
                  Colour=colour, ColourOverLife=FADE_IN_AND_OUT, **fields)


def confetti(name, count, speed, **fields):
    pairs = (('#FF3A5E', '#FFD23B'), ('#2FB8FF', '#5CF07A'), ('#FFFFFF', '#C46BFF'))
    return [
        shot(f'{name}{number}', PAPER, count, rotation=UPWARD, Source='Cone', Spread=40, Radius=0.3,
             Life=[1.4, 2.2], Speed=[speed * 0.5, speed], Size=[0.05, 0.1], Drag=2.5, Gravity=3.5,
             Colour=colour, OtherColour=other, fade=0.8, **TUMBLING, **fields)
        for number, (colour, other) in enumerate(pairs, 1)
    ]


def fumes(rate, speed, size):
    return stream('Fumes', SMOKE, rate, rotation=backward(14), Spread=10, Life=[0.22, 0.34],
                  Speed=[speed * 0.7, speed], Size=[size * 0.8, size], Angle=[0, 360], Gravity=-2,
                  Colour='#FFFFFFB0', OtherColour='#D8DCEEB0', SizeOverLife=SWELLING_SIZES, fade=0.2)


# Slightly downward, as the chase camera would otherwise look into the flames and see only discs.
JET_ROTATION = backward(-8)


def flame(level, size):
    colour, light, hot = BOOST_COLOURS[level]
    jet = dict(rotation=JET_ROTATION, Colour=colour, OtherColour=light)
    return [
        stream('Tongue', FLAME, 110, Life=[0.12, 0.18], Speed=[4.5 * size, 7.5 * size], Spread=5,
               Size=[0.4 * size, 0.53 * size], Stretch=0.14, fade=0.2, SizeOverLife=[[0, 0.8],
                                                                                     [0.3, 1],
                                                                                     [1,
                                                                                      0.2]], **jet),
        stream('Ball', BALL, 70, position=[0, 0.02, -0.15], Life=[0.12, 0.2], Spread=8,
               Speed=[2.5 * size, 4 * size], Size=[0.3 * size,
                                                   0.38 * size], SizeOverLife=[[0, 0.7], [0.25, 1],
                                                                               [1, 0.25]], **jet),
        stream('Core', BALL, 40, position=[0, 0.02, -0.2], rotation=JET_ROTATION, Order=1,
               Life=[0.06, 0.1], Speed=[1, 2], Size=[0.2 * size, 0.26 * size], Colour=hot),
    ]


def excellent(level):
    """A larger flame, with rings that shoot out of it and a spray of stars."""
    _, light, hot = BOOST_COLOURS[level]
    return flame(level, 1.25 + 0.1 * level) + [
        stream('Rings', RING, 9, rotation=JET_ROTATION, Spread=0, Life=[0.26, 0.26], Speed=[5, 5],
               Size=[0.45, 0.45], SizeOverLife=SWELLING_SIZES, Colour=hot, fade=0.3, Order=2),
        stream('Stars', STAR, 26, Burst=10, rotation=JET_ROTATION, Spread=24, Life=[0.25, 0.4],
               Speed=[3, 6], Size=[0.08, 0.17], Colour=light, OtherColour=hot, Order=3, **TUMBLING),
    ]


def exhaust():
    sparks = stream('Sparks', SPARK, 45, Burst=14, rotation=backward(14), Spread=22, Gravity=6,
                    Life=[0.15, 0.3], Speed=[4, 8], Size=[0.09,
                                                          0.16], Stretch=0.03, Colour='#FFD9A0')
    return node(
        'EFFECT_MUFFLERZ', effect('ACCELON_EXHAUST', fumes(26, 3.2, 0.24)),
        effect('ACCELOFF_EXHAUST', fumes(9, 1.0, 0.2)), effect('BOOSTON_SPARKS', sparks),
        *(effect(f'BOOSTON_LEVEL{level}_FLAME', *flame(level, 1.05 + 0.1 * level))
          for level in BOOST_COLOURS),
        *(effect(f'BOOSTON_LEVEL{level}_EXCELLENT', *excellent(level)) for level in BOOST_COLOURS))


def cloud(colour, other_colour, rate=34, size=0.75):
    return stream('Cloud', SMOKE, rate, position=[0, 0.12, -0.1], rotation=backward(12), Spread=18,
                  Life=[0.22, 0.32], Speed=[4, 7], Size=[size * 0.75,
                                                         size], Angle=[0, 360], Spin=[-90, 90],
                  Colour=colour, OtherColour=other_colour, SizeOverLife=SWELLING_SIZES, fade=0.25)


def thrown(name, material, rate, side, **fields):
    """Particles that a tyre throws up behind itself, and slightly outward."""
    usual = dict(Spread=24, Life=[0.25, 0.4], Speed=[3, 7], Gravity=12)
    return stream(name, material, rate, rotation=backward(38, -14 * side), **{**usual, **fields})


def drift(level):
    colour, light = DRIFT_COLOURS[level]
    return lambda side: [
        cloud('#FFFFFFB0', '#E8E8F4B0', 26),
        thrown('Sparks', SPARK, 60 + 20 * level, side, Burst=16, Spread=30, Life=[0.15, 0.3], Size=
               [0.12, 0.24], Stretch=0.035, Colour=colour, OtherColour=light, Order=2),
        # High enough that the road doesn't cut off the glow.
        stream('Glow', BALL, 50, position=[0, 0.25, -0.15], Life=[0.06, 0.1], Speed=[0, 0.2], Size=
               [0.4 + 0.04 * level, 0.54 + 0.04 * level], Colour=colour, OtherColour=light, Order=1),
        # These two systems play once. They hide the switch from the previous level's effect to this
        # one.
        flash('Pop', GLOW, 0.95 + 0.15 * level, colour, 0.22, position=[0, 0.3, -0.2], Order=1),
        shot('Wake', SMOKE, 5, position=[0, 0.3, -0.9], Source='Dome', Radius=0.3, Life=[0.3, 0.4],
             Speed=[0.5, 1.5], Size=[0.5, 0.8], Angle=[0, 360], Colour='#FFFFFFE0',
             OtherColour='#E8E8F4E0', fade=0.3),
    ]


def sand(side):
    return [
        cloud('#E9C98AE0', '#C99F5CE0', 40, 0.9),
        thrown('Grains', PAPER, 60, side, Size=[0.03, 0.06], Colour='#8A6534',
               OtherColour='#E2BC78', Order=1, **TUMBLING),
    ]


def leaves(side):
    return [
        thrown('Leaves', LEAF, 42, side, Size=[0.16, 0.28], Gravity=6, Spread=32, Colour='#3FA83C',
               OtherColour='#C8E24A', **TUMBLING)
    ]


def water(side):
    return [
        cloud('#FFFFFFC0', '#BFE9FFC0', 30, 0.7),
        thrown('Drops', BALL, 110, side, Size=[0.08, 0.18], Speed=[4, 8], Stretch=0.03, Gravity=16,
               Colour='#5CC4FF', OtherColour='#FFFFFF', Order=1),
    ]


def sparks(count, **fields):
    usual = dict(Life=[0.15, 0.35], Speed=[3, 8], Size=[0.14, 0.26], Stretch=0.05, Gravity=10,
                 Source='Dome', Colour='#FFA92E', OtherColour='#FFF3C0')
    return shot('Sparks', BALL, count, **{**usual, **fields})


def stars(count, speed, colour='#FFD23B', **fields):
    return shot('Stars', STAR, count, Source='Dome', Life=[0.35, 0.55], Speed=[speed * 0.6, speed],
                Size=[0.16, 0.3], Drag=2.5, Gravity=4, Colour=colour, OtherColour='#FFFFFF',
                Order=3, **TUMBLING, **fields)


def impact_effects():
    dust = shot('Dust', SMOKE, 18, rotation=UPWARD, Source='Cone', Spread=88, Radius=0.9,
                Life=[0.3, 0.5], Speed=[3, 6], Size=[0.6, 0.9], Angle=[0, 360], Drag=4,
                Colour='#F4EEE2D0', SizeOverLife=SWELLING_SIZES, fade=0.2)
    return [
        effect('LANDING_ONESHOT_DUST', dust, position=[0, 0.15, 0]),
        effect('COLLISIONENTER_LEVEL1_ONESHOT', sparks(26, Radius=0.9), position=[0, 0.3, 0]),
        effect('COLLISIONENTER_LEVEL3_ONESHOT', stars(8, 6, Radius=0.6), sparks(30, Radius=0.9),
               position=MIDDLE),
        # While a kart scrapes along a fence after several hits, this effect restarts many times per
        # second, so it must look right from its first moment.
        effect('COLLISIONENTER_FENCE_ONESHOT',
               sparks(18, Radius=0.6, Stretch=0.09, Size=[0.14, 0.24]),
               flash('Glint', SPARK, 2.2, '#FFE9B0', 0.12, Angle=[0, 90])),
        effect('COLLISIONENTER_CAR_ONESHOT', sparks(24), flash('Glint', SPARK, 2, '#FFFFFF', 0.15)),
    ]


def aura(material, colour, other_colour, rate=30, size=0.5):
    """Particles that rise all over the kart."""
    return stream('Aura', material, rate, position=[0, 0.3, 0], rotation=UPWARD, Radius=0.9,
                  Spread=8, Life=[0.3, 0.5], Speed=[1.5, 3], Size=[size * 0.6, size], Colour=colour,
                  OtherColour=other_colour, ColourOverLife=FADE_IN_AND_OUT)


def body():
    afterimages = stream('Glow', GLOW, 22, position=MIDDLE, rotation=backward(), Spread=0,
                         Life=[0.25, 0.25], Speed=[8, 8], Size=[1.6, 1.6], Colour='#FF8A1E50', fade=0.1)
    suction_dust = stream('Dust', BALL, 50, position=[0, 0.6, -1.8], Radius=1.4, Spread=0,
                          Life=[0.25, 0.35], Speed=[8, 12], Size=[0.12, 0.2], Stretch=0.07,
                          Colour='#E2D8FF', ColourOverLife=FADE_IN_AND_OUT)
    hoops = stream('Hoops', RING, 6, position=[0, 0.6, 1.6], rotation=backward(), Spread=0,
                   Life=[0.3, 0.3], Speed=[9, 9], Size=[2.4, 2.4], SizeOverLife=SWELLING_SIZES,
                   Colour='#9FF0FFD0', ColourOverLife=FADE_IN_AND_OUT)
    return node(
        'EFFECT_BODY', *at_tyres('DRIFT0_SMOKE', lambda side: [cloud('#FFFFFFE0', '#E8E8F4E0')]),
        *at_tyres('GROUNDEFFECT_SAND', sand), *at_tyres('GROUNDEFFECT_LEAF', leaves),
        *at_tyres('GROUNDEFFECT_WATER', water), effect('GROUNDEFFECT_INHALATION', suction_dust), *impact_effects(),
        effect('BOOSTON_ONESHOT_LEVELUP',
               sparks(22, Radius=0.5, Colour=DRIFT_COLOURS[1][0], OtherColour='#FFFFFF'),
               position=[0, 0.1, -0.7]), effect('BOOSTON_LEVEL1_AFTERIMAGE', afterimages),
        effect('BOOSTWIND', wind('Wind', '#BFE4FFC0', 70, 2)),
        effect('SLIPSTREAMIN_WIND', wind('Wind', '#FFFFFFB0', 60)),
        effect('SLIPSTREAMACTIVE_WIND', wind('Wind', '#9FF0FF', 110), hoops),
        effect('TRIGGERKESTO', flash('Ring', RING, 4, '#7DF0FF', 0.4), stars(14, 7, '#7DF0FF'),
               position=MIDDLE),
        effect('GOAL_CONFETTI', *confetti('Paper', 40, 10, Rate=30, Duration=3, MaxCount=120),
               position=[0, 0.6, 0]),
        effect('EFFECTSKULLBOMB', aura(FLAME, '#7A2BD8', '#2A1050', 40, 0.9)),
        effect('EFFECTSPIKEMISSILE', aura(FLAME, '#FF4A2E', '#FFB02E', 40, 0.7)),
        effect('ACTING_Ch_Active_Reflection', aura(SPARK, '#FFFFFF', '#9FE8FF', 24, 0.7),
               flash('Ring', RING, 3.6, '#DDF6FF', 0.4, position=MIDDLE)),
        effect('ACTING_ONESHOT_WARDED_OFF', flash('Ring', RING, 3.8, '#FFE27A', 0.35),
               stars(12, 6, '#5FE0FF'), position=MIDDLE))


def body_with_drift_levels():
    levels = [each for level in DRIFT_COLOURS for each in at_tyres(f'DRIFT{level}_SPARKS', drift(level))]
    return node('EFFECT_BODY2', *levels, template=FOLDER + 'EFFECT_BODY')


HEAD_POSITION = [0, 0.85, 0]
# The clip, seconds until its effect begins, how many seconds it lasts, and the effect.
BINDINGS = (('HammerHit1', 0.02, 0.7, 'Blow'), ('HammerHit3', 0.02, 1.3, 'Dizzy'),
            ('Shiver1', 0.05, 0.9, 'Snow'), ('ItemFail1', 0.15, 0.7, 'Sweat'),
            ('ItemSuccess1', 0.15, 0.7, 'Glee'), ('Goal1st', 0.3, 2.3, 'Confetti'))


def driver_effects():
    def named(name, system):
        return {**system, 'name': name}

    first, *others = confetti('Paper', 22, 4)
    for other in others:
        del other['rotation']    # children of the first system inherit its rotation
    return node(
        'Effects', named('Blow', stars(9, 5)),
        stream('Dizzy', STAR, 12, IsLoop=False, Duration=0.8, Burst=3, rotation=UPWARD, Spread=80,
               Radius=0.25, Life=[0.45, 0.5], Speed=[0.3, 0.6], Size=[0.16, 0.24], Colour='#FFD23B',
               **TUMBLING),
        shot('Snow', BALL, 18, Radius=0.3, Life=[0.5, 0.8], Speed=[0.6, 1.6], Size=[0.06, 0.12],
             Gravity=2, Colour='#FFFFFF', OtherColour='#BFE9FF'),
        shot('Sweat', BALL, 6, Source='Dome', Radius=0.25, Life=[0.4, 0.55], Speed=[1.2, 2],
             Gravity=7, Size=[0.09, 0.13], Stretch=0.04, Colour='#6CCBFF'),
        shot('Glee', SPARK, 7, Source='Dome', Radius=0.35, Life=[0.4, 0.6], Speed=[0.4, 1],
             Size=[0.25, 0.4], Colour='#FFF0A0'), {
                 **named('Confetti', first), 'children': others
             }, position=HEAD_POSITION)


def driver(animal):
    """Returns the driver's template for races."""
    bindings = [
        dict(m_CharAniName=clip, m_Length=delay, m_LengthEnd=seconds,
             m_CharEffect='Effects/' + name) for clip, delay, seconds, name in BINDINGS
    ]
    return node(animal, component('YxCharEffectStart', m_AniEffect=bindings),
                node('Effects', template=FOLDER + 'DriverEffects'),
                model='Actors/Characters/Models/' + animal)


def make():
    write(LEAF + '.material', dict(shader='Particle', _MainTex='Effects/Leaf'))
    write(PAPER + '.material', dict(shader='Particle'))
    write(
        FOLDER + 'Mirror.material',
        dict(shader='Gloss', keywords=['_REFLECTTEX_ON'], _Color='#E4F4FF', _Color2='#FFFFFF',
             _Emission='#101820', _SpecColor='#FFFFFF', _Shininess=1,
             _ReflectTex='Effects/SkyBall'))
    for root in (exhaust(), body(), body_with_drift_levels()):
        template(root, FOLDER)
    write(FOLDER + 'DriverEffects.json', driver_effects())
