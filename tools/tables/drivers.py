"""The characters that players drive as, and the computer drivers."""
import dataclasses

import items
import writer
from writer import TEXT, database, table

SPRINTER, SUPPORTER, TANKER, ATTACKER = 1, 2, 3, 4
BOY, GIRL, CAT = range(3)


@dataclasses.dataclass
class Driver:
    id: int            # 1 (the fallback) to 9999
    name: TEXT
    comment: str
    price: int
    kind: int
    voice: int
    skill: str         # the active skill
    cooldown: int      # seconds between uses of the active skill
    passives: tuple
    look: str = ''     # another driver whose models and icons this one uses


DRIVERS = writer.rows(Driver, [
    dict(id=1, name=('Fox', '狐狸', '여우'), price=400, kind=SPRINTER, voice=BOY, skill='Furious Speed', cooldown=20,
         passives=('Fleet Foot', 'Chaser'), comment='Born in a hurry.'),
    dict(id=2, name=('Panda', '熊猫', '판다'), price=800, kind=TANKER, voice=BOY, skill='Shield', cooldown=20,
         passives=('Bounce Back', 'Thick Skin'), comment='Nothing ruffles him.'),
    dict(id=3, name=('Frog', '青蛙', '개구리'), price=1600, kind=ATTACKER, voice=GIRL, skill='Banana', cooldown=25,
         passives=('Spring Step', 'Thorns'), comment='Mind what she drops.'),
    dict(id=4, name=('Rabbit', '兔子', '토끼'), price=2800, kind=SPRINTER, voice=GIRL, skill='Nitro', cooldown=20,
         passives=('Second Wind', 'Skull Curse'), comment='Always has one more hop in her.'),
    dict(id=5, name=('Penguin', '企鹅', '펭귄'), price=4000, kind=SUPPORTER, voice=BOY, skill='Angel Shield', cooldown=35,
         passives=('Belly Slide', 'Mirror'), comment='Keeps the whole team dry.'),
    dict(id=6, name=('Cat', '猫咪', '고양이'), price=5500, kind=ATTACKER, voice=CAT, skill='Golden Bomb', cooldown=30,
         passives=('Quick Paws', 'Skull Curse'), comment='Her gold goes off with a bang.'),
    dict(id=7, name=('Pig', '小猪', '돼지'), price=7500, kind=TANKER, voice=BOY, skill='Piggy Shield', cooldown=28,
         passives=('Strong Legs', 'Mirror'), comment='Hit him twice, he will not notice.'),
    dict(id=8, name=('Owl', '猫头鹰', '부엉이'), price=10000, kind=SUPPORTER, voice=GIRL, skill='Tailwind', cooldown=24,
         passives=('Wide Wings', 'Gold Tooth'), comment='Conjures a tailwind for her friends.'),
])

# Copies of three of the DRIVERS, under ids that are built into the game. The patcher preloads their
# models, and the server's tables don't list them.
PRESERVED_DRIVERS = {10199000: 2, 10299000: 3, 10399000: 4}

# By id: name, body, driver, paint, and the probabilities (0 to 1) of taking the best line (unused
# in races) and of drifting.
COMPUTER_DRIVERS = {
    1: ('Pip', 1, 2, 20900001, 0.25, 0.80),
    2: ('Juno', 2, 3, 20900002, 0.30, 0.90),
    3: ('Briar', 3, 4, 20900003, 0.20, 0.70),
    4: ('Otto', 4, 1, 20900004, 0.35, 0.95),
    5: ('Suki', 8, 6, 20900005, 0.25, 0.85),
    6: ('Moss', 7, 7, 20900000, 0.20, 0.75),
}


def skills(driver):
    return [items.skill(name, writer.source_of(driver)) for name in (driver.skill, *driver.passives)]


def model(code):
    return f'C{code:03}00'


def row(code, driver):
    return {'i_Code': code, 's_Model': model(writer.look_of(DRIVERS, driver).id), 's_Name': driver.name[0],
            's_Icon': f'Icon_Character_{driver.id}', 'i_IsUse': 1, 'i_Type': driver.kind, 'i_Voicetype': driver.voice,
            's_Comment': driver.comment, 'm_SkillInfo[0].i_SkillCoolTime': driver.cooldown,
            **{f'm_SkillInfo[{slot}].{column}': value for slot, skill in enumerate(skills(driver))
               for column, value in (('i_SkillOpenLevel', 1), ('i_SkillID', skill.id))}}


def write():
    table('cs_Character', [*(row(code, driver) for code, driver in DRIVERS.items()),
                           *(row(code, DRIVERS[like]) for code, like in PRESERVED_DRIVERS.items())])
    database('assetbundleres_csv_itemdb/Drivers', {
        code: dict(i_Index=code, s_Name=DRIVERS[like].name[0], s_Icon=f'Icon_Character_{like}', i_DefaultTop=code,
                   i_Voicetype=DRIVERS[like].voice) for code, like in PRESERVED_DRIVERS.items()})
    database('assetbundleres_csv_itemdb/ComputerDrivers', {
        number: dict(s_AIName=name, s_AIAvatar='RIO', i_AIBody=body, i_AISpolier=body,
                     i_AIWheel=body, i_AIPaint=paint, i_AICostume=driver, i_AICharacter_Skill_UpLv=1,
                     f_AIStartBoosterPercent=0.5, f_AIOptimalCoursePercent=line, f_AIAutoDriftPercent=drift,
                     f_GainUpgradeItemPercent=0.2, f_AIEvadeObtaclePercent=0.5, i_AIWPointSet=0)
        for number, (name, body, driver, paint, line, drift) in COMPUTER_DRIVERS.items()})
