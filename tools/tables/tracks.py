"""The tracks, their music, and what a race without a server knows of them."""
import json

from writer import CONTENT, database

# The members that the server tells of a track. Indexes count from 1, the fall-back, to 9999.
TRACKS = {
    'J_02': dict(index=1, name='Harbour City', comment='Along the quay, over the bridge and through the tunnel.',
                 is_use=1, mode=1, fle_index=1, lap_count=3, scene='J_02', difficulty_levels=3, sound='Yx_BGM_J02'),
}


def write():
    path = CONTENT / 'Configs/Maps.json'
    path.parent.mkdir(exist_ok=True)
    path.write_text(json.dumps(TRACKS, indent=4) + '\n')

    database('assetbundleres_csv_itemdb/Tracks', {89999999: dict(s_Name='Anywhere else', s_SoundName='Yx_BGM_J01')})
