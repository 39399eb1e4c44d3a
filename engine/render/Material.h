// How a surface looks: a shader and named values.
//
// Files (.material) are JSON: { "shader": "Additive", "_Color": "#FFC93A", "_MainTex":
// "Effects/smoke", "_MainTex_ST": [1, 1, 0, 0], "keywords": [] }. Beside these:
//
//   "_EnvTimer": 0, "_EnvScroll_ST": [u, v, 0, 0]    the texture moves that far for each count
//   "lightFrom": "name"    a global vector is the direction in which its sun shines
//   "queue": 3001          see Queue
#pragma once

#include "engine/math/Math.h"
#include "engine/render/Texture.h"

#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace engine
{
enum class ShaderKind
{
    Lit,       // sun, sky and haze, worked out for each corner
    Gloss,     // the same for each pixel, with highlights: car paint
    Mirror,    // gloss that shows the picture "_ReflectTex" all around, with "_REFLECTTEX_ON"
    Unlit,
    Water    // ripples run over it by themselves; "_MainTex" lies flat on the world, one to a metre
};

enum class Blending
{
    Opaque,
    Alpha,
    Additive,
    Multiply,
    Premultiplied    // alpha, which the colours hold already
};

// What the device reads: the named values that the shaders know, found once.
struct MaterialLook
{
    ShaderKind shader = ShaderKind::Lit;
    Blending blending = Blending::Opaque;
    bool isTwoSided = false;
    bool isFading = false;    // a solid thing that is seen through: it still hides its own inside
    Colour colour;
    Colour secondColour{0, 0, 0, 0};    // of gloss that one looks at flatly, by its alpha
    Colour emission{0, 0, 0, 1};
    Colour highlight{0, 0, 0, 1};
    float shininess = 0.5f;
    const Texture* texture = nullptr;    // never none
    const Texture* mirrored = nullptr;
    glm::vec4 textureScaleAndOffset{1, 1, 0, 0};
    int queue = 0;
    int detail = 0;
    const glm::vec4* sunDirection = nullptr;    // in place of the scene's
    bool isHazy = true;                         // off with the keyword "_NO_HAZE"
};

class Material : public Asset
{
public:
    // Any shader name will do: words in it ("Unlit", "Additive", "Transparent", "Particle",
    // "Multiply", "Gloss" ...) choose what stands in for it. "/Fade" after the name of a solid one
    // lets it be seen through by its colour's alpha.
    explicit Material(std::string shader = "Lit");

    const std::string& Shader() const { return m_Shader; }
    void SetShader(std::string shader);    // values stay

    // Values by property name ("_Color", "_Emission", "_SpecColor", "_MainTex" ...). A name that
    // the material doesn't have is passed over when written, and gives the default when read.
    bool Has(std::string_view property) const;
    Colour GetColour(std::string_view property, Colour otherwise = {}) const;
    float GetFloat(std::string_view property, float otherwise = 0) const;
    glm::vec4 GetVector(std::string_view property) const;
    std::shared_ptr<Texture> GetTexture(std::string_view property) const;
    void SetColour(std::string_view property, const Colour& colour);
    void SetFloat(std::string_view property, float number);
    void SetVector(std::string_view property, const glm::vec4& vector);
    void SetTexture(std::string_view property, std::shared_ptr<Texture> texture);
    void SetTextureOffset(std::string_view property, const glm::vec2& offset);
    void SetTextureScale(std::string_view property, const glm::vec2& scale);

    // Gives the material a property that it may not have yet.
    using Value = std::variant<float, Colour, glm::vec4, std::shared_ptr<Texture>>;
    void Add(std::string_view property, Value value);
    const Value* ValueOf(std::string_view property) const;    // may be none

    // One for all shaders; zero until it is set.
    static glm::vec4& GlobalVector(const std::string& name);

    bool HasKeyword(std::string_view keyword) const;
    void SetKeyword(std::string_view keyword, bool on);

    // The short way for what nearly every material has.
    Colour GetColour() const { return GetColour("_Color"); }
    void SetColour(const Colour& colour) { SetColour("_Color", colour); }

    // Bodywork: a livery changes its colour.
    bool IsPaint() const { return m_IsPaint; }
    void SetPaint(bool isPaint) { m_IsPaint = isPaint; }
    bool IsTwoSided() const { return m_IsTwoSided; }
    void SetTwoSided(bool isTwoSided);

    // Higher queues are drawn later. Without one of its own, a material has that of its kind.
    static constexpr int SolidQueue = 2000;
    static constexpr int TransparentQueue = 3000;
    static constexpr int FlatQueue = 4000;    // from here on among the widgets: Canvas::LeaveGaps
    int Queue() const { return Look().queue; }
    void SetQueue(int queue);

    // The most that the shader may do: water knows 100, 200 and 300.
    static constexpr int FullDetail = 300;
    void SetDetail(int level);

    std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }
    void CopyValues(const Material& other);    // all properties and keywords
    // Colours and numbers go toward the other material's, by a share of 0 to 1.
    void Blend(const Material& toward, float share);

    const MaterialLook& Look() const;

    static const AssetKind& Kind();
    static const std::shared_ptr<Material>& Standard();    // plain white, lit

private:
    struct Property
    {
        std::string name;
        Value value;
    };
    const Property* Find(std::string_view name) const;
    template <class T> void Write(std::string_view name, T value);

    std::string m_Shader;
    std::vector<Property> m_Properties;
    std::vector<std::string> m_Keywords;
    bool m_IsPaint = false;
    bool m_IsTwoSided = false;
    std::optional<int> m_Queue;
    int m_Detail = FullDetail;
    std::string m_LightFrom;
    mutable std::optional<MaterialLook> m_Look;
};
}    // namespace engine
