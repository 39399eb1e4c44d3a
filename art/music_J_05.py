"""The stadium's tune: a swinging marching band, with trumpets, bells, tuba and a drum line.

See music.py for how melodies are written. The sixteenths swing here, which makes eighths uneven.
"""
import numpy as np

from music import CHORDS, CRASH, KICK, SNARE, brass, read, tom
from synth import SAMPLE_RATE, envelope, hertz, mix, noise, save, tone

BEAT = 60 / 144    # seconds
SWING = (0, 1 / 3, 2 / 3, 5 / 6)    # where the four sixteenths begin, as fractions of the beat


def when(sixteenth):
    return (sixteenth // 4 + SWING[sixteenth % 4]) * BEAT


def bell(note):
    return sum(
        tone(hertz(note) * ratio, 0.7) * envelope(0.7, 0.001, ring) * level
        for ratio, ring, level in ((1, 0.25, 0.16), (2.76, 0.07, 0.05)))


CLAP = mix(0.2, [(0.011 * i, noise(0.15, (1500, 800)) * envelope(0.15, 0.001, 0.01 + 0.015 * i))
                 for i in range(3)]) * 0.17
WHISTLE = tone(2750 + 130 * tone(36, 0.16), 0.16) * envelope(0.16, 0.01, 0.5) * 0.14

# One line per drum, three characters per beat: X loud, x soft.
MARCH_BEAT = ((KICK * 0.7, 'X..x..X..x..'), (SNARE * 0.6, 'x.xX.xxxxX.x'), (CRASH * 0.25,
                                                                            '...x.....x..'))
STOMP_BEAT = ((KICK, 'X.X...X.X...'), (CLAP, '...X.....X.X'), (tom(50) * 0.6, '.....x....x.'),
              (SNARE * 0.4, 'xxx...xxx...'))
BREAK = ((KICK * 0.7, 'X..X..X.....'), (SNARE * 0.7, 'XxxXxxXxxXXX'), (WHISTLE, '......X..X.X'),
         (tom(48), '.........X.X'))

PARADE_CHORDS = 'Bb Bb Eb Bb Gm C F F'
PARADE_TUNE = '''
F4:2 Bb4:2 D5:2 F5:6 D5:2 F5:2 | Bb5:4 F5:4 D5:6 F5:2 | G5:4 G5:2 F5:2 Eb5:2 F5:2 G5:4 | F5:6 D5:2 Bb4:6 -:2 |
D5:2 D5:2 G5:4 Bb5:2 A5:2 G5:4 | E5:2 E5:2 G5:4 C6:2 Bb5:2 G5:4 | A5:4 F5:2 G5:2 A5:4 C6:4 | F5:8 Eb5:1 D5:1 C5:2 A4:4'''
HOME_CHORDS = 'Bb Bb Eb Cm Bb Gm F Bb'
HOME_TUNE = '''
F4:2 Bb4:2 D5:2 F5:6 D5:2 F5:2 | Bb5:4 F5:4 D6:6 C6:2 | Bb5:4 G5:2 Bb5:2 Eb6:4 D6:4 | C6:6 G5:2 Eb5:6 -:2 |
D5:2 F5:2 Bb5:4 D6:2 C6:2 Bb5:4 | G5:2 A5:2 Bb5:4 D5:4 G5:4 | F5:1 G5:1 A5:2 C6:4 A5:4 F5:4 | Bb5:6 Bb5:2 Bb5:4 -:4'''
TRIO_CHORDS = 'Eb Eb Ab Eb Cm Ab Bb F'
TRIO_TUNE = '''
G5:8 Bb5:6 G5:2 | Eb5:12 F5:2 G5:2 | Ab5:8 C6:6 Ab5:2 | G5:12 Bb4:4 |
C5:4 Eb5:4 G5:6 F5:2 | Eb5:4 Ab5:4 C6:8 | Bb5:6 F5:2 D5:4 F5:4 | A5:4 C6:4 F5:4 -:4'''
CHANT_CHORDS = 'Gm Gm Eb F Gm Gm Eb F'
CHANT_TUNE = '''
G4:2 G4:2 -:4 Bb4:2 D5:2 -:4 | G5:4 F5:2 D5:6 -:4 | Eb5:2 Eb5:2 -:4 G5:2 Eb5:2 -:4 | F5:4 C5:2 A4:6 -:4 |
G5:2 G5:2 -:4 Bb5:2 D6:2 -:4 | D6:4 C6:2 Bb5:6 -:4 | G5:1 G5:1 G5:2 Bb5:4 G5:1 G5:1 G5:2 Bb5:4 | A5:4 Bb5:4 C6:4 -:4'''
# Chords, melody, drums, and the volumes of trumpets, trombones and bells.
SECTIONS = ((PARADE_CHORDS, PARADE_TUNE, MARCH_BEAT, 1, 0, 0), (HOME_CHORDS, HOME_TUNE, MARCH_BEAT, 1, 0.5, 0.7),
            (TRIO_CHORDS, TRIO_TUNE, MARCH_BEAT, 0, 1.1, 1.2), (CHANT_CHORDS, CHANT_TUNE, STOMP_BEAT, 0.9, 0.9, 0),
            (PARADE_CHORDS, PARADE_TUNE, STOMP_BEAT, 1, 0.6, 0.8), (HOME_CHORDS, HOME_TUNE, MARCH_BEAT, 1, 0.8, 1))


def make():
    chords = dict(CHORDS, Cm=(0, 3, 7))
    middle, left, right = [], [], []
    start = 0
    for names, melody, drums, trumpet_volume, trombone_volume, bell_volume in SECTIONS:
        for at, length, note in read(melody):
            begin, seconds = when(start + at), 0.88 * (when(at + length) - when(at))
            middle.append((begin, trumpet_volume * brass(note, seconds, 4.5)))
            left.append((begin, trombone_volume * brass(note - 12, seconds, 3.5)))
            right.append((begin, bell_volume * bell(note + 12)))
        for bar, name in enumerate(names.split()):
            chord = chords[name]
            for beat, below in enumerate((0, 5, 0, 5)):
                middle.append((when(start + 4 * beat),
                               2.2 * brass(41 + (chord[0] - 5) % 12 - below, 0.55 * BEAT, 2)))
                right += [(when(start + 4 * beat + 2),
                           0.4 * brass(55 + (note - 7) % 12, 0.25 * BEAT, 2.5)) for note in chord]
            middle += [(when(start) + at * BEAT / 3, drum * (1 if mark == 'X' else 0.5))
                       for drum, line in (BREAK if bar == 7 else drums)
                       for at, mark in enumerate(line) if mark != '.']
            middle += [(when(start), CRASH)] * (bar == 0)
            start += 16

    middle, left, right = (mix(when(start), notes, wrap=True) for notes in (middle, left, right))
    stands = middle + left + right    # echo from the stands
    stereo = np.stack([
        middle + near + 0.55 * far + 0.18 * np.roll(stands, round(late * SAMPLE_RATE))
        for near, far, late in ((left, right, BEAT / 3), (right, left, 2 * BEAT / 3))
    ], 1)
    save('BGM/Yx_BGM_J05', np.tanh(0.3 * stereo / stereo.std()), 0.85, quality=0.2)
