"""The texts that players read, in English. {0}, {1} ... are filled in by the game, \\n breaks the line. A language
without translations shows the English ones."""
from writer import write_rows

LANGUAGES = ['CN', 'KR', 'EN']

# What the title shows before anything else is loaded.
TITLE = {
    'Text_Ok': 'OK',
    'Text_Cancel': 'Cancel',
    'Msg_Initializing': 'Starting the engines ...',
    'FText_DownloadProgress': 'Downloading {0} of {1} ({2} left)',
    'MSG_Error_DownloadAssetBundle': 'The download failed.\\nPlease check your connection and try again.',
    'Msg_CommonError': 'Something went wrong.',
    'Msg_CommonError_ExitGame': 'Something went wrong.\\nPlease start the game again.',
    'Msg_CommonError_Latency': 'Your connection is very slow.',
    'Msg_CommonError_Retry': 'The server did not answer.\\nTry again?',
    'Msg_CommonError_Token': 'Your sign-in has expired.\\nPlease sign in again.',
    'Msg_Error_Common_ExitGame': 'The race server can not be reached.\\nThe game will close.',
    'Msg_LoginError_OtherLogin': 'You signed in on another device.',
    'Msg_LoginError_ReloginFail': 'Signing in failed several times.\\nThe game will close.',
    'Msg_LoginError_RequestAgain': 'Signing in failed. Please try again.',
    'Msg_ServerConnectError_GameServer': 'The game server can not be reached.',
    'Msg_UnstableNetwork': 'The connection was lost.',
    'Msg_GameQuit': 'Leave the game?',
    'Msg_Logout': 'You are signed out.',
    'AssetMGameAssetReady': 'Getting ready ...',
    'AssetMGameAssetETC': 'Looking for news ...',
    'AssetMUpdateComplete': 'Everything is up to date.',
    **{f'AssetMFiledownMessage{number}': text for number, text in enumerate([
        'Pumping up the tyres', 'Polishing the bodywork', 'Counting the bananas', 'Waking up the fox',
        'Painting the kerbs', 'Filling the nitro', 'Sweeping the tunnel', 'Untangling the harbour',
        'Tuning the engines', 'Teaching turtles to fly'])},
}

RACE = {
    'Text_Lap': ' LAP',
    'Text_Reverse': 'WRONG WAY',
    'Text_DNF': 'DNF',
    'Text_RedTeam': 'Red team',
    'Text_BlueTeam': 'Blue team',
    'Text_Next': 'Next',
    'Text_Lobby': 'Lobby',
    'disconnect_message': 'The race is over.',
    'disconnect_timeattackmessage': 'Time is up.',
    'Msg_LeaveGameRoomPenalty': 'You left the race. There is no reward.',
}

TIMES = {
    'FText_Seconds': '{0} s',
    'FText_Minutes': '{0} min',
    'FText_Hours': '{0} h',
    'FText_Days': '{0} days',
    'FText_Weeks': '{0:0} weeks',
    'FText_Months': 'over a month',
    'Text_MonthsAgo': 'over a month ago',
    'Text_Yesterday': 'yesterday',
    'FText_Min_Sec': '{0} min {1} s',
    'FText_Hour_Min': '{0} h {1} min',
    'FText_Days_Hour': '{0} days {1} h',
    'Text_RemainingTime': 'Time left',
    'Text_CanEnter': 'Open',
    'Text_Hours': ':00',
    'Text_DayAfter': 'next day ',
}

MODES = {
    'Text_GameModeSpeed': 'Speed race',
    'Text_GameModeItem': 'Item race',
    'Text_GameModeTimeAttack': 'Time attack',
    'Msg_GameModeDesc_SPEED': 'Drift, fill the gauge, and be the first.',
    'Msg_GameModeDesc_ITEM': 'Everybody against everybody, with all the items.',
    'Msg_GameModeDesc_ITEMTEAM': 'Three against three, with all the items.',
    'Msg_GameModeDesc_TIMEATTACK': 'Only you, the track and the clock.',
    'Text_SpeedModeMatch': 'Speed races',
    'Text_ItemModeMatch': 'Item races',
    'Msg_IsNotOpenedGameModeTime': 'This race is not open yet.',
    'Msg_MatchmakingComplete': 'Everybody is here!',
    'Msg_MatchmakingFailed_Default': 'No race was found. Please try again.',
    'Msg_Matchmaking_QueueAgain': 'A player left. Looking for another race.',
    'Text_Ready': 'Ready',
}

LEAGUES = {
    'Text_Bronze': 'Bronze', 'Text_Silver': 'Silver', 'Text_GoldClass': 'Gold', 'Text_Platinum': 'Platinum',
    'Text_Diamond': 'Diamond', 'Text_Master': 'Master', 'Text_Challenger': 'Challenger', 'Text_Champion': 'Champion',
    'Text_GrandChampion': 'Grand Champion',
    'FText_LeaguePromotion': 'Up to {0}!',
    'FText_LeagueDemotion': 'Down to {0}',
    'Text_Rating': 'Rating',
    'FText_Rating': '{0}',
    'FText_Parenthesis': '({0})',
    'Text_RankUpDesc': 'th',
    '1Text_RankUpDesc': '1st',
    '2Text_RankUpDesc': '2nd',
    '3Text_RankUpDesc': '3rd',
    'Text_NO_Ranking': 'Not ranked',
    'Text_Empty': 'Nobody yet',
}

LOBBY = {
    'Text_MyRoom': 'My garage',
    'Text_GoBack': 'Back',
    'Text_DetailInfo': 'Details',
    'Text_Level': 'Level',
    'FText_Lv': 'Lv {0}',
    'FText_Percentage': '{0} %',
    'Text_All': 'All',
    'Text_SpeedCarType': 'Speed', 'Text_AccelCarType': 'Acceleration', 'Text_PowerCarType': 'Power',
    'Text_DriftCarType': 'Drift',
    'Text_MaxSpeedStat': 'Speed', 'Text_AccelStat': 'Acceleration', 'Text_PowerStat': 'Power', 'Text_DriftStat': 'Drift',
    'Text_SprinterCharacterType': 'Sprinter', 'Text_SupporterCharacterType': 'Supporter',
    'Text_TankerCharacterType': 'Defender', 'Text_AttackerCharacterType': 'Attacker',
    'Text_EnChantInfo': 'Tuning',
    'Text_EnchantRate': 'Chance',
    'Text_EnchantWarning': 'The chips that you chose will be replaced.\\nGo on?',
    'Text_EnchantAutoSelectWarning': 'There are not enough chips of one grade.',
    'Text_EquipWarning': 'The chip in this place will be removed.\\nGo on?',
    'Text_EquipChipFail': 'You do not have enough gold.',
}

SHOP = {
    'Text_Shop': 'Shop',
    'Text_Buy': 'Buy',
    'Text_Charge': 'Get more',
    'Text_Gold': 'Gold',
    'FText_Gold': '{0} gold',
    'FText_Star': '{0} diamonds',
    'FText_CurrentGold_1': 'You have {0} gold',
    'FText_CurrentDiamond_1': 'You have {0} diamonds',
    'Text_PurchaseComplete': 'Thank you!',
    'Msg_PurchaseComplete': 'It is in your garage.',
    'Msg_ShopSoldOut': 'Sold out',
    'Text_Chest': 'Chest',
    'Text_Open': 'Open',
    'Msg_OpenChestCost': 'Open the chest now for {1} {0}?',
    'Msg_ChestSlotFull': 'No room for another chest',
}

# What the server may answer.
ERRORS = {f'Msg_Error_{code}': text for codes, text in {
    'None Common_M_9 Common_0 Common_1 Common_2 Common_3': 'Something went wrong.',
    'Auth_1': 'Please sign in again.',
    'Shop_1 Shop_2 Shop_3 Shop_5 Shop_6': 'This can not be bought at the moment.',
    'Shop_4': 'You do not have enough for this.',
    'Goods_1 Goods_2': 'You do not have enough.',
    'Coupon_1 Coupon_2 Coupon_3 Coupon_4 Coupon_5 Coupon_6 Coupon_7': 'This coupon can not be used.',
    'Reward_1 Reward_2 Reward_3 Reward_4 Reward_5': 'This reward can not be taken.',
    'Chest_1 Chest_2 Chest_3 Chest_4 Chest_5 Chest_6 Chest_7 Chest_8': 'This chest can not be opened now.',
}.items() for code in codes.split()}


def write():
    for name, texts in {'c_StaticText_Strings': TITLE,
                        'c_GlobalText': {**RACE, **TIMES, **MODES, **LEAGUES, **LOBBY, **SHOP, **ERRORS}}.items():
        write_rows('CSV/' + name, ['Key', *LANGUAGES], [[key, *[text] * len(LANGUAGES)] for key, text in texts.items()])
