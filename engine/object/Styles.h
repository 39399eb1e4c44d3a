// Colours and styles that templates share by name, from the file "Styles". Its top level only
// groups them:
//
//     { "colours": { "Ink": "#20244F" },
//       "texts": { "Plain": { "type": "Label", "m_Colour": "Ink" },
//                  "Small": { "style": "Plain", "m_FontSize": 18 } } }
//
// A colour's name works wherever a template takes a colour. A style is a partial node: see
// Template.h.
#pragma once

#include "engine/content/Asset.h"
#include "engine/reflect/Json.h"

#include <map>

namespace engine
{
class Styles : public Asset
{
public:
    static Json Find(std::string_view name);    // absent if there is no such style

    static const AssetKind& Kind();

private:
    static std::shared_ptr<Asset> Read(const std::string& path);

    std::map<std::string, Json, std::less<>> m_ByName;
};
}    // namespace engine
