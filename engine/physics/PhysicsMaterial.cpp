/*
 * Describes the fields of a surface material and how to load it from JSON.
 */
#include "engine/physics/PhysicsMaterial.h"

#include "engine/content/ContentSource.h"

namespace engine
{
DESCRIBE(PhysicsMaterial, friction, bounce)

const AssetKind& PhysicsMaterial::Kind()
{
    static const AssetKind kind{
        "physics material",
        {".json"},
        [](const std::string& path) -> std::shared_ptr<Asset>
        {
            std::optional<PhysicsMaterial> material =
                ReadRecord<PhysicsMaterial>(ReadContentFile(path).value_or(""), path);
            // A file that gives no valid record yields null, not a material with default values.
            return material ? std::make_shared<PhysicsMaterial>(std::move(*material)) : nullptr;
        }};
    return kind;
}
}    // namespace engine
