/*
 * Builds display karts and drivers by instantiating templates whose paths come from a folder, a
 * display type and a model name. For a kart, LoadDisplayVehicle creates the bone, lets
 * VehicleAssembly attach body, spoiler and wheels in that order, and strips animation and effects
 * along the way. Part and character ids are looked up in the CSV tables; an id without a model
 * yields a null template, and that part is left out.
 */
#include "game/factory/BuiltInDisplayModels.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/particles/ParticleSystem.h"
#include "game/core/GameConstants.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/VehicleAssembly.h"
#include "game/factory/YxFactory.h"
#include "game/presentation/kart/effects/YxNewEffect.h"

namespace game::BuiltInDisplayModels
{
using namespace GameConstants::Models;
using engine::SceneObject;
using engine::Search;
using engine::Template;

namespace
{
// Same order as the array in LoadVehicle: body, spoiler, wheel, 0, paint.
constexpr std::array s_DefaultVehicleParts{1, 1, 1, 0, 0};
constexpr int DefaultCharacter = 1;

std::shared_ptr<Template> Load(const std::string& folder, ModelDisplayType type,
                               const std::string& model)
{
    const char* const kind = type == ModelDisplayType::Simple ? "Play/Prefabs/" : DisplayModelPath;
    return engine::Content::Load<Template>(folder + kind + model);
}

std::shared_ptr<Template> LoadPart(eVehicleParts part, std::span<const int> partIds,
                                   ModelDisplayType type)
{
    const size_t slot = size_t(part);
    // A short list is allowed: with two ids, only parts whose enum value is 0 or 1 can get a
    // model, and the others return null.
    const std::string* const model =
        slot < partIds.size() ? YxCSVDataPool::Init().IfCarParts.GetValueModel(part, partIds[slot])
                              : nullptr;
    return model ? Load(VehicleModelPath, type, *model) : nullptr;
}
}    // namespace

std::shared_ptr<Template> LoadVehicleBone(int boneId, ModelDisplayType type)
{
    return Load(VehicleModelPath, type, "Bone" + std::to_string(boneId));
}

std::shared_ptr<Template> LoadCharacterBone(int characterId, ModelDisplayType type)
{
    const tagCharacter* const row = YxCSVDataPool::Init().IfCharacter.GetValue(characterId);
    return row ? Load(CharacterModelPath, type, row->s_Model) : nullptr;
}

SceneObject* LoadDisplayVehicle(std::span<const int> partIds, ModelDisplayType type)
{
    if (partIds.empty())
        partIds = s_DefaultVehicleParts;
    SceneObject* const bone = engine::Instantiate(LoadVehicleBone(DefaultVehicleBone, type));
    if (!bone)
        return nullptr;
    if (auto* const clips = bone->Get<engine::ClipPlayer>())
        clips->Destroy();

    VehicleAssembly kart(*bone);
    kart.AddBody(LoadPart(eVehicleParts::BODY, partIds, type));
    // Done before the spoiler and wheels are added, so it removes particle systems of the bone and
    // body only. Whole objects go here, whereas the loop over YxNewEffect below destroys just the
    // components.
    for (const auto* smoke : bone->GetAllInSubtree<engine::ParticleSystem>(Search::WithInactive))
        smoke->Object().Destroy();
    kart.AddSpoiler(LoadPart(eVehicleParts::SPOILER, partIds, type));
    kart.AddWheels(LoadPart(eVehicleParts::WHEEL, partIds, type), glm::vec3(1), false);
    for (YxNewEffect* const effect : bone->GetAllInSubtree<YxNewEffect>(Search::WithInactive))
        effect->Destroy();
    return bone;
}

SceneObject* LoadVehicle(int body, int spoiler, int wheel, int paint, ModelDisplayType type)
{
    // The temporary array lives until the call returns, so the span to it stays valid.
    return LoadDisplayVehicle(std::array{body, spoiler, wheel, 0, paint}, type);
}

SceneObject* LoadDisplayCharacter(std::span<const int> partIds, ModelDisplayType type)
{
    // A list too short to hold the TOP entry selects the default driver.
    constexpr size_t Top = size_t(DqCharacterPartsType::TOP);
    return LoadDisplayCharacter(partIds.size() > Top ? partIds[Top] : DefaultCharacter, type);
}

SceneObject* LoadDisplayCharacter(int characterId, ModelDisplayType type)
{
    SceneObject* const driver = engine::Instantiate(LoadCharacterBone(characterId, type));
    if (auto* const clips = driver ? driver->GetInSubtree<engine::ClipPlayer>() : nullptr)
        clips->Play("Stand");
    return driver;
}
}    // namespace game::BuiltInDisplayModels
