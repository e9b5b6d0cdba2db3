#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

enum class kMailStatus { kUnGetRewardOrunRead = 0, kReadOrGetReward = 1 };

// A mail. Its texts come from a record of the table "Mail", or were written by a person.
class MailboxItem : public Object {
 public:
  static constexpr int kPinned = 2;

  // Replaces all fields.
  void synchroniz(const Value& data);

  int64_t getId() const { return _id; }
  int64_t getSendTime() const { return _sendTime; }
  int64_t getBeginTime() const { return _beginTime; }
  int64_t getExpireTime() const { return _expireTime; }
  int64_t getExpireAfterRead() const { return _expireAfterRead; }
  int getSubtype() const { return _subtype; }
  int getTopStatus() const { return _topStatus; }
  const std::string& getTag() const { return _tag; }
  const std::string& getMailConfigId() const { return _mailConfigId; }

  // Plain texts, never markup.
  const std::string& getTitle() const { return _title; }
  const std::string& getContent() const { return _content; }
  // Returns the content as the player reads it. `customData` is filled into a text of the table; what a person wrote
  // stays as it is.
  std::string getWords() const;
  const std::string& getSender() const { return _sender; }
  // Returns the key of the form of address, or "" if there is none; `std::nullopt` for a mail without a record.
  std::optional<std::string> getAppellation() const;
  std::string getSendDate() const;
  const std::string& getShowIcon() const { return _showIcon; }
  std::string getIcon() const;

  bool getIsRead() const { return _isRead; }
  // Returns whether the rewards were taken. `std::nullopt`, if the server didn't say, counts as taken.
  std::optional<bool> getIsReceiveItems() const { return _isReceiveItems; }
  // True if "take all" also takes this mail's rewards.
  bool getQuickGet() const { return _quickGet; }
  kMailStatus getStatus() const { return _status; }
  void setStatus();

  // Returns the rewards, each as {`rewardObject`}.
  const std::vector<Value>& getItems() const { return _items; }
  bool isItemMailbox() const { return !_items.empty(); }
  bool hasRewardsLeft() const { return isItemMailbox() && _status == kMailStatus::kUnGetRewardOrunRead; }
  // Sorts the rewards: diamonds, gold, then the others by their code.
  void sortItemReward();

 private:
  void readTexts(const Value& data);

  int64_t _id = 0, _sendTime = 0, _beginTime = 0, _expireTime = 0, _expireAfterRead = 0;
  int _subtype = 0, _topStatus = 0;
  std::string _tag, _mailConfigId, _title, _content, _sender, _showIcon;
  Value _customData = Value::map();
  std::vector<Value> _items;
  bool _isRead = false, _quickGet = false, _isWritten = false;
  std::optional<bool> _isReceiveItems = false;
  kMailStatus _status = kMailStatus::kUnGetRewardOrunRead;
};
