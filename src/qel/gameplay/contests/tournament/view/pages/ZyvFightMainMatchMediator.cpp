#include "qel/gameplay/contests/tournament/view/pages/ZyvFightMainMatchMediator.h"

#include "engine/nodes/Node.h"

void ZyvFightMainMatchMediator::setupView(const Value&) {
  mapEventListener(EVT_ZYVFIGHT_UPDATEMATCH_SUCC, &ZyvFightMainMatchMediator::showPhase);
  mapEventListener(EVT_ZYVFIGHT_TOURINFO_SUCC, &ZyvFightMainMatchMediator::showPhase);
  showPhase();
}

void ZyvFightMainMatchMediator::showPhase() {
  constexpr const char* kViews[] = {"ZyvFightApplyView", "ZyvFightFristView", "ZyvFightFinalView", "ZyvFightShowView"};
  int kind = kZyvMainMatchType::kApply;
  if (getHeat().getStatus() == kZyvStatus::kFrist) kind = kZyvMainMatchType::kFristMatch;
  if (getHeat().getStatus() == kZyvStatus::kFinal) kind = kZyvMainMatchType::kFinalMatch;
  if (getHeat().getStatus() == kZyvStatus::kShow) kind = kZyvMainMatchType::kShow;
  embed(*this, child("phase"), kViews[kind - 1]);
}
