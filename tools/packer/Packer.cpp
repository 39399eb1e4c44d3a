/*
 * Turns the content folder into output for the game, the local server and the patcher, as the
 * plan's sections say. Pack checks the target folder, then a Packer lists the content files once,
 * and Run sends them through SortByDestination for the sections "game", "server", "patch" and
 * "served". All writing goes through one Output, which skips what hasn't changed and remembers
 * each target. So stale files can be deleted only after the last section is done.
 */
#include "tools/packer/Packer.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/storage/Files.h"
#include "game/assets/manager/ContentUrls.h"
#include "game/assets/manager/VersionFile.h"
#include "game/assets/packages/BundleDatabase.h"
#include "game/assets/packages/BundleLoad.h"
#include "game/core/GameConstants.h"
#include "tools/packer/Output.h"
#include "tools/packer/PackingPlan.h"

#include <ranges>

namespace packer
{
namespace
{
namespace fs = std::filesystem;
using namespace game;

constexpr char BuiltIn[] = "built-in";

// Files under Scenes/ take no part in the duplicate check and aren't listed as assets of their
// package.
bool IsFoundByBareName(const std::string& file)
{
    return IsListedByName(file) && !file.starts_with("Scenes/");
}

// Throws if two files share a name by which the game finds them, unless one is a model for races
// and the other one for display.
void RejectDuplicateNames(const std::vector<Destination>& destinations)
{
    using namespace GameConstants::Models;
    std::map<std::string, std::vector<std::pair<std::string, std::string>>> seen;
    for (const Destination& destination : destinations)
    {
        // Stays empty if the package's name contains neither id.
        std::string use;
        for (const char* const id : {PlayModelBundleID, DisplayModelBundleID})
            if (destination.name.find(id) != std::string::npos)
                use = id;
        for (const std::string& file : destination.files | std::views::filter(IsFoundByBareName))
        {
            // The key keeps the extension but drops folder and case: A/Kart.json clashes with
            // B/kart.json, but not with B/Kart.png.
            auto& namesakes = seen[engine::ToLower(fs::path(file).filename().string())];
            // A file of one model kind tolerates a namesake of the other kind; a file without a
            // kind tolerates none.
            for (const auto& [otherUse, other] : namesakes)
                if (use.empty() || otherUse.empty() || use == otherUse)
                    throw std::runtime_error(engine::Format(
                        "{0} and {1} have the same name and kind: rename one", other, file));
            namesakes.emplace_back(use, file);
        }
    }
}

// Holds one packing run. The plan is kept as a view, so its text must outlive the object.
class Packer
{
public:
    Packer(const fs::path& content, std::string_view plan, const PackedFolders& packed)
        : m_Content(content), m_Plan(plan), m_Packed(packed), m_Output(content, packed.root)
    {
        // Paths are stored relative to the content folder, because the plan's patterns are matched
        // against them. Files starting with a dot are ignored.
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content))
            if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
                m_Files.push_back(entry.path().lexically_relative(content));
    }

    // DeleteStaleFiles has to come last: a file that hasn't been put or copied yet would count as
    // stale.
    int Run()
    {
        PackForGame();
        for (const Destination& destination : DestinationsIn("server"))
            CopyInto(m_Packed.Server(), destination);
        PackForPatcher();
        m_Output.DeleteStaleFiles();
        return m_Output.CountOfChanges();
    }

private:
    std::vector<Destination> DestinationsIn(std::string_view name) const
    {
        // Passes a copy of the list, since sorting removes files from it; so one file can be in
        // several sections.
        return SortByDestination(m_Plan, name, m_Files);
    }

    void CopyInto(const fs::path& folder, const Destination& destination)
    {
        for (const std::string& file : destination.files)
            m_Output.Copy(folder / file, m_Content / file);
    }

    static BundleData RecordOf(const std::string& name, const Destination& destination,
                               int64_t size)
    {
        if (!engine::IsPackageName(name))
            throw std::runtime_error(name + " isn't a valid package name");
        std::set<std::string> assets;
        for (const std::string& file : destination.files | std::views::filter(IsFoundByBareName))
            assets.insert(BareName(file));
        return {name, size, destination.isScene, {assets.begin(), assets.end()}};
    }

    // The manifest is written last, so that everything it lists already exists.
    void PackForGame()
    {
        const std::string platform = BundleUtility::GetPlatformName();
        const fs::path served = m_Packed.Served() / PackedFolders::PackagesFolder;
        const fs::path shipped = m_Packed.Shipped() / platform;
        BundleManifest manifest;
        BundleDatabase database;
        // Adds a finished package to the manifest and copies it from the served folder to the
        // shipped one.
        const auto list = [&](const std::string& name, const PackageSummary& summary)
        {
            // A zero hash means that the name isn't listed yet.
            if (!manifest.GetHash(name).IsZero())
                throw std::runtime_error("two packages are named " + name + ": rename the scene");
            manifest.bundles.push_back({name, summary.digest.Text()});
            m_Output.Copy(shipped / name, served / name);
        };

        const std::vector<Destination> destinations = DestinationsIn("game");
        RejectDuplicateNames(destinations);
        for (const Destination& destination : destinations)
            if (destination.name == BuiltIn)
                CopyInto(m_Packed.BuiltIn(), destination);
            else
            {
                // Lower case can make two names equal that the plan keeps apart, such as A_1 and
                // a_1; `list` then throws.
                const std::string name = engine::ToLower(destination.name);
                const PackageSummary summary = m_Output.Pack(served / name, destination.files);
                database.AddBundleInfo(RecordOf(name, destination, summary.size));
                list(name, summary);
            }

        // Packed after the loop, when the database has a record of each package. It is listed in
        // the manifest but has no record of itself.
        const std::string name = GameConstants::Bundle::DatabaseBundleName;
        list(name, m_Output.Pack(served / name, BundleDatabase::FileName(),
                                 engine::WriteRecord(database)));
        // The manifest holds the other packages' digests, so it can't list itself. Its CRC goes
        // into a separate text file.
        const PackageSummary manifestSummary = m_Output.Pack(
            served / platform, BundleManifest::FileName, engine::WriteRecord(manifest, 2));
        m_Output.Copy(shipped / platform, served / platform);
        m_Output.Put(shipped / (platform + ".manifest"),
                     engine::Format("CRC: {0}\n", manifestSummary.crc));
    }

    // Every package has version 1: its CRC distinguishes one edition from the next.
    void PackForPatcher()
    {
        ContentUrls paths;    // builds paths instead of URLs, because its root is a folder
        // Each server gets the same folder, so it doesn't matter which one is chosen.
        paths.m_ArrayAssetURL.fill(m_Packed.Served() / PackedFolders::PatchFolder / "");
        paths.MakeAssetURLFromServer(paths.m_Server);

        VersionFile versions{.mainVersion = 1, .packages = {}};
        for (const Destination& destination : DestinationsIn("patch"))
        {
            // A scene's package is a track whatever its name; otherwise the name itself must be a
            // kind.
            const auto kind =
                destination.isScene ? KIND::TRACK : engine::ParseEnum<KIND>(destination.name);
            if (!kind || !IsBundleKind(*kind))
                throw std::runtime_error(destination.name + " isn't a kind of package");
            const PackageSummary summary =
                m_Output.Pack(paths.GetURL(destination.name), destination.files, PatchPackageRoot);
            versions.packages.push_back({*kind, destination.name, 1, summary.crc, summary.size});
        }
        m_Output.Put(paths.GetVersionURL(), versions.Write());

        for (const Destination& destination : DestinationsIn("served"))
        {
            const fs::path folder =
                destination.name == "config"
                    ? fs::path(paths.GetConfigURL()).parent_path()
                    : fs::path(paths.MakeDataURLFromServer() + destination.name);
            // Subfolders are dropped, so files of one destination need different names, or the
            // later one replaces the earlier.
            for (const fs::path file : destination.files)
                m_Output.Copy(folder / file.filename(), m_Content / file);
        }
    }

    fs::path m_Content;
    std::string_view m_Plan;
    PackedFolders m_Packed;
    Output m_Output;
    std::vector<std::string> m_Files;
};
}    // namespace

std::optional<int> Pack(const fs::path& content, std::string_view plan, const PackedFolders& packed)
{
    try
    {
        // Files that the packer didn't write get deleted, so the folder must be empty or contain an
        // earlier output.
        const fs::path notes = packed.root / Output::NotesFolder;
        if (fs::exists(packed.root) && !fs::is_empty(packed.root) && !fs::exists(notes))
            throw std::runtime_error(packed.root.string() +
                                     " isn't empty, and the packer didn't write it");
        // Created before packing, so that after a failed run the folder is still recognised and
        // can be filled again.
        fs::create_directories(notes);
        return Packer(content, plan, packed).Run();
    }
    catch (const std::exception& error)
    {
        engine::LogError(error.what());
        return std::nullopt;
    }
}
}    // namespace packer
