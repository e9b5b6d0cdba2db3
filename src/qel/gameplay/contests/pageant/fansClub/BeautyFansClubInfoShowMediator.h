#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubSystem.h"

class HeroLookups;

// The screen of the fans clubs: the level, skill, posts and members of one club, and the reward from all clubs that
// waits for the player.
class BeautyFansClubInfoShowMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void addHead(const Ref<BeautyFansClub>& club);
  void bindControls();
  void refreshView();
  void showHeroine();
  void showPost(BeautyFansClubSystem::Post post);
  void showSlot(size_t index);
  void showOutput();
  void onClickPost(BeautyFansClubSystem::Post post);
  void onClickSlot(size_t index);
  void onClickCollect();

  Inject<BeautyFansClubSystem> _system{this};
  Inject<HeroLookups> _heroLookups{this};
  Ref<BeautyFansClub> _club;
};
