// A stored tree of objects, to be copied into the game. Scenes are templates, too: what stands
// below the root.
//
//     { "name": "SpeedPad", "layer": 12, "position": [0, 0.1, 40],
//       "components": [ { "type": "BoxCollider", "size": [4, 1, 2], "trigger": true },
//                       { "type": "YxTriggerSpeedUp", "m_SpeedGain": 40, "m_Arrow": "Arrow" } ],
//       "children": [ { "name": "Arrow", "model": "Effects/pad" } ] }
//
// A node may have: name, layer, active, static, position, rotation (pitch, yaw, roll), scale,
// components, children, and `template` or `model`, the name of another template that it begins as.
// What stands beside that overrides: its components of the same type get the new fields (the first
// of several first), its children of the same name are changed in the same way, others are added.
// References are node paths below the file's root, which itself is written ".". A path may begin
// anywhere if that leaves no doubt: a node's name alone will do where it is unique.
//
// The short forms, of which layouts are made:
//
//     { "name": "Ok", "style": "Primary", "size": [256, 88], "Caption": { "text": "OK" } }
//
//   type      the node's main component: added before the others, unless it came with a template
//   style     one name or several of Styles.h: parts of a node, which its own members override.
//             Their components are added behind the node's own.
//   a field   of the first of the node's components that has it
//   a node    below this one, found like a reference: its object changes that node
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

    // Other files that hold trees, such as models. The reader gives none for a damaged file, after
    // a line in the log; for an empty path it gives what stands in for a missing one, or none.
    using Reader = std::unique_ptr<SceneObject> (*)(const std::string& path);
    static void AddReader(const std::string& extension, Reader reader);

    // From a text in place of a file, for tests and tools.
    static std::shared_ptr<Template> FromText(std::string_view text, std::string_view place);

private:
    std::unique_ptr<SceneObject> m_Root;
};
}    // namespace engine
