// A singleton that is created on first use and lives until the program ends.
#pragma once

namespace game
{
template <class T> class YxSingleton
{
public:
    static T& Get()
    {
        static bool isNew = true;
        static T instance;
        if (isNew)
        {
            isNew = false;    // set first, because Init may call Get
            instance.Init();
        }
        return instance;
    }

    virtual ~YxSingleton() = default;
    virtual void Init() {}

protected:
    YxSingleton() = default;
};
}    // namespace game
