// Reads .glb files as templates, with their nodes, meshes and materials.
#include "engine/base/Log.h"
#include "engine/object/Template.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/Renderer.h"
#include "engine/render/files/CompressedTexture.h"
#include "engine/render/files/GltfFile.h"
#include "engine/render/files/Jpeg.h"

#include <tiny_gltf.h>

namespace engine
{
namespace
{
// The low-detail version of X is called X_LOD1 and is next to or below it. It becomes a second
// renderer of X, and replaces the first one beyond LowDetailDistanceFactor times the size of X.
const std::string LowDetailSuffix = "_LOD1";
// The size is the diagonal of the mesh's bounds. A mesh of 3 x 4 x 12 has a diagonal of 13, so it
// is replaced beyond 156.
constexpr float LowDetailDistanceFactor = 12;

// glTF colours are linear, the game's are sRGB.
Colour FromLinear(const double* rgb, double alpha)
{
    // The power of a negative number would be NaN, hence the lower limit. Linear 0.5 becomes about
    // 0.73. Values above 1 stay above 1, and alpha isn't converted.
    const auto channel = [](double light)
    { return float(std::pow(std::max(light, 0.0), 1 / 2.2)); };
    return {channel(rgb[0]), channel(rgb[1]), channel(rgb[2]), float(alpha)};
}

// Builds the objects of one model in passes that depend on each other: first the tree of nodes,
// then the renderers, then the low-detail versions, and at last the additions of other parts of
// the engine. Meshes, materials and textures are read when a renderer first needs them and are
// shared through the maps below. Wrong indices and unsupported data throw, which ends the reading
// of the whole model; ReadModel catches that. An instance is meant for a single call of Read.
class ModelReader
{
public:
    explicit ModelReader(const GltfFile& file) : m_File(file), m_Model(file.Model()) {}

    std::unique_ptr<SceneObject> Read()
    {
        const std::string name = std::filesystem::path(m_File.Path()).stem().string();
        std::unique_ptr<SceneObject> root = SceneObject::CreateOriginal(name);
        // Has an entry for each node of the file, so that indices in the file can be used
        // directly. Entries stay null for nodes outside the scene, for low-detail nodes and for
        // what is below those.
        m_Nodes.resize(m_Model.nodes.size());
        // The library uses -1 if the file names no default scene; the first one is taken then. A
        // file without scenes makes at() throw.
        const size_t scene = size_t(std::max(m_Model.defaultScene, 0));
        for (const int node : m_Model.scenes.at(scene).nodes)
            ReadNode(size_t(node), *root);
        // A separate pass, because a skin can refer to joints that come later in the tree than the
        // mesh. All objects must exist before bones are looked up.
        for (size_t i = 0; i < m_Nodes.size(); ++i)
            if (m_Nodes[i] && m_Model.nodes[i].mesh >= 0)
                AddRenderer(m_Model.nodes[i], *m_Nodes[i]);
        // Needs the renderers of the pass above, as their meshes determine the distance.
        for (const auto& [nodeIndex, parent] : m_LowDetailNodes)
            AddLowDetailVersion(m_Model.nodes[nodeIndex], *parent);
        // `m_File` and `m_Nodes` are gone soon after Read returns, so an addition must copy what
        // it wants to keep.
        for (const GltfFile::Addition addition : GltfFile::ModelAdditions())
            addition(m_File, *root, m_Nodes);
        return root;
    }

private:
    void ReadNode(size_t index, SceneObject& parent)
    {
        const tinygltf::Node& node = m_Model.nodes.at(index);
        // Also stops cycles: the object is stored before its children are read, so a node that is
        // its own descendant is found here instead of recursing forever.
        if (m_Nodes[index])
            throw std::runtime_error("a node has two parents");
        if (node.name.ends_with(LowDetailSuffix))
        {
            // Gets no object of its own. Its transform and children are ignored, and its mesh is
            // later drawn with the transform of X.
            m_LowDetailNodes.emplace_back(index, &parent);
            return;
        }
        SceneObject& object = parent.AdoptOriginal(SceneObject::CreateOriginal(node.name));
        m_Nodes[index] = &object;
        SetTransform(node, object);
        for (const int child : node.children)
            ReadNode(size_t(child), object);
    }

    // Properties that the file leaves out are empty vectors, so the size checks keep the object's
    // defaults for them. A matrix is split into position, rotation and scale.
    static void SetTransform(const tinygltf::Node& node, SceneObject& object)
    {
        const auto numbers = [](const std::vector<double>& from)
        { return std::vector<float>(from.begin(), from.end()); };
        if (node.translation.size() == 3)
            object.SetLocalPosition(GltfFile::Direction(numbers(node.translation).data()));
        if (node.rotation.size() == 4)
            object.SetLocalRotation(GltfFile::Rotation(numbers(node.rotation).data()));
        // Needs no conversion, as a scale along x is the same when x is mirrored.
        if (node.scale.size() == 3)
            object.SetLocalScale({node.scale[0], node.scale[1], node.scale[2]});
        if (node.matrix.size() == 16)
        {
            const glm::mat4 matrix = ToGameAxes(numbers(node.matrix).data());
            glm::mat3 axes(matrix);
            glm::vec3 scale(glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2]));
            // A rotation can't mirror, so a negative determinant is moved into the scale. For a
            // matrix that scales x by -2, the lengths are 2, 1, 1 and the determinant is -2. The
            // scale becomes -2, 1, 1, and the division below leaves axes without a rotation.
            scale.x *= glm::determinant(axes) < 0 ? -1.0f : 1.0f;
            for (int i = 0; i < 3; ++i)
                axes[i] /= scale[i];
            object.SetLocalPosition(glm::vec3(matrix[3]));
            object.SetLocalRotation(glm::quat_cast(axes));
            object.SetLocalScale(scale);
        }
    }

    static glm::mat4 ToGameAxes(const float* columns)
    {
        glm::mat4 matrix;
        // Mirrors x both before and after the transform. Elements in either the x column or the x
        // row change their sign; the one in both changes it twice and stays. So columns[12], the x
        // translation, is negated, but columns[0] isn't.
        for (int i = 0; i < 16; ++i)
            matrix[i / 4][i % 4] = (i / 4 == 0) != (i % 4 == 0) ? -columns[i] : columns[i];
        return matrix;
    }

    // --- meshes ---

    MeshRenderer& AddRenderer(const tinygltf::Node& node, SceneObject& object)
    {
        const tinygltf::Mesh& mesh = m_Model.meshes.at(size_t(node.mesh));
        MeshRenderer& renderer =
            node.skin < 0 ? object.Add<MeshRenderer>() : object.Add<SkinnedRenderer>();
        // The skin is part of the key because its bone matrices are stored in the mesh. Two nodes
        // with the same mesh but different skins need separate copies.
        std::shared_ptr<Mesh>& known = m_Meshes[{node.mesh, node.skin}];
        if (!known)
            known = ReadMesh(mesh, node.skin);
        renderer.SetMesh(known);
        // One material for each primitive, in the same order as the parts that AddPrimitive
        // appends. Equal materials must not be merged here, or the parts would get the wrong ones.
        std::vector<std::shared_ptr<Material>> materials;
        for (const tinygltf::Primitive& primitive : mesh.primitives)
            materials.push_back(ReadMaterial(primitive.material));
        renderer.SetMaterials(std::move(materials));

        if (node.skin >= 0)
        {
            // Must keep the order of the joints, as the influences and toBones use the same
            // indices. A joint without an object gives an empty handle.
            std::vector<Handle<SceneObject>> bones;
            for (const int joint : m_Model.skins.at(size_t(node.skin)).joints)
                bones.emplace_back(m_Nodes.at(size_t(joint)));
            static_cast<SkinnedRenderer&>(renderer).SetBones(std::move(bones));
        }
        // Only the renderer is disabled. The object and a collider from the lines below remain.
        if (node.extras.Has("visible") && node.extras.Get("visible").GetNumberAsInt() == 0)
            renderer.SetEnabled(false);
        if (node.extras.Has("collider"))
        {
            const bool isConvex = node.extras.Get("collider").Get<std::string>() == "convex";
            isConvex ? object.Add<ConvexCollider>() : object.Add<MeshCollider>();
        }
        return renderer;
    }

    void AddLowDetailVersion(const tinygltf::Node& node, SceneObject& parent)
    {
        // "Wheel_LOD1" looks for "Wheel" below the parent first, and then accepts the parent
        // itself if that is its name. If neither has a renderer, the low-detail version is dropped
        // without a warning.
        const std::string name = node.name.substr(0, node.name.size() - LowDetailSuffix.size());
        SceneObject* const sibling = parent.FindPath(name);
        SceneObject* const near = !sibling && parent.Name() == name ? &parent : sibling;
        auto* const nearRenderer = near ? near->Get<MeshRenderer>() : nullptr;
        if (!nearRenderer || node.mesh < 0)
            return;
        const float distance =
            Length(nearRenderer->GetMesh()->Bounds().Size()) * LowDetailDistanceFactor;
        // Both ranges share the same limit, so that there is no distance at which X has no
        // renderer or is drawn twice.
        nearRenderer->SetDrawDistances(0, distance);
        AddRenderer(node, *near).SetDrawDistances(distance, Infinity);
    }

    // Merges all primitives into one mesh with one part each. If the mesh is used without a skin,
    // its influences are removed again, even if the file has some.
    std::shared_ptr<Mesh> ReadMesh(const tinygltf::Mesh& mesh, int skin)
    {
        MeshData data;
        for (const tinygltf::Primitive& primitive : mesh.primitives)
        {
            // -1 means that no mode was set, for which glTF prescribes triangles.
            if (primitive.mode != TINYGLTF_MODE_TRIANGLES && primitive.mode != -1)
                throw std::runtime_error("mesh " + mesh.name + " isn't a list of triangles");
            AddPrimitive(primitive, data);
        }
        if (skin >= 0)
        {
            const tinygltf::Skin& bones = m_Model.skins.at(size_t(skin));
            const std::vector<float> matrices = m_File.Numbers(bones.inverseBindMatrices);
            // Joints without a complete matrix of 16 numbers get the identity, so toBones always
            // has one entry per joint.
            for (size_t i = 0; i < bones.joints.size(); ++i)
                data.toBones.push_back(
                    matrices.size() >= (i + 1) * 16 ? ToGameAxes(&matrices[i * 16]) : glm::mat4(1));
            data.influences.resize(data.positions.size());
            // AddInfluences can't check this, as it doesn't know the skin. Unused slots have bone
            // 0, so a skin without joints fails here as soon as there is a vertex.
            for (const MeshData::Influence& influence : data.influences)
                for (int i = 0; i < 4; ++i)
                    if (influence.bones[i] >= data.toBones.size())
                        throw std::runtime_error("mesh " + mesh.name + " refers to a missing bone");
        }
        else
            data.influences.clear();
        const auto read = std::make_shared<Mesh>(std::move(data));
        read->SetName(mesh.name);
        return read;
    }

    // Appends the vertices and triangles of one primitive. The vertex arrays must all grow to the
    // same length, so missing attributes, and normals or uvs of the wrong length, are replaced by
    // defaults instead of being skipped.
    void AddPrimitive(const tinygltf::Primitive& primitive, MeshData& data)
    {
        const auto numbers = [&](const char* attribute)
        {
            const auto found = primitive.attributes.find(attribute);
            return found == primitive.attributes.end() ? std::vector<float>()
                                                       : m_File.Numbers(found->second);
        };
        const size_t before = data.positions.size();
        const std::vector<float> positions = numbers("POSITION");
        const size_t count = positions.size() / 3;
        const size_t all = before + count;
        for (size_t i = 0; i < count; ++i)
            data.positions.push_back(GltfFile::Direction(&positions[i * 3]));

        data.normals.resize(all, Up);
        if (const auto normals = numbers("NORMAL"); normals.size() == count * 3)
            for (size_t i = 0; i < count; ++i)
                data.normals[before + i] = GltfFile::Direction(&normals[i * 3]);

        data.uvs.resize(all);
        // The v axis of glTF starts at the top of the picture, but rows are stored from the
        // bottom. So 0.25 becomes 0.75.
        if (const auto uvs = numbers("TEXCOORD_0"); uvs.size() == count * 2)
            for (size_t i = 0; i < count; ++i)
                data.uvs[before + i] = {uvs[i * 2], 1 - uvs[i * 2 + 1]};

        data.colours.resize(all, PackedColour(255));
        const std::vector<float> colours = numbers("COLOR_0");
        // 3 for RGB and 4 for RGBA. It is 0 if there are no colours, and then the loop doesn't
        // run. Rounding down ensures that the loop doesn't read past the end if the lengths don't
        // match.
        const size_t channelsPerColour = count ? colours.size() / count : 0;
        for (size_t i = 0; i < count && channelsPerColour >= 3; ++i)
        {
            const float* const from = &colours[i * channelsPerColour];
            const double light[] = {from[0], from[1], from[2]};
            // Most vertices have the same colour as the previous one, and the conversion is slow.
            const bool isRepeated =
                i > 0 && std::equal(from, from + channelsPerColour, from - channelsPerColour);
            data.colours[before + i] =
                isRepeated ? data.colours[before + i - 1]
                           : Pack(FromLinear(light, channelsPerColour == 4 ? from[3] : 1));
        }
        AddInfluences(numbers("JOINTS_0"), numbers("WEIGHTS_0"), count, before, data);

        std::vector<float> indices = m_File.Numbers(primitive.indices);
        // Without indices, each three successive vertices form a triangle. If indices exist but
        // can't be read, the list stays empty and so does the part.
        if (primitive.indices < 0)
            for (size_t i = 0; i < count; ++i)
                indices.push_back(float(i));
        const auto first = uint32_t(data.triangles.size());
        // Leaves out an incomplete triangle at the end. For 4 earlier vertices, the indices 0, 1,
        // 2 are stored as 4, 6, 5.
        for (size_t i = 0; i + 2 < indices.size(); i += 3)
            for (const size_t corner : {i, i + 2, i + 1})    // reversed, as the model is mirrored
            {
                // Compares with this primitive's own count, before the offset is added. Otherwise
                // a wrong index could pick a vertex of another primitive.
                if (!(indices[corner] >= 0 && indices[corner] < float(count)))
                    throw std::runtime_error("a triangle refers to a missing vertex");
                data.triangles.push_back(uint32_t(before) + uint32_t(indices[corner]));
            }
        // Added even if it has no triangles, because the materials are matched to the parts by
        // position.
        data.parts.push_back({first, uint32_t(data.triangles.size()) - first});
    }

    // Converts weights to bytes that add up to exactly 255 for each vertex. Goes backwards, so
    // that the first bone gets what the other three leave: 0.5 and 0.5 become 127 and 128. If all
    // weights are 0, the first bone gets the full 255.
    static void AddInfluences(const std::vector<float>& bones, const std::vector<float>& weights,
                              size_t count, size_t before, MeshData& data)
    {
        data.influences.resize(before + count);
        if (bones.size() != count * 4 || weights.size() != count * 4)
            return;
        for (size_t i = 0; i < count; ++i)
        {
            MeshData::Influence& influence = data.influences[before + i];
            int left = 255;
            for (int each = 3; each >= 0; --each)
            {
                const size_t from = i * 4 + size_t(each);
                const float fraction = std::clamp(weights[from], 0.0f, 1.0f);
                // The limit `left` matters if the weights add up to more than 1; without it, the
                // remainder would become negative.
                const int weight = each ? std::min(int(fraction * 255 + 0.5f), left) : left;
                left -= weight;
                // A bone without weight isn't checked, as its index has no effect; it is stored as
                // 0. Bones above 255 wouldn't fit into the byte.
                if (weight && !(bones[from] >= 0 && bones[from] <= 255))
                    throw std::runtime_error("a vertex refers to a missing bone");
                influence.weights[each] = uint8_t(weight);
                influence.bones[each] = weight ? uint8_t(bones[from]) : uint8_t(0);
            }
        }
    }

    // --- materials ---

    std::shared_ptr<Material> ReadMaterial(int index)
    {
        if (index < 0 || size_t(index) >= m_Model.materials.size())
            return Material::Standard();
        // The renderers of this model share the material, so a change to it shows on all of them.
        std::shared_ptr<Material>& known = m_Materials[index];
        if (known)
            return known;
        const tinygltf::Material& source = m_Model.materials[size_t(index)];
        const tinygltf::PbrMetallicRoughness& surface = source.pbrMetallicRoughness;
        const bool isPaint = source.extras.Has("paint");
        // Unlit wins over everything else. Otherwise paint is always glossy, and other surfaces
        // are if their roughness is below 0.4: 0.3 gives "Gloss", 0.4 gives "Lit". Blending then
        // adds its suffix, as in "Gloss/Transparent". Other alpha modes, such as "MASK", are drawn
        // as opaque.
        std::string shader = "Lit";
        if (source.extensions.contains("KHR_materials_unlit"))
            shader = "Unlit";
        else if (isPaint || surface.roughnessFactor < 0.4)
            shader = "Gloss";
        if (source.alphaMode == "BLEND")
            shader += "/Transparent";

        known = std::make_shared<Material>(shader);
        known->SetName(source.name);
        known->SetPaint(isPaint);
        known->SetTwoSided(source.doubleSided);
        known->SetColour(FromLinear(surface.baseColorFactor.data(), surface.baseColorFactor.at(3)));
        known->SetColour("_Emission", FromLinear(source.emissiveFactor.data(), 1));
        known->SetFloat("_Shininess", 1 - float(surface.roughnessFactor));
        if (surface.baseColorTexture.index >= 0)
            known->SetTexture("_MainTex", ReadTexture(surface.baseColorTexture.index));
        return known;
    }

    std::shared_ptr<Texture> ReadTexture(int index)
    {
        std::shared_ptr<Texture>& known = m_Textures[index];
        if (known)
            return known;
        // Stored before anything can fail, so that a bad picture is remembered, too, and isn't
        // decoded and reported again for the next material.
        known = Texture::Missing();
        const int source = m_Model.textures.at(size_t(index)).source;
        if (source < 0)
            return known;
        const std::string_view file = m_File.CompressedImage(source);
        // Tried first, so that larger PNGs stay compressed. It returns null for JPEGs and small
        // PNGs, which are decoded right away. The bytes are copied because the texture outlives
        // the model file.
        if (const auto compressed = CompressedTexture::From(std::string(file), m_File.Path()))
            known = compressed;
        else if (const auto picture = ReadImage(file, m_File.Path()))
            known = picture;
        return known;
    }

    const GltfFile& m_File;
    const tinygltf::Model& m_Model;
    std::vector<SceneObject*> m_Nodes;
    // Low-detail nodes, each with its parent.
    std::vector<std::pair<size_t, SceneObject*>> m_LowDetailNodes;
    std::map<std::pair<int, int>, std::shared_ptr<Mesh>> m_Meshes;
    std::map<int, std::shared_ptr<Material>> m_Materials;
    std::map<int, std::shared_ptr<Texture>> m_Textures;
};

// A plain box for missing or damaged models, so that they are noticed.
std::unique_ptr<SceneObject> PlaceholderFor(const std::string& path)
{
    // Named after the file, as the root of a real model would be.
    std::unique_ptr<SceneObject> box =
        SceneObject::CreateOriginal(std::filesystem::path(path).stem().string());
    auto material = std::make_shared<Material>();
    material->SetTexture("_MainTex", Texture::Missing());
    auto& renderer = box->Add<MeshRenderer>();
    renderer.SetMesh(Mesh::Cube());
    renderer.SetMaterial(material);
    return box;
}

// Returns a box instead of null or an exception when a model can't be read. An empty path gives
// the box without a warning, and GltfFile::Read has already logged its own failures.
std::unique_ptr<SceneObject> ReadModel(const std::string& path)
{
    if (path.empty())
        return PlaceholderFor(path);
    const std::shared_ptr<const GltfFile> file = GltfFile::Read(path);
    if (!file)
        return PlaceholderFor(path);
    try
    {
        // `file` must stay alive during this call, since the reader holds only references to it.
        // If it throws, the unfinished objects are deleted along with their root.
        return ModelReader(*file).Read();
    }
    catch (const std::exception& error)
    {
        Warn(path + ": the model is damaged (" + error.what() + "), a box is shown instead");
        return PlaceholderFor(path);
    }
}

// The comma expression exists for its side effect: it registers ReadModel during static
// initialisation, so nothing has to call this file explicitly.
const bool s_IsRegistered = (Template::AddReader(".glb", &ReadModel), true);
}    // namespace
}    // namespace engine
