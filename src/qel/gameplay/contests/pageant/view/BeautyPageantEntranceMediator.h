#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"

class BeautyFansClubSystem;
class BeautyPageantSystem;

// The entrance to the pageant, with three doors: the contest, the throne and the fans clubs.
class BeautyPageantEntranceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void bindDoor(const char* path, Callback<void()> enter, Callback<bool()> hasRedPoint);
  void refreshView();
  void showContest();
  void showThrone();
  void showFansClubs();
  void requestNews();

  Inject<BeautyPageantSystem> _system{this};
  Inject<BeautyFansClubSystem> _fansClubSystem{this};
};
