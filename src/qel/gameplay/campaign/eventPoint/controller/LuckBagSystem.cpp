#include "qel/gameplay/campaign/eventPoint/controller/LuckBagSystem.h"

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/utils/GuideState.h"

namespace {

constexpr std::string_view kBagsToldKey = "luckBag_told";

}  // namespace

bool LuckBagSystem::isShowTipAni() const {
  return _bagsReceived > _customData->getValue(PrefixType::kGlobal, kBagsToldKey).asInt() && !isGuiding(*this);
}

void LuckBagSystem::setShowTipStop() { _customData->setValue(PrefixType::kGlobal, kBagsToldKey, _bagsReceived, true); }

void LuckBagSystem::remind() {
  if (!isShowTipAni()) return;
  dispatch(PopupEvent("LuckBagTipView"));
  setShowTipStop();
}
