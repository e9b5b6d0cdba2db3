#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class EquipmentMagicMediator;
class IconGridWidget;

// Chooses the badge for a roll, its suit beside the piece's own: {`delegated`: the magic page, `equipMagicBadgeId`,
// `badgeList`: a list of {`item`, `count`}}.
class EquipmentMagicBadgeListMediator : public QelAreaViewMediator {
 public:
  EquipmentMagicBadgeListMediator();
  ~EquipmentMagicBadgeListMediator() override;
  void onRegister() override;
  void enterWithData(const Value& data) override;

  // A key of `SuitName`, or "All". The chosen badge stays chosen, also out of sight.
  void refreshBadgeByType(std::string_view suitKey);

 private:
  void bindFilter();
  void showSuit(Node* panel, std::string_view badgeId);
  void showChosen();
  void onClickBadge(const std::string& badgeId);
  void onClickGo();

  WeakRef<EquipmentMagicMediator> _delegated;
  IconGridWidget* _grid = nullptr;
  // Icon infos.
  Value _allBadges, _shownBadges;
  std::string _chosenId;
};
