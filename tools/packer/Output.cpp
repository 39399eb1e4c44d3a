/*
 * Writes the packer's results and counts what changed. Each target path is recorded before it is
 * compared with what is there, so DeleteStaleFiles, called last, can remove whatever this run
 * didn't ask for. Put compares contents, Copy compares sizes and times, and packing a list of
 * files relies on a note from an earlier run.
 */
#include "tools/packer/Output.h"

#include "engine/base/Format.h"
#include "engine/package/Package.h"
#include "engine/storage/Files.h"

#include <sstream>

namespace packer
{
namespace
{
namespace fs = std::filesystem;

std::string Read(const fs::path& file)
{
    std::optional<std::string> bytes = engine::ReadFile(file);
    if (!bytes)
        throw std::runtime_error(file.string() + " can't be read");
    return std::move(*bytes);
}

// Returns the file's size and the time of its last change; empty if there is no such file.
std::string StampOf(const fs::path& file)
{
    // Takes the errors that would otherwise be thrown, so a missing file gives an empty stamp.
    std::error_code missing;
    const uint64_t size = fs::file_size(file, missing);
    const int64_t time = fs::last_write_time(file, missing).time_since_epoch().count();
    return missing ? "" : engine::Format("{0}@{1}", size, time);
}
}    // namespace

void Output::Put(const Path& to, std::string_view bytes)
{
    m_OutputFiles.insert(to);
    // A missing file equals no bytes, not even empty ones, so an empty file gets created too.
    if (engine::ReadFile(to) == bytes)
        return;
    if (!engine::WriteFile(to, bytes))
        throw std::runtime_error(to.string() + " can't be written");
    ++m_ChangeCount;
}

void Output::Copy(const Path& to, const Path& from)
{
    m_OutputFiles.insert(to);
    if (StampOf(to) == StampOf(from))
        return;
    // Taken before the bytes are read: if the source changes meanwhile, the copy keeps the old
    // time and the next run copies again.
    const auto time = fs::last_write_time(from);
    Put(to, Read(from));
    // Without the source's time, the stamps would differ in every later run.
    fs::last_write_time(to, time);
}

PackageSummary Output::PutArchive(const Path& to, const std::map<std::string, std::string>& files)
{
    const std::optional<std::string> bytes = engine::Package::Write(files);
    if (!bytes || bytes->size() > engine::Package::MaxBytes)
        throw std::runtime_error(to.string() + " can't be packed, or is too large");
    Put(to, *bytes);
    return {engine::Digest::Of(*bytes), engine::Crc32(*bytes), uint32_t(bytes->size())};
}

PackageSummary Output::Pack(const Path& to, const std::string& file, const std::string& text)
{
    return PutArchive(to, {{file, text}});
}

// Stores a note with the package's digest, CRC and size, and a hash of all files' sizes and times.
// While these sizes and times stay the same, the package isn't packed again.
PackageSummary Output::Pack(const Path& to, const std::vector<std::string>& files,
                            const std::string& root)
{
    // The root is part of the state because it changes the names inside the package.
    std::string sources = root;
    for (const std::string& file : files)
        sources += file + ' ' + StampOf(m_Content / file) + '\n';
    // Called before and after packing, since the package's own stamp counts too: a deleted or
    // altered package is packed again.
    const auto state = [&] { return engine::Digest::Of(sources + StampOf(to)).Text(); };
    const Path note = m_Folder / NotesFolder / to.lexically_relative(m_Folder);
    // Recorded here because the early return below bypasses Put.
    m_OutputFiles.insert({to, note});

    PackageSummary summary;
    std::string stateInNote, digest;
    std::istringstream noted(engine::ReadFile(note).value_or(""));
    // A missing or short note fails to parse, which leads to packing.
    if (noted >> stateInNote >> digest >> summary.crc >> summary.size && stateInNote == state())
        if (const std::optional<engine::Digest> known = engine::Digest::FromText(digest))
            return {*known, summary.crc, summary.size};

    std::map<std::string, std::string> entries;
    for (const std::string& file : files)
        entries[root + file] = Read(m_Content / file);
    summary = PutArchive(to, entries);
    engine::WriteFile(note, engine::Format("{0} {1} {2} {3}\n", state(), summary.digest.Text(),
                                           summary.crc, summary.size));
    return summary;
}

void Output::DeleteStaleFiles()
{
    // Collected first, since deleting files while the iterator runs could disturb it.
    std::vector<Path> staleFiles;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(m_Folder))
        if (!entry.is_directory() && !m_OutputFiles.contains(entry.path()))
            staleFiles.push_back(entry.path());
    for (const Path& file : staleFiles)
        m_ChangeCount += fs::remove(file);
}
}    // namespace packer
