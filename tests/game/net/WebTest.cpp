/*
 * Signs a real login client in to a local server through a proxy that records the requests and can
 * swap the responses. A sign-in needs the server, then the game, then the title steps; the client
 * moves on only while frames run, which Settle takes care of. Answer serves the proxy and shares
 * the queue of faked replies with the test under a mutex.
 */
#include "tests/game/net/WebTest.h"

#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/core/logs/YxLog.h"
#include "game/net/login/StandInSdk.h"
#include "game/player/YxDataManager.h"
#include "game/player/YxShareData.h"
#include "game/settings/YxSaveGame.h"

namespace
{
// Returns what lies between the first two spaces: "GET /a/b HTTP/1.1" gives "/a/b". Without any
// space, npos + 1 wraps to 0 and the whole text comes back.
std::string PathOf(const std::string& request)
{
    const size_t begin = request.find(' ') + 1;
    return request.substr(begin, request.find(' ', begin) - begin);
}
}    // namespace

WebTest::WebTest()
    : m_Folder(LocalServer::DefaultFolder()), m_Settings(ServerSettings::Read().value())
{
    YxPrefs::DeleteAll();
    YxSaveGame::DeleteFile(YxSaveGame::DefaultFile);
    std::filesystem::remove_all(m_Folder);
}

WebTest::~WebTest()
{
    m_World.reset();
    if (HasFailure())
        std::cerr << m_Log.Text();
}

void WebTest::StartServer()
{
    // Start runs before an assignment replaces the old pointer, so without this line two servers
    // would share the folder for a moment.
    m_Server = nullptr;
    m_Server = LocalServer::Start(m_Settings, m_Folder);
    if (!m_Server)
        throw std::runtime_error(m_Log.Text());
    m_ServerPort = m_Server->Settings().web_port;
}

void WebTest::StartGame()
{
    m_World.reset();
    // These singletons outlive the world and would carry the previous account into the new game.
    YxDataManager::Get().ClearAllData();
    m_Inventory.ClearInventory();
    YxUserInfo::Get().Account() = {};
    YxUserInfo::Get().League() = {};

    m_World.emplace();
    FillNewWorld();
    engine::SceneObject::Create("YxLog").Add<YxLog>();
    YxLog::SetForceWriteLog(true);
    LogManager::Get().SetSdk(std::make_unique<StandInSdk>());
    ServerSettings settings = m_Server ? m_Server->Settings() : m_Settings;
    settings.front_web_server = m_Proxy.Address();
    m_Rooms->screens = m_Screens = std::make_shared<Screens>();
    m_Login = YxLogin::Create(settings, m_Screens, m_Rooms);
}

void WebTest::RunTitle()
{
    Web().RequestGetFrontServer(false);
    Settle();
    if (Web().m_IsSuccessGetFrontInfo && m_Login->UseYxSdk)
        LogManager::Get().CheckSDKLogin();
    Settle();
    if (Web().m_IsSuccessGetFrontInfo && (Web().m_IsSuccessConnectSDK || !m_Login->UseYxSdk))
        Web().StartLogin();
    Settle();
}

void WebTest::SignIn()
{
    StartServer();
    StartGame();
    RunTitle();
    if (m_Screens->gameServerConnectCount != 1)
        throw std::runtime_error("not signed in:\n" + m_Log.Text());
}

void WebTest::Settle()
{
    // Runs at least one frame, so that work waiting for a frame can send its request before the
    // count is checked.
    do
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        m_World->RunFrame(1.0 / 60);
    } while (Web().Transport().PendingCount() > 0);
}

Texts WebTest::PressOk()
{
    // Both lists are emptied before the callbacks run: a callback may open a new popup, which then
    // waits for the next call instead of growing the list being walked.
    const Texts popups = std::exchange(m_Screens->popups, {});
    for (const auto& callback : std::exchange(m_Screens->okCallbacks, {}))
        if (callback)
            callback();
    Settle();
    return popups;
}

void WebTest::FakeReply(const std::string& path, FakedReply reply, int count)
{
    const std::lock_guard lock(m_Mutex);
    // Equal keys keep their insertion order in a multimap, so replies queued for one path are used
    // first in, first out.
    while (count-- > 0)
        m_FakeReplies.emplace(path, reply);
}

void WebTest::StopFakingReplies()
{
    const std::lock_guard lock(m_Mutex);
    m_FakeReplies.clear();
}

WebTest::FakedReply WebTest::Answer(const std::string& request)
{
    // The server gets the request even if its reply is dropped, and the lock isn't held while
    // waiting for it.
    const std::string reply = m_ServerPort ? FakePeer::Forward(request, m_ServerPort) : "";
    const std::lock_guard lock(m_Mutex);
    const auto fakeReply = m_FakeReplies.lower_bound(PathOf(request));
    if (fakeReply == m_FakeReplies.end() || fakeReply->first != PathOf(request))
        return reply;
    return m_FakeReplies.extract(fakeReply).mapped();
}

std::string WebTest::Encrypted(const std::string& text) const
{
    return FakePeer::Reply(Encrypt::Encode(text, m_Settings.CipherKey()));
}

Texts WebTest::RequestsTo(const std::string& path) const
{
    Texts requests = m_Proxy.Requests();
    std::erase_if(requests, [&](const std::string& request) { return PathOf(request) != path; });
    return requests;
}

std::string WebTest::AccountSummary()
{
    using enum eRESOURCE_INDEX;
    const YxInventory& inventory = YxInventory::Get();
    std::string text =
        engine::Format("account {0}, gold {1}\n", YxUserInfo::Get().Account().AccountUID(), Gold());
    for (const eRESOURCE_INDEX slot :
         {CAR, SPOILER, TIRE, CHARACTER, CHEST, CHIP_1, CHIP_2, CHIP_3, CHIP_4})
    {
        InvenItems items = inventory.GetInventoryItemList(slot);
        // Sorting makes summaries comparable whatever order the inventory returns. An equipped
        // item with index 7 and data index 12 reads " 7:12 in use".
        std::ranges::sort(items, {}, &YxInvenItem::Index);
        text += engine::EnumName(slot);
        for (const InvenItem& item : items)
            text += engine::Format(" {0}:{1}{2}", item->Index(), item->ItemDataIndex(),
                                   inventory.IsEquippedItem(item) ? " in use" : "");
        text += '\n';
    }
    for (const int64_t chest : inventory.GetChestInventory(eGameMode::SPEED))
        text += " " + std::to_string(chest);
    return text;
}

int32_t WebTest::Offer(eSHOP_TYPE type, int32_t product)
{
    for (const S_SHOP& row : YxShareData::sShopList)
        if (row.product_type == int32_t(type) && row.buy_index == product)
            return row.index;
    throw std::runtime_error("the shop doesn't sell this item");
}
