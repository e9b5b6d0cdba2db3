#include "qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"
#include "engine/stage/Scheduler.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"
#include "qel/utils/WebPictures.h"

namespace {

constexpr size_t kMostValuedPictures = 10;
constexpr int64_t kMostPictureBytes = 2 << 20;

std::string valuedPathOf(std::string_view url) { return "valuedMember/" + WebPictures::nameOf(url); }

}  // namespace

ValuedMemberSystem::ValuedMemberSystem() = default;
ValuedMemberSystem::~ValuedMemberSystem() = default;

bool ValuedMemberSystem::canClaim(std::string_view kind) const {
  const auto status = kind == "cycle" ? _member.cycleRewardStatus : _member.registRewardStatus;
  return !_member.isBanned && status == PrivilegeRewardStatus::kCanGet;
}

void ValuedMemberSystem::requestGift(const std::string& kind) {
  _service->requestValuedMemberGift(Value::map({{"kind", kind}}), onSuccess([this](const Value& data) {
                                      _developSystem->showRewards(data["rewards"]);
                                      dispatch(Event(EVT_REDPOINT_REFRESH));
                                    }));
}

std::span<const std::string> ValuedMemberSystem::getCarouselUrls() const {
  return std::span(_member.cyclePicUrls).first(std::min(_member.cyclePicUrls.size(), kMostValuedPictures));
}

void ValuedMemberSystem::downloadPics() {
  for (const std::string& url : getCarouselUrls())
    loadPicture(url, whileAlive([this](const std::string&) { dispatch(Event(EVT_DOWNLOAD_MAIN_PIC_SUCC)); }));
}

std::vector<std::string> ValuedMemberSystem::getMainDownloadedPics() const {
  std::vector<std::string> paths;
  for (const std::string& url : getCarouselUrls())
    if (Files::exists(valuedPathOf(url))) paths.push_back(valuedPathOf(url));
  return paths;
}

void ValuedMemberSystem::loadPicture(const std::string& url, Callback<void(const std::string&)> onStored) {
  if (!url.starts_with("http://") && !url.starts_with("https://")) return;
  const std::string path = valuedPathOf(url);
  if (Files::exists(path)) return onStored(path);
  giveUp(url);
  HttpRequest request{.url = url};
  request.onProgress = whileAlive([this, url](int64_t received, int64_t expected) {
    if (std::max(received, expected) > kMostPictureBytes) delayCallByTime(0, whileAlive([this, url] { giveUp(url); }));
  });
  request.onDone = [path, onStored](const HttpAnswer& answer) {
    if (answer.status == 200 && std::ssize(answer.body) <= kMostPictureBytes && Files::write(path, answer.body))
      onStored(path);
  };
  _downloads[url] = HttpClient::send(std::move(request));
}

void ValuedMemberSystem::giveUp(const std::string& url) {
  if (auto download = _downloads.extract(url)) download.mapped()->cancel();
}

void ValuedMemberSystem::cleanPicInfo() {
  for (const auto& [url, download] : std::exchange(_downloads, {})) download->cancel();
}

void ValuedMemberSystem::onDispose() {
  cleanPicInfo();
  Actor::onDispose();
}
