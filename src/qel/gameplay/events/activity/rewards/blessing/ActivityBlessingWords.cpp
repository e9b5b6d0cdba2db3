#include "qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWords.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

BlessingWords::BlessingWords(std::string actId, std::string prefix)
    : _curActId(std::move(actId)), _wordIdPrefix(std::move(prefix)), _name(Strings::get("BlessDesc_6")), _desc(_name) {}

void BlessingWords::synchronize(const Value& data) {
  if (data["isSend"].isOn()) _isSend = true;
  if (data.has("index")) {
    _index = data["index"].asInt32();
    _id = _wordIdPrefix + "_" + std::to_string(_index);
    const Value& item = ConfigReader::getRecordById("Item", _id);
    _name = Strings::get(item["Name"].text());
    _desc = Strings::get(item["FunctionDesc"].text());
    _isNew = getIsNewStr() == BlessingWordsStatus::isNew;
  }
  if (!data.has("isGet")) return;
  _isGet = data["isGet"].isOn();
  if (_isGet && getIsNewStr().empty()) setIsNewStr(BlessingWordsStatus::isNew);
}

std::string BlessingWords::getIsNewStr() const { return UserDefaults::getText(getMarkKey()); }

void BlessingWords::setIsNewStr(std::string_view mark) {
  UserDefaults::setText(getMarkKey(), mark);
  _isNew = mark == BlessingWordsStatus::isNew;
}

ActivityBlessingWords::ActivityBlessingWords(std::string id) : BaseActivity(std::move(id)) {
  for (const Value& box : getActivityProgressList().items())
    _boxStatusList[box["Num"].asText()] = BlessBoxStatus::NotFinish;
}

void ActivityBlessingWords::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  for (const auto& [index, word] : data["starWishInfo"].entries())
    _blessingWordList.try_emplace(Value(index).asInt32(), _id, getActivityBlessingWordsPrefix())
        .first->second.synchronize(word);
  for (auto& [step, status] : _boxStatusList)
    if (const Value& sent = data["receivedTimesReward"][step])
      status = static_cast<BlessBoxStatus>(std::clamp(sent.asInt32(), 0, 2));
  _totalSendTimes = data["totalSendTimes"].asInt32(_totalSendTimes);
  _dailyCopyTimes = data["dailyCopySendTimes"].asInt32(_dailyCopyTimes);
  _dailySeekHelpTimes = data["dailySeekHelpTimes"].asInt32(_dailySeekHelpTimes);
  _copyId = data["copyId"].asInt32(_copyId);
}

std::vector<BlessingWords*> ActivityBlessingWords::getSortBlessWordsList() {
  std::vector<BlessingWords*> words;
  for (auto& [index, word] : _blessingWordList) words.push_back(&word);
  return words;
}

std::vector<const BlessingWords*> ActivityBlessingWords::getCurHasNotSendWords() const {
  std::vector<const BlessingWords*> words;
  for (const auto& [index, word] : _blessingWordList)
    if (word.getIsGet() && !word.getIsSend()) words.push_back(&word);
  return words;
}

int ActivityBlessingWords::getBlessWordIndexByItemId(std::string_view itemId) const {
  for (const auto& [index, word] : _blessingWordList)
    if (word.getId() == itemId) return index;
  return 0;
}

bool ActivityBlessingWords::hasNewBlessWord() const {
  return std::ranges::any_of(_blessingWordList, [](const auto& entry) { return entry.second.getIsNew(); });
}

bool ActivityBlessingWords::hasRewardCanGet() const {
  return std::ranges::any_of(_boxStatusList, [](const auto& box) { return box.second == BlessBoxStatus::CanGet; });
}
