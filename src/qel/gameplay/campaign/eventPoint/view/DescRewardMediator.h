#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class EventPointsSystem;

// The popup with what an event point gives, and the button that takes it. Its data is {`eventPointId`} and optionally
// {`skillId`, `rewardId`, `text`: a text key, `callback`: called when the popup has gone}.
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
