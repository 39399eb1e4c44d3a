/*
 * Builds karts from a list of part ids and loads the models they consist of. CreateVehicle
 * instantiates the skeleton, completes the ids and lets a VehicleAssembly attach body, spoiler and
 * wheels in that order. Only then does it add the car component, followed by visuals, effects and
 * animation. CreateVehicleTest takes the same path without a car component. Both end by raising a
 * shared counter that now and then triggers a release of unused assets.
 */
#include "game/factory/YxFactory.h"

#include "game/assets/ResourceLoader.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/core/GameConstants.h"
#include "game/core/device/Folders.h"
#include "game/core/logs/YxLog.h"
#include "game/data/YxCSVDataPool.h"
#include "game/factory/VehicleAssembly.h"
#include "game/presentation/kart/animation/YxVehicleAnimation.h"
#include "game/vehicle/YxVehicleRemoteController.h"

using namespace engine;

namespace game
{
namespace
{
// The root must end with a slash, as the folder is appended directly. A driver for races is loaded
// from "Actors/Characters/Play/Prefabs/" plus the model's name, one for menus from
// "Actors/Characters/DisPlay/Prefabs/".
std::shared_ptr<Template> LoadModel(const std::string& root, bool isPlayModel,
                                    const std::string& name)
{
    return ResourceLoader::Load<Template>(root + (isPlayModel ? "Play" : "DisPlay") + "/Prefabs/" +
                                              name,
                                          GameConstants::Models::PlayModelBundleID);
}

// Returns an id for each slot. A missing or unknown body is replaced with the default one.
std::vector<int> CompletePartIds(std::span<const int> partIds)
{
    std::vector<int> ids(partIds.begin(), partIds.end());
    // Pads a short list with zeros, which LoadPart treats as "no part", and cuts a longer one.
    // This must happen before the reference to the body's id is taken, because resizing can move
    // the elements.
    ids.resize(size_t(eVehicleParts::END));
    int& body = ids[size_t(eVehicleParts::BODY)];
    if (body <= 0 || !YxCSVDataPool::Init().IfCarParts.GetValue(eVehicleParts::BODY, body))
        body = YxFactory::m_ConstDefaultBodyPartsIndex;
    return ids;
}

std::shared_ptr<Template> LoadPart(eVehicleParts part, const std::vector<int>& ids,
                                   bool isPlayModel)
{
    // An id below 1 skips the table, and an id that the table doesn't know also gives a null
    // model. The kart is then built without this part.
    const int id = ids[size_t(part)];
    const std::string* const model =
        id < 1 ? nullptr : YxCSVDataPool::Init().IfCarParts.GetValueModel(part, id);
    return model ? LoadModel(GetModelPathForLocale(), isPlayModel, *model) : nullptr;
}

// The skeleton doesn't depend on the chosen body: every kart starts from "Bone20000000".
SceneObject* CreateVehicleBone(bool isPlayModel)
{
    YxLog::Normal(YxLog::E_Category::Cars, "CreateVehicle");
    return Instantiate(
        YxFactory::LoadVehicleBone(YxFactory::m_ConstDefaultBodyPartsIndex, isPlayModel));
}

bool HasEffects(DqPlayerType type)
{
    return type == DqPlayerType::LOCAL || type == DqPlayerType::REMOTE || type == DqPlayerType::AI;
}

void CountVehicle()
{
    // With a limit of 20, the 21st kart since the last reset triggers the release and sets the
    // count back to 0.
    if (++YxFactory::ms_nVehicleCreateCount <=
        YxFactory::UNLOAD_UNUSED_ASSETS_CALL_VEHICLE_CREATE_COUNT)
        return;
    YxFactory::ms_nVehicleCreateCount = 0;
    Content::ReleaseUnused();
}
}    // namespace

// --- templates ---

std::shared_ptr<Template> YxFactory::LoadVehicleBone(int boneId, bool isPlayModel)
{
    return LoadModel(GetModelPathForLocale(), isPlayModel, "Bone" + std::to_string(boneId));
}

std::shared_ptr<Template> YxFactory::LoadCharacterBone(int characterId, bool isPlayModel)
{
    const tagCharacter* const character = YxCSVDataPool::Init().IfCharacter.GetValue(characterId);
    return character ? LoadModel("Actors/Characters/", isPlayModel, character->s_Model) : nullptr;
}

// The assignment runs during static initialisation. The counter is handed over by address, so that
// YxAssetManager works on the same count as CountVehicle.
[[maybe_unused]] static const auto& s_FactoryRegistration = YxAssetManager::Factory = {
    YxFactory::ms_ListCachPreserveVehicle, YxFactory::ms_ListCachPreserveCharacter,
    &YxFactory::PreloadBoneResource, &YxFactory::ms_nVehicleCreateCount};

void YxFactory::PreloadBoneResource()
{
    // Loads both versions of each model, which makes 2 kart skeletons and 6 driver skeletons. The
    // results aren't stored here.
    for (const int id : ms_ListCachPreserveVehicle)
        for (const bool isPlayModel : {true, false})
            LoadVehicleBone(id, isPlayModel);
    for (const int id : ms_ListCachPreserveCharacter)
        for (const bool isPlayModel : {true, false})
            LoadCharacterBone(id, isPlayModel);
}

// --- karts ---

SceneObject* YxFactory::CreateVehicle(std::span<const int> partIds, DqPlayerType playerType,
                                      const VehicleOptions& options)
{
    // All types other than DISPLAY, including ghosts, use the models for races.
    const bool isPlayModel = playerType != DqPlayerType::DISPLAY;
    SceneObject* const bone = CreateVehicleBone(isPlayModel);
    if (!bone)
        return nullptr;
    std::vector<int> ids = CompletePartIds(partIds);
    // SetVehiclePaint takes paint 0 as the body's own paint, so the stored list below stays
    // consistent with this option.
    if (options.useDefaultPaint)
        ids[size_t(eVehicleParts::PAINT)] = 0;

    VehicleAssembly kart(*bone);
    kart.AddBody(LoadPart(eVehicleParts::BODY, ids, isPlayModel));
    if (!isPlayModel)
        kart.SwitchOffBodyEffects();
    kart.AddSpoiler(LoadPart(eVehicleParts::SPOILER, ids, isPlayModel));
    kart.AddWheels(LoadPart(eVehicleParts::WHEEL, ids, isPlayModel), glm::vec3(1), options.IsGacha);
    if (!isPlayModel)
        kart.SwitchOffWheelEffects();

    // The car component is added only now, because it looks for the nodes of the finished model.
    if (playerType >= DqPlayerType::DISPLAY && playerType < DqPlayerType::END)
        bone->Add(options.component ? *options.component
                                    : YxVehicleRemoteController::StaticClass());
    // Null if the player type is out of range and the skeleton has no such component itself. The
    // kart then gets no visuals or effects, but can still be animated.
    YxVehicleBase* const car = bone->Get<YxVehicleBase>();
    if (car)
    {
        car->m_PlayerType = playerType;
        // Stores the completed ids, so a replaced body appears here with the default id and not
        // with the one that the caller passed.
        car->m_ArrayParts = ids;
    }
    if (car && options.isShown)
    {
        VehicleVisuals& visuals = kart.AddVisuals();
        if (HasEffects(playerType))
            kart.AddEffects(visuals);
    }
    if (options.isShown)
        kart.AddPartAnimators(isPlayModel);
    if (options.isShown && isPlayModel)
        bone->Add<YxVehicleAnimation>();
    CountVehicle();
    return bone;
}

SceneObject* YxFactory::CreateVehicle(int bodyId, int spoilerId, int wheelId, int paintId,
                                      DqPlayerType playerType)
{
    // The 0 fills the unused slot and keeps the paint at index 4, where the list of parts expects
    // it.
    return CreateVehicle(std::array{bodyId, spoilerId, wheelId, 0, paintId}, playerType);
}

SceneObject* YxFactory::CreateVehicleTest(std::span<const int> partIds, bool isDisplayModel)
{
    constexpr int BodyWithTestWheels = 20021001;
    SceneObject* const bone = CreateVehicleBone(!isDisplayModel);
    if (!bone)
        return nullptr;
    const std::vector<int> ids = CompletePartIds(partIds);
    // The size of the wheels comes from this fixed body's record, whatever body is shown.
    const tagWheelRadiusInfo wheels =
        YxCSVDataPool::Init().IfWheelRadiusInfo.TryGetData(BodyWithTestWheels);

    VehicleAssembly kart(*bone);
    kart.AddBody(LoadPart(eVehicleParts::BODY, ids, !isDisplayModel));
    // Must come between AddBody and AddSpoiler: from here on, the nodes for spoiler and wheels are
    // found by name, not through the body's container.
    kart.ForgetBodyContainer();
    kart.AddSpoiler(LoadPart(eVehicleParts::SPOILER, ids, !isDisplayModel));
    kart.AddWheels(LoadPart(eVehicleParts::WHEEL, ids, !isDisplayModel),
                   {wheels.m_Width, wheels.m_Ratio, wheels.m_Ratio}, false);
    kart.SwitchOffWheelEffects();
    kart.AddPartAnimators(!isDisplayModel);
    bone->Add<YxVehicleAnimation>();
    CountVehicle();
    return bone;
}

SceneObject* YxFactory::FindBodyObject_P(const SceneObject& vehicle)
{
    return vehicle.FindBelowContaining("_P_BB");
}

SceneObject* YxFactory::FindSpolierObject_P(const SceneObject& vehicle)
{
    return vehicle.FindBelowContaining("M_Spoiler");
}
}    // namespace game
