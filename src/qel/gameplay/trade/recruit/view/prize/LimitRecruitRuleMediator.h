#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ActivitySystem;

// The popup that explains how draws of a prize recruit give points, and what each rank is rewarded with. Opens with
// {`activityId`}.
class LimitRecruitRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addTitle(std::string_view key);
  void addRuleContent(std::string_view words, bool isLast);
  void addRewardPanel(const Value& bracketId);
  void addPanel(const Ref<Node>& panel);

  Inject<ActivitySystem> _activitySystem{this};
};
