#include "game/core/HbSingleton.h"
#include "game/core/YxComponentSingleton.h"
#include "game/core/YxSingleton.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

namespace
{
class Librarian : public YxComponentSingleton<Librarian>
{
    COMPONENT(Librarian, YxComponentSingleton)
};
DESCRIBE(Librarian)

class Butler : public HbSingleton<Butler>
{
    COMPONENT(Butler, HbSingleton)

public:
    int m_InitCount = 0;

protected:
    void Init() override { ++m_InitCount; }
};
DESCRIBE(Butler)

// Requests the Butler component before that component's own `OnCreate` has run.
class Guest : public engine::Component
{
    COMPONENT(Guest, engine::Component)

protected:
    void OnCreate() override { Butler::instance(); }
};
DESCRIBE(Guest)

// Requests both component singletons while the scenes are being destroyed.
class Latecomer : public engine::Component
{
    COMPONENT(Latecomer, engine::Component)

public:
    std::optional<bool>* m_FoundSingleton = nullptr;

protected:
    void OnDestroy() override { *m_FoundSingleton = Librarian::Get() || Butler::instance(); }
};
DESCRIBE(Latecomer)

class Ledger : public YxSingleton<Ledger>
{
public:
    void Init() override
    {
        ++m_InitCount;
        EXPECT_EQ(&Get(), this);
    }
    int m_InitCount = 0;
};
}    // namespace

TEST(Singleton, AnswersNoneOnceTheGameHasEnded)
{
    std::optional<bool> foundSingleton;
    {
        engine::World world;
        engine::SceneObject::Create("Latecomer").Add<Latecomer>().m_FoundSingleton =
            &foundSingleton;
        EXPECT_TRUE(Librarian::Get());
        EXPECT_TRUE(Butler::instance());
    }
    EXPECT_EQ(foundSingleton, false);
    EXPECT_EQ(Librarian::Get(), nullptr);
    EXPECT_EQ(Butler::instance(), nullptr);
    EXPECT_FALSE(Butler::isInstanced());

    engine::World next;
    EXPECT_TRUE(Librarian::Get());
}

class SingletonTest : public WorldTest
{
};

TEST_F(SingletonTest, AComponentIsFoundOrMadeInTheSceneThatStays)
{
    engine::Scene& global = m_World.AddScene("Global");
    m_World.AddScene("Track");
    Librarian* const made = Librarian::Get();
    EXPECT_EQ(made->Object().Name(), "Librarian");
    EXPECT_EQ(made->Object().GetScene(), &global);
    EXPECT_EQ(Librarian::Get(), made);

    Librarian& authored = Add("Shelf").Add<Librarian>();
    EXPECT_EQ(Librarian::Get(), &authored);
}

TEST_F(SingletonTest, TheOlderKindKeepsTheFirst)
{
    Butler& first = Add("Door").Add<Butler>();
    Butler& second = Add("Hall").Add<Butler>();
    EXPECT_EQ(Butler::instance(), &first);
    EXPECT_EQ(first.m_InitCount, 1);
    EXPECT_EQ(second.m_InitCount, 0);
    first.Object().DestroyNow();
    EXPECT_EQ(Butler::instance(), &second);
}

TEST_F(SingletonTest, TheOlderKindBeginsOnceThoughAskedForBeforeItsTurn)
{
    engine::SceneObject& house = Add("House");
    house.SetActive(false);
    house.Add<Guest>();
    const Butler& butler = house.Add<Butler>();
    house.SetActive(true);
    EXPECT_EQ(Butler::instance(), &butler);
    EXPECT_EQ(butler.m_InitCount, 1);
}

TEST(Singleton, APlainOneIsMadeOnce)
{
    Ledger::Get();
    EXPECT_EQ(Ledger::Get().m_InitCount, 1);
}
