"""Draws the UI's sprites and packs them.

sprites/Common/Knob.svg       becomes the sprite Knob of the atlas Atlas/Common: a folder is an atlas
sprites/Tracks/J_02_Bg.png    is packed, too; it must already be twice its design size
pictures/Sprites/Spinner.svg  becomes the separate texture Sprites/Spinner, for texture widgets

data-slice="left top right bottom" on the root of a drawing gives its borders, in design units.
data-scale="1" draws an image with one pixel per unit. Soft backdrops then load four times as fast.
"""
import dataclasses
import json
import pathlib
import shutil
import subprocess
import sys
import tempfile
import xml.etree.ElementTree as xml

import numpy as np

import png

ART = pathlib.Path(__file__).resolve().parent
SCALE = 2  # pixels per design unit
GUTTER = 4  # pixels around each sprite, which keep neighbours apart in smaller mipmaps
LARGEST_PAGE = 4096
FIRST_ATLAS = 'Common'  # has priority if two atlases contain the same name


@dataclasses.dataclass
class Sprite:
    name: str
    pixels: np.ndarray
    borders: list
    page: int = 0
    x: int = 0
    y: int = 0

    @property
    def room(self):
        """Width and height in pixels, with gutters, rounded up to multiples of GUTTER."""
        height, width, _ = self.pixels.shape
        return tuple(-(-side // GUTTER) * GUTTER + 2 * GUTTER for side in (width, height))


def draw(path):
    if path.suffix == '.png':
        return png.read(path)
    scale = xml.parse(path).getroot().get('data-scale', str(SCALE))
    with tempfile.NamedTemporaryFile(suffix='.png') as drawn:
        subprocess.run(['rsvg-convert', '--zoom', scale, '-o', drawn.name, path], check=True)
        return png.read(drawn.name)


def borders_of(path, pixels):
    text = xml.parse(path).getroot().get('data-slice') if path.suffix == '.svg' else None
    if text is None:
        return []
    borders = [json.loads(number) for number in text.split()]
    height, width, _ = np.array(pixels.shape) / SCALE
    if len(borders) != 4 or borders[0] + borders[2] > width or borders[1] + borders[3] > height:
        raise ValueError(f'{path}: data-slice="{text}" must be four borders that fit the drawing')
    return borders


def without_fringe(pixels):
    """Gives invisible pixels the colour of their neighbours. Otherwise, texture filtering would
    blend in a dark seam around every shape."""
    known = pixels[..., 3] > 0
    if known.all() or not known.any():
        return pixels
    colours = pixels[..., :3] * known[..., None].astype(np.float32)

    def sum_with_neighbours(values):
        wide = np.pad(values, [(1, 1), (1, 1), (0, 0)])
        rows = wide[:-2] + wide[1:-1] + wide[2:]
        return rows[:, :-2] + rows[:, 1:-1] + rows[:, 2:]

    for _ in range(2 * GUTTER):
        neighbours = sum_with_neighbours(known[..., None].astype(np.float32))
        reached = ~known & (neighbours[..., 0] > 0)
        colours[reached] = sum_with_neighbours(colours)[reached] / neighbours[reached]
        known = known | reached
        if reached.any():
            farthest_colour = colours[reached].mean(axis=0)
    colours[~known] = farthest_colour
    return np.dstack([(colours + 0.5).astype(np.uint8), pixels[..., 3]])


def place(sprites, page_width):
    """Places each sprite, tallest first, as high up as it fits. Returns the pages' heights."""
    skylines = []
    for sprite in sorted(sprites, key=lambda each: each.room[::-1], reverse=True):
        width, height = sprite.room
        for page in range(len(skylines) + 1):
            if page == len(skylines):
                skylines.append(np.zeros(page_width // GUTTER, int))
            spans = np.lib.stride_tricks.sliding_window_view(skylines[page], width // GUTTER)
            tops = spans.max(axis=1)
            if tops.min() + height <= LARGEST_PAGE:
                break
        column = int(tops.argmin())
        sprite.page, sprite.x, sprite.y = page, column * GUTTER, int(tops[column])
        skylines[page][column:column + width // GUTTER] = sprite.y + height
    return [int(skyline.max()) for skyline in skylines]


def pack(sprites):
    """Returns the pages of an atlas, which are as narrow as possible without being taller than
    wide."""
    for sprite in sprites:
        if max(sprite.room) > LARGEST_PAGE:
            raise ValueError(f'{sprite.name} is too large for an atlas: move it to art/pictures')
    widest = max(sprite.room[0] for sprite in sprites)
    for width in range(-(-widest // 256) * 256, LARGEST_PAGE + 1, 256):
        heights = place(sprites, width)
        if sum(heights) <= width:
            break
    pages = [np.zeros((-(-height // 16) * 16, width, 4), np.uint8) for height in heights]
    for sprite in sprites:
        (height, width, _), (room_width, room_height) = sprite.pixels.shape, sprite.room
        gutters = [(GUTTER, room_height - height - GUTTER), (GUTTER, room_width - width - GUTTER)]
        room = pages[sprite.page][sprite.y:sprite.y + room_height, sprite.x:sprite.x + room_width]
        room[:] = np.pad(sprite.pixels, gutters + [(0, 0)], mode='edge')
    return pages


def entry(sprite):
    height, width, _ = sprite.pixels.shape
    fields = dict(rect=[sprite.x + GUTTER, sprite.y + GUTTER, width, height],
                  slice=sprite.borders,
                  page=sprite.page)
    return f'  "{sprite.name}": ' + json.dumps({key: fact for key, fact in fields.items() if fact})


def make_atlas(folder):
    """Writes the atlas of a folder, and returns the names of its sprites."""
    sprites = []
    for path in sorted([*folder.glob('*.svg'), *folder.glob('*.png')]):
        if any(sprite.name == path.stem for sprite in sprites):
            raise ValueError(f'{path}: the atlas already has a sprite of this name')
        pixels = draw(path)
        sprites.append(Sprite(path.stem, without_fringe(pixels), borders_of(path, pixels)))
    pictures = []
    for number, page in enumerate(pack(sprites)):
        pictures.append(f'Atlas/{folder.name}' + (f'-{number + 1}' if number else ''))
        png.write(pictures[-1], page)
    (png.CONTENT / 'Atlas' / f'{folder.name}.atlas').write_text(
        f'{{ "pictures": {json.dumps(pictures)}, "scale": {SCALE}, "sprites": {{\n' +
        ',\n'.join(map(entry, sprites)) + '\n} }\n')
    return [sprite.name for sprite in sprites]


def make():
    if not shutil.which('rsvg-convert'):
        sys.exit('sprites.py needs rsvg-convert: apt-get install librsvg2-bin')
    folders = {path.parent for path in ART.glob('sprites/*/*') if path.suffix in ('.svg', '.png')}
    atlases = [
        dict(atlasName=folder.name, spriteList=make_atlas(folder))
        for folder in sorted(folders, key=lambda each: (each.name != FIRST_ATLAS, each.name))
    ]
    (png.CONTENT / 'SpriteAtlasConfig.json').write_text(
        json.dumps(dict(m_Info=atlases), indent=2) + '\n')

    for path in sorted((ART / 'pictures').rglob('*.svg')):
        png.write(path.relative_to(ART / 'pictures').with_suffix(''), without_fringe(draw(path)))
