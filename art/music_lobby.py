"""The relaxed music of the lobby and the shop.

The lobby's tune starts with the motif of title and finish (fifth, root, third). In both tunes the
sixteenths swing. See music.py for how melodies are written.
"""
import numpy as np

from music import HAT, KICK, SNARE, MENU_PEAK, backing, block, chord_at, close, read, stage
from synth import SAMPLE_RATE, envelope, hertz, noise, sample_times, save, tone

SWING = 0.3    # delay of every second sixteenth, as a fraction of a sixteenth


def piano(note, seconds):
    """An electric piano: a struck tine and a bar that resonates."""
    t = sample_times(seconds + 0.15)
    phase = 2 * np.pi * hertz(note) * t
    bar = np.sin(phase + 1.5 * np.exp(-t / 0.4) * np.sin(phase)) * np.minimum(1, t / 0.004)
    tine = 0.2 * np.sin(14 * phase) * np.exp(-t / 0.03)
    return (bar + tine) * np.exp(-t / 1.1) * np.clip((seconds + 0.15 - t) / 0.15, 0, 1) * 0.2


def vibraphone(note, seconds):
    t = sample_times(seconds + 0.2)
    phase = 2 * np.pi * hertz(note) * t
    wave = (np.sin(phase) + 0.5 * np.sin(4 * phase) * np.exp(-t / 0.25) +
            0.12 * np.sin(10 * phase) * np.exp(-t / 0.04))
    fan = 1 - 0.25 * np.sin(2 * np.pi * 5 * t)**2
    release = np.clip((seconds + 0.2 - t) / 0.2, 0, 1)
    return wave * fan * release * envelope(seconds + 0.2, 0.003, 0.7) * 0.32


def flute(note, seconds):
    """A flute: first the breath, then the tone, and vibrato last."""
    t = sample_times(seconds + 0.06)
    vibrato = np.clip((t - 0.25) / 0.3, 0, 1) * np.sin(2 * np.pi * 5.2 * t)
    phase = 2 * np.pi * np.cumsum(hertz(note + 0.12 * vibrato - 0.4 * np.exp(-t / 0.025))) / SAMPLE_RATE
    wave = np.sin(phase) + 0.5 * np.sin(2 * phase) + 0.25 * np.sin(3 * phase) + 0.1 * np.sin(4 * phase)
    air = 0.25 * np.exp(-t / 0.04) * noise(len(t) / SAMPLE_RATE, (2 * hertz(note), 500))
    return (wave + air) * np.minimum(1, t / 0.035) * (1 + 0.15 * vibrato) * np.clip(
        (seconds + 0.06 - t) / 0.06, 0, 1) * 0.22


def clarinet(note, seconds):
    t = sample_times(seconds + 0.05)
    phase = 2 * np.pi * hertz(note) * t
    wave = sum(level * np.sin(k * phase)
               for k, level in ((1, 1), (2, 0.08), (3, 0.45), (5, 0.2), (7, 0.08)))
    swell = np.minimum(1, t / 0.03) * np.clip((seconds + 0.05 - t) / 0.05, 0, 1)
    return wave * swell * (0.8 + 0.2 * np.exp(-t / 0.2)) * 0.28


def double_bass(note, seconds):
    t = sample_times(seconds)
    phase = 2 * np.pi * hertz(note) * t
    wave = sum(np.sin(k * phase) / k * np.exp(-t * 4 * (k - 1)) for k in range(1, 6))
    return wave * envelope(seconds, 0.006, 0.5) * 0.4


BRUSH = noise(0.3, (5500, 3000)) * envelope(0.3, 0.05, 0.09) * 0.12
RIM = (tone(1720, 0.06) + 0.5 * tone(2630, 0.06)) * envelope(0.06, 0.001, 0.012) * 0.5
SNAP = noise(0.08, (2300, 500)) * envelope(0.08, 0.001, 0.015) * 0.35

# One line per drum, one character per sixteenth: X loud, x soft. The two bars alternate.
STROLL_BEAT = (((KICK * 0.6, 'X.....x...X.....'), (RIM, '....X.......X...'),
                (HAT * 0.9, 'x.Xxx.Xxx.Xxx.Xx'), (BRUSH, 'X..xX..xX..xX..x')),
               ((KICK * 0.6, 'X......x..X.....'), (RIM, '....X.......X..x'),
                (HAT * 0.9, 'x.Xxx.Xxx.Xxx.Xx'), (BRUSH, 'X..xX..xX..xX.xx')))
SNAP_BEAT = (((KICK * 0.6, 'X.........x.....'), (SNAP, '....X.......X...'),
              (HAT * 0.7, 'x...x...x...x...')),) * 2
DRUM_FILL = ((KICK * 0.6, 'X.....x...X.....'), (RIM, '....X.....x.....'),
             (HAT * 0.9, 'x.Xxx.Xxx.X.....'), (SNARE * 0.35, '..........x.xxXx'))

# The bass notes of one bar: start and length in sixteenths, and index of the chord's note. -1 leads
# to the next root.
LAZY_BASS = (0, 6, 0), (6, 4, 2), (10, 3, 0), (14, 2, -1)
# The piano's chords in two alternating bars: start and length, in sixteenths of a bar. A chord that
# starts just before a beat already has that beat's harmony.
COMPING = ((0, 5), (6, 8)), ((2, 5), (10, 5))

SOFA_CHORDS = 'F6', 'Dm7', 'Gm7', 'C9', 'Am7', 'Dm7', 'Gm7', 'C9'
SOFA_TUNE = '''
C5:2 F5:2 A5:7 G5:3 F5:2 | G5:3 F5:1 D5:8 -:4 | D5:2 G5:2 Bb5:7 A5:3 G5:2 | A5:3 G5:1 E5:8 -:4 |
C6:3 C6:3 A5:2 G5:5 E5:3 | A5:3 A5:3 F5:2 D5:5 F5:3 | G5:3 A5:3 Bb5:2 A5:5 G5:3 | G5:6 E5:6 -:4'''
HOME_CHORDS = *SOFA_CHORDS[:6], 'Gm7 C9', 'F6'
HOME_TUNE = SOFA_TUNE.rsplit('|', 2)[0] + '| G5:3 A5:3 Bb5:2 A5:3 G5:3 E5:2 | F5:10 -:6'
HOME_SOLO = '''
A5:2 C6:2 D6:3 C6:5 A5:2 F5:2 | A5:3 G5:1 F5:6 -:6 |
G5:2 Bb5:2 D6:3 Bb5:5 G5:2 F5:2 | E5:3 G5:1 Bb5:6 -:6 |
-:2 E6:2 C6:2 A5:2 G5:3 A5:3 C6:2 | D6:3 C6:3 A5:2 F5:6 -:2 |
Bb5:2 A5:2 G5:2 D5:2 E5:3 G5:3 Bb5:2 | A5:3 C6:3 F5:6 -:4'''
TERRACE_CHORDS = 'Bbmaj7', 'C9', 'Gm7', 'Am7', 'Bbmaj7', 'Dm7', 'Gm7', 'C9'
TERRACE_TUNE = '''
D6:6 C6:2 A5:8 | C6:6 Bb5:2 G5:6 -:2 | Bb5:6 A5:2 F5:8 | A5:6 G5:2 E5:6 -:2 |
D5:3 F5:3 A5:2 C6:8 | D6:3 C6:3 A5:2 F5:6 -:2 | Bb5:3 A5:3 G5:2 F5:4 D5:4 | G5:12 -:4'''
PORCH_CHORDS = 'Dm7', 'G9', 'Dm7', 'G9', 'Bbmaj7', 'Am7', 'Gm7', 'C9'
PORCH_TUNE = '''
-:4 A5:3 C6:3 D6:2 C6:4 | B5:6 A5:2 G5:4 -:4 | -:4 A5:3 C6:3 E6:2 D6:4 | B5:10 -:6 |
D6:3 C6:3 A5:2 F5:4 -:4 | C6:3 A5:3 G5:2 E5:4 -:4 | Bb5:3 G5:3 F5:2 D5:4 F5:4 |
E5:4 G5:4 Bb5:4 -:4'''
SHOP_CHORDS = 'G6', 'C6', 'G6', 'Am7', 'G6', 'C6', 'Am7 F6', 'G6'
SHOP_TUNE = '''
D5:2 G5:2 B5:2 G5:2 D6:4 B5:4 | C6:2 E6:2 C6:2 G5:2 E5:8 |
D5:2 G5:2 B5:2 D6:2 B5:4 G5:4 | A5:2 C6:2 E6:4 C6:4 A5:4 |
B5:3 D6:3 B5:2 G5:4 D5:4 | E5:3 G5:3 C6:2 E6:8 |
E6:2 C6:2 A5:4 F5:2 A5:2 C6:4 | B5:4 A5:4 G5:8'''
WISH_CHORDS = 'Em7', 'Am7', 'D9', 'G6', 'C6', 'G6', 'Am7', 'D9'
WISH_TUNE = '''
B5:6 A5:2 G5:8 | C6:6 B5:2 A5:8 | D6:6 C6:2 A5:4 F#5:4 | B5:12 -:4 |
E6:6 D6:2 C6:4 G5:4 | D6:6 C6:2 B5:4 G5:4 | C6:6 B5:2 A5:4 G5:4 | F#5:4 A5:4 C6:4 -:4'''


def quiet_song(name, beats_per_minute, sections):
    """Each section is (chords, drums, tune, then for each player: instrument, volume, voice). Voice 0 is the tune, and
    voice 1 is the next one below it."""
    step = 60 / beats_per_minute / 4
    chords = [chord for names, *_ in sections for chord in names]
    rhythm, tunes, pianos = [], [], []
    start = 0    # bars
    for names, drums, tune, *parts in sections:
        for at, length, note in read(tune):
            voices = block(note, chord_at(names, at // 16, at % 16))
            tunes += [(16 * start + at, loudness * player(voices[voice], 0.97 * length * step))
                      for player, loudness, voice in parts]
        bars = range(start, start + len(names))
        rhythm += backing(chords, bars, drums, DRUM_FILL,
                          lambda note, length: double_bass(note, length * step), LAZY_BASS)
        # Leaves out the chord's root, which the bass plays.
        pianos += [(16 * bar + at, piano(note, length * step))
                   for bar in bars for at, length in COMPING[bar % 2]
                   for note in close(chord_at(chords, bar, at + 2)[1:], 57)]
        start += len(names)

    rhythm, tunes, pianos = ([(at + SWING * (at % 2), wave) for at, wave in notes]
                             for notes in (rhythm, tunes, pianos))
    stereo = stage(start, step, (rhythm, 1, 1, 0.04), (tunes, 1, 1, 0.28),
                   (pianos[::2], 1.2, 0.7, 0.3), (pianos[1::2], 0.7, 1.2, 0.3))
    save('BGM/' + name, np.tanh(0.3 * stereo / stereo.std()), MENU_PEAK, quality=0.3)


def make():
    quiet_song('Yx_BGM_Lobby', 100,
               ((SOFA_CHORDS, STROLL_BEAT, SOFA_TUNE, (vibraphone, 1, 0)),
                (HOME_CHORDS, STROLL_BEAT, HOME_TUNE, (flute, 1, 0), (vibraphone, 0.3, 1)),
                (PORCH_CHORDS, SNAP_BEAT, PORCH_TUNE, (vibraphone, 1.1, 0)),
                (TERRACE_CHORDS, STROLL_BEAT, TERRACE_TUNE, (flute, 1, 0)),
                (HOME_CHORDS, STROLL_BEAT, HOME_SOLO, (vibraphone, 1.1, 0))))
    quiet_song('Yx_BGM_Shop', 116,
               ((SHOP_CHORDS, STROLL_BEAT, SHOP_TUNE, (clarinet, 1, 0)),
                (SHOP_CHORDS, STROLL_BEAT, SHOP_TUNE, (vibraphone, 1, 0), (clarinet, 0.4, 1)),
                (WISH_CHORDS, SNAP_BEAT, WISH_TUNE, (flute, 1, 0)),
                (SHOP_CHORDS, STROLL_BEAT, SHOP_TUNE, (clarinet, 1, 0), (vibraphone, 0.4, 1))))
