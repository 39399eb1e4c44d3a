// ./play --scene Effects: a tour of effects, most of which no race shows, one station after
// another. The station changes every few seconds or with the arrow keys, and is created anew each
// time. Objects below a node "Exhibits" are labelled with their names.
#pragma once

#include "engine/object/SceneObject.h"

namespace game
{
class EffectsScene : public engine::Component
{
    COMPONENT(EffectsScene, engine::Component)

public:
    int StationCount() const { return int(m_Stations->ChildCount()); }
    void Show(int station);

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    engine::Routine StartEffects();
    template <class T> std::vector<T*> All() const { return m_ShownStation->GetAllInSubtree<T>(); }
    void DrawNames() const;
    void WipePaint() const;
    void ReceiveParticleCollision(engine::Handle<engine::SceneObject> hit);

    engine::Handle<engine::SceneObject> m_Stations;    // inactive, with one child per station
    float m_SecondsPerStation = 6;

    engine::Handle<engine::SceneObject> m_ShownStation;
    int m_StationIndex = 0;
    float m_SecondsLeft = 0;
};
}    // namespace game
