"""The texts that players read: each in English, Chinese and Korean, in this order. {0}, {1} ... are filled in by the
game, \\n breaks the line. A text that lacks a language, or a value in one of them, stops the writer."""
import re

import tracks
from writer import write_rows

# What the title shows before anything else is loaded.
TITLE = {
    'Text_Ok': ('OK', '确定', '확인'),
    'Text_Cancel': ('Cancel', '取消', '취소'),
    'Text_Close': ('Close', '关闭', '닫기'),
    'Text_Notice': ('Notice', '提示', '알림'),
    'Text_TouchToStart': ('Touch to start', '点击开始', '터치하여 시작'),
    'Text_Login': ('Log in', '登录', '로그인'),
    'Text_UserId': ('User ID', '账号', '아이디'),
    'Text_Password': ('Password', '密码', '비밀번호'),
    'Msg_Initializing': ('Starting the engines ...', '正在发动引擎……', '시동 거는 중...'),
    'FText_DownloadProgress': (
        'Downloading {0} of {1} ({2} left)', '正在下载 {0} / {1}（剩余 {2}）', '다운로드 중 {0} / {1} ({2} 남음)'),
    'MSG_Error_DownloadAssetBundle': (
        'The download failed.\\nPlease check your connection and try again.',
        '下载失败。\\n请检查网络后重试。',
        '다운로드에 실패했습니다.\\n연결 상태를 확인하고 다시 시도해 주세요.'),
    'Msg_CommonError': ('Something went wrong.', '出错了。', '문제가 발생했습니다.'),
    'Msg_CommonError_ExitGame': (
        'Something went wrong.\\nPlease start the game again.',
        '出错了。\\n请重新启动游戏。',
        '문제가 발생했습니다.\\n게임을 다시 시작해 주세요.'),
    'Msg_CommonError_Latency': ('Your connection is very slow.', '网络连接很慢。', '연결 속도가 매우 느립니다.'),
    'Msg_CommonError_Retry': (
        'The server did not answer.\\nTry again?',
        '服务器没有响应。\\n要重试吗？',
        '서버가 응답하지 않습니다.\\n다시 시도할까요?'),
    'Msg_CommonError_Token': (
        'Your sign-in has expired.\\nPlease sign in again.',
        '登录已过期。\\n请重新登录。',
        '로그인이 만료되었습니다.\\n다시 로그인해 주세요.'),
    'Msg_Error_Common_ExitGame': (
        'The race server can not be reached.\\nThe game will close.',
        '无法连接比赛服务器。\\n游戏即将关闭。',
        '레이스 서버에 연결할 수 없습니다.\\n게임을 종료합니다.'),
    'Msg_LoginError_OtherLogin': (
        'You signed in on another device.', '你的账号已在其他设备上登录。', '다른 기기에서 로그인했습니다.'),
    'Msg_LoginError_ReloginFail': (
        'Signing in failed several times.\\nThe game will close.',
        '多次登录失败。\\n游戏即将关闭。',
        '로그인에 여러 번 실패했습니다.\\n게임을 종료합니다.'),
    'Msg_LoginError_RequestAgain': (
        'Signing in failed. Please try again.', '登录失败，请重试。', '로그인에 실패했습니다. 다시 시도해 주세요.'),
    'Msg_ServerConnectError_GameServer': (
        'The game server can not be reached.', '无法连接游戏服务器。', '게임 서버에 연결할 수 없습니다.'),
    'Msg_UnstableNetwork': ('The connection was lost.', '网络连接已断开。', '연결이 끊어졌습니다.'),
    'Msg_GameQuit': ('Leave the game?', '要退出游戏吗？', '게임을 종료할까요?'),
    'Msg_Logout': ('You are signed out.', '已退出登录。', '로그아웃되었습니다.'),
    'AssetMGameAssetReady': ('Getting ready ...', '正在准备……', '준비 중...'),
    'AssetMGameAssetETC': ('Looking for news ...', '正在检查更新……', '업데이트 확인 중...'),
    'AssetMUpdateComplete': ('Everything is up to date.', '已是最新版本。', '최신 버전입니다.'),
    **{f'AssetMFiledownMessage{number}': text for number, text in enumerate([
        ('Pumping up the tyres', '正在给轮胎打气', '타이어에 바람 넣는 중'),
        ('Polishing the bodywork', '正在擦亮车身', '차체에 광내는 중'),
        ('Counting the bananas', '正在清点香蕉', '바나나 세는 중'),
        ('Waking up the fox', '正在叫醒小狐狸', '여우 깨우는 중'),
        ('Painting the kerbs', '正在粉刷路肩', '연석 칠하는 중'),
        ('Filling the nitro', '正在加满氮气', '니트로 채우는 중'),
        ('Sweeping the tunnel', '正在打扫隧道', '터널 청소하는 중'),
        ('Untangling the harbour', '正在整理港口', '항구 정리하는 중'),
        ('Tuning the engines', '正在调校引擎', '엔진 손보는 중'),
        ('Teaching turtles to fly', '正在教乌龟飞行', '거북이에게 나는 법 가르치는 중'),
    ])},
}

RACE = {
    'Text_Lap': (' LAP', ' 圈', ' 랩'),
    'Text_Reverse': ('WRONG WAY', '方向错误', '역주행'),
    'Text_DNF': ('DNF', '未完赛', '리타이어'),
    'Text_RedTeam': ('Red team', '红队', '레드 팀'),
    'Text_BlueTeam': ('Blue team', '蓝队', '블루 팀'),
    'Text_Next': ('Next', '下一步', '다음'),
    'Text_Lobby': ('Lobby', '大厅', '로비'),
    'disconnect_message': ('The race is over.', '比赛已结束。', '레이스가 끝났습니다.'),
    'disconnect_timeattackmessage': ('Time is up.', '时间到。', '시간이 다 되었습니다.'),
    'Msg_LeaveGameRoomPenalty': (
        'You left the race. There is no reward.',
        '你已退出比赛，无法获得奖励。',
        '레이스에서 나가 보상을 받을 수 없습니다.'),
}

# The plain HUD.
HUD = {
    'FText_HudLap': ('Lap {0}/{1}', '第 {0}/{1} 圈', '{0}/{1} 랩'),
    'Text_HudFinalLap': ('Final lap', '最后一圈', '마지막 랩'),
    'Text_HudGo': ('Go!', '出发！', '출발!'),
    'FText_HudPlace': ('Place {0}/{1}   {2}', '名次 {0}/{1}   {2}', '순위 {0}/{1}   {2}'),
    'Text_HudTimeUp': ('Time is up', '时间到', '시간 종료'),
    'Text_HudRaceOver': ('Race over', '比赛结束', '레이스 종료'),
    'Text_HudSearching': ('Looking for rivals...', '正在寻找对手…', '상대를 찾는 중…'),
    'FText_HudRoom': ('{0} of {1} drivers are here', '已有 {0}/{1} 名车手', '드라이버 {0}/{1}명 입장'),
    'Text_HudLeave': ('Backspace: leave', '退格键：离开', 'Backspace: 나가기'),
    'Text_HudWaitingForOthers': ('Waiting for the others', '正在等待其他玩家', '다른 플레이어를 기다리는 중'),
    'Text_HudNewBest': ('Your best run!', '个人最佳成绩！', '개인 최고 기록!'),
    'FText_HudStoredTime': ('First run {0}', '首次成绩 {0}', '첫 기록 {0}'),
    'Text_HudRedWins': ('Red wins', '红队获胜', '레드 팀 승리'),
    'Text_HudBlueWins': ('Blue wins', '蓝队获胜', '블루 팀 승리'),
    'Text_HudToLobby': ('Enter: back to the lobby', 'Enter：返回大厅', 'Enter: 로비로 돌아가기'),
    'Text_HudAgain': ('Enter: race again     Escape: leave', 'Enter：再来一局     Esc：退出', 'Enter: 다시 달리기     Esc: 나가기'),
    'FText_HudBest': ('best {0}', '最佳 {0}', '최고 {0}'),
    'Text_HudStartBoost': ('Space: start boost!', '空格：起步加速！', '스페이스: 스타트 부스터!'),
    'FText_HudBoost': ('Space: boost x{0}', '空格：加速 x{0}', '스페이스: 부스터 x{0}'),
    'Text_HudYou': ('You', '你', '나'),
    'FText_HudSealed': ('{0} (sealed)', '{0}（已封印）', '{0} (봉인됨)'),
    'FText_HudFire': ('{0}: fire!', '{0}：发射！', '{0}: 발사!'),
    'FText_HudWait': ('{0}  {1} s', '{0}  {1} 秒', '{0}  {1}초'),
    'FText_HudHits': ('{0} hits', '{0} 命中', '{0} 명중:'),
    'FText_HudBlocked': ('{0}, blocked by', '{0} 被挡下：', '{0} 방어:'),
}

# Items and skills, by their names in cs_Skill.
SKILLS = {'Text_Skill_' + names[0].replace(' ', ''): names for names in [
    ('Banana', '香蕉', '바나나'),
    ('Hammer', '锤子', '망치'),
    ('Golden Bomb', '黄金炸弹', '황금 폭탄'),
    ('Ice Ball', '冰球', '얼음 공'),
    ('Shield', '护盾', '실드'),
    ('Nitro', '氮气', '니트로'),
    ('Missile', '导弹', '미사일'),
    ('Paint', '颜料', '페인트'),
    ('Thunder', '闪电', '번개'),
    ('UFO', '飞碟', '비행접시'),
    ('Golden UFO', '黄金飞碟', '황금 비행접시'),
    ('Balloon', '气球', '풍선'),
    ('Warp', '传送门', '워프'),
    ('Turtle', '乌龟', '거북이'),
    ('Super Nitro', '超级氮气', '슈퍼 니트로'),
    ('Magnet', '磁铁', '자석'),
    ('Remover', '清除器', '리무버'),
    ('Seal', '封印', '봉인'),
    ('God Shield', '神之护盾', '신의 실드'),
    ('Dragon', '飞龙', '드래곤'),
    ('Furious Speed', '狂暴加速', '광란의 질주'),
    ('Cloud Ride', '腾云驾雾', '구름 타기'),
    ('Rush', '冲锋', '돌진'),
    ('Piggy Shield', '小猪护盾', '돼지 실드'),
    ('Shadow Shield', '暗影护盾', '그림자 실드'),
    ('Team Shield', '团队护盾', '팀 실드'),
    ('Skull Curse', '骷髅诅咒', '해골 저주'),
    ('Skull Bomb', '骷髅炸弹', '해골 폭탄'),
    ('Spike Missile', '尖刺导弹', '가시 미사일'),
    ('Binding Shot', '束缚射击', '속박탄'),
    ('Slipstream Spin', '尾流旋转', '슬립스트림 스핀'),
    ('Invisibility', '隐身', '투명화'),
    ('Light Foot', '轻盈脚步', '가벼운 발'),
    ('Second Wind', '重振旗鼓', '재도약'),
    ('Thorns', '荆棘', '가시'),
    ('Gold Tooth', '金牙', '금니'),
    ('Mirror', '镜子', '거울'),
    ('Thick Skin', '厚皮', '두꺼운 가죽'),
    ('Chaser', '追击者', '추격자'),
    ('Daqiao Booster', '大乔加速', '대교 부스터'),
    ('Magnet Rush', '磁力冲刺', '자석 돌진'),
]}

TIMES = {
    'FText_Seconds': ('{0} s', '{0}秒', '{0}초'),
    'FText_Minutes': ('{0} min', '{0}分钟', '{0}분'),
    'FText_Hours': ('{0} h', '{0}小时', '{0}시간'),
    'FText_Days': ('{0} days', '{0}天', '{0}일'),
    'FText_Weeks': ('{0:0} weeks', '{0:0}周', '{0:0}주'),
    'FText_Months': ('over a month', '一个月以上', '한 달 이상'),
    'Text_MonthsAgo': ('over a month ago', '一个多月前', '한 달 이상 전'),
    'Text_Yesterday': ('yesterday', '昨天', '어제'),
    'FText_Min_Sec': ('{0} min {1} s', '{0}分{1}秒', '{0}분 {1}초'),
    'FText_Hour_Min': ('{0} h {1} min', '{0}小时{1}分', '{0}시간 {1}분'),
    'FText_Days_Hour': ('{0} days {1} h', '{0}天{1}小时', '{0}일 {1}시간'),
    'Text_RemainingTime': ('Time left', '剩余时间', '남은 시간'),
    'Text_CanEnter': ('Open', '可进入', '입장 가능'),
    'Text_Hours': (':00', '点', '시'),
    'Text_DayAfter': ('next day ', '次日', '다음 날 '),
}

MODES = {
    'Text_GameModeSpeed': ('Speed race', '竞速赛', '스피드전'),
    'Text_GameModeItem': ('Item race', '道具赛', '아이템전'),
    'Text_GameModeTimeAttack': ('Time attack', '计时赛', '타임 어택'),
    'Msg_GameModeDesc_SPEED': (
        'Drift, fill the gauge, and be the first.',
        '漂移集气，勇夺第一。',
        '드리프트로 게이지를 채우고 1등을 차지하세요.'),
    'Msg_GameModeDesc_ITEM': (
        'Everybody against everybody, with all the items.',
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
        'No race was found. Please try again.',
        '没有找到比赛，请重试。',
        '레이스를 찾지 못했습니다. 다시 시도해 주세요.'),
    'Msg_Matchmaking_QueueAgain': (
        'A player left. Looking for another race.',
        '有玩家离开，正在重新匹配。',
        '플레이어가 나갔습니다. 다른 레이스를 찾는 중입니다.'),
    'Text_Ready': ('Ready', '准备', '준비'),
}

LEAGUES = {
    'Text_Bronze': ('Bronze', '青铜', '브론즈'),
    'Text_Silver': ('Silver', '白银', '실버'),
    'Text_GoldClass': ('Gold', '黄金', '골드'),
    'Text_Platinum': ('Platinum', '铂金', '플래티넘'),
    'Text_Diamond': ('Diamond', '钻石', '다이아몬드'),
    'Text_Master': ('Master', '大师', '마스터'),
    'Text_Challenger': ('Challenger', '挑战者', '챌린저'),
    'Text_Champion': ('Champion', '冠军', '챔피언'),
    'Text_GrandChampion': ('Grand Champion', '超级冠军', '그랜드 챔피언'),
    'FText_LeaguePromotion': ('Up to {0}!', '晋级{0}！', '{0} 승급!'),
    'FText_LeagueDemotion': ('Down to {0}', '降至{0}', '{0} 강등'),
    'Text_Rating': ('Rating', '积分', '레이팅'),
    'FText_Rating': ('{0}', '{0}', '{0}'),
    'FText_Parenthesis': ('({0})', '（{0}）', '({0})'),
    'Text_RankUpDesc': ('th', '名', '위'),
    '1Text_RankUpDesc': ('1st', '第1名', '1위'),
    '2Text_RankUpDesc': ('2nd', '第2名', '2위'),
    '3Text_RankUpDesc': ('3rd', '第3名', '3위'),
    'Text_NO_Ranking': ('Not ranked', '未上榜', '순위 없음'),
    'Text_Empty': ('Nobody yet', '虚位以待', '아직 없음'),
}

LOBBY = {
    'Text_Play': ('PLAY', '开始', '시작'),
    'Text_MyRoom': ('My garage', '我的车库', '내 차고'),
    'Text_GoBack': ('Back', '返回', '뒤로'),
    'Text_DetailInfo': ('Details', '详情', '상세 정보'),
    'Text_Level': ('Level', '等级', '레벨'),
    'FText_Lv': ('Lv {0}', '{0}级', 'Lv {0}'),
    'FText_Percentage': ('{0} %', '{0}%', '{0}%'),
    'Text_All': ('All', '全部', '전체'),
    'Text_SpeedCarType': ('Speed', '速度', '속도'),
    'Text_AccelCarType': ('Acceleration', '加速', '가속'),
    'Text_PowerCarType': ('Power', '动力', '파워'),
    'Text_DriftCarType': ('Drift', '漂移', '드리프트'),
    'Text_MaxSpeedStat': ('Speed', '速度', '속도'),
    'Text_AccelStat': ('Acceleration', '加速', '가속'),
    'Text_PowerStat': ('Power', '动力', '파워'),
    'Text_DriftStat': ('Drift', '漂移', '드리프트'),
    'Text_SprinterCharacterType': ('Sprinter', '冲刺型', '질주형'),
    'Text_SupporterCharacterType': ('Supporter', '辅助型', '지원형'),
    'Text_TankerCharacterType': ('Defender', '防御型', '방어형'),
    'Text_AttackerCharacterType': ('Attacker', '攻击型', '공격형'),
    'Text_EnChantInfo': ('Tuning', '改装', '튜닝'),
    'Text_EnchantRate': ('Chance', '成功率', '성공 확률'),
    'Text_EnchantWarning': (
        'The chips that you chose will be replaced.\\nGo on?',
        '所选芯片将被替换。\\n要继续吗？',
        '선택한 칩이 교체됩니다.\\n계속할까요?'),
    'Text_EnchantAutoSelectWarning': (
        'There are not enough chips of one grade.', '同一等级的芯片不足。', '같은 등급의 칩이 부족합니다.'),
    'Text_EquipWarning': (
        'The chip in this place will be removed.\\nGo on?',
        '该位置的芯片将被卸下。\\n要继续吗？',
        '이 자리의 칩이 해제됩니다.\\n계속할까요?'),
    'Text_EquipChipFail': ('You do not have enough gold.', '金币不足。', '골드가 부족합니다.'),
}

SHOP = {
    'Text_Shop': ('Shop', '商店', '상점'),
    'Text_Buy': ('Buy', '购买', '구매'),
    'Text_Charge': ('Get more', '获取更多', '충전'),
    'Text_Gold': ('Gold', '金币', '골드'),
    'FText_Gold': ('{0} gold', '{0}金币', '{0} 골드'),
    'FText_Star': ('{0} diamonds', '{0}钻石', '{0} 다이아'),
    'FText_CurrentGold_1': ('You have {0} gold', '拥有{0}金币', '보유 골드 {0}'),
    'FText_CurrentDiamond_1': ('You have {0} diamonds', '拥有{0}钻石', '보유 다이아 {0}'),
    'Text_PurchaseComplete': ('Thank you!', '谢谢惠顾！', '감사합니다!'),
    'Msg_PurchaseComplete': ('It is in your garage.', '已放入你的车库。', '차고에 넣어 두었습니다.'),
    'Msg_ShopSoldOut': ('Sold out', '已售罄', '품절'),
    'Text_Chest': ('Chest', '宝箱', '상자'),
    'Text_Open': ('Open', '开启', '열기'),
    'Msg_OpenChestCost': (
        'Open the chest now for {1} {0}?', '要花费{1}{0}立即开启宝箱吗？', '{0} {1}개로 지금 상자를 열까요?'),
    'Msg_ChestSlotFull': ('No room for another chest', '宝箱栏已满', '상자를 놓을 자리가 없습니다'),
}

# What the server may answer.
ERRORS = {f'Msg_Error_{code}': text for codes, text in {
    'None Common_M_9 Common_0 Common_1': ('Something went wrong.', '出错了。', '문제가 발생했습니다.'),
    'Common_2': ('This is not in your garage.', '你的车库里没有该物品。', '차고에 없는 아이템입니다.'),
    'Common_3': ('This does not fit here.', '该物品不能用在这里。', '여기에는 사용할 수 없습니다.'),
    'Auth_1': ('Please sign in again.', '请重新登录。', '다시 로그인해 주세요.'),
    'Shop_2': ('You own this already.', '你已拥有该物品。', '이미 가지고 있습니다.'),
    'Shop_1 Shop_3 Shop_5 Shop_6': (
        'This can not be bought at the moment.', '暂时无法购买。', '지금은 구매할 수 없습니다.'),
    'Shop_4': ('You do not have enough for this.', '余额不足，无法购买。', '잔액이 부족해 구매할 수 없습니다.'),
    'Goods_1 Goods_2': ('You do not have enough.', '余额不足。', '잔액이 부족합니다.'),
    'Coupon_1': ('There is no such coupon.', '该兑换码不存在。', '존재하지 않는 쿠폰입니다.'),
    'Coupon_2': ('You have used this coupon already.', '你已使用过该兑换码。', '이미 사용한 쿠폰입니다.'),
    'Coupon_3 Coupon_4 Coupon_5 Coupon_6 Coupon_7': (
        'This coupon can not be used.', '该兑换码无法使用。', '사용할 수 없는 쿠폰입니다.'),
    'Reward_1 Reward_2 Reward_3 Reward_4 Reward_5': (
        'This reward can not be taken.', '无法领取该奖励。', '받을 수 없는 보상입니다.'),
    'Chest_3': ('You do not have enough gold to open it now.', '金币不足，无法立即开启。', '골드가 부족해 지금 열 수 없습니다.'),
    'Chest_1 Chest_2 Chest_4 Chest_5 Chest_6 Chest_7 Chest_8': (
        'This chest can not be opened now.', '现在无法开启该宝箱。', '지금은 이 상자를 열 수 없습니다.'),
}.items() for code in codes.split()}

# The scene in which developers look at the widgets.
WIDGETS = {
    'Dev_Widgets': ('Widgets', '界面控件', '위젯'),
    'Dev_Controls': ('Controls', '控件', '컨트롤'),
    'Dev_Pictures': ('Pictures', '图片', '그림'),
    'Dev_Texts': ('Texts', '文字', '글자'),
    'Dev_Popups': ('Popups', '弹窗', '팝업'),
    'Dev_Toast': ('Toast', '轻提示', '토스트'),
    'Dev_Fade': ('Fade', '淡入淡出', '페이드'),
    'Dev_Ranking': ('Ranking', '排行榜', '랭킹'),
    'Dev_Unlock': ('Unlock', '解锁', '잠금 해제'),
    'Dev_LeftHand': ('Left-handed', '左手模式', '왼손 모드'),
    'Dev_Nickname': ('Nickname', '昵称', '닉네임'),
    'Dev_Password': ('Password', '密码', '비밀번호'),
    'Dev_Greeting': ('Welcome, {0}!', '欢迎你，{0}！', '{0} 님, 환영합니다!'),
    'Dev_Shield': ('Shield', '护盾', '실드'),
    'Dev_HoldToRead': ('(Hold to read)', '（按住查看）', '(누르고 있으면 표시)'),
    'Dev_Drivers': ('10000 drivers', '10000 名车手', '드라이버 10000명'),
    'Dev_MyRank': ('My rank', '我的排名', '내 순위'),
    'Dev_First': ('First', '榜首', '처음'),
    'Dev_Last': ('Last', '榜尾', '마지막'),
    'Dev_Speech': (
        'Hold [2F7BF5]drift[-] through the bend to fill your gauge, then fire the [F53D3D]nitro[-] on the straight!',
        '过弯时按住[2F7BF5]漂移[-]积攒能量，驶入直道后再点燃[F53D3D]氮气[-]全速冲刺！',
        '코너에서 [2F7BF5]드리프트[-]로 게이지를 채우고, 직선에서 [F53D3D]니트로[-]를 터뜨리세요!'),
    'Dev_Story': (
        'Round the big wheel, over the bridge and home through the rainbow tunnel.',
        '绕过摩天轮，越过跨海大桥，再穿过长长的彩虹隧道，一路冲向终点。',
        '대관람차를 돌아 다리를 건너고, 긴 무지개 터널을 지나 결승선으로 달려갑니다.'),
}


def _row(key, text):
    if not isinstance(text, tuple) or len(text) != 3 or not all(text):
        raise ValueError(f'{key} is to be given in English, Chinese and Korean')
    if len({frozenset(re.findall(r'\{(\d+)', each)) for each in text}) > 1:
        raise ValueError(f'{key} is to show the same values in all languages')
    english, chinese, korean = text
    return [key, chinese, korean, english]


def write():
    for name, texts in {'c_StaticText_Strings': TITLE,
                        'c_GlobalText': {**RACE, **HUD, **SKILLS, **TIMES, **MODES, **LEAGUES, **LOBBY, **SHOP,
                                         **ERRORS, **WIDGETS, **tracks.TEXTS}}.items():
        write_rows('CSV/' + name, ['Key', 'CN', 'KR', 'EN'], [_row(key, text) for key, text in texts.items()])
