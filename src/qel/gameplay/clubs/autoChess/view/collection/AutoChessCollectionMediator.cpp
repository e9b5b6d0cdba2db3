#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessCollectionMediator.h"

#include "foundation/Format.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/FitView.h"
#include "qel/gameplay/clubs/autoChess/controller/AutoChessSystem.h"
#include "qel/gameplay/clubs/autoChess/view/collection/AutoChessComposeMediator.h"
#include "qel/gameplay/clubs/autoChess/view/collection/CardFigures.h"
#include "qel/gameplay/clubs/autoChess/view/table/ChessFaces.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

constexpr int kTablePage = 1, kComposePage = 2;

}  // namespace

void AutoChessCollectionMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  bindWidget<TopInfoWidget>("topinfo_node",
                            {.title = Strings::get("AutoChess_MyCards"), .onBack = [this] { dismiss(); }});
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &AutoChessCollectionMediator::showTable);
  const std::vector<Node*> tabs = {child("pages.tab1"), child("pages.tab2")};
  setTabText(tabs[0], Strings::get("AutoChess_CardTable"));
  setTabText(tabs[1], Strings::get("AutoChess_Compose"));
  autoManageObject(make<TabController>(tabs, onTab([this](int page) { showPage(page); })))->selectTabByTag(kTablePage);
  showTable();
}

void AutoChessCollectionMediator::showPage(int page) {
  child("table")->setVisible(page == kTablePage);
  if (_compose) _compose->getView()->setVisible(page == kComposePage);
  if (page != kComposePage) return;
  if (_compose) return _compose->refreshView();
  const Ref<Node> view = getInjector()->createView("AutoChessComposeView");
  view->setName("compose");
  fitWithScreen(*view, *getView());
  _compose = static_cast<AutoChessComposeMediator*>(addSubLayer(view));
  _compose->enterWithData({});
}

void AutoChessCollectionMediator::showTable() {
  for (const auto& [slotId, slot] : ConfigReader::getDataTable("AutoChessDesk").entries())
    showSlot(Value(slotId).asInt32(), slot["Level"].asInt());
  showBonuses();
}

void AutoChessCollectionMediator::showSlot(int slotId, int64_t openingLevel) {
  Node* slot = child(StringFormat("table.slot{}", slotId));
  const AutoChessCardDesk desk = _autoChessSystem->getAutoChess().getDesk(slotId);
  const bool isOpen = _developSystem->getPlayer()->getLevel() >= openingLevel;
  slot->child("add")->setVisible(isOpen);
  slot->child("lock")->setVisible(!isOpen);
  slot->setText("lock.txt_level", Strings::get("AutoChess_OpensAt", {{"level", openingLevel}}));
  slot->child("card")->removeAllChildren();
  if (!desk.getCardId().empty())
    ui::putInto(slot->child("card"), CardFigures::createCard(desk.getCardId(), desk.getQuality()));
  ui::onTap(*this, slot, [=, this] { onClickSlot(slotId, openingLevel); });
}

void AutoChessCollectionMediator::showBonuses() {
  AttrValues sum;
  int64_t power = 0;
  std::string effects;
  for (const auto& [slotId, desk] : _autoChessSystem->getAutoChess().getDeskMap()) {
    if (desk.getCardId().empty()) continue;
    const AttrValues attributes = AutoChessSystem::getAttrInfoById(desk.getCardId(), desk.getQuality());
    std::ranges::transform(sum.byKind, attributes.byKind, sum.byKind.begin(), std::plus());
    power += AutoChessSystem::getAttrCombat(attributes);
    effects += CardFigures::getEffectDesc(desk.getCardId(), desk.getQuality()) + "\n";
  }
  setText("table.bonus.txt_power", std::to_string(power));
  int line = 0;
  for (const std::string_view type :
       {HeroAttributeType::kAttack, HeroAttributeType::kDefense, HeroAttributeType::kHp}) {
    const auto [name, value] = HeroAttrTypeConfig::changeAttrForShow(type, sum[type]);
    setText(StringFormat("table.bonus.txt_name{}", ++line), name);
    setText(StringFormat("table.bonus.txt_value{}", line), "+" + value);
  }
  setText("table.bonus.txt_effects", effects.empty() ? Strings::get("AutoChess_NoBonus") : effects);
}

void AutoChessCollectionMediator::onClickSlot(int slotId, int64_t openingLevel) {
  if (_developSystem->getPlayer()->getLevel() < openingLevel) {
    tellChessProblem(*this, ChessProblem::kSlotClosed);
    return;
  }
  const AutoChessCardDesk desk = _autoChessSystem->getAutoChess().getDesk(slotId);
  dispatch(PopupEvent("AutoChessCardListView",
                      Value::map({{"slotId", slotId}, {"cardId", desk.getCardId()}, {"quality", desk.getQuality()}})));
}
