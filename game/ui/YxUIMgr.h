// Loads every screen into its layer, and keeps the menu stack and the popups in order.
//
//     YxUIMgr::Get()->ShowMenu<ShopMenuUI>();
//
//     BasicPopupUI::PopupInfo info;
//     info.mainText = "Msg_GameQuit";
//     YxUIMgr::Get()->ShowPopup<BasicPopupUI>(info);
//
// Functions log the fault and return null if something can't be loaded. They are implemented in
// YxUIMgr.cpp (layers, loading, background), YxUIMgrMenus.cpp and YxUIMgrPopups.cpp.
#pragma once

#include "game/ui/Layouts.h"
#include "game/ui/UIServices.h"
#include "game/ui/YxUILayerInfo.h"
#include "game/ui/popups/PopupUI.h"
#include "game/ui/screens/LoadingScreen.h"
#include "game/ui/screens/MenuUI.h"

#include <deque>

namespace engine
{
class Camera;
class InterfaceRoot;
}    // namespace engine

namespace game
{
class SpriteAtlasConfig;

enum class YxBackground : int32_t
{
    Default = -1,
    Lobby,
    MyRoom,
    Shop,
    MatchRoom,
    Enchant,
    Loading,
    Loading_NewYork,
    Title
};
DESCRIBE_ENUM(YxBackground, Default, Lobby, MyRoom, Shop, MatchRoom, Enchant, Loading,
              Loading_NewYork, Title)
// For each background, the name of its texture and, for some, the template of its animation.
// SetBackground only reads the shop's template from here; it names the title's template itself.
ENUM_DESCRIPTIONS(YxBackground, {Default, "Img_WhiteBox"}, {Lobby, "BG_LOBBY"},
                  {MyRoom, "BG_MyRoom_Dark", "UI_Prefabs/MyRoomBGAnimation"},
                  {Shop, "BG_Shop", "UI_Prefabs/ShopBGAnimation"}, {MatchRoom, "BG_MatchRoom"},
                  {Enchant, "BG_Enchant"}, {Loading, "BG_Loading"},
                  {Loading_NewYork, "BG_Loading_NewYork"}, {Title, "BG_Title_HQ", "TitleAnimation"})

struct PopupRequest
{
    std::shared_ptr<const PopupUI::BasePopupInfo> info = {};
    YxUILayer layer = YxUILayer::Default;
    bool isQueued = false;
    std::string templateName;
};

class YxUIMgr : public engine::Component
{
    COMPONENT(YxUIMgr, engine::Component)

public:
    static YxUIMgr* Get() { return s_Instance.Get(); }    // null until it is created

    engine::Handle<engine::InterfaceRoot> uiRoot;
    std::vector<YxUILayerInfo> uiLayerInfo;
    engine::Handle<engine::Component> gameRoomModelViewer;    // set by the viewer itself

    // --- layers; null, or depth 0, if the layer doesn't exist ---
    YxUILayerInfo* GetLayerInfo(YxUILayer layer);
    engine::SceneObject* GetLayerRootObject(YxUILayer layer);
    int GetLayerCurrentDepth(YxUILayer layer);
    void SetLayerCurrentDepth(BaseUI& screen, YxUILayer layer);

    // --- loading, from a template or its name ---
    // The new screen is drawn on top of `layer`, even if its parent is elsewhere.
    template <class T, class Source>
    T* LoadUI(const Source& source, YxUILayer layer = YxUILayer::Default)
    {
        return LoadUI<T>(source, GetLayerRootObject(layer), layer);
    }
    template <class T, class Source>
    T* LoadUI(const Source& source, engine::SceneObject* parent,
              YxUILayer layer = YxUILayer::Default)
    {
        return parent ? InitializeUI<T>(InstantiateLayout(source, *parent), layer) : nullptr;
    }
    template <class T> T* InitializeUI(engine::SceneObject* object, YxUILayer layer)
    {
        return static_cast<T*>(InitializeUI(T::StaticClass(), object, layer));
    }
    // The callback runs in a later frame, with null on failure. It never runs if the layer or
    // ResourceMgr doesn't exist.
    template <class T>
    void LoadUIAsync(const std::string& path, engine::Callback<T*> onLoadComplete,
                     YxUILayer layer = YxUILayer::Default)
    {
        InstantiateLater(path, layer,
                         [this, onLoadComplete, layer](engine::SceneObject* object)
                         { onLoadComplete(InitializeUI<T>(object, layer)); });
    }

    // --- screens directly in a layer ---
    template <class T>
    T* GetOpenedUI(YxUILayer layer, bool includeInactive = false)    // the oldest T in the layer
    {
        const std::vector<BaseUI*> screens = ScreensIn(layer, T::StaticClass(), includeInactive);
        return screens.empty() ? nullptr : static_cast<T*>(screens.front());
    }
    template <class T> T* GetOpenedUI(bool includeInactive = false)
    {
        return GetOpenedUI<T>(YxUILayer::Default, includeInactive);
    }
    template <class T> T* GetTopUI(YxUILayer layer)    // the newest T in the layer, hidden or not
    {
        const std::vector<BaseUI*> screens = ScreensIn(layer, T::StaticClass(), true);
        return screens.empty() ? nullptr : static_cast<T*>(screens.back());
    }

    void DestroyUI(BaseUI* screen);    // closes the screen first if it is open
    void DestroyUIInLayer(YxUILayer layer);
    void DestroyUIInAllLayers();    // all except the layer Loading

    // --- menus ---
    engine::CallbackList<ManagedUI*> MenuChangeListeners;    // called with the new current menu
    // Called when the music may have to change, with the newest menu or popup in the layer Default,
    // or null.
    engine::CallbackList<ManagedUI*> BgmChangeListeners;

    // Hides the current menu and shows a T on top of it. Returns null if the top menu already is a
    // T.
    template <class T> T* ShowMenu(YxUILayer layer = YxUILayer::Default)
    {
        return static_cast<T*>(ShowMenu(T::StaticClass(), layer));
    }
    MenuUI* ShowMenu(const engine::ClassInfo& kind, YxUILayer layer = YxUILayer::Default);
    MenuUI* CurrentMenu() const { return m_CurrentMenu.Get(); }
    void OnDestroyMenu(MenuUI& menu);
    void CheckBgm();

    bool HandleBackButton();     // true if a screen handled the key
    bool UpdateInput() const;    // false while the current menu or popup opens or closes

    // --- popups; `info` can be null. Returns null if the popup has to wait in the queue ---
    template <class T, class Info>
    T* ShowPopup(Info info, bool isQueued = false, YxUILayer layer = YxUILayer::Default)
    {
        PopupRequest request{nullptr, layer, isQueued, TemplateOfPopup(T::StaticClass().Name())};
        if constexpr (std::is_base_of_v<PopupUI::BasePopupInfo, Info>)
            request.info = std::make_shared<Info>(std::move(info));
        else
            request.info = info;
        return dynamic_cast<T*>(isQueued ? QueuePopup(request) : ShowPopup(request));
    }
    template <class T, class Info> T* ShowSystemPopup(Info info)
    {
        return ShowPopup<T>(std::move(info), false, YxUILayer::System);
    }
    PopupUI* ShowPopup(const PopupRequest& request);
    PopupUI* QueuePopup(PopupRequest request);
    PopupUI* ShowWebviewPopup(std::string url, bool isQueued = false);
    PopupUI* ShowTestPopup(std::string message);    // for developers
    PopupUI* CurrentPopup() const { return m_CurrentPopup.Get(); }
    PopupUI* FrontPopup();    // the newest system message, else the current popup
    void OnDestroyPopup(PopupUI& popup);
    static std::string TemplateOfPopup(std::string_view className);

    // --- background and services ---
    void SetBackground(YxBackground background);
    void SetBackgroundColor(const engine::Colour& color);
    void HideBackgroundCamera();

    void LoadSpriteAtlasConfig();
    const SpriteAtlasConfig* SpriteAtlasDB() const { return m_SpriteAtlasConfig.get(); }

    LoadingScreen* LoadingUI() const { return m_LoadingUI.Get(); }
    void ShowLoadingUI(LoadingScreen::LoadingType loadingType);
    void HideLoadingUI();
    void UpdateLoadingProgress(float fraction);

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    void InitLayerInfo();
    void OnLanguageChange();
    void OnScenePreload(SceneType current, SceneType previous) { m_IsUnloading = false; }
    void OnScenePreUnload(SceneType unloading, SceneType current);

    void InstantiateLater(const std::string& path, YxUILayer layer,
                          std::function<void(engine::SceneObject*)> done);
    BaseUI* InitializeUI(const engine::ClassInfo& kind, engine::SceneObject* object,
                         YxUILayer layer);
    std::vector<BaseUI*> ScreensIn(YxUILayer layer, const engine::ClassInfo& kind,
                                   bool includeInactive);

    void BringForward(MenuUI& menu);
    void SetCurrentMenu(MenuUI& menu);
    void SetCurrentPopup(PopupUI* popup);
    PopupUI* ShowNextPopup();

    inline static engine::Handle<YxUIMgr> s_Instance;

    engine::Handle<engine::TextureWidget> m_BackgroundTexture;
    engine::Handle<LoadingScreen> m_LoadingUI;
    engine::Handle<engine::Camera> m_BackgroundCamera;

    bool m_IsUnloading = false;    // from the end of a scene until the next one starts loading
    engine::Handle<engine::SceneObject> m_ShopBackground;
    engine::Handle<BaseUI> m_SlopeUI;    // animated background of the title screen
    std::shared_ptr<SpriteAtlasConfig> m_SpriteAtlasConfig;

    engine::Handle<MenuUI> m_CurrentMenu;
    std::vector<engine::Handle<MenuUI>> m_MenuStack;
    engine::Handle<PopupUI> m_CurrentPopup;
    // The queue waits until this popup closes.
    engine::Handle<PopupUI> m_ShownQueuedPopup;
    std::deque<PopupRequest> m_PopupQueue;
};
}    // namespace game
