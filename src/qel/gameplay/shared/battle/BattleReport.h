#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/gameplay/shared/popups/ChangeRows.h"

class BattleRoad;
class DualPlayerBattleSession;
class IRecordsProvider;

// The win or defeat popup. It shows what is filled in, from top to bottom in this order.
struct BattleReport {
  static constexpr const char* kView = "battleResultView";
  static constexpr float kMaskOpacity = 200;

  struct Star {
    std::string text;
    bool isMet = false;
  };
  struct Rival {
    std::string name, detail;
    // For `IconFactory::createPlayerIcon`.
    Value head;
  };
  struct Fighter {
    std::string heroId;
    int64_t damage = 0;
  };
  // Runs from one share to the other, each from 0 to 1: a boss's health, a score.
  struct Meter {
    std::string caption, text;
    float from = 0, to = 0;
  };
  // The popup stays, unless the button leads away.
  struct Choice {
    std::string name, text;
    Callback<void()> onClick;
    bool isMain = false;
  };

  bool hasWon = false;
  // In place of "Victory" or "Defeat".
  std::string title;
  std::vector<Star> stars;
  std::optional<Rival> own, rival;
  // The first one also stands at the left, as a figure.
  std::vector<Fighter> fighters;
  std::vector<ChangeRow> changes;
  std::optional<Meter> meter;
  // The mode's own, with its size.
  Ref<Node> extra;
  std::string note;
  Value rewards;
  // Beside "Continue" (`btn_continue`), which closes it.
  std::vector<Choice> choices;
  // Closing it over a battle leads to the main scene with this data, unless `onClose` leads on.
  Value wayBack;
  Callback<void()> onClose;

  // With the outcome, the best fighters and the way back; a defeat gets its reason and a word of advice.
  static BattleReport of(const BattleRoad& road);
};

// A line that tells why side A lost; empty where that's not plain.
std::string explainDefeat(const DualPlayerBattleSession& session);
// That and how strong side B still was, for "NewStageLoseView": {`hp`, `hpTotal`, `reason`}.
Value describeDefeat(DualPlayerBattleSession& session);
// The three of side A who did most, the best first.
std::vector<BattleReport::Fighter> findBestFighters(const IRecordsProvider& records);
