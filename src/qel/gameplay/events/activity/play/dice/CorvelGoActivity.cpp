/*
 * Keeps the state of the dice walk and derives the price of rolls, the fill of the track and the
 * red dot from it. `synchronize` merges incoming data, which may be partial, into the fields, and
 * the getters work on the result. The board, track and popups read from here.
 */
#include "qel/gameplay/events/activity/play/dice/CorvelGoActivity.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"

CorvelGoActivity::CorvelGoActivity(std::string id)
    : BaseActivity(std::move(id)), _actConfig(ConfigReader::requireRecordById("FlowerGOMap", "FlowerGO")) {}

void CorvelGoActivity::synchronize(const Value& data) {
  if (!data) return;
  BaseActivity::synchronize(data);
  // Each number falls back on its present value, so a partial update leaves the others alone.
  _lastTime = data["gameTimes"].asInt32(_lastTime);
  _cycleNum = data["cycleNum"].asInt32(_cycleNum);
  _curlCount = data["buyGameTimes"].asInt32(_curlCount);
  _curlPos = std::clamp(data["playerIndex"].asInt32(_curlPos), 1, DiceRules::kCells);
  _point = data["point"].asInt32(_point);
  if (data.has("getRewardInfo")) _rewardInfo = data["getRewardInfo"];
  // The first cell is the start, on which nothing ever lies.
  for (size_t i = 1; data.has("chessBoardInfo") && i < _map.size(); ++i) {
    // The data counts cells from 1 and the array from 0, so key "2" fills `_map[1]`.
    const Value& element = data["chessBoardInfo"][std::to_string(i + 1)];
    _map[i] = element.isOn() ? element.asText() : "";
  }
  for (size_t i = 0; data.has("treasureBox") && i < _treasureBox.size(); ++i)
    _treasureBox[i] = static_cast<BoxState>(std::clamp(data["treasureBox"][std::to_string(i + 1)].asInt32(), 0, 2));
  if (data.has("activityId")) {
    const Value& config = ActivitySystem::getActivityConfigByRealId(data["activityId"].text(), "ActivityConfig");
    _actConfig = ConfigReader::requireRecordById("FlowerGOMap", config["stageMap"].text());
  }
}

CorvelGoActivity::Cost CorvelGoActivity::getCost() const {
  Cost cost{ConfigReader::getConfigValue("FG_consume").asText()};
  // The number of purchases so far is the index into the price list. Where the list has no entry
  // for it, `count` stays `std::nullopt`.
  if (const Value& price = ConfigReader::getConfigValue("FG_extra")[_curlCount]) cost.count = price.asInt();
  return cost;
}

float CorvelGoActivity::getRealPercent() const {
  constexpr float kShare = 100.f / DiceRules::kBoxes;
  float percent = 0;
  int before = 0;
  for (const Value& box : getBoxRewardData().items()) {
    const int laps = box["amount"].asInt32();
    // The box being worked towards adds a part of its share. If the first two boxes ask for 5 and
    // 10 laps, 7 laps give one full share plus (7 - 5) / (10 - 5) = 2/5 of the next.
    if (laps >= _cycleNum) return percent + kShare * float(_cycleNum - before) / float(laps - before);
    percent += kShare;
    before = laps;
  }
  return 100;
}

bool CorvelGoActivity::hasRedPoint() const {
  return _lastTime > 0 || std::ranges::count(_treasureBox, BoxState::kReady) > 0;
}
