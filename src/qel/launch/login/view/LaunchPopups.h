#pragma once

#include "qel/base/view/AlertMediator.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/base/view/QelPopupViewMediator.h"

class LoginSystem;
class LuaTableView;

// What the servers have to say: {`title`, `content`}.
class ServerAnnounceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// What a player has to accept before he plays. Closes with {`response`}.
class AgreementMediator : public ServerAnnounceMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void answer(const char* response) { close(Value::map({{"response", response}})); }
};

// A page of the web: {`url`, `title`}. The game shows no pages itself, so it offers the player's browser.
class CommonWebPopupMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// The languages that the game speaks; another one is downloaded first if need be.
class ChangeLanguageMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(int index);

  Inject<LoginSystem> _loginSystem{this};
};

// How far a download is that the player waits for, with a way out: {`finishCallback`}.
class LanguageLoadingMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onProgress(const Event& event);
  void finish();

  Value::Function _finishCallback;
};

// The same as a popup, after the player chose another language.
class DownloadLanguagePopup : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  // Whoever closes it stays with his language.
  void onDispose() override;

 private:
  void onProgress(const Event& event);

  Inject<LoginSystem> _loginSystem{this};
};
