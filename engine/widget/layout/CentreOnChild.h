// Makes a scroll view stop with one item in the middle. The items are the children of the
// component's object, which is the scroll view's object or a child of it.
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
class ScrollView;

class CentreOnChild : public Component
{
    COMPONENT(CentreOnChild, Component)

public:
    CallbackList<SceneObject&> CentringBegan;    // called when the movement to a child begins

    // A drag of more than this many units moves on to the next child, even if the current one is
    // still nearest to the middle. 0: momentum decides, see Recentre.
    float NextPageThreshold() const { return m_NextPageThreshold; }
    SceneObject* CentredObject() const { return m_CentredChild.Get(); }

    // Without a NextPageThreshold, centres the child that would be nearest to the middle when the
    // momentum ends. Otherwise, centres the nearest child or, after a drag that exceeds the
    // threshold, the next one. `dragged` is the distance of the last drag.
    void Recentre(const glm::vec2& dragged = glm::vec2(0));
    void CentreOn(SceneObject& child);
    void MoveToNext(const glm::vec2& direction);    // scrolls by one child

protected:
    void OnStart() override;
    void LateFrame(float seconds) override;

private:
    ScrollView* View() const;
    glm::vec2 OffsetToCentre(const SceneObject& child) const;
    SceneObject* NearestToCentreAfter(const glm::vec2& move) const;

    float m_SpringStrength = 8;
    float m_NextPageThreshold = 0;
    Handle<SceneObject> m_CentredChild;
    bool m_IsFirstFrame = false;
};
}    // namespace engine
