"""The tracks and their music, in a single list for the server and for offline races."""
import dataclasses
import json

import writer
from writer import CONTENT, TEXT, Mistake, database, write_json


@dataclasses.dataclass
class Track:
    id: str             # the name of the track's scene
    number: int         # 1 to 99, unique
    difficulty: int
    music: str
    first_class: int    # the lowest league class that races there
    name: TEXT
    comment: TEXT


TRACKS = writer.rows(Track, [
    dict(id='J_02', number=1, difficulty=3, music='Yx_BGM_J02', first_class=1,
         name=('Bay City', '海湾之城', '베이 시티'),
         comment=('Along the quay, over the bridge and through the tunnel.', '沿着码头，跨过大桥，穿过隧道。',
                  '부두를 따라 다리를 건너 터널 속으로.')),
    dict(id='J_05', number=2, difficulty=2, music='Yx_BGM_J05', first_class=1,
         name=('Starlight Bowl', '星光赛场', '별빛 스타디움'),
         comment=('Wide and gentle, under floodlights: the place to learn.', '灯火通明，宽阔平缓，最适合练车。',
                  '조명 아래 넓고 완만한 길, 연습하기 딱 좋은 곳.')),
    dict(id='J_04', number=3, difficulty=5, music='Yx_BGM_J04', first_class=2,
         name=('Pharaoh Dunes', '法老沙丘', '파라오의 사막'),
         comment=('Past the pyramids at sunset, through the tomb and over the chasm.', '夕阳下驶过金字塔，穿越陵墓，飞跃深谷。',
                  '노을 진 피라미드를 지나 무덤을 통과해 협곡 너머로.')),
    dict(id='J_01', number=4, difficulty=8, music='Yx_BGM_J01', first_class=3,
         name=('Splash Island', '浪花岛', '스플래시 아일랜드'),
         comment=('Down the slide, along the cliff and through the air.', '冲下滑道，贴着峭壁，凌空飞翔。',
                  '슬라이드를 타고 절벽을 따라 하늘 위로.')),
])

# The track table only contains the English texts. Each is also the key of its translations.
TEXTS = {text[0]: text for track in TRACKS.values() for text in (track.name, track.comment)}

SPEED, ITEM_TEAMS, TIME_ATTACK = 1, 2, 5
LAST_CLASS = 9
LAP_COUNT = 3


def laps(scene, count=LAP_COUNT):
    """Returns the columns for laps. The server rejects results with an average speed above 65 m/s, which no kart can
    reach even with boosts."""
    road = CONTENT.parent / f'art/tracks/{scene}.road.json'
    if not road.exists():
        raise Mistake(f'tracks.py, {scene}: its road is missing. Run art/tracks/make {scene}')
    metres = json.loads(road.read_text(encoding='utf-8'))['length']
    return dict(lap_count=count, lap_time_min=int(metres) * 1000 // 65)


def rows_of(scene):
    """A league class lists only its own rows, so each track needs one per mode and class. The first track has the indexes
    1 to 9 for speed (1 is the game's fallback), 11 to 19 for items and 20 for the time attack; the second starts at 101."""
    track = TRACKS[scene]
    classes = range(track.first_class, LAST_CLASS + 1)
    for mode, offset, leagues in ((SPEED, 0, classes), (ITEM_TEAMS, 10, classes), (TIME_ATTACK, 20, [0])):
        for league in leagues:
            yield dict(index=(track.number - 1) * 100 + offset + league, name=track.name[0], comment=track.comment[0],
                       is_use=1, mode=mode, fle_index=league, **laps(scene), scene=scene,
                       difficulty_levels=track.difficulty, sound=track.music)


def test_rows():
    """The short loop that tests race on, with one lap and with three. Players never see it, since the time attack lists
    only rows without a class. A server selects it with its setting race_track."""
    for index, count in ((9901, 1), (9903, LAP_COUNT)):
        yield dict(index=index, name='Short', comment='For tests.', is_use=1, mode=TIME_ATTACK, fle_index=LAST_CLASS,
                   **laps('Short', count), scene='Short', difficulty_levels=1, sound='Yx_BGM_J02')


def rows():
    scenes = {}
    for track in TRACKS.values():
        if (other := scenes.setdefault(track.number, track.id)) != track.id:
            raise Mistake(f'{writer.source_of(track)}, number: {other} has the same')
    return [row for scene in TRACKS for row in rows_of(scene)] + list(test_rows())


def write():
    write_json('Configs/Maps', {scene: next(rows_of(scene)) for scene in TRACKS})
    database('assetbundleres_csv_itemdb/Tracks', {89999999: dict(s_Name='Anywhere else', s_SoundName='Yx_BGM_J01')})
