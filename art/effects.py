"""Textures for particles, ribbons, shadows and other effects, and the model of the speed pad.

Particle textures are white, with their shape in the alpha channel: the game tints them.
"""
import numpy as np

import modelling as art
import png
from modelling import smoothstep

random = np.random.default_rng(7)


def save(name, alpha, light=1.0):
    """Writes content/Effects/name.png: white times light, with the given alpha; both range from 0
    to 1."""
    height, width = alpha.shape
    pixels = np.empty((height, width, 4))
    pixels[..., :3] = np.broadcast_to(light, alpha.shape)[..., None]
    pixels[..., 3] = alpha
    png.write('Effects/' + name, (np.clip(pixels, 0, 1) * 255 + 0.5).astype(np.uint8))


def grid(width, height=None):
    """Returns x to the right and y up, both from -1 to 1 across the image."""
    height = height or width
    x = (np.arange(width) + 0.5) / width * 2 - 1
    y = 1 - (np.arange(height) + 0.5) / height * 2
    return np.meshgrid(x, y)


def dot():
    x, y = grid(64)
    return smoothstep(1, 0, np.hypot(x, y))**1.5


def glow_ring():
    x, y = grid(128)
    return np.exp(-((np.hypot(x, y) - 0.78) / 0.09)**2)


def star(points=5, tip=0.94, notch=0.48):
    x, y = grid(128)
    # Angle between a tip and a notch; the whole star is this wedge, mirrored and repeated.
    half = np.pi / points
    angle = np.abs((np.arctan2(x, y) + half) % (2 * half) - half)
    across, along = notch * np.sin(half), notch * np.cos(half) - tip    # from tip to notch
    right, up = np.hypot(x, y) * np.sin(angle), np.hypot(x, y) * np.cos(angle) - tip
    return smoothstep(0.02, -0.05, (up * across - right * along) / np.hypot(across, along))


def smoke():
    """A round cloud of soft balls, lit from above."""
    x, y = grid(128)
    alpha, light = np.zeros_like(x), np.full_like(x, 0.8)
    for _ in range(16):
        angle, away, size = random.uniform((0, 0.1, 0.28), (2 * np.pi, 0.48, 0.44))
        dx, dy = (x - away * np.cos(angle)) / size, (y - away * np.sin(angle)) / size
        ball = smoothstep(1, 0.55, np.hypot(dx, dy))
        light = light * (1 - ball) + ball * np.clip(0.86 + 0.14 * dy, 0, 1)
        alpha = np.maximum(alpha, ball)
    return alpha * smoothstep(1, 0.6, np.hypot(x, y)), light


def flame():
    """A flame that points up, hottest in its middle."""
    x, y = grid(64, 128)
    along = (y + 1) / 2
    width = 0.85 * np.sqrt(np.clip(along * 4, 0, 1)) * (1 - along)**0.7
    ends = smoothstep(0, 0.08, along) * smoothstep(1, 0.8, along)
    return smoothstep(1, 0, np.abs(x) / np.maximum(width, 1e-3)) * ends


def spark():
    """A glint: two thin rays and a core."""
    x, y = grid(64)
    upright = np.exp(-14 * np.abs(x)) * (1 - np.abs(y))**2
    return np.clip(upright + upright.T + np.exp(-(np.hypot(x, y) / 0.16)**2), 0, 1)


def leaf():
    """A leaf, pointed at both ends, with a dark rib."""
    x, y = grid(64)
    x = np.abs(x)
    return smoothstep(0.04, -0.04, x - 0.55 * (0.85 - y * y)), 0.7 + 0.3 * smoothstep(0, 0.12, x)


def sky_reflection():
    """A reflection map, as on a mirror ball seen from above: a sky with wavy bands, and ground that
    is darkest at the horizon."""
    x, y = grid(128)
    away, angle = np.hypot(x, y), np.arctan2(y, x)
    bands = 0.5 + 0.5 * np.sin(22 * away + 2 * np.sin(3 * angle))
    sky = 0.45 + 0.55 * smoothstep(0.25, 0.75, bands)
    ground = 0.12 + 0.6 * smoothstep(0.78, 1, away)
    return np.ones_like(x), sky + (ground - sky) * smoothstep(0.7, 0.73, away)


def drift_ribbon():
    """The fire on the road behind a wheel: dense below, flames above. It tiles horizontally."""
    u, height = np.meshgrid(np.arange(128) / 128, 1 - np.arange(64) / 64)
    angle = 2 * np.pi * u
    flame_heights = 0.62 + 0.16 * np.sin(
        3 * angle) + 0.12 * np.sin(5 * angle + 1) + 0.08 * np.sin(9 * angle + 2)
    return smoothstep(1, 0.25, height / flame_heights) * (0.75 + 0.25 * np.sin(11 * angle + 6 * height))


def skid_mark():
    """A tyre mark that runs upward and tiles."""
    across, along = np.meshgrid((np.arange(64) + 0.5) / 64 * 2 - 1, np.arange(128) / 128)
    edge = smoothstep(1, 0.72, np.abs(across))
    grooves = 1 - 0.45 * np.exp(-((np.abs(across) - 0.33) / 0.06)**2)
    blocks = 0.88 + 0.12 * np.sign(np.sin(2 * np.pi * (8 * along + 0.6 * np.abs(across))))
    return 0.85 * edge * grooves * blocks


def kart_shadow():
    """The soft shadow of body and wheels, seen from above, with the kart pointing up."""
    x, y = grid(128)
    x, y = np.abs(x), np.abs(y)
    body = smoothstep(1, 0.35,
                      np.hypot(np.maximum(x - 0.18, 0) / 0.55, np.maximum(y - 0.45, 0) / 0.5))
    wheels = smoothstep(1, 0.2, np.hypot((x - 0.5) / 0.26, (y - 0.5) / 0.34))
    return np.maximum(body, 0.9 * wheels)


def bike_shadow():
    """The shadow of two wheels in a line, with the rider between them."""
    x, y = grid(128)
    x, y = np.abs(x), np.abs(y)
    wheels = smoothstep(1, 0.3, np.hypot(x / 0.24, np.maximum(y - 0.6, 0) / 0.32))
    rider = smoothstep(1, 0.3, np.hypot(x / 0.46, y / 0.58))
    return np.maximum(0.9 * wheels, rider)


def speed_lines():
    """A full-screen effect: streaks from the edges toward a clear middle."""
    x, y = grid(512)
    alpha = np.zeros_like(x)
    angle, radius = np.arctan2(y, x), np.hypot(x, y)
    for _ in range(90):
        middle, width, start, light = random.uniform((0, 0.004, 0.5, 0.5),
                                                     (2 * np.pi, 0.016, 0.95, 1))
        angular_distance = np.abs((angle - middle) % (2 * np.pi) - np.pi)
        alpha = np.maximum(alpha,
                           light * smoothstep(width, 0, angular_distance) * smoothstep(start, 1.25, radius))
    return alpha


def speed_pad():
    """A plate of 4 x 6 m to drive over, with light beside it; its three arrows can light up one by
    one."""
    art.new_scene()
    plate = art.Model('Plate')
    plate.add(art.box(4.0, 6.0, 0.06, top=0.96), 'blue', at=(0, 0, 0.03))
    plate.add(art.box(3.6, 5.6, 0.02), '#18D2F5', at=(0, 0, 0.065), material='Glow')
    plate.build()
    outline = [(0, -0.95), (1.6, 0.1), (1.6, 0.95), (0, -0.1), (-1.6, 0.95), (-1.6, 0.1)]
    points = [(x, y, z) for z in (0.0, 0.07) for x, y in outline]
    sides = [(i, (i + 1) % 6, (i + 1) % 6 + 6, i + 6) for i in range(6)]
    # The first arrow is the farthest ahead.
    for number, colour in ((1, '#FFF7B0'), (2, '#FFE94D'), (3, 'yellow')):
        arrow = art.Model(f'Arrow{number}')
        arrow.add((points, [(6, 7, 8, 9), (6, 9, 10, 11)] + sides), colour, material='Glow')
        arrow.build(at=(0, -3.5 + 1.75 * number, 0.08))
    light = art.Model('Light')
    for side in (-2, 2):
        wall = [(side, -3, 0), (side, 3, 0), (side, 3, 0.8), (side, -3, 0.8)]
        for away, face in ((-0.01, (0, 1, 2, 3)), (0.01, (3, 2, 1, 0))):
            light.add(([(x + away, y, z) for x, y, z in wall], [face]), material='Flame')
    colour = art.linear('#7DF0FF')
    art.recolour(light.build(), lambda point: (*colour[:3], 0.75 if point.z < 0.1 else 0.0))
    art.export('Effects/SpeedPad.glb')


def make():
    save('Dot', dot())
    save('Ring', glow_ring())
    save('Star', star())
    save('Smoke', *smoke())
    save('Flame', flame())
    save('Spark', spark())
    save('Leaf', *leaf())
    save('SkyBall', *sky_reflection())
    save('DriftRibbon', drift_ribbon())
    save('SkidMark', skid_mark())
    save('KartShadow', kart_shadow())
    save('BikeShadow', bike_shadow())
    save('SpeedLines', speed_lines())
    speed_pad()
