#include "qel/gameplay/social/chat/model/ChatChannel.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "qel/gameplay/social/chat/model/Chat.h"

namespace {

std::vector<int> getFilteredChannels(int channelId) {
  if (channelId == ChannelId::kHomeChatFilter)
    return {ChannelId::kWorld, ChannelId::kSystem, ChannelId::kUnion, ChannelId::kPrivate, ChannelId::kPageant};
  if (channelId == ChannelId::kTeamBattleFilter) return {ChannelId::kTeam, ChannelId::kWorld};
  return {};
}

}  // namespace

ChatChannel::ChatChannel(const Chat& chat, int id, std::string partner)
    : _chat(chat), _id(id), _partner(std::move(partner)) {}

std::optional<ChatRoom> ChatChannel::getRoomTypeAndId() const {
  const std::string roomId = _id == ChannelId::kPrivate ? _partner : _chat.getRoomId(_id);
  if (roomId.empty()) return {};
  return ChatRoom{_id, roomId};
}

bool ChatChannel::shows(const ChatRoom& room) const {
  if (!_partner.empty()) return room == getRoomTypeAndId();
  if (room.type != _id && !letsThrough(room.type)) return false;
  return room.type == ChannelId::kPrivate || room.id == _chat.getRoomId(room.type);
}

ChatMessages ChatChannel::getMessages() const {
  ChatMessages messages;
  for (const auto& [room, lines] : _chat.getRooms())
    if (shows(room))
      std::ranges::copy_if(lines, std::back_inserter(messages),
                           [this](const Ref<ChatMessage>& line) { return !_chat.isBlocked(line->getSenderId()); });
  std::ranges::sort(messages, {}, [](const Ref<ChatMessage>& line) {
    return line->getId() > 0 ? std::pair<int, int64_t>(0, line->getId())
                             : std::pair<int, int64_t>(1, line->getSerial());
  });
  if (messages.size() > getCapacity())
    messages.erase(messages.begin(), messages.end() - static_cast<ptrdiff_t>(getCapacity()));
  return messages;
}

ChatMessages ChatChannel::getNewMessages() const {
  ChatMessages messages = getMessages();
  std::erase_if(messages, [this](const Ref<ChatMessage>& line) { return line->getSerial() <= _lastSeenSerial; });
  return messages;
}

void ChatChannel::setNewMessageCnt(size_t count) {
  const ChatMessages messages = getMessages();
  _lastSeenSerial = count == 0                ? _chat.getLastSerial()
                    : count < messages.size() ? messages[messages.size() - count - 1]->getSerial()
                                              : 0;
}

bool ChatChannel::letsThrough(int channelId) const {
  return UserDefaults::getFlag(getRuleKey(channelId), std::ranges::count(getFilteredChannels(_id), channelId) > 0);
}

Value ChatChannel::getFilterRules() const {
  Value rules = Value::map();
  for (const int channelId : getFilteredChannels(_id)) rules.set(std::to_string(channelId), letsThrough(channelId));
  return rules;
}

void ChatChannel::modifyFilterRule(int channelId, bool isLetThrough) {
  UserDefaults::setFlag(getRuleKey(channelId), isLetThrough);
}

std::string ChatChannel::getRuleKey(int channelId) const {
  return StringFormat("{}_chatFilter_{}_{}", _chat.getOwnRid(), _id, channelId);
}
