#include "qel/gameplay/lobby/heroPoster/HeroPosterMediator.h"

#include <algorithm>

#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/lobby/heroPoster/HeroPosterEvents.h"
#include "qel/utils/toast/ToastEvent.h"

void HeroPosterMediator::setupUIViewHierarchy(const Value& data) {
  QelAreaViewMediator::setupUIViewHierarchy(data);
  bindWidget<TopInfoWidget>("topinfo_node", {.title = Strings::get("Poster_Title"), .onBack = [this] { dismiss(); }});
  _button = bindWidget<OneLevelMainButton>("main.page.button", {.onClick = bind(&HeroPosterMediator::onClickSet)});
  _choices = _posterSystem->getShowList();
  for (const char* path : {"main.strip", "main.heads"}) widenWithWindow(*child(path));
  _heads =
      LuaTableView::placeOn(child("main.heads"), {.cellNumFunc = [this] { return _choices.size(); },
                                                  .cellTemplate = child("clone_head"),
                                                  .fillCell = [this](Node* cell, int index) { fillHead(cell, index); },
                                                  .direction = ScrollDirection::kHorizontal});
  mapEventListener(EVT_SETNEWPOSTER_SUCC, &HeroPosterMediator::onSet);
  choose({_posterSystem->getCurrentHeroID(), true}, _posterSystem->getCurrentBattleModel());
}

void HeroPosterMediator::choose(const HeroPosterSystem::Choice& choice, const std::string& modelId) {
  _chosen = choice;
  const std::vector<PosterRules::Look> looks =
      PosterRules::listLooks(_heroLookups->getStrength().getData(), _chosen.heroId);
  const auto wanted = std::ranges::find(looks, modelId, &PosterRules::Look::modelId);
  _look = wanted == looks.end() ? looks.front() : *wanted;
  child<ListView>("main.page.looks")->removeAllItems();
  for (const PosterRules::Look& look : looks) showLook(look);

  const bool isOwned = _chosen.unlock && _look.isOwned;
  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(_look.modelId);
  figure->setPosition(_chosen.unlock ? _posterSystem->getHeroUnlockPosById(_chosen.heroId, _look.modelId)
                                     : _posterSystem->getHeroLockPosById(_chosen.heroId, _look.modelId));
  figure->setScale(_posterSystem->getHeroChooseScaleById(_chosen.heroId, _look.modelId));
  if (!isOwned) figure->setColor(Color::hex(0x70748c));
  child("main.figure")->removeAllChildren();
  child("main.figure")->addChild(figure);
  setText("main.page.txt_name", HeroArt::getHeroName(_chosen.heroId).name);
  setText("main.bubble.txt", Strings::get(HeroPosterSystem::getPhotoCfg(_chosen.heroId, "")["Bubble"][0].text()));
  _button->setButtonName(Strings::get(isCurrent() ? "Poster_Current" : "Poster_Set"));
  child("main.page.button")->setGray(!isOwned || isCurrent());
  _heads->reloadData(true);
}

void HeroPosterMediator::fillHead(Node* cell, int index) {
  const HeroPosterSystem::Choice& choice = _choices[static_cast<size_t>(index)];
  const Ref<IconWidget> head = IconFactory::createHeroIcon(Value::map({{"id", choice.heroId}}), {.hideType = true});
  head->setMaskVisible(!choice.unlock);
  ui::putInto(cell->child("icon"), head, 0.85f);
  cell->child("chosen")->setVisible(choice.heroId == _chosen.heroId);
  ui::onTap(*this, cell, [this, choice] { choose(choice); });
}

void HeroPosterMediator::showLook(const PosterRules::Look& look) {
  Ref<Node> row = ui::copyOf(child("clone_look"));
  row->setText("txt_name", Strings::get(look.nameKey));
  row->child("chosen")->setVisible(look.modelId == _look.modelId);
  row->child("lock")->setVisible(!_chosen.unlock || !look.isOwned);
  ui::onTap(*this, row.get(), [this, modelId = look.modelId] { choose(_chosen, modelId); });
  child<ListView>("main.page.looks")->pushItem(row);
}

bool HeroPosterMediator::isCurrent() const { return _look.modelId == _posterSystem->getCurrentBattleModel(); }

void HeroPosterMediator::onClickSet() {
  if (!_chosen.unlock || !_look.isOwned)
    return void(dispatch(ShowTipEvent(Strings::get(_chosen.unlock ? "Poster_LookLocked" : "Poster_Locked"))));
  if (!isCurrent()) _posterSystem->requestSetNewHomePoster(_chosen.heroId, _look.modelId);
}

void HeroPosterMediator::onSet() {
  dispatch(ShowTipEvent(Strings::get("Poster_Done")));
  dismiss();
}
