#pragma once

#include <map>

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/heroes/equip/EquipTypes.h"

class EquipSystem;
class EquipmentBagMediator;
class SystemKeeper;

// A tab of the equipment's bag: a view of its own, made when it is first chosen and kept until the bag closes.
class EquipmentBagPage : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) final { enterWithData(data, nullptr); }
  virtual void enterWithData(const Value& data, EquipmentBagMediator* parent) = 0;
  // It is chosen again.
  virtual void refreshByLeftTab(EquipBagTabType type) = 0;
};

// All of the player's equipment, and his badges: {`tabType`, `heroId`: for whom a piece is chosen, `subTabType`: the
// position that it is to fit}, each optional.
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
