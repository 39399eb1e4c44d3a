// Reads the manifest and the database, which describe the game's other packages: the manifest lists
// their names and hashes, the database the assets in each. The packer puts both into packages of
// their own.
#pragma once

#include "engine/package/Package.h"
#include "engine/reflect/Describe.h"

#include <unordered_map>

namespace game
{
// An asset's name in the database: lower case, without folder or extension.
std::string BareName(std::string_view path);
// False for models, which are only found by full path.
bool IsListedByName(std::string_view file);

struct BundleManifest
{
    RECORD(BundleManifest)

    struct Entry
    {
        RECORD(Entry)

        std::string bundleName;
        std::string hash;
    };

    static constexpr char FileName[] = "assetbundlemanifest.json";
    // Null if the file is missing or invalid, or doesn't list the database.
    static std::optional<BundleManifest> Read(const engine::Package& package);

    // Zero if the package isn't listed.
    engine::Digest GetHash(std::string_view bundleName) const;

    std::vector<Entry> bundles;
};

struct BundleData
{
    RECORD(BundleData)

    std::string bundleName;
    int64_t bundleSize = 0;
    bool isSceneAsset = false;
    std::vector<std::string> assetList;    // file names in lower case, without folder and extension
};

class BundleDatabase
{
    RECORD(BundleDatabase)

public:
    static std::string FileName();
    static std::optional<BundleDatabase> Read(const engine::Package& package);

    // Lookups find new records only after Initialize.
    void AddBundleInfo(BundleData record) { m_BundleData.push_back(std::move(record)); }
    void Initialize();
    void Clear() { *this = {}; }

    const BundleData* GetBundleInfo(const std::string& bundleName) const;
    int32_t Count() const { return int32_t(m_BundleData.size()); }
    int64_t TotalSize() const { return m_TotalSize; }

    // All packages that contain an asset with this bare name, in database order.
    std::span<const std::string> GetBundleNames(const std::string& assetName) const;
    // The first package whose name contains `bundleIdentifier` and that contains this asset. Empty
    // if there is none.
    std::string GetBundleNameFromAssetName(const std::string& assetName,
                                           std::string_view bundleIdentifier = {}) const;

private:
    std::vector<BundleData> m_BundleData;
    std::unordered_map<std::string, size_t> m_BundleDataMap;
    std::unordered_map<std::string, std::vector<std::string>> m_BundleNameLookupMap;
    int64_t m_TotalSize = 0;
};
}    // namespace game
