// What players say, share and report in the chat.

#include "database/DataReader.h"
#include "foundation/Log.h"
#include "foundation/Utf8.h"
#include "qel/rules/StringChecker.h"
#include "server/battle/BattleReports.h"
#include "server/features/social/chat/Challenges.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/features/social/friend/Friends.h"
#include "server/player/Players.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

enum ChatCode { kNotInRoom = 52510, kTooFast, kNothingToSay, kReportedAlready };

Value getChatHistory(Call& call) {
  std::vector<ChatRoom> rooms;
  for (const int channel :
       {ChannelId::kSystem, ChannelId::kWorld, ChannelId::kUnion, ChannelId::kTeam, ChannelId::kPageant})
    if (std::string id = ChatRooms::findRoomId(call.player, channel); !id.empty()) rooms.push_back({channel, id});
  const Value partners = ChatRooms::getPartners(call.server, call.player.getId());
  for (const Value& partner : partners.items()) rooms.push_back({ChannelId::kPrivate, partner.asText()});

  Value told = Value::list(), senders = Value::map();
  auto introduce = [&](const std::string& rid) {
    if (!rid.empty() && !senders.has(rid)) senders.set(rid, Players::describe(call.server, rid));
  };
  for (const ChatRoom& room : rooms) {
    std::vector<Value> lines = ChatRooms::read(call.player, room);
    for (const Value& line : lines) introduce(line["sender"].asText());
    if (room.type == ChannelId::kPrivate) introduce(room.id);
    told.add(Value::map({{"roomType", room.type}, {"roomId", room.id}, {"messages", Value::takeList(lines)}}));
  }
  const Value challenges = Challenges::getOpen(call.player);
  for (const Value& challenge : challenges.items()) introduce(challenge["sender"].asText());
  return Value::map({{"rooms", told}, {"challenges", challenges}, {"senders", senders}});
}

// Returns the room that the request names. Refuses the request unless the player may speak there.
ChatRoom readOwnRoom(Call& call) {
  const auto type = static_cast<int>(call.integer("roomType", ChannelId::kWorld, ChannelId::kPageant));
  call.require(type != ChannelId::kDateBattle);
  if (type == ChannelId::kPrivate) return {type, Friends::requireReachable(call, "roomId")->getId()};
  const ChatRoom room{type, ChatRooms::findRoomId(call.player, type)};
  call.require(!room.id.empty() && (!call["roomId"] || call["roomId"].asText() == room.id), kNotInRoom);
  return room;
}

void keepPace(Call& call, const ChatRoom& room) {
  const bool isCrowded = room.type == ChannelId::kWorld || room.type == ChannelId::kPageant;
  const int64_t pauseMs = 1000 * (isCrowded ? DataReader::getConfigValue("Chat_Send_CD").asInt() : 1);
  const Ref<Record> lastSaid = call.server.getStore().findOrMake("chatPace", call.player.getId());
  const std::string key = std::to_string(room.type);
  call.require(call.server.nowMs() >= (*lastSaid)[key].asInt() + pauseMs, kTooFast);
  lastSaid->set({key}, call.server.nowMs());
}

ChatRooms::Line readWords(Call& call) {
  const StringChecker::Checked checked = StringChecker::checkString(call.text("content", kChatLineLength));
  call.require(checked.result != StringCheckResult::AllOfCharForbidden, kNothingToSay);
  return {.sender = call.player.getId(), .content = StringChecker::toOneLine(checked.text)};
}

// Reads a line that a feature has worded. Of the request's parameters, only those that the row of "ChatContent" names
// are kept.
ChatRooms::Line readFeatureLine(Call& call) {
  // Lines of townsfolk are texts by key, so that each player reads them in their own language.
  if (Townsfolk::isOne(call.player.getId()))
    return {.sender = call.player.getId(), .contentId = call.text("contentId")};
  const Value& row = call.record("ChatContent", "contentId");
  call.require(row["ByPlayer"].isOn(), GS_NOT_ALLOWED);
  Value params = Value::map();
  for (const Value& name : row["Params"].items()) {
    const Value& given = call["params"][name.text()];
    if (!given) continue;
    call.require(given.isNumber() ||
                 (given.isText() && isUtf8(given.text()) && given.text().size() <= ChatRooms::kLongestParameter));
    const bool isRude = StringChecker::hasForbiddenWords(given.text());
    params.set(name.text(), isRude ? Value(StringChecker::checkString(given.text()).text) : given);
  }
  ChatRooms::kCheckLine.run(row["Id"].text(), call, params);
  return {.sender = call.player.getId(), .contentId = row["Id"].asText(), .params = params};
}

Value sendLine(Call& call) {
  const ChatRoom room = readOwnRoom(call);
  const ChatRooms::Line line = call["contentId"] ? readFeatureLine(call) : readWords(call);
  keepPace(call, room);
  const Value message = ChatRooms::post(call.server, room, line);
  ChatRooms::kSaid.runAll(call.player, message);
  return message;
}

Value shareReport(Call& call) {
  call.integer("roomType", ChannelId::kWorld, ChannelId::kUnion);
  const ChatRoom room = readOwnRoom(call);
  const std::string reportId = call["reportId"].asText();
  call.require(reportId.size() <= 64 && BattleReports::mayWatch(call.player, reportId), GS_NO_SUCH_REPORT);
  const Value info = BattleReports::findInfo(call.server, reportId);
  const Value gameEnv = info["gameEnv"] ? info["gameEnv"] : Value(call.text("gameEnv", 40));
  Count shares(call.player, "ChatShare", std::to_string(room.type));
  shares.use(1, GS_NONE_LEFT_TODAY);
  BattleReports::publish(call.server, reportId);
  return ChatRooms::post(call.server, room,
                         {.sender = call.player.getId(),
                          .contentId = "Chat_SharedReport",
                          .params = Value::map({{"reportId", reportId}, {"gameEnv", gameEnv}}),
                          .type = MessageType::kReport})
      .set("timesLeft", shares.getLeft());
}

Value reportPlayer(Call& call) {
  const std::string rid = Friends::requireOther(call, "rid")->getId(), reason = call.text("reason");
  const auto limit = static_cast<size_t>(DataReader::getConfigValue("Report_Word_Limit").asInt());
  const std::string text = call["text"].asText().empty() ? "" : call.text("text", limit);
  Count(call.player, "ReportPlayer", rid).use(1, kReportedAlready);
  Store& store = call.server.getStore();
  const std::string id = std::to_string(store.findOrMake("counter", "playerReports")->add("count", 1));
  store.findOrMake("playerReport", id)
      ->set("report", Value::map({{"reporter", call.player.getId()},
                                  {"reported", rid},
                                  {"reason", reason},
                                  {"text", text},
                                  {"time", call.server.now()}}));
  logInfo("player {} reports {} ({}): {}", call.player.getId(), rid,
          Players::describe(call.server, rid)["nickname"].text(), StringChecker::toOneLine(reason + ". " + text));
  return {};
}

}  // namespace

extern const Operations kChatOperations = Operations()
                                              .lockedBy("Chat_System")
                                              .on(42510, getChatHistory)
                                              .on(42511, sendLine)
                                              .on(42512, shareReport)
                                              .on(42513, reportPlayer);
