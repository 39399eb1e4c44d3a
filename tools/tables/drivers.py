"""The drivers, and who drives for the computer."""
import collections

from writer import database, table

SPRINTER, SUPPORTER, TANKER, ATTACKER = 1, 2, 3, 4
BOY, GIRL, CAT = range(3)

# skill: the one to use, with its pause in seconds. standing: the skills that he just has.
Driver = collections.namedtuple('Driver', 'name template kind voice skill pause standing comment')

# Ids count from 1, the fall-back, to 9999: room messages carry them in 16 bits.
DRIVERS = {
    1: Driver('Fox', 'C00100', SPRINTER, BOY, 21, 20, (31, 37), 'Born in a hurry.'),
    2: Driver('Panda', 'C00200', TANKER, BOY, 5, 20, (36, 34), 'Nothing ruffles him.'),
    3: Driver('Frog', 'C00300', ATTACKER, GIRL, 1, 25, (35, 33), 'Mind what she drops.'),
    4: Driver('Rabbit', 'C00400', SPRINTER, GIRL, 6, 20, (32, 27), 'Always has one more hop in her.'),
    5: Driver('Penguin', 'C00500', SUPPORTER, BOY, 19, 35, (32, 35), 'Keeps the whole team dry.'),
    6: Driver('Cat', 'C00600', ATTACKER, CAT, 3, 30, (33, 27), 'Her gold goes off with a bang.'),
    7: Driver('Pig', 'C00700', TANKER, BOY, 24, 28, (35, 37), 'Hit him twice, he will not notice.'),
    8: Driver('Owl', 'C00800', SUPPORTER, GIRL, 30, 24, (31, 34), 'Conjures a tailwind for her friends.'),
}

# The game knows these three by heart and never unloads them; each is like one of the above. No server lists them.
PRESERVED = {10199000: 2, 10299000: 3, 10399000: 4}

# name, body, driver, paint, and how daring: the chance to take the best line and to drift, 0 to 1
COMPUTER_DRIVERS = {
    1: ('Pip', 1, 2, 20900001, 0.25, 0.80),
    2: ('Juno', 2, 3, 20900002, 0.30, 0.90),
    3: ('Briar', 3, 4, 20900003, 0.20, 0.70),
    4: ('Otto', 4, 1, 20900004, 0.35, 0.95),
    5: ('Suki', 8, 6, 20900005, 0.25, 0.85),
    6: ('Moss', 7, 7, 20900000, 0.20, 0.75),
}


def row(code, like):
    driver = DRIVERS[like]
    return {'i_Code': code, 's_Model': driver.template, 's_Name': driver.name, 's_Icon': f'Icon_Character_{like}',
            'i_IsUse': 1, 'i_Type': driver.kind, 'i_Voicetype': driver.voice, 's_Comment': driver.comment,
            'm_SkillInfo[0].i_SkillCoolTime': driver.pause,
            **{f'm_SkillInfo[{slot}].{column}': value for slot, skill in enumerate((driver.skill, *driver.standing))
               for column, value in (('i_SkillOpenLevel', 1), ('i_SkillID', skill))}}


def write():
    table('cs_Character', 'tagCharacter', [*(row(code, code) for code in DRIVERS), *(row(*pair) for pair in PRESERVED.items())])
    database('assetbundleres_csv_itemdb/Drivers', {
        code: dict(i_Index=code, s_Name=DRIVERS[like].name, s_Icon=f'Icon_Character_{like}', i_DefaultTop=code,
                   i_Voicetype=DRIVERS[like].voice) for code, like in PRESERVED.items()})
    database('assetbundleres_csv_itemdb/ComputerDrivers', {
        number: dict(s_AIName=name, s_AIAvatar='RIO', i_AIBody=body, i_AISpolier=body,
                     i_AIWheel=body, i_AIPaint=paint, i_AICostume=driver, i_AICharacter_Skill_UpLv=1,
                     f_AIStartBoosterPercent=0.5, f_AIOptimalCoursePercent=line, f_AIAutoDriftPercent=drift,
                     f_GainUpgradeItemPercent=0.2, f_AIEvadeObtaclePercent=0.5, i_AIWPointSet=0)
        for number, (name, body, driver, paint, line, drift) in COMPUTER_DRIVERS.items()})
