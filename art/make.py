"""Runs the art scripts. The first one that needs Blender runs inside it, with all that follow.

art/make             everything
art/make kart fox    the scripts whose paths contain one of these words

Every script in this folder or below it that has a function make() takes part.
"""
import contextlib
import importlib.util
import io
import os
import pathlib
import shutil
import sys

ART = pathlib.Path(__file__).resolve().parent
BLENDER_MODULES = 'bpy', 'bmesh', 'mathutils', 'numpy'
RUN_LAST = 'model_icons', 'portraits', 'sprites', 'mode_pictures', 'title', 'lobby', 'film'


def run(script):
    """Runs the script's make(), and only prints those lines of its output that report results."""
    forget_scripts()
    path = sys.path[:]
    sys.path[:0] = [str(ART), str(script.parent)]
    spec = importlib.util.spec_from_file_location(script.stem, script)
    module = importlib.util.module_from_spec(spec)
    captured_output = io.StringIO()
    with contextlib.redirect_stdout(captured_output):
        spec.loader.exec_module(module)
        module.make()
    sys.path[:] = path
    for line in captured_output.getvalue().splitlines():
        if line.startswith('made '):
            print(line, flush=True)


def forget_scripts():
    """Unloads modules between scripts, so that each gives the same result alone as after others. Otherwise, random
    generators in shared modules would continue."""
    for name, module in list(sys.modules.items()):
        paths = [getattr(module, '__file__', None), *getattr(module, '__path__', ())]
        is_ours = any(path and ART.parent in pathlib.Path(path).parents for path in paths)
        if is_ours and name != '__main__':
            del sys.modules[name]


def run_all(scripts):
    for number, script in enumerate(scripts):
        try:
            run(script)
        except ModuleNotFoundError as missing:
            if missing.name not in BLENDER_MODULES:
                raise
            packages = 'python3-numpy' if missing.name == 'numpy' else 'blender python3-numpy'
            program = shutil.which('blender') or sys.exit(
                f'{script.name} needs {missing.name}: apt-get install {packages}')
            continue_in(program, scripts[number:])


def continue_in(program, scripts):
    # Keeps Blender from using this Python as its own.
    environment = dict(os.environ, PATH=os.pathsep.join([os.path.dirname(program), os.defpath]))
    options = ['-b', '--python-exit-code', '1', '--python', __file__, '--']
    os.execve(program, [program, *options, *map(str, scripts)], environment)


def order(script):
    """Sorts scripts that show other scripts' models and images to the end."""
    return RUN_LAST.index(script.stem) if script.stem in RUN_LAST else -1, script


def choose(words):
    scripts = [
        path for path in sorted(ART.rglob('*.py'), key=order)
        if '\ndef make()' in path.read_text(encoding='utf-8')
    ]
    chosen = [
        path for path in scripts
        if not words or any(word in str(path.relative_to(ART)) for word in words)
    ]
    if not chosen:
        sys.exit('No script matches. Available: ' + ', '.join(path.stem for path in scripts))
    return chosen


if '--' in sys.argv:    # inside Blender
    run_all([pathlib.Path(script) for script in sys.argv[sys.argv.index('--') + 1:]])
else:
    run_all(choose(sys.argv[1:]))
