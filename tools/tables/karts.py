"""Bodies, spoilers, wheels and paints."""
import dataclasses

import writer
from items import skill
from writer import TEXT, database, table

# Default values for all karts; each body overrides some of them. Speeds are in km/h, accelerations
# in km/h per second, times in seconds, except f_boostzone_..._time: metres behind the leader.
BODY = dict(
    i_car_type=1,
    # Stat points: 150 for speed means 145 km/h, and 100 for acceleration means 48 km/h per second.
    i_max_speed=150, i_max_accel=100, i_max_power=100,
    i_handling=10, i_drift_stats=18,
    f_drift_handling=42, f_drift_handlingReturn=20, f_drift_handlingNone=20,

    # A drift round a corner earns a boost, and a longer drift a stronger one.
    f_drft_1tear_start=0.5, f_drft_2tear_start=1.1, f_drft_3tear_start=1.9,
    f_drft_1tear_add_speed=0.2, f_drft_2tear_add_speed=0.2, f_drft_3tear_add_speed=0.2,
    f_drft_dash_1tear_speed=28, f_drft_dash_2tear_speed=38, f_drft_dash_3tear_speed=48,
    f_drft_dash_1tear_accel=80, f_drft_dash_2tear_accel=100, f_drft_dash_3tear_accel=120,
    f_drft_dash_1tear_time=1, f_drft_dash_2tear_time=1.4, f_drft_dash_3tear_time=1.8,
    f_drft_dash_1tear_add_accel=0.01, f_drft_dash_2tear_add_accel=0.01, f_drft_dash_3tear_add_accel=0.01,
    f_drft_dash_1tear_add_time=0.002, f_drft_dash_2tear_add_time=0.002, f_drft_dash_3tear_add_time=0.002,

    # A good drift through one long bend fills the gauge (./measure boosts_by_drifting).
    f_nitro_acquire=3.5, f_nitro_recovery=0.005,
    f_drft_booster_1tear_speed=35, f_drft_booster_2tear_speed=50, f_drft_booster_3tear_speed=65,
    f_drft_booster_4tear_speed=50,
    f_drft_booster_1tear_accel=80, f_drft_booster_2tear_accel=100, f_drft_booster_3tear_accel=120,
    f_drft_booster_4tear_accel=20,
    f_drft_booster_1tear_time=2.5, f_drft_booster_2tear_time=3, f_drft_booster_3tear_time=3.5,
    f_drft_booster_4tear_time=3.5,
    # What each point of the power stat adds to a boost's acceleration and duration.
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
    f_nirto_item_speed=skill('Nitro').value[0], f_nirto_item_accel=skill('Nitro').value[1],
    f_nitro_item_time=skill('Nitro').seconds,
    f_nitro_upgrade_item_speed=skill('Super Nitro').value[0], f_nitro_upgrade_item_accel=skill('Super Nitro').value[1],
    f_nitro_upgrade_item_time=skill('Super Nitro').seconds,

    # Speeds as shown on the speedometer, which are 1.5 times the real ones.
    f_wind_effect_1tear_speed=170, f_wind_effect_2tear_speed=230, f_wind_effect_3tear_speed=270,

    f_camera_FOV=62, f_camera_max_FOV=72, f_camera_speed_min=60, f_camera_speed_max=210,
    f_camera_1tear_speed_FOV=62, f_camera_2tear_speed_FOV=67, f_camera_3tear_speed_FOV=72,
    f_camera_distance=2.1, f_camera_height=0.2, f_camera_rotation_scale=1,
    f_camera_drift_FOV=4, f_camera_drift_boost_FOV=3,    # added to the FOV that the speed or boost gives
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


@dataclasses.dataclass
class Kart:
    id: int          # 1 (the fallback) to 9999; higher ids are for the versions that computer drivers use
    name: TEXT       # the kart's models are named after the English name
    comment: str
    price: int
    kind: int        # its strongest stat
    speed: int       # the stats from speed to handling replace the defaults in BODY
    accel: int
    power: int
    drift: int
    handling: int
    look: str = ''   # the kart whose models and icons this kart uses; empty: its own


# Each kart pays for its strong stat with weaker ones, so that all have similar lap times (./measure car_lap_spread).
KARTS = writer.rows(Kart, [
    dict(id=1, name=('Classic', '经典号', '클래식'), price=500, kind=DRIFT, speed=150, accel=100, power=100, drift=18,
         handling=10, comment='At home in the corners.'),
    dict(id=2, name=('Wedge', '飞箭号', '웨지'), price=1000, kind=SPEED, speed=158, accel=88, power=100, drift=9, handling=8,
         comment='Fast on the straights.'),
    dict(id=3, name=('Comet', '彗星号', '코멧'), price=2000, kind=ACCEL, speed=147, accel=174, power=90, drift=10, handling=12,
         comment='Off the line like a rocket.'),
    dict(id=4, name=('Rhino', '犀牛号', '라이노'), price=3500, kind=POWER, speed=151, accel=96, power=174, drift=10,
         handling=10, comment='Boosts hard, and ploughs through sand.'),
    dict(id=5, name=('Bullet', '子弹号', '불릿'), price=12000, kind=SPEED, speed=160, accel=86, power=90, drift=8, handling=8,
         comment='Nothing is faster, once it gets going.'),
    dict(id=6, name=('Bumble', '蜜蜂号', '범블'), price=5000, kind=ACCEL, speed=148, accel=196, power=80, drift=12, handling=13,
         comment='Back at full speed in a wingbeat.'),
    dict(id=7, name=('Puffer', '蒸汽号', '칙칙폭폭'), price=7000, kind=POWER, speed=154, accel=92, power=196, drift=9, handling=9,
         comment='Full steam in every boost.'),
    dict(id=8, name=('Dodgem', '碰碰车', '범퍼카'), price=9000, kind=DRIFT, speed=149, accel=112, power=90, drift=25,
         handling=14, comment='Turns on a coin, and its drifts pay best.'),
])


def look(kart):
    return writer.look_of(KARTS, kart)


PAINTS = {20900000: 'Red', 20900001: 'Blue', 20900002: 'Yellow', 20900003: 'Mint', 20900004: 'Violet', 20900005: 'Orange'}
LEAGUES = range(1, 10)

# The default kart, whose ids are built into the game. It looks like the first kart, and no server lists it.
DEFAULT_BODY, DEFAULT_SPOILER, DEFAULT_WHEEL, DEFAULT_PAINT = 20000000, 20300000, 20600000, 20900000


def body(code, kart):
    """The drift stat has no effect on drifts in the game, so this scales the kart's drift boosts by it."""
    boost_factor = 1 + 0.02 * (kart.drift - BODY['i_drift_stats'])
    look_owner = look(kart)
    return dict(BODY, i_code=code, s_name=kart.name[0], s_Model='Body' + look_owner.name[0],
                s_icon_code=f'Icon_Car_{look_owner.id}', i_MaterialIndex=look_owner.id, i_max_speed=kart.speed,
                i_max_accel=kart.accel, i_max_power=kart.power, i_drift_stats=kart.drift, i_handling=kart.handling,
                **{column: BODY[column] * boost_factor for column in DRIFT_BOOSTS})


# By league: what the speed, acceleration and power stats of computer drivers' karts are multiplied
# by. Computer drivers don't get any drift boosts. Keep the steps even: at a large one, players are
# promoted and relegated again and again. In the first league, players who only steer win. Offline
# races use the factor of the sixth league, where players who only steer fall behind and those who
# drift win (./measure rank_by).
RIVAL_STAT_FACTORS = {league: 0.91 + 0.027 * (league - 1) for league in LEAGUES}


def bodies():
    """Each body, followed by its versions for computer drivers, one per league: code + 10,000 x league."""
    for code, kart in KARTS.items():
        own = body(code, kart)
        yield own
        for league in LEAGUES:
            factor = RIVAL_STAT_FACTORS[league]
            yield {**own, 'i_code': code + 10000 * league,
                   **{stat: round(own[stat] * factor) for stat in ('i_max_speed', 'i_max_accel', 'i_max_power')}}
    yield body(DEFAULT_BODY, KARTS[1])


def parts(default, kind, model, icon):
    """The spoilers or wheels, one for each body and with its id: a player who owns one part of a set owns the whole set."""
    for code, kart in {**KARTS, default: KARTS[1]}.items():
        yield dict(i_code=code, s_name=kart.name[0], s_Model=model + look(kart).name[0],
                   s_icon_code=f'{icon}_{look(kart).id}', i_car_type=kind)


def write():
    table('cs_CarParts', [*bodies(), *parts(DEFAULT_SPOILER, 2, 'Spoiler', 'Icon_Spoiler'),
                          *parts(DEFAULT_WHEEL, 3, 'Wheel', 'Icon_Tire')])
    table('cs_WheelRadiusInfo')
    table('c_InGameCarCollider', [
        dict(BodyID=body['i_code'], SizeX=1.6, SizeY=1.6, SizeZ=1, WheelFL='-0.64_0.29_0.71', WheelFR='0.64_0.29_0.71',
             WheelRL='-0.64_0.29_-0.69', WheelRR='0.64_0.29_-0.69') for body in bodies()])
    table('cs_InGameCarShadowValue', [
        dict(Model=model, aspectRatio=1, OrthoSize=1.3) for model in sorted({body['s_Model'] for body in bodies()})])

    # The first digits of an index give the type of part: 200 body, 203 spoiler, 206 wheels, 209 paint. Parts with short ids
    # have no rows here, because they would be merged with the computer drivers, who have such ids, too.
    item = lambda code, name, icon='': dict(i_Index=code, s_Name=name, s_Icon=icon, i_ItemGrade=1, i_Class=1)
    database('assetbundleres_csv_itemdb/KartParts', {
        DEFAULT_BODY: dict(item(DEFAULT_BODY, KARTS[1].name[0], 'Icon_Car_1'), i_DefaultSpoiler=DEFAULT_SPOILER,
                           i_DefaultWheel=DEFAULT_WHEEL, i_DefaultPaint=DEFAULT_PAINT, i_OverrideWheel=0, i_OverridePaint=0),
        DEFAULT_SPOILER: item(DEFAULT_SPOILER, KARTS[1].name[0], 'Icon_Spoiler_1'),
        DEFAULT_WHEEL: item(DEFAULT_WHEEL, KARTS[1].name[0], 'Icon_Tire_1'),
        **{code: dict(item(code, name), s_MaterialName=f'{name}_BB') for code, name in PAINTS.items()}})
