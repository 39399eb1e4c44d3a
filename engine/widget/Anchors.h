// Ties a widget's sides to those of another. In a template, "m_Anchors" is one of:
//
//     "Fill"                                   all of the parent
//     { "fill": 24 }                           with a margin, or [left, top, right, bottom]
//     "TopLeft"                                sticks there and keeps its size
//     { "stick": "TopLeft", "by": [24, 16] }   offset inward, or right and up from the middle
//     { "left": 24, "right": 24, "top": 96 }   margins of single sides
//     { "left": [1, -200], "to": "Title" }     relative and absolute part; a target
//     { "left": { "target": "Icon", "relative": 1, "absolute": 8 } }
#pragma once

#include "engine/object/SceneObject.h"

namespace engine
{
DESCRIBED_ENUM(Pivot, TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight)

// (0, 0) is the lower left corner, (1, 1) the upper right.
glm::vec2 RelativePositionOf(Pivot pivot);

// The edge is at the target's left or lower side + relative * the target's size + absolute.
struct Anchor
{
    bool isSet = false;
    float relative = 0;
    int absolute = 0;
    Handle<SceneObject> target;    // null: the parent, see Anchored::ParentRect

    bool operator==(const Anchor&) const = default;
};

// Left and right together determine the width, bottom and top the height. Otherwise, the size is
// kept.
struct Anchors
{
    Anchor left, right, bottom, top;
    Anchor middleX, middleY;

    static Anchors Fill(int margin = 0);
    static Anchors Stick(Pivot pivot, const glm::ivec2& inward = {0, 0});

    bool IsSet() const;
    bool operator==(const Anchors&) const = default;
};

template <> struct FieldTraits<Anchors>
{
    static bool Read(const Json& json, Anchors& field, FieldReader& reader);
    static void Write(JsonWriter& json, const Anchors& field);
    static void Copy(Anchors& to, const Anchors& from, const CopyMap& copies);
};
}    // namespace engine
