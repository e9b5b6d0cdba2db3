#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"

class TowerSystem;

// Base of the popups in which one tap chooses a hero. Tests find him as "main.list.0.H001".
class TowerHeroChoice : public QelPopupViewMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/tower/choose_hero.csb";

 protected:
  void offer(std::string_view title, const std::string& note, const std::vector<Hero*>& heroes);
  virtual void choose(const std::string& heroId) = 0;
  // Over his icon.
  virtual void mark(Node* /*cell*/, const std::string& /*heroId*/) {}

  Inject<TowerSystem> _towerSystem{this};

 private:
  void fillRow(Node* row, size_t index);

  std::vector<Ref<Hero>> _heroes;
};

// Who takes a place in the tower's team: {`position`}. One who is in it already exchanges with who stands there.
class TowerHeroMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;
  void mark(Node* cell, const std::string& heroId) override;

  std::string _position;
};

// Whose figure climbs for the player.
class TowerAvatarMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;
  void mark(Node* cell, const std::string& heroId) override;
};

// Who is healed or revived: {`descStr`, `buffData`: the offer}.
class TowerAddBuffMediator : public TowerHeroChoice {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(const std::string& heroId) override;

  Value _buffData;
};
