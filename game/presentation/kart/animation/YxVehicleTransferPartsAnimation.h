// A model that changes its shape in steps when a pad boost and a gauge boost are active at the same
// time, and changes back at the next BOOST_OFF or at the finish. The parts of each step are named
// "...TRANS_1", "...TRANS_2_Left" and so on; one step is shown at a time.
#pragma once

#include "engine/object/SceneObject.h"

#include <map>

namespace game
{
class YxVehicleTransferPartsAnimation : public engine::Component
{
    COMPONENT(YxVehicleTransferPartsAnimation, engine::Component)

public:
    void InitPartsList();    // finds the parts of each step by name, and shows the first step
    void AddPartsToOrder(int order, engine::SceneObject& part);
    void SetBeginPosition();

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    enum Direction
    {
        Back = -1,
        Forth = 1
    };

    void EVENT_ANIM_PART_BOOST_ACTIVATE(bool isActive, engine::Handle<engine::SceneObject> car);
    void EVENT_ANIM_PART_BODY_ACTIVATE_ONCE();
    // Does nothing if the model is already changing in this direction.
    void ChangeShape(Direction direction);
    void StartChange(Direction direction);
    void Show(int position);
    engine::Routine Change(Direction direction);
    engine::Routine PlayOnce();

    // In seconds: the delay before the shape changes, the delay before it changes back, and the
    // duration of each change.
    float begin_post_delay_time = 0;
    float end_post_delay_time = 0;
    float transfer_time = 0.1f;

    std::map<int, std::vector<engine::Handle<engine::SceneObject>>> transfer_parts_list;
    int current_transform_position = 1;    // the step shown, counted from 1
    Direction m_Direction = Back;          // the direction of the latest change of shape
    engine::RoutineHandle m_ChangeRoutine;
};
}    // namespace game
