/*
 * Plays a race's sounds through audio sources on its own object. Engine, skid, music and
 * collisions have fixed sources made in OnCreate; the other effects get one source per SOUND_FX,
 * made by SourceOf on first use or ahead of time by Preload. Frame follows the local car to drive
 * the engine and skid sounds, while events bring in the countdown and the collisions.
 */
#include "game/sound/RaceSoundPlayer.h"

#include "engine/content/Content.h"
#include "game/context/YxGM.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/YxEventManager.h"
#include "game/vehicle/YxVehicleBase.h"

using namespace engine;

namespace game
{
DESCRIBE(RaceSoundPlayer, ShowCount, Preload, StopLater)

static std::shared_ptr<Sound> LoadSound(const std::string& name)
{
    return Content::Load<Sound>("Sounds/" + name);
}

// --- life ---

void RaceSoundPlayer::OnCreate()
{
    YxGameGlobals::Use(this);
    m_Engine = AddSource("ENGINE", true, 0.3f);
    // Starts silent; SoundLikeCar raises the volume when the car drifts.
    m_Skid = AddSource("DRIFT", true, 0);
    m_Music = AddSource("", true, YxGameGlobals::m_SoundVolmn_BGM);
    m_Effects = AddSource("", false, YxGameGlobals::m_SoundVolmn_EFF);
    YxEventManager::Init().AddListener(*this, "ShowCount", &RaceSoundPlayer::ShowCount);
    Start(&RaceSoundPlayer::Preload);
}

void RaceSoundPlayer::OnDestroy()
{
    // The cast gives the null pointer a type, which tells Use that it is the race sound that is
    // cleared.
    YxGameGlobals::Use(static_cast<RaceSound*>(nullptr));
}

AudioSource& RaceSoundPlayer::AddSource(const std::string& sound, bool isLoop, float volume)
{
    AudioSource& source = Object().Add<AudioSource>();
    source.SetLoop(isLoop);
    source.SetVolume(volume);
    if (!sound.empty())
        source.SetSound(LoadSound(sound));
    return source;
}

// One a frame while the start is filmed: none of them is to cost a frame of the race.
Routine RaceSoundPlayer::Preload()
{
    // Both lists are static because Load keeps only a span of them while it waits between frames.
    // A sound that isn't listed still plays, but is loaded at its first use.
    static constexpr SOUND_FX Sounds[] = {SOUND_FX::START_SIGNAL,
                                          SOUND_FX::SYSV_INGAME_COUNT2,
                                          SOUND_FX::SYSV_INGAME_COUNT1,
                                          SOUND_FX::START_RACE,
                                          SOUND_FX::BOOSTER,
                                          SOUND_FX::BOOSTER_SHORT,
                                          SOUND_FX::BOOSTER_START,
                                          SOUND_FX::CRASH,
                                          SOUND_FX::DRIFTUP,
                                          SOUND_FX::LEVELUP,
                                          SOUND_FX::GAUGE_GET,
                                          SOUND_FX::RESET,
                                          SOUND_FX::RETIRECOUNT,
                                          SOUND_FX::SYSV_INGAME_STARTBOOSTER_NICE,
                                          SOUND_FX::SYSV_INGAME_2LAP,
                                          SOUND_FX::SYSV_INGAME_FINALLAP,
                                          SOUND_FX::SYSV_INGAME_WINNER,
                                          SOUND_FX::SYSV_INGAME_GOAL};
    static constexpr SOUND_FX OfItems[] = {
        SOUND_FX::ITEM_GET,         SOUND_FX::ITEM_USE,        SOUND_FX::ITEM_ATTACKED,
        SOUND_FX::ACTIVE_USE,       SOUND_FX::NITRO,           SOUND_FX::BANANA_USE,
        SOUND_FX::BANANA_PRESS,     SOUND_FX::BANANA_ING,      SOUND_FX::GUARD,
        SOUND_FX::GUARD_ING,        SOUND_FX::GUARD_END,       SOUND_FX::MISSILE_TARGET,
        SOUND_FX::MISSILE_FIRE,     SOUND_FX::MISSILE_ON_FIRE, SOUND_FX::MISSILE_FLY_WARNING,
        SOUND_FX::MISSILE_EXPLOSION};
    // These 18 sounds take 18 frames. The item sounds follow only after that, and only if the race
    // uses items.
    co_await Load(Sounds);
    if (YxGameGlobals::m_ScriptGM && YxGameGlobals::m_ScriptGM->NeedRaceItemSystem())
        co_await Load(OfItems);
}

Routine RaceSoundPlayer::Load(std::span<const SOUND_FX> sounds)
{
    for (const SOUND_FX sound : sounds)
    {
        // A sound that was played in the meantime is left alone, because SourceOf would switch off
        // its looping.
        if (!m_Sources.contains(sound))
            SourceOf(sound, false);
        co_await NextFrame();
    }
}

// --- effects ---

AudioSource& RaceSoundPlayer::SourceOf(SOUND_FX sound, bool isLoop)
{
    // Inserts an empty handle the first time a sound is asked for. The reference points into the
    // map, so the assignment below fills the entry itself.
    Handle<AudioSource>& source = m_Sources[sound];
    if (!source)
        source = AddSource(sound == SOUND_FX::NONE ? "" : EnumName(sound), isLoop,
                           YxGameGlobals::m_SoundVolmn_EFF);
    // Set on each call, because the same source may play once now and loop the next time.
    source->SetLoop(isLoop);
    return *source;
}

void RaceSoundPlayer::PlaySoundFx(SOUND_FX sound)
{
    SourceOf(sound, false).Play();
}

void RaceSoundPlayer::PlaySoundFxCheck(SOUND_FX sound)
{
    // Leaves a sound that is still playing to finish, though SourceOf has already switched off its
    // looping.
    if (AudioSource& source = SourceOf(sound, false); !source.IsPlaying())
        source.Play();
}

void RaceSoundPlayer::PlaySoundFx(SOUND_FX sound, float seconds)
{
    // Loops, so that a clip shorter than the given time fills it.
    PlaySoundFxLoop(sound);
    // Without this, the earlier timer would cut the new playback short. If a sound is started for
    // 5 seconds and again 3 seconds later, it ends after 8 seconds, not after 5.
    m_Timers[sound].Stop();
    m_Timers[sound] = Start(&RaceSoundPlayer::StopLater, sound, seconds);
}

Routine RaceSoundPlayer::StopLater(SOUND_FX sound, float seconds)
{
    co_await Seconds(seconds);
    StopSoundFx(sound);
}

void RaceSoundPlayer::PlaySoundFxLoop(SOUND_FX sound)
{
    if (AudioSource& source = SourceOf(sound, true); !source.IsPlaying())
        source.Play();
}

void RaceSoundPlayer::StopSoundFx(SOUND_FX sound)
{
    // Looks in the map instead of calling SourceOf, so that stopping a sound that was never used
    // doesn't load it.
    if (const auto found = m_Sources.find(sound); found != m_Sources.end())
        found->second->Stop();
}

void RaceSoundPlayer::PauseSound(bool paused)
{
    // Reaches the music and engine sources as well as the effects, because AddSource puts them all
    // on this object.
    for (AudioSource* source : Object().GetAllInSubtree<AudioSource>())
        paused ? source->Pause() : source->Resume();
}

void RaceSoundPlayer::ShowCount(float left)
{
    // Rounds up, so a count is announced when the time reaches it: 3.2 gives 4 and is ignored, 3.0
    // gives 3, and 2.9 still gives 3. Values from 0 down to just above -1 give 0, the start of the
    // race.
    const int count = int(std::ceil(left));
    // Drops repeats of the same count and keeps the index below within the four signals.
    if (count == m_LastCount || count < 0 || count > 3)
        return;
    m_LastCount = count;
    static constexpr SOUND_FX Signals[] = {SOUND_FX::START_RACE, SOUND_FX::SYSV_INGAME_COUNT1,
                                           SOUND_FX::SYSV_INGAME_COUNT2, SOUND_FX::START_SIGNAL};
    PlaySoundFx(Signals[count]);
}

// --- music ---

void RaceSoundPlayer::PlayMusic(const std::string& name, bool isLoop)
{
    // All music shares this source, so a new piece takes the place of the last one.
    m_Music->SetLoop(isLoop);
    m_Music->SetSound(LoadSound("BGM/" + name));
    m_Music->Play();
}

void RaceSoundPlayer::PlayMAINBGM(const std::string& name)
{
    PlayMusic(name, true);
}
void RaceSoundPlayer::PlayGoal()
{
    PlayMusic("HOBRA_BGM_UI_Finish", false);
}
void RaceSoundPlayer::RaceOver(bool isRetired)
{
    PlayMusic(isRetired ? "HOBRA_BGM_UI_Retire_5sec" : "HOBRA_BGM_UI_RaceOver", false);
}

// --- the local car ---

void RaceSoundPlayer::Frame(float seconds)
{
    YxVehicleBase* const car = YxGameGlobals::GetVehicleLOCAL();
    // The local car may not exist yet when this component is created, so it subscribes in the
    // first frame that has one. m_Heard keeps it from subscribing again in each later frame.
    if (car && !m_Heard)
    {
        m_Heard = car;
        YxEventManager::Init().AddListenerVehicle(car->Object(), *this,
                                                  &RaceSoundPlayer::OnVehicleNoti);
    }
    const YxGM* const master = YxGameGlobals::m_ScriptGM.Get();
    // The engine is silent before the WAITING state and during a pause. This touches only the
    // engine and skid sources; music and effects go on.
    const bool isHeard = car && master && master->IsEngineSoundPlayCondition() &&
                         master->GetGameState() >= GameState::WAITING && !master->IsPause();
    if (isHeard && !m_IsEnginePaused)
        SoundLikeCar(*car, seconds);
    else
    {
        m_Engine->Stop();
        m_Skid->Stop();
    }
}

void RaceSoundPlayer::SoundLikeCar(const YxVehicleBase& car, float seconds)
{
    // Frame stops the engine when it isn't to be heard, so it has to be started again here.
    if (!m_Engine->IsPlaying())
        m_Engine->Play();
    // A fraction of the default top speed. At half that speed with a boost, the target pitch is
    // 0.55 + 0.5 + 0.15 = 1.2.
    const float speed = car.m_Drive.m_CurrentSpeedPerHour / car.m_Drive.m_MaxSpeedPerHourDefault;
    const float boost = car.m_Boosts.m_OnBoostState ? 0.15f : 0;
    // Closes part of the gap in each frame, a tenth at 60 frames a second, so the pitch glides
    // when a boost starts or ends.
    m_Engine->SetPitch(Lerp(m_Engine->Pitch(), 0.55f + speed + boost, seconds * 6));

    const bool skids = car.m_Drift.m_OnDriftState && car.m_Ground.m_IsWheelGroundedAny;
    const float volume = skids ? YxGameGlobals::m_SoundVolmn_SKID : 0;
    // Changes by at most 2 a second, so a fade from 0.5 to silence takes a quarter of a second. A
    // car that leaves the ground while drifting fades out too.
    m_Skid->SetVolume(MoveTowards(m_Skid->Volume(), volume, seconds * 2));
    // MoveTowards ends exactly on its target, so comparing with 0 works. The source is stopped
    // only once it has faded out.
    if (m_Skid->Volume() == 0)
        m_Skid->Stop();
    else if (!m_Skid->IsPlaying())
        m_Skid->Play();
}

void RaceSoundPlayer::OnVehicleNoti(const YxVehicleNotify& notification)
{
    if (notification.m_Type != YxVehicleEvent::Type::COLLIDE)
        return;
    // The event's first integer holds the kind of collision. C_DROP1 is played as a landing, and
    // the other kinds as a crash.
    const auto kind = CollisionEvent(notification.m_Event.GetIntValue(0));
    const bool isLanding = kind == CollisionEvent::C_DROP1;
    const std::shared_ptr<Sound> blow =
        LoadSound(isLanding ? "LANDING" : EnumName(SOUND_FX::CRASH));
    // PlayOnce lays the sound over what m_Effects is already playing, so quick collisions don't
    // cut each other off.
    if (blow)
        m_Effects->PlayOnce(blow, isLanding ? 0.5f : 0.8f);
}
}    // namespace game
