// The web client and the real server program, with a proxy between them that can drop and forge
// responses.
#pragma once

#include "engine/object/World.h"
#include "game/net/login/YxLogin.h"
#include "game/net/web/YxNetworkLoadData.h"
#include "game/player/YxInventory.h"
#include "game/player/YxUserInfo.h"
#include "game/protocol/LocalServer.h"
#include "game/protocol/web/WebPaths.h"
#include "tests/engine/web/FakePeer.h"

#include <gtest/gtest.h>

using namespace game;
using namespace game::YxNetwork;
using Texts = std::vector<std::string>;

// Records what the player would see.
struct Screens : WebCallbacks
{
    void ShowMessage(const std::string& textKey, std::function<void()> onOk) override
    {
        popups.push_back(textKey);
        okCallbacks.push_back(onOk);
    }
    void ShowQuestion(const std::string& textKey, std::function<void()> onOk,
                      std::function<void()> onCancel) override
    {
        ShowMessage(textKey, onOk);
    }
    void ShowError(const std::string& textKey) override
    {
        if (std::ranges::count(popups, textKey) == 0)
            ShowMessage(textKey, {});
    }
    void ShowBulletin(const Bulletin& bulletin, std::function<void()> onOk) override
    {
        ShowMessage(bulletin.titleText + "|" + bulletin.timeText + "|" + bulletin.rawMainText,
                    onOk);
    }
    void UpdateLoadingProgress(float fraction) override { progress.push_back(fraction); }
    bool IsAtTitle() const override { return isAtTitle; }
    void StartConnectServer() override { ++gameServerConnectCount; }
    void Restart() override { ++restarts; }
    void Exit() override { hasExited = true; }
    void ExitAfterWait() override { hasExited = true; }

    Texts popups;
    std::vector<std::function<void()>> okCallbacks;
    std::vector<float> progress;
    bool isAtTitle = true;
    bool hasExited = false;
    int gameServerConnectCount = 0;
    int restarts = 0;
};

struct RoomScreens : RoomCallbacks
{
    void ShowLobbyMessage(const std::string& textKey, std::function<void()> onClosed) override
    {
        screens->ShowMessage("lobby: " + textKey, onClosed);
    }
    bool LeaveIfStartMissed() const override { return hasStarted; }
    void ChangeToIngameScene(const std::string& sceneName) override { scenes.push_back(sceneName); }

    std::shared_ptr<Screens> screens;
    bool hasStarted = false;
    Texts scenes;
};

class WebTest : public testing::Test
{
protected:
    using FakedReply = std::optional<std::string>;    // a complete response, or null for none

    WebTest();
    ~WebTest() override;

    void StartServer();    // uses m_Settings
    void StartGame();      // a new game, with nothing kept in memory
    // Signs in as the title screen does, including the player's tap. Stops at the first step that
    // fails.
    void RunTitle();
    void SignIn();                    // starts the server and the game, and signs in
    virtual void FillNewWorld() {}    // called before m_Login is created

    // Runs frames until no request is pending.
    void Settle();
    // Confirms all popups, and returns their texts.
    Texts PressOk();

    // Replaces the responses to the next `count` requests for that path. The server still handles
    // the requests.
    void FakeReply(const std::string& path, FakedReply reply, int count = 1);
    void StopFakingReplies();
    std::string Encrypted(const std::string& text) const;    // a response with the encrypted text
    Texts RequestsTo(const std::string& path) const;

    YxNetworkLoadData& Web() const { return *m_Login->m_LoadData; }
    static int32_t Gold() { return YxUserInfo::Get().Account().Gold(); }
    static std::string AccountSummary();    // the player's gold and items, as the client knows them
    static int32_t Offer(eSHOP_TYPE type, int32_t product);

    engine::LogCapture m_Log;
    std::filesystem::path m_Folder;
    ServerSettings m_Settings;
    std::unique_ptr<LocalServer> m_Server;
    std::optional<engine::World> m_World;
    std::shared_ptr<Screens> m_Screens;
    std::shared_ptr<RoomScreens> m_Rooms = std::make_shared<RoomScreens>();
    engine::Handle<YxLogin> m_Login;
    YxInventory& m_Inventory = YxInventory::Get();

private:
    FakedReply Answer(const std::string& request);

    std::mutex m_Mutex;
    std::multimap<std::string, FakedReply> m_FakeReplies;
    std::atomic<uint16_t> m_ServerPort = 0;
    FakePeer m_Proxy{[this](const std::string& request) { return Answer(request); }};
};
