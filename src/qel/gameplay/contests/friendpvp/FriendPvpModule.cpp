#include "qel/gameplay/contests/friendpvp/controller/FriendPkSystem.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/friendpvp/service/FriendPvpService.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPkPopups.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpInviteListMediator.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpMediator.h"
#include "qel/gameplay/contests/friendpvp/view/FriendPvpPopups.h"
#include "qel/gameplay/contests/friendpvp/view/RTPvpEntranceMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kFriendPvpModule =
    module("friendpvp")
        .singletons<FriendPkSystem, FriendPvpSystem>()
        .classes<FriendPvpService>()
        .pushes<FriendPvpSystem>()
        .loginParts<FriendPvpSystem>({"extra.friendRoom"})
        .startsAfterLogin<FriendPkSystem>()
        .startsAfterLogin<FriendPvpSystem>()
        .view<RTPvpEntranceMediator>("RTPvpEntranceView", "asset/ui/ladder/entrance.csb")
        .linked("Fight_RealTime")
        .view<FriendPvpMediator>("FriendPvpView", "asset/ui/friendpvp/room.csb")
        .view<FriendPvpInviteListMediator>("FriendPvpListView", "asset/ui/friendpvp/invite_list.csb")
        .view<FriendPvpInviteMediator>("FriendPvpInviteView", "asset/ui/friendpvp/invitation.csb")
        .view<RTPVPResultMediator>("rtpvpResult", BattleResultMediator::kLayout)
        .view<FriendPkTeamMediator>("FriendPkTeamView", "asset/ui/friendpvp/sparring.csb")
        .view<FriendPkResultMediator>("FriendPkResultView", "asset/ui/friendpvp/sparring_result.csb");
