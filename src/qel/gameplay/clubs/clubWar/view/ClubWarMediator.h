#pragma once

#include "qel/gameplay/clubs/club/view/ClubRoomMediator.h"

class ClubWarSystem;
class DevelopSystem;
class ShopSystem;

// The map of the war. Opens with {`hasEntered`: true if `requestEnterCampaign` has succeeded}; after a replay with
// {`isBackEntrance`, `fortId`}. Tests find a fort as "map.forts.Tower".
class ClubWarMediator : public ClubRoomMediator {
 public:
  void onRegister() override;
  Ref<dunmar::Task> buildUIAssetsPreloadTask() override;
  void setupUIViewHierarchy(const Value& data) override;
  void resumeWithData(const Value& data) override;

 protected:
  void onDispose() override;

 private:
  void enterAgain();
  void buildMap();
  void refresh();
  void showScore();
  void showFort(Node* node, const Value& fort);
  void showOwn();
  void flashFight(const Event& event);

  void onClickBack();
  void onClickFort(const Value& fort);
  void onClickTeam();
  void onClickRank();
  void onClickDrink();
  void onClickRevive();

  Inject<ClubWarSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<ShopSystem> _shopSystem{this};
  bool _isBackEntrance = false;
};
