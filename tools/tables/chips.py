"""The chips that a player fits into his kart's four sockets, and what it costs to make one better chip of three."""
from writer import table

KART, NITRO, BOOSTER, OTHER = 1, 2, 3, 4    # groups; those of the nitro count only in races for speed
PLUS, PERCENT = 1, 2

# The number that the game knows an effect by, and what the player reads.
TOP_SPEED, ACCELERATION, POWER, NITRO_TIME, NITRO_GAIN, BOOST_SPEED, BOOST_TIME, LANDING_TIME = 1, 2, 3, 7, 17, 18, 20, 35
EFFECTS = {TOP_SPEED: 'Top speed', ACCELERATION: 'Acceleration', POWER: 'Power', NITRO_TIME: 'Nitro time',
           NITRO_GAIN: 'Nitro gain', BOOST_SPEED: 'Drift boost speed', BOOST_TIME: 'Drift boost time',
           LANDING_TIME: 'Landing boost time'}

# By socket: name, group, main effect and side effect. An effect is given with its kind and what each grade adds.
# The best engine makes up for what the computer's karts gain over five league classes.
CHIPS = {
    1: ('Tuned Engine', KART, (TOP_SPEED, PLUS, 2), (ACCELERATION, PLUS, 2)),
    2: ('Fine Mixture', NITRO, (NITRO_TIME, PERCENT, 3), (NITRO_GAIN, PERCENT, 4)),
    3: ('Soft Spring', BOOSTER, (BOOST_TIME, PERCENT, 4), (BOOST_SPEED, PERCENT, 3)),
    4: ('Big Pump', OTHER, (POWER, PLUS, 4), (LANDING_TIME, PERCENT, 10)),
}
GRADES_WITHOUT_SIDE_EFFECT = 3

# By grade: name, the gold for an upgrade, and the percentage of upgrades that give the next grade.
GRADES = {1: ('D', 100, 90), 2: ('C', 200, 75), 3: ('B', 400, 60), 4: ('A', 800, 45), 5: ('S', 1600, 30), 6: ('SR', 0, 0)}


def chip(socket, grade):
    name, group, main, side = CHIPS[socket]
    row = dict(i_Code=100 * socket + grade, s_Name=f'{name} {GRADES[grade][0]}', s_Icon=f'Icon_Chip_{socket}_{grade}', i_Grade=grade,
               e_EquipType=group)
    lines = []
    for column, (effect, kind, step), steps in ('Main', main, grade), ('Sub', side, grade - GRADES_WITHOUT_SIDE_EFFECT):
        if steps > 0:
            row |= {f'iVal_{column}_Effect': effect, f'iVal_{column}_EquipVarType': kind, f'fVal_{column}_EffectVal': step * steps}
            lines.append(f'{EFFECTS[effect]} +{step * steps}' + ('%' if kind == PERCENT else ''))
    if group == NITRO:
        lines.append('In speed races only')
    return dict(row, s_Comment=':'.join(lines))


def write():
    table('cs_EquipMent', 'tagEquipMent', [chip(socket, grade) for socket in CHIPS for grade in GRADES])
    table('cs_EquipEffectList', 'tagEquipEffectList', [
        dict(i_Code=code, s_EffectName=name, s_Comment=name) for code, name in EFFECTS.items()])
    table('cs_Equip_setting', 'tagEquipSettingList', [
        dict(i_Grade=grade, s_Name=name, i_IsUse=int(grade + 1 in GRADES), i_UpgradeItemCount=3, i_UpgradeCostValue=cost,
             f_UpgradeRate=rate) for grade, (name, cost, rate) in GRADES.items()])
