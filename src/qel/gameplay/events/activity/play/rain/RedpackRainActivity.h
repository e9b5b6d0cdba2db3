#pragma once

#include <map>
#include <optional>

#include "foundation/Random.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class RedpackRainTodayStatus { kGameRunning = 1, kGameRest, kGameOver };

// The rain of red packets: a few waves a day, each of which pays the player once. Waves count from 1. `curTime` is in
// seconds of the server's clock.
class RedpackRainActivity : public BaseActivity {
 public:
  struct SpecialPacket {
    std::string id;
    // When the packet falls, in seconds after the wave's begin.
    double time;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  void doReset(std::string_view resetId) override;

  // Returns the announced catches, the oldest first.
  const std::vector<Value>& getAnnounceList() const { return _announceList; }
  const std::map<int, int>& getGameTimes() const { return _gameTimes; }
  const std::string& getPackLibId() const { return _packLibId; }
  bool getIsJoinLast() const { return _isJoinLast; }
  void setIsJoinLast(bool isJoinLast) { _isJoinLast = isJoinLast; }

  RedpackRainTodayStatus getActivityStatus(int64_t curTime) const;
  // Returns the wave that runs or comes next, whether or not the player has joined it; 1 after the day's last wave.
  int getCurWareNum(int64_t curTime) const;
  // Returns the start and end of the current or next wave that the player hasn't joined, in hours and minutes. If there
  // is none left today, those of the first wave are returned.
  std::pair<std::string, std::string> getNextWareOpenTime(int64_t curTime) const;
  // Returns the seconds until the end of the current or next wave; below 0 after the day's last wave.
  int64_t getWareLeaveTime(int64_t curTime) const;
  int getTotalWareNum() const { return static_cast<int>(getWaves().size()); }
  // Returns the start and end of each wave, in seconds of the day.
  std::vector<int64_t> getActiveTimeArray() const;
  static int64_t getTimeOfDay(int64_t curTime);

  // Returns a random packet's id; `std::nullopt` if the packets' probabilities add up to less than the number drawn.
  std::optional<std::string> getRandomRedpackId(Random& random = Random::shared()) const;
  std::vector<SpecialPacket> getRandomSpRedpackList(Random& random = Random::shared()) const;

  bool isShowHomeBubble() const;
  bool hasRedPointAt(int64_t curTime) const override;

 private:
  const Value& getWaves() const;
  const Value& getLibrary() const;

  std::vector<Value> _announceList;
  std::map<int, int> _gameTimes;
  std::string _packLibId;
  bool _isJoinLast = false;
};
