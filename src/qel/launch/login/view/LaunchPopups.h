#pragma once

#include "qel/base/view/AlertMediator.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/base/view/QelPopupViewMediator.h"

class LoginSystem;
class LuaTableView;

// Shows the server's news, or another text: {`title`, `content`}.
class ServerAnnounceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// The agreement that players have to accept before their first login. Closes with {`response`}.
class AgreementMediator : public ServerAnnounceMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void answer(const char* response) { close(Value::map({{"response", response}})); }
};

// Offers to open a web page in the player's browser, since the game shows no web pages itself: {`url`, `title`}.
class CommonWebPopupMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;
};

// Lets the player choose the game's language. Its texts are downloaded first if need be.
class ChangeLanguageMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void choose(int index);

  Inject<LoginSystem> _loginSystem{this};
};

// Shows the progress while the player's language is downloaded on the way into the game. If that takes long, the player
// can go on without it. {`finishCallback`} is called at the end.
class LanguageLoadingMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onProgress(const Event& event);
  void finish();

  Value::Function _finishCallback;
};

// Shows the progress of the download after the player has chosen another language.
class DownloadLanguagePopup : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  // Closing the popup stops the download, so the language stays as it is.
  void onDispose() override;

 private:
  void onProgress(const Event& event);

  Inject<LoginSystem> _loginSystem{this};
};
