#include "engine/storage/Files.h"
#include "engine/widget/Panel.h"
#include "engine/widget/picture/TextureWidget.h"
#include "game/ui/config/SpriteAtlasConfig.h"
#include "game/ui/config/TaskBarUIConfig.h"
#include "game/ui/popups/BasicPopupUI.h"
#include "game/ui/popups/BasicToastPopupUI.h"
#include "game/ui/widgets/UILocalizedLabel.h"
#include "tests/game/ui/InterfaceTest.h"

using namespace engine;
using namespace game;

namespace
{
class Lobby : public MenuUI
{
    COMPONENT(Lobby, MenuUI)

public:
    void Initialize() override
    {
        Super::Initialize();
        ++initializeCount;
    }
    int initializeCount = 0;
};
DESCRIBE(Lobby)

class Shop : public MenuUI
{
    COMPONENT(Shop, MenuUI)
};
DESCRIBE(Shop)

class WithoutTemplate : public BasicPopupUI
{
    COMPONENT(WithoutTemplate, BasicPopupUI)
};
DESCRIBE(WithoutTemplate)

class ScreensTest : public InterfaceTest
{
protected:
    // Loads a screen that contains an inactive panel at each of these depths.
    template <class T> T& Load(std::vector<int> depths = {})
    {
        std::string json = R"({ "name": "Screen", "style": "Screen", "type": ")" +
                           std::string(T::StaticClass().Name()) +
                           R"(", "children": [{ "name": "Group", "style": "FromLeft" })";
        for (const int depth : depths)
            json += R"(, { "type": "Panel", "active": false, "m_Depth": )" + std::to_string(depth) +
                    "}";
        return *m_UI.LoadUI<T>(Template::FromText(json + "] }", "test"));
    }
    template <class T> Handle<T> Show()
    {
        if (!m_UI.GetOpenedUI<T>(true))
            Load<T>();
        const Handle<T> menu = m_UI.ShowMenu<T>();
        Wait(0.5);
        return menu;
    }
    void Back()
    {
        EXPECT_TRUE(m_UI.HandleBackButton());
        Wait(0.6);
    }

    BasicPopupUI::PopupInfo Message(const std::string& text)
    {
        BasicPopupUI::PopupInfo info;
        info.buttonLayout = PopupUI::ButtonLayout::OK_Cancel;
        info.mainText = "Msg_GameQuit";
        info.rawMainText = text;
        info.buttonResponseCallback = [this, text](PopupUI::ButtonReponse response)
        { m_Answers += text + ":" + EnumName(response) + " "; };
        return info;
    }
    std::string CurrentText() const
    {
        const PopupUI* const popup = m_UI.CurrentPopup();
        return popup ? popup->Object().FindBelow("Text")->Get<Label>()->Text() : "none";
    }

    std::string m_Answers;
};
}    // namespace

TEST_F(ScreensTest, ScreensStackAndFreeTheirPanelDepthWhenDestroyed)
{
    BaseUI& first = Load<BaseUI>({1, 5});
    BaseUI& second = Load<BaseUI>({3});
    EXPECT_EQ(first.RootPanelDepth(), 101);
    EXPECT_EQ(first.MaxPanelDepth(), 106);
    EXPECT_EQ(second.RootPanelDepth(), 107);

    first.RefreshPanels(201);
    EXPECT_EQ(first.MaxPanelDepth(), 206);
    for (int twice = 0; twice < 2; ++twice)
        first.RemovePanelDepth();
    EXPECT_EQ(first.MaxPanelDepth(), 106);
    EXPECT_EQ(first.Get<Panel>()->Depth(), 101);

    first.DestroyUI();
    Frame();
    EXPECT_EQ(m_UI.GetLayerCurrentDepth(YxUILayer::Default), 110);
    second.DestroyUI();
    Frame();
    EXPECT_EQ(m_UI.GetLayerCurrentDepth(YxUILayer::Default), 100);
}

TEST_F(ScreensTest, TheBackKeyUnwindsTheMenusAndInputWaitsForTheirAnimations)
{
    std::string shownMenus;
    m_UI.MenuChangeListeners.Add([&](ManagedUI* menu) { shownMenus += menu->Class().Name(); });
    const Handle<Lobby> lobby = Show<Lobby>();
    EXPECT_FALSE(m_UI.ShowMenu<Lobby>());
    const Handle<Shop> shop = Show<Shop>();
    EXPECT_FALSE(lobby->Object().IsActive());
    EXPECT_TRUE(m_UI.UpdateInput());

    m_UI.HandleBackButton();
    EXPECT_FALSE(m_UI.UpdateInput());
    Wait(0.2);
    EXPECT_FALSE(shop);
    EXPECT_TRUE(lobby->IsShowing());
    EXPECT_FALSE(m_UI.UpdateInput());
    Wait(0.3);
    EXPECT_TRUE(m_UI.UpdateInput());
    EXPECT_EQ(lobby->initializeCount, 2);
    EXPECT_EQ(lobby->Object().FindBelow("Group")->LocalPosition(), glm::vec3(0));

    Back();
    EXPECT_FALSE(lobby || m_UI.CurrentMenu() || m_UI.HandleBackButton());
    EXPECT_EQ(shownMenus, "LobbyShopLobby");
}

TEST_F(ScreensTest, MenusStillInTheStackAreHiddenInsteadOfDestroyed)
{
    const Handle<Lobby> lobby = Show<Lobby>();
    const Handle<Shop> shop = Show<Shop>();
    EXPECT_EQ(Show<Lobby>(), lobby);
    Back();
    EXPECT_EQ(m_UI.CurrentMenu(), shop.Get());
    EXPECT_FALSE(lobby->Object().IsActive() || lobby->DoDestroy());
    EXPECT_GT(m_UI.ShowTestPopup("")->RootPanelDepth(), shop->MaxPanelDepth());
    Wait(0.5);
    Back();
    Back();
    Show<Shop>();
    EXPECT_TRUE(lobby);    // hidden again, not destroyed
}

TEST_F(ScreensTest, ShowAnimationDelaysAddUpEvenWhileTheGameIsPaused)
{
    m_World.Time().SetTimeScale(0);
    TweenableUI& screen =
        Make<TweenableUI>(R"({ "type": "TweenableUI", "showTweens": ["A", "B"], "children": [
        { "name": "A", "type": "YxTweenAnimation", "animationType": "Scale", "delay": 0.2, "duration": 0.1 },
        { "name": "B", "type": "YxTweenAnimation", "animationType": "Scale", "delay": 0.3, "duration": 0.1 }] })");
    int shown = 0;
    screen.ShowCompleteListeners.Add([&] { ++shown; });
    for (int round = 0; round < 2; ++round)
    {
        Wait(0.45);
        EXPECT_EQ(screen.Object().Child(0).LocalScale().x, 0);
        EXPECT_EQ(screen.Object().Child(1).LocalScale().x, 1);
        EXPECT_TRUE(screen.IsShowing());
        Wait(0.25);
        EXPECT_FALSE(screen.IsShowing());
        screen.CloseUI();
        EXPECT_TRUE(screen.IsClosed());
        screen.ShowUI();
    }
    EXPECT_EQ(shown, 1);
}

TEST_F(ScreensTest, InterruptingAShowAnimationDoesNotShortenLaterOnes)
{
    Lobby& lobby = Load<Lobby>();
    const auto alpha = [&] { return lobby.Object().Child(0).Get<Widget>()->Alpha(); };
    for (const double shownSeconds : {0.05, 0.5})
    {
        lobby.ShowUI();
        Wait(shownSeconds);
        lobby.CloseUI();
        Wait(0.03);
        EXPECT_EQ(alpha() > 0.5f, shownSeconds > 0.1) << alpha();
        Wait(0.5);
        EXPECT_TRUE(lobby.IsClosed());
    }
}

TEST_F(ScreensTest, AnElementActivatedAfterTheShowAnimationStillPlaysIt)
{
    m_World.Time().SetTimeScale(0);
    Make<TweenableUI>(R"({ "type": "TweenableUI", "children": [
        { "name": "Page", "style": "FromLeft", "active": false }] })");
    Wait(1);
    SceneObject& page = *Root().FindBelow("Page");
    page.SetActive(true);
    EXPECT_EQ(page.Get<Widget>()->Alpha(), 0);
    Wait(1);
    EXPECT_EQ(page.Get<Widget>()->Alpha(), 1);

    m_World.Time().SetTimeScale(1);
    const Widget& row = Make<Widget>(R"({ "type": "Widget", "style": "Following" })");
    for (float before = 0; row.Alpha() < 1; Frame())    // the fade-in must never reverse
        ASSERT_GE(row.Alpha(), std::exchange(before, row.Alpha()));
}

TEST_F(ScreensTest, QueuedPopupsComeOneByOneWhateverHappensBetween)
{
    const LogCapture log;
    EXPECT_TRUE(m_UI.ShowPopup<BasicPopupUI>(Message("a"), true));
    EXPECT_FALSE(m_UI.ShowPopup<WithoutTemplate>(Message("lost"), true));
    EXPECT_FALSE(m_UI.ShowPopup<BasicPopupUI>(Message("b"), true));
    m_UI.ShowPopup<BasicPopupUI>(Message("[ff0000]between"));
    Wait(0.5);
    EXPECT_EQ(CurrentText(), "[ff0000]between");
    Back();
    EXPECT_EQ(CurrentText(), "a");
    EXPECT_EQ(Root().ChildCount(), 1u);

    ASSERT_TRUE(Play(R"([{ "tap": "Ok" }, { "wait": 0.6 }])"));
    EXPECT_EQ(CurrentText(), "b");
    for (const auto response : {PopupUI::ButtonReponse::Cancel, PopupUI::ButtonReponse::OK})
        m_UI.CurrentPopup()->OnPressDefaultButtons(response);
    Wait(0.5);
    EXPECT_EQ(CurrentText(), "none");
    EXPECT_EQ(m_Answers, "[ff0000]between:Cancel a:OK b:Cancel ");
    EXPECT_EQ(log.Text(), "UI_Prefabs/WithoutTemplate load failed\n");
}

TEST_F(ScreensTest, TheBackKeyClosesTheFrontmostMenuOrPopup)
{
    m_UI.ShowPopup<BasicPopupUI>(Message("below"));
    const Handle<Lobby> lobby = Show<Lobby>();
    Back();
    EXPECT_FALSE(lobby);
    EXPECT_EQ(m_Answers, "");

    BasicToastPopupUI::ToastPopupInfo info;
    info.mainText = "Text_Ok";
    info.toastPopupClosedCallback = [&] { m_Answers += "closed"; };
    const Handle<PopupUI> toast = m_UI.ShowPopup<BasicToastPopupUI>(info);
    Back();
    Wait(1.3);
    EXPECT_EQ(CurrentText(), "OK");
    Wait(0.3);
    EXPECT_FALSE(toast);
    EXPECT_EQ(m_Answers, "closed");
    EXPECT_EQ(CurrentText(), "below");
}

TEST_F(ScreensTest, SystemPopupsStayInFrontWhenAPopupBelowCloses)
{
    const Handle<Lobby> lobby = Show<Lobby>();
    PopupUI* const below = m_UI.ShowPopup<BasicPopupUI>(Message("below"));
    for (const char* text : {"first", "second"})
        m_UI.ShowSystemPopup<BasicPopupUI>(Message(text));
    m_UI.DestroyUI(below);
    Wait(0.6);
    for (int messages = 0; messages < 2; ++messages)
        Back();
    EXPECT_EQ(m_Answers, "second:Cancel first:Cancel ");
    ASSERT_TRUE(lobby);
    Back();
    EXPECT_FALSE(lobby);
}

TEST_F(ScreensTest, ASceneChangeClearsMenusPopupsAndTheirQueue)
{
    Show<Lobby>();
    Show<Shop>();
    Show<Lobby>();
    Load<BaseUI>({40});
    for (const char* text : {"a", "b"})
        m_UI.ShowPopup<BasicPopupUI>(Message(text), true);
    const Handle<BaseUI> loading = m_UI.LoadUI<BaseUI>(
        Template::FromText(R"({ "type": "BaseUI", "style": "Screen" })", "test"),
        YxUILayer::Loading);
    Wait(0.5);

    ChangeScene(SceneType::Ingame);
    EXPECT_EQ(Root().ChildCount(), 0u);
    EXPECT_TRUE(loading);
    const Handle<Shop> shop = Show<Shop>();
    EXPECT_EQ(shop->RootPanelDepth(), 101);
    EXPECT_EQ(m_UI.CurrentMenu(), shop.Get());
    EXPECT_TRUE(m_UI.ShowPopup<BasicPopupUI>(Message("c"), true));
}

TEST_F(ScreensTest, FailedLoadsAreLoggedOnceAndGiveNull)
{
    const LogCapture log;
    int calls = 0;
    const auto expectNone = [&](BaseUI* screen) { calls += screen == nullptr; };
    m_UI.LoadUIAsync<BaseUI>("Nowhere", expectNone);
    m_UI.LoadUIAsync<BaseUI>("Nowhere", expectNone, YxUILayer::None);
    Handle<BaseUI> later;
    m_UI.LoadUIAsync<BaseUI>("BasicPopupUI", [&](BaseUI* screen) { later = screen; });
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(m_UI.LoadUI<BaseUI>("Nowhere") || m_UI.ShowMenu<Shop>());
    Frame();
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(log.Lines(), 2) << log.Text();
    ASSERT_TRUE(later);
    EXPECT_EQ(later->RootPanelDepth(), 101);
}

TEST_F(ScreensTest, AtlasLookupReturnsTheFirstAtlasWithTheSprite)
{
    m_UI.LoadSpriteAtlasConfig();
    EXPECT_TRUE(m_UI.SpriteAtlasDB()->GetAtlas("Icon_Gold")->ends_with("Common"));
    EXPECT_TRUE(m_UI.SpriteAtlasDB()->GetAtlas("Step1")->ends_with("Nitro"));
    EXPECT_FALSE(m_UI.SpriteAtlasDB()->GetAtlas("Nothing"));
}

TEST_F(ScreensTest, TheBackgroundChangesWithItsAnimations)
{
    const TextureWidget& background = *Node("BackgroundTexture").Get<TextureWidget>();
    const auto textureName = [&]
    {
        const auto texture = background.GetTexture();
        return texture ? std::filesystem::path(texture->Name()).stem().string() : "none";
    };
    const auto animations = [&] { return background.Object().Children().size(); };
    const size_t initialCount = animations();
    m_UI.SetBackground(YxBackground::Shop);
    const Handle<SceneObject> shop = background.Object().Children().back();
    m_UI.SetBackground(YxBackground::Shop);
    EXPECT_EQ(textureName(), "BG_Shop");
    EXPECT_EQ(animations(), initialCount + 1);

    for (int twice = 0; twice < 2; ++twice)
        m_UI.SetBackground(YxBackground::Title);
    EXPECT_EQ(m_UI.GetLayerRootObject(YxUILayer::Background)->GetAllInSubtree<BaseUI>().size(), 1u);
    EXPECT_EQ(textureName(), "BG_Shop") << "the title has a screen of its own";

    m_UI.SetBackground(YxBackground::Lobby);
    Frame();
    EXPECT_EQ(textureName(), "BG_LOBBY");
    EXPECT_FALSE(shop);
    ChangeScene(SceneType::Lobby);
    EXPECT_EQ(textureName(), "none");
    EXPECT_FALSE(SceneObject::Find("TitleAnimation"));
}

TEST_F(ScreensTest, OfTwoTaskBarSettingsForOneMenuTheLaterCounts)
{
    WriteFile(PersistentFolder() / "content/Bars.json", R"({ "m_TaskbarSettings": [
        { "CategoryName": "ShopMenuUI", "TitleTextKey": "Text_Old" },
        { "CategoryName": "LobbyMenuUI", "ShowCurrency": true },
        { "CategoryName": "ShopMenuUI", "ShowTitle": true, "TitleTextKey": "Text_Shop" } ] })");
    const std::filesystem::path content = Content::Folder();
    Content::SetFolder(PersistentFolder() / "content");
    const LogCapture log;
    const auto bars = Content::Load<TaskBarUIConfig>("Bars");
    Content::SetFolder(content);
    ASSERT_TRUE(bars);
    EXPECT_EQ(bars->GetSetting("ShopMenuUI")->TitleTextKey, "Text_Shop");
    EXPECT_TRUE(bars->GetSetting("LobbyMenuUI")->ShowCurrency);
    EXPECT_FALSE(bars->GetSetting("MyRoomMenuUI"));
    EXPECT_EQ(log.Text(), "");
}
