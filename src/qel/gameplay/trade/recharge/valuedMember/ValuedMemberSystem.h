#pragma once

#include <map>

#include "qel/gameplay/trade/recharge/valuedMember/ValuedMember.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HttpCall;
class RechargeService;

// The gifts of valued members, and the pictures that the server names for them.
class ValuedMemberSystem : public Actor {
 public:
  ValuedMemberSystem();
  ~ValuedMemberSystem() override;

  const ValuedMember& getValuedMember() const { return _member; }
  bool isUnlocked() const { return _member.lockStatus == 1; }
  // `kind` is "regist" for the gift that the player gets once, or "cycle" for that of each week.
  bool canClaim(std::string_view kind) const;
  void requestGift(const std::string& kind);

  // Loads the pictures of the carousel. EVT_DOWNLOAD_MAIN_PIC_SUCC follows for each that could be loaded.
  void downloadPics();
  // Returns the files of the pictures that have loaded, in the carousel's order.
  std::vector<std::string> getMainDownloadedPics() const;
  // Loads a picture from the web and calls back with its file. Does nothing if the address isn't one of the web, if the
  // picture is too large, or if the download fails.
  void loadPicture(const std::string& url, Callback<void(const std::string& path)> onStored);
  // Cancels all downloads that are under way.
  void cleanPicInfo();

  bool hasRedPoint() override { return canClaim("regist") || canClaim("cycle"); }
  void syncDiff(std::string_view, const Value& data) override { _member.synchronize(data); }

 protected:
  void onDispose() override;

 private:
  std::span<const std::string> getCarouselUrls() const;
  void giveUp(const std::string& url);

  Inject<DevelopSystem> _developSystem{this};
  Inject<RechargeService> _service{this};
  ValuedMember _member;
  std::map<std::string, Ref<HttpCall>> _downloads;
};
