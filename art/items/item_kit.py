"""Shared by the scripts of all items: their files, sounds, and the halo over a driver who was hit."""
import modelling as art
import synth
from templates import clip, component, keys, node, playing, pop, template, write

FOLDER = 'Items/'


def export(name: str) -> str:
    """Exports the scene as a model, and returns its name for templates."""
    art.export(f'{FOLDER}Models/{name}.glb')
    return f'{FOLDER}Models/{name}'


def clips(name: str, **named: dict) -> str:
    write(f'{FOLDER}Clips/{name}.clips.json', named)
    return f'{FOLDER}Clips/{name}'


def item(name: str, kind: str, **fields) -> str:
    """Writes the template that a skill's row names as its model."""
    return template(node(name, component(kind, **fields)), FOLDER)


def particle_material(name: str, texture: str, shader='Particle') -> str:
    write(f'{FOLDER}Materials/{name}.material', dict(shader=shader, _MainTex=texture))
    return f'{FOLDER}Materials/{name}'


def own_sound(name: str, wave, peak=0.7) -> dict:
    """Writes a sound, and returns the component that plays it from a template's root. Items with the same
    sound id can thus sound different."""
    synth.save(FOLDER + name, wave, peak)
    return component('AudioSource', m_Sound='Sounds/' + FOLDER + name)


def halo(model: str, height=1.6) -> dict:
    """A model that pops up and circles over a driver's head, to show what hit them."""
    clip_file = clips(
        'Halo', Circle=clip(0.9, {'.': dict(rotation=keys(0.9, lambda u: (0, 360 * u, 0), 4))},
                            loop=True),
        Pop=clip(0.35, {'.': dict(scale=keys(0.35, lambda u: max(pop(u), 0.01), 7))}))
    fading = component('FadesNearCamera', m_GoneAt=2, m_WholeAt=4)
    return node('Halo', playing(clip_file, 'Pop'),
                node('Circle', playing(clip_file, 'Circle'), fading, model=model),
                position=[0, height, 0], rotation=[-12, 0, 0])


def make():
    particle_material('Star', 'Effects/Star')
    particle_material('Ring', 'Effects/Ring')
