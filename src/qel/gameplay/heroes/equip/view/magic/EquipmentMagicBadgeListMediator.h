#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class EquipmentMagicMediator;
class IconGridWidget;

// The screen where the player chooses the badge with which a piece's magic effects are rolled. It shows the badge's
// suit beside that of the piece's present badge. Opened with {`delegated`: the magic page, `equipMagicBadgeId`,
// `badgeList`: a list of {`item`, `count`}}.
class EquipmentMagicBadgeListMediator : public QelAreaViewMediator {
 public:
  EquipmentMagicBadgeListMediator();
  ~EquipmentMagicBadgeListMediator() override;
  void onRegister() override;
  void enterWithData(const Value& data) override;

  // Lists the badges of one suit. `suitKey` is a `SuitName` of "Item", or "All". The chosen badge stays chosen even if
  // it isn't listed.
  void refreshBadgeByType(std::string_view suitKey);

 private:
  void bindFilter();
  void showSuit(Node* panel, std::string_view badgeId);
  void showChosen();
  void onClickBadge(const std::string& badgeId);
  void onClickGo();

  WeakRef<EquipmentMagicMediator> _delegated;
  IconGridWidget* _grid = nullptr;
  // The badges as icon data: all of them, and those that are listed.
  Value _allBadges, _shownBadges;
  std::string _chosenId;
};
