#pragma once

#include <map>

#include "qel/gameplay/heroes/equip/EquipTypes.h"
#include "qel/gameplay/heroes/equip/view/parts/EquipPiecePopup.h"

class EquipmentInfoWidget;
class EquipmentUpPage;
class HeroCombatRise;
class SystemKeeper;

// The popup in which a piece is raised: its card on the left, and pages for levels, stars and magic. Opened with
// {`equipUid`, `viewType`: the `EquipViewType` of the first page}.
class EquipmentUpMediator : public EquipPiecePopup {
 protected:
  void showPiece(const Value& data) override;
  void onPlayerChanged(const Value& changes) override;

 private:
  void bindTabs(EquipViewType wanted);
  void showPage(EquipViewType type);
  EquipmentUpPage* addPage(EquipViewType type);
  void onRaised(EquipViewType type, const Event& event);
  void onLeveled(const Event& event) { onRaised(EquipViewType::kLevel, event); }
  void onStarred(const Event& event) { onRaised(EquipViewType::kStar, event); }
  void onEnchanted(const Event& event) { onRaised(EquipViewType::kMagic, event); }
  void celebrate();

  Inject<HeroCombatRise> _combatRise{this};
  Inject<SystemKeeper> _systemKeeper{this};
  EquipmentInfoWidget* _card = nullptr;
  std::map<EquipViewType, EquipmentUpPage*> _pages;
  EquipmentUpPage* _page = nullptr;
};
