// Writes and reads the tables defined in schema/.
//
//     namespace Ready = TRVNetwork::Room::Change::Ready;
//     TableBuilder builder;
//     Send(builder.Finish(Ready::CreateRequest(builder, true)));
//
//     if (const VerifiedTable<Ready::Response> notice{bytes})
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

// A received table. Converts to false unless all its offsets and lengths stay within its bytes.
// Nested tables, strings and vectors may still be null, and numbers can have any value.
template <class Table> class VerifiedTable
{
public:
    // Copies the bytes, since a table isn't aligned within its frame.
    explicit VerifiedTable(ByteView bytes) : m_Bytes(bytes.begin(), bytes.end())
    {
        if (!flatbuffers::Verifier(m_Bytes.data(), m_Bytes.size()).VerifyBuffer<Table>(nullptr))
            m_Bytes.clear();
    }

    explicit operator bool() const { return !m_Bytes.empty(); }
    const Table& operator*() const { return *operator->(); }
    const Table* operator->() const
    {
        assert(*this && "check that the table is valid before reading it");
        return flatbuffers::GetRoot<Table>(m_Bytes.data());
    }

private:
    Bytes m_Bytes;
};

inline std::string_view TextOf(const flatbuffers::String* text)
{
    return text ? std::string_view(text->c_str(), text->size()) : std::string_view();
}
template <class Number> std::vector<Number> NumbersOf(const flatbuffers::Vector<Number>* numbers)
{
    return numbers ? std::vector<Number>(numbers->begin(), numbers->end()) : std::vector<Number>();
}
}    // namespace game::YxNetwork
