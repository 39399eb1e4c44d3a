"""The garage: karts, drivers and their types, chips and their upgrades."""
TEXTS = {
    'Text_MyRoom': ('My garage', '我的车库', '내 차고'),
    'Text_OwnKarts': ('Karts', '赛车', '카트'),
    'Text_OwnDrivers': ('Drivers', '车手', '드라이버'),
    'Text_GarageEquip': ('Equip', '装备', '장착'),
    'Text_GarageRide': ('Get in / out', '上下车', '탑승/하차'),
    'Text_RewardGetView': ('This kart is yours!', '这辆赛车归你了！', '새 카트 획득!'),
    'Text_RewardGetTouch': ('Tap to continue', '点击继续', '터치하여 계속'),

    'Text_All': ('All', '全部', '전체'),
    'Text_SpeedCarType': ('Speed', '速度', '속도'),
    'Text_AccelCarType': ('Accel', '加速', '가속'),
    'Text_PowerCarType': ('Power', '动力', '파워'),
    'Text_DriftCarType': ('Drift', '漂移', '드리프트'),
    'Text_MaxSpeedStat': ('Top speed', '极速', '최고 속도'),
    'Text_AccelStat': ('Accel', '加速', '가속'),
    'Text_PowerStat': ('Power', '动力', '파워'),
    'Text_DriftStat': ('Drift', '漂移', '드리프트'),
    'Text_SprinterCharacterType': ('Sprinter', '冲刺型', '질주형'),
    'Text_TankerCharacterType': ('Defender', '防御型', '방어형'),
    # The game uses each of these two keys for the other type.
    'Text_AttackerCharacterType': ('Support', '辅助型', '지원형'),
    'Text_SupporterCharacterType': ('Attacker', '攻击型', '공격형'),

    'Text_SkillHelp': ('Skill', '技能', '스킬'),
    'Text_SkillActive': ('ACTIVE', '主动', '액티브'),
    'Text_SkillPassive': ('PASSIVE', '被动', '패시브'),
    'Text_SkillActing': ('TRIGGERED', '触发', '발동'),

    'Text_Chips': ('Chips', '芯片', '칩'),
    'Text_ChipFitted': ('Equipped', '已装备', '장착 중'),
    'Text_DetailInfo': ('Details', '详情', '상세 정보'),
    'Text_EquipWarning': (
        'The equipped chip will be lost.\\nContinue?',
        '已装备的芯片将会消失。\\n要继续吗？',
        '장착 중인 칩은 사라집니다.\\n계속할까요?'),
    'Text_EquipChipFail': ("You don't have enough gold.", '金币不足。', '골드가 부족합니다.'),
    'Text_ChipChangeCost': (
        'Changing this chip\\ncosts gold.', '更换该芯片需要金币。', '이 칩을 교체하려면\\n골드가 필요합니다.'),

    'Text_Enchant': ('Chip tuning', '芯片改装', '칩 튜닝'),
    'Text_EnchantStart': ('Merge', '合成', '합성'),
    'Text_EnchantHint': (
        'Merge 3 chips of the same type and grade into 1',
        '三枚同级同类芯片合成一枚',
        '등급과 종류가 같은 칩 3개를 1개로 합성합니다'),
    'Text_EnchantEmpty': (
        'No spare chips of this type.\\nYou can win some in chests.',
        '没有多余的此类芯片。\\n可从宝箱获得。',
        '이 종류의 칩은 여분이 없습니다.\\n상자에서 얻을 수 있습니다.'),
    'Text_EnchantNoneToMerge': (
        'No chips of this type to merge.\\nYou can win some in chests.',
        '没有可合成的此类芯片。\\n可从宝箱获得。',
        '합성할 수 있는 이 종류의 칩이 없습니다.\\n상자에서 얻을 수 있습니다.'),
    'Text_EnchantAutoSelect': ('Choose for me', '自动选择', '자동 선택'),
    'Text_EnchantBestFirst': ('Highest first', '从高到低', '높은 등급순'),
    'Text_EnchantWorstFirst': ('Lowest first', '从低到高', '낮은 등급순'),
    'Text_EnchantRate': ('Upgrade chance', '升级概率', '등급 상승 확률'),
    'Text_EnchantGradeUp': ('Upgraded!', '升级成功！', '등급 상승!'),
    'Text_EnchantSameGrade': ('Same grade this time', '这次等级不变', '이번에는 등급 유지'),
    'Text_EnChantInfo': ('New chip', '新芯片', '새 칩'),
    'Text_EnchantWarning': (
        'Your selection will be replaced.\\nContinue?',
        '当前选择将被替换。\\n要继续吗？',
        '선택을 취소하고 새로 고릅니다.\\n계속할까요?'),
    'Text_EnchantAutoSelectWarning': (
        'You need three spare chips\\nof the same type and grade.',
        '需要三枚同级同类的多余芯片。',
        '등급과 종류가 같은\\n여분의 칩이 3개 필요합니다.'),
}
