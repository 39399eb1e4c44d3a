#include "engine/render/Camera.h"
#include "engine/tween/Timeline.h"
#include "game/core/YxEventManager.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "game/ui/YxUIMgr.h"
#include "tests/game/scenes/SignedIn.h"
#include "tests/game/scenes/Ways.h"

#include <malloc.h>
#include <set>

using namespace engine;
using namespace game;

namespace
{
size_t CountOf(const auto&... lists)
{
    return (lists.Count() + ...);
}

class MenuRounds : public SignedIn
{
protected:
    static constexpr int Rounds = 20;

    MenuRounds() { m_SpareChips = 3 * (Rounds + 3); }    // each round makes one of three

    // Through the menus and a race, whose popups lead back.
    testing::AssertionResult GoRound()
    {
        const testing::AssertionResult isPlayed = PlayFile("scripts/journeys/all_menus.json");
        return isPlayed ? FindsTheLobby() : isPlayed;
    }

    // As long as he hasn't got all that lies in front. The script looks at the second of each.
    void BuySomething()
    {
        for (const YxNetwork::S_SHOP& offer : YxShareData::sShopList)
        {
            const bool isCar = offer.product_type == int32_t(YxNetwork::eSHOP_TYPE::CAR_SET);
            const eRESOURCE_INDEX slot = isCar ? eRESOURCE_INDEX::CAR : eRESOURCE_INDEX::CHARACTER;
            if (offer.sell_type != 1 || offer.buy_index == 2 || offer.buy_index > 4 ||
                YxInventory::Get().IsOwnedItem(slot, offer.buy_index))
                continue;
            const std::string tab = isCar ? "KartsTab" : "DriversTab";
            EXPECT_TRUE(Steps(Taps({"LobbyMenuUI/Shop", tab, "Goods:" + offer.name, "BuyForGold"}) +
                              PayAndLeave + R"({ "wait": 0 })"));
            return;
        }
    }

    void NoteRenderTextures()
    {
        std::erase_if(m_RenderTextures, [](const auto& texture) { return texture.expired(); });
        for (const Camera* const camera : Camera::InOrder())
            if (camera->Target())
                m_RenderTextures.insert(camera->Target());
    }

    std::map<std::string, size_t> TakeStock()
    {
        m_World.RunSeconds(3);
        std::map<std::string, size_t> stock;
        for (const Scene* const scene : m_World.Scenes())
            for (SceneObject* const root : scene->Roots())
                for (const SceneObject* const object : root->Subtree())
                {
                    ++stock["objects"];
                    for (const Component* const component : object->Components())
                        ++stock[std::string(component->Class().Name())];
                }
        stock["routines"] = m_World.Routines().Count();
        stock["tweens"] = Timeline::Find([](const Timeline&) { return true; }).size();
        stock["render textures"] = m_RenderTextures.size();

        stock["listeners of the event bus"] = YxEventManager::Init().CountListeners();
        const game::Web& web = Web();
        stock["listeners of the web"] = CountOf(
            web.OnGarageReloadedListeners, web.OnEquipItemSuccess, web.OnEquipItemFailed,
            web.OnEnchantSuccess, web.OnEnchantFailed, web.OnPurchaseListeners,
            web.OnResponseRequestChestOpenListeners, web.OnResponseGetLeagueOpenListeners,
            web.OnResponseUpdateLeagueOpenShareDataListeners, web.OnResponseAIPlayerListListeners,
            web.OnResponseLeagueRankingListListeners, web.OnResponseLeagueInfoListeners,
            web.OnUTimeAttackRankingInit, web.OnTimeAttackRankingFailed);
        const YxNetworkLobby& lobby = *YxGlobals::netLobby;
        stock["listeners of the game server"] = CountOf(
            lobby.OnResponseStartMatchmakingListeners, lobby.OnResponseCancelMatchmakingListeners,
            lobby.OnReceiveMatchmakingCompleteListeners, lobby.OnReceiveMatchmakingErrorListeners,
            lobby.OnLeaveRoomCompleteListeners, lobby.OnResponseCreateTimeAttackModeListeners,
            lobby.OnResponseTimeAttackModeStartListeners, lobby.OnTimeAttackRankingInitListeners);
        const YxAccountInfo& account = YxUserInfo::Get().Account();
        stock["listeners of the player"] =
            CountOf(account.OnSetGold, account.OnSetDiamond, account.OnSetLevel, account.OnSetExp,
                    YxInventory::Get().OnRemoveChestListeners);
        const auto& scenes = UINeighbours::scenes;
        stock["listeners of the program"] =
            CountOf(scenes.PreloadListeners, scenes.LoadedListeners, scenes.PreUnloadListeners,
                    scenes.ChangeSceneCompleteListeners, YxUIMgr::Get()->MenuChangeListeners,
                    YxUIMgr::Get()->BgmChangeListeners, YxLocalization::Get().OnLanguageChange,
                    Application().AppPauseListeners, Application().AppResumeListeners,
                    Application().AppRestartListeners);
        return stock;
    }

    std::set<std::weak_ptr<RenderTexture>, std::owner_less<>> m_RenderTextures;
};
}    // namespace

TEST_F(MenuRounds, TwentyLeaveNothingBehind)
{
    m_World.AddPart(Phase::Draw, [this] { NoteRenderTextures(); });
    std::map<std::string, size_t> before;
    for (int round = 0; round < 3; ++round)    // what is loaded once stays
    {
        ASSERT_TRUE(GoRound());
        ASSERT_FALSE(m_RenderTextures.empty());
        before = TakeStock();
    }

    std::vector<ptrdiff_t> growth(Rounds);
    for (ptrdiff_t& bytes : growth)
    {
        const size_t used = mallinfo2().uordblks;
        BuySomething();
        ASSERT_TRUE(GoRound());
        bytes = ptrdiff_t(mallinfo2().uordblks - used);
    }
    for (const auto& [what, count] : TakeStock())
        EXPECT_LE(count, before.contains(what) ? before.at(what) : 0) << what;
    // For what nobody counts. A single round may load something, such as another tune.
    std::ranges::sort(growth);
    EXPECT_LT(growth[growth.size() / 2], 8000);
}
