/*
 * Turns template files into object trees. ReadTemplate hands a file to the reader registered for
 * its extension or else parses it as JSON, which TreeReader builds in passes. It expands each
 * node's styles into layers, creates the node, possibly as a copy of another template, and applies
 * the layers so that later ones overwrite earlier ones. References wait until the whole tree
 * exists, and the checks of the written components come last. Another template can be loaded in
 * the middle of this, so a shared stack of open files detects cycles.
 */
#include "engine/object/Template.h"

#include "engine/base/Log.h"
#include "engine/content/ContentSource.h"
#include "engine/object/Styles.h"

namespace engine
{
namespace
{
std::map<std::string, Template::Reader>& Readers()
{
    // Created on first use, so AddReader also works while other files' static objects are still
    // being initialised.
    static std::map<std::string, Template::Reader> readers;
    return readers;
}

// Follows a path from the root's children or, if it leads nowhere, from any node below the root.
std::vector<SceneObject*> FindAll(SceneObject& root, std::string_view path)
{
    // "A/B/C" splits into "A" and "B/C". For "A" alone, the minimum keeps the start of the rest at
    // the end of the path, which gives empty text; one position further, substr would throw.
    const std::string_view first = path.substr(0, path.find('/'));
    const std::string_view rest = path.substr(std::min(first.size() + 1, path.size()));
    std::vector<SceneObject*> found;
    const auto tryAll = [&](const std::vector<SceneObject*>& beginnings)
    {
        // Subtree includes the root, which must not match its own path, hence the test. Every
        // match is kept, so that callers can tell an ambiguous path from a unique one.
        for (SceneObject* const each : beginnings)
            if (each != &root && each->Name() == first && each->FindPath(rest))
                found.push_back(each->FindPath(rest));
    };
    tryAll(root.Children());
    // Direct children take precedence: a deeper node of the same name doesn't make the path
    // ambiguous if a child already matches.
    if (found.empty())
        tryAll(root.Subtree());
    return found;
}

// A field of a component, its own or inherited.
struct FoundField
{
    FoundField(Component& component, std::string_view name)
    {
        // Goes from the component's own class up through its bases, so a derived class's field
        // hides one of the same name in a base. Without a match, both members stay null.
        for (const ClassInfo* info = &component.Class(); info && !field; info = info->Base())
            if ((field = info->FindField(name)))
                value = field->locate(info->SelfPointerTo(component));
    }

    const Field* field = nullptr;
    void* value = nullptr;
};

// Builds the tree of one file. Mistakes are logged and skipped.
class TreeReader : public FieldReader
{
public:
    explicit TreeReader(std::string_view file) : m_File(file) {}

    std::unique_ptr<SceneObject> Read(const Json& json)
    {
        // The order matters. References may point to nodes that come later in the file, so they
        // are resolved only when all nodes exist, and the component checks then see the references
        // set. Both last steps overwrite m_LogLocation without restoring it, so no node can be
        // read after them.
        const Layers layers = WithStyles(json);
        std::unique_ptr<SceneObject> root = CreateNode(layers);
        if (root)
        {
            ReadNode(layers, *root);
            Resolve(*root);
            CheckComponents();
        }
        return root;
    }

    bool IsLenient() const override { return false; }

    void ReportProblem(const std::string& problem) override
    {
        // Warns only once. Otherwise, each node with this style would repeat the warning.
        if (m_IsInStyle && m_Field)
            WarnOnce("Styles: " + m_FieldName + ": " + problem);
        else
            Warn(m_File + ": " + m_LogLocation + problem);
    }

    void ResolveLater(const std::string& path, std::function<bool(Thing&)> take) override
    {
        // Keeps copies of the location and field address, because both have changed by the time
        // Resolve runs. The address also lets ReadField drop the reference if a later layer writes
        // the same field.
        m_References.push_back({m_LogLocation, m_Field, path, std::move(take)});
    }

    Json FindStyle(std::string_view name) const override { return Styles::Find(name); }

private:
    // The JSON objects that describe one node: its styles in order, then the node itself.
    using Layers = std::vector<Json>;

    // A component that the current file adds or changes.
    struct WrittenComponent
    {
        Component* component;
        std::string logLocation;
        // Required fields are checked only for added components. One that came with a copied
        // template may have got its fields there.
        bool isAdded;
        std::vector<const Field*> writtenFields = {};
    };

    struct Reference
    {
        std::string logLocation;
        const void* field;
        std::string path;
        std::function<bool(Thing&)> take;
    };

    // Adds a node, component or field to the path that log messages show, and removes it again when
    // destroyed.
    class ScopedPathStep
    {
    public:
        // Steps must end in reverse order, as nested scopes do, because the destructor only cuts
        // the text back to its old length. "Menu: " has 6 characters, becomes "Menu: Title: " and
        // is cut to 6 again.
        ScopedPathStep(TreeReader& reader, const std::string& step)
            : m_LogLocation(reader.m_LogLocation), m_Length(m_LogLocation.size())
        {
            m_LogLocation += step + ": ";
        }
        ~ScopedPathStep() { m_LogLocation.resize(m_Length); }

    private:
        // Must stay declared before m_Length, which is initialised from it.
        std::string& m_LogLocation;
        size_t m_Length;
    };

    Layers WithStyles(const Json& json)
    {
        const ScopedPathStep inside(*this, json["name"].Text());
        Layers layers;
        // The names of the styles being expanded, outermost first, which AddLayers uses to detect
        // cycles.
        std::vector<std::string> open;
        AddLayers(json, layers, open);
        return layers;
    }

    // Adds the styles before the object that names them, recursively, so that the object overrides
    // its styles. If a node has the style "Small", which itself has the style "Plain", the layers
    // are Plain, Small, node. The last layer is always the node's own JSON.
    void AddLayers(const Json& json, Layers& layers, std::vector<std::string>& open)
    {
        const Json names = json["style"];
        // A single text counts as a list of one. Any other type counts as empty here, and
        // ReadMember reports it later.
        for (size_t i = 0; i < (names.IsList() ? names.Size() : names.IsText()); ++i)
        {
            const std::string name = (names.IsList() ? names.At(i) : names).Text();
            const Json style = Styles::Find(name);
            // Also rejects names that exist but stand for something other than an object, such as
            // a colour.
            if (!style.IsObject())
                ReportProblem("there is no style " + name + ", it is ignored");
            else if (std::ranges::find(open, name) != open.end())
                ReportProblem("the style " + name +
                              " contains itself, the inner reference is ignored");
            else
            {
                // The name is listed only during the recursion, so two styles may both build on a
                // third one; only a style inside itself is refused.
                open.push_back(name);
                AddLayers(style, layers, open);
                open.pop_back();
            }
        }
        layers.push_back(json);
    }

    static std::string TextOfTopLayer(const Layers& layers, std::string_view member)
    {
        // Searches from the node back to its innermost style. If neither the node nor "Small" has
        // a "type" but "Plain" has "Label", the result is "Label".
        for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
            if (layer->Has(member))
                return (*layer)[member].Text();
        return {};
    }

    std::unique_ptr<SceneObject> CreateNode(const Layers& layers)
    {
        const Json& json = layers.back();
        if (!json.IsObject())
        {
            ReportProblem("expected an object, it is skipped");
            return nullptr;
        }
        const std::string name = json["name"].Text();
        // A model counts only if the node itself names it, and then wins over a template. A
        // template may also come from a style.
        const std::string source = TextOfTopLayer(layers, json.Has("model") ? "model" : "template");
        std::unique_ptr<SceneObject> node;
        if (!source.empty())
        {
            // Copies the tree because the loaded template is shared, and the layers are about to
            // change the node. If the file exists but gives no template, nothing is reported here:
            // a cycle, for example, has already been logged by ReadTemplate.
            if (const auto original = Content::Find<Template>(source))
                node = CopyTree(original->Root());
            else if (!Content::FindFile(Template::Kind(), source))
            {
                ReportProblem("there is no template " + source + ", " + name +
                              " is created without it");
                if (const auto models = Readers().find(".glb");
                    json.Has("model") && models != Readers().end())
                    node = models->second("");
            }
        }
        // A failed source still leaves a plain object, so the node's own components and children
        // aren't lost.
        if (!node)
            return SceneObject::CreateOriginal(name);
        // A node without a name keeps the one from its template.
        if (!name.empty())
            node->SetName(name);
        return node;
    }

    // Applies the layers to a node that already exists, either new, copied or inherited.
    // Components come first, so that members in short form can find their fields. ReadChild and
    // ReadShortForm call it again for nodes further down.
    void ReadNode(const Layers& layers, SceneObject& node)
    {
        const ScopedPathStep inside(*this, node.Name());
        // The existing components and children that the file's entries can still change. An entry
        // that matches none of them adds a new one.
        std::vector<Component*> components = node.Components();
        std::vector<SceneObject*> children = node.Children();

        // Get also accepts a derived component, so a node whose template already has a suitable
        // one doesn't get a second. An unknown type goes to AddComponent, which reports it.
        if (const std::string type = TextOfTopLayer(layers, "type"); !type.empty())
        {
            const ClassInfo* const info = ClassInfo::Find(type);
            if (!info || !node.Get(*info))
                AddComponent(type, node);
        }
        ForEach(layers.back(), "components",
                [&](const Json& each) { ReadComponent(each, node, components); });
        // With no candidates left, each component entry of a style adds a new component instead of
        // changing an existing one.
        components.clear();
        for (size_t i = 0; i + 1 < layers.size(); ++i)
            ForEach(layers[i], "components",
                    [&](const Json& each) { ReadComponent(each, node, components); });

        const bool isInStyle = m_IsInStyle;
        for (const Json& layer : layers)
        {
            // Stays true for all nodes below a style's layer. The node's own layer is the last, so
            // the final pass puts back the value that the caller had set.
            m_IsInStyle = isInStyle || &layer != &layers.back();
            // Children come before the layer's other members, because a member may be the name or
            // path of a child that this layer adds.
            ForEach(layer, "children", [&](const Json& each) { ReadChild(each, node, children); });
            for (const auto& [member, value] : layer.Members())
                if (!ReadMember(member, value, node))
                    ReportProblem(member + ": invalid value " + Shortened(value) +
                                  ", the other members are read");
        }
    }

    // A missing list or a value of another type is passed over silently, since ReadMember checks
    // the type.
    template <class Read> static void ForEach(const Json& json, std::string_view list, Read&& read)
    {
        const Json items = json[list];
        for (size_t i = 0; items.IsList() && i < items.Size(); ++i)
            read(items.At(i));
    }

    // False if the value is invalid.
    bool ReadMember(const std::string& member, const Json& value, SceneObject& node)
    {
        // These members have been used before the layer's members are read, so only their types
        // are checked here.
        if (member == "name" || member == "model" || member == "template" || member == "type")
            return value.IsText();
        if (member == "components" || member == "children")
            return value.IsList();
        if (member == "style")
            return value.IsText() || value.IsList();
        if (member == "position" || member == "rotation" || member == "scale")
            return ReadPlacement(member, value, node);
        if (member == "active" || member == "static")
        {
            member == "active" ? node.SetActive(value.Bool()) : node.SetStatic(value.Bool());
            return value.IsBool();
        }
        if (member == "layer")
        {
            // The -1 lets the range check reject values that aren't whole numbers, too. The range
            // is tested before the cast, so a huge number can't wrap into a valid layer.
            const int64_t layer = value.IsWholeNumber() ? value.WholeNumber() : -1;
            const bool fits = layer >= 0 && layer < 32;
            if (fits)
                node.SetLayer(static_cast<int>(layer));
            return fits;
        }
        // Any other member is a field or a node below. ReadShortForm reports its own problems, so
        // the result is true even if it finds nothing.
        ReadShortForm(member, value, node);
        return true;
    }

    static bool ReadPlacement(const std::string& member, const Json& value, SceneObject& node)
    {
        // A scale may be a single number for all axes: 2 gives (2, 2, 2). A position may have two
        // numbers: [4, 5] sets x and y, and z starts out as 0. A rotation needs all three.
        glm::vec3 numbers(member == "scale" ? float(value.Number()) : 0);
        if (!ReadNumbers(value, &numbers.x, 3) && !(member == "scale" && value.IsNumber()) &&
            !(member == "position" && ReadNumbers(value, &numbers.x, 2)))
            return false;
        if (member == "position")
            node.SetLocalPosition(numbers);
        else if (member == "rotation")
            node.SetLocalEuler(numbers);
        else
            node.SetLocalScale(numbers);
        return true;
    }

    void ReadShortForm(const std::string& member, const Json& value, SceneObject& node)
    {
        // The first component with such a field takes the value, so a field hides a child of the
        // same name. "enabled" goes to the node's first component.
        for (Component* const component : node.Components())
            if (member == "enabled" || FoundField(*component, member).field)
            {
                const ScopedPathStep inside(*this, std::string(component->Class().Name()));
                return ReadField(member, value, *component);
            }
        // The member can also be a path such as "A/B". It must lead to exactly one node and hold
        // an object, whose styles apply to that node as well.
        const std::vector<SceneObject*> below = FindAll(node, member);
        if (below.empty() || !value.IsObject())
            ReportProblem("there is no member " + member + ", it is ignored");
        else if (below.size() > 1)
            ReportProblem("there are several " + member + ", none is changed");
        else
            ReadNode(WithStyles(value), *below.front());
    }

    void ReadChild(const Json& json, SceneObject& parent, std::vector<SceneObject*>& inherited)
    {
        const Layers layers = WithStyles(json);
        // An entry with a model or template of its own adds a child even if the name is known,
        // because an existing child can't be rebuilt from another source.
        const auto known = std::ranges::find(inherited, json["name"].Text(), &SceneObject::Name);
        if (known != inherited.end() && !json.Has("model") && !json.Has("template"))
        {
            // Each inherited child can be changed by one entry only. With two inherited children
            // named "Slot" and three such entries, the first two change them in order and the
            // third adds a new one. The reference is taken first, because the erasure invalidates
            // the iterator.
            SceneObject& child = **known;
            inherited.erase(known);
            ReadNode(layers, child);
        }
        else if (std::unique_ptr<SceneObject> child = CreateNode(layers))
            ReadNode(layers, parent.AdoptOriginal(std::move(child)));
    }

    void ReadComponent(const Json& json, SceneObject& node, std::vector<Component*>& inherited)
    {
        const std::string type = json["type"].Text();
        // Compares the exact class, unlike the "type" member of a node, which also accepts derived
        // ones. An unknown type gives null, which matches no component, so AddComponent gets to
        // report it.
        const auto known = std::ranges::find(inherited, ClassInfo::Find(type),
                                             [](Component* each) { return &each->Class(); });
        Component* const component = known != inherited.end() ? *known : AddComponent(type, node);
        if (known != inherited.end())
            inherited.erase(known);
        if (!component)
            return;
        const ScopedPathStep inside(*this, type);
        for (const auto& [member, value] : json.Members())
            if (member != "type")
                ReadField(member, value, *component);
    }

    Component* AddComponent(const std::string& type, SceneObject& node)
    {
        const ScopedPathStep inside(*this, type.empty() ? "component" : type);
        const ClassInfo* const info = ClassInfo::Find(type);
        if (!info || !info->IsKindOf(Component::StaticClass()))
        {
            ReportProblem("there is no such component, it is skipped");
            return nullptr;
        }
        // An exception from Add costs only this component; the rest of the file is still read.
        try
        {
            // Recorded at once, even if no field follows, so that CheckComponents notices required
            // fields that were never written.
            return m_WrittenComponents
                .emplace_back(WrittenComponent{&node.Add(*info), m_LogLocation, true})
                .component;
        }
        catch (const std::exception& error)
        {
            ReportProblem(error.what() + std::string(", it is skipped"));
            return nullptr;
        }
    }

    void ReadField(const std::string& name, const Json& value, Component& component)
    {
        // The enabled state has its own setter instead of a field. A value that isn't a bool goes
        // on to the field lookup.
        if (name == "enabled" && value.IsBool())
            return component.SetEnabled(value.Bool());
        const auto [field, address] = FoundField(component, name);
        // Must come before the step for the field, because a new record keeps the current
        // location, which should end at the component.
        WrittenComponent& written = FindOrAddWrittenComponent(component);
        // Null doesn't count as written, so a required field of an added component that is only
        // ever null is reported as missing. An invalid value does count and is reported just once,
        // below.
        if (!value.IsNull())
            written.writtenFields.push_back(field);
        m_FieldName = name;
        // Set only while the value is read: ResolveLater stores it with the reference, and
        // ReportProblem uses it to recognise problems within a style's field.
        m_Field = address;
        // Drops the references in the field's earlier value, such as one from a style.
        std::erase_if(m_References, [&](const Reference& each) { return each.field == m_Field; });
        const ScopedPathStep inside(*this, name);
        if (!field)
            ReportProblem("there is no such field, it is ignored");
        else if (!field->type->Read(value, address, *this))
            ReportProblem("invalid value " + Shortened(value) + ", the other fields are read");
        m_Field = nullptr;
    }

    // Keeps one record per component, so fields from several layers add up: a style can supply one
    // required field and the node another. The search starts at the newest record. The returned
    // reference is valid only until another record is added.
    WrittenComponent& FindOrAddWrittenComponent(Component& component)
    {
        const auto found =
            std::ranges::find(m_WrittenComponents.rbegin(), m_WrittenComponents.rend(), &component,
                              &WrittenComponent::component);
        return found != m_WrittenComponents.rend()
                   ? *found
                   : m_WrittenComponents.emplace_back(
                         WrittenComponent{&component, m_LogLocation, false});
    }

    void Resolve(SceneObject& root)
    {
        for (const Reference& reference : m_References)
        {
            m_LogLocation = reference.logLocation;
            // Paths start at the root of the file's tree, not at the node that holds the
            // reference; "." is the root itself.
            const std::vector<SceneObject*> targets =
                reference.path == "." ? std::vector{&root} : FindAll(root, reference.path);
            if (targets.empty())
                ReportProblem("there is no " + reference.path + ", the reference isn't set");
            else if (targets.size() > 1)
                ReportProblem("there are several " + reference.path + ", the reference isn't set");
            else if (!reference.take(*targets.front()) &&
                     std::ranges::none_of(targets.front()->Components(),
                                          [&](Component* each) { return reference.take(*each); }))
                ReportProblem(reference.path + " has the wrong type, the reference isn't set");
        }
    }

    void CheckComponents()
    {
        for (const WrittenComponent& written : m_WrittenComponents)
        {
            m_LogLocation = written.logLocation;
            // Includes the required fields of base classes. Fields are compared by address, so
            // equal names in two classes stay distinct.
            if (written.isAdded)
                for (const ClassInfo* info = &written.component->Class(); info; info = info->Base())
                    for (const Field& field : info->Fields())
                        if (field.isRequired &&
                            std::ranges::count(written.writtenFields, &field) == 0)
                            ReportProblem(field.name +
                                          " is missing, the component is created without it");
            // Also runs for components that the file only changed, and after Resolve, so their
            // references are already set if they could be.
            written.component->CheckContent(*this);
        }
    }

    static std::string Shortened(const Json& value)
    {
        std::string text = value.Write();
        // 57 characters and three dots make 60, so shortened text is never longer than text that
        // is left whole.
        if (text.size() > 60)
            text = text.substr(0, 57) + "...";
        return text;
    }

    std::string m_File;
    std::string m_LogLocation;
    const void* m_Field = nullptr;    // the field being read
    std::string m_FieldName;
    bool m_IsInStyle = false;
    std::vector<Reference> m_References;
    std::vector<WrittenComponent> m_WrittenComponents;
};

// Templates being read, outermost first.
std::vector<std::string>& TemplatesBeingRead()
{
    static std::vector<std::string> open;
    return open;
}

std::shared_ptr<Asset> ReadTemplate(const std::string& path)
{
    // If A uses B and B uses A, the list is A, B when A is requested again, and the warning names
    // B, the innermost open file. The null result makes CreateNode build a plain object there,
    // which ends the recursion.
    if (std::ranges::find(TemplatesBeingRead(), path) != TemplatesBeingRead().end())
    {
        Warn(path + ": contains itself through " + TemplatesBeingRead().back() +
             ", the inner reference is ignored");
        return nullptr;
    }
    // Every path from here must reach the matching pop_back, or later uses of this template would
    // be taken for a cycle.
    TemplatesBeingRead().push_back(path);
    std::shared_ptr<Template> read;
    const std::string extension = std::filesystem::path(path).extension().string();
    // A registered reader takes precedence over the JSON parser.
    if (const auto reader = Readers().find(extension); reader != Readers().end())
    {
        if (std::unique_ptr<SceneObject> root = reader->second(path))
            read = std::make_shared<Template>(std::move(root));
    }
    else if (const std::optional<std::string> text = ReadContentFile(path))
        read = Template::FromText(*text, path);
    else
        Warn(path + ": can't be read, it isn't loaded");
    TemplatesBeingRead().pop_back();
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
    // The key includes the dot, as in ".glb". A second reader for the same extension replaces the
    // first.
    Readers()[extension] = reader;
}

std::shared_ptr<Template> Template::FromText(std::string_view text, std::string_view logLocation)
{
    const std::optional<Json> json = Json::Parse(text, logLocation);
    if (!json)
        return nullptr;
    // Each text needs a TreeReader of its own, because the reader gathers references and
    // components that belong to a single tree. Null means that the top level isn't an object.
    std::unique_ptr<SceneObject> root = TreeReader(logLocation).Read(*json);
    return root ? std::make_shared<Template>(std::move(root)) : nullptr;
}
}    // namespace engine
