"""Web addresses that the game knows by name."""
from writer import table

ADDRESSES = {}


def write():
    table('c_GlobalURL_Strings', [dict(Key=key, Address=address) for key, address in ADDRESSES.items()])
