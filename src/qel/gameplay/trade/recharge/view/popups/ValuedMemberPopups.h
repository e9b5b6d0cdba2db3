#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ValuedMemberSystem;

// The valued member's welcome gift and his weekly one.
class ValuedMemberGiftMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();

  Inject<ValuedMemberSystem> _valued{this};
};

// Leads to the feedback form.
class ValuedMemberServiceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ValuedMemberSystem> _valued{this};
};
