// Shows the showroom's models in a popup: a separate camera renders them into a texture, and the
// player can turn them by dragging the image. The last frame stays visible during the popup's close
// animation.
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
    // How long a popup waits, in seconds, before it shows the models. They vanish from the showroom
    // at that moment, so the popup must already cover them.
    static constexpr float ShowDelay = 0.06f;

    PopupModel() = default;
    PopupModel(const PopupModel&) = delete;
    ~PopupModel() { End(); }

    // Returns false if there is no showroom, as in a race.
    bool Show(engine::TextureWidget& picture, YxDragRotator& rotator);
    bool End();    // returns whether the models were shown

private:
    std::shared_ptr<engine::RenderTexture> m_Texture;
};
}    // namespace game
