#include "qel/gameplay/social/chat/model/ChatFilter.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Format.h"
#include "qel/gameplay/social/chat/model/Chat.h"

namespace {

std::vector<int> getFilteredChannels(int filterId) {
  if (filterId == ChannelId::kHomeChatFilter)
    return {ChannelId::kWorld, ChannelId::kSystem, ChannelId::kUnion, ChannelId::kPrivate, ChannelId::kPageant};
  return {ChannelId::kTeam, ChannelId::kWorld};
}

}  // namespace

bool ChatFilter::shows(const ChatRoom& room) const { return letsThrough(room.type) && _chat.isIn(room); }

bool ChatFilter::letsThrough(int channelId) const {
  return UserDefaults::getFlag(getRuleKey(channelId), std::ranges::count(getFilteredChannels(_id), channelId) > 0);
}

Value ChatFilter::getFilterRules() const {
  Value rules = Value::map();
  for (const int channelId : getFilteredChannels(_id)) rules.set(std::to_string(channelId), letsThrough(channelId));
  return rules;
}

void ChatFilter::modifyFilterRule(int channelId, bool isLetThrough) {
  UserDefaults::setFlag(getRuleKey(channelId), isLetThrough);
}

std::string ChatFilter::getRuleKey(int channelId) const {
  return StringFormat("{}_chatFilter_{}_{}", _chat.getOwnRid(), _id, channelId);
}
