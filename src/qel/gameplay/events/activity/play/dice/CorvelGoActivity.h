#pragma once

#include <array>
#include <optional>

#include "qel/assets/rows/BoxTrackWidget.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "qel/rules/ActivityPlayRules.h"

// The dice walk: the player's piece goes round a board, and laps fill a track of boxes.
class CorvelGoActivity : public BaseActivity {
 public:
  // The id of the element on each cell, from the start on; "" for an empty cell.
  using Board = std::array<std::string, DiceRules::kCells>;
  using Boxes = std::array<BoxState, DiceRules::kBoxes>;
  struct Cost {
    std::string type;
    // The price of further rolls of the die; `std::nullopt` if no more can be bought.
    std::optional<int64_t> count;
  };

  explicit CorvelGoActivity(std::string id);
  void synchronize(const Value& data) override;

  // Returns how often the player can still roll the die.
  int getLastTime() const { return _lastTime; }
  int getCycleNum() const { return _cycleNum; }
  const Board& getMap() const { return _map; }
  const Boxes& getTreasureBox() const { return _treasureBox; }
  // Returns the cell on which the piece stands, counted from 1.
  int getCurlPos() const { return _curlPos; }
  // Returns the number that was rolled last.
  int getPoint() const { return _point; }
  const Value& getRewardData() const { return _rewardInfo; }
  const Value& getBoxesBubbleData() const { return getActivityConfig()["AmountBubble"]; }

  const Value& getRule() const { return _actConfig["MapRule"]; }
  const Value& getBoxRewardData() const { return _actConfig["BoxReward"]; }
  // Returns the price of the next purchase of rolls.
  Cost getCost() const;
  // Returns how full the track is, in per cent. Each box takes an equal share of it.
  float getRealPercent() const;

  bool isFestival() const { return getActivityConfig()["festival"] == 1; }
  bool isExchange() const { return getActivityConfig()["exchange"] == 1; }
  std::string getExchangeItem() const { return getActivityConfig()["exchangeItem"].asText(); }

  std::string_view getSwitch() const override { return "IsCloseCorvelGo"; }
  bool hasRedPoint() const override;

 private:
  int _lastTime = 0, _cycleNum = 0, _curlCount = 0, _curlPos = 1, _point = 0;
  Board _map;
  Boxes _treasureBox{};
  Value _rewardInfo, _actConfig;
};
