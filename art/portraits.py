"""Copies portraits for drivers that use another driver's look; `art/make sprites` packs those in
art/sprites."""
import pathlib
import shutil
import sys

ART = pathlib.Path(__file__).resolve().parent
sys.path.append(str(ART.parent / 'tools' / 'tables'))

import drivers
import writer

PACKED_FOLDER, SEPARATE_FOLDER = ART / 'sprites' / 'Portraits', writer.CONTENT / 'Sprites' / 'Portraits'


def make():
    for driver in drivers.DRIVERS.values():
        look_owner = writer.look_of(drivers.DRIVERS, driver)
        if look_owner is driver:
            continue
        for folder, end in ((PACKED_FOLDER, ''), (PACKED_FOLDER, '_Profile'), (SEPARATE_FOLDER, '_Reward')):
            shutil.copy(folder / f'Icon_Character_{look_owner.id}{end}.png',
                        folder / f'Icon_Character_{driver.id}{end}.png')
        print(f'made the portraits of {driver.name[0]}')
