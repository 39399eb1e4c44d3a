"""The island's tune: steel pans, marimba, ukulele and somebody who whistles, over log drums.

See music.py for how melodies are written.
"""
import numpy as np

from music import CRASH, HAT, KICK, SNARE, backing, bass, chord_at, close, read, stage, tom
from synth import SAMPLE_RATE, envelope, hertz, mix, sample_times, save, tone

STEP = 60 / 144 / 4    # seconds per sixteenth


def steel_pan(note, seconds):
    """A steel pan: the octave rings almost as loud as the note. Long notes are rolled."""
    t = sample_times(0.8)
    stroke = sum(
        tone(hertz(note) * ratio, 0.8) * envelope(0.8, 0.003, ring) * level
        for ratio, ring, level in ((1, 0.2, 0.55), (2.005, 0.14, 0.45), (3.01, 0.07, 0.25),
                                   (4.2, 0.03, 0.15)))
    if seconds <= 5 * STEP:
        return stroke
    damped = stroke * np.clip((STEP - t) / 0.01 + 1, 0, 1)    # damped by the next stroke
    *others, last = range(1, round(seconds / STEP))
    return mix(last * STEP + 0.8, [(0, damped), *((i * STEP, 0.6 * damped) for i in others),
                                   (last * STEP, 0.6 * stroke)])


def marimba(note, seconds):
    return sum(
        tone(hertz(note) * ratio, 0.5) * envelope(0.5, 0.002, ring) * level
        for ratio, ring, level in ((1, 0.16, 0.5), (3.93, 0.04, 0.25), (9.4, 0.012, 0.1)))


def whistle(note, seconds):
    """A whistle that slides into each note, with vibrato on long ones."""
    t = sample_times(seconds + 0.05)
    vibrato = 0.25 * np.clip((t - 0.2) / 0.2, 0, 1) * np.sin(2 * np.pi * 5.5 * t)
    phase = 2 * np.pi * np.cumsum(hertz(note + vibrato - 1.2 * np.exp(-t / 0.03))) / SAMPLE_RATE
    wave = np.sin(phase) + 0.18 * np.sin(2 * phase) + 0.08 * np.sin(3 * phase)
    return wave * np.minimum(1, t / 0.025) * np.clip((seconds + 0.05 - t) / 0.05, 0, 1) * 0.3


def ukulele(chord, up):
    """A strum over four strings, up or down."""
    strings = [*chord, chord[0] + 12][::-1 if up else 1]
    t = sample_times(0.3)
    return mix(0.35, [(0.009 * i, envelope(0.3, 0.002, 0.09) * sum(
        np.sin(2 * np.pi * k * hertz(note) * t) * np.sin(0.9 * k) / k * np.exp(-3 * k * t)
        for k in range(1, 9))) for i, note in enumerate(strings)]) * (0.2 if up else 0.26)


SHAKER = HAT * 0.7
LOW_BELL, HIGH_BELL = ((tone(pitch, 0.15) + 0.6 * tone(1.51 * pitch, 0.15)) *
                       envelope(0.15, 0.001, 0.035) * 0.12 for pitch in (880, 1320))
LOG = [tone(hertz(note) * (1 + 0.15 * np.exp(-60 * sample_times(0.2))), 0.2) * envelope(0.2, 0.001, 0.05) * 0.6
       for note in (50, 55, 62)]

# One line per drum, one character per sixteenth: X loud, x soft. The two bars alternate.
BEACH_BEAT = (((KICK, 'X...X...X...X...'), (SNARE, '...x..X....x..X.'), (SHAKER, 'x.Xxx.Xxx.Xxx.Xx'),
               (LOG[2], '......X.......XX'), (LOG[1], '..........x.x...')),
              ((KICK, 'X...X...X...X..x'), (SNARE, '...x..X....x..X.'), (SHAKER, 'x.Xxx.Xxx.Xxx.Xx'),
               (LOG[2], '...X..X.........'), (LOG[1], '..........X.X...'), (LOG[0], '..............X.')))
BREEZE_BEAT = (((KICK, 'X.....X.X.......'), (SNARE * 0.8, '............X...'),
                (SHAKER, 'x.xxX.xxx.xxX.xx'), (LOW_BELL, 'X.....x...x.....'),
                (HIGH_BELL, '...X....X.....x.')),) * 2
TEMPLE_BEAT = (((KICK, 'X..X..X.X..X..X.'), (LOG[0], 'X..X..X...X.X...'), (LOG[1], '.x...x...x.x..x.'),
                (LOG[2], '..x.x..X.......X'), (HIGH_BELL, 'X...X...X...X...')),
               ((KICK, 'X..X..X.X..X..X.'), (LOG[0], 'X..X..X.........'), (LOG[1], '.x...x..X.XX....'),
                (LOG[2], '..x.x..X....XX.X'), (HIGH_BELL, 'X...X...X...X...')))
ROLL_FILL = ((KICK, 'X...X...X...X...'), (SNARE, '...x..X.x.xxXxXX'), (SHAKER, 'x.Xxx.Xx........'))
SPLASH_FILL = ((KICK, 'X...X...X.......'), (SNARE, '...x..X.........'), (LOG[2], '........XXx.....'),
               (tom(57), '...........XX...'), (tom(50), '.............XX.'),
               (tom(45), '...............X'))

# Bass lines: start, length, and index of the chord's note. Index 3 is the octave; -1 leads to the
# next root.
HOP_BASS = (0, 3, 0), (3, 3, 2), (6, 2, 3), (8, 3, 0), (11, 3, 2), (14, 2, -1)
DRIFT_BASS = (0, 6, 0), (6, 2, 2), (8, 5, 3), (14, 2, -1)
STAMP_BASS = (0, 2, 0), (3, 2, 0), (6, 2, 3), (10, 2, 2), (12, 2, 3)

RIDE_CHORDS = 'C', 'Bb', 'F', 'G', 'C', 'Am', 'F G', 'C G'
RIDE_TUNE = '''
E5:3 G5:3 E5:2 C5:2 D5:2 E5:4 | F5:3 D5:3 Bb4:2 D5:2 F5:2 D5:4 |
A5:3 F5:3 C5:2 F5:2 A5:2 G5:2 F5:2 | G5:6 D5:2 G5:2 A5:2 B5:4 |
C6:3 G5:3 E5:2 G5:2 C6:2 B5:2 A5:2 | A5:3 E5:3 C5:2 E5:2 A5:2 G5:2 E5:2 |
F5:3 G5:3 A5:2 G5:3 A5:3 B5:2 | C6:6 -:2 G5:2 A5:2 B5:4'''
RIDE_HARMONY = '''
C5:3 E5:3 C5:2 G4:2 B4:2 C5:4 | D5:3 Bb4:3 F4:2 Bb4:2 D5:2 Bb4:4 |
F5:3 C5:3 A4:2 C5:2 F5:2 E5:2 C5:2 | D5:6 B4:2 D5:2 F5:2 G5:4 |
E5:3 E5:3 C5:2 E5:2 G5:2 G5:2 E5:2 | E5:3 C5:3 A4:2 C5:2 E5:2 E5:2 C5:2 |
C5:3 D5:3 F5:2 D5:3 F5:3 G5:2 | G5:6 -:2 D5:2 F5:2 G5:4'''
RIDE_HIGH_VOICE = '''
E6:3 C6:3 G5:2 C6:2 B5:2 C6:4 | D6:3 Bb5:3 F5:2 Bb5:2 D6:2 Bb5:4 |
C6:3 A5:3 F5:2 A5:2 C6:2 Bb5:2 A5:2 | B5:6 G5:2 B5:2 C6:2 D6:4 |
E6:3 C6:3 G5:2 C6:2 E6:2 D6:2 C6:2 | C6:3 A5:3 E5:2 A5:2 C6:2 B5:2 A5:2 |
A5:3 B5:3 C6:2 B5:3 C6:3 D6:2 | E6:6 -:2 B5:2 C6:2 D6:4'''
SKY_CHORDS = 'Am', 'F', 'C', 'G', 'Am', 'F', 'Dm', 'G'
SKY_TUNE = '''
C6:8 B5:4 A5:4 | A5:6 G5:2 F5:4 A5:4 | G5:10 E5:2 G5:4 | D5:8 G5:4 B5:4 |
C6:8 D6:4 E6:4 | C6:6 A5:2 F5:4 A5:4 | A5:3 F5:3 D5:2 F5:3 A5:3 D6:2 | B5:6 G5:2 D6:4 B5:4'''
IDOL_CHORDS = 'Am', 'Am', 'F', 'G', 'Am', 'Am', 'F', 'G'
IDOL_TUNE = '''
A4:2 C5:1 D5:1 E5:4 E5:2 D5:2 C5:2 -:2 | A4:2 C5:1 D5:1 E5:4 G5:2 E5:2 D5:2 -:2 |
C5:2 F5:1 G5:1 A5:4 G5:2 F5:2 C5:2 -:2 | D5:2 G5:1 A5:1 B5:4 A5:2 G5:2 D5:2 -:2 |
A5:2 C6:1 D6:1 E6:4 E6:2 D6:2 C6:2 -:2 | A5:2 C6:1 D6:1 E6:4 C6:2 A5:2 G5:2 -:2 |
C6:3 A5:3 F5:2 A5:3 C6:3 A5:2 | B5:2 A5:2 G5:2 D5:2 G5:2 A5:2 B5:4'''

# Chords, drums, the drums of the last bar, bass, whether the marimba ripples, and the parts:
# instrument, volume, melody.
SECTIONS = (
    (RIDE_CHORDS, BEACH_BEAT, ROLL_FILL, HOP_BASS, False, (steel_pan, 1, RIDE_TUNE)),
    (RIDE_CHORDS, BEACH_BEAT, SPLASH_FILL, HOP_BASS, True, (steel_pan, 1, RIDE_TUNE), (steel_pan, 0.35, RIDE_HARMONY)),
    (SKY_CHORDS, BREEZE_BEAT, ROLL_FILL, DRIFT_BASS, True, (whistle, 1, SKY_TUNE)),
    (RIDE_CHORDS, BEACH_BEAT, SPLASH_FILL, HOP_BASS, False, (steel_pan, 1, RIDE_TUNE),
     (marimba, 0.4, RIDE_HIGH_VOICE)),
    (IDOL_CHORDS, TEMPLE_BEAT, ROLL_FILL, STAMP_BASS, False, (marimba, 1.2, IDOL_TUNE)),
    (SKY_CHORDS, BEACH_BEAT, ROLL_FILL, HOP_BASS, True, (whistle, 0.8, SKY_TUNE), (steel_pan, 0.7, SKY_TUNE)),
    (RIDE_CHORDS, BEACH_BEAT, SPLASH_FILL, HOP_BASS, True, (steel_pan, 1, RIDE_TUNE),
     (steel_pan, 0.35, RIDE_HIGH_VOICE)))


def make():
    chords = [name for names, *_ in SECTIONS for name in names]
    played = {steel_pan: [], marimba: [], whistle: []}
    rhythm, ripples, strums = [], [], []
    start = 0    # bars
    for names, drums, last_drums, low, has_ripples, *parts in SECTIONS:
        for player, loudness, tune in parts:
            for at, length, note in read(tune):
                accent = loudness * (1 if length > 2 or at % 8 == 0 else 0.8)
                played[player].append((16 * start + at, accent * player(note, length * STEP)))
        bars = range(start, start + len(names))
        rhythm += backing(chords, bars, drums, last_drums,
                          lambda note, length: bass(note, 0.95 * length * STEP), low)
        rhythm.append((16 * start, CRASH))
        for bar in bars:
            strums += [(16 * bar + at, ukulele(close(chord_at(chords, bar, at), 62), at % 2))
                       for at in (2, 3, 6, 10, 11, 14)]
            for at in range(16) if has_ripples else ():
                low_note, *others = close(chord_at(chords, bar, at), 67)
                note = (low_note, others[1], others[0], low_note + 12)[at % 4]
                ripples.append((16 * bar + at, marimba(note, STEP)))
        start += len(names)

    stereo = stage(start, STEP, (rhythm, 1, 1, 0), (played[steel_pan], 1.15, 1.05, 0.25),
                   (played[whistle], 1, 1, 0.4), (played[marimba], 0.9, 1, 0.2),
                   (ripples, 0.12, 0.32, 0.1), (strums, 1, 0.4, 0.1))
    save('BGM/Yx_BGM_J01', np.tanh(0.3 * stereo / stereo.std()), 0.87, quality=0.3)
