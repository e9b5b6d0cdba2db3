#pragma once

#include <set>
#include <string>

#include "qel/battle/view/cards/HeroCardWidget.h"
#include "qel/battle/view/cards/RoleListWidget.h"

class EnergyBar;
class RadialImage;

// The player's controls in a battle: energy, the fighters' cards, the substitutes and the refresh button.
class BattleOpLayer : public BaseWidget, public HeroCardOwner {
 public:
  BattleOpLayer(Node* node, BattleViewContext* context);

  BattleViewContext* getViewContext() const override { return _context; }
  RoleListWidget* getRoleList() const { return _roleList; }

  // ---- energy, in points, of the player's own side or the rival's

  void setEnergyCapacity(bool isMine, int capacity);
  void syncEnergy(bool isMine, double energy, std::optional<double> speed);
  void setBaseEnergy(bool isMine, double energy);
  EnergyBar* getEnergyBar() const { return _energy; }
  EnergyBar* getOtherEnergyBar() const { return _otherEnergy; }
  void setOtherEnergyBar(EnergyBar* bar) { _otherEnergy = bar; }

  // ---- skill cards

  // Disables the cards for a reason, or takes that reason back. They stay disabled while any reason is left.
  void setSCardDisabled(bool isDisabled, std::string_view reason);
  void forceSCardDisabled(bool isForced);
  void resetSkillCard();
  void setCardsBreakState(bool isOn);
  bool hasAvailableSkill(int comboLevel) const;
  void refreshSkillCards(BattleRoleModel& model, int newSize);
  void fillSkillCards(BattleRoleModel& model, const FillSCardRecord& record);
  void setSkillCardStatus(const std::string& roleId, const SCardStatRecord& record);
  void refreshBuffState(const BattleRoleModel& model);
  void onRoleDied(const BattleRoleModel& model, bool isReviving);
  void onRoleRevived(const BattleRoleModel& model);
  void setLoadingVisible(bool isVisible);
  void featureEffect(const Value& feature);
  // Lock and unlock the cards and the unique skill of a hero whom the player shall not use yet, for a guide.
  void addCardLockById(const std::string& protoId);
  void removeCardLockById(const std::string& protoId);

  // ---- the button that asks for new cards

  void initRefreshChances(int chances);
  void setRefreshChances(int chances);
  void setRefreshDisabled(bool isDisabled, std::string_view reason);

  // ---- substitutes

  void replaceHeroCard(int idx, const std::optional<HeroCardInfo>& card);
  void removeHeroCard(const std::string& id);
  HeroCardWidget* getCardAtIndex(int idx) const;
  void setHCardDisabled(bool isDisabled);
  // Shows the cool-down of the substitutes. `duration` and `left` are seconds, or turns if `countsTurns` is set.
  void startSpawnCD(double duration, double left, bool countsTurns);
  void stopSpawnCD();
  void hideHeroCards();
  // Puts substitutes who wait on the field back into their slots. `forceResetAllHeroCard` also resets all other cards
  // of substitutes.
  void resetAllHeroCard() override;
  void forceResetAllHeroCard();
  // Puts the chosen substitute on the place at a point of the screen. Returns false if no substitute is chosen or there
  // is no free place at the point.
  bool placeChosenHero(Vec2 point);

  void setTouchEnabled(bool isEnabled);
  bool isTouchEnabled() const { return _isTouchEnabled; }
  void advance(float seconds);

  void onWillDrag(HeroCardWidget& card, Vec2 point) override;
  void onDragging(HeroCardWidget& card, Vec2 point) override;
  void onClicked(HeroCardWidget& card, Vec2 point) override;
  void onDragEnd(HeroCardWidget& card, Vec2 point) override;

 protected:
  void onDispose() override;

 private:
  void tellEnergy();
  void onRageChanged(const Event& event);
  void showRefreshButton();
  void showCells();
  void endChoice();
  void showSpawnCD();

  BattleViewContext* _context;
  EnergyBar* _energy;
  EnergyBar* _otherEnergy = nullptr;
  RoleListWidget* _roleList;
  std::set<std::string, std::less<>> _cardReasons, _refreshReasons, _lockedHeroes;
  double _toldEnergy = -1;
  int _refreshChances = 0;
  Ref<HeroCardWidget> _heroCards[2];
  HeroCardWidget* _chosen = nullptr;
  Ref<Node> _chosenMark;
  struct {
    double duration = 0, left = 0;
    bool countsTurns = false;
  } _spawnCD;
  bool _isHeroDisabled = false, _isTouchEnabled = true;
};
