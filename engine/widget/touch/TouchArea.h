// Lets an object be touched. Its enabled flag is its switch; the physical world knows nothing of
// it.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// As large as the widget or panel beside it, else as its parent. Without a widget it lies below all
// widgets of its panel: on a screen's root it keeps taps from what is behind. Faded to 0, or
// outside its panel's window, it takes none.
class TouchArea : public Component
{
    COMPONENT(TouchArea, Component)

public:
    Rect LocalRect() const;    // with the margin
    void SetMargin(const glm::vec4& margin) { m_Margin = margin; }
    // A smaller area grows to this, wherever that takes nothing from another small one.
    const glm::vec2& LeastSize() const { return m_LeastSize; }
    void SetLeastSize(const glm::vec2& size) { m_LeastSize = size; }

    static TouchArea& On(SceneObject& object);    // adds one if there is none
    static void Ensure(SceneObject& object);      // the same, unless it has a TouchBox

private:
    glm::vec4 m_Margin{0};    // outward: left, top, right, bottom
    glm::vec2 m_LeastSize{72};
};

// A box among models. It is touched through a camera that shows its layer, where no widget is.
class TouchBox : public Component
{
    COMPONENT(TouchBox, Component)

public:
    glm::vec3 size{1};
    glm::vec3 centre{0};

    static TouchBox* At(const glm::vec2& pixel);    // the nearest, of the front camera

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<float> Entry(const glm::vec3& from, const glm::vec3& to) const;
};
}    // namespace engine
