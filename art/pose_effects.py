"""The particles that a driver throws off while posing in the menus.

The drivers' clips trigger them at the times listed here; see AnimationEventHandler. Each effect hangs
on a bone or on the driver itself; the hand is HAND_DISTANCE along the forearm.
"""
from templates import SMOKE, SPARK, STAR, node, particles, write

FOLDER = 'Actors/Characters/DisPlay/Effects/'
BALL = 'VehicleEffect/Ball'
HAND_DISTANCE = 0.2
HANDS = ('Forearm_L', 'Forearm_R')


def write_effect(name, material, count, position=None, **fields):
    usual = dict(Burst=count, Duration=0.05, IsLoop=False, Source='Sphere', MovesAlong=True,
                 Angle=[0, 360])
    write(f'{FOLDER}{name}.json',
          node(name, particles('Burst', material, position=position, **{
              **usual,
              **fields
          })))


def make():
    write_effect('PoseStars', STAR, 5, [0, HAND_DISTANCE, 0], Radius=0.05, Life=[0.35, 0.5], Speed=[0.5, 1.1],
                 Size=[0.09, 0.16], Spin=[-400, 400], Colour='#FFD23B', OtherColour='#FFFFFF')
    write_effect('PoseGlints', SPARK, 6, [0, HAND_DISTANCE, 0], Radius=0.14, Life=[0.4, 0.7], Speed=[0.1, 0.3],
                 Size=[0.12, 0.24], Colour='#FFF0A0', OtherColour='#FFFFFF')
    write_effect('PoseDrops', BALL, 5, [0, 0.3, 0], Radius=0.2, Life=[0.35, 0.5], Speed=[0.7, 1.2],
                 Size=[0.05, 0.08], Stretch=0.04, Gravity=4, Colour='#6CCBFF')
    write_effect('PoseDust', SMOKE, 12, Radius=0.22, Life=[0.35, 0.55], Speed=[0.4, 0.9],
                 Size=[0.2, 0.34], Drag=3, Colour='#F4EEE2D0', fade=0.2)


def effect_events(name, bone, *seconds):
    return [dict(time=time, call='Effect', text=bone, object=FOLDER + name) for time in seconds]


# For each pastime, the effects that appear during its clip, with their bones and times in seconds.
PASTIMES = dict(
    jog=effect_events('PoseDrops', 'Head', 0.9, 1.6, 2.2),
    box=effect_events('PoseStars', 'Forearm_L', 0.7, 1.12) + effect_events('PoseStars', 'Forearm_R', 1.65, 2.1),
    flex=[each for hand in HANDS for each in effect_events('PoseGlints', hand, 0.7, 1.6)],
    clap=effect_events('PoseStars', 'Forearm_L', 0.7, 1.1, 1.5, 1.9))


def clip_events(pastime):
    """Returns the events that trigger the effects, by clip."""
    landing = effect_events('PoseDust', '', 0.95)
    cheer = [each for hand in HANDS for each in effect_events('PoseStars', hand, 1.1)]
    greeting = effect_events('PoseGlints', 'Forearm_R', 0.5)
    return dict(Greeting1=dict(events=greeting), Greeting1W=dict(events=greeting),
                Idle2=dict(events=PASTIMES[pastime]), Idle2W=dict(events=PASTIMES[pastime]),
                Change=dict(events=landing + cheer), ChangeW=dict(events=cheer))
