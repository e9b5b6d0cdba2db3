/*
 * Describes the friend feature to the framework in one record. FriendSystem is its hub: player
 * data, a login count, two resets and server pushes are all assigned to it. FriendService is
 * listed as a plain class, and each view name is tied to a mediator and a layout.
 */
#include "qel/gameplay/friend/controller/FriendSystem.h"
#include "qel/gameplay/friend/service/FriendService.h"
#include "qel/gameplay/friend/view/FriendApplyMediator.h"
#include "qel/gameplay/friend/view/FriendBlackListMediator.h"
#include "qel/gameplay/friend/view/FriendFindMediator.h"
#include "qel/gameplay/friend/view/FriendListMediator.h"
#include "qel/gameplay/friend/view/FriendMainMediator.h"
#include "qel/gameplay/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

// A const at namespace scope has internal linkage by default; `extern` lets other source files
// refer to the record.
extern const ModuleRecord kFriendModule =
    module("friend")
        .singletons<FriendSystem>()
        .playerParts<FriendSystem>({"player.friends", "player.blackList", "player.friendApplies", "player.friendTimes"})
        .loginParts<FriendSystem>({"extra.friendApplyCount"})
        .resets<FriendSystem>({ResetId::kFriendGetTimes, ResetId::kFriendGiveTimes})
        .pushes<FriendSystem>()
        .classes<FriendService>()
        .view<FriendApplyMediator>("FriendApplyView", "asset/ui/friend/apply.csb")
        .view<FriendBlackListMediator>("FriendBlackListView", "asset/ui/friend/black_list.csb")
        .view<FriendFindMediator>("FriendFindView", "asset/ui/friend/find.csb")
        .view<FriendListMediator>("FriendListView", "asset/ui/friend/list.csb")
        .view<FriendMainMediator>("FriendMainView", "asset/ui/friend/main.csb")
        .linked("Friend_Entrance");
