#pragma once

#include "qel/rules/ChatRules.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// The rooms of the chat, each with its last lines. A feature says something with a row of "ChatContent":
//
//   ChatRooms::post(server, {ChannelId::kUnion, clubId}, {.contentId = "Club_Welcome", .params = names});
namespace ChatRooms {

struct Line {
  // A rid; empty for the game's own voice.
  std::string sender;
  // Plain words, or a row of "ChatContent" and what fills it.
  std::string content, contentId;
  Value params;
  int type = MessageType::kPlayer;
};

// Keeps it and tells all in the room who are online and haven't blocked the sender. Gives the message: {id, roomType,
// roomId, time, and the line's fields}. In a private room the id is the receiver's rid.
Value post(GameServer& server, const ChatRoom& room, const Line& line);

// Key: a ChannelId. The id of the player's room there, "" for none; the team's feature answers it. A club's room is
// known from `playerClub`.
inline const ServerHook<std::string(const Record& player)> kRoomOf{"ChatRooms::kRoomOf", HookName::kOneForEachKey};
// Longer lines are dropped when they are read: older builds took them.
inline constexpr size_t kLongestParameter = 200;
// Key: a `contentId` that players may send. May refuse the call, and put the truth into the parameters.
inline const ServerHook<void(Call& call, Value& params)> kCheckLine{"ChatRooms::kCheckLine"};
// A player has said something.
inline const ServerHook<void(Record& sender, const Value& message)> kSaid{"ChatRooms::kSaid"};

// Of a channel other than the private one; "" when he is in none.
std::string findRoomId(const Record& player, int channelId);
// Those whom he has last talked to in private, the latest first.
Value getPartners(GameServer& server, const std::string& rid);
// The lines as he may read them, the oldest first.
std::vector<Value> read(const Record& reader, const ChatRoom& room);

// For lines that change, as red packets do; not in private rooms. Nothing when it is gone.
Value find(GameServer& server, const ChatRoom& room, int64_t messageId);
void change(GameServer& server, const ChatRoom& room, const Value& message);

// One of the townsfolk writes to him after so many seconds, as a person would.
void writeLater(GameServer& server, const std::string& townsman, const std::string& rid, const std::string& contentId,
                int64_t seconds);

// Not kept in any room.
Value makeMessage(GameServer& server, const ChatRoom& room, const Line& line);
// Sends {message, sender} to the room's readers.
void tell(GameServer& server, const ChatRoom& room, int pushId, const Value& message);
inline constexpr int kLinePush = 7500, kChangePush = 7501;

}  // namespace ChatRooms
