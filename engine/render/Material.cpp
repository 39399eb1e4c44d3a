/*
 * Keeps a surface's values as a list of named, typed properties and condenses them into the
 * MaterialAppearance that the renderer reads. Changing a property or keyword drops the cached
 * appearance, and the next call of Appearance builds it anew. The typed setters only overwrite a
 * property of the same name and type, whereas Add creates or retypes one. Files are loaded through
 * Add, so they can bring properties that the constructor doesn't list.
 */
#include "engine/render/Material.h"

#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/reflect/Describe.h"

namespace engine
{
namespace
{
// Words in shader names and their meaning. The first match wins.
struct Word
{
    const char* word;
    ShaderKind shader;
    Blending blending;
};
// A word matches anywhere in the name, with case, so narrow words must precede wide ones. If
// "Unlit" came before "Unlit/Transparent", such a shader would be opaque. "Particles/Additive"
// contains two of the words and becomes Additive, as that comes first. A name with none of them
// stays Lit and Opaque.
constexpr Word Words[] = {
    {"Additive", ShaderKind::Unlit, Blending::Additive},
    {"Multiply", ShaderKind::Unlit, Blending::Multiply},
    {"Premultiplied", ShaderKind::Unlit, Blending::Premultiplied},
    {"Particle", ShaderKind::Unlit, Blending::Alpha},
    {"Unlit/Transparent", ShaderKind::Unlit, Blending::Alpha},
    {"Unlit", ShaderKind::Unlit, Blending::Opaque},
    {"Water", ShaderKind::Water, Blending::Opaque},
    {"Transparent", ShaderKind::Lit, Blending::Alpha},
    {"Alpha", ShaderKind::Lit, Blending::Alpha},
    {"Gloss", ShaderKind::Gloss, Blending::Opaque},
    {"Car", ShaderKind::Gloss, Blending::Opaque},
};
}    // namespace

// These properties exist from the start, so their setters work without Add. The type of each
// initial value decides which setter fits, which is why even the empty texture is a typed pointer.
Material::Material(std::string shader)
    : m_Shader(std::move(shader)),
      m_Properties{{"_Color", Colour()},
                   {"_MainTex", std::shared_ptr<Texture>()},
                   {"_MainTex_ST", glm::vec4(1, 1, 0, 0)},
                   {"_Emission", Colour{0, 0, 0, 1}},
                   {"_SpecColor", Colour{0.5f, 0.5f, 0.5f, 1}},
                   {"_Shininess", 0.7f}}
{
}

void Material::SetShader(std::string shader)
{
    m_Shader = std::move(shader);
    m_Appearance.reset();
}

void Material::SetTwoSided(bool isTwoSided)
{
    m_IsTwoSided = isTwoSided;
    m_Appearance.reset();
}

void Material::SetQueue(int queue)
{
    m_Queue = queue;
    m_Appearance.reset();
}

void Material::SetDetail(int level)
{
    // The exchange returns the old level, so setting the same level again keeps the cached
    // appearance.
    if (std::exchange(m_Detail, level) != level)
        m_Appearance.reset();
}

// --- values ---

glm::vec4& Material::GlobalVector(const std::string& name)
{
    static std::map<std::string, glm::vec4> vectors;
    // Adds a zero vector on first use and leaves a known one alone. A map doesn't move its
    // elements, so the address that Appearance keeps as sunDirection stays valid when other
    // vectors are added, and a new value shows without a rebuild.
    return vectors.try_emplace(name, 0.0f).first->second;
}

// The result points into m_Properties, so it must not be kept while properties are added or copied
// in.
const Material::Property* Material::Find(std::string_view name) const
{
    const auto found = std::ranges::find(m_Properties, name, &Property::name);
    return found == m_Properties.end() ? nullptr : &*found;
}

bool Material::Has(std::string_view property) const
{
    return Find(property);
}

const Material::Value* Material::ValueOf(std::string_view property) const
{
    const Property* const found = Find(property);
    return found ? &found->value : nullptr;
}

template <class T> static T Get(const Material::Value* value, T defaultValue)
{
    // Another type counts as missing: GetFloat on a property that holds a colour gives the
    // default.
    const T* const held = value ? std::get_if<T>(value) : nullptr;
    return held ? *held : defaultValue;
}

Colour Material::GetColour(std::string_view property, Colour defaultValue) const
{
    return Get(ValueOf(property), defaultValue);
}

float Material::GetFloat(std::string_view property, float defaultValue) const
{
    return Get(ValueOf(property), defaultValue);
}

glm::vec4 Material::GetVector(std::string_view property) const
{
    return Get(ValueOf(property), glm::vec4(0));
}

std::shared_ptr<Texture> Material::GetTexture(std::string_view property) const
{
    return Get(ValueOf(property), std::shared_ptr<Texture>());
}

template <class T> void Material::Write(std::string_view name, T value)
{
    auto* const property = const_cast<Property*>(Find(name));
    // The type must match exactly, so a setter can't turn a colour into a number. The cached
    // appearance is dropped only after a real write.
    if (!property || !std::holds_alternative<T>(property->value))
        return;
    property->value = std::move(value);
    m_Appearance.reset();
}

void Material::SetColour(std::string_view property, const Colour& colour)
{
    Write(property, colour);
}

void Material::SetFloat(std::string_view property, float number)
{
    Write(property, number);
}

void Material::SetVector(std::string_view property, const glm::vec4& vector)
{
    Write(property, vector);
}

void Material::SetTexture(std::string_view property, std::shared_ptr<Texture> texture)
{
    Write(property, std::move(texture));
}

void Material::SetTextureOffset(std::string_view property, const glm::vec2& offset)
{
    const std::string name = std::string(property) + "_ST";
    // The vector holds the scale in x and y and the offset in z and w, so the half that isn't
    // being set is read and written back. If there is no such vector, Write does nothing.
    const glm::vec4 before = GetVector(name);
    Write(name, glm::vec4(before.x, before.y, offset.x, offset.y));
}

void Material::SetTextureScale(std::string_view property, const glm::vec2& scale)
{
    const std::string name = std::string(property) + "_ST";
    const glm::vec4 before = GetVector(name);
    Write(name, glm::vec4(scale.x, scale.y, before.z, before.w));
}

void Material::Add(std::string_view property, Value value)
{
    // Unlike Write, this replaces the value even if its type differs.
    if (const Property* known = Find(property))
        const_cast<Property*>(known)->value = std::move(value);
    else
        m_Properties.push_back({std::string(property), std::move(value)});
    m_Appearance.reset();
}

bool Material::HasKeyword(std::string_view keyword) const
{
    return std::ranges::find(m_Keywords, keyword) != m_Keywords.end();
}

void Material::SetKeyword(std::string_view keyword, bool on)
{
    // Erasing first keeps a keyword from being listed twice when it is switched on again.
    std::erase(m_Keywords, keyword);
    if (on)
        m_Keywords.emplace_back(keyword);
    m_Appearance.reset();
}

void Material::CopyValues(const Material& other)
{
    // Replaces the whole list, so properties that the other material lacks disappear here. Shader,
    // queue, detail and the two-sided and paint flags stay as they are.
    m_Properties = other.m_Properties;
    m_Keywords = other.m_Keywords;
    m_Appearance.reset();
}

void Material::Blend(const Material& toward, float fraction)
{
    // Changes the values in place, so repeated calls start from the last result: from 0 toward 1
    // with fraction 0.5 gives 0.5, then 0.75. Vectors and textures are left alone, and properties
    // that only the target has aren't added.
    for (Property& property : m_Properties)
    {
        const Property* const target = toward.Find(property.name);
        // Equal indices mean equal types. Without this check std::get would throw.
        if (!target || target->value.index() != property.value.index())
            continue;
        if (float* number = std::get_if<float>(&property.value))
            *number = Lerp(*number, std::get<float>(target->value), fraction);
        else if (Colour* colour = std::get_if<Colour>(&property.value))
            *colour = Lerp(*colour, std::get<Colour>(target->value), fraction);
    }
    m_Appearance.reset();
}

// --- what the device reads ---

const MaterialAppearance& Material::Appearance() const
{
    if (m_Appearance)
        return *m_Appearance;
    MaterialAppearance& appearance = m_Appearance.emplace();
    for (const Word& word : Words)
        if (m_Shader.find(word.word) != std::string::npos)
        {
            appearance.shader = word.shader;
            appearance.blending = word.blending;
            break;
        }
    appearance.isTwoSided = m_IsTwoSided;
    // Must be decided before the blending changes. "Lit/Fade" is Opaque up to here, so it fades
    // and becomes Alpha, while "Transparent/Fade" is Alpha already and doesn't count as fading.
    // The queue is chosen later from the changed blending, so a fading material gets
    // TransparentQueue by default.
    appearance.isFading = appearance.blending == Blending::Opaque && m_Shader.ends_with("/Fade");
    if (appearance.isFading)
        appearance.blending = Blending::Alpha;
    // Without a texture to reflect, mirrored stays null and the material remains Gloss.
    if (appearance.shader == ShaderKind::Gloss && HasKeyword("_REFLECTTEX_ON"))
        appearance.mirrored = GetTexture("_ReflectTex").get();
    if (appearance.mirrored)
        appearance.shader = ShaderKind::Mirror;
    appearance.fresnelColour = GetColour("_Color2", {0, 0, 0, 0});
    // The two tints multiply, and a missing "_TintColor" counts as the default colour. An alpha of
    // 0.5 with a "_MaskPow" of 2 ends as 0.25.
    const glm::vec4 colour = glm::vec4(GetColour("_Color")) * glm::vec4(GetColour("_TintColor"));
    // A "_MaskPow" above 1 makes a translucent material more transparent.
    appearance.colour = {colour.x, colour.y, colour.z, std::pow(colour.w, GetFloat("_MaskPow", 1))};
    appearance.emission = GetColour("_Emission", {0, 0, 0, 1});
    appearance.highlight = GetColour("_SpecColor", {0, 0, 0, 1});
    appearance.shininess = GetFloat("_Shininess", 0.7f);
    // Only the fraction is added to the offset: a timer of 2.5 and a scroll of 0.5 give 1.25,
    // hence 0.25. Without a timer the factor is 0 and nothing scrolls.
    const glm::vec2 scrolled = glm::vec2(GetVector("_EnvScroll_ST")) * GetFloat("_EnvTimer");
    appearance.textureScaleAndOffset =
        GetVector("_MainTex_ST") + glm::vec4(0, 0, glm::fract(scrolled));
    // A queue that was set wins over the blending, even if it is 0.
    appearance.queue =
        m_Queue.value_or(appearance.blending == Blending::Opaque ? OpaqueQueue : TransparentQueue);
    appearance.detail = m_Detail;
    appearance.sunDirection =
        m_LightDirectionName.empty() ? nullptr : &GlobalVector(m_LightDirectionName);
    appearance.isHazy = !HasKeyword("_NO_HAZE");
    // "_MainTex" exists from the start but may hold null, so the pointer is tested, not the
    // property.
    std::shared_ptr<Texture> texture = GetTexture("_MainTex");
    if (!texture)
        texture = GetTexture("_ShadowTex");
    // A plain pointer suffices for the material's own texture: the property keeps it alive, and
    // replacing the property drops this appearance too.
    appearance.texture = texture ? texture.get() : Texture::White().get();
    return appearance;
}

// --- files ---

static void ReadProperty(Material& material, const std::string& name, const Json& value,
                         FieldReader& reader)
{
    glm::vec4 vector;
    Colour colour;
    // The kind of JSON value picks the property's type, and the order matters. A list is a vector
    // only under a name ending in "_ST", and text is a texture path unless it starts with '#'.
    // What is left is tried as a colour.
    if (value.IsNumber())
        material.Add(name, float(value.Number()));
    else if (value.IsList() && name.ends_with("_ST") && ReadNumbers(value, &vector.x, 4))
        material.Add(name, vector);
    else if (value.IsText() && !value.Text().starts_with('#'))
    {
        const auto texture = Content::Load<Texture>(value.Text());
        // A failed load still adds a texture property, so SetTexture can fill it later.
        material.Add(name, texture ? texture : Texture::Missing());
    }
    else if (FieldTraits<Colour>::Read(value, colour, reader))
        material.Add(name, colour);
    else
        reader.ReportProblem(name + " can't be read, it is ignored");
}

const AssetKind& Material::Kind()
{
    static const AssetKind kind{
        "material",
        {".material"},
        [](const std::string& path) -> std::shared_ptr<Asset>
        {
            const std::optional<Json> json = Json::Parse(ReadContentFile(path).value_or(""), path);
            if (!json)
                return nullptr;
            // The constructor needs the shader before the other members are read, so the loop
            // below passes over it.
            const auto material = std::make_shared<Material>((*json)["shader"].Text());
            PlainReader reader(path);
            for (const auto& [name, value] : json->Members())
            {
                if (name.starts_with('_'))
                    ReadProperty(*material, name, value, reader);
                else if (name == "twoSided")
                    material->SetTwoSided(value.Bool());
                else if (name == "queue")
                    material->SetQueue(int(value.WholeNumber()));
                else if (name == "lightFrom")
                    material->m_LightDirectionName = value.Text();
                else if (name == "paint")
                    material->SetPaint(value.Bool());
                else if (name == "keywords")
                    for (size_t i = 0; i < value.Size(); ++i)
                        material->SetKeyword(value.At(i).Text(), true);
                else if (name != "shader")
                    reader.ReportProblem("there is no member " + name + ", it is ignored");
            }
            return material;
        }};
    return kind;
}

const std::shared_ptr<Material>& Material::Standard()
{
    // All callers share this instance, and a change to it shows wherever it is used. Copy gives
    // one of your own.
    static const auto standard = std::make_shared<Material>();
    return standard;
}
}    // namespace engine
