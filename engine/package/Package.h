// Content in a ZIP file. Entries are read from the archive on demand and never unpacked to disk.
// Main thread only.
#pragma once

#include "engine/content/ContentSource.h"
#include "engine/package/Digest.h"

#include <filesystem>
#include <map>

struct zip;

namespace engine
{
// Package names become parts of URLs and folder names, so only letters, digits, "_", "-" and inner
// dots are allowed.
bool IsPackageName(std::string_view name);

class Package : public ContentSource
{
public:
    static constexpr size_t MaxBytes = 512 << 20;         // of the archive
    static constexpr size_t MaxEntryBytes = 128 << 20;    // of one unpacked file

    // Null if it isn't a valid archive.
    static std::shared_ptr<Package> FromFile(std::string name, const std::filesystem::path& file);
    static std::shared_ptr<Package> FromBytes(std::string name, std::string bytes);
    Package(const Package&) = delete;
    Package& operator=(const Package&) = delete;
    ~Package() override;

    // Creates an archive from file contents, keyed by path. The same files always give the same
    // bytes.
    static std::optional<std::string> Write(const std::map<std::string, std::string>& files);

    const std::string& Name() const override { return m_Name; }
    std::string Edition() const override { return m_Digest.Text(); }
    const Digest& GetDigest() const { return m_Digest; }
    // The whole archive. Empty after ReadFrom, which frees this memory.
    std::string_view Bytes() const { return m_Bytes; }

    // Reads entries from this file from now on, instead of from memory. The file must have the same
    // content.
    void ReadFrom(const std::filesystem::path& file);

    // Sets the folder in the archive that contains the package's files, such as
    // "Assets/Resources/".
    void SetRoot(std::string root);
    const std::set<std::string>& Files() const override { return m_Files; }
    std::optional<std::string> Read(const std::string& file) const override;

private:
    Package(std::string name, std::string bytes);

    std::string m_Name;
    std::string m_Bytes;
    Digest m_Digest;
    zip* m_Archive = nullptr;
    std::string m_Root;
    std::set<std::string> m_Files;
};
}    // namespace engine
