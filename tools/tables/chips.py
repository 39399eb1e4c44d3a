"""The chips that players fit into their kart's four sockets, and the cost of turning three chips into a better one."""
from writer import table

KART, NITRO, BOOSTER, OTHER = 1, 2, 3, 4    # groups; nitro chips only work in speed races
PLUS, PERCENT = 1, 2

# The game's number for each effect, and the text that players see.
TOP_SPEED, ACCELERATION, POWER, NITRO_TIME, NITRO_GAIN, BOOST_SPEED, BOOST_TIME, LANDING_TIME = 1, 2, 3, 7, 17, 18, 20, 35
EFFECTS = {
    TOP_SPEED: ('Top speed', '极速', '최고 속도'),
    ACCELERATION: ('Acceleration', '加速', '가속'),
    POWER: ('Power', '动力', '파워'),
    NITRO_TIME: ('Booster time', '氮气时间', '부스터 시간'),
    NITRO_GAIN: ('Gauge fill rate', '能量获取', '게이지 충전량'),
    BOOST_SPEED: ('Drift boost speed', '漂移小喷速度', '순간 부스터 속도'),
    BOOST_TIME: ('Drift boost time', '漂移小喷时间', '순간 부스터 시간'),
    LANDING_TIME: ('Landing boost time', '落地小喷时间', '착지 부스터 시간'),
}
SPEED_RACES_ONLY = 'In speed races only', '仅限竞速赛', '스피드전 전용'

# By socket: name, group, main effect and side effect. Each effect comes with its kind and the amount added per grade.
# The best engine makes up for the speed that computer drivers' karts gain over three league classes.
CHIPS = {
    1: (('Tuned Engine', '改装引擎', '튜닝 엔진'), KART, (TOP_SPEED, PLUS, 2), (ACCELERATION, PLUS, 2)),
    2: (('Premium Fuel', '精制燃料', '고급 연료'), NITRO, (NITRO_TIME, PERCENT, 3), (NITRO_GAIN, PERCENT, 4)),
    3: (('Soft Spring', '柔韧弹簧', '소프트 스프링'), BOOSTER, (BOOST_TIME, PERCENT, 4), (BOOST_SPEED, PERCENT, 3)),
    4: (('Fuel Pump', '燃油泵', '연료 펌프'), OTHER, (POWER, PLUS, 4), (LANDING_TIME, PERCENT, 10)),
}
GRADES_WITHOUT_SIDE_EFFECT = 3

# By grade: name, price of an upgrade in gold, and its chance of reaching the next grade, in percent.
GRADES = {1: ('D', 100, 90), 2: ('C', 200, 75), 3: ('B', 400, 60), 4: ('A', 1200, 45), 5: ('S', 3000, 30), 6: ('SR', 0, 0)}


def followed_by(text, end):
    return tuple(each + end for each in text)


def effects(socket, grade):
    """Yields a chip's effects: the column, the effect, its kind and the amount."""
    _, _, main, side = CHIPS[socket]
    for column, (effect, kind, step), steps in ('Main', main, grade), ('Sub', side, grade - GRADES_WITHOUT_SIDE_EFFECT):
        if steps > 0:
            yield column, effect, kind, step * steps


def texts(socket, grade):
    """Returns the chip's name, followed by a line for each effect."""
    name, group, *_ = CHIPS[socket]
    lines = [followed_by(EFFECTS[effect], f' +{gain}' + ('%' if kind == PERCENT else ''))
             for _, effect, kind, gain in effects(socket, grade)]
    return [followed_by(name, ' ' + GRADES[grade][0]), *lines, *([SPEED_RACES_ONLY] if group == NITRO else [])]


def row(socket, grade):
    name, *lines = [text[0] for text in texts(socket, grade)]
    row = dict(i_Code=100 * socket + grade, s_Name=name, s_Icon=f'Icon_Chip_{socket}_{grade}', i_Grade=grade,
               e_EquipType=CHIPS[socket][1], s_Comment=':'.join(lines))
    for column, effect, kind, gain in effects(socket, grade):
        row |= {f'iVal_{column}_Effect': effect, f'iVal_{column}_EquipVarType': kind, f'fVal_{column}_EffectVal': gain}
    return row


def rows():
    return [row(socket, grade) for socket in CHIPS for grade in GRADES]


def write():
    table('cs_EquipMent', rows())
    table('cs_EquipEffectList', [
        dict(i_Code=code, s_EffectName=name, s_Comment=name) for code, (name, *_) in EFFECTS.items()])
    table('cs_Equip_setting', [
        dict(i_Grade=grade, s_Name=name, i_IsUse=int(grade + 1 in GRADES), i_UpgradeItemCount=3, i_UpgradeCostValue=cost,
             f_UpgradeRate=rate) for grade, (name, cost, rate) in GRADES.items()])
