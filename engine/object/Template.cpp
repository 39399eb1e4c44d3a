#include "engine/object/Template.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace engine
{
namespace
{
std::map<std::string, Template::Reader>& Readers()
{
    static std::map<std::string, Template::Reader> readers;
    return readers;
}

// Builds the tree of one file. Whatever is wrong gives one line and is left out.
class TreeReader : public FieldReader
{
public:
    explicit TreeReader(std::string_view file) : m_File(file) {}

    std::unique_ptr<SceneObject> Read(const Json& json)
    {
        std::unique_ptr<SceneObject> root = CreateNode(json);
        if (root)
        {
            ReadNode(json, *root);
            Resolve(*root);
        }
        return root;
    }

    bool IsLenient() const override { return false; }

    void Complain(const std::string& what) override { Warn(m_File + ": " + m_Place + what); }

    void Refer(const std::string& path, std::function<bool(Thing&)> take) override
    {
        m_References.push_back({m_Place, path, std::move(take)});
    }

private:
    struct Reference
    {
        std::string place;
        std::string path;
        std::function<bool(Thing&)> take;
    };

    // Adds a step to the place that messages name.
    class Inside
    {
    public:
        Inside(TreeReader& reader, const std::string& step)
            : m_Place(reader.m_Place), m_Length(m_Place.size())
        {
            m_Place += step + ": ";
        }
        ~Inside() { m_Place.resize(m_Length); }

    private:
        std::string& m_Place;
        size_t m_Length;
    };

    std::unique_ptr<SceneObject> CreateNode(const Json& json)
    {
        if (!json.IsObject())
        {
            Complain("expected an object, it is left out");
            return nullptr;
        }
        const std::string name = json["name"].Text();
        const std::string source = json[json.Has("model") ? "model" : "template"].Text();
        std::unique_ptr<SceneObject> node;
        if (!source.empty())
        {
            if (const auto original = Content::Find<Template>(source))
                node = CopyTree(original->Root());
            else if (!Content::FindFile(Template::Kind(), source))
            {
                Complain(name + " does without " + source + ", there is no such template");
                if (const auto models = Readers().find(".glb");
                    json.Has("model") && models != Readers().end())
                    node = models->second("");
            }
        }
        if (!node)
            return SceneObject::CreateOriginal(name);
        if (!name.empty())
            node->SetName(name);
        return node;
    }

    void ReadNode(const Json& json, SceneObject& node)
    {
        const Inside inside(*this, node.Name());
        // What came with a template, and isn't overridden yet.
        std::vector<Component*> components = node.Components();
        std::vector<SceneObject*> children = node.Children();
        for (const auto& [member, value] : json.Members())
        {
            bool fits = true;
            glm::vec3 numbers(1);
            if (member == "layer")
            {
                fits =
                    value.IsWholeNumber() && value.WholeNumber() >= 0 && value.WholeNumber() < 32;
                if (fits)
                    node.SetLayer(static_cast<int>(value.WholeNumber()));
            }
            else if (member == "active" || member == "static")
            {
                fits = value.IsBool();
                member == "active" ? node.SetActive(value.Bool()) : node.SetStatic(value.Bool());
            }
            else if (member == "position" || member == "rotation" || member == "scale")
            {
                fits = ReadNumbers(value, &numbers.x, 3);
                if (fits && member == "position")
                    node.SetLocalPosition(numbers);
                else if (fits && member == "rotation")
                    node.SetLocalEuler(numbers);
                else if (fits)
                    node.SetLocalScale(numbers);
            }
            else if (member == "components")
            {
                fits = value.IsList();
                for (size_t i = 0; i < value.Size(); ++i)
                    ReadComponent(value.At(i), node, components);
            }
            else if (member == "children")
            {
                fits = value.IsList();
                for (size_t i = 0; i < value.Size(); ++i)
                    ReadChild(value.At(i), node, children);
            }
            else if (member == "name" || member == "model" || member == "template")
                fits = value.IsText();
            else
                Complain("there is no member " + member);
            if (!fits)
                Complain(member + " can't be read from " + Shortened(value));
        }
    }

    void ReadChild(const Json& json, SceneObject& parent, std::vector<SceneObject*>& inherited)
    {
        const std::string name = json["name"].Text();
        const auto known = std::ranges::find(inherited, name, &SceneObject::Name);
        if (known != inherited.end() && !json.Has("model") && !json.Has("template"))
        {
            SceneObject& child = **known;
            inherited.erase(known);
            ReadNode(json, child);
            return;
        }
        if (std::unique_ptr<SceneObject> child = CreateNode(json))
        {
            SceneObject& added = parent.AdoptOriginal(std::move(child));
            ReadNode(json, added);
        }
    }

    void ReadComponent(const Json& json, SceneObject& node, std::vector<Component*>& inherited)
    {
        const std::string type = json["type"].Text();
        const Inside inside(*this, type.empty() ? "component" : type);
        const ClassInfo* const info = ClassInfo::Find(type);
        if (!info || !info->IsKindOf(Component::StaticClass()))
        {
            Complain("there is no such component, it is left out");
            return;
        }
        const auto known =
            std::ranges::find(inherited, info, [](Component* each) { return &each->Class(); });
        if (known != inherited.end())
        {
            Component& component = **known;
            inherited.erase(known);
            ReadFields(json, component);
            return;
        }
        try
        {
            ReadFields(json, node.Add(*info));
            CheckRequired(json, *info);
        }
        catch (const std::exception& error)
        {
            Complain(error.what());
        }
    }

    void ReadFields(const Json& json, Component& component)
    {
        for (const auto& [member, value] : json.Members())
        {
            if (member == "type")
                continue;
            if (member == "enabled" && value.IsBool())
            {
                component.SetEnabled(value.Bool());
                continue;
            }
            const Field* field = nullptr;
            const ClassInfo* owner = &component.Class();
            for (; owner && !field; owner = field ? owner : owner->Base())
                field = owner->FindField(member);
            const Inside inside(*this, member);
            if (!field)
                Complain("there is no such field");
            else if (!field->type->Read(value, field->locate(owner->SelfOf(component)), *this))
                Complain("can't be read from " + Shortened(value));
        }
    }

    void CheckRequired(const Json& json, const ClassInfo& type)
    {
        for (const ClassInfo* info = &type; info; info = info->Base())
            for (const Field& field : info->Fields())
                if (field.isRequired && !json.Has(field.name))
                    Complain(field.name + " is missing");
    }

    void Resolve(SceneObject& root)
    {
        for (const Reference& reference : m_References)
        {
            SceneObject* const target =
                reference.path == "." ? &root : root.FindPath(reference.path);
            bool isTaken = target && reference.take(*target);
            if (target && !isTaken)
                for (Component* component : target->Components())
                    if (!isTaken)
                        isTaken = reference.take(*component);
            if (!isTaken)
                Warn(m_File + ": " + reference.place +
                     (target ? reference.path + " is of another kind"
                             : "there is no " + reference.path));
        }
    }

    static std::string Shortened(const Json& value)
    {
        std::string text = value.Write();
        if (text.size() > 60)
            text = text.substr(0, 57) + "...";
        return text;
    }

    std::string m_File;
    std::string m_Place;
    std::vector<Reference> m_References;
};

// Templates that are being read, outermost first.
std::vector<std::string>& Open()
{
    static std::vector<std::string> open;
    return open;
}

std::shared_ptr<Asset> ReadTemplate(const std::string& path)
{
    if (std::ranges::find(Open(), path) != Open().end())
    {
        Warn(path + ": contains itself by way of " + Open().back());
        return nullptr;
    }
    Open().push_back(path);
    std::shared_ptr<Template> read;
    const std::string extension = std::filesystem::path(path).extension().string();
    if (const auto reader = Readers().find(extension); reader != Readers().end())
    {
        if (std::unique_ptr<SceneObject> root = reader->second(path))
            read = std::make_shared<Template>(std::move(root));
    }
    else if (const std::optional<std::string> text = ReadFile(path))
        read = Template::FromText(*text, path);
    else
        Warn(path + ": can't be read");
    Open().pop_back();
    return read;
}
}    // namespace

const AssetKind& Template::Kind()
{
    static const AssetKind kind{"template", {".json", ".glb"}, &ReadTemplate};
    return kind;
}

void Template::AddReader(const std::string& extension, Reader reader)
{
    Readers()[extension] = reader;
}

std::shared_ptr<Template> Template::FromText(std::string_view text, std::string_view place)
{
    const std::optional<Json> json = Json::Parse(text, place);
    if (!json)
        return nullptr;
    std::unique_ptr<SceneObject> root = TreeReader(place).Read(*json);
    return root ? std::make_shared<Template>(std::move(root)) : nullptr;
}
}    // namespace engine
