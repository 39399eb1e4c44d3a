"""The stand on which the lobby shows the player's kart; its top lies at the height 0."""
import math

import modelling as art

RADIUS, KERBS = 1.75, 20


def rim(turn, radius, height):
    return radius * math.cos(turn), radius * math.sin(turn), height


def shaded(point):
    """The kart turns with the stand, so its shadow is painted on."""
    away = min(1, max(0, (math.hypot(point[0] / 0.85, point[1] / 1.2) - 0.6) / 0.65))
    light = away * away * (3 - 2 * away)
    return [
        dark + light * (bright - dark)
        for dark, bright in zip(art.linear('#A69CBE'), art.linear('#FFF6E4'))
    ]


def make():
    art.new_scene()
    top = art.Model('Top')
    rings = [(max(1e-4, (RADIUS - 0.26) * ring / 12), 0) for ring in range(12, -1, -1)]
    top.add(art.lathe(rings, corners=60, axis='z'))
    art.recolour(top.build(), shaded)

    model = art.Model('Stand')
    for colour, profile in (
        ('#FFD93B', [(RADIUS - 0.26, 0), (RADIUS - 0.24, 0.02), (RADIUS - 0.18, 0)]),
        ('#2C3370', [(RADIUS - 0.02, -0.12), (RADIUS + 0.05, -0.14), (RADIUS + 0.05, -0.24)])):
        model.add(art.lathe(profile[::-1], corners=60, axis='z'), colour)
    section = [(RADIUS - 0.18, 0), (RADIUS - 0.06, -0.01), (RADIUS - 0.01, -0.05), (RADIUS, -0.13)]
    for kerb in range(KERBS):
        turns = [2 * math.pi * (kerb + step / 3) / KERBS for step in range(4)]
        points = [rim(turn, *place) for turn in turns for place in section]
        faces = [(i, i + 1, i + 5, i + 4) for i in range(12) if i % 4 < 3]
        model.add((points, faces), 'red' if kerb % 2 else 'white')
    model.build()
    art.export('Lobby/Stand.glb')
