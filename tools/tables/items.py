"""Items, skills, and what item boxes give."""
from writer import table, values

ALL, ITEM_RACES, SPEED_RACES = range(3)
ACTIVE, PASSIVE = 0, 1

# Who is hit. With AIMED_AT the crosshairs choose; with IN_FRONT and BEHIND, whoever drives into it.
MYSELF, AIMED_AT, IN_FRONT, TEAM, OPPONENTS, FASTEST_OPPONENT, BEHIND, BEST_OPPONENT = 0, 3, 6, 8, 9, 11, 12, 14

# What happens to them. An item whose patterns do all the work has BY_PATTERN: a use with the effect 0 would never
# reach the other devices.
SHIELD, INVINCIBLE, REFLECT, SPEED_UP, SPEED_SHARE, SLOW_DOWN, BY_PATTERN, REMOVER, PIG_SHIELD = 1, 2, 4, 5, 6, 7, 8, 9, 10
GOLD_UFO, CLOUD, CHASE, SHADOW_SHIELD, SPIKES, RUSH = 11, 12, 13, 14, 15, 16

# When a passive skill acts.
WHEN_HIT, AFTER_TWO_LAPS, ALWAYS_FASTER = 5, 8, 11

SLOW = '30_150'     # down to 30 km/h by 150 km/h a second


def skill(name, model, effect, target, seconds, comment, value=0, *, attack=0, aimed=0, kind=ACTIVE, mode=ALL, when=0,
          chance=100, guard=0, radius=0, icon=None):
    """`guard` is the percentage of attacks that a shield outlasts; with 0 it ends at the first."""
    return {'Name': name, 'Icon': icon or 'Icon_Item_' + name.replace(' ', ''), 'GameMode': mode, 'IsAttack': attack,
            'Skill_Type': kind, 'Target_On': aimed, 'ExeSkill_Condition': when, 'ExeSkill_Rate': chance,
            'EffectInfos[0].EffectType': effect, 'EffectInfos[0].Effect_Model': model,
            'EffectInfos[0].IValue': value, 'EffectInfos[0].Effect_Time': seconds,
            'EffectInfos[0].Effect_Rate': guard, 'EffectInfos[0].Result_Target': target,
            'EffectInfos[0].Result_Area_Range': radius, 's_Comment': comment}


# The game knows some codes by heart: the tutorial hands out 5 (shield), 6 (nitro) and 9 (thunder), dragon roads give 20,
# 3 sounds golden, 7 becomes 29 and 10 becomes 11 for drivers who have the skill for it, 15 is the strong nitro, 21 the
# fox's, 27 follows a hit.
SKILLS = {
    1: skill('Banana', 'Banana', SLOW_DOWN, BEHIND, 2, 'An opponent who drives over it spins and crawls for 2 seconds.', SLOW,
             attack=1),
    2: skill('Hammer', 'Hammer', BY_PATTERN, IN_FRONT, 1, 'Flattens and slows the next opponent ahead.', attack=1),
    3: skill('Golden Bomb', 'MoneyBomb', SLOW_DOWN, BEHIND, 2,
             'A mine. If no opponent drives into it within 9 seconds, it strikes those who are near.', SLOW, attack=1,
             radius=12),
    4: skill('Ice Ball', 'IceBall', SLOW_DOWN, IN_FRONT, 2, 'Lands just behind you, and freezes whoever is there: friend or foe.',
             SLOW, attack=1),
    5: skill('Shield', 'Guard', SHIELD, MYSELF, 4, 'Stops the next attack within 4 seconds.'),
    6: skill('Nitro', 'Nitro', SPEED_UP, MYSELF, 2.6, '20 km/h more for a moment.', '20_70'),
    7: skill('Missile', 'Missile', SLOW_DOWN, AIMED_AT, 1.5, 'Press to aim, again to fire. It stops the opponent that it hits.',
             '0_250', attack=1, aimed=1),
    8: skill('Paint', 'Paint', BY_PATTERN, OPPONENTS, 5, 'Blots the view of all opponents for 5 seconds. No shield helps.',
             attack=1),
    9: skill('Thunder', 'Thunder', SLOW_DOWN, OPPONENTS, 1, 'Strikes all opponents, and slows them for a second.', SLOW, attack=1),
    10: skill('UFO', 'UFO', SLOW_DOWN, BEST_OPPONENT, 2, 'Holds the leading opponent back.', SLOW, attack=1),
    11: skill('Golden UFO', 'UFOGold', SLOW_DOWN, BEST_OPPONENT, 3, 'Holds the leading opponent back for longer.', SLOW,
              attack=1),
    12: skill('Balloon', 'Ballon', SHIELD, MYSELF, 15, 'For 15 seconds, an even chance that it pops for a hammer in your place.'),
    13: skill('Warp', 'Warp', BY_PATTERN, MYSELF, 3.5, 'Opens a gate ahead. Whoever drives through it skips 55 metres.'),
    14: skill('Turtle', 'Turtle', SLOW_DOWN, FASTEST_OPPONENT, 1.9, 'The opponent with the fastest kart rides a turtle.', SLOW,
              attack=1, radius=2),
    15: skill('Super Nitro', 'Nitro', SPEED_UP, MYSELF, 3.6, '50 km/h more, and for longer.', '50_70'),
    16: skill('Magnet', 'MagneticField', SLOW_DOWN, IN_FRONT, 2, 'Charges for 2 seconds, then holds back everybody near you.',
              '40_100', attack=1),
    17: skill('Remover', 'Remover', REMOVER, TEAM, 1, 'Shields your team for a second; for 3 more you draw its attacks.'),
    18: skill('Seal', 'Seal', BY_PATTERN, OPPONENTS, 5, 'No items for your opponents for 5 seconds. No shield helps.', attack=1),
    19: skill('God Shield', 'GodShield', INVINCIBLE, TEAM, 4, 'For 4 seconds, stops the next attack on you and on each mate.'),
    20: skill('Dragon', 'DragonRush', INVINCIBLE, MYSELF, 3, 'Flies you along the road for 3 seconds, through everything.',
              '40_70'),
    21: skill('Furious Speed', 'Nitro', SPEED_UP, MYSELF, 3, 'The fox runs: 25 km/h more.', '25_70'),
    22: skill('Cloud Ride', 'SonCloud', CLOUD, MYSELF, 4, 'A cloud carries you along the road for 4 seconds. Nothing harms you.',
              '25_70'),
    23: skill('Rush', 'LubuRush', SLOW_DOWN, AIMED_AT, 1.5,
              'Aim at an opponent ahead and charge. No shield saves those whom you pass.', SLOW + '_175', attack=1, aimed=1),
    24: skill('Piggy Shield', 'PigShield', PIG_SHIELD, MYSELF, 5, 'A shield that outlasts most attacks.', 3, guard=70),
    25: skill('Shadow Shield', 'ShadowShield', SHADOW_SHIELD, MYSELF, 5, 'Does nothing yet: no race hands it out.', guard=50),
    26: skill('Team Shield', 'TeamShield', SHIELD, TEAM, 3, 'For 3 seconds, stops the next attack on each of your side.', mode=ITEM_RACES),
    27: skill('Skull Curse', 'SkullCurse', SLOW_DOWN, MYSELF, 0.8, 'Each of your hits is followed by a short curse.', SLOW,
              kind=PASSIVE, mode=ITEM_RACES),
    28: skill('Skull Bomb', 'SkullBomb', SLOW_DOWN, BEST_OPPONENT, 2, 'Falls on the leading opponent, and curses all near him.',
              SLOW, attack=1),
    29: skill('Spike Missile', 'SpikeMissile', SPIKES, AIMED_AT, 2, 'A missile that no shield stops.', SLOW, attack=1, aimed=1),
    30: skill('Daqiao Booster', 'DaegyoBooster', SPEED_UP, TEAM, 2.5, 'Item races: 20 km/h more for your whole team.', '20_70',
              mode=ITEM_RACES),

    # Skills that drivers just have.
    31: skill('Light Foot', 0, SPEED_SHARE, MYSELF, 0, '2 km/h faster, always.', '1_2', kind=PASSIVE, when=ALWAYS_FASTER),
    32: skill('Second Wind', 0, SPEED_SHARE, MYSELF, 0, 'Often a boost when the third lap begins.', kind=PASSIVE,
              when=AFTER_TWO_LAPS, chance=60, icon='Icon_ChaSkill_Moneybooster'),
    33: skill('Thorns', 0, SPIKES, MYSELF, 0, 'Missiles get thorns.', kind=PASSIVE, mode=ITEM_RACES,
              icon='Icon_Item_SpikeMissile'),
    34: skill('Gold Tooth', 0, GOLD_UFO, MYSELF, 0, 'UFOs turn to gold.', kind=PASSIVE, mode=ITEM_RACES,
              icon='Icon_Item_GoldenUFO'),
    35: skill('Mirror', 0, REFLECT, MYSELF, 0, 'One missile in five flies back.', kind=PASSIVE, mode=ITEM_RACES, when=WHEN_HIT,
              chance=20),
    36: skill('Thick Skin', 0, PIG_SHIELD, MYSELF, 0, 'Your shields take at least two attacks.', 1, kind=PASSIVE, guard=40),
    37: skill('Chaser', 0, CHASE, MYSELF, 0, 'Item races: the further back, the faster you pick up speed.', 1, kind=PASSIVE,
              mode=ITEM_RACES),

    # No race hands these out.
    41: skill('Binding Shot', 'BindTarget', BY_PATTERN, AIMED_AT, 5, 'Takes aim, but throws no lasso yet.', attack=1, aimed=1),
    42: skill('Slipstream Spin', 'SlipstreamSpin', BY_PATTERN, IN_FRONT, 1, 'Spins the kart in whose slipstream you drive.',
              attack=1),
    43: skill('Invisibility', 'Invisible', BY_PATTERN, MYSELF, 1, 'For a second, attacks pass you by.'),
    44: skill('Magnet Rush', 'MagnetRush', BY_PATTERN, AIMED_AT, 3, 'Takes aim, but throws no magnet yet.', aimed=1),
}

# Item: its chance in percent for ranks 1 to 6. Who is far behind a leader of the other team draws as if he were two places
# further back, which is what the seventh column is for. The leader gets what defends, the last ones what catches up.
BOXES = {
    5: (26, 13, 9, 6, 3, 2, 0),         # shield
    24: (8, 4, 3, 2, 0, 0, 0),          # piggy shield
    12: (10, 4, 3, 0, 0, 0, 0),         # balloon
    17: (4, 3, 3, 2, 2, 0, 0),          # remover
    26: (4, 3, 3, 3, 2, 2, 0),          # team shield
    19: (0, 2, 3, 3, 3, 3, 0),          # god shield

    1: (20, 9, 5, 3, 2, 0, 0),          # banana
    3: (12, 8, 5, 3, 0, 0, 0),          # golden bomb
    4: (10, 6, 4, 2, 0, 0, 0),          # ice ball
    16: (0, 5, 5, 4, 3, 0, 0),          # magnet

    7: (0, 13, 13, 12, 10, 8, 3),       # missile
    2: (0, 8, 7, 6, 5, 3, 0),           # hammer
    8: (0, 3, 3, 3, 3, 2, 0),           # paint
    14: (0, 2, 3, 3, 3, 3, 0),          # turtle
    18: (0, 0, 2, 3, 3, 3, 0),          # seal
    10: (0, 0, 3, 5, 6, 6, 6),          # UFO
    28: (0, 0, 0, 3, 4, 5, 6),          # skull bomb
    9: (0, 0, 0, 2, 3, 5, 7),           # thunder

    6: (6, 14, 14, 14, 14, 12, 6),      # nitro
    30: (0, 3, 4, 4, 4, 4, 4),          # Daqiao booster
    13: (0, 0, 4, 5, 6, 6, 8),          # warp
    23: (0, 0, 2, 4, 6, 7, 6),          # rush
    15: (0, 0, 2, 5, 8, 11, 20),        # super nitro
    22: (0, 0, 0, 3, 6, 9, 16),         # cloud ride
    20: (0, 0, 0, 0, 4, 9, 18),         # dragon
}

# The same without teams, where nobody counts as an opponent for the items that choose their own targets.
BOXES_ALONE = {
    5: (50, 25, 18, 12, 10, 5, 0),      # shield
    1: (40, 25, 17, 13, 5, 5, 0),       # banana
    7: (0, 25, 30, 30, 25, 20, 10),     # missile
    6: (10, 25, 30, 30, 30, 25, 20),    # nitro
    15: (0, 0, 5, 10, 15, 20, 30),      # super nitro
    13: (0, 0, 0, 5, 5, 10, 10),        # warp
    22: (0, 0, 0, 0, 5, 10, 15),        # cloud ride
    20: (0, 0, 0, 0, 5, 5, 15),         # dragon
}
FAR_BEHIND = 150    # metres

# The cube box. By the number of players, the level of chances of each rank; and the scores below which a kart counts as
# racing along and as following.
CUBE_LEVELS = {1: (1,), 2: (1, 3), 3: (1, 2, 4), 4: (1, 2, 3, 4), 5: (1, 2, 3, 3, 4), 6: (1, 2, 2, 3, 3, 4)}
CUBE_SCORES = {1: 40, 2: 80}

# What items do to karts: seconds, km/h, metres.
SKILL_VALUES = dict(
    PowerMoveAffectRatio=1, MulDecreaseRatio=3.5, MulSteerAbs=5.5, MulNitroOilMastery=2, MulLapBoosterMastery=1,
    DurationStopByMissile=1.5, DurationSlowDownByHammer=1.5, DurationStopByUpgradeHammer=2.5, SlowDownPerSecByHammer=150,
    MinSpeedByHammer=30, DurationSlowDownbyTurtle=1.9, DurationSlowDownByUpgradeTurtle=2.4, SlowDownPerSecByTurtle=150,
    MinSpeedByTurtle=30, MinSpeedByUpgradeTurtle=10, RadiusSlowDownByWideTurtle=2, RadiusSlowDownByUpgradeTurtle=9,
    DurationSlowDownInRadiusOfUpgradeTurtle=1, DurationSpeedUpByNitro=2.6, DurationSpeedUpByUpgaradeNitro=3.6,
    AdditionalSpeedByNitro=20, AdditionalSpeedByUpgradeNitro=50, DistanceGateInSpawnByWarp=70,
    DistanceGateOutSpawnByWarp=115, DistanceGateInSpawnByUpgradeWarp=70, DistanceGateOutSpawnByUpgradeWarp=160,
    LifeTimeOfWarpGate=1.3, LifeTimeOfUpgradeWarpGate=1.3, DurationSlowDownByBanana=2, SlowDownPerSecByBanana=150,
    MinSpeedByBanana=30, DurationSlowDownByThunder=1, DurationStopByUpgradeThunder=1.5, SlowDownPerSecByThunder=150,
    MinSpeedByThunder=30, LifeTimeIceField=0.8, LifeTimeUpgradeIceField=0.8, CapturedTimeIcePoly=2, CapturedTimeIceCube=2,
    MagneticFieldSlowTime=2, MagneticFieldSlowDownPerHour=40, MagneticFieldSlowDownPerHourUpgrade=30,
    MagneticFieldSlowDownPercent=0.5, PaintDuration=5, PaintUpgradeDuration=5.2, PaintCleanStartTime=4, DragonDuration=3,
    DragonSpeedUpRatio=40, DragonOtherVehicleForce=500)


def boxes():
    """Races alone and for speed share their rows."""
    for mode, chances in ((ITEM_RACES, BOXES), (SPEED_RACES, BOXES_ALONE)):
        assert all(sum(column) == 100 for column in zip(*chances.values()))
        for rank in range(6):
            for code, row in chances.items():
                yield dict(GameMode=mode, SkillID=code, Rank=rank + 1, Rate=row[rank], Distance=FAR_BEHIND,
                           RateRevision=row[min(rank + 2, 6)])


def write():
    table('cs_Skill', 'TagSkill', [{'Code': code, **row} for code, row in SKILLS.items()])
    values('c_SkillValues', 'NamedValue<float>', SKILL_VALUES)
    table('cs_RandomBoxList', 'ItemList', list(boxes()))
    table('cs_RandomBoxPlayer', 'ChanceLevel', [
        {'PlayNumID': players, **{f'PlayArr[{rank}]': level for rank, level in enumerate(levels)}}
        for players, levels in CUBE_LEVELS.items()])
    table('cs_RandomBoxEtc', 'EtcList', [dict(EtcID=number, Distance=score) for number, score in CUBE_SCORES.items()])

    table('cs_Items', 'tagItemsInfo')
    table('cs_CarPartsSetItem', 'tagSetItemInfo')       # a set 0 would own every part
