"""The desert's tune: a reed and a lute over a drone, goblet drums and finger cymbals.

Its scale is D, Eb, F#, G, A, Bb, C. See music.py for how melodies are written.
"""
import numpy as np

from music import KICK, bass, key, read
from synth import SAMPLE_RATE, envelope, gaussian, hertz, mix, noise, sample_times, save, tone

STEP = 60 / 138 / 4    # seconds per sixteenth


def reed(note, seconds):
    """A nasal reed that slides up into each note, with vibrato on long ones."""
    t = sample_times(seconds + 0.05)
    bend = -0.8 * np.exp(-t / 0.03) + 0.25 * np.sin(2 * np.pi * 6.5 * t) * np.clip(t / 0.15 - 1, 0, 1)
    phase = 2 * np.pi * np.cumsum(hertz(note + bend)) / SAMPLE_RATE
    wave = sum(
        np.sin(k * phase) / k * (0.6 + gaussian(k * hertz(note), 1700, 800)) * gaussian(k, 1, 7)
        for k in range(1, 11))
    return wave * np.minimum(1, t / 0.015) * np.clip((seconds + 0.05 - t) / 0.05, 0, 1) * 0.24


def lute(note):
    """A lute with two strings per note."""
    t = sample_times(0.5)
    wave = sum(np.sin(2 * np.pi * hertz(note) * detune * k * t) * np.sin(0.6 * k) / k * np.exp(-2.2 * k * t)
               for detune in (0.998, 1.002) for k in range(1, 13))
    return wave * envelope(0.5, 0.002, 0.22) * 0.2


def drone(root, seconds):
    t = sample_times(seconds)
    wave = sum(np.sin(2 * np.pi * hertz(root + up) * detune * k * t + k) / k**1.5
               for up in (12, 19, 24) for detune in (0.997, 1.003) for k in range(1, 6))
    return wave * np.clip(np.minimum(t, seconds - t) / 0.12, 0, 1) * 0.03


DUM = tone(82 + 60 * np.exp(-30 * sample_times(0.3)), 0.3) * envelope(0.3, 0.001, 0.12) * 0.65
TEK = (0.3 * noise(0.1, (3600, 1800)) + 0.45 * tone(690, 0.1) + 0.25 * tone(1130, 0.1)) * envelope(0.1, 0.001, 0.025)
JINGLE = noise(0.1, (7800, 900), (10500, 700)) * envelope(0.1, 0.004, 0.03) * 0.14
CYMBAL = sum(tone(pitch, 0.7) for pitch in (2960, 4410, 6270)) * envelope(0.7, 0.001, 0.2) * 0.06

# One line per drum, one character per sixteenth: X loud, x soft.
BEAT = ((KICK * 0.6, 'X...x...X...x...'), (DUM, 'X.......X.x.....'), (TEK, '..X.xxX....xX.xx'),
        (JINGLE, 'x.Xxx.Xxx.Xxx.Xx'), (CYMBAL, '....x.......X...'))
ROLL_FILL = ((DUM, 'X..X..X.......X.'), (TEK, '.xx.xx.xXxXxXX.X'), (CYMBAL, 'X..X..X.........'))
# The bass line: start, length, and semitones above the root.
GROOVE = ((0, 3, 0), (3, 3, 0), (6, 2, 7), (8, 3, 0), (11, 3, 12), (14, 2, 7))

CARAVAN_CHORDS = 'D D Eb D D G C D'
CARAVAN_TUNE = '''
D5:3 Eb5:1 F#5:2 G5:2 A5:6 Bb5:1 A5:1 | G5:2 F#5:2 G5:1 A5:1 G5:2 F#5:4 D5:4 |
Eb5:3 F#5:1 G5:2 Bb5:2 A5:2 G5:2 F#5:2 Eb5:2 | F#5:1 G5:1 F#5:2 Eb5:2 F#5:2 D5:6 -:2 |
A5:3 A5:1 Bb5:2 C6:2 D6:6 C6:1 Bb5:1 | A5:2 Bb5:2 G5:4 Bb5:1 C6:1 Bb5:2 A5:2 G5:2 |
G5:3 A5:1 G5:2 F#5:2 Eb5:2 C5:2 Eb5:2 F#5:2 | Eb5:1 F#5:1 Eb5:2 D5:8 -:4'''
SUNSET_CHORDS = 'G G C D G Eb C D'
SUNSET_TUNE = '''
D6:8 Bb5:4 G5:4 | A5:2 Bb5:2 C6:2 D6:2 Bb5:8 | Eb6:6 D6:2 C6:4 G5:4 | A5:3 Bb5:1 A5:2 G5:2 F#5:4 A5:4 |
G5:4 Bb5:4 D6:6 Eb6:1 D6:1 | Eb6:4 D6:2 C6:2 Bb5:4 G5:4 | C6:3 Bb5:3 A5:2 G5:3 F#5:3 Eb5:2 | F#5:2 G5:2 A5:10 -:2'''
TOMB_CHORDS = 'D Eb D Eb D Eb C D'
TOMB_TUNE = '''
D5:2 D5:1 D5:1 A5:2 D5:2 F#5:2 Eb5:2 D5:4 | Eb5:2 Eb5:1 Eb5:1 Bb5:2 Eb5:2 G5:2 F#5:2 Eb5:4 |
D5:2 D5:1 D5:1 A5:2 D5:2 C6:2 Bb5:2 A5:4 | Bb5:2 A5:2 G5:2 F#5:2 G5:2 F#5:2 Eb5:4 |
D6:2 D6:1 D6:1 A5:2 D6:2 C6:2 Bb5:2 A5:4 | Eb6:2 Eb6:1 Eb6:1 Bb5:2 Eb6:2 D6:2 C6:2 Bb5:4 |
C6:1 Bb5:1 A5:2 Bb5:1 A5:1 G5:2 A5:1 G5:1 F#5:2 G5:1 F#5:1 Eb5:2 | D5:4 -:4 A4:2 Bb4:2 C5:2 Eb5:2'''
# The root of each bar, the melody, and the volumes of reed and lute.
SECTIONS = ((CARAVAN_CHORDS, CARAVAN_TUNE, 1, 0.4), (SUNSET_CHORDS, SUNSET_TUNE, 1, 0.7),
            (TOMB_CHORDS, TOMB_TUNE, 0, 1.7), (CARAVAN_CHORDS, CARAVAN_TUNE, 1, 1), (SUNSET_CHORDS, SUNSET_TUNE, 1, 1))


def make():
    rhythm, reeds, lutes, drones = [], [], [], []
    start = 0
    for roots, melody, reed_volume, lute_volume in SECTIONS:
        for at, length, note in read(melody):
            reeds.append((start + at, reed_volume * reed(note, length * STEP)))
            strokes = range(length if length > 3 else 1)    # a long note is struck repeatedly
            lutes += [(start + at + i, lute_volume * (0.5 if i else 1) * lute(note - 12)) for i in strokes]
        for bar, name in enumerate(roots.split()):
            root = key(name + '2')
            drones.append((start, drone(root, 17 * STEP)))
            rhythm += [(start + at, 0.8 * bass(root + up, length * STEP)) for at, length, up in GROOVE]
            rhythm += [(start + at, drum * (1 if mark == 'X' else 0.5))
                       for drum, line in (ROLL_FILL if bar == 7 else BEAT)
                       for at, mark in enumerate(line) if mark != '.']
            start += 16

    rhythm, reeds, lutes, drones = (mix(start * STEP, [(at * STEP, wave) for at, wave in notes], wrap=True)
                                    for notes in (rhythm, reeds, lutes, drones))
    echo = round(3 * STEP * SAMPLE_RATE)
    stereo = np.stack([rhythm + drones + reeds + level * lutes + 0.25 * np.roll(reeds + lutes, late)
                       for level, late in ((1.15, 2 * echo), (0.7, echo))], 1)
    save('BGM/Yx_BGM_J04', np.tanh(0.3 * stereo / stereo.std()), 0.85, quality=0.3)
