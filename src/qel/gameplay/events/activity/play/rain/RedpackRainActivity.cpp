#include "qel/gameplay/events/activity/play/rain/RedpackRainActivity.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "foundation/TimeUtil.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/rules/ActivityRules.h"

namespace {

int64_t getWaveStart(const Value& wave) { return TimeUtil::getSecByString(wave[0].text()); }
int64_t getWaveEnd(const Value& wave) { return TimeUtil::getSecByString(wave[1].text()); }

std::string cutSeconds(const Value& clock) {
  const std::string text = clock.asText();
  return text.substr(0, text.find_first_of(":-", text.find_first_of(":-") + 1));
}

}  // namespace

void RedpackRainActivity::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  if (const Value& announce = data["announce"]) {
    _announceList.assign(announce.items().begin(), announce.items().end());
    for (const auto& [key, entry] : announce.entries()) _announceList.push_back(entry);
    std::ranges::sort(_announceList, {}, [](const Value& entry) { return entry["timeMills"].asInt(); });
  }
  if (data.has("gameTimes")) _gameTimes.clear();
  for (const auto& [wave, count] : data["gameTimes"].entries()) _gameTimes[Value(wave).asInt32() + 1] = count.asInt32();
  if (data.has("mainId")) _packLibId = data["mainId"].asText();
  _isJoinLast |= data["isJoinLast"].isOn();
}

void RedpackRainActivity::doReset(std::string_view resetId) {
  if (resetId == ResetId::kRedpackRainReset) setIsJoinLast(false);
}

const Value& RedpackRainActivity::getWaves() const {
  if (!getActivityConfig()) throw std::logic_error("config is nil");
  if (getActivityConfig()["gameTime"].empty()) throw std::logic_error("config gameTime is nil");
  return getActivityConfig()["gameTime"];
}

int64_t RedpackRainActivity::getTimeOfDay(int64_t curTime) {
  return TimeUtil::parseGMTTime(curTime) % ActivityRules::kDaySeconds;
}

RedpackRainTodayStatus RedpackRainActivity::getActivityStatus(int64_t curTime) const {
  using enum RedpackRainTodayStatus;
  const auto waves = getWaves().items();
  const int64_t time = getTimeOfDay(curTime);
  if (getWaveEnd(waves.back()) <= time || _isJoinLast || TimeUtil::isSameDay(curTime, getEndTime() / 1000))
    return kGameOver;
  for (int number = 1; const Value& wave : waves)
    if (!_gameTimes.contains(number++) && time <= getWaveEnd(wave))
      return time < getWaveStart(wave) ? kGameRest : kGameRunning;
  return kGameRest;
}

int RedpackRainActivity::getCurWareNum(int64_t curTime) const {
  if (!getActivityConfig()) return 1;
  for (int number = 1; const Value& wave : getWaves().items()) {
    if (TimeUtil::isTimeInScope(curTime, wave[0].text(), wave[1].text()) || getWaveStart(wave) > getTimeOfDay(curTime))
      return number;
    ++number;
  }
  return 1;
}

std::pair<std::string, std::string> RedpackRainActivity::getNextWareOpenTime(int64_t curTime) const {
  if (!getActivityConfig()) return {"0", "0"};
  int number = 1;
  while (number <= getTotalWareNum() &&
         (_gameTimes.contains(number) || getWaveEnd(getWaves()[number - 1]) < getTimeOfDay(curTime)))
    ++number;
  const Value& wave = getWaves()[number > getTotalWareNum() ? 0 : number - 1];
  return {cutSeconds(wave[0]), cutSeconds(wave[1])};
}

int64_t RedpackRainActivity::getWareLeaveTime(int64_t curTime) const {
  return getActivityConfig() ? getWaveEnd(getWaves()[getCurWareNum(curTime) - 1]) - getTimeOfDay(curTime) : 0;
}

std::vector<int64_t> RedpackRainActivity::getActiveTimeArray() const {
  std::vector<int64_t> times;
  for (const Value& wave : getWaves().items()) times.insert(times.end(), {getWaveStart(wave), getWaveEnd(wave)});
  return times;
}

const Value& RedpackRainActivity::getLibrary() const {
  return ConfigReader::requireRecordById("RedPocketRainMain", _packLibId);
}

std::optional<std::string> RedpackRainActivity::getRandomRedpackId(Random& random) const {
  double lot = random.random();
  for (const Value& id : getLibrary()["RainConfig"].items()) {
    const Value& packet = ConfigReader::requireRecordById("RedPocketRain", id.asText());
    const double share = packet["Probability"].asNumber();
    if (share > 0 && lot <= share) return packet["Id"].asText();
    lot -= share;
  }
  return {};
}

std::vector<RedpackRainActivity::SpecialPacket> RedpackRainActivity::getRandomSpRedpackList(Random& random) const {
  const Value& specials = getLibrary()["SpecialRefresh"];
  if (!specials) throw std::logic_error("the packet library " + _packLibId + " has no SpecialRefresh");
  auto tenths = [](const Value& seconds) { return std::llround(seconds.asNumber() * 10); };
  std::vector<SpecialPacket> packets;
  for (const auto& [id, rules] : specials.entries())
    for (const Value& rule : rules.items())
      if (random.random() < rule["rate"].asNumber())
        packets.push_back({id, double(random.random(tenths(rule["time"][0]), tenths(rule["time"][1]))) / 10});
  return packets;
}

bool RedpackRainActivity::isShowHomeBubble() const {
  return getActivityStatus(ActivitySystem::getCurSystemTime()) == RedpackRainTodayStatus::kGameRunning;
}

bool RedpackRainActivity::hasRedPointAt(int64_t curTime) const {
  const auto joined = _gameTimes.find(getCurWareNum(curTime));
  return getActivityStatus(curTime) == RedpackRainTodayStatus::kGameRunning &&
         (joined == _gameTimes.end() || joined->second <= 0);
}
