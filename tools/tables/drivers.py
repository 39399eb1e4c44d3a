"""The drivers, and who drives for the computer."""
from writer import database, table

# Ids count from 1, the fall-back, to 9999: room messages carry them in 16 bits.
# id: name, template, voice (0 boy, 1 girl, 2 cat), the skill to use, its pause in seconds, the skills that he just has
DRIVERS = {
    1: ('Fox', 'C00100', 0, 21, 20, (31, 37)),
    2: ('Panda', 'C00200', 0, 5, 20, (36, 34)),
    3: ('Frog', 'C00300', 1, 1, 25, (35, 33)),
    4: ('Rabbit', 'C00400', 1, 6, 20, (32, 27)),
}

# The game knows these three by heart and never unloads them. No server lists them.
PRESERVED = {10199000: DRIVERS[2], 10299000: DRIVERS[3], 10399000: DRIVERS[4]}

# name, body, driver, paint, and how daring: the chance to take the best line and to drift, 0 to 1
COMPUTER_DRIVERS = {
    1: ('Pip', 1, 2, 20900001, 0.25, 0.80),
    2: ('Juno', 2, 3, 20900002, 0.30, 0.90),
    3: ('Bramble', 3, 4, 20900003, 0.20, 0.70),
    4: ('Otto', 4, 1, 20900004, 0.35, 0.95),
    5: ('Suki', 1, 3, 20900005, 0.25, 0.85),
    6: ('Moss', 2, 2, 20900000, 0.20, 0.75),
}


def write():
    table('cs_Character', 'tagCharacter', [
        {'i_Code': code, 's_Model': model, 's_Name': name, 's_Icon': f'Avatar_{name}', 'i_IsUse': 1, 'i_Type': 1,
         'i_Voicetype': voice, 's_Comment': f'{name} is ready to race.',
         'm_SkillInfo[0].i_SkillOpenLevel': 1, 'm_SkillInfo[0].i_SkillID': active, 'm_SkillInfo[0].i_SkillCoolTime': pause,
         **{f'm_SkillInfo[{slot}].{column}': value for slot, skill in enumerate(standing, 1)
            for column, value in (('i_SkillOpenLevel', 1), ('i_SkillID', skill))}}
        for code, (name, model, voice, active, pause, standing) in {**DRIVERS, **PRESERVED}.items()])
    database('assetbundleres_csv_itemdb/Drivers', {
        code: dict(i_Index=code, s_Name=name, s_Icon=f'Avatar_{name}', i_DefaultTop=code, i_Voicetype=voice)
        for code, (name, _, voice, *_) in PRESERVED.items()})
    database('assetbundleres_csv_itemdb/ComputerDrivers', {
        number: dict(s_AIName=name, s_AIAvatar='RIO', i_AIBody=body, i_AISpolier=2 - body % 2,
                     i_AIWheel=2 - body % 2, i_AIPaint=paint, i_AICostume=driver, i_AICharacter_Skill_UpLv=1,
                     f_AIStartBoosterPercent=0.5, f_AIOptimalCoursePercent=line, f_AIAutoDriftPercent=drift,
                     f_GainUpgradeItemPercent=0.2, f_AIEvadeObtaclePercent=0.5, i_AIWPointSet=0)
        for number, (name, body, driver, paint, line, drift) in COMPUTER_DRIVERS.items()})
