"""The intro film: three karts drift past the camera, with their sound."""
import math
import os
import tempfile

import bpy
import numpy as np

import modelling as art
import preview
import synth

SECONDS, FRAMES_A_SECOND = 2.75, 24
RADIUS, WIDTH = 13, 7    # of the bend, which lies round the origin
SWEEP = 0.62    # radians a second
EYE = (0, -RADIUS - 5.2, 1.15)
# Body, driver, paint, metres outside the middle of the road, and the second at which it passes.
KARTS = (('Wedge', 'Fox', 'red', 1.2, 1.0), ('Classic', 'Rabbit', 'sky', -1.0, 1.45),
         ('Wedge', 'Frog', 'yellow', 0.9, 2.05))


def on_bend(turn, outside=0.0, height=0.0):
    """Turn 0 is in front of the camera; the karts come from its left."""
    return ((RADIUS + outside) * math.sin(turn), -(RADIUS + outside) * math.cos(turn), height)


def scenery():
    model = art.Model('Bend')
    model.add(art.box(400, 400, 0.1), '#8FDB52', at=(0, 0, -0.08))
    edge = WIDTH / 2
    for i in range(72):
        first, last = math.radians(5 * i), math.radians(5 * i + 5)
        kerb = 'red' if i % 2 else 'white'
        for inner, outer, colour in ((-edge - 0.8, -edge, kerb), (-edge, edge, '#77768C'),
                                     (edge, edge + 0.8, kerb)):
            corners = [on_bend(first, inner), on_bend(first, outer), on_bend(last, outer),
                       on_bend(last, inner)]
            model.add((corners, [(0, 1, 2, 3)]), colour)
    for i in range(26):
        x, y, _ = on_bend(i * 2.4, 9 + 5 * (i % 4) if i % 3 else -7 - i % 4)
        if y > -8:
            model.add(art.box(0.4, 0.4, 2), '#9A6238', at=(x, y, 1))
            model.add(art.ball(1.5), ('#35A85B', '#57C462', 'pink')[i % 3], at=(x, y, 2.9))
    model.build()


def kart(body, driver, paint):
    """Put together under a node of its own, and renamed so that the next finds only its parts."""
    before = set(bpy.data.objects)
    preview.assemble(dict(body=body, spoiler=body, wheel=body, driver=driver, paint=paint,
                          clip='DrivingNormal', at='0'))
    root = art.node('Kart')
    for thing in set(bpy.data.objects) - before:
        thing.name = '~' + thing.name
        if not thing.parent and thing is not root:
            thing.parent = root
    for action in bpy.data.actions:
        action.name = '~' + action.name.lstrip('~')
    for material in bpy.data.materials:
        material['paint'] = False
    root.rotation_mode = 'XYZ'
    return root


def key(thing, second, **values):
    for name, value in values.items():
        setattr(thing, name, value)
        thing.keyframe_insert(name, frame=1 + second * FRAMES_A_SECOND)


def drift(root, outside, passes):
    """The nose points into the bend, and smoke stays where the rear wheels were."""
    smoke = art.Model('Smoke')
    smoke.add(art.ball(1), 'white')
    puff = smoke.build()
    puff.hide_render = True
    for i, second in enumerate(np.arange(-0.5, SECONDS + 0.1, 1 / FRAMES_A_SECOND)):
        turn = (second - passes) * SWEEP
        heading = turn + math.radians(90 + 32 + 3 * math.sin(9 * second))
        key(root, second, location=on_bend(turn, outside), rotation_euler=(0, 0.05, heading))
        cloud = bpy.data.objects.new('Puff', puff.data)
        bpy.context.scene.collection.objects.link(cloud)
        for age, size in ((0, 0), (0.12, 0.2 + 0.04 * (i % 3)), (0.5, 0)):
            place = on_bend(turn - 0.07, outside + 0.8 * (i % 2) + age, 0.1 + 0.7 * age)
            key(cloud, second + age, location=place, scale=(size,) * 3)


def camera():
    """It stands outside the bend and turns with the karts."""
    eye = bpy.data.objects.new('Eye', bpy.data.cameras.new('Eye'))
    bpy.context.scene.collection.objects.link(eye)
    bpy.context.scene.camera = eye
    eye.data.lens, eye.location = 34, EYE
    for second, yaw in ((0, 52), (SECONDS, -32)):
        key(eye, second, rotation_euler=(math.radians(84), 0, math.radians(yaw)))


def sound_track(path):
    """Each engine falls in pitch as it passes, with its tyres; a chord ends it."""
    t = synth.time(SECONDS)
    parts = [(SECONDS - 0.75, 0.6 * synth.tune((72, 79, (76, 84, 88)), 0.07, last=0.6))]
    for i, (*_, passes) in enumerate(KARTS):
        near = 1 / (1 + ((t - passes) / 0.3)**2)
        pitch = (105 + 14 * i) * (1 - 0.16 * np.tanh((t - passes) / 0.2))
        motor = np.tanh(2 * sum(synth.tone(k * pitch, SECONDS) / k for k in range(1, 9)))
        parts.append((0, near * (motor + 0.35 * synth.wind(12 * pitch, 90, SECONDS))))
    wave = synth.mix(SECONDS, parts) * np.minimum(1, np.minimum(t, SECONDS - t) / 0.15)
    synth.Library().write(path, 0.85 * wave / np.abs(wave).max(), 0.6)


def make():
    art.new_scene()
    for body, driver, paint, outside, passes in KARTS:
        drift(kart(body, driver, paint), outside, passes)
    scenery()
    camera()
    preview.sky_and_sun()

    scene = bpy.context.scene
    scene.frame_start, scene.frame_end = 1, round(SECONDS * FRAMES_A_SECOND)
    scene.eevee.taa_render_samples = 3
    render = scene.render
    render.engine, render.fps = 'BLENDER_EEVEE', FRAMES_A_SECOND
    render.resolution_x, render.resolution_y, render.resolution_percentage = 960, 540, 100
    render.image_settings.file_format = 'FFMPEG'
    film = render.ffmpeg
    film.format, film.codec, film.constant_rate_factor = 'OGG', 'THEORA', 'NONE'
    film.video_bitrate, film.maxrate = 3000, 4000
    film.audio_codec, film.audio_bitrate, film.audio_mixrate = 'VORBIS', 128, synth.RATE
    render.filepath = os.path.join(art.CONTENT, 'Assets', 'Resources', 'Movie', 'Intro.ogv')
    with tempfile.TemporaryDirectory() as folder:
        sound = os.path.join(folder, 'sound.ogg')
        sound_track(sound)
        scene.sequence_editor_create().sequences.new_sound('Sound', sound, 1, 1)
        bpy.ops.render.render(animation=True)
    print(f'made Intro.ogv: {SECONDS} s, {os.path.getsize(render.filepath) // 1024} KB')
