// The root of the UI. World units below it are design units: x right, y up, with the origin in the
// middle of the screen. The design area is always fully visible: a wider window shows more width, a
// narrower one more height.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class InterfaceRoot : public Component
{
    COMPONENT(InterfaceRoot, Component)

public:
    static constexpr glm::vec2 StandardSize{1280, 720};

    InterfaceRoot();

    glm::vec2 Size() const;    // of the whole screen, in units
    float UnitsPerPixel() const;

    // Updates all active objects with anchors. Called every frame, after most other LateFrame
    // hooks.
    void LayOut();

    // The screen's size in the units that apply to the object. Also works for objects that aren't
    // below a root yet.
    static glm::vec2 ScreenSizeFor(const SceneObject& object);

protected:
    void LateFrame(float seconds) override;

private:
    glm::vec2 m_DesignSize = StandardSize;
};
}    // namespace engine
