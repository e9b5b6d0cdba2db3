#include "qel/gameplay/social/mailbox/model/MailboxItem.h"

#include <algorithm>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/text/TextTemplate.h"
#include "qel/gameplay/player/bag/model/ItemKinds.h"
#include "qel/utils/ShownDate.h"

void MailboxItem::synchroniz(const Value& data) {
  _id = data["id"].asInt();
  _sendTime = data["sendTime"].asInt();
  _beginTime = data["beginTime"].asInt();
  _expireTime = data["expireTime"].asInt();
  _expireAfterRead = data["expireAfterRead"].asInt();
  _subtype = data["subtype"].asInt32();
  _topStatus = data["topStatus"].asInt32();
  _tag = data["tag"].asText();
  _mailConfigId = data["mailConfigId"].asText();
  _customData = data["customData"] ? data["customData"] : Value::map();
  if (const Value heroId = _customData["heroId"])
    _customData.set("hero", Strings::get(ConfigReader::getDataByNameIdAndKey("HeroBase", heroId, "Name").text()));
  _items.assign(data["items"].items().begin(), data["items"].items().end());
  _isRead = data["read"].isOn();
  _quickGet = data["isOneKey"].isOn();
  _isReceiveItems = data["receiveMailItems"] ? std::optional(data["receiveMailItems"].isOn()) : std::nullopt;
  readTexts(data);
  setStatus();
}

void MailboxItem::readTexts(const Value& data) {
  _title = data["title"].asText();
  _content = data["content"].asText();
  _sender = data["source"].asText();
  _showIcon.clear();
  _isWritten = !_content.empty();
  if (_mailConfigId.empty()) return;
  const Value& record = ConfigReader::getRecordById("Mail", _mailConfigId);
  auto read = [&](const char* column, const Value& parameters) {
    return Strings::has(record[column].text()) ? Strings::get(record[column].text(), parameters) : "";
  };
  _title = record ? read("Title", _customData) : Strings::get("Mail_Unknown_Title");
  // A club's mail has the title of its record, with the words and the name of the player who wrote it.
  _isWritten = _isWritten && !record["Content"].isOn();
  if (!_isWritten) _content = read("Content", {});
  if (_sender.empty() || record["Name"].isOn()) _sender = read("Name", _customData);
  _showIcon = record["Icon"].asText();
}

std::string MailboxItem::getWords() const {
  if (_isWritten) return _content;
  // "${text:grade}" is replaced by the text whose key is the mail's `grade`.
  const Value::Function getText = [](const Value& key) { return Value(Strings::get(key.text())); };
  return TextTemplate(_content).stringify(_customData, Value::map({{"text", getText}}));
}

void MailboxItem::setStatus() {
  const bool isDone = isItemMailbox() ? _isReceiveItems != false : _isRead;
  _status = isDone ? kMailStatus::kReadOrGetReward : kMailStatus::kUnGetRewardOrunRead;
}

std::string MailboxItem::getIcon() const {
  if (!_showIcon.empty()) return _showIcon;
  if (isItemMailbox()) return _isReceiveItems == true ? "img_youjian_02.png" : "img_youjian_01.png";
  return _isRead ? "img_youjian_02.png" : "img_youjian_03.png";
}

std::optional<std::string> MailboxItem::getAppellation() const {
  const Value& record = ConfigReader::getRecordById("Mail", _mailConfigId);
  return record ? std::optional(record["Appellation"].asText()) : std::nullopt;
}

std::string MailboxItem::getSendDate() const { return describeDateAndTime(_sendTime); }

void MailboxItem::sortItemReward() {
  std::ranges::stable_sort(_items, {}, [](const Value& item) {
    const std::string code = item["rewardObject"]["code"].asText();
    return std::tuple(!item["rewardObject"], code != CurrencyIdKind::kDiamond, code != CurrencyIdKind::kGold, code);
  });
}
