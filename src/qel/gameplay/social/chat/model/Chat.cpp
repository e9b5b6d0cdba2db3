#include "qel/gameplay/social/chat/model/Chat.h"

#include "engine/files/UserDefaults.h"
#include "qel/base/config/ConfigReader.h"

namespace {

std::string getChatReadKey(const std::string& rid, const std::string& partner) { return rid + "_chatRead_" + partner; }

}  // namespace

Chat::Chat() {
  for (const int channelId : {ChannelId::kSystem, ChannelId::kWorld, ChannelId::kDateBattle, ChannelId::kPageant})
    _roomIds[channelId] = ChatRoom().id;
  _emojis.synchronize(ConfigReader::getDataTable("ChatEmoji"));
}

ChatChannel* Chat::getChannel(int channelId) {
  if (channelId < ChannelId::kSystem || channelId > ChannelId::kPageant) return nullptr;
  return &_channels.try_emplace({channelId, ""}, *this, channelId).first->second;
}

ChatChannel* Chat::getPrivateChannel(const std::string& partner) {
  return &_channels.try_emplace({ChannelId::kPrivate, partner}, *this, ChannelId::kPrivate, partner).first->second;
}

ChatFilter* Chat::getFilter(int filterId) {
  if (filterId != ChannelId::kHomeChatFilter && filterId != ChannelId::kTeamBattleFilter) return nullptr;
  return &_filters.try_emplace(filterId, *this, filterId).first->second;
}

ChatLines* Chat::createChannel(int channelId) {
  if (ChatFilter* filter = getFilter(channelId)) return filter;
  return getChannel(channelId);
}

std::string Chat::getRoomId(int channelId) const {
  const auto found = _roomIds.find(channelId);
  return found == _roomIds.end() ? "" : found->second;
}

// ---- Messages

ChatRoom Chat::findRoomOf(const Value& data, int roomType) const {
  const int type = data["roomType"].asInt32(roomType != 0 ? roomType : data["channelIds"][0].asInt32());
  if (type == ChannelId::kPrivate && data["sender"] != _ownRid) return {type, data["sender"].asText()};
  return {type, data["roomId"] ? data["roomId"].asText() : getRoomId(type)};
}

Ref<ChatMessage> Chat::syncMessage(const Value& data, int roomType) {
  const ChatRoom room = findRoomOf(data, roomType);
  ChatMessages& lines = _rooms[room];
  const auto known =
      std::ranges::find(lines, data["id"].asInt(-1), [](const Ref<ChatMessage>& line) { return line->getId(); });
  if (known != lines.end()) {
    (*known)->sync(data);
    return *known;
  }
  auto message = make<ChatMessage>(++_lastSerial);
  message->setChannelId(room.type);
  message->sync(data);
  if (lines.size() >= kChatRoomLines) {
    const auto oldest = std::ranges::find_if(
        lines, [&](const Ref<ChatMessage>& line) { return !line->hasSharesLeft(message->getTimeMs() / 1000); });
    lines.erase(oldest == lines.end() ? lines.begin() : oldest);
  }
  lines.push_back(message);
  return message;
}

bool Chat::dropUnsent(const Value& data) {
  size_t dropped = 0;
  for (auto& [room, lines] : _rooms)
    dropped += std::erase_if(lines, [&](const Ref<ChatMessage>& line) {
      return line->getId() == 0 && line->getContentId() == data["contentId"].text() &&
             line->getContent() == data["content"].text();
    });
  return dropped > 0;
}

void Chat::syncHistory(const Value& history) {
  for (const auto& [rid, sender] : history["senders"].entries()) syncSender(sender);
  for (const Value& room : history["rooms"].items()) {
    if (room["roomType"] == ChannelId::kTeam) setRoomId(ChannelId::kTeam, room["roomId"].asText());
    for (const Value& message : room["messages"].items()) syncMessage(message);
  }
  _dateBattle.clear();
  for (const Value& challenge : history["challenges"].items()) syncChallenge(challenge);
}

void Chat::syncChallenge(const Value& data) {
  if (data["state"] != DateBattleState::kOpen) return _dateBattle.remove(data["id"].asInt());
  auto challenge = make<ChatMessage>(++_lastSerial);
  challenge->setChannelId(ChannelId::kDateBattle);
  challenge->sync(data);
  _dateBattle.add(challenge, challenge->getSenderId() == _ownRid);
}

ChatMessages Chat::getWaitingRedPockets(int64_t now) const {
  ChatMessages waiting;
  const auto club = _rooms.find({ChannelId::kUnion, getRoomId(ChannelId::kUnion)});
  if (club == _rooms.end()) return waiting;
  for (const Ref<ChatMessage>& line : club->second)
    if (line->hasSharesLeft(now) && !line->isOpenedBy(_ownRid) && !isBlocked(line->getSenderId()))
      waiting.push_back(line);
  return waiting;
}

// ---- People

const ChatSender& Chat::getSender(std::string_view rid) const {
  static const ChatSender kUnknown;
  const auto found = _senders.find(rid);
  return found == _senders.end() ? kUnknown : found->second;
}

void Chat::syncSender(const Value& data) {
  const std::string rid = data["rid"].asText();
  if (!rid.empty())
    _senders[rid] = {rid, data["nickname"].asText(), data["headImg"].asText(), data["headFrame"].asText(),
                     data["level"].asInt32()};
}

void Chat::setBlocked(const std::string& rid, bool isBlocked) {
  if (!isBlocked) return void(_blocked.erase(rid));
  _blocked.insert(rid);
  _dateBattle.removeOf(rid);
}

std::vector<std::string> Chat::getPartners() const {
  std::vector<std::string> partners;
  for (const auto& [room, lines] : _rooms)
    if (room.type == ChannelId::kPrivate && !lines.empty() && !isBlocked(room.id)) partners.push_back(room.id);
  std::ranges::sort(partners, std::greater(), [this](const std::string& rid) {
    return _rooms.at({ChannelId::kPrivate, rid}).back()->getId();
  });
  return partners;
}

int64_t Chat::findLastHeardId(const std::string& partner) const {
  int64_t id = 0;
  if (const auto room = _rooms.find({ChannelId::kPrivate, partner}); room != _rooms.end())
    for (const Ref<ChatMessage>& line : room->second)
      if (line->getSenderId() == partner) id = std::max(id, line->getId());
  return id;
}

bool Chat::hasUnread(const std::string& partner) const {
  const int64_t heard = findLastHeardId(partner);
  return heard != 0 && heard != UserDefaults::getInt(getChatReadKey(_ownRid, partner));
}

bool Chat::hasAnyUnread() const {
  return std::ranges::any_of(getPartners(), [this](const std::string& partner) { return hasUnread(partner); });
}

void Chat::markRead(const std::string& partner) {
  if (hasUnread(partner)) UserDefaults::setInt(getChatReadKey(_ownRid, partner), findLastHeardId(partner));
}
