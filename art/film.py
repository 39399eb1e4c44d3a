"""Makes the intro film: race shots rendered by the game itself, and the title, with music and engine sounds.

The environment variable KARTS names the game's program if it isn't the one that ./play builds.
"""
import json
import os
import pathlib
import subprocess
import tempfile
from typing import NamedTuple

import numpy as np

import music
import synth

ART = pathlib.Path(__file__).resolve().parent
CONTENT = ART.parent / 'content'
SIZE, RATE = '1280x720', 30
# Frames that the game renders per film frame, and how many of them are blended.
SUBFRAMES, BLENDED_FRAMES = 8, 3
BEAT_SECONDS, TITLE_SECONDS = 60 / 160, 1.0


class Shot(NamedTuple):
    """A part of the film that the game renders."""
    track: str
    mode: str
    seed: int
    driver: str      # who drives the player's kart: 'player' or 'computer'
    second: float    # seconds from the start of the scene to the shot, countdown included
    beats: int
    fov: int         # field of view in degrees
    camera: tuple    # start and end position: (metres along the road, to the right, up)
    target: tuple    # start and end position of the point that the camera looks at


SHOTS = (
    Shot('J_02', mode='SPEED', seed=10, driver='player', second=13.6, beats=2, fov=34,
         camera=((292, -9.5, 0.9), (322, -9.5, 0.9)), target=((306, -1.5, 0.6), (336, -1.5, 0.8))),
    Shot('J_02', mode='SPEED', seed=11, driver='player', second=19.7, beats=2, fov=46,
         camera=((606, -4.2, 0.5), (628, -4.2, 0.6)), target=((593, -0.2, 1.2), (618, -0.6, 1))),
    Shot('J_01', mode='SPEED', seed=10, driver='computer', second=22.35, beats=4, fov=45,
         camera=((795, 2.3, 0.8), (839, 2.6, 0.9)), target=((780, -0.5, 0.8), (824, -0.5, 0.8))),
    Shot('J_04', mode='ITEMTEAM', seed=3, driver='computer', second=8.4, beats=4, fov=36,
         camera=((187, -6, 1.4), (238, -6, 1.4)), target=((172, -1, 2.6), (223, -1.5, 2.2))),
    Shot('J_05', mode='SPEED', seed=5, driver='computer', second=91.75, beats=4, fov=34,
         camera=((1270, 0, 1), (1270, 0, 1)), target=((1245, 0, 1.6), (1245, -3, 1.6))),
)


def camera_path(track, path):
    """Returns 20 points from the path's start to its end, in world coordinates."""
    road = json.loads((ART / f'tracks/{track}.road.json').read_text())
    samples = road['samples']
    metres, beside, height = np.linspace(*path, 20).T

    def interpolated(name):
        axes = np.transpose([sample[name] for sample in samples])
        places = [sample['metres'] for sample in samples]
        return np.transpose([np.interp(metres % road['length'], places, axis) for axis in axes])

    points = interpolated('centre') + beside[:, None] * interpolated('right') + height[:, None] * interpolated('up')
    return points.round(3).tolist()


def shoot(shot, folder, size=SIZE, rate=SUBFRAMES * RATE):
    """Lets the game write the shot's frames into the folder."""
    film = dict(film='.', seconds=shot.beats * BEAT_SECONDS, rate=rate, fov=shot.fov,
                eye=camera_path(shot.track, shot.camera), aim=camera_path(shot.track, shot.target))
    steps = [dict(helper='Thumbs')] if shot.driver == 'player' else []
    script = pathlib.Path(folder, 'script.json')
    script.write_text(json.dumps(dict(pace='fast', steps=[*steps, dict(wait=shot.second), film])))
    game = os.environ.get('KARTS', './play').split()
    race = (f'--track {shot.track} --mode {shot.mode} --driver {shot.driver} --seed {shot.seed} '
            f'--film off --size {size}')
    subprocess.run(
        [*game, *race.split(), '--window', 'off', '--script', script, '--pictures', folder],
        check=True, cwd=ART.parent)


def sound_track(seconds):
    """A short and faster version of the title tune, with a rush of air at each cut and the sound of passing karts."""
    step, cuts = BEAT_SECONDS / 4, np.cumsum([shot.beats for shot in SHOTS]) * BEAT_SECONDS
    chords = 'C', 'Am', 'F', 'G'
    tune = '|'.join(music.TITLE_TUNE.split('|')[bar] for bar in (0, 2, 6, 7))
    band = [
        *music.play_drums(4, fills=(3,)), *music.play_bass(chords, step),
        *music.play_stabs(chords, step), *music.play_harp(chords)
    ]
    band += [(at, music.lead(key, length * step)) for at, length, key in music.read(tune)]
    band += [(64, wave) for wave in (music.KICK, music.CRASH, music.bass(36, TITLE_SECONDS),
                                     music.stab((60, 64, 67, 72), TITLE_SECONDS, 0.4), music.lead(84, 0.8))]
    parts = [(at * step, 0.5 * wave) for at, wave in band]

    t = synth.sample_times(0.9)
    for cut in cuts:
        rush = synth.wind(900 + 2600 * synth.gaussian(t, 0.45, 0.2), 500, 0.9)
        parts.append((cut - 0.45, 0.3 * rush * synth.gaussian(t, 0.45, 0.16)))
    t = synth.sample_times(1.2)
    for i, start in enumerate(np.arange(0, cuts[-1] - 0.6, 0.55)):
        pitch = (105 + 14 * (i % 3)) * (1 - 0.16 * np.tanh((t - 0.6) / 0.2))
        motor = np.tanh(2 * sum(synth.tone(k * pitch, 1.2) / k for k in range(1, 9)))
        parts.append((start, 0.3 * motor * synth.gaussian(t, 0.6, 0.2)))
    wave = synth.mix(seconds, parts) * np.minimum(1, (seconds - synth.sample_times(seconds)) / 0.3)
    return 0.85 * np.tanh(wave / 3 / wave.std())


def title(picture, logo):
    """Returns the filters that zoom out to the title screen's view and make the logo spring into place."""
    zoom = f'1.094+0.3*pow(1-min(1,on/{round(TITLE_SECONDS * RATE) - 6}),3)'
    remaining = 'max(0,1-t/0.4)'
    size = f'max(0.02,1+1.7*pow({remaining},2)-2.7*pow({remaining},3))'
    return (
        f"{picture}scale=6400:-1,zoompan='{zoom}':'(iw-iw/zoom)/2':'(ih-ih/zoom)/2':1:{SIZE}:{RATE}"
        f"[view];{logo}scale='600*{size}':-1:eval=frame[sign];"
        '[view][sign]overlay=(W-w)/2:136-h/2,fade=in:0:8:color=white')


def make():
    film = CONTENT / 'Assets/Resources/Movie/Intro.ogv'
    seconds = sum(shot.beats for shot in SHOTS) * BEAT_SECONDS + TITLE_SECONDS
    blend = (f"select='lt(mod(n,{SUBFRAMES}),{BLENDED_FRAMES})',format=yuv420p,tmix={BLENDED_FRAMES},"
             f"select='eq(mod(n,{BLENDED_FRAMES}),{BLENDED_FRAMES - 1})',setpts=N/{RATE}/TB,fps={RATE}")
    count = len(SHOTS)
    with tempfile.TemporaryDirectory() as folder:
        inputs = []
        for i, shot in enumerate(SHOTS):
            os.mkdir(f'{folder}/{i}')
            shoot(shot, f'{folder}/{i}')
            inputs += ['-framerate', str(SUBFRAMES * RATE), '-i', f'{folder}/{i}/%04d.png']
        logo, sound = f'{folder}/logo.png', f'{folder}/sound.ogg'
        subprocess.run(['rsvg-convert', '-w', '1200', ART / 'sprites/Title/Logo.svg', '-o', logo],
                       check=True)
        for picture in (CONTENT / 'Sprites/Background/BG_Title_HQ.png', logo):
            inputs += ['-framerate', str(RATE), '-loop', '1', '-t', str(TITLE_SECONDS), '-i', picture]
        synth.Library().write(sound, sound_track(seconds), 0.5)

        filters = [f'[{i}]{blend}[part{i}]' for i in range(count)]
        filters.append(title(f'[{count}]', f'[{count + 1}]') + f'[part{count}]')
        filters.append(''.join(f'[part{i}]' for i in range(count + 1)) + f'concat={count + 1}')
        subprocess.run([
            'ffmpeg', '-v', 'error', '-y', *inputs, '-i', sound, '-filter_complex',
            ';'.join(filters), '-map', f'{count + 2}:a', '-c:a', 'copy', '-c:v', 'libtheora',
            '-q:v', '3', '-g', '300', '-pix_fmt', 'yuv420p', '-bitexact', film
        ], check=True)
    print(f'made Intro.ogv: {seconds:.1f} s, {film.stat().st_size // 1024} KB')
