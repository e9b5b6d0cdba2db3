#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

// Base of a popup that shows one event, and closes when the event ends. `Record` is the event's class. Its `kType` is
// the event's `Type` in the table "Activity".
template <class Record>
class ActivityPopupMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) final {
    QelPopupViewMediator::enterWithData(data);
    _activity = Ref<Record>(dynamic_cast<Record*>(ActivityScreens::find(*this, data, {Record::kType})));
    if (!_activity) {
      ActivityScreens::tellOver(*this);
      return close();
    }
    _activity->whenClosed(whileAlive([this] { close(); }));
    setupView(data);
  }

 protected:
  virtual void setupView(const Value& data) = 0;
  Ref<Record> _activity;
};
