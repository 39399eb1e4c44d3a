// Reads the input as each of the package lists: the manifest, the database of package contents, and
// the asset manager's versions.
#include "game/assets/manager/VersionFile.h"
#include "game/assets/packages/BundleDatabase.h"
#include "tests/fuzz/Reader.h"

using namespace game;

READER(Manifests)
{
    const std::string text(bytes);
    const auto package = engine::Package::FromBytes(
        "package", engine::Package::Write(
                       {{BundleManifest::FileName, text}, {BundleDatabase::FileName(), text}})
                       .value());
    BundleManifest::Read(*package);
    BundleDatabase::Read(*package);
    if (auto versions = VersionFile::Read(text))
        versions->ReadCrcs(text, true);
}
