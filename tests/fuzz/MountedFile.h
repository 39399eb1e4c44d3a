// Provides bytes to the engine as a content file, for as long as this object lives.
#pragma once

#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"

// Declare this before anything that holds an asset loaded from it, as the readers for fonts and
// models do: locals are destroyed in reverse order, so those holders are gone when the destructor
// releases unused assets.
class MountedFile
{
public:
    MountedFile(std::string file, std::string_view bytes)
        : m_Source(std::make_shared<Source>(std::move(file), bytes))
    {
        engine::Mount(m_Source);
    }
    ~MountedFile()
    {
        engine::Unmount(*m_Source, true);
        // Inputs reuse the same file names, so an asset kept from this one could be returned for
        // the next.
        engine::Content::ReleaseUnused();
    }
    // A copy would unmount the same source a second time.
    MountedFile(const MountedFile&) = delete;

private:
    struct Source : engine::ContentSource
    {
        Source(std::string file, std::string_view bytes) : files{std::move(file)}, bytes(bytes) {}

        const std::string& Name() const override { return *files.begin(); }
        std::string Edition() const override { return "1"; }
        const std::set<std::string>& Files() const override { return files; }
        std::optional<std::string> Read(const std::string& file) const override
        {
            return files.contains(file) ? std::optional(bytes) : std::nullopt;
        }

        // Holds exactly one name, which Name() relies on.
        std::set<std::string> files;
        std::string bytes;
    };

    std::shared_ptr<Source> m_Source;
};
