/*
 * Builds addresses by joining strings. SetRoots fills the table of roots, MakeAssetURLFromServer
 * picks one and derives the asset root from it, and the getters append folders and file names. It
 * must therefore run before the getters that use a root. No slash is added after the root, so it
 * has to bring its own.
 */
#include "game/assets/manager/ContentUrls.h"

#include "engine/base/Device.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "game/core/HbApplicationTxt.h"
#include "game/protocol/ServerSettings.h"

namespace game
{
// Whether to use the root URL from HbApplicationTxt. It was downloaded, so it must not point to
// local files.
static bool UsesRootFromApplicationText()
{
    // The comparison is case-sensitive, so a scheme in capitals is refused too. A disabled address
    // is passed over without a warning.
    const std::string& url = HbApplicationTxt::global_cdn_url;
    const bool isWebUrl = url.starts_with("http://") || url.starts_with("https://");
    if (HbApplicationTxt::global_cdn_enable && !isWebUrl)
        engine::Warn("global_cdn_url isn't an http or https address and is ignored");
    return HbApplicationTxt::global_cdn_enable && isWebUrl;
}

std::string ContentUrls::GetPlatformPath()
{
    // Every platform other than Android uses the iphone folder.
    return engine::ThisDevice().platform == engine::Platform::Android ? "android" : "iphone";
}

std::string ContentUrls::MakeURLFromVersion()
{
    return engine::Format("v{0}_{1}_{2}/", LwCommonString::ClientSeasonVersion,
                          LwCommonString::ClientRequiredVersion,
                          LwCommonString::ClientRecommendedVersion);
}

std::string ContentUrls::MakeDataURLFromServer(SERVER server)
{
    switch (server)
    {
    case SERVER::QA:
        return "resources/qa/";
    case SERVER::QA_PERFORMANCE:
        return "resources/qa_performance/";
    case SERVER::QA_EXAM:
        return "resources/review/";
    case SERVER::CAVREL:
        return "resources/cavrel/";
    // LIVE and FORCE_PATCH both end up here.
    default:
        return "resources/live/";
    }
}

void ContentUrls::SetRoots(const ServerSettings& settings)
{
    // With eight entries, the index passed on runs 0, 1, 2, 3 and again 0, 1, 2, 3, so entry 6
    // equals entry 2.
    for (size_t i = 0; i < m_ArrayAssetURL.size(); ++i)
        m_ArrayAssetURL[i] = settings.PatchRoot(i % (m_ArrayAssetURL.size() / 2));
}

void ContentUrls::MakeAssetURLFromServer(SERVER server)
{
    // The remainder keeps the index within the array: 9 becomes 1, and -1 becomes 7.
    m_CDNRoot = UsesRootFromApplicationText()
                    ? HbApplicationTxt::global_cdn_url
                    : m_ArrayAssetURL[size_t(m_AssetURL) % m_ArrayAssetURL.size()];
    // This root follows the argument, whereas GetCommonURL goes by m_Server. Passing m_Server
    // keeps both in the same environment.
    m_AssetUrlRoot =
        m_CDNRoot + MakeURLFromVersion() + MakeDataURLFromServer(server) + GetPlatformPath() + "/";
}

std::string ContentUrls::MakeDataURLFromServer() const
{
    return m_CDNRoot + MakeURLFromVersion() + MakeDataURLFromServer(m_Server);
}

std::string ContentUrls::GetConfigURL() const
{
    // The configuration lies outside the environment folders, so all environments share one file
    // for each version and platform.
    return m_CDNRoot + MakeURLFromVersion() + "config/_config_" + GetPlatformPath() + ".txt";
}

std::string ContentUrls::GetURL(const std::string& package) const
{
    return m_AssetUrlRoot + package + ".YxASSET";
}

std::string ContentUrls::GetCommonURL(const std::string& path) const
{
    // Leaves out the platform folder, so all platforms share these files. For QA, "ppl/a.jpg"
    // becomes the root plus "v1_6_0/resources/qa/common/ppl/a.jpg".
    return MakeDataURLFromServer() + "common/" + path;
}

std::string ContentUrls::GetPictureURLOnIntro(const std::string& name) const
{
    return GetCommonURL("intro/" + name);
}

std::string ContentUrls::GetPictureURLOnTutorial(const std::string& name) const
{
    return GetCommonURL("picture/" + name);
}

std::string ContentUrls::GetPictureURLOnBanner(const std::string& name) const
{
    return GetCommonURL("banner/" + name);
}

std::string ContentUrls::GetPictureURLFromIndex_1_200(int index) const
{
    return GetPictureURLOnTutorial(std::to_string(index) + ".jpg");
}

std::string ContentUrls::GetPictureURLFromIndex_1_200_RANDOM() const
{
    return GetPictureURLFromIndex_1_200(engine::Random::Shared().Range(1, 199));
}

std::string ContentUrls::GetPPLURL(const std::string& name) const
{
    return GetCommonURL("ppl/" + name);
}
}    // namespace game
