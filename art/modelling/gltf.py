"""Clips, and the export to .glb files."""
import json
import os
import struct

import bpy
import numpy as np

from modelling.model import triangles
from png import CONTENT

# A .glb file is a header, a chunk of JSON and a chunk of binary data. Each chunk begins with its
# length and its type. All sizes are in bytes.
HEADER, CHUNK_HEADER = 12, 8


def add_clip(obj: bpy.types.Object, name: str, action: bpy.types.Action, **extras):
    """Stores the action as a clip."""
    for key, value in extras.items():
        action[key] = value
    for line in action.fcurves:
        for key in line.keyframe_points:
            key.interpolation = 'LINEAR'
    obj.animation_data.action = None
    track = obj.animation_data.nla_tracks.new()
    track.name, track.mute = name, True
    track.strips.new(name, 0, action).name = name


def keep_colour_borders():
    """Works around Blender 3.4, which exports face-corner colours per vertex and so smears them."""
    from io_scene_gltf2.blender.exp.gltf2_blender_gather_primitives_extract import PrimitiveCreator

    def read_colours(primitive, attribute):
        mesh = primitive.blender_mesh
        colours = np.empty(len(mesh.loops) * 4, np.float32)
        mesh.color_attributes[mesh.color_attributes.render_color_index].data.foreach_get(
            'color', colours)
        for channel in range(4):
            primitive.dots[attribute['gltf_attribute_name'] + str(channel)] = colours[channel::4]

    PrimitiveCreator._PrimitiveCreator__get_color_attribute = read_colours


def json_end(data):
    return HEADER + CHUNK_HEADER + struct.unpack_from('<I', data, HEADER)[0]


def normalise_normals(path):
    """Corrects the normals of needle-thin faces. The exporter writes them too short, which glTF
    doesn't allow."""
    model = read_glb(path)
    with open(path, 'r+b') as file:
        data = bytearray(file.read())
        binary = json_end(data) + CHUNK_HEADER
        for primitive in (each for mesh in model.get('meshes', ()) for each in mesh['primitives']):
            if 'NORMAL' not in primitive['attributes']:
                continue
            accessor = model['accessors'][primitive['attributes']['NORMAL']]
            start = binary + model['bufferViews'][accessor['bufferView']].get('byteOffset', 0)
            normals = np.frombuffer(data, np.float32, 3 * accessor['count'], start).reshape(-1, 3)
            normals[np.linalg.norm(normals, axis=1) < 1e-6] = 0, 1, 0
            lengths = np.linalg.norm(normals, axis=1)
            wrong = abs(lengths - 1) > 1e-4
            normals[wrong] /= lengths[wrong, None]
        file.seek(0)
        file.write(data)


def export(path: str, **options):
    """Writes the whole scene to content/path, and prints a one-line summary."""
    path = os.path.join(CONTENT, path)
    os.makedirs(os.path.dirname(path), exist_ok=True)
    keep_colour_borders()
    bpy.ops.export_scene.gltf(filepath=path, export_format='GLB', export_yup=True,
                              export_apply=False, export_extras=True, export_colors=True,
                              export_cameras=False, export_lights=False, **options)
    normalise_normals(path)
    drawn = sum(triangles(obj) for obj in bpy.data.objects if obj.name != 'Collision')
    clips = len(read_glb(path).get('animations', []))
    print(f'made {os.path.relpath(path, CONTENT)}: {drawn} triangles, {clips} clips, '
          f'{os.path.getsize(path) // 1024} KB')


def read_glb(path: str) -> dict:
    """Returns the JSON part of a .glb file."""
    with open(path, 'rb') as file:
        data = file.read()
    return json.loads(data[HEADER + CHUNK_HEADER:json_end(data)])
