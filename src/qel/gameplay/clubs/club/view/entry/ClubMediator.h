#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ClubPageMediator;
class ClubSystem;
class SystemKeeper;
class TopInfoWidget;

enum class ClubViewType { kNotJoin = 1, kJoin = 2, kCamp = 3 };

// The entrance to clubs. For a player without a club it shows the search for one, otherwise the club's yard.
class ClubMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;
  std::string getMusicId() const override;

  // Shows an alert, and requests the club's data when it is closed.
  void showAlertPop(const Value& data);
  // Called by the search for a club. Shows the top bar.
  void notJoinCallBack();
  void onClickBack() override;
  void createMainView();
  void refreshSelectView();

 protected:
  void onDispose() override;

 private:
  bool showsYard() const { return _page && _type == ClubViewType::kJoin; }
  void showAnnouncement();
  void showGroupLine();
  void placeChat();
  void reloadClub();
  void onClickEdit();
  void onQuit();

  Inject<ClubSystem> _clubSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  TopInfoWidget* _topInfo = nullptr;
  LayoutFrame _frame;
  WeakRef<ClubPageMediator> _page;
  ClubViewType _type = ClubViewType::kNotJoin;
};
