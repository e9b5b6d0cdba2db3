#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/social/chat/controller/ChatShareSystem.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/chat/service/ChatService.h"
#include "qel/gameplay/social/chat/view/ChatMainMediator.h"
#include "qel/gameplay/social/chat/view/ChatReportPlayerMediator.h"
#include "qel/gameplay/social/chat/view/HomeChatChannelMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kChatModule =
    module("chat")
        .singletons<ChatShareSystem, ChatSystem>()
        .playerParts<ChatShareSystem>({"player.chatShares"})
        .playerParts<ChatSystem>({"player.rid", "player.blackList", "player.dateBattleTimes", "player.playerClub"})
        .deletedParts<ChatSystem>({"player.playerClub"})
        .resets<ChatSystem>({ResetId::kDateBattle})
        .pushes<ChatSystem>()
        .startsAfterLogin<ChatSystem>("Chat_System")
        .inTurn(LoginTurn::kChat)
        .classes<ChatService>()
        .view<ChatMainMediator>("chatMainView", "asset/ui/chat/main.csb")
        .linked("Chat_System")
        .view<ChatReportPlayerMediator>("ChatReportPlayerView", "asset/ui/chat/report.csb")
        .view<HomeChatChannelMediator>("chooseChannelView", "asset/ui/chat/channels.csb");
