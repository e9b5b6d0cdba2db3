#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/ChatRules.h"

// A player who writes in the chat, as the server last described them.
struct ChatSender {
  std::string rid, nickName, headId, headFrame;
  int level = 0;
};

// One line of the chat: typed words, or a text of the game with its parameters.
class ChatMessage : public Object {
 public:
  struct Share {
    std::string rid, name;
    int64_t amount = 0;
  };

  // `serial` counts the messages in the order in which this game learnt of them.
  explicit ChatMessage(int64_t serial) : _serial(serial) {}
  // Updates the fields that `data` has.
  void sync(const Value& data);

  int64_t getSerial() const { return _serial; }
  // Returns 0 until the server has accepted the line.
  int64_t getId() const { return _id; }
  int getType() const { return _type; }
  int getChannelId() const { return _channelId; }
  void setChannelId(int channelId) { _channelId = channelId; }
  // Returns the sender's rid; "" if the game itself speaks.
  const std::string& getSenderId() const { return _senderId; }
  int64_t getTimeMs() const { return _timeMs; }
  const std::string& getContent() const { return _content; }
  const std::string& getContentId() const { return _contentId; }
  const Value& getParams() const { return _params; }

  // The shares of a red packet that were taken.
  const std::vector<Share>& getShares() const { return _shares; }
  bool isOpenedBy(std::string_view rid) const;
  bool hasSharesLeft(int64_t now) const { return now < _endTime && _shares.size() < _shareCount; }

 private:
  int64_t _serial, _id = 0, _timeMs = 0, _endTime = 0;
  int _type = MessageType::kPlayer, _channelId = 0;
  std::string _senderId, _content, _contentId;
  Value _params;
  std::vector<Share> _shares;
  size_t _shareCount = 0;
};

using ChatMessages = std::vector<Ref<ChatMessage>>;
