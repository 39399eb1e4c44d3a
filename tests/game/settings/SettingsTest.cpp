#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/settings/HbSettingManager.h"
#include "game/settings/YxInGameOption.h"
#include "game/settings/YxServerTime.h"

#include <gtest/gtest.h>

using namespace game;
using namespace std::chrono_literals;

// An empty folder of the player, and what was saved read from the disk.
class SettingsTest : public testing::Test
{
protected:
    SettingsTest()
    {
        engine::DeleteFile(m_Folder);
        engine::SetPersistentFolder(m_Folder);
        engine::StoredValues::CloseAll();
    }

    void StartAnew()
    {
        engine::StoredValues::FlushAll();
        engine::StoredValues::CloseAll();
        m_Options.LoadOptions();
    }

    const std::filesystem::path m_Folder = std::filesystem::path(testing::TempDir()) / "Settings";
    YxOptions m_Options;
};

TEST_F(SettingsTest, OptionsBeginWithDefaultsAndOutlastTheProgram)
{
    StartAnew();
    EXPECT_EQ(m_Options.BoosterTypeOption, BoosterType::Manual);
    EXPECT_EQ(engine::StoredValues::Open("YxOption.sav").Keys().size(), 7u);

    m_Options.KeypadOption.Save(KeyPad::Type3);
    m_Options.GraphicsQualityOption.Save(GraphicsQuality::High);
    engine::SaveStore::Delete("Resolution", "YxOption.sav");
    StartAnew();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type3);
    EXPECT_TRUE(m_Options.ResolutionOption);    // follows the quality when it isn't known
}

TEST_F(SettingsTest, ADamagedOptionsFileGivesDefaults)
{
    const engine::LogCapture log;
    engine::WriteFile(m_Folder / "YxOption.sav", "{ \"KeyPadType\": ");
    StartAnew();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type1);
    EXPECT_TRUE(log.Has("YxOption.sav"));

    engine::SaveStore::Save("KeyPadType", 2, "YxOption.sav");    // no KeyPad
    StartAnew();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type1);
    StartAnew();
    EXPECT_EQ(engine::SaveStore::Load("KeyPadType", KeyPad::Type2, "YxOption.sav"), KeyPad::Type1);
}

TEST_F(SettingsTest, PreferencesKeepSwitchesAndLongNumbers)
{
    SettingFlag& effects = HbSettingManager::Get().EFFECT;
    EXPECT_TRUE(effects.IsOn());
    EXPECT_FALSE(HbSettingManager::Get().AUTO_STEER.IsOn());
    effects.Set(false);
    engine::StoredValues::CloseAll();
    EXPECT_FALSE(effects.IsOn());

    YxPrefs::SetInt64("best", -5'000'000'000);
    EXPECT_EQ(YxPrefs::GetInt64("best"), -5'000'000'000);
    YxPrefs::SetText("best", "fast");
    EXPECT_EQ(YxPrefs::GetInt64("best", 7), 7);
    EXPECT_FALSE(YxPrefs::Has("best"));
}

TEST(ServerTime, CountsOnFromWhatTheServerSaid)
{
    const std::chrono::local_days today = std::chrono::local_days(std::chrono::May / 4 / 2020);
    YxServerTime clock;
    const auto isOpen = [&](TimeSpan now, TimeSpan open, TimeSpan close)
    {
        clock.Refresh(today + now);
        return clock.IsBetweenTime(open, close);
    };
    EXPECT_TRUE(isOpen(23h + 30min, 22h, 2h));
    EXPECT_TRUE(isOpen(1h, 22h, 2h));
    EXPECT_FALSE(isOpen(12h, 22h, 2h));
    EXPECT_TRUE(isOpen(10h, 10h, 12h));
    EXPECT_FALSE(isOpen(12h + 1s, 10h, 12h));
    EXPECT_TRUE(isOpen(12h, 0h, 2h));

    EXPECT_EQ(clock.GetEndTime(TimeSpan::max()), LatestDate);
    EXPECT_EQ(clock.GetRemainingTime(DateTime::min()), TimeSpan::zero());
    EXPECT_GT(clock.GetRemainingTime(clock.GetEndTime(10s)), 9s);
}

TEST(GraphicsQuality, FollowsTheDevice)
{
    const auto quality = [](int graphicsLevel, int processors, int megahertz)
    {
        engine::Device device;
        device.graphicsLevel = graphicsLevel;
        device.processors = processors;
        device.processorMegahertz = megahertz;
        return RecommandQuality(device);
    };
    EXPECT_EQ(quality(25, 8, 2400), GraphicsQuality::Medium);
    EXPECT_EQ(quality(25, 8, 1800), GraphicsQuality::Low);
    EXPECT_EQ(quality(45, 4, 1999), GraphicsQuality::Medium);
    EXPECT_EQ(quality(45, 3, 2500), GraphicsQuality::Medium);
    EXPECT_EQ(quality(45, 4, 2000), GraphicsQuality::High);

    EXPECT_EQ(PictureHeight(2400, 1080, true), 1080);
    EXPECT_EQ(PictureHeight(2400, 1080, false), 576);
    EXPECT_EQ(PictureHeight(3200, 1440, true), 1080);
}

TEST(GraphicsQuality, ThinsOutParticlesButLeavesSingleOnes)
{
    engine::World world;
    engine::SceneObject& effect = engine::SceneObject::Create("smoke");
    std::vector<engine::ParticleSystem*> systems;
    for (const int count : {100, 3, 1})
    {
        systems.push_back(&effect.Add<engine::ParticleSystem>());
        systems.back()->SetMaxCount(count);
    }
    YxInGameOption().SetParticleSystem(effect);
    EXPECT_EQ(systems[0]->MaxCount(), 20);
    EXPECT_EQ(systems[1]->MaxCount(), 1);
    EXPECT_EQ(systems[2]->MaxCount(), 1);
}
