// Shows a sprite of an atlas. An empty or unknown name draws nothing.
#pragma once

#include "engine/widget/picture/PictureWidget.h"

namespace engine
{
class Sprite : public PictureWidget
{
    COMPONENT(Sprite, PictureWidget)

public:
    const std::string& SpriteName() const { return m_Sprite; }
    void SetSpriteName(const std::string& name) { Change(m_Sprite, name); }

    // The standard atlas unless another was set. Null if it couldn't be loaded.
    const std::shared_ptr<Atlas>& GetAtlas() const;
    void SetAtlas(const std::shared_ptr<Atlas>& atlas) { Change(m_Atlas, atlas); }

    void CheckContent(FieldReader& file) const override;

protected:
    PicturePart Part() const override;

private:
    mutable std::shared_ptr<Atlas> m_Atlas;
    std::string m_Sprite;
};

// Reports a problem in the file if the atlas has no such sprite. A null atlas means the standard
// one.
void CheckSprite(std::shared_ptr<Atlas> atlas, const std::string& name, FieldReader& file);
}    // namespace engine
