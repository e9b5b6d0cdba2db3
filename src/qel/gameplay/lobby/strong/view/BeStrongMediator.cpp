#include "qel/gameplay/lobby/strong/view/BeStrongMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/lobby/strong/controller/StrongSystem.h"
#include "qel/utils/links/UrlEntryManage.h"

void BeStrongMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("BeStrong_Title"));
  const auto recommendations = _strongSystem->getRecommendations();
  if (!recommendations.empty()) addHeader("BeStrong_Now");
  for (const BeStrong& entry : recommendations) addRow(entry, true);
  addHeader("BeStrong_Ways");
  for (const BeStrong& entry : _strongSystem->getWays()) addRow(entry, false);
}

void BeStrongMediator::addHeader(const char* textKey) {
  Ref<Node> header = ui::copyOf(child("clone_header"));
  header->setText("txt", Strings::get(textKey));
  child<ListView>("main.list")->pushItem(header);
}

void BeStrongMediator::addRow(const BeStrong& entry, bool isRecommended) {
  Ref<Node> row = ui::copyOf(child("clone_row"), entry.getId());
  child<ListView>("main.list")->pushItem(row);
  GoalRow goal;
  goal.title = entry.getName();
  goal.text = entry.getDesc();
  goal.picture = entry.getIcon();
  goal.button = Strings::get("Source_Go");
  goal.isMain = isRecommended;
  goal.onClick = whileAlive([this, url = _strongSystem->getLink(entry)] {
    close();
    openUrl(*this, url);
  });
  fillGoalRow(*this, row.get(), goal);
}
