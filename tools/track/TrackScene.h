// Builds a track's scenes: the track itself, a flight along it, its preview and its item boxes.
#pragma once

#include "engine/object/SceneObject.h"
#include "tools/track/TrackRoad.h"

#include <map>

namespace track
{
struct TrackScene
{
    std::unique_ptr<engine::SceneObject> root;
    // The name of the model or template that an object is based on.
    std::map<const engine::SceneObject*, std::string> models;
    // Additional members of each object in the scene file, as JSON text by name.
    std::map<const engine::SceneObject*, std::map<std::string, std::string>> members;

    void Set(const engine::SceneObject& object, const std::string& member, const std::string& text);
    void Set(const engine::SceneObject& object, const Settings& settings);
};

engine::SceneObject& AddNode(engine::SceneObject& parent, const std::string& name);
glm::vec3 Rounded(const glm::vec3& position);    // to whole centimetres
void Place(engine::SceneObject& object, const RoadFrame& frame, float beside, float height = 0);

// `name` is the base name of the track's files. The colliders contain their triangles, so the scene
// can be driven on without the models.
TrackScene BuildScene(const TrackPlan& plan, const RoadLine& line, const std::string& name);

// Two small scenes that show the track's scene: a flight along the lap, and the view used for its
// preview image.
TrackScene BuildCameraFlight(const std::string& name);
TrackScene BuildPreview(const TrackPlan& plan, const RoadLine& line, const std::string& name);

// The item boxes that a race with items adds to the track's scene.
TrackScene BuildItemBoxes(const TrackPlan& plan, const RoadLine& line, const std::string& name);
}    // namespace track
