#pragma once

#include "qel/gameplay/events/activity/rewards/blessing/ActivityBlessingWords.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

// The popup with all words of the event, which then no longer count as new. Takes {`activityId`}, and perhaps the
// {`rid`} of a player who has asked for help. The player can then lend that player a word of their own.
class BlessingWordsListMediator : public ActivityPopupMediator<ActivityBlessingWords> {
 protected:
  void setupView(const Value& data) override;

 private:
  Ref<Node> createCard(const BlessingWords& word);
  void lend(int index);

  std::string _asker;
};
