#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EventPointsSystem;

// The companion's question. Either answer finishes her egg. {`config` {`name`, `question`, `answers`}}
class SorveluEventPopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void answer(int number);

  Inject<EventPointsSystem> _eventPoints{this};
};
