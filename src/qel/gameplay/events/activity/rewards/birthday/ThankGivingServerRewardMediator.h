#pragma once

#include "qel/gameplay/events/activity/rewards/birthday/ActivityBirthdayPartyDinner.h"
#include "qel/gameplay/events/activity/view/screens/ActivityPopupMediator.h"

class LuaTableView;

// The popup with the party's tasks that all players fulfil together. Takes {`id`: the event}.
class ThankGivingServerRewardMediator : public ActivityPopupMediator<ActivityBirthdayPartyDinner> {
 protected:
  void setupView(const Value& data) override;

 private:
  void refresh();
  void reload();
  void fillRow(Node* row, size_t index);

  LuaTableView* _table = nullptr;
  std::vector<PartyTask> _tasks;
};
