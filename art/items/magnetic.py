"""The magnetic field: a horseshoe magnet that charges above its user, and one above each kart that is caught."""
import math

import modelling as art
from curse_kit import OVERHEAD_HEIGHT, bolt, moves, inactive, popping, ripples, turning
from item_kit import clips, export, item, own_sound
from synth import envelope, mix, sweep, thump, tone
from templates import component, node, playing, template, wave

RED, BLUE = '#FF4A3E', '#5FB4FF'
REACH = 13    # metres


def horseshoe():
    """The magnet, 1.3 m wide, its poles pointing down."""
    art.new_scene()
    magnet = art.Model('Magnet')
    arc = [math.pi * k / 8 for k in range(9)]
    outer, inner = ([(radius * math.cos(a), radius * math.sin(a)) for a in arc]
                    for radius in (0.65, 0.28))
    outline = [(0.65, -0.35), *outer, (-0.65, -0.35), (-0.28, -0.35), *reversed(inner),
               (0.28, -0.35)]
    magnet.add(art.slab(outline, 0.34), 'red', bevel=0.04)
    magnet.add(art.box(0.39, 0.36, 0.32), 'silver', at=(0.465, 0, -0.5), bevel=0.04, mirror=True)
    art.bake_occlusion([magnet.build()], ground=None, strength=0.35)
    return export('MagneticHorseshoe')


def charged(model, seconds):
    spark = bolt('Spark', (-0.46, -0.66, 0), (0.46, -0.66, 0), 0.16, BLUE, Bends=4, Swing=0.16)
    return popping('Magnet', turning('Spin', seconds, spark, model=model),
                   position=[0, OVERHEAD_HEIGHT + 0.1, 0])


def discharge(name, colour):
    """Rings that reach as far as the field, and bolts searching along the road."""
    feelers = [
        bolt(f'Feeler{k}', (x / 9, 0.3, y / 9), (x, 0.3, y), 0.3, BLUE, Bends=9, Swing=0.35)
        for k, ((x, y, _), _) in enumerate(art.around(6, 0.8 * REACH))
    ]
    return node('Area', ripples(name, colour, REACH, 0.5), turning('Feelers', 2, *feelers))


def charging():
    pitch = sweep(55, 330, 2, 1.3)
    buzz = sum(tone(k * pitch, 2) / k for k in range(1, 7)) * (1 + 0.5 * tone(sweep(5, 24, 2), 2))
    zap = tone(sweep(1800, 90, 0.7, 0.4), 0.7) * envelope(0.7, 0.003, 0.25)
    return mix(2.8, [(0, buzz * sweep(0.1, 0.35, 2)), (2, zap), (2, thump(200, 50))])


def volume():
    return node(
        'Reach',
        component('BoxCollider', size=[1.7 * REACH, 5, 2 * REACH], centre=[0, 1, 0], trigger=True))


def make():
    model = horseshoe()
    template(
        node('MagneticFieldActive', component('YxPatternMagneticField_Active'), charged(model, 0.4),
             discharge('Magnetic', RED), volume()))
    template(
        node('MagneticFieldUpgrade', component('YxPatternMagneticFieldUpgrade', m_Upgrade=True),
             charged(model, 0.2), discharge('MagneticUpgrade', '#FFD23B'),
             node('Reach', component('SphereCollider', trigger=True))))
    field = node(
        'MagneticFieldAround',
        component('YxPatternMagneticField', field_effect='Charge', area_effect='Area',
                  coliider='Reach'), own_sound('MagneticCharge', charging()),
        node('Charge', charged(model, 0.7), ripples('MagneticCharge', BLUE, 3.2, 0.7, inward=True)),
        inactive(discharge('Magnetic', RED)), volume())

    tug = clips('Magnetic', Tug=moves(0.3, True, 8,
                                      itself=dict(rotation=lambda u: (0, 0, 9 * wave(u)))))
    pull = [
        bolt(f'Pull{k}', (0.46 * side, -0.62, 0), (0.8 * side, -2.3, -0.5), 0.15, BLUE, Bends=5,
             Swing=0.15) for k, side in enumerate((-1, 1))
    ]
    held = node(
        'MagneticHold', component('YxPatternMagnetic',
                                  m_ArrayOptionalEffect=['Clinging', 'Ripples']),
        inactive(
            popping('Clinging', node('Tugging', playing(tug, 'Tug'), *pull,
                                     model=model), position=[0, 2.7, 0])),
        inactive(ripples('MagneticHold', RED, 2.2, 0.5, inward=True)))
    item('MagneticField', 'YxItemMagneticField', m_PrefabMagneticField=template(field),
         m_PrefabMagnetic=template(held))
