#pragma once

#include <set>
#include <string>

#include "qel/battle/view/cards/HeroCardWidget.h"
#include "qel/battle/view/cards/RoleListWidget.h"

class EnergyBar;
class RadialImage;

// What the player fights with: energy, the fighters' cards, the substitutes and the refresh button.
class BattleOpLayer : public BaseWidget, public HeroCardOwner {
 public:
  BattleOpLayer(Node* node, BattleViewContext* context);

  BattleViewContext* getViewContext() const override { return _context; }
  RoleListWidget* getRoleList() const { return _roleList; }

  // Energy, of the own side or the rival's, in points.
  void setEnergyCapacity(bool isMine, int capacity);
  void syncEnergy(bool isMine, double energy, std::optional<double> speed);
  void setBaseEnergy(bool isMine, double energy);
  EnergyBar* getEnergyBar() const { return _energy; }
  EnergyBar* getOtherEnergyBar() const { return _otherEnergy; }
  void setOtherEnergyBar(EnergyBar* bar) { _otherEnergy = bar; }

  // Skill cards. Each reason that disables them is taken back by itself; without one they are free.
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
  // Cards of a fighter that a lesson keeps back.
  void addCardLockById(const std::string& protoId);
  void removeCardLockById(const std::string& protoId);

  // Refreshing the cards.
  void initRefreshChances(int chances);
  void setRefreshChances(int chances);
  void setRefreshDisabled(bool isDisabled, std::string_view reason);

  // Substitutes.
  void replaceHeroCard(int idx, const std::optional<HeroCardInfo>& card);
  void removeHeroCard(const std::string& id);
  HeroCardWidget* getCardAtIndex(int idx) const;
  void setHCardDisabled(bool isDisabled);
  // `left` of `duration` seconds, or of so many turns.
  void startSpawnCD(double duration, double left, bool countsTurns);
  void stopSpawnCD();
  void hideHeroCards();
  // Those on the field go back; forced, also those in their slots begin anew.
  void resetAllHeroCard() override;
  void forceResetAllHeroCard();
  // A tap on the field while a substitute is chosen. False when it is about something else.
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
