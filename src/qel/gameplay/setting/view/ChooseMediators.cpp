/*
 * Runs two popups in which the player chooses a look: one for heads and their frames, one for the
 * background. Both copy the choices from the setting system, draw a table from the copy, and
 * redraw it when an event reports success. In the first, a click on an icon only selects it for
 * the preview, and the button sends the request; in the second, a click on an unlocked picture
 * sends it directly. What is worn or ticked is read from the current data, not from the click.
 */
#include "qel/gameplay/setting/view/ChooseMediators.h"

#include "engine/Widgets.h"
#include "foundation/TimeUtil.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/style/Motion.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/assets/widgets/LuaTableView.h"
#include "qel/assets/widgets/PopupNormalWidget.h"
#include "qel/assets/widgets/TabController.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/develop/DevelopEvents.h"
#include "qel/gameplay/develop/controller/DevelopSystem.h"
#include "qel/gameplay/develop/model/Player.h"
#include "qel/gameplay/setting/SettingEvents.h"

namespace {

constexpr int kColumns = 5;
constexpr float kColumnWidth = 108;
// These numbers are the tabs' tags and follow the order in which `enterWithData` lists the tab
// nodes, counting from 1.
enum Tab { kHeads = 1, kFrames = 2 };

}  // namespace

void ChangeHeadMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindWidget<PopupNormalWidget>("main.bg", {.title = Strings::get("Setting_Head"), .onClose = [this] { close(); }});
  mapEventListener(EVT_CHANGEHEADIMG_SUCC, &ChangeHeadMediator::showChoices);
  // One cell of the table is a whole row of icons, so the count is rounded up: 11 choices give (11
  // + 5 - 1) / 5 = 3 rows, and no choices give none.
  _table = LuaTableView::placeOn(child("main.list"), {.cellNumFunc = [this] { return (_choices.size() + kColumns - 1) / kColumns; },
                                                      .cellTemplate = child("main.clone_row"),
                                                      .fillCell = [this](Node* row, int index) { fillRow(row, index); }});
  setTabText(child("main.tab_heads"), Strings::get("Setting_Heads"));
  setTabText(child("main.tab_frames"), Strings::get("Setting_Frames"));
  // Comes after the table, because choosing a tab leads to `showChoices`, which uses `_table`
  // without a check.
  autoManageObject(make<TabController>(std::vector<Node*>{child("main.tab_heads"), child("main.tab_frames")},
                                       onTab(whileAlive([this](int tab) { showTab(tab); }))))
      ->selectTabByTag(kHeads);
}

void ChangeHeadMediator::showTab(int tab) {
  _tab = tab;
  // The index belongs to the list of the tab that was left; in a shorter list it could point past
  // the end.
  _chosen = 0;
  showChoices();
}

bool ChangeHeadMediator::isWorn(const HeadChoice& choice) const {
  const Player& player = *_developSystem->getPlayer();
  return choice.id == (_tab == kHeads ? player.getHeadId() : player.getHeadFrame());
}

void ChangeHeadMediator::showChoices() {
  // Replaced before the reload, since the table's callbacks count and draw from `_choices`.
  _choices = _tab == kHeads ? _settingSystem->getShowHeadImgList() : _settingSystem->getShowHeadFrameList();
  _table->reloadData(true);
  showChosen();
}

void ChangeHeadMediator::fillRow(Node* row, int index) {
  // The same row may be filled again, and without this the new icons would lie on top of the old
  // ones.
  row->removeAllChildren();
  for (int column = 0; column < kColumns; ++column) {
    // Rows and columns count from 0, so row 2, column 3 shows choice 2 * 5 + 3 = 13.
    const size_t i = static_cast<size_t>(index * kColumns + column);
    // The last row may be partly empty: with 11 choices, row 2 draws choice 10 and stops at 11.
    if (i >= _choices.size()) return;
    const HeadChoice& choice = _choices[i];
    // On the tab of frames each icon shows the player's own head, so that only the frame differs
    // between them.
    Value look = Value::map({{"id", _tab == kHeads ? choice.id : _developSystem->getPlayer()->getHeadId()}});
    if (_tab == kFrames) look.set("frameId", choice.id);
    Ref<IconWidget> icon = IconFactory::createPlayerIcon(look);
    icon->setName(choice.id);
    icon->setScale(0.9f);
    // Puts the icon in the middle of its column: at 54 for column 0, at 162 for column 1, and at
    // 486 for column 4.
    icon->setPosition(kColumnWidth * (static_cast<float>(column) + 0.5f), row->getHeight() / 2);
    icon->setGray(!choice.isUnlocked);
    row->addChild(icon);
    // Catches the index and not `choice`, which is a reference into `_choices` and would dangle
    // once the list is replaced.
    GameStyle::setBtnClickEffect(icon.get(), whileAlive([this, i](Node*, TouchEventType) {
                                   _chosen = static_cast<int>(i);
                                   showChosen();
                                 }));
  }
}

void ChangeHeadMediator::showChosen() {
  Node* place = child("main.chosen");
  place->removeAllChildren();
  // `_chosen` is 0 even for an empty list, so the access below needs this check.
  if (_choices.empty()) return;
  const HeadChoice& choice = _choices[_chosen];
  const Player& player = *_developSystem->getPlayer();
  const bool isHead = _tab == kHeads;
  // The preview joins the selected item with what the player wears of the other kind: a new head
  // appears in the present frame, a new frame around the present head.
  Ref<IconWidget> icon = IconFactory::createPlayerIcon(Value::map({{"id", isHead ? choice.id : player.getHeadId()},
                                                                   {"frameId", isHead ? player.getHeadFrame() : choice.id}}));
  icon->setScale(1.4f);
  place->addChild(icon);

  const char* table = _tab == kHeads ? "PlayerHead" : "Frame";
  const std::string textKey = ConfigReader::getDataByNameIdAndKey(table, choice.id, "Desc").asText();
  std::string text = textKey.empty() ? std::string() : Strings::get(textKey);
  // Each of these lines may replace the text before it, so their order is their priority. A worn
  // frame with an end date shows "Setting_Worn", an unworn one its date, and one without a date
  // its description.
  if (choice.expiresAt > 0) text = Strings::get("Setting_Until", {{"date", TimeUtil::remoteDate("%Y-%m-%d", choice.expiresAt)}});
  if (isWorn(choice)) text = Strings::get("Setting_Worn");
  child<Text>("main.txt_about")->setString(text);
  Node* wear = child("main.btn_wear");
  wear->setVisible(choice.isUnlocked && !isWorn(choice));
  bindWidget<TwoLevelMainButton>(wear, {.text = Strings::get("Setting_Wear"), .onClick = bind(&ChangeHeadMediator::onClickWear)});
}

void ChangeHeadMediator::onClickWear() {
  // Read at the click, so the button sends whatever was selected last.
  const std::string& id = _choices[_chosen].id;
  if (_tab == kHeads)
    _settingSystem->requestChangeHeadImg(id);
  else
    _settingSystem->requestChangeHeadFrame(id, Strings::get("Frame_UI1"));
}

void ChangeBackgroundMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindWidget<PopupNormalWidget>("main.bg", {.title = Strings::get("Setting_Background"), .onClose = [this] { close(); }});
  mapEventListener(EVT_CHANGEHEBG_SUCC, &ChangeBackgroundMediator::refresh);
  _table = LuaTableView::placeOn(
      child("main.list"), {.cellNumFunc = [this] { return _choices.size(); },
                           .cellTemplate = child("main.clone_cell"),
                           .fillCell =
                               [this](Node* cell, int index) {
                                 const BackgroundChoice& choice = _choices[index];
                                 const Value& record = ConfigReader::getRecordById("PlayerBackground", choice.id);
                                 cell->child<Image>("picture")->setPicture(record["Picture"].text());
                                 cell->child<Text>("txt_name")->setString(Strings::get(record["Name"].text()));
                                 cell->child("img_tick")->setVisible(choice.id == _settingSystem->getBackground());
                                 cell->setGray(!choice.isUnlocked);
                                 // `choice` is copied into the callback, so a click still has its
                                 // data after `refresh` has replaced the list. A locked picture
                                 // can be clicked as well, hence the check inside.
                                 GameStyle::setBtnClickEffect(cell, whileAlive([this, choice](Node*, TouchEventType) {
                                                                if (choice.isUnlocked) _settingSystem->requestChangeBgAndMusic(choice.id);
                                                              }));
                               },
                           .direction = ScrollDirection::kHorizontal,
                           .gap = 12});
  // The first filling; it must follow the creation of the table, which `refresh` reloads without a
  // check.
  refresh();
}

void ChangeBackgroundMediator::refresh() {
  _choices = _settingSystem->getBackgroundList();
  _table->reloadData(true);
}
