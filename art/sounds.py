"""The effects, named as the game asks for them."""
import numpy as np

from synth import RATE, fade, filtered, hertz, hill, mix, noise, random, save, time, tone


def motor(seconds, revolutions, growl, brightness):
    """A small engine; every partial has a whole number of periods, so the sound loops."""
    t = time(seconds)
    wave = 0
    for k in range(1, 60):
        frequency = round(revolutions * k / 2 * seconds) / seconds
        strength = (1 if k % 2 == 0 else growl) / k ** 0.75
        strength *= 1 + 2.2 * hill(frequency, 240, 110) + 1.4 * brightness * hill(frequency, 900, 350)
        wave = wave + strength * np.sin(2 * np.pi * frequency * t + 0.7 * k * k)
    wave = np.tanh(1.5 * wave / np.abs(wave).max()) * (1 + 0.1 * np.sin(2 * np.pi * round(11 * seconds) / seconds * t))
    rattle = noise(seconds, lambda f: hill(f, 1500, 900)) * (0.6 + 0.4 * np.sin(2 * np.pi * revolutions * t))
    return wave + 0.05 * brightness * rattle


def make():
    save('ENGINE', motor(1.0, 55, 0.45, 1.0), loop=True)
    save('ENGINE_IDLE', motor(1.0, 32, 0.7, 0.5), 0.6)
