// Reads the input as the files that store the player's preferences and options.
#include "engine/storage/Files.h"
#include "game/core/YxPrefs.h"
#include "game/settings/YxOptions.h"
#include "tests/fuzz/Reader.h"

#include <fstream>

using namespace game;

READER(Preferences)
{
    for (const std::string file : {"Preferences.sav", s_OptionSaveFile})
    {
        // The temporary stream is closed at the end of this statement, so the file is complete
        // before its path is forgotten and read again.
        std::ofstream(engine::PersistentFolder() / file, std::ios::binary) << bytes;
        engine::StoredValues::ForgetPath(file);
    }
    YxOptions().LoadOptions();
    // The keys come from the input itself, and each is read as every kind of value, whatever was
    // stored.
    for (const std::string& key : YxSaveGame::GetKeys("Preferences.sav"))
    {
        YxPrefs::GetFloat(key, 1);
        YxPrefs::GetInt64(key);
        YxPrefs::SimpleDecryptString(YxPrefs::GetString(key), "passphrase");
        YxPrefs::GetACEString(key);
    }
}
