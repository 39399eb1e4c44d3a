// What is kept and what is reset when the asset caches are cleared.
#include "engine/object/World.h"
#include "game/assets/hbPrefabLoadUtil.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/factory/YxFactory.h"

#include <gtest/gtest.h>

using namespace game;

TEST(FactoryAndAssetsTest, ModelsWithAPreservedIdSurviveClearingTheCache)
{
    engine::Content::SetFolder("content");
    engine::World world;
    YxAssetManager& assets = engine::SceneObject::Create("Assets").Add<YxAssetManager>();
    // The same model is stored under each path, so only the ID in the path can decide whether it
    // stays.
    const auto model = YxFactory::LoadVehicleBone(YxFactory::m_ConstDefaultBodyPartsIndex, true);
    ASSERT_TRUE(model);
    // The two drivers differ just in the last digit: 10299000 is preserved, 10299001 is not.
    const std::pair<const char*, bool> cases[] = {
        {"Bone20000000", true}, {"Driver10299000", true}, {"Driver10299001", false}};
    for (const auto& [path, stays] : cases)
    {
        assets.AddCached(path, model);
        assets.ClearPartsCached();
        EXPECT_EQ(assets.LoadFromCached(path) != nullptr, stays) << path;
    }
}

TEST(FactoryAndAssetsTest, ClearingTheCacheReleasesUnusedAssetsAndResetsTheKartCount)
{
    engine::Content::SetFolder("content");
    // The shared pointer returned by Load() is gone after this line, so from here on only the
    // cache keeps the text alive. The next check proves that it does; otherwise the text would
    // count as released before the cache was cleared.
    const std::weak_ptr unusedText = engine::Content::Load<engine::TextAsset>("Config/_banner");
    ASSERT_FALSE(unusedText.expired());
    // Any value but 0 would do, to make the reset visible.
    YxFactory::ms_nVehicleCreateCount = 7;
    hbPrefabLoadUtil::ClearCache();
    EXPECT_TRUE(unusedText.expired());
    EXPECT_EQ(YxFactory::ms_nVehicleCreateCount, 0);
}
