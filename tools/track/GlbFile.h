// Writes GLB models: named meshes in world coordinates.
#pragma once

#include "engine/render/Mesh.h"

#include <filesystem>

namespace tinygltf
{
class Model;
}

namespace track
{
class GlbFile
{
public:
    GlbFile();
    ~GlbFile();

    // Adds a material whose texture is an image file in the model's folder. Returns the material's
    // index, for use in Add.
    int AddMaterial(const std::string& name, const std::string& textureFile);

    // `materials` has one index per part, or is empty. A hidden mesh only serves as a collider.
    void Add(const std::string& name, const engine::MeshData& mesh,
             const std::vector<int>& materials, bool isCollider, bool isHidden = false);

    bool Write(const std::filesystem::path& file) const;

private:
    template <class T> int Store(const std::vector<T>& values, int type, int component, int target);
    void AddNode(const std::string& name, bool isCollider, bool isHidden);    // for the last mesh

    std::unique_ptr<tinygltf::Model> m_Model;
};
}    // namespace track
