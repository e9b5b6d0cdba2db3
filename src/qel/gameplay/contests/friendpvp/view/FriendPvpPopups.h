#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class DevelopSystem;
class FriendPvpSystem;

// An invitation into somebody's room. Closed in any other way than by accepting, or left alone, it is declined.
class FriendPvpInviteMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& invitation) override;
  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 private:
  void tick();

  Inject<FriendPvpSystem> _friendPvpSystem{this};
  Value _invitation;
  int _secondsLeft = 0;
};

// How a friend battle ended: {`isPass`: {`winner`, and perhaps `rival` and `rewards`}}. It leads back to the room.
class RTPVPResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendPvpSystem> _friendPvpSystem{this};
};
