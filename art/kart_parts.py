"""What the bodies of all karts have in common, so that every driver fits and all parts can be mixed."""
import math

import modelling as art
from kart_skeleton import WHEELS

SEAT = (0, 0.14, 0.27)      # where a driver sits; the drivers' hands are posed for the wheel below
STEERING = (0, -0.185, 0.60)


def steering_wheel(rim='ink', mark='yellow'):
    """A rim that turns about its column, tilted towards the driver."""
    tilted = art.node('HandleRoot', at=STEERING, turn=(28, 0, 0))
    handle = art.node('M_Handle_C1', tilted)
    wheel = art.Model('Handle')
    wheel.add(art.ring(0.125, 0.02, 16, 5, axis='y'), rim, paint=lambda c, n: mark if c.z > 0.115 else None)
    wheel.add(art.box(0.24, 0.018, 0.035), 'silver')
    wheel.add(art.box(0.03, 0.018, 0.12), 'silver', at=(0, 0, -0.06))
    wheel.add(art.lathe([(0.001, 0.018), (0.036, 0.016), (0.042, 0), (0.03, -0.1), (0.026, -0.2)], 8, 'y'), 'red')
    return wheel.build(handle)


def places(exhausts, spoiler, body, rear_width=1.25):
    """Nodes that the game looks up in a body: seat, spoiler, wheels, and exhausts below the painted mesh."""
    art.node('CockpitRoot', at=SEAT)
    art.node('M_Spoiler_C1', at=spoiler)
    for name, place in WHEELS.items():
        rear = name[0] == 'R'
        art.node('W' + name, at=place, scale=(rear_width, 0.30 / 0.27, 0.30 / 0.27) if rear else (1, 1, 1))
    for name, place in exhausts.items():
        art.node(f'Exhaust{name}_M$E1', body, at=place)


def wheel_pair(left):
    """One mesh serves both sides; the game throws away the child that ends with the other side's letter."""
    left.name = 'TyreL'
    right = left.copy()
    right.name, right.rotation_euler = 'TyreR', (0, 0, math.pi)
    left.users_collection[0].objects.link(right)
