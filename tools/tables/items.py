"""Items, skills, and the contents of item boxes."""
import dataclasses

import writer
from writer import CONTENT, TEXT, Mistake, table, values

ALL, ITEM_RACES, SPEED_RACES = range(3)
ACTIVE, PASSIVE = 0, 1

# Targets. AIMED_AT is the car in the crosshairs. IN_FRONT and BEHIND choose no car: the item's class in game/patterns finds
# its victims.
MYSELF, AIMED_AT, IN_FRONT, TEAM, OPPONENTS, FASTEST_OPPONENT, BEHIND, BEST_OPPONENT = 0, 3, 6, 8, 9, 11, 12, 14

# Effects on the targets. BY_PATTERN is for items whose class in game/patterns does everything. It isn't 0, because the other
# players' devices ignore the use of items with effect 0.
SHIELD, INVINCIBLE, REFLECT, SPEED_UP, SPEED_SHARE, SLOW_DOWN, BY_PATTERN, REMOVER, PIG_SHIELD = 1, 2, 4, 5, 6, 7, 8, 9, 10
GOLD_UFO, CLOUD, CHASE, SHADOW_SHIELD, SPIKES, RUSH = 11, 12, 13, 14, 15, 16

# When passive skills take effect.
WHEN_HIT, AFTER_TWO_LAPS, ALWAYS_FASTER = 5, 8, 11


@dataclasses.dataclass
class Skill:
    id: int
    name: TEXT
    # In English, or in all three languages if a driver has the skill. Can contain other fields, such as {seconds}, and
    # {shown_speeds[0]}: the first `value` as shown on the speedometer.
    comment: str | tuple
    effect: int
    # For effects on speed: (km/h, km/h per second), or in reverse order for passive skills.
    value: int | tuple = 0
    target: int = MYSELF
    seconds: int | float = 0
    radius: int = 0           # metres
    guard: int = 0            # chance in percent that a shield survives an attack
    attack: bool = False
    aimed: bool = False
    kind: int = ACTIVE
    mode: int = ALL
    when: int = 0
    chance: int = 100
    model: str = ''           # its template in content/Items
    icon: str = ''            # if empty, Icon_Item_ followed by the English name
    look: str = ''            # another item whose model and icon it uses


FASTER_COMMENT = ('Top speed {shown_speeds[1]:+} km/h, acceleration {shown_speeds[0]:+} km/h a second.',
                              '极速{shown_speeds[1]:+} km/h，每秒加速{shown_speeds[0]:+} km/h。',
                              '최고 속도 {shown_speeds[1]:+} km/h,\\n초당 가속 {shown_speeds[0]:+} km/h.')
SLOW = 30, 150    # slows down to 30 km/h, by 150 km/h per second
SPEEDOMETER_FACTOR = 1.5        # the speedometer shows 1.5 times the real speed

# The game refers to some items by their code, so these codes must stay the same: all those in game/items/SkillCodes.h, 5
# (shield), 6 (nitro) and 9 (thunder), which the tutorial uses, and 20 (dragon), which dragon roads give.
SKILLS = writer.rows(Skill, [
    dict(id=1, name=('Banana', '香蕉', '바나나'), model='Banana', effect=SLOW_DOWN, value=SLOW, target=BEHIND, seconds=2,
         attack=True,
         comment=('Item races: makes an opponent spin and crawl for {seconds} seconds.',
                  '道具赛：压到它的对手会打转并减速{seconds}秒。',
                  '아이템전: 밟은 상대는 빙글 돌며 {seconds}초 동안 느려집니다.')),
    dict(id=2, name=('Hammer', '锤子', '망치'), model='Hammer', effect=BY_PATTERN, target=IN_FRONT, seconds=1, attack=True,
         comment='Flattens and slows the next opponent ahead.'),
    dict(id=3, name=('Golden Bomb', '黄金炸弹', '황금 폭탄'), model='MoneyBomb', effect=SLOW_DOWN, value=SLOW, target=BEHIND,
         seconds=2, radius=12, attack=True,
         comment=('Item races: drops a mine that goes off within 9 seconds.',
                  '道具赛：放下地雷，对手撞上或9秒后爆炸。',
                  '아이템전: 상대가 밟으면 터지는 지뢰. 9초 뒤에는 주변 상대를 공격합니다.')),
    dict(id=4, name=('Ice Ball', '寒冰弹', '얼음 공'), model='IceBall', effect=SLOW_DOWN, value=SLOW, target=IN_FRONT,
         seconds=2, attack=True,
         comment='Lands just behind you, and freezes whoever is there: friend or foe.'),
    dict(id=5, name=('Shield', '护盾', '실드'), model='Guard', effect=SHIELD, seconds=4,
         comment=('Item races: stops the next attack within {seconds} seconds.',
                  '道具赛：挡下{seconds}秒内的下一次攻击。', '아이템전: {seconds}초 안에 오는 공격을 한 번 막습니다.')),
    dict(id=6, name=('Nitro', '氮气瓶', '니트로'), model='Nitro', effect=SPEED_UP, value=(20, 70), seconds=2.6,
         comment=('Item races: {shown_speeds[0]} km/h faster for a moment.',
                  '道具赛：短时间内提速{shown_speeds[0]} km/h。', '아이템전: 잠시 {shown_speeds[0]} km/h 빨라집니다.')),
    dict(id=7, name=('Missile', '导弹', '미사일'), model='Missile', effect=SLOW_DOWN, value=(0, 250), target=AIMED_AT,
         seconds=1.5, attack=True, aimed=True,
         comment='Press to aim, again to fire. It stops the opponent that it hits.'),
    dict(id=8, name=('Paint', '颜料', '페인트'), model='Paint', effect=BY_PATTERN, target=OPPONENTS, seconds=5, attack=True,
         comment='Blots the view of all opponents for {seconds} seconds. No shield helps.'),
    dict(id=9, name=('Thunder', '闪电', '번개'), model='Thunder', effect=SLOW_DOWN, value=SLOW, target=OPPONENTS,
         seconds=1, attack=True,
         comment='Strikes all opponents, and slows them for a second.'),
    dict(id=10, name=('UFO', '飞碟', '비행접시'), model='UFO', effect=SLOW_DOWN, value=SLOW, target=BEST_OPPONENT, seconds=2,
         attack=True,
         comment='Holds the leading opponent back.'),
    dict(id=11, name=('Golden UFO', '黄金飞碟', '황금 비행접시'), model='UFOGold', effect=SLOW_DOWN, value=SLOW,
         target=BEST_OPPONENT, seconds=3, attack=True,
         comment='Holds the leading opponent back for longer.'),
    dict(id=12, name=('Balloon', '气球', '풍선'), model='Ballon', effect=SHIELD, seconds=15,
         comment='For {seconds} seconds, an even chance that it pops for a hammer in your place.'),
    dict(id=13, name=('Warp', '传送门', '워프'), model='Warp', effect=BY_PATTERN, seconds=3.5,
         comment='Opens a gate ahead. Whoever drives through it skips 55 metres.'),
    dict(id=14, name=('Turtle', '乌龟', '거북이'), model='Turtle', effect=SLOW_DOWN, value=SLOW, target=FASTEST_OPPONENT,
         seconds=1.9, radius=2, attack=True,
         comment='The opponent with the fastest kart rides a turtle.'),
    dict(id=15, name=('Super Nitro', '超级氮气瓶', '슈퍼 니트로'), model='Nitro', effect=SPEED_UP, value=(50, 70), seconds=3.6,
         comment='{shown_speeds[0]} km/h more, and for longer.'),
    dict(id=16, name=('Magnet', '磁铁', '자석'), model='MagneticField', effect=SLOW_DOWN, value=(40, 100), target=IN_FRONT,
         seconds=2, attack=True,
         comment='Charges for {seconds} seconds, then holds back everybody near you.'),
    dict(id=17, name=('Remover', '清除器', '리무버'), model='Remover', effect=REMOVER, target=TEAM, seconds=1,
         comment='Shields your team for a second; for 3 more you draw its attacks.'),
    dict(id=18, name=('Seal', '封印', '봉인'), model='Seal', effect=BY_PATTERN, target=OPPONENTS, seconds=5, attack=True,
         comment='No items for your opponents for {seconds} seconds. No shield helps.'),
    dict(id=19, name=('Angel Shield', '天使护盾', '천사 실드'), model='GodShield', icon='Icon_Item_GodShield',
         effect=INVINCIBLE, target=TEAM, seconds=4,
         comment=('Item races: for {seconds} seconds, a shield for your whole team.',
                  '道具赛：{seconds}秒内为你和每位队友挡下一次攻击。',
                  '아이템전: {seconds}초 동안 나와 팀원 모두에게 오는 공격을 한 번씩 막습니다.')),
    dict(id=20, name=('Dragon', '飞龙', '드래곤'), model='DragonRush', effect=INVINCIBLE, value=(40, 70), seconds=3,
         comment='Flies you along the road for {seconds} seconds, through everything.'),
    dict(id=21, name=('Furious Speed', '狂暴加速', '광란의 질주'), model='Nitro', effect=SPEED_UP, value=(25, 70), seconds=3,
         comment=('Item races: {shown_speeds[0]} km/h faster for {seconds} seconds.',
                  '道具赛：{seconds}秒内提速{shown_speeds[0]} km/h。', '아이템전: {seconds}초 동안 {shown_speeds[0]} km/h 빨라집니다.')),
    dict(id=22, name=('Cloud Ride', '腾云驾雾', '구름 타기'), model='SonCloud', effect=CLOUD, value=(25, 70), seconds=4,
         comment='A cloud carries you along the road for {seconds} seconds. Nothing harms you.'),
    dict(id=23, name=('Rush', '冲锋', '돌진'), model='LubuRush', effect=SLOW_DOWN, value=(*SLOW, 175), target=AIMED_AT,
         seconds=1.5, attack=True, aimed=True,
         comment='Aim at an opponent ahead and charge. No shield saves those whom you pass.'),
    dict(id=24, name=('Piggy Shield', '小猪护盾', '돼지 실드'), model='PigShield', effect=PIG_SHIELD, value=3, seconds=5,
         guard=70,
         comment=('Item races: a shield that outlasts most attacks.',
                  '道具赛：多数攻击都打不破的护盾。', '아이템전: 웬만한 공격에는 깨지지 않는 실드입니다.')),
    dict(id=25, name=('Shadow Shield', '暗影护盾', '그림자 실드'), model='ShadowShield', effect=SHADOW_SHIELD, seconds=5,
         guard=50,
         comment='Does nothing yet: no race hands it out.'),
    dict(id=26, name=('Team Shield', '团队护盾', '팀 실드'), model='TeamShield', effect=SHIELD, target=TEAM, seconds=3,
         mode=ITEM_RACES,
         comment='For {seconds} seconds, stops the next attack on each of your side.'),
    dict(id=27, name=('Skull Curse', '骷髅诅咒', '해골 저주'), model='SkullCurse', effect=SLOW_DOWN, value=SLOW, seconds=0.8,
         kind=PASSIVE, mode=ITEM_RACES,
         comment=('Item races: opponents you hit are cursed and slow for longer.',
                  '道具赛：被你击中的对手还会中诅咒，减速更久。', '아이템전: 내 공격에 맞은 상대는 저주까지 걸려 더 오래 느려집니다.')),
    dict(id=28, name=('Skull Bomb', '骷髅炸弹', '해골 폭탄'), model='SkullBomb', effect=SLOW_DOWN, value=SLOW,
         target=BEST_OPPONENT, seconds=2, attack=True,
         comment='Falls on the leading opponent, and curses all near him.'),
    dict(id=29, name=('Spike Missile', '尖刺导弹', '가시 미사일'), model='SpikeMissile', effect=SPIKES, value=SLOW,
         target=AIMED_AT, seconds=2, attack=True, aimed=True,
         comment='A missile that no shield stops.'),
    dict(id=30, name=('Tailwind', '顺风', '순풍'), model='DaegyoBooster', icon='Icon_Item_DaqiaoBooster', effect=SPEED_UP,
         value=(20, 70), target=TEAM, seconds=2.5, mode=ITEM_RACES,
         comment=('Item races: your whole team is {shown_speeds[0]} km/h faster for a moment.',
                  '道具赛：短时间内全队提速{shown_speeds[0]} km/h。', '아이템전: 잠시 팀 전체가 {shown_speeds[0]} km/h 빨라집니다.')),

    # Passive skills of drivers.
    dict(id=31, name=('Fleet Foot', '轻盈脚步', '가벼운 발'), icon='Icon_Item_LightFoot', effect=SPEED_SHARE,
         value=(1, 3.3), kind=PASSIVE, when=ALWAYS_FASTER,
         comment=('{shown_speeds[1]} km/h faster, always.', '始终快{shown_speeds[1]} km/h。', '항상 {shown_speeds[1]} km/h 더 빠릅니다.')),
    dict(id=32, name=('Second Wind', '重振旗鼓', '재도약'), icon='Icon_ChaSkill_Moneybooster', effect=SPEED_UP,
         value=(0, 4.8), kind=PASSIVE, when=AFTER_TWO_LAPS,
         comment=('Always {shown_speeds[1]} km/h faster, and a boost on the third lap.',
                  '第三圈开始时获得加速，并且始终快{shown_speeds[1]} km/h。',
                  '세 번째 랩이 시작될 때 부스터가 터지고, 항상 {shown_speeds[1]} km/h 더 빠릅니다.')),
    dict(id=33, name=('Thorns', '荆棘', '가시'), icon='Icon_Item_SpikeMissile', effect=SPIKES, kind=PASSIVE,
         mode=ITEM_RACES,
         comment=('Item races: no shield stops your missiles.',
                  '道具赛：护盾挡不住你的导弹。', '아이템전: 실드로는 내 미사일을 막을 수 없습니다.')),
    dict(id=34, name=('Gold Tooth', '金牙', '금니'), icon='Icon_Item_GoldenUFO', effect=GOLD_UFO, kind=PASSIVE,
         mode=ITEM_RACES,
         comment=('Item races: your golden UFOs hold the leader back for longer.',
                  '道具赛：你的飞碟会变成黄金飞碟，拖住领先者更久。',
                  '아이템전: 비행접시가 황금으로 변해 선두를 더 오래 붙잡습니다.')),
    dict(id=35, name=('Mirror', '镜子', '거울'), effect=REFLECT, kind=PASSIVE, mode=ITEM_RACES, when=WHEN_HIT, chance=20,
         comment=('Item races: {chance}% of the missiles fired at you fly back.',
                  '道具赛：有{chance}%的几率反弹导弹。', '아이템전: {chance}% 확률로 미사일을 되돌려 보냅니다.')),
    dict(id=36, name=('Thick Skin', '皮糙肉厚', '두꺼운 가죽'), effect=PIG_SHIELD, value=1, guard=40, kind=PASSIVE,
         comment=('Item races: your shields take at least two attacks.',
                  '道具赛：你的护盾至少能挡两次攻击。', '아이템전: 실드가 공격을 두 번 이상 막습니다.')),
    dict(id=37, name=('Chaser', '追击者', '추격자'), effect=CHASE, value=1, kind=PASSIVE, mode=ITEM_RACES,
         comment=('Item races: you speed up faster the further back you are.',
                  '道具赛：排名越靠后，加速越快。', '아이템전: 순위가 낮을수록 가속이 빨라집니다.')),
    dict(id=38, name=('Strong Legs', '强劲双腿', '튼튼한 다리'), icon='Icon_Item_SuperNitro', effect=SPEED_SHARE,
         value=(28, 0), kind=PASSIVE, when=ALWAYS_FASTER,
         comment=('Acceleration {shown_speeds[0]:+} km/h a second.', '每秒加速{shown_speeds[0]:+} km/h。',
                  '초당 가속 {shown_speeds[0]:+} km/h.')),
    dict(id=39, name=('Wide Wings', '宽大翅膀', '넓은 날개'), icon='Icon_Item_LightFoot', effect=SPEED_SHARE, value=(-12, 4),
         kind=PASSIVE, when=ALWAYS_FASTER, comment=FASTER_COMMENT),
    dict(id=40, name=('Bounce Back', '越挫越勇', '오뚝이'), icon='Icon_Item_Chaser', effect=CHASE, value=(5, 0), kind=PASSIVE,
         when=ALWAYS_FASTER,
         comment=('Picks up speed faster, especially when you are far behind.', '加速更快，排名越靠后越明显。',
                  '가속이 빨라지고, 순위가 낮을수록 더 빨라집니다.')),
    dict(id=45, name=('Spring Step', '弹簧步伐', '용수철 다리'), icon='Icon_Item_LightFoot', effect=SPEED_SHARE,
         value=(8, 2), kind=PASSIVE, when=ALWAYS_FASTER, comment=FASTER_COMMENT),
    dict(id=46, name=('Belly Slide', '肚皮滑行', '배썰매'), icon='Icon_ChaSkill_Moneybooster', effect=SPEED_UP,
         value=(36, 0), kind=PASSIVE, when=AFTER_TWO_LAPS,
         comment=('Acceleration {shown_speeds[0]:+} km/h a second, and a boost on the third lap.',
                  '每秒加速{shown_speeds[0]:+} km/h，第三圈开始时还会获得一次加速。',
                  '초당 가속 {shown_speeds[0]:+} km/h. 세 번째 랩이 시작될 때 부스터가 터집니다.')),
    dict(id=47, name=('Quick Paws', '敏捷猫爪', '재빠른 발'), icon='Icon_Item_SuperNitro', effect=SPEED_SHARE, value=(18, 0.7),
         kind=PASSIVE, when=ALWAYS_FASTER, comment=FASTER_COMMENT),

    # Not available in races.
    dict(id=41, name=('Binding Shot', '束缚射击', '속박탄'), model='BindTarget', effect=BY_PATTERN, target=AIMED_AT,
         seconds=5, attack=True, aimed=True,
         comment='Takes aim, but throws no lasso yet.'),
    dict(id=42, name=('Slipstream Spin', '尾流旋转', '슬립스트림 스핀'), model='SlipstreamSpin', effect=BY_PATTERN,
         target=IN_FRONT, seconds=1, attack=True,
         comment='Spins the kart in whose slipstream you drive.'),
    dict(id=43, name=('Invisibility', '隐身', '투명화'), model='Invisible', effect=BY_PATTERN, seconds=1,
         comment='For a second, attacks pass you by.'),
    dict(id=44, name=('Magnet Rush', '磁力冲刺', '자석 돌진'), model='MagnetRush', effect=BY_PATTERN, target=AIMED_AT,
         seconds=3, aimed=True,
         comment='Takes aim, but throws no magnet yet.'),
])


def skill(name, place='items.py'):
    return writer.named(SKILLS, name, place)


# The chance of each item in percent. The first six columns are for ranks 1 to 6. If the leader is far ahead and in the
# other team, the chances come from two columns further right, or from the last column. Leaders mostly get defensive
# items, and the last players get items for catching up.
BOXES = {
    'Shield':         (29, 14, 10,  6,  3,  2,  0),
    'Piggy Shield':   (10,  5,  4,  2,  0,  0,  0),
    'Balloon':        ( 3,  1,  1,  0,  0,  0,  0),    # can block hammers, but no other attacks
    'Remover':        ( 6,  4,  3,  2,  2,  0,  0),
    'Team Shield':    ( 4,  3,  3,  3,  2,  2,  0),
    'Angel Shield':   ( 0,  2,  3,  3,  3,  3,  0),

    'Banana':         (20,  9,  5,  3,  2,  0,  0),
    'Golden Bomb':    (12,  8,  5,  3,  0,  0,  0),
    'Ice Ball':       (10,  6,  4,  2,  0,  0,  0),
    'Magnet':         ( 0,  5,  5,  4,  3,  0,  0),

    'Missile':        ( 0, 13, 13, 12, 10,  8,  3),
    'Hammer':         ( 0,  8,  7,  6,  5,  3,  0),
    'Paint':          ( 0,  3,  3,  3,  3,  2,  0),
    'Turtle':         ( 0,  2,  3,  3,  3,  3,  0),
    'Seal':           ( 0,  0,  2,  3,  3,  3,  0),
    'UFO':            ( 0,  0,  3,  5,  6,  6,  6),
    'Skull Bomb':     ( 0,  0,  0,  3,  4,  5,  6),
    'Thunder':        ( 0,  0,  0,  2,  3,  5,  7),

    'Nitro':          ( 6, 14, 14, 14, 14, 12,  6),
    'Tailwind':       ( 0,  3,  4,  4,  4,  4,  4),
    'Warp':           ( 0,  0,  4,  5,  6,  6,  8),
    'Rush':           ( 0,  0,  2,  4,  6,  7,  6),
    'Super Nitro':    ( 0,  0,  2,  5,  8, 11, 20),
    'Cloud Ride':     ( 0,  0,  0,  3,  6,  9, 16),
    'Dragon':         ( 0,  0,  0,  0,  4,  9, 18),
}

# Chances in the game mode STANDALONE, which has items but no teams. Items that choose their own targets
# are left out, because they would find no opponents. The seventh column, for karts far behind, is
# unused: nobody counts as far behind in this mode.
BOXES_WITHOUT_TEAMS = {
    'Shield':         (50, 25, 18, 12, 10,  5,  0),
    'Banana':         (40, 25, 17, 13,  5,  5,  0),
    'Missile':        ( 0, 25, 30, 30, 25, 20, 10),
    'Nitro':          (10, 25, 30, 30, 30, 25, 20),
    'Super Nitro':    ( 0,  0,  5, 10, 15, 20, 30),
    'Warp':           ( 0,  0,  0,  5,  5, 10, 10),
    'Cloud Ride':     ( 0,  0,  0,  0,  5, 10, 15),
    'Dragon':         ( 0,  0,  0,  0,  5,  5, 15),
}
FAR_BEHIND = 150    # metres

# For the game's YxRandomCubeBox, which races don't use: for each number of players, the chance levels of the ranks.
CUBE_LEVELS = {1: (1,), 2: (1, 3), 3: (1, 2, 4), 4: (1, 2, 3, 4), 5: (1, 2, 3, 3, 4), 6: (1, 2, 2, 3, 3, 4)}
# Score limits for the game's YxRandomCubeBox: a kart's situation is NORMAL below the first, FOLLOW below the second,
# and ATTACK otherwise.
CUBE_SCORE_LIMITS = {1: 40, 2: 80}


# How items affect karts, in seconds, km/h and metres. Values that SKILLS already contains are taken from there.
SKILL_VALUES = dict(
    PowerMoveAffectRatio=1, MulDecreaseRatio=3.5, MulSteerAbs=5.5, MulNitroOilMastery=2, MulLapBoosterMastery=1,

    DurationStopByMissile=skill('Missile').seconds,

    DurationSlowDownByHammer=1.5, DurationStopByUpgradeHammer=2.5, SlowDownPerSecByHammer=SLOW[1], MinSpeedByHammer=SLOW[0],

    DurationSlowDownbyTurtle=skill('Turtle').seconds, DurationSlowDownByUpgradeTurtle=2.4,
    SlowDownPerSecByTurtle=skill('Turtle').value[1], MinSpeedByTurtle=skill('Turtle').value[0], MinSpeedByUpgradeTurtle=10,
    RadiusSlowDownByWideTurtle=skill('Turtle').radius, RadiusSlowDownByUpgradeTurtle=9,
    DurationSlowDownInRadiusOfUpgradeTurtle=1,

    DurationSpeedUpByNitro=skill('Nitro').seconds, DurationSpeedUpByUpgaradeNitro=skill('Super Nitro').seconds,
    AdditionalSpeedByNitro=skill('Nitro').value[0], AdditionalSpeedByUpgradeNitro=skill('Super Nitro').value[0],

    DistanceGateInSpawnByWarp=70, DistanceGateOutSpawnByWarp=115, DistanceGateInSpawnByUpgradeWarp=70,
    DistanceGateOutSpawnByUpgradeWarp=160, LifeTimeOfWarpGate=1.3, LifeTimeOfUpgradeWarpGate=1.3,

    DurationSlowDownByBanana=skill('Banana').seconds, SlowDownPerSecByBanana=skill('Banana').value[1],
    MinSpeedByBanana=skill('Banana').value[0],

    DurationSlowDownByThunder=skill('Thunder').seconds, DurationStopByUpgradeThunder=1.5,
    SlowDownPerSecByThunder=skill('Thunder').value[1], MinSpeedByThunder=skill('Thunder').value[0],

    LifeTimeIceField=0.8, LifeTimeUpgradeIceField=0.8, CapturedTimeIcePoly=skill('Ice Ball').seconds,
    CapturedTimeIceCube=skill('Ice Ball').seconds,

    MagneticFieldSlowTime=skill('Magnet').seconds, MagneticFieldSlowDownPerHour=skill('Magnet').value[0],
    MagneticFieldSlowDownPerHourUpgrade=30, MagneticFieldSlowDownPercent=0.5,

    PaintDuration=skill('Paint').seconds, PaintUpgradeDuration=5.2, PaintCleanStartTime=4,

    DragonDuration=skill('Dragon').seconds, DragonSpeedUpRatio=skill('Dragon').value[0], DragonOtherVehicleForce=500)


def comment(row):
    """Returns the comment in all its languages, with its fields filled in."""
    texts = row.comment if isinstance(row.comment, tuple) else [row.comment]
    # For passive skills with SPEED_UP, the game converts the value to metres per second twice.
    factor = SPEEDOMETER_FACTOR / 3.6 if row.kind == PASSIVE and row.effect == SPEED_UP else SPEEDOMETER_FACTOR
    shown_speeds = [round(factor * speed) for speed in row.value] if isinstance(row.value, tuple) else []
    try:
        return tuple(text.format(shown_speeds=shown_speeds, **vars(row)) for text in texts)
    except KeyError as column:
        raise Mistake(f'{writer.source_of(row)}, comment: there is no column {column.args[0]}')
    except IndexError:
        raise Mistake(f'{writer.source_of(row)}, comment: it shows more speeds than its value has')


def skill_row(row):
    look = writer.look_of(SKILLS, row)
    return {
        'Code': row.id, 'Name': row.name[0], 'Icon': row.icon or look.icon or 'Icon_Item_' + look.name[0].replace(' ', ''),
        'GameMode': row.mode, 'IsAttack': int(row.attack), 'Skill_Type': row.kind, 'Target_On': int(row.aimed),
        'ExeSkill_Condition': row.when, 'ExeSkill_Rate': row.chance,
        'EffectInfos[0].EffectType': row.effect, 'EffectInfos[0].Effect_Model': row.model or look.model or 0,
        'EffectInfos[0].IValue': '_'.join(map(str, row.value)) if isinstance(row.value, tuple) else row.value,
        'EffectInfos[0].Effect_Time': row.seconds, 'EffectInfos[0].Effect_Rate': row.guard,
        'EffectInfos[0].Result_Target': row.target, 'EffectInfos[0].Result_Area_Range': row.radius,
        's_Comment': comment(row)[0]}


def boxes():
    """Yields the rows for item boxes. The game mode STANDALONE uses those of speed races."""
    for name, mode, chances in ('BOXES', ITEM_RACES, BOXES), ('BOXES_WITHOUT_TEAMS', SPEED_RACES, BOXES_WITHOUT_TEAMS):
        for item, row in chances.items():
            if len(row) != 7:
                raise Mistake(f'items.py, {name}, {item}: needs 7 chances')
        for rank, column in enumerate(zip(*chances.values()), 1):
            if sum(column) != 100:
                raise Mistake(f'items.py, {name}, column {rank}: the chances add up to {sum(column)} instead of 100')
        for rank in range(6):
            for item, row in chances.items():
                yield dict(GameMode=mode, SkillID=skill(item, f'items.py, {name}').id, Rank=rank + 1, Rate=row[rank],
                           Distance=FAR_BEHIND, RateRevision=row[min(rank + 2, 6)])


def write():
    table('cs_Skill', [skill_row(row) for row in SKILLS.values()])
    values('c_SkillValues', SKILL_VALUES)
    table('cs_RandomBoxList', list(boxes()))
    table('cs_RandomBoxPlayer', [
        {'PlayNumID': players, **{f'PlayArr[{rank}]': level for rank, level in enumerate(levels)}}
        for players, levels in CUBE_LEVELS.items()])
    table('cs_RandomBoxEtc', [dict(EtcID=number, Distance=score) for number, score in CUBE_SCORE_LIMITS.items()])

    table('cs_Items')
    table('cs_CarPartsSetItem')       # must have no row with id 0: the game would use it as the set of every part

    templates = [f'Items/{path.stem}' for path in sorted((CONTENT / 'Items').glob('*.json'))]
    writer.write_json('@ItemPool', dict(name='@ItemPool', components=[dict(type='YxItemPool', m_ArrayPrefabItem=templates)]))
