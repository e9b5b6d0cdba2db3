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

// A head or head frame that the player may choose.
struct HeadChoice {
  std::string id;
  bool isUnlocked = false;
  // Seconds of server time until which a frame may be worn; 0 for ever.
  int64_t expiresAt = 0;
};

// A background of the home screen.
struct BackgroundChoice {
  std::string id;
  bool isUnlocked = false;
};

// The player's settings, and how others see him: name, head, frame, motto.
class SettingSystem : public Actor {
 public:
  SettingSystem();

  SettingModel* getSettingModel() { return &_settingModel; }

  // Sound.
  void setMusicOff(bool isOff);
  void setSoundEffectOff(bool isOff);
  // The music of the home screen.
  std::string getCurBGMusicId() const;

  // Head, frame, background. Unlocked ones first.
  std::vector<HeadChoice> getShowHeadImgList() const;
  std::vector<HeadChoice> getShowHeadFrameList() const;
  std::vector<BackgroundChoice> getBackgroundList() const;
  const std::string& getBackground() const { return _background; }
  void requestChangeHeadImg(std::string_view headImg);
  // The toast says `tip`; "" for none.
  void requestChangeHeadFrame(std::string_view headFrame, const std::string& tip, Callback<void()> callback = {});
  // Takes a frame off that the player may no longer wear.
  void checkChangeHeadFrame(Callback<void()> callback = {});
  void requestChangeBgAndMusic(std::string_view backgroundId);
  // Marks a frame as new; without an id the player has seen them all.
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

  // To the game's people.
  void requestBugFeedback(std::string_view question);
  // Codes and gifts.
  void requestOpenMiddleBox();
  void requestCDKEyExchange(std::string_view content);

  // Packages that load while the game runs.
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
  // No result came, or the connection is gone.
  void giveUpCode();
  void endCodeWait();
  void followPackages();

  Inject<DevelopSystem> _developSystem{this};
  Inject<SettingService> _settingService{this};
  Inject<SystemKeeper> _systemKeeper{this};
  SettingModel _settingModel;
  std::string _background;
  bool _hasAllBackgrounds = false;
  // Frame id to the end of its time; -1 for ever.
  std::map<std::string, int64_t, std::less<>> _headFrames;
  std::set<std::string, std::less<>> _newFrames;
  int _receivePushCount = 0;
  DelayHandle _codeTimeout;
  Ref<ExtendPackage> _voices, _pictures;
};
