// Lets the scroll view at or above it come to rest with one of its children in the middle.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class ScrollView;

class CentreOnChild : public Component
{
    COMPONENT(CentreOnChild, Component)

public:
    CallbackList<SceneObject&> Centred;    // told when it sets out for a child

    // Units of drag that turn to the next child, however short the way; 0: the nearest wins.
    float NextPageThreshold() const { return m_NextPageThreshold; }
    SceneObject* CentredObject() const { return m_Centred.Get(); }

    // On the child where the momentum would end. `dragged` is the way of the drag that has ended.
    void Recentre(const glm::vec2& dragged = glm::vec2(0));
    void CentreOn(SceneObject& child);
    void Turn(const glm::vec2& way);    // moves the content this way, by one child

protected:
    void OnStart() override;
    void LateFrame(float seconds) override;

private:
    ScrollView* View() const;
    glm::vec2 WayToMiddle(const SceneObject& child) const;
    SceneObject* NearestAfter(const glm::vec2& move) const;

    float m_SpringStrength = 8;
    float m_NextPageThreshold = 0;
    Handle<SceneObject> m_Centred;
    bool m_IsFirstFrame = false;
};
}    // namespace engine
