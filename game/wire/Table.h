// Writing and reading the tables of the schema, which lies in schema/.
//
//     namespace Ready = TRVNetwork::Room::Change::Ready;
//     TableBuilder builder;
//     Send(builder.Finish(Ready::CreateRequest(builder, true)));
//
//     if (const Verified<Ready::Response> notice{bytes})
//         SetReady(notice->IndexAtRoom(), notice->IsReady());
#pragma once

#include "game/protocol/ciphers/Bytes.h"

#include <flatbuffers/flatbuffers.h>

namespace game::YxNetwork
{
class TableBuilder : public flatbuffers::FlatBufferBuilder
{
public:
    template <class Table> Bytes Finish(flatbuffers::Offset<Table> root)
    {
        FlatBufferBuilder::Finish(root);
        return Bytes(GetBufferPointer(), GetBufferPointer() + GetSize());
    }
};

// A table from outside. It is false unless all its offsets and lengths stay within its bytes.
// Nested tables, texts and vectors may still be absent, and numbers may be anything.
template <class Table> class Verified
{
public:
    // It keeps a copy: within a frame a table isn't aligned.
    explicit Verified(ByteView bytes) : m_Bytes(bytes.begin(), bytes.end())
    {
        if (!flatbuffers::Verifier(m_Bytes.data(), m_Bytes.size()).VerifyBuffer<Table>(nullptr))
            m_Bytes.clear();
    }

    explicit operator bool() const { return !m_Bytes.empty(); }
    const Table& operator*() const { return *operator->(); }
    const Table* operator->() const
    {
        assert(*this && "ask whether a table is sound before you read it");
        return flatbuffers::GetRoot<Table>(m_Bytes.data());
    }

private:
    Bytes m_Bytes;
};

// Absent is taken for empty.
inline std::string_view TextOf(const flatbuffers::String* text)
{
    return text ? std::string_view(text->c_str(), text->size()) : std::string_view();
}
template <class Number> std::vector<Number> NumbersOf(const flatbuffers::Vector<Number>* numbers)
{
    return numbers ? std::vector<Number>(numbers->begin(), numbers->end()) : std::vector<Number>();
}
}    // namespace game::YxNetwork
