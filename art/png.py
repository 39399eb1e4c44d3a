"""Reads and writes PNG files as arrays of rows, top row first, with red, green, blue and alpha from
0 to 255."""
import pathlib
import struct
import zlib

import numpy as np

CONTENT = pathlib.Path(__file__).resolve().parents[1] / 'content'
# Channels by colour type: grey or RGB, without and with alpha.
CHANNELS = {0: 1, 2: 3, 4: 2, 6: 4}


def read(path):
    file = pathlib.Path(path).read_bytes()
    chunks, offset = [], 8
    while offset < len(file):
        size, kind = struct.unpack_from('>I4s', file, offset)
        chunks.append((kind, file[offset + 8:offset + 8 + size]))
        offset += 12 + size
    width, height, depth, colours, _, _, interlaced = struct.unpack('>IIBBBBB', chunks[0][1])
    if depth != 8 or colours not in CHANNELS or interlaced:
        raise ValueError(f'{path} must have 8 bits per channel, no palette and no interlacing')
    lines = np.frombuffer(
        zlib.decompress(b''.join(data for kind, data in chunks if kind == b'IDAT')), np.uint8)
    lines = lines.reshape(height, 1 + width * CHANNELS[colours])
    pixels = unfiltered(lines[:, 0], lines[:, 1:].reshape(height, width, -1))
    colour = pixels[..., :3] if colours & 2 else pixels[..., :1].repeat(3, axis=2)
    alpha = pixels[..., -1:] if colours & 4 else np.full((height, width, 1), 255)
    return np.dstack([colour, alpha]).astype(np.uint8)


def unfiltered(filters, rests):
    """Undoes the rows' filters, which store differences from a value predicted from the pixels to
    the left and above. Each step handles one pixel of every row, with each row one pixel behind the
    row above it."""
    height, width, channels = rests.shape
    # Padded with zeros above and to the left.
    pixels = np.zeros((height + 1, width + 1, channels), np.int16)
    for step in range(width + height - 1):
        row = np.arange(max(0, step - width + 1), min(height, step + 1))
        column = step - row
        left, above, corner = pixels[row + 1, column], pixels[row, column + 1], pixels[row, column]
        estimate = left + above - corner
        left_error, above_error, corner_error = abs(estimate - left), abs(estimate - above), abs(estimate - corner)
        nearest = np.where((left_error <= above_error) & (left_error <= corner_error), left,
                           np.where(above_error <= corner_error, above, corner))
        predicted = np.choose(filters[row, None], [0, left, above, (left + above) // 2, nearest])
        pixels[row + 1, column + 1] = (rests[row, column] + predicted) % 256
    return pixels[1:, 1:]


def write(name, pixels):
    """Writes content/name.png. The alpha channel is left out if everything is opaque."""
    is_opaque = (pixels[..., 3] == 255).all()
    if is_opaque:
        pixels = pixels[..., :3]
    height, width, _ = pixels.shape
    header = struct.pack('>IIBBBBB', width, height, 8, 2 if is_opaque else 6, 0, 0, 0)
    # Stores each row as its difference from the one above, which compresses gradients well.
    rows = np.diff(pixels, axis=0, prepend=np.zeros_like(pixels[:1]))
    plain = b''.join(b'\2' + row.tobytes() for row in rows)

    def chunk(kind, data):
        return struct.pack('>I', len(data)) + kind + data + struct.pack(
            '>I', zlib.crc32(kind + data))

    path = CONTENT / f'{name}.png'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(b'\x89PNG\r\n\x1a\n' + chunk(b'IHDR', header) +
                     chunk(b'IDAT', zlib.compress(plain, 9)) + chunk(b'IEND', b''))
    print(f'made {name}.png: {width} x {height}, {path.stat().st_size / 1024:.1f} KB')
