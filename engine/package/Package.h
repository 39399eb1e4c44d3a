// Content in one ZIP file. Its entries are read from the archive when they are asked for; nothing
// is ever unpacked to disk. For the main thread only.
#pragma once

#include "engine/content/ContentSource.h"
#include "engine/package/Digest.h"

#include <filesystem>
#include <map>

struct zip;

namespace engine
{
// Letters, digits, "_", "-" and inner dots: names from outside become addresses and folders.
bool IsPackageName(std::string_view name);

class Package : public ContentSource
{
public:
    static constexpr size_t MostBytes = 512 << 20;         // of the archive
    static constexpr size_t MostEntryBytes = 128 << 20;    // of one file in it, unpacked

    // None for what is no archive.
    static std::shared_ptr<Package> FromFile(std::string name, const std::filesystem::path& file);
    static std::shared_ptr<Package> FromBytes(std::string name, std::string bytes);
    Package(const Package&) = delete;
    Package& operator=(const Package&) = delete;
    ~Package() override;

    // The archive of these files, by their paths. The same files give the same bytes.
    static std::optional<std::string> Write(const std::map<std::string, std::string>& files);

    const std::string& Name() const override { return m_Name; }
    std::string Edition() const override { return m_Digest.Text(); }
    const Digest& GetDigest() const { return m_Digest; }
    std::string_view Bytes() const { return m_Bytes; }    // none once it is read from its file

    // From now on its entries are read from this file, which holds the same, and not from memory.
    void ReadFrom(const std::filesystem::path& file);

    // For a package whose content folder lies below its top: "Assets/Resources/".
    void SetRoot(std::string root);
    const std::set<std::string>& Files() const override { return m_Files; }
    std::optional<std::string> Read(const std::string& file) const override;

private:
    Package(std::string name, std::string bytes);

    std::string m_Name;
    std::string m_Bytes;    // empty while it is read from its file
    Digest m_Digest;
    zip* m_Archive = nullptr;
    std::string m_Root;
    std::set<std::string> m_Files;
};
}    // namespace engine
