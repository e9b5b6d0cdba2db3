#pragma once

#include <string>

#include "engine/anim/Clip.h"
#include "qel/base/server/Request.h"
#include "qel/base/view/QelAreaViewMediator.h"

class EditBox;
class LoginSystem;
class Sdk;
class WaitingView;

// The first screen: the player logs his account in, picks a server and goes through the door. Behind it
// the game connects, asks for the player's data and hands over to the loading screen.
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

  void showAccountPanel();
  void showServerPanel();
  void refreshServer();
  void showSideButtons();
  void showChannelLook();
  void showChannelLogo(const std::string& path);
  void showVersion();

  void logIn();
  void askAgreement();
  void askRoute();
  void onRoute(int status, const Value& route);
  void onSdkAnswer(const Event& event);
  void logInAccount(const Value& account);
  void logInDeveloper();
  void onAccountLoggedIn();

  bool isVersionRight() const;
  void askForUpdate();
  void showControls(bool isShown);
  void closeDoor();
  void reopenDoor();
  void connect();
  void onConnected();
  void onConnectFailed();
  void onPlayerInfo(const Response& response);
  void startLoading(const Value& data);

  Inject<LoginSystem> _loginSystem{this};
  Inject<Sdk> _sdk{this};
  Inject<WaitingView> _waitingView{this};

  EditBox* _accountBox = nullptr;
  std::string _account, _sec, _globalUrl;
  int64_t _targetV = -1;
  int _tryConnectGameServerCnt = 0;
  int64_t _isWaitingUntilMs = 0;
  int64_t _loginPointTs = 0;
  Ref<Clip> _background;
  Clip* _door = nullptr;
};
