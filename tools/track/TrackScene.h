// The objects of a track's scene, with all that a race expects of them.
#pragma once

#include "engine/object/SceneObject.h"
#include "tools/track/Way.h"

#include <map>

namespace track
{
struct TrackScene
{
    std::unique_ptr<engine::SceneObject> root;
    // Objects that begin as a model or template, by its name.
    std::map<const engine::SceneObject*, std::string> models;
    // Further members of objects, as JSON: what the builder hands on without knowing it.
    std::map<const engine::SceneObject*, std::map<std::string, std::string>> members;

    void Set(const engine::SceneObject& object, const std::string& member, const std::string& text);
    void Set(const engine::SceneObject& object, const Settings& settings);
};

engine::SceneObject& AddNode(engine::SceneObject& parent, const std::string& name);
glm::vec3 Rounded(const glm::vec3& position);    // to centimetres
void Place(engine::SceneObject& object, const RoadFrame& frame, float beside, float height = 0);

// Complete without its models, which only add the picture. `name` is that of the track's files.
TrackScene BuildScene(const TrackPlan& plan, const RoadLine& line, const std::string& name);

// Two small scenes around that one, to look at it: a flight along the lap, and the view that
// becomes its picture.
TrackScene BuildFlight(const std::string& name);
TrackScene BuildView(const TrackPlan& plan, const RoadLine& line, const std::string& name);

// What a race with items adds to that scene.
TrackScene BuildItemBoxes(const TrackPlan& plan, const RoadLine& line, const std::string& name);
}    // namespace track
