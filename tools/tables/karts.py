"""Bodies, spoilers, wheels and paints."""
import collections

from writer import database, table

# How every kart drives; a body tells what it does better or worse. Speeds are km/h, accelerations km/h per second,
# times seconds.
BODY = dict(
    i_car_type=1,
    i_max_speed=150, i_max_accel=100, i_max_power=100,      # 145 km/h, 48 km/h per second
    i_handling=10, i_drift_stats=18,
    f_drift_handling=42, f_drift_handlingReturn=20, f_drift_handlingNone=20,

    # a drift round a corner is worth something, a longer one more
    f_drft_1tear_start=0.5, f_drft_2tear_start=1.1, f_drft_3tear_start=1.9,
    f_drft_1tear_add_speed=0.2, f_drft_2tear_add_speed=0.2, f_drft_3tear_add_speed=0.2,
    f_drft_dash_1tear_speed=28, f_drft_dash_2tear_speed=38, f_drft_dash_3tear_speed=48,
    f_drft_dash_1tear_accel=80, f_drft_dash_2tear_accel=100, f_drft_dash_3tear_accel=120,
    f_drft_dash_1tear_time=1, f_drft_dash_2tear_time=1.4, f_drft_dash_3tear_time=1.8,
    f_drft_dash_1tear_add_accel=0.01, f_drft_dash_2tear_add_accel=0.01, f_drft_dash_3tear_add_accel=0.01,
    f_drft_dash_1tear_add_time=0.002, f_drft_dash_2tear_add_time=0.002, f_drft_dash_3tear_add_time=0.002,

    # one long bend, drifted well, fills the gauge (./measure boosts_by_drifting)
    f_nitro_acquire=3.5, f_nitro_recovery=0.005,
    f_drft_booster_1tear_speed=35, f_drft_booster_2tear_speed=50, f_drft_booster_3tear_speed=65,
    f_drft_booster_4tear_speed=50,
    f_drft_booster_1tear_accel=80, f_drft_booster_2tear_accel=100, f_drft_booster_3tear_accel=120,
    f_drft_booster_4tear_accel=20,
    f_drft_booster_1tear_time=2.5, f_drft_booster_2tear_time=3, f_drft_booster_3tear_time=3.5,
    f_drft_booster_4tear_time=3.5,
    # times the power stat: 100 x 0.2 = 20 km/h per second more
    f_drft_booster_1tear_add_accel=0.2, f_drft_booster_2tear_add_accel=0.2, f_drft_booster_3tear_add_accel=0.2,
    f_drft_booster_4tear_add_accel=0.2,
    f_drft_booster_1tear_add_time=0.01, f_drft_booster_2tear_add_time=0.01, f_drft_booster_3tear_add_time=0.01,
    f_drft_booster_4tear_add_time=0.01,

    f_start_booster_success_speed=25, f_start_booster_success_accel=50, f_start_booster_success_time=1.2,
    f_start_booster_success_ratio=0.075, f_start_booster_success_add_time=1.5,
    f_Fly_Booster_speed=15, f_Fly_Booster_accel=30, f_Fly_Booster_time=1,
    f_FlyToRoad_Booster_speed=15, f_FlyToRoad_Booster_accel=30, f_FlyToRoad_Booster_time=1,

    f_boostzone_1tear_speed=20, f_boostzone_2tear_speed=35, f_boostzone_3tear_speed=50,
    f_boostzone_1tear_aceel=20, f_boostzone_2tear_aceel=35, f_boostzone_3tear_aceel=50,
    f_boostzone_1tear_time=50, f_boostzone_2tear_time=80, f_boostzone_3tear_time=120,
    f_boostzone_1tear_add_speed_1st_near=0.2, f_boostzone_1tear_add_speed_1st_middle=0.2,
    f_boostzone_1tear_add_speed_1st_far=0.2,
    f_boostzone_2tear_add_speed_1st_near=0.25, f_boostzone_2tear_add_speed_1st_middle=0.25,
    f_boostzone_2tear_add_speed_1st_far=0.25,
    f_boostzone_3tear_add_speed_1st_near=0.3, f_boostzone_3tear_add_speed_1st_middle=0.3,
    f_boostzone_3tear_add_speed_1st_far=0.3,

    f_warp_booster_spped=18, f_warp_booster_accel=70, f_warp_booster_time=2,
    f_portal_booster_spped=30, f_portal_booster_accel=70, f_portal_booster_time=2,
    f_nirto_item_speed=20, f_nirto_item_accel=70, f_nitro_item_time=2.6,
    f_nitro_upgrade_item_speed=50, f_nitro_upgrade_item_accel=70, f_nitro_upgrade_item_time=3.6,

    # the speed on the dial, which shows half as much again
    f_wind_effect_1tear_speed=170, f_wind_effect_2tear_speed=230, f_wind_effect_3tear_speed=270,

    f_camera_FOV=62, f_camera_max_FOV=72, f_camera_speed_min=60, f_camera_speed_max=210,
    f_camera_1tear_speed_FOV=62, f_camera_2tear_speed_FOV=67, f_camera_3tear_speed_FOV=72,
    f_camera_distance=2.1, f_camera_height=0.2, f_camera_rotation_scale=1,
    f_camera_drift_FOV=4, f_camera_drift_boost_FOV=3,       # on top of the others
    f_camera_drift_distance=1.9, f_camera_drift_height=0.25, f_camera_drift_rotation_scale=1,
    f_camera_boost_FOV=76, f_camera_1tear_boost_FOV=78, f_camera_2tear_boost_FOV=81, f_camera_3tear_boost_FOV=88,
    f_camera_Booster_distance=2.2, f_camera_Booster_height=0.15, f_camera_Booster_rotation_scale=1,
    f_camera_1tear_booster_distance=2.2, f_camera_2tear_booster_distance=2.3, f_camera_3tear_booster_distance=4.3,
    f_camera_Dragon_FOV=88, f_camera_Dragon_distance=4.5, f_camera_Dragon_height=0.9, f_camera_Dragon_rotation_scale=1,
    f_camera_LubuRush_FOV=88, f_camera_LubuRush_distance=4.5, f_camera_LubuRush_height=0.9,
    f_camera_LubuRush_rotation_scale=1,
    f_camera_SonCloud_FOV=84, f_camera_SonCloud_distance=4.2, f_camera_SonCloud_height=0.9,
    f_camera_SonCloud_rotation_scale=1,
    f_camera_FOV_booster_zoomin_duration=0.25, f_camera_FOV_booster_zoomout_duration=0.6,
    f_camera_FOV_nitro_booster_zoomin_duration=0.2, f_camera_FOV_nitro_booster_zoomout_duration=0.6,
    f_camera_FOV_normal_zoomin_duration=0.5, f_camera_FOV_normal_zoomout_duration=0.5,
    f_camera_FOV_drift_zoomin_duration=0.4, f_camera_FOV_drift_zoomout_duration=0.4,
)

SPEED, ACCEL, POWER, DRIFT = 1, 2, 3, 4
DRIFT_BOOSTS = [f'f_drft_dash_{level}tear_{what}' for level in (1, 2, 3) for what in ('speed', 'time')]

# name: also that of its models. kind: what it is strong in. The rest is what differs from BODY.
Kart = collections.namedtuple('Kart', 'name kind comment speed accel power drift handling')

# Ids count from 1, the fall-back, to 9999: room messages carry them in 16 bits. What a kart gains in one stat it pays in
# the others, so that all lap alike (./measure car_lap_spread).
KARTS = {
    1: Kart('Classic', DRIFT, 'At home in the corners.', 150, 100, 100, 18, 10),
    2: Kart('Wedge', SPEED, 'Fast on the straights.', 158, 88, 100, 9, 8),
    3: Kart('Comet', ACCEL, 'Off the line like a rocket.', 146, 174, 90, 10, 12),
    4: Kart('Rhino', POWER, 'Boosts hard, and ploughs through sand.', 150, 92, 174, 10, 10),
    5: Kart('Bullet', SPEED, 'Nothing is faster, once it gets going.', 160, 72, 76, 8, 8),
    6: Kart('Bumble', ACCEL, 'Back at full speed in a wingbeat.', 146, 196, 80, 12, 13),
    7: Kart('Puffer', POWER, 'Full steam in every boost.', 152, 80, 196, 9, 9),
    8: Kart('Dodgem', DRIFT, 'Turns on a coin, and its drifts pay best.', 149, 112, 90, 20, 14),
}


def differences(code, kart):
    """The game shows the drift stat but doesn't drive by it: here it sets what a drift pays."""
    pay = 1 + 0.02 * (kart.drift - BODY['i_drift_stats'])
    return dict(s_name=kart.name, s_Model='Body' + kart.name, s_icon_code=f'Icon_Car_{code}', i_MaterialIndex=code,
                i_max_speed=kart.speed, i_max_accel=kart.accel, i_max_power=kart.power, i_drift_stats=kart.drift,
                i_handling=kart.handling, **{column: BODY[column] * pay for column in DRIFT_BOOSTS})


BODIES = {code: differences(code, kart) for code, kart in KARTS.items()}
# A body comes with the spoiler and the wheels of its own id: who owns one part of a set counts as owning the set.
SPOILERS = {code: (kart.name, 'Spoiler' + kart.name) for code, kart in KARTS.items()}
WHEELS = {code: (kart.name, 'Wheel' + kart.name) for code, kart in KARTS.items()}
PAINTS = {20900000: 'Red', 20900001: 'Blue', 20900002: 'Yellow', 20900003: 'Mint', 20900004: 'Violet', 20900005: 'Orange'}
LEAGUES = range(1, 10)

# The kart that the game knows by heart, made of the first parts. No server lists it.
DEFAULT_BODY, DEFAULT_SPOILER, DEFAULT_WHEEL, DEFAULT_PAINT = 20000000, 20300000, 20600000, 20900000


def parts(rows, default, kind, icon):
    for code, like in {**{code: code for code in rows}, default: 1}.items():
        name, model = rows[like]
        yield dict(i_code=code, s_name=name, s_Model=model, s_icon_code=f'{icon}_{like}', i_car_type=kind)


def bodies():
    """Each body, and behind it the same for computer drivers of every league: code + 10,000 x league."""
    for code, own in BODIES.items():
        body = {**BODY, 'i_code': code, **own}
        yield body
        for league in LEAGUES:
            # Offline races are in the third. Their drifts pay no boost, so their karts are a little faster than the
            # player's: who only steers falls behind, who drifts wins (./measure rank_by).
            share = 1.005 + 0.015 * league
            yield {**body, 'i_code': code + 10000 * league,
                   **{stat: round(body[stat] * share) for stat in ('i_max_speed', 'i_max_accel', 'i_max_power')}}
    yield {**BODY, 'i_code': DEFAULT_BODY, **BODIES[1]}


def write():
    table('cs_CarParts', 'tagCarPartsInfo', [
        *bodies(), *parts(SPOILERS, DEFAULT_SPOILER, 2, 'Icon_Spoiler'), *parts(WHEELS, DEFAULT_WHEEL, 3, 'Icon_Tire')])
    table('cs_WheelRadiusInfo', 'tagWheelRadiusInfo')
    table('c_InGameCarCollider', 'TagInGameCarCollider', [
        dict(BodyID=body['i_code'], SizeX=1.6, SizeY=1.6, SizeZ=1, WheelFL='-0.64_0.29_0.71', WheelFR='0.64_0.29_0.71',
             WheelRL='-0.64_0.29_-0.69', WheelRR='0.64_0.29_-0.69') for body in bodies()])
    table('cs_InGameCarShadowValue', 'TagInGameShadow', [
        dict(Model=model, aspectRatio=1, OrthoSize=1.3) for model in sorted({row['s_Model'] for row in BODIES.values()})])

    # The index tells the kind of part: 200 a body, 203 a spoiler, 206 wheels, 209 a paint. Short ids have no row here:
    # the first of those are the computer drivers.
    item = lambda code, name, icon='': dict(i_Index=code, s_Name=name, s_Icon=icon, i_ItemGrade=1, i_Class=1)
    database('assetbundleres_csv_itemdb/KartParts', {
        DEFAULT_BODY: dict(item(DEFAULT_BODY, KARTS[1].name, 'Icon_Car_1'), i_DefaultSpoiler=DEFAULT_SPOILER,
                           i_DefaultWheel=DEFAULT_WHEEL, i_DefaultPaint=DEFAULT_PAINT, i_OverrideWheel=0, i_OverridePaint=0),
        DEFAULT_SPOILER: item(DEFAULT_SPOILER, KARTS[1].name, 'Icon_Spoiler_1'),
        DEFAULT_WHEEL: item(DEFAULT_WHEEL, KARTS[1].name, 'Icon_Tire_1'),
        **{code: dict(item(code, name), s_MaterialName=f'{name}_BB') for code, name in PAINTS.items()}})
