#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/nodes/Node.h"
#include "qel/gameplay/shared/popups/ChangeRows.h"

class BattleRoad;
class DualPlayerBattleSession;
class IRecordsProvider;

// The content of the popup that shows a win or defeat. The popup shows what is filled in, from top to bottom in the
// order of these fields.
struct BattleReport {
  static constexpr const char* kView = "battleResultView";
  static constexpr float kMaskOpacity = 200;

  struct Star {
    std::string text;
    bool isMet = false;
  };
  struct Rival {
    std::string name, detail;
    // The player's head, for `IconFactory::createPlayerIcon`.
    Value head;
  };
  struct Fighter {
    std::string heroId;
    int64_t damage = 0;
  };
  // A bar that runs from one share to another, such as a boss's health or a score. Both are from 0 to 1.
  struct Meter {
    std::string caption, text;
    float from = 0, to = 0;
  };
  // A further button. The popup stays open after a click, unless `onClick` opens another scene.
  struct Choice {
    std::string name, text;
    Callback<void()> onClick;
    bool isMain = false;
  };

  bool hasWon = false;
  // The title in place of "Victory" or "Defeat".
  std::string title;
  std::vector<Star> stars;
  // The two sides of the battle. They are shown only if both are set.
  std::optional<Rival> own, rival;
  // The heroes with the most damage, the best first. The first one also stands at the left, as a figure.
  std::vector<Fighter> fighters;
  std::vector<ChangeRow> changes;
  std::optional<Meter> meter;
  // A node that the mode has made. Its content size must be set, since the popup makes room for it.
  Ref<Node> extra;
  std::string note;
  Value rewards;
  // The buttons beside "Continue" (`btn_continue`), which closes the popup.
  std::vector<Choice> choices;
  // If the popup lies over a battle, closing it leads to the main scene, which opens with this data. If `onClose` is
  // set, that is called instead.
  Value wayBack;
  Callback<void()> onClose;

  // Returns a report with the outcome, the best fighters and the way back. After a defeat its note gives the reason and
  // some advice.
  static BattleReport of(const BattleRoad& road);
};

// Returns a sentence that says why side A has lost, or "" if it hasn't lost or the reason is plain.
std::string explainDefeat(const DualPlayerBattleSession& session);
// Returns the data that "NewStageLoseView" shows after a defeat: the reason, and the health that side B had left,
// {`hp`, `hpTotal`, `reason`}.
Value describeDefeat(DualPlayerBattleSession& session);
// Returns up to three fighters of side A, the one who has done the most damage first. Monsters count, too, and so do
// figures that a stage lends the player.
std::vector<BattleReport::Fighter> findBestFighters(const IRecordsProvider& records);
