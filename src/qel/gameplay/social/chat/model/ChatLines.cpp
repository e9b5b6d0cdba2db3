#include "qel/gameplay/social/chat/model/ChatLines.h"

#include <algorithm>

#include "qel/gameplay/social/chat/model/Chat.h"

ChatMessages ChatLines::getMessages() const {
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

ChatMessages ChatLines::getNewMessages() const {
  ChatMessages messages = getMessages();
  std::erase_if(messages, [this](const Ref<ChatMessage>& line) { return line->getSerial() <= _lastSeenSerial; });
  return messages;
}

void ChatLines::setNewMessageCnt(size_t count) {
  const ChatMessages messages = getMessages();
  _lastSeenSerial = count == 0                ? _chat.getLastSerial()
                    : count < messages.size() ? messages[messages.size() - count - 1]->getSerial()
                                              : 0;
}
