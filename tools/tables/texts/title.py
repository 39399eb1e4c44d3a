"""Texts that are loaded first: those of the title screen, and messages that can appear anywhere."""
TEXTS = {
    'Text_Ok': ('OK', '确定', '확인'),
    'Text_Cancel': ('Cancel', '取消', '취소'),
    'Text_Close': ('Close', '关闭', '닫기'),
    'Text_Notice': ('Notice', '提示', '알림'),
    'Text_TouchToStart': ('Tap to start', '点击开始', '터치하여 시작'),
    'Text_Login': ('Sign in', '登录', '로그인'),
    'Text_UserId': ('User ID', '账号', '아이디'),
    'Text_Password': ('Password', '密码', '비밀번호'),
    'Msg_Initializing': ('Starting the engines...', '正在发动引擎……', '시동 거는 중...'),
    'FText_DownloadProgress': (
        'Downloading {0} of {1} ({2} left)', '正在下载 {0} / {1}（剩余 {2}）', '다운로드 중 {0} / {1} ({2} 남음)'),
    'MSG_Error_DownloadAssetBundle': (
        'The download failed.\\nPlease check your connection\\nand start the game again.',
        '下载失败。\\n请检查网络后重新启动游戏。',
        '다운로드에 실패했습니다.\\n연결 상태를 확인하고\\n게임을 다시 시작해 주세요.'),
    'Msg_CommonError': ('Something went wrong.', '出错了。', '문제가 발생했습니다.'),
    'Msg_CommonError_ExitGame': (
        'Something went wrong.\\nPlease start the game again.',
        '出错了。\\n请重新启动游戏。',
        '문제가 발생했습니다.\\n게임을 다시 시작해 주세요.'),
    'Msg_CommonError_Latency': (
        'Your connection is too slow.\\nThe game will close.',
        '网络连接太慢。\\n游戏即将关闭。',
        '연결 속도가 너무 느립니다.\\n게임을 종료합니다.'),
    'Msg_CommonError_NoAnswer': (
        "The server isn't responding.\\nPlease check your connection.",
        '服务器没有响应。\\n请检查网络连接。',
        '서버가 응답하지 않습니다.\\n연결 상태를 확인해 주세요.'),
    'Msg_CommonError_Retry': (
        "The server didn't respond.\\nTry again?",
        '服务器没有响应。\\n要重试吗？',
        '서버가 응답하지 않습니다.\\n다시 시도할까요?'),
    'Msg_CommonError_Token': (
        'Your sign-in has expired.\\nPlease start the game again.',
        '登录已过期。\\n请重新启动游戏。',
        '로그인이 만료되었습니다.\\n게임을 다시 시작해 주세요.'),
    'Msg_Error_Common_ExitGame': (
        "The race server\\nisn't responding.\\nThe game will close.",
        '无法连接比赛服务器。\\n游戏即将关闭。',
        '레이스 서버에 연결할 수 없습니다.\\n게임을 종료합니다.'),
    'Msg_LoginError_OtherRelease': (
        "Game and server don't match.\\nAre they the same version?\\nThe game will close.",
        '游戏与服务器不匹配。\\n请确认两者版本一致。\\n游戏即将关闭。',
        '게임과 서버가 호환되지 않습니다.\\n버전이 같은지 확인해 주세요.\\n게임을 종료합니다.'),
    'Msg_LoginError_OtherLogin': (
        'You signed in\\non another device.', '你的账号已在其他设备上登录。', '다른 기기에서 로그인했습니다.'),
    'Msg_LoginError_ReloginFail': (
        'Signing in failed several times.\\nThe game will close.',
        '多次登录失败。\\n游戏即将关闭。',
        '로그인에 여러 번 실패했습니다.\\n게임을 종료합니다.'),
    'Msg_LoginError_RequestAgain': (
        'Signing in failed.\\nTrying once more.',
        '登录失败，\\n正在重试。',
        '로그인에 실패했습니다.\\n한 번 더 시도합니다.'),
    'Msg_ServerConnectError_Full': (
        'The game server is full.\\nPlease try again later.',
        '游戏服务器已满。\\n请稍后再试。',
        '게임 서버가 가득 찼습니다.\\n잠시 후 다시 시도해 주세요.'),
    'Msg_ServerConnectError_GameServer': (
        "Can't reach the game server.\\nPlease try again later.",
        '无法连接游戏服务器。\\n请稍后再试。',
        '게임 서버에 연결할 수 없습니다.\\n잠시 후 다시 시도해 주세요.'),
    'Msg_UnstableNetwork': (
        "Can't reach the server.\\nPlease check your connection\\nand start the game again.",
        '无法连接服务器。\\n请检查网络后重新启动游戏。',
        '서버에 연결할 수 없습니다.\\n네트워크를 확인하고\\n게임을 다시 시작해 주세요.'),
    'Msg_GameQuit': ('Quit the game?', '要退出游戏吗？', '게임을 종료할까요?'),
    'Msg_Logout': ('You are signed out.', '已退出登录。', '로그아웃되었습니다.'),
    'AssetMGameAssetReady': ('Getting ready...', '正在准备……', '준비 중...'),
    'AssetMGameAssetETC': ('Checking for updates...', '正在检查更新……', '업데이트 확인 중...'),
    'AssetMUpdateComplete': ('Everything is up to date.', '已是最新版本。', '최신 버전입니다.'),
    **{f'AssetMFiledownMessage{number}': text for number, text in enumerate([
        ('Pumping up the tyres', '正在给轮胎打气', '타이어에 바람 넣는 중'),
        ('Polishing the bodywork', '正在擦亮车身', '차체에 광내는 중'),
        ('Counting the bananas', '正在清点香蕉', '바나나 세는 중'),
        ('Waking up the fox', '正在叫醒小狐狸', '여우 깨우는 중'),
        ('Painting the kerbs', '正在粉刷路肩', '연석 칠하는 중'),
        ('Topping up the nitro', '正在加满氮气瓶', '니트로 채우는 중'),
        ('Sweeping the tunnel', '正在打扫隧道', '터널 청소하는 중'),
        ('Tidying up the harbour', '正在整理港口', '항구 정리하는 중'),
        ('Tuning the engines', '正在调校引擎', '엔진 손보는 중'),
        ('Teaching turtles to fly', '正在教乌龟飞行', '거북이에게 나는 법 가르치는 중'),
    ])},
}
