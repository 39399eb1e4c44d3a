/*
 * Transforms a kart by showing one group of its parts at a time, like the pages of a flip book.
 * InitPartsList groups the objects by the number in their names, Show makes one group visible, and
 * Change steps through the groups in either direction. Messages and debug keys start a change
 * through StartChange, which stops the one before. The position is kept between changes, so a
 * reversal continues from the group that is visible.
 */
#include "game/presentation/kart/animation/YxVehicleTransferPartsAnimation.h"

#include "engine/base/Log.h"
#include "engine/base/Switch.h"
#include "engine/input/Input.h"
#include "game/presentation/kart/animation/PartEvents.h"

#include <charconv>

namespace game
{
DESCRIBE(YxVehicleTransferPartsAnimation, begin_post_delay_time, end_post_delay_time, transfer_time,
         PlayOnce)

namespace
{
constexpr std::string_view kNameTransferParts = "TRANS_";

engine::Switch
    s_TransformKeys("transform-keys",
                    "T transforms karts, Y changes them back, I finds their parts again");

// Reads the digits between the prefix and the next underscore: "WING_TRANS_2_L" gives 2, while
// "TRANS_2b" gives nothing. The name has to contain the prefix, because the result of find isn't
// tested.
std::optional<int> StepNumberFromName(std::string_view name)
{
    name.remove_prefix(name.find(kNameTransferParts) + kNameTransferParts.size());
    name = name.substr(0, name.find('_'));
    int order = 0;
    const auto [end, error] = std::from_chars(name.begin(), name.end(), order);
    return error == std::errc() && end == name.end() ? std::optional(order) : std::nullopt;
}
}    // namespace

void YxVehicleTransferPartsAnimation::OnStart()
{
    InitPartsList();
    MovePartsForBoost.Subscribe(*this,
                                &YxVehicleTransferPartsAnimation::EVENT_ANIM_PART_BOOST_ACTIVATE);
    PlayBodyAnimation.Subscribe(
        *this, &YxVehicleTransferPartsAnimation::EVENT_ANIM_PART_BODY_ACTIVATE_ONCE);
}

void YxVehicleTransferPartsAnimation::Frame(float seconds)
{
    if (!s_TransformKeys)
        return;
    const engine::Input& input = engine::Input::Get();
    if (input.WasPressed(engine::Key::I))
        InitPartsList();
    if (input.WasPressed(engine::Key::T))
        StartChange(Forth);
    if (input.WasPressed(engine::Key::Y))
        StartChange(Back);
}

// --- the parts ---

void YxVehicleTransferPartsAnimation::InitPartsList()
{
    transfer_parts_list.clear();
    for (engine::SceneObject* part : Object().FindAllBelowContaining(kNameTransferParts))
        if (const std::optional<int> order = StepNumberFromName(part->Name()))
            AddPartsToOrder(*order, *part);
    int expected = 1;
    // Groups 1, 2 and 4 cause a warning about TRANS_3, since `expected` has already moved on to 4.
    // The check stops at the first gap.
    for (const auto& [order, parts] : transfer_parts_list)
        if (order != expected++)
        {
            engine::WarnOnce(Object().Name() + " has no TRANS_" + std::to_string(expected - 1) +
                             ", this step is skipped");
            break;
        }
    SetBeginPosition();
}

void YxVehicleTransferPartsAnimation::AddPartsToOrder(int order, engine::SceneObject& part)
{
    transfer_parts_list[order].push_back(part);
}

void YxVehicleTransferPartsAnimation::SetBeginPosition()
{
    Show(1);
}

void YxVehicleTransferPartsAnimation::Show(int position)
{
    current_transform_position = position;
    int each = 0;
    for (const auto& [order, parts] : transfer_parts_list)
    {
        // Positions count the groups that exist, not the numbers in their names: with groups 1, 2
        // and 4, position 3 shows TRANS_4.
        ++each;
        for (const auto& part : parts)
            if (part)
                part->SetActive(each == position);
    }
}

// --- changing ---

void YxVehicleTransferPartsAnimation::EVENT_ANIM_PART_BOOST_ACTIVATE(
    bool isActive, engine::Handle<engine::SceneObject> car)
{
    // The message reaches the parts of other karts too, so those that aren't below the sending car
    // ignore it.
    if (car && Object().IsBelow(*car))
        ChangeShape(isActive ? Forth : Back);
}

void YxVehicleTransferPartsAnimation::EVENT_ANIM_PART_BODY_ACTIVATE_ONCE()
{
    // A repeated message starts the display over instead of running two at once.
    Stop(&YxVehicleTransferPartsAnimation::PlayOnce);
    Start(&YxVehicleTransferPartsAnimation::PlayOnce);
}

engine::Routine YxVehicleTransferPartsAnimation::PlayOnce()
{
    co_await engine::Seconds(0.25f);
    ChangeShape(Forth);
    co_await engine::Seconds(1);
    ChangeShape(Back);
}

void YxVehicleTransferPartsAnimation::ChangeShape(Direction direction)
{
    // Repeating a direction that is already under way would restart its delay, so it is ignored.
    // The keys call StartChange directly and do restart it.
    if (m_Direction != direction || !m_ChangeRoutine.IsRunning())
        StartChange(direction);
}

void YxVehicleTransferPartsAnimation::StartChange(Direction direction)
{
    m_Direction = direction;
    m_ChangeRoutine.Stop();
    m_ChangeRoutine = Run(Change(direction));
}

engine::Routine YxVehicleTransferPartsAnimation::Change(Direction direction)
{
    co_await engine::Seconds(direction == Forth ? begin_post_delay_time : end_post_delay_time);
    const int transfer_count = int(transfer_parts_list.size());
    // The current group is shown first and gets its own share of the time. With four groups and a
    // transfer_time of 1, going forth from position 1 takes four steps of 0.25 seconds. Without
    // groups the loop doesn't run, so there is no division by zero.
    for (int position = current_transform_position; position >= 1 && position <= transfer_count;
         position += direction)
    {
        Show(position);
        co_await engine::Seconds(transfer_time / float(transfer_count));
    }
}
}    // namespace game
