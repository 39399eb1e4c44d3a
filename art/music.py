"""The music: songs written down as notes, and the little band that plays them.

A melody holds bars, split by |, of NOTE:LENGTH with the length in sixteenths; - is a rest. A chord
lasts a bar, or half a bar where there are two.
"""
import numpy as np

from synth import RATE, fade, hertz, hill, mix, noise, save, time, tone

STEPS = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)
CHORDS = {
    'C': (0, 4, 7),
    'Dm': (2, 5, 9),
    'Em': (4, 7, 11),
    'F': (5, 9, 12),
    'G': (7, 11, 14),
    'Am': (9, 12, 16),
    'Bb': (10, 14, 17),
    'Gm': (7, 10, 14),
    'D': (2, 6, 9),
    'Eb': (3, 7, 10),
    'Ab': (8, 12, 15)
}


def key(name):
    """'Eb5' as the number of a piano key."""
    return 12 * (int(name[-1]) + 1) + STEPS[name[0]] + name.count('#') - name.count('b')


def read(line):
    """(start in sixteenths, length, key) of every note."""
    notes, now = [], 0
    for number, bar in enumerate(line.split('|'), start=1):
        for word in bar.split():
            name, length = word.split(':')
            if name != '-':
                notes.append((now, int(length), key(name)))
            now += int(length)
        assert now == 16 * number, f'bar {number} ends after {now} sixteenths: {bar}'
    return notes


# Instruments. -------------------------------------------------------------------------------------


def lead(note, seconds):
    """Two bright voices a little apart, with a vibrato that comes late."""
    t = time(seconds + 0.08)
    vibrato = 1 + 0.006 * np.sin(2 * np.pi * 5.8 * t) * np.clip((t - 0.18) / 0.2, 0, 1)
    wave = 0
    for detune in (0.9975, 1.0025):
        turn = 2 * np.pi * np.cumsum(hertz(note) * detune * vibrato) / RATE
        wave = wave + sum(np.sin(k * turn) / k**1.1 * hill(k, 1, 7) for k in range(1, 12))
    rise, fall = np.minimum(1, t / 0.008), np.clip((seconds + 0.08 - t) / 0.08, 0, 1)
    return wave * rise * fall * (0.18 + 0.08 * np.exp(-t / 0.15))


def bass(note, seconds):
    t = time(seconds)
    turn = 2 * np.pi * hertz(note) * t
    wave = sum(np.sin(k * turn) / k * np.exp(-t * 5 * (k - 1)) for k in range(1, 9))
    return np.tanh(1.6 * wave) * fade(seconds, 0.004, 0.35) * 0.42


def stab(chord, seconds, ring=0.10):
    wave = 0
    for note in chord:
        turn = 2 * np.pi * hertz(note) * time(seconds)
        wave = wave + sum(np.sin(k * turn + k) / k**1.4 for k in range(1, 7))
    return wave * fade(seconds, 0.004, ring) * 0.17


def pick(note):
    turn = 2 * np.pi * hertz(note) * time(0.3)
    wave = np.sin(turn) + 0.35 * np.sin(2 * turn) + 0.15 * np.sin(4 * turn)
    return wave * fade(0.3, 0.003, 0.07) * 0.20


KICK = tone(46 + 150 * np.exp(-36 * time(0.24)), 0.24) * fade(0.24, 0.001, 0.09) * 0.95
SNARE = (0.35 * noise(0.22, (4200, 3200)) + 0.5 * tone(190, 0.22)) * fade(0.22, 0.001, 0.06)
HAT = noise(0.06, (10500, 3000)) / 3 * fade(0.06, 0.001, 0.016) * 0.85
OPEN_HAT = noise(0.20, (9500, 3000)) / 3 * fade(0.20, 0.001, 0.06) * 0.62
CRASH = noise(1.6, (7000, 4500)) / 3 * fade(1.6, 0.001, 0.45) * 0.60


def tom(note):
    falling = hertz(note) * (1 + 0.6 * np.exp(-25 * time(0.25)))
    return tone(falling, 0.25) * fade(0.25, 0.001, 0.09) * 0.7


# The band: each player gives (start in sixteenths, wave). -----------------------------------------

PUSH = (0, 3, 6, 8, 11, 14)    # where bass and chords lean forward


def chord_at(chords, bar, sixteenth):
    names = chords[bar].split()
    return CHORDS[names[sixteenth * len(names) // 16]]


def play_bass(chords, step):
    for bar in range(len(chords)):
        for eighth in range(8):
            root = 36 + chord_at(chords, bar, 2 * eighth)[0] % 12
            yield 16 * bar + 2 * eighth, bass(root + (12 if eighth in (3, 6) else 0), 1.9 * step)


def play_stabs(chords, step):
    for bar in range(len(chords)):
        for at in PUSH:
            yield 16 * bar + at, stab([60 + note for note in chord_at(chords, bar, at)], 3 * step)


def play_harp(chords):
    for bar in range(len(chords)):
        for at in range(16):
            chord = chord_at(chords, bar, at)
            yield 16 * bar + at, pick(72 + (chord + (chord[0] + 12,))[(0, 2, 1, 3)[at % 4]])


# A line for each drum, a mark for each sixteenth: X loud, x soft.
BEAT = (
    (KICK, 'X.......X.X.....'),
    (SNARE, '....X.......X...'),
    (HAT, 'Xx.xXx.xXx.xXx.x'),
    (OPEN_HAT, '..X...X...X...X.'),
)
FILL = (
    (KICK, 'X.......X.X.....'),
    (SNARE, '....X......x....'),
    (HAT, 'Xx.xXx.xXx......'),
    (OPEN_HAT, '..X...X.........'),
    (tom(57), '..........X.....'),
    (tom(52), '............XX..'),
    (tom(46), '..............XX'),
)


def play_drums(bars, fills):
    """A fill leads out of the bars that are named."""
    for bar in range(bars):
        for drum, line in FILL if bar in fills else BEAT:
            for at, mark in enumerate(line):
                if mark != '.':
                    yield 16 * bar + at, drum * (1 if mark == 'X' else 0.5)
        if bar == 0 or bar - 1 in fills:
            yield 16 * bar, CRASH


def song(name, beats_per_minute, sections, fills=()):
    """Sections are (chords, melody, second voice or none, whether the harp plays)."""
    step = 60 / beats_per_minute / 4
    chords, voices, harps = [], [], []
    for section, melody, second, has_harp in sections:
        start = 16 * len(chords)
        for loudness, line in ((1, melody), (0.55, second)):
            for at, length, note in read(line) if line else ():
                voices.append((start + at, loudness * lead(note, length * step)))
        if has_harp:
            harps += [(start + at, wave) for at, wave in play_harp(section)]
        chords += section

    def track(notes):
        return mix(16 * len(chords) * step, [(at * step, wave) for at, wave in notes], wrap=True)

    rhythm = track(play_drums(len(chords), fills)) + track(play_bass(chords, step))
    stabs, tune, harp = track(play_stabs(chords, step)), track(voices), track(harps)
    echo = round(3 * step * RATE)    # a dotted eighth later, and again on the other side

    def side(stab_level, harp_level, tune_echo, harp_echo):
        return (rhythm + stab_level * stabs + tune + harp_level * harp +
                0.22 * np.roll(tune, tune_echo) + 0.35 * np.roll(harp, harp_echo))

    both = np.stack([side(0.8, 1.1, echo, 2 * echo), side(1.1, 0.5, 2 * echo, echo)], 1)
    save('BGM/' + name, np.tanh(0.3 * both / both.std()), 0.85, quality=0.45)


RIDE = ('C', 'Bb', 'F', 'G', 'C', 'Am', 'F G', 'C')
RIDE_TUNE = '''
E5:3 G5:3 E5:2 C5:2 D5:2 E5:4 | F5:3 D5:3 Bb4:2 D5:2 F5:2 D5:4 |
A5:3 F5:3 C5:2 F5:2 A5:2 G5:2 F5:2 | G5:6 D5:2 G5:2 A5:2 B5:4 |
C6:3 G5:3 E5:2 G5:2 C6:2 B5:2 A5:2 | A5:3 E5:3 C5:2 E5:2 A5:2 G5:2 E5:2 |
F5:3 G5:3 A5:2 G5:3 A5:3 B5:2 | C6:6 -:2 G5:2 A5:2 B5:4'''
RIDE_BELOW = '''
C5:3 E5:3 C5:2 G4:2 B4:2 C5:4 | D5:3 Bb4:3 F4:2 Bb4:2 D5:2 Bb4:4 |
F5:3 C5:3 A4:2 C5:2 F5:2 E5:2 C5:2 | D5:6 B4:2 D5:2 F5:2 G5:4 |
E5:3 E5:3 C5:2 E5:2 G5:2 G5:2 E5:2 | E5:3 C5:3 A4:2 C5:2 E5:2 E5:2 C5:2 |
C5:3 D5:3 F5:2 D5:3 F5:3 G5:2 | G5:6 -:2 E5:2 F5:2 G5:4'''
SKY = ('Am', 'F', 'C', 'G', 'Am', 'F', 'Dm', 'G')
SKY_TUNE = '''
C6:8 B5:4 A5:4 | A5:6 G5:2 F5:4 A5:4 |
G5:10 E5:2 G5:4 | D5:8 G5:4 B5:4 |
C6:8 D6:4 E6:4 | C6:6 A5:2 F5:4 A5:4 |
A5:3 F5:3 D5:2 F5:3 A5:3 D6:2 | B5:6 G5:2 D6:4 B5:4'''
GARAGE = ('C', 'Bb', 'C', 'G')
GARAGE_TUNE = '''
C5:2 -:1 C5:1 Eb5:2 F5:2 G5:2 -:2 Bb5:2 G5:2 | F5:2 -:1 F5:1 D5:2 Bb4:2 D5:4 F5:4 |
C5:2 -:1 C5:1 Eb5:2 F5:2 G5:2 -:2 C6:2 Bb5:2 | D5:2 E5:2 F5:2 G5:2 A5:2 B5:2 C6:2 D6:2'''
HOME_TUNE = '''
E6:3 C6:3 G5:2 C6:2 D6:2 E6:4 | D6:3 Bb5:3 F5:2 Bb5:2 D6:2 Bb5:4 |
C6:3 A5:3 F5:2 A5:2 C6:2 D6:2 C6:2 | B5:6 G5:2 B5:2 C6:2 D6:4 |
E6:3 C6:3 G5:2 C6:2 E6:2 D6:2 C6:2 | C6:3 A5:3 E5:2 A5:2 C6:2 B5:2 A5:2 |
A5:3 B5:3 C6:2 B5:3 C6:3 D6:2 | C6:8 G5:2 A5:2 B5:4'''

SHORE = ('F', 'C', 'Dm', 'Bb', 'F', 'C', 'Bb', 'C')
SHORE_TUNE = '''
A5:4 C6:2 A5:2 F5:3 G5:3 A5:2 | G5:6 E5:2 C5:4 E5:4 |
F5:4 A5:2 F5:2 D5:3 E5:3 F5:2 | D5:6 F5:2 Bb5:4 A5:4 |
A5:4 C6:2 A5:2 F5:3 G5:3 A5:2 | C6:6 G5:2 E5:4 G5:4 |
Bb5:3 A5:3 G5:2 F5:3 G5:3 A5:2 | G5:10 C5:2 E5:2 G5:2'''
SHORE_BELOW = '''
F5:4 A5:2 F5:2 C5:3 E5:3 F5:2 | E5:6 C5:2 G4:4 C5:4 |
D5:4 F5:2 D5:2 A4:3 C5:3 D5:2 | Bb4:6 D5:2 F5:4 F5:4 |
F5:4 A5:2 F5:2 C5:3 E5:3 F5:2 | G5:6 E5:2 C5:4 E5:4 |
F5:3 F5:3 D5:2 D5:3 D5:3 F5:2 | E5:10 G4:2 C5:2 E5:2'''
DUNES = ('Gm', 'Eb', 'Bb', 'F', 'Gm', 'Eb', 'F', 'C')
DUNES_TUNE = '''
G5:3 Bb5:3 D6:2 C6:4 Bb5:4 | G5:6 Eb5:2 G5:4 Bb5:4 |
D6:3 Bb5:3 F5:2 Bb5:4 D6:4 | C6:8 A5:4 F5:4 |
G5:3 Bb5:3 D6:2 Eb6:4 D6:4 | Bb5:6 G5:2 Eb5:4 G5:4 |
A5:3 C6:3 F5:2 A5:3 C6:3 D6:2 | E6:8 C6:4 G5:4'''

FANFARE = ('C', 'F', 'Bb G', 'C')
FANFARE_TUNE = '''
G5:2 G5:1 G5:1 C6:4 E6:2 D6:2 C6:4 | A5:3 C6:3 F6:2 E6:4 C6:4 |
D6:3 D6:3 Bb5:2 B5:3 C6:3 D6:2 | E6:8 C6:4 G5:4'''
FANFARE_BELOW = '''
E5:2 E5:1 E5:1 G5:4 C6:2 B5:2 G5:4 | F5:3 A5:3 C6:2 C6:4 A5:4 |
Bb5:3 Bb5:3 F5:2 G5:3 G5:3 B5:2 | C6:8 G5:4 E5:4'''
OVER = ('F', 'C', 'Dm', 'Bb C')
OVER_TUNE = 'A5:6 G5:2 F5:4 C5:4 | E5:6 G5:2 C6:8 | D6:6 C6:2 A5:4 F5:4 | Bb5:4 D6:4 C6:8'


def make():
    ride = [(RIDE, RIDE_TUNE, None, False), (RIDE, RIDE_TUNE, RIDE_BELOW, True),
            (SKY, SKY_TUNE, None, True), (GARAGE, GARAGE_TUNE, None, False),
            (RIDE, HOME_TUNE, RIDE_TUNE, True)]
    song('Yx_BGM_J01', 140, ride, fills=(7, 15, 23, 27, 35))
    shore = [(SHORE, SHORE_TUNE, None, False), (SHORE, SHORE_TUNE, SHORE_BELOW, True),
             (DUNES, DUNES_TUNE, None, True), (SHORE, SHORE_TUNE, SHORE_BELOW, True)]
    song('Yx_BGM_J02', 146, shore, fills=(7, 15, 23, 31))
    song('HOBRA_BGM_UI_Finish', 132, [(FANFARE, FANFARE_TUNE, FANFARE_BELOW, True)], fills=(3,))
    song('HOBRA_BGM_UI_RaceOver', 104, [(OVER, OVER_TUNE, None, True)])
    sigh = (('Am', 'Dm G'), 'E5:6 D5:2 C5:8 | F5:4 D5:4 B4:8', None, False)
    song('HOBRA_BGM_UI_Retire_5sec', 96, [sigh])
