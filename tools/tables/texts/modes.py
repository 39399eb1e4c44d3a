"""Game modes, and the menus that lead into a race."""
TEXTS = {
    'Text_GameModeSpeed': ('Speed race', '竞速赛', '스피드전'),
    'Text_GameModeItem': ('Item race', '道具赛', '아이템전'),
    'Text_GameModeTimeAttack': ('Time attack', '计时赛', '타임 어택'),
    'Msg_GameModeDesc_SPEED': (
        'Drift to fill the gauge, and finish first!',
        '漂移积攒能量，勇夺第一。',
        '드리프트로 게이지를 채우고 1등을 차지하세요.'),
    'Msg_GameModeDesc_ITEM': (
        'Every driver for themselves, with all the items.',
        '各自为战，道具齐上阵。',
        '모든 아이템으로 겨루는 개인전입니다.'),
    'Msg_GameModeDesc_ITEMTEAM': (
        'Three against three, with all the items.',
        '三对三，道具齐上阵。',
        '모든 아이템으로 겨루는 3 대 3 팀전입니다.'),
    'Msg_GameModeDesc_TIMEATTACK': (
        'Only you, the track and the clock.', '只有你、赛道和秒表。', '오직 나와 트랙, 그리고 시간뿐.'),
    'Text_SpeedModeMatch': ('Speed races', '竞速赛', '스피드전'),
    'Text_ItemModeMatch': ('Item races', '道具赛', '아이템전'),
    'Msg_IsNotOpenedGameModeTime': ('This race is not open yet.', '该比赛尚未开放。', '아직 열리지 않은 레이스입니다.'),
    'Msg_MatchmakingComplete': ('Everybody is here!', '全员到齐！', '모두 모였습니다!'),
    'Msg_MatchmakingFailed_Default': (
        "No race was found.\\nIf this happens again, try another\\nnetwork or ask the server's host.",
        '没有找到比赛。\\n如果再次出现此提示，\\n请换个网络，或联系服主。',
        '레이스를 찾지 못했습니다.\\n문제가 계속되면 네트워크를 바꾸거나\\n서버 운영자에게 문의하세요.'),
    'Msg_MatchmakingFailed_WrongVersion': (
        'There is a new version.\\nPlease start the game again.',
        '游戏有新版本。\\n请重新启动游戏。',
        '새 버전이 나왔습니다.\\n게임을 다시 시작해 주세요.'),
    'Msg_Matchmaking_QueueAgain': (
        'The search stopped\\nwhile you were away.\\nTap OK to search again.',
        '你离开时匹配已中断，\\n点击“确定”重新匹配。',
        '자리를 비운 동안\\n매칭이 중단되었습니다.\\n확인을 누르면 다시 시작합니다.'),
    'Text_Ready': ('Ready', '准备', '준비'),
    'Text_RoomReady': ('Ready', '已准备', '준비 완료'),
    'Text_GameModeBattle': ('Battle', '对战', '배틀'),
    'Text_SinglePlay': ('Single player', '单人游戏', '싱글 플레이'),
    'Text_ChooseRace': ('Choose a race', '选择比赛', '레이스 선택'),
    'Text_GameModes': ('Race modes', '比赛模式', '레이스 안내'),
    'Text_ModeClosed': ('Closed', '未开放', '입장 불가'),
    'Text_LookingForRivals': ('Looking for rivals...', '正在寻找对手……', '라이벌을 찾는 중...'),
    'Text_MatchRoom': ('Race room', '比赛房间', '대기실'),
    'Text_RoomChange': ('Change', '更换', '변경'),
    'Text_RoomEquip': ('Equip', '装备', '장착'),
}
