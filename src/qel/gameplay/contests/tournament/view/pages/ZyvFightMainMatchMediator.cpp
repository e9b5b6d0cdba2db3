#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMainMatchMediator.h"

#include "engine/nodes/Node.h"

void ZyvFightMainMatchMediator::setupView(const Value&) {
  mapEventListener(EVT_ZYVFIGHT_UPDATEMATCH_SUCC, &ZyvFightMainMatchMediator::showPhase);
  mapEventListener(EVT_ZYVFIGHT_TOURINFO_SUCC, &ZyvFightMainMatchMediator::showPhase);
  mapEventListener(EVT_ZYVFIGHT_APPLY_SUCC, &ZyvFightMainMatchMediator::onApplied);
  showPhase();
}

void ZyvFightMainMatchMediator::showPhase() {
  constexpr const char* kViews[] = {"ZyvFightApplyView", "ZyvFightFristView", "ZyvFightFinalView", "ZyvFightShowView"};
  _shown = kZyvMainMatchType::kApply;
  if (getHeat().getStatus() == kZyvStatus::kFrist) _shown = kZyvMainMatchType::kFristMatch;
  if (getHeat().getStatus() == kZyvStatus::kFinal) _shown = kZyvMainMatchType::kFinalMatch;
  if (getHeat().getStatus() == kZyvStatus::kShow) _shown = kZyvMainMatchType::kShow;
  embed(*this, child("phase"), kViews[_shown - 1]);
}

// Called when the player has applied for a heat. The page for applying then updates itself. Any other page shows an
// earlier heat, and is replaced.
void ZyvFightMainMatchMediator::onApplied() {
  if (_shown != kZyvMainMatchType::kApply) showPhase();
}
