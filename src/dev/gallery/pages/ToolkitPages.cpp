/*
 * Fills seven gallery pages with the basic toolkit: buttons, caption styles, hero figures, bars,
 * lists, choosers and popups. Each function begins a row, makes places of fixed or measured size
 * and binds widgets to them, with options that show one variant each. Widgets that need content
 * get it after binding, and only then is something selected in them. The popups are not built with
 * the page: a tap parses their JSON and dispatches the event that opens them. Those callbacks
 * refer to the page, so it has to outlive its buttons.
 */
#include "dev/gallery/Gallery.h"
#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/assets/icons/IconGridWidget.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/assets/style/TextEffects.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/EditBox.h"
#include "qel/assets/widgets/GoalRow.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/assets/widgets/ShareBottomBar.h"
#include "qel/assets/widgets/TabBtnWidget.h"
#include "qel/assets/widgets/TopInfoWidget.h"
#include "qel/base/view/ViewEvents.h"

namespace {

// A node is made just to measure it, so the place has the natural size of the button type and the
// button itself is bound to the place. The result is the typed widget, which lets callers go on to
// change its state.
template <class B>
B* putButton(Gallery& page, std::string_view text, std::string_view caption, const ButtonWidget::Options& more = {}) {
  // Copied because the caller's options are const. The text argument replaces any text they hold.
  ButtonWidget::Options options = more;
  options.text = text;
  return page.bindWidget<B>(page.makePlace(B::createWidgetNode()->getContentSize(), caption), options);
}

// The font is set before the style is applied, and the sample text has both letters and digits, so
// an effect can be judged on either.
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
  putButton<ThreeLevelMainButton>(page, "Go", "ThreeLevelMain");
  putButton<TwoLevelMainButton>(page, "Recruit", "showAnim", {.showAnim = true});
  page.beginRow("Vice buttons: everything beside it");
  putButton<OneLevelViceButton>(page, "Cancel", "OneLevelViceButton");
  putButton<TwoLevelViceButton>(page, "Formation", "TwoLevelViceButton");
  putButton<ThreeLevelViceButton>(page, "Details", "ThreeLevelVice");
  page.beginRow("States");
  // The state belongs to the inner button and not to the widget, hence the step through getButton.
  // The grey one below is changed the same way but is not disabled here.
  putButton<TwoLevelMainButton>(page, "Disabled", "setEnabled(false)")->getButton()->setEnabled(false);
  putButton<TwoLevelMainButton>(page, "Grey", "setGray(true)")->getButton()->setGray(true);
  putButton<ThreeLevelViceButton>(page, "Use them all", "shrinks to fit");
  // The marks take their state from a callback. Here it is constant: a point that is on, and below
  // it the number 12. They are added to the widget's view, so they sit on the button.
  RedPoint::addTo(putButton<TwoLevelViceButton>(page, "Mail", "RedPoint::addTo")->getView(), [] { return true; });
  NumberRedPoint::addTo(putButton<TwoLevelViceButton>(page, "Reports", "NumberRedPoint::addTo")->getView(),
                        [] { return 12; });
}

void showCaptions(Gallery& page) {
  page.beginRow("Caption effects, by their name for layouts");
  // The list comes from GameStyle itself, so a style added there appears here without a change.
  // The name is used both to apply the style and as the caption.
  for (std::string_view style : GameStyle::getTextStyles()) page.put(makeCaption(style), style);
  page.beginRow("Names by quality: letters, tint, new tint");
  for (int quality = 1; quality <= 7; ++quality) {
    // Three separate labels with the same words, because each function restyles the label it gets
    // and the results are to be compared side by side.
    auto first = make<Text>("Dragon Scroll", 24), second = make<Text>("Dragon Scroll", 24),
         third = make<Text>("Dragon Scroll", 24);
    GameStyle::setQualityTextEffect(first.get(), quality);
    GameStyle::setQualityText(second.get(), quality);
    GameStyle::setNewQualityText(third.get(), quality);
    page.put(first);
    page.put(second);
    page.put(third);
    page.put(make<Text>(StringFormat("quality {}", quality), 16));
    // Ends the line after each quality, so its three names and the number stay together: 7
    // qualities give 7 lines.
    page.startRow();
  }
  page.beginRow("Relations and difficulties");
  // Relations start at level 0, so this gives four names, while the difficulties below run from 1
  // to 5.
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
  // The figures are asked for by model name, which is the hero's id with a prefix: "H001" becomes
  // "Model_H001". The id alone serves as the caption. The x of 100 is the middle of a place that
  // is 200 wide.
  for (const char* id : {"H001", "H002", "H003", "H009"})
    page.addTo(page.makePlace({200, 240}, id),
               RoleFactory::createRoleBehavioralAnim(StringFormat("Model_{}", id), {}, {.showChassis = true}),
               {100, 26});
  page.beginRow("Pictures");
  for (RolePicType type :
       {RolePicType::kSmallPortrait, RolePicType::kMiddleHead, RolePicType::kHead, RolePicType::kPoint})
    page.put(RoleFactory::createSingleRolePic("Model_H003", type));
  Ref<Node> portrait = RoleFactory::createRolePortraitPic("Model_H004");
  // Scaled before it is placed.
  portrait->setScale(0.4f);
  page.put(portrait, "portrait, 0.4");
}

void showBars(Gallery& page) {
  page.beginRow("Top bars: the usual one, the shop's, the world map's");
  // The three options differ in title, currencies and look. The last one has no title, and its
  // first currency is the time constant, turned into a string to fit the list.
  for (const TopInfoWidget::Options& options :
       {TopInfoWidget::Options{.title = "Heroes", .currencyInfo = {"IR_Power", "IR_Gold", "IR_Diamond"}},
        TopInfoWidget::Options{.title = "Shop", .currencyInfo = {"IR_Arena", "IR_Club"}, .showYellow = true},
        TopInfoWidget::Options{.currencyInfo = {std::string(CurrencyType::kTime), "IR_Gold"},
        .currencyBarStyle = CurrencyBarStyle::kWOF}})
    page.bindWidget<TopInfoWidget>(page.addTo(page.makePlace({900, 64}), make<Node>(), {}), options);
  page.beginRow("Below a picture to be shared");
  page.bindWidget<ShareBottomBar>(page.makePlace({900, 90}));
  page.beginRow("A field for what others read");
  Node* place = page.makePlace({360, 50}, "EditBox, ten letters at most");
  // The background is added before the field, so the field is drawn over it. Both are centred at
  // (180, 25) in the 360 by 50 place; the field is 330 wide, which leaves 15 on either side of the
  // text.
  page.addTo(place, make<Image>("asset/ui/common/bg_field.png"), {180, 25})->setContentSize({360, 50});
  auto field = make<TextField>();
  field->setContentSize({330, 40});
  field->setPlaceholder("Your name");
  // The limit is set on the field before EditBox is bound to it.
  field->setMaxLength(10);
  page.bindWidget<EditBox>(page.addTo(place, field, {180, 25}), {});
}

void showLists(Gallery& page) {
  page.beginRow("10,000 rows of which only those in sight exist; tabs in their three forms");
  // The template for all rows. Its label is named "label" because fillCell finds it by that name;
  // if the two differ, the rows get no text.
  auto row = make<Image>("asset/ui/common/bg_cell.png");
  row->setContentSize({320, 70});
  auto label = make<Text>("", 22);
  label->setName("label");
  label->setPosition(160, 35);
  row->addChild(label);
  LuaTableView::placeOn(
      page.makePlace({320, 440}),
      {.cellNumFunc = [] { return size_t(10000); },
       .cellTemplate = row,
       .fillCell = [](Node* cell, int index) { cell->setText("label", StringFormat("Row {}", index + 1)); },
       .gap = 6,
       .viewStyle = TableViewShowStyle::kOffHeightCell})
      ->reloadDataWithAnim();
  for (TabBtnStyle style : {TabBtnStyle::kDefault, TabBtnStyle::kShort, TabBtnStyle::kPopup}) {
    auto* bar = page.bindWidget<TabBtnWidget>(page.makePlace({180, 440}), {style});
    // The same four tabs for each style: two with a red point, one locked and one with the mark
    // for something new. That way each style shows how it draws the marks.
    bar->initTabBtn({.btnDatas = {{.tabText = "Day", .redPointFunc = [] { return true; }},
                                  {.tabText = "Week", .redPointFunc = [] { return true; }},
                                  {.tabText = "Season", .lock = true},
                                  {.tabText = "Fame", .newPointFunc = [] { return true; }}},
                     .onClickTab = onTab({})});
    // Comes after initTabBtn, since there is no tab to select before that.
    bar->selectTabByTag(1);
  }
}

void showChoices(Gallery& page) {
  page.beginRow("A page of icons to choose from, and how many");
  // With 4 columns the six items below fill one line and put two in the next.
  auto* grid = page.bindWidget<IconGridWidget>(page.makePlace({452, 220}, "IconGridWidget"),
                                               {.columns = 4, .onSelect = [](int) {}});
  Value items = Value::list();
  for (const char* id : {"IM_Bandage", "IM_ExpDrug1", "IM_ExpDrug2", "IM_Medal", "IM_StarStone", "IF_H001"})
    items.add(Value::map({{"id", id}}));
  // The items have to be in the grid before one is selected.
  grid->refresh(items);
  grid->select(1);
  page.bindWidget<AmountWidget>(page.makePlace({420, 56}, "AmountWidget"), {.most = 20});
  page.beginRow("Things to do");
  const Value rewards = record(R"([{"code":"IR_Diamond","amount":20},{"code":"IM_ExpDrug1","amount":5}])");
  // The first goal has a count, rewards and a main button. The second leaves these out and has a
  // text and a picture instead, so the row is seen with either set of parts.
  for (const GoalRow& goal :
       {GoalRow{.title = "Sign in", .current = 1, .target = 1, .rewards = rewards, .button = "Take", .isMain = true},
        GoalRow{.title = "Train your heroes",
        .text = "Drinks make them better.",
        .picture = "asset/items/icon_glove_purple.png",
        .button = "Go"}}) {
    // Loaded anew for each goal, since a node can stand in only one place. It goes on the page
    // before it is filled.
    Ref<Node> row = Layouts::load("asset/ui/common/goal_row");
    page.put(row);
    fillGoalRow(page, row.get(), goal);
  }
}

void showPopups(Gallery& page) {
  struct Example {
    // Both point to string literals, which last for the whole program, so an Example can be copied
    // and kept by a callback.
    const char *view, *data;
  };
  page.beginRow("Tap to open");
  for (
      const Example& example : std::initializer_list<Example>{
          {"alertView",
           R"({"title":"Leave the club?","content":"Your contribution of this week is lost.","sureBtn":{},"cancelBtn":{}})"},
          {"CloseNextAlertView",
           R"({"title":"Sweep the stage?","content":"This costs 12 energy.","sureBtn":{},"cancelBtn":{}})"},
          {"AlertUseItemView",
           R"({"itemId":"IM_ExpDrug3","title":"Use it?","tips":"The drink gives Akira 2000 experience."})"},
          {"getRewardView", R"({"rewards":[{"code":"IR_Gold","amount":50000},{"code":"H002"},{"code":"E004"}]})"},
          {"SourceView", R"({"id":"IR_Gold","needNum":500,"hasWipeTip":true})"},
          {"redeemTimesView",
           R"({"itemId":"IM_DiamondDraw","times":[1,5,10],"tips":"Ten tickets at once always bring an SR hero."})"}})
    putButton<OneLevelViceButton>(page, example.view, "", {.onClick = [&page, example] {
                                    // The example is captured by value, because the list it comes
                                    // from is gone when the loop ends, long before a tap. The JSON
                                    // is parsed at each tap, so each popup gets fresh data.
                                    page.dispatch(PopupEvent(example.view, record(example.data)));
                                  }});
  page.beginRow("A popup's frame takes any size");
  Ref<Node> small = Layouts::load("asset/ui/NewPopupBg_Small.csb");
  // The frame is bound once to a loaded layout and once, below, to a bare panel of 880 by 240, so
  // the widget is seen working with both.
  page.bindWidget<PopupNormalWidget>(page.addTo(page.makePlace({580, 356}), small, {}), {.title = "NewPopupBg_Small"});
  page.bindWidget<PopupNormalWidget>(page.addTo(page.makePlace({900, 260}), make<Panel>(Size{880, 240}), {}),
                                     {.title = "Wide"});
}
