#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class ClubDuelSystem;

// The screen of the duel, with the two clubs side by side. It is filled once, and doesn't follow the duel while it is
// open. Its parts move in with a clip, in which tests find them as "clip.score_1.score_1".
class ClubDuelMediator : public ClubRoomMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void showDuel();
  void bindButtons();
  // Fills the side of a club. Slot 1 is the player's own club. If `clubId` is "", the rival was dissolved.
  void fillSlot(int slot, const std::string& clubId);
  void showMatch();
  // Returns the key of the text that says who has won. Call it only when the duel is decided.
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
