"""The music of title, lobby and shop, played by the band of music.py."""
from music import song

TITLE = ('C', 'G', 'Am', 'F', 'C', 'G', 'F', 'G')
TITLE_TUNE = '''
G5:3 C6:3 E6:2 D6:2 C6:2 G5:4 | B5:3 D6:3 G6:2 D6:4 B5:4 |
C6:3 E6:3 A5:2 C6:2 E6:2 D6:2 C6:2 | A5:6 C6:2 F6:4 E6:4 |
E6:3 C6:3 G5:2 C6:4 E6:4 | D6:3 B5:3 G5:2 B5:4 D6:4 |
C6:3 A5:3 C6:2 F6:4 E6:2 C6:2 | D6:12 B5:4'''
TITLE_BELOW = '''
E5:8 G5:8 | G5:8 B5:8 | A5:8 E5:8 | F5:8 A5:8 | G5:8 E5:8 | G5:8 D5:8 | F5:8 A5:8 | G5:16'''

LOBBY = ('F', 'Am', 'Bb', 'C', 'F', 'Dm', 'Gm', 'C')
LOBBY_TUNE = '''
A4:6 C5:2 F5:8 | E5:6 C5:2 A4:8 | D5:4 F5:4 Bb5:4 A5:4 | G5:12 E5:4 |
F5:6 G5:2 A5:8 | F5:6 E5:2 D5:8 | Bb4:4 D5:4 G5:4 F5:4 | E5:8 C5:8'''
LOUNGE = ('Dm', 'Bb', 'F', 'C', 'Dm', 'Bb', 'Gm', 'C')
LOUNGE_TUNE = '''
A5:8 F5:4 D5:4 | F5:12 D5:4 | C5:4 F5:4 A5:4 C6:4 | G5:16 |
A5:6 G5:2 F5:8 | D5:6 F5:2 Bb5:8 | Bb5:4 A5:4 G5:4 D5:4 | E5:8 G5:8'''

SHOP = ('G', 'C', 'G', 'Am', 'G', 'C', 'Am F', 'G')
SHOP_TUNE = '''
D5:2 G5:2 B5:2 G5:2 D6:4 B5:4 | C6:2 E6:2 C6:2 G5:2 E5:8 |
D5:2 G5:2 B5:2 D6:2 B5:4 G5:4 | A5:2 C6:2 E6:4 C6:4 A5:4 |
B5:3 D6:3 B5:2 G5:4 D5:4 | E5:3 G5:3 C6:2 E6:8 |
E6:2 C6:2 A5:4 F5:2 A5:2 C6:4 | B5:4 A5:4 G5:8'''


def make():
    title = [(TITLE, TITLE_TUNE, None, True), (TITLE, TITLE_TUNE, TITLE_BELOW, True)]
    song('Yx_BGM_Title', 128, title, fills=(7, 15))
    lobby = [(LOBBY, LOBBY_TUNE, None, True), (LOUNGE, LOUNGE_TUNE, None, True)]
    song('Yx_BGM_Lobby', 100, lobby, fills=(15,))
    song('Yx_BGM_Shop', 116, [(SHOP, SHOP_TUNE, None, False), (SHOP, SHOP_TUNE, None, True)])
