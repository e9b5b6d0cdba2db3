#pragma once

#include <algorithm>

#include "qel/gameplay/social/chat/model/ChatMessage.h"

// The challenges to anybody that wait for an opponent.
class DateBattle {
 public:
  // Returns the open challenges, the oldest first. The player's own is among them.
  const ChatMessages& getOpen() const { return _open; }
  // Returns how many challenges of other players are open.
  int getHomeDateBattleMapCount() const { return static_cast<int>(_open.size()) - (isWaiting() ? 1 : 0); }

  // True if the player's own challenge is open.
  bool isWaiting() const { return find(_messageId) != _open.end(); }
  // Returns the message id of the player's last challenge, also after it was accepted; 0 if there was none.
  int64_t getMessageId() const { return _messageId; }
  int64_t getDateSendTime() const { return _sendTime; }

  void add(const Ref<ChatMessage>& challenge, bool isOwn) {
    if (find(challenge->getId()) == _open.end()) _open.push_back(challenge);
    if (!isOwn) return;
    _messageId = challenge->getId();
    _sendTime = challenge->getTimeMs() / 1000;
  }
  void remove(int64_t messageId) {
    std::erase_if(_open, [&](const Ref<ChatMessage>& one) { return one->getId() == messageId; });
  }
  void removeOf(std::string_view rid) {
    std::erase_if(_open, [&](const Ref<ChatMessage>& one) { return one->getSenderId() == rid; });
  }
  void clear() { _open.clear(); }

 private:
  ChatMessages::const_iterator find(int64_t messageId) const {
    return std::ranges::find(_open, messageId, [](const Ref<ChatMessage>& one) { return one->getId(); });
  }

  ChatMessages _open;
  int64_t _messageId = 0, _sendTime = 0;
};
