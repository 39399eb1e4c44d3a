// Assembles karts and drivers from part ids, and paints karts. A kart is a skeleton of named nodes
// to which body, spoiler and wheels are attached, so that all parts can be combined.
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

// The slots in a driver's list of parts.
DESCRIBED_ENUM(DqCharacterPartsType, HAT, TOP, PANTS, GLOVES, SHOES, SKIN, EYE_COLOR, HAIR_COLOR,
               EYES, HAIR, MOUTH, FACE, END)

struct VehicleOptions
{
    bool useDefaultPaint = false;    // if true, ignores the paint in the list of parts
    // Each wheel model has tyres for both sides of a kart. The superfluous ones are removed at once
    // or, if IsGacha is true, at the end of the frame.
    bool IsGacha = false;
    bool isShown = true;    // if false, adds no effects or animation
    // The class of the car component, derived from YxVehicleBase. Null selects
    // YxVehicleRemoteController.
    const engine::ClassInfo* component = nullptr;
};

class YxFactory
{
public:
    static constexpr int m_ConstDefaultBodyPartsIndex = 20000000;

    // The ids of the models that are preloaded, and that YxAssetManager::ClearPartsCached keeps.
    static constexpr int ms_ListCachPreserveVehicle[] = {m_ConstDefaultBodyPartsIndex};
    static constexpr int ms_ListCachPreserveCharacter[] = {10199000, 10299000, 10399000};
    static void PreloadBoneResource();

    static std::shared_ptr<engine::Template> LoadVehicleBone(int boneId, bool isPlayModel);
    static std::shared_ptr<engine::Template> LoadCharacterBone(int characterId, bool isPlayModel);

    // --- karts ---
    // `partIds` lists body, spoiler, wheels, an unused slot and paint. An id below 1 leaves the
    // part out, but a missing body is replaced with the default one. The paint isn't applied: call
    // SetVehiclePaints for that. Ghosts and display karts get no effects. On display karts, only
    // the spoiler is animated. Returns null if the skeleton can't be loaded.
    static engine::SceneObject* CreateVehicle(std::span<const int> partIds, DqPlayerType playerType,
                                              const VehicleOptions& options = {});
    static engine::SceneObject* CreateVehicle(int bodyId, int spoilerId, int wheelId, int paintId,
                                              DqPlayerType playerType);
    // Creates only the model with its animation, for developers to inspect.
    static engine::SceneObject* CreateVehicleTest(std::span<const int> partIds,
                                                  bool isDisplayModel);

    // When ms_nVehicleCreateCount exceeds this, the factory releases unused assets and resets the
    // count. hbPrefabLoadUtil::ClearCache does the same at any time.
    static constexpr int UNLOAD_UNUSED_ASSETS_CALL_VEHICLE_CREATE_COUNT = 20;
    static inline int ms_nVehicleCreateCount = 0;

    static engine::SceneObject* FindBodyObject_P(const engine::SceneObject& vehicle);
    static engine::SceneObject* FindSpolierObject_P(const engine::SceneObject& vehicle);

    // --- drivers ---
    // Creates a driver for the race, or for menus if no race is running. Null if there is no such
    // character.
    static engine::SceneObject* CreateCharacter(int topId, engine::SceneObject* parent = nullptr);
    // Only the parts TOP and FACE are used.
    static engine::SceneObject* CreateCharacter(std::span<const int> partIds,
                                                engine::SceneObject* parent = nullptr);
    static engine::SceneObject* CreateCharacterTest(std::span<const int> partIds, bool isDisplay);
    static DqCharacterPartsType ConvertPartIDToType(int id);

    // In races, reduces the part's detail or hides it once it is small on the screen.
    static void AddLodGroup(const engine::SceneObject& target, DqCharacterPartsType part,
                            bool isDisplayMode);
    // When the object takes up less than `heightRatio` of the screen height, it switches to its
    // coarser level of detail, or disappears if it has none.
    static void SetLOD(const engine::SceneObject& object, float heightRatio);
    // Ignores particle systems.
    static void SetLOD(const engine::Renderer& renderer, float heightRatio);

    // --- paint: unknown ids change nothing ---
    static void SetVehiclePaints(const engine::SceneObject& vehicle, int paintId,
                                 DqPlayerType playerType);    // paints all bodywork
    static void SetSwapPaint(int slot);    // paints the race car in this slot with a fixed paint
    // Paints only the spoiler. Paint 0 selects the body's own paint, and -1 changes nothing.
    static void SetVehiclePaint(const YxVehicleBase& vehicle, std::span<const int> partIds);
    static engine::Colour GetColor(int paintId);    // white for an unknown paint

    // Replace the main texture of each material on an object and its direct children with the
    // vehicle texture of the same name. The materials are shared, so everything else that uses them
    // changes, too.
    static void ChangeMeshRendererMaterials(const engine::SceneObject* object);
    static void ChangeSkinedMeshRendererMaterials(const engine::SceneObject* object);
};
}    // namespace game
