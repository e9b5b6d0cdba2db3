#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.h"

class BeautyPageantButtonBarWidget;
class BeautyPageantFansWidget;
class BeautyPageantRound;

// The running round: two heroines, their popularity, their best fans, and a present button under each.
class BeautyPageantMainMediator : public BeautyPageantScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshView() override;

 private:
  Node* getSide(int sideId) { return child("side_" + std::to_string(sideId)); }
  void playEntry();
  void showHeroine(const BeautyPageantRound& round, int sideId);
  void showPopularity(const BeautyPageantRound& round);
  void showStatus();
  void showLabel(const char* path, const std::string& text);
  void tick();
  void requestFans();
  void stepBubble();
  void playBubble(int sideId, std::string_view textId);
  void onClickPresent(int sideId);
  void onClickFansRank();

  BeautyPageantButtonBarWidget* _buttonBar = nullptr;
  std::array<BeautyPageantFansWidget*, 2> _fans{};
  // The round and its state, as they were last drawn.
  std::string _roundId;
  BeautyPageantPKState _roundState = BeautyPageantPKState::kClose;
  // True while `tick` follows the round. False while the screen waits for fresh data, and after the contest.
  bool _isWatching = false;
  std::optional<int64_t> _fansRequestTime;
  std::string _bubbleGroup;
  size_t _nextBubbleLine = 0;
  bool _isBubblePlaying = false;
};
