"""Ambient sounds with a position beside the track. All of them loop."""
import numpy as np

from sounds import waver
from synth import envelope, mix, noise, save, sweep, tone, tune


def bird_call(high, low, seconds, rough):
    pitch = sweep(high, low, seconds, 1.5)
    return np.tanh(rough * tone(pitch, seconds)) * envelope(seconds, 0.02, seconds / 2)


def harbour():
    surf = noise(6, (250, 300), (1500, 1400, 0.35)) * waver(6, 2, 0.7) * waver(6, 3, 0.2)
    gulls = [(at, bird_call(1900, 1250, length, 2))
             for at, length in ((0.6, 0.4), (1.1, 0.25), (1.4, 0.25), (4.0, 0.45), (4.6, 0.3))]
    return 0.35 * surf + mix(6, gulls)


def birds():
    chirps = [(start + 0.11 * i, bird_call(high, low, 0.08, 1))
              for start, count, high, low in ((0.2, 4, 3200, 4300), (1.5, 2, 4600, 3000),
                                              (2.4, 6, 3600, 4100), (4.1, 3, 2700, 3600))
              for i in range(count)]
    return mix(5, chirps) + 0.02 * noise(5, (900, 700))


def make():
    save('Ambience/Harbour', harbour, 0.5, loop=True)
    waltz = (72, 76, 79, 84, 79, 76, 74, 77, 81, 83, 79, 74, 72, 76, 79, 84, None, None)
    save('Ambience/Carousel', mix(4.5, [(0, tune(waltz, 0.25, 0.25, 1.0))], wrap=True), 0.5,
         loop=True)
    save('Ambience/Birds', birds, 0.4, loop=True)
