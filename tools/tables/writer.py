"""Shared by the files beside this one: rows with named fields, and the tables made from them. No table is written before
`write_all`, so a mistake leaves content/ unchanged."""
import dataclasses
import json
import pathlib
import re

CONTENT = pathlib.Path(__file__).resolve().parents[2] / 'content'
TEXT = tuple[str, str, str]    # in English, Chinese and Korean

columns = {}    # the columns that the game reads, by table in content/Tables
_files = {}


class Mistake(Exception):
    """A mistake in the tables. The message says where it is and what is wrong."""


def is_text(value):
    return isinstance(value, tuple) and len(value) == 3 and all(isinstance(each, str) and each for each in value)


def _fault(field, row):
    if field.name not in row:
        return 'missing' if field.default is dataclasses.MISSING else None
    value = row[field.name]
    if field.type == TEXT:
        return None if is_text(value) else f'{value!r} must be a text in English, Chinese and Korean'
    return None if isinstance(value, field.type) else f'{value!r} has the wrong type'


def _source(kind, code):
    return f'{kind.__module__}.py, {kind.__name__} {code}'


def source_of(row):
    return _source(type(row), row.id)


def rows(kind, given):
    """Returns the rows by id, as objects of the dataclass `kind`, whose fields are the columns."""
    fields = dataclasses.fields(kind)
    made, mistakes = {}, []
    for row in given:
        code = row.get('id')
        faults = [(name, 'there is no such column') for name in row if name not in [field.name for field in fields]]
        faults += [(field.name, fault) for field in fields if (fault := _fault(field, row))]
        if code in made:
            faults.append(('id', 'another row has the same id'))
        mistakes += [f'{_source(kind, code)}, {column}: {fault}' for column, fault in faults]
        made[code] = None if faults else kind(**row)
    if mistakes:
        raise Mistake('\n'.join(mistakes))
    return made


def named(table, name, place):
    """Returns the row with this English name. `place` says where the name is used, for the error message."""
    for row in table.values():
        if row.name[0] == name:
            return row
    raise Mistake(f'{place}: there is no {name}')


def look_of(table, row):
    """Returns the row whose models and icons this one uses: itself, unless `look` names another."""
    return named(table, row.look, source_of(row) + ', look') if row.look else row


def _cell(value):
    if isinstance(value, float):
        return f'{value:g}'
    text = str(value)
    if re.search(r'[\t\r\n\0]', text):
        raise Mistake(f'{text!r} must not contain tabs or line breaks')
    return text


def write_rows(name, titles, rows):
    _files[name + '.txt'] = ''.join('\t'.join(map(_cell, row)) + '\n' for row in [titles, *rows])


def write_json(name, value):
    _files[name + '.json'] = json.dumps(value, indent=4) + '\n'


def table(name, rows=()):
    """Adds a table to content/Tables. Values missing from a row default to 0."""
    titles = columns[name]
    for row in rows:
        if unknown := set(row) - set(titles):
            raise Mistake(f"{name}: the game doesn't read {', '.join(sorted(unknown))}")
    write_rows('Tables/' + name, titles, [[row.get(title, 0) for title in titles] for row in rows])


def values(name, numbers):
    """Adds a table of named numbers."""
    table(name, [{'Name': key, 'Value': value} for key, value in numbers.items()])


def database(name, rows):
    """Adds a table to the item or tuning database, with rows by id. It gets a column for every key used in any row."""
    titles = list(dict.fromkeys(key for row in rows.values() for key in row))
    write_rows(name, ['Key', *titles], [[row_id, *(row.get(title, '') for title in titles)] for row_id, row in rows.items()])


def write_all():
    for name, text in _files.items():
        path = CONTENT / name
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(text, encoding='utf-8', newline='\n')
