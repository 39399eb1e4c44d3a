/*
 * Turns an image into the vertices of a widget. Refresh settles the size once, from the template
 * or the image. Fill gets the image from the derived class through Part and the target rectangle
 * from ImageEdges, then mirrors or crops the image. After that it adds either the wedges of a
 * radial fill or a grid, for which Slice cuts each axis into spans.
 */
#include "engine/widget/picture/PictureWidget.h"

namespace engine
{
DESCRIBE(PictureWidget, m_Type, m_Flip, m_Proportions, m_FillDirection, m_FillAmount,
         m_IsFillInverted)

namespace
{
// Pictures are drawn as a grid, except for those with a radial fill. A span is a column or row of
// this grid: its ends, and the part of the image that it shows.
struct Span
{
    float from, to;
    float first = 0, last = 1;

    // Cuts position and image alike, so the image isn't squeezed: Part(0, 0.25) of a span from 0
    // to 200 ends at 50 and shows a quarter of the image.
    Span Part(float begin, float end) const
    {
        return {glm::mix(from, to, begin), glm::mix(from, to, end), glm::mix(first, last, begin),
                glm::mix(first, last, end)};
    }
};

void AddTiles(std::vector<Span>& spans, const Span& whole, float tileLength)
{
    constexpr float MaxTiles = 128;
    const float length = whole.to - whole.from;
    // Limits the number of tiles to about 128 and keeps the step positive, without which the loop
    // wouldn't end.
    const float step = std::max({tileLength, length / MaxTiles, 1.0f});
    for (float offset = 0; offset < length; offset += step)
    {
        const Span tile{whole.from + offset, whole.from + offset + step, whole.first, whole.last};
        // The last tile is cut off: a length of 250 with a step of 100 leaves 50, half a tile.
        spans.push_back(tile.Part(0, std::min((length - offset) / step, 1.0f)));
    }
}

std::vector<Span> Slice(const Span& whole, PictureType type, float naturalLength, glm::vec2 border)
{
    if (type == PictureType::Simple || type == PictureType::Filled)
        return {whole};
    // Taken before the border shrinks, so a narrow widget still shows the whole border, just
    // smaller. With a natural length of 48 and borders of 12, a width of 100 gives spans of 12, 76
    // and 12 that show 0 to 0.25, 0.25 to 0.75 and 0.75 to 1.
    const glm::vec2 fractions = border / naturalLength;
    const float middleLength = naturalLength - border.x - border.y;
    if (border.x + border.y > whole.to - whole.from)
        border *= (whole.to - whole.from) / (border.x + border.y);
    // Tiled drops the border's spans but keeps the fractions, so it repeats the middle of the
    // image.
    if (type == PictureType::Tiled)
        border = {0, 0};

    std::vector<Span> spans;
    const Span middle{whole.from + border.x, whole.to - border.y, fractions.x, 1 - fractions.y};
    spans.push_back({whole.from, middle.from, 0, middle.first});
    if (type == PictureType::Sliced)
        spans.push_back(middle);
    else
        AddTiles(spans, middle, middleLength);
    spans.push_back({middle.to, whole.to, middle.last, 1});
    std::erase_if(spans, [](const Span& span) { return span.to <= span.from; });
    return spans;
}

// Draws a fan around the middle, clockwise from the top.
void AddWedges(std::vector<Canvas::Vertex>& vertices, const Rect& rect, const Rect& uv,
               float amount, bool isInverted)
{
    const auto vertex = [&](const glm::vec2& fraction) {
        return Canvas::Vertex{PointOf(rect, fraction), PointOf(uv, fraction)};
    };
    const auto vertexOnEdge = [&](float degrees)
    {
        const float angle = glm::radians(isInverted ? -degrees : degrees);
        const glm::vec2 outward(std::sin(angle), std::cos(angle));
        // Stretches the direction until it meets the edge of the square: at 45 degrees, 0.71 /
        // 0.71 leads to the corner (1, 1).
        return vertex(0.5f + outward * 0.5f / std::max(std::abs(outward.x), std::abs(outward.y)));
    };
    const float end = 360 * amount;
    // Wedges end at the corners, as the edge is straight between them. An amount of 0.5 gives 0 to
    // 45, 45 to 135 and 135 to 180.
    for (float from = 0, to = 45; from < end; from = to, to += 90)
    {
        const Canvas::Vertex last = vertexOnEdge(std::min(to, end));
        // Vertices come in fours, so the triangle repeats its last one.
        vertices.insert(vertices.end(), {vertex({0.5f, 0.5f}), vertexOnEdge(from), last, last});
    }
}

void Mirror(PicturePart& part, Flip flip)
{
    if (flip == Flip::Horizontally || flip == Flip::Both)
    {
        // Starts at the far edge with a negative width: x 0.2 and width 0.3 become 0.5 and -0.3.
        part.uv.x += std::exchange(part.uv.width, -part.uv.width);
        std::swap(part.border.x, part.border.z);
    }
    if (flip == Flip::Vertically || flip == Flip::Both)
    {
        part.uv.y += std::exchange(part.uv.height, -part.uv.height);
        std::swap(part.border.y, part.border.w);
    }
}

bool HasArea(const PicturePart& part)
{
    return part.texture && part.size.x > 0 && part.size.y > 0;
}
}    // namespace

void PictureWidget::SetFillDirection(FillDirection direction, bool isInverted)
{
    Change(m_FillDirection, direction);
    Change(m_IsFillInverted, isInverted);
}

// Sizes that the template left at 0 are taken from the first image. Images without a border keep
// their proportions.
void PictureWidget::Refresh()
{
    if (m_IsSizeKnown)
        return;
    m_IsSizeKnown = m_Size.x > 0 && m_Size.y > 0;
    // Asks for no image if both sizes are given. If there is no image yet, the flag stays false
    // and the next refresh tries again.
    const PicturePart part = m_IsSizeKnown ? PicturePart() : Part();
    if (!HasArea(part))
        return;
    m_IsSizeKnown = true;
    const glm::vec2 scale = m_Size / part.size;
    const bool isScaled = m_Size != glm::vec2(0) && part.border == glm::vec4(0);
    // A width of 100 without a height, for an image of 200 by 50, gives a scale of 0.5 and thus a
    // height of 25.
    const glm::vec2 naturalSize =
        glm::round(part.size * (isScaled ? std::max(scale.x, scale.y) : 1));
    SetSize({m_Size.x > 0 ? m_Size.x : naturalSize.x, m_Size.y > 0 ? m_Size.y : naturalSize.y});
}

void PictureWidget::MakePixelPerfect()
{
    Widget::MakePixelPerfect();
    const PicturePart part = Part();
    const bool isUnsliced = m_Type == PictureType::Simple || m_Type == PictureType::Filled ||
                            part.border == glm::vec4(0);
    if (HasArea(part) && m_Type != PictureType::Tiled && isUnsliced)
        SetSize(glm::round(part.size));
}

Canvas::Look PictureWidget::LookOf(const PicturePart& part) const
{
    return {part.texture};
}

glm::vec4 PictureWidget::ImageEdges() const
{
    const PicturePart part = Part();
    Rect rect = LocalRect();
    if (m_Proportions == Proportions::Fit && HasArea(part))
    {
        const glm::vec2 room = SizeOf(rect) / part.size;
        rect = RectAround(CentreOf(rect), part.size * std::min(room.x, room.y));
    }
    // A bar that is nearly empty still shows both ends.
    const bool isSliced = m_Type == PictureType::Sliced || m_Type == PictureType::Advanced;
    const glm::vec4 border = isSliced ? part.border : glm::vec4(0);
    const glm::vec2 ends =
        glm::min(glm::vec2(border.x + border.z, border.y + border.w), SizeOf(rect));
    const Rect rectWithoutEnds{rect.x, rect.y, rect.width - ends.x, rect.height - ends.y};
    const glm::vec4& region = DrawRegion();
    // The region scales just the part between the ends: for a width of 200 with ends of 24, a
    // region up to 0.5 reaches 0.5 * 176 + 24 = 112.
    return {PointOf(rectWithoutEnds, {region.x, region.y}),
            PointOf(rectWithoutEnds, {region.z, region.w}) + ends};
}

void PictureWidget::Fill(WidgetShape& shape)
{
    PicturePart part = Part();
    const glm::vec4 sides = ImageEdges();
    const glm::vec4& region = DrawRegion();
    const Rect rect = RectBetween({sides.x, sides.y}, {sides.z, sides.w});
    const bool isFilled = m_Type == PictureType::Filled;
    // An empty region needs its own test, since ImageEdges leaves room for the ends even then.
    if (!HasArea(part) || rect.width <= 0 || rect.height <= 0 || region.z <= region.x ||
        region.w <= region.y || (isFilled && m_FillAmount <= 0))
        return;
    Mirror(part, m_Flip);
    if (m_Proportions == Proportions::Cover)
    {
        const glm::vec2 room = SizeOf(rect) / part.size;
        // An image of 100 by 100 in a rect of 200 by 100 keeps its full width and the middle half
        // of its height.
        part.uv = RectAround(CentreOf(part.uv), SizeOf(part.uv) * room / std::max(room.x, room.y));
    }
    std::vector<Canvas::Vertex>& vertices = shape.PartFor(LookOf(part)).vertices;
    if (isFilled && m_FillDirection == FillDirection::Radial)
    {
        AddWedges(vertices, rect, part.uv, m_FillAmount, m_IsFillInverted);
        return;
    }

    Span across{sides.x, sides.z}, upward{sides.y, sides.w};
    if (isFilled)
    {
        Span& cut = m_FillDirection == FillDirection::Horizontal ? across : upward;
        // An inverted fill keeps the far end: an amount of 0.25 leaves 0.75 to 1.
        cut = m_IsFillInverted ? cut.Part(1 - m_FillAmount, 1) : cut.Part(0, m_FillAmount);
    }
    const auto columns = Slice(across, m_Type, part.size.x, {part.border.x, part.border.z});
    const auto rows = Slice(upward, m_Type, part.size.y, {part.border.y, part.border.w});
    vertices.reserve(4 * columns.size() * rows.size());
    for (const Span& row : rows)
        for (const Span& column : columns)
        {
            const auto quad =
                Canvas::Quad(RectBetween({column.from, row.from}, {column.to, row.to}),
                             RectBetween(PointOf(part.uv, {column.first, row.first}),
                                         PointOf(part.uv, {column.last, row.last})));
            vertices.insert(vertices.end(), quad.begin(), quad.end());
        }
}
}    // namespace engine
