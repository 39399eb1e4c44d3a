/*
 * Loads the showroom's car from the equipped parts, from a full set of parts or from a body alone.
 * The ways to load end in the LoadModel that takes all parts, which creates the car, hands it to
 * the base class and then updates the parts, cockpit and touch box. The remembered parts also
 * decide whether a request is for a new car.
 */
#include "game/showroom/YxVehicleDisplayModel.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/render/Renderer.h"
#include "game/factory/DisplayModelLoader.h"
#include "game/player/YxInventory.h"
#include "game/presentation/kart/YxVehicleItemObjectContainer.h"

namespace game
{
DESCRIBE(YxVehicleDisplayModel)

static std::optional<int> EquippedPart(eRESOURCE_INDEX slot)
{
    const InvenItem item = YxInventory::Get().GetEquippedItem(slot);
    // An empty result means that nothing usable is equipped, which LoadEquippedModel takes as a
    // reason not to load.
    return item && item->ItemData() ? std::optional(item->ItemDataIndex()) : std::nullopt;
}

bool YxVehicleDisplayModel::LoadEquippedModel()
{
    const auto body = EquippedPart(eRESOURCE_INDEX::CAR);
    const auto spoiler = EquippedPart(eRESOURCE_INDEX::SPOILER);
    const auto wheel = EquippedPart(eRESOURCE_INDEX::TIRE);
    return body && spoiler && wheel && LoadModel({*body, *spoiler, *wheel, 0});
}

bool YxVehicleDisplayModel::LoadModel(int body)
{
    VehicleParts& parts = m_DisplayParts;
    // A part of 0 counts as not chosen yet. The equipped part is stored here even if the car then
    // fails to load.
    if (parts.Spoiler == 0)
        parts.Spoiler = EquippedPart(eRESOURCE_INDEX::SPOILER).value_or(0);
    if (parts.Wheel == 0)
        parts.Wheel = EquippedPart(eRESOURCE_INDEX::TIRE).value_or(0);
    return parts.Spoiler != 0 && parts.Wheel != 0 &&
           LoadModel({body, parts.Spoiler, parts.Wheel, parts.Paint});
}

bool YxVehicleDisplayModel::LoadModel(const VehicleParts& parts)
{
    if (parts.Body == m_DisplayParts.Body)
        return false;
    engine::SceneObject* const car = DisplayModelLoader::LoadDisplayVehicle(parts, &Object());
    if (!car || !SetModel(*car))
        return false;

    // Stored only after success, so a body that failed to load isn't taken for the one on display
    // and can be tried again.
    m_DisplayParts = parts;
    m_Animation->SetOnlyWhileSeen(true);
    m_Cockpit = car->FindBelow("CockpitRoot");
    CalculateModelBounds();
    return true;
}

// Fits the touch box around the body's meshes, in the local space of this component's object.
void YxVehicleDisplayModel::CalculateModelBounds()
{
    const auto* const body = DisplayModel()->GetInSubtree<YxVehicleItemObjectContainer>();
    if (!body)
        return;
    // Takes each mesh's bounds from mesh space to world space and on into the holder's space, so
    // the holder's own position and rotation don't affect the box.
    const glm::mat4 toHolder = glm::inverse(Object().WorldMatrix());
    engine::Box box;
    for (const auto* const part : body->Object().GetAllInSubtree<engine::MeshRenderer>())
        if (part->GetMesh())
            box.Grow(
                part->GetMesh()->Bounds().Transformed(toHolder * part->Object().WorldMatrix()));
    if (!box.IsEmpty())
        SetTouchBox(box.Centre(), box.Size());
}

void YxVehicleDisplayModel::ResetModel()
{
    Super::ResetModel();
    LoadEquippedModel();
}

void YxVehicleDisplayModel::DestroyLoadedModel()
{
    Super::DestroyLoadedModel();
    // Without this, LoadModel would take the destroyed body for the current one and refuse to load
    // it again.
    m_DisplayParts = {-1, -1, -1, -1};
}
}    // namespace game
