#include "qel/gameplay/contests/wof/view/popups/WOFTechsListMediator.h"

#include <string>

#include "engine/nodes/Node.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/wof/WOFEvents.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"
#include "qel/gameplay/contests/wof/view/component/WOFTechIconWidgets.h"
#include "qel/gameplay/contests/wof/view/component/WOFWidget.h"
#include "qel/rules/wof/WOFKinds.h"
#include "qel/rules/wof/WOFRules.h"

void WOFTechsListMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("WOF_Techs"));
  mapEventListener(EVT_WOF_SYNC_DIFF, &WOFTechsListMediator::refresh);
  refresh();
}

void WOFTechsListMediator::refresh() {
  constexpr int kColumns = 3;
  const WOFPVEGame& game = _wOFSystem->getCurrentWOFGame();
  Node* techs = child("main.techs");
  techs->removeAllChildren();
  for (const std::string& id : ConfigReader::getKeysOfTable("WOFTech")) {
    const Ref<WOFTechItem> tech = game.getWOFPlayer().getTechsMap().getTechItemById(id);
    if (!tech) continue;
    const auto index = static_cast<int>(techs->getChildren().size());
    const Ref<Node> cell = ui::copyOf(child("main.cell"));
    cell->setName(id);
    cell->setPosition(index % kColumns * (cell->getWidth() + 8), -(index / kColumns + 1) * (cell->getHeight() + 8));
    techs->addChild(cell);
    WOFTechIconWidgets(cell->child("icon")).updateView(*tech, true, game.getWOFTaskBook().getTechTaskByTechId(id));
    cell->setText("txt_desc", Strings::get(tech->getItemDesc()));
    WOFOnRelease(cell.get(), whileAlive([this, tech] { dispatch(PopupEvent("wofUpTechInfoView", tech)); }));
  }
  setText("main.txt_queue",
          Strings::get("WOF_TechQueue",
                       {{"count", game.getWOFTaskBook().getScheduleTasksByType(WOFScheduleTaskType::kTech).size()},
                        {"most", WOFRules::getSetting("TechQueue").asInt(3)}}));
}
