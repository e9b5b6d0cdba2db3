#pragma once

#include <string_view>

#include "engine/Geometry.h"
#include "qel/base/view/QelPopupViewMediator.h"

class MiniGameSystem;

// The popup that shows what the jump game has given today, and the most that it gives in a day.
class JumpRewardTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addRow(std::string_view name, Vec2 position, const Value& amounts);

  Inject<MiniGameSystem> _miniGameSystem{this};
};
