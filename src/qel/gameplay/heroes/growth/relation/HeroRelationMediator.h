#pragma once

#include "qel/gameplay/heroes/hero/model/relation/HeroRelationList.h"
#include "qel/gameplay/heroes/hero/view/info/HeroPagesMediator.h"

class ButtonWidget;
class HeroCardShowWidget;
class HeroCombatRise;
class HeroEquipSlots;
class HeroRedPoints;
class HeroUpgrades;
class RelationShareSystem;

// The screen of a hero's relations: whom or what each needs, how far it is, and what its levels give. Opened with
// {`heroId`, `showArrow`, `enterView`}. If `enterView` is "HeroShowView", the back button leads to the hero screen.
class HeroRelationMediator : public HeroPagesMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void showHero() override;
  void onHeroChanged() override { _relationId.clear(); }
  virtual std::string getTitle() const;
  virtual Ref<HeroRelationList> findRelations() const;
  // False for another player's relations, which can only be read.
  virtual bool isOwn() const { return true; }

 private:
  void showList();
  void showRelation(const Relation& relation);
  void showTargets(const Relation& relation);
  void showPiece(Node& cell, int position);
  void onClickRaise();
  void bindSharing();
  void onRaised();
  void onClickBack();

  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroEquipSlots> _equipSlots{this};
  Inject<HeroRedPoints> _redPoints{this};
  Inject<HeroUpgrades> _upgrades{this};
  Inject<RelationShareSystem> _shareSystem{this};
  Ref<HeroRelationList> _relations;
  std::string _relationId;
  HeroCardShowWidget* _card = nullptr;
  ButtonWidget* _button = nullptr;
};
