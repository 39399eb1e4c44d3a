// The look of a surface: a shader and named values.
//
// Files (.material) contain JSON:
//
//     { "shader": "Additive", "_Color": "#FFC93A", "_MainTex": "Effects/smoke",
//       "_MainTex_ST": [1, 1, 0, 0], "keywords": [] }
//
// Also supported:
//
//   "_EnvTimer": 0, "_EnvScroll_ST": [u, v, 0, 0]    the texture is offset by _EnvTimer * [u, v]
//   "lightFrom": "name"    the global vector to use as the direction of the sun
//   "queue": 3001          see Queue
//   "twoSided": true, "paint": true    see IsTwoSided and IsPaint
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
    Lit,       // sun, sky and haze, computed per vertex
    Gloss,     // per pixel, with highlights: car paint
    Mirror,    // Gloss with the keyword "_REFLECTTEX_ON": reflects the texture "_ReflectTex"
    Unlit,
    Water    // ripples; "_MainTex" is projected onto the ground, its scale is in repeats per metre
};

enum class Blending
{
    Opaque,
    Alpha,
    Additive,
    Multiply,
    Premultiplied    // colours are already multiplied by alpha
};

// The material's values for the renderer, cached because looking them up by name is slow.
struct MaterialAppearance
{
    ShaderKind shader = ShaderKind::Lit;
    Blending blending = Blending::Opaque;
    bool isTwoSided = false;
    // Fades an opaque object. Depth is still written, so that the object's far side doesn't show
    // through.
    bool isFading = false;
    Colour colour;
    // The tint of glossy surfaces at grazing angles. Its alpha is the strength.
    Colour fresnelColour{0, 0, 0, 0};
    Colour emission{0, 0, 0, 1};
    Colour highlight{0, 0, 0, 1};
    float shininess = 0.5f;
    const Texture* texture = nullptr;    // Texture::White() if the material has none
    const Texture* mirrored = nullptr;
    glm::vec4 textureScaleAndOffset{1, 1, 0, 0};
    int queue = 0;
    int detail = 0;
    const glm::vec4* sunDirection = nullptr;    // replaces the direction of the scene's sun
    bool isHazy = true;                         // false if the material has the keyword "_NO_HAZE"
};

class Material : public Asset
{
public:
    // Accepts any shader name: words in it ("Unlit", "Additive", "Transparent", "Particle",
    // "Multiply", "Gloss" ...) select the ShaderKind and Blending. Add "/Fade" to an opaque shader
    // to fade it by its colour's alpha.
    explicit Material(std::string shader = "Lit");

    const std::string& Shader() const { return m_Shader; }
    void SetShader(std::string shader);    // keeps the values of all properties

    // Values by property name ("_Color", "_Emission", "_SpecColor", "_MainTex" ...). If the
    // material has no property of this name and type, setters do nothing, and getters return the
    // default.
    bool Has(std::string_view property) const;
    Colour GetColour(std::string_view property, Colour defaultValue = {}) const;
    float GetFloat(std::string_view property, float defaultValue = 0) const;
    glm::vec4 GetVector(std::string_view property) const;
    std::shared_ptr<Texture> GetTexture(std::string_view property) const;
    void SetColour(std::string_view property, const Colour& colour);
    void SetFloat(std::string_view property, float number);
    void SetVector(std::string_view property, const glm::vec4& vector);
    void SetTexture(std::string_view property, std::shared_ptr<Texture> texture);
    void SetTextureOffset(std::string_view property, const glm::vec2& offset);
    void SetTextureScale(std::string_view property, const glm::vec2& scale);

    // Add sets a property, and creates it if the material doesn't have it.
    using Value = std::variant<float, Colour, glm::vec4, std::shared_ptr<Texture>>;
    void Add(std::string_view property, Value value);
    const Value* ValueOf(std::string_view property) const;    // null if there is none

    // A vector that all materials can use by its name. Zero until it is set.
    static glm::vec4& GlobalVector(const std::string& name);

    bool HasKeyword(std::string_view keyword) const;
    void SetKeyword(std::string_view keyword, bool on);

    Colour GetColour() const { return GetColour("_Color"); }
    void SetColour(const Colour& colour) { SetColour("_Color", colour); }

    // True for car paint, which can be recoloured.
    bool IsPaint() const { return m_IsPaint; }
    void SetPaint(bool isPaint) { m_IsPaint = isPaint; }
    bool IsTwoSided() const { return m_IsTwoSided; }
    void SetTwoSided(bool isTwoSided);

    // Higher queues are drawn later. By default, the queue depends on the shader.
    static constexpr int OpaqueQueue = 2000;
    static constexpr int TransparentQueue = 3000;
    // Materials from this queue on are drawn between widgets: see Canvas::LeaveGaps.
    static constexpr int CanvasQueue = 4000;
    int Queue() const { return Appearance().queue; }
    void SetQueue(int queue);

    // The highest level of shader detail. Water distinguishes 100, 200 and 300.
    static constexpr int MaxShaderDetail = 300;
    void SetDetail(int level);

    std::shared_ptr<Material> Copy() const { return std::make_shared<Material>(*this); }
    void CopyValues(const Material& other);    // all properties and keywords
    // Interpolates colours and numbers towards the other material, with `fraction` from 0 to 1.
    void Blend(const Material& toward, float fraction);

    const MaterialAppearance& Appearance() const;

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
    int m_Detail = MaxShaderDetail;
    std::string m_LightDirectionName;
    mutable std::optional<MaterialAppearance> m_Appearance;
};
}    // namespace engine
