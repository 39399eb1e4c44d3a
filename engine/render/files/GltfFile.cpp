/*
 * Parses a .glb file with tinygltf and gives checked access to its numbers and images. Read loads
 * the bytes, verifies the binary chunk and lets the library parse them, while the two callbacks
 * above it supply neighbouring files and keep images compressed. Numbers and CompressedImage then
 * look up accessors and images in the parsed model and check the bounds of their data before they
 * touch it. The list of additions is separate: it is shared by all models and is filled through
 * AddToModels.
 */
#include "engine/render/files/GltfFile.h"

#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/ContentSource.h"

#include <tiny_gltf.h>

namespace engine
{
// Reads the images that a model refers to. They are next to the model, in a folder or a package.
static tinygltf::FsCallbacks FilesIn(std::string& folder)
{
    // The callbacks get the address of `folder`, not a copy, so the string must outlive the reader
    // that uses them. FileExists only judges the name. Whether the file is really there shows when
    // ReadWholeFile returns false.
    tinygltf::FsCallbacks files{};
    files.user_data = &folder;
    files.FileExists = [](const std::string& name, void*) { return IsSafeRelativePath(name); };
    files.ExpandFilePath = [](const std::string& name, void*) { return name; };
    files.ReadWholeFile =
        [](std::vector<unsigned char>* bytes, std::string*, const std::string& name, void* userData)
    {
        const auto file = ReadContentFile(*static_cast<const std::string*>(userData) + name);
        if (file)
            bytes->assign(file->begin(), file->end());
        return file.has_value();
    };
    return files;
}

// Keeps images compressed, as the library's decoder would read beyond the end of damaged ones.
// Images inside the model file aren't copied: GltfFile::CompressedImage checks their bounds, which
// the library doesn't.
static bool StoreCompressedImage(tinygltf::Image* gltfImage, int, std::string*, std::string*, int,
                                 int, const uint8_t* file, int size, void*)
{
    // An image from a separate file or a data URI is in a temporary buffer of the library, so it
    // must be copied here.
    if (gltfImage->bufferView < 0)
        gltfImage->image.assign(file, file + size);
    return true;
}

// Checks that the binary chunk fits into the file. The library's own check forgets the chunk's
// 8-byte header. A .glb file consists of a 12-byte header, a JSON chunk and the binary chunk.
static bool HasCompleteBinaryChunk(std::string_view file)
{
    const auto lengthAt = [&](size_t offset)
    {
        uint32_t length = 0;
        if (offset + sizeof length <= file.size())
            std::memcpy(&length, file.data() + offset, sizeof length);
        return size_t(length);
    };
    // 20 is the file header plus the 8-byte header of the JSON chunk, whose length is at offset
    // 12. With 100 bytes of JSON, the binary chunk starts at 120; if it has 40 bytes, the file
    // needs at least 168. A file that ends at 120 or earlier has no binary chunk to check and is
    // left to the library. The sums use size_t, so that a huge 32-bit length doesn't wrap.
    const size_t buffer = 20 + lengthAt(12);
    return buffer >= file.size() || buffer + 8 + lengthAt(buffer) <= file.size();
}

std::shared_ptr<const GltfFile> GltfFile::Read(const std::string& path)
{
    const auto model = std::make_shared<tinygltf::Model>();
    std::string error, warning;
    bool isRead = false;
    try
    {
        const std::string bytes = ReadContentFile(path).value_or("");
        // "cars/van.glb" gives "cars/". Without a slash, rfind returns npos, npos + 1 is 0, and
        // the folder is empty.
        std::string folder = path.substr(0, path.rfind('/') + 1);
        tinygltf::TinyGLTF reader;
        reader.SetFsCallbacks(FilesIn(folder));
        reader.SetImageLoader(&StoreCompressedImage, nullptr);
        if (HasCompleteBinaryChunk(bytes))
            isRead = reader.LoadBinaryFromMemory(model.get(), &error, &warning,
                                                 reinterpret_cast<const uint8_t*>(bytes.data()),
                                                 unsigned(bytes.size()));
        else
            error = "it is truncated";
    }
    catch (const std::exception& failure)
    {
        error = failure.what();
    }
    if (!isRead)
    {
        const std::string firstLine = error.substr(0, error.find('\n'));
        Warn(path + ": the model can't be read (" + firstLine + "), it isn't loaded");
        return nullptr;
    }
    const auto file = std::make_shared<GltfFile>();
    file->m_Path = path;
    file->m_Model = model;
    return file;
}

// Appends `count` entries that start `stride` bytes apart. Copies each number with memcpy, because
// the file doesn't guarantee that it is aligned for T.
template <class T>
static void Convert(const uint8_t* from, size_t stride, size_t count, size_t numbersPerEntry,
                    float scale, std::vector<float>& to)
{
    for (size_t i = 0; i < count; ++i)
        for (size_t each = 0; each < numbersPerEntry; ++each)
        {
            T number;
            std::memcpy(&number, from + i * stride + each * sizeof(T), sizeof(T));
            to.push_back(std::isfinite(float(number)) ? float(number) * scale : 0);
        }
}

std::vector<float> GltfFile::Numbers(int accessorIndex) const
{
    std::vector<float> numbers;
    if (accessorIndex < 0 || size_t(accessorIndex) >= m_Model->accessors.size())
        return numbers;
    const tinygltf::Accessor& accessor = m_Model->accessors[size_t(accessorIndex)];
    const auto numbersPerEntry = size_t(tinygltf::GetNumComponentsInType(uint32_t(accessor.type)));
    const auto size = size_t(tinygltf::GetComponentSizeInBytes(uint32_t(accessor.componentType)));
    if (accessor.bufferView < 0 || size_t(accessor.bufferView) >= m_Model->bufferViews.size())
    {
        // Without a buffer view, all values are 0. They take no space in the file, so its size
        // doesn't limit their number.
        constexpr size_t MaxDefaultValues = 1 << 20;
        numbers.resize(accessor.count <= MaxDefaultValues ? accessor.count * numbersPerEntry : 0);
        return numbers;
    }

    const tinygltf::BufferView& view = m_Model->bufferViews[size_t(accessor.bufferView)];
    const auto& bytes = m_Model->buffers.at(size_t(view.buffer)).data;
    const size_t stride = view.byteStride ? view.byteStride : numbersPerEntry * size;
    const size_t start = view.byteOffset + accessor.byteOffset;
    // The last entry needs only its own bytes, not a whole stride: 3 entries of 12 bytes with
    // stride 16 take 2 * 16 + 12 = 44 bytes. A count of 0 must be ruled out before 1 is
    // subtracted, and `start` must be compared before it is subtracted from the size, or the
    // unsigned results would wrap.
    if (accessor.count == 0 || accessor.count > bytes.size() || start > bytes.size() ||
        (accessor.count - 1) * stride + numbersPerEntry * size > bytes.size() - start)
        return numbers;

    const uint8_t* const from = bytes.data() + start;
    const auto convert = [&]<class T>(T)
    {
        // A normalised uint8_t of 255 becomes 1, and 51 becomes 0.2.
        const float scale = accessor.normalized ? 1.0f / float(std::numeric_limits<T>::max()) : 1;
        Convert<T>(from, stride, accessor.count, numbersPerEntry, scale, numbers);
    };
    numbers.reserve(accessor.count * numbersPerEntry);
    switch (accessor.componentType)
    {
    case TINYGLTF_COMPONENT_TYPE_BYTE:
        convert(int8_t());
        break;
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
        convert(uint8_t());
        break;
    case TINYGLTF_COMPONENT_TYPE_SHORT:
        convert(int16_t());
        break;
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
        convert(uint16_t());
        break;
    case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
        convert(uint32_t());
        break;
    // Ignores `normalized`, as dividing by the largest float would turn ordinary values into
    // almost 0. Component types without a case here give an empty result.
    case TINYGLTF_COMPONENT_TYPE_FLOAT:
        Convert<float>(from, stride, accessor.count, numbersPerEntry, 1, numbers);
        break;
    }
    return numbers;
}

std::string_view GltfFile::CompressedImage(int imageIndex) const
{
    // Throws if there is no such image, unlike Numbers, which returns nothing for a bad index. The
    // returned view points into the model, so it is valid only as long as the model is.
    const tinygltf::Image& gltfImage = m_Model->images.at(size_t(imageIndex));
    if (gltfImage.bufferView < 0)
        return {reinterpret_cast<const char*>(gltfImage.image.data()), gltfImage.image.size()};
    const tinygltf::BufferView& view = m_Model->bufferViews.at(size_t(gltfImage.bufferView));
    const auto& bytes = m_Model->buffers.at(size_t(view.buffer)).data;
    if (view.byteOffset > bytes.size() || view.byteLength > bytes.size() - view.byteOffset)
        return {};
    return {reinterpret_cast<const char*>(bytes.data()) + view.byteOffset, view.byteLength};
}

static std::vector<GltfFile::Addition>& KnownAdditions()
{
    // A local static is created on first use, so AddToModels also works from the static
    // initialisers of other source files, whatever their order.
    static std::vector<GltfFile::Addition> additions;
    return additions;
}

void GltfFile::AddToModels(Addition addition)
{
    KnownAdditions().push_back(addition);
}

const std::vector<GltfFile::Addition>& GltfFile::ModelAdditions()
{
    return KnownAdditions();
}
}    // namespace engine
