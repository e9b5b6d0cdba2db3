#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/rules/club/ClubArenaRules.h"

class Clip;
class ClubArenaSystem;
class ClubArenaThemeEntry;

// The player's rank in a theme and their total score, with what it earns, at one moment.
struct ClubArenaStanding {
  int64_t rank = 0, score = 0;
  int stage = 0;
  ClubArenaRules::TimeReward amounts{};

  static ClubArenaStanding of(ClubArenaSystem& system, const ClubArenaThemeEntry& theme);
};

// Celebrates a better rank. If it has raised the total score so far that the player's chest gathers more, also
// celebrates the better chest.
class ClubArenaRiseWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showRankRaiseAnim(const std::string& themeName, const ClubArenaStanding& before, const ClubArenaStanding& after);

 private:
  void showRewardRaiseAnim(const ClubArenaStanding& before, const ClubArenaStanding& after);
  Clip* playOnce(std::string_view name, Callback<void()> then = {});
};
