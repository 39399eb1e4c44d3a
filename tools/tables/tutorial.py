"""The steps of the tutorial, and its dialogs. For what each kind of step does, see game/tutorial/TutorialRow.h.

A step that waits for a place on the track sets its own TID: the track's plan has a gate with that number. Lessons
pause the race, so that no gate is passed while an earlier step runs. Steps that don't pause must end before the next
gate."""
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
UPPER_PLACE, MIDDLE_PLACE, LOWER_PLACE = '0.5;0.27', '0.5;0.5', '0.5;0.8'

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


def say(where, *texts, box=Box.Portrait, place=UPPER_PLACE, highlight=None):
    shown = dict(TargetPath=highlight, HelpPrefabName='Help_Frame') if highlight else {}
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


def start_at_trigger(tid, step):
    return dict(step, TID=tid, PlayType=Kind.Trigger, Value=int(step['PlayType']))


def without_options():
    return dict(COUNTDOWN, PlayType=Kind.DisabelButton, TargetPath=HUD + 'Pad/Option')


WAIT_FOR_ITEM_BUTTON = wait(PAUSED, 0.6)  # an item's button ignores presses for the first half second

SPEED = [
    say(LOBBY, 'Welcome', 'FirstLap', place=LOWER_PLACE),
    call(ANYWHERE, 'LoadSpeedModeScene'),
    without_options(),
    wait_for_report(COUNTDOWN),
    call(PAUSED, 'StartBooster'),
    say(PAUSED, 'Start', highlight=HUD + 'StartBooster'),
    press(Start='StartBooster'),
    start_at_trigger(10211, say(PAUSED, 'Bends', box=Box.Plain)),
    press(Left='SteerLeft'),
    start_at_trigger(10212, press(Right='SteerRight')),
    start_at_trigger(10213, say(PAUSED, 'Drift')),
    after('GatherSpeed', press(Frame='SteerLeft', Drift='DriftButtons')),
    call(RACING, 'DriftLeft'),  # drifts even if the player didn't hold both buttons at once
    start_at_trigger(10214, call(PAUSED, 'MomentBooster')),
    say(PAUSED, 'Moment', highlight=HUD + 'Moment'),
    press(Moment='Moment'),
    start_at_trigger(10216, say(PAUSED, 'Gauge', highlight=HUD + 'Gauge')),
    call(PAUSED, 'DriftGauge'),
    press(Nitro='Nitro'),
    # Don't renumber this step: for 10215, the game keeps the road visible behind the dialog box.
    start_at_trigger(10215, say(PAUSED, 'SpeedPad', box=Box.SpeedPad, place=LOWER_PLACE)),
    start_at_trigger(10217, say(PAUSED, 'Reset', place=MIDDLE_PLACE, highlight=HUD + 'Reset')),
    press(Reset='Reset'),
    wait(RACING, 3),  # until the kart stops blinking
    say(PAUSED, 'ToTheGoal', box=Box.Plain),
    say(AT_GOAL, 'SpeedDone', box=Box.Finish),
]

ITEMS = [
    say(ANYWHERE, 'Items', place=LOWER_PLACE),
    call(ANYWHERE, 'LoadItemModeScene'),
    without_options(),
    start_at_trigger(20211, say(PAUSED, 'ItemBox', box=Box.ItemBox, place=LOWER_PLACE)),
    wait_for_report(RACING, 'SetItemBooster'),
    WAIT_FOR_ITEM_BUTTON,
    say(PAUSED, 'Booster', highlight=HUD + 'Item1'),
    press(Item='Item1'),
    wait(RACING, 1.5),
    call(RACING, 'ComeFree'),  # a player who was just reset can't use the shield yet
    call(PAUSED, 'SetItemGuard'),
    WAIT_FOR_ITEM_BUTTON,
    say(PAUSED, 'Guard', highlight=HUD + 'Item1'),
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
]

# Also starts in the lobby, if the player closed the game during the tour. The lobby then opens the reward again.
MENU_TOUR = [
    wait_for_report(ANYWHERE),  # waits until the lobby opens the reward
    wait(GARAGE, 0),
    after('LeaveInSight', click(LOBBY, News='Default/WebViewPopupUI/Close')),
    say(LOBBY, 'Tour', place=LOWER_PLACE),
    say(LOBBY, 'Gold', place=MIDDLE_PLACE, highlight='Default/TaskBarUI/Gold'),
    click(LOBBY, Garage='Default/LobbyMenuUI/Garage'),
    say(GARAGE, 'Garage', place=MIDDLE_PLACE),
    click(GARAGE, Kart='Default/MyRoomMenuUI/Cards/Card'),
    say(GARAGE, 'Stats', place=LOWER_PLACE, highlight='Default/MyRoomMenuUI/StatPlace'),
    click(GARAGE, Back=BACK),
    click(LOBBY, Chests='Default/LobbyMenuUI/Chests'),
    say(ANYWHERE, 'Chests', place=LOWER_PLACE),  # ANYWHERE, because the chest menu has no view id
    click(ANYWHERE, Back=BACK),
    click(LOBBY, Shop='Default/LobbyMenuUI/Shop'),
    say(SHOP, 'Shop', place=LOWER_PLACE),
    click(SHOP, Back=BACK),
    click(LOBBY, Play='Default/LobbyMenuUI/Play'),
    wait(ANYWHERE, 0.6),
    say(ANYWHERE, 'Modes', 'TimeAttack', place=MIDDLE_PLACE),
]

STEP_DEFAULTS = dict(IsPause='false', TargetPath='null', HelpPrefabName='null', FunctionName='null')


def write():
    table('cs_tutorialTable',
          [{**STEP_DEFAULTS, 'TID': group * 10000 + number, 'GroupID': group, 'Step': number, **step,
            'PlayType': int(step['PlayType'])}
           for group, steps in enumerate([SPEED, ITEMS, MENU_TOUR], 1) for number, step in enumerate(steps, 1)])
    table('cs_ScenarioDialogBoxTable', dialog_lines)
