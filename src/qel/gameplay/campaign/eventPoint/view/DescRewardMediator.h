#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EventPointsSystem;

// What an event point gives, and the button that takes it.
// {`eventPointId`; optional `skillId`, `rewardId`, `text`: a key, `callback`: runs when the popup is gone}
class DescRewardMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void showIcons();
  void showDescription();
  void onClickGet();

  Inject<EventPointsSystem> _eventPoints{this};
  Value _data;
};
