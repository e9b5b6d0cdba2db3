#pragma once

#include <string>

#include "engine/stage/Scheduler.h"
#include "qel/base/server/Request.h"
#include "qel/base/text/LanguageEnv.h"
#include "qel/launch/login/controller/LoginEvents.h"
#include "vosk/Actor.h"

class ExtendPackageUpdaterManager;
class GameServerAgent;
class Login;
class LoginService;
class NodeLoader;
class Sdk;
class ServerInfo;

// The player's id: the account, "_" and the server. The injector knows it as the value "RoleId".
struct RoleId : Object {
  explicit RoleId(std::string id) : text(std::move(id)) {}
  const std::string text;
};

// Takes the player from the web API to their data: asks for the route, logs the account in, remembers the chosen
// server, and hands the player's data to the Systems. It also downloads languages.
class LoginSystem : public Actor {
 public:
  LoginSystem();
  ~LoginSystem() override;

  // Asks where the account login is, and for the server's switches. `route` is `Value()` if there was no usable answer;
  // the player has been told then.
  void vmsRequest(const std::string& url, const Value& version,
                  Callback<void(int status, const Value& route)> callback);
  // `isLoggedIn` is true if the account is logged in and has a server to play on; otherwise the player has been told
  // why not.
  void requestLogin(const std::string& url, Value params, Callback<void(bool isLoggedIn)> callback);
  void requestPlayerInfo(const std::string& rid, ResponseCallback callback, bool blockUI);

  // Hands the answer's `player` and `extra` to the Systems.
  void syncPlayerInfo(const Value& data);

  // Returns the chosen server, else that of the last login, else a recommended one, else the newest. Returns null if
  // there are no servers.
  ServerInfo* getCurServer();
  void setCurServer(const Ref<ServerInfo>& server);
  // Returns the player's id on the chosen server, see `RoleId`.
  std::string getRoleId();
  std::string getSecNameById(std::string_view sec) const;
  // Returns 1 on the server's first day, 2 on the second one, and 0 without a server. Days begin at five in the
  // morning.
  int getOpenServerDays();

  // Returns a random record of the table "Loading": one for the player's VIP level, login days and logins today, or
  // else a common one.
  Value randomLoadingView();
  // Returns a random record of the table "Loading" that fits every player.
  Value randomUpLoadingView();

  void syncLoginLogoInfo(const Value& info);
  void downloadLogoImg(const std::string& url, Callback<void(const std::string& path)> callback = {});

  // Changes the game's language: downloads its texts if the server has other ones than this device, then restarts the
  // game.
  void changeLanguage(LanguageEnum language);
  void stopLanguageDownload();
  // Downloads the language's texts. With `isCustom`, the game then restarts in that language.
  void downloadLanguagePakage(LanguageEnum language, bool isCustom);
  // Downloads newer texts of the current language. Returns false if that is switched off, or was begun before.
  bool audoDownloadLangPkg();
  int getLanguageTasks() const;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void tellOfOtherOwner(std::string_view pass);
  void syncAccount(const Value& data);
  void reportNewAccount();
  void loadPicture(const std::string& url, int retriesLeft, const Callback<void(const std::string&)>& callback);
  void findLanguagePackage(LanguageEnum language);
  void onLanguageProgress(LanguageEnum language, bool isCustom);

  Inject<LoginService> _loginService{this};
  Inject<GameServerAgent> _gameServer{this};
  Inject<Login> _login{this};
  Inject<Sdk> _sdk{this};

  // A random text from the server's route answer. The login signs it to prove which device asks. Older servers send it
  // only when they refuse a login.
  std::string _serversQuestion;
  Ref<ServerInfo> _curServer;
  Ref<NodeLoader> _pictureLoader;
  Ref<ExtendPackageUpdaterManager> _langDownloader;
  Ref<ScheduledTask> _langRetry;
  int64_t _langStartedAtMs = 0;
  int _langSuccesses = 0;
  bool _isLangDone = false;
};
