"""Writes tables into content/. A table of the pool has the columns that its record lists in game/data; a row is a
dictionary, and what it leaves out is 0. Anything that no column knows stops the writer."""
import pathlib
import re

ROOT = pathlib.Path(__file__).resolve().parents[2]
CONTENT = ROOT / 'content'


def _columns():
    """The titles of every record that the game reads from a table."""
    columns = {}
    for source in sorted((ROOT / 'game/data').rglob('*.cpp')):
        text = source.read_text()
        for name, values in re.findall(r'#define (\w+_VALUES)\b((?:.*\\\n)*.*)', text):
            text = text.replace(f' {name},', values.replace('\\', ' ') + ',')
        for record, titles in re.findall(r'TABLE_COLUMNS\(\s*(\w+(?:<\w+>)?),([^)]*)\)', text):
            columns[record] = [title.strip() for title in titles.split(',')]
    return columns


COLUMNS = _columns()


def _cell(value):
    if isinstance(value, float):
        return f'{value:g}'
    text = str(value)
    assert not re.search(r'[\t\r\n\0]', text), f'{text!r} would break its line'
    return text


def write_rows(name, titles, rows):
    path = CONTENT / f'{name}.txt'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(''.join('\t'.join(map(_cell, row)) + '\n' for row in [titles, *rows]), newline='\n')


def table(name, record, rows=()):
    """A table of the pool."""
    titles = COLUMNS[record]
    for row in rows:
        unknown = set(row) - set(titles)
        assert not unknown, f'{name}: {record} has no {", ".join(sorted(unknown))}'
    write_rows('Tables/' + name, titles, [[row.get(title, 0) for title in titles] for row in rows])


def values(name, record, numbers):
    """A table of named numbers."""
    table(name, record, [{'Name': key, 'Value': value} for key, value in numbers.items()])


def database(name, rows):
    """A table of the item or the tuning database: rows by id. Its titles are the keys that any row has."""
    titles = list(dict.fromkeys(key for row in rows.values() for key in row))
    write_rows(name, ['Key', *titles], [[row_id, *(row.get(title, '') for title in titles)] for row_id, row in rows.items()])
