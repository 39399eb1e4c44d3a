// Components that make their object touchable while they are enabled, independently of physics.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
// Makes its object touchable within the area of its widget or panel or, if it has neither, of its
// parent. Without a widget, the touch area is behind all widgets of its panel: on a screen's root,
// it blocks taps on what is behind the screen. It takes no touches while it is faded to 0, or where
// its panel clips it.
class TouchArea : public Component
{
    COMPONENT(TouchArea, Component)

public:
    Rect LocalRect() const;    // with the margin
    void SetMargin(const glm::vec4& margin) { m_Margin = margin; }
    // Smaller areas are enlarged to this size, except where they would cover another small area of
    // their panel.
    const glm::vec2& MinSize() const { return m_LeastSize; }
    void SetMinSize(const glm::vec2& size) { m_LeastSize = size; }

    static TouchArea& On(SceneObject& object);    // adds one if there is none
    // Adds a TouchArea if the object has neither a TouchArea nor a TouchBox.
    static void Ensure(SceneObject& object);

private:
    glm::vec4 m_Margin{0};    // outward: left, top, right, bottom
    glm::vec2 m_LeastSize{78};
};

// A touchable box among models. Touches reach it through a camera that shows its layer, unless a
// TouchArea takes them first.
class TouchBox : public Component
{
    COMPONENT(TouchBox, Component)

public:
    glm::vec3 size{1};
    glm::vec3 centre{0};

    // The box that is in front at this pixel, or null. If several cameras show a box there, the
    // camera that draws last decides.
    static TouchBox* At(const glm::vec2& pixel);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<float> EntryFraction(const glm::vec3& from, const glm::vec3& to) const;
};
}    // namespace engine
