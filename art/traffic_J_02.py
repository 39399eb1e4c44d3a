"""The city's background vehicles: planes that tow a banner along the quay, and ferries in the bay."""
import scenery_harbour as harbour
from modelling import Model, ball, box, curve, export, lathe, new_scene
from scenery import to_scene
from scenery_city import finish
from scenery_land import SEA
from scenery_moving import passing

# Both routes start and end far out, where nobody sees vehicles appear and disappear.
FLIGHT = [(620, -200, 70), (380, -90, 44), (210, -28, 24), (60, -24, 19), (-70, -10, 24),
          (-70, 70, 42), (-10, 110, 54), (10, 200, 44), (-120, 300, 40), (-330, 260, 48),
          (-620, 120, 80)]
CROSSING = [(-520, -150), (-300, -90), (-120, -76), (60, -74), (150, -92), (260, -140), (560, -200)]


def plane():
    model = Model('Plane')
    model.add(lathe([(0, -3.6), (0.9, -3), (1, -1), (0.25, 4), (0, 4)], 7, 'y'), 'red')
    for z in (-0.6, 1.5):
        model.add(box(10, 1.7, 0.2), 'yellow', at=(0, -1.3, z))
    model.add(box(0.15, 0.8, 2.1), 'white', at=(3.6, -1.3, 0.45), mirror=True)
    model.add(box(3.6, 1, 0.15), 'yellow', at=(0, 3.5, 0.1))
    model.add(box(0.15, 1.3, 1.6, 0.6), 'white', at=(0, 3.5, 0.9))
    model.add(ball(0.5, 6, 4), 'orange', at=(0, 0.3, 1))
    model.add(box(0.06, 3, 0.06), 'white', at=(0, 5.4, 0))
    for i in range(12):
        model.add(box(0.06, 1.2, 1.2), 'white' if (i // 2 + i) % 2 else 'ink',
                  at=(0, 7.4 + i // 2 * 1.2, i % 2 * 1.2 - 0.6))
    return finish(model, ground=None, strength=0.25)


def make():
    for name, build, route, speed in (('Plane', plane, FLIGHT, 42), ('Ferry', harbour.steamer, [
        (*at, SEA) for at in CROSSING
    ], 18)):
        new_scene()
        to_scene(build().placed((0, 0, 0), 180, 1.3), 'Look')
        export(f'Tracks/J_02_{name}.glb', export_animations=False)
        passing(f'J_02_{name}', curve(route, 4), speed)
