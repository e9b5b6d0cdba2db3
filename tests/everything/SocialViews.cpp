#include "qel/base/game/QelGame.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "tests/everything/ViewSamples.h"
#include "vosk/Injector.h"

const ViewSample kFullChat("chatMainView", [](QelGame& game) {
  Chat& chat = *game.getInjector()->getInstance<ChatSystem>()->getChat();
  for (size_t i = 1; i <= kChatRoomLines; ++i)
    chat.syncMessage(Value::map({{"id", 1000 + i},
                                 {"roomType", ChannelId::kWorld},
                                 {"sender", chat.getOwnRid()},
                                 {"contentId", "ChatLine_" + std::to_string(i)}}));
  return Value();
});
const ViewSample kChannels("chooseChannelView", Value::map({{"1", true}, {"2", true}}));
const ViewSample kReportPlayer("ChatReportPlayerView", Value::map({{"record", Value::map({{"id", "town_1"}})}}));
const ViewSample kShareReward("getRewardShareView", Value::map({{"amount", 50}}));
const ViewSample kSchoolGoals("SchoolRankRewardView", Value::map({{"tabIndex", 2}, {"rankType", 54}}));

// The input field also takes the taps at the rim of the text box.
const MeantSo kReportField("ChatReportPlayerView", "main.field");
