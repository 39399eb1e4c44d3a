// Reads the input as a package from the content server.
#include "game/assets/packages/BundleDatabase.h"
#include "tests/fuzz/Reader.h"

READER(Packages)
{
    const auto package = engine::Package::FromBytes("package", std::string(bytes));
    if (!package)
        return;
    for (const std::string& file : package->Files())
        package->Read(file);
    package->SetRoot("Assets/Resources/");
    game::BundleManifest::Read(*package);
    game::BundleDatabase::Read(*package);
}
