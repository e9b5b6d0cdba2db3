#pragma once

#include <string>
#include <vector>

#include "qel/assets/widgets/BaseWidget.h"

class BattleViewContext;

// A lesson's operations in a row over the field: the expected one glows, a done one gets its tick, a missed one
// shakes and says why. It also knows which of them the player has just carried out.
//
// An operation is {`id`, `op`}; `op` is {`op` "UseCard", and any of `hero`, `cost`, `cell`}. What it names must fit.
class BattleTrainingLayer : public BaseWidget {
 public:
  explicit BattleTrainingLayer(Node* node, const Options& = {}) : BaseWidget(node) {}
  void setViewContext(BattleViewContext* context) { _context = context; }

  void displayOpSequence(const Value& operations, const std::string& description);
  void hideOpSequence();
  // {`id`, `op`, `timeout` ms}: its time runs down under its tile. It is recognised also when no row shows it.
  void expectOperation(const Value& operation);
  void completeOperation(const std::string& id);
  // "unexpected", "fail" or "timeout".
  void missOperation(const std::string& id, std::string_view reason);

  // The id of the operation that the player's message fulfils, the expected one first; "" for none.
  std::string matchOperation(std::string_view operation, const Value& args) const;

 private:
  struct Step {
    Value operation;
    Ref<Node> tile;
  };
  Step* findStep(const std::string& id);
  Ref<Node> createTile(const Value& operation, int number) const;
  bool isMatched(const Value& wanted, std::string_view operation, const Value& args) const;

  BattleViewContext* _context = nullptr;
  Ref<Node> _row;
  std::vector<Step> _steps;
  Value _expected;
};
