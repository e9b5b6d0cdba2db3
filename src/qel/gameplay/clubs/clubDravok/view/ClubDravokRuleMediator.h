#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shows the rules of the treasure packs, and which gems bring which reward.
class ClubDravokRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addTextPanel(std::string_view key);
  void addRewardRow(std::string_view id, bool isLast);
  void leave() { close(); }
};
