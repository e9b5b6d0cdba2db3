#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/player/setting/controller/ExtendPackage.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/rules/PlayerNames.h"
#include "vosk/Actor.h"

class DevelopSystem;
class SettingService;
class SystemKeeper;

// A head picture or head frame that is on offer. The player can choose it once it is unlocked.
struct HeadChoice {
  std::string id;
  bool isUnlocked = false;
  // When the player's time with a head frame ends, in seconds of server time; 0 if it has no end.
  int64_t expiresAt = 0;
};

// A background of the home screen.
struct BackgroundChoice {
  std::string id;
  bool isUnlocked = false;
};

// The player's settings, and what others see of the player: name, head, head frame and motto.
class SettingSystem : public Actor {
 public:
  SettingSystem();

  SettingModel* getSettingModel() { return &_settingModel; }

  // Sound.
  void setMusicOff(bool isOff);
  void setSoundEffectOff(bool isOff);
  // Returns the id of the home screen's music.
  std::string getCurBGMusicId() const;

  // Head, head frame and background. The lists have the unlocked ones first.
  std::vector<HeadChoice> getShowHeadImgList() const;
  std::vector<HeadChoice> getShowHeadFrameList() const;
  std::vector<BackgroundChoice> getBackgroundList() const;
  const std::string& getBackground() const { return _background; }
  void requestChangeHeadImg(std::string_view headImg);
  // Changes the head frame. `tip` is the toast that says so, or "" for none.
  void requestChangeHeadFrame(std::string_view headFrame, const std::string& tip, Callback<void()> callback = {});
  // Takes off the player's head frame if they may no longer wear it. Calls back when that is done, or at once if there
  // is nothing to do.
  void checkChangeHeadFrame(Callback<void()> callback = {});
  void requestChangeBgAndMusic(std::string_view backgroundId);
  // Marks a head frame as new. With an empty id, marks all as seen.
  void changeFrameRedState(std::string_view frameId = {});
  bool getFrameRedState() const { return !_newFrames.empty(); }
  bool hasRedPoint() override { return getFrameRedState(); }

  // Name and motto.
  std::string getRandomPlayerName() const { return PlayerNames::draw(); }
  int getRenamesDone() const;
  bool isRenameFree() const;
  int64_t getRenamePrice() const;
  void requestChangePlayerName(std::string_view name);
  void requestChangeSlogan(std::string_view slogan);

  // Sends a message to the makers of the game.
  void requestBugFeedback(std::string_view question);
  // Gifts. `requestOpenMiddleBox` takes the one in the popup for gift codes, which each player gets once.
  void requestOpenMiddleBox();
  void requestCDKEyExchange(std::string_view content);

  // Voices and pictures that load while the game runs.
  ExtendPackage& getCVPackage() { return *_voices; }
  ExtendPackage& getAssetPackage() { return *_pictures; }

  void listenPush() override;
  void startAfterLogin() override;
  void syncLogin(std::string_view part, const Value& data) override;
  void syncDiff(std::string_view part, const Value& data) override;

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  bool isReached(const Value& record) const;
  bool holdsFrame(std::string_view frameId) const;
  bool mayWear(std::string_view frameId) const;
  void onCodeResult(const Value& result);
  // Called when the result of a gift code doesn't come in time, or when the connection is lost for good.
  void giveUpCode();
  void endCodeWait();
  void followPackages();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SettingService> _settingService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  SettingModel _settingModel;
  std::string _background;
  bool _hasAllBackgrounds = false;
  // For each head frame that the player has been given: when its time ends, in seconds of server time, or -1 if it has
  // no end.
  std::map<std::string, int64_t, std::less<>> _headFrames;
  std::set<std::string, std::less<>> _newFrames;
  // How many results of gift codes are awaited.
  int _receivePushCount = 0;
  DelayHandle _codeTimeout;
  Ref<ExtendPackage> _voices, _pictures;
};
