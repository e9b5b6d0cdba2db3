#pragma once

#include <string>

#include "engine/nodes/Text.h"
#include "qel/assets/rows/Ground.h"
#include "qel/assets/widgets/BaseWidget.h"

struct CostStyle {
  Ground ground = Ground::kDark;
  // True to show as well what the player holds: "3/5".
  bool showsHeld = false;
  TextAlign align = TextAlign::kCenter;
  float fontSize = 22;
  // The text if there is nothing to pay. If empty, that is "Free".
  std::string freeText;
};

// Shows what something costs: a picture and an amount for each entry of a list of {`code` or `id`, `amount`}. An amount
// is red if the player holds too little. If there is nothing to pay, the line says "Free". It shrinks to the place's
// width, if the place has one. `BagSystem::checkCostsEnough` takes the same list.
void fillCostLine(const Injectable& screen, Node* place, const Value& costs, const CostStyle& style = {});

// Like `fillCostLine`, but it follows what the player holds:
// `bindWidget<CostLineWidget>("main.cost", {.costs = makeCost("IR_Gold", 500)})`.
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
