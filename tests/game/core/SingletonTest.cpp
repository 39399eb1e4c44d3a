/*
 * Checks three kinds of singleton. YxComponentSingleton and HbSingleton find their component in
 * the world or create it on request, and return null once that world is being destroyed. They
 * differ when a second instance appears: the first kind switches to it, the second stays with the
 * one it has. YxSingleton is a plain object that needs no world.
 */
#include "game/core/HbSingleton.h"
#include "game/core/YxComponentSingleton.h"
#include "game/core/YxSingleton.h"
#include "tests/engine/object/WorldFixture.h"

using namespace game;

namespace
{
class SampleComponentSingleton : public YxComponentSingleton<SampleComponentSingleton>
{
    COMPONENT(SampleComponentSingleton, YxComponentSingleton)
};
DESCRIBE(SampleComponentSingleton)

class SampleHbSingleton : public HbSingleton<SampleHbSingleton>
{
    COMPONENT(SampleHbSingleton, HbSingleton)

public:
    int m_InitCount = 0;

protected:
    void Init() override { ++m_InitCount; }
};
DESCRIBE(SampleHbSingleton)

// Requests a SampleHbSingleton whose OnCreate hasn't run yet.
class EarlyRequester : public engine::Component
{
    COMPONENT(EarlyRequester, engine::Component)

protected:
    void OnCreate() override { SampleHbSingleton::instance(); }
};
DESCRIBE(EarlyRequester)

// Requests both component singletons while the scenes are being destroyed.
class LateRequester : public engine::Component
{
    COMPONENT(LateRequester, engine::Component)

public:
    // Empty until OnDestroy has run, so a test can tell "asked and found nothing" from "never
    // asked".
    std::optional<bool>* m_FoundSingleton = nullptr;

protected:
    void OnDestroy() override
    {
        *m_FoundSingleton = SampleComponentSingleton::Get() || SampleHbSingleton::instance();
    }
};
DESCRIBE(LateRequester)

class SamplePlainSingleton : public YxSingleton<SamplePlainSingleton>
{
public:
    void Init() override
    {
        ++m_InitCount;
        // Get must already return this object while Init is running, so the instance has to be
        // registered before Init is called.
        EXPECT_EQ(&Get(), this);
    }
    int m_InitCount = 0;
};
}    // namespace

TEST(Singleton, ReturnsNullOnceTheWorldIsBeingDestroyed)
{
    // Declared outside the block because LateRequester writes to it while the world is destroyed.
    std::optional<bool> foundSingleton;
    {
        engine::World world;
        engine::SceneObject::Create("LateRequester").Add<LateRequester>().m_FoundSingleton =
            &foundSingleton;
        // Both singletons exist before the world ends, so the null results come from its
        // destruction and not from a missing instance.
        EXPECT_TRUE(SampleComponentSingleton::Get());
        EXPECT_TRUE(SampleHbSingleton::instance());
    }
    EXPECT_EQ(foundSingleton, false);
    EXPECT_EQ(SampleComponentSingleton::Get(), nullptr);
    EXPECT_EQ(SampleHbSingleton::instance(), nullptr);
    EXPECT_FALSE(SampleHbSingleton::isInstanced());

    // The refusal belongs to the old world: a new one gets a new instance.
    engine::World next;
    EXPECT_TRUE(SampleComponentSingleton::Get());
}

class SingletonTest : public WorldTest
{
};

TEST_F(SingletonTest, FindsTheComponentOrCreatesItInTheGlobalScene)
{
    engine::Scene& global = m_World.AddScene("Global");
    // A second scene shows that the new object goes to Global even if that isn't the scene added
    // last.
    m_World.AddScene("Track");
    SampleComponentSingleton* const made = SampleComponentSingleton::Get();
    EXPECT_EQ(made->Object().Name(), "SampleComponentSingleton");
    EXPECT_EQ(made->Object().GetScene(), &global);
    EXPECT_EQ(SampleComponentSingleton::Get(), made);

    SampleComponentSingleton& authored = Add("Shelf").Add<SampleComponentSingleton>();
    // The component placed in the world replaces the one made on request.
    EXPECT_EQ(SampleComponentSingleton::Get(), &authored);
}

TEST_F(SingletonTest, HbSingletonKeepsTheFirstInstance)
{
    SampleHbSingleton& first = Add("Door").Add<SampleHbSingleton>();
    SampleHbSingleton& second = Add("Hall").Add<SampleHbSingleton>();
    EXPECT_EQ(SampleHbSingleton::instance(), &first);
    EXPECT_EQ(first.m_InitCount, 1);
    EXPECT_EQ(second.m_InitCount, 0);
    first.Object().DestroyNow();
    // When the first instance is gone, the remaining one takes over.
    EXPECT_EQ(SampleHbSingleton::instance(), &second);
}

TEST_F(SingletonTest, HbSingletonInitRunsOnceEvenIfRequestedBeforeOnCreate)
{
    engine::SceneObject& house = Add("House");
    // While the house is off, OnCreate doesn't run, so both components can be added first.
    // EarlyRequester is added before the singleton, so on activation it asks for an instance whose
    // OnCreate is still to come.
    house.SetActive(false);
    house.Add<EarlyRequester>();
    const SampleHbSingleton& singleton = house.Add<SampleHbSingleton>();
    house.SetActive(true);
    EXPECT_EQ(SampleHbSingleton::instance(), &singleton);
    EXPECT_EQ(singleton.m_InitCount, 1);
}

TEST(Singleton, YxSingletonIsInitialisedOnce)
{
    SamplePlainSingleton::Get();
    EXPECT_EQ(SamplePlainSingleton::Get().m_InitCount, 1);
}
