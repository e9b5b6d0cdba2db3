#pragma once

#include "qel/gameplay/heroes/equip/view/bag/EquipmentBagMediator.h"

class EquipItem;
class LuaTableView;

// The bag's tab with the pieces, by slot. If the bag was opened for a hero, it lists only pieces that the hero can
// wear. A piece that is marked as new loses the mark when the player taps it, or when the tab closes. Switches for
// automatic decomposing that the player has changed are sent when the tab closes.
class EquipmentBagMainMediator : public EquipmentBagPage {
 public:
  EquipmentBagMainMediator();
  ~EquipmentBagMainMediator() override;
  void enterWithData(const Value& data, EquipmentBagMediator* parent) override;
  void refreshByLeftTab(EquipBagTabType) override;
  void resumeWithData(const Value&) override { refreshInPlace(); }
  void onRemove() override;

  void setAllViewed(EquipSlotBtnType slot);

 private:
  void bindSlotTabs();
  void placeTable();
  void reload(bool keepsOffset);
  void refreshInPlace();
  void refreshNewMark();
  void showEmptyView();
  void fillLine(Node* line, int index);
  void fillCell(Node* cell, const EquipItem& piece);
  Vec2 getCellPlace(size_t column) const;
  void runEntrance();
  void endEntrance();

  void onTouchCell(Node* cell, TouchEventType type);
  void onLeveled(const Event& event);

  Inject<EquipSystem> _equipSystem{this};
  WeakRef<EquipmentBagMediator> _parent;
  std::string _heroId;
  EquipSlotBtnType _slot = EquipSlotBtnType::kAll, _assignedSlot = EquipSlotBtnType::kAll;
  bool _wasAutoR = false, _wasAutoSR = false;
  size_t _columns = 1;
  std::vector<Ref<EquipItem>> _pieces;
  LuaTableView* _table = nullptr;
  std::vector<Ref<Node>> _enteringLines;
  float _offsetAtTouch = 0;
};
