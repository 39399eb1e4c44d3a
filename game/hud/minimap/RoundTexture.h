// Shows a texture cropped to a circle.
#pragma once

#include "engine/widget/picture/TextureWidget.h"

namespace game
{
class RoundTexture : public engine::TextureWidget
{
    COMPONENT(RoundTexture, engine::TextureWidget)

protected:
    void Fill(engine::WidgetShape& shape) override;
};
}    // namespace game
