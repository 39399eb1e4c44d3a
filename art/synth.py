"""Synthesises sounds: waves, noise, envelopes, notes, and OGG files through libsndfile."""
import ctypes
import ctypes.util
import os
import zlib
from collections.abc import Callable, Iterable, Sequence

import numpy as np

SAMPLE_RATE = 44100
SOUND_FOLDER = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'content', 'Sounds')
# A loop's file ends with a copy of its first SEAM_LENGTH samples. The game cross-fades this copy
# with the start.
SEAM_LENGTH = 1024
SERIAL_NUMBER = b'Kart'
MIRRORED_BITS = bytes(int(f'{byte:08b}'[::-1], 2) for byte in range(256))
rng = np.random.default_rng(5)    # reseeded by save() for each sound that is passed as a function


def sample_times(seconds: float) -> np.ndarray:
    return np.arange(round(seconds * SAMPLE_RATE)) / SAMPLE_RATE


def tone(frequency: float | np.ndarray, seconds: float) -> np.ndarray:
    """A sine wave. A changing frequency is given as one value per sample."""
    return np.sin(2 * np.pi * np.cumsum(np.broadcast_to(frequency, round(seconds * SAMPLE_RATE))) / SAMPLE_RATE)


def hertz(note: int) -> float:
    """The frequency of a MIDI note; 69 is the A above middle C."""
    return 440 * 2**((note - 69) / 12)


def gaussian(x: np.ndarray, middle: float, width: float) -> np.ndarray:
    return np.exp(-((x - middle) / width)**2)


def noise(seconds: float, *bands: tuple) -> np.ndarray:
    """Noise around some frequencies, each (middle, width[, strength]). It loops seamlessly."""
    count = round(seconds * SAMPLE_RATE)
    frequencies = np.fft.rfftfreq(count, 1 / SAMPLE_RATE)
    phases = np.exp(2j * np.pi * rng.random(len(frequencies)))
    spectrum = sum(
        gaussian(frequencies, middle, width) * (strength[0] if strength else 1)
        for middle, width, *strength in bands)
    wave = np.fft.irfft(spectrum * phases, count)
    return wave / wave.std()


def envelope(seconds: float, attack: float, decay: float) -> np.ndarray:
    t = sample_times(seconds)
    return np.minimum(1, t / attack) * np.exp(-t / decay) * np.minimum(1, (seconds - t) / 0.01)


def wind(frequency: float | np.ndarray, width: float, seconds: float) -> np.ndarray:
    """Noise around a frequency, which can change: air, tyres, whooshes."""
    count = round(seconds * SAMPLE_RATE)
    parts = [noise(seconds, (0, width)) for _ in range(2)]
    phase = 2 * np.pi * np.cumsum(np.broadcast_to(frequency, count)) / SAMPLE_RATE
    return (parts[0] * np.cos(phase) + parts[1] * np.sin(phase)) / 1.5


def sweep(start: float, end: float, seconds: float, bend=1.0) -> np.ndarray:
    """Frequencies from start to end, evenly spaced to the ear. A bend above 1 delays the change,
    below 1 hastens it."""
    return start * (end / start)**(np.linspace(0, 1, round(seconds * SAMPLE_RATE))**bend)


def pluck(note: int, seconds=0.5, ring=0.18, bright=0.5) -> np.ndarray:
    """A bell-like string; ring is the time in which it fades to a third."""
    t = sample_times(seconds)
    f = hertz(note)
    wave = (np.sin(2 * np.pi * f * t) + bright * np.sin(4 * np.pi * f * t) * np.exp(-9 * t) +
            0.5 * bright * np.sin(6 * np.pi * f * t) * np.exp(-14 * t))
    return wave * envelope(seconds, 0.004, ring)


def tune(notes: Sequence, step: float, ring=0.18, bright=0.5, last=0.7) -> np.ndarray:
    """Notes or chords one after another, with a step in seconds between them; None is a rest."""
    parts = []
    for i, chord in enumerate(notes):
        for note in (chord if isinstance(chord, tuple) else (chord,)):
            if note is not None:
                parts.append(
                    (i * step, pluck(note, last, ring if i < len(notes) - 1 else 2 * ring, bright)))
    return mix((len(notes) - 1) * step + last, parts)


def thump(high: float, low: float, seconds=0.4, ring=0.12) -> np.ndarray:
    """A percussive tone that drops in pitch."""
    return tone(low +
                (high - low) * np.exp(-30 * sample_times(seconds)), seconds) * envelope(seconds, 0.002, ring)


def clatter(middle: float, width: float, seconds=0.3, ring=0.06) -> np.ndarray:
    return noise(seconds, (middle, width)) * envelope(seconds, 0.001, ring) / 3


def mix(seconds: float, parts: Iterable[tuple[float, np.ndarray]], wrap=False) -> np.ndarray:
    """Mixes (start in seconds, wave) pairs; with wrap, tails continue at the beginning."""
    whole = np.zeros(round(seconds * SAMPLE_RATE))
    for start, wave in parts:
        at = round(start * SAMPLE_RATE)
        while len(wave) and (wrap or at < len(whole)):
            covered = whole[at % len(whole):][:len(wave)]
            covered += wave[:len(covered)]
            at, wave = at + len(covered), wave[len(covered):]
    return whole


class Library:
    """Binds the few libsndfile functions needed here."""
    class Info(ctypes.Structure):
        _fields_ = [('frames', ctypes.c_int64), ('rate', ctypes.c_int), ('channels', ctypes.c_int),
                    ('format', ctypes.c_int), ('sections', ctypes.c_int),
                    ('seekable', ctypes.c_int)]

    OGG_VORBIS, READ, WRITE, SET_QUALITY, COMMENT, BLOCK = 0x200060, 0x10, 0x20, 0x1300, 5, 4096

    def __init__(self):
        self.calls = ctypes.CDLL(ctypes.util.find_library('sndfile') or 'libsndfile.so.1')
        self.calls.sf_open.restype = ctypes.c_void_p
        self.calls.sf_open.argtypes = [ctypes.c_char_p, ctypes.c_int, ctypes.POINTER(self.Info)]
        self.calls.sf_close.argtypes = [ctypes.c_void_p]
        self.calls.sf_command.argtypes = [
            ctypes.c_void_p, ctypes.c_int, ctypes.c_void_p, ctypes.c_int
        ]
        self.calls.sf_set_string.argtypes = [ctypes.c_void_p, ctypes.c_int, ctypes.c_char_p]
        for name in ('sf_writef_float', 'sf_readf_float'):
            call = getattr(self.calls, name)
            call.restype, call.argtypes = ctypes.c_int64, [
                ctypes.c_void_p, ctypes.c_void_p, ctypes.c_int64
            ]

    def write(self, path, wave, quality, comment=''):
        wave = np.ascontiguousarray(wave, np.float32)
        info = self.Info(rate=SAMPLE_RATE, channels=1 if wave.ndim == 1 else wave.shape[1],
                         format=self.OGG_VORBIS)
        file = self.calls.sf_open(path.encode(), self.WRITE, ctypes.byref(info))
        assert file, f'{path} cannot be written'
        self.calls.sf_command(file, self.SET_QUALITY, ctypes.byref(ctypes.c_double(quality)), 8)
        self.calls.sf_set_string(file, self.COMMENT, comment.encode())
        for start in range(0, len(wave), self.BLOCK):    # the encoder fails on long blocks
            block = np.ascontiguousarray(wave[start:start + self.BLOCK])
            self.calls.sf_writef_float(file, block.ctypes.data, len(block))
        self.calls.sf_close(file)
        set_serial_number(path)

    def read(self, path):
        info = self.Info()
        file = self.calls.sf_open(path.encode(), self.READ, ctypes.byref(info))
        assert file, f'{path} cannot be read'
        blocks = []
        while True:
            block = np.zeros((self.BLOCK, info.channels), np.float32)
            count = self.calls.sf_readf_float(file, block.ctypes.data, self.BLOCK)
            if count <= 0:
                break
            blocks.append(block[:count])
        self.calls.sf_close(file)
        return np.concatenate(blocks)


def set_serial_number(path):
    """Gives all files the same serial number, which the library would otherwise derive from the
    clock."""
    with open(path, 'rb') as file:
        data = bytearray(file.read())
    page = 0
    while page < len(data):
        packets = data[page + 27:page + 27 + data[page + 26]]
        end = page + 27 + len(packets) + sum(packets)
        data[page + 14:page + 18] = SERIAL_NUMBER
        data[page + 22:page + 26] = bytes(4)
        data[page + 22:page + 26] = checksum(data[page:end])
        page = end
    with open(path, 'wb') as file:
        file.write(data)


def checksum(page):
    """The checksum of an OGG page: like that of PNGs, but with all bits mirrored and no
    inversion."""
    found = zlib.crc32(page.translate(MIRRORED_BITS), 0xFFFFFFFF) ^ 0xFFFFFFFF
    return int(f'{found:032b}'[::-1], 2).to_bytes(4, 'little')


def save(name: str, wave: np.ndarray | Callable[[], np.ndarray], peak=0.8, loop=False,
         quality=0.5):
    """Writes the sound to content/Sounds. Prints its length, its levels and how well a loop closes.

    If the wave is passed as a function, the name seeds the random generator for its noise.
    """
    if callable(wave):
        rng.bit_generator.state = np.random.default_rng(list(name.encode())).bit_generator.state
        wave = wave()
    wave = wave / np.abs(wave).max() * peak
    if loop:    # begins the loop at its quietest sample, so that it doesn't click
        wave = np.roll(wave, -np.abs(wave).argmin())
    length = len(wave)
    path = os.path.join(SOUND_FOLDER, name + '.ogg')
    os.makedirs(os.path.dirname(path), exist_ok=True)
    library = Library()
    if loop:
        library.write(path, np.concatenate([wave, wave[:SEAM_LENGTH]]), quality, 'loop')
    else:
        library.write(path, wave, quality)
    heard = library.read(path)
    line = (f'made Sounds/{name}.ogg: {length / SAMPLE_RATE:.2f} s, peak {np.abs(heard).max():.2f}, '
            f'loudness {heard.std():.2f}')
    if loop:
        line += f', seam {seam_click(close_loop(heard, length)):.2f}'
    print(line + f', {os.path.getsize(path) // 1024} KB')


def close_loop(heard, length):
    """Fades the samples beyond the loop's end into its start, as the game does."""
    rise = np.linspace(0, 1, SEAM_LENGTH)[:, None]
    heard[:SEAM_LENGTH] = heard[:SEAM_LENGTH] * rise + heard[length:length + SEAM_LENGTH] * (1 - rise)
    return heard[:length]


def seam_click(loop):
    """How sharp the seam is relative to the sharpest point inside the loop: below 1, it is
    inaudible."""
    sharp = np.diff(np.concatenate([loop[-2048:], loop[:2048]]).sum(1), 3)**2
    inside = np.diff(loop.sum(1), 3)**2
    window = np.ones(64)
    return np.convolve(sharp[1984:2112], window, 'valid').max() / np.convolve(
        inside, window, 'valid').max()
