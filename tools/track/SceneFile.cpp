/*
 * Writes a tree of scene objects as JSON text, from the scene's root down through the children.
 * Each object starts with its own members, followed by its components and then its children.
 * Component fields are found through the engine's class information, so a new component type
 * usually needs no code here. Values that equal their defaults are left out, and references to
 * objects become paths of names below the root.
 */
#include "tools/track/SceneFile.h"

#include "engine/physics/MeshCollider.h"
#include "game/track/YxTrackSystem.h"

#include <cmath>

namespace track
{
namespace
{
using engine::Component;
using engine::Handle;
using engine::SceneObject;

std::string Quoted(std::string_view text)
{
    engine::JsonWriter json;
    json.Value(text);
    return json.Text();
}

class SceneWriter
{
public:
    SceneWriter(const TrackScene& scene, bool withTriangles)
        : m_Scene(scene), m_WritesTriangles(withTriangles)
    {
    }

    std::string Write(const SceneObject& node, const std::string& indent = "") const
    {
        std::string text = indent + "{ \"name\": " + Quoted(node.Name());
        if (const auto model = m_Scene.models.find(&node); model != m_Scene.models.end())
            text += ", \"template\": " + Quoted(model->second);
        if (node.Layer() != 0)
            text += ", \"layer\": " + std::to_string(node.Layer());
        // Position, rotation and scale are left out only if they match the defaults exactly, so
        // whatever reads the file has to assume zero, no rotation and one.
        if (node.LocalPosition() != glm::vec3(0))
            text += ", \"position\": " + Numbers(node.LocalPosition());
        if (node.LocalRotation() != engine::NoRotation)
            text += ", \"rotation\": " + Numbers(glm::round(node.LocalEuler() * 1000.0f) / 1000.0f);
        if (node.LocalScale() != glm::vec3(1))
            text += ", \"scale\": " + Numbers(node.LocalScale());
        // Only the name is quoted here. The value is inserted as it stands, so it must already be
        // valid JSON.
        if (const auto more = m_Scene.members.find(&node); more != m_Scene.members.end())
            for (const auto& [name, value] : more->second)
                text += ", " + Quoted(name) + ": " + value;
        std::vector<std::string> components;
        for (const Component* component : node.Components())
            components.push_back(indent + "    " + WriteComponent(*component));
        std::vector<std::string> children;
        for (const SceneObject* child : node.Children())
            children.push_back(Write(*child, indent + "  "));
        return text + List("components", components, indent) + List("children", children, indent) +
               " }";
    }

private:
    static std::string Numbers(const glm::vec3& vector)
    {
        engine::JsonWriter json;
        engine::WriteNumbers(json, &vector.x, 3);
        return json.Text();
    }

    static std::string List(const char* name, const std::vector<std::string>& items,
                            const std::string& indent)
    {
        std::string text;
        // The first item also writes the comma and the opening of the list, so the result can
        // directly follow an earlier member. Without items, nothing is written, not even an empty
        // list.
        for (const std::string& item : items)
            text += (text.empty() ? ",\n" + indent + "  " + Quoted(name) + ": [\n" : ",\n") + item;
        return items.empty() ? "" : text + " ]";
    }

    // Writes only fields that differ from those of a new component.
    std::string WriteComponent(const Component& component) const
    {
        std::string text = "{ \"type\": " + Quoted(component.Class().Name());
        // A new instance of the same class supplies the default values for the comparison below.
        const std::unique_ptr<engine::Thing> fresh = component.Class().Create();
        const bool areTrianglesInModel =
            !m_WritesTriangles && &component.Class() == &engine::MeshCollider::StaticClass();
        // Goes from the component's own class up through its bases, so inherited fields are
        // written after the class's own.
        for (const engine::ClassInfo* info = &component.Class(); info; info = info->Base())
            for (const engine::Field& field : info->Fields())
            {
                // The field is located from a pointer to the class that `info` describes, which
                // may be a base of the component's actual class. The cast only serves that lookup;
                // the value is just read.
                const void* const value =
                    field.locate(info->SelfPointerTo(const_cast<Component&>(component)));
                // A field that refers to something is written without comparing it to the default.
                // An unset reference gives an empty text and is treated like a plain value.
                std::string written = References(field.type->Get(value));
                if (written.empty())
                {
                    written = Text(field, value);
                    // Comparing the JSON texts works for all field types alike, without needing an
                    // equality test for each.
                    if (written == Text(field, field.locate(info->SelfPointerTo(*fresh))) ||
                        (field.name == "triangles" && areTrianglesInModel))
                        continue;
                }
                text += ", " + Quoted(field.name) + ": " + written;
            }
        return text + " }";
    }

    static std::string Text(const engine::Field& field, const void* value)
    {
        engine::JsonWriter json;
        field.type->Write(json, value);
        return json.Text();
    }

    // Paths of the objects that a field refers to; empty if it refers to none or isn't a reference.
    std::string References(const engine::Value& value) const
    {
        // Lists are matched by the type of their handles, so a list of another component type
        // needs its own case here to be written as paths.
        if (const auto list = value.Find<std::vector<Handle<game::YxRoadInfo>>>())
            return References(*list);
        if (const auto list = value.Find<std::vector<Handle<game::YxRoadPlane>>>())
            return References(*list);
        if (const auto list = value.Find<std::vector<Handle<game::YxRoadSidePlane>>>())
            return References(*list);
        if (const auto object = value.Find<Handle<SceneObject>>(); object && *object)
            return Quoted(PathOf(**object));
        if (const auto component = value.Find<Handle<Component>>(); component && *component)
            return Quoted(PathOf((*component)->Object()));
        return "";
    }
    template <class T> std::string References(const std::vector<Handle<T>>& list) const
    {
        std::string text;
        // Every handle in the list must be set, because each one is dereferenced for its object.
        for (const Handle<T>& each : list)
            text += (text.empty() ? "[" : ", ") + Quoted(PathOf(each->Object()));
        return list.empty() ? "" : text + "]";
    }

    // Climbs the parents until it reaches the root, whose own name is left out: "Road-001" inside
    // "Road" below the root becomes "Road/Road-001". The object must therefore be a descendant of
    // the root, not the root itself.
    std::string PathOf(const SceneObject& object) const
    {
        const SceneObject* const parent = object.Parent();
        return parent == m_Scene.root.get() ? object.Name() : PathOf(*parent) + "/" + object.Name();
    }

    // Kept by reference, so the scene must outlive the writer.
    const TrackScene& m_Scene;
    bool m_WritesTriangles;
};
}    // namespace

std::string WriteScene(const TrackScene& scene, bool withTriangles)
{
    return SceneWriter(scene, withTriangles).Write(*scene.root) + "\n";
}
}    // namespace track
