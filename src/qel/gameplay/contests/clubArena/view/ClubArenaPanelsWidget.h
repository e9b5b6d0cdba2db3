#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"

class Clip;
class ClubArenaSystem;
class ClubSystem;

// The theme's header, the club's panel and the chest of the time reward; on the main screen's whole view.
class ClubArenaPanelsWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showTheme(const Ref<ClubArenaThemeEntry>& theme);
  void updateMyInfoView();
  // The header comes in, then the club's panel.
  void runClubInfoAnim();
  void finishClubInfoAnim();
  void onClickMyRewardInfo();

 protected:
  void userInject() override;

 private:
  void initClubInfoAnim();
  void showClub();
  void showClubRewards();
  void showTimeReward();

  void onClickClubRewardInfo();
  void onClickJoinClub();
  void onClickRewardObj(Node* icon, TouchEventType type, const Value& reward);

  Inject<ClubArenaSystem> _system{this};
  Inject<ClubSystem> _clubSystem{this};
  Ref<ClubArenaThemeEntry> _theme;
  Clip *_headerClip = nullptr, *_clubClip = nullptr;
  // These lie in the clips' slots.
  Node *_header = nullptr, *_clubName = nullptr, *_clubScore = nullptr, *_rewardCaption = nullptr, *_noReward = nullptr,
       *_noClub = nullptr, *_rewardIcons = nullptr;
  bool _isTap = false;
};
