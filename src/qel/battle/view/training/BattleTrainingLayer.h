#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/battle/core/players/BattleOperation.h"

class BattleViewContext;

// Shows a lesson's operations in a row over the field: the expected one glows, a completed one gets a tick, and a
// missed one shakes and says why. It also recognises the operation that the player has just carried out.
//
// An operation is {`id`, `op`}. Its `op` holds the name `op`, such as "UseCard", and any of `hero`, `cost` and `cell`.
// The player's order has to fit all of them; only for "SpawnUnit", `cost` doesn't matter.
class BattleTrainingLayer : public BaseWidget {
 public:
  explicit BattleTrainingLayer(Node* node, const Options& = {}) : BaseWidget(node) {}
  void setViewContext(BattleViewContext* context) { _context = context; }

  void displayOpSequence(const Value& operations, const std::string& description);
  void hideOpSequence();
  // `operation` is {`id`, `op`, `timeout` in ms}. A bar under its tile shows the time that is left, unless `timeout` is
  // 0. The operation is recognised even if the row doesn't show it.
  void expectOperation(const Value& operation);
  void completeOperation(const std::string& id);
  // `reason` is "unexpected", "fail" or "timeout".
  void missOperation(const std::string& id, std::string_view reason);

  // Returns the id of the operation that the player's order fulfils, or "" if there is none. The expected operation
  // comes first.
  std::string matchOperation(Name operation, const OperationArgs& args) const;

 private:
  struct Step {
    Value operation;
    Ref<Node> tile;
  };
  Step* findStep(const std::string& id);
  Ref<Node> createTile(const Value& operation, int number) const;
  bool isMatched(const Value& wanted, Name operation, const OperationArgs& args) const;

  BattleViewContext* _context = nullptr;
  Ref<Node> _row;
  std::vector<Step> _steps;
  Value _expected;
};
