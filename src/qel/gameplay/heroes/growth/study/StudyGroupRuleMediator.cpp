#include "qel/gameplay/heroes/growth/study/StudyGroupRuleMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/style/Colors.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/utils/qelAudio.h"

void StudyGroupRuleMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Study_RuleTitle"), [this] {
    qelAudio::play("Se_Click_Close_2");
    close();
  });
  const int quality = _studySystem->getStudyGroupQuality();
  auto* qualityLabel = child<Text>("main.panel_info.label_quality");
  qualityLabel->setString(_heroLookups->getQualityName(quality));
  qualityLabel->setTextColor(
      GameStyle::getColor(ConfigReader::getRecordById("HeroQualityRate", quality)["Quality"].asInt32()));
  setText("main.panel_info.label_level",
          Strings::get("Strenghten_Text152", {{"level", _studySystem->getStudyGroupLevel()}}));

  auto* list = child<ListView>("main.ListView");
  for (const Value& key : ConfigReader::getConfigValue("CramBook_Rule").items()) {
    Ref<Node> row = ui::copyOf(child("clone_text"));
    auto* label = row->child<Text>("label");
    label->setTextArea({list->getWidth(), 0});
    label->setString(Strings::get(key.text()));
    GameStyle::resizeWidgetByDeltaHeight(row.get(), label->getHeight());
    list->pushItem(row);
  }
}
