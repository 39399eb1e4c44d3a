"""Moving scenery: things that turn or ride along a line, all in one clip, and the clips of passing
vehicles."""
import math

import bpy
from mathutils import Matrix, Vector

from modelling import add_clip
from scenery import to_scene
from templates import clip, write

CYCLE_SECONDS = 60    # seconds until everything is back at its start
FRAMES_PER_KEY = 6    # frames between the keys that the exporter writes


def turning(name, piece, at, axis, rounds, turn=0.0):
    """Rotates a piece about its own axis (1: north, 2: up), facing the direction given by turn."""
    obj = to_scene(piece, name)
    obj.location = (-at[0], -at[1], at[2])
    action = bpy.data.actions.new(name)
    for index in range(3):
        line = action.fcurves.new('rotation_euler', index=index)
        start = math.radians(turn) if index == 2 else 0
        line.keyframe_points.insert(0, start)
        if index == axis:
            line.keyframe_points.insert(CYCLE_SECONDS * 30, start + rounds * 2 * math.pi)
    add_looping_clip(obj, action)


def riding(name, piece, points, rounds, behind=0):
    """Moves a piece along a closed line. It starts `behind` points before the line's first one, so
    that pieces can follow each other."""
    obj = to_scene(piece, name)
    obj.rotation_mode = 'QUATERNION'
    action = bpy.data.actions.new(name)
    lines = [action.fcurves.new('location', index=i) for i in range(3)]
    lines += [action.fcurves.new('rotation_quaternion', index=i) for i in range(4)]
    points = [Vector((-x, -y, z)) for x, y, z in points]
    before = None
    for frame in range(0, CYCLE_SECONDS * 30 + 1, FRAMES_PER_KEY):
        position = (frame / (CYCLE_SECONDS * 30) * rounds * len(points) - behind) % len(points)
        at = points[int(position)].lerp(points[(int(position) + 1) % len(points)], position % 1)
        ahead = points[(int(position) + 2) % len(points)] - points[int(position) - 1]
        side = ahead.cross(Vector((0, 0, 1))).normalized()
        ahead.normalize()
        turn = Matrix((side, ahead, side.cross(ahead))).transposed().to_quaternion()
        if before and before.dot(turn) < 0:
            turn.negate()
        before = turn
        for line, value in zip(lines, (*at, *turn)):
            line.keyframe_points.insert(frame, value, options={'FAST'})
    add_looping_clip(obj, action)


def add_looping_clip(obj, action):
    obj.animation_data_create()
    add_clip(obj, 'Around', action, loop=1, layer=0, speed=1)


def passing(name, points, speed):
    """Writes the clip Pass of a background vehicle, which travels once along points of the map at
    the given speed in m/s.

    The file is content/Tracks/NAME.clips.json. The clip moves the object that plays it.
    """
    positions, rotations = [], []
    seconds = yaw = 0
    for i, here in enumerate(points):
        ahead = Vector(points[min(i + 1, len(points) - 1)]) - Vector(points[max(i - 1, 0)])
        seconds += (Vector(here) - Vector(points[max(i - 1, 0)])).length / speed
        yaw += (math.degrees(math.atan2(ahead.x, ahead.y)) - yaw + 180) % 360 - 180
        pitch = -math.degrees(math.asin(ahead.normalized().z))
        positions.append([round(float(n), 2) for n in (seconds, here[0], here[2], here[1])])
        rotations.append([round(n, 2) for n in (seconds, pitch, yaw, 0)])
    write(f'Tracks/{name}.clips.json',
          dict(Pass=clip(round(seconds, 2), {'.': dict(position=positions, rotation=rotations)})))
