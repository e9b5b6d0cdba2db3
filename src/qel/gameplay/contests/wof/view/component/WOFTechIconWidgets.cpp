#include "qel/gameplay/contests/wof/view/component/WOFTechIconWidgets.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/wof/view/WOFTexts.h"

void WOFTechIconWidgets::updateView(const WOFTechItem& tech, bool showsName, const WOFScheduleTask* task,
                                    Callback<void()> handler) const {
  if (!tech.getItemIcon().empty()) _node->child<Image>("img_icon")->setPicture(tech.getItemIcon());
  _node->setText("txt_name", Strings::get(tech.getItemName()));
  _node->child("txt_name")->setVisible(showsName);
  auto* level = _node->child<Text>("txt_level");
  level->setString(tech.isAtTop() ? Strings::get("WOF_MaxLevel")
                                  : StringFormat("{}/{}", tech.getLevel(), tech.getItemMaxLv()));
  level->setTextColor(tech.isAtTop() ? Color{255, 180, 62} : Color{159, 225, 255});

  Node* panel = _node->child("time_panel");
  panel->setVisible(task != nullptr);
  if (!task) return WOFStopEverySecond(panel);
  WOFRunEverySecond(panel,
                    [panel, handler, endMs = task->getEndTime(), whole = std::max<int64_t>(1, tech.getUplevelCD())] {
                      const int64_t left = WOFGetSecondsLeft(endMs);
                      panel->child<RadialImage>("mask")->setPercent(100.f * std::max<int64_t>(left, 0) / whole);
                      panel->setText("txt_time", WOFGetClockText(left));
                      if (left >= 0) return true;
                      panel->setVisible(false);
                      handler();
                      return false;
                    });
}
