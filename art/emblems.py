"""Variants of the league emblems in sprites/Common: large ones as separate textures, and locked ones as sprites beside
them. The ranking's trophy is enlarged, too."""
import subprocess
import tempfile

import png
import sprites

COMMON_SPRITES = sprites.ART / 'sprites' / 'Common'

LOCKED_EMBLEM = '''<svg xmlns="http://www.w3.org/2000/svg" xmlns:xi="http://www.w3.org/2001/XInclude" width="100" height="90" viewBox="0 0 160 144">
  <filter id="dull" color-interpolation-filters="sRGB"><feColorMatrix values=".2 .3 .1 0 .06  .2 .3 .1 0 .07  .2 .3 .1 0 .22  0 0 0 1 0"/></filter>
  <g filter="url(#dull)"><xi:include href="{emblem}"/></g>
  <g transform="translate(46 44) scale(1.4)"><xi:include href="Icon_Lock.svg"/></g>
</svg>
'''


def enlarge(drawing, name, zoom):
    with tempfile.NamedTemporaryFile(suffix='.png') as drawn:
        subprocess.run(['rsvg-convert', '--zoom', str(zoom), '-o', drawn.name, drawing], check=True)
        png.write(f'Sprites/League/{name}', sprites.without_fringe(png.read(drawn.name)))


def make():
    for emblem in sorted(COMMON_SPRITES.glob('Icon_League_*.svg')):
        if not emblem.stem.endswith('_lock'):
            (COMMON_SPRITES / f'{emblem.stem}_lock.svg').write_text(LOCKED_EMBLEM.format(emblem=emblem.name))
            enlarge(emblem, emblem.stem, 3)
    enlarge(COMMON_SPRITES / 'Icon_Trophy.svg', 'Large_Trophy', 5)
