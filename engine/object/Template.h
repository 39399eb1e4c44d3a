// A stored tree of objects that the game instantiates. Scenes are templates, too: their objects are
// the children of the root.
//
//     { "name": "SpeedPad", "layer": 12, "position": [0, 0.1, 40],
//       "components": [ { "type": "BoxCollider", "size": [4, 1, 2], "trigger": true },
//                       { "type": "YxTriggerSpeedUp", "m_SpeedUpKMPerHour": 40,
//                         "m_ArrayActiveTarget": ["Arrow"] } ],
//       "children": [ { "name": "Arrow", "model": "Effects/pad" } ] }
//
// A node may have: name, layer, active, static, position, rotation (pitch, yaw, roll), scale,
// components, children, and `template` or `model`, the name of another template to start from. The
// node's other members then override that template: each component changes the first one of its
// type that isn't overridden yet, and each child the one of the same name. Components and children
// without a match are added, as are children with a template or model of their own.
//
// References are node paths below the file's root; "." is the root itself. A path may start at any
// node if that is unambiguous, so a unique name is enough.
//
// Layouts use short forms:
//
//     { "name": "Ok", "style": "Primary", "m_Size": [256, 88], "Caption": { "m_Text": "OK" } }
//
//   type      the node's main component, added before the others unless the template has one
//   style     one or more styles (Styles.h): partial nodes, overridden by the node's own members.
//             Their components come after the node's own.
//   a field   sets this field of the first component that has it
//   a node    changes a node below this one, which is found like a reference
//
// A position may leave out z, and a scale may be one number.
#pragma once

#include "engine/content/Asset.h"
#include "engine/object/World.h"

namespace engine
{
class Template : public Asset
{
public:
    explicit Template(std::unique_ptr<SceneObject> root) : m_Root(std::move(root)) {}

    const SceneObject& Root() const { return *m_Root; }

    static const AssetKind& Kind();

    // Reads a tree from another kind of file, such as a model. If the file is damaged, logs that
    // and returns a placeholder or null. For an empty path, returns the placeholder for missing
    // files, or null.
    using Reader = std::unique_ptr<SceneObject> (*)(const std::string& path);
    static void AddReader(const std::string& extension, Reader reader);

    // Reads a template from JSON text. `logLocation` is its name for log messages. Null if the text
    // isn't a JSON object.
    static std::shared_ptr<Template> FromText(std::string_view text, std::string_view logLocation);

private:
    std::unique_ptr<SceneObject> m_Root;
};
}    // namespace engine
