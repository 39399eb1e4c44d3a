/*
 * Registers the members of various records by name: tables for achievements, coupons, pets and
 * rankings, a user's profile, and messages about sign-in, rooms and leaving users. The smaller
 * parts come before the records that name them, as with the session, the login parameters, the
 * login element and finally DataLogin. The reply types follow at the end.
 */
#include "game/protocol/web/OtherRecords.h"

#include "game/protocol/web/ReplyClass.h"

namespace game::YxNetwork::inline Common
{
// The names have to match the declarations in the header letter by letter, including AuthBlcok,
// cpu_indexx, sessiond_id and Clilent_Game_Id; correcting the spelling here alone would break the
// match. COUPON_PUBLISH has the same member names as Coupon in GarageRecords.cpp, but in another
// order, so don't copy between them by position. RootObjectVersion and RootObjectEnterResult are
// described with members of their own, like the plain records, and therefore don't appear among
// the replies at the end.
DESCRIBE(S_Achievement, index, name, comment, is_use, icon, counter, clear_score, get_score,
         get_exp, limit_level, initial_state, message_push, reward_star, reward_gold)
DESCRIBE(S_REASON, index, code, is_use, comment)
DESCRIBE(AuthBlcok, index, uuid, cr_index, update_time, off_time)
DESCRIBE(R_PET, index, uuid, cpe_index, serial, piece, register_time)
DESCRIBE(COUPON_INFO, index, name, is_use, description, day_expired, image_url, type, limit,
         reward_star, reward_gold)
DESCRIBE(COUPON_LOGS, index, cpu_indexx, personal_id, personal_ip, personal_country, register_time)
DESCRIBE(COUPON_PUBLISH, index, cin_index, publisher_id, publisher_ip, publisher_country,
         personal_id, personal_ip, personal_country, register_time, period, serial_no, status,
         use_count, is_use, use_time)
DESCRIBE(RANKING_DAILY_REALTIME, index, uuid, country, rank, rating, register_time, update_time,
         user_id)
DESCRIBE(AccountStats_UserProfile, level, exp, item_mode_trophy, speed_mode_trophy)
DESCRIBE(ProfileInfo_UserProfile, play_count, win_count, loss_count, retired_count)
DESCRIBE(Inventory_UserProfile, uuid, cca_index, csp_index, ctr_index, cch_index)
DESCRIBE(Resource_UserProfile, goods, account_stats, profile_speed, profile_item, inventory)
DESCRIBE(SessionLogin, expire_time, session_register_time, session_status, sessiond_id)
DESCRIBE(Parameter, Agent_Private_Key, Clilent_Game_Id, Clilent_Version_Type, account, ip,
         login_kind, login_result, session, version)
DESCRIBE(LoginElement, lobby_uid, parameter, result)
DESCRIBE(DataLogin, login)
DESCRIBE(LoginParameter, login_kind, grade, client_ip, sessiond_id, publish_private_key,
         client_game_id, client_version_type)
DESCRIBE(RequestLoginParameter, login)
DESCRIBE(DataVersion, lobby_name, lobby_ver, gamemaster_name, gamemaster_ver)
DESCRIBE(RootObjectVersion, version)
DESCRIBE(ValueNotice, message, target_user_id, ievent)
DESCRIBE(Data_Notice, notice)
DESCRIBE(RoomList, credit_type, current_user, game_type, is_exit_in_game_room, ping_value, room_no,
         slot_no, state, sync_number)
DESCRIBE(DataRoomList, room_list)
DESCRIBE(RoomInfo, current_user, max_user, no, ping_value, size_of_playing, slot_open_flag,
         slot_using_flag, state, sync_number)
DESCRIBE(RoomData, identifying_number, info, lobby_current_user, lobby_max_room, lobby_max_user,
         room_used, table_index, user_id)
DESCRIBE(ObjectResult, result, room)
DESCRIBE(RootObjectEnterResult, send_enter_game)
DESCRIBE(KickNotify, index_at_room, reason)
DESCRIBE(Data_KickNotify, notify_kick_user)
DESCRIBE(NotifyUserLeave, account, index_at_room)
DESCRIBE(DataLeaveUserNT, notify_user_leave)
DESCRIBE(AddedUser, client_ip, country, device_type, grade, login_time, machine_status, platform,
         play_type, register_time, room_no, status, user_id, uuid)
DESCRIBE(DailyTrackDetailInfoTrack, nTrackID, strTrackName, nTrackLap)

DESCRIBE_REPLIES(RootObjectAchievement, RootObjectREASON, RootObjectAuthBlcok, RootObjectR_PET,
                 RootObjectCOUPON_INFO, RootObjectCOUPON_LOGS, RootObjectCOUPON_PUBLISH,
                 RootObjectRANKING_DAILY_REALTIME, RootObject_UserProfile, RootObjectLogin,
                 RootLoginParameter, RootObject_Notice, RootRoomData, RootObject_KickNotify,
                 RootObjectLeaveUserNT)
}    // namespace game::YxNetwork::inline Common
