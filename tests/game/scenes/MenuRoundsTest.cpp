/*
 * Plays the menu rounds again and again and checks that nothing piles up: objects, components,
 * routines, tweens, textures, assets, listeners or heap memory. Three warm-up rounds come first,
 * then CountObjects takes the reference counts, which must not be exceeded after twenty more
 * rounds. Meanwhile two recorders in the draw phase keep loaded assets in m_Assets and track
 * render textures. CountObjects lets go of these assets, so it runs only before and after the
 * measured rounds.
 */
#include "engine/animation/Clip.h"
#include "engine/audio/Sound.h"
#include "engine/content/Content.h"
#include "engine/object/Template.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/tween/Timeline.h"
#include "game/core/YxEventManager.h"
#include "game/net/hub/YxNetworkInterface.h"
#include "game/player/YxInventory.h"
#include "game/player/YxShareData.h"
#include "game/player/YxUserInfo.h"
#include "tests/game/scenes/EveryMenu.h"
#include "tests/game/scenes/Ways.h"

#include <malloc.h>

using namespace engine;
using namespace game;

namespace
{
// Adds up the sizes, so that two lists with 2 and 3 listeners give 5. Needs at least one list,
// because a fold over + has no value for an empty pack.
size_t CountOf(const auto&... lists)
{
    return (lists.Count() + ...);
}

class MenuRounds : public EveryMenu
{
protected:
    static constexpr int RoundCount = 20;

    // The warm-up rounds use coupons too, so 3 + 20 = 23 are needed.
    MenuRounds() : EveryMenu(RaceTypeCount + RoundCount) {}

    void SetUp() override
    {
        EveryMenu::SetUp();
        m_World.AddPhaseCallback(Phase::Draw,
                                 [this]
                                 {
                                     RecordRenderTextures();
                                     KeepAssets();
                                 });
    }

    // Buys one of the first karts and drivers, if any is left. Skips the second of each, because
    // the script all_menus opens their purchase popups.
    void BuySomething()
    {
        for (const YxNetwork::S_SHOP& offer : YxShareData::sShopList)
        {
            const bool isCar = offer.product_type == int32_t(YxNetwork::eSHOP_TYPE::CAR_SET);
            const eRESOURCE_INDEX slot = isCar ? eRESOURCE_INDEX::CAR : eRESOURCE_INDEX::CHARACTER;
            // Index 2 is left for the script, and anything above 4 is ignored. Once the rest is
            // owned, later calls buy nothing.
            if (offer.sell_type != 1 || offer.buy_index == 2 || offer.buy_index > 4 ||
                YxInventory::Get().IsOwnedItem(slot, offer.buy_index))
                continue;
            const std::string tab = isCar ? "KartsTab" : "DriversTab";
            EXPECT_TRUE(Steps(Taps({"LobbyMenuUI/Shop", tab, "Goods:" + offer.name, "BuyForGold"}) +
                              PaymentSteps + R"({ "wait": 0 })"));
            // Stops after one purchase, which spreads the new models over several rounds.
            return;
        }
    }

    // --- leftovers ---

    // Keeps all assets loaded. Reading them again would take most of the time, and hide small
    // leaks.
    void KeepAssets()
    {
        // Scans only if something was read since the last frame. If m_ReadCount is 40 and the
        // current count 42, it stores 42, compares 40 with 42 and collects the assets. The test
        // also uses the stored count after each round.
        if (std::exchange(m_ReadCount, Content::ReadCount()) != Content::ReadCount())
            for (const AssetKind* const kind : AssetKinds())
                for (const std::shared_ptr<Asset>& asset : Content::AllLoaded(*kind))
                    m_Assets.insert(asset);
    }
    // Shared by KeepAssets and CountObjects, so that the kinds kept in memory are the same ones
    // that are counted.
    static std::array<const AssetKind*, 6> AssetKinds()
    {
        return {&Mesh::Kind(),     &Texture::Kind(), &Material::Kind(),
                &Template::Kind(), &ClipSet::Kind(), &Sound::Kind()};
    }

    void RecordRenderTextures()
    {
        // Drops the textures that no longer exist, so that the size of the set is the number still
        // alive.
        std::erase_if(m_RenderTextures, [](const auto& texture) { return texture.expired(); });
        for (const Camera* const camera : Camera::AllInDrawingOrder())
            if (camera->Target())
                m_RenderTextures.insert(camera->Target());
    }

    std::map<std::string, size_t> CountObjects()
    {
        m_World.RunSeconds(6);    // long enough for the showroom to stop moving
        std::map<std::string, size_t> counts;
        for (const Scene* const scene : m_World.Scenes())
            for (SceneObject* const root : scene->Roots())
                for (const SceneObject* const object : root->Subtree())
                {
                    // Each object counts once here, and each of its components under the name of
                    // its class, so a failure tells which class has grown.
                    ++counts["objects"];
                    for (const Component* const component : object->Components())
                        ++counts[std::string(component->Class().Name())];
                }
        counts["routines"] = m_World.Routines().Count();
        counts["tweens"] = Timeline::Find([](const Timeline&) { return true; }).size();
        counts["render textures"] = m_RenderTextures.size();
        // Must come before ReleaseUnused: as long as m_Assets holds them, the assets are in use
        // and stay loaded. What remains afterwards is held by something else.
        m_Assets.clear();
        Content::ReleaseUnused();
        for (const AssetKind* const kind : AssetKinds())
            counts[kind->name] = Content::AllLoaded(*kind).size();

        counts["listeners of the event bus"] = YxEventManager::Init().CountListeners();
        const game::Web& web = Web();
        const YxNetworkInterface& connection = *YxGlobals::net_interface;
        // The lists are added up by group, so a failure names the group and not the single list.
        counts["listeners of the web"] =
            CountOf(web.OnGarageReloadedListeners, web.OnEquipItemSuccess, web.OnEquipItemFailed,
                    web.OnEnchantSuccess, web.OnEnchantFailed, web.OnPurchaseListeners,
                    web.OnResponseRequestChestOpenListeners, web.OnResponseGetLeagueOpenListeners,
                    web.OnResponseUpdateLeagueOpenShareDataListeners,
                    web.OnResponseAIPlayerListListeners, web.OnResponseLeagueRankingListListeners,
                    web.OnResponseLeagueInfoListeners, web.OnCompleteReceiveBotRating,
                    web.OnCompleteReceiveLeagueModeGameRewards, web.OnUTimeAttackRankingInit,
                    web.OnTimeAttackRankingFailed, web.OnNetworkDisconnectListeners);
        const YxNetworkLobby& lobby = *YxGlobals::netLobby;
        counts["listeners of the game server"] = CountOf(
            lobby.OnResponseStartMatchmakingListeners, lobby.OnResponseCancelMatchmakingListeners,
            lobby.OnReceiveMatchmakingCompleteListeners, lobby.OnReceiveMatchmakingErrorListeners,
            lobby.OnLeaveRoomCompleteListeners, lobby.OnResponseCreateTimeAttackModeListeners,
            lobby.OnResponseTimeAttackModeStartListeners, lobby.OnTimeAttackRankingInitListeners,
            lobby.OnResponseLeaveTimeAttackModeListeners, lobby.OnGameRoomListNTListeners,
            lobby.OnResponseCreateOrJoinGameRoomListeners, lobby.OnNotifyJoinGameRoomListeners,
            lobby.OnNotifyLeaveGameRoomListeners, lobby.OnNotifyUserReadyListeners,
            lobby.OnNotifyRoomHostChangeListeners, lobby.OnNotifyEquipItemInRoomListeners,
            connection.OnNetworkDisconnectListeners, connection.delegate_disconnect,
            connection.OnRelayedStateListeners);
        const YxAccountInfo& account = YxUserInfo::Get().Account();
        counts["listeners of the player"] =
            CountOf(account.OnSetGold, account.OnSetDiamond, account.OnSetLevel, account.OnSetExp,
                    YxInventory::Get().OnRemoveChestListeners);
        const auto& scenes = UIServices::scenes;
        counts["listeners of the program"] =
            CountOf(scenes.PreloadListeners, scenes.LoadedListeners, scenes.PreUnloadListeners,
                    scenes.ChangeSceneCompleteListeners, YxSceneMgr::MissingTrackListeners,
                    m_World.SceneLoaded, YxUIMgr::Get()->MenuChangeListeners,
                    YxUIMgr::Get()->BgmChangeListeners, YxLocalization::Get().OnLanguageChange,
                    Application().AppPauseListeners, Application().AppResumeListeners,
                    Application().AppRestartListeners);
        return counts;
    }

    // Shared pointers, because owning the assets is what keeps them loaded.
    std::set<std::shared_ptr<Asset>> m_Assets;
    int64_t m_ReadCount = 0;
    // Weak pointers, so that recording a texture doesn't keep it alive. Ordering by owner still
    // works after a texture has expired, so the set stays sorted.
    std::set<std::weak_ptr<RenderTexture>, std::owner_less<>> m_RenderTextures;
};
}    // namespace

TEST_F(MenuRounds, TwentyRoundsLeakNothing)
{
    // Warm-up: loads everything that stays in memory.
    for (int round = 0; round < RaceTypeCount; ++round)
        ASSERT_NO_FATAL_FAILURE(PlayRound());
    // Without a recorded texture, that count would be 0 before and after, and comparing it would
    // prove nothing.
    ASSERT_FALSE(m_RenderTextures.empty());
    const std::map<std::string, size_t> before = CountObjects();
    // Forgets the screens of the set-up and the warm-up, so that the measured rounds have to show
    // each of them again.
    m_Screens.clear();

    std::vector<ptrdiff_t> used;
    std::vector<int64_t> readCounts;
    for (int round = 0; round < RoundCount; ++round)
    {
        BuySomething();
        ASSERT_NO_FATAL_FAILURE(PlayRound());
        // The bytes in allocated heap blocks, read together with the number of assets read so far,
        // so that both describe the same moment.
        used.push_back(ptrdiff_t(mallinfo2().uordblks));
        readCounts.push_back(m_ReadCount);
    }
    ExpectAllScreens();
    // Counted only after the memory readings, because this releases the kept assets. Something
    // that didn't exist after the warm-up has a limit of 0, while lower counts are fine.
    for (const auto& [what, count] : CountObjects())
        EXPECT_LE(count, before.contains(what) ? before.at(what) : 0) << what;

    // Compares the memory used after each round with that after the previous round of the same
    // kind, which reveals leaks that the counts above miss. The differences are grouped by the
    // number of assets read in between, because an asset that is shown for the first time, such as
    // a rival's kart, stays loaded.
    std::map<int64_t, std::vector<ptrdiff_t>> growth;
    // Starts at index 3, which is compared with index 0, as both end with a speed race. Twenty
    // rounds give 17 differences.
    for (size_t round = RaceTypeCount; round < used.size(); ++round)
        growth[readCounts[round] - readCounts[round - RaceTypeCount]].push_back(
            used[round] - used[round - RaceTypeCount]);
    // The map is sorted by the number of assets read, so the first group has the fewest, which is
    // 0 if some pair of rounds read nothing in between. It can't be empty, because RoundCount is
    // larger than RaceTypeCount.
    std::vector<ptrdiff_t>& growthWithoutNewAssets = growth.begin()->second;
    std::ranges::sort(growthWithoutNewAssets);
    // Takes the median, for example the third of five sorted values, so that a single round with
    // an unusual difference doesn't decide the result. The limit is in bytes and covers three
    // rounds.
    EXPECT_LT(growthWithoutNewAssets[growthWithoutNewAssets.size() / 2], 15000)
        << testing::PrintToString(used);
}
