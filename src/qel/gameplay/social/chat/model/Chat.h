#pragma once

#include <map>
#include <set>

#include "qel/gameplay/social/chat/model/ChatChannel.h"
#include "qel/gameplay/social/chat/model/ChatEmoji.h"
#include "qel/gameplay/social/chat/model/ChatFilter.h"
#include "qel/gameplay/social/chat/model/DateBattle.h"

// All that has been said in the player's rooms, and by whom.
class Chat {
 public:
  Chat();
  Chat(const Chat&) = delete;

  const std::string& getOwnRid() const { return _ownRid; }
  void setOwnRid(std::string rid) { _ownRid = std::move(rid); }

  // Null for a number that is no channel. That of `kPrivate` holds the lines of all partners.
  ChatChannel* getChannel(int channelId);
  ChatChannel* getPrivateChannel(const std::string& partner);
  // Null for a number that is no filter.
  ChatFilter* getFilter(int filterId);
  // Either of them.
  ChatLines* createChannel(int channelId);
  // "" when the player is in no room of that channel.
  std::string getRoomId(int channelId) const;
  void setRoomId(int channelId, std::string roomId) { _roomIds[channelId] = std::move(roomId); }
  bool isIn(const ChatRoom& room) const { return room.type == ChannelId::kPrivate || room.id == getRoomId(room.type); }

  // A message of the server, or one that is about to be sent: {`channelIds`, `sender`, `time`, `type`, `contentId`,
  // `params`}. One whose id is known already is brought up to date.
  Ref<ChatMessage> syncMessage(const Value& data, int roomType = 0);
  // Takes away what was shown ahead of its answer and never got an id. Gives whether there was any.
  bool dropUnsent(const Value& data);
  // {rooms, challenges, senders}
  void syncHistory(const Value& history);
  void syncChallenge(const Value& data);
  const std::map<ChatRoom, ChatMessages>& getRooms() const { return _rooms; }
  int64_t getLastSerial() const { return _lastSerial; }
  // Of the player's club, that he could open.
  ChatMessages getWaitingRedPockets(int64_t now) const;

  // Without a name for somebody unknown.
  const ChatSender& getSender(std::string_view rid) const;
  // {rid, nickname, headImg, headFrame, level}
  void syncSender(const Value& data);
  bool isBlocked(std::string_view rid) const { return _blocked.contains(rid); }
  void setBlocked(const std::string& rid, bool isBlocked);

  // Whom he has talked to in private, the latest first.
  std::vector<std::string> getPartners() const;
  // Kept over a restart.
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
