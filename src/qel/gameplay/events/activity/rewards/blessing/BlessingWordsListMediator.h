#pragma once

#include "qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWords.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

// All words of the event, which count as seen from then on: {`activityId`}. With the {`rid`} of somebody who has asked
// for help, he may lend one of his own.
class BlessingWordsListMediator : public ActivityPopupMediator<ActivityBlessingWords> {
 protected:
  void setupView(const Value& data) override;

 private:
  Ref<Node> createCard(const BlessingWords& word);
  void lend(int index);

  std::string _asker;
};
