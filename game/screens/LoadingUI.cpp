/*
 * Switches the parts of the loading screen on and off to suit what is being waited for.
 * ShowLoadingUI hides the parts, stores the type and turns on what that type needs; the progress
 * and message methods then update them until HideLoadingUI resets the type to None. The track
 * picture is handled apart: it is found by name when a scene load is shown, and released when the
 * scene change is complete.
 */
#include "game/screens/LoadingUI.h"

#include "engine/widget/picture/TextureWidget.h"
#include "game/assets/ResourceLoader.h"
#include "game/context/YxPlayerManager.h"
#include "game/core/GameConstants.h"
#include "game/core/text/FormatBytes.h"
#include "game/flow/YxSceneMgr.h"
#include "game/ui/UIServices.h"
#include "game/ui/widgets/YxUISliderInfo.h"

namespace game
{
DESCRIBE(LoadingUI, m_LoadingImage, m_NetworkLoadingImage, m_LoadingProgress, m_LoadingMessage,
         m_VersionLabel)
REQUIRED(LoadingUI, m_LoadingImage)

static void SetPartActive(engine::Component* part, bool isShown)
{
    if (part)
        part->Object().SetActive(isShown);
}

void LoadingUI::OnCreate()
{
    Super::OnCreate();
    HideAll();
    UIServices::scenes.ChangeSceneCompleteListeners.Add({this, &LoadingUI::ReleaseTexture});
}

void LoadingUI::OnDestroy()
{
    // Must match the Add in OnCreate, or the list would keep a callback to a destroyed screen.
    UIServices::scenes.ChangeSceneCompleteListeners.Remove({this, &LoadingUI::ReleaseTexture});
    Super::OnDestroy();
}

void LoadingUI::ShowLoadingUI(LoadingType type)
{
    Super::ShowLoadingUI(type);
    // Parts of the previous type would otherwise stay: going from Scene to Network, the picture
    // would remain along with the spinner.
    HideAll();
    m_LoadingType = type;
    switch (type)
    {
    case LoadingType::Scene:
        ShowTrack();
        break;
    case LoadingType::Bundle:
        // The empty text also switches the label on, which SetBundleDownloadingMessage doesn't do
        // itself.
        SetLoadingMessage("");
        ShowEmptyBar();
        break;
    case LoadingType::Network:
        ShowNetworkLoadingImage(true);
        break;
    case LoadingType::ProgressBar:
        ShowEmptyBar();
        break;
    case LoadingType::None:
        break;
    }
}

void LoadingUI::HideLoadingUI()
{
    HideAll();
    m_LoadingType = LoadingType::None;
    Super::HideLoadingUI();
}

void LoadingUI::HideAll()
{
    ShowNetworkLoadingImage(false);
    SetPartActive(m_LoadingImage.Get(), false);
    SetPartActive(m_LoadingProgress.Get(), false);
    SetPartActive(m_LoadingMessage.Get(), false);
    SetPartActive(m_VersionLabel.Get(), false);
}

void LoadingUI::ShowNetworkLoadingImage(bool isShown)
{
    if (m_NetworkLoadingImage)
        m_NetworkLoadingImage->SetActive(isShown);
}

void LoadingUI::ShowTrack()
{
    SetPartActive(m_LoadingImage.Get(), true);
    // The room's track decides the picture first. Without one, the scene's name does: a scene J_02
    // gives J_02_Bg_Loading.
    const YxRoomData* const room = YxPlayerManager::ActiveRoom();
    const YxSceneMgr* const scenes = YxSceneMgr::Get();
    if (room && room->TrackData())
    {
        ShowPicture(room->TrackData()->TrackLoadingImage());
        ShowEmptyBar();
        SetLoadingMessage("");    // clears the last download's message
    }
    else if (scenes && scenes->CurSceneType() == SceneType::Ingame)    // the scene being loaded
        ShowPicture(scenes->GetSceneName(SceneType::Ingame) + "_Bg_Loading");
}

void LoadingUI::ShowPicture(const std::string& name)
{
    auto texture = ResourceLoader::Find<engine::Texture>(name);
    if (!texture)
        texture =
            ResourceLoader::Find<engine::Texture>(GameConstants::Textures::DefaultLoadingImage);
    m_LoadingImage->SetTexture(texture);
    m_LoadingImage->SetColour({1, 1, 1, 1});
}

// Lets go of the picture once the scene change is over. ShowPicture looks one up again next time.
void LoadingUI::ReleaseTexture()
{
    m_LoadingImage->SetTexture(nullptr);
}

void LoadingUI::ShowEmptyBar()
{
    SetPartActive(m_LoadingProgress.Get(), true);
    if (m_LoadingProgress)
        m_LoadingProgress->SetSliderInfo("", 0, 1, false);
}

void LoadingUI::UpdateLoadingProgress(float fraction)
{
    // Drops reports that arrive after the screen was hidden, when the type is None.
    if (!IsClosed() && m_LoadingType != LoadingType::None && m_LoadingProgress)
        m_LoadingProgress->UpdateSliderValue(fraction, true);
}

void LoadingUI::SetLoadingMessage(const std::string& text)
{
    SetPartActive(m_LoadingMessage.Get(), true);
    if (m_LoadingMessage)
        m_LoadingMessage->SetRawText(text);
}

void LoadingUI::SetBundleDownloadingMessage(int64_t bytesDone, int64_t bytes, int currentFile,
                                            int files)
{
    if (m_LoadingMessage)
        m_LoadingMessage->SetText("FText_DownloadProgress", currentFile, files,
                                  FormatBytes(bytes - bytesDone));
    // With 30 of 120 bytes done, the message gives 90 as remaining and the bar goes to 0.25. The
    // casts keep integer division from cutting that down to 0, and an empty download counts as
    // finished instead of dividing by zero.
    UpdateLoadingProgress(bytes > 0 ? float(bytesDone) / float(bytes) : 1);
}
}    // namespace game
