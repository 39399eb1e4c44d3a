/*
 * Converts anchors from and to JSON, and builds the usual combinations. A field is null, "Fill",
 * the name of a pivot, or an object handled by ReadObject, which starts from "stick" or "fill",
 * refines single sides and finally assigns the shared target "to". The table Sides links the JSON
 * names to the members for reading, writing and copying.
 */
#include "engine/widget/Anchors.h"

namespace engine
{
namespace
{
struct Side
{
    const char* name;
    Anchor Anchors::*anchor;
    float relative;
};
// ReadFill relies on the first four being in the order of its margins: left, top, right, bottom.
// The number is the relative position used if the JSON gives none.
constexpr Side Sides[] = {
    {"left", &Anchors::left, 0},          {"top", &Anchors::top, 1},
    {"right", &Anchors::right, 1},        {"bottom", &Anchors::bottom, 0},
    {"middleX", &Anchors::middleX, 0.5f}, {"middleY", &Anchors::middleY, 0.5f}};

// A positive margin points into the rectangle: 10 becomes +10 at the left or bottom, but -10 at
// the right or top. At a middle it moves right or up.
Anchor InwardAnchor(float relative, float margin)
{
    return {true, relative, ToInt(relative == 1 ? -margin : margin), {}};
}

// A single number is an inward margin, while pairs and objects give the offset with its sign as it
// is. For "right", 10 means {1, -10}, but [1, 10] lies 10 units outside.
bool ReadSide(const Json& json, float relative, Anchor& anchor, FieldReader& reader)
{
    glm::vec2 pair;
    if (json.IsNumber())
        anchor = InwardAnchor(relative, float(json.Number()));
    else if (ReadNumbers(json, &pair.x, 2))
        anchor = {true, pair.x, ToInt(pair.y), {}};
    else if (json.IsObject())
    {
        anchor = {true,
                  json.Has("relative") ? float(json["relative"].Number()) : relative,
                  ToInt(float(json["absolute"].Number())),
                  {}};
        if (json.Has("target"))
            return FieldTraits<Handle<SceneObject>>::Read(json["target"], anchor.target, reader);
    }
    else
        return false;
    return true;
}

bool ReadFill(const Json& json, Anchors& anchors)
{
    // A single number applies to all four sides; otherwise four numbers must replace it.
    glm::vec4 margins(float(json.Number()));
    if (!json.IsNumber() && !ReadNumbers(json, &margins.x, 4))
        return false;
    for (int i = 0; i < 4; ++i)
        anchors.*Sides[i].anchor = InwardAnchor(Sides[i].relative, margins[i]);
    return true;
}

bool ReadStuckAnchors(const Json& pivotName, const Json& by, Anchors& anchors)
{
    const std::optional<Pivot> pivot = ParseEnum<Pivot>(pivotName.Text());
    glm::vec2 inward(0);
    // Without "by", the offset stays 0.
    if (!pivot || (!by.IsAbsent() && !ReadNumbers(by, &inward.x, 2)))
        return false;
    anchors = Anchors::Stick(*pivot, {ToInt(inward.x), ToInt(inward.y)});
    return true;
}

bool ReadObject(const Json& json, Anchors& anchors, FieldReader& reader)
{
    // The order is fixed, whatever the order in the JSON: "stick" replaces all anchors, "fill"
    // then sets four sides, and single sides override both.
    if (json.Has("stick") && !ReadStuckAnchors(json["stick"], json["by"], anchors))
        return false;
    if (json.Has("fill") && !ReadFill(json["fill"], anchors))
        return false;
    for (const auto& [name, value] : json.Members())
    {
        const auto side =
            std::ranges::find_if(Sides, [&](const Side& each) { return name == each.name; });
        // An unknown name fails the whole field, so that a misspelt side is noticed.
        if (side == std::end(Sides) && name != "stick" && name != "by" && name != "fill" &&
            name != "to")
            return false;
        if (side != std::end(Sides) &&
            !ReadSide(value, side->relative, anchors.*side->anchor, reader))
            return false;
    }
    if (!json.Has("to"))
        return true;
    std::vector<Anchor*> followers;
    // A side with its own "target" keeps it. If "fill" is combined with a "top" that has one, only
    // left, right and bottom follow "to".
    for (const Side& side : Sides)
        if ((anchors.*side.anchor).isSet && !json[side.name].Has("target"))
            followers.push_back(&(anchors.*side.anchor));
    // The callback keeps pointers into `anchors`, so the field must stay at its address until the
    // name is resolved.
    reader.ResolveLater(json["to"].Text(),
                        [followers](Thing& found)
                        {
                            for (Anchor* anchor : followers)
                                anchor->target = dynamic_cast<SceneObject*>(&found);
                            return true;
                        });
    return true;
}
}    // namespace

// Expects pivots numbered row by row from the top left: 0 gives (0, 1), 5 gives (1, 0.5) and 8
// gives (1, 0).
glm::vec2 RelativePositionOf(Pivot pivot)
{
    return {float(int(pivot) % 3) / 2, 1 - float(int(pivot) / 3) / 2};
}

Anchors Anchors::Fill(int margin)
{
    // Each axis has its lower edge first, then its upper one, unlike the order in Sides.
    return {InwardAnchor(0, margin),
            InwardAnchor(1, margin),
            InwardAnchor(0, margin),
            InwardAnchor(1, margin),
            {},
            {}};
}

Anchors Anchors::Stick(Pivot pivot, const glm::ivec2& inward)
{
    // Sets one anchor per axis, so the size stays free. The top right pivot with {10, 5} gives
    // right -10 and top -5. The comparisons are exact because the values are 0, 0.5 or 1.
    const glm::vec2 relative = RelativePositionOf(pivot);
    Anchors anchors;
    (relative.x == 0   ? anchors.left
     : relative.x == 1 ? anchors.right
                       : anchors.middleX) = InwardAnchor(relative.x, inward.x);
    (relative.y == 0   ? anchors.bottom
     : relative.y == 1 ? anchors.top
                       : anchors.middleY) = InwardAnchor(relative.y, inward.y);
    return anchors;
}

bool Anchors::IsSet() const
{
    return left.isSet || right.isSet || bottom.isSet || top.isSet || middleX.isSet || middleY.isSet;
}

bool FieldTraits<Anchors>::Read(const Json& json, Anchors& field, FieldReader& reader)
{
    field = {};
    if (json.IsObject())
        return ReadObject(json, field, reader);
    if (json.Text() == "Fill")
        field = Anchors::Fill();
    // Null is valid and means no anchors. "Fill" has already set some, so only other values are
    // tried as a pivot name.
    return json.IsNull() || field.IsSet() || ReadStuckAnchors(json, {}, field);
}

void FieldTraits<Anchors>::Write(JsonWriter& json, const Anchors& field)
{
    json.BeginObject();
    // Written as a pair, which ReadSide takes back without changing the sign. Sides that aren't
    // set are left out.
    for (const Side& side : Sides)
        if (const Anchor& anchor = field.*side.anchor; anchor.isSet)
            FieldTraits<glm::vec2>::Write(json.Member(side.name),
                                          {anchor.relative, anchor.absolute});
    json.EndObject();
}

void FieldTraits<Anchors>::Copy(Anchors& to, const Anchors& from, const CopyMap& copies)
{
    // Copies the targets too; those that are set then go through the handle's own Copy, which
    // receives `copies`.
    to = from;
    for (const Side& side : Sides)
        if (const Handle<SceneObject>& target = (from.*side.anchor).target)
            FieldTraits<Handle<SceneObject>>::Copy((to.*side.anchor).target, target, copies);
}
}    // namespace engine
