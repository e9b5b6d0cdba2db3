/*
 * Lists the heroes who help a stage, five to a row. The list is built once, when the popup opens,
 * and a tap then leads to the hero's own screen or, for a hero the player lacks, to a popup for
 * the hero's item.
 */
#include "qel/gameplay/challenges/spStage/view/SpStageShowHeroMediator.h"

#include "engine/nodes/Node.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/challenges/spStage/controller/SpStageSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"

void SpStageShowHeroMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("ResourcesStage_UI_WindowName"));
  updateHeroList(data.text());
}

void SpStageShowHeroMediator::updateHeroList(std::string_view stageId) {
  constexpr size_t kHeroesInARow = 5;
  setText("main.txt_desc", Strings::get(ConfigReader::getConfigValue("StageSp_WindowTip")[stageId].text()));
  const auto heroIds =
      _spStageSystem->filterHeroList(ConfigReader::getDataByNameIdAndKey("StageSp", stageId, "HeroList"));
  Ref<Node> row;
  for (size_t i = 0; i < heroIds.size(); ++i) {
    // Positions 0, 5, 10 and so on begin a row, so `row` is set before the first cell needs it.
    // With seven heroes, the last two take columns 0 and 1 of the second row.
    if (i % kHeroesInARow == 0) child<ListView>("main.list")->pushItem(row = ui::copyOf(child("clone_row")));
    const Ref<Node> cell = ui::copyOf(child("clone_hero"), heroIds[i]);
    cell->setPosition(cell->getWidth() * static_cast<float>(i % kHeroesInARow), 0);
    ui::putInto(cell->child("icon"), IconFactory::createHeroIcon(Value::map({{"id", heroIds[i]}})));
    // Despite the node's name, it is visible for heroes whom the player does not have.
    cell->child("Image_have")->setVisible(!_heroLookups->hasHero(heroIds[i]));
    ui::onTap(*this, cell.get(), [this, id = heroIds[i]] { onClickIcon(id); });
    row->addChild(cell);
  }
}

void SpStageShowHeroMediator::onClickIcon(const std::string& heroId) {
  if (_heroLookups->hasHero(heroId)) {
    // Closes with the answer before the push, so the popup doesn't cover the new screen.
    close(Value::map({{"comesBack", true}}));
    return void(dispatch(ViewEvent(EVT_PUSH_VIEW, "StrengthenView", {}, Value::map({{"id", heroId}}))));
  }
  const Value& hero = ConfigReader::requireRecordById("HeroBase", heroId);
  dispatch(PopupEvent("SourceView",
                      Value::map({{"hasWipeTip", true}, {"id", hero["ItemId"]}, {"needNum", hero["CombineCost"]}})));
}
