/*
 * Fills a single list view from top to bottom: the rule texts named in the config, a title, one
 * row for each entry of the reward order, and a closing text. Items appear in the order in which
 * they are pushed, so the order of the calls in `enterWithData` is the layout of the page. Both
 * helpers copy a hidden template, fill it and push it.
 */
#include "qel/gameplay/clubs/clubDravok/view/ClubDravokRuleMediator.h"

#include "engine/nodes/RichText.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/clubs/clubDravok/model/Gems.h"
#include "qel/gameplay/clubs/clubDravok/view/DravokLook.h"
#include "qel/gameplay/player/reset/ResetEvents.h"
#include "qel/utils/ShortNumber.h"

void ClubDravokRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Club_Dravok_UI_Rule"));
  for (const Value& key : ConfigReader::getConfigValue("QuorlenRule").items()) addTextPanel(key.text());
  child<ListView>("main.list")->pushItem(ui::copyOf(child("clone_title")));
  const Value& order = ConfigReader::getConfigValue("DraVokRewardShowOrder");
  // `isLast` is true for the final entry, e.g. index 3 of 4, whose dividing line is hidden.
  for (size_t index = 0; index < order.size(); ++index) addRewardRow(order[index].text(), index + 1 == order.size());
  addTextPanel("QuorlenText47");
  mapEventListener(EVT_RESET_DONE, &ClubDravokRuleMediator::leave);
}

void ClubDravokRuleMediator::addTextPanel(std::string_view key) {
  const Ref<Node> panel = ui::copyOf(child("clone_text"));
  const Ref<RichText> text = GameStyle::createRichText(Strings::get(key, {{"fontName", DEFAULT_TTF_FONT}}),
                                                       panel->getWidth(), 19, Color::hex(0x232e3f));
  // The panel takes its height from the wrapped text, plus 10 as a margin: a text 120 high gives a
  // panel of 130. It must be resized before the text is put into it.
  panel->setContentSize({panel->getWidth(), text->getHeight() + 10});
  text->setAnchorPoint({0.5f, 0.5f});
  ui::putInto(panel.get(), text);
  child<ListView>("main.list")->pushItem(panel);
}

void ClubDravokRuleMediator::addRewardRow(std::string_view id, bool isLast) {
  constexpr size_t kSlots = 3;
  const Value& record = ConfigReader::getRecordById("DraVok", id);
  // An id in the show order without a "DraVok" record stops the whole page with an exception.
  // Missing rewards don't: the loop below is skipped, and the slots stay as the template has them.
  if (!record) throw std::runtime_error("dravok config is nil");
  const Ref<Node> row = ui::copyOf(child("clone_row"), id);
  row->setText("txt_count", StringFormat("x{}", record["Amount"].asInt()));
  // An item without a gem picture keeps the picture of the template.
  if (const std::string_view picture = GemPath(getGemQuality(record["Item"].text())); !picture.empty())
    row->child<Image>("gem")->setPicture(picture);
  const Value& rewards = ConfigReader::getRecordById("Reward", record["Reward"].text())["Content"];
  // Goes over the slots and not the rewards: 2 rewards fill slots 1 and 2 and hide slot 3, and of
  // 5 rewards the first 3 are shown.
  for (size_t index = 0; rewards && index < kSlots; ++index) {
    Node* slot = row->child(StringFormat("slot{}", index + 1));
    slot->setVisible(index < rewards.size());
    if (slot->isVisible())
      DravokLook::showReward(*this, slot, rewards[index], "X" + FormatNumberToKMB(rewards[index]["amount"].asInt()));
  }
  row->child("line")->setVisible(!isLast);
  child<ListView>("main.list")->pushItem(row);
}
