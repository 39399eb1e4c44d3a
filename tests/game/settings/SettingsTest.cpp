/*
 * Checks that saved settings survive restarts and crashes, give way to defaults when damaged, and
 * reach the engine as quality, particle and trail values. The fixture starts each of its tests
 * with an empty folder. A test then changes a value, drops the stores held in memory and loads
 * again, so that what it reads has gone through the disk. Checks that need no saved data use plain
 * TEST and describe a device or message of their own.
 */
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/particles/Trail.h"
#include "engine/render/Quality.h"
#include "engine/render/Screen.h"
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/data/YxCSVDataPool.h"
#include "game/settings/HbSettingManager.h"
#include "game/settings/YxInGameOption.h"

#include <gtest/gtest.h>

using namespace game;

// Starts with an empty player folder, and reads saved values from disk.
class SettingsTest : public testing::Test
{
protected:
    SettingsTest()
    {
        // Closing has to come before the deletion: pending values written afterwards would land in
        // the folder that was just emptied.
        engine::StoredValues::CloseAll();    // writes pending values of the previous test
        engine::DeleteFile(m_Folder);
        engine::SetPersistentFolder(m_Folder);
    }

    // Closing the stores forces LoadOptions to go back to the files. Without that, a value that
    // never reached the disk could still be found in memory.
    void SimulateRestart()
    {
        engine::StoredValues::FlushAll();
        engine::StoredValues::CloseAll();
        m_Options.LoadOptions();
    }

    const std::filesystem::path m_Folder = std::filesystem::path(testing::TempDir()) / "Settings";
    YxOptions m_Options;
};

TEST_F(SettingsTest, OptionsStartWithDefaultsAndPersistAcrossRestarts)
{
    // Loading from an empty folder also fills the store: seven keys are expected although the test
    // itself has saved nothing.
    SimulateRestart();
    EXPECT_EQ(m_Options.BoosterTypeOption, BoosterType::Manual);
    EXPECT_EQ(engine::StoredValues::Open("YxOption.sav").Keys().size(), 7u);

    m_Options.KeypadOption.Save(KeyPad::Type3);
    m_Options.GraphicsQualityOption.Save(GraphicsQuality::High);
    // Makes sure that no saved value is left, so the next load has to derive it from the High
    // quality saved above.
    engine::SaveStore::Delete("Resolution", "YxOption.sav");
    SimulateRestart();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type3);
    // Without a saved value, this follows the quality setting.
    EXPECT_TRUE(m_Options.ResolutionOption);
}

TEST_F(SettingsTest, ADamagedOptionsFileGivesDefaults)
{
    const engine::LogCapture log;
    // The text breaks off before the value, so the file can't be parsed and the option falls back
    // to Type1.
    engine::WriteFile(m_Folder / "YxOption.sav", "{ \"KeyPadType\": ");
    SimulateRestart();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type1);
    EXPECT_TRUE(log.Has("YxOption.sav"));

    // This file is well formed, but one value has the wrong type. That must lead to the default as
    // well.
    engine::SaveStore::Save("KeyPadType", 2, "YxOption.sav");    // an integer instead of a KeyPad
    SimulateRestart();
    EXPECT_EQ(m_Options.KeypadOption, KeyPad::Type1);
    SimulateRestart();
    // The fallback passed here is Type2, so Type1 can only come from the store: loading has
    // replaced the unusable integer by the default.
    EXPECT_EQ(engine::SaveStore::Load("KeyPadType", KeyPad::Type2, "YxOption.sav"), KeyPad::Type1);
}

TEST_F(SettingsTest, SwitchesAnd64BitPreferencesSurviveACrash)
{
    // Values that haven't been written to disk yet are lost.
    const auto crash = [] { engine::StoredValues::ForgetPath("."); };
    HbSettingManager settings;
    settings.Init();
    // Nothing is flushed before this crash, so Init must have written its defaults to disk by
    // itself.
    crash();
    for (const char* key : {"_BGM_", "_EFFECT_", "_FLOWER_", "_PUSH_", "_PICTURE_"})
        EXPECT_EQ(YxPrefs::GetInt(key), 1) << key;
    EXPECT_EQ(YxPrefs::GetInt("_AUTO_STEER_"), 2);
    EXPECT_FALSE(settings.POSTING.IsOn());
    EXPECT_FALSE(settings.LOWSPEC_TEMP.IsOn());
    // POSTING reads as off, yet Init leaves no key for it, unlike the five switches above, which
    // are stored as 1.
    EXPECT_FALSE(YxPrefs::HasKey("_POSTING_"));

    // Set must reach the disk at once, and the Init of the second manager must keep the saved
    // value instead of writing the default 1 over it.
    settings.EFFECT.Set(false);
    crash();
    HbSettingManager restarted;
    restarted.Init();
    EXPECT_FALSE(restarted.EFFECT.IsOn());

    // Neither number fits in 32 bits, and each lies outside the range of the other 64-bit type:
    // one is negative, the other exceeds INT64_MAX.
    YxPrefs::SetInt64("best", -5'000'000'000);
    YxPrefs::SetUInt64("most", UINT64_MAX);
    EXPECT_TRUE(YxPrefs::Save());
    crash();
    EXPECT_EQ(YxPrefs::GetInt64("best"), -5'000'000'000);
    EXPECT_EQ(YxPrefs::GetUInt64("most"), UINT64_MAX);
    // Reading a number as the type that can't hold it gives the fallback 7. It also removes the
    // key, as the last check shows.
    EXPECT_EQ(YxPrefs::GetUInt64("best", 7), 7u);
    EXPECT_EQ(YxPrefs::GetInt64("most", 7), 7);
    EXPECT_FALSE(YxPrefs::HasKey("best") || YxPrefs::HasKey("most"));
}

TEST_F(SettingsTest, EncryptedPreferencesAreNotPlainText_AndDamagedOnesAreDeleted)
{
    YxPrefs::SetACEString("token", "secret words");
    // This second call must not replace the first value: "secret words" is still expected below.
    YxPrefs::SetACEString("token", "");
    YxPrefs::SetInt("token_USER_UID", 5);
    // The key to delete is made from the given one by adding "_USER_UID", while "token" itself
    // stays.
    YxPrefs::DeleteUserUIDWithKey("token");
    YxPrefs::Save();
    // Looks into the file itself, because reading through YxPrefs would give the decrypted text.
    // Save has to come first for the file to be up to date.
    EXPECT_EQ(engine::ReadFile(m_Folder / "Preferences.sav")->find("secret"), std::string::npos);
    EXPECT_EQ(YxPrefs::GetACEString("token"), "secret words");
    EXPECT_FALSE(YxPrefs::HasKey("token_USER_UID"));

    // The first text contains characters that Base64 doesn't allow. The second is valid Base64,
    // but nothing that SetACEString has produced.
    for (const char* damaged : {"no Base64!", "AAAA"})
    {
        YxPrefs::SetString("other", damaged);
        const engine::LogCapture log;
        EXPECT_EQ(YxPrefs::GetACEString("other"), "");
        // The first read has already deleted the damaged value, so the second finds no key and
        // adds no line to the log.
        EXPECT_EQ(YxPrefs::GetACEString("other"), "");
        EXPECT_EQ(log.Lines(), 1) << damaged;
        EXPECT_TRUE(log.Has("other"));
        EXPECT_FALSE(YxPrefs::HasKey("other"));
    }
    EXPECT_EQ(YxPrefs::GetACEString("token"), "secret words");
}

TEST(Scrambler, GivesTheMessageBackUnlessSomethingWasChanged)
{
    // The last byte is not valid UTF-8, so the scrambler has to treat a message as plain bytes.
    const std::string message = "key 한국 \xff";
    const std::string scrambled = YxPrefs::SimpleEncryptString(message, "key").value();
    EXPECT_EQ(YxPrefs::SimpleDecryptString(scrambled, "key"), message);
    // A wrong key must give no result at all, rather than a garbled message.
    EXPECT_FALSE(YxPrefs::SimpleDecryptString(scrambled, "kez"));
    EXPECT_FALSE(YxPrefs::SimpleEncryptString(message, ""));
    for (size_t i = 0; i < scrambled.size(); ++i)
    {
        std::string changed = scrambled;
        // An 'A' becomes 'B' and anything else becomes 'A', so each round differs from the
        // original in exactly one character. Every position must be covered by the check.
        changed[i] = changed[i] == 'A' ? 'B' : 'A';
        EXPECT_FALSE(YxPrefs::SimpleDecryptString(changed, "key")) << changed;
    }
}

TEST(HighSpec, IsAllButTheWeakestPhones)
{
    const auto isHighSpecPhone = [](int processorCount, const char* model, int megabytes)
    {
        engine::Device phone;
        phone.platform = engine::Platform::Android;
        phone.processorCount = processorCount;
        phone.model = model;
        phone.memoryMegabytes = megabytes;
        return HbSettingManager::isHighSpec(phone);
    };
    EXPECT_TRUE(HbSettingManager::isHighSpec(engine::Device())) << "a desktop with one processor";
    // A single processor is too few on a phone, however much memory there is.
    EXPECT_FALSE(isHighSpecPhone(1, "", 4096));
    // With three processors, neither the model nor the small memory counts any more.
    EXPECT_TRUE(isHighSpecPhone(3, "XT910", 512));
    // The model is searched for within the name, so text around "XT910" doesn't hide it.
    EXPECT_FALSE(isHighSpecPhone(2, "my XT910s", 4096));
    // With two processors, memory decides: 1024 is still too little and 1025 is enough. A reported
    // 0 must not count as too little.
    EXPECT_FALSE(isHighSpecPhone(2, "", 1024));
    EXPECT_TRUE(isHighSpecPhone(2, "", 1025));
    EXPECT_TRUE(isHighSpecPhone(2, "", 0));
}

TEST_F(SettingsTest, TheSavedQualityReachesTheEngineAsFarAsTheDeviceAllows)
{
    YxCSVDataPool::Init().LoadAllData();
    // A copy, because the helper below changes the global device. The last line of the test puts
    // it back for the tests that follow.
    const engine::Device real = engine::ThisDevice();
    // A reference, so that later checks see each change made by SetType.
    const engine::Quality& quality = engine::Quality::Now();
    engine::Screen::SetSize(1280, 720);
    YxInGameOption profile;
    const auto samples = [&](const char* graphicsName, int graphicsLevel)
    {
        engine::ThisDevice().graphicsName = graphicsName;
        engine::ThisDevice().graphicsLevel = graphicsLevel;
        profile.SetType(GraphicsQuality::High);
        return quality.antiAliasing;
    };
    // 35 is the lowest graphics level that gets 4 samples. A device named "Software" gets none,
    // even at level 45.
    EXPECT_EQ(samples("a graphics card", 34), 0);
    EXPECT_EQ(samples("Software", 45), 0);
    EXPECT_EQ(samples("a graphics card", 35), 4);
    engine::Screen::SetSize(2400, 1080);
    // SetType isn't called after the window has changed, so resolution() must work out its result
    // from the current size.
    EXPECT_EQ(quality.resolution(), 1080) << "the window has grown";

    // The saved Low must win over the High that the helper passes to SetType.
    YxSaveGame::Save(s_PrefGraphicsQuality, GraphicsQuality::Low, s_OptionSaveFile);
    // Must be overwritten by SetType with the target frame rate from the first row of the quality
    // table.
    engine::Quality::Now().frameRate = 1;
    EXPECT_EQ(samples("a graphics card", 35), 0);
    EXPECT_EQ(profile.Quality(), GraphicsQuality::Low);
    EXPECT_EQ(quality.frameRate,
              YxCSVDataPool::Init().IfQualityTable.GetValue(0)->i_TargetFrameRate);
    EXPECT_EQ(quality.resolution(), 576);
    engine::ThisDevice() = real;
}

TEST(GraphicsQuality, FollowsTheDevice)
{
    const auto quality = [](int graphicsLevel, int processorCount, int megahertz)
    {
        engine::Device device;
        device.graphicsLevel = graphicsLevel;
        device.processorCount = processorCount;
        device.processorMegahertz = megahertz;
        return RecommandQuality(device);
    };
    // At level 25 the faster processor lifts Low to Medium. At level 45, High needs both four
    // processors and 2000 MHz: 1999 MHz or three processors give only Medium.
    EXPECT_EQ(quality(25, 8, 2400), GraphicsQuality::Medium);
    EXPECT_EQ(quality(25, 8, 1800), GraphicsQuality::Low);
    EXPECT_EQ(quality(45, 4, 1999), GraphicsQuality::Medium);
    EXPECT_EQ(quality(45, 3, 2500), GraphicsQuality::Medium);
    EXPECT_EQ(quality(45, 4, 2000), GraphicsQuality::High);

    // The flag chooses between full and reduced resolution: 1080 lines of a 2400 by 1080 screen
    // stay 1080 or become 576. Full resolution is also limited, as 1440 lines become 1080.
    EXPECT_EQ(RenderHeight(2400, 1080, true), 1080);
    EXPECT_EQ(RenderHeight(2400, 1080, false), 576);
    EXPECT_EQ(RenderHeight(3200, 1440, true), 1080);
    EXPECT_EQ(RenderHeight(960, 1080, true), 1080) << "a window may be tall";
    // The reduced height isn't a fixed limit of 576: this tall window gets 625 lines.
    EXPECT_EQ(RenderHeight(600, 1000, false), 625);
}

TEST(GraphicsQuality, ThinsOutParticlesButLeavesSingleOnes)
{
    engine::World world;
    engine::SceneObject& effect = engine::SceneObject::Create("smoke");
    engine::SceneObject& later = engine::SceneObject::Create("not switched on yet", &effect);
    // The particle systems sit on an inactive child, which must be found from the active parent.
    later.SetActive(false);
    std::vector<engine::ParticleSystem*> systems;
    for (const int count : {100, 3, 1})
    {
        systems.push_back(&later.Add<engine::ParticleSystem>());
        systems.back()->SetMaxCount(count);
    }
    YxInGameOption().SetParticleSystem(effect);
    // A fifth is kept, so 100 becomes 20. A fifth of 3 is less than one particle, but the count
    // must not drop to 0, which would make the effect disappear.
    EXPECT_EQ(systems[0]->MaxCount(), 20);
    EXPECT_EQ(systems[1]->MaxCount(), 1);
    EXPECT_EQ(systems[2]->MaxCount(), 1);
}

TEST_F(SettingsTest, OnlyHighQualityKeepsAllTrackParticles_AndTrailsAreShortened)
{
    YxCSVDataPool::Init().LoadAllData();
    engine::World world;
    engine::SceneObject& fountain = engine::SceneObject::Create("fountain");
    engine::ParticleSystem& drops = fountain.Add<engine::ParticleSystem>();
    drops.SetMaxCount(100);
    YxInGameOption profile;
    // High has to come first. Both rounds use the same particle system, and Low changes its count
    // for good.
    for (const auto& [quality, count] :
         {std::pair(GraphicsQuality::High, 100), {GraphicsQuality::Low, 20}})
    {
        profile.SetType(quality);
        // Dividing by this 2 would give 50, which neither round expects: High leaves 100 alone,
        // and Low comes down to a fifth.
        profile.m_ParticleCountDivision = 2;
        profile.CheckTrackParticle();
        EXPECT_EQ(drops.MaxCount(), count);
    }

    fountain.SetActive(false);    // the settings must also reach inactive objects
    engine::Trail& trail = fountain.Add<engine::Trail>();
    trail.SetDuration(0.3f);
    trail.SetMinVertexDistance(0.1f);
    trail.SetCapVertexCount(3);
    YxInGameOption().SetParticleSystem(fountain);
    // The duration is halved and the distance between vertices doubled, so a trail needs fewer
    // vertices. Half of 3 cap vertices is rounded down to 1.
    EXPECT_FLOAT_EQ(trail.Duration(), 0.15f);
    EXPECT_FLOAT_EQ(trail.MinVertexDistance(), 0.2f);
    EXPECT_EQ(trail.CapVertexCount(), 1);
}
