#pragma once

#include <map>

#include "qel/gameplay/trade/recharge/valuedMember/ValuedMember.h"
#include "vosk/Actor.h"

class DevelopSystem;
class HttpCall;
class RechargeService;

// The valued member's gifts, and the pictures that the server names.
class ValuedMemberSystem : public Actor {
 public:
  ValuedMemberSystem();
  ~ValuedMemberSystem() override;

  const ValuedMember& getValuedMember() const { return _member; }
  bool isUnlocked() const { return _member.lockStatus == 1; }
  // The kinds are "regist", once, and "cycle", each week.
  bool canClaim(std::string_view kind) const;
  void requestGift(const std::string& kind);

  // Each picture of the carousel tells by EVT_DOWNLOAD_MAIN_PIC_SUCC.
  void downloadPics();
  // The files that are there, in the carousel's order.
  std::vector<std::string> getMainDownloadedPics() const;
  // Only from the web, and only a small one. A failure isn't told.
  void loadPicture(const std::string& url, Callback<void(const std::string& path)> onStored);
  // Gives up what is still on its way.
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
