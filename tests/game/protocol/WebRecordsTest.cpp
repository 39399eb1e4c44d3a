/*
 * Checks how web records are read from JSON and written back, above all where names, number sizes
 * or the order of members matter.
 */
#include "game/protocol/web/RankingRecords.h"
#include "game/protocol/web/SharedTableRecords.h"
#include "game/protocol/web/SignInRecords.h"

#include <gtest/gtest.h>

using namespace game::YxNetwork;
using engine::ReadRecord;
using engine::WriteRecord;

TEST(WebRecords, TableIsFoundOnlyUnderItsOwnName)
{
    // Builds a reply whose table has the given name. Under a wrong name the rows stay empty, but
    // reading still succeeds.
    const auto rowsUnder = [](const std::string& name)
    {
        const std::string text = R"({"data":{"const_data":{")" + name + R"(":[{"index":7}]}}})";
        return ReadRecord<RootShareCOUNTRY>(text, "test").value().data->const_data->rows;
    };
    // The odd spelling is the key that the record expects, so correcting it would lose the table.
    EXPECT_EQ(rowsUnder("counrty").value().at(0).index, 7);
    EXPECT_FALSE(rowsUnder("country"));
}

TEST(WebRecords, LeagueClassIsWrittenUnderTheJsonNameClass)
{
    const S_LEAGUE league = ReadRecord<S_LEAGUE>(R"({"class":3})", "test").value();
    EXPECT_EQ(league.class_, 3);
    EXPECT_NE(WriteRecord(league).find(R"("class":3)"), std::string::npos);
}

TEST(WebRecords, AnyJsonValueAndLargeNumbersSurviveARoundTrip)
{
    // The big number is 2^64 - 1, which a double would round.
    const std::string any = R"({"b":[1,-2,0.5,true,null],"a":"x","big":18446744073709551615})";
    const Account account =
        ReadRecord<Account>(R"({"uuid":18446744073709551614,"list_order":)" + any + "}", "test")
            .value();
    EXPECT_EQ(account.uuid, 18446744073709551614u);
    EXPECT_FALSE(account.nick_name);
    EXPECT_NE(WriteRecord(account).find(any), std::string::npos);
}

TEST(WebRecords, CarsResultIsWrittenInTheOrderOfItsMembers)
{
    // The whole text is compared, so reordering the struct's members breaks this test.
    EXPECT_EQ(WriteRecord(Result_BotRequestInfo{4, true, 2, 1, 86, 1200}),
              R"({"index":4,"is_retire":true,"rank":2,"team_rank":1,"uuid":86,"rating":1200})");
}
