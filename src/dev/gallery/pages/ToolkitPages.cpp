#include "dev/gallery/Gallery.h"
#include "engine/Layouts.h"
#include "engine/ScrollViews.h"
#include "engine/Widgets.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/roles/AutoChessCard.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/tips/ItemTips.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/CombatChangeWidget.h"
#include "qel/assets/widgets/EditBox.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TextFloatWidget.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/utils/toast/ToastEvent.h"

namespace {

template <class B>
B* putButton(Gallery& page, std::string_view text, std::string_view caption, const ButtonWidget::Options& more = {}) {
  ButtonWidget::Options options = more;
  options.text = text;
  return page.bindWidget<B>(page.makePlace(B::createWidgetNode()->getContentSize(), caption), options);
}

Ref<Node> makeCaption(std::string_view style) {
  auto label = make<Text>("Challenge 128", 30);
  label->setFont("secondary");
  GameStyle::applyTextStyle(*label, style);
  return label;
}

Value record(std::string_view json) { return parseJson(json); }

}  // namespace

void showButtons(Gallery& page) {
  page.beginRow("Main buttons: what the player came for");
  putButton<OneLevelMainButton>(page, "Claim all", "OneLevelMainButton");
  putButton<TwoLevelMainButton>(page, "Challenge", "TwoLevelMainButton");
  putButton<ThreeLevelMainButton>(page, "Go", "ThreeLevelMainButton");
  putButton<TwoLevelMainButton>(page, "Recruit", "showAnim", {.showAnim = true});
  page.beginRow("Vice buttons: everything beside it");
  putButton<OneLevelViceButton>(page, "Cancel", "OneLevelViceButton");
  putButton<TwoLevelViceButton>(page, "Formation", "TwoLevelViceButton");
  putButton<ThreeLevelViceButton>(page, "Details", "ThreeLevelViceButton");
  page.beginRow("States");
  putButton<TwoLevelMainButton>(page, "Disabled", "setEnabled(false)")->getButton()->setEnabled(false);
  putButton<TwoLevelMainButton>(page, "Grey", "setGray(true)")->getButton()->setGray(true);
  putButton<ThreeLevelViceButton>(page, "A rather long caption", "shrinks to fit");
  RedPoint::addTo(putButton<TwoLevelViceButton>(page, "Mail", "RedPoint::addTo")->getView(), [] { return true; });
  NumberRedPoint::addTo(putButton<TwoLevelViceButton>(page, "Reports", "NumberRedPoint::addTo")->getView(), [] { return 12; });
}

void showCaptions(Gallery& page) {
  page.beginRow("Caption effects, by their name for layouts");
  for (std::string_view style : GameStyle::getTextStyles()) page.put(makeCaption(style), style);
  page.beginRow("Names by quality: letters, tint, new tint");
  for (int quality = 1; quality <= 7; ++quality) {
    auto first = make<Text>("Dragon Scroll", 24), second = make<Text>("Dragon Scroll", 24), third = make<Text>("Dragon Scroll", 24);
    GameStyle::setQualityTextEffect(first.get(), quality);
    GameStyle::setQualityText(second.get(), quality);
    GameStyle::setNewQualityText(third.get(), quality);
    page.put(first);
    page.put(second);
    page.put(third, StringFormat("{}", quality));
  }
  page.beginRow("Relations and difficulties");
  for (int level = 0; level <= 3; ++level) {
    auto name = make<Text>("Old friends", 24);
    GameStyle::setRelationNameEffect(name.get(), level);
    page.put(name, StringFormat("level {}", level));
  }
  for (int difficulty = 1; difficulty <= 5; ++difficulty) {
    auto name = make<Text>("Hard", 24);
    GameStyle::setEquipStageLabelEffect(name.get(), difficulty);
    page.put(name, StringFormat("{}", difficulty));
  }
}

void showHeroes(Gallery& page) {
  page.beginRow("Figures");
  for (const char* id : {"H001", "H002", "H003", "H004", "H005", "H009"})
    page.put(RoleFactory::createRoleBehavioralAnim(StringFormat("Model_{}", id), {}, {.showChassis = true}), id);
  page.beginRow("Pictures");
  for (RolePicType type : {RolePicType::kSmallPortrait, RolePicType::kMiddleHead, RolePicType::kHead, RolePicType::kMiniPortrait, RolePicType::kPoint})
    page.put(RoleFactory::createSingleRolePic("Model_H003", type));
  Ref<Node> portrait = RoleFactory::createRolePortraitPic("Model_H004");
  portrait->setScale(0.4f);
  page.put(portrait, "portrait, 0.4");
}

void showIcons(Gallery& page) {
  page.beginRow("Items by quality, fragments, equipment; hold one to see its tip");
  for (const char* id : {"IM_Bandage", "IM_ExpDrug1", "IM_ExpDrug2", "IM_ExpDrug3", "IM_Medal", "IM_DragonScroll", "IM_StarStone", "IF_H001", "IF_H002"}) {
    Value info = Value::map({{"id", id}, {"amount", 120}});
    Ref<IconWidget> icon = IconFactory::createIcon(info);
    IconFactory::bindTouchHander(icon.get(), &page, info, {.needDelay = true});
    page.put(icon);
  }
  for (const char* equipment : {R"({"id":"E001"})", R"({"id":"E002","level":12,"star":1})", R"({"id":"E003","level":30,"star":2})",
                                R"({"id":"E004","level":60,"star":3})", R"({"id":"E005","level":99,"star":5})"})
    page.put(IconFactory::createEquipIcon(record(equipment)));
  page.put(IconFactory::createEmptyEquipIcon());
  page.put(IconFactory::createIcon(record(R"({"id":"NoSuchThing"})")));
  page.beginRow("Heroes and players");
  for (const char* hero : {R"({"id":"H001","level":1})", R"({"id":"H002","level":20,"star":2,"quality":32})", R"({"id":"H003","level":40,"star":3,"quality":43})",
                           R"({"id":"H004","level":60,"star":4,"quality":54})", R"({"id":"H009","level":120,"star":7,"quality":60})"})
    page.put(IconFactory::createHeroIcon(record(hero)));
  page.put(IconFactory::createPlayerIcon(record(R"({"id":"H003","frameId":"Frame2","level":55,"vipLevel":3})")));
  page.beginRow("Skills and growth");
  for (const char* skill : {R"({"id":"S_H001_1","level":3})", R"({"id":"S_H003_1","level":8})", R"({"id":"S_H007_1","isLock":true})"})
    page.put(IconFactory::createSkillIcon(record(skill)));
  page.put(IconFactory::createPotentialIcon(record(R"({"id":"P1","level":3,"maxLevel":10})")), "potential");
  page.put(IconFactory::createTowerBuffIcon(record(R"({"imgPath":"asset/iconRect/buff_sword.png"})")), "tower buff");
  page.beginRow("States");
  auto state = [&page](std::string_view caption, Callback<void(IconWidget*)> change) {
    Ref<IconWidget> icon = IconFactory::createItemIcon(record(R"({"id":"IM_Medal"})"));
    change(icon.get());
    page.put(icon, caption);
  };
  state("setAmount(3, 10)", [](IconWidget* icon) { icon->setAmount(3, 10); });
  state("setMaskVisible", [](IconWidget* icon) { icon->setMaskVisible(true); });
  state("setBreatheAnim", [](IconWidget* icon) { icon->setBreatheAnimVisible(true); });
  state("setLock", [](IconWidget* icon) { icon->setLock(true); });
  state("addLevelAnim", [](IconWidget* icon) { icon->addLevelAnim(true); });
  state("setGray", [](IconWidget* icon) { icon->setGray(true); });
  page.beginRow("Bare pictures");
  for (const char* id : {"IR_Diamond", "IR_Gold", "IR_Power", "IM_Medal"}) page.put(IconFactory::createSimplePic(id));
  for (int rarity = 11; rarity <= 15; ++rarity) page.put(IconFactory::createRareIcon(rarity));
  page.beginRow("Auto chess");
  for (int quality = 1; quality <= 3; ++quality) page.put(RoleFactory::createAutoChessCard("", quality, 2));
}

void showLists(Gallery& page) {
  page.beginRow("10,000 rows of which only those in sight exist; tabs in their three forms");
  auto row = make<Image>("asset/ui/common/bg_cell.png");
  row->setContentSize({380, 70});
  auto label = make<Text>("", 22);
  label->setName("label");
  label->setPosition(190, 35);
  row->addChild(label);
  LuaTableView::placeOn(page.makePlace({380, 440}), {.cellNumFunc = [] { return size_t(10000); },
                                                     .cellTemplate = row,
                                                     .fillCell = [](Node* cell, int index) {
                                                       cell->child<Text>("label")->setString(StringFormat("Row {}", index + 1));
                                                     },
                                                     .gap = 6,
                                                     .viewStyle = TableViewShowStyle::kOffHeightCell})
      ->reloadDataWithAnim();
  for (TabBtnStyle style : {TabBtnStyle::kDefault, TabBtnStyle::kShort, TabBtnStyle::kPopup}) {
    auto* bar = page.bindWidget<TabBtnWidget>(page.makePlace({165, 440}), {style});
    bar->initTabBtn({.btnDatas = {{.tabText = "Day", .redPointFunc = [] { return true; }},
                                  {.tabText = "Week", .redPointFunc = [] { return true; }},
                                  {.tabText = "Season", .lock = true},
                                  {.tabText = "Fame", .newPointFunc = [] { return true; }}},
                     .onClickTab = onTab({})});
    bar->selectTabByTag(1);
  }
}

void showChoices(Gallery& page) {
  page.beginRow("A page of icons to choose from, and how many");
  auto* grid = page.bindWidget<IconGridWidget>(page.makePlace({452, 220}, "IconGridWidget"), {.columns = 4, .onSelect = [](int) {}});
  Value items = Value::list();
  for (const char* id : {"IM_Bandage", "IM_ExpDrug1", "IM_ExpDrug2", "IM_Medal", "IM_StarStone", "IF_H001"}) items.add(Value::map({{"id", id}}));
  grid->refresh(items);
  grid->select(1);
  page.bindWidget<AmountWidget>(page.makePlace({420, 56}, "AmountWidget"), {.most = 20});
  page.beginRow("Things to do");
  const Value rewards = record(R"([{"code":"IR_Diamond","amount":20},{"code":"IM_ExpDrug1","amount":5}])");
  for (const GoalRow& goal : {GoalRow{.title = "Sign in", .current = 1, .target = 1, .rewards = rewards, .button = "Take", .isMain = true},
                              GoalRow{.title = "Train your heroes", .text = "Drinks make them better.", .picture = "asset/items/icon_glove_purple.png", .button = "Go"}}) {
    Ref<Node> row = Layouts::load("asset/ui/common/goal_row");
    page.put(row);
    fillGoalRow(page, row.get(), goal);
  }
}

void showMarks(Gallery& page) {
  page.beginRow("Toasts");
  for (const char* text : {"Claimed", "The season has not ended yet, and the rewards are still being counted by hand. Come back tomorrow."}) {
    Ref<Node> place(page.makePlace({564, 90}));
    Ref<Node> tip = tipView(text);
    tip->setPosition(282, -36);
    place->addChild(tip);
  }
  putButton<TwoLevelMainButton>(page, "Toast", "ShowTipEvent", {.onClick = [&page] { page.dispatch(ShowTipEvent("Claimed")); }});
  page.beginRow("Red points");
  page.put(RedPoint::createDefaultNode());
  page.put(NumberRedPoint::createDefaultNode());
  page.beginRow("Numbers that changed");
  auto* combat = page.bindWidget<CombatChangeWidget>(page.makePlace({420, 70}, "CombatChangeWidget"));
  combat->runAnim(12000, 15800);
  auto* floating = page.bindWidget<TextFloatWidget>(page.makePlace({300, 70}, "TextFloatWidget"), {});
  putButton<ThreeLevelViceButton>(page, "Again", "", {.onClick = [combat, floating] {
                                    combat->runAnim(12000, 15800);
                                    floating->createAttrNodes({{"Attack", "+120"}, {"Defence", "+80"}});
                                  }});
  page.beginRow("Tap to continue, and a text that is too long for its window");
  Ref<Node> hint = make<Text>("Tap to continue", 24);
  Node* place = page.makePlace({300, 40});
  hint->setPosition(150, 20);
  place->addChild(hint);
  GameStyle::createTipsBreathingAnim(hint.get());
  auto window = make<Panel>(Size{300, 40});
  window->setClipping(true);
  window->setBackgroundColor({16, 22, 44});
  auto news = make<Text>("News: the tournament begins on Friday, and everybody may apply until noon.", 22);
  page.put(window, "textHorizontalScrollAction");
  GameStyle::textHorizontalScrollAction(window.get(), news.get(), "news");
}

void showPopups(Gallery& page) {
  struct Example {
    const char *view, *data;
  };
  page.beginRow("Tap to open");
  for (const Example& example : std::initializer_list<Example>{
           {"alertView", R"({"title":"Leave the club?","content":"Your contribution of this week is lost.","sureBtn":{},"cancelBtn":{}})"},
           {"CloseNextAlertView", R"({"title":"Sweep the stage?","content":"This costs 12 energy.","sureBtn":{},"cancelBtn":{}})"},
           {"AlertUseItemView", R"({"itemId":"IM_ExpDrug3","title":"Use it?","tips":"The drink gives Akira 2000 experience."})"},
           {"getRewardView", R"({"rewards":[{"code":"IR_Gold","amount":50000},{"code":"H002"},{"code":"E004"}]})"},
           {"SourceView", R"({"id":"IR_Gold","needNum":500,"hasWipeTip":true})"},
           {"redeemTimesView", R"({"itemId":"IM_DiamondDraw","times":[1,5,10],"tips":"Ten tickets at once always bring an SR hero."})"}})
    putButton<OneLevelViceButton>(page, example.view, "", {.onClick = [&page, example] { page.dispatch(PopupEvent(example.view, record(example.data))); }});
  page.beginRow("A popup's frame takes any size");
  page.bindWidget<PopupNormalWidget>(page.makePlace({420, 260}), {.title = "Small"});
  page.bindWidget<PopupNormalWidget>(page.makePlace({460, 340}), {.title = "A little larger"});
}
