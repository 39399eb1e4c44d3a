"""Runs the art scripts inside the modelling program, whose Python also has numpy.

art/make             everything
art/make kart fox    the scripts whose names contain one of these words

Every script in this folder or below it that has a function make() takes part.
"""
import contextlib
import importlib.util
import io
import pathlib
import sys

ART = pathlib.Path(__file__).resolve().parent


def run(script):
    """Run the script's make() and pass on only what it tells about its results."""
    sys.path[:0] = [str(ART), str(script.parent)]
    spec = importlib.util.spec_from_file_location(script.stem, script)
    module = importlib.util.module_from_spec(spec)
    chatter = io.StringIO()
    with contextlib.redirect_stdout(chatter):
        spec.loader.exec_module(module)
        module.make()
    for line in chatter.getvalue().splitlines():
        if line.startswith('made '):
            print(line, flush=True)


def main(words):
    scripts = [
        path for path in sorted(ART.rglob('*.py'))
        if '\ndef make()' in path.read_text(encoding='utf-8')
    ]
    chosen = [
        path for path in scripts
        if not words or any(word in str(path.relative_to(ART)) for word in words)
    ]
    if not chosen:
        sys.exit('No script is named like that; there are: ' + ', '.join(path.stem
                                                                         for path in scripts))
    for script in chosen:
        run(script)


main(sys.argv[sys.argv.index('--') + 1:])
