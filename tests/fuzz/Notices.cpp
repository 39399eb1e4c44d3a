// Reads the input as a notice from the operators, and lays it out in a label. Then lays out the
// input itself, as text with markup.
#include "engine/object/World.h"
#include "engine/widget/text/Label.h"
#include "game/net/notices/YxMqttReceiver.h"
#include "tests/fuzz/Reader.h"

READER(Notices)
{
    game::YxMqttReceiver notices;
    notices.client_MqttMsgPublishReceived(bytes);

    const engine::World world;
    auto& label = engine::SceneObject::Create("Label").Add<engine::Label>();
    label.SetUntrustedText(notices.GetMessage());
    label.PrintedSize();
    label.SetMarkup(true);
    label.SetText(std::string(bytes));
    label.PrintedSize();
}
