/*
 * Takes the material of its object on start and puts a texture into it, either at once from the
 * static cache or after a download in a coroutine. All instances share the cache, so an image that
 * one has finished loading needs no second request.
 */
#include "game/assets/HbDownloadPPL.h"

#include "engine/object/SceneObject.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/render/files/Jpeg.h"
#include "engine/web/Http.h"
#include "game/assets/manager/YxAssetManager.h"
#include "game/data/YxGlobals.h"

namespace game
{
DESCRIBE(HbDownloadPPL, m_PPLName)

void HbDownloadPPL::OnStart()
{
    // Without a renderer, m_Material stays null, and the downloaded image is dropped without being
    // cached.
    if (engine::Renderer* const renderer = Object().Get<engine::Renderer>())
        m_Material = renderer->OwnMaterial();
    DownloadPPL();
}

void HbDownloadPPL::DownloadPPL()
{
    if (!YxGlobals::AssetM)
        return;
    ContentUrls& urls = YxGlobals::AssetM->urls;
    // GetPPLURL builds on the root, which is placeholder text until one is chosen.
    if (!urls.IsRootChosen())
        urls.MakeAssetURLFromServer(urls.m_Server);
    const std::string url = urls.GetPPLURL(m_PPLName);
    if (const auto known = m_DictionaryPPL.find(url); known != m_DictionaryPPL.end())
        Show(known->second);
    else
        Run(CoroutineDownload(url));
}

engine::Routine HbDownloadPPL::CoroutineDownload(std::string InURL)
{
    std::optional<engine::HttpResponse> response;
    engine::HttpClient client;
    client.Send({.url = InURL}, [&response](const auto& arrived) { response = arrived; });
    while (!response)
        co_await engine::NextFrame();
    if (!m_Material || !response->IsSuccess())
        co_return;
    if (const auto texture = engine::ReadImage(response->body, InURL))
    {
        Show(texture);
        // If another instance has stored the same URL in the meantime, emplace keeps that entry.
        m_DictionaryPPL.emplace(InURL, texture);
    }
}

void HbDownloadPPL::Show(std::shared_ptr<engine::Texture> texture)
{
    if (m_Material)
        m_Material->SetTexture("_MainTex", std::move(texture));
}
}    // namespace game
