#pragma once

#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"
#include "qel/gameplay/shared/entries/EntryRow.h"

class HomeChatMessageWidget;

// The club's yard, with a house for each row of the table "ClubEntry". Tests find a house as "houses.hall".
class ClubSceneMediator : public ClubPageMediator {
 public:
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;
  void refreshView() override;

 private:
  void buildHouses();
  void refreshSoon() { _isStale = true; }

  std::vector<std::pair<EntryRow, Node*>> _houses;
  HomeChatMessageWidget* _ticker = nullptr;
  bool _isStale = false;
};
