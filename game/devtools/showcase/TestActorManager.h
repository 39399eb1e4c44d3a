// `./play --scene Showcase`: any kart and driver, as modelled for the showroom or for races, with
// their clips and vertex counts. Dragging sideways rotates them, dragging up moves the camera
// closer.
#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/widget/text/Label.h"
#include "game/context/YxRoomPlayer.h"

namespace game
{
class YxDragRotator;

// A row in the lists of kart parts, drivers and clips.
class TestActorUIContain : public engine::Component
{
    COMPONENT(TestActorUIContain, engine::Component)

public:
    void OnClick() { m_CallCreate(m_string); }

    std::string m_string;    // the row's key
    engine::Callback<const std::string&> m_CallCreate;
};

class TestActorManager : public engine::Component
{
    COMPONENT(TestActorManager, engine::Component)

public:
    using Node = engine::Handle<engine::SceneObject>;
    struct Column
    {
        RECORD(Column)

        // The first row's local position is set to this node's world position.
        Node anchor;
        Node parent;
        std::vector<Node> rows;
    };

    // --- called by the scene's buttons ---
    void IsDisplay();      // switches between showroom and race models
    void UnActiveCar();    // toggles between the kart with its driver and only the driver
    // Like UnActiveCar, but only takes effect with the next model.
    void IsUnActiveCar() { IsCarUnActive = !IsCarUnActive; }
    void ReLoad();    // recreates the models; called by IsDisplay, not by a button

    // --- called by the lists' rows ---
    // LoadVehicleAni expects a part's id, followed by one digit for its type.
    void LoadVehicleAni(const std::string& key);
    void LoadCharAni(const std::string& key);
    void PlayVehicleAni(const std::string& name);
    void PlayCharAni(const std::string& name);

protected:
    void OnStart() override;
    void Frame(float seconds) override;

private:
    using RowAction = void (TestActorManager::*)(const std::string&);

    void AddRow(Column& column, const std::string& text, const std::string& key, RowAction action);
    void ListClips(Column& column, const engine::ClipPlayer* clips, RowAction action);

    bool Create();
    bool InstantiatePlayer(const YxRoomPlayer& player);
    bool InstantiateCar(const YxRoomPlayer& player);
    bool InstantiateDriver(int topId);
    void SetVetxTris(const engine::SceneObject& model, engine::Label& label,
                     const std::string& caption) const;
    void SetActiveCar();
    void SetupChratacter();

    Node m_Camera;
    engine::Handle<YxDragRotator> m_YxDragRotator;
    Node m_TraCreateCarPos;
    Node m_TraCreateCharPos;
    Column m_PartColumn;
    Column m_DriverColumn;
    Column m_ListCarContain;                           // the kart's clips
    Column m_ListCharContain;                          // the driver's clips
    engine::Handle<engine::Label> m_UILabelContain;    // copied for each row
    engine::Handle<engine::Label> m_UILabelMeshVertexCountCar;
    engine::Handle<engine::Label> m_UILabelMeshTrisCountCar;
    engine::Handle<engine::Label> m_UILabelMeshVertexCountChar;
    engine::Handle<engine::Label> m_UILabelMeshTrisCountChar;
    engine::Handle<engine::Label> m_UILabelIsDisPlay;

    int m_CarID = 1;
    int m_CarSID = 1;    // the spoiler's id
    int m_CarWID = 1;    // the wheels' id
    int m_CharID = 1;
    bool IsCarUnActive = false;    // true: the kart is shown
    bool IsDisplayPath = true;     // true: the showroom's models; false: those for races
    float m_CameraFar = 5;

    engine::Handle<engine::ClipPlayer> m_VehicleAnimation;      // on the kart's root
    engine::Handle<engine::ClipPlayer> m_CharacterAnimation;    // on the driver's root
    glm::vec3 CameraOriginPos{0};
    // The pointer's y when the drag began or last moved the camera; null when not dragging.
    std::optional<float> LateMouesPos;
};
}    // namespace game
