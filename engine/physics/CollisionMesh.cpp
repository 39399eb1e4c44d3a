/*
 * Reads collision triangles from .glb files, with one part for each scene node that has a mesh.
 * ReadGlb lets tinygltf parse the file, then GlbReader walks the node tree, applies the transforms
 * and converts points and corners to the engine's mirrored x axis. Malformed data makes the reader
 * throw, which ReadGlb turns into a warning and a null asset. Get later joins the parts that share
 * a name.
 */
#include "engine/physics/CollisionMesh.h"

#include "engine/base/Log.h"

#include <tiny_gltf.h>

#include <glm/gtc/type_ptr.hpp>

namespace engine
{
DESCRIBE(Triangles, points, corners)

namespace
{
void Append(Triangles& all, const Triangles& more)
{
    // Corners are indices into their own list of points, so they shift by the points already
    // there: after 4 points, corner 0 becomes 4.
    const auto first = static_cast<uint32_t>(all.points.size());
    all.points.insert(all.points.end(), more.points.begin(), more.points.end());
    for (const uint32_t corner : more.corners)
        all.corners.push_back(first + corner);
}

class GlbReader
{
public:
    explicit GlbReader(const tinygltf::Model& file) : m_File(file) {}

    // Can be used once per reader, because the parts are moved out.
    std::vector<CollisionMesh::Part> Read()
    {
        // tinygltf gives -1 if the file names no default scene; the first one is then used. Meshes
        // that no node of the scene refers to are left out.
        if (!m_File.scenes.empty())
            for (const int root : m_File.scenes[std::max(m_File.defaultScene, 0)].nodes)
                ReadNode(m_File.nodes.at(root), glm::mat4(1));
        return std::move(m_Parts);
    }

private:
    static glm::mat4 PlaceOf(const tinygltf::Node& node)
    {
        // A node has either a complete matrix or separate translation, rotation and scale, which
        // combine so that scale applies first and translation last.
        if (node.matrix.size() == 16)
            return glm::make_mat4(node.matrix.data());
        glm::mat4 place(1);
        if (node.translation.size() == 3)
            place[3] = glm::vec4(glm::make_vec3(node.translation.data()), 1);
        if (node.rotation.size() == 4)
        {
            // glTF stores a quaternion as x, y, z, w, but the glm constructor takes w first.
            const std::vector<double>& r = node.rotation;
            place = place * glm::mat4(glm::mat4_cast(glm::dquat(r[3], r[0], r[1], r[2])));
        }
        // Scaling the columns equals multiplying by a scale matrix on the right, and leaves the
        // translation alone.
        for (int i = 0; i < 3 && node.scale.size() == 3; ++i)
            place[i] *= float(node.scale[i]);
        return place;
    }

    void ReadNode(const tinygltf::Node& node, const glm::mat4& above)
    {
        const glm::mat4 place = above * PlaceOf(node);
        if (node.mesh >= 0)
        {
            Triangles triangles;
            for (const tinygltf::Primitive& primitive : m_File.meshes.at(node.mesh).primitives)
                if (const auto positions = primitive.attributes.find("POSITION");
                    positions != primitive.attributes.end())
                    Append(triangles, ReadTriangles(positions->second, primitive.indices, place));
            // The mesh's primitives are merged into one part. A mesh used by two nodes gives two
            // parts, each with its own transform applied.
            m_Parts.push_back({node.name, std::move(triangles)});
        }
        for (const int child : node.children)
            ReadNode(m_File.nodes.at(child), place);
    }

    // glTF has x to the left: mirrored, the corners run the other way round.
    Triangles ReadTriangles(int positions, int indices, const glm::mat4& place) const
    {
        const tinygltf::Accessor& values = m_File.accessors.at(positions);
        // The bytes are copied straight into a glm::vec3 below, so no other format would be read
        // correctly.
        if (values.componentType != TINYGLTF_COMPONENT_TYPE_FLOAT ||
            values.type != TINYGLTF_TYPE_VEC3)
            throw std::invalid_argument("positions must be three floats");
        Triangles read;
        ForEach(positions,
                [&](const unsigned char* value, int)
                {
                    glm::vec3 point;
                    std::memcpy(&point, value, sizeof point);
                    point = glm::vec3(place * glm::vec4(point, 1));
                    read.points.emplace_back(-point.x, point.y, point.z);
                });
        if (indices >= 0)
            ForEach(indices,
                    [&](const unsigned char* value, int size)
                    {
                        // Indices may have 1, 2 or 4 bytes. Starting from zero keeps the upper
                        // bytes clear when fewer than four are copied.
                        uint32_t corner = 0;
                        std::memcpy(&corner, value, size);
                        read.corners.push_back(corner);
                    });
        else
            for (uint32_t i = 0; i < read.points.size(); ++i)
                read.corners.push_back(i);
        // Turns corners 0, 1, 2 into 0, 2, 1, so that each triangle still faces the same way after
        // mirroring. The condition also copes with an empty list, where subtracting from the size
        // would wrap round.
        for (size_t i = 0; i + 2 < read.corners.size(); i += 3)
            std::swap(read.corners[i + 1], read.corners[i + 2]);
        return read;
    }

    // Each value of an accessor, with the size of one component.
    template <class Function> void ForEach(int accessor, Function function) const
    {
        // The checked lookups throw for an index out of range, including the -1 of an accessor
        // without a buffer view.
        const tinygltf::Accessor& values = m_File.accessors.at(accessor);
        const tinygltf::BufferView& view = m_File.bufferViews.at(values.bufferView);
        const std::vector<unsigned char>& data = m_File.buffers.at(view.buffer).data;
        const int component = tinygltf::GetComponentSizeInBytes(values.componentType);
        const size_t stride = values.ByteStride(view);
        const size_t first = view.byteOffset + values.byteOffset;
        const size_t size = component * tinygltf::GetNumComponentsInType(values.type);
        // The last value needs only its own size, not a full stride: 10 values of 12 bytes at a
        // stride of 16 need 9 * 16 + 12 = 156 bytes. Testing the count first keeps count - 1 from
        // wrapping.
        if (values.count > 0 && first + (values.count - 1) * stride + size > data.size())
            throw std::out_of_range("its data is cut short");
        for (size_t i = 0; i < values.count; ++i)
            function(data.data() + first + i * stride, component);
    }

    // Not owned: the model must outlive the reader.
    const tinygltf::Model& m_File;
    std::vector<CollisionMesh::Part> m_Parts;
};

std::shared_ptr<Asset> ReadGlb(const std::string& path)
{
    tinygltf::TinyGLTF loader;
    // Reports success without decoding, since pictures don't matter for collision and must not
    // make the load fail.
    const auto passOverPicture = [](tinygltf::Image*, int, std::string*, std::string*, int, int,
                                    const unsigned char*, int, void*) { return true; };
    loader.SetImageLoader(passOverPicture, nullptr);
    tinygltf::Model file;
    std::string error, warning;
    try
    {
        if (loader.LoadBinaryFromFile(&file, &error, &warning, path))
            return std::make_shared<CollisionMesh>(GlbReader(file).Read());
    }
    catch (const std::exception& damage)
    {
        // Exceptions and failures reported by the loader end in the same warning.
        error = damage.what();
    }
    Warn(path + ": can't be read: " + error);
    return nullptr;
}
}    // namespace

// An empty name selects the whole mesh. A name that no part has gives no triangles, without a
// warning.
Triangles CollisionMesh::Get(std::string_view part) const
{
    Triangles all;
    for (const Part& each : m_Parts)
        if (part.empty() || each.name == part)
            Append(all, each.triangles);
    return all;
}

const AssetKind& CollisionMesh::Kind()
{
    static const AssetKind kind{"collision mesh", {".glb"}, &ReadGlb};
    return kind;
}
}    // namespace engine
