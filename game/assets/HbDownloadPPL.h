// Shows an image from the content server on its object, such as a billboard. The object stays
// unchanged if there is no asset manager or the image can't be loaded.
#pragma once

#include "engine/object/Component.h"

namespace engine
{
class Material;
class Texture;
}    // namespace engine

namespace game
{
class HbDownloadPPL : public engine::Component
{
    COMPONENT(HbDownloadPPL, Component)

public:
    void DownloadPPL();

    std::string m_PPLName = "ppl_001.jpg";

protected:
    void OnStart() override;

private:
    engine::Routine CoroutineDownload(std::string InURL);
    void Show(std::shared_ptr<engine::Texture> texture);

    std::shared_ptr<engine::Material> m_Material;
    // Downloaded images by URL, kept until the program ends.
    static inline std::map<std::string, std::shared_ptr<engine::Texture>> m_DictionaryPPL;
};
}    // namespace game
