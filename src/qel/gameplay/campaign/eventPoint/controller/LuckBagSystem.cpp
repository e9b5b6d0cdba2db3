#include "qel/gameplay/campaign/eventPoint/controller/LuckBagSystem.h"

#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/EventPointEvents.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"
#include "qel/utils/GuideState.h"
#include "vosk/Injector.h"

namespace {

constexpr std::string_view kBagsToldKey = "luckBag_told";

}  // namespace

void LuckBagSystem::userInject() { mapEventListener(EVT_LUCKBAG_TIPANI, &LuckBagSystem::onPointClosed); }

void LuckBagSystem::onPointClosed() {
  if (getInjector()->getInstance<BaseSceneMediator>("activeScene")->getTopViewName() == "StrengthenView") remind();
}

bool LuckBagSystem::isShowTipAni() const {
  return _bagsReceived > _customData->getValue(PrefixType::kGlobal, kBagsToldKey).asInt() && !isGuiding(*this);
}

void LuckBagSystem::setShowTipStop() { _customData->setValue(PrefixType::kGlobal, kBagsToldKey, _bagsReceived, true); }

void LuckBagSystem::remind() {
  if (!isShowTipAni()) return;
  dispatch(PopupEvent("LuckBagTipView"));
  setShowTipStop();
}
