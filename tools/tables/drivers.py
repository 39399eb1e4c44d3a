"""The drivers, and who drives for the computer."""
from writer import database, table

# code: name, template, voice (0 boy, 1 girl, 2 cat), the skill to use, its pause in seconds, the standing skill
DRIVERS = {
    10101003: ('Fox', 'C00100', 0, 21, 20, 31),
    10199000: ('Panda', 'C00200', 0, 24, 25, 36),
    10299000: ('Frog', 'C00300', 1, 2, 20, 33),
    10399000: ('Rabbit', 'C00400', 1, 14, 25, 32),
}

# name, body, driver, paint, and how daring: the chance to take the best line and to drift, 0 to 1
COMPUTER_DRIVERS = {
    1: ('Pip', 20000000, 10199000, 20900001, 0.25, 0.80),
    2: ('Juno', 20000001, 10299000, 20900002, 0.30, 0.90),
    3: ('Bramble', 20000002, 10399000, 20900003, 0.20, 0.70),
    4: ('Otto', 20000003, 10101003, 20900004, 0.35, 0.95),
    5: ('Suki', 20000000, 10299000, 20900005, 0.25, 0.85),
    6: ('Moss', 20000001, 10199000, 20900000, 0.20, 0.75),
}


def write():
    table('cs_Character', 'tagCharacter', [
        {'i_Code': code, 's_Model': model, 's_Name': name, 's_Icon': f'Avatar_{name}', 'i_IsUse': 1, 'i_Type': 1,
         'i_Voicetype': voice, 's_Comment': f'{name} is ready to race.',
         'm_SkillInfo[0].i_SkillOpenLevel': 1, 'm_SkillInfo[0].i_SkillID': active, 'm_SkillInfo[0].i_SkillCoolTime': pause,
         'm_SkillInfo[1].i_SkillOpenLevel': 1, 'm_SkillInfo[1].i_SkillID': standing}
        for code, (name, model, voice, active, pause, standing) in DRIVERS.items()])
    database('assetbundleres_csv_itemdb/Drivers', {
        code: dict(i_Index=code, s_Name=name, s_Icon=f'Avatar_{name}', i_DefaultTop=code, i_Voicetype=voice)
        for code, (name, _, voice, *_) in DRIVERS.items()})
    database('assetbundleres_csv_itemdb/ComputerDrivers', {
        number: dict(s_AIName=name, s_AIAvatar='RIO', i_AIBody=body, i_AISpolier=20300000 + body % 2,
                     i_AIWheel=20600000 + body % 2, i_AIPaint=paint, i_AICostume=driver, i_AICharacter_Skill_UpLv=1,
                     f_AIStartBoosterPercent=0.5, f_AIOptimalCoursePercent=line, f_AIAutoDriftPercent=drift,
                     f_GainUpgradeItemPercent=0.2, f_AIEvadeObtaclePercent=0.5, i_AIWPointSet=0)
        for number, (name, body, driver, paint, line, drift) in COMPUTER_DRIVERS.items()})
