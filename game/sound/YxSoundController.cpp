/*
 * Plays the race's effects through one audio source per SOUND_FX, follows the local car with the
 * engine sounds, and passes music on to YxInGame_BGM_Controll. OnCreate registers the controller
 * as the game's RaceSound and loads clips in advance; GetSoundFx loads the remaining ones when
 * they are first asked for. The PlaySoundFx functions and the crashes get their source from
 * SourceToPlay, which respects the player's effect setting. In each frame, the engine sounds are
 * either updated or stopped.
 */
#include "game/sound/YxSoundController.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/GameConstants.h"
#include "game/settings/HbSettingManager.h"
#include "game/sound/HbMobileBGM.h"
#include "game/sound/SoundParts.h"
#include "game/sound/YxInGame_BGM_Controll.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(YxSoundController, m_PitchEngineMin, m_PitchEngineMax, m_VolumeCrashMin, m_VolumeCrashMax,
         m_VolumeCrashObjectMin, m_VolumeCrashObjectMax, JoinCamera, StopLater, PlayLater)

namespace
{
constexpr float EffectVolume = YxGameGlobals::m_SoundVolmn_EFF;
constexpr float EngineVolume = EffectVolume / 2;
constexpr float FullVolume = 1;
constexpr SOUND_FX RoadNoises[] = {SOUND_FX::ROAD_BLOCK_01, SOUND_FX::ROAD_SAND_01};

// Team races load these sounds only when they are first used.
bool LoadsOnFirstUseInTeamMode(SOUND_FX sound)
{
    using enum SOUND_FX;
    // Compares positions in the enum, so inserting or moving a SOUND_FX value can change which
    // sounds are loaded late.
    const auto isIn = [&](SOUND_FX first, SOUND_FX last)
    { return sound >= first && sound <= last; };
    return isIn(ITEM_ENTER, ITEM_USE) || isIn(BANANA_ING, MISSLE_WARNNING) ||
           isIn(PAINT_UP_ING, WIPER_USE) || isIn(MAGNETICFIEID, REWARD_BOX_GET);
}

void PlayWithVolume(AudioSource* source, float volume)
{
    // Callers pass on the result of SourceToPlay, which is null if the sound isn't to be heard.
    if (!source)
        return;
    source->Stop();    // before SetVolume, so that the old sound fades out at its old volume
    source->SetVolume(volume);
    source->Play();
}
}    // namespace

// --- life ---

void YxSoundController::OnCreate()
{
    YxGameGlobals::Use(this);
    CreateFxSound();
}

Routine YxSoundController::JoinCamera()
{
    // AttachToRaceCamera does nothing without a camera. Waiting until the end of the frame lets it
    // find one that is created during this frame.
    co_await EndOfFrame();
    AttachToRaceCamera(Object());
}

void YxSoundController::OnDestroy()
{
    // Another controller may have registered since, and its registration has to survive the end of
    // this one.
    if (&YxGameGlobals::Sound() == this)
        YxGameGlobals::Use(static_cast<RaceSound*>(nullptr));
}

// --- sources ---

void YxSoundController::CreateFxSound()
{
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // Without a game master, nothing is loaded in advance and each sound is loaded at its first
    // use.
    if (!master)
        return;
    for (int number = int(SOUND_FX::NONE) + 1; number < int(SOUND_FX::END); ++number)
    {
        const auto sound = SOUND_FX(number);
        if (master->IsTeamMode() && LoadsOnFirstUseInTeamMode(sound))
            continue;
        // A sound whose clip isn't found gets no source here, so GetSoundFx tries again when the
        // sound is needed.
        if (auto clip =
                ResourceLoader::Load<Sound>(EnumName(sound), GameConstants::Sound::BundleID))
            AddSoundFx(sound, std::move(clip));
    }
}

AudioSource* YxSoundController::GetSoundFx(SOUND_FX sound)
{
    const auto known = m_DicSoundFx.find(sound);
    return known != m_DicSoundFx.end() ? known->second.Get() : LoadFxSound(sound);
}

AudioSource* YxSoundController::LoadFxSound(SOUND_FX sound)
{
    // END gets no source. Other values get one even if their clip is missing, which is why code
    // that asks for a fixed sound, such as UpdateEngineSound, uses the result without a check. The
    // source is remembered, so a missing clip isn't looked for again.
    if (sound == SOUND_FX::END)
        return nullptr;
    const bool hasClip = sound != SOUND_FX::NONE;
    return &AddSoundFx(sound, hasClip ? ResourceLoader::Load<Sound>(EnumName(sound)) : nullptr);
}

AudioSource& YxSoundController::AddSoundFx(SOUND_FX sound, std::shared_ptr<Sound> clip)
{
    AudioSource& source = AddAudioSource(Object(), std::move(clip), FullVolume);
    m_DicSoundFx[sound] = source;
    return source;
}

// --- effects ---

AudioSource* YxSoundController::SourceToPlay(SOUND_FX sound)
{
    // Checks the setting before GetSoundFx, so that effects that are switched off aren't loaded
    // just to stay silent.
    const bool isWanted = sound != SOUND_FX::NONE && HbSettingManager::Get().EFFECT.IsOn();
    return isWanted ? GetSoundFx(sound) : nullptr;
}

void YxSoundController::PlayUnlessPlaying(SOUND_FX sound, float volume)
{
    // The volume applies only if the sound is started here; one that is already playing keeps its
    // own.
    if (AudioSource* const source = SourceToPlay(sound); source && !source->IsPlaying())
        PlayWithVolume(source, volume);
}

void YxSoundController::PlaySoundFx(SOUND_FX sound)
{
    PlayWithVolume(SourceToPlay(sound), EffectVolume);
}

void YxSoundController::PlaySoundFx(SOUND_FX sound, float seconds)
{
    PlaySoundFx(sound);
    StopAfter(sound, seconds);
}

void YxSoundController::PlaySoundFxLoop(SOUND_FX sound)
{
    // Looping is set before the sound starts. It then plays until StopSoundFx is called.
    if (AudioSource* const source = SourceToPlay(sound))
        source->SetLoop(true);
    PlaySoundFx(sound);
}

void YxSoundController::PlaySoundFxCheck(SOUND_FX sound)
{
    PlayUnlessPlaying(sound, EffectVolume);
}

void YxSoundController::PlaySoundFxCheckDuration(SOUND_FX sound, float seconds)
{
    PlaySoundFxCheck(sound);
    // Runs even if the sound was already playing, so repeated calls prolong it. Calls for 2
    // seconds at 0 and at 1 second stop the sound at 3 seconds.
    StopAfter(sound, seconds);
}

void YxSoundController::PlaySoundFxDelayed(SOUND_FX sound, float seconds)
{
    Start(&YxSoundController::PlayLater, sound, seconds);
}

void YxSoundController::PlaySoundFxOnTutorial(SOUND_FX sound)
{
    // PauseSoundOnTutorial mutes the sources, so a sound that is to be heard during the tutorial
    // has to be unmuted first.
    if (AudioSource* const source = SourceToPlay(sound))
        source->SetMuted(false);
    PlaySoundFx(sound);
}

// Schedules a stop, replacing any earlier one.
void YxSoundController::StopAfter(SOUND_FX sound, float seconds)
{
    // An earlier stop would otherwise end the sound before the new time is over.
    m_ScheduledStops[sound].Stop();
    m_ScheduledStops[sound] = Start(&YxSoundController::StopLater, sound, seconds);
}

Routine YxSoundController::StopLater(SOUND_FX sound, float seconds)
{
    co_await Seconds(seconds);
    StopSoundFx(sound);
}

Routine YxSoundController::PlayLater(SOUND_FX sound, float seconds)
{
    co_await Seconds(seconds);
    // The effect setting is checked now, not when the delay began, and a sound that has started in
    // the meantime isn't restarted.
    PlaySoundFxCheck(sound);
}

void YxSoundController::StopSoundFx(SOUND_FX sound)
{
    // Cancels the scheduled stop too, so that it can't cut off a later playback of the same sound.
    m_ScheduledStops[sound].Stop();
    if (AudioSource* const source = GetSoundFx(sound))
        source->Stop();
}

Hold YxSoundController::HoldSoundFx(SOUND_FX sound)
{
    // Doesn't start the sound, but stops it when the callback reports that it is no longer held.
    const auto stopAtEnd = [this, sound](bool isHeld)
    {
        if (!isHeld)
            StopSoundFx(sound);
    };
    // try_emplace creates the entry only for the first holder of a sound. Later holders share that
    // entry and its callback.
    return m_HeldSounds.try_emplace(sound, stopAtEnd).first->second.Take();
}

void YxSoundController::SetVolumeSkid(SOUND_FX sound, float volume)
{
    if (AudioSource* const source = GetSoundFx(sound))
        source->SetVolume(volume);
}

// Changes the source as well: its volume is set to EffectVolume, and that value is returned.
float YxSoundController::GetVolume(SOUND_FX sound)
{
    SetVolumeSkid(sound, EffectVolume);
    return EffectVolume;
}

// --- events of the race ---

void YxSoundController::PlayCountdown(int count)
{
    // Stores the new count and compares it with the previous one, so repeated calls with the same
    // count do nothing.
    if (std::exchange(m_CurrentCount, count) == count)
        return;
    // The signal for 3 may still be playing when 2 arrives, and PlaySoundFxCheck would then skip
    // the new one. A count above 3 only silences the signal.
    StopSoundFx(SOUND_FX::START_SIGNAL);
    if (count <= 3)
        PlaySoundFxCheck(count == 0 ? SOUND_FX::START_RACE : SOUND_FX::START_SIGNAL);
}

void YxSoundController::PlayFinalLapCount()
{
    PlaySoundFx(SOUND_FX::SYSV_INGAME_FINALLAP);
    if (HbMobileBGM::m_ScriptBGM)
        HbMobileBGM::m_ScriptBGM->BGMUrgency();
}

void YxSoundController::PlaySoundCrash(float impact)
{
    // An impact of 0 gives the lowest volume and 1 the highest. While a crash is still playing,
    // further ones are ignored, so scraping along a wall doesn't restart the clip over and over.
    PlayUnlessPlaying(SOUND_FX::CRASH, Lerp(m_VolumeCrashMin, m_VolumeCrashMax, impact));
}

void YxSoundController::PlaySoundCrashObject(float impact)
{
    PlayUnlessPlaying(SOUND_FX::CRASHOBJECT,
                      Lerp(m_VolumeCrashObjectMin, m_VolumeCrashObjectMax, impact));
}

// Starts the skid sound if it isn't playing. Nothing stops the sound, because its clip is short.
void YxSoundController::SetSkidVolume(float volume)
{
    if (AudioSource* const skid = GetSoundFx(SOUND_FX::DRIFT); !skid->IsPlaying())
        PlayWithVolume(skid, YxGameGlobals::m_SoundVolmn_SKID);
    SetVolumeSkid(SOUND_FX::DRIFT, volume);
}

// --- pauses ---

void YxSoundController::PauseSound(bool paused)
{
    // The engine stays paused while this hold is kept, and assigning an empty Hold gives it up. On
    // a repeated pause, the new hold is taken before the old one is replaced, so the pause doesn't
    // lapse in between.
    m_RacePauseHold = paused ? PauseEngineSound() : Hold();
    if (paused)
        StopSoundFx(SOUND_FX::SLIPSTREAM_AREA);
}

void YxSoundController::PauseSoundOnTutorial(bool paused)
{
    if (HbMobileBGM::m_ScriptBGM)
        HbMobileBGM::m_ScriptBGM->MakeLowVolumeOnTutorial(paused);
    for (const auto& [sound, source] : m_DicSoundFx)
        source->SetMuted(paused);
}

// --- music ---

void YxSoundController::PlayMAINBGM(const std::string& name)
{
    YxInGame_BGM_Controll::PlayMAINBGM(name);
}

void YxSoundController::PlayGoal()
{
    YxInGame_BGM_Controll::PlayGoal();
}

void YxSoundController::RaceOver(bool isRetired)
{
    YxInGame_BGM_Controll::RaceOver(isRetired);
}

void YxSoundController::StopBGM()
{
    YxInGame_BGM_Controll::StopBGM();
}

// --- the local car ---

void YxSoundController::Frame(float seconds)
{
    const YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    if (!m_PauseEngine && car && master && master->IsEngineSoundPlayCondition())
    {
        UpdateEngineSound(*car, seconds);
        SetRoadNoise(*car);
    }
    else
        StopEngineSounds();
}

// Stops the sounds instead of pausing them, because a stopped sound fades out without a click.
// UpdateEngineSound starts the engine's sounds again.
void YxSoundController::StopEngineSounds()
{
    for (const SOUND_FX sound : RoadNoises)
        StopSoundFx(sound);
    StopSoundFx(SOUND_FX::ENGINE);
    StopSoundFx(SOUND_FX::ENGINE_IDLE);
}

static float FractionOfTopSpeed(const YxVehicleBase& car)
{
    const float top = car.m_Drive->m_MaxSpeedPerHourDefault;
    // Returns 0 if the top speed isn't set, which avoids a division by zero. The result isn't
    // capped at 1.
    return top > 0 ? car.m_Drive->m_CurrentSpeedPerHour / top : 0;
}

void YxSoundController::UpdateEngineSound(const YxVehicleBase& car, float seconds)
{
    AudioSource& motor = *GetSoundFx(SOUND_FX::ENGINE);
    AudioSource& idle = *GetSoundFx(SOUND_FX::ENGINE_IDLE);
    motor.SetLoop(true);
    if (!motor.IsPlaying())
        PlayWithVolume(&motor, EngineVolume);
    motor.SetVolume(Lerp(EngineVolume, 0, seconds));

    if (car.m_Drive->m_OnAccel)
    {
        // Dividing by 1.25 leaves room above the default top speed: at that speed the pitch is 80
        // percent of the way from minimum to maximum, and it gets there at 125 percent.
        m_CurrentEnginePitch =
            Lerp(m_PitchEngineMin, m_PitchEngineMax, FractionOfTopSpeed(car) / 1.25f);
        idle.Stop();
        idle.SetVolume(motor.Volume());
    }
    else
    {
        // Off the accelerator, the engine's pitch sinks towards 0 while the idle sound swells to
        // full volume. Each covers about 63 percent of its way in the first second.
        m_CurrentEnginePitch = Lerp(m_CurrentEnginePitch, 0, seconds);
        idle.SetVolume(Lerp(idle.Volume(), FullVolume, seconds));
        // In the frame that starts the idle sound, this replaces the volume set just above, so the
        // swell begins at EngineVolume.
        if (!idle.IsPlaying())
            PlayWithVolume(&idle, EngineVolume);
    }
    // Varies the pitch by up to 2 percent in each frame. The variation isn't stored in
    // m_CurrentEnginePitch, so it can't add up.
    motor.SetPitch(m_CurrentEnginePitch * m_Random.Range(0.98f, 1.02f));
}

// Only sets the volume of the road noises, which depends on the kart's speed. Nothing starts the
// noises.
void YxSoundController::SetRoadNoise(const YxVehicleBase& car)
{
    // In the air, the noises keep their last volume.
    if (!car.m_Ground->m_IsWheelGroundedAny)
        return;
    // At half the top speed, the volume is 0.5 * 1 * 0.4 = 0.2.
    for (const SOUND_FX sound : RoadNoises)
        SetVolumeSkid(sound, FractionOfTopSpeed(car) * FullVolume * 0.4f);
}
}    // namespace game
