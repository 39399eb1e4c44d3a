"""The sound effects, under the names that the game uses."""
import numpy as np

from synth import (clatter, envelope, gaussian, hertz, mix, noise, pluck, sample_times, save, sweep,
                   thump, tone, tune, wind)


def motor(seconds, revolutions, growl, brightness):
    """A small engine. Every partial has a whole number of periods, so that the sound loops."""
    t = sample_times(seconds)
    wave = 0
    for k in range(1, 60):
        frequency = round(revolutions * k / 2 * seconds) / seconds
        strength = (1 if k % 2 == 0 else growl) / k**0.75
        chest, throat = gaussian(frequency, 240, 110), gaussian(frequency, 900, 350)
        strength *= 1 + 2.2 * chest + 1.4 * brightness * throat
        wave = wave + strength * np.sin(2 * np.pi * frequency * t + 0.7 * k * k)
    wave = np.tanh(1.5 * wave / np.abs(wave).max()) * waver(seconds, 11, 0.1)
    rattle = noise(seconds, (1500, 900)) * waver(seconds, revolutions, 0.6)
    return wave + 0.03 * brightness * rattle


def waver(seconds, beats, depth):
    """Varies the volume in a whole number of periods, so that loops close."""
    return 1 + depth * np.sin(2 * np.pi * beats * sample_times(seconds) / seconds)


def engine():
    save('ENGINE', lambda: motor(1.0, 55, 0.45, 1.0), loop=True)
    save('ENGINE_IDLE', idling, 0.8)
    revving = np.tanh(2 * sum(tone(k * sweep(50, 130, 0.9, 0.7), 0.9) / k for k in range(1, 9)))
    save('ACCEL', revving * envelope(0.9, 0.05, 0.6), 0.7)


def idling():
    """The idling engine. The game restarts this sound a frame after it ends, quietly at first, and
    then turns it up. To compensate, the sound starts loud and gets quieter. It also chugs, which
    hides the short pause at each restart."""
    t = sample_times(0.99)
    chugs = np.sin(np.pi * 11 * t / 0.99)**2 / (1 - 0.625 * np.exp(-t))
    return motor(1.0, 44, 0.7, 0.5)[:len(t)] * chugs


def boost(seconds, strength):
    """A kick, a roar that opens and closes, and a rising whistle."""
    pitch = 500 + 2600 * gaussian(sample_times(seconds), 0.22 * seconds, 0.25 * seconds)
    roar = wind(pitch, 500, seconds) * envelope(seconds, 0.04, 0.35 * seconds)
    whistle = tone(sweep(300, 900 * strength, seconds, 0.5), seconds)
    whistle *= envelope(seconds, 0.1, 0.3 * seconds)
    whole = mix(seconds, [(0, 0.9 * thump(320, 60, 0.5)), (0, roar), (0, 0.3 * whistle)])
    return np.tanh(2.5 * whole / np.abs(whole).max())


def skid():
    """Skidding tyres. The game starts each sound a frame after the previous one ends, and the pause
    sounds like one of the tyres' stutters."""
    squeal = noise(0.3, (1050, 60), (1580, 90, 0.7), (2300, 160, 0.35), (3000, 2500, 0.05))
    return squeal * np.abs(np.sin(np.pi * 5 * sample_times(0.3) / 0.3))**0.7


def drift_up():
    chirp = wind(sweep(700, 2600, 0.3), 300, 0.3) * envelope(0.3, 0.02, 0.1)
    return mix(0.6, [(0, 0.5 * chirp), (0.03, pluck(79, 0.3, 0.08)), (0.11, pluck(86, 0.45, 0.12))])


def slipstream():
    rush = wind(sweep(500, 2500, 0.8), 400, 0.8) * envelope(0.8, 0.1, 0.3)
    return mix(0.9, [(0, rush), (0.3, 0.6 * pluck(84))])


def reset():
    back = wind(sweep(300, 1800, 0.6), 300, 0.6) * (sample_times(0.6) / 0.6)**2
    return mix(0.9, [(0, 0.7 * back), (0.55, pluck(76, 0.3)), (0.62, pluck(83, 0.28))])


def driving():
    save('BOOSTER', lambda: boost(1.5, 1.2))
    save('BOOSTER_SHORT', lambda: boost(0.9, 1.0))
    save('BOOSTER_START', lambda: boost(1.3, 1.5))
    save('NITRO', lambda: boost(1.6, 1.1), 0.35)    # plays together with the sound of a boost
    save('NITRO_UP', lambda: boost(1.6, 1.5))
    save('DRIFT', skid, 0.7)
    save('DRIFTUP', drift_up, 0.7)
    save('GAUGE_GET', tune((76, 81, 88), 0.06, 0.14, 0.8), 0.7)
    save('TRIGGER_TURN', lambda: wind(sweep(900, 400, 0.5), 250, 0.5) * envelope(0.5, 0.05, 0.2), 0.6)
    save('SLIPSTREAM_GET', slipstream)
    save('SLIPSTREAM_AREA', lambda: wind(600 * waver(2.0, 2, 0.3), 220, 2.0), 0.5, loop=True)
    save('RESET', reset, 0.7)
    horn = np.tanh(3 * tone(hertz(67), 0.45)) + np.tanh(3 * tone(hertz(71), 0.45))
    save('HORN_DEFAULT', horn * envelope(0.45, 0.01, 1.5), 0.6)


def crash():
    metal = clatter(2400, 900, 0.2, 0.03)
    blow = mix(0.5, [(0, thump(210, 55)), (0, 3 * clatter(900, 700)), (0.05, 1.5 * metal)])
    return np.tanh(3 * blow)


def crash_into_things():
    wood = clatter(1500, 500, 0.25, 0.04)
    return mix(0.5, [(0, thump(300, 90, 0.3, 0.08)), (0, wood),
                     (0.09, 0.5 * thump(420, 160, 0.2, 0.05))])


def bumps():
    save('CRASH', crash, 0.5)
    save('CRASHOBJECT', crash_into_things)
    save('ROAD_BLOCK_01', lambda: noise(1.0, (140, 90)) * waver(1.0, 14, 0.7), 0.6, loop=True)
    save('ROAD_SAND_01', lambda: noise(1.0, (2200, 1500)) * waver(1.0, 9, 0.2), 0.5, loop=True)


# Short tunes for events: (notes, seconds between them).
TUNES = dict(
    SYSV_INGAME_COUNT2=((71,), 0),
    SYSV_INGAME_COUNT1=((73,), 0),
    RETIRECOUNT=((64,), 0),
    FINALLAP=((76, 76, 76, 83), 0.11),
    SYSV_INGAME_2LAP=((72, 76, 79), 0.1),
    SYSV_INGAME_FINALLAP=((72, 72, 76, 79, 84), 0.1),
    LAPGOLDBONUS=((83, 88, 95), 0.07),
    SYSV_INGAME_GOAL=((67, 72, 76, (79, 84), None, 76, (79, 84, 88)), 0.13),
    SYSV_INGAME_WINNER=((72, 72, 72, 76, 79, 84), 0.11),
    SYSV_INGAME_RACEOVER=((76, 72, 69, 65), 0.16),
    SYSV_INGAME_RETIRE=((69, 65, 62), 0.2),
    SYSV_INGAME_RESULT_1ST=((72, 76, 79, (76, 84, 88)), 0.13),
    SYSV_INGAME_RESULT_2ND=((72, 76, (79, 84)), 0.13),
    SYSV_INGAME_RESULT_3RD=((72, (76, 79)), 0.14),
    SYSV_INGAME_RESULT_4TH=((72, 74), 0.15),
    SYSV_INGAME_RESULT_RETIRE=((69, 65, 62), 0.18),
    SYSV_INGAME_RESULT_WIN=((67, 72, 76, (79, 84)), 0.12),
    SYSV_INGAME_RESULT_LOSE=((67, 66, 65, 64), 0.18),
    SYSV_INGAME_LEVELUP=((72, 77, 81, 84, 89), 0.08),
    SYSV_INGAME_PASSIVE=((79, 84), 0.08),
    SYSV_INGAME_MAXSPEED_UP=((72, 79, 84), 0.07),
    SYSV_INGAME_TURBO_UP=((74, 81, 86), 0.07),
    SYSV_INGAME_ACCEL_UP=((76, 83, 88), 0.07),
    SYSV_INGAME_SLIPSTREAM=((81, 79, 84), 0.07),
    SYSV_INGAME_LASTSPURT=((79, 79, 84, 86, 88), 0.07),
    SYSV_INGAME_STARTBOOSTER=((72, 79, 88), 0.07),
    SYSV_INGAME_STARTBOOSTER_NICE=((72, 79, 84, 91), 0.07),
    SYSV_INGAME_SHOTBOOSTER=((79, 88), 0.07),
    SYSV_INGAME_LAPBOOSTER=((76, 84, 91), 0.07),
    SYSV_INGAME_GAUGE_UP=((81, 85), 0.07),
    LEVELUP=((72, 76, 79, 84), 0.08),
    RESULT_LEVELUP=((72, 76, 79, 84, 88), 0.09),
    ITEM_GET=((76, 79, 84, 88), 0.065),
    ITEM_ENTER=((84, 91), 0.06),
    ITEM_READY=((79, 83), 0.08),
    ITEM_USE=((83, 76), 0.05),
    ITEM_ATTACKED=((70, 76, 70, 76), 0.09),
    REWARD_BOX_GET=((79, 84, 88, 91), 0.07),
    UI_SMALL=((88,), 0),
    SHOW_PASSIVE_ICON=((81, 88), 0.05),
    PASSIVE_ICON_IN=((84,), 0),
    PASSIVE_EFFECT=((79, 86, 91), 0.06),
    LASTSPURT_ICON=((84, 84, 91), 0.06),
    STAT_EFFECT=((76, 88), 0.06),
    ACTIVE_ICON_IN=((86,), 0),
    ACTIVE_USE=((74, 81, 86), 0.05),
    TYPING=((96,), 0),
    TU_DRIVINGSCHOOL=((72, 79, 76, 84), 0.12),
    TU_POPUPTITLE=((76, 84), 0.08),
    TU_POPUP=((79, 83), 0.06),
    TU_POPUPIMG=((81, 86), 0.06),
    TU_FINGER=((91,), 0),
    TU_TOUCH=((88, 93), 0.04),
)


def beep(chord, seconds):
    """The tones of the start lights: even and clear, not plucked."""
    wave = sum(
        np.tanh(1.5 * tone(hertz(note), seconds)) + 0.2 * tone(hertz(note + 12), seconds)
        for note in chord)
    t = sample_times(seconds)
    return wave * np.minimum(1, t / 0.005) * np.minimum(1, (1 - t / seconds) / 0.25)


def tunes():
    save('START_SIGNAL', beep((69,), 0.4), 0.7)
    save('START_RACE', beep((81, 85, 88), 1.0), 0.7)
    for name, (notes, step) in TUNES.items():
        short = name in ('TYPING', 'UI_SMALL', 'TU_FINGER', 'PASSIVE_ICON_IN', 'ACTIVE_ICON_IN')
        if short:
            save(name, tune(notes, step, 0.04, last=0.2), 0.5)
        else:
            save(name, tune(notes, step, 0.16, last=0.8 if step else 0.6), 0.75)


# For each item, the note on which its sounds are based, and the events that have a sound. The last
# word of an event's name selects the kind of sound; UP marks the upgraded item.
ITEMS = dict(
    BANANA=(74, 'ING PRESS UP_USE USE'),
    DRAGON=(62, 'ROAR RETURN USE'),
    GODGUARD=(76, 'END ING SUCCESS_HAMMER SUCCESS_TURTLES'),
    GUARD=(72, 'USE END ING UP'),
    HAMMER=(57, 'FLY ING UP_FLY UP_ING UP_USE USE'),
    ICEBALL=(88, 'BOMB BREAK ING ING_CRASH ROLLING_HIT UP_BREAK UP_CRASH '
             'UP_FREEZE_HIT UP_ING UP_USE UP_WARNING USE'),
    MISSILE=(69, 'EXPLOSION FLY_WARNING FIRE ROAR TARGET UP_EXPLOSION UP_TARGET'),
    MISSLE=(69, 'FIRE UP_FIRE WARNNING'),
    GOLDENBOMB=(79, 'BOMB USE'),
    PIGSHIELD=(67, 'OVER USE LOOP'),
    DAEGYO_BOOSTER=(71, 'USE'),
    CLOUD_BOOSTER=(77, 'OVER USE'),
    SOGYO=(74, 'INCRESE_UP'),
    PAINT=(65, 'UP_ING UP_USE USE'),
    THUNDERBOLT=(81, 'FLY ING UP_FLY UP_USE USE'),
    TURTLES=(60, 'FLY ING RETURN UP_FLY UP_ING UP_LINK UP_RETURN UP_USE USE'),
    WARP=(83, 'OPEN PASS USE'),
    WIPER=(78, 'USE'),
    MAGNETICFIEID=(64, 'ING'),
    BALLON=(80, 'USE END BOOM'),
    SKULL_BOMB=(55, 'USE'),
)
OTHER_NAMES = dict(GUARD_USE='GUARD', MAGNETICFIEID_ING='MAGNETICFIEID', BALLON_USE='BALLON',
                   DRAGON_ROAR='DRAGON_FLY', MISSILE_ROAR='MISSILE_ON_FIRE')
# Lengths in seconds of sounds that accompany an effect. Each plays once and is cut off when its
# effect ends, so it must be slightly longer than the effect can last.
EFFECT_SOUND_SECONDS = dict(BANANA_ING=3.1, DRAGON_FLY=4.2, GODGUARD_ING=5.2, GUARD_ING=4.2, MAGNETICFIEID=2.2,
                            MISSILE_ON_FIRE=3.5, PIGSHIELD_LOOP=5.2, THUNDERBOLT_ING=2.6, TURTLES_ING=2.1,
                            TURTLES_UP_ING=3.1)


def launch(note, strong):
    whoosh = wind(sweep(500, 2400, 0.5), 350, 0.5) * envelope(0.5, 0.03, 0.15)
    chime = tune((note, note + 7, note + 12) if strong else (note, note + 7), 0.08)
    return mix(1.0, [(0, 0.8 * whoosh), (0.02, chime)])


def flight(note, strong):
    """A sound that approaches and passes."""
    t = sample_times(1.2)
    passing = wind(2 * hertz(note) * (1.15 - 0.25 * t), 260, 1.2) * gaussian(t, 0.6, 0.35)
    return mix(1.2, [(0, passing), (0.3, 0.4 * pluck(note + 12, 0.8))]) if strong else passing


def hum(note, strong, seconds=1.0):
    frequency = hertz(note - 24)
    wave = sum(tone(frequency * k, seconds) / k for k in (1, 2, 3, 5))
    breath = 0.3 * noise(seconds, (frequency * 8, 200))
    swell = waver(seconds, (12 if strong else 7) * seconds, 0.4)
    return (wave * swell + breath) * envelope(seconds, 0.05, np.inf)


def roar(note, strong, seconds=1.0):
    """Rushing air, or fire."""
    pitch = 2 * hertz(note) * waver(seconds, 3 * seconds, 0.15)
    return wind(pitch, 260, seconds) * envelope(seconds, 0.15, np.inf)


def ending(note, strong):
    return tune((note + 7, note + 3, note), 0.07, 0.12)


def impact(note, strong):
    """A blow with much noise above 300 Hz, because small speakers can't reproduce lower sounds."""
    size = 0.9 if strong else 0.6
    blow = mix(size + 0.3, [(0, 1.2 * thump(hertz(note - 12), 45, size, 0.2 * size)),
                            (0, 3 * clatter(700, 600, size, 0.15 * size)),
                            (0.02, 0.5 * clatter(hertz(note) * 3, 900, 0.3, 0.05))])
    return np.tanh(3 * blow)


def alarm(note, strong):
    return tune((note + 12, None) * (3 if strong else 2), 0.07, 0.05, 0.9, 0.3)


SOUND_BY_WORD = {
    word: sound
    for sound, words in (
        (launch, 'USE FIRE OPEN PASS UP'),
        (flight, 'FLY'),
        (hum, 'ING LOOP'),
        (roar, 'ROAR'),
        (ending, 'END OVER RETURN'),
        (impact, 'BOMB BREAK CRASH HIT EXPLOSION PRESS BOOM HAMMER TURTLES'),
        (alarm, 'WARNING WARNNING TARGET LINK'),
    ) for word in words.split()
}


def items():
    for item, (note, moments) in ITEMS.items():
        for moment in moments.split():
            words = moment.split('_')
            make_sound = SOUND_BY_WORD[words[-1]]
            name = OTHER_NAMES.get(f'{item}_{moment}', f'{item}_{moment}')
            if name in EFFECT_SOUND_SECONDS:
                save(name, lambda: make_sound(note, 'UP' in words, EFFECT_SOUND_SECONDS[name]), 0.45)
            else:
                save(name, lambda: make_sound(note, 'UP' in words), 0.7)


def make():
    engine()
    driving()
    bumps()
    tunes()
    items()
