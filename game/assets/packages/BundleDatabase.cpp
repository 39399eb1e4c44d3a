/*
 * Turns the two description files into records and answers lookups on them. Both Read functions
 * take the text through ReadFromPackage and give a result only if every record passes its checks,
 * so one bad entry rejects the whole file. The database then needs Initialize, which builds one
 * index from package names to records and one from asset names to package names. Its lookups use
 * these indexes, while the manifest simply searches its list.
 */
#include "game/assets/packages/BundleDatabase.h"

#include "engine/base/Text.h"
#include "game/core/GameConstants.h"

namespace game
{
DESCRIBE(BundleManifest::Entry, bundleName, hash)
DESCRIBE(BundleManifest, bundles)
DESCRIBE(BundleData, bundleName, bundleSize, isSceneAsset, assetList)
DESCRIBE(BundleDatabase, m_BundleData)

template <class Record>
static std::optional<Record> ReadFromPackage(const engine::Package& package,
                                             const std::string& file)
{
    const std::optional<std::string> text = package.Read(file);
    return text ? engine::ReadRecord<Record>(*text, file) : std::nullopt;
}

std::string BareName(std::string_view path)
{
    // Without a slash, rfind returns npos, and npos + 1 wraps to 0, so nothing is removed.
    path.remove_prefix(path.rfind('/') + 1);
    // Cuts at the first dot, not the last: "ui/Kart.Red.png" becomes "kart".
    return engine::ToLower(path.substr(0, path.find('.')));
}

bool IsListedByName(std::string_view file)
{
    return !file.ends_with(".glb");
}

std::optional<BundleManifest> BundleManifest::Read(const engine::Package& package)
{
    const auto isValid = [](const Entry& entry)
    {
        // Text that isn't a digest counts as zero here and is refused, because GetHash uses zero
        // for "not listed".
        return engine::IsPackageName(entry.bundleName) &&
               !engine::Digest::FromText(entry.hash).value_or(engine::Digest()).IsZero();
    };
    auto manifest = ReadFromPackage<BundleManifest>(package, FileName);
    if (!manifest || !std::ranges::all_of(manifest->bundles, isValid) ||
        manifest->GetHash(GameConstants::Bundle::DatabaseBundleName).IsZero())
        return std::nullopt;
    return manifest;
}

engine::Digest BundleManifest::GetHash(std::string_view bundleName) const
{
    const auto entry = std::ranges::find(bundles, bundleName, &Entry::bundleName);
    return engine::Digest::FromText(entry == bundles.end() ? "" : entry->hash)
        .value_or(engine::Digest());
}

std::string BundleDatabase::FileName()
{
    return std::string(GameConstants::Bundle::DatabaseAssetName) + ".json";
}

std::optional<BundleDatabase> BundleDatabase::Read(const engine::Package& package)
{
    const auto isValid = [](const BundleData& record)
    {
        return engine::IsPackageName(record.bundleName) && record.bundleSize >= 0 &&
               record.bundleSize <= int64_t(engine::Package::MaxBytes);
    };
    auto database = ReadFromPackage<BundleDatabase>(package, FileName());
    if (!database || database->Count() == 0 ||
        !std::ranges::all_of(database->m_BundleData, isValid))
        return std::nullopt;
    // Only m_BundleData is described above, so reading fills neither the indexes nor the total
    // size.
    database->Initialize();
    return database;
}

void BundleDatabase::Initialize()
{
    // Starting from nothing lets this run again after AddBundleInfo without counting older records
    // twice.
    m_TotalSize = 0;
    m_BundleDataMap.clear();
    m_BundleNameLookupMap.clear();
    for (size_t index = 0; const BundleData& record : m_BundleData)
    {
        m_TotalSize += record.bundleSize;
        // If a name occurs twice, the later record wins here, but both still count in the total
        // size.
        m_BundleDataMap[record.bundleName] = index++;
        for (const std::string& asset : record.assetList)
            m_BundleNameLookupMap[asset].push_back(record.bundleName);
    }
}

const BundleData* BundleDatabase::GetBundleInfo(const std::string& bundleName) const
{
    const auto found = m_BundleDataMap.find(bundleName);
    // Points into m_BundleData, so adding records or clearing the database can invalidate it.
    return found == m_BundleDataMap.end() ? nullptr : &m_BundleData[found->second];
}

std::span<const std::string> BundleDatabase::GetBundleNames(const std::string& assetName) const
{
    const auto found = m_BundleNameLookupMap.find(assetName);
    return found == m_BundleNameLookupMap.end() ? std::span<const std::string>() : found->second;
}

std::string BundleDatabase::GetBundleNameFromAssetName(const std::string& assetName,
                                                       std::string_view bundleIdentifier) const
{
    for (const std::string& bundleName : GetBundleNames(assetName))
        if (bundleName.find(bundleIdentifier) != std::string::npos)
            return bundleName;
    return {};
}
}    // namespace game
