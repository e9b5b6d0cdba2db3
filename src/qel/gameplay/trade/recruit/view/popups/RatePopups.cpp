/*
 * Fills two popups with lists of prizes and their rates, both read from the config. The rows come
 * from `addRateRow`, which other popups can use for their own lists.
 */
#include "qel/gameplay/trade/recruit/view/popups/RatePopups.h"

#include "engine/widgets/Layouts.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"
#include "qel/utils/qelAudio.h"

Node* addRateRow(ListView* list, std::string_view prize, std::string_view rate) {
  const Ref<Node> row = Layouts::load("asset/ui/recruit/rate_row");
  // Counted before the new row is added: in an empty list the row is the first, so it is odd and
  // grey, and the next one is blue.
  const bool isOdd = list->getItems().size() % 2 == 0;
  row->child("grey")->setVisible(isOdd);
  row->child("blue")->setVisible(!isOdd);
  row->setText("txt_prize", prize);
  row->setText("txt_rate", rate);
  list->pushItem(row);
  // The list holds the row from here on, so the pointer stays usable after the local `Ref` is
  // gone.
  return row.get();
}

Node* addRateRow(ListView* list, const Value& line) {
  return addRateRow(list, Strings::get(line["desc"].text()), RecruitLook::toPercent(line["num"].asNumber()));
}

void RecruitPublicityMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Probability_Title"));
  // These rates are texts already and are shown as they are, while the signet rates below are
  // numbers that go through `toPercent`.
  for (const Value& line : ConfigReader::getConfigValue("DrawCardRateShow").items())
    addRateRow(child<ListView>("main.list"), Strings::get(line[0].text()), line[1].text());
}

void SignetDrawProbabilityMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("SignetDraw_Text4"), [this] {
    qelAudio::play("Se_Click_Open_1");
    close();
  });
  for (const Value& line : ConfigReader::getConfigValue("DrawSignet_ProShow").items())
    addRateRow(child<ListView>("main.list"), line);
}
