"""Draws the chips for the atlas Garage: a shape for each socket, a colour and a letter for each grade. Also draws the
empty sockets, and makes the sounds of an upgrade."""
import numpy as np

import sprites
from synth import (clatter, envelope, mix, noise, pluck, sample_times, save, sweep, thump, tone,
                   tune, wind)

# By socket: the outline, the directions of its pins in degrees, the distance of its sides from the centre, and its
# symbol.
SOCKETS = {
    1: ('M33 18H63Q78 18 78 33V63Q78 78 63 78H33Q18 78 18 63V33Q18 18 33 18Z', (0, 90, 180, 270), 30,
        '<path d="M34 36 46 48 34 60M51 36 63 48 51 60" fill="none" stroke-width="7.5"/>'),
    2: ('M48 15A33 33 0 1 1 47.9 15Z', range(0, 360, 36), 33,
        '<path d="M48 28C49 39 61 42 61 54A13 13 0 0 1 35 54Q35 47 40 43Q41 48 44 48Q42 36 48 28Z" stroke-width="3"/>'),
    3: ('M44 13Q48 10.7 52 13L76.3 27Q80.3 29.3 80.3 34V62Q80.3 66.7 76.3 69L52 83Q48 85.3 44 83L19.7 69Q15.7 66.7 15.7 62V34'
        'Q15.7 29.3 19.7 27Z', range(30, 390, 60), 32,
        '<path d="M37 63Q35 42 53 42" fill="none" stroke-width="7.5"/><path d="M52 33 64 42 52 51Z" stroke-width="3"/>'),
    4: ('M41 11Q48 4 55 11L85 41Q92 48 85 55L55 85Q48 92 41 85L11 55Q4 48 11 41Z', (45, 135, 225, 315), 31,
        '<path d="M53 29 36 51H46L43 67 60 44H50Z" stroke-width="3"/>'),
}
PIN_OFFSETS = {1: (-13, 0, 13), 2: (0,), 3: (-7, 7), 4: (-13, 0, 13)}

S = 'M4.5-5Q-4.5-8.5-4.5-3.2Q-4.5-.8 0 0Q4.5.8 4.5 3.2Q4.5 8.5-4.5 5'
# For each grade: the chip's light and dark colour, and the SVG paths of the grade's letters (D to SR).
GRADES = {
    1: ('#C9D0E4', '#7F8BB3', ('M-4-6V6H-1Q5 6 5 0Q5-6-1-6Z',)),
    2: ('#8BE96A', '#2DBE55', ('M4.5-4.5A6 6.2 0 1 0 4.5 4.5',)),
    3: ('#62C6FF', '#2F7BF5', ('M-4 0H1Q4-.2 4-3Q4-6 1-6H-4V6H1.5Q5 6 5 3Q5 0 1 0',)),
    4: ('#BE92FF', '#8352EC', ('M-5.5 6 0-6 5.5 6M-3 3H3',)),
    5: ('#FFD93B', '#FF8324', (S,)),
    6: ('#FF8FD0', '#F53D3D', (S, 'M-4 6V-6H1Q4.5-6 4.5-2.5Q4.5 1 0 1H-4M.5 1 4.5 6')),
}
GRADES_THAT_SPARKLE = (5, 6)

DRAWING = '''<svg xmlns="http://www.w3.org/2000/svg" width="{side}" height="{side}" viewBox="0 0 96 96"
     stroke="#20244F" stroke-linejoin="round" stroke-linecap="round">
  {parts}
</svg>
'''


def pins(socket):
    _, directions, reach, _ = SOCKETS[socket]
    strokes = ''.join(f'M{48 + across} {48 - reach}v-8' for across in PIN_OFFSETS[socket])
    return ''.join(f'<path d="{strokes}" transform="rotate({degrees} 48 48)"/>' for degrees in directions)


def chip(socket, grade):
    outline, _, _, sign = SOCKETS[socket]
    light, plain, letters = GRADES[grade]
    width = 13 + 13 * len(letters)
    parts = [
        f'<linearGradient id="face" x2="0" y2="1"><stop stop-color="{light}"/><stop offset="1" stop-color="{plain}"/></linearGradient>',
        f'<g stroke-width="11">{pins(socket)}</g>',
        f'<g stroke="#FFC93A" stroke-width="5">{pins(socket)}</g>',
        f'<path d="{outline}" fill="url(#face)" stroke-width="4"/>',
        f'<path d="{outline}" transform="translate(8.2 8.2) scale(.83)" fill="none" stroke="#FFFFFF" stroke-width="2.4" opacity=".4"/>',
        f'<g transform="translate(0 2)" fill="#20244F" opacity=".3">{sign}</g>',
        f'<g fill="#FFFFFF" stroke="#FFFFFF">{sign}</g>',
        f'<rect x="{93 - width}" y="67" width="{width}" height="26" rx="13" fill="#20244F" stroke="{light}" stroke-width="2"/>',
    ]
    parts += [f'<path d="{letter}" transform="translate({106 - width + 13 * i} 80)" fill="none" stroke="#FFFFFF" stroke-width="3"/>'
              for i, letter in enumerate(letters)]
    if grade in GRADES_THAT_SPARKLE:
        parts.append('<path d="M22 7Q22 20 35 20Q22 20 22 33Q22 20 9 20Q22 20 22 7Z" fill="#FFFFFF" stroke-width="2"/>')
    return parts


def empty_socket_shapes(socket):
    outline, _, _, sign = SOCKETS[socket]
    return [f'<path d="{outline}" fill="none" stroke="#7C86D6" stroke-width="4" stroke-dasharray="9 9"/>',
            f'<g fill="#7C86D6" stroke="#7C86D6" opacity=".6">{sign}</g>']


def socket_tab_shapes(socket):
    outline, _, _, sign = SOCKETS[socket]
    return [f'<path d="{outline}" fill="#FFFFFF" stroke-width="6"/>', f'<g fill="#20244F">{sign}</g>']


def draw(name, side, parts):
    (sprites.ART / f'sprites/Garage/{name}.svg').write_text(DRAWING.format(side=side, parts='\n  '.join(parts)))


def charge(seconds):
    """The sound of a machine speeding up, with ever faster ticks."""
    t = sample_times(seconds)
    whirl = 0.6 + 0.4 * tone(sweep(4, 26, seconds), seconds)
    rising = tone(sweep(160, 1300, seconds), seconds) + 0.6 * wind(sweep(300, 4000, seconds), 500, seconds)
    ticks = [(seconds * share**0.6, 0.5 * pluck(64 + 24 * share, 0.15, 0.04, 1)) for share in np.linspace(0, 0.97, 16)]
    return mix(seconds + 0.2, [(0, 0.4 * whirl * rising * (t / seconds) * np.minimum(1, (seconds - t) * 20))] + ticks)


def weld():
    """The sound of three chips becoming one."""
    return mix(1, [(0, 1.6 * thump(520, 50, 0.6, 0.15)), (0, clatter(2600, 1500, 0.4, 0.08)),
                   (0, 0.12 * noise(0.9, (7000, 2000)) * envelope(0.9, 0.01, 0.2))])


def make():
    for socket in SOCKETS:
        for grade in GRADES:
            draw(f'Icon_Chip_{socket}_{grade}', 96, chip(socket, grade))
        draw(f'Icon_Socket_{socket}', 64, empty_socket_shapes(socket))
        draw(f'Icon_SocketTab_{socket}', 48, socket_tab_shapes(socket))
    save('Tuning/TuningCharge', lambda: charge(1.7), 0.6)
    save('Tuning/TuningWeld', weld)
    save('Tuning/TuningGradeUp', tune((None, 72, 76, 79, 84, 88, (84, 91, 96)), 0.07, 0.25, last=1.2), 0.7)
    save('Tuning/TuningSameGrade', tune((None, 76, (72, 79)), 0.12, 0.2), 0.5)
