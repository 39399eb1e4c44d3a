"""Translations of the texts in the tables, collected from their rows. The key of each is "Table_" and the English text."""
import chips
import drivers
import items
import karts
import server
from writer import Mistake, is_text, source_of


def _all():
    for table in karts.KARTS, drivers.DRIVERS:
        yield from (row.name for row in table.values())
    yield from (chest['name'] for chest in server.CHESTS.values())
    yield from (skill.name for skill in items.SKILLS.values())
    for driver in drivers.DRIVERS.values():
        for skill in drivers.skills(driver):
            if not is_text(skill.comment):
                raise Mistake(f'{source_of(skill)}, comment: a driver has this skill, so all languages need the text')
            yield items.comment(skill)
    for socket in chips.CHIPS:
        for grade in chips.GRADES:
            yield from chips.texts(socket, grade)


TEXTS = {}
for text in _all():
    if TEXTS.setdefault('Table_' + text[0], text) != text:
        raise Mistake(f'{text[0]}: the tables have two translations of it')
