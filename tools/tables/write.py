"""Writes all tables; started by `make`. Each line of stdin names a table in content/Tables, then the columns that the game
reads."""
import importlib
import sys

import writer

PARTS = ('chips', 'drivers', 'items', 'karts', 'texts', 'tracks', 'tuning', 'tutorial', 'web', 'server')

writer.columns.update((name, titles) for name, *titles in (line.split() for line in sys.stdin))
try:
    for part in PARTS:
        importlib.import_module(part).write()
except writer.Mistake as mistake:
    sys.exit(f'{mistake}\nNothing was written.')
writer.write_all()
