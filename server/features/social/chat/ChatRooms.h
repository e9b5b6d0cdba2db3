#pragma once

#include "qel/rules/ChatRules.h"
#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// The rooms of the chat, each with its last lines. A feature says something with a row of "ChatContent":
//
//   ChatRooms::post(server, {ChannelId::kUnion, clubId}, {.contentId = "Club_Welcome", .params = names});
namespace ChatRooms {

struct Line {
  // The rid of the player who speaks, or "" for the game's own voice.
  std::string sender;
  // Plain words, or the id of a row of "ChatContent" and the parameters that fill its text.
  std::string content, contentId;
  Value params;
  int type = MessageType::kPlayer;
};

// Keeps a line, and tells it to all in the room who are online and haven't blocked the sender. Returns the message:
// {id, roomType, roomId, time, and the line's fields}. In a private room, `roomId` is the receiver's rid.
Value post(GameServer& server, const ChatRoom& room, const Line& line);

// Returns the id of the player's room in a channel, or "" if there is none. The key is a ChannelId. The feature that
// keeps teams adds theirs. A club's room follows from `playerClub`.
inline const ServerHook<std::string(const Record& player)> kRoomOf{"ChatRooms::kRoomOf", HookName::kOneForEachKey};
// The longest parameter, in bytes. Lines with longer ones come from older versions, and are dropped when they are read.
inline constexpr size_t kLongestParameter = 200;
// Checks a line that a player's game sends. The key is its `contentId`. The function may refuse the request or correct
// the parameters.
inline const ServerHook<void(Call& call, Value& params)> kCheckLine{"ChatRooms::kCheckLine"};
// Runs when a player has sent a line, a red packet or a challenge.
inline const ServerHook<void(Record& sender, const Value& message)> kSaid{"ChatRooms::kSaid"};

// Returns the id of the player's room in a channel, or "" if the player is in none. Not for private talk.
std::string findRoomId(const Record& player, int channelId);
// Returns the rids of those with whom the player has last talked in private, the latest first.
Value getPartners(GameServer& server, const std::string& rid);
// Returns the room's lines, the oldest first, without those of players whom the reader has blocked.
std::vector<Value> read(const Record& reader, const ChatRoom& room);

// `find` and `change` are for lines that change, such as red packets, but not in private rooms. `find` returns
// `Value()` if the line is gone.
Value find(GameServer& server, const ChatRoom& room, int64_t messageId);
void change(GameServer& server, const ChatRoom& room, const Value& message);

// Lets a townsman write to a player after `seconds`, through the same request as a person.
void writeLater(GameServer& server, const std::string& townsman, const std::string& rid, const std::string& contentId,
                int64_t seconds);

// Returns a message that isn't kept in any room.
Value makeMessage(GameServer& server, const ChatRoom& room, const Line& line);
// Sends {message, sender} to the room's readers.
void tell(GameServer& server, const ChatRoom& room, int pushId, const Value& message);

}  // namespace ChatRooms
