#pragma once

#include <string>

#include "engine/anim/Clip.h"
#include "qel/base/view/QelAreaViewMediator.h"

class EditBox;
class LoginRoad;
class LoginSystem;
class WaitingView;
enum class LoginStep;

// The first screen: the player logs in, chooses a server and enters the game. It shows the step that the player has
// reached on the `LoginRoad`.
class LoginMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Login"; }

 private:
  void onClickLogin();
  void onClickEnterGame();
  void onKey(const Event& event);
  void onClickServer();
  void onClickAnnounce();
  void onClickSwitchAccount();
  void onClickChangeLang();
  void onClickCommunity();

  void showStep(LoginStep step);
  void showControls(bool isShown);
  void closeDoor();
  void refreshServer();
  void showSideButtons();
  void showChannelLook();
  void showChannelLogo(const std::string& path);
  void showVersion();

  Inject<LoginSystem> _loginSystem{this};
  Inject<WaitingView> _waitingView{this};

  LoginRoad* _road = nullptr;
  EditBox* _accountBox = nullptr;
  Ref<Clip> _background;
  Clip* _door = nullptr;
};
