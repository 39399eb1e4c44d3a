// There is one, made when it is first asked for, and it stays until the program ends.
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
            isNew = false;    // Init may ask for the instance, too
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
