// Reads, writes and copies fields by type.
#pragma once

#include "engine/base/Thing.h"
#include "engine/content/Content.h"
#include "engine/math/Curve.h"
#include "engine/math/Math.h"
#include "engine/reflect/Enum.h"
#include "engine/reflect/Json.h"
#include "engine/reflect/Value.h"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine
{
class ClassInfo;

// Finds the copy of each object and component while a tree of objects is copied.
class CopyMap
{
public:
    void Add(const Thing& source, Thing& copy) { m_Copies[source.InstanceId()] = &copy; }
    Thing* CopyOf(int32_t sourceId) const
    {
        const auto found = m_Copies.find(sourceId);
        return found == m_Copies.end() ? nullptr : found->second;
    }
    void Reserve(size_t count) { m_Copies.reserve(count); }

private:
    std::unordered_map<int32_t, Thing*> m_Copies;
};

// The context in which a field is read: its file's format, references and error messages.
class FieldReader
{
public:
    virtual ~FieldReader() = default;

    // If true, unknown members are ignored, and 1/0, true/false and numbers in strings are
    // interchangeable.
    virtual bool IsLenient() const { return true; }

    // Logs a problem and the place where it was found.
    virtual void ReportProblem(const std::string& problem) = 0;

    // Resolves an object path below the file's root, once the whole file is read. `take` is called
    // with the object and then with its components, until it accepts one.
    virtual void ResolveLater(const std::string& path, std::function<bool(Thing&)> take);

    // The value of a named style, such as a colour. Absent if there is no such style.
    virtual Json FindStyle(std::string_view name) const { return {}; }
};

// Provides Read, Write and Copy for each supported type. Read returns false if it rejects the
// value; numbers, flags and strings then stay unchanged. Specialise it for types of your own.
template <class T> struct FieldTraits;

template <class T> struct PlainFieldTraits
{
    static void Copy(T& to, const T& from, const CopyMap&) { to = from; }
};

template <> struct FieldTraits<bool> : PlainFieldTraits<bool>
{
    static bool Read(const Json& json, bool& field, FieldReader& reader)
    {
        if (!reader.IsLenient() && !json.IsBool())
            return false;
        field = json.LenientBool();
        return true;
    }
    static void Write(JsonWriter& json, bool field) { json.Value(field); }
};

template <class T>
requires std::is_arithmetic_v<T>
struct FieldTraits<T> : PlainFieldTraits<T>
{
    static bool Read(const Json& json, T& field, FieldReader& reader)
    {
        if constexpr (std::is_integral_v<T>)
        {
            if (!reader.IsLenient() &&
                !(json.IsNumber() && std::trunc(json.Number()) == json.Number()))
                return false;
            if constexpr (std::is_same_v<T, uint64_t>)
                field = json.LenientUnsignedNumber();
            else
            {
                const int64_t number = json.LenientWholeNumber();
                if (!std::in_range<T>(number))
                    return false;
                field = static_cast<T>(number);
            }
        }
        else
        {
            if (!reader.IsLenient() && !json.IsNumber())
                return false;
            field = static_cast<T>(json.LenientNumber());
        }
        return true;
    }
    static void Write(JsonWriter& json, T field)
    {
        if constexpr (std::is_floating_point_v<T>)
            json.Value(field);
        else if constexpr (std::is_unsigned_v<T>)
            json.Value(static_cast<uint64_t>(field));
        else
            json.Value(static_cast<int64_t>(field));
    }
};

template <> struct FieldTraits<std::string> : PlainFieldTraits<std::string>
{
    static bool Read(const Json& json, std::string& field, FieldReader& reader)
    {
        if (!reader.IsLenient() && !json.IsText())
            return false;
        field = json.LenientText();
        return true;
    }
    static void Write(JsonWriter& json, const std::string& field)
    {
        json.Value(std::string_view(field));
    }
};

template <DescribedEnum T> struct FieldTraits<T> : PlainFieldTraits<T>
{
    static bool Read(const Json& json, T& field, FieldReader& reader)
    {
        const std::optional<T> value = json.IsText()
                                           ? ParseEnum<T>(json.Text())
                                           : std::optional(static_cast<T>(json.WholeNumber()));
        if (value)
            field = *value;
        return value && (json.IsText() || json.IsNumber());
    }
    static void Write(JsonWriter& json, T field) { json.Value(std::string_view(EnumName(field))); }
};

bool ReadNumbers(const Json& json, float* numbers, size_t count);
void WriteNumbers(JsonWriter& json, const float* numbers, size_t count);

template <class T, size_t Count> struct NumbersFieldTraits : PlainFieldTraits<T>
{
    static bool Read(const Json& json, T& field, FieldReader&)
    {
        return ReadNumbers(json, reinterpret_cast<float*>(&field), Count);
    }
    static void Write(JsonWriter& json, const T& field)
    {
        WriteNumbers(json, reinterpret_cast<const float*>(&field), Count);
    }
};
template <> struct FieldTraits<glm::vec2> : NumbersFieldTraits<glm::vec2, 2>
{
};
template <> struct FieldTraits<glm::vec3> : NumbersFieldTraits<glm::vec3, 3>
{
};
template <> struct FieldTraits<glm::vec4> : NumbersFieldTraits<glm::vec4, 4>
{
};
template <> struct FieldTraits<Rect> : NumbersFieldTraits<Rect, 4>
{
};

// In JSON: [pitch, yaw, roll] in degrees.
template <> struct FieldTraits<glm::quat> : PlainFieldTraits<glm::quat>
{
    static bool Read(const Json& json, glm::quat& field, FieldReader& reader);
    static void Write(JsonWriter& json, const glm::quat& field);
};

// In JSON: [r, g, b], [r, g, b, a], "#RRGGBB" or "#RRGGBBAA". Templates may also use a colour's
// name.
template <> struct FieldTraits<Colour> : PlainFieldTraits<Colour>
{
    static bool Read(const Json& json, Colour& field, FieldReader& reader);
    static void Write(JsonWriter& json, const Colour& field);
};

// In JSON: [[time, value], ...] or [[time, value, slope before, slope after], ...].
template <> struct FieldTraits<Curve> : PlainFieldTraits<Curve>
{
    static bool Read(const Json& json, Curve& field, FieldReader& reader);
    static void Write(JsonWriter& json, const Curve& field);
};

// Reads an asset by its content name ("Effects/Dot"), but writes its name without the folder
// ("Dot").
template <class T>
requires std::is_base_of_v<Asset, T>
struct FieldTraits<std::shared_ptr<T>> : PlainFieldTraits<std::shared_ptr<T>>
{
    static bool Read(const Json& json, std::shared_ptr<T>& field, FieldReader& reader)
    {
        const std::string name = json.Text();
        field = Content::Find<T>(name);
        if (!field && !name.empty() && !Content::FindFile(T::Kind(), name))
            reader.ReportProblem("there is no " + std::string(T::Kind().name) + " " + name +
                                 ", the reference is null");
        return json.IsText() || json.IsNull();
    }
    static void Write(JsonWriter& json, const std::shared_ptr<T>& field)
    {
        json.Value(std::string_view(field ? field->Name() : std::string()));
    }
};

// Reads the path of an object or component in the same file, but always writes null.
template <class T> struct FieldTraits<Handle<T>>
{
    static bool Read(const Json& json, Handle<T>& field, FieldReader& reader)
    {
        if (json.IsText() && !json.Text().empty())
            reader.ResolveLater(json.Text(),
                                [&field](Thing& found)
                                {
                                    T* const target = dynamic_cast<T*>(&found);
                                    if (target)
                                        field = target;
                                    return target != nullptr;
                                });
        return json.IsText() || json.IsNull();
    }
    static void Write(JsonWriter& json, const Handle<T>&) { json.Null(); }
    static void Copy(Handle<T>& to, const Handle<T>& from, const CopyMap& copies)
    {
        Thing* const copy = copies.CopyOf(from.Id());
        to = copy ? Handle<T>(dynamic_cast<T*>(copy)) : from;
    }
};

template <class T> struct FieldTraits<std::vector<T>>
{
    static bool Read(const Json& json, std::vector<T>& field, FieldReader& reader)
    {
        if (!json.IsList() && !json.IsNull())
            return false;
        // Creates all elements first. They must not move later, because references in them may be
        // filled in after this call.
        field.assign(json.Size(), T());
        bool fits = true;
        for (size_t i = 0; i < field.size() && fits; ++i)
            fits = ReadItem(json.At(i), field, i, reader);
        return fits;
    }
    static void Write(JsonWriter& json, const std::vector<T>& field)
    {
        json.BeginList();
        for (const T& item : field)
            FieldTraits<T>::Write(json, item);
        json.EndList();
    }
    static void Copy(std::vector<T>& to, const std::vector<T>& from, const CopyMap& copies)
    {
        to.resize(from.size());
        if constexpr (std::is_same_v<T, bool>)
            to = from;
        else
            for (size_t i = 0; i < from.size(); ++i)
                FieldTraits<T>::Copy(to[i], from[i], copies);
    }

private:
    static bool ReadItem(const Json& json, std::vector<T>& field, size_t i, FieldReader& reader)
    {
        if constexpr (std::is_same_v<T, bool>)
        {
            bool item = false;
            const bool fits = FieldTraits<bool>::Read(json, item, reader);
            field[i] = item;
            return fits;
        }
        else
            return FieldTraits<T>::Read(json, field[i], reader);
    }
};

// A shorter list leaves the remaining elements unchanged.
template <class T, size_t Count> struct FieldTraits<std::array<T, Count>>
{
    static bool Read(const Json& json, std::array<T, Count>& field, FieldReader& reader)
    {
        bool fits = json.IsList() && json.Size() <= Count;
        for (size_t i = 0; i < json.Size() && fits; ++i)
            fits = FieldTraits<T>::Read(json.At(i), field[i], reader);
        return fits;
    }
    static void Write(JsonWriter& json, const std::array<T, Count>& field)
    {
        json.BeginList();
        for (const T& item : field)
            FieldTraits<T>::Write(json, item);
        json.EndList();
    }
    static void Copy(std::array<T, Count>& to, const std::array<T, Count>& from,
                     const CopyMap& copies)
    {
        for (size_t i = 0; i < Count; ++i)
            FieldTraits<T>::Copy(to[i], from[i], copies);
    }
};

// An empty optional is null in JSON.
template <class T> struct FieldTraits<std::optional<T>>
{
    static bool Read(const Json& json, std::optional<T>& field, FieldReader& reader)
    {
        field.reset();
        return json.IsNull() || FieldTraits<T>::Read(json, field.emplace(), reader);
    }
    static void Write(JsonWriter& json, const std::optional<T>& field)
    {
        field ? FieldTraits<T>::Write(json, *field) : json.Null();
    }
    static void Copy(std::optional<T>& to, const std::optional<T>& from, const CopyMap& copies)
    {
        to.reset();
        if (from)
            FieldTraits<T>::Copy(to.emplace(), *from, copies);
    }
};

// Reads, writes and copies a field through a pointer, without knowing its type.
class FieldType
{
public:
    virtual ~FieldType() = default;
    virtual bool Read(const Json& json, void* field, FieldReader& reader) const = 0;
    virtual void Write(JsonWriter& json, const void* field) const = 0;
    virtual void Copy(void* to, const void* from, const CopyMap& copies) const = 0;
    virtual Value Get(const void* field) const = 0;    // empty for records and lists of them
};

template <class T> constexpr bool HoldsRecords = requires
{
    typename T::IsRecord;
};
template <class T> constexpr bool HoldsRecords<std::optional<T>> = HoldsRecords<T>;
template <class T> constexpr bool HoldsRecords<std::vector<T>> = HoldsRecords<T>;

template <class T> const FieldType& FieldTypeOf()
{
    class Typed : public FieldType
    {
        bool Read(const Json& json, void* field, FieldReader& reader) const override
        {
            return FieldTraits<T>::Read(json, *static_cast<T*>(field), reader);
        }
        void Write(JsonWriter& json, const void* field) const override
        {
            FieldTraits<T>::Write(json, *static_cast<const T*>(field));
        }
        void Copy(void* to, const void* from, const CopyMap& copies) const override
        {
            FieldTraits<T>::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
        }
        Value Get(const void* field) const override
        {
            if constexpr (HoldsRecords<T>)
                return {};
            else
                return *static_cast<const T*>(field);
        }
    };
    static const Typed type;
    return type;
}
}    // namespace engine
