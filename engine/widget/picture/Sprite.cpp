/*
 * Finds the named sprite in the atlas for PictureWidget to draw, and reports names that the atlas
 * lacks when content is checked.
 */
#include "engine/widget/picture/Sprite.h"

namespace engine
{
DESCRIBE(Sprite, m_Atlas, m_Sprite)

const std::shared_ptr<Atlas>& Sprite::GetAtlas() const
{
    // Loaded when first needed. After a failure, the next call tries again.
    if (!m_Atlas)
        m_Atlas = Content::Load<Atlas>(Atlas::StandardName);
    return m_Atlas;
}

PicturePart Sprite::Part() const
{
    // An empty name is tested first, so it doesn't load an atlas.
    const PicturePart* const part =
        m_Sprite.empty() || !GetAtlas() ? nullptr : m_Atlas->Find(m_Sprite);
    return part ? *part : PicturePart();
}

void Sprite::CheckContent(FieldReader& file) const
{
    CheckSprite(m_Atlas, m_Sprite, file);
}

void CheckSprite(std::shared_ptr<Atlas> atlas, const std::string& name, FieldReader& file)
{
    if (name.empty())
        return;
    if (!atlas)
        atlas = Content::Load<Atlas>(Atlas::StandardName);
    if (atlas && !atlas->Has(name))
        file.ReportProblem("there is no sprite " + name + " in " + atlas->Name() +
                           ", nothing is shown instead");
}
}    // namespace engine
