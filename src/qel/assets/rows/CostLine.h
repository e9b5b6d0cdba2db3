#pragma once

#include <string>

#include "engine/nodes/Text.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"

struct CostStyle {
  Ground ground = Ground::kDark;
  // "3/5": what he holds, of what it takes.
  bool showsHeld = false;
  TextAlign align = TextAlign::kCenter;
  float fontSize = 22;
  // In place of "Free".
  std::string freeText;
};

// What something costs: a picture and an amount for each of a list of {`code` or `id`, `amount`}, red where the player
// holds too little; "Free" when nothing is left to pay. It shrinks to the place's width, if that has one.
// `BagSystem::checkCostsEnough` takes the same list.
void fillCostLine(const Injectable& screen, Node* place, const Value& costs, const CostStyle& style = {});

// The same, following what the player holds: `bindWidget<CostLineWidget>("main.cost", {.costs = makeCost("IR_Gold",
// 500)})`.
class CostLineWidget : public BaseWidget {
 public:
  struct Options {
    Value costs;
    CostStyle style;
  };
  CostLineWidget(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  void setCosts(const Value& costs);
  const Value& getCosts() const { return _options.costs; }
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  Options _options;
};

inline Value makeCost(std::string_view itemId, int64_t amount) {
  return Value::list({Value::map({{"code", itemId}, {"amount", amount}})});
}
inline std::string getCostId(const Value& cost) { return cost[cost.has("code") ? "code" : "id"].asText(); }
