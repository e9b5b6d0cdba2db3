#pragma once

#include <optional>
#include <string_view>

#include "qel/assets/widgets/BaseWidget.h"

// The school buff of a team: an icon, 64 x 64 points. It shows the sect's badge if heroes of one sect have earned the
// buff, and is grey without a buff.
class TeamSchoolWidget : public BaseWidget {
 public:
  TeamSchoolWidget(Node* node, const Options& = {});

  // `index` is the buff's place in "School_BuffTip", from 1, or `std::nullopt` if the team has no buff.
  void setupView(std::optional<int> index, std::string_view sectType = {});

  // Returns what an entry of "School_BuffTip" asks of the heroes.
  static std::string describeCondition(const Value& buff);
  // Returns what a skill, or a single effect, gives the team, on one line.
  static std::string describeEffects(const Value& skillId);

 private:
  using BaseWidget::setupView;
};
