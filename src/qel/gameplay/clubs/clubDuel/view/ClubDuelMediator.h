#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class ClubDuelSystem;

// The two clubs side by side. It is filled once: the phase isn't worked out again while it is open. Its groups ride in
// the entrance clip, where tests find them as "clip.score_1.score_1".
class ClubDuelMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void showDuel();
  void bindButtons();
  // Slot 1 is the own club's; an empty id is a dissolved rival.
  void fillSlot(int slot, const std::string& clubId);
  void showMatch();
  // A text's key, once the duel is decided.
  std::string_view findOutcome() const;
  void startClocks();
  void playEntrance();
  void leave() { dismiss(); }

  void onClickRank();
  void onClickReport();
  void onClickRule();
  void onClickTips();

  Inject<ClubDuelSystem> _system{this};
};
