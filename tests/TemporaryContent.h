// A content folder with links to the project's content, in which a test can replace files. The
// folder is deleted when this object is destroyed.
#pragma once

#include "engine/content/Content.h"
#include "engine/storage/Files.h"
#include "tests/TemporaryFolder.h"

class TemporaryContent
{
public:
    TemporaryContent()
    {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(m_PreviousFolder))
        {
            const auto own = m_Folder.Path() / entry.path().lexically_relative(m_PreviousFolder);
            if (entry.is_directory())
                create_directory(own);
            else
                create_symlink(absolute(entry.path()), own);
        }
        engine::Content::SetFolder(m_Folder.Path());
    }
    ~TemporaryContent() { engine::Content::SetFolder(m_PreviousFolder); }

    void Write(const std::string& file, std::string_view text) const
    {
        engine::DeleteFile(m_Folder.Path() / file);    // deletes the link, not its target
        engine::WriteFile(m_Folder.Path() / file, text);
    }

private:
    const std::filesystem::path m_PreviousFolder = engine::Content::Folder();
    TemporaryFolder m_Folder;
};
