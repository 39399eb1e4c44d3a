"""What the tables say in English, in Chinese and Korean. The game finds each by "Table_" and its English text. A kart,
driver, chest, chip or skill that is missing here stops the writer."""
import re

import chips
import drivers
import items
import karts
import server

NAMES = {
    'Classic': ('经典号', '클래식'),
    'Wedge': ('楔形号', '웨지'),
    'Comet': ('彗星号', '코멧'),
    'Rhino': ('犀牛号', '라이노'),
    'Bullet': ('子弹号', '불릿'),
    'Bumble': ('蜜蜂号', '범블'),
    'Puffer': ('蒸汽号', '칙칙이'),
    'Dodgem': ('碰碰车', '범퍼카'),

    'Fox': ('狐狸', '여우'),
    'Panda': ('熊猫', '판다'),
    'Frog': ('青蛙', '개구리'),
    'Rabbit': ('兔子', '토끼'),
    'Penguin': ('企鹅', '펭귄'),
    'Cat': ('猫咪', '고양이'),
    'Pig': ('小猪', '돼지'),
    'Owl': ('猫头鹰', '부엉이'),

    'Wooden Chest': ('木宝箱', '나무 상자'),
    'Blue Chest': ('蓝宝箱', '파란 상자'),
    'Golden Chest': ('黄金宝箱', '황금 상자'),
    'Gift Chest': ('礼物宝箱', '선물 상자'),

    'Banana': ('香蕉', '바나나'),
    'Hammer': ('锤子', '망치'),
    'Golden Bomb': ('黄金炸弹', '황금 폭탄'),
    'Ice Ball': ('冰球', '얼음 공'),
    'Shield': ('护盾', '실드'),
    'Nitro': ('氮气', '니트로'),
    'Missile': ('导弹', '미사일'),
    'Paint': ('颜料', '페인트'),
    'Thunder': ('闪电', '번개'),
    'UFO': ('飞碟', '비행접시'),
    'Golden UFO': ('黄金飞碟', '황금 비행접시'),
    'Balloon': ('气球', '풍선'),
    'Warp': ('传送门', '워프'),
    'Turtle': ('乌龟', '거북이'),
    'Super Nitro': ('超级氮气', '슈퍼 니트로'),
    'Magnet': ('磁铁', '자석'),
    'Remover': ('清除器', '리무버'),
    'Seal': ('封印', '봉인'),
    'God Shield': ('神之护盾', '신의 실드'),
    'Dragon': ('飞龙', '드래곤'),
    'Furious Speed': ('狂暴加速', '광란의 질주'),
    'Cloud Ride': ('腾云驾雾', '구름 타기'),
    'Rush': ('冲锋', '돌진'),
    'Piggy Shield': ('小猪护盾', '돼지 실드'),
    'Shadow Shield': ('暗影护盾', '그림자 실드'),
    'Team Shield': ('团队护盾', '팀 실드'),
    'Skull Curse': ('骷髅诅咒', '해골 저주'),
    'Skull Bomb': ('骷髅炸弹', '해골 폭탄'),
    'Spike Missile': ('尖刺导弹', '가시 미사일'),
    'Binding Shot': ('束缚射击', '속박탄'),
    'Slipstream Spin': ('尾流旋转', '슬립스트림 스핀'),
    'Invisibility': ('隐身', '투명화'),
    'Light Foot': ('轻盈脚步', '가벼운 발'),
    'Second Wind': ('重振旗鼓', '재도약'),
    'Thorns': ('荆棘', '가시'),
    'Gold Tooth': ('金牙', '금니'),
    'Mirror': ('镜子', '거울'),
    'Thick Skin': ('厚皮', '두꺼운 가죽'),
    'Chaser': ('追击者', '추격자'),
    'Daqiao Booster': ('大乔加速', '대교 부스터'),
    'Magnet Rush': ('磁力冲刺', '자석 돌진'),
}

# A grade or an amount may follow.
CHIP_WORDS = {
    'Tuned Engine': ('改装引擎', '튜닝 엔진'),
    'Fine Mixture': ('精制燃料', '고급 연료'),
    'Soft Spring': ('柔韧弹簧', '소프트 스프링'),
    'Big Pump': ('大型油泵', '대형 펌프'),
    'Top speed': ('极速', '최고 속도'),
    'Acceleration': ('加速', '가속'),
    'Power': ('动力', '파워'),
    'Nitro time': ('氮气时间', '니트로 시간'),
    'Nitro gain': ('氮气获取', '니트로 충전'),
    'Drift boost speed': ('漂移加速速度', '드리프트 부스터 속도'),
    'Drift boost time': ('漂移加速时间', '드리프트 부스터 시간'),
    'Landing boost time': ('落地加速时间', '착지 부스터 시간'),
    'In speed races only': ('仅限竞速赛', '스피드전 전용'),
}

# What the drivers' skills do.
COMMENTS = {
    'An opponent who drives over it spins and crawls for 2 seconds.': (
        '压到它的对手会打转并减速2秒。', '밟은 상대는 빙글 돌며 2초 동안 느려집니다.'),
    'A mine. If no opponent drives into it within 9 seconds, it strikes those who are near.': (
        '地雷。9秒内没有对手撞上，就会炸到附近的人。', '지뢰입니다. 9초 안에 밟는 상대가 없으면 주변을 공격합니다.'),
    'Stops the next attack within 4 seconds.': ('挡下4秒内的下一次攻击。', '4초 안에 오는 공격을 한 번 막습니다.'),
    '20 km/h more for a moment.': ('短时间内提速20 km/h。', '잠시 20 km/h 빨라집니다.'),
    'For 4 seconds, stops the next attack on you and on each mate.': (
        '4秒内为你和每位队友挡下一次攻击。', '4초 동안 나와 팀원 모두에게 오는 공격을 한 번씩 막습니다.'),
    'The fox runs: 25 km/h more.': ('狐狸飞奔：提速25 km/h。', '여우의 질주: 25 km/h 빨라집니다.'),
    'A shield that outlasts most attacks.': ('多数攻击都打不破的护盾。', '웬만한 공격에는 깨지지 않는 실드입니다.'),
    'Each of your hits is followed by a short curse.': ('每次命中都会附带短暂的诅咒。', '공격이 맞을 때마다 짧은 저주가 뒤따릅니다.'),
    'Item races: 20 km/h more for your whole team.': ('道具赛：全队提速20 km/h。', '아이템전: 팀 전체가 20 km/h 빨라집니다.'),
    '2 km/h faster, always.': ('始终快2 km/h。', '항상 2 km/h 더 빠릅니다.'),
    'Often a boost when the third lap begins.': ('第三圈开始时常会获得加速。', '세 번째 랩이 시작될 때 종종 부스터가 터집니다.'),
    'Missiles get thorns.': ('导弹会长出尖刺。', '미사일에 가시가 돋습니다.'),
    'UFOs turn to gold.': ('飞碟会变成黄金飞碟。', '비행접시가 황금으로 변합니다.'),
    'One missile in five flies back.': ('每五枚导弹会反弹一枚。', '미사일 다섯 발 중 한 발을 되돌려 보냅니다.'),
    'Your shields take at least two attacks.': ('你的护盾至少能挡两次攻击。', '실드가 공격을 두 번 이상 막습니다.'),
    'Item races: the further back, the faster you pick up speed.': ('道具赛：排名越靠后，加速越快。', '아이템전: 순위가 낮을수록 가속이 빨라집니다.'),
}


def _translations():
    for name in ([each.name for each in (*karts.KARTS.values(), *drivers.DRIVERS.values())] +
                 [chest['name'] for chest in server.CHESTS.values()] + [skill['Name'] for skill in items.SKILLS.values()]):
        yield name, NAMES[name]
    for driver in drivers.DRIVERS.values():
        for code in driver.skill, *driver.standing:
            comment = items.SKILLS[code]['s_Comment']
            yield comment, COMMENTS[comment]
    for chip in (chips.chip(socket, grade) for socket in chips.CHIPS for grade in chips.GRADES):
        for line in chip['s_Name'], *chip['s_Comment'].split(':'):
            words, rest = re.fullmatch(r'(.*?)( [A-Z]+| \+.*|)', line).groups()
            yield line, [each + rest for each in CHIP_WORDS[words]]


TEXTS = {'Table_' + english: (english, *others) for english, others in _translations()}
