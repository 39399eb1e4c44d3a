// The packer's output folder. Only files whose content changed are rewritten. Functions throw on
// failure.
#pragma once

#include "engine/package/Digest.h"

#include <filesystem>
#include <set>

namespace packer
{
struct PackageSummary
{
    engine::Digest digest;
    uint32_t crc = 0;
    uint32_t size = 0;
};

class Output
{
public:
    using Path = std::filesystem::path;
    static constexpr char NotesFolder[] = "PackerNotes";

    Output(Path content, Path folder) : m_Content(std::move(content)), m_Folder(std::move(folder))
    {
    }

    void Put(const Path& to, std::string_view bytes);
    void Copy(const Path& to, const Path& from);
    // Packs files of the content folder, with `root` prefixed to their paths.
    PackageSummary Pack(const Path& to, const std::vector<std::string>& files,
                        const std::string& root = {});
    // Packs a single file with this text.
    PackageSummary Pack(const Path& to, const std::string& file, const std::string& text);

    // Deletes all files in the folder that don't belong to this run's output.
    void DeleteStaleFiles();
    int CountOfChanges() const { return m_ChangeCount; }

private:
    PackageSummary PutArchive(const Path& to, const std::map<std::string, std::string>& files);

    Path m_Content;
    Path m_Folder;
    std::set<Path> m_OutputFiles;
    int m_ChangeCount = 0;
};
}    // namespace packer
