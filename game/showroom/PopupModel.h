// The showroom's models inside a popup: its second camera draws them into a picture, and drags over
// that turn them. The last picture stays, for a popup that shrinks away.
#pragma once

#include <memory>

namespace engine
{
class RenderTexture;
class TextureWidget;
}    // namespace engine

namespace game
{
class YxDragRotator;

class PopupModel
{
public:
    PopupModel() = default;
    PopupModel(const PopupModel&) = delete;
    ~PopupModel() { End(); }

    // False where there is no showroom, as in a race.
    bool Show(engine::TextureWidget& picture, YxDragRotator& rotator);
    bool End();    // whether it was shown

private:
    std::shared_ptr<engine::RenderTexture> m_Texture;
};
}    // namespace game
