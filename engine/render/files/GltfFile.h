// A glTF 2.0 file (.glb), and its values in the game's axes: glTF has x to the left.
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
    // None, after one line in the log, for a damaged file.
    static std::shared_ptr<const GltfFile> Read(const std::string& path);

    const std::string& Path() const { return m_Path; }
    const tinygltf::Model& Model() const { return *m_Model; }    // #include <tiny_gltf.h>

    // All numbers of an accessor, whatever it stores them as; normalised ones as shares of 1, and 0
    // for what is no finite number. Empty if it reaches beyond the file.
    std::vector<float> Numbers(int accessor) const;

    // The file of one of its pictures, still packed. Empty if it reaches beyond the model.
    std::string_view Picture(int image) const;

    // Turn values of the file into the game's: positions, translations and normals; rotations
    // (x, y, z, w).
    static glm::vec3 Direction(const float* xyz) { return {-xyz[0], xyz[1], xyz[2]}; }
    static glm::quat Rotation(const float* xyzw)
    {
        return glm::quat(xyzw[3], xyzw[0], -xyzw[1], -xyzw[2]);
    }

    // Other parts of the engine add to each model that is read what the picture doesn't need:
    // clips, colliders. `nodes` are the objects in the order of the file's nodes, none where a node
    // isn't part of the scene. `root` is what templates place.
    using Addition = void (*)(const GltfFile& file, SceneObject& root,
                              const std::vector<SceneObject*>& nodes);
    static void AddToModels(Addition addition);
    static const std::vector<Addition>& Additions();

private:
    std::string m_Path;
    std::shared_ptr<const tinygltf::Model> m_Model;
};
}    // namespace engine
