#include "game/ui/screens/ManagedUI.h"

#include "engine/widget/Widget.h"
#include "engine/widget/touch/ActionList.h"
#include "engine/widget/touch/TouchArea.h"

namespace game
{
namespace
{
// True if the object or one of its descendants has an enabled touch area that covers the whole
// screen. Every object on the way down to it must fill the screen, too.
bool CatchesTaps(const engine::SceneObject& object)
{
    const engine::Anchored* const box = engine::Anchored::Of(object);
    const bool coversScreen = !box || box->GetAnchors() == engine::Anchors::Fill() ||
                              (!object.Get<engine::Widget>() && !box->IsAnchored());
    if (!coversScreen)
        return false;
    const engine::TouchArea* const area = object.Get<engine::TouchArea>();
    return (area && area->IsEnabled()) ||
           std::ranges::any_of(object.Children(), [](const engine::SceneObject* child)
                               { return child->IsActive() && CatchesTaps(*child); });
}
}    // namespace

DESCRIBE(ManagedUI, m_LetsTapsThrough)

bool ManagedUI::HandleBackButton()
{
    DestroyUI();
    return true;
}

void ManagedUI::CheckContent(engine::FieldReader& file) const
{
    Super::CheckContent(file);
    engine::ActionList::RemoveUnresolved(Object(), file);
    if (!m_LetsTapsThrough && !CatchesTaps(Object()))
        file.ReportProblem("lets taps through: it needs a TouchArea, or m_LetsTapsThrough");
}
}    // namespace game
