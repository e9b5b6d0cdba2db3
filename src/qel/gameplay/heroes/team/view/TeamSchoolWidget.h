#pragma once

#include <optional>
#include <string_view>

#include "qel/assets/widgets/BaseWidget.h"

// The school buff of a team: its icon, 64 x 64, in the colour of the sect that earns it; grey without one.
class TeamSchoolWidget : public BaseWidget {
 public:
  TeamSchoolWidget(Node* node, const Options& = {});

  // The index in "School_BuffTip", from 1.
  void setupView(std::optional<int> index, std::string_view sectType = {});

  // Of an entry of "School_BuffTip".
  static std::string describeCondition(const Value& buff);
  // What a skill, or one effect, gives the team, on one line.
  static std::string describeEffects(const Value& skillId);

 private:
  using BaseWidget::setupView;
};
