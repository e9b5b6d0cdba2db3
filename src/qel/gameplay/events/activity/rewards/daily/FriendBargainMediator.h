#pragma once

#include "qel/gameplay/events/activity/rewards/daily/ActivityFriendBargain.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class BagSystem;
class EditBox;

// The page of the bargain: the offer, the friends who have lowered its price, the player's own code, and a box for that
// of another player.
class FriendBargainMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/bargain.csb";
  void setupView(const Setup& setup) override;

 private:
  ActivityFriendBargain& getBargain() const { return getActivity<ActivityFriendBargain>(); }
  int64_t getPrice(double factor) const;
  void refresh();
  void showOffer();
  void showFriends();
  void showHelping();
  void onClickBuy();
  void onClickInvite();
  void onClickBind();

  Inject<BagSystem> _bagSystem{this};
  EditBox* _code = nullptr;
};
