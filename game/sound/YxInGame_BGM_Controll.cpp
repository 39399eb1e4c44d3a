/*
 * Runs the race music through one looping source that the static functions share. The functions
 * that choose a piece end in Play with a clip, which creates the component if necessary and sets
 * the clip; PlayBGM then checks the player's music setting. Clips with a key are kept in a static
 * map, while a track's main music is requested from ResourceLoader each time.
 */
#include "game/sound/YxInGame_BGM_Controll.h"

#include "game/assets/ResourceLoader.h"
#include "game/context/YxGameGlobals.h"
#include "game/core/logs/YxLog.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/HbItemDB.h"
#include "game/settings/HbSettingManager.h"
#include "game/sound/SoundParts.h"

using namespace engine;

namespace game
{
DESCRIBE(YxInGame_BGM_Controll)

void YxInGame_BGM_Controll::CreateSoundManager()
{
    // Play uses BGM_Source right after this call, so OnCreate has to have run by the time Add
    // returns.
    SoundManager = SceneObject::Create("@SoundManager").Add<YxInGame_BGM_Controll>();
}

void YxInGame_BGM_Controll::OnCreate()
{
    BGM_Source = AddAudioSource(Object(), nullptr, YxGameGlobals::m_SoundVolmn_BGM);
    BGM_Source->SetLoop(true);
    YxLog::Nor("BGM : ", BGM_Source->Volume());
}

// Loads the short pieces in advance, because decoding them at the finish would cost a frame.
void YxInGame_BGM_Controll::OnStart()
{
    using enum eInGameBGMSoundClipKey;
    AttachToRaceCamera(Object());
    for (const auto key : {eInGameBGM_Goal, eInGameBGM_RaceOver, eInGameBGM_Retire})
        GetAudioClip(key);
}

// --- what plays ---

void YxInGame_BGM_Controll::PlayMAINBGM(std::string bgmName)
{
    // Cuts at the last dot, so "Yx_BGM_J01.ogg" becomes "Yx_BGM_J01". A dot in first place stays,
    // because cutting there would leave an empty name.
    if (const size_t dot = bgmName.rfind('.'); dot != std::string::npos && dot > 0)
        bgmName.erase(dot);
    Play(GetMainBGMSoundClipKey(bgmName));
}

void YxInGame_BGM_Controll::PlayMAINBGM(int32_t trackID)
{
    // A trackID of 0 is looked up under this ID instead.
    constexpr int32_t AnyTrack = 89999999;
    const CellValue& name =
        HbItemDB::Instance().GetItemDB(trackID != 0 ? trackID : AnyTrack, KEY_ITEMDB::s_SoundName);
    Play(ResourceLoader::Load<Sound>(name.Text()));
}

void YxInGame_BGM_Controll::Play(eInGameBGMSoundClipKey key)
{
    Play(GetAudioClip(key));
}

void YxInGame_BGM_Controll::Play(std::shared_ptr<Sound> clip)
{
    if (!SoundManager)
        CreateSoundManager();
    // The clip is set even when music is switched off, so that a later PlayBGM can start the right
    // piece.
    BGM_Source->SetSound(std::move(clip));
    PlayBGM();
}

void YxInGame_BGM_Controll::PlayBGM()
{
    if (BGM_Source && HbSettingManager::Get().BGM.IsOn())
        BGM_Source->Play();
    else
        StopBGM();
}

void YxInGame_BGM_Controll::StopBGM()
{
    if (BGM_Source)
        BGM_Source->Stop();
}

// --- clips ---

std::shared_ptr<Sound> YxInGame_BGM_Controll::GetMainBGMSoundClipKey(const std::string& bgmName)
{
    if (bgmName.empty())
    {
        YxLog::Err("GetMainBGMSoundClipKey bgmName null!!!");
        return nullptr;
    }
    const std::shared_ptr<Sound> clip = ResourceLoader::Load<Sound>(bgmName);
    return clip ? clip : ResourceLoader::Load<Sound>(DefaultIngameBgm);
}

std::shared_ptr<Sound> YxInGame_BGM_Controll::GetAudioClip(eInGameBGMSoundClipKey key)
{
    const auto known = Audio_Clip_List.find(key);
    return known != Audio_Clip_List.end() ? known->second : FirstLoadAudioClip(key);
}

std::shared_ptr<Sound> YxInGame_BGM_Controll::FirstLoadAudioClip(eInGameBGMSoundClipKey key)
{
    const std::shared_ptr<Sound> clip = ResourceLoader::Load<Sound>(UtilEnum::GetString(key));
    // A failed load isn't stored, so the next request for the key tries again.
    if (clip)
        Audio_Clip_List[key] = clip;
    return clip;
}
}    // namespace game
