"""Handling of karts, camera movement, race switches and graphics quality."""
from writer import database, table, values

# Most Korean names end in their unit: a degrees, s seconds, m metres, % percent, v a plain number.
KARTS = {
    '드리프트 시작a': 15,           # a drift starts at this angle
    '드리프트 시작1s': 1,           # seconds within which the player must steer, or the drift ends
    '드리프트 시작2s': 1,           # seconds within which a steered drift must reach its starting angle
    '드리프트 끝a': 15,             # a drift that has earned a boost ends below this angle
    '드리프트 끝s': 0.25,           # not read by the game
    '드리프트 미끄러짐v': 100,      # amount of sliding, 0 to 175
    '드리프트 스키드마크 최소a': 10,
    '공중 부스터 높이m': 3,         # jumps at least this high earn a boost
    '공중 추가 가속도%': 10,
    '공중 착지 감속%': 95,          # speed kept on landing
    '공중착지 UI 버튼 딜레이s': 0,
    # Collisions push karts back. The strength of a push is in km/h.
    '차량과 벽 충돌 힘': 10,           # strength of the push after hitting a fence
    '차량과 벽 충돌 횟수': 3,          # after this many fence hits, the next push is stronger
    '차량과 벽 충돌 횟수 후 힘': 15,   # extra strength of the push after several fence hits
    '차량과 벽 충돌 시간': 1,          # seconds within which the fence hits are counted
    '차량과 차량 충돌 힘': 5,          # strength of the push after hitting another kart
    # Top speed in km/h = 40 + 0.7 x stat; acceleration in km/h per second = 0.48 x stat.
    'BaseValueMaxSpeed': 40,
    'MulValueMaxSpeed': 0.7,
    'AccelAffectRatio': 0.48,
    'PowerAffectRatio': 1,
    'PowerStatForOvercomeSlowTriggerOnePercent': 5,
    'MaxBonusAccelMPSByPowerStat': 2,
    'MaxPowerStatAssume': 200,
    'BaseValueFastAccel': 20,
    'MulValueFastAccel': 0.1,
    'NitroBoostUseType': 1,         # 1: nitro during a level 3 boost starts another level 3 boost
    'NitroBoostCoolTime': 1,
}

CONSTANTS = {
    'drift_gauge_straight_penalty': 1,
    'drift_gauge_fence_penalty': 0.5,
    'Corner_Road_Angle': 30,
    'TargetLockOnDistance': 200,
    'MaxCarStat_Speed': 200, 'MaxCarStat_Power': 200, 'MaxCarStat_Drift': 20, 'MaxCarStat_Acc': 200,
    'StartCamera_FarDistance': 1000,
    '3rdBoostShakeStartPower': 0.08, '3rdBoostShakeTargetPower': 0.02, '3rdBoostShakeChangeDuration': 0.6,
    '3rdBoostZoomInFov': 87, '3rdBoostZoomInDistance': 2.7, '3rdBoostZoomInDuration': 0.25,
    '3rdBoostZoomOutFov': 84, '3rdBoostZoomOutDistance': 2.4, '3rdBoostZoomOutDuration': 0.6,
}

INTEGER_CONSTANTS = {
    'League_Countdown_Time': 10,
    'USER_MAX_LEVEL': 100,
    'Item_Inventory_MAX': 200,
    'Skill_Count_Max': 1,           # must be 1: see CheckSkillCount
    'ExchangeGameMoneyToCashStarRate': 100,
    'ExchangeGameMoneyToCashStarRateForTime': 60,
}

# Values for low, medium and high quality.
QUALITY = dict(
    f_RankUpdateTime=(0.5, 0.25, 0.25), f_AILapUpdateTime=(0.25, 0.25, 0.25), f_LocalLapUpdateTime=(0.1, 0.1, 0.05),
    f_UISpeedUpdateTime=(0.1, 0.05, 0.02), f_UITimeUpdateTime=(0.05, 0.02, 0.02),
    f_ParticleCountDivision=(3, 2, 1), f_TrailTimeDivision=(2, 1.5, 1), f_TrailMinVertexDisMultiply=(3, 2, 1),
    f_TrailEndCapDivision=(3, 2, 1), f_SkidMarkDivision=(3, 2, 1), f_DriftEffectMultiply=(1, 1.5, 2),
    f_VehicleDistanceValue=(0.1, 0.05, 0.02), f_CameraFarValue=(1000, 1100, 1200),    # sun and moon are up to 1,000 m away
    f_UpdateSearchTargetDuration=(0.25, 0.25, 0.25), i_AntiAliasing=(0, 1, 1), i_QualityLevel=(2, 4, 6),
    f_LodBias=(0.5, 1, 2), i_TargetFrameRate=(60, 60, 60), i_PostProcessing=(0, 0, 1), s_Comment=('Low', 'Medium', 'High'))

# Race switches, in the order of their numbers; ...BGN is for the easy controls, ...MST for the difficult ones.
SWITCHES = dict(
    USE_DRIFT_RESISTANCE=0, USE_ACTIVESKILL=1, USE_0_01_FIXEDTIME=0, USE_FULL_MANUAL_MODE=0,
    BEGINNER_MODE_HANDLE_SENSITIVITY=5, MASTER_MODE_HANDLE_SENSITIVITY=5, USE_AUTO_HANDLE=0, USE_AUTO_DRIFT=0,
    USE_AUTO_ITEM=0, USE_AUTO_ACTIVESKILL=0, USE_REARMIRROR=0, USE_DRIFT_GAUGE_SYSTEM_BGN=1,
    USE_DRIFT_GAUGE_SYSTEM_MST=1, USE_DRIFT_EFFECT_SYSTEM=1, USE_JPVER_DRIFT_CONDITION=0,
    USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_BGN=1, USE_DYNAMIC_CAMERA_FOR_ALL_TRACK_MST=1, USE_VEHICLE_CAMERA_OPTION_BGN=1,
    USE_VEHICLE_CAMERA_OPTION_MST=1, USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_BGN=1,
    USE_EASY_DRIFTOUT_WHEN_STEERHELP_ON_MST=0, USE_STEERHELP_BGN=1, USE_STEERHELP_MST=0, SHOW_NETWORK_LOG=0,
    CHANGE_DRIFT_AXIS=0, USE_SUSPENSION_ROTATION=1, USE_IMMEDIATE_STEERING=0, USE_SKILL_DIALOG_SYSTEM=0,
    MAX_SKILL_DIALOG_COUNT=0, USE_NEW_RACERESULT=1, NOT_USED_31=0, NOT_USED_32=0, USE_GOV_DRIFT=0)

# How a kart's state shakes the placed cameras at the race's end (not the chase camera), as (rate,
# seconds, size). Each swing takes `rate` seconds and stays within `size` metres. The shaking lasts
# `seconds`; if that is 0, it lasts as long as the state.
CAMERA_STATES = ['NORMAL', 'CORNER', 'BOOST', 'DRIFT', 'JUMP_ASCEND', 'JUMP_DESCENT', 'DRAGON', 'SPIN', 'COLLISION',
                 'SON_CLOUD', 'LUBU_RUSH']
SHAKES = {'BOOST': (0.05, 0.4, 0.04), 'COLLISION': (0.04, 0.25, 0.12), 'SPIN': (0.06, 0.5, 0.08),
          'DRAGON': (0.05, 0, 0.03), 'LUBU_RUSH': (0.05, 0, 0.03)}


def camera_row(state):
    rate, seconds, size = SHAKES.get(state, (0, 0, 0))
    return dict(s_VehicleState=state, f_TransformDelay=0, f_TransformDuration=0.5, f_VibrationRate=rate,
                f_VibrationDuration=seconds, f_VibrationMinX=-size, f_VibrationMinY=-size / 2, f_VibrationMinZ=0,
                f_VibrationMaxX=size, f_VibrationMaxY=size / 2, f_VibrationMaxZ=0)


def write():
    values('c_VehicleStatValues', KARTS)
    values('cs_ConstFloatTable', CONSTANTS)
    values('cs_ConstvalueTable', INTEGER_CONSTANTS)
    table('cs_Quality',
          [dict(i_Code=code, **{name: level[code] for name, level in QUALITY.items()}) for code in range(3)])

    # The first row whose m_Max is at least the kart's speed stat applies; -1 has no limit. Fast karts fill their gauge a
    # little more slowly.
    table('c_InGameDriftGaugeMaxSpeed',
          [dict(m_Max=150, m_Ratio=1), dict(m_Max=170, m_Ratio=0.97), dict(m_Max=-1, m_Ratio=0.94)])
    table('c_InGameDriftResistance')
    table('c_InGameGear')

    tuning = 'assetbundleres_csv_ingamedb/'
    database(tuning + 'c_ForceResetCondition', {5: dict(f_ForceResetValue=50)})
    database(tuning + 'c_SlowdownRoadSensitivity', {
        level: dict(f_DecreasePercent=percent, f_DecreasePerHour=per_hour, f_MinSlowDownSpeed=slowest)
        for level, (percent, per_hour, slowest) in enumerate(
            [(0.1, 20, 90), (0.2, 40, 75), (0.35, 60, 60), (0.5, 80, 45)], 1)})
    database(tuning + 'c_IngameOptions', {
        number: dict(i_OptionIndex=number, s_OptionName=name, i_UseOption=value)
        for number, (name, value) in enumerate(SWITCHES.items(), 1)})
    database(tuning + 'c_VehicleCameraOption', {    # once each for the easy and the difficult controls
        number: camera_row(state) for number, state in enumerate(CAMERA_STATES * 2)})
