#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/growth/SoulRules.h"

class BagSystem;
class HeroCombatRise;
class HeroLookups;
class HeroUpgrades;

// A popup with a hero's souls side by side, to unlock them or raise them with crystals or diamonds. Opened with
// {`heroId`}.
class HeroSoulMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void bindCard(Node* card, const std::string& soulId);
  void refresh();
  void showCard(Node* card, const SoulRules::Soul& soul);
  int getLevel(std::string_view soulId) const;
  Raise planNextLevel(std::string_view soulId, SoulRules::Payment payment) const;
  void raise(const std::string& soulId, SoulRules::Payment payment);
  void onRaised();

  Inject<BagSystem> _bagSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<HeroUpgrades> _upgrades{this};
  std::string _heroId;
  std::vector<std::pair<Node*, SoulRules::Soul>> _cards;
};
