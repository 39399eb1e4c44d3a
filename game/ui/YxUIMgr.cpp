/*
 * Loads screens into the layers' root objects, stacks their panels by depth, and clears the layers
 * between scenes. Each new layout goes through InitializeUI, which places the screen above the
 * layer's current depth and then records the screen's own depth for the next one. When a scene
 * unloads, m_IsUnloading is set before anything is destroyed, because the layer, menu and popup
 * code all read it; it is cleared when the next scene starts to load. The depths are then counted
 * again from the screens that survive.
 */
#include "game/ui/YxUIMgr.h"

#include "engine/render/Camera.h"
#include "engine/widget/InterfaceRoot.h"
#include "engine/widget/Panel.h"
#include "engine/widget/control/Button.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/assets/ResourceLoader.h"
#include "game/assets/packages/ResourceMgr.h"
#include "game/core/GameConstants.h"
#include "game/core/text/UtilEnum.h"
#include "game/data/YxLocalization.h"
#include "game/settings/HbSettingManager.h"
#include "game/ui/config/SpriteAtlasConfig.h"
#include "game/ui/fonts/FontLoader.h"

namespace game
{
using engine::SceneObject;

// Only uiRoot and uiLayerInfo are required. The other three can be null, so they are checked
// before each use.
DESCRIBE(YxUIMgr, uiRoot, uiLayerInfo, m_BackgroundTexture, m_LoadingUI, m_BackgroundCamera)
REQUIRED(YxUIMgr, uiRoot, uiLayerInfo)

void YxUIMgr::OnCreate()
{
    s_Instance = this;
    InitLayerInfo();
    FontLoader::FollowLanguage();
    // The switch is a function, so it reads the setting when it is called, not once here.
    engine::Button::SetSoundSwitch([] { return HbSettingManager::Get().EFFECT.IsOn(); });
    YxLocalization::Get().OnLanguageChange.Add({this, &YxUIMgr::OnLanguageChange});
    UIServices::scenes.PreloadListeners.Add({this, &YxUIMgr::OnScenePreload});
    UIServices::scenes.PreUnloadListeners.Add({this, &YxUIMgr::OnScenePreUnload});
}

void YxUIMgr::OnDestroy()
{
    // These listeners refer to this object, so each one added in OnCreate has to be removed here.
    YxLocalization::Get().OnLanguageChange.Remove({this, &YxUIMgr::OnLanguageChange});
    UIServices::scenes.PreloadListeners.Remove({this, &YxUIMgr::OnScenePreload});
    UIServices::scenes.PreUnloadListeners.Remove({this, &YxUIMgr::OnScenePreUnload});
}

// Notifies all objects of the UI, even hidden ones.
void YxUIMgr::OnLanguageChange()
{
    for (const auto* const root : engine::World::Get().FindComponents<engine::InterfaceRoot>())
    {
        // The handles are taken before the first message is sent. A handler may destroy objects
        // further down the list, and their handles are then null and skipped.
        const std::vector<SceneObject*> all = root->Object().Subtree();
        for (const auto& object : std::vector<engine::Handle<SceneObject>>(all.begin(), all.end()))
            if (object)
                object->Send("OnLanguageChange");
    }
}

void YxUIMgr::OnScenePreUnload(SceneType, SceneType)
{
    // Has to come before the teardown: it spares the screens that outlive scenes, and keeps
    // closing menus and popups from bringing the next one forward.
    m_IsUnloading = true;
    DestroyUIInAllLayers();
    // Counts the depths again after the teardown, so the next scene's screens start just above the
    // survivors.
    InitLayerInfo();
    m_CurrentMenu = nullptr;
    m_MenuStack.clear();
    SetCurrentPopup(nullptr);
    // Popups that still wait are dropped, not carried over into the next scene.
    m_PopupQueue.clear();
    if (m_BackgroundTexture)
        m_BackgroundTexture->SetTexture(nullptr);
    m_SlopeUI = nullptr;    // destroyed with its layer
}

// --- layers ---

void YxUIMgr::InitLayerInfo()
{
    for (YxUILayerInfo& info : uiLayerInfo)
    {
        if (!info.root)
            continue;
        // Reuses the root's panel if there is one, because this runs again at every scene change.
        engine::Panel* const panel = info.root->Get<engine::Panel>();
        (panel ? *panel : info.root->Add<engine::Panel>()).SetDepth(static_cast<int>(info.layer));
        info.ClearDepths();
        // Screens that are about to be destroyed are left out, or they would still raise the depth
        // for new ones.
        for (BaseUI* const survivor : ScreensIn(info.layer, BaseUI::StaticClass(), true))
            if (!survivor->Object().IsMarkedForDestruction())
                SetLayerCurrentDepth(*survivor, info.layer);
    }
}

YxUILayerInfo* YxUIMgr::GetLayerInfo(YxUILayer layer)
{
    // The result points into uiLayerInfo, so don't keep it across a change to that vector.
    const auto found = std::ranges::find(uiLayerInfo, layer, &YxUILayerInfo::layer);
    return found == uiLayerInfo.end() ? nullptr : &*found;
}

SceneObject* YxUIMgr::GetLayerRootObject(YxUILayer layer)
{
    const YxUILayerInfo* const info = GetLayerInfo(layer);
    return info ? info->root.Get() : nullptr;
}

int YxUIMgr::GetLayerCurrentDepth(YxUILayer layer)
{
    const YxUILayerInfo* const info = GetLayerInfo(layer);
    return info ? info->CurrentDepth() : 0;
}

void YxUIMgr::SetLayerCurrentDepth(BaseUI& screen, YxUILayer layer)
{
    // A screen that doesn't raise the depth isn't recorded, so the next screen can start at the
    // same depth as this one.
    if (YxUILayerInfo* const info = GetLayerInfo(layer); info && screen.RaisesLayerDepth())
        info->Push(screen);
}

// --- screens ---

void YxUIMgr::InstantiateLater(const std::string& path, YxUILayer layer,
                               std::function<void(SceneObject*)> done)
{
    SceneObject* const root = GetLayerRootObject(layer);
    if (ResourceMgr* const resources = root ? ResourceMgr::Get() : nullptr)
        resources->LoadUIAsync(PathOfLayout(path), std::move(done), root);
}

BaseUI* YxUIMgr::InitializeUI(const engine::ClassInfo& kind, SceneObject* object, YxUILayer layer)
{
    if (!object)
        return nullptr;
    // The cast isn't checked, so the class passed in has to be BaseUI or derived from it.
    auto* const screen = static_cast<BaseUI*>(object->Get(kind));
    if (!screen)
    {
        engine::Warn(object->Name() + " has no " + std::string(kind.Name()) +
                     ", so it isn't opened");
        return nullptr;
    }
    screen->Initialize();
    screen->SetUILayer(layer);
    // The depth is read before this screen is recorded, and recorded only once its panels are
    // placed. In an empty layer Default the screen gets 101; if its highest panel is then at 105,
    // the next screen gets 106.
    screen->RefreshPanels(GetLayerCurrentDepth(layer) + 1);
    SetLayerCurrentDepth(*screen, layer);
    return screen;
}

std::vector<BaseUI*> YxUIMgr::ScreensIn(YxUILayer layer, const engine::ClassInfo& kind,
                                        bool includeInactive)
{
    // Looks only at direct children of the root and keeps their order, which GetOpenedUI and
    // GetTopUI rely on to pick the oldest and the newest.
    std::vector<BaseUI*> screens;
    if (const SceneObject* const root = GetLayerRootObject(layer))
        for (const SceneObject* const child : root->Children())
            if (Component* const screen = child->Get(kind);
                screen && (includeInactive || child->IsActive()))
                screens.push_back(static_cast<BaseUI*>(screen));
    return screens;
}

void YxUIMgr::DestroyUI(BaseUI* screen)
{
    if (screen && screen->IsClosed())
        screen->Object().DestroyNow();
    else if (screen)
        screen->DestroyUI();
}

void YxUIMgr::DestroyUIInLayer(YxUILayer layer)
{
    const std::vector<BaseUI*> screens = ScreensIn(layer, BaseUI::StaticClass(), true);
    // Destroying one screen may take others with it, so handles are kept instead of plain
    // pointers.
    for (const auto& screen : std::vector<engine::Handle<BaseUI>>(screens.begin(), screens.end()))
    {
        // OutlivesScenes only counts while a scene unloads. At other times such a screen is
        // destroyed like the others.
        if (!screen || (m_IsUnloading && screen->OutlivesScenes()))
            continue;
        screen->SetActive(false);
        DestroyUI(screen.Get());
    }
}

void YxUIMgr::DestroyUIInAllLayers()
{
    for (const YxUILayerInfo& info : uiLayerInfo)
        if (info.layer != YxUILayer::Loading)
            DestroyUIInLayer(info.layer);
}

// --- background and services ---

void YxUIMgr::SetBackground(YxBackground background)
{
    // The title's background is a screen of its own, not a texture. While it exists, further calls
    // do nothing.
    if (background == YxBackground::Title)
    {
        if (!m_SlopeUI)
            m_SlopeUI = LoadUI<BaseUI>("UI_Prefabs/TitleAnimation", YxUILayer::Background);
        return;
    }
    const auto texture = ResourceLoader::Load<engine::Texture>(
        GameConstants::Textures::BackgroundTexturePath + UtilEnum::GetString(background));
    // Without a texture the previous background stays, along with its shop animation.
    if (!texture || !m_BackgroundTexture)
        return;
    m_BackgroundTexture->SetTexture(texture);

    // The shop's animation is created on first use, as a child of the background texture. Changing
    // to another textured background destroys it.
    const bool isAnimated = background == YxBackground::Shop;
    if (isAnimated && !m_ShopBackground)
        m_ShopBackground = InstantiateLayout(UtilEnum::GetString(background, false),
                                             m_BackgroundTexture->Object());
    if (m_ShopBackground && isAnimated)
        m_ShopBackground->SetActive(true);
    else if (m_ShopBackground)
        std::exchange(m_ShopBackground, nullptr)->DestroyNow();
}

void YxUIMgr::SetBackgroundColor(const engine::Colour& color)
{
    if (m_BackgroundTexture)
        m_BackgroundTexture->SetColour(color);
}

void YxUIMgr::HideBackgroundCamera()
{
    if (m_BackgroundCamera)
        m_BackgroundCamera->SetEnabled(false);
}

void YxUIMgr::LoadSpriteAtlasConfig()
{
    // Loaded once and then kept. If loading gives null, the next call tries again.
    if (!m_SpriteAtlasConfig)
        m_SpriteAtlasConfig =
            ResourceLoader::Load<SpriteAtlasConfig>(GameConstants::Configs::SpriteAtlas);
}

void YxUIMgr::ShowLoadingUI(LoadingScreen::LoadingType loadingType)
{
    if (m_LoadingUI)
        m_LoadingUI->ShowLoadingUI(loadingType);
}

void YxUIMgr::HideLoadingUI()
{
    if (m_LoadingUI)
        m_LoadingUI->HideLoadingUI();
}

void YxUIMgr::UpdateLoadingProgress(float fraction)
{
    if (m_LoadingUI)
        m_LoadingUI->UpdateLoadingProgress(fraction);
}
}    // namespace game
