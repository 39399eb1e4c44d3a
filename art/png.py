"""PNG files as arrays of rows, the top one first, of red, green, blue and alpha from 0 to 255."""
import pathlib
import struct
import zlib

import bpy
import numpy as np

CONTENT = pathlib.Path(__file__).resolve().parents[1] / 'content'


def read(path):
    image = bpy.data.images.load(str(path))
    width, height = image.size
    pixels = np.empty(width * height * 4, np.float32)
    image.pixels.foreach_get(pixels)
    bpy.data.images.remove(image)
    return (pixels.reshape(height, width, 4)[::-1] * 255 + 0.5).astype(np.uint8)


def write(name, pixels):
    """Write content/name.png."""
    height, width, _ = pixels.shape
    # Each row as its difference from the one above: gradients shrink to next to nothing.
    rows = np.diff(pixels, axis=0, prepend=np.zeros_like(pixels[:1]))
    plain = b''.join(b'\2' + row.tobytes() for row in rows)

    def chunk(kind, data):
        return struct.pack('>I', len(data)) + kind + data + struct.pack(
            '>I', zlib.crc32(kind + data))

    path = CONTENT / f'{name}.png'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(b'\x89PNG\r\n\x1a\n' +
                     chunk(b'IHDR', struct.pack('>IIBBBBB', width, height, 8, 6, 0, 0, 0)) +
                     chunk(b'IDAT', zlib.compress(plain, 9)) + chunk(b'IEND', b''))
    print(f'made {name}.png: {width} x {height}, {path.stat().st_size / 1024:.1f} KB')
