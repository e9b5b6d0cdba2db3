#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EventPointsSystem;

// The popup with the companion's question. Either answer finishes her event. Its data is {`config` {`name`, `question`,
// `answers`}}.
class SorveluEventPopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void answer(int number);

  Inject<EventPointsSystem> _eventPoints{this};
};
