// Plays the music of a race: the track's music, a piece when the player finishes, and another when
// the race ends. Each loops until the next one starts or StopBGM is called. The component is
// created when music is first played.
#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/reflect/Enum.h"

#include <map>

namespace game
{
enum class eInGameBGMSoundClipKey : int32_t
{
    eBGM_NONE = 0,
    eInGameBGM_Yx_BGM_01 = 1,
    eInGameBGM_City01 = 1,
    eInGameBGM_City02,
    eInGameBGM_Cavrel01,
    eInGameBGM_Cavrel02,
    eInGameBGM_Cavrel03,
    eInGameBGM_Sea01,
    eInGameBGM_Sea02,
    eInGameBGM_Stadium01,
    eInGameBGM_Stadium02,
    eInGameBGM_Volcano,
    eInGameBGM_Goal = 101,
    eInGameBGM_RaceOver,
    eInGameBGM_Retire
};
DESCRIBE_ENUM(eInGameBGMSoundClipKey, eBGM_NONE, eInGameBGM_Yx_BGM_01, eInGameBGM_City01,
              eInGameBGM_City02, eInGameBGM_Cavrel01, eInGameBGM_Cavrel02, eInGameBGM_Cavrel03,
              eInGameBGM_Sea01, eInGameBGM_Sea02, eInGameBGM_Stadium01, eInGameBGM_Stadium02,
              eInGameBGM_Volcano, eInGameBGM_Goal, eInGameBGM_RaceOver, eInGameBGM_Retire)
ENUM_DESCRIPTIONS(
    eInGameBGMSoundClipKey, {eInGameBGM_Yx_BGM_01, "Yx_BGM_01"},
    {eInGameBGM_City01, "HOBRA_BGM_City_01"}, {eInGameBGM_City02, "HOBRA_BGM_City_02"},
    {eInGameBGM_Cavrel01, "HOBRA_BGM_Cavrel_01"}, {eInGameBGM_Cavrel02, "HOBRA_BGM_Cavrel_02"},
    {eInGameBGM_Cavrel03, "HOBRA_BGM_Cavrel_03"}, {eInGameBGM_Sea01, "HOBRA_BGM_Sea_01"},
    {eInGameBGM_Sea02, "HOBRA_BGM_Sea_02"}, {eInGameBGM_Stadium01, "HOBRA_BGM_Stadium_01"},
    {eInGameBGM_Stadium02, "HOBRA_BGM_Stadium_02"}, {eInGameBGM_Volcano, "HOBRA_BGM_Volcano"},
    {eInGameBGM_Goal, "HOBRA_BGM_UI_Finish"}, {eInGameBGM_RaceOver, "HOBRA_BGM_UI_RaceOver"},
    {eInGameBGM_Retire, "HOBRA_BGM_UI_Retire_5sec"})

class YxInGame_BGM_Controll : public engine::Component
{
    COMPONENT(YxInGame_BGM_Controll, engine::Component)

public:
    static constexpr const char* DefaultIngameBgm = "Yx_BGM_J01";

    // Ignores the name's file extension. Plays the default music if there is no clip of this name,
    // and nothing if the name is empty.
    static void PlayMAINBGM(std::string bgmName);
    static void PlayMAINBGM(int32_t trackID);    // looks up the track's music in the item database
    static void PlayGoal() { Play(eInGameBGMSoundClipKey::eInGameBGM_Goal); }
    static void RaceOver(bool IsRetired) { IsRetired ? Retired() : RaceOver(); }
    static void RaceOver() { Play(eInGameBGMSoundClipKey::eInGameBGM_RaceOver); }
    static void Retired() { Play(eInGameBGMSoundClipKey::eInGameBGM_Retire); }
    // Plays the current music from its beginning, or stops it if the player has switched music off.
    static void PlayBGM();
    static void StopBGM();

    static const engine::AudioSource* Source() { return BGM_Source.Get(); }    // may be null

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    static void CreateSoundManager();
    static void Play(std::shared_ptr<engine::Sound> clip);
    static void Play(eInGameBGMSoundClipKey key);
    static std::shared_ptr<engine::Sound> GetMainBGMSoundClipKey(const std::string& bgmName);
    static std::shared_ptr<engine::Sound> GetAudioClip(eInGameBGMSoundClipKey key);
    static std::shared_ptr<engine::Sound> FirstLoadAudioClip(eInGameBGMSoundClipKey key);

    inline static std::map<eInGameBGMSoundClipKey, std::shared_ptr<engine::Sound>> Audio_Clip_List;
    inline static engine::Handle<YxInGame_BGM_Controll> SoundManager;
    inline static engine::Handle<engine::AudioSource> BGM_Source;
};
}    // namespace game
