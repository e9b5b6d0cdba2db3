#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class AwakenSystem;
class BagSystem;
class ButtonWidget;
class HeroCombatRise;
class HeroLookups;
class RoleFigure;
class Task;
class TaskSystem;

// The screen of a hero's awakening: the figure before and after, what it brings, and the way there: first tasks, then
// items. Opened with {`heroId`}.
class HeroAwakenMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 private:
  void showGains(const Value& awakening);
  void refresh();
  void showTask(const Task& task);
  void onClickButton();
  void onUnlocked();
  void onAwakened();

  Inject<AwakenSystem> _awakenSystem{this};
  Inject<BagSystem> _bagSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<TaskSystem> _taskSystem{this};
  std::string _heroId;
  ButtonWidget* _button = nullptr;
  RoleFigure* _awakened = nullptr;
};
