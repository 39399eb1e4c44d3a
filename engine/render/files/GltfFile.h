// A glTF 2.0 file (.glb). Its x axis points left, so Direction and Rotation convert its values to
// the game's axes.
#pragma once

#include "engine/object/SceneObject.h"

#include <memory>
#include <string>
#include <vector>

namespace tinygltf
{
class Model;
}

namespace engine
{
class GltfFile
{
public:
    // Logs and returns null if the file is damaged.
    static std::shared_ptr<const GltfFile> Read(const std::string& path);

    const std::string& Path() const { return m_Path; }
    const tinygltf::Model& Model() const { return *m_Model; }    // to use it, include <tiny_gltf.h>

    // All numbers of an accessor as floats. Normalised integers are scaled to at most 1, and
    // non-finite numbers become 0. Empty if the accessor doesn't exist, or if its data extends past
    // the end of the file.
    std::vector<float> Numbers(int accessorIndex) const;

    // An image of the model, still compressed. Empty if its data extends past the end of the file.
    std::string_view CompressedImage(int imageIndex) const;

    // Convert values of the file to the game's axes. Direction also takes positions and
    // translations; Rotation takes x, y, z, w.
    static glm::vec3 Direction(const float* xyz) { return {-xyz[0], xyz[1], xyz[2]}; }
    static glm::quat Rotation(const float* xyzw)
    {
        return glm::quat(xyzw[3], xyzw[0], -xyzw[1], -xyzw[2]);
    }

    // Lets other parts of the engine add components, such as a clip player, to each model that is
    // read. `nodes` has the object of each node in the file, or null if there is none. `root` is
    // the template's root.
    using Addition = void (*)(const GltfFile& file, SceneObject& root,
                              const std::vector<SceneObject*>& nodes);
    static void AddToModels(Addition addition);
    static const std::vector<Addition>& ModelAdditions();

private:
    std::string m_Path;
    std::shared_ptr<const tinygltf::Model> m_Model;
};
}    // namespace engine
