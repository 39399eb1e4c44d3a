/*
 * Turns content names into files and files into cached assets. Content::Load looks in the cache
 * first, then searches the mounted sources from latest to earliest and finally the content folder,
 * and passes the file to the kind's read function. Files in sources travel as "package:" paths,
 * which ReadContentFile resolves back to a mounted source. Mounting, unmounting and changing the
 * folder alter what a name refers to, so they also drop cache entries that may be outdated. The
 * shared state has no lock, so calls that use it must not overlap between threads.
 */
#include "engine/content/Content.h"

#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/storage/Files.h"

#include <set>

namespace engine
{
namespace
{
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
std::filesystem::path s_Folder = "content";
int64_t s_ReadCount = 0;

using Key = std::pair<const AssetKind*, std::string>;

// Damaged files are stored as null, so that they are logged only once.
std::map<Key, std::shared_ptr<Asset>>& LoadedAssets()
{
    static std::map<Key, std::shared_ptr<Asset>> loaded;
    return loaded;
}

// Names without a file, cached because some callers ask every frame.
std::set<Key>& MissingNames()
{
    static std::set<Key> missing;
    return missing;
}

// Mounted sources, latest first.
std::vector<std::shared_ptr<const ContentSource>>& MountedSources()
{
    static std::vector<std::shared_ptr<const ContentSource>> mounted;
    return mounted;
}

// The last mounted edition of each source, by the source's name. Kept after unmounting, because
// assets of that edition may still be loaded.
std::map<std::string, std::string>& Editions()
{
    static std::map<std::string, std::string> editions;
    return editions;
}

// A file in a ContentSource has a path like "package:NAME/FILE".
constexpr std::string_view SourceScheme = "package:";

std::string PathPrefixOf(const ContentSource& source)
{
    // The closing slash keeps similar names apart: "package:a/" is no prefix of a path in source
    // "ab".
    return std::string(SourceScheme) + source.Name() + '/';
}

// Finds the file with this name. The name may lack the kind's extension.
std::optional<std::string> FileOfName(const AssetKind& kind, const std::string& name, auto exists)
{
    // The order of the extensions decides. For text assets, "a" tries "a.txt" before "a.json",
    // while "a.json" tries "a.json.txt" first and then itself.
    for (const std::string& extension : kind.extensions)
    {
        if (name.ends_with(extension) && exists(name))
            return name;
        if (exists(name + extension))
            return name + extension;
    }
    return std::nullopt;
}

std::shared_ptr<Asset> ReadAsset(const AssetKind& kind, const std::filesystem::path& file)
{
    std::shared_ptr<Asset> asset = kind.read(file.string());
    // Damaged files count as well, since the file was read in any case.
    ++s_ReadCount;
    if (asset)
        asset->SetName(file.stem().string());
    return asset;
}
}    // namespace

bool IsSafeRelativePath(const std::string& name)
{
    // Zero characters are refused because system calls would end the path there.
    if (name.empty() || name.find('\\') != std::string::npos ||
        name.find('\0') != std::string::npos)
        return false;
    const std::filesystem::path path(name);
    // Compares whole path components, so "a..b" is allowed while "a/../b" isn't.
    return path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end();
}

void Content::SetFolder(std::filesystem::path folder)
{
    s_Folder = std::move(folder);
    // The keys contain names but not the folder, so entries from the old folder would answer for
    // the new one. Assets still held elsewhere live on.
    LoadedAssets().clear();
    MissingNames().clear();
}

const std::filesystem::path& Content::Folder()
{
    return s_Folder;
}

std::optional<std::filesystem::path> Content::FindFile(const AssetKind& kind,
                                                       const std::string& name)
{
    if (!IsSafeRelativePath(name))
        return std::nullopt;
    // The first match wins, so a source mounted later hides files of earlier sources and of the
    // folder.
    for (const auto& source : MountedSources())
        if (const std::optional<std::string> file = source->FindFile(kind, name))
            return PathPrefixOf(*source) + *file;
    const auto isInFolder = [](const std::string& file)
    {
        // With an error code, a path that can't be examined counts as no file instead of throwing.
        std::error_code ignored;
        return std::filesystem::is_regular_file(s_Folder / file, ignored);
    };
    const std::optional<std::string> file = FileOfName(kind, name, isInFolder);
    return file ? std::optional(s_Folder / *file) : std::nullopt;
}

std::shared_ptr<Asset> Content::Load(const AssetKind& kind, const std::string& name,
                                     bool logIfMissing)
{
    if (name.empty())
        return nullptr;
    // The kind is identified by its address, so callers must pass the one object that Kind()
    // returns. The name is used as given: "a" and "a.txt" are separate entries.
    const Key key(&kind, name);
    // A null entry is a hit too: the file is known to be damaged and isn't read again.
    if (const auto known = LoadedAssets().find(key); known != LoadedAssets().end())
        return known->second;

    const std::optional<std::filesystem::path> file =
        MissingNames().contains(key) ? std::nullopt : FindFile(kind, name);
    if (!file)
    {
        // The name stays missing until SetFolder, Mount or ReleaseUnused clears the list, even if
        // the file appears in the meantime.
        MissingNames().insert(key);
        // Names already known as missing also get here, so an earlier silent Find doesn't suppress
        // the warning of a later Load.
        if (logIfMissing)
            WarnOnce(name + " load failed");
        return nullptr;
    }
    const std::shared_ptr<Asset> asset = ReadAsset(kind, *file);
    // The entry is made after reading, so a read that throws leaves none behind.
    return LoadedAssets()[key] = asset;
}

std::vector<std::string> Content::List(const AssetKind& kind, const std::string& folder)
{
    // The set sorts the names and merges duplicates, such as "a.txt" and "a.json", or a file that
    // is both in the folder and in a source.
    std::set<std::string> names;
    const auto consider = [&](const std::filesystem::path& file)
    {
        if (std::ranges::find(kind.extensions, file.extension().string()) != kind.extensions.end())
            names.insert(std::filesystem::path(folder) / file.stem());
    };
    // If the folder doesn't exist, the error code makes the iteration empty, and the sources are
    // still searched.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(s_Folder / folder, missing))
        consider(entry.path());

    // Appending an empty path adds a slash: "CSV" becomes "CSV/", which accepts "CSV/a.txt" but
    // not "CSV/old/a.txt", as that has another slash after the prefix. An empty folder stays empty
    // and selects files at the top level.
    const std::string start = std::filesystem::path(folder) / "";
    for (const auto& source : MountedSources())
        for (const std::string& file : source->Files())
            if (file.starts_with(start) && file.find('/', start.size()) == file.npos)
                consider(file);
    return {names.begin(), names.end()};
}

std::vector<std::shared_ptr<Asset>> Content::AllLoaded(const AssetKind& kind)
{
    // The returned pointers count as users, so ReleaseUnused keeps these assets while the caller
    // holds the list.
    std::vector<std::shared_ptr<Asset>> all;
    for (const auto& [key, asset] : LoadedAssets())
        if (key.first == &kind && asset)
            all.push_back(asset);
    return all;
}

int64_t Content::ReadCount()
{
    return s_ReadCount;
}

void Content::ReleaseUnused()
{
    // Repeats until nothing is released, as a released asset may have been the last user of another
    // one. For example, templates use atlases, and atlases use textures.
    const auto isUnused = [](const auto& entry)
    { return entry.second && entry.second.use_count() == 1; };
    // A use count of 1 means that only the cache holds the asset. Null entries don't match, so
    // damaged files remain known.
    while (std::erase_if(LoadedAssets(), isUnused) > 0)
    {
    }
    MissingNames().clear();
}

std::optional<std::string> ContentSource::FindFile(const AssetKind& kind,
                                                   const std::string& name) const
{
    return FileOfName(kind, name,
                      [this](const std::string& file) { return Files().contains(file); });
}

std::shared_ptr<Asset> ContentSource::Load(const AssetKind& kind, const std::string& name) const
{
    const std::optional<std::string> file = FindFile(kind, name);
    if (!file)
        return nullptr;
    // The cache holds what the general search finds. If a source mounted later hides this file, it
    // is read directly and not cached, so each such call returns a new asset.
    const std::filesystem::path path = PathPrefixOf(*this) + *file;
    return Content::FindFile(kind, name) == path ? Content::Load(kind, name, false)
                                                 : ReadAsset(kind, path);
}

void Mount(std::shared_ptr<const ContentSource> source)
{
    const std::string edition = source->Edition();
    // Stores the new edition and compares the previous one with it, so mounting the same edition
    // again keeps the loaded assets.
    const bool isNew = std::exchange(Editions()[source->Name()], edition) != edition;
    MountedSources().insert(MountedSources().begin(), std::move(source));
    // The new source may contain names that were missing until now.
    MissingNames().clear();
    // If the edition is new, releases the assets of all sources, because any of them may refer to
    // this source's old assets.
    if (isNew)
        std::erase_if(LoadedAssets(),
                      [](const auto& entry)
                      {
                          // The search already includes the new source, so this also drops an
                          // asset from the folder whose name the source now provides. Assets whose
                          // file is still found in the folder stay.
                          const auto file =
                              Content::FindFile(*entry.first.first, entry.first.second);
                          return !file || file->string().starts_with(SourceScheme);
                      });
}

void Unmount(const ContentSource& source, bool forgetsAssets)
{
    // Must come before the removal below, which may destroy `source` if the list holds the last
    // reference to it. Without forgetsAssets, Load continues to return the assets that are already
    // cached.
    if (forgetsAssets)
        std::erase_if(
            LoadedAssets(), [&](const auto& entry)
            { return source.FindFile(*entry.first.first, entry.first.second).has_value(); });
    std::erase_if(MountedSources(), [&](const auto& each) { return each.get() == &source; });
}

bool IsMounted(const AssetKind& kind, const std::string& name)
{
    // Asks only the sources, so a file that exists just in the content folder gives false.
    return std::ranges::any_of(MountedSources(), [&](const auto& source)
                               { return source->FindFile(kind, name).has_value(); });
}

std::optional<std::string> ReadContentFile(const std::string& path)
{
    if (!path.starts_with(SourceScheme))
        return ReadFile(path);
    for (const auto& source : MountedSources())
        if (const std::string start = PathPrefixOf(*source); path.starts_with(start))
        {
            // A neighbouring file may be in another package, as tracks share their textures.
            const std::string file = path.substr(start.size());
            // The named source comes first; otherwise the latest mounted source with the same
            // relative path supplies the file.
            if (!source->Files().contains(file))
                for (const auto& other : MountedSources())
                    if (other->Files().contains(file))
                        return other->Read(file);
            return source->Read(file);
        }
    // The path names a source that isn't mounted.
    return std::nullopt;
}

const AssetKind& TextAsset::Kind()
{
    // Static, so that every call returns the same address, which the cache uses as part of its
    // key.
    static const AssetKind kind{"text",
                                {".txt", ".json"},
                                [](const std::string& path)
                                {
                                    // Reads from the folder and from sources alike. Unreadable
                                    // text gives a null asset, which Content::Load remembers as
                                    // damaged. A leading byte order mark is removed so that it
                                    // doesn't become part of the text.
                                    std::optional<std::string> text = ReadContentFile(path);
                                    if (!text)
                                        Warn(path + ": can't be read, it isn't loaded");
                                    else if (text->starts_with(ByteOrderMark))
                                        text->erase(0, ByteOrderMark.size());
                                    return std::shared_ptr<Asset>(
                                        text ? std::make_shared<TextAsset>(std::move(*text))
                                             : nullptr);
                                }};
    return kind;
}
}    // namespace engine
