// Red packets: diamonds for the quickest members of a club.

#include "database/DataReader.h"
#include "foundation/Random.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/player/Inventory.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"

namespace {

enum RedPacketCode { kNoClubForPacket = 52514, kPacketGone, kPacketEmpty };

ChatRoom requireClubRoom(Call& call) {
  const ChatRoom room{ChannelId::kUnion, Players::getClubId(call.player)};
  call.require(!room.id.empty(), kNoClubForPacket);
  return room;
}

Value sendRedPacket(Call& call) {
  const Value& item = call.record("Item", "itemId");
  call.require(item["SubType"] == "RED_POCKET", GS_NOT_USABLE);
  const ChatRoom room = requireClubRoom(call);
  Inventory::take(call.player, item["Id"].text(), 1);
  const Value& rule = DataReader::getConfigValue("RedPocket_Rule");
  const Value packet = Value::map({{"amount", rule["diamonds"]},
                                   {"count", rule["shares"]},
                                   {"endTime", call.server.now() + rule["hours"].asInt() * 3600},
                                   {"shares", Value::list()}});
  const Value message = ChatRooms::post(call.server, room,
                                        {.sender = call.player.getId(),
                                         .contentId = "Chat_RedPocket",
                                         .params = packet,
                                         .type = MessageType::kRedPocket});
  ChatRooms::kSaid.runAll(call.player, message);
  return message;
}

// Draws a share of less than twice the average of what is left, so that early takers have no advantage. The last one
// takes the rest.
int64_t drawPacketShare(const Value& packet) {
  int64_t amount = packet["amount"].asInt();
  for (const Value& share : packet["shares"].items()) amount -= share["amount"].asInt();
  const int64_t takers = packet["count"].asInt() - std::ssize(packet["shares"].items());
  return takers == 1 ? amount : Random::shared().random(1, std::min(2 * amount / takers - 1, amount - takers + 1));
}

Value openRedPacket(Call& call) {
  const ChatRoom room = requireClubRoom(call);
  Value message = ChatRooms::find(call.server, room, call.integer("messageId", 1, INT64_MAX));
  const Value packet = message["params"];
  call.require(message["type"] == MessageType::kRedPocket && packet["endTime"].asInt() > call.server.now(),
               kPacketGone);
  for (const Value& share : packet["shares"].items())
    call.require(share["rid"] != call.player.getId(), GS_TAKEN_ALREADY);
  call.require(std::ssize(packet["shares"].items()) < packet["count"].asInt(), kPacketEmpty);
  const int64_t amount = drawPacketShare(packet);
  message.edit("params").edit("shares").add(
      Value::map({{"rid", call.player.getId()}, {"name", call.player["nickname"]}, {"amount", amount}}));
  ChatRooms::change(call.server, room, message);
  return Value::map({{"rewards", Payout::give(call.player, Payout::one("IR_Diamond", amount))},
                     {"shares", message["params"]["shares"]}});
}

}  // namespace

extern const Operations kRedPacketOperations =
    Operations()
        .on(Shares::kVeteran, "redPacket", Shares::kCompany,
            [](Record& veteran) { Inventory::give(veteran, "IM_RedPocket", 1); })
        .lockedBy("Chat_System")
        .on(42514, sendRedPacket)
        .on(42515, openRedPacket);
