#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/clubArena/model/ClubArenaTheme.h"

class Clip;
class ClubArenaSystem;
class ClubSystem;

// The theme's header, the club's panel and the chest of the time reward. Its node is the view of the whole main screen.
class ClubArenaPanelsWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

  void showTheme(const Ref<ClubArenaThemeEntry>& theme);
  void updateMyInfoView();
  // Lets the header come in, and after it the club's panel.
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
  // These nodes lie in slots of the clips.
  Node *_header = nullptr, *_clubName = nullptr, *_clubScore = nullptr, *_rewardCaption = nullptr, *_noReward = nullptr,
       *_noClub = nullptr, *_rewardIcons = nullptr;
  bool _isTap = false;
};
