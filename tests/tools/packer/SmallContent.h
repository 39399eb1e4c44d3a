// A small packed content folder, and a content server that records its requests.
#pragma once

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/package/PackageCache.h"
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "tests/engine/web/FakePeer.h"
#include "tools/packer/Packer.h"

#include <gtest/gtest.h>

// Gives each test a newly packed folder and sets the content folder to its built-in part. The path
// is fixed, so two processes that share a cache folder can't run such tests at the same time.
class SmallContent : public testing::Test
{
protected:
    using Names = std::vector<std::string>;
    // The * of common in [game] also matches the files of the lines above it, so it stands last.
    // For Scenes/Ring.json the % stands for Ring, which gives the package ring and the patch file
    // TRACK_Ring.YxASSET.
    static constexpr char Plan[] = R"(
        [game]
        nowhere       Server/* Served/*
        built-in      Configs/* Config/* CSV/c_StaticText_Strings.txt
        %             Scenes/%.json Scenes/%_*
        cars_play     Play/*
        cars_display  Display/*
        tables        Tables/* CSV/*
        common        *
        [server]
        server        Server/*
        [patch]
        CSV           CSV/*
        TABLE         Tables/*
        VEHICLE       Play/*
        TRACK_%       Scenes/%.json
        UIPREFAB      Menus/*
        [served]
        config        Served/_config_*
        common        Config/*
        common/ppl    Served/ppl_*)";

    SmallContent()
    {
        // The folder on disk, the static cache and the preferences outlive a fixture, so they are
        // cleared before anything is written.
        engine::DeleteFile(m_Folder);
        engine::PackageCache::Clear();
        engine::PackageCache::MaxDiskSpace = 0;
        game::YxPrefs::DeleteAll();
        std::filesystem::create_directories(m_Content);
        // Needs the project's folder as the working directory. Without options, copy takes the
        // files directly inside each folder but no subfolders.
        for (const char* part : {"Configs", "Config", "CSV", "Served"})
            std::filesystem::copy(std::filesystem::path("content") / part, m_Content / part);
        Write("Tables/laps.txt", "3");
        Write("Tables/cars.txt", "6");
        // The two Body.json files go to different packages, and the second uses the first as a
        // template.
        Write("Play/Body.json", R"({"name": "ForRaces"})");
        Write("Display/Body.json",
              R"({"name": "ForDisplay", "children": [{"name": "In", "template": "Play/Body"}]})");
        Write("Menus/Panel.json", R"({"name": "Panel", "position": [0, 1, 0]})");
        Write("Body.txt", "a text of the same name");
        Write("Scenes/Ring.json", R"({"children": [{"name": "Road"}]})");
        Write("Scenes/Ring_Flight.json", "{}");
        Write("Server/coupon.txt", "secret");
        EXPECT_TRUE(Pack(m_Packed));
        engine::Content::SetFolder(m_Packed.BuiltIn());
    }

    void Write(const std::string& file, const std::string& text) const
    {
        engine::WriteFile(m_Content / file, text);
    }
    std::optional<int> Pack(const game::PackedFolders& to) const
    {
        return packer::Pack(m_Content, Plan, to);
    }

    std::string Root() const { return "http://" + m_Server.Address() + "/"; }
    // The final parts of the URLs requested since the previous call.
    Names TakeRequestedFileNames()
    {
        const Names requests = m_Server.Requests();
        Names names;
        for (; m_ReadCount < requests.size(); ++m_ReadCount)
            names.push_back(engine::PackageCache::NameOf(PathOf(requests[m_ReadCount])));
        return names;
    }

    // On a timeout, ASSERT_LT leaves only this function, and the calling test goes on.
    void RunWhile(const std::function<bool()>& isBusy)
    {
        const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (isBusy())
        {
            ASSERT_LT(std::chrono::steady_clock::now(), limit) << m_Log.Text();
            m_World.RunSeconds(0.05);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    // m_Content and m_Packed are built from this path, so it must be declared before them.
    const std::filesystem::path m_Folder = engine::CacheFolder() / "small";
    const std::filesystem::path m_Content = m_Folder / "content";
    const game::PackedFolders m_Packed{m_Folder / "packed"};
    engine::LogCapture m_Log;
    engine::World m_World;

private:
    // Skips the five characters of "GET /" and stops at the next space: "GET /packages/ring
    // HTTP/1.1" gives "packages/ring".
    static std::string PathOf(const std::string& request)
    {
        return request.substr(5, request.find(' ', 5) - 5);
    }

    size_t m_ReadCount = 0;
    // Declared last, so that it is destroyed before the members its handler uses. The handler
    // reads the file anew for each request, so a repacked file is served at once.
    FakePeer m_Server{[this](const std::string& request)
                      {
                          const auto file = engine::ReadFile(m_Packed.Served() / PathOf(request));
                          return file ? FakePeer::Reply(*file)
                                      : FakePeer::Reply("", "404 Not Found");
                      }};
};
