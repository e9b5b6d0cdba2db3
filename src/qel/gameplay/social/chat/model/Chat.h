#pragma once

#include <map>
#include <set>

#include "qel/gameplay/social/chat/model/ChatChannel.h"
#include "qel/gameplay/social/chat/model/ChatEmoji.h"
#include "qel/gameplay/social/chat/model/ChatFilter.h"
#include "qel/gameplay/social/chat/model/DateBattle.h"

// The latest lines of the player's chat rooms, the players who wrote them, and the open challenges.
class Chat {
 public:
  Chat();
  Chat(const Chat&) = delete;

  const std::string& getOwnRid() const { return _ownRid; }
  void setOwnRid(std::string rid) { _ownRid = std::move(rid); }

  // Returns null for an unknown id. The channel `kPrivate` holds the lines of all partners.
  ChatChannel* getChannel(int channelId);
  ChatChannel* getPrivateChannel(const std::string& partner);
  // Returns null for an unknown id.
  ChatFilter* getFilter(int filterId);
  // Returns the filter or the channel with that id; null if there is neither.
  ChatLines* createChannel(int channelId);
  // Returns the id of the player's room in that channel; "" if there is none.
  std::string getRoomId(int channelId) const;
  void setRoomId(int channelId, std::string roomId) { _roomIds[channelId] = std::move(roomId); }
  bool isIn(const ChatRoom& room) const { return room.type == ChannelId::kPrivate || room.id == getRoomId(room.type); }

  // Adds a message of the server, or one that is about to be sent: {`channelIds`, `sender`, `time`, `type`,
  // `contentId`, `params`}. If its id is known, the old message is updated instead. The channel is `data`'s `roomType`,
  // else `roomType`, else the first of `channelIds`.
  Ref<ChatMessage> syncMessage(const Value& data, int roomType = 0);
  // Removes lines with the content of `data` that were shown before the server's answer and so have no id. Returns true
  // if there were any.
  bool dropUnsent(const Value& data);
  // Takes what the server has kept: {rooms, challenges, senders}.
  void syncHistory(const Value& history);
  void syncChallenge(const Value& data);
  const std::map<ChatRoom, ChatMessages>& getRooms() const { return _rooms; }
  int64_t getLastSerial() const { return _lastSerial; }
  // Returns the red packets of the player's club that the player can still open. `now` is in seconds.
  ChatMessages getWaitingRedPockets(int64_t now) const;

  // Returns what is known of a player; all of it is empty for an unknown one.
  const ChatSender& getSender(std::string_view rid) const;
  // Takes {rid, nickname, headImg, headFrame, level}.
  void syncSender(const Value& data);
  bool isBlocked(std::string_view rid) const { return _blocked.contains(rid); }
  void setBlocked(const std::string& rid, bool isBlocked);

  // Returns the rids of those with whom the player has talked in private, the latest first. Blocked players are left
  // out.
  std::vector<std::string> getPartners() const;
  // True if the partner has written something that the player hasn't read. The game remembers it over a restart.
  bool hasUnread(const std::string& partner) const;
  bool hasAnyUnread() const;
  void markRead(const std::string& partner);

  DateBattle* getDateBattle() { return &_dateBattle; }
  const ChatEmojiPackage& getEmojiPackage() const { return _emojis; }

 private:
  ChatRoom findRoomOf(const Value& data, int roomType) const;
  int64_t findLastHeardId(const std::string& partner) const;

  std::string _ownRid;
  std::map<ChatRoom, ChatMessages> _rooms;
  std::map<int, std::string> _roomIds;
  std::map<ChatRoom, ChatChannel> _channels;
  std::map<int, ChatFilter> _filters;
  std::map<std::string, ChatSender, std::less<>> _senders;
  std::set<std::string, std::less<>> _blocked;
  int64_t _lastSerial = 0;
  DateBattle _dateBattle;
  ChatEmojiPackage _emojis;
};
