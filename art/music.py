"""The music: songs written as notes, and the small band that plays them.

A melody has bars separated by |, with notes such as C5:2, which lasts two sixteenths; - is a rest.
A chord lasts a bar, or half a bar where there are two. Functions such as play_bass yield (start in
sixteenths, wave).
"""
import numpy as np

from synth import SAMPLE_RATE, envelope, gaussian, hertz, mix, noise, sample_times, save, tone

SEMITONES = dict(C=0, D=2, E=4, F=5, G=7, A=9, B=11)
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
    'Ab': (8, 12, 15),
    'A': (9, 13, 16),
    'F6': (5, 9, 12, 14),
    'Bbmaj7': (10, 14, 17, 21),
    'Dm7': (2, 5, 9, 12),
    'Gm7': (7, 10, 14, 17),
    'Am7': (9, 12, 16, 19),
    'C9': (0, 4, 10, 14),
    'G9': (7, 11, 17, 21),
    'C6': (0, 4, 7, 9),
    'D9': (2, 6, 12, 16),
    'Em7': (4, 7, 11, 14),
    'G6': (7, 11, 14, 16)
}


def key(name):
    """Converts a name such as 'Eb5' to its MIDI number."""
    return 12 * (int(name[-1]) + 1) + SEMITONES[name[0]] + name.count('#') - name.count('b')


def read(line):
    """Returns (start in sixteenths, length, key) for every note."""
    notes, now = [], 0
    for number, bar in enumerate(line.split('|'), start=1):
        for word in bar.split():
            name, length = word.split(':')
            if name != '-':
                notes.append((now, int(length), key(name)))
            now += int(length)
        assert now == 16 * number, f'bar {number} ends after {now} sixteenths: {bar}'
    return notes


def lead(note, seconds):
    """Two bright, slightly detuned voices, with vibrato on long notes."""
    t = sample_times(seconds + 0.08)
    vibrato = 1 + 0.006 * np.sin(2 * np.pi * 5.8 * t) * np.clip((t - 0.18) / 0.2, 0, 1)
    wave = 0
    for detune in (0.9975, 1.0025):
        phase = 2 * np.pi * np.cumsum(hertz(note) * detune * vibrato) / SAMPLE_RATE
        wave = wave + sum(np.sin(k * phase) / k**1.1 * gaussian(k, 1, 7) for k in range(1, 12))
    rise, fall = np.minimum(1, t / 0.008), np.clip((seconds + 0.08 - t) / 0.08, 0, 1)
    return wave * rise * fall * (0.18 + 0.08 * np.exp(-t / 0.15))


def bass(note, seconds):
    t = sample_times(seconds)
    phase = 2 * np.pi * hertz(note) * t
    wave = sum(np.sin(k * phase) / k * np.exp(-t * 5 * (k - 1)) for k in range(1, 9))
    return np.tanh(1.6 * wave) * envelope(seconds, 0.004, 0.35) * 0.42


def stab(chord, seconds, ring=0.10):
    wave = 0
    for note in chord:
        phase = 2 * np.pi * hertz(note) * sample_times(seconds)
        wave = wave + sum(np.sin(k * phase + k) / k**1.4 for k in range(1, 7))
    return wave * envelope(seconds, 0.004, ring) * 0.17


def pick(note):
    phase = 2 * np.pi * hertz(note) * sample_times(0.3)
    wave = np.sin(phase) + 0.35 * np.sin(2 * phase) + 0.15 * np.sin(4 * phase)
    return wave * envelope(0.3, 0.003, 0.07) * 0.20


def brass(note, seconds, bright):
    """Three brass players, whose tone brightens at the start of each note."""
    t = sample_times(seconds + 0.04)
    opening = bright * (0.25 + 0.75 * np.minimum(1, t / 0.04)) * (0.75 + 0.25 * np.exp(-t / 0.12))
    wave = 0
    for detune in (-0.07, 0, 0.06):
        phase = 2 * np.pi * np.cumsum(
            hertz(note + detune - 0.5 * np.exp(-t / 0.018))) / SAMPLE_RATE + 10 * detune
        wave = wave + sum(np.sin(k * phase) * np.exp(-k / opening) / k**0.5 for k in range(1, 13))
    return wave * np.minimum(1, t / 0.018) * np.clip((seconds + 0.04 - t) / 0.05, 0, 1) * 0.13


def horn(note, seconds):
    """A horn, which sounds an octave lower than written."""
    return 1.6 * brass(note - 12, seconds, 3.5)


KICK = tone(46 + 150 * np.exp(-36 * sample_times(0.24)), 0.24) * envelope(0.24, 0.001, 0.09) * 0.95
SNARE = (0.35 * noise(0.22, (4200, 3200)) + 0.5 * tone(190, 0.22)) * envelope(0.22, 0.001, 0.06)
HAT = noise(0.06, (10500, 3000)) / 3 * envelope(0.06, 0.001, 0.016) * 0.85
OPEN_HAT = noise(0.20, (9500, 3000)) / 3 * envelope(0.20, 0.001, 0.06) * 0.62
CRASH = noise(1.6, (7000, 4500)) / 3 * envelope(1.6, 0.001, 0.45) * 0.60


def tom(note):
    falling = hertz(note) * (1 + 0.6 * np.exp(-25 * sample_times(0.25)))
    return tone(falling, 0.25) * envelope(0.25, 0.001, 0.09) * 0.7


PUSH = (0, 3, 6, 8, 11, 14)    # the syncopated rhythm of the chords, in sixteenths


def chord_at(chords, bar, sixteenth):
    names = chords[bar].split()
    return CHORDS[names[sixteenth * len(names) // 16]]


def close(chord, lowest):
    """Returns the chord's notes within the octave above a key, so that hands hardly move between
    chords."""
    return sorted(lowest + (note - lowest) % 12 for note in chord)


def block(note, chord):
    """Returns a note of the tune, and the two nearest chord notes at least a third below it."""
    below = sorted((note - other - 3) % 12 + 3 for other in chord)
    return note, note - below[0], note - below[1]


def strokes(lines, start):
    """Reads a bar of drums, in the notation of BEAT."""
    return [(start + at, drum * (1 if mark == 'X' else 0.5)) for drum, line in lines
            for at, mark in enumerate(line) if mark != '.']


def bass_line(chords, bar, line, lowest=36):
    """Yields (start, length, key) for a line of (start, length, index of the chord's note).

    Index 3 is the octave; -1 leads to the next bar's root, from a semitone below.
    """
    for at, length, note_index in line:
        leads = note_index < 0
        chord = chord_at(chords, (bar + leads) % len(chords), 0 if leads else at)
        above = -1 if leads else (*(note - chord[0] for note in chord[:3]), 12)[note_index]
        yield 16 * bar + at, length, lowest + (chord[0] - lowest) % 12 + above


def backing(chords, bars, drums, last_drums, player, line, lowest=36):
    """Plays drums and bass for some bars. The patterns in `drums` alternate, and the last bar has
    `last_drums`, a fill."""
    for bar in bars:
        yield from strokes(last_drums if bar == bars[-1] else drums[bar % len(drums)], 16 * bar)
        for at, length, note in bass_line(chords, bar, line, lowest):
            yield at, player(note, length)


def hall(wave, seconds=0.9):
    """The hall's echo for one ear, different at each call. It wraps around with the loop."""
    reverb = noise(seconds, (900, 2600)) * envelope(seconds, 0.02, seconds / 5)
    size = 2**17    # samples per transform: 3 s, including the echo
    length = size - len(reverb)
    reverb = np.fft.rfft(reverb / np.sqrt((reverb**2).sum()), size)
    echoes = [(at / SAMPLE_RATE, np.fft.irfft(np.fft.rfft(wave[at:at + length], size) * reverb))
              for at in range(0, len(wave), length)]
    return mix(len(wave) / SAMPLE_RATE, echoes, wrap=True)


def stage(bars, step, *players):
    """Mixes the players in stereo. Each is (notes, left, right, share of echo)."""
    left, right, far = 0, 0, 0
    for notes, to_left, to_right, share in players:
        wave = mix(16 * bars * step, [(at * step, wave) for at, wave in notes], wrap=True)
        left, right, far = left + to_left * wave, right + to_right * wave, far + share * wave
    return np.stack([left + hall(far), right + hall(far)], 1)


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


# One line per drum, one character per sixteenth: X loud, x soft.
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
    """Plays a fill in the bars listed in `fills`, and the usual beat in all others."""
    for bar in range(bars):
        yield from strokes(FILL if bar in fills else BEAT, 16 * bar)
        if bar == 0 or bar - 1 in fills:
            yield 16 * bar, CRASH


MENU_PEAK = 0.6    # peak level of menu music: about 3 dB below that of races
LIGHT_BEAT = ((KICK * 0.7, 'X.........x.....'), (SNARE * 0.4, '........X.......'),
              (HAT * 0.6, 'X.x.x.x.X.x.x.x.'))
ROLL_FILL = (KICK * 0.7, 'X.......X...X...'), (SNARE * 0.5, '........x.x.xxXX')
CALM_BASS = (0, 6, 0), (6, 2, 2), (8, 8, 3)    # bass: start, length, and index of the chord's note


def song(name, beats_per_minute, sections, peak):
    """Each section is (chords, bars of soft drums, parts); a part is (instrument, volume, melody).

    Without soft drums, the full band plays.
    """
    step = 60 / beats_per_minute / 4
    rhythm, stabs, harp, tunes = [], [], [], []
    start = 0    # of the current section, in bars

    def in_section(notes):
        return [(16 * start + at, wave) for at, wave in notes]

    for chords, drums, *parts in sections:
        bars = range(len(chords))
        if drums:
            rhythm += in_section(backing(chords, bars, drums, ROLL_FILL,
                                         lambda note, length: bass(note, length * step), CALM_BASS))
            rhythm.append((16 * start, CRASH * 0.5))
        else:
            rhythm += in_section(play_drums(len(bars), fills=bars[-1:]))
            rhythm += in_section(play_bass(chords, step))
            stabs += in_section(play_stabs(chords, step))
        harp += in_section(play_harp(chords))
        for player, loudness, tune in parts:
            tunes += in_section((at, loudness * player(note, length * step))
                                for at, length, note in read(tune))
        start += len(bars)

    stereo = stage(start, step, (rhythm, 1, 1, 0), (tunes, 1, 1, 0.3), (stabs, 0.7, 1.1, 0.1),
                   (harp, 1.4, 0.7, 0.3))
    save('BGM/' + name, np.tanh(0.3 * stereo / stereo.std()), peak, quality=0.45)


TITLE_CHORDS = 'C', 'G', 'Am', 'F', 'C', 'G', 'F', 'G'
TITLE_TUNE = '''
G5:3 C6:3 E6:2 D6:2 C6:2 G5:4 | B5:3 D6:3 E6:2 D6:4 B5:4 |
C6:3 E6:3 A5:2 C6:2 E6:2 D6:2 C6:2 | A5:6 C6:2 F6:4 E6:4 |
E6:3 C6:3 G5:2 C6:4 E6:4 | D6:3 B5:3 G5:2 B5:4 D6:4 |
C6:3 A5:3 C6:2 F6:4 E6:2 C6:2 | D6:12 B5:4'''
TITLE_HARMONY = '''
E5:8 G5:8 | G5:8 B5:8 | A5:8 E5:8 | F5:8 A5:8 | G5:8 E5:8 | G5:8 D5:8 | F5:8 A5:8 | G5:16'''

DAWN_CHORDS = 'Am', 'F', 'C', 'G', 'Am', 'F', 'Dm', 'G'
DAWN_TUNE = '''
A5:6 B5:2 C6:8 | C6:6 B5:2 A5:8 | G5:6 A5:2 G5:4 E5:4 | D5:10 -:2 A5:2 B5:2 |
C6:6 D6:2 E6:8 | F6:6 E6:2 C6:8 | D6:6 C6:2 A5:4 F5:4 | G5:6 A5:2 B5:6 -:2'''

FANFARE_CHORDS = 'C', 'F C', 'Bb G', 'C'
FANFARE_TUNE = '''
G5:2 G5:1 G5:1 C6:4 E6:2 D6:2 C6:4 | A5:3 C6:3 F6:2 E6:4 C6:4 |
D6:3 D6:3 Bb5:2 B5:3 C6:3 D6:2 | E6:8 C6:4 G5:4'''
FANFARE_HARMONY = '''
E5:2 E5:1 E5:1 G5:4 C6:2 B5:2 G5:4 | F5:3 A5:3 C6:2 C6:4 G5:4 |
Bb5:3 Bb5:3 F5:2 G5:3 G5:3 B5:2 | C6:8 G5:4 E5:4'''
GENTLE_CHORDS = 'C', 'F', 'Dm G', 'C'
GENTLE_TUNE = 'G5:6 C6:2 E6:8 | C6:6 A5:2 F5:8 | A5:8 B5:8 | C6:12 -:4'

OVER_CHORDS = 'F Bb', 'C F'
OVER_TUNE = 'C5:2 F5:2 A5:4 G5:2 F5:2 D5:4 | E5:3 D5:1 E5:2 G5:2 F5:5 -:3'
SIGH_CHORDS = 'Dm Gm', 'A D'
SIGH_TUNE = 'A5:3 G5:1 F5:4 D5:4 G5:4 | E5:3 D5:1 C#5:4 D5:5 -:3'


def ending_piece(name, chords, tune, bright, pause=0):
    """Two bars that resolve to the tonic, for game states of 5 seconds.

    The game stops the loop a little late, so the piece begins with a rest. A pause of some seconds at the end keeps the
    piece from starting again in states that last longer.
    """
    step, late = 5 / 32, 0.8
    beat = (KICK, 'X.......X.......'), (SNARE * 0.7, '....X.......X...'), (HAT, 'x.x.x.x.x.x.x.x.')
    end = beat[0], (SNARE * 0.7, '....X.xx........'), (OPEN_HAT, '........X.......')
    rhythm = backing(chords, range(2), (beat,), end,
                     lambda note, length: bass(note, length * step), ((0, 6, 0), (8, 5, 0)))
    horns = [(at, loudness * brass(voice, (length - 0.5) * step, bright))
             for at, length, note in read(tune) for loudness, voice in zip(
                 (1, 0.6, 0.6), block(note, chord_at(chords, at // 16, at % 16)))]
    last = chord_at(chords, 1, 8)
    harp = [(24 + i, pick(72 + note)) for i, note in enumerate((*last, last[0] + 12))]
    rhythm, horns, harp = ([(at + late, wave) for at, wave in notes]
                           for notes in (rhythm, horns, harp))
    stereo = stage(2, step, (rhythm, 1, 1, 0), (horns, 1, 1, 0.3), (harp, 1.2, 0.8, 0.3))
    silence = np.zeros((pause * SAMPLE_RATE, *stereo.shape[1:]))
    save('BGM/' + name, np.concatenate([np.tanh(0.3 * stereo / stereo.std()), silence]), 0.79,
         quality=0.45)


def make():
    verse = TITLE_CHORDS, None, (lead, 1, TITLE_TUNE), (horn, 0.5, TITLE_HARMONY)
    song('Yx_BGM_Title', 128,
         ((TITLE_CHORDS, ((),) * 4 + (LIGHT_BEAT,) * 4, (horn, 1, TITLE_TUNE)), verse,
          (DAWN_CHORDS, (LIGHT_BEAT,), (horn, 1, DAWN_TUNE), (lead, 0.3, DAWN_TUNE)), verse), MENU_PEAK)
    song('HOBRA_BGM_UI_Finish', 132,
         ((FANFARE_CHORDS, None, (lead, 1, FANFARE_TUNE), (lead, 0.55, FANFARE_HARMONY)),
          (GENTLE_CHORDS, (LIGHT_BEAT,), (lead, 0.7, GENTLE_TUNE))), 0.71)
    ending_piece('HOBRA_BGM_UI_RaceOver', OVER_CHORDS, OVER_TUNE, 5, pause=7)
    ending_piece('HOBRA_BGM_UI_Retire_5sec', SIGH_CHORDS, SIGH_TUNE, 3)
