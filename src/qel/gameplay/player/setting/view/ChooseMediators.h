#pragma once

#include <vector>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"

class DevelopSystem;
class IconGridWidget;
class LuaTableView;

// The popup in which players choose a head picture or a head frame. The chosen one is shown large at the right.
class ChangeHeadMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showTab(int tab);
  void showChoices();
  void showChosen();
  void onClickWear();
  bool isWorn(const HeadChoice& choice) const;
  Value describe(const HeadChoice& choice) const;
  const HeadChoice& getChosen() const;

  Inject<DevelopSystem> _developSystem{this};
  Inject<SettingSystem> _settingSystem{this};
  std::vector<HeadChoice> _choices;
  int _tab = 1;
  IconGridWidget* _grid = nullptr;
};

// The popup in which players choose the background of their home screen. A background can bring its own music.
class ChangeBackgroundMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();

  Inject<SettingSystem> _settingSystem{this};
  std::vector<BackgroundChoice> _choices;
  LuaTableView* _table = nullptr;
};
