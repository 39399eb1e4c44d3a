"""The paint: a bucket, the violet mess on its victims, and the blots over a player's view."""
import numpy as np

import modelling as art
import png
from curse_kit import carrier, grown, moves, inactive
from item_kit import FOLDER, clips, export, item, own_sound, particle_material
from synth import clatter, envelope, mix, sweep, tone
from templates import burst, component, node, particles, pop, template

VIOLET, PINK = '#8A4DF0', '#FF5FB4'


def bucket():
    art.new_scene()
    can = art.Model('Bucket')
    can.add(
        art.lathe([(0.001, -0.4), (0.33, -0.4), (0.355, -0.2), (0.405, 0.2), (0.43, 0.4),
                   (0.001, 0.36)], 14, 'z'), 'silver', paint=lambda at, _: VIOLET
        if abs(at.z) < 0.15 or at.z > 0.35 else None)
    can.add(art.ring(0.43, 0.04, 14, 5, 'z'), 'white', at=(0, 0, 0.4))
    can.add(
        art.tube([(-0.44, 0, 0.3), (-0.35, 0.35, 0.5), (0, 0.52, 0.6), (0.35, 0.35, 0.5),
                  (0.44, 0, 0.3)], 0.025, 5), 'navy')
    for x, z, size in ((0, 0.45, 0.3), (0.16, 0.75, 0.15), (-0.14, 0.95, 0.1)):
        can.add(art.ball(size, 8, 6), VIOLET, at=(x, 0, z))
    can.build()
    return export('PaintBucket')


def mess(name, colour):
    """Blobs on the driver's head and on the kart's tail, nose and sides, each with drips."""
    art.new_scene()
    paint = art.Model('Mess')
    for x, y, z, size in ((0, 0.15, 1.2, 0.36), (0.3, 0.85, 0.72, 0.34), (-0.4, 0.8, 0.66, 0.28),
                          (0, -0.6, 0.5, 0.38), (-0.55, 0.1, 0.45, 0.24), (0.55, -0.1, 0.45, 0.24)):
        paint.add(art.ball(size, 10, 6), colour, at=(x, y, z), scale=(1, 1, 0.5))
        for number, ((dx, dy, _), _) in enumerate(art.around(5, 0.85 * size)):
            run = size * (0.4 + 0.25 * (number * 2 % 3))
            paint.add(art.ball(0.24 * size, 6, 4), colour, at=(x + dx, y + dy, z - 0.6 * run),
                      scale=(1, 1, run / (0.24 * size)))
    paint.build()
    return export(name)


def blots():
    """Draws the blots. They leave gaps to steer by, and the edges of the screen clear."""
    random = np.random.default_rng(3)
    height, width = 432, 768
    x, y = np.meshgrid((np.arange(width) + 0.5) / height, (np.arange(height) + 0.5) / height)
    pixels = np.zeros((height, width, 4))
    pixels[..., :3] = (0.5, 0.28, 0.92)
    for middle_x, middle_y, size, colour in ((0.5, 0.36, 0.15, PINK), (1.33, 0.56, 0.13, PINK),
                                             (0.78, 0.42, 0.17, VIOLET), (1.2, 0.28, 0.14, VIOLET),
                                             (0.36, 0.66, 0.1, VIOLET), (1.55, 0.3, 0.06, VIOLET)):
        balls = [(0, 0, size)]
        for angle in np.linspace(0, 2 * np.pi, 9, endpoint=False) + random.uniform(0, 0.5, 9):
            reach = size * random.uniform(1.1, 1.65)
            balls += [(reach * share * np.cos(angle), reach * share * np.sin(angle), size * thick)
                      for share, thick in ((0.7, 0.17), (0.85, 0.11), (1, random.uniform(0.1, 0.2)))
                      ]
        for aside in (-0.4, 0.35):
            length = size * random.uniform(1.6, 2.2)
            balls += [(aside * size, length * share, size * (0.085 if share < 1 else 0.14))
                      for share in np.linspace(0.5, 1, 9)]
        # Metaballs: there is paint wherever their sum is above 1.
        field = sum((radius**2 / ((x - middle_x - dx)**2 + (y - middle_y - dy)**2 + 1e-9))**2
                    for dx, dy, radius in balls)
        inside = np.clip((field - 0.9) / 0.2, 0, 1)[..., None]
        thickness = np.clip(1 - 1 / np.sqrt(np.maximum(field, 1)), 0, 0.6)
        light = np.clip(sum(np.gradient(thickness)) * 9, -0.28, 0.45)[..., None]
        tint = art.rgb(colour)
        wet_colour = tint + np.where(light > 0, 1 - tint, tint) * light
        pixels = pixels * (1 - inside) + np.concatenate([wet_colour, np.full_like(light, 0.97)],
                                                        axis=2) * inside
    png.write(FOLDER + 'PaintInk', (np.clip(pixels, 0, 1) * 255 + 0.5).astype(np.uint8))
    picture = component('ScreenPicture',
                        m_Materials=[particle_material('PaintInk', FOLDER + 'PaintInk')])
    template(node('PaintInk', picture, component('ScreenInk'), active=False))


def splat():
    def bubble(pitch):
        return tone(sweep(pitch, 2.6 * pitch, 0.09), 0.09) * envelope(0.09, 0.004, 0.035)

    slap = 3 * clatter(900, 700, 0.3, 0.06) + tone(sweep(420, 70, 0.3, 0.5), 0.3) * envelope(
        0.3, 0.003, 0.08)
    return np.tanh(
        mix(1.2, [(0.4, slap), *((0.55 + 0.11 * k, 0.4 * bubble(pitch))
                                 for k, pitch in enumerate((300, 420, 260, 360)))]))


def splash(name, colour, sound, **fields):
    dot = particle_material('PaintDrop', FOLDER + 'PaintDrop')
    landing = clips('Paint',
                    Splat=moves(0.35, Mess=dict(scale=lambda u: (grown(u), 2 - pop(u), grown(u)))))
    drops = dict(Colour=colour, OtherColour=PINK, Gravity=12, fade=0.8)
    spray = burst('Spray', dot, 26, position=[0, 1, 0], PlaysAutomatically=True, Source='Dome',
                  Life=[0.4, 0.7], Speed=[3, 6], Size=[0.18, 0.42], **drops)
    drips = particles('Drips', dot, position=[0, 0.6, -0.3], IsLoop=True, Rate=14, Source='Dome',
                      Radius=0.7, MovesAlong=True, Life=[0.3, 0.45], Speed=[0.8, 2],
                      Size=[0.1, 0.2], **drops)
    return template(
        node(
            name,
            component('ClipPlayer', m_Clips=[landing], m_Default='Splat',
                      m_PlaysAutomatically=False),
            component('YxPatternPaint', m_ArrayOptionalEffect=['Spray', 'Drips'], **fields), sound,
            node('Mess', model=mess(name, colour)), inactive(spray), inactive(drips)))


def drop():
    x, y = np.meshgrid(*[np.linspace(-1, 1, 32)] * 2)
    pixels = np.ones((32, 32, 4))
    pixels[..., 3] = np.clip((0.92 - np.hypot(x, y)) * 12, 0, 1)
    png.write(FOLDER + 'PaintDrop', (pixels * 255).astype(np.uint8))


def make():
    blots()
    drop()
    sound = own_sound('PaintSplat', splat)
    item('Paint', 'YxItemPaint', m_PrefabPaint=splash('PaintSplash', VIOLET, sound),
         m_PrefabPaintUpgrade=splash('PaintSplashUpgrade', PINK, sound, m_Upgrade=True),
         m_PrefabPaintThrow=carrier('PaintThrow', 'HbPatternPaintThrow', bucket(), 1, VIOLET))
