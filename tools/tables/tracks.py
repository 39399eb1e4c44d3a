"""The tracks and their music: the one list, for the server and for races without one."""
import json

from writer import CONTENT, database

# scene: number (1 to 99, and never another's), name, comment, difficulty, music, the first league class that races there
TRACKS = {
    'J_02': (1, 'Harbour City', 'Along the quay, over the bridge and through the tunnel.', 3, 'Yx_BGM_J02', 1),
    'J_05': (2, 'Starlight Bowl', 'Wide and gentle, under floodlights: the place to learn.', 2, 'Yx_BGM_J05', 1),
    'J_04': (3, 'Pharaoh Dunes', 'Past the pyramids at sunset, through the tomb and over the chasm.', 5, 'Yx_BGM_J04', 1),
    'J_01': (4, 'Splash Island', 'Down the slide, along the cliff and through the air.', 8, 'Yx_BGM_J01', 3),
}

SPEED, ITEM_TEAMS, TIME_ATTACK = 1, 2, 5
LAST_CLASS = 9
LAPS = 3


def rows_of(scene):
    """A class lists only its own rows, so a track has one for each mode and class. The first track has the indexes 1 to
    9 for speed (1 is the game's fall-back), 11 to 19 for items and 20 for the time attack; the second 101 and so on."""
    number, name, comment, difficulty, music, first_class = TRACKS[scene]
    classes = range(first_class, LAST_CLASS + 1)
    for mode, offset, leagues in ((SPEED, 0, classes), (ITEM_TEAMS, 10, classes), (TIME_ATTACK, 20, [0])):
        for league in leagues:
            yield dict(index=(number - 1) * 100 + offset + league, name=name, comment=comment, is_use=1, mode=mode,
                       fle_index=league, lap_count=LAPS, scene=scene, difficulty_levels=difficulty, sound=music)


def test_rows():
    """The short loop that tests race on, with one lap and with three. It is in no player's list: those of the time attack
    hold only rows without a class. A server gets to it by its setting race_track."""
    for index, laps in ((9901, 1), (9903, LAPS)):
        yield dict(index=index, name='Short', comment='For tests.', is_use=1, mode=TIME_ATTACK, fle_index=LAST_CLASS,
                   lap_count=laps, scene='Short', difficulty_levels=1, sound='Yx_BGM_J02')


def rows():
    return [row for scene in TRACKS for row in rows_of(scene)] + list(test_rows())


def write():
    path = CONTENT / 'Configs/Maps.json'
    path.parent.mkdir(exist_ok=True)
    path.write_text(json.dumps({scene: next(rows_of(scene)) for scene in TRACKS}, indent=4) + '\n')

    database('assetbundleres_csv_itemdb/Tracks', {89999999: dict(s_Name='Anywhere else', s_SoundName='Yx_BGM_J01')})
