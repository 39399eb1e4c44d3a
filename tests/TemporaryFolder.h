// A temporary folder for this program, deleted with its contents when this object is destroyed.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

class TemporaryFolder
{
public:
    TemporaryFolder()
    {
        std::string path = std::filesystem::temp_directory_path() / "karts-XXXXXX";
        if (!mkdtemp(path.data()))
            throw std::runtime_error("can't create " + path);
        m_Path = path;
    }
    ~TemporaryFolder()
    {
        std::error_code ignored;
        std::filesystem::remove_all(m_Path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;

    const std::filesystem::path& Path() const { return m_Path; }

    // Redirects the program's saved files from the player's folder to this one.
    void RedirectSavedFiles() const
    {
        for (const char* const variable : {"XDG_DATA_HOME", "XDG_CACHE_HOME", "TEST_TMPDIR"})
            setenv(variable, m_Path.c_str(), 1);
    }

private:
    std::filesystem::path m_Path;
};
