#pragma once

#include "qel/gameplay/shared/battle/BattleReport.h"
#include "qel/gameplay/shared/popups/ContentPopup.h"

// How a battle ended. However it is closed, it leads on.
class BattleResultMediator : public ContentPopup<BattleReport> {
 public:
  static constexpr const char* kLayout = "asset/ui/shared/battle_result.csb";

  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 protected:
  void showContent() override;

 private:
  void showTitle();
  void showBestFighter();
  void showChoices();

  // A copy of a template, below those so far.
  Node* addSection(std::string_view name);
  void addStars();
  void addRivals();
  void addFighters();
  void addChanges();
  void addMeter();
  void addRewards();
  void arrangeSections();
};
