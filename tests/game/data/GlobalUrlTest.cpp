/*
 * Registers two tables with the process-wide HbGlobalURL, which must not hold one yet: the second
 * is refused, so looking up its key gives the fallback text.
 */
#include "game/data/tables/HbGlobalURL.h"

#include <gtest/gtest.h>

using namespace game;

TEST(HbGlobalURL, TakesOnlyItsFirstTable)
{
    HbGlobalURL& urls = HbGlobalURL::Instance();
    EXPECT_TRUE(urls.DataRegister("Key\tAddress\r\nhelp\thttp://localhost/help\r\n"));
    EXPECT_FALSE(urls.DataRegister("Key\tAddress\r\nshop\thttp://localhost/shop\r\n"));
    urls.Initialize();
    EXPECT_EQ(urls.GetURL("help"), "http://localhost/help");
    EXPECT_EQ(urls.GetURL("shop"), "Can not find text!");
}
