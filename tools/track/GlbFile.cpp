/*
 * Builds a glTF model in memory and saves it as one binary file. Vertex and index data all go into
 * a single buffer: Store appends the bytes and describes them with a view and an accessor, and
 * meshes refer to them by accessor index. Materials have to be added before the meshes that use
 * them, because Add takes their indices. Nothing reaches the disk until Write is called.
 */
#include "tools/track/GlbFile.h"

#include <tiny_gltf.h>

namespace track
{
GlbFile::GlbFile() : m_Model(std::make_unique<tinygltf::Model>())
{
    // The buffer and the scene made here are the ones that Store and AddNode reach with front(),
    // so both must exist before anything is added.
    m_Model->asset.version = "2.0";
    m_Model->buffers.emplace_back();
    m_Model->scenes.emplace_back();
    m_Model->defaultScene = 0;
}

// Defined here because destroying the unique_ptr needs the complete Model type, which the header
// only declares.
GlbFile::~GlbFile() = default;

int GlbFile::AddMaterial(const std::string& name, const std::string& textureFile)
{
    tinygltf::Image image;
    image.uri = textureFile;
    m_Model->images.push_back(image);
    tinygltf::Texture texture;
    texture.source = static_cast<int>(m_Model->images.size()) - 1;
    m_Model->textures.push_back(texture);
    tinygltf::Material material;
    material.name = name;
    // Each call adds exactly one image and one texture, so the two lists stay in step and the
    // image's index is also the texture's. Adding to only one of them elsewhere would break this.
    material.pbrMetallicRoughness.baseColorTexture.index = texture.source;
    // glTF's default is 1, which would make the surface look like bare metal.
    material.pbrMetallicRoughness.metallicFactor = 0;
    m_Model->materials.push_back(material);
    return static_cast<int>(m_Model->materials.size()) - 1;
}

// Appends values to the buffer and returns the index of their accessor.
template <class T>
int GlbFile::Store(const std::vector<T>& values, int type, int component, int target)
{
    std::vector<unsigned char>& buffer = m_Model->buffers.front().data;
    tinygltf::BufferView view;
    view.buffer = 0;
    // Must be read before the insertion below: 100 positions of 12 bytes fill bytes 0 to 1199, and
    // the next view starts at 1200. The types stored here consist of 4-byte components, so offsets
    // stay multiples of 4, as glTF requires.
    view.byteOffset = buffer.size();
    view.byteLength = values.size() * sizeof(T);
    view.target = target;
    const auto* const bytes = reinterpret_cast<const unsigned char*>(values.data());
    buffer.insert(buffer.end(), bytes, bytes + view.byteLength);
    m_Model->bufferViews.push_back(view);

    tinygltf::Accessor accessor;
    accessor.bufferView = static_cast<int>(m_Model->bufferViews.size()) - 1;
    accessor.componentType = component;
    accessor.count = values.size();
    accessor.type = type;
    m_Model->accessors.push_back(accessor);
    return static_cast<int>(m_Model->accessors.size()) - 1;
}

void GlbFile::Add(const std::string& name, const engine::MeshData& mesh,
                  const std::vector<int>& materials, bool isCollider, bool isHidden)
{
    // In glTF, x points left and v down, and triangles have the opposite winding.
    const auto mirrored = [](std::vector<glm::vec3> vectors)
    {
        for (glm::vec3& vector : vectors)
            vector.x = -vector.x;
        return vectors;
    };
    std::vector<glm::vec2> uvs = mesh.uvs;
    for (glm::vec2& uv : uvs)
        uv.y = 1 - uv.y;

    const auto storeFloats = [this](const auto& values, int type)
    { return Store(values, type, TINYGLTF_COMPONENT_TYPE_FLOAT, TINYGLTF_TARGET_ARRAY_BUFFER); };
    // Kept in a variable because the bounds must be those of the mirrored points: x from 2 to 5
    // becomes -5 to -2.
    const std::vector<glm::vec3> positions = mirrored(mesh.positions);
    const int positionsAccessor = storeFloats(positions, TINYGLTF_TYPE_VEC3);
    engine::Box box;
    for (const glm::vec3& position : positions)
        box.Grow(position);
    // glTF demands bounds for positions. back() is the positions' accessor only until the next
    // Store, so this must come before the normals are stored.
    m_Model->accessors.back().minValues = {box.low.x, box.low.y, box.low.z};
    m_Model->accessors.back().maxValues = {box.high.x, box.high.y, box.high.z};
    const int normalAccessor = storeFloats(mirrored(mesh.normals), TINYGLTF_TYPE_VEC3);
    const int uvAccessor = storeFloats(uvs, TINYGLTF_TYPE_VEC2);

    std::vector<engine::MeshData::Part> parts = mesh.parts;
    // A mesh without parts is stored as one part that spans all its indices. `first` and `count`
    // are measured in indices, not in triangles.
    if (parts.empty())
        parts.push_back({0, static_cast<uint32_t>(mesh.triangles.size())});
    tinygltf::Mesh stored;
    stored.name = name;
    for (size_t i = 0; i < parts.size(); ++i)
    {
        const auto begin = mesh.triangles.begin() + parts[i].first;
        std::vector<uint32_t> indices(begin, begin + parts[i].count);
        for (size_t first = 0; first + 2 < indices.size(); first += 3)
            std::swap(indices[first + 1], indices[first + 2]);
        tinygltf::Primitive primitive;
        // All parts share the same vertex accessors; only their indices are stored separately.
        primitive.attributes = {{"POSITION", positionsAccessor},
                                {"NORMAL", normalAccessor},
                                {"TEXCOORD_0", uvAccessor}};
        primitive.indices =
            Store(indices, TINYGLTF_TYPE_SCALAR, TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT,
                  TINYGLTF_TARGET_ELEMENT_ARRAY_BUFFER);
        // -1 means no material in tinygltf, so an empty `materials` leaves every part without one.
        primitive.material = i < materials.size() ? materials[i] : -1;
        primitive.mode = TINYGLTF_MODE_TRIANGLES;
        stored.primitives.push_back(primitive);
    }
    m_Model->meshes.push_back(stored);
    AddNode(name, isCollider, isHidden);
}

void GlbFile::AddNode(const std::string& name, bool isCollider, bool isHidden)
{
    tinygltf::Node node;
    node.name = name;
    // The node takes the mesh added last, so this may only be called after the mesh is in the
    // list.
    node.mesh = static_cast<int>(m_Model->meshes.size()) - 1;
    tinygltf::Value::Object extras;
    if (isCollider)
        extras["collider"] = tinygltf::Value(std::string("mesh"));
    if (isHidden)
        extras["visible"] = tinygltf::Value(0);
    if (!extras.empty())
        node.extras = tinygltf::Value(extras);
    m_Model->nodes.push_back(node);
    // A node that no scene lists, directly or through a parent, wouldn't be part of the scene.
    m_Model->scenes.front().nodes.push_back(static_cast<int>(m_Model->nodes.size()) - 1);
}

bool GlbFile::Write(const std::filesystem::path& file) const
{
    // This overload throws if the folder can't be created; a return value of false comes from the
    // writing itself.
    std::filesystem::create_directories(file.parent_path());
    // The flags in order: images stay separate files, the buffer is embedded, no pretty printing,
    // binary format.
    return tinygltf::TinyGLTF().WriteGltfSceneToFile(m_Model.get(), file.string(), false, true,
                                                     false, true);
}
}    // namespace track
