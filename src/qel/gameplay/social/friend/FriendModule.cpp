#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/gameplay/social/friend/service/FriendService.h"
#include "qel/gameplay/social/friend/view/FriendApplyMediator.h"
#include "qel/gameplay/social/friend/view/FriendBlackListMediator.h"
#include "qel/gameplay/social/friend/view/FriendFindMediator.h"
#include "qel/gameplay/social/friend/view/FriendListMediator.h"
#include "qel/gameplay/social/friend/view/FriendMainMediator.h"
#include "vosk/ModuleRecord.h"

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
