// URLs on the content server. Most begin with a root URL, the folder of the game's version and that
// of the server environment.
#pragma once

#include "engine/reflect/Enum.h"

#include <array>

namespace game
{
struct ServerSettings;

struct LwCommonString
{
    static constexpr uint16_t ClientSeasonVersion = 1;
    static constexpr uint16_t ClientRequiredVersion = 6;
    static constexpr uint16_t ClientRecommendedVersion = 0;
};

DESCRIBED_ENUM(SERVER, LIVE, QA, QA_PERFORMANCE, QA_EXAM, CAVREL, FORCE_PATCH)

class ContentUrls
{
public:
    static constexpr char NotDecided[] = "Not Decieded..";

    static std::string GetPlatformPath();
    static std::string MakeURLFromVersion();                    // such as "v1_6_0/"
    static std::string MakeDataURLFromServer(SERVER server);    // such as "resources/live/"

    // Fills both halves of m_ArrayAssetURL with the same addresses from the settings.
    void SetRoots(const ServerSettings& settings);
    // Uses the root URL from HbApplicationTxt if it is enabled and valid, otherwise
    // m_ArrayAssetURL[m_AssetURL].
    void MakeAssetURLFromServer(SERVER server);
    bool IsRootChosen() const { return m_CDNRoot != NotDecided; }

    std::string MakeDataURLFromServer() const;
    std::string GetConfigURL() const;
    std::string GetVersionURL() const { return m_AssetUrlRoot + "_version.txt"; }
    std::string GetURL(const std::string& package) const;
    std::string GetCommonURL(const std::string& path) const;

    std::string GetPictureURLOnIntro(const std::string& name) const;
    std::string GetPictureURLOnTutorial(const std::string& name) const;
    std::string GetPictureURLOnBanner(const std::string& name) const;
    std::string GetPictureURLFromIndex_1_200(int index) const;
    std::string GetPictureURLFromIndex_1_200_RANDOM() const;
    std::string GetPPLURL(const std::string& name) const;

    std::array<std::string, 8> m_ArrayAssetURL;
    int32_t m_AssetURL = 2;    // index into m_ArrayAssetURL
    SERVER m_Server = SERVER::QA;

private:
    std::string m_CDNRoot = NotDecided;
    std::string m_AssetUrlRoot = NotDecided;
};
}    // namespace game
