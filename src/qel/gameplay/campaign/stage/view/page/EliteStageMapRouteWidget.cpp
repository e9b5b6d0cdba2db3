/*
 * Builds the common route, then lets waiting run boxes at passed points speak, and keeps the ids
 * of those that have spoken in the user defaults.
 */
#include "qel/gameplay/campaign/stage/view/page/EliteStageMapRouteWidget.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/Json.h"

void EliteStageMapRouteWidget::setupView(BaseStageMap& map) {
  constexpr std::string_view kSpokenKey = "stage_runbox_save_data";
  // The base class creates the run boxes that `getPointRunBox` looks up below, so it has to go
  // first.
  StageMapRouteWidget::setupView(map);
  if (!_options.showsRunBoxBubbles) return;
  Value spoken = parseJson(UserDefaults::getText(kSpokenKey, "[]"));
  for (const Ref<BaseStagePoint>& point : map.getPoints()) {
    StageBoxRunWidget* runBox = getPointRunBox(point->getIndex());
    if (!runBox || !point->isPass()) continue;
    const Value routeId = runBox->getStart().getOwner()->getId(), words = runBox->getQipaoText();
    // A route without words isn't saved as spoken.
    if (!words["text1"] || std::ranges::count(spoken.items(), routeId) > 0) continue;
    runBox->runQiPaoAction(words["text1"].text());
    UserDefaults::setText(kSpokenKey, writeJson(spoken.add(routeId)));
  }
}
