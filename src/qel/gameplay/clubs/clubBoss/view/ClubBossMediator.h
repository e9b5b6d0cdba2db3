#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class BoxTrackWidget;
class ClubBossSystem;
class DevelopSystem;
struct ClubBossAttacker;
struct ClubBossPkSide;

// The hall of the club's boss. Opens with {`isBackEntrance`: true after a battle}. Tests find a boss of the chain as
// "chain.ClubBoss4".
class ClubBossMediator : public ClubRoomMediator {
 public:
  void onRegister() override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  void didFinishLaunching(ViewTransitionType transition) override;
  void resumeWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  // Returns the present boss. If there is none, returns the last one, or the first one if none has fallen.
  const std::string& getShownPoint() const;
  void buildChain();
  void reload();
  void refresh();
  void showChain();
  void showBoss();
  void showBoxes();
  void showSide(Node* panel, const ClubBossPkSide& side);
  void showAttacker(Node* row, const ClubBossAttacker& attacker, const std::string& clubId);

  void onClickBack();
  void onClickBox(size_t step);
  void openPoint(const std::string& pointId);
  void openTeamToFight();
  void openMembers();
  void like(const std::string& rid, const std::string& clubId);

  Inject<ClubBossSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
  BoxTrackWidget* _boxes = nullptr;
  bool _isBackEntrance = false;
};
