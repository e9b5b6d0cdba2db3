#pragma once

#include <map>
#include <optional>

#include "foundation/Random.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

enum class RedpackRainTodayStatus { kGameRunning = 1, kGameRest, kGameOver };

// A few waves of red packets a day, each of which may be joined once. Waves count from 1; times are server seconds.
class RedpackRainActivity : public BaseActivity {
 public:
  struct SpecialPacket {
    std::string id;
    // Seconds into the rain.
    double time;
  };

  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;
  void doReset(std::string_view resetId) override;

  // The oldest first.
  const std::vector<Value>& getAnnounceList() const { return _announceList; }
  const std::map<int, int>& getGameTimes() const { return _gameTimes; }
  const std::string& getPackLibId() const { return _packLibId; }
  bool getIsJoinLast() const { return _isJoinLast; }
  void setIsJoinLast(bool isJoinLast) { _isJoinLast = isJoinLast; }

  RedpackRainTodayStatus getActivityStatus(int64_t curTime) const;
  // The wave that runs or comes next, joined or not.
  int getCurWareNum(int64_t curTime) const;
  // Start and end of the next wave that he may join, in hours and minutes; after the last tomorrow's first.
  std::pair<std::string, std::string> getNextWareOpenTime(int64_t curTime) const;
  // Below 0 after the day's last wave.
  int64_t getWareLeaveTime(int64_t curTime) const;
  int getTotalWareNum() const { return static_cast<int>(getWaves().size()); }
  // Each wave's start and end, in seconds of the day.
  std::vector<int64_t> getActiveTimeArray() const;
  static int64_t getTimeOfDay(int64_t curTime);

  // Nothing where the shares don't add up.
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
