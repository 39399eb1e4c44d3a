"""The bay's tune: a fair on the quay, with accordion, carousel organ, horns and a walking bass.

It is written in F and sounds in D; the last two verses are a tone higher. See music.py for
how melodies are written.
"""
import numpy as np

from music import (CRASH, HAT, KICK, OPEN_HAT, SNARE, backing, bass, block, brass, chord_at, close,
                   read, stab, stage, tom)
from synth import envelope, hertz, mix, noise, sample_times, save

STEP = 60 / 150 / 4    # seconds per sixteenth


def accordion(note, seconds):
    """An accordion: three reeds, one detuned and one an octave lower, and swelling bellows."""
    t = sample_times(seconds + 0.05)
    wave = 0
    for tuning, level in ((0, 1), (0.13, 0.8), (-12, 0.35)):
        f = hertz(note + tuning)
        wave = wave + level * sum(
            np.sin(2 * np.pi * f * k * t + k * tuning) / k**0.7 * np.exp(-k * f / 4500)
            for k in range(1, 13))
    bellows = 0.22 + 0.05 * np.minimum(1, t / 0.25) + 0.07 * np.exp(-t / 0.06)
    return wave * bellows * np.minimum(1, t / 0.02) * np.clip((seconds + 0.05 - t) / 0.05, 0, 1)


def organ(note, seconds):
    """The carousel's organ: three ranks of pipes an octave apart, with uneven wind."""
    t = sample_times(seconds + 0.06)
    wind = 2 * np.pi * hertz(note) * (t + 0.0002 * np.sin(2 * np.pi * 6.5 * t))
    wave = sum(level * (np.sin(rank * wind) + 0.3 * np.sin(3 * rank * wind))
               for rank, level in ((1, 0.5), (2.003, 0.4), (3.995, 0.2)))
    speaks = np.minimum(1, t / 0.012) * (1 + 0.5 * np.exp(-t / 0.03))
    return wave * speaks * np.clip((seconds + 0.06 - t) / 0.06, 0, 1) * 0.7


def trumpet(note, seconds):
    return 1.8 * brass(note, seconds, 4)


def horns(note, seconds):
    return brass(note, seconds, 3.5)


TAMBOURINE = noise(0.12, (8200, 900), (11500, 1200)) * envelope(0.12, 0.002, 0.03) * 0.2
CLAP = mix(0.2, [(0.011 * i, noise(0.15, (1500, 800)) * envelope(0.15, 0.001, 0.01 + 0.015 * i))
                 for i in range(3)]) * 0.2

# One line per drum, one character per sixteenth: X loud, x soft. The two bars alternate.
QUAY_BEAT = (((KICK, 'X.......X.x.....'), (SNARE, '....X..x.x..X...'), (HAT, 'x.X.x.X.x.X.x.X.'),
              (TAMBOURINE, 'x.xxX.xxx.xxX.xx')),
             ((KICK, 'X.....x.X.......'), (SNARE, '....X..x....X..x'), (HAT, 'x.X.x.X.x.X.x...'),
              (TAMBOURINE, 'x.xxX.xxx.xxX.xx'), (OPEN_HAT, '..............X.')))
WAVES_BEAT = (((KICK, 'X.........X.....'), (SNARE, '........X.......'),
               (OPEN_HAT * 0.7, 'X...X...X...X...'), (TAMBOURINE, 'x.x.x.x.x.x.x.x.')),
              ((KICK, 'X.....X...X.....'), (SNARE, '........X.....x.'),
               (OPEN_HAT * 0.7, 'X...X...X...X...'), (TAMBOURINE, 'x.x.x.x.x.x.x.x.')))
CAROUSEL_BEAT = (((KICK, 'X...X...X...X...'), (CLAP, '....X.......X...'), (HAT, '..X...X...X...X.'),
                  (tom(57) * 0.5, '...x..x....x..x.')),
                 ((KICK, 'X...X...X...X...'), (CLAP, '....X.......X.X.'), (HAT, '..X...X...X...X.'),
                  (tom(52) * 0.5, '...x..x..x......')))
ROLL_FILL = ((KICK, 'X.......X.......'), (SNARE, '....X..xX.xxXxXX'), (HAT, 'x.X.x.X.........'))
TUMBLE_FILL = ((KICK, 'X..X..X.X.......'), (SNARE, '..x.X..x..X.....'), (tom(57), '........X.xX....'),
               (tom(52), '............X.x.'), (tom(46), '.............XxX'))
HALT_FILL = ((KICK, 'X...............'), (CRASH * 0.6, 'X...............'), (SNARE, '........x.x.XxXX'))

# The bass notes of one bar: start and length in sixteenths, and index of the chord's note. Index 3
# is the octave; -1 leads to the next root.
WALK_BASS = (0, 3, 0), (4, 3, 1), (8, 3, 2), (12, 2, 0), (14, 2, -1)
SWAY_BASS = (0, 6, 0), (6, 2, 2), (8, 5, 3), (14, 2, -1)
BOUNCE_BASS = (0, 2, 0), (3, 1, 0), (4, 2, 3), (8, 2, 0), (10, 2, 2), (12, 2, 3), (14, 2, 2)

GATE_CHORDS = 'F', 'Dm', 'Gm', 'C'
GATE_TUNE = '''
A5:3 C6:3 A5:2 F5:3 A5:3 C5:2 | A5:3 D6:3 A5:2 F5:3 A5:3 D5:2 |
Bb5:3 D6:3 Bb5:2 G5:3 Bb5:3 D5:2 | C6:3 G5:3 E5:2 C6:2 -:6'''
FAIR_CHORDS = 'F', 'Dm', 'Gm', 'C', 'Bb', 'Am', 'Gm', 'C'
FAIR_TUNE = '''
C5:2 F5:2 A5:2 C6:4 A5:2 G5:2 F5:2 | D5:6 F5:2 C5:4 -:4 |
D5:2 G5:2 Bb5:2 D6:4 Bb5:2 A5:2 G5:2 | E5:6 G5:2 C5:4 -:4 |
D6:4 C6:2 Bb5:4 F5:2 Bb5:4 | C6:4 Bb5:2 A5:4 E5:2 A5:4 |
Bb5:2 Bb5:2 A5:2 G5:4 A5:2 Bb5:4 | C6:6 Bb5:2 G5:4 E5:4'''
FAIR_HORNS = '''
-:16 | -:12 F5:2 A5:2 | -:16 | -:12 G5:2 Bb5:2 |
D5:14 -:2 | E5:14 -:2 | G5:14 -:2 | E5:6 -:4 E5:2 G5:2 -:2'''
FAIR_SOLO = '''
C6:2 F6:2 C6:2 A5:2 C6:3 D6:1 C6:2 A5:2 | A5:2 F5:2 D5:2 F5:2 A5:6 -:2 |
Bb5:2 D6:2 Bb5:2 G5:2 Bb5:3 C6:1 Bb5:2 G5:2 | G5:2 E5:2 C5:2 E5:2 G5:6 -:2 |
F5:1 G5:1 Bb5:2 D6:2 F6:4 D6:2 Bb5:2 D6:2 | E5:1 G5:1 A5:2 C6:2 E6:4 C6:2 A5:2 C6:2 |
D5:1 F5:1 G5:2 Bb5:2 D6:3 C6:1 Bb5:4 G5:2 | E5:2 G5:2 Bb5:2 D6:2 C6:6 -:2'''
HOME_CHORDS = 'F', 'Dm', 'Gm', 'C', 'Bb', 'Am', 'Gm C', 'F'
HOME_TUNE = FAIR_TUNE.rsplit('\n', 1)[0] + '''
Bb5:2 A5:2 G5:2 Bb5:4 A5:2 G5:2 E5:2 | F5:6 C5:2 F5:4 -:4'''
HOME_HORNS = FAIR_HORNS.rsplit('|', 2)[0] + '| G5:8 E5:6 -:2 | F5:2 -:10 F5:2 F5:2'
HOME_SOLO = '''
C5:2 F5:2 A5:2 C6:3 D6:1 C6:2 A5:2 F5:2 | D5:3 F5:3 D5:2 C5:4 -:4 |
D5:2 G5:2 Bb5:2 D6:3 C6:1 Bb5:2 A5:2 G5:2 | E5:3 G5:3 E5:2 C5:4 -:4 |
D6:2 D6:2 C6:2 Bb5:4 F5:2 G5:2 Bb5:2 | C6:2 C6:2 Bb5:2 A5:4 E5:2 F5:2 A5:2 |
Bb5:2 A5:2 G5:2 Bb5:4 C6:2 Bb5:2 G5:2 | F5:6 C5:2 F5:4 -:4'''
SAILS_CHORDS = 'Bb', 'C', 'Am', 'Dm', 'Bb', 'F', 'Gm', 'C'
SAILS_TUNE = '''
F5:4 D6:8 C6:2 Bb5:2 | G5:4 E6:8 D6:2 C6:2 | E5:4 C6:8 Bb5:2 A5:2 | F5:4 D6:6 E6:2 F6:4 |
F6:4 D6:4 Bb5:6 C6:2 | C6:4 A5:4 F5:6 G5:2 | Bb5:6 A5:2 G5:4 D5:4 | E5:4 G5:4 C6:4 -:4'''
SAILS_HORNS = '''
D5:14 -:2 | C5:14 -:2 | C5:14 -:2 | D5:14 -:2 |
D5:14 -:2 | C5:14 -:2 | D5:14 -:2 | E5:4 E5:4 G5:4 -:4'''
RIDES_CHORDS = 'F', 'Eb', 'Bb', 'F', 'F', 'Eb', 'Bb', 'C D'
RIDES_TUNE = '''
F5:2 -:1 F5:1 A5:2 C6:4 A5:2 C6:2 -:2 | Bb5:2 -:1 Bb5:1 G5:2 Eb5:4 G5:2 Bb5:2 -:2 |
D6:2 -:1 D6:1 C6:2 Bb5:4 F5:2 Bb5:2 -:2 | A5:2 G5:2 F5:2 C5:4 -:6 |
F5:2 -:1 F5:1 A5:2 C6:4 A5:2 C6:2 -:2 | Bb5:2 -:1 Bb5:1 G5:2 Eb5:4 G5:2 Bb5:2 -:2 |
D6:2 -:1 D6:1 C6:2 Bb5:2 F5:2 Bb5:2 D6:4 | E6:2 C6:2 G5:2 E5:2 F#5:2 A5:2 D6:4'''
RIDES_HORNS = '''
-:14 A5:2 | -:14 G5:2 | -:14 F5:2 | -:10 C5:2 F5:2 A5:2 |
-:14 A5:2 | -:14 G5:2 | F5:14 -:2 | G5:6 -:2 A5:6 -:2'''

# Semitones above F, chords, drums, the drums of the last bar, bass, and the parts: instrument,
# volume, melody.
SECTIONS = (
    (-3, GATE_CHORDS, CAROUSEL_BEAT, TUMBLE_FILL, BOUNCE_BASS, (organ, 0.75, GATE_TUNE)),
    (-3, FAIR_CHORDS, QUAY_BEAT, ROLL_FILL, WALK_BASS, (accordion, 1, FAIR_TUNE)),
    (-3, HOME_CHORDS, QUAY_BEAT, TUMBLE_FILL, WALK_BASS, (accordion, 1, HOME_TUNE), (organ, 0.4, HOME_TUNE),
     (horns, 0.6, HOME_HORNS)),
    (-3, SAILS_CHORDS, WAVES_BEAT, HALT_FILL, SWAY_BASS, (trumpet, 0.85, SAILS_TUNE), (accordion, 0.5, SAILS_TUNE),
     (horns, 0.6, SAILS_HORNS)),
    (-3, HOME_CHORDS, QUAY_BEAT, ROLL_FILL, WALK_BASS, (trumpet, 1.2, HOME_SOLO), (horns, 0.6, HOME_HORNS)),
    (-3, RIDES_CHORDS, CAROUSEL_BEAT, TUMBLE_FILL, BOUNCE_BASS, (organ, 0.85, RIDES_TUNE), (horns, 0.7, RIDES_HORNS)),
    (-1, FAIR_CHORDS, QUAY_BEAT, ROLL_FILL, WALK_BASS, (accordion, 1.1, FAIR_SOLO), (horns, 0.6, FAIR_HORNS)),
    (-1, (*HOME_CHORDS[:-1], 'F Bb'), QUAY_BEAT, TUMBLE_FILL, WALK_BASS, (accordion, 0.9, HOME_TUNE),
     (organ, 0.4, HOME_TUNE), (trumpet, 0.3, HOME_TUNE), (horns, 0.6, HOME_HORNS)))


def make():
    chords = [name for _, names, *_ in SECTIONS for name in names]
    played = {accordion: [], organ: [], trumpet: [], horns: []}
    rhythm, chops = [], []
    start = 0    # bars
    for up, names, drums, last_drums, low, *parts in SECTIONS:
        for player, loudness, tune in parts:
            for at, length, note in read(tune):
                chord = chord_at(names, at // 16, at % 16)
                accent = loudness * (1 if length > 2 or at % 8 == 0 else 0.8)
                played[player] += [
                    (16 * start + at, accent * player(voice + up, (length - 0.4) * STEP))
                    for voice in (block(note, chord) if player is horns else (note,))]
        bars = range(start, start + len(names))
        rhythm += backing(chords, bars, drums, last_drums,
                          lambda note, length: bass(note + up, 0.95 * length * STEP), low, 36 - up)
        rhythm.append((16 * start, CRASH))
        chops += [(16 * bar + at, stab([note + up], 1.4 * STEP, 0.06))
                  for bar in bars for at in (2, 6, 10, 14)
                  for note in close(chord_at(chords, bar, at), 55 - up)]
        start += len(names)

    stereo = stage(start, STEP, (rhythm, 1, 1, 0), (played[accordion], 1, 1, 0.15),
                   (played[trumpet], 1, 1, 0.15), (played[organ], 1.2, 0.6, 0.3),
                   (played[horns], 0.4, 0.9, 0.3), (chops, 2.2, 1.1, 0.15))
    save('BGM/Yx_BGM_J02', np.tanh(0.3 * stereo / stereo.std()), 0.85, quality=0.3)
