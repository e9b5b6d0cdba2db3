#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

class ClubSystem;
class DevelopSystem;

// Asks the player before a training spot is bought. Opens with {`costAmount`, `sureCallBack`: called when the player
// agrees}.
class ClubPracticeSureOpenSlotMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// Lets the player choose the hero who trains in a spot. Opens with {`spotId`, `trainHeros`: the heroes who are training
// already, {`heroId`} each}. Tests find a hero as "main.list.0.left".
class ClubPracticeSelectMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void findHeroes(const Value& trainees);
  void fillRow(Node* row, int index);
  void fillHero(Node* cell, const Hero& hero);
  bool hasFullExp(const Hero& hero) const;
  void choose(const Hero& hero);

  Inject<ClubSystem> _clubSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  std::string _spotId;
  // The heroes who aren't training yet, the strongest first.
  std::vector<Ref<Hero>> _heroes;
};
