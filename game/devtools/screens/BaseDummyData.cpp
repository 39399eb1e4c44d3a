/*
 * Opens a screen by name with optional sample data. The data's template is instantiated briefly:
 * Initialize runs first, then Settings fills the popup request. A popup gets its data through that
 * request, a menu through SetUpMenu once it is open.
 */
#include "game/devtools/screens/BaseDummyData.h"

#include "game/ui/YxUIMgr.h"

namespace game
{
DESCRIBE(BaseDummyData)

BaseUI* BaseDummyData::Open(const std::string& screenName, bool isQueued)
{
    YxUIMgr* const manager = YxUIMgr::Get();
    // A suffix such as "-Empty" selects other sample data for the same screen.
    const std::string className = screenName.substr(0, screenName.find('-'));
    // "BasicPopupUI-Empty" looks up the class BasicPopupUI, while the template below is found by
    // the full name.
    const engine::ClassInfo* const kind = engine::ClassInfo::Find(className);
    if (!manager || !kind || !kind->IsKindOf(ManagedUI::StaticClass()))
    {
        engine::Warn(screenName + " isn't a menu or popup that can be opened here");
        return nullptr;
    }

    PopupRequest request{.templateName = YxUIMgr::TemplateOfPopup(className)};
    engine::Handle<BaseDummyData> data;
    if (engine::SceneObject* const holder = engine::Instantiate(
            engine::Content::Find<engine::Template>("Editor/DummyUIData/" + screenName)))
    {
        if ((data = holder->Get<BaseDummyData>()))
        {
            data->Initialize();
            request.info = data->Settings();
        }
        holder->Destroy();
    }
    // Popups end here; isQueued has no effect on menus.
    if (!kind->IsKindOf(MenuUI::StaticClass()))
        return isQueued ? manager->QueuePopup(request) : manager->ShowPopup(request);
    MenuUI* const menu = manager->ShowMenu(*kind);
    if (menu && data)
        data->SetUpMenu(*menu);
    return menu;
}
}    // namespace game
