"""All texts that players read. Each file in this folder has the TEXTS of one topic, in English, Chinese and Korean, in
that order. The game fills in {0}, {1} ..., and \\n breaks the line. Writing fails if a text lacks a language, if one of
its translations lacks a placeholder, or if a key is defined twice."""
import ast
import importlib
import inspect
import pkgutil
import re

import tracks
from writer import Mistake, is_text, write_rows


def _row(key, text):
    if not is_text(text):
        raise Mistake(f'{key} must be given in English, Chinese and Korean')
    if len({frozenset(re.findall(r'\{(\d+)', each)) for each in text}) > 1:
        raise Mistake(f'{key} must have the same placeholders in all languages')
    english, chinese, korean = text
    return [key, chinese, korean, english]


def _texts_of(topic):
    module = importlib.import_module('texts.' + topic)
    # In a dict, the later of two equal keys silently wins, so they are compared as written.
    for node in ast.walk(ast.parse(inspect.getsource(module))):
        if isinstance(node, ast.Dict):
            keys = [key.value for key in node.keys if isinstance(key, ast.Constant)]
            if repeated := [key for key in keys if keys.count(key) > 1]:
                raise Mistake(f'{repeated[0]} is defined twice in {topic}')
    return module.TEXTS


def write():
    topics = {each.name: _texts_of(each.name) for each in pkgutil.iter_modules(__path__)}
    topics['tracks'] = tracks.TEXTS
    topic_of_key = {}
    for topic, texts in topics.items():
        for key in texts:
            if topic_of_key.setdefault(key, topic) != topic:
                raise Mistake(f'{key} is defined in both {topic_of_key[key]} and {topic}')
    title = topics.pop('title')
    others = {key: text for texts in topics.values() for key, text in texts.items()}
    for name, texts in {'c_StaticText_Strings': title, 'c_GlobalText': others}.items():
        write_rows('CSV/' + name, ['Key', 'CN', 'KR', 'EN'], [_row(key, text) for key, text in texts.items()])
