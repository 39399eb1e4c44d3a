/*
 * Plays a scene's music through one audio source for each TYPE_BGM value. OnCreate picks a random
 * track for the theme and fills the sources, and Begin starts the theme's music. The finish pieces
 * stop everything else before they play. The change to urgent music is a routine that crosses from
 * the theme's music to the bridge and then to the urgent loop, or straight to the loop if there is
 * no bridge.
 */
#include "game/sound/HbMobileBGM.h"

#include "engine/math/Random.h"
#include "game/context/YxGameGlobals.h"
#include "game/settings/HbSettingManager.h"
#include "game/sound/SoundParts.h"

using namespace engine;

namespace game
{
DESCRIBE(HbMobileBGM, m_BGMTempoDelay, m_BGMBridgeMixTime, m_BGMUrgentMixTime, m_Theme,
         m_BGM_ShalalaBeach, m_BGM_SentraCity, m_BGM_Stadium, m_BGM_Cavrel, m_BGM_Bridge,
         m_BGM_Urgency, m_BGM_Goal, m_BGM_RaceOver, m_BGM_Retire, Begin, ChangeBGMUrgency)

namespace
{
constexpr float MusicVolume = YxGameGlobals::m_SoundVolmn_BGM;

double SecondsSinceStartup()
{
    return World::Get().Time().RealTime();
}

// The race clock stays at 0 outside a race, so the time since startup replaces it there.
double SecondsWithoutPauses()
{
    return YxGameGlobals::m_ScriptGM ? YxGameGlobals::GetRealTime() : SecondsSinceStartup();
}
}    // namespace

// --- life ---

void HbMobileBGM::OnCreate()
{
    // The order must match TYPE_BGM, because the enum's values index both this array and m_BGM.
    const Clip clips[MAX] = {PickMusic(), m_BGM_Bridge,   m_BGM_Urgency,
                             m_BGM_Goal,  m_BGM_RaceOver, m_BGM_Retire};
    for (int type = 0; type < MAX; ++type)
    {
        m_BGM[type] = AddAudioSource(Object(), clips[type], MusicVolume);
        m_BGM[type]->SetLoop(type == BGM || type == URGENCY);
    }
    m_ScriptBGM = this;
    // With music turned off, the whole object goes, not just this component.
    if (!HbSettingManager::Get().BGM.IsOn())
        Object().Destroy();
}

HbMobileBGM::Clip HbMobileBGM::PickMusic() const
{
    // A theme without its own case here, such as THEME_MAX, gets the beach music.
    const std::vector<Clip>& tracks = m_Theme == THEME::THEME_SENTRA_CITY ? m_BGM_SentraCity
                                      : m_Theme == THEME::THEME_STADIUM   ? m_BGM_Stadium
                                      : m_Theme == THEME::THEME_CAVREL    ? m_BGM_Cavrel
                                                                          : m_BGM_ShalalaBeach;
    if (tracks.empty())
    {
        Warn(Object().Name() + ": the theme " + EnumName(m_Theme) +
             " has no music, it stays silent");
        return nullptr;
    }
    // A separate generator, because the race's generator must not be reseeded.
    Random random(uint64_t(SecondsSinceStartup() * 10000));
    // Both ends of the range can be drawn, hence the -1: three tracks give an index from 0 to 2.
    return tracks[size_t(random.Range(0, int(tracks.size()) - 1))];
}

Routine HbMobileBGM::Begin()
{
    co_await EndOfFrame();
    m_BGM[BGM]->Play();
}

void HbMobileBGM::OnDestroy()
{
    StopBGM();
}

// --- what plays ---

// Also cancels a running change to the urgent music, which would otherwise play over the music for
// the finish.
void HbMobileBGM::StopBGM()
{
    Stop("ChangeBGMUrgency");
    // OnDestroy also gets here, when some sources may be gone or were never made.
    for (const Handle<AudioSource>& source : m_BGM)
        if (source)
            source->Stop();
}

void HbMobileBGM::MakeLowVolumeOnTutorial(bool pause)
{
    for (const Handle<AudioSource>& source : m_BGM)
        source->SetVolume(pause ? 0.1f : MusicVolume);
}

void HbMobileBGM::PlayAlone(TYPE_BGM type)
{
    StopBGM();
    Play(type);
}

void HbMobileBGM::Play(TYPE_BGM type)
{
    // An earlier fade or the tutorial may have left the source quiet.
    m_BGM[type]->SetVolume(MusicVolume);
    m_BGM[type]->Play();
}

// --- the last lap ---

Routine HbMobileBGM::ChangeBGMUrgency()
{
    co_await Seconds(m_BGMTempoDelay);
    Play(m_BGM_Bridge ? BRIDGE : URGENCY);
    co_await FadeOut(BGM, m_BGMBridgeMixTime, &SecondsWithoutPauses);
    if (!m_BGM_Bridge)
        co_return;

    // The urgent music starts silently under the bridge, so it is already running when its volume
    // jumps up.
    m_BGM[URGENCY]->SetVolume(0);
    m_BGM[URGENCY]->Play();
    // The bridge music fades out at its end. It has already played for m_BGMBridgeMixTime.
    co_await Seconds(m_BGM_Bridge->Length() - m_BGMBridgeMixTime - m_BGMUrgentMixTime);
    m_BGM[URGENCY]->SetVolume(MusicVolume);
    co_await FadeOut(BRIDGE, m_BGMUrgentMixTime, &SecondsSinceStartup);
}

Routine HbMobileBGM::FadeOut(TYPE_BGM type, float seconds, double (*clock)())
{
    const double start = clock();
    for (float elapsed = 0; elapsed <= seconds; elapsed = float(clock() - start))
    {
        m_BGM[type]->SetVolume(Lerp(MusicVolume, 0, InverseLerp(0, seconds, elapsed)));
        co_await NextFrame();
    }
    m_BGM[type]->Stop();
}
}    // namespace game
