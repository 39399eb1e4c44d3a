"""Draws the chests, closed and open, as large images in Sprites/Chests. Also makes the sound of opening one."""
import subprocess
import tempfile

import numpy as np

import png
import sprites
from synth import (clatter, envelope, mix, noise, pluck, sample_times, save, sweep, thump, tone,
                   tune, wind)

PIXELS_PER_UNIT = 5
GOLD, SILVER = ('#FFE866', '#FFB81F'), ('#FFFFFF', '#BFCBE6')

# For each kind of chest: the light, plain and dark colour of its wood, and the two colours of its fittings.
LOOKS = {
    'Wood': (('#F7B985', '#D27A3E', '#9A4C26'), SILVER),
    'Blue': (('#62C6FF', '#2F7BF5', '#1F4FC0'), SILVER),
    'Gold': (('#FF8468', '#F53D3D', '#B8203A'), GOLD),
    'Magic': (('#BE92FF', '#8352EC', '#5632B5'), GOLD),
    '6': (('#6CF0D2', '#14B8B4', '#0B8590'), GOLD),  # the default for chests without an image
}

DRAWING = '''<svg xmlns="http://www.w3.org/2000/svg" width="128" height="116" viewBox="0 0 128 116"
     stroke="#20244F" stroke-width="3" stroke-linejoin="round" stroke-linecap="round">
  <linearGradient id="wood" x2="0" y2="1"><stop stop-color="{wood[0]}"/><stop offset="1" stop-color="{wood[1]}"/></linearGradient>
  <linearGradient id="metal" x2="0" y2="1"><stop stop-color="{metal[0]}"/><stop offset="1" stop-color="{metal[1]}"/></linearGradient>
  <linearGradient id="gold" x2="0" y2="1"><stop stop-color="#FFE866"/><stop offset="1" stop-color="#FFB81F"/></linearGradient>
  <radialGradient id="light" cy="1" r="1"><stop offset=".3" stop-color="#FFF6C2"/><stop offset="1" stop-color="{wood[2]}"/></radialGradient>
  {parts}
</svg>'''

BOX = '''<rect x="14" y="58" width="100" height="50" rx="9" fill="url(#wood)"/>
  <path d="M15.5 95H112.5V99Q112.5 106.5 105 106.5H23Q15.5 106.5 15.5 99ZM15.5 64H112.5V72H15.5Z" fill="{wood[2]}" stroke="none" opacity=".55"/>
  <path d="M16.5 83H111.5" stroke="{wood[2]}" stroke-width="1.2" opacity=".6"/>
  <path d="M25 60h15v48h-15ZM88 60h15v48h-15Z" fill="url(#metal)" stroke-width="2.4"/>
  <path d="M32.5 78v0M32.5 98v0M95.5 78v0M95.5 98v0" stroke-width="4" opacity=".35"/>'''

CLOSED = BOX + '''<path d="M11 60V46Q11 16 40 16H88Q117 16 117 46V60Z" fill="url(#wood)"/>
  <path d="M14 41H114" stroke="{wood[2]}" stroke-width="1.2" opacity=".5"/>
  <path d="M24 58V44Q24 18 38 16H50Q40 22 40 44V58ZM104 58V44Q104 18 90 16H78Q88 22 88 44V58Z" fill="url(#metal)" stroke-width="2.4"/>
  <path d="M32 44v0M96 44v0" stroke-width="4" opacity=".35"/>
  <rect x="8" y="54" width="112" height="13" rx="6" fill="url(#metal)"/>
  <path d="M54 25H70M76 25v0M14 58.5H22" stroke="#FFFFFF" opacity=".8"/>
  <rect x="51" y="47" width="26" height="32" rx="9" fill="url(#gold)"/>
  <path d="M64 61V70" stroke-width="3.6"/><circle cx="64" cy="60" r="2.6" fill="#20244F"/>
  <path d="M55.5 57Q55.5 52 60 51.5" fill="none" stroke="#FFFFFF" stroke-width="2"/>'''

COIN = '''<g transform="translate({0} {1}) rotate({2})"><circle r="10.5" fill="url(#gold)" stroke-width="2.2"/>
  <circle r="6.4" fill="#FFB01F" stroke="#E07F0B" stroke-width="1.1"/>
  <path d="M-3.3-3.3H0V3.3H3.3V0H-3.3Z" fill="#FFF6C2" stroke="none"/></g>'''
COIN_PLACES = ((64, 36, 20), (48, 43, -15), (80, 42, 40), (33, 54, 10), (95, 53, -25), (55, 55, 35), (74, 54, -10))

OPEN = '''<path d="M18 58 12 18Q12 6 26 6H102Q116 6 116 18L110 58Z" fill="url(#metal)"/>
  <path d="M27 56 22 16H106L101 56Z" fill="url(#light)" stroke-width="2.4"/>''' + ''.join(
    COIN.format(*place) for place in COIN_PLACES) + BOX + '''
  <rect x="8" y="56" width="112" height="13" rx="6" fill="url(#metal)"/>
  <rect x="51" y="56" width="26" height="24" rx="8" fill="url(#gold)"/>
  <path d="M64 64V72" stroke-width="3.6"/><path d="M14 60.5H22" stroke="#FFFFFF" opacity=".8"/>
  <path d="M92 16Q92 27 103 27Q92 27 92 38Q92 27 81 27Q92 27 92 16ZM37 20Q37 28 45 28Q37 28 37 36Q37 28 29 28Q37 28 37 20Z" fill="#FFFFFF" stroke="none"/>'''


def draw(name, parts, **colours):
    drawing = DRAWING.format(parts=parts.format(**colours), **colours)
    with tempfile.NamedTemporaryFile(suffix='.png') as drawn:
        subprocess.run(['rsvg-convert', '--zoom', str(PIXELS_PER_UNIT), '-o', drawn.name],
                       input=drawing.encode(),
                       check=True)
        png.write(f'Sprites/Chests/{name}', sprites.without_fringe(png.read(drawn.name)))


def rattle(seconds):
    """Knocks from inside that get faster and higher, over rising wind."""
    starts = seconds * np.linspace(0, 1, 9, endpoint=False)**0.75
    knocks = [(at, (0.5 + at) * (thump(300 + 300 * at, 130 + 120 * at, 0.2, 0.03) +
                                 clatter(900 + 900 * at, 400, 0.2, 0.02))) for at in starts]
    rising = wind(sweep(400, 3200, seconds), 400, seconds) + tone(sweep(260, 1050, seconds), seconds)
    return mix(seconds + 0.1, knocks + [(0, 0.25 * rising * (sample_times(seconds) / seconds)**2)])


def burst():
    """The lid flies open, a chime rises, and coins rain."""
    rng = np.random.default_rng(6)
    coins = [(at, 0.3 * (1.5 - at) * pluck(rng.choice((96, 100, 103, 105)), 0.25, 0.04, 1))
             for at in rng.uniform(0.15, 1.3, 18)]
    chime = tune((72, 76, 79, (84, 88, 91)), 0.07, 0.25, last=1.6)
    shimmer = noise(1.2, (7000, 2000)) * envelope(1.2, 0.01, 0.25)
    return mix(2, [(0, 1.6 * thump(420, 55, 0.6, 0.16)), (0, 0.12 * shimmer), (0.03, 0.7 * chime)] + coins)


def make():
    for look, (wood, metal) in LOOKS.items():
        draw(f'Icon_Chest_{look}_Close', CLOSED, wood=wood, metal=metal)
        draw(f'Icon_Chest_{look}_Open', OPEN, wood=wood, metal=metal)
    png.write('Sprites/Chests/FlyingCoin',
              sprites.without_fringe(sprites.draw(sprites.ART / 'sprites/Common/Icon_Gold.svg')))
    save('Chest/ChestRattle', lambda: rattle(0.8), 0.7)
    save('Chest/ChestBurst', burst)
