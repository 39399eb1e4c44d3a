// The loading screen: the next track's image, a download, a spinner for a request, or only a
// progress bar.
#pragma once

#include "game/ui/screens/LoadingScreen.h"

namespace engine
{
class TextureWidget;
}

namespace game
{
class UILocalizedLabel;
class YxUISliderInfo;

class LoadingUI : public LoadingScreen
{
    COMPONENT(LoadingUI, LoadingScreen)

public:
    void ShowLoadingUI(LoadingType type) override;
    void HideLoadingUI() override;
    void ShowNetworkLoadingImage(bool isShown);

    void UpdateLoadingProgress(float fraction) override;    // animates the bar
    void SetLoadingMessage(const std::string& text);
    void SetBundleDownloadingMessage(int64_t bytesDone, int64_t bytes, int currentFile, int files);

    bool HandleBackButton() override { return false; }

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void HideAll();
    void ShowTrack();
    void ShowPicture(const std::string& name);
    void ShowEmptyBar();
    void ReleaseTexture();

    engine::Handle<engine::TextureWidget> m_LoadingImage;
    // The following parts can be null.
    engine::Handle<engine::SceneObject> m_NetworkLoadingImage;
    engine::Handle<YxUISliderInfo> m_LoadingProgress;
    engine::Handle<UILocalizedLabel> m_LoadingMessage;
    engine::Handle<UILocalizedLabel> m_VersionLabel;

    LoadingType m_LoadingType = LoadingType::None;
};
}    // namespace game
