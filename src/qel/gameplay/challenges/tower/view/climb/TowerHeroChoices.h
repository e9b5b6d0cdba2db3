#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

class TowerSystem;

// Base of the popups in which a tap chooses a hero. Tests find a hero as "main.list.0.H001".
class TowerHeroChoice : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/tower/choose_hero.csb";

 protected:
  void offer(std::string_view title, const std::string& note, const std::vector<Hero*>& heroes);
  virtual void choose(const std::string& heroId) = 0;
  // Called with each hero's cell once it is filled, so that a subclass can mark it.
  virtual void mark(Node* /*cell*/, const std::string& /*heroId*/) {}

  Inject<TowerSystem> _towerSystem{this};

 private:
  void fillRow(Node* row, size_t index);

  std::vector<Ref<Hero>> _heroes;
};

// The choice of a hero for a place in the tower's team. A hero who is in the team already changes places with the one
// who stands there. Its data is {`position`}.
class TowerHeroMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;
  void mark(Node* cell, const std::string& heroId) override;

  std::string _position;
};

// The choice of the hero whose figure climbs for the player.
class TowerAvatarMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;
  void mark(Node* cell, const std::string& heroId) override;
};

// The choice of the hero who is healed or revived. Its data is {`descStr`, `buffData`: the buff on offer}.
class TowerAddBuffMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;

  Value _buffData;
};
