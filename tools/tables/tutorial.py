"""The steps of the tutorial, and its dialogs. For what each kind of step does, see game/tutorial/TutorialRow.h.

A step that waits for a place on the track sets its own TID: the track's plan has a gate with that number. Every lesson
pauses the race, so that no gate is passed while an earlier step runs."""
import enum

from writer import table

Kind = enum.IntEnum('Kind', 'Touch Explanation Wait Trigger CallFunction WaitCheckingEvent DisabelButton')
Box = enum.IntEnum('Box', 'Portrait Plain Finish SpeedPad ItemBox')
CLICK, PRESS = 1, 2

# Where a step can start: a menu's view id, or a state of the race.
ANYWHERE, LOBBY, GARAGE, SHOP = (dict(ModeType=view) for view in range(4))
COUNTDOWN, RACING, AT_GOAL = (dict(ModeType=10, SubModeType=state) for state in (3, 4, 5))
PAUSED = dict(RACING, IsPause='true')

# Positions of a dialog box, as fractions of the screen from its top left corner.
HIGH, MIDDLE, LOW = '0.5;0.27', '0.5;0.5', '0.5;0.8'

HUD = 'Default/@UIIngame/'
BACK = 'Default/TaskBarUI/Back'
dialog_lines = []


def dialog(box, place, *texts):
    """Adds a dialog, and returns the TID of its first line."""
    group = dialog_lines[-1]['GroupID'] + 1 if dialog_lines else 1
    for step, text in enumerate(texts, 1):
        dialog_lines.append(dict(TID=group * 10 + step, GroupID=group, GroupStep=step, Type=int(box),
                                 TextKey='Tutorial_' + text, Position=place))
    return group * 10 + 1


def say(where, *texts, box=Box.Portrait, place=HIGH, look_at=None):
    shown = dict(TargetPath=look_at, HelpPrefabName='Help_Frame') if look_at else {}
    return dict(where, PlayType=Kind.Explanation, DescriptionTID=dialog(box, place, *texts), **shown)


def touch(where, touch_type, **targets):
    """Each target is passed under the name of its help panel."""
    return dict(where, PlayType=Kind.Touch, TouchType=touch_type, TargetPath=';'.join(targets.values()),
                HelpPrefabName=';'.join('Help_' + name for name in targets))


def press(**buttons):
    return touch(PAUSED, PRESS, **{name: HUD + button for name, button in buttons.items()})


def after(function, lesson):
    """Starts the lesson when the game function has finished."""
    return dict(lesson, FunctionName='FunEvent' + function)


def click(where, **targets):
    return touch(where, CLICK, **targets)


def call(where, function):
    return dict(where, PlayType=Kind.CallFunction, FunctionName='FunEvent' + function)


def wait(where, seconds):
    return dict(where, PlayType=Kind.Wait, Value=seconds)


def wait_for_report(where, function=None):
    return dict(where, PlayType=Kind.WaitCheckingEvent, FunctionName='FunEvent' + function if function else 'null')


def at_gate(tid, step):
    return dict(step, TID=tid, PlayType=Kind.Trigger, Value=int(step['PlayType']))


def without_options():
    return dict(COUNTDOWN, PlayType=Kind.DisabelButton, TargetPath=HUD + 'Pad/Option')


WAIT_FOR_ITEM_BUTTON = wait(PAUSED, 0.6)  # an item's button ignores presses for the first half second

SPEED = [
    say(LOBBY, 'Welcome', 'FirstLap', place=LOW),
    call(ANYWHERE, 'LoadSpeedModeScene'),
    without_options(),
    wait_for_report(COUNTDOWN),
    call(PAUSED, 'StartBooster'),
    say(PAUSED, 'Start', look_at=HUD + 'StartBooster'),
    press(Start='StartBooster'),
    at_gate(10211, say(PAUSED, 'Bends', box=Box.Plain)),
    press(Left='SteerLeft'),
    at_gate(10212, press(Right='SteerRight')),
    at_gate(10213, say(PAUSED, 'Drift')),
    after('GatherSpeed', press(Frame='SteerLeft', Drift='DriftButtons')),
    call(RACING, 'DriftLeft'),  # drifts even if the player didn't hold both buttons at once
    at_gate(10214, call(PAUSED, 'MomentBooster')),
    say(PAUSED, 'Moment', look_at=HUD + 'Moment'),
    press(Moment='Moment'),
    at_gate(10216, say(PAUSED, 'Gauge', look_at=HUD + 'Gauge')),
    call(PAUSED, 'DriftGauge'),
    press(Nitro='Nitro'),
    # Don't renumber this step: for 10215, the game keeps the road visible behind the dialog box.
    at_gate(10215, say(PAUSED, 'SpeedPad', box=Box.SpeedPad, place=LOW)),
    at_gate(10217, say(PAUSED, 'Reset', place=MIDDLE, look_at=HUD + 'Reset')),
    press(Reset='Reset'),
    wait(RACING, 3),  # until the kart stops blinking
    say(PAUSED, 'ToTheGoal', box=Box.Plain),
    say(AT_GOAL, 'SpeedDone', box=Box.Finish),
]

ITEMS = [
    say(ANYWHERE, 'Items', place=LOW),
    call(ANYWHERE, 'LoadItemModeScene'),
    without_options(),
    at_gate(20211, say(PAUSED, 'ItemBox', box=Box.ItemBox, place=LOW)),
    wait_for_report(RACING, 'SetItemBooster'),
    WAIT_FOR_ITEM_BUTTON,
    say(PAUSED, 'Booster', look_at=HUD + 'Item1'),
    press(Item='Item1'),
    wait(RACING, 1.5),
    call(RACING, 'ComeFree'),  # a player who was just reset can't use the shield yet
    call(PAUSED, 'SetItemGuard'),
    WAIT_FOR_ITEM_BUTTON,
    say(PAUSED, 'Guard', look_at=HUD + 'Item1'),
    press(Item='Item1'),
    wait(RACING, 0.3),
    call(RACING, 'Thunder'),
    wait(RACING, 2.5),
    call(RACING, 'ComeFree'),
    say(PAUSED, 'Blocked', 'Skill'),
    press(Skill='Skill1'),
    wait(RACING, 2),
    say(PAUSED, 'FreeDriving', box=Box.Plain),
    say(AT_GOAL, 'ItemsDone', box=Box.Finish),
    call(ANYWHERE, 'LoadLobbyScene'),
    wait_for_report(ANYWHERE),  # waits until the lobby is open
    wait(GARAGE, 0),
    after('LeaveInSight', click(LOBBY, News='Default/WebViewPopupUI/Close')),
]

MENUS = [
    say(LOBBY, 'Tour', place=LOW),
    say(LOBBY, 'Gold', place=MIDDLE, look_at='Default/TaskBarUI/Gold'),
    click(LOBBY, Garage='Default/LobbyMenuUI/Garage'),
    say(GARAGE, 'Garage', place=MIDDLE),
    click(GARAGE, Kart='Default/MyRoomMenuUI/Cards/Card'),
    say(GARAGE, 'Stats', place=LOW, look_at='Default/MyRoomMenuUI/StatPlace'),
    click(GARAGE, Back=BACK),
    click(LOBBY, Chests='Default/LobbyMenuUI/Chests'),
    say(ANYWHERE, 'Chests', place=LOW),  # ANYWHERE, because the chest menu has no view id
    click(ANYWHERE, Back=BACK),
    click(LOBBY, Shop='Default/LobbyMenuUI/Shop'),
    say(SHOP, 'Shop', place=LOW),
    click(SHOP, Back=BACK),
    click(LOBBY, Play='Default/LobbyMenuUI/Play'),
    wait(ANYWHERE, 0.6),
    say(ANYWHERE, 'Modes', 'TimeAttack', place=MIDDLE),
]

STEP_DEFAULTS = dict(IsPause='false', TargetPath='null', HelpPrefabName='null', FunctionName='null')


def write():
    table('cs_tutorialTable',
          [{**STEP_DEFAULTS, 'TID': group * 10000 + number, 'GroupID': group, 'Step': number, **step,
            'PlayType': int(step['PlayType'])}
           for group, steps in enumerate([SPEED, ITEMS, MENUS], 1) for number, step in enumerate(steps, 1)])
    table('cs_ScenarioDialogBoxTable', dialog_lines)
