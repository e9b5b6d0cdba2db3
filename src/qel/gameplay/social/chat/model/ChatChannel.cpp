#include "qel/gameplay/social/chat/model/ChatChannel.h"

#include "qel/gameplay/social/chat/model/Chat.h"

std::optional<ChatRoom> ChatChannel::getRoomTypeAndId() const {
  const std::string roomId = _id == ChannelId::kPrivate ? _partner : _chat.getRoomId(_id);
  if (roomId.empty()) return {};
  return ChatRoom{_id, roomId};
}

bool ChatChannel::shows(const ChatRoom& room) const {
  return _partner.empty() ? room.type == _id && _chat.isIn(room) : room == getRoomTypeAndId();
}
