#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterSystem.h"
#include "qel/rules/growth/PosterRules.h"

class ButtonWidget;
class HeroLookups;
class LuaTableView;

// The screen on which the player chooses the hero for the home screen, and the hero's look.
class HeroPosterMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void choose(const HeroPosterSystem::Choice& choice, const std::string& modelId = {});
  void fillHead(Node* cell, int index);
  void showLook(const PosterRules::Look& look);
  bool isCurrent() const;
  void onClickSet();
  void onSet();

  Inject<HeroPosterSystem> _posterSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  std::vector<HeroPosterSystem::Choice> _choices;
  HeroPosterSystem::Choice _chosen;
  PosterRules::Look _look;
  LuaTableView* _heads = nullptr;
  ButtonWidget* _button = nullptr;
};
