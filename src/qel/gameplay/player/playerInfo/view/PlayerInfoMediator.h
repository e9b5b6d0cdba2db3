#pragma once

#include <string>

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"

class ButtonWidget;
class DevelopSystem;
class EditBox;
class PlayerInfoSystem;
class SettingSystem;

// A player's card: name, team and ranks. On their own card players can change their name and motto. Opens with
// {`showType`, `info`, `hideMessBtn`, `btnBlackShow`}.
class PlayerInfoMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;

 private:
  bool isOwn() const;
  void showBasics();
  void showExperience();
  void showTeam(size_t index);
  void showTeamTabs();
  void showRanks();
  void showButtons(const Value& data);
  void showFeatureButtons();
  Node* addCopy(const char* model, const char* place, Vec2 position);
  void onPlayerChanged();
  void saveSlogan();
  void onClickMessage();
  void onClickBlacklist();

  Inject<DevelopSystem> _developSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SettingSystem> _settingSystem{this};
  Ref<PlayerShowInfo> _info = make<PlayerShowInfo>();
  EditBox* _slogan = nullptr;
  ButtonWidget* _blacklist = nullptr;
};
