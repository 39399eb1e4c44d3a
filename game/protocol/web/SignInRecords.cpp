/*
 * Describes the records used around signing in, such as front servers, ID tokens, guest IDs,
 * accounts and white lists, and instantiates ClassOfReply for their six reply types.
 * RootObjectWhite_Content is described as a plain record and so is not in the list of replies.
 * Account and Goods are described here once, although records in OtherRecords.h hold them too.
 */
#include "game/protocol/web/SignInRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// Spellings such as sessionData and isWhite differ from the usual underscores because members
// carry the names of the JSON text.
DESCRIBE(FrontServerInfo, index, server_id, max_user, current_user, external_binding_ip,
         binding_port, route_front_server_ip, route_switch_server_ip, status)
DESCRIBE(DataFrontServerInfo, info)
DESCRIBE(NWorkingServer, binding_ip, binding_port, channel_id, current_user, index, max_user, name,
         server_id, room_size, status)
DESCRIBE(Data2RootObjectOIDToken, userid, nickname, partnernick)
DESCRIBE(ValueRootObjectOIDToken, error_no, message, data)
DESCRIBE(DataRootObjectOIDToken, is_success, value)
DESCRIBE(DataGuestID, guest_id)
DESCRIBE(Account, uuid, user_id, nick_name, platform, device_type, device_id, country, client_ip,
         grade, player_type, status, is_tutorial, list_order, ad_identifier, register_time,
         last_login_time)
DESCRIBE(Goods, star, gold)
DESCRIBE(SessionData, register_time, account, goods)
DESCRIBE(ValueAccount, session_id, session_status, session_register_time, expire_time, sessionData)
DESCRIBE(DataAccount, is_success, value)
DESCRIBE(ListWhiteServerList, id, aid, inerip, name, outip, port, status, extra)
DESCRIBE(DataWhiteServerList, isWhite, list, whiteType)
DESCRIBE(DataWhiteNotice, content)
DESCRIBE(RootObjectWhite_Content, content1, content2, content3)

DESCRIBE_REPLIES(RootObjectFrontServerInfo, RootObjectOIDToken, RootObjectGuestID,
                 RootObjectAccount, RootObjectWhiteServerList, RootObjectWhiteNotice)
}    // namespace game::YxNetwork::inline Common
