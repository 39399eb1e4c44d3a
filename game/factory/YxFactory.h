// Puts karts and drivers together from the ids of their parts, and paints them. A kart is one
// skeleton of named nodes that body, spoiler and wheels are hung onto, so all parts can be mixed.
#pragma once

#include "engine/object/Template.h"
#include "game/context/GameMode.h"

#include <span>

namespace engine
{
class Renderer;
}

namespace game
{
class YxVehicleBase;

// The slots in the list of a driver's parts.
DESCRIBED_ENUM(DqCharacterPartsType, HAT, TOP, PANTS, GLOVES, SHOES, SKIN, EYE_COLOR, HAIR_COLOR,
               EYES, HAIR, MOUTH, FACE, END)

struct VehicleOptions
{
    bool useDefaultPaint = false;    // the car's list of parts names no paint
    bool IsGacha = false;            // out of a chest: spare tyres go only at the end of the frame
    bool isShown = true;             // else it only drives: no picture, effects or animation
    const engine::ClassInfo* component = nullptr;    // a kind of YxVehicleBase; none: a race car
};

class YxFactory
{
public:
    static constexpr int m_ConstDefaultBodyPartsIndex = 20000000;

    // What nearly every scene needs, so it is loaded ahead.
    static constexpr int ms_ListCachPreserveVehicle[] = {m_ConstDefaultBodyPartsIndex};
    static constexpr int ms_ListCachPreserveCharacter[] = {10199000, 10299000, 10399000};
    static void PreloadBoneResource();

    static std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, bool isPlayModel);
    static std::shared_ptr<engine::Template> LoadCharacterBone(int boneId, bool isPlayModel);

    // --- karts ---
    // Ids of body, spoiler, wheels, nothing and paint. One below 1 means no such part, but there is
    // always a body. None only without the skeleton; any other missing part is left out. The paint
    // is put on by SetVehiclePaints. Ghosts have no effects, display cars no animation either.
    static engine::SceneObject* CreateVehicle(std::span<const int> partIds, DqPlayerType playerType,
                                              const VehicleOptions& options = {});
    static engine::SceneObject* CreateVehicle(int bodyId, int spoilerId, int wheelId, int paintId,
                                              DqPlayerType playerType);
    // The model and its clips alone, for developers to look at.
    static engine::SceneObject* CreateVehicleTest(std::span<const int> partIds, bool isDisplayPath);

    // After so many karts, the assets that nothing uses any more are let go. Whoever else does so
    // puts the count back to 0.
    static constexpr int UNLOAD_UNUSED_ASSETS_CALL_VEHICLE_CREATE_COUNT = 20;
    static inline int ms_nVehicleCreateCount = 0;

    static engine::SceneObject* FindBodyObject_P(const engine::SceneObject& vehicle);
    static engine::SceneObject* FindSpolierObject_P(const engine::SceneObject& vehicle);

    // --- drivers ---
    // The driver of a race, or of a menu while no race runs. None if there is no such character.
    static engine::SceneObject* CreateCharacter(int topId, engine::SceneObject* parent = nullptr);
    // Of the parts only TOP and FACE count.
    static engine::SceneObject* CreateCharacter(std::span<const int> partIds,
                                                engine::SceneObject* parent = nullptr);
    static engine::SceneObject* CreateCharacterTest(std::span<const int> partIds, bool isDisplay);
    static DqCharacterPartsType ConvertPartIDToType(int id);

    // In a race, small parts are left out in the distance.
    static void AddLodGroup(const engine::SceneObject& target, DqCharacterPartsType part,
                            bool isDisplayMode);
    // Below this share of the picture's height it gives way to its coarser level, if it has one.
    static void SetLOD(const engine::SceneObject& object, float heightRatio);
    static void SetLOD(const engine::Renderer& renderer, float heightRatio);    // not particles

    // --- paint: one that is unknown changes nothing ---
    static void SetVehiclePaints(const engine::SceneObject& vehicle, int paintId,
                                 DqPlayerType playerType);    // all that is bodywork
    static void SetSwapPaint(int slot);    // the race car of a slot gets the paint for swaps
    // The spoiler alone. Paint 0 is the body's own, -1 leaves it as it is.
    static void SetVehiclePaint(const YxVehicleBase& vehicle, std::span<const int> partIds);
    static engine::Colour GetColor(int paintId);    // white for an unknown paint

    // The materials of an object and its children take the vehicle textures that are named like
    // their own. So does all else that shares them.
    static void ChangeMeshRendererMaterials(const engine::SceneObject* object);
    static void ChangeSkinedMeshRendererMaterials(const engine::SceneObject* object);
};
}    // namespace game
