#pragma once

#include <map>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/equip/EquipTypes.h"

class EquipSystem;
class EquipmentBagMediator;
class SystemKeeper;

// A tab of the equipment bag. It is a view of its own, made when the player first chooses it and kept until the bag
// closes.
class EquipmentBagPage : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) final { enterWithData(data, nullptr); }
  virtual void enterWithData(const Value& data, EquipmentBagMediator* parent) = 0;
  // Called when the player chooses the tab again.
  virtual void refreshByLeftTab(EquipBagTabType type) = 0;
};

// The equipment bag, with a tab for the player's pieces and one for magic badges. Opened with {`tabType`, `heroId`: the
// hero for whom a piece is chosen, `subTabType`: the position that the piece is for}, each optional.
class EquipmentBagMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void resumeWithData(const Value& data) override;
  void refreshBagTabNewMark();

 private:
  void addNewMark(Node* tabButton);
  void showTab(int position);
  EquipmentBagPage* addPage(EquipBagTabType type);
  void onWorn();

  Inject<EquipSystem> _equipSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  EquipBagTabType _tabType = EquipBagTabType::kBag;
  std::vector<EquipBagTabType> _shownTabs;
  std::map<EquipBagTabType, Value> _enterData;
  std::map<EquipBagTabType, EquipmentBagPage*> _pages;
  Ref<Node> _newMark;
};
