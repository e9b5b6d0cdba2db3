#pragma once

#include "qel/gameplay/shared/battle/BattleResultMediator.h"

class DevelopSystem;
class FriendPvpSystem;

// An invitation to another player's room. It is declined if it is closed without accepting, or left alone until its
// time is up.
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

// The result of a friend battle or of a challenge from the chat: {`isPass`: {`winner`, and perhaps `rival` and
// `rewards`}, `wasAway`: true if the game wasn't running at the battle's end}. If it is closed while the battle's scene
// is still open, it calls `FriendPvpSystem::leaveBattle`.
class RTPVPResultMediator : public BattleResultMediator {
 protected:
  BattleReport makeContent(const Value& data) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendPvpSystem> _friendPvpSystem{this};
};
